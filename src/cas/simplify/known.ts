import { isPositiveSymbol } from "../tree/assumedSymbol.ts";
import { type Expr, eExpr, infExpr, isNumberNode, piExpr } from "../tree/expr.ts";
import { casSettings } from "../tree/settings.ts";
import { hasImaginary, isConstant } from "../tree/traversal.ts";
import { numSign } from "./numbers.ts";

/** A letter may still bring an i. */
export function mayBecomeComplex(x: Expr): boolean {
  return casSettings.letters === "any" && !isConstant(x);
}

/** An i is written, or a letter may still bring one. */
export function mayHoldImaginary(x: Expr): boolean {
  return hasImaginary(x) || mayBecomeComplex(x);
}

/** Positive by its form alone: a positive number, π, e, ∞, a positive symbol, or a real power of one of them. */
export function isKnownPositive(x: Expr): boolean {
  if (isNumberNode(x)) return numSign(x) > 0;
  if (x === piExpr || x === eExpr || x === infExpr) return true;
  if (isPositiveSymbol(x)) return true;
  if (x.k !== "pow") return false;
  if (isPositiveSymbol(x.b)) return !hasImaginary(x.e);
  if (isNumberNode(x.b)) return numSign(x.b) > 0 && !mayHoldImaginary(x.e);
  return (x.b === eExpr || x.b === piExpr) && isConstant(x.e) && !hasImaginary(x.e);
}
