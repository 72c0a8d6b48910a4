import { infinitySign } from "../../calculus/infinitySign.ts";
import { looksNegative } from "../../simplify/numbers.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, fnOf, sym } from "../../tree/expr.ts";
import type { Derivation } from "../derivation.ts";
import { stripMarkers } from "../display/displayTree.ts";
import { boundsOf, groupOf, minusOf } from "../display/markers.ts";
import { finiteValue } from "../limits/finiteValue.ts";
import { writtenAt } from "../limits/writtenAt.ts";

export type Bounds = readonly [lower: Expr, upper: Expr];

/** F at a bound; at ∞ and at the edge of its domain, such as 0 for ln(x), what it tends to. */
function valueAtBound(F: Expr, x: string, bound: Expr): Expr {
  const written = writtenAt(F, x, bound);
  const hasValue = infinitySign(bound) === 0 && finiteValue(stripMarkers(written)) !== null;
  return hasValue ? written : fnOf("limit", F, sym(x), bound);
}

/** Writes what the antiderivative F gives at the upper bound minus what it gives at the lower one. */
export function evaluateBounds(state: Derivation, F: Expr, x: string, [lower, upper]: Bounds): void {
  const vars = { a: toDisplayText(lower), b: toDisplayText(upper) };
  state.step("evaluateBounds", boundsOf(F, lower, upper), { vars });
  const below = valueAtBound(F, x, lower);
  const isOneTerm = below.k !== "add" && !looksNegative(below);
  state.step("substituteBounds", minusOf(valueAtBound(F, x, upper), isOneTerm ? below : groupOf(below)));
}
