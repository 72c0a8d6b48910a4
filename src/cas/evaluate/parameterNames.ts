import { isIntegerName } from "../solve/parameters.ts";
import { type Expr, sym } from "../tree/expr.ts";
import { children, substitute, symbolSet } from "../tree/traversal.ts";
import type { CasContext } from "./context.ts";
import { constantLetter } from "./ownVariables.ts";

/** The integers of general solutions and the free parameters, as the solvers name them. */
const PARAMETER = /^([nc])#\d+$/;

/** Printed names that stand for integers in the earlier answers of a context. */
const integersOf = new WeakMap<CasContext, Set<string>>();

export function isIntegerParameter(name: string, context?: CasContext): boolean {
  return isIntegerName(name) || (context !== undefined && integersOf.get(context)?.has(name) === true);
}

/** The parameters in the order in which a reader meets them. */
function parametersOf(x: Expr, found: Set<string>): Set<string> {
  if (x.k === "sym") {
    if (PARAMETER.test(x.s)) found.add(x.s);
  } else for (const child of children(x)) parametersOf(child, found);
  return found;
}

/**
 * Gives the parameters their printed names: n1, n2, … and c1, c2, …, without the names that are taken. The i of a sum
 * that stays a call is called i again.
 */
export function nameParameters(x: Expr, context: CasContext): Expr {
  const names = symbolSet(x);
  const letters = [...names].filter((name) => constantLetter(name) !== null);
  if (letters.length === 0 && ![...names].some((name) => PARAMETER.test(name))) return x;
  const isTaken = (name: string) => names.has(name) || context.vars.has(name) || context.fns.has(name);
  const printed = new Map<string, Expr>(letters.map((name) => [name, sym(constantLetter(name)!)]));
  const last = { n: 0, c: 0 };
  for (const parameter of parametersOf(x, new Set())) {
    const letter = parameter[0] as "n" | "c";
    do last[letter]++;
    while (isTaken(letter + last[letter]));
    const name = letter + last[letter];
    printed.set(parameter, sym(name));
    if (letter === "n") integersOf.set(context, (integersOf.get(context) ?? new Set()).add(name));
  }
  return substitute(x, printed);
}
