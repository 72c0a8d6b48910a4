/*
 * Calculates with values that are real numbers, complex numbers, matrices or strings, told apart
 * by their tag `t`. The four basic operations share one path: a rule says what happens to two
 * numbers, and `combined` applies it to scalars or to each entry of a matrix. Products and
 * quotients that need matrix algebra leave that path beforehand. Powers choose between matrix,
 * real and complex methods. Errors are raised through `v42Raise`, and strings are refused before
 * any number is touched.
 */
import { DEC_ONE, DEC_ZERO, type DecNum } from "../../numeric/index.ts";
import {
  cleaned,
  complexExp,
  complexLn,
  complexOne,
  complexOver,
  complexTimes,
  isComplexZero,
  modulus,
} from "./complex.ts";
import { estimatedLogarithm, powerInRange } from "./exponentials.ts";
import { matrixPower, v42Fnorm, v42MatInv, v42MatMul, v42Solve } from "./matrix.ts";
import {
  type ComplexParts,
  type Matrix42,
  type Value42,
  type Value42Context,
  v42Complex,
  v42Matrix,
  v42Raise,
  v42Real,
  v42Round,
} from "./value.ts";

/** What an operation does with two numbers; both rules return unrounded parts. */
interface ScalarRule {
  readonly real: (a: DecNum, b: DecNum) => DecNum;
  readonly complex: (a: ComplexParts, b: ComplexParts) => ComplexParts;
}

const addition: ScalarRule = {
  real: (a, b) => a.plus(b),
  complex: (a, b) => ({ re: a.re.plus(b.re), im: a.im.plus(b.im) }),
};

const subtraction: ScalarRule = {
  real: (a, b) => a.minus(b),
  complex: (a, b) => ({ re: a.re.minus(b.re), im: a.im.minus(b.im) }),
};

const multiplication: ScalarRule = { real: (a, b) => a.times(b), complex: complexTimes };

const division: ScalarRule = {
  // The zero test stands here because the real rule has no other; `complexOver` raises the same
  // error by itself.
  real: (a, b) => (b.isZero() ? v42Raise("Divide by 0") : a.div(b)),
  complex: complexOver,
};

type Scalar = Exclude<Value42, { t: "m" } | { t: "s" }>;

/**
 * A real number becomes complex with an imaginary part of 0, so one complex operand is enough to
 * take the complex rule.
 */
const partsOf = (a: Scalar): ComplexParts => (a.t === "c" ? a : { re: a.v, im: DEC_ZERO });

function combineScalars(rule: ScalarRule, a: Scalar, b: Scalar): Value42 {
  if (a.t === "r" && b.t === "r") return v42Real(v42Round(rule.real(a.v, b.v)));
  const { re, im } = rule.complex(partsOf(a), partsOf(b));
  return v42Complex(re, im);
}

/** Works entry by entry where a matrix takes part. */
function combined(rule: ScalarRule, a: Value42, b: Value42): Value42 {
  // Behind this line both operands are numbers or matrices, which the casts to `Scalar` by
  // narrowing at the end rely on.
  if (a.t === "s" || b.t === "s") return v42Raise("Alpha Data Is Invalid");
  if (a.t === "m" && b.t === "m") {
    if (a.r !== b.r || a.c !== b.c) return v42Raise("Dimension Error");
    return mapEntries(a, (entry, index) => rule.real(entry, b.d[index]!));
  }
  // Entries are real, so a complex number beside a matrix is an "Invalid Type". The entry keeps
  // its side of the operator, which matters for minus: 10 − [1 2] is [9 8].
  if (a.t === "m") return mapEntries(a, (entry) => rule.real(entry, requireReal(b)));
  if (b.t === "m") return mapEntries(b, (entry) => rule.real(requireReal(a), entry));
  return combineScalars(rule, a, b);
}

function mapEntries(m: Matrix42, change: (entry: DecNum, index: number) => DecNum): Matrix42 {
  return v42Matrix(
    m.r,
    m.c,
    m.d.map((entry, index) => v42Round(change(entry, index))),
  );
}

function requireReal(a: Value42): DecNum {
  return a.t === "r" ? a.v : v42Raise("Invalid Type");
}

export const v42Add = (a: Value42, b: Value42): Value42 => combined(addition, a, b);
export const v42Sub = (a: Value42, b: Value42): Value42 => combined(subtraction, a, b);

/** Two matrices give the matrix product. */
export function v42Mul(a: Value42, b: Value42): Value42 {
  // Without this branch two matrices would be multiplied entry by entry.
  return a.t === "m" && b.t === "m" ? v42MatMul(a, b) : combined(multiplication, a, b);
}

