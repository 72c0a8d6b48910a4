import { type Check, isListOf, isNumber, isOneOf, isRecord, isRecordOf, isText } from "../../base/checks.ts";
import type { Screen } from "../../machines/screen.ts";
import {
  type KeyLogEntry,
  openChannel,
  type PresenterState,
  type PresenterWatcher,
  post,
} from "./presenterBus.ts";

declare global {
  /** The native shell calls this on the presenter page of an external display. */
  var __varnoltPresenter: PresenterWatcher | undefined;
  /** States from before the presenter page was ready, the newest last. */
  var __varnoltPresenterQueue: readonly PresenterState[] | undefined;
}

// Another version of the application may send on the same channel, and a display can't draw half a screen.

const isLines = isListOf(isRecordOf({ text: isText }));

/** What each kind of screen is drawn from. */
const screens: Readonly<Record<Screen["kind"], Check<unknown>>> = {
  text: isRecordOf({ lines: isLines }),
  rpn: isRecordOf({ stack: isLines }),
  graph: isRecordOf({
    window: isRecord,
    curves: isListOf(isRecordOf({ segments: isListOf(Array.isArray) })),
  }),
  table: isRecordOf({ header: isListOf(isText), rows: isListOf(isListOf(isText)) }),
};

const isScreen: Check<Screen> = (value): value is Screen =>
  isRecord(value) &&
  isRecord(value.ind) &&
  Object.entries(screens).some(([kind, check]) => kind === value.kind && check(value));

export const isPresenterState: Check<PresenterState> = isRecordOf<PresenterState>({
  type: isOneOf("state"),
  modelName: isText,
  family: isOneOf("ti", "casio", "hp"),
  screenSpec: isRecordOf({ kind: isOneOf("segment", "natural", "pixel"), cols: isNumber, rows: isNumber }),
  screen: isScreen,
  lastKeys: isListOf(isRecordOf<KeyLogEntry>({ id: isText, label: isText, at: isNumber })),
  skin: isText,
});

/** For the presenter page. Answers the function that ends it. */
export function subscribePresenter(watcher: PresenterWatcher): () => void {
  const take = (message: unknown) => {
    if (isPresenterState(message)) watcher(message);
  };
  globalThis.__varnoltPresenter = take;
  take(globalThis.__varnoltPresenterQueue?.at(-1));
  globalThis.__varnoltPresenterQueue = [];

  const onMessage = ({ data }: MessageEvent<unknown>) => take(data);
  openChannel()?.addEventListener("message", onMessage);
  post({ type: "hello" });
  return () => {
    openChannel()?.removeEventListener("message", onMessage);
    if (globalThis.__varnoltPresenter === take) globalThis.__varnoltPresenter = undefined;
  };
}
