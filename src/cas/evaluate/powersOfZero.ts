import { definiteSign } from "../limits/definiteSign.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { negate } from "../simplify/product.ts";
import { add } from "../simplify/sum.ts";
import { positiveSymbol } from "../tree/assumedSymbol.ts";
import { type Expr, exactNum, isZero, zeroExpr } from "../tree/expr.ts";
import { isConstant, mapChildren, substitute } from "../tree/traversal.ts";
import { boundedName } from "./assumedSigns.ts";
import type { BoundNames } from "./evaluator.ts";

/** a ≥ 0 says that a > −1/1000, which leaves 0^a open and settles 0^(a+1). */
const BEYOND = exactNum(1, 1000);

/** A name as its bound and a positive distance from it. */
function asDistance(condition: Expr): [name: string, value: Expr] | null {
  const bounded = boundedName(condition);
  if (bounded === null || bounded.op === "=" || bounded.op === "≠") return null;
  const { name, op, bound } = bounded;
  const isAbove = op === ">" || op === "≥";
  const distance = add(positiveSymbol(name), op === ">" || op === "<" ? zeroExpr : negate(BEYOND));
  return [name, add(bound, isAbove ? distance : negate(distance))];
}

/**
 * 0^p is 0 where the conditions make p positive: the integral of x^a from 0 to 1 is 1/(a+1) for a > −1.
 * Names in `apart` mean something else than in the conditions.
 */
export function withoutPowersOfZero(value: Expr, conditions: readonly Expr[], apart: BoundNames): Expr {
  const distances = conditions
    .map(asDistance)
    .filter((each) => each !== null)
    .filter(([name]) => !apart.has(name));
  if (distances.length === 0) return value;
  // Of two bounds for one name, each has its turn.
  const known = [distances, [...distances].reverse()].map((each) => new Map(each));
  const isPositive = (exponent: Expr): boolean =>
    known.some((names) => definiteSign(autoSimplify(substitute(exponent, names))) === 1);
  const replace = (x: Expr): Expr =>
    x.k === "pow" && isZero(x.b) && !isConstant(x.e) && isPositive(x.e) ? zeroExpr : mapChildren(x, replace);
  const replaced = replace(value);
  return replaced === value ? value : autoSimplify(replaced);
}
