import type { Machine } from "../../machines/contract.ts";
import { finishWork, pressKeys } from "../../machines/playing.ts";
import { packsByModel } from "../../packs/allPacks.ts";
import { expandChord } from "../../packs/keyLabels.ts";
import { isGap } from "../../packs/pack.ts";
import { linesNeeded as countLines, norm, shownText, startKeys } from "../playback/run.ts";

/* What the checks of guides and manuals share: which keys there are, and what a display says after them. */

export type CreateMachine = () => Machine;

const keyIds = new Map(
  Object.entries(packsByModel).map(([model, pack]) => {
    const keys = (pack?.rows ?? []).flat().filter((key) => !isGap(key));
    return [model, new Set([...keys.map(({ id }) => id), ...Object.values(pack?.dpad ?? {})])];
  }),
);

export function unknownKeys(model: string, keys: readonly string[]): string[] {
  const known = keyIds.get(model);
  const unknown = new Set(keys.flatMap(expandChord).filter((key) => !known?.has(key)));
  return [...unknown].map((key) => `names the key "${key}", which ${model} doesn't have`);
}

export function display(machine: Machine, lastLines?: number): string {
  return shownText(machine.screen(), lastLines);
}

/** Whole numbers with sign, thousands, decimals and exponent. A "-" after a letter, digit or bracket subtracts. */
const numberPattern =
  /(?:(?<![\p{L}\d)])[-⁻])?(?:\d{1,3}(?:,\d{3})+(?!\d)|\d+|\.\d)[\d.]*(?:[Eᴇ][-⁻]?\d+)?/gu;

/** The number that a text cut out of a display would cut through: "3" stands in "13", "3.5" and "⁻3" as well. */
function cutNumber(shown: string, start: number, end: number): string | undefined {
  for (const { 0: number, index } of shown.matchAll(numberPattern)) {
    const isCut = (place: number) => index < place && place < index + number.length;
    if (isCut(start) || isCut(end)) return number;
  }
  return undefined;
}

/** Why a display doesn't show an expected text, or nothing. */
export function expectedFault(shown: string, expected: string): string | undefined {
  const text = norm(expected);
  let number: string | undefined;
  for (let start = shown.indexOf(text); start >= 0; start = shown.indexOf(text, start + 1)) {
    number = cutNumber(shown, start, start + text.length);
    if (number === undefined) return undefined;
  }
  return number === undefined
    ? `expects "${expected}", but the display shows "${shown}"`
    : `expects "${expected}", which is only a part of the number ${number} on the display`;
}

export function displayFaults(machine: Machine, expected: readonly string[], lastLines?: number): string[] {
  const shown = display(machine, lastLines);
  return expected.flatMap((text) => expectedFault(shown, text) ?? []);
}

export function linesNeeded(machine: Machine, expected: readonly string[]): number {
  return countLines((lastLines) => displayFaults(machine, expected, lastLines).length === 0);
}

/** An expectation that the display meets before the work is done can't tell whether it was done. */
export function provesNothing(shown: string, expected: readonly string[]): boolean {
  return expected.every((text) => expectedFault(shown, text) === undefined);
}

export interface Played {
  readonly machine: Machine;
  /** The display before the first key. */
  readonly start: string;
  /** The machine was still working when the next key came. */
  readonly wasBusy: boolean;
}

/** A new calculator after its start keys and these keys; `waits` lets it finish its work after each. */
export function playAnew(
  model: string,
  create: CreateMachine,
  keys: readonly string[],
  waits: boolean,
): Played {
  const machine = create();
  pressKeys(machine, startKeys(model));
  const start = display(machine);
  let wasBusy = false;
  keys.flatMap(expandChord).forEach((key, index, { length }) => {
    machine.press(key);
    if (!waits || !machine.tick || !machine.screen().ind.busy) return;
    wasBusy ||= index < length - 1;
    finishWork(machine);
  });
  finishWork(machine);
  return { machine, start, wasBusy };
}
