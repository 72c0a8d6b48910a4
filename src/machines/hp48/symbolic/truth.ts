import { callOf, type Expr, isConstant, mapChildren, oneExpr, relOf, zeroExpr } from "../../../cas/index.ts";
import { numberFunctions } from "./functions.ts";

/** Whether its parts are numbers: a comparison among them counts 1 or 0. */
export const isCalculation = (e: Expr): boolean =>
  e.k === "add" || e.k === "mul" || e.k === "pow" || (e.k === "fn" && numberFunctions.has(e.f));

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

/** Both sides of an equation take part in a calculation, before it is decided: √ of 4=6 is √4=√6. */
export function onBothSides(e: Expr): Expr {
  const inside = mapChildren(e, onBothSides);
  if (!isCalculation(inside)) return inside;
  const withSides = (side: "a" | "b"): Expr =>
    mapChildren(inside, (part) =>
      part.k === "rel" && part.op === "=" && isConstant(part) ? part[side] : part,
    );
  const left = withSides("a");
  return left === inside ? inside : relOf("=", left, withSides("b"));
}
