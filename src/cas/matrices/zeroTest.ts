import { autoSimplify } from "../simplify/autoSimplify.ts";
import { type Expr, exactNum, isZero } from "../tree/expr.ts";
import { freeVars, substitute } from "../tree/traversal.ts";
import { numericSign } from "../values/evaluate.ts";

const FLOAT_NOISE = 1e-12;
/**
 * The values of a sample are whole numbers over this one. Far from 0, doubles die out: e^(−x²) is nothing there, and
 * tanh(x²) is 1; √(x − 3) has no value near 0, and asin(x) has none beyond 1.
 */
const DIVISORS = [101, 101, 101, 1009, 1009, 20011, 20011, 20011];
const FAR = 101;
const NEEDED_ZEROS = 3;

/**
 * Values without any pattern: along a line or a parabola the determinant of a matrix of different
 * symbols would vanish too.
 */
function sampleValues(names: readonly string[], sample: number): ReadonlyMap<string, Expr> {
  let state = sample * 7919;
  // Negative values tell |x| from x; the positive ones are there for roots and logarithms.
  const mayBeNegative = sample % 2 === 0;
  return new Map(
    names.map((name) => {
      state = (state * 48271 + 11) % 2147483647;
      const size = 1009 + (state % 9973);
      return [name, exactNum(mayBeNegative && state % 3 !== 0 ? -size : size, DIVISORS[sample - 1])];
    }),
  );
}

function signAt(x: Expr, names: readonly string[], sample: number): number | null {
  try {
    return numericSign(autoSimplify(substitute(x, sampleValues(names, sample))));
  } catch {
    // A point outside the expression's domain decides nothing.
    return null;
  }
}

/**
 * Whether an expression is zero for every value of its symbols, however it is written.
 * Exact values at several points settle it without expanding anything.
 */
export function isIdenticallyZero(x: Expr): boolean {
  if (isZero(x)) return true;
  if (x.k === "num" || x.k === "sym" || x.k === "undef") return false;
  if (x.k === "flt") return Math.abs(x.v) < FLOAT_NOISE;
  const names = freeVars(x);
  if (names.length === 0) return numericSign(x) === 0;
  let zeros = 0;
  let zerosNear = 0;
  for (const [i, divisor] of DIVISORS.entries()) {
    const sign = signAt(x, names, i + 1);
    if (sign === 1 || sign === -1) return false;
    if (sign !== 0) continue;
    zeros++;
    if (divisor !== FAR) zerosNear++;
  }
  return zerosNear > 0 && zeros >= NEEDED_ZEROS;
}
