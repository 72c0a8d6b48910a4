import { expandExpr } from "../../factor/expand.ts";
import { cancelCommonFactor } from "../../factor/rationalExpressions.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import { callFunction } from "../../simplify/functions.ts";
import { looksNegative } from "../../simplify/numbers.ts";
import { power } from "../../simplify/power.ts";
import { mul, negate, simplifyProduct } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import {
  type Expr,
  exactNum,
  isZero,
  minusOneExpr,
  oneExpr,
  type PowNode,
  productOf,
  sym,
  twoExpr,
} from "../../tree/expr.ts";
import { freeOf } from "../../tree/traversal.ts";
import { angleFactor } from "../angleFactor.ts";
import { differentiate } from "../differentiate.ts";
import { factorsIn } from "../factorsIn.ts";
import {
  exponentSlope,
  isCallOf,
  type LinearCall,
  linearCall,
  linearParts,
  reciprocal,
  wholeNumber,
} from "../linearParts.ts";
import type { Integrate } from "./integrationMethod.ts";

const HIGHEST_DEGREE = 30;
const HIGHEST_LOG_POWER = 12;
const MOST_DERIVATIVES = 40;
const DEEPEST_REST = 3;
const LOGARITHMS = ["ln", "log"];
const INVERSES = ["ln", "log", "atan", "asin", "acos", "asinh", "acosh", "atanh"];

/** v·u − ∫ v·u′ with v = ∫ dv. */
function partsStep(dv: Expr, u: Expr, x: string, depth: number, integrate: Integrate): Expr | null {
  const v = integrate(expandExpr(dv), x, depth + 1);
  const rest = v && integrate(expandExpr(mul(v, differentiate(u, x))), x, depth + 1);
  return rest && subtract(mul(v, u), rest);
}

const isPolynomial = (e: Expr, x: string): boolean => coeffList(e, x, HIGHEST_DEGREE) !== null;

/** ln(a·x + b)^m with 2 ≤ m ≤ 12. */
function isLogPower(e: Expr, x: string): boolean {
  if (e.k !== "pow") return false;
  const m = wholeNumber(e.e);
  return m !== null && m >= 2 && m <= HIGHEST_LOG_POWER && linearCall(e.b, LOGARITHMS, x) !== null;
}

/** P, P′, P″ … expanded, without the closing zero. */
export function successiveDerivatives(P: Expr, x: string): Expr[] {
  const list: Expr[] = [];
  for (let next = P; !isZero(next) && list.length < MOST_DERIVATIVES; )
    next = expandExpr(differentiate(list[list.push(next) - 1]!, x));
  return list;
}

/** B^(a1·x + b1) times the sine or cosine of a2·x + b2. */
function exponentialWave(exponential: PowNode, a1: Expr, wave: LinearCall): Expr {
  const o = mul(a1, callFunction("ln", exponential.b));
  const s = mul(wave.slope, angleFactor());
  const K = reciprocal(add(power(o, twoExpr), power(s, twoExpr)));
  const sine = callFunction("sin", wave.u);
  const cosine = callFunction("cos", wave.u);
  const sum =
    wave.name === "sin" ? subtract(mul(o, sine), mul(s, cosine)) : add(mul(o, cosine), mul(s, sine));
  return mul(exponential, K, sum);
}

function polynomialExponential(derivatives: readonly Expr[], S: PowNode, slope: Expr): Expr {
  const n = mul(slope, callFunction("ln", S.b));
  const A = simplifySum(
    derivatives.map((P, k) => mul(exactNum(k % 2 === 0 ? 1 : -1), P, power(n, exactNum(-k - 1)))),
  );
  // The sign stands in front: −(x + 1)·e^(−x).
  return A.k === "add" && looksNegative(A) ? productOf([minusOneExpr, negate(A), S]) : mul(A, S);
}

function polynomialWave(derivatives: readonly Expr[], { name, u, slope }: LinearCall): Expr {
  const k0 = mul(slope, angleFactor());
  const sines: Expr[] = [];
  const cosines: Expr[] = [];
  derivatives.forEach((P, k) => {
    const isNegative = (Math.floor(k / 2) % 2 === 1) !== (name === "sin" && k % 2 === 0);
    const term = mul(exactNum(isNegative ? -1 : 1), P, power(k0, exactNum(-k - 1)));
    const toCosine = (name === "sin") === (k % 2 === 0);
    (toCosine ? cosines : sines).push(term);
  });
  return add(
    mul(simplifySum(sines), callFunction("sin", u)),
    mul(simplifySum(cosines), callFunction("cos", u)),
  );
}

