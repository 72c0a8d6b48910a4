/*
 * Does exact arithmetic on polynomials in one variable with rational coefficients. Trimming makes
 * the last entry the leading coefficient, which division, monic form and content depend on. Common
 * divisors are not computed on fractions: polyGcd clears the denominators with polyToIntegers,
 * lets zPolyGcd work on whole numbers, and makes the result monic again.
 */
import { bigGcd, bigLcm } from "../numbers/integers.ts";
import {
  type Rational,
  rat,
  ratAdd,
  ratDiv,
  ratEq,
  ratInv,
  ratIsZero,
  ratMul,
  ratNeg,
  ratOne,
  ratSign,
  ratSub,
  ratZero,
} from "../numbers/rational.ts";
import { type ZPoly, zPolyGcd } from "./integerPoly.ts";

/** Rational coefficients, lowest power first, without trailing zeros; the zero polynomial is empty. */
export type QPoly = readonly Rational[];

export function polyTrim(p: QPoly): QPoly {
  let length = p.length;
  while (length > 0 && ratIsZero(p[length - 1]!)) length--;
  return length === p.length ? p : p.slice(0, length);
}

export function polyDegree(p: QPoly): number {
  // The zero polynomial has degree −1, so a test for a degree below 1 covers it together with the
  // constants.
  return polyTrim(p).length - 1;
}

export function polyLead(p: QPoly): Rational {
  return polyTrim(p).at(-1) ?? ratZero;
}

export function polyIsZero(p: QPoly): boolean {
  return polyTrim(p).length === 0;
}

export function polyAdd(a: QPoly, b: QPoly): QPoly {
  const [long, short] = a.length >= b.length ? [a, b] : [b, a];
  // Terms of equal degree can cancel, as in (x² + 1) + (−x²), which must come out as [1].
  return polyTrim(long.map((c, k) => (k < short.length ? ratAdd(c, short[k]!) : c)));
}

export function polySub(a: QPoly, b: QPoly): QPoly {
  return polyAdd(a, b.map(ratNeg));
}

export function polyScale(p: QPoly, factor: Rational): QPoly {
  return ratIsZero(factor) ? [] : polyTrim(p.map((c) => ratMul(c, factor)));
}

export function polyMul(a: QPoly, b: QPoly): QPoly {
  const left = polyTrim(a);
  const right = polyTrim(b);
  if (left.length === 0 || right.length === 0) return [];
  // All slots share one zero object, which is fine because entries are replaced and not changed in
  // place.
  const product: Rational[] = new Array(left.length + right.length - 1).fill(ratZero);
  left.forEach((c, i) => {
    if (ratIsZero(c)) return;
    right.forEach((d, j) => {
      product[i + j] = ratAdd(product[i + j]!, ratMul(c, d));
    });
  });
  // No trim is needed: the top entry is the product of two nonzero leading coefficients.
  return product;
}

export function polyPow(p: QPoly, exponent: number): QPoly {
  let result: QPoly = [ratOne];
  for (let k = 0; k < exponent; k++) result = polyMul(result, p);
  return result;
}

export function polyDivMod(a: QPoly, b: QPoly): [quotient: QPoly, remainder: QPoly] {
  const divisor = polyTrim(b);
  // An empty divisor passes zero to ratInv, which is where division by the zero polynomial throws.
  const inverse = ratInv(divisor.at(-1) ?? ratZero);
  const rest = [...polyTrim(a)];
  // A dividend of lower degree gets an empty quotient; the loop does not run and the dividend
  // comes back whole as the remainder.
  const quotient: Rational[] = new Array(Math.max(0, rest.length - divisor.length + 1)).fill(ratZero);
  for (let shift = quotient.length - 1; shift >= 0; shift--) {
    const top = rest[shift + divisor.length - 1]!;
    if (ratIsZero(top)) continue;
    const factor = ratMul(top, inverse);
    quotient[shift] = factor;
    divisor.forEach((c, k) => {
      rest[shift + k] = ratSub(rest[shift + k]!, ratMul(factor, c));
    });
  }
  return [polyTrim(quotient), polyTrim(rest.slice(0, divisor.length - 1))];
}

export function polyMonic(p: QPoly): QPoly {
  const trimmed = polyTrim(p);
  const lead = trimmed.at(-1);
  if (lead === undefined || ratEq(lead, ratOne)) return trimmed;
  return polyScale(trimmed, ratInv(lead));
}

export function polyDeriv(p: QPoly): QPoly {
  return polyTrim(p.slice(1).map((c, k) => ratMul(c, rat(k + 1))));
}

export function polyEval(p: QPoly, x: Rational): Rational {
  // Horner's scheme from the highest coefficient down; an empty list gives zero.
  return p.reduceRight((value, c) => ratAdd(ratMul(value, x), c), ratZero);
}

/** The number that leaves coprime integers with a positive leading coefficient; 1 for the zero polynomial. */
export function polyContent(p: QPoly): Rational {
  const trimmed = polyTrim(p);
  if (trimmed.length === 0) return ratOne;
  // For 2/3·x + 4/5 the numerators give 2 and the denominators 15, so the content is 2/15 and
  // dividing by it leaves 5x + 6.
  const numerator = trimmed.reduce((g, c) => bigGcd(g, c.n), 0n);
  const denominator = trimmed.reduce((l, c) => bigLcm(l, c.d), 1n);
  const content = rat(numerator, denominator);
  return ratSign(trimmed.at(-1)!) < 0 ? ratNeg(content) : content;
}

export function polyPrimitive(p: QPoly): QPoly {
  return polyScale(p, ratInv(polyContent(p)));
}

/** The integer coefficients of the primitive part. */
export function polyToIntegers(p: QPoly): ZPoly {
  // Dividing by the content leaves denominators of 1, so taking the numerator alone loses nothing.
  const content = polyContent(p);
  return polyTrim(p).map((c) => ratDiv(c, content).n);
}

/** The monic greatest common divisor. */
export function polyGcd(a: QPoly, b: QPoly): QPoly {
  const left = polyTrim(a);
  const right = polyTrim(b);
  // These cases must be settled first, since zPolyGcd expects degree 1 or more on both sides. Two
  // zero polynomials give the empty list, and a nonzero constant has only 1 in common with another
  // nonzero polynomial.
  if (left.length === 0) return polyMonic(right);
  if (right.length === 0) return polyMonic(left);
  if (left.length === 1 || right.length === 1) return [ratOne];
  const common = zPolyGcd(polyToIntegers(left), polyToIntegers(right));
  return polyMonic(common.map((c) => rat(c)));
}
