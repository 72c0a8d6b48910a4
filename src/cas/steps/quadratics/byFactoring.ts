import { factorQPoly } from "../../factor/factorQPoly.ts";
import { ratDiv, ratIsZero, ratMul, ratNeg } from "../../numbers/rational.ts";
import { fromQPoly } from "../../polynomials/coefficients.ts";
import type { QPoly } from "../../polynomials/rationalPoly.ts";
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
  sumOf,
  twoExpr,
  zeroExpr,
} from "../../tree/expr.ts";
import { factorStep } from "../algebra/factorStep.ts";
import type { Derivation } from "../derivation.ts";
import { equationOf } from "../equations/sides.ts";
import type { StepVars } from "../records.ts";
import { alternatives } from "./alternatives.ts";
import type { Coefficients } from "./coefficients.ts";

const rootOf = ([constant, slope]: QPoly): Expr => numOf(ratNeg(ratDiv(constant!, slope!)));

/** From a product that is 0 to the solutions; each factor is linear. */
export function solveFactors(board: Derivation, factors: readonly QPoly[], x: Expr): void {
  const equations = factors.map((factor) => equationOf(fromQPoly(factor, x), zeroExpr));
  board.step("zeroProduct", equations.length === 1 ? equations[0]! : logicOf("or", equations));
  board.step("solveEach", alternatives(x, factors.map(rootOf)));
}

interface FactoringRule {
  readonly ruleKey: string;
  readonly vars: StepVars;
  /** The ac-method's middle term in two parts. */
  readonly work?: Expr;
}

const FORMULAS = new Set(["diffSquares", "perfectSquareTrinomial"]);

/** What a teacher says while writing the product. The roots come in the order of its factors. */
function factoringRule(m: Coefficients, x: SymNode, content: Expr, roots: readonly Expr[]): FactoringRule {
  const [c, b, a] = m;
  if (ratIsZero(c)) return { ruleKey: "factorGCF", vars: { gcf: toDisplayText(mul(content, x)) } };
  const formula = factorStep(m, x.s);
  if (formula?.vars && FORMULAS.has(formula.ruleKey)) return { ruleKey: formula.ruleKey, vars: formula.vars };
  const lead = numOf(a);
  const [first, second] = roots.map((root) => mul(exactNum(-1), lead, root)) as [Expr, Expr];
  const vars = {
    product: toDisplayText(numOf(ratMul(a, c))),
    sum: toDisplayText(numOf(b)),
    m: toDisplayText(first),
    n: toDisplayText(second),
  };
  if (isExactOne(lead)) return { ruleKey: "factorTrinomial", vars };
  const split = sumOf([mul(lead, powOf(x, twoExpr)), mul(first, x), mul(second, x), numOf(c)]);
  return { ruleKey: "factorAC", vars, work: equationOf(split, zeroExpr) };
}

export function quadraticByFactoring(board: Derivation, m: Coefficients, x: SymNode): void {
  const { c, fs } = factorQPoly(m);
  const content = numOf(c);
  const factors = fs.map(([factor, count]) => {
    const shown = fromQPoly(factor, x);
    return count === 1 ? shown : powOf(shown, exactNum(count));
  });
  const product = productOf(isExactOne(content) ? factors : [content, ...factors]);
  const roots = fs.flatMap(([factor, count]) => Array<Expr>(count).fill(rootOf(factor)));
  const { ruleKey, ...details } = factoringRule(m, x, content, roots);
  board.step(ruleKey, equationOf(product, zeroExpr), { ...details, focus: product });
  solveFactors(
    board,
    fs.map(([factor]) => factor),
    x,
  );
}