function polynomialHyperbolic(derivatives: readonly Expr[], { name, u, slope }: LinearCall): Expr {
  return simplifySum(
    derivatives.map((P, k) => {
      const next = (name === "sinh") === (k % 2 === 0) ? "cosh" : "sinh";
      const sign = exactNum(k % 2 === 0 ? 1 : -1);
      return mul(sign, P, power(slope, exactNum(-k - 1)), callFunction(next, u));
    }),
  );
}

/** A polynomial P times one other factor S. */
function polynomialTimes(P: Expr, S: Expr, x: string, depth: number, integrate: Integrate): Expr | null {
  if (isLogPower(S, x)) return partsStep(P, S, x, depth, integrate);
  const expanded = expandExpr(P);
  const degree = (coeffList(expanded, x, HIGHEST_DEGREE)?.length ?? 0) - 1;
  if (degree < 1) return null;
  const slope = exponentSlope(S, x);
  if (slope) return polynomialExponential(successiveDerivatives(expanded, x), S as PowNode, slope);
  const wave = linearCall(S, ["sin", "cos"], x);
  if (wave) return polynomialWave(successiveDerivatives(expanded, x), wave);
  const hyperbolic = linearCall(S, ["sinh", "cosh"], x);
  if (hyperbolic) return polynomialHyperbolic(successiveDerivatives(expanded, x), hyperbolic);
  return isCallOf(S, INVERSES) ? partsStep(expanded, S, x, depth, integrate) : null;
}

/** Logarithms and inverse functions, and polynomials, exponentials and waves times each other. */
export function integrateByParts(f: Expr, x: string, depth: number, integrate: Integrate): Expr | null {
  if (isLogPower(f, x)) return partsStep(oneExpr, f, x, depth, integrate);
  if (f.k === "fn" && isCallOf(f, INVERSES)) {
    const u = f.a[0]!;
    return isPolynomial(u, x) && !linearParts(u, x) ? partsStep(oneExpr, f, x, depth, integrate) : null;
  }
  if (f.k !== "mul") return null;

  if (f.a.length === 2)
    for (const [exponential, other] of [f.a, [f.a[1]!, f.a[0]!]] as [Expr, Expr][]) {
      const slope = exponentSlope(exponential, x);
      const wave = slope && linearCall(other, ["sin", "cos"], x);
      if (wave) return exponentialWave(exponential as PowNode, slope, wave);
    }

  const polynomials = f.a.filter((factor) => isPolynomial(factor, x));
  const others = f.a.filter((factor) => !polynomials.includes(factor));
  if (others.length === 2 && polynomials.length === 0) {
    const fraction = others.find(
      (factor) =>
        factor.k === "pow" && factor.b.k === "sym" && factor.b.s === x && (wholeNumber(factor.e) ?? 0) < -1,
    );
    const inverse = others.find((factor) => isCallOf(factor, INVERSES));
    return fraction && inverse ? partsStep(fraction, inverse, x, depth, integrate) : null;
  }
  if (others.length !== 1 || polynomials.length === 0) return null;
  return polynomialTimes(mul(...polynomials), others[0]!, x, depth, integrate);
}

/** The last resort: a polynomial beside anything that has an integral, and functions whose derivative is simpler. */
export function remainingParts(f: Expr, x: string, depth: number, integrate: Integrate): Expr | null {
  if (depth > DEEPEST_REST) return null;
  if (isCallOf(f, INVERSES)) {
    const factors = factorsIn(mul(sym(x), differentiate(f, x)));
    const moving = factors.filter((factor) => !freeOf(factor, x));
    const constants = factors.filter((factor) => freeOf(factor, x));
    const rest = integrate(cancelCommonFactor(simplifyProduct(moving)), x, depth + 1);
    return rest && subtract(mul(sym(x), f), mul(...constants, rest));
  }
  const factors = factorsIn(f);
  const inverse = factors.find((factor) => isCallOf(factor, INVERSES));
  if (inverse && factors.length > 1) {
    const rest = simplifyProduct(factors.filter((factor) => factor !== inverse));
    const result = partsStep(rest, inverse, x, depth, integrate);
    if (result !== null) return result;
  }
  const polynomials = factors.filter((factor) => isPolynomial(factor, x));
  if (polynomials.length === 0 || polynomials.length === factors.length) return null;
  const others = mul(...factors.filter((factor) => !polynomials.includes(factor)));
  return partsStep(others, mul(...polynomials), x, depth, integrate);
}
