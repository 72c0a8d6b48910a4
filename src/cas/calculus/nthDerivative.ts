import { casFail } from "../tree/errors.ts";
import { type Expr, isZero } from "../tree/expr.ts";
import { isSearchOver, withSearchTime } from "../tree/searchTime.ts";
import { combineIfShorter } from "./combineIfShorter.ts";
import { differentiate } from "./differentiate.ts";

/** The 20th derivative of x^x would take a book to print. */
const MOST_LEAVES = 20000;
const MILLISECONDS = 2500;

/** The derivative of order n, tidied for display. */
export function nthDerivative(expr: Expr, variable: string, n: number): Expr {
  return withSearchTime(MILLISECONDS, () => {
    let result = expr;
    for (let k = 0; k < n && !isZero(result); k++) {
      result = differentiate(result, variable);
      if (result.size > MOST_LEAVES || isSearchOver()) casFail("Too complex");
    }
    return combineIfShorter(result);
  });
}
