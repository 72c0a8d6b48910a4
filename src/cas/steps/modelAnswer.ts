import { approximate } from "../evaluate/approximate.ts";
import { withFloatFormat } from "../text/formatFloat.ts";
import { toDisplayText } from "../text/linearText.ts";
import { parse } from "../text/parser.ts";
import type { Expr } from "../tree/expr.ts";
import { evalReal } from "../values/evaluate.ts";
import { tryExactValue } from "./engine.ts";
import { equivalent } from "./equivalence.ts";

const NUMBER = /^(-?\d*)(?:\.(\d*))?(?:E(-?\d+))?$/;
/** Numeric models differentiate and integrate by small steps. */
const NUMERIC_ERROR = 1e-5;

interface ShownNumber {
  readonly value: number;
  /** Half a unit of the last digit. */
  readonly rounding: number;
}

/** The number on a model's display: ⁻1.5ᴇ⁻3, 1,250.00 or 5/6. Null for any other answer. */
function readNumber(answer: string): ShownNumber | null {
  const text = answer
    .trim()
    .replace(/[⁻−]/g, "-")
    .replace("ᴇ", "E")
    .replace(/,(?=\d{3})/g, "");
  const [numerator, denominator, ...others] = text.split("/");
  if (denominator !== undefined) {
    const [above, below] = [readNumber(numerator!), readNumber(denominator)];
    return above && below && others.length === 0 ? { value: above.value / below.value, rounding: 0 } : null;
  }
  const [, , decimals = "", exponent = "0"] = NUMBER.exec(text) ?? [];
  const value = NUMBER.test(text) ? Number.parseFloat(text) : Number.NaN;
  return Number.isNaN(value) ? null : { value, rounding: 0.5 * 10 ** (Number(exponent) - decimals.length) };
}

/** In few digits, since a model may show x=1.414 for x=√2. */
const roughText = (x: Expr): string =>
  withFloatFormat({ mode: "float", digits: 3 }, () => toDisplayText(approximate(x)));

/** The same for an answer with letters: in f(x)+a the model may know what f and a are. */
function agreesWithForm(result: Expr, answer: string, entry: Expr | null): boolean {
  let shown: Expr | null;
  try {
    shown = tryExactValue(parse(answer));
  } catch {
    // A form of answer that only the model writes.
    return true;
  }
  if (shown === null) return true;
  const reads = (value: Expr): boolean => roughText(value) === roughText(shown);
  if (entry?.k === "rel" || entry?.k === "logic") {
    // A model of algebra repeats an equation that is typed alone; once x has a value, it says whether that is true.
    const repeated = tryExactValue(entry);
    if (repeated !== null && reads(repeated)) return true;
    if (shown.k === "bool") return false;
  }
  if (equivalent(result, shown)) return true;
  // A solver that looks for one root shows x=3, where the steps lead to −3, too.
  const solutions = result.k === "logic" && result.op === "or" ? result.a : [];
  return [result, ...solutions].some(reads);
}

/**
 * Whether an explained result is what the model answered. A model may have worked in degrees, with a number stored
 * in X, or from left to right without precedence; then the textbook's steps lead elsewhere.
 */
export function agreesWithModel(result: Expr, answer: string, entry: Expr | null = null): boolean {
  const shown = readNumber(answer);
  if (!shown) return agreesWithForm(result, answer, entry);
  try {
    const value = evalReal(result);
    return Math.abs(value - shown.value) <= shown.rounding + NUMERIC_ERROR * Math.abs(value);
  } catch {
    return false;
  }
}

/** Whether a model worked in small steps and shows −2.999999 where the exact value is −3. */
export function isEstimate(result: Expr, answer: string): boolean {
  const shown = readNumber(answer);
  if (!shown || !agreesWithModel(result, answer)) return false;
  return Math.abs(evalReal(result) - shown.value) > 1.1 * shown.rounding + 1e-13 * Math.abs(shown.value);
}
