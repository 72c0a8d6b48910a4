import type { KeyLogEntry, PresenterState } from "./presenterBus.ts";

/** What a presenter knows of the calculator. */
export interface PresenterView {
  /** The latest state, also while the view is frozen. */
  readonly received: PresenterState | null;
  readonly shown: PresenterState | null;
  readonly frozen: boolean;
  /** The key history, oldest first. */
  readonly log: readonly KeyLogEntry[];
  readonly clearedAt: number;
}

export const emptyView: PresenterView = {
  received: null,
  shown: null,
  frozen: false,
  log: [],
  clearedAt: Number.NEGATIVE_INFINITY,
};

/** Every state repeats the last keys; only those that the history doesn't have yet are added. */
export function mergeKeyLog(
  log: readonly KeyLogEntry[],
  incoming: readonly KeyLogEntry[],
  limit = 60,
): readonly KeyLogEntry[] {
  const isIn = (keys: readonly KeyLogEntry[], { at, id }: KeyLogEntry) =>
    keys.some((entry) => entry.at === at && entry.id === id);
  const newest = log.at(-1)?.at ?? Number.NEGATIVE_INFINITY;
  const recent = log.slice(-incoming.length - 2);
  const takenBack = incoming.filter((entry) => entry.isTakenBack);
  const kept = recent.some((entry) => isIn(takenBack, entry))
    ? log.filter((entry) => !isIn(takenBack, entry))
    : log;
  const added = incoming.filter((entry) => !entry.isTakenBack && entry.at >= newest && !isIn(recent, entry));
  return added.length === 0 ? kept : [...kept, ...added].slice(-limit);
}

function catchUp(view: PresenterView): PresenterView {
  const { received, frozen, log, clearedAt } = view;
  if (frozen || !received) return view;
  // The calculator still names the keys from before the history was cleared.
  const fresh = received.lastKeys.filter(({ at }) => at > clearedAt);
  return { ...view, shown: received, log: mergeKeyLog(log, fresh) };
}

export function receiveState(view: PresenterView, received: PresenterState): PresenterView {
  return catchUp({ ...view, received });
}

export function toggleFreeze(view: PresenterView): PresenterView {
  return catchUp({ ...view, frozen: !view.frozen });
}

export function clearLog(view: PresenterView, now = Date.now()): PresenterView {
  return { ...view, log: [], clearedAt: now };
}
