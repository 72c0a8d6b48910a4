import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, isNum, minusOneExpr, powOf } from "../../tree/expr.ts";
import type { Derivation } from "../derivation.ts";
import { splitFraction } from "../equations/sides.ts";

/** The engine writes (x+6)/9 as x/9 + 2/3: the 1/9 that it multiplies in, or null where it doesn't. */
export function distributedPart(state: Expr, answer: Expr): Expr | null {
  const divisor = answer.k === "add" ? splitFraction(state)?.[1] : undefined;
  return divisor && isNum(divisor) ? powOf(divisor, minusOneExpr) : null;
}

/** The last line, in the engine's own form. */
export function settle(board: Derivation, answer: Expr): void {
  const part = distributedPart(board.state, answer);
  if (part) board.step("distributeConst", answer, { vars: { value: toDisplayText(part) } });
  else board.finish(answer);
}
