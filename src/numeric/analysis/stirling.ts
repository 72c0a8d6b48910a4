export const HALF_LN_TWO_PI = 0.9189385332046728;

/** ln Γ(x) = (x − ½)·ln x − x + ½·ln 2π + stirlingRest(x), for x > 0. */
export function stirlingRest(x: number): number {
  let rest = 0;
  let at = x;
  while (at < 15) {
    rest += stirlingStep(at);
    at += 1;
  }
  const q = 1 / (at * at);
  return (
    rest +
    (1 / 12 - q * (1 / 360 - q * (1 / 1260 - q * (1 / 1680 - q * (1 / 1188 - (q * 691) / 360360))))) / at
  );
}

/** (x + ½)·ln(1 + 1/x) − 1, the difference of two neighbouring rests. */
function stirlingStep(x: number): number {
  if (x < 1) return (x + 0.5) * Math.log1p(1 / x) - 1;
  const z = 1 / (2 * x + 1);
  const square = z * z;
  let power = square;
  let sum = 0;
  for (let odd = 3; power > 1e-18; odd += 2) {
    sum += power / odd;
    power *= square;
  }
  return sum;
}

/** u − ln(1 + u), given 1 + u as well so that neither end loses digits. */
function logShortfall(u: number, onePlusU: number): number {
  if (Math.abs(u) > 0.5) return u - Math.log(onePlusU);
  const v = u / (2 + u);
  const square = v * v;
  let power = v * square;
  let sum = 0;
  for (let odd = 3; Math.abs(power) > 1e-18 * Math.abs(v) * Math.abs(u); odd += 2) {
    sum += power / odd;
    power *= square;
  }
  return u * v - 2 * sum;
}

/** a·(r − 1 − ln r) for r = x/a: the exponent by which e^(−x)·x^a falls below its peak. */
export function gammaExponent(a: number, x: number): number {
  return a * logShortfall((x - a) / a, x / a);
}

/**
 * x^a·e^(−x)/Γ(a). Written with the distance from the peak: the plain logarithms are huge for a large a,
 * and their difference keeps few digits.
 */
export function gammaKernel(a: number, x: number): number {
  return Math.sqrt(a / (2 * Math.PI)) * Math.exp(-gammaExponent(a, x) - stirlingRest(a));
}

/** x^a·y^b/B(a, b) for x + y = 1, with the same care. */
export function betaKernel(a: number, b: number, x: number, y: number): number {
  const total = a + b;
  const offPeak = b * x - a * y;
  const exponent =
    a * logShortfall(offPeak / a, (total / a) * x) + b * logShortfall(-offPeak / b, (total / b) * y);
  const rest = stirlingRest(a) + stirlingRest(b) - stirlingRest(total);
  return Math.sqrt((Math.min(a, b) * (Math.max(a, b) / total)) / (2 * Math.PI)) * Math.exp(-exponent - rest);
}
