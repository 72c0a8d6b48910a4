import {
  callOf,
  children,
  type Expr,
  isConstant,
  mapChildren,
  oneExpr,
  type RelNode,
  relOf,
  zeroExpr,
} from "../../../cas/index.ts";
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

const isEquation = (e: Expr): e is RelNode => e.k === "rel" && e.op === "=";

/** Both sides of an equation take part in a calculation, before it is decided: √ of 4=6 is √4=√6. */
export function onBothSides(e: Expr): Expr {
  const inside = mapChildren(e, onBothSides);
  const withSides = (side: "a" | "b"): Expr =>
    mapChildren(inside, (part) => (isEquation(part) ? part[side] : part));
  // The engine calculates with the others itself.
  const isDecided = children(inside).some((part) => isEquation(part) && isConstant(part));
  return isDecided && isCalculation(inside) ? relOf("=", withSides("a"), withSides("b")) : inside;
}
