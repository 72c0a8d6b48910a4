/*
 * Recognises functions that keep running into poles as t grows. It picks one call with poles,
 * checks that its argument goes to infinity, puts a symbol in its place and asks whether the rest
 * is a polynomial in that symbol.
 */
import { coeffList } from "../polynomials/coefficients.ts";
import { type Expr, sym } from "../tree/expr.ts";
import { children, freeOf, replaceSubexpr } from "../tree/traversal.ts";
import { waveFunctions } from "../values/functionTable.ts";
import type { GrowthSearch } from "./growthSearch.ts";

const WITH_POLES = new Set(["tan", "sec", "csc", "cot"]);
const POLE = "pole#";

function findCall(e: Expr, names: ReadonlySet<string>, t: string): Expr | null {
  if (freeOf(e, t)) return null;
  if (e.k === "fn" && names.has(e.f)) return e;
  for (const child of children(e)) {
    const found = findCall(child, names, t);
    if (found) return found;
  }
  return null;
}

/**
 * Whether the function has poles however far out, as tan(t) has. Another wave might cancel them, so there must be
 * only one.
 */
export function hasEndlessPoles(f: Expr, t: string, search: GrowthSearch): boolean {
  const call = findCall(f, WITH_POLES, t);
  if (call?.k !== "fn" || search.limit(search.settle(call.a[0]!, t), t).kind !== "infinite") return false;
  const rest = replaceSubexpr(f, call, sym(POLE));
  if (findCall(rest, waveFunctions, t) !== null) return false;
  const list = coeffList(rest, POLE);
  // More than one coefficient means that the pole symbol really occurs: 2*tan(t)+t has t and 2, so
  // the poles remain.
  return list !== null && list.length > 1;
}
