/*
 * Solves a quadratic equation by writing it as a product and setting each factor to 0. The
 * complete factorisation is computed first; the steps in between only show a way to it, by common
 * factor, split middle term or another factoring rule. solveFactors then takes the board from the
 * product to the solutions.
 */
import { factorQPoly } from "../../factor/factorQPoly.ts";
import { ratDiv, ratInv, ratIsZero, ratNeg } from "../../numbers/rational.ts";
import { fromQPoly } from "../../polynomials/coefficients.ts";
import { polyScale, type QPoly } from "../../polynomials/rationalPoly.ts";
import { mul } from "../../simplify/product.ts";
import { toDisplayText } from "../../text/linearText.ts";
import {
  type Expr,
  exactNum,
  isExactOne,
  logicOf,
  numOf,
  powOf,
  productOf,
  type SymNode,
  zeroExpr,
} from "../../tree/expr.ts";
import { factorStep } from "../algebra/factorStep.ts";
import type { Derivation } from "../derivation.ts";
import { groupOf } from "../display/markers.ts";
import { stepText } from "../display/stepText.ts";
import { equationOf } from "../equations/sides.ts";
import type { StepVars } from "../records.ts";
import { alternatives } from "./alternatives.ts";
import type { Coefficients } from "./coefficients.ts";

/**
 * Coefficients come constant first: 2x − 1 is [−1, 2] and gives −(−1/2) = 1/2. The slope must not
 * be 0.
 */
const rootOf = ([constant, slope]: QPoly): Expr => numOf(ratNeg(ratDiv(constant!, slope!)));

/** From a product that is 0 to the solutions; each factor is linear. */
export function solveFactors(board: Derivation, factors: readonly QPoly[], x: Expr): void {
  const equations = factors.map((factor) => equationOf(fromQPoly(factor, x), zeroExpr));
  board.step("zeroProduct", equations.length === 1 ? equations[0]! : logicOf("or", equations));
  const solutions = alternatives(x, factors.map(rootOf));
  // Factors such as x already read as a solution, so the step is left out when it would repeat the
  // line above.
  if (stepText(solutions) !== stepText(board.state)) board.step("solveEach", solutions);
}

/**
 * Expects a quadratic that splits into linear factors over the rationals, because rootOf reads
 * only a constant and a slope from each factor.
 */
export function quadraticByFactoring(board: Derivation, m: Coefficients, x: SymNode): void {
  const { c, fs } = factorQPoly(m);
  const content = numOf(c);
  const isWhole = isExactOne(content);
  // A repeated factor is shown as one power, so x² − 6x + 9 appears as (x−3)² rather than as two
  // brackets.
  const factors = fs.map(([factor, count]) => {
    const shown = fromQPoly(factor, x);
    return count === 1 ? shown : powOf(shown, exactNum(count));
  });
  const product = productOf(isWhole ? factors : [content, ...factors]);
  const write = (ruleKey: string, left: Expr, vars: StepVars = {}): void =>
    board.step(ruleKey, equationOf(left, zeroExpr), { vars, focus: left });
  // Without a constant term x itself can be taken out: 2x² − 6x has the common factor 2x and
  // becomes 2x(x−3) in a single step.
  if (ratIsZero(m[0])) {
    // x² is written as its factors already.
    if (!ratIsZero(m[1])) write("factorGCF", product, { gcf: toDisplayText(mul(content, x)) });
  } else {
    // Dividing by the content leaves the part that still has to be factored: 2x² + 10x + 12
    // becomes 2(x² + 5x + 6). The content stays in front of every line that follows, or the
    // equations shown would no longer match the product.
    const rest = polyScale(m, ratInv(c));
    const behindContent = (e: Expr): Expr => (isWhole ? e : productOf([content, groupOf(e)]));
    if (!isWhole) write("factorGCF", behindContent(fromQPoly(rest, x)), { gcf: toDisplayText(content) });
    const { ruleKey, vars, middle } = factorStep(rest, x.s)!;
    if (middle) {
      write("splitMiddle", behindContent(middle.split), middle.vars);
      write("factorGrouping", behindContent(middle.grouped));
    }
    write(ruleKey, product, vars);
  }
  // Counts and content are dropped here. A double factor gives one equation, and a constant other
  // than 0 adds no solution.
  solveFactors(
    board,
    fs.map(([factor]) => factor),
    x,
  );
}
