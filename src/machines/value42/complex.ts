/*
 * Complex functions built from real ones on the two parts of a number. Exponential, sine and
 * cosine use real formulas directly, and the hyperbolic functions reach the circular ones by a
 * quarter turn, that is by multiplying with i and dividing again. The inverse functions rest on
 * `complexSqrt` and `complexLn`, whose choice of branch they inherit. Special cases for huge, tiny
 * and singular arguments come before the general formulas, which would fail or lose digits there.
 */
import {
  constantInUse,
  DEC_ONE,
  DEC_ZERO,
  DecNum,
  hasMoreDigits,
  leftoverInUse,
  piInUse,
} from "../../numeric/index.ts";
import { realCosh, realExp, realSinh } from "./exponentials.ts";
import { type ComplexParts, v42Raise } from "./value.ts";

/**
 * Complex functions at working precision: what they return is neither rounded nor cleaned yet.
 * Angles are radians.
 */
export type ComplexFunction = (z: ComplexParts) => ComplexParts;

const halfPi = constantInUse(() => piInUse().div(2));
const lnTen = constantInUse(() => new DecNum(10).ln());
/** Beyond this part tan and tanh differ from ±i and ±1 by less than any digit kept. */
const SATURATED_TANGENT = 600;
const SPOILED_DIGITS = 7;
const leftoverRatio = leftoverInUse(SPOILED_DIGITS);

export const complexOne: ComplexParts = { re: DEC_ONE, im: DEC_ZERO };

export const complexPlus = (a: ComplexParts, b: ComplexParts): ComplexParts => ({
  re: a.re.plus(b.re),
  im: a.im.plus(b.im),
});
export const complexMinus = (a: ComplexParts, b: ComplexParts): ComplexParts => ({
  re: a.re.minus(b.re),
  im: a.im.minus(b.im),
});
const scaled = (z: ComplexParts, factor: DecNum): ComplexParts => ({
  re: z.re.times(factor),
  im: z.im.times(factor),
});
/**
 * Both quarter turns merely swap the parts and change a sign, so they cost no digits.
 */
const timesI = (z: ComplexParts): ComplexParts => ({ re: z.im.neg(), im: z.re });
const dividedByI = (z: ComplexParts): ComplexParts => ({ re: z.im, im: z.re.neg() });

export const complexTimes = (a: ComplexParts, b: ComplexParts): ComplexParts => ({
  re: a.re.times(b.re).minus(a.im.times(b.im)),
  im: a.re.times(b.im).plus(a.im.times(b.re)),
});

/**
 * Multiplies by the conjugate of b and divides by its squared size. For (1 + i)/(1 − i) the size
 * is 2 and the product 2i, which gives i.
 */
export function complexOver(a: ComplexParts, b: ComplexParts): ComplexParts {
  const size = b.re.times(b.re).plus(b.im.times(b.im));
  if (size.isZero()) return v42Raise("Divide by 0");
  const product = complexTimes(a, { re: b.re, im: b.im.neg() });
  return { re: product.re.div(size), im: product.im.div(size) };
}

export const isComplexZero = (z: ComplexParts): boolean => z.re.isZero() && z.im.isZero();
export const modulus = (z: ComplexParts): DecNum => DecNum.hypot(z.re, z.im);
/**
 * Zero has no direction; it gets the angle 0 here.
 */
export const argument = (z: ComplexParts): DecNum => (isComplexZero(z) ? DEC_ZERO : DecNum.atan2(z.im, z.re));

/** Without the part that only rounding left beside the other: √−4 is 2i. */
export function cleaned(z: ComplexParts): ComplexParts {
  // The threshold follows the larger part, so a number that is small as a whole keeps both parts.
  // For zero it is 0, and nothing lies below it.
  const threshold = DecNum.max(z.re.abs(), z.im.abs()).times(leftoverRatio());
  return {
    re: z.re.abs().lt(threshold) ? DEC_ZERO : z.re,
    im: z.im.abs().lt(threshold) ? DEC_ZERO : z.im,
  };
}

/** The principal root. Both halves take the square root of a sum, never of a difference that cancels. */
export function complexSqrt(z: ComplexParts): ComplexParts {
  // Zero has to leave first, because `side` would be 0 and the next step divides by it.
  if (isComplexZero(z)) return { re: DEC_ZERO, im: DEC_ZERO };
  // For 3 + 4i the modulus is 5, `side` is √((5 + 3)/2) = 2 and `other` is 4/(2·2) = 1, so the
  // root is 2 + i. For −3 + 4i both are the same but change places: 1 + 2i.
  const side = modulus(z).plus(z.re.abs()).div(2).sqrt();
  const other = z.im.abs().div(side.times(2));
  if (!z.re.isNeg()) return { re: side, im: z.im.isNeg() ? other.neg() : other };
  return { re: other, im: z.im.isNeg() ? side.neg() : side };
}

export function complexLn(z: ComplexParts): ComplexParts {
  if (isComplexZero(z)) return v42Raise("Invalid Data");
  return { re: modulus(z).ln(), im: argument(z) };
}

export const complexLog: ComplexFunction = (z) => {
  const { re, im } = complexLn(z);
  return { re: re.div(lnTen()), im: im.div(lnTen()) };
};

/**
 * e^(x + iy) is e^x·(cos y + i·sin y). When `realExp` gives 0 for a very negative x, both parts
 * are 0.
 */
export const complexExp: ComplexFunction = (z) => scaled({ re: z.im.cos(), im: z.im.sin() }, realExp(z.re));

