/*
 * Does a single integration by parts and leaves the remaining integral as a call for a later
 * round. A logarithm or an inverse function becomes u and the rest dv; without one, the polynomial
 * is u and the wave or exponential is dv. The result is null when no factor qualifies, when the
 * rest doesn't suit it, or when v or v·du can't be found.
 */
import { antiderivative } from "../../calculus/antiderivative.ts";
import { differentiate } from "../../calculus/differentiate.ts";
import { expandExpr } from "../../factor/expand.ts";
import { toQPoly } from "../../polynomials/coefficients.ts";
import { factorsOf, mul, simplifyProduct } from "../../simplify/product.ts";
import { toDisplayText } from "../../text/linearText.ts";
import {
  type Expr,
  eExpr,
  isInteger,
  isNegativeNumber,
  minusOneExpr,
  productOf,
  sumOf,
  sym,
} from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { baseExp } from "../../tree/order.ts";
import { integralOf } from "../derivatives/pendingCalls.ts";
import { slopeIntercept } from "../derivatives/slopeIntercept.ts";
import { tryExactValue } from "../engine.ts";
import { factorText, type IntegralHit } from "./integralHit.ts";

/**
 * The argument has to be linear in x: ln(2x+1) qualifies, ln(x²) doesn't.
 */
const isCall = (e: Expr, names: readonly string[], x: string): boolean =>
  e.k === "fn" && names.includes(e.f) && e.a.length === 1 && slopeIntercept(e.a[0]!, x) !== null;

const INVERSES = ["ln", "asin", "acos", "atan"];

/** ln(x), ln(x)^2 or, beside another factor, an inverse function: what gets simpler when it is differentiated. */
function isLogarithmic(factor: Expr, x: string, isAlone: boolean): boolean {
  const [base, exponent] = baseExp(factor);
  // A negative power such as 1/ln(x) only gets more complicated when it is differentiated.
  if (isCall(base, ["ln"], x)) return isInteger(exponent) && !isNegativeNumber(exponent);
  // A lone tan⁻¹(x) is left to the table.
  return !isAlone && isCall(factor, INVERSES, x);
}

const isWave = (e: Expr, x: string): boolean =>
  isCall(e, ["sin", "cos"], x) || (e.k === "pow" && sameExpr(e.b, eExpr) && slopeIntercept(e.e, x) !== null);

/** A polynomial times a logarithm, a wave or an exponential; a logarithm may stand alone. */
export function integrateByParts(f: Expr, x: string): IntegralHit | null {
  const factors = factorsOf(f);
  const logarithm = factors.find((factor) => isLogarithmic(factor, x, factors.length === 1));
  // A lone wave is left out, since parts would gain nothing there. In x·sin(x) there is no
  // logarithm, so sin(x) is chosen and x is the rest.
  const chosen = logarithm ?? (factors.length > 1 ? factors.find((factor) => isWave(factor, x)) : undefined);
  if (!chosen) return null;
  // For a lone ln(x) no factor remains, so dv is 1 and v is x.
  const rest = simplifyProduct(factors.filter((factor) => factor !== chosen));
  // Beside a logarithm any power of x will do, also √(x) or 1/x², which are no polynomials.
  const isPower = logarithm !== undefined && sameExpr(baseExp(rest)[0], sym(x));
  if (!isPower && !toQPoly(expandExpr(rest), x)) return null;
  const [u, dv] = logarithm ? [chosen, rest] : [rest, chosen];
  const v = antiderivative(dv, x);
  if (!v) return null;
  const du = differentiate(u, x);
  // For x·ln(x), v is x²/2 and du is 1/x, so x/2 remains to be integrated.
  const remaining = tryExactValue(productOf([v, du]));
  if (!remaining) return null;
  return {
    ruleKey: "integrationByParts",
    vars: { u: toDisplayText(u), dv: factorText(dv), du: factorText(du), v: toDisplayText(v) },
    value: sumOf([mul(u, v), productOf([minusOneExpr, integralOf(remaining, x)])]),
  };
}
