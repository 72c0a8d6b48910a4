import type { Machine } from "../../machines/contract.ts";
import type { Screen } from "../../machines/screen.ts";
import { expandChord } from "../../packs/keyLabels.ts";
import { pressKeys, startMachine } from "../playback/run.ts";
import type { MethodStep } from "../records.ts";

/** What can be watched: a manual's example, a guide's method, or key presses that another page has made up. */
export interface PlayedExample {
  /** Markup, as are the steps. */
  readonly title: string;
  readonly steps: readonly MethodStep[];
  readonly expect: readonly string[];
}

/** The display after a key press; the first frame is the one before any. */
export interface ExampleFrame {
  readonly screen: Screen;
  readonly key?: string;
  /** The step's place in the example, -1 for the first frame. */
  readonly step: number;
}

/** So long the page may stand still for the frames. */
const longestSlice = 30;

/** Presses an example's keys on a calculator of its own and keeps every display. */
export async function buildFrames(
  machine: Machine,
  { steps }: Pick<PlayedExample, "steps">,
): Promise<ExampleFrame[]> {
  const frames: ExampleFrame[] = [{ screen: machine.screen(), step: -1 }];
  let sliceEnd = performance.now() + longestSlice;
  for (const [step, { keys = [] }] of steps.entries()) {
    for (const key of keys.flatMap(expandChord)) {
      pressKeys(machine, [key]);
      frames.push({ screen: machine.screen(), key, step });
      if (performance.now() < sliceEnd) continue;
      await new Promise((resolve) => setTimeout(resolve));
      sliceEnd = performance.now() + longestSlice;
    }
  }
  return frames;
}

export async function loadFrames(
  model: string,
  example: Pick<PlayedExample, "steps">,
): Promise<ExampleFrame[]> {
  return buildFrames(await startMachine(model), example);
}
