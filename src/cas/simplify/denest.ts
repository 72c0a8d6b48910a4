/*
 * Rewrites square and cube roots of a + k·√c or a + k·i as sums of simpler terms, and inverts
 * two-term sums through their conjugate. denestRoot splits the radicand with surdSplit, chooses
 * the method by the exponent and the kind of c, and inverts the result for a negative exponent.
 * The coefficients are exact fractions throughout; only the cube root starts from a double, and
 * its guess is accepted after an exact check. Null means that no simpler form was found.
 */
import { floatToRational } from "../numbers/decimals.ts";
import { exactRoot } from "../numbers/integers.ts";
import {
  type Rational,
  rat,
  ratAdd,
  ratDiv,
  ratEq,
  ratIsInt,
  ratIsZero,
  ratMul,
  ratNeg,
  ratSign,
  ratSub,
  ratToNumber,
  ratZero,
} from "../numbers/rational.ts";
import {
  type Expr,
  exactNum,
  halfExpr,
  iExpr,
  isInteger,
  isNumberNode,
  isZero,
  minusOneExpr,
  type NumNode,
  numOf,
  undefExpr,
} from "../tree/expr.ts";
import { splitCoef } from "../tree/order.ts";
import { hasImaginary } from "../tree/traversal.ts";
import { simplifyPower } from "./power.ts";
import { divide, mul, negate } from "./product.ts";
import { add, subtract } from "./sum.ts";

/** x = a + k·√c, or a + k·i where c is the node i. */
export interface SurdParts {
  readonly a: Rational;
  readonly k: Rational;
  /**
   * Either the node i or a positive whole number; denestRoot tells the two apart by the node kind.
   */
  readonly c: Expr;
}

const HALF = rat(1, 2);
const isHalf = (x: Expr): boolean => x.k === "num" && ratEq(x.q, HALF);

function surdSplit(x: Expr): SurdParts | null {
  let a = ratZero;
  let irrational: Expr | null = null;
  // Numbers are summed into a, and a second term that isn't a number ends the split: 3 + 2·√2
  // gives a = 3, k = 2, c = 2.
  for (const term of x.k === "add" ? x.a : [x]) {
    if (term.k === "num") a = ratAdd(a, term.q);
    else if (irrational === null) irrational = term;
    else return null;
  }
  if (irrational === null) return null;
  const [coef, rest] = splitCoef(irrational);
  if (coef.k !== "num" || rest === null) return null;
  if (rest === iExpr) return { a, k: coef.q, c: iExpr };
  if (
    rest.k !== "pow" ||
    !isHalf(rest.e) ||
    rest.b.k !== "num" ||
    !isInteger(rest.b) ||
    ratSign(rest.b.q) <= 0
  )
    return null;
  return { a, k: coef.q, c: rest.b };
}

/** The exact square root of a fraction of two squares. */
export function ratSqrt(q: Rational): Rational | null {
  const n = exactRoot(q.n, 2);
  const d = n === null ? null : exactRoot(q.d, 2);
  return n === null || d === null ? null : rat(n, d);
}

function intCbrt(n: bigint): bigint | null {
  // The root is taken of the size and the sign put back, so −8 gives −2.
  const root = exactRoot(n < 0n ? -n : n, 3);
  return root === null ? null : n < 0n ? -root : root;
}

const sqrtOf = (x: Expr): Expr => simplifyPower(x, halfExpr);

function complexSquareRoot({ a, k }: SurdParts): Expr {
  const square = ratAdd(ratMul(a, a), ratMul(k, k));
  const exact = ratSqrt(square);
  const size = exact === null ? sqrtOf(numOf(square)) : numOf(exact);
  // With size = √(a² + k²) the parts are √((size + a)/2) and √((size − a)/2): 3 + 4i has size 5,
  // which gives 2 and 1, so the root is 2 + i.
  const re = sqrtOf(divide(add(size, numOf(a)), exactNum(2)));
  const im = sqrtOf(divide(subtract(size, numOf(a)), exactNum(2)));
  // The sign of k goes to the imaginary part, because squaring must give back 2·re·im = k.
  return add(re, mul(ratSign(k) < 0 ? negate(im) : im, iExpr));
}

