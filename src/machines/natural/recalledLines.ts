import type { EditItems } from "./editor/items.ts";
import type { MathEditor } from "./editor/mathEditor.ts";

export interface RecallsLines {
  readonly ed: MathEditor;
  /** The last evaluated lines, for ▲ and ▼. */
  readonly replay: readonly EditItems[];
  replayIdx: number | null;
  /** What was being typed. It waits behind the newest line, or a stray arrow would lose it. */
  unfinished: EditItems;
}

/** Brings an earlier line back, from `newest` on; false when there is none. */
export function recallLine(
  machine: RecallsLines,
  direction: "up" | "down",
  newest = machine.replay.length - 1,
): boolean {
  const { ed, replay, replayIdx, unfinished } = machine;
  const last = replay.length - 1;
  if (last < 0) return false;
  if (replayIdx === null) machine.unfinished = ed.items();
  const next = replayIdx === null ? newest : replayIdx + (direction === "up" ? -1 : 1);
  if (next > last && unfinished.length > 0) {
    machine.replayIdx = null;
    ed.load(unfinished);
  } else {
    machine.replayIdx = Math.max(0, Math.min(last, next));
    ed.load(replay[machine.replayIdx]!);
  }
  return true;
}
