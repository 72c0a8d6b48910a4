import { complexAbs, complexDiv, complexMul, complexSub, type FloatComplex } from "./floatComplex.ts";

/**
 * In doubles a triple root comes out as three roots on a small circle. Where one point is a root of that
 * multiplicity within the rounding of the coefficients, it takes the place of the circle.
 */
export function joinMultipleRoots(
  coefficients: readonly number[],
  roots: readonly FloatComplex[],
): FloatComplex[] {
  let left = [...roots];
  const joined: FloatComplex[] = [];
  while (left.length > 0) {
    const z = left[0]!;
    const near = left
      .filter((other) => complexAbs(complexSub(other, z)) <= 0.1 * complexAbs(z))
      .sort((p, q) => complexAbs(complexSub(p, z)) - complexAbs(complexSub(q, z)));
    let group = [z];
    let root = z;
    for (let size = near.length; size > 1; size--) {
      const members = near.slice(0, size);
      const centre = multipleRootNear(coefficients, members);
      if (!centre) continue;
      group = members;
      root = centre;
      break;
    }
    joined.push(...group.map(() => root));
    left = left.filter((other) => !group.includes(other));
  }
  return joined;
}

function multipleRootNear(
  coefficients: readonly number[],
  members: readonly FloatComplex[],
): FloatComplex | undefined {
  const size = members.length;
  let z: FloatComplex = {
    re: members.reduce((sum, root) => sum + root.re, 0) / size,
    im: members.reduce((sum, root) => sum + root.im, 0) / size,
  };
  // An m-fold root is a simple root of the (m − 1)-th derivative, where Newton's method is exact again.
  for (let i = 0; i < 3; i++) {
    const terms = taylorTerms(coefficients, z, size + 1);
    const slope = { re: size * terms[size]!.re, im: size * terms[size]!.im };
    if (complexAbs(slope) === 0) return undefined;
    z = complexSub(z, complexDiv(terms[size - 1]!, slope));
  }
  const terms = taylorTerms(coefficients, z, size);
  const sizes = taylorTerms(coefficients.map(Math.abs), { re: complexAbs(z), im: 0 }, size);
  const rounding = 4 * coefficients.length * Number.EPSILON;
  return terms.every((term, i) => complexAbs(term) <= rounding * sizes[i]!.re) ? z : undefined;
}

/** The first coefficients of the polynomial in powers of (x − z), lowest first. */
function taylorTerms(coefficients: readonly number[], z: FloatComplex, count: number): FloatComplex[] {
  let rest: FloatComplex[] = coefficients.map((re) => ({ re, im: 0 }));
  const terms: FloatComplex[] = [];
  for (let i = 0; i < count; i++) {
    let sum: FloatComplex = { re: 0, im: 0 };
    rest = rest.map((coefficient) => {
      const product = complexMul(sum, z);
      sum = { re: product.re + coefficient.re, im: product.im + coefficient.im };
      return sum;
    });
    terms.push(rest.pop()!);
  }
  return terms;
}
