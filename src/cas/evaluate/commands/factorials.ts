import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { simplifyProduct } from "../../simplify/product.ts";
import { add, subtract } from "../../simplify/sum.ts";
import type { TypedDomain } from "../../solve/solutionsInDomain.ts";
import { callOf, type Expr, exactNum, smallInt } from "../../tree/expr.ts";
import { ExprIndex } from "../../tree/exprMap.ts";
import { children, containsCall, containsSymbol, isConstant, mapChildren } from "../../tree/traversal.ts";

const LARGEST_DISTANCE = 20;

/** (n+2)! as (n+2)·(n+1)·n! where n! occurs as well, so that their quotient loses both. */
export function mergeFactorials(x: Expr): Expr {
  if (!containsCall(x, "factorial")) return x;
  const found = new ExprIndex();
  const collect = (part: Expr): void => {
    if (part.k === "fn" && part.f === "factorial" && !isConstant(part) && found.indexOf(part.a[0]!) < 0)
      found.push(part.a[0]!);
    for (const child of children(part)) collect(child);
  };
  collect(x);
  if (found.items.length < 2) return x;
  /** The smallest argument that lies a few whole steps below this one, and how many. */
  const baseOf = (argument: Expr): readonly [base: Expr, steps: number] =>
    found.items
      .map((base) => [base, smallInt(subtract(argument, base)) ?? -1] as const)
      .filter(([, steps]) => steps <= LARGEST_DISTANCE)
      .reduce((lowest, next) => (next[1] > lowest[1] ? next : lowest), [argument, 0] as const);
  const write = (part: Expr): Expr => {
    const rebuilt = mapChildren(part, write);
    if (rebuilt.k !== "fn" || rebuilt.f !== "factorial" || isConstant(rebuilt)) return rebuilt;
    const [base, steps] = baseOf(rebuilt.a[0]!);
    const factors = Array.from({ length: steps }, (_, k) => add(base, exactNum(k + 1)));
    return simplifyProduct([...factors, callOf("factorial", [base])]);
  };
  return autoSimplify(write(x));
}

/**
 * What a factorial asks of its unknown. Below 0 it goes on as the gamma function, whose endless row of poles gives
 * n! = 6 further solutions that nobody means.
 */
export function domainOfFactorials(e: Expr, names: readonly string[]): TypedDomain {
  const inside = children(e).flatMap((child) => domainOfFactorials(child, names));
  const isMeant = e.k === "fn" && e.f === "factorial" && names.some((name) => containsSymbol(e, name));
  return isMeant ? [{ of: e.a[0]!, is: "notNegative" }, ...inside] : inside;
}
