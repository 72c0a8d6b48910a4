import { isRecord } from "../../base/checks.ts";
import { Listeners } from "../../base/listeners.ts";
import type { Screen } from "../../machines/screen.ts";
import type { ModelFamily, ScreenSpec } from "../../packs/pack.ts";
import { isNativeApp } from "../../ui/services/platform.ts";

/** A pressed key as the presenter shows it. */
export interface KeyLogEntry {
  readonly id: string;
  /** The legend of the layer that the key was pressed on. */
  readonly label: string;
  readonly layer?: "shift" | "alpha";
  /** Milliseconds since the epoch. */
  readonly at: number;
  /** A letter that has turned out to begin a name, whose own key follows. */
  readonly isTakenBack?: boolean;
}

/** The live calculator, as a message to presenters in this page, in other windows and on other screens. */
export interface PresenterState {
  readonly type: "state";
  readonly modelId: string;
  readonly modelName: string;
  readonly family: ModelFamily;
  readonly screenSpec: ScreenSpec;
  readonly screen: Screen;
  /** Oldest first. */
  readonly lastKeys: readonly KeyLogEntry[];
  readonly skin: string;
  readonly at: number;
  /** The calculator has been left for another page: this is what it showed last. */
  readonly isAway?: boolean;
}

/** A presenter that has just opened asks for the current state. */
interface PresenterHello {
  readonly type: "hello";
}

type PresenterMessage = PresenterState | PresenterHello;
export type PresenterWatcher = (state: PresenterState) => void;

let last: PresenterState | null = null;
const watchers = new Listeners<[state: PresenterState]>();
let channel: BroadcastChannel | null | undefined;
let answersHello = false;

export function openChannel(): BroadcastChannel | null {
  if (channel === undefined)
    try {
      channel = new BroadcastChannel("varnolt-presenter");
    } catch {
      channel = null;
    }
  return channel;
}

/** The calculator goes on whether or not anybody hears of it. */
export function post(message: PresenterMessage): void {
  try {
    openChannel()?.postMessage(message);
  } catch {
    // Such as a state that can't be copied.
  }
}

function answerHello(): void {
  if (answersHello) return;
  answersHello = true;
  openChannel()?.addEventListener("message", ({ data }: MessageEvent<unknown>) => {
    if (isRecord(data) && data.type === "hello" && last) post(last);
  });
}

async function sendToExternalDisplay(payload: PresenterState): Promise<void> {
  try {
    const { ExternalDisplay } = await import("../../ui/services/nativePlugins.ts");
    await ExternalDisplay.send({ payload });
  } catch {
    // No second screen.
  }
}

export function publishPresenterState(state: PresenterState): void {
  last = state;
  watchers.call(state);
  answerHello();
  post(state);
  if (isNativeApp()) void sendToExternalDisplay(state);
}

/** Tells presenters, also those that open later, that nobody can use the calculator until it publishes again. */
export function publishPresenterAway(): void {
  if (last) publishPresenterState({ ...last, isAway: true });
}

/** For a presenter in the calculator's own page. Answers the function that ends it. */
export function subscribePresenterLocal(watcher: PresenterWatcher): () => void {
  const stop = watchers.add(watcher);
  if (last) watcher(last);
  return stop;
}
