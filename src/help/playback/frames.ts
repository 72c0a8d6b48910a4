import { pressKeys } from "../../machines/playing.ts";
import type { Screen } from "../../machines/screen.ts";
import { expandChord } from "../../packs/keyLabels.ts";
import type { MethodStep } from "../records.ts";
import { startMachine } from "./run.ts";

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

/** So long the page may stand still while keys are pressed out of sight. */
const longestSlice = 30;

/** Answers a function to wait for after each key: every few of them, it lets the page go on. */
export function pauseNowAndThen(): () => Promise<void> {
  let sliceEnd = performance.now() + longestSlice;
  return async () => {
    if (performance.now() < sliceEnd) return;
    await new Promise((resolve) => setTimeout(resolve));
    sliceEnd = performance.now() + longestSlice;
  };
}

/** Presses the steps' keys on a calculator of their own and keeps every display. */
export async function loadFrames(model: string, steps: readonly MethodStep[]): Promise<ExampleFrame[]> {
  const machine = await startMachine(model);
  const frames: ExampleFrame[] = [{ screen: machine.screen(), step: -1 }];
  const rest = pauseNowAndThen();
  for (const [step, { keys = [] }] of steps.entries()) {
    for (const key of keys.flatMap(expandChord)) {
      pressKeys(machine, [key]);
      frames.push({ screen: machine.screen(), key, step });
      await rest();
    }
  }
  return frames;
}
