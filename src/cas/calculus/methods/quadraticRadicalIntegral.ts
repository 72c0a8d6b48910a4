/*
 * Integrates rational functions of x and √g for one quadratic g. When g is a perfect square up to
 * a factor, the root becomes an absolute value and the integrator takes over. Otherwise f is split
 * as P + Q/√g: P goes back to the integrator, and Q is broken up by fractionTerms. Its quotient
 * goes to sqrtQuadraticIntegral and its fractions to termIntegral, which chooses a formula by the
 * factor below. The parts are added at the end, and one part without an answer makes the whole
 * result null.
 */
import { expandExpr } from "../../factor/expand.ts";
import { numDen } from "../../factor/numDen.ts";
import { togetherCancel } from "../../factor/rationalExpressions.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power, squareRoot } from "../../simplify/power.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import { type Expr, exactNum, isZero, type PowNode, sym, twoExpr, zeroExpr } from "../../tree/expr.ts";
import { freshSymbol } from "../../tree/freshSymbol.ts";
import { sameExpr } from "../../tree/identity.ts";
import { children, freeOf, mapChildren, substitute } from "../../tree/traversal.ts";
import { angleFactor } from "../angleFactor.ts";
import { lnAbs } from "../linearParts.ts";
import { usualSign } from "../usualSign.ts";
import { discriminant, eitherRoot } from "./fractionIntegral.ts";
import { type Coefficients, type FractionTerm, fractionTerms, polynomialOf } from "./fractionTerms.ts";
import type { Integrate } from "./integrationMethod.ts";
import { reciprocalRootIntegral, sqrtQuadraticIntegral } from "./sqrtQuadraticIntegral.ts";

const DEEPEST = 4;
/**
 * Bounds the power of the root in the numerator and the denominator that splitRoot reads.
 */
const HIGHEST_ROOT_POWER = 12;
const HIGHEST_POLE = 12;

/** √(A·x² + B·x + C) under the integral. */
interface Radical {
  readonly g: Expr;
  /** C, B and A. */
  readonly list: Coefficients;
  readonly root: Expr;
  readonly x: string;
}

/**
 * Covers any half-integer power, so g^(3/2) and g^(−1/2) count as well.
 */
const isSquareRoot = (e: Expr): e is PowNode => e.k === "pow" && e.e.k === "num" && e.e.q.d === 2n;

/** The one quadratic whose square root f holds. */
function findRadical(f: Expr, x: string): Radical | null {
  let g: Expr | null = null;
  const isOnlyOne = (e: Expr): boolean => {
    if (freeOf(e, x)) return true;
    if (isSquareRoot(e)) {
      // A second, different base under a root ends the search, as the formulas here handle one
      // radical.
      if (g !== null && !sameExpr(g, e.b)) return false;
      g = e.b;
      return true;
    }
    return children(e).every(isOnlyOne);
  };
  if (!isOnlyOne(f) || g === null) return null;
  const list = coeffList(expandExpr(g), x, 2);
  return list?.length === 3 ? { g, list, root: squareRoot(g), x } : null;
}

/** P and Q of f = P + Q/√g for rational functions P and Q. */
function splitRoot(f: Expr, { g, x }: Radical): [P: Expr, Q: Expr] | null {
  const W = freshSymbol("_r");
  const walk = (e: Expr): Expr => {
    if (freeOf(e, x)) return e;
    // W stands for √g, so g^e becomes W^(2·e): g^(3/2) turns into W³.
    return isSquareRoot(e) ? power(W, mul(twoExpr, e.e)) : mapChildren(e, walk);
  };
  const fraction = numDen(autoSimplify(walk(f))).map((part) => {
    const list = coeffList(expandExpr(part), W.s, HIGHEST_ROOT_POWER);
    // Even powers W^k are g^(k/2), odd ones W·g^((k − 1)/2). Each part of the fraction thus
    // becomes n0 + n1·W or d0 + d1·W.
    const half = (start: number): Expr | null =>
      list &&
      simplifySum(
        list.flatMap((c, k) => (k % 2 === start ? [mul(c, power(g, exactNum((k - start) / 2)))] : [])),
      );
    return [half(0), half(1)];
  });
  const [[n0, n1], [d0, d1]] = fraction as [(Expr | null)[], (Expr | null)[]];
  if (!n0 || !n1 || !d0 || !d1) return null;
  if (isZero(d1)) return [divide(n0, d0), divide(mul(n1, g), d0)];
  if (isZero(d0)) return [divide(n1, d1), divide(n0, d1)];
  // Multiplying above and below by d0 − d1·W clears the root from the denominator. For 1/(x + √g)
  // this gives P = x/(x² − g) and Q = −g/(x² − g).
  const below = subtract(mul(d0, d0), mul(d1, d1, g));
  return [
    divide(subtract(mul(n0, d0), mul(n1, d1, g)), below),
    divide(mul(g, subtract(mul(n1, d0), mul(n0, d1))), below),
  ];
}

