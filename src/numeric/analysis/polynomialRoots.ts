/*
 * Finds all roots of a real polynomial, repeated by multiplicity. Roots at 0 are split off and the
 * rest is made monic; degrees 1 and 2 are solved directly, higher ones by moving all estimates
 * together, polishing each and joining clusters. Rounding noise is then cleared before conjugates
 * are paired and the roots sorted, as both of these steps tell real roots by an imaginary part of
 * exactly 0.
 */
import { complexAbs, complexDiv, complexMul, complexSub, type FloatComplex } from "./floatComplex.ts";
import { joinMultipleRoots } from "./multipleRoots.ts";
import { requireDomain } from "./requirements.ts";

const MOST_SWEEPS = 500;
const ONE: FloatComplex = { re: 1, im: 0 };

/** All complex roots of a real polynomial, highest power first. */
export function polyRoots(coefficients: readonly number[]): FloatComplex[] {
  const first = coefficients.findIndex((c) => c !== 0);
  // An empty or all-zero list has no first nonzero coefficient, so findIndex gives −1 and the
  // domain check fails.
  requireDomain(first >= 0 && coefficients.every(Number.isFinite));
  const polynomial = coefficients.slice(first);
  const roots: FloatComplex[] = [];
  // Each trailing zero coefficient is a factor x: 1, −3, 0, 0 gives two roots at 0 and leaves x −
  // 3.
  while (polynomial.length > 1 && polynomial.at(-1) === 0) {
    polynomial.pop();
    roots.push({ re: 0, im: 0 });
  }
  const monic = polynomial.map((c) => c / polynomial[0]!);
  const degree = monic.length - 1;
  if (degree === 1) roots.push({ re: 0 - monic[1]!, im: 0 });
  if (degree === 2) roots.push(...quadraticRoots(monic[1]!, monic[2]!));
  if (degree >= 3) roots.push(...simultaneousRoots(monic));
  const cleaned = roots.map(cleanRoot);
  // The quadratic formula already yields exactly opposite imaginary parts, so only the iterated
  // roots need pairing.
  return sortRoots(degree >= 3 ? pairConjugates(cleaned) : cleaned);
}

function quadraticRoots(b: number, c: number): FloatComplex[] {
  const square = b * b;
  // Once b² overflows no discriminant can be formed; −b stands for the large root and −c/b for the
  // small one.
  if (square === Number.POSITIVE_INFINITY) return [-b, -c / b].map((re) => ({ re, im: 0 }));
  const discriminant = square - 4 * c;
  // A double root such as that of x² − 1.4x + 0.49 must not fall apart through the rounding of its coefficients.
  if (Math.abs(discriminant) <= 4 * Number.EPSILON * square) {
    const root = { re: -b / 2, im: 0 };
    return [root, root];
  }
  if (discriminant < 0) {
    const im = Math.sqrt(-discriminant) / 2;
    return [
      { re: -b / 2, im },
      { re: -b / 2, im: -im },
    ];
  }
  // The root takes the sign that adds magnitudes, which avoids cancellation, and the other follows
  // from the product c. For x² − 5x + 6 the discriminant is 1, q is 3 and c/q is 2.
  const q = -(b + (b < 0 ? -1 : 1) * Math.sqrt(discriminant)) / 2;
  return [
    { re: q, im: 0 },
    { re: q === 0 ? 0 : c / q, im: 0 },
  ];
}

/** p(z) and p′(z) together. */
function hornerWithDerivative(
  coefficients: readonly number[],
  z: FloatComplex,
): { value: FloatComplex; derivative: FloatComplex } {
  let value: FloatComplex = { re: 0, im: 0 };
  let derivative: FloatComplex = { re: 0, im: 0 };
  for (const coefficient of coefficients) {
    const slope = complexMul(derivative, z);
    // The derivative must be updated first, since it needs the value from before this coefficient
    // is added.
    derivative = { re: slope.re + value.re, im: slope.im + value.im };
    const product = complexMul(value, z);
    value = { re: product.re + coefficient, im: product.im };
  }
  return { value, derivative };
}

/** Fujiwara's bound on the magnitudes of the roots. */
function rootBound(monic: readonly number[]): number {
  const degree = monic.length - 1;
  let largest = 0;
  for (let k = 1; k <= degree; k++) {
    // The constant term is halved before its root is taken: x³ − 8 gives 2·∛4 ≈ 3.17, above the
    // true magnitude 2.
    largest = Math.max(largest, (Math.abs(monic[k]!) / (k === degree ? 2 : 1)) ** (1 / k));
  }
  return largest === 0 ? 1 : 2 * largest;
}

