import type { EngineModule, GraphSpec, Machine } from "../../machines/contract.ts";
import { losesWork } from "../../machines/losesWork.ts";
import { pressKeys } from "../../machines/playing.ts";
import type { Screen } from "../../machines/screen.ts";
import { expandChord } from "../../packs/keyLabels.ts";
import type { Method } from "../records.ts";
import { clearTheWay } from "./clearTheWay.ts";
import { type ExampleFrame, loadFrames, pauseNowAndThen } from "./frames.ts";
import { keyOfProgram } from "./ownPrograms.ts";
import { linesNeeded, methodKeys, missing, startKeys } from "./run.ts";
import { showsAlike } from "./showsAlike.ts";

/**
 * Where the person tries a method. On their own calculator, so that it stays with them; on a copy where the keys would
 * take something of theirs away; on a new one where their settings or names would lead to another display.
 */
export type TryPlace = "own" | "copy" | "new";

export interface Rehearsal {
  readonly place: TryPlace;
  /** The method on a new calculator: what its keys choose there, and what they show. */
  readonly frames: readonly ExampleFrame[];
}

/** No list of programs is so long that a lesson's own one comes later. */
const mostProgramsPassed = 200;

export function copyOf({ create }: Pick<EngineModule, "create">, state: string): Machine {
  const machine = create();
  machine.restore(state);
  return machine;
}

/** True when the method's own lines show what is expected, and not only an answer from before that stands above. */
export function hasWorked(screen: Screen, { expect }: Method, frames: readonly ExampleFrame[]): boolean {
  const misses = (lastLines?: number) => missing(screen, expect, lastLines, showsAlike).length > 0;
  if (misses()) return false;
  const alone = frames.at(-1)?.screen;
  if (!alone || expect.length === 0) return true;
  return !misses(linesNeeded((lines) => missing(alone, expect, lines).length === 0));
}

/** What a method is played on: a machine, or the page's calculator. */
export interface Player {
  readonly press: (key: string) => void;
  readonly screen: () => Screen | null;
  readonly loadGraph: (spec: GraphSpec) => void;
}

/** Leads a calculator to where the method's first key is pressed. */
export function prepare({ model, prepGraph }: Method, { press, loadGraph }: Player): void {
  if (prepGraph) loadGraph({ ...prepGraph, fns: [] });
  startKeys(model).forEach(press);
}

/** The same for one that somebody is using. */
export function prepareUsed(method: Method, player: Player): void {
  clearTheWay(method.model, player.press, () => player.screen()?.ind ?? {});
  prepare(method, player);
}

async function playOnCopy(machine: Machine, method: Method, frames: readonly ExampleFrame[]): Promise<void> {
  const rest = pauseNowAndThen();
  prepareUsed(method, {
    press: (key) => pressKeys(machine, [key]),
    screen: () => machine.screen(),
    loadGraph: (spec) => machine.loadGraph?.(spec),
  });
  for (const [index, key] of methodKeys(method).flatMap(expandChord).entries()) {
    for (let passed = 0; passed < mostProgramsPassed; passed++) {
      const asked = keyOfProgram(key, frames[index]?.screen, { machine, screen: machine.screen() }) ?? key;
      pressKeys(machine, [asked]);
      await rest();
      if (asked === key || asked !== "down") break;
    }
  }
}

/** Whether a number is being typed into a table, whose machine saves it only when it is entered. */
const isTypingCell = (screen: Screen): boolean =>
  screen.kind === "table" && Boolean(screen.bottom?.some(({ cursorCol }) => cursorCol !== undefined));

/** Plays a method out of sight on a copy of the person's calculator. */
export async function rehearse(engine: EngineModule, method: Method, own: Machine): Promise<Rehearsal> {
  const frames = await loadFrames(method.model, method.steps);
  try {
    const before = own.serialize();
    const copy = copyOf(engine, before);
    await playOnCopy(copy, method, frames);
    if (!hasWorked(copy.screen(), method, frames)) return { place: "new", frames };
    const moments = { before, after: copy.serialize(), onNew: engine.create().serialize() };
    const shown = own.screen();
    // A program that runs goes on afterwards.
    const isLost = shown.ind.busy || isTypingCell(shown) || losesWork(engine.savedForm, moments);
    return { place: isLost ? "copy" : "own", frames };
  } catch {
    return { place: "new", frames };
  }
}
