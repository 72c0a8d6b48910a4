import { recordIn } from "../../base/checks.ts";
import type { Machine } from "../../machines/contract.ts";
import { writeForTab } from "../../ui/services/storage.ts";
import type { PlaybackRequest } from "./PlaybackLayer.tsx";
import type { PlaybackProgress } from "./playback.ts";

/** A lesson that is over and whose calculator somebody has gone on using. */
export interface LeftLesson {
  /** Its status bar. */
  readonly progress: PlaybackProgress;
  /** The calculator's state when the lesson was over. */
  readonly atEnd: string;
  readonly now: string;
  /** The very calculator, until the page is loaded again. */
  readonly machine?: Machine;
}

/** One that another version of the application has stored isn't read. */
const version = 1;

/** Kept for the tab, since the other ones show the person's own calculator. */
export function storeLesson(lesson: LeftLesson | undefined): void {
  writeForTab("lesson", lesson ? JSON.stringify({ v: version, ...lesson, machine: undefined }) : "");
}

/** Brings a stored lesson back, unless another page has just put something on the calculator. */
export function requestFor(
  stored: string,
  { modelId, actions }: { readonly modelId: string; readonly actions: number },
): PlaybackRequest | null {
  const saved = recordIn(stored);
  if (saved?.v !== version || actions > 0) return null;
  const left = saved as unknown as LeftLesson;
  return left.progress.method.model === modelId ? { ...left.progress, left } : null;
}
