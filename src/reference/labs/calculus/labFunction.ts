import { closingBracket } from "../../../base/closingBracket.ts";
import {
  type CalcEnv,
  compileFloat,
  compileFloat2,
  createEnv,
  raiseCalcError,
  withDecimalPoints,
} from "../../../numeric/index.ts";
import { hasLostExponent } from "../../../numeric/typed/copied.ts";
import { withJoinedDigits } from "../../../numeric/typed/formulaNumbers.ts";
import { withMixedNumbers, withTypedFractions } from "../../../numeric/typed/fractions.ts";
import { withPlainOperators, withPlainSigns } from "../../../numeric/typed/plainSigns.ts";
import { parseLocaleNumber } from "../../../numeric/typed/typedNumber.ts";
import { readWrittenNumber } from "../../../numeric/typed/writtenNumber.ts";
import type { LabFunction } from "../../widgets/index.ts";

export type LabFunction2 = (x: number, y: number) => number;

/** A letter that a field doesn't bind is a mistake: read as 0, it would draw SIN(X) as a flat line. */
const noVariables = new Proxy<CalcEnv["vars"]>({}, { get: () => raiseCalcError("UNDEFINED") });

/** In radians; lab formulas store nothing. */
const env = createEnv({ vars: noVariables });

/** log2(x) as logBASE(x,2): for the engine it is log(2) times x. */
function withLogBases(text: string): string {
  const call = /log(\d+)\(/.exec(text);
  if (!call) return text;
  const open = call.index + call[0].length;
  const end = closingBracket(text, open - 1);
  // As everywhere, the last parentheses may be missing.
  if (end < 0) return withLogBases(`${text})`);
  const argument = withLogBases(text.slice(open, end));
  return `${text.slice(0, call.index)}logBASE(${argument},${call[1]})${withLogBases(text.slice(end + 1))}`;
}

function toEngineSyntax(text: string): string {
  if (hasLostExponent(text)) return raiseCalcError("SYNTAX");
  const plain = withPlainOperators(withTypedFractions(withPlainSigns(text)));
  return withLogBases(withMixedNumbers(withJoinedDigits(plain)))
    .replace(/\bpi\b/gi, "π")
    .replace(/[A-Za-z]+/g, (word) => (/^[xytuv]+$/.test(word) ? word.toUpperCase() : word));
}

function compiled<F>(text: string, compile: (source: string) => F): F | null {
  if (text.trim() === "") return null;
  try {
    return compile(toEngineSyntax(text));
  } catch {
    // 0,5x; the comma of max(1,2) has been read by now.
    const other = withDecimalPoints(text);
    return other === text ? null : compiled(other, compile);
  }
}

/** What a person typed, as a function that is NaN where it has no value; null when it can't be read. */
export function compileLabFunction(text: string, variable = "X"): LabFunction | null {
  return compiled(text, (source) => compileFloat(source, env, variable));
}

export function compileLabFunction2(text: string, first = "X", second = "Y"): LabFunction2 | null {
  return compiled(text, (source) => compileFloat2(source, env, first, second));
}

/** A limit such as 1,5 or pi/2, which binds no letter; NaN when it can't be read. */
export function readLimit(typed: string): number {
  const text = typed.replace(/\s+/g, " ");
  const written = readWrittenNumber(text);
  // As a formula, 1e3 is a multiple of e and 1 2 a product, but 50 % is a half and (12) no bookkeeper's.
  return written && !written.isPercentage && !written.isFromLedger
    ? parseLocaleNumber(text)
    : (compileLabFunction(text, "")?.(0) ?? Number.NaN);
}
