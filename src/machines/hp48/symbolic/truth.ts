import { callOf, type Expr, oneExpr, zeroExpr } from "../../../cas/index.ts";

const isTruth = (e: Expr): boolean =>
  (e.k === "rel" && e.op !== "=") || e.k === "logic" || e.k === "not" || (e.k === "fn" && e.f === "xor");

/**
 * In the middle of a calculation a comparison counts 1 where it holds, and else 0. An equation stays one, unless it is
 * a test.
 */
export const counted = (e: Expr, isTest = false): Expr =>
  isTruth(e) || (isTest && e.k === "rel") ? callOf("when", [e, oneExpr, zeroExpr]) : e;

/** The comparison that `counted` made a number of. */
export function countedTruth(e: Expr): Expr | undefined {
  const [truth, yes, no, ...others] = e.k === "fn" && e.f === "when" ? e.a : [];
  return yes === oneExpr && no === zeroExpr && others.length === 0 ? truth : undefined;
}
