import { add } from "../../simplify/sum.ts";
import { type Expr, exactNum, sym } from "../../tree/expr.ts";
import { substitute } from "../../tree/traversal.ts";
import { stripMarkers } from "../display/displayTree.ts";
import { equivalent, sameValues } from "../equivalence.ts";

const FAR_OUT = exactNum(9);

/** Whether two functions of x are equal. √(x²−7) has no real value near 0, where states are compared otherwise. */
export function sameFunction(a: Expr, b: Expr, x: string): boolean {
  if (equivalent(a, b)) return true;
  const moved = (e: Expr): Expr => substitute(stripMarkers(e), new Map([[x, add(sym(x), FAR_OUT)]]));
  return sameValues(moved(a), moved(b));
}
