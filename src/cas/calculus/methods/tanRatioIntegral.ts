/*
 * Integrates a quotient whose denominator is a constant plus a constant multiple of one tangent,
 * and whose numerator has the same form or is constant. Both sides are reduced to coefficient
 * pairs by tangentSum, and the quotient is then split into a constant and a multiple of a
 * logarithmic derivative. A second tangent with another argument gives null.
 */
import { termsOf } from "../../factor/expand.ts";
import { numDen } from "../../factor/numDen.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power } from "../../simplify/power.ts";
import { mul, simplifyProduct } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import { type Expr, sym, twoExpr } from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { isConstant } from "../../tree/traversal.ts";
import { angleFactor } from "../angleFactor.ts";
import { factorsIn } from "../factorsIn.ts";
import { isCallOf, linearCall, lnAbs, reciprocal } from "../linearParts.ts";

/** c0 + c1·tan(u), or null. A constant has no tangent. */
function tangentSum(e: Expr): { c0: Expr; c1: Expr; tangent: Expr | null } | null {
  const constants: Expr[] = [];
  const slopes: Expr[] = [];
  let tangent: Expr | null = null;
  for (const term of termsOf(e)) {
    if (isConstant(term)) {
      constants.push(term);
      continue;
    }
    const factors = factorsIn(term);
    const found = factors.find((factor) => isCallOf(factor, ["tan"]));
    const others = factors.filter((factor) => factor !== found);
    // A term may hold the tangent once, to the first power, beside constants; tan(u)² is no call
    // of tan itself and therefore ends here.
    if (!found || !others.every(isConstant) || (tangent && !sameExpr(tangent, found))) return null;
    tangent = found;
    slopes.push(simplifyProduct(others));
  }
  return { c0: simplifySum(constants), c1: simplifySum(slopes), tangent };
}

/** (e0 + e1·tan u)/(d0 + d1·tan u). */
export function tanRatioIntegral(f: Expr, x: string): Expr | null {
  const [above, below] = numDen(f);
  const denominator = tangentSum(below);
  const call = denominator?.tangent ? linearCall(denominator.tangent, ["tan"], x) : null;
  const numerator = call && tangentSum(above);
  if (!denominator?.tangent || !call || !numerator) return null;
  if (numerator.tangent && !sameExpr(numerator.tangent, denominator.tangent)) return null;
  const { c0: d0, c1: d1 } = denominator;
  const { c0: e0, c1: e1 } = numerator;
  const K = reciprocal(add(power(d0, twoExpr), power(d1, twoExpr)));
  // Multiplied by cos(u), the numerator equals p times the denominator d0·cos(u) + d1·sin(u) plus
  // a multiple of its derivative. Solving for the two multiples gives p here and, over the slope,
  // m below.
  const p = mul(add(mul(e0, d0), mul(e1, d1)), K);
  const m = mul(subtract(mul(e0, d1), mul(e1, d0)), K, reciprocal(mul(call.slope, angleFactor())));
  const inside = add(mul(d0, callFunction("cos", call.u)), mul(d1, callFunction("sin", call.u)));
  // For 1/(1 + tan(x)) in radians, K, p and m are all ½, so the result is x/2 + ½·ln|cos(x) +
  // sin(x)|.
  return add(mul(p, sym(x)), mul(m, lnAbs(inside)));
}
