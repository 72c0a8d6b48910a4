import { computeLimit } from "../limits/computeLimit.ts";
import { isIdenticallyZero } from "../matrices/zeroTest.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { divide, mul } from "../simplify/product.ts";
import { subtract } from "../simplify/sum.ts";
import { attempt } from "../tree/errors.ts";
import { type Expr, type FnNode, flt, listOf, sym, undefExpr } from "../tree/expr.ts";
import { children, containsCall, containsKind, freeOf, isConstant, substitute } from "../tree/traversal.ts";
import { digamma } from "../values/digamma.ts";
import { evalReal, numericSign } from "../values/evaluate.ts";
import { jumpingFunctions } from "../values/functionTable.ts";
import { gammaLanczos } from "../values/gamma.ts";
import { differentiate } from "./differentiate.ts";
import { nthDerivative } from "./nthDerivative.ts";

/** Evaluates an expression at a place of its variable. */
type At = (e: Expr, place: Expr) => Expr;

/**
 * Whether a part of f may have a corner or a jump at the place; |u| has one only where u is zero. At a place with
 * letters most can't be told, and only what breaks for all of them counts.
 */
export function mayBreak(f: Expr, x: string, place: Expr): boolean {
  const isOpen = isConstant(place);
  if (freeOf(f, x)) return false;
  if (f.k === "fn") {
    if (f.f === "abs" || f.f === "sign") {
      const sign = attempt(() => numericSign(autoSimplify(substitute(f.a[0]!, new Map([[x, place]])))));
      if (sign === 0 || (isOpen && sign !== 1 && sign !== -1)) return true;
    } else if (isOpen && (jumpingFunctions.has(f.f) || f.f === "max" || f.f === "min")) return true;
  }
  return children(f).some((child) => mayBreak(child, x, place));
}

const isOpen = (e: Expr): boolean => containsCall(e, "limit");
const hasValue = (e: Expr): boolean => !containsKind(e, "undef") && freeOf(e, "∞");
const areEqual = (a: Expr, b: Expr): boolean => isIdenticallyZero(subtract(a, b));

/** Where the slopes beside the place swing without end, only the quotient of differences may settle. */
function limitOfQuotient(f: Expr, x: string, place: Expr, height: Expr): Expr {
  const limit = computeLimit(divide(subtract(f, height), subtract(sym(x), place)), x, place);
  return hasValue(limit) ? limit : undefExpr;
}

/** The slope at a place where the rules may speak of one side only; null when the limits can't be told. */
function commonSlope(f: Expr, slope: Expr, x: string, place: Expr, height: Expr): Expr | null {
  const sides = [-1, 1] as const;
  const heights = sides.map((side) => computeLimit(f, x, place, side));
  if (heights.some(isOpen)) return null;
  if (!heights.every((each) => hasValue(each) && areEqual(each, height))) return undefExpr;
  const [left, right] = sides.map((side) => computeLimit(slope, x, place, side)) as [Expr, Expr];
  if (isOpen(left) || isOpen(right)) return null;
  if (left.k === "undef" || right.k === "undef") return limitOfQuotient(f, x, place, height);
  return hasValue(left) && hasValue(right) && areEqual(left, right) ? left : undefExpr;
}

/** x! has no slope that the language could write, but one at every number. */
export function slopeOfGamma({ f, a }: FnNode, x: string, place: Expr): Expr | null {
  const u = a[0];
  if ((f !== "factorial" && f !== "gamma") || u === undefined) return null;
  const at = (e: Expr): Expr => autoSimplify(substitute(e, new Map([[x, place]])));
  const argument = evalReal(at(u)) + (f === "factorial" ? 1 : 0);
  if (Number.isNaN(argument)) return null;
  const slope = gammaLanczos(argument) * digamma(argument);
  return Number.isNaN(slope) ? undefExpr : mul(flt(slope), at(differentiate(u, x)));
}

/**
 * The derivative at one place. The rules know nothing of corners, jumps and holes: |x| has no slope at 0, and
 * (x² − 1)/(x − 1) none at 1.
 */
export function derivativeAt(f: Expr, x: string, place: Expr, at: At): Expr {
  if (f.k === "list") return listOf(f.a.map((item) => derivativeAt(item, x, place, at)));
  const height = at(f, place);
  if (containsKind(height, "undef")) return undefExpr;
  const derivative = nthDerivative(f, x, 1);
  if (mayBreak(f, x, place)) {
    const slope = commonSlope(f, derivative, x, place, height);
    if (slope !== null) return slope;
  }
  if (!isConstant(place)) return at(derivative, place);
  const slope = at(derivative, place);
  if (!containsKind(slope, "undef")) return slope;
  // sin(x)·∛x has a slope at 0, though neither term of its derivative has a value there.
  const limit = computeLimit(derivative, x, place);
  return isOpen(limit) || !hasValue(limit) ? undefExpr : limit;
}