/** ∫ dt/(t·√g) where g is C and not 0 at t = 0. */
function simplePole({ root }: Radical, t: Expr, [C, B]: Coefficients): Expr | null {
  // The sign of C chooses between logarithm and arctangent; without a known sign there is no
  // answer.
  const sign = usualSign(C!);
  if (sign === null) return null;
  const line = add(mul(B!, t), mul(twoExpr, C!));
  const s = eitherRoot(sign > 0 ? C! : negate(C!));
  if (sign > 0) return divide(negate(lnAbs(divide(add(line, mul(twoExpr, s, root)), t))), s);
  return mul(divide(angleFactor(), s), callFunction("atan", divide(line, mul(twoExpr, s, root))));
}

/** ∫ dx/((x − p)^j·√g) for j from 0 to the highest, each from the two before. */
function poleIntegral(radical: Radical, p: Expr, highest: number): Expr | null {
  const { g, list, root, x } = radical;
  const t = subtract(sym(x), p);
  const [, B0, A] = list as [Expr, Expr, Expr];
  // Rewrites g in powers of t = x − p: C is g(p), B is g′(p), and A stays the same.
  const C = expandExpr(autoSimplify(substitute(g, new Map([[x, p]]))));
  const B = expandExpr(add(mul(twoExpr, A, p), B0));
  const integrals: Expr[] = [];
  const over = (j: number): Expr => mul(root, power(t, exactNum(-j)));
  const plain = reciprocalRootIntegral(g, list, x);
  if (plain === null) return null;
  // integrals[j] belongs to the power j of the pole, so the plain 1/√g has to come first.
  integrals.push(plain);
  for (let j = 1; j <= highest; j++) {
    // Here p is a root of g, and the general step would divide by C = 0. This one divides by B
    // instead, which is not 0 at a simple root; double roots have gone to withoutRoot.
    if (isZero(C)) {
      const lower = mul(exactNum(j - 1), A, integrals[j - 1]!);
      integrals.push(divide(mul(exactNum(-2), add(over(j), lower)), mul(exactNum(2 * j - 1), B)));
    } else if (j === 1) {
      // The general step divides by j − 1, so j = 1 needs its own formula.
      const first = simplePole(radical, t, [C, B]);
      if (first === null) return null;
      integrals.push(first);
    } else {
      // Comes from differentiating √g/t^(j − 1). For j = 2 the integral is −(√g/t +
      // B/2·integrals[1])/C.
      const sum = add(
        over(j - 1),
        mul(exactNum(2 * j - 3, 2), B, integrals[j - 1]!),
        mul(exactNum(j - 2), A, integrals[j - 2]!),
      );
      integrals.push(divide(negate(sum), mul(exactNum(j - 1), C)));
    }
  }
  return integrals[highest]!;
}

/** ∫ (r0 + r1·x)/(g^j·√g). */
function powerIntegral(
  { g, list, root, x }: Radical,
  [r0 = zeroExpr, r1 = zeroExpr]: Coefficients,
  j: number,
): Expr {
  const [, B, A] = list as [Expr, Expr, Expr];
  const D = discriminant(list);
  const over = (k: number): Expr => mul(root, power(g, exactNum(-k)));
  const L = polynomialOf([B, mul(twoExpr, A)], x);
  // After round k this is the integral of 1/(g^k·√g). The start value does not matter, because the
  // first round multiplies it by k − 1 = 0.
  let rest: Expr = zeroExpr;
  for (let k = 1; k <= j; k++) {
    const sum = add(mul(twoExpr, L, over(k)), mul(exactNum(8 * (k - 1)), A, rest));
    // D is not 0 here, since withoutRoot has taken the quadratics where it is.
    rest = divide(sum, mul(exactNum(2 * k - 1), D));
  }
  // Splits the numerator into half·L, which integrates directly as L is g′, and a constant. With g
  // = x² + 2·x + 5 and 3·x + 1 above, half is 3/2 and the constant is 1 − 3 = −2.
  const half = divide(r1, mul(twoExpr, A));
  return add(mul(half, exactNum(-2, 2 * j - 1), over(j)), mul(subtract(r0, mul(half, B)), rest));
}

