import { type Expr, isNum } from "../../tree/expr.ts";
import type { Derivation } from "../derivation.ts";
import { splitFraction } from "../equations/sides.ts";

/** The engine writes (x+6)/9 as x/9 + 2/3. */
export function isSplitByEngine(state: Expr, answer: Expr): boolean {
  const divisor = answer.k === "add" ? splitFraction(state)?.[1] : undefined;
  return divisor !== undefined && isNum(divisor);
}

/** The last line, in the engine's own form. */
export function settle(board: Derivation, answer: Expr): void {
  if (isSplitByEngine(board.state, answer)) board.step("calculatorForm", answer);
  else board.finish(answer);
}
