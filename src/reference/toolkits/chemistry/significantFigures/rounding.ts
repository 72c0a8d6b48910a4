import { FormulaDecimal } from "../../../formula/index.ts";
import { timesPowerOfTen, withMinusSign } from "../../../widgets/index.ts";

export const roundSig = (x: FormulaDecimal, figures: number): FormulaDecimal =>
  x.toSignificantDigits(Math.max(1, figures));

/** To a power of ten: −1 rounds to tenths, 2 to hundreds. */
export function roundToPlace(x: FormulaDecimal, place: number): FormulaDecimal {
  const unit = new FormulaDecimal(`1e${place}`);
  return x.div(unit).round().times(unit);
}

/** "4.50 × 10⁻³"; with all digits of x, or with as many as are significant. */
export function toScientific(x: FormulaDecimal, figures?: number): string {
  if (x.isZero()) return "0";
  const [mantissa, exponent] = (
    figures === undefined ? x.toExponential() : x.toExponential(Math.max(0, figures - 1))
  ).split("e") as [string, string];
  return Number(exponent) === 0 ? withMinusSign(mantissa) : timesPowerOfTen(mantissa, exponent);
}

/** The exponent is a multiple of three, as the prefixes of units are. */
export function toEngineering(x: FormulaDecimal, figures: number): string {
  if (x.isZero()) return "0";
  const rounded = roundSig(x, figures);
  const exponent = 3 * Math.floor(rounded.e / 3);
  const digitsBeforePoint = rounded.e - exponent + 1;
  const mantissa = rounded.div(`1e${exponent}`).toFixed(Math.max(0, figures - digitsBeforePoint));
  return exponent === 0 ? withMinusSign(mantissa) : timesPowerOfTen(mantissa, String(exponent));
}

/** Both ways to write a result. "120." has three figures: its point says that the zero counts. */
export function plainWithSig(x: FormulaDecimal, figures: number): { plain: string; sci: string } {
  const rounded = roundSig(x, figures);
  const sci = toScientific(rounded, figures);
  if (rounded.isZero()) return { plain: "0", sci };
  const decimals = figures - 1 - rounded.e;
  const plain = withMinusSign(rounded.toFixed(Math.max(0, decimals)));
  return { plain: decimals === 0 && plain.endsWith("0") ? `${plain}.` : plain, sci };
}
