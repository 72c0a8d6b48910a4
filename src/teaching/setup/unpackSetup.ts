/*
 * Reads the code of a link back into a class setup. `decodeSetup` takes it through length, base64,
 * UTF-8 and JSON, then `unpackSetup` checks version and model; a failure in any of these gives
 * null for the whole. Graph, exam and title are then read separately, and a bad one is just
 * missing from the result. The small readers for expressions, colours and numbers are exported,
 * and the setup form puts its typed bounds through `setupNumber` as well.
 */
import { isNumber, isRecord, isText, storedList } from "../../base/checks.ts";
import type { GraphSpec, GraphSpecWindow } from "../../machines/contract.ts";
import { getModelInfo } from "../../packs/registry.ts";
import { base64UrlDecode } from "../../ui/services/base64Url.ts";
import { examTimerOf } from "../exam/clock.ts";
import { type ExamRules, examRuleKeys, isExamPreset } from "../exam/rules.ts";
import {
  type ClassSetup,
  cutTitle,
  LONGEST_CODE,
  LONGEST_EXPRESSION,
  MOST_FUNCTIONS,
  SETUP_VERSION,
  type SetupExam,
  setupModeLetters,
  setupRangeNames,
  setupWindowNames,
} from "./classSetup.ts";

// A link comes from anywhere. What isn't as `packSetup` writes it is dropped piece by piece.

const LARGEST_NUMBER = 1e9;

/**
 * Writable, since `soundWindow` deletes from its copy.
 */
type Numbers = Partial<Record<keyof GraphSpecWindow, number>>;

/**
 * Trimmed before it is measured, so blanks at the ends don't count. Too long a text is refused
 * rather than cut, because its beginning would be another function.
 */
export function cleanSetupExpr(value: unknown): string | null {
  const expr = isText(value) ? value.trim() : "";
  // biome-ignore lint/suspicious/noControlCharactersInRegex: these are what no expression may hold
  return expr === "" || expr.length > LONGEST_EXPRESSION || /[\u0000-\u001f\u007f]/.test(expr) ? null : expr;
}

export function cleanSetupColor(value: unknown): string | undefined {
  return isText(value) && /^#[0-9a-f]{3,8}$/i.test(value) ? value : undefined;
}

/**
 * The limit itself is out: 1e9 gives undefined. NaN and the infinities fail the comparison as
 * well.
 */
export function setupNumber(value: unknown): number | undefined {
  return isNumber(value) && Math.abs(value) < LARGEST_NUMBER ? value : undefined;
}

/**
 * The place in the list tells which number it is, so a bad value leaves a gap and doesn't shift
 * those behind it. A mode without a range of its own has no names and reads nothing.
 */
function readNumbers(names: readonly (keyof GraphSpecWindow)[] | null, values: unknown): Numbers {
  if (!names || !Array.isArray(values)) return {};
  const read = names.map((name, place) => [name, setupNumber(values[place])] as const);
  return Object.fromEntries(read.filter(([, value]) => value !== undefined));
}

/** Without bounds in the wrong order and steps that lead nowhere. */
function soundWindow(numbers: Numbers): GraphSpecWindow {
  const window = { ...numbers };
  // The comparison is negated on purpose: with a missing bound it is false, so a lone xmin is
  // deleted just like 5 to 1 or 3 to 3.
  for (const [min, max] of [
    ["xmin", "xmax"],
    ["ymin", "ymax"],
  ] as const)
    if (!(window[min]! < window[max]!)) {
      delete window[min];
      delete window[max];
    }
  for (const step of ["xscl", "yscl", "tstep", "thetastep"] as const)
    if (!(window[step]! > 0)) delete window[step];
  return window;
}

/**
 * An entry is a text, or a list of text and colour. The result has one function or none, for
 * `flatMap`.
 */
function readFunction(entry: unknown): GraphSpec["fns"] {
  const [text, colorText] = Array.isArray(entry) ? entry : [entry];
  const expr = cleanSetupExpr(text);
  const color = cleanSetupColor(colorText);
  return expr === null ? [] : [{ expr, ...(color && { color }) }];
}

export function unpackSetupGraph(value: unknown): GraphSpec | undefined {
  if (!isRecord(value)) return;
  const { o, f, w, t, a } = value;
  const mode = (["func", "par", "pol"] as const).find((name) => setupModeLetters[name] === o);
  // Cut before reading, so a very long list costs no more than a full one.
  const fns = storedList(f).slice(0, MOST_FUNCTIONS).flatMap(readFunction);
  if (!mode || fns.length === 0) return;
  const window = soundWindow({
    ...readNumbers(setupWindowNames, w),
    ...readNumbers(setupRangeNames[mode], t),
  });
  return { mode, fns, window, ...(a === "D" && { angle: "DEG" }), ...(a === "R" && { angle: "RAD" }) };
}

/**
 * The bit at a rule's place switches it on: 5 is 1 + 4, the first and the third. Another order of
 * `examRuleKeys` would change what existing links mean.
 */
const rulesOf = (bits: number): ExamRules =>
  Object.fromEntries(examRuleKeys.map((rule, place) => [rule, ((bits >> place) & 1) === 1])) as ExamRules;

/**
 * Without a known preset there is no exam at all. The minutes go to `examTimerOf` as they came.
 */
function unpackExam(value: unknown): SetupExam | undefined {
  if (!isRecord(value) || !isExamPreset(value.p)) return;
  const { p: preset, t: kind, n: minutes, r: bits } = value;
  return {
    preset,
    ...((kind === "u" || kind === "d") && {
      timer: examTimerOf({ kind: kind === "d" ? "down" : "up", minutes }),
    }),
    ...(preset === "custom" && isNumber(bits) && { rules: rulesOf(bits) }),
  };
}

export function unpackSetup(value: unknown): ClassSetup | null {
  // The order matters: `value` must be a record before its fields are read, and `m` a text before
  // the registry is asked.
  if (!isRecord(value) || value.v !== SETUP_VERSION || !isText(value.m) || !getModelInfo(value.m))
    return null;
  const graph = unpackSetupGraph(value.g);
  const exam = unpackExam(value.e);
  const title = isText(value.n) ? cutTitle(value.n) : "";
  // Parts that failed leave no key behind, so a missing `px` differs from 0, which gives false.
  return {
    model: value.m,
    ...((value.px === 0 || value.px === 1) && { pixelGraph: value.px === 1 }),
    ...(graph && { graph }),
    ...(exam && { exam }),
    ...(title && { title }),
  };
}

/** The setup in a link's code; null for anything else. */
export function decodeSetup(code: string): ClassSetup | null {
  // Measured first, so that an overlong code isn't even decoded.
  const bytes = code.length <= LONGEST_CODE ? base64UrlDecode(code) : null;
  if (!bytes) return null;
  try {
    // With `fatal`, bytes that are no UTF-8 throw instead of turning into replacement characters,
    // and end in the same null as broken JSON.
    return unpackSetup(JSON.parse(new TextDecoder("utf-8", { fatal: true }).decode(bytes)));
  } catch {
    return null;
  }
}
