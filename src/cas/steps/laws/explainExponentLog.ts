import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, isExactOne, minusOneExpr, powOf, productOf } from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { containsCall, isConstant, mapChildren } from "../../tree/traversal.ts";
import { explainArithmetic } from "../arithmetic/explainArithmetic.ts";
import { Derivation } from "../derivation.ts";
import { cleanDisplayTree } from "../display/displayTree.ts";
import { stepText } from "../display/stepText.ts";
import { isExactInput, tryExactValue } from "../engine.ts";
import { writtenFactors } from "../equations/sides.ts";
import { equivalent } from "../equivalence.ts";
import type { Explanation, ExplanationCategory } from "../records.ts";
import { explainRationalCancel } from "./explainRationalCancel.ts";
import { findLawSite } from "./findLaw.ts";

const MOST_ROUNDS = 25;

/** The same on the board: the factors above and below a fraction bar stand side by side. */
function openProducts(e: Expr): Expr {
  const open = mapChildren(e, openProducts);
  if (open.k === "pow" && open.e === minusOneExpr && open.b.k === "mul")
    return productOf(open.b.a.map((factor) => powOf(factor, minusOneExpr)));
  return open.k === "mul" ? productOf(writtenFactors(open).filter((factor) => !isExactOne(factor))) : open;
}

function applyLaws(board: Derivation): void {
  for (let round = 0; round < MOST_ROUNDS; round++) {
    const site = findLawSite(board.state);
    if (!site) return;
    const { ruleKey, vars, value } = site.hit;
    const after = openProducts(cleanDisplayTree(site.after));
    if (sameExpr(after, board.state)) return;
    // Without work of its own, a law can leave numbers that are multiplied on the way: 3·log(10²) is 3·2.
    const isWorth = stepText(site.work) !== stepText(after);
    board.step(ruleKey, after, {
      ...(vars && { vars }),
      ...(isWorth && { work: site.work }),
      focus: cleanDisplayTree(value),
    });
  }
}

/** What other families do as well: alone they make no exercise about laws. */
const ARITHMETIC = new Set(["evaluatePower", "multiplyNumbers"]);

function categoryOf(e: Expr, laws: readonly string[]): ExplanationCategory {
  if (containsCall(e, "ln") || containsCall(e, "log")) return "log";
  return laws.every((law) => law === "cancelCommon") ? "rational" : "exponent";
}

/** Rewrites an expression with the laws of exponents and logarithms, one law after the other. */
export function explainExponentLog(e: Expr): Explanation | null {
  const result = isExactInput(e) ? tryExactValue(e) : null;
  if (!result || toDisplayText(result) === toDisplayText(e)) return null;
  const board = new Derivation(openProducts(e));
  applyLaws(board);
  const laws = board.steps.map((step) => step.ruleKey).filter((rule) => !ARITHMETIC.has(rule));
  if (laws.length === 0 || !equivalent(board.state, result)) return null;
  if (toDisplayText(board.state) !== toDisplayText(result)) {
    const rest = isConstant(e) ? explainArithmetic(board.state) : explainRationalCancel(board.state);
    if (rest) board.steps.push(...rest.steps);
    else board.step("simplify", result);
  }
  return { category: categoryOf(e, laws), problem: e, steps: board.steps, result };
}
