import type { StoredItem } from "./syncBackend.ts";
import { syncHash } from "./syncHash.ts";

/** The document store takes no larger items, so these stay on their device. */
const longestBlob = 600_000;

export interface SyncRecord extends StoredItem {
  readonly id: string;
}

export interface Agreement {
  readonly hash: string;
  readonly updatedAt: number;
}

/** By item: the content that this device and the cloud last agreed on. */
export type SyncMeta = Readonly<Record<string, Agreement>>;

export interface SyncPlan {
  readonly push: readonly SyncRecord[];
  readonly pull: readonly SyncRecord[];
  readonly meta: SyncMeta;
}

/**
 * Decides for every item which side is newer. Without remote records it only sends what changed here.
 * `changedAt` says when items got their present content, as far as this device noticed.
 */
export function mergeSync(
  local: Readonly<Record<string, string>>,
  meta: SyncMeta,
  remote: Readonly<Record<string, StoredItem>> | null,
  now: number,
  changedAt: Readonly<Record<string, number>> = {},
): SyncPlan {
  const push: SyncRecord[] = [];
  const pull: SyncRecord[] = [];
  const merged: Record<string, Agreement> = { ...meta };

  for (const id of new Set([...Object.keys(local), ...Object.keys(remote ?? {})])) {
    const blob = local[id];
    const theirs = remote?.[id];
    const agreed = meta[id];
    const take = (item: StoredItem) => {
      pull.push({ id, blob: item.blob, updatedAt: item.updatedAt });
      merged[id] = { hash: syncHash(item.blob), updatedAt: item.updatedAt };
    };
    if (blob === undefined) {
      if (theirs) take(theirs);
      continue;
    }
    if (blob.length > longestBlob) continue;

    const hash = syncHash(blob);
    const time = localTime(hash, agreed, changedAt[id], now);
    const send = () => {
      const updatedAt = time === Number.NEGATIVE_INFINITY ? now : time;
      push.push({ id, blob, updatedAt });
      merged[id] = { hash, updatedAt };
    };
    if (!remote) {
      if (agreed && agreed.hash !== hash) send();
    } else if (!theirs) send();
    else if (syncHash(theirs.blob) === hash)
      merged[id] = { hash, updatedAt: Math.max(theirs.updatedAt, time, 0) };
    else if (theirs.updatedAt > time) take(theirs);
    else send();
  }
  return { push, pull, meta: merged };
}

function localTime(hash: string, agreed: Agreement | undefined, changedAt: number | undefined, now: number) {
  // What was here before sync began has no known time and gives way to the person's other devices.
  if (!agreed) return changedAt || Number.NEGATIVE_INFINITY;
  if (agreed.hash === hash) return agreed.updatedAt;
  // A change follows what it changed, even where this device's clock is behind the one that wrote that.
  return Math.max(changedAt ?? now, agreed.updatedAt + 1);
}
