import { autoSimplify } from "../simplify/autoSimplify.ts";
import { type Expr, exactNum, isZero } from "../tree/expr.ts";
import { freeVars, substitute } from "../tree/traversal.ts";
import { numericSign } from "../values/evaluate.ts";

const FLOAT_NOISE = 1e-12;
/**
 * The sizes that the values of a sample have. Two functions may agree on a stretch only: asin(2x·√(1 − x²)) is 2·asin(x)
 * up to √2/2, and in degrees asin(sin(x)) is x up to 90. So the values lie all along the line, on either side of 0. Far
 * from 0, doubles die out: e^(−x²) is nothing there, and tanh(x²) is 1; √(x − 3) has no value near 0, and asin(x) has
 * none beyond 1.
 */
const SAMPLES: readonly (readonly [from: number, to: number, side: "positive" | "mixed"])[] = [
  [10, 40, "positive"],
  [1, 3, "mixed"],
  [3, 10, "positive"],
  [0.3, 0.6, "mixed"],
  [0.75, 1, "positive"],
  [3, 10, "mixed"],
  [0.05, 0.3, "positive"],
  [0.75, 1, "mixed"],
  [1, 3, "positive"],
  [0.05, 0.3, "mixed"],
  [0.5, 0.75, "positive"],
  [110, 260, "mixed"],
  [110, 260, "positive"],
];
const FAR = 10;
const NEEDED_ZEROS = 3;

/**
 * Values without any pattern: along a line or a parabola the determinant of a matrix of different
 * symbols would vanish too.
 */
function sampleValues(names: readonly string[], sample: number): ReadonlyMap<string, Expr> {
  const [from, to, side] = SAMPLES[sample]!;
  const divisor = from >= FAR ? 101 : from >= 1 ? 1009 : 10007;
  let state = (sample + 1) * 7919;
  return new Map(
    names.map((name) => {
      state = (state * 48271 + 11) % 2147483647;
      const size = Math.floor((from + ((to - from) * state) / 2147483647) * divisor);
      // Negative values tell |x| from x; the positive ones are there for roots and logarithms.
      const isNegative = side === "mixed" && (names.length === 1 || state % 2 === 0);
      return [name, exactNum(isNegative ? -size : size, divisor)];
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
  for (const [sample, [from]] of SAMPLES.entries()) {
    const sign = signAt(x, names, sample);
    if (sign === 1 || sign === -1) return false;
    if (sign !== 0) continue;
    zeros++;
    if (from < FAR) zerosNear++;
  }
  return zerosNear > 0 && zeros >= NEEDED_ZEROS;
}
