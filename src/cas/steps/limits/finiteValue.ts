/*
 * Works out an expression exactly and lets it through only as a usable finite result, so that
 * callers can treat null as "nothing to put in here".
 */
import type { Expr } from "../../tree/expr.ts";
import { containsCall, containsKind, containsSymbol, freeVars } from "../../tree/traversal.ts";
import { evalComplex } from "../../values/evaluate.ts";
import { tryExactValue } from "../engine.ts";

function isFiniteNumber(e: Expr): boolean {
  try {
    const { re, im } = evalComplex(e);
    return Number.isFinite(re) && Number.isFinite(im);
  } catch {
    return false;
  }
}

/** The exact value; null where there is none or an infinite one. */
export function finiteValue(e: Expr): Expr | null {
  const value = tryExactValue(e);
  if (!value || containsKind(value, "undef") || containsSymbol(value, "∞") || containsCall(value, "limit"))
    return null;
  // A value with letters left, such as 2·x, passes unevaluated, since only a value free of letters
  // can be checked as a number.
  return freeVars(value).length > 0 || isFiniteNumber(value) ? value : null;
}
