import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, isExactOne, minusOneExpr, oneExpr, powOf, productOf } from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { containsCall, isConstant, mapChildren } from "../../tree/traversal.ts";
import { explainArithmetic } from "../arithmetic/explainArithmetic.ts";
import { joinFractions, readRational } from "../arithmetic/fraction.ts";
import { Derivation } from "../derivation.ts";
import { typedExplanation } from "../display/asWritten.ts";
import { stepText } from "../display/stepText.ts";
import { isExactInput, tryExactValue } from "../engine.ts";
import { writtenFactors } from "../equations/sides.ts";
import { equivalent } from "../equivalence.ts";
import type { Explanation, ExplanationCategory } from "../records.ts";
import { explainRationalCancel } from "./explainRationalCancel.ts";
import { findLawSite } from "./findLaw.ts";
import { openNegativeExponents } from "./negativeExponents.ts";
import { isReciprocal } from "./powerLaws.ts";
import { settle } from "./settle.ts";

const MOST_ROUNDS = 25;

/** The same on the board: the factors above and below a fraction bar stand side by side. */
function openProducts(e: Expr): Expr {
  const open = mapChildren(e, openProducts);
  if (open.k === "pow" && isExactOne(open.b)) return open.b;
  if (isReciprocal(open) && open.b.k === "mul" && !open.b.a.some(isReciprocal))
    return productOf(open.b.a.map((factor) => powOf(factor, minusOneExpr)));
  // A typed 1/3 stays a number.
  if (open.k !== "mul" || readRational(open)) return open;
  const factors = writtenFactors(open).filter((factor) => !isExactOne(factor));
  // Nothing else stands above the bar of 1/x.
  return productOf(factors.length === 1 && isReciprocal(factors[0]!) ? [oneExpr, ...factors] : factors);
}

function applyLaws(board: Derivation): void {
  for (let round = 0; round < MOST_ROUNDS; round++) {
    const site = findLawSite(board.state);
    if (!site) return;
    const { ruleKey, vars, value, work } = site.hit;
    const [after, written] = [openProducts(site.after), openProducts(site.work)];
    if (sameExpr(after, board.state)) return;
    const isNews = ![board.state, after].some((state) => stepText(state) === stepText(written));
    board.step(ruleKey, after, {
      ...(vars && { vars }),
      ...(work && isNews && { work: written }),
      focus: openProducts(value),
    });
  }
}

/** What other families do as well: alone they make no exercise about laws. */
const ARITHMETIC = new Set(["evaluatePower", "multiplyNumbers"]);

function categoryOf(e: Expr, laws: readonly string[]): ExplanationCategory {
  if (containsCall(e, "ln") || containsCall(e, "log")) return "log";
  return laws.every((law) => law.startsWith("cancelCommon")) ? "rational" : "exponent";
}

/** Rewrites an expression with the laws of exponents and logarithms, one law after the other. */
export function explainExponentLog(e: Expr): Explanation | null {
  if (!isExactInput(e)) return null;
  const board = new Derivation(openProducts(e));
  applyLaws(board);
  // A number with a negative exponent is worked out by arithmetic.
  const opened = isConstant(e) ? board.state : openNegativeExponents(board.state);
  const hasNegativeExponent = opened !== board.state;
  if (hasNegativeExponent) {
    board.step("negativeExponent", opened);
    applyLaws(board);
  }
  const laws = board.steps.map((step) => step.ruleKey).filter((rule) => !ARITHMETIC.has(rule));
  // Only now: an entry can hold commands that take long.
  const result = laws.length > 0 ? tryExactValue(e) : null;
  if (!result || !equivalent(board.state, result)) return null;
  if (!hasNegativeExponent && toDisplayText(result) === toDisplayText(e)) return null;
  if (toDisplayText(board.state) !== toDisplayText(result)) {
    const rest = isConstant(e)
      ? explainArithmetic(joinFractions(board.state))
      : explainRationalCancel(board.state);
    if (rest) board.steps.push(...rest.steps);
    else settle(board, result);
  }
  return typedExplanation({ category: categoryOf(e, laws), problem: e, steps: board.steps, result });
}
