import { continuedFraction } from "./continuedFraction.ts";
import { erfc } from "./errorFunction.ts";
import { betaKernel, gammaExponent, gammaKernel } from "./stirling.ts";

/** [P(X ≤ x), P(X > x)], each computed directly where the method allows. */
export type TailPair = readonly [lower: number, upper: number];

const NO_TAILS: TailPair = [Number.NaN, Number.NaN];

/** From this size on the expansion around the normal distribution is both faster and exact. */
const LARGE_SHAPE = 1e6;

/** The regularised incomplete gamma functions [P(a, x), Q(a, x)]. */
export function regIncGamma(a: number, x: number): TailPair {
  if (!(a > 0) || Number.isNaN(x)) return NO_TAILS;
  if (x <= 0) return [0, 1];
  if (x === Number.POSITIVE_INFINITY) return [1, 0];
  if (a >= LARGE_SHAPE) return largeShapeGamma(a, x);
  if (x < a + 1) {
    const lower = gammaKernel(a, x) * lowerGammaSeries(a, x);
    return [lower, 1 - lower];
  }
  const first = x + 1 - a;
  const upper =
    gammaKernel(a, x) /
    continuedFraction(
      first,
      (i) => -i * (i - a),
      (i) => first + 2 * i,
    );
  return [1 - upper, upper];
}

function lowerGammaSeries(a: number, x: number): number {
  let term = 1 / a;
  let sum = term;
  for (let k = 1; k <= 100000; k++) {
    term *= x / (a + k);
    sum += term;
    if (term < 1e-17 * sum) break;
  }
  return sum;
}

/** Temme's uniform expansion; its coefficients are series in the distance η from the peak. */
function largeShapeGamma(a: number, x: number): TailPair {
  const exponent = gammaExponent(a, x);
  const above = x > a;
  if (exponent > 745) return above ? [1, 0] : [0, 1];
  const eta = (above ? 1 : -1) * Math.sqrt((2 * exponent) / a);
  const leading =
    -1 / 3 +
    eta *
      (1 / 12 +
        eta *
          (-2 / 135 +
            eta *
              (1 / 864 +
                eta * (1 / 2835 + eta * (-139 / 777600 + eta * (1 / 25515 - (eta * 571) / 261273600))))));
  const second = -1 / 540 + eta * (-1 / 288 + eta * (1 / 378));
  const correction = (Math.exp(-exponent) / Math.sqrt(2 * Math.PI * a)) * (leading + second / a);
  const distance = (above ? 1 : -1) * Math.sqrt(exponent);
  return [0.5 * erfc(-distance) - correction, 0.5 * erfc(distance) + correction];
}

/** The regularised incomplete beta functions [I_x(a, b), 1 − I_x(a, b)]; y is 1 − x, known more exactly. */
export function regIncBeta(a: number, b: number, x: number, y = 1 - x): TailPair {
  if (!(a > 0) || !(b > 0) || Number.isNaN(x)) return NO_TAILS;
  if (x <= 0) return [0, 1];
  if (y <= 0) return [1, 0];
  const kernel = betaKernel(a, b, x, y);
  // The same border as x < (a + 1)/(a + b + 2), which loses its digits when x is nearly 1.
  if ((b + 1) * x < (a + 1) * y) {
    const lower = kernel === 0 ? 0 : (kernel * betaContinuedFraction(a, b, x, y)) / a;
    return [lower, 1 - lower];
  }
  const upper = kernel === 0 ? 0 : (kernel * betaContinuedFraction(b, a, y, x)) / b;
  return [1 - upper, upper];
}

/**
 * The continued fraction 1/(1 + d1/(1 + d2/(1 + …))) of the incomplete beta function, two partial numerators
 * at a time. In this form y enters by itself, so that nothing cancels when one argument is huge.
 */
function betaContinuedFraction(a: number, b: number, x: number, y = 1 - x): number {
  const excess = a * y - b * x + 1;
  const denominator = (m: number) => {
    const inner = m === 0 ? 0 : m + (m * (b - m) * x) / (a + 2 * m - 1);
    return inner + ((a + m) / (a + 2 * m + 1)) * (excess + m * (1 + y));
  };
  const numerator = (m: number) => {
    const odd = a + 2 * m - 1;
    return ((a + m - 1) / odd) * (((a + b + m - 1) * x) / odd) * m * ((b - m) * x);
  };
  return a / continuedFraction(denominator(0), numerator, denominator);
}