/** ∫ (r0 + r1·x)/((A2·x² + m)·√g) for a g without x, by t = x/√g and by t = √g. */
function otherQuadratic(
  { list, root, x }: Radical,
  { num: [r0 = zeroExpr, r1 = zeroExpr], f, j }: FractionTerm,
  depth: number,
  integrate: Integrate,
): Expr | null {
  const [C, B, A] = list as [Expr, Expr, Expr];
  const [m, middle, A2] = f as [Expr, Expr, Expr];
  // Both substitutions need g and the factor to be free of a linear term, and the factor to stand
  // to the first power.
  if (j !== 1 || !isZero(B) || !isZero(middle)) return null;
  const t = freshSymbol("_t");
  const square = power(t, twoExpr);
  const by = (numerator: Expr, below: Expr, inner: Expr): Expr | null => {
    // A numerator of 0 counts as solved, so a missing half does not make the sum null.
    if (isZero(numerator)) return zeroExpr;
    const found = integrate(divide(numerator, expandExpr(below)), t.s, depth + 1);
    return found && autoSimplify(substitute(found, new Map([[t.s, inner]])));
  };
  const slope = subtract(mul(A2, C), mul(m, A));
  // With t = x/√g, dx/√g is dt/(1 − A·t²), and that divisor cancels against the one in A2·x² + m.
  const even = by(r0, add(m, mul(slope, square)), divide(sym(x), root));
  // With t = √g, x·dx/√g is dt/A, and A·(A2·x² + m) equals A2·t² − slope.
  const odd = by(r1, subtract(mul(A2, square), slope), root);
  return even && odd && add(even, odd);
}

/** f with √A·|x − p| for the root of A·(x − p)²; null for other quadratics. */
function withoutRoot(f: Expr, { list, x }: Radical): Expr | null {
  if (!isZero(discriminant(list))) return null;
  const [, B, A] = list as [Expr, Expr, Expr];
  // The double root is p = −B/(2·A), hence the plus sign. The bars are needed because a square
  // root is not negative on either side of p.
  const size = mul(squareRoot(A), callFunction("abs", add(sym(x), divide(B, mul(twoExpr, A)))));
  const walk = (e: Expr): Expr => {
    if (freeOf(e, x)) return e;
    return isSquareRoot(e) ? power(size, mul(twoExpr, e.e)) : mapChildren(e, walk);
  };
  return autoSimplify(walk(f));
}

function termIntegral(
  radical: Radical,
  term: FractionTerm,
  depth: number,
  integrate: Integrate,
): Expr | null {
  const { num, f, j } = term;
  if (f.length === 2) {
    const pole = j > HIGHEST_POLE ? null : poleIntegral(radical, divide(negate(f[0]!), f[1]!), j);
    // f is f[1]·(x − p), so its power j takes f[1]^(−j) out of the integral.
    return pole && mul(num[0]!, power(f[1]!, exactNum(-j)), pole);
  }
  if (f.length !== 3) return null;
  const scale = divide(f[2]!, radical.list[2]!);
  // Tests whether f is a multiple of g. For g = x² + 1 and f = 2·x² + 2 the scale is 2, and 2^(−j)
  // goes in front.
  const isSame = f.every((c, k) => isZero(expandExpr(subtract(c, mul(scale, radical.list[k]!)))));
  if (!isSame) return otherQuadratic(radical, term, depth, integrate);
  return mul(power(scale, exactNum(-j)), powerIntegral(radical, num, j));
}

/** Rational functions of x and the square root of one quadratic. */
export function quadraticRadicalIntegral(
  f: Expr,
  x: string,
  depth: number,
  integrate: Integrate,
): Expr | null {
  const radical = depth > DEEPEST ? null : findRadical(f, x);
  const rational = radical && withoutRoot(f, radical);
  // This answer is final, even when it is null.
  if (rational) return integrate(rational, x, depth + 1);
  const parts = radical && splitRoot(f, radical);
  if (!radical || !parts) return null;
  const [P, Q] = parts.map((part) => divide(...togetherCancel(part))) as [Expr, Expr];
  const fractions = fractionTerms(Q, x);
  // P is skipped when it is 0, as happens for a plain Q/√g.
  const first = isZero(P) ? zeroExpr : integrate(P, x, depth + 1);
  if (fractions === null || first === null) return null;
  const sum: Expr[] = [first];
  // The polynomial part goes to its own method together with 1/√g.
  if (!fractions.quotient.every(isZero)) {
    const polynomial = mul(polynomialOf(fractions.quotient, x), power(radical.g, exactNum(-1, 2)));
    const part = sqrtQuadraticIntegral(polynomial, x);
    if (part === null) return null;
    sum.push(part);
  }
  for (const term of fractions.terms) {
    const part = termIntegral(radical, term, depth, integrate);
    if (part === null) return null;
    sum.push(part);
  }
  return simplifySum(sum);
}
