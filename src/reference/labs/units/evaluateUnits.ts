import { withDecimalPoints } from "../../../numeric/index.ts";
import {
  unclearNumber,
  withJoinedDigits,
  withoutThousandsMarks,
} from "../../../numeric/typed/formulaNumbers.ts";
import { withMixedNumbers, withTypedFractions } from "../../../numeric/typed/fractions.ts";
import { withPlainSigns } from "../../../numeric/typed/plainSigns.ts";
import { findConversion } from "./conversion.ts";
import { dimensions, dimensionText } from "./dimensions.ts";
import { parseQuantity } from "./parser.ts";
import { type Quantity, quantity, requireSameUnits, UnitsError } from "./quantity.ts";
import { quantityTex, writtenOutTex } from "./steps.ts";
import { convertTemperature } from "./temperature.ts";
import { tokenizeUnits } from "./tokenizer.ts";
import { isUnitSymbol, lookupUnit, namedUnitFor } from "./units.ts";
import { withSymbols } from "./writtenUnits.ts";

export interface UnitsResult {
  readonly q: Quantity;
  /** Value and dimensions. */
  readonly si: string;
  /** The named unit of these dimensions. */
  readonly named?: string;
  readonly target?: { readonly text: string; readonly v: number };
  /** How each of both came about, as TeX. */
  readonly steps: { readonly si?: string; readonly target?: string };
}

/** Beyond any expression; a pasted book would hold up the page. */
const longestText = 2000;

/** What was typed, with the lab's own symbols and points for decimals. */
export function readExpression(typed: string): string {
  if (typed.length > longestText) throw new UnitsError("syntax", "…");
  const plain = withPlainSigns(typed);
  const unclear = unclearNumber(plain);
  if (unclear) throw new UnitsError("syntax", unclear);
  const text = withTypedFractions(withJoinedDigits(withDecimalPoints(withoutThousandsMarks(plain))));
  // In 2**2 1/2 the second 2 is an exponent.
  return withSymbols(text.includes("**") ? text : withMixedNumbers(text), isUnitSymbol);
}

/** Throws a `UnitsError` for what can't be read or doesn't fit together. */
export function evaluateUnits(typed: string, format: (value: number) => string): UnitsResult {
  const text = readExpression(typed);
  const temperature = convertTemperature(text);
  if (temperature) {
    const { kelvin, target, value, toKelvinTex, fromKelvinTex } = temperature;
    return {
      q: quantity(kelvin, dimensions({ K: 1 })),
      si: `${format(kelvin)} K`,
      target: { text: target, v: value },
      steps: {
        si: toKelvinTex || undefined,
        target: fromKelvinTex(format(kelvin).replace("−", "-")) || undefined,
      },
    };
  }
  const { source, target } = findConversion(text) ?? { source: text };
  const q = parseQuantity(source);
  const units = dimensionText(q.d);
  const named = namedUnitFor(q.d);
  const result: UnitsResult = {
    q,
    si: units ? `${format(q.v)} ${units}` : format(q.v),
    named: named === "Hz" && hasAngle(source) ? undefined : named,
    steps: { si: writtenOutTex(source) },
  };
  if (target === undefined) return result;
  const unit = parseQuantity(target);
  requireSameUnits(q, unit, "→");
  return {
    ...result,
    target: { text: target, v: q.v / unit.v },
    steps: {
      ...result.steps,
      target: unit.v === 1 ? undefined : `\\dfrac{${quantityTex(q)}}{${quantityTex(unit)}}`,
    },
  };
}

/** What turns at so many radians a second has another number of hertz. */
const hasAngle = (source: string): boolean =>
  tokenizeUnits(source).some((token) => token.kind === "id" && lookupUnit(token.text).angle !== 0);
