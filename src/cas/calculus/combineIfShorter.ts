import { expandExpr } from "../factor/expand.ts";
import { factorExpr } from "../factor/factorExpr.ts";
import { numDen } from "../factor/numDen.ts";
import { cancelCommonFactor, togetherCancel } from "../factor/rationalExpressions.ts";
import { toQPoly } from "../polynomials/coefficients.ts";
import { polyDegree, polyGcd } from "../polynomials/rationalPoly.ts";
import { mul, simplifyProduct } from "../simplify/product.ts";
import { toDisplayText } from "../text/linearText.ts";
import { type Expr, FACT_CALL, isExactOne, isNumberNode, productOf } from "../tree/expr.ts";
import { freeVars, isConstant } from "../tree/traversal.ts";
import { factorsIn } from "./factorsIn.ts";
import { reciprocal } from "./linearParts.ts";

/** Polynomials stay quick beyond it; other large sums would be multiplied out for seconds and in vain. */
const MOST_LEAVES = 2000;

/** The sum as one fraction, with its factors as they were put together; null when it has no denominator. */
function asFraction(sum: Expr, x: string): Expr | null {
  const [above, below] = numDen(sum);
  if (isConstant(below)) return null;
  const numerator = expandExpr(above);
  const N = toQPoly(numerator, x);
  const D = N && toQPoly(expandExpr(below), x);
  if (N && D && polyDegree(polyGcd(N, D)) > 0) {
    const [n, d] = togetherCancel(sum);
    return mul(n, reciprocal(factorExpr(d)));
  }
  const factors = [...factorsIn(numerator), ...factorsIn(reciprocal(below))];
  const coefficient = simplifyProduct(factors.filter(isNumberNode));
  const others = factors.filter((factor) => !isNumberNode(factor));
  return productOf(isExactOne(coefficient) ? others : [coefficient, ...others]);
}

/** Cancels common factors, and writes a sum over one denominator where that makes it shorter to read. */
export function combineIfShorter(expr: Expr): Expr {
  if (expr.size > MOST_LEAVES && (expr.facts & FACT_CALL) !== 0) return expr;
  const cancelled = cancelCommonFactor(expr);
  const variables = cancelled.k === "add" ? freeVars(cancelled) : [];
  const fraction = variables.length === 1 ? asFraction(cancelled, variables[0]!) : null;
  if (fraction === null) return cancelled;
  return toDisplayText(fraction).length < toDisplayText(cancelled).length ? fraction : cancelled;
}
