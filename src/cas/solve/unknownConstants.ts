import { isIdenticallyZero } from "../matrices/zeroTest.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { type Expr, FACT_CALL, sym } from "../tree/expr.ts";
import { ExprIndex } from "../tree/exprMap.ts";
import { freshSymbol } from "../tree/freshSymbol.ts";
import { children, containsSymbol, isConstant, replaceSubexpr, substitute } from "../tree/traversal.ts";
import { functionTable } from "../values/functionTable.ts";
import { provenSign } from "../values/range.ts";
import { isMet, requirementsOfPart } from "./realDomain.ts";

/** An expression with letters in place of the constants whose functions have no value here, such as erf(1). */
export interface NamedConstants {
  readonly named: Expr;
  readonly constants: ReadonlyMap<string, Expr>;
}

function collect(e: Expr, found: ExprIndex): void {
  if ((e.facts & FACT_CALL) === 0) return;
  if (e.k !== "fn" || functionTable.has(e.f) || !isConstant(e))
    for (const child of children(e)) collect(child, found);
  else if (found.indexOf(e) < 0) found.push(e);
}

/** null without such constants. */
export function nameConstants(e: Expr): NamedConstants | null {
  const found = new ExprIndex();
  collect(e, found);
  if (found.items.length === 0) return null;
  const constants = new Map(found.items.map((constant) => [freshSymbol("u").s, constant]));
  const named = [...constants].reduce(
    (rest, [name, constant]) => replaceSubexpr(rest, constant, sym(name)),
    e,
  );
  return { named, constants };
}

/** √a is real, and a logarithm too, only where the sign of a is known. */
const isRealForAll = (e: Expr): boolean =>
  requirementsOfPart(e).every((each) => isMet(each, provenSign(each.of)) === true) &&
  children(e).every(isRealForAll);

/** Whether a solution with such constants in it holds whatever they are worth. */
export function holdsForAll(
  equations: readonly Expr[],
  solution: ReadonlyMap<string, Expr>,
  constants: ReadonlyMap<string, Expr>,
): boolean {
  const values = [...solution.values()];
  if (!values.some((value) => [...constants.keys()].some((name) => containsSymbol(value, name)))) return true;
  return (
    values.every(isRealForAll) &&
    equations.every((equation) => isIdenticallyZero(autoSimplify(substitute(equation, solution))))
  );
}
