import { infinitySign } from "../../simplify/infinitySign.ts";
import { looksNegative } from "../../simplify/numbers.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, fnOf, sym } from "../../tree/expr.ts";
import type { Derivation } from "../derivation.ts";
import { inWrittenOrder } from "../display/asWritten.ts";
import { stripMarkers } from "../display/displayTree.ts";
import { boundsOf, groupOf, minusOf } from "../display/markers.ts";
import { tryExactValue } from "../engine.ts";
import { equivalent } from "../equivalence.ts";
import { finiteValue } from "../limits/finiteValue.ts";
import { writtenAt } from "../limits/writtenAt.ts";

export type Bounds = readonly [lower: Expr, upper: Expr];

/** F at a bound; at ∞ and at the edge of its domain, such as 0 for ln(x), what it tends to. */
function valueAtBound(F: Expr, x: string, bound: Expr): Expr {
  const written = inWrittenOrder(writtenAt(F, x, bound));
  const hasValue = infinitySign(bound) === 0 && finiteValue(stripMarkers(written)) !== null;
  return hasValue ? written : fnOf("limit", F, sym(x), bound);
}

const difference = (upper: Expr, lower: Expr): Expr =>
  minusOf(upper, lower.k === "add" || looksNegative(lower) ? groupOf(lower) : lower);

/**
 * What the antiderivative F gives at the upper bound minus what it gives at the lower one,
 * down to the answer. False when they don't lead there.
 */
export function evaluateBounds(
  state: Derivation,
  F: Expr,
  x: string,
  [lower, upper]: Bounds,
  answer: Expr,
): boolean {
  const vars = { a: toDisplayText(lower), b: toDisplayText(upper) };
  state.step("evaluateBounds", boundsOf(F, lower, upper), { vars });
  const [above, below] = [valueAtBound(F, x, upper), valueAtBound(F, x, lower)];
  state.step("substituteBounds", difference(above, below));
  if (!equivalent(state.state, answer)) return false;
  const [first, second] = [above, below].map((value) => tryExactValue(stripMarkers(value)));
  state.finish(answer, "simplify", first && second ? { work: difference(first, second) } : {});
  return true;
}