export const complexAlog: ComplexFunction = (z) => complexExp(scaled(z, lnTen()));

export const complexSin: ComplexFunction = ({ re, im }) => ({
  re: re.sin().times(realCosh(im)),
  im: re.cos().times(realSinh(im)),
});

export const complexCos: ComplexFunction = ({ re, im }) => ({
  re: re.cos().times(realCosh(im)),
  im: re.sin().times(realSinh(im)).neg(),
});

export function complexTan(z: ComplexParts): ComplexParts {
  // This test has to come before the quotient: `realSinh` and `realCosh` raise "Out of Range" for
  // large arguments, although the tangent itself stays close to ±i.
  if (z.im.abs().gt(SATURATED_TANGENT)) {
    return { re: DEC_ZERO, im: z.im.isNeg() ? DEC_ONE.neg() : DEC_ONE };
  }
  return complexOver(complexSin(z), complexCos(z));
}

// sinh z = −i·sin iz, cosh z = cos iz and tanh z = −i·tan iz.
export const complexSinh: ComplexFunction = (z) => dividedByI(complexSin(timesI(z)));
export const complexCosh: ComplexFunction = (z) => complexCos(timesI(z));
export const complexTanh: ComplexFunction = (z) => dividedByI(complexTan(timesI(z)));

/** √(1 − z) and √(1 + z), from which both arc functions take parts that never cancel. */
const rootsBesideOne = (z: ComplexParts): [ComplexParts, ComplexParts] => [
  complexSqrt(complexMinus(complexOne, z)),
  complexSqrt(complexPlus(complexOne, z)),
];

/**
 * The real part is the angle of z.re over the real part of √(1 − z)·√(1 + z). For z = 2 the roots
 * are i and √3, so the angle is π/2 and the imaginary part asinh(−√3), about −1.317.
 */
export function complexAsin(z: ComplexParts): ComplexParts {
  const [below, above] = rootsBesideOne(z);
  return {
    re: DecNum.atan2(z.re, below.re.times(above.re).minus(below.im.times(above.im))),
    im: below.re.times(above.im).minus(below.im.times(above.re)).asinh(),
  };
}

/**
 * For z = 2 the same roots give a real part of 2·atan2(0, √3) = 0 and an imaginary part of asinh
 * √3, about 1.317. Together with the arc sine that makes π/2, as it must.
 */
export function complexAcos(z: ComplexParts): ComplexParts {
  const [below, above] = rootsBesideOne(z);
  return {
    re: DecNum.atan2(below.re, above.re).times(2),
    im: above.re.times(below.im).minus(above.im.times(below.re)).asinh(),
  };
}

/** w + w³/3 + w⁵/5: all of atanh w that 32 digits hold when w is this small. */
function atanhOfSmall(w: ComplexParts): ComplexParts {
  // The next term would be w⁷/7. With w below 1e-8 it is more than 48 powers of ten smaller than
  // w.
  const square = complexTimes(w, w);
  const cube = complexTimes(w, square);
  const fifth = complexTimes(cube, square);
  return {
    re: w.re.plus(cube.re.div(3)).plus(fifth.re.div(5)),
    im: w.im.plus(cube.im.div(3)).plus(fifth.im.div(5)),
  };
}

export function complexAtanh(z: ComplexParts): ComplexParts {
  // At 1 and −1 the function has its poles. Without this test, 1 would divide by 0 further down
  // and −1 would take the logarithm of 0.
  if (z.im.isZero() && z.re.abs().eq(1)) return v42Raise("Invalid Data");
  const size = modulus(z);
  // For tiny z the quotient below is so close to 1 that its logarithm would lose digits of z.
  if (size.lt("1e-8") && !hasMoreDigits()) return atanhOfSmall(z);
  if (size.gt("1e8") && !hasMoreDigits()) {
    const { re, im } = atanhOfSmall(complexOver(complexOne, z));
    // For large z, atanh z is atanh(1/z) ± iπ/2, with the sign of the imaginary part. For 1e9·i
    // that is i·(π/2 − 1e-9).
    return { re, im: z.im.isNeg() ? im.minus(halfPi()) : im.plus(halfPi()) };
  }
  const { re, im } = complexLn(complexOver(complexPlus(complexOne, z), complexMinus(complexOne, z)));
  return { re: re.div(2), im: im.div(2) };
}

/**
 * Since atan z is atanh(iz)/i, the arguments i and −i meet the poles of atanh and raise "Invalid
 * Data".
 */
export function complexAtan(z: ComplexParts): ComplexParts {
  const result = dividedByI(complexAtanh(timesI(z)));
  // Here the cut of atanh would give −π/2 on one side of it.
  return z.re.isZero() && z.im.abs().gt(1) ? { re: halfPi(), im: result.im } : result;
}

export const complexAsinh: ComplexFunction = (z) => dividedByI(complexAsin(timesI(z)));

/**
 * Takes the roots of z − 1 and z + 1 separately, which settles the branch. For z = −2 they are i√3
 * and i, so the real part is asinh √3 and the imaginary part 2·atan2(√3, 0) = π.
 */
export function complexAcosh(z: ComplexParts): ComplexParts {
  const below = complexSqrt(complexMinus(z, complexOne));
  const above = complexSqrt(complexPlus(z, complexOne));
  return {
    re: below.re.times(above.re).plus(below.im.times(above.im)).asinh(),
    im: DecNum.atan2(below.im, above.re).times(2),
  };
}
