/*
 * Integrates whole powers of a single circular or hyperbolic function with a linear argument by
 * trading them for lower powers. Secants and cosecants, also when written as negative powers of
 * cos and sin, and powers of tanh use reduction formulas that ask the integrate callback for the
 * power two lower. The other cases are rewritten by identities and the new integrand goes back to
 * the callback. Cases without a rule give null.
 */
import { expandExpr } from "../../factor/expand.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power } from "../../simplify/power.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { add, subtract } from "../../simplify/sum.ts";
import { type Expr, eExpr, exactNum, halfExpr, minusOneExpr, oneExpr, twoExpr } from "../../tree/expr.ts";
import { angleFactor } from "../angleFactor.ts";
import { type LinearCall, linearCall, reciprocal, wholeNumber } from "../linearParts.ts";
import type { Integrate } from "./integrationMethod.ts";

const FUNCTIONS = ["sin", "cos", "tan", "cot", "sec", "csc", "sinh", "cosh", "tanh"];
const HIGHEST_HYPERBOLIC_POWER = 12;
const HIGHEST_REDUCTION = 16;

/** (1 ± F(2u))/2, which is cos(u)² or sin(u)², and the same with cosh. */
function squareByDoubleAngle(name: string, u: Expr): Expr {
  // The hyperbolic names reach this function as sinh and cosh, and both use cosh of the doubled
  // argument.
  const isHyperbolic = name.endsWith("h");
  const double = callFunction(isHyperbolic ? "cosh" : "cos", mul(twoExpr, u));
  if (name === "sinh") return mul(halfExpr, subtract(double, oneExpr));
  return mul(halfExpr, name === "sin" ? subtract(oneExpr, double) : add(oneExpr, double));
}

/** sinh(u), cosh(u) or tanh(u) as exponentials. */
export function byExponentials(name: string, u: Expr): Expr {
  if (name === "tanh") {
    // Multiplying above and below by e^u leaves e^(2u) as the one exponential in the quotient.
    const square = power(eExpr, mul(twoExpr, u));
    return divide(subtract(square, oneExpr), add(square, oneExpr));
  }
  const back = power(eExpr, negate(u));
  return mul(halfExpr, add(power(eExpr, u), name === "sinh" ? negate(back) : back));
}

/** The integrand that has a simpler power, or null. */
function rewritten(name: string, u: Expr, m: number): Expr | null {
  const F = callFunction(name, u);
  const isSineOrCosine = name === "sin" || name === "cos";
  const isHyperbolic = name === "sinh" || name === "cosh";
  if (m === 2) {
    if (isSineOrCosine || isHyperbolic) return squareByDoubleAngle(name, u);
    if (name !== "tan" && name !== "cot") return null;
    // tan(u)² is 1/cos(u)² − 1, and cot(u)² is 1/sin(u)² − 1.
    return subtract(power(callFunction(name === "tan" ? "cos" : "sin", u), exactNum(-2)), oneExpr);
  }
  if (m < 3) return null;
  if (isHyperbolic)
    return m <= HIGHEST_HYPERBOLIC_POWER ? expandExpr(power(byExponentials(name, u), exactNum(m))) : null;
  if (!isSineOrCosine) return null;
  // Even powers halve their exponent: sin(u)⁴ becomes ((1 − cos(2u))/2)², whose remaining square
  // of a cosine is left to the next round.
  if (m % 2 === 0) return expandExpr(power(squareByDoubleAngle(name, u), exactNum(m / 2)));
  const other = power(callFunction(name === "sin" ? "cos" : "sin", u), twoExpr);
  // Odd powers keep one factor and turn the rest into the other function: sin(u)⁵ is sin(u)·(1 −
  // cos(u)²)². Each expanded term then carries the derivative of cos(u) up to a constant.
  return expandExpr(mul(F, power(subtract(oneExpr, other), exactNum((m - 1) / 2))));
}

/** Powers of sec and csc by the reduction formula, two steps at a time. */
function reduced({ u, slope }: LinearCall, name: "sec" | "csc", k: number, inner: Expr): Expr {
  const t = reciprocal(mul(slope, angleFactor()));
  const turned = callFunction(name === "sec" ? "tan" : "cot", u);
  const sign = name === "sec" ? oneExpr : minusOneExpr;
  // For sec(x)³ in radians this gives ½·sec(x)·tan(x) + ½·∫sec(x)dx. The divisor k − 1 cannot
  // vanish, as the caller passes k ≥ 3.
  return add(
    mul(sign, t, exactNum(1, k - 1), power(callFunction(name, u), exactNum(k - 2)), turned),
    mul(exactNum(k - 2, k - 1), inner),
  );
}

/** Whole powers of one trigonometric or hyperbolic function. */
export function trigPowerIntegral(f: Expr, x: string, depth: number, integrate: Integrate): Expr | null {
  const m = f.k === "pow" ? wholeNumber(f.e) : null;
  if (f.k !== "pow" || m === null) return null;
  const call = linearCall(f.b, FUNCTIONS, x);
  if (call === null) return null;
  const { name, u } = call;
  // cos(u)^(−3) counts as sec(u)³, so negative powers of cos and sin share the reduction with k =
  // |m|.
  const isSecant = (name === "sec" && m > 0) || (name === "cos" && m < 0);
  const isCosecant = (name === "csc" && m > 0) || (name === "sin" && m < 0);
  const k = Math.abs(m);
  // Squares do not enter the reduction; they end with null in rewritten.
  if ((isSecant || isCosecant) && k >= 3) {
    if (k > HIGHEST_REDUCTION) return null;
    const reducedName = isSecant ? "sec" : "csc";
    const inner = integrate(power(callFunction(reducedName, u), exactNum(k - 2)), x, depth + 1);
    return inner && reduced(call, reducedName, k, inner);
  }
  if (name === "tanh") {
    const inner =
      m > 2 && m <= HIGHEST_REDUCTION ? integrate(power(f.b, exactNum(m - 2)), x, depth + 1) : null;
    // Since tanh² = 1 − 1/cosh², two powers cost one term: tanh(x)³ gives ∫tanh(x)dx − tanh(x)²/2.
    // No angle factor appears, as hyperbolic arguments are no angles.
    return inner && subtract(inner, divide(power(f.b, exactNum(m - 1)), mul(exactNum(m - 1), call.slope)));
  }
  const next = rewritten(name, u, m);
  return next && integrate(next, x, depth + 1);
}
