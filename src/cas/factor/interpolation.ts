import { divisors } from "../numbers/factorInteger.ts";
import { bigLcm } from "../numbers/integers.ts";
import { type Rational, rat, ratDiv, ratIsInt, ratNeg, ratOne, ratSub } from "../numbers/rational.ts";
import { zPolyExactDiv } from "../polynomials/integerPoly.ts";
import {
  polyAdd,
  polyDegree,
  polyEval,
  polyMul,
  polyPrimitive,
  polyToIntegers,
  type QPoly,
} from "../polynomials/rationalPoly.ts";

const POINTS = [0, ...Array.from({ length: 12 }, (_, k) => [k + 1, -k - 1]).flat()];
const MOST_DIVISORS = 400;
const MOST_COMBINATIONS = 60000;
const CLOCK_STEP = 256;

/** The polynomial of degree below the number of points that goes through all of them. */
export function newtonInterpolate(xs: readonly Rational[], ys: readonly Rational[]): QPoly {
  const differences = [...ys];
  for (let level = 1; level < xs.length; level++)
    for (let i = xs.length - 1; i >= level; i--)
      differences[i] = ratDiv(ratSub(differences[i]!, differences[i - 1]!), ratSub(xs[i]!, xs[i - level]!));
  return differences.reduceRight<QPoly>((p, y, i) => polyAdd(polyMul(p, [ratNeg(xs[i]!), ratOne]), [y]), []);
}

interface Point {
  readonly x: number;
  /** What a factor may be worth here. */
  readonly values: readonly bigint[];
}

function usablePoints(f: QPoly, deadline: number): Point[] {
  const points: Point[] = [];
  for (const x of POINTS) {
    if (Date.now() > deadline) break;
    const values = divisors(polyEval(f, rat(x)).n, MOST_DIVISORS);
    if (values !== null) points.push({ x, values });
  }
  return points.sort((a, b) => a.values.length - b.values.length);
}

/** What a value at each point adds to the leading coefficient of the interpolant, over one denominator. */
function leadWeights(points: readonly Point[]): { weights: bigint[]; denominator: bigint } {
  const products = points.map(({ x }) =>
    points.reduce((product, other) => (other.x === x ? product : product * BigInt(x - other.x)), 1n),
  );
  const denominator = products.reduce(bigLcm, 1n);
  return { weights: products.map((product) => denominator / product), denominator };
}

/**
 * A primitive factor of degree k of a polynomial with integer coefficients, or null: a factor's value divides the
 * polynomial's value at every integer, so the search goes through the divisors at k + 1 points.
 */
export function kroneckerFactor(
  f: QPoly,
  k: number,
  budget = MOST_COMBINATIONS,
  deadline = Number.POSITIVE_INFINITY,
): QPoly | null {
  const points = usablePoints(f, deadline).slice(0, k + 1);
  if (points.length < k + 1) return null;
  // The first point takes positive values only: a factor and its negative are the same find.
  const choices = points.map(({ values }, j) =>
    j === 0 ? values : values.flatMap((value) => [value, -value]),
  );
  const combinations = choices.reduce((count, values) => count * values.length, 1);
  if (combinations > budget) return null;

  const whole = polyToIntegers(f);
  const xs = points.map(({ x }) => rat(x));
  const { weights, denominator } = leadWeights(points);
  const digits = points.map(() => 0);
  let lead = choices.reduce((sum, values, j) => sum + values[0]! * weights[j]!, 0n);
  const turn = (j: number, digit: number) => {
    const values = choices[j]!;
    lead += (values[digit]! - values[digits[j]!]!) * weights[j]!;
    digits[j] = digit;
  };
  for (let done = 1; ; done++) {
    if (lead !== 0n && lead % denominator === 0n) {
      const candidate = newtonInterpolate(
        xs,
        choices.map((values, j) => rat(values[digits[j]!]!)),
      );
      if (
        polyDegree(candidate) === k &&
        candidate.every(ratIsInt) &&
        zPolyExactDiv(whole, polyToIntegers(candidate)) !== null
      )
        return polyPrimitive(candidate);
    }
    if (done === combinations || (done % CLOCK_STEP === 0 && Date.now() > deadline)) return null;
    let place = 0;
    while (digits[place] === choices[place]!.length - 1) turn(place++, 0);
    turn(place, digits[place]! + 1);
  }
}
