/*
 * Turns a `ClassSetup` into the link that carries it. `packSetup` builds a small object with short
 * names, `encodeSetup` writes it as JSON, UTF-8 and base64url, and `buildSetupLink` puts the code
 * behind the address. Parts that are not given are left out to keep the code short. `fitsLink` has
 * to be asked before a link is offered, since `buildSetupLink` doesn't check the length.
 */
import type { GraphSpec } from "../../machines/contract.ts";
import { base64UrlEncode } from "../../ui/services/base64Url.ts";
import { linkAddress } from "../../ui/services/linkAddress.ts";
import { clampExamMinutes } from "../exam/clock.ts";
import { type ExamRules, examRuleKeys } from "../exam/rules.ts";
import {
  type ClassSetup,
  cutTitle,
  LONGEST_CODE,
  MOST_FUNCTIONS,
  SETUP_VERSION,
  type SetupExam,
  setupModeLetters,
  setupRangeNames,
  setupWindowNames,
} from "./classSetup.ts";

/**
 * A null keeps the place of a number that isn't given, since the place tells which number it is.
 */
type PackedNumbers = readonly (number | null)[];

/** What a link holds as JSON. The names are short since a QR code has to hold them as well. */
export interface SetupPayload {
  /**
   * Names depend on their level: `n` is the title here but the minutes within `e`, and `t` is the
   * parameter's range within `g` but the kind of timer within `e`.
   */
  readonly v: typeof SETUP_VERSION;
  readonly m: string;
  readonly px?: 0 | 1;
  readonly g?: {
    readonly o: string;
    readonly f: readonly (string | readonly [expression: string, color: string])[];
    readonly w?: PackedNumbers;
    readonly t?: PackedNumbers;
    readonly a?: "D" | "R";
  };
  readonly e?: {
    readonly p: string;
    readonly t?: "u" | "d";
    readonly n?: number;
    /** A bit for each rule, in the order of `examRuleKeys`. */
    readonly r?: number;
  };
  readonly n?: string;
}

export function roundSetupNumber(value: number | undefined): number | null {
  return value === undefined ? null : Math.round(value * 1e6) / 1e6;
}

export function packSetupGraph({ mode, fns, window = {}, angle }: GraphSpec): NonNullable<SetupPayload["g"]> {
  const bounds = setupWindowNames.map((name) => roundSetupNumber(window[name]));
  // Just the nulls at the end may go. With no x bounds, [null, null, -1.5, 2, null, 1] stays
  // whole, while [-10, 10, null, null, null, null] shrinks to two numbers.
  while (bounds.at(-1) === null) bounds.pop();
  const range = setupRangeNames[mode]?.map((name) => roundSetupNumber(window[name])) ?? [];
  return {
    o: setupModeLetters[mode],
    f: fns.slice(0, MOST_FUNCTIONS).map(({ expr, color }) => (color ? [expr, color] : expr)),
    ...(bounds.length > 0 && { w: bounds }),
    ...(range.some((value) => value !== null) && { t: range }),
    ...(angle && { a: angle === "DEG" ? "D" : "R" }),
  };
}

/**
 * Rules 0 and 2 give 1 | 4 = 5. A changed order of `examRuleKeys` would change what existing links
 * mean.
 */
const bitsOf = (rules: ExamRules): number =>
  examRuleKeys.reduce((bits, rule, place) => bits | (Number(rules[rule]) << place), 0);

function packExam({ preset, timer, rules }: SetupExam): NonNullable<SetupPayload["e"]> {
  return {
    p: preset,
    ...(timer && (timer.kind === "down" ? { t: "d", n: clampExamMinutes(timer.minutes) } : { t: "u" })),
    ...(preset === "custom" && rules && { r: bitsOf(rules) }),
  };
}

export function packSetup({ model, title = "", pixelGraph, graph, exam }: ClassSetup): SetupPayload {
  const name = cutTitle(title);
  return {
    v: SETUP_VERSION,
    m: model,
    ...(pixelGraph !== undefined && { px: pixelGraph ? 1 : 0 }),
    ...(graph && graph.fns.length > 0 && { g: packSetupGraph(graph) }),
    ...(exam && { e: packExam(exam) }),
    ...(name && { n: name }),
  };
}

export function encodeSetup(setup: ClassSetup): string {
  return base64UrlEncode(new TextEncoder().encode(JSON.stringify(packSetup(setup))));
}

/** Whether the calculators that get the link will read the setup. */
export function fitsLink(setup: ClassSetup): boolean {
  return encodeSetup(setup).length <= LONGEST_CODE;
}

/** The link that opens the application with the setup; it stands in the link itself, so nothing is uploaded. */
export function buildSetupLink(setup: ClassSetup, base = linkAddress()): string {
  // An existing query or fragment is dropped first. The name `setup` has to equal `SETUP_PARAM`,
  // which `readSetupParam` looks for.
  return `${base.split(/[?#]/)[0]}?setup=${encodeSetup(setup)}`;
}