/** The Aberth–Ehrlich iteration, then Newton steps, then multiple roots joined. */
function simultaneousRoots(monic: readonly number[]): FloatComplex[] {
  const degree = monic.length - 1;
  const radius = rootBound(monic) / 2;
  const roots: FloatComplex[] = Array.from({ length: degree }, (_, j) => {
    // The turn by 0.4 radians keeps the starting points off the real axis and out of mirrored
    // pairs, a symmetry that could hold up the iteration.
    const angle = (2 * Math.PI * j) / degree + 0.4;
    return { re: radius * Math.cos(angle), im: radius * Math.sin(angle) };
  });
  for (let sweep = 0; sweep < MOST_SWEEPS; sweep++) {
    if (sweepRoots(monic, roots) < 1e-15) break;
  }
  return joinMultipleRoots(
    monic,
    roots.map((z) => polishRoot(monic, z)),
  );
}

/** Moves every root once, in place; the largest relative move. */
function sweepRoots(monic: readonly number[], roots: FloatComplex[]): number {
  let change = 0;
  // Since moves are stored at once, later roots in the same sweep already see the new positions of
  // earlier ones.
  roots.forEach((z, j) => {
    const { value, derivative } = hornerWithDerivative(monic, z);
    // An exact root stays put, which also avoids 0/0 at a multiple root.
    if (complexAbs(value) === 0) return;
    const newton = complexDiv(value, derivative);
    let re = 0;
    let im = 0;
    roots.forEach((other, k) => {
      if (k === j) return;
      const gap = complexSub(z, other);
      // Two estimates in the same place would divide by zero; a tiny gap stands in for the
      // difference.
      const inverse = complexDiv(ONE, gap.re === 0 && gap.im === 0 ? { re: 1e-300, im: 0 } : gap);
      re += inverse.re;
      im += inverse.im;
    });
    // The sum of inverse gaps corrects the Newton step for the other estimates, so that two of
    // them don't settle on the same simple root.
    const move = complexDiv(newton, complexSub(ONE, complexMul(newton, { re, im })));
    // A move that isn't finite is skipped and doesn't count as change; the root may move again in
    // the next sweep.
    if (!Number.isFinite(move.re) || !Number.isFinite(move.im)) return;
    const moved = complexSub(z, move);
    roots[j] = moved;
    change = Math.max(change, complexAbs(move) / complexAbs(moved));
  });
  return change;
}

/**
 * Takes at most five Newton steps, each kept only if it makes |p(z)| smaller, so polishing can't
 * worsen the residual.
 */
function polishRoot(monic: readonly number[], start: FloatComplex): FloatComplex {
  let z = start;
  let { value, derivative } = hornerWithDerivative(monic, z);
  for (let i = 0; i < 5; i++) {
    if (derivative.re === 0 && derivative.im === 0) break;
    const next = complexSub(z, complexDiv(value, derivative));
    const at = hornerWithDerivative(monic, next);
    // Written as a negation so that a NaN also stops here.
    if (!(complexAbs(at.value) < complexAbs(value))) break;
    z = next;
    ({ value, derivative } = at);
  }
  return z;
}

/** Parts that are only rounding noise beside the other part become 0. */
export function cleanRoot(z: FloatComplex): FloatComplex {
  // The imaginary part gets the looser limit, as it decides whether a root counts as real: 2 +
  // 1E−11i becomes 2.
  const size = Math.max(complexAbs(z), 1e-300);
  return {
    re: Math.abs(z.re) <= 1e-13 * size ? 0 : z.re,
    im: Math.abs(z.im) <= 1e-10 * size ? 0 : z.im,
  };
}

/** Gives the two roots of a conjugate pair exactly opposite imaginary parts. */
function pairConjugates(roots: readonly FloatComplex[]): FloatComplex[] {
  const left = [...roots];
  const paired: FloatComplex[] = [];
  while (left.length > 0) {
    const z = left.shift()!;
    if (z.im === 0) {
      paired.push(z);
      continue;
    }
    const conjugate = { re: z.re, im: -z.im };
    const distances = left.map((other) => complexAbs(complexSub(other, conjugate)));
    // For the last root left, the list of distances is empty and indexOf gives −1, so it is kept
    // unpaired.
    const nearest = distances.indexOf(Math.min(...distances));
    if (nearest < 0 || distances[nearest]! >= 1e-6 * Math.max(1, complexAbs(z))) {
      paired.push(z);
      continue;
    }
    const [partner] = left.splice(nearest, 1);
    const re = (z.re + partner!.re) / 2;
    const im = (Math.abs(z.im) + Math.abs(partner!.im)) / 2;
    // Both parts are averaged over the pair, and one shared value with two signs makes the
    // conjugates exact.
    paired.push({ re, im }, { re, im: -im });
  }
  return paired;
}

/** Real roots first, then by falling real part, then by falling imaginary part. */
export function sortRoots(roots: readonly FloatComplex[]): FloatComplex[] {
  // −3 + 2i and −3 + 4i have the same real part, though rounding may say −3.0000000000000004.
  const realOrder = (a: FloatComplex, b: FloatComplex) =>
    Math.abs(b.re - a.re) <= 1e-13 * complexAbs(a) ? 0 : b.re - a.re;
  // The final comparison orders real roots that realOrder treats as equal.
  return [...roots].sort(
    (a, b) => Number(a.im !== 0) - Number(b.im !== 0) || realOrder(a, b) || b.im - a.im || b.re - a.re,
  );
}