/** Dividing by a matrix solves the system, or multiplies a number by the inverse. */
export function v42Div(a: Value42, b: Value42): Value42 {
  // A string over a matrix goes this way too and gets the error for strings from `combined`.
  if (a.t === "s" || b.t !== "m") return combined(division, a, b);
  return a.t === "m" ? v42Solve(b, a) : v42Mul(a, v42MatInv(b));
}

export function v42Neg(a: Value42): Value42 {
  switch (a.t) {
    case "s":
      return v42Raise("Alpha Data Is Invalid");
    case "r":
      return v42Real(a.v.neg());
    case "c":
      return v42Complex(a.re.neg(), a.im.neg());
    case "m":
      return mapEntries(a, (entry) => entry.neg());
  }
}

const one = v42Real(DEC_ONE);

/**
 * Going through `v42Div` covers each kind: 0 raises "Divide by 0", and a matrix gives its inverse
 * times 1.
 */
export function v42Inv(a: Value42): Value42 {
  return v42Div(one, a);
}

export function v42Sq(a: Value42): Value42 {
  return v42Mul(a, a);
}

export function v42Abs(a: Value42): Value42 {
  switch (a.t) {
    case "s":
      return v42Raise("Alpha Data Is Invalid");
    case "r":
      return v42Real(a.v.abs());
    case "c":
      return v42Real(v42Round(modulus(a)));
    case "m":
      return v42Real(v42Fnorm(a));
  }
}

/** Up to here a whole power of a complex number is multiplied out, so that (1 + i)⁴ is exactly −4. */
const LARGEST_MULTIPLIED_POWER = 1000;

/** a to the power b. */
export function v42Pow(a: Value42, b: Value42, ctx: Value42Context): Value42 {
  if (a.t === "s" || b.t === "s") return v42Raise("Alpha Data Is Invalid");
  if (a.t === "m") {
    // A matrix takes whole real exponents alone.
    return b.t === "r" && b.v.isInteger() ? matrixPower(a, b.v) : v42Raise("Invalid Type");
  }
  if (b.t === "m") return v42Raise("Invalid Type");
  if (a.t === "c" || b.t === "c") return complexPower(partsOf(a), b);
  if (a.v.isZero()) return b.v.isPos() ? v42Real(DEC_ZERO) : v42Raise("Invalid Data");
  if (a.v.isNeg() && !b.v.isInteger()) {
    // A negative base with a fractional exponent has no real result here, so `cpxres` decides
    // between a complex one and an error.
    return ctx.cpxres ? complexPower(partsOf(a), b) : v42Raise("Invalid Data");
  }
  // The estimate comes first to spare a hopeless calculation. For 2 to the power 2000 it is about
  // 602, above the limit of 501, and `pow` is not run unless more digits are in use.
  return v42Real(v42Round(powerInRange(estimatedLogarithm(a.v).times(b.v), () => a.v.pow(b.v))));
}

function complexPower(base: ComplexParts, exponent: Scalar): Value42 {
  const power = partsOf(exponent);
  if (isComplexZero(base)) {
    return power.re.isPos() ? v42Complex(DEC_ZERO, DEC_ZERO) : v42Raise("Invalid Data");
  }
  if (power.im.isZero() && power.re.isInteger() && power.re.abs().lte(LARGEST_MULTIPLIED_POWER)) {
    const { re, im } = wholePower(base, power.re.toNumber());
    return v42Complex(re, im);
  }
  // The way through the logarithm leaves rounding dust: (−1)^0.5 gets a tiny real part from the
  // cosine of a rounded π/2, which `cleaned` sets to 0.
  const { re, im } = cleaned(complexExp(complexTimes(power, complexLn(base))));
  return v42Complex(re, im);
}

/**
 * Squares the base again and again and multiplies in the squares whose binary digit in the
 * exponent is 1. For 5 = 101 in binary that is base·base⁴. An exponent of 0 gives 1. A negative
 * one inverts the base first, so the base must not be 0, which `complexPower` has ruled out.
 */
function wholePower(base: ComplexParts, exponent: number): ComplexParts {
  let square = exponent < 0 ? complexOver(complexOne, base) : base;
  let result = complexOne;
  for (let rest = Math.abs(exponent); rest > 0; rest = Math.floor(rest / 2)) {
    if (rest % 2 === 1) result = complexTimes(result, square);
    square = complexTimes(square, square);
  }
  return result;
}

/** The remainder, exact for numbers of any size. It has the sign of the divisor. */
export function modulo(x: DecNum, divisor: DecNum): DecNum {
  if (divisor.isZero()) return x;
  const rest = x.mod(divisor);
  // If `mod` gives −1 for −7 and 3, the signs differ and 3 is added, which makes 2. For 7 and −3 a
  // rest of 1 becomes −2.
  return rest.isZero() || rest.isNeg() === divisor.isNeg() ? rest : rest.plus(divisor);
}
