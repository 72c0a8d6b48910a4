import { looksNegative } from "../../simplify/numbers.ts";
import { withoutMinus } from "../../text/printForms.ts";
import { type Expr, isNegativeNumber, minusOneExpr, powOf, productOf, sumOf } from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { isConstant, mapChildren } from "../../tree/traversal.ts";
import type { Explanation, Step } from "../records.ts";
import { groupOf, negativeOf, percentOf } from "./markers.ts";
import { stepText } from "./stepText.ts";

/*
 * The engine's display tidies what it prints: −1/2 + 1/4 becomes 1/4 − 1/2, (2 − 9)·(−4) becomes −(2 − 9)·4 and
 * 2⁻³ becomes 1/2³. On the board a line has to look like the one above it.
 */

/** Keeps the order of a sum of numbers and the signs of its factors. */
export function inWrittenOrder(e: Expr): Expr {
  const node = mapChildren(e, inWrittenOrder);
  if (node.k === "mul")
    return productOf(node.a.map((factor, i) => (i > 0 && looksNegative(factor) ? groupOf(factor) : factor)));
  const first = node.k === "add" && isConstant(node) ? node.a[0]! : null;
  if (node.k !== "add" || !first || !looksNegative(first) || first.k === "add") return node;
  const opposite = withoutMinus(first);
  return sumOf([negativeOf(opposite.k === "add" ? groupOf(opposite) : opposite), ...node.a.slice(1)]);
}

function withNegativeExponents(e: Expr, isFactor = false): Expr {
  const node = mapChildren(e, (child) => withNegativeExponents(child, e.k === "mul"));
  // A factor to the power −1 is a typed division.
  if (node.k !== "pow" || !isNegativeNumber(node.e) || (isFactor && node.e === minusOneExpr)) return node;
  return powOf(node.b, negativeOf(withoutMinus(node.e)));
}

/** The parser reads 25% as 25 times this number, which comes from nowhere else. */
const isPercent = (e: Expr): boolean => e.k === "num" && e.q.n === 1n && e.q.d === 100n;

function withPercents(e: Expr): Expr {
  const node = mapChildren(e, withPercents);
  const [value, sign, ...others] = node.k === "mul" ? node.a : [];
  if (!value || !sign || !isPercent(sign) || others.length > 0) return node;
  return percentOf(value.k === "num" ? value : groupOf(value));
}

const asTyped = (e: Expr): Expr => inWrittenOrder(withNegativeExponents(withPercents(e)));

/** An explanation whose lines look as a person types them; only its answer is the engine's own form. */
export function typedExplanation(explanation: Explanation): Explanation {
  const last = explanation.steps.length - 1;
  const steps = explanation.steps.map(
    (step, i): Step => ({
      ...step,
      before: asTyped(step.before),
      ...(step.work && { work: asTyped(step.work) }),
      after: i === last ? step.after : asTyped(step.after),
      ...(step.focus && { focus: asTyped(step.focus) }),
    }),
  );
  // Behind 1/(3/2) = 2/3 nothing is left to multiply: nobody writes the 1 of 1·(2/3). For 1·5/6 that is all there is.
  const news = steps.filter(
    // A first step without any change names a formula.
    ({ before, after }, i) => stepText(before) !== stepText(after) || (i === 0 && sameExpr(before, after)),
  );
  return { ...explanation, problem: asTyped(explanation.problem), steps: news.length > 0 ? news : steps };
}