function surdSquareRoot({ a, k, c }: SurdParts & { c: NumNode }): Expr | null {
  if (ratSign(a) <= 0) return null;
  // For 3 + 2·√2 this is √(9 − 8) = 1, so the halves below are 2 and 1 and the root is √2 + 1. An
  // irrational t would only nest again, so it ends the attempt.
  const t = ratSqrt(ratSub(ratMul(a, a), ratMul(ratMul(k, k), c.q)));
  if (t === null) return null;
  const larger = ratDiv(ratAdd(a, t), rat(2));
  const smaller = ratDiv(ratSub(a, t), rat(2));
  if (ratSign(smaller) < 0) return null;
  const second = sqrtOf(numOf(smaller));
  // The minus belongs to the smaller root, which keeps the result positive: √(3 − 2·√2) is √2 − 1.
  return add(sqrtOf(numOf(larger)), ratSign(k) < 0 ? negate(second) : second);
}

function surdCubeRoot({ a, k, c }: SurdParts & { c: NumNode }): Expr | null {
  // If (u + v·√c)³ is a + k·√c, then u² − v²·c is the cube root of this norm. For 7 + 5·√2 the
  // norm is 49 − 50 = −1 and so is its root.
  const norm = ratSub(ratMul(a, a), ratMul(ratMul(k, k), c.q));
  const root = ratIsInt(norm) ? intCbrt(norm.n) : null;
  if (root === null) return null;
  const value = Math.cbrt(ratToNumber(a) + ratToNumber(k) * Math.sqrt(ratToNumber(c.q)));
  if (!Number.isFinite(value) || value === 0) return null;
  // The conjugate u − v·√c equals root / value, so the mean of both is u: (2.414… − 0.414…)/2 = 1
  // for 7 + 5·√2.
  const u = floatToRational((value + Number(root) / value) / 2, 1000);
  const size = u && ratSqrt(ratDiv(ratSub(ratMul(u, u), rat(root)), c.q));
  if (!u || !size) return null;
  // The square root gives only the size of v, so both signs are cubed exactly and compared with a
  // and k.
  for (const v of [size, ratNeg(size)]) {
    const rational = ratAdd(ratMul(u, ratMul(u, u)), ratMul(ratMul(rat(3), u), ratMul(ratMul(v, v), c.q)));
    const surd = ratAdd(ratMul(ratMul(rat(3), v), ratMul(u, u)), ratMul(ratMul(v, ratMul(v, v)), c.q));
    if (ratEq(rational, a) && ratEq(surd, k)) return add(numOf(u), mul(numOf(v), sqrtOf(c)));
  }
  return null;
}

/** √(3 + 2·√2) is √2 + 1; the exponent must be ±1/2 or ±1/3. */
export function denestRoot(x: Expr, exponent: Rational): Expr | null {
  const size = ratSign(exponent) < 0 ? ratNeg(exponent) : exponent;
  const isSquare = ratEq(size, HALF);
  if (!isSquare && !ratEq(size, rat(1, 3))) return null;
  const parts = surdSplit(x);
  if (parts === null || ratIsZero(parts.k)) return null;
  let root: Expr | null;
  if (parts.c.k !== "num") root = isSquare ? complexSquareRoot(parts) : null;
  else {
    const real = { a: parts.a, k: parts.k, c: parts.c };
    root = isSquare ? surdSquareRoot(real) : surdCubeRoot(real);
  }
  // size is the very object passed in as exponent unless it was negated, so this identity test
  // recognizes a negative exponent.
  return root !== null && size !== exponent ? simplifyPower(root, minusOneExpr) : root;
}

/** 1/x of a two-term sum through its conjugate, when their product is a number. */
export function reciprocalOfSum(x: Expr): Expr | null {
  if (x.k !== "add" || x.a.length !== 2) return null;
  const [s, t] = x.a as [Expr, Expr];
  // The i, or the term that isn't a number, is the one subtracted, whatever the order of the
  // terms: 2 + i gives 2 − i and the product 5.
  const conjugate =
    hasImaginary(t) || (!hasImaginary(s) && !isNumberNode(t)) ? subtract(s, t) : subtract(t, s);
  const product = mul(x, conjugate);
  if (!isNumberNode(product)) return null;
  return isZero(product) ? undefExpr : mul(conjugate, simplifyPower(product, minusOneExpr));
}
