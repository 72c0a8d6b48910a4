import { expandExpr } from "../../factor/expand.ts";
import { type CoeffList, coeffList } from "../../polynomials/coefficients.ts";
import { power } from "../../simplify/power.ts";
import { mul } from "../../simplify/product.ts";
import { simplifySum, subtract } from "../../simplify/sum.ts";
import { type Expr, exactNum, isZero, sym, zeroExpr } from "../../tree/expr.ts";

const HIGHEST_DEGREE = 12;

/** An equation to divide by, and what is left of the other. Together they say what both said. */
interface Elimination {
  readonly divisor: number;
  readonly dividend: number;
  readonly remainder: Expr;
  /** The division holds only where this isn't zero. */
  readonly lead: Expr;
  /** What the divisor is where the lead is zero. */
  readonly tail: Expr;
}

const written = (list: CoeffList, x: string): Expr =>
  simplifySum(list.map((c, k) => mul(c, power(sym(x), exactNum(k)))));

/** The remainder of lead^k·f by g: no coefficient has to be divided. */
function pseudoRemainder(f: CoeffList, g: CoeffList): CoeffList {
  const lead = g.at(-1)!;
  let rest = [...f];
  while (rest.length >= g.length) {
    const shift = rest.length - g.length;
    const top = rest.at(-1)!;
    rest = rest
      .slice(0, -1)
      .map((c, k) => expandExpr(subtract(mul(lead, c), mul(top, k >= shift ? g[k - shift]! : zeroExpr))));
    while (rest.length > 1 && isZero(rest.at(-1)!)) rest.pop();
    if (rest.length === 1 && isZero(rest[0]!)) break;
  }
  return rest;
}

/** Divides one of two polynomial equations in x by the other, or null when no two contain x. */
export function eliminateVariable(equations: readonly Expr[], x: string): Elimination | null {
  const lists = equations.map((equation) => coeffList(expandExpr(equation), x, HIGHEST_DEGREE));
  if (lists.includes(null)) return null;
  const places = lists.map((_, place) => place).filter((place) => lists[place]!.length > 1);
  if (places.length < 2) return null;
  places.sort((a, b) => lists[a]!.length - lists[b]!.length);
  const [divisor, dividend] = places as [number, number];
  const g = lists[divisor]!;
  return {
    divisor,
    dividend,
    remainder: written(pseudoRemainder(lists[dividend]!, g), x),
    lead: g.at(-1)!,
    tail: written(g.slice(0, -1), x),
  };
}
