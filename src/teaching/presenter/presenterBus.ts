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
}

/** A presenter that has just opened asks for the current state. */
interface PresenterHello {
  readonly type: "hello";
}

type PresenterMessage = PresenterState | PresenterHello;
type PresenterWatcher = (state: PresenterState) => void;

declare global {
  /** The native shell calls this on the presenter page of an external display. */
  var __varnoltPresenter: PresenterWatcher | undefined;
  /** States from before the presenter page was ready, the newest last. */
  var __varnoltPresenterQueue: readonly PresenterState[] | undefined;
}

let last: PresenterState | null = null;
const watchers = new Listeners<[state: PresenterState]>();
let channel: BroadcastChannel | null | undefined;
let answersHello = false;

function openChannel(): BroadcastChannel | null {
  if (channel === undefined)
    try {
      channel = new BroadcastChannel("varnolt-presenter");
    } catch {
      channel = null;
    }
  return channel;
}

/** The calculator goes on whether or not anybody hears of it. */
function post(message: PresenterMessage): void {
  try {
    openChannel()?.postMessage(message);
  } catch {
    // Such as a state that can't be copied.
  }
}

function answerHello(): void {
  if (answersHello) return;
  answersHello = true;
  openChannel()?.addEventListener("message", ({ data }: MessageEvent<PresenterMessage>) => {
    if (data.type === "hello" && last) post(last);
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

/** For a presenter in the calculator's own page. Answers the function that ends it. */
export function subscribePresenterLocal(watcher: PresenterWatcher): () => void {
  const stop = watchers.add(watcher);
  if (last) watcher(last);
  return stop;
}

/** For the presenter page. Answers the function that ends it. */
export function subscribePresenter(watcher: PresenterWatcher): () => void {
  globalThis.__varnoltPresenter = watcher;
  const queued = globalThis.__varnoltPresenterQueue?.at(-1);
  globalThis.__varnoltPresenterQueue = [];
  if (queued) watcher(queued);

  const onMessage = ({ data }: MessageEvent<PresenterMessage>) => {
    if (data.type === "state") watcher(data);
  };
  openChannel()?.addEventListener("message", onMessage);
  post({ type: "hello" });
  return () => {
    openChannel()?.removeEventListener("message", onMessage);
    if (globalThis.__varnoltPresenter === watcher) globalThis.__varnoltPresenter = undefined;
  };
}

/** Opens the projector window, or brings the one that is open to the front. */
export function openPresenter(): void {
  const [page] = location.href.split("#");
  window.open(`${page}#presenter`, "varnolt-presenter", "popup,width=1280,height=760")?.focus();
}
