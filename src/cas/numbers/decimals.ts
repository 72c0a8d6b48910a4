import { type Rational, rat, ratNeg } from "./rational.ts";

const DECIMAL = /^(\d*)(?:\.(\d*))?(?:[eEᴇ]([+-]?\d+))?$/;
/** Far beyond every double; a longer power of ten would only fill the memory. */
const LARGEST_EXPONENT = 10000;

/** The exact value of an unsigned decimal literal. */
export function parseDecimal(text: string): Rational {
  const match = DECIMAL.exec(text.trim());
  if (!match) throw new SyntaxError("number");
  const [, whole = "", fraction = "", exponentText = "0"] = match;
  const exponent = Number(exponentText);
  if ((whole === "" && fraction === "") || Math.abs(exponent) > LARGEST_EXPONENT)
    throw new SyntaxError("number");
  const digits = BigInt(whole + fraction);
  const shift = exponent - fraction.length;
  return shift >= 0 ? rat(digits * 10n ** BigInt(shift)) : rat(digits, 10n ** BigInt(-shift));
}

/** A double's last digits are rounding: 0.30000000000000004 stands for 0.3. */
const CERTAIN_DIGITS = 15;

/** The exact value of the digits that a finite double is written with. */
export function writtenRational(v: number): Rational {
  const digits = parseDecimal(Math.abs(v).toPrecision(CERTAIN_DIGITS));
  return v < 0 ? ratNeg(digits) : digits;
}

/** The best fraction for a double whose denominator stays within the bound, by continued fractions. */
export function floatToRational(x: number, maxDen = 1000000): Rational | null {
  if (!Number.isFinite(x)) return null;
  if (Number.isSafeInteger(x)) return rat(x);
  // Beyond the safe integers a double stands for its written digits: 1.5e30 is no 1499999999999999889088448902656.
  if (Number.isInteger(x)) return x < 0 ? ratNeg(parseDecimal(String(-x))) : parseDecimal(String(x));
  let previousN = 0;
  let n = 1;
  let previousD = 1;
  let d = 0;
  let rest = x;
  for (let step = 0; step < 40; step++) {
    const whole = Math.floor(rest);
    const nextN = whole * n + previousN;
    const nextD = whole * d + previousD;
    if (nextD > maxDen || !Number.isSafeInteger(nextN)) break;
    [previousN, n, previousD, d] = [n, nextN, d, nextD];
    if (Math.abs(x - n / d) <= 1e-15 * Math.max(1, Math.abs(x)) || rest - whole < 1e-18) break;
    rest = 1 / (rest - whole);
  }
  return d === 0 ? null : rat(n, d);
}
