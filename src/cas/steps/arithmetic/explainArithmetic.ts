/*
 * Explains a calculation with exact numbers as a list of steps. An ArithmeticState holds the
 * current form; workOut asks for the next place, has the operation there carried out, and repeats
 * until a number is left. The explanation is given only if the final state has the same exact
 * value as the problem.
 */
import { ratEq } from "../../numbers/rational.ts";
import { type Expr, isInteger } from "../../tree/expr.ts";
import { typedExplanation } from "../display/asWritten.ts";
import { isExactInput, tryExactValue } from "../engine.ts";
import { writtenFactors } from "../equations/sides.ts";
import type { Explanation } from "../records.ts";
import { readRational } from "./fraction.ts";
import { arithmeticStep } from "./operations.ts";
import { ArithmeticState, nextOperation } from "./state.ts";

const MOST_OPERATIONS = 60;

/** (new − old) / old · 100 */
function readPercentChange(e: Expr): { new: string; old: string } | null {
  // The expected factors are new − old, old^−1 and 100, in that order: (92 − 80)/80 · 100 gives
  // new 92 and old 80.
  const [change, divisor, hundred, ...others] = writtenFactors(e);
  if (!change || !divisor || !hundred || others.length > 0) return null;
  if (change.k !== "add" || change.a.length !== 2 || divisor.k !== "pow" || hundred.k !== "num") return null;
  const [now, before] = change.a as [Expr, Expr];
  const old = divisor.b;
  if (now.k !== "num" || before.k !== "num" || old.k !== "num" || !isInteger(divisor.e)) return null;
  if (![now, before, old, hundred].every(isInteger)) return null;
  // The subtraction is held as a sum with a negative term, so the second term must be minus the
  // divisor.
  const isChange = divisor.e.k === "num" && divisor.e.q.n === -1n && before.q.n === -old.q.n;
  return isChange && hundred.q.n === 100n ? { new: String(now.q.n), old: String(old.q.n) } : null;
}

/** Every operation in turn, until one number is left. */
function workOut(state: ArithmeticState): boolean {
  for (let count = 0; count < MOST_OPERATIONS; count++) {
    const path = nextOperation(state.state);
    if (!path) break;
    if (!arithmeticStep(state, path)) return false;
  }
  const reached = readRational(state.state);
  if (!reached) return false;
  // A typed 6/8 has no operation left to do, so the reduction to 3/4 has to happen here.
  state.reduceAt([], reached);
  return true;
}

/** Fractions, percent and whole powers, one operation after the other, innermost and leftmost first. */
export function explainArithmetic(e: Expr): Explanation | null {
  if (!isExactInput(e)) return null;
  const state = new ArithmeticState(e);
  const change = readPercentChange(e);
  if (change) {
    state.hasPercent = true;
    state.step("percentChangeFormula", e, { vars: change });
  }
  if (!workOut(state) || state.steps.length === 0) return null;
  const { hasFraction, hasPercent, hasPower, steps } = state;
  // Plain whole-number work gets no explanation, and neither does a lone power: 2^3 gives null,
  // while 2^3 + 1 has two steps and is kept.
  if (!hasFraction && !hasPercent && !(hasPower && steps.length > 1)) return null;
  const result = tryExactValue(e);
  const reached = tryExactValue(state.state);
  if (result?.k !== "num" || reached?.k !== "num" || !ratEq(result.q, reached.q)) return null;
  const category = hasPercent ? "percent" : hasFraction ? "fraction" : "arithmetic";
  return typedExplanation({ category, problem: e, steps, result });
}
