import { coeffList } from "../polynomials/coefficients.ts";
import { callFunction } from "../simplify/functions.ts";
import { power } from "../simplify/power.ts";
import { type Expr, minusOneExpr, smallInt } from "../tree/expr.ts";
import { freeOf, hasImaginary } from "../tree/traversal.ts";

/** a and b of a·x + b, both free of x, or null. */
export function linearParts(e: Expr, x: string): [slope: Expr, offset: Expr] | null {
  if (freeOf(e, x)) return null;
  const list = coeffList(e, x, 1);
  return list?.length === 2 ? [list[1]!, list[0]!] : null;
}

export interface LinearCall {
  readonly name: string;
  readonly u: Expr;
  readonly slope: Expr;
}

/** A call of one of the functions whose first argument is a·x + b. */
export function linearCall(e: Expr, names: readonly string[], x: string): LinearCall | null {
  if (e.k !== "fn" || !names.includes(e.f)) return null;
  const parts = e.a[0] ? linearParts(e.a[0], x) : null;
  return parts && { name: e.f, u: e.a[0]!, slope: parts[0] };
}

/** The slope of the exponent of B^(a·x + b) with B free of x, or null. */
export function exponentSlope(e: Expr, x: string): Expr | null {
  return e.k === "pow" && freeOf(e.b, x) ? (linearParts(e.e, x)?.[0] ?? null) : null;
}

export function isCallOf(e: Expr, names: readonly string[]): boolean {
  return e.k === "fn" && names.includes(e.f);
}

export function reciprocal(e: Expr): Expr {
  return power(e, minusOneExpr);
}

/** ln|u|, which holds on both sides of a zero of u; a complex u has no sides. */
export function lnAbs(u: Expr): Expr {
  return callFunction("ln", hasImaginary(u) ? u : callFunction("abs", u));
}

/** The value of an exact whole number, or null. */
export function wholeNumber(e: Expr): number | null {
  return e.k === "num" ? smallInt(e) : null;
}
