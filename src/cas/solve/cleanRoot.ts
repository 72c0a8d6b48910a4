/*
 * Brings a root into its final, readable form. Constants that contain a rounded number are
 * evaluated at once; other roots lose the whole turns inside wave functions, are simplified and
 * have common factors cancelled. After that the shape decides: complex roots are expanded, real
 * sums share a denominator, and products get rid of a leading minus.
 */
import { expandExpr } from "../factor/expand.ts";
import { cancelCommonFactor, combineSameDenominator } from "../factor/rationalExpressions.ts";
import { rat } from "../numbers/rational.ts";
import { coeffList } from "../polynomials/coefficients.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { looksNegative } from "../simplify/numbers.ts";
import { power } from "../simplify/power.ts";
import { divide, mul, negate } from "../simplify/product.ts";
import { add } from "../simplify/sum.ts";
import { angleOf } from "../simplify/trigonometry.ts";
import { type Expr, flt, iExpr, isInteger, minusOneExpr, type PowNode, zeroExpr } from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { hasFloat, hasImaginary, isConstant, mapChildren, substitute } from "../tree/traversal.ts";
import { evalComplex } from "../values/evaluate.ts";
import { waveFunctions } from "../values/functionTable.ts";
import type { SolveOptions } from "./answer.ts";
import { integersIn } from "./parameters.ts";

/** sin(2πn + π/6) is 1/2 for every integer n. */
function withoutFullTurns(e: Expr): Expr {
  const rebuilt = mapChildren(e, withoutFullTurns);
  if (rebuilt.k !== "fn" || !waveFunctions.has(rebuilt.f)) return rebuilt;
  return integersIn(rebuilt).reduce<Expr>((call, integer) => {
    const slope = coeffList(expandExpr((call as typeof rebuilt).a[0]!), integer, 1)?.[1];
    // The integer can go if one step of it is a whole number of turns. In radians 2πn has the
    // slope 2π, which is 1 turn, so n becomes 0; πn is half a turn and stays.
    const isWhole = slope !== undefined && isInteger(autoSimplify(divide(slope, angleOf(rat(2)))));
    return isWhole ? substitute(call, new Map([[integer, zeroExpr]])) : call;
  }, rebuilt);
}

/** A sum below that begins with a minus: −a − b. */
const isNegativeDivisor = (e: Expr): e is PowNode =>
  e.k === "pow" && e.b.k === "add" && sameExpr(e.e, minusOneExpr) && looksNegative(e.b);

/** −(a − b)/c reads better as (b − a)/c, and −u/(−a − b) as u/(a + b). */
export function withoutLeadingMinus(root: Expr): Expr {
  if (root.k !== "mul" || !looksNegative(root)) return root;
  const divisor = root.a.find(isNegativeDivisor);
  if (divisor) {
    const others = root.a.filter((factor) => factor !== divisor);
    // The sign is taken out of the divisor and put in front, where it cancels the minus of the
    // other factors.
    return mul(minusOneExpr, ...others, power(negate(divisor.b), minusOneExpr));
  }
  if (!root.a.some((factor) => factor.k === "add")) return root;
  const joined = combineSameDenominator(expandExpr(root));
  // Expanding may move the minus to another term or make the root longer; then the given form is
  // better.
  return looksNegative(joined) || joined.size > root.size ? root : joined;
}

/** e^1.5 is a rounded number as much as 1.5 is. */
function inDoubles(root: Expr): Expr {
  const { re, im } = evalComplex(root);
  return im === 0 ? flt(re) : add(flt(re), mul(flt(im), iExpr));
}

/** A root in the form in which it is shown. */
export function cleanRoot(given: Expr, options: SolveOptions): Expr {
  if (hasFloat(given) && isConstant(given)) return inDoubles(given);
  const settled = integersIn(given).length === 0 ? given : withoutFullTurns(given);
  // Simplifying has to follow the removal of turns, since only then can a call like sin(π/6) take
  // its value.
  const root = cancelCommonFactor(autoSimplify(settled));
  if (options.complex && hasImaginary(root)) return expandExpr(root);
  const whole =
    root.k === "add" && !hasImaginary(root) ? combineSameDenominator(root) : withoutLeadingMinus(root);
  if (integersIn(whole).length === 0) return whole;
  const expanded = expandExpr(whole);
  // General solutions are multiplied out where that is strictly shorter; on a tie the joined form
  // stays.
  return expanded.size < whole.size ? expanded : whole;
}
