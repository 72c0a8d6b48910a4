/*
 * Explains adding fractions in three moves: widen each to a common denominator, add the
 * numerators, then collect and reduce. The engine's result is computed early, as it decides
 * whether there is anything to explain, and the joined fraction must be equivalent to it before an
 * explanation is returned. Any reduction is handed to explainRationalCancel, whose steps are
 * appended.
 */
import { expandExpr } from "../../factor/expand.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, fnOf, isExactOne, sumOf } from "../../tree/expr.ts";
import { containsKind, freeVars } from "../../tree/traversal.ts";
import { Derivation } from "../derivation.ts";
import { isExactInput, tryExactValue } from "../engine.ts";
import { termTexts, writtenTerms } from "../equations/sides.ts";
import { equivalent } from "../equivalence.ts";
import type { Explanation } from "../records.ts";
import {
  commonDenominatorOf,
  factoredDenominator,
  fractionOfTerm,
  quotientOf,
  widened,
} from "./commonDenominator.ts";
import { explainRationalCancel } from "./explainRationalCancel.ts";

/** Adds fractions over a common denominator, for the command or where the engine joins them by itself. */
export function explainRationalSum(e: Expr, isCommand: boolean): Explanation | null {
  if (!isExactInput(e) || e.k !== "add" || freeVars(e).length === 0) return null;
  // Denominators are powers with exponent −1, so a sum without powers can be dropped before the
  // engine is asked.
  if (!writtenTerms(e).some((term) => containsKind(term, "pow"))) return null;
  const problem = isCommand ? fnOf("comdenom", e) : e;
  const result = tryExactValue(problem);
  // Without the command, a result that is still a sum means the engine did not join the fractions.
  if (!result || (!isCommand && result.k === "add")) return null;
  const terms = writtenTerms(e);
  const fractions = terms.map(fractionOfTerm);
  if (fractions.every(([, d]) => isExactOne(d))) return null;
  const common = commonDenominatorOf(fractions.map(([, d]) => d));
  const lcd = factoredDenominator(common);
  // 1/x + 1/(x+1) has the common denominator x² + x, so the numerators become x + 1 and x.
  const numerators = fractions.map(([n, d]) => widened(n, d, common));

  const board = new Derivation(problem);
  // Fractions that already share the denominator, as in x/(x+1) + 1/(x+1), look the same
  // afterwards and skip this step.
  const rewritten = sumOf(numerators.map((n) => quotientOf(n, lcd)));
  if (toDisplayText(rewritten) !== toDisplayText(e))
    board.step("commonDenominatorExpr", rewritten, { vars: { lcd: toDisplayText(lcd) } });
  const sum = sumOf(numerators.flatMap(writtenTerms));
  board.step("addNumerators", quotientOf(sum, lcd), { focus: sum });

  const collected = expandExpr(sum);
  const joined = quotientOf(collected, lcd);
  if (!equivalent(joined, result)) return null;
  // These two flags keep empty steps out: if collecting and the engine's form both change the
  // text, the joined fraction is shown as work within one step.
  const isCollected = termTexts(collected) === termTexts(sum);
  const isFinal = toDisplayText(joined) === toDisplayText(result);
  const reduction = explainRationalCancel(joined);
  if (reduction) {
    if (!isCollected) board.step("simplifyNumerator", joined);
    board.steps.push(...reduction.steps);
  } else if (!isCollected || !isFinal)
    board.step("simplifyNumerator", result, isCollected || isFinal ? {} : { work: joined });
  board.endAt(result);
  return { category: "rational", problem, steps: board.steps, result };
}
