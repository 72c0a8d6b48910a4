/*
 * Picks the one differentiation rule that fits an expression and answers with its key, the texts
 * for its sentence and the rewritten expression, in which the derivatives of the parts stand as
 * pending calls. Nothing here recurses: the caller puts the value into its state and asks again
 * for the next pending call. The order of the checks matters, since constants are answered first
 * and the helpers for products, powers and calls count on a u that contains x. Null means that no
 * rule fits.
 */
import { simplifyPower } from "../../simplify/power.ts";
import { simplifyProduct } from "../../simplify/product.ts";
import { subtract } from "../../simplify/sum.ts";
import { displayName } from "../../text/displayNames.ts";
import { toDisplayText, toPartText } from "../../text/linearText.ts";
import {
  type Expr,
  eExpr,
  type FnNode,
  fnOf,
  isNegativeNumber,
  type MulNode,
  minusOneExpr,
  oneExpr,
  type PowNode,
  powOf,
  productOf,
  sumOf,
  sym,
  twoExpr,
  zeroExpr,
} from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { freeOf } from "../../tree/traversal.ts";
import { cleanDisplayTree } from "../display/displayTree.ts";
import { fractionOf, minusOf, parenIfNegative, timesOf } from "../display/markers.ts";
import { outerDerivatives } from "./outerDerivatives.ts";
import { derivativeOf, type RuleHit } from "./pendingCalls.ts";
import { slopeIntercept } from "./slopeIntercept.ts";
import { isShownAsPower, readWrittenPower, writeAsPower } from "./writtenPower.ts";

const isVariable = (e: Expr, x: string): boolean => e.k === "sym" && e.s === x;
/**
 * A factor to a negative number, such as (x−1)^(−1), is how a division stands inside a product.
 */
const isDivisor = (e: Expr): boolean => e.k === "pow" && e.e.k === "num" && isNegativeNumber(e.e);

function ruleOfProduct({ a }: MulNode, x: string): RuleHit {
  // Constant divisors count here too, so x²/5 is a constant multiple and not a quotient. The rest
  // can't be empty, because an expression without x was answered before.
  const constants = a.filter((factor) => freeOf(factor, x));
  if (constants.length > 0) {
    const c = simplifyProduct(constants);
    const rest = simplifyProduct(a.filter((factor) => !freeOf(factor, x)));
    const value = productOf([c, derivativeOf(rest, x)]);
    return { ruleKey: "constantMultiple", vars: { c: toDisplayText(c) }, value };
  }
  const divisors = a.filter(isDivisor);
  // When all factors are divisors there is no numerator to name f, and the product rule below
  // takes over.
  if (divisors.length > 0 && divisors.length < a.length) {
    const f = simplifyProduct(a.filter((factor) => !isDivisor(factor)));
    // Raising the gathered divisors to −1 turns (x−1)^(−1) back into the denominator x−1.
    const g = simplifyPower(simplifyProduct(divisors), minusOneExpr);
    // A plain sum, not a written-out difference: it keeps the parentheses when f or g is a sum.
    const top = sumOf([productOf([derivativeOf(f, x), g]), productOf([minusOneExpr, f, derivativeOf(g, x)])]);
    return { ruleKey: "quotientRule", value: fractionOf(top, powOf(g, twoExpr)) };
  }
  // Longer products are split into the first factor and all the others; the derivative of g stays
  // pending, so its own factors are dealt with in a later round.
  const [f, ...others] = a as [Expr, ...Expr[]];
  const g = simplifyProduct(others);
  const value = sumOf([productOf([derivativeOf(f, x), g]), productOf([f, derivativeOf(g, x)])]);
  return { ruleKey: "productRule", value };
}

function ruleOfPower(power: PowNode, x: string, isWritten = false): RuleHit | null {
  const { b, e: n } = power;
  if (freeOf(n, x)) {
    // A power that prints as a root or a fraction is only rewritten in this round. The marker
    // around its exponent makes the next round arrive with isWritten set; without that flag the
    // same rewrite would come back round after round.
    if (!isWritten && !isShownAsPower(power)) return writeAsPower(power, (e) => derivativeOf(e, x));
    const lower = subtract(n, oneExpr);
    if (isVariable(b, x)) {
      // The exponent stays written out for the work line: x^2 shows 2·x^(2−1) there, while the
      // value is already 2·x.
      const written = powOf(b, minusOf(n, oneExpr));
      return {
        ruleKey: "powerRule",
        vars: { n: toDisplayText(n) },
        value: simplifyProduct([n, simplifyPower(b, lower)]),
        // Plain factors would be multiplied at once: 3·2·x^(2−1) would be shown as 6·x^(2−1).
        work: n.k === "num" ? timesOf(parenIfNegative(n), written) : productOf([n, written]),
      };
    }
    // For (3x+1)^4 this is 4·(3x+1)^3, and the derivative of 3x+1 follows as a pending factor.
    const outer = cleanDisplayTree(productOf([n, powOf(b, lower)]));
    const vars = { n: toDisplayText(n), inner: toPartText(b) };
    return { ruleKey: "chainPower", vars, value: productOf([outer, derivativeOf(b, x)]) };
  }
  // From here on the exponent contains x. If the base does as well, as in x^x, neither the power
  // rule nor the exponential rule holds.
  if (!freeOf(b, x)) return null;
  // Empty when the exponent is x itself, which also selects the rule key without a chain: 2^x
  // gives 2^x·ln(2), but 5^(2x) gets the pending derivative of 2x as a further factor.
  const inner = isVariable(n, x) ? [] : [derivativeOf(n, x)];
  if (!sameExpr(b, eExpr))
    return {
      ruleKey: inner.length > 0 ? "chainExpBase" : "expBaseRule",
      vars: { base: toDisplayText(b), inner: toPartText(n) },
      value: productOf([power, fnOf("ln", b), ...inner]),
    };
  if (inner.length === 0) return { ruleKey: "expRule", value: power };
  return { ruleKey: "chainExp", vars: { inner: toPartText(n) }, value: productOf([power, ...inner]) };
}

function ruleOfCall({ f, a }: FnNode, x: string): RuleHit | null {
  const outer = outerDerivatives.get(f);
  const [u, ...others] = a;
  // Functions outside the table, such as abs, and calls with several arguments have no rule.
  if (!outer || !u || others.length > 0) return null;
  const name = displayName(f);
  if (isVariable(u, x)) {
    const value = outer.of(u);
    return { ruleKey: outer.ruleKey, vars: { f: `${name}(${x})`, d: toDisplayText(value) }, value };
  }
  const vars = { f: name, inner: toPartText(u) };
  return { ruleKey: "chainRule", vars, value: productOf([outer.of(u), derivativeOf(u, x)]) };
}

/** The textbook rule that takes the derivative of u one step further, or null when there is none. */
export function derivativeRule(u: Expr, x: string): RuleHit | null {
  if (freeOf(u, x)) return { ruleKey: "constantRule", value: zeroExpr };
  if (u.k === "add") return { ruleKey: "sumRule", value: sumOf(u.a.map((term) => derivativeOf(term, x))) };
  // Has to come before the switch, whose "pow" case doesn't pass on that the power was already
  // rewritten.
  const written = readWrittenPower(u);
  if (written) return ruleOfPower(written, x, true);
  // Sums were split above, so 3x+1 goes term by term, while 3x is answered here with 3 and doesn't
  // reach the constant multiple rule.
  const linear = slopeIntercept(u, x);
  if (linear) {
    const vars = { f: toPartText(u), d: toDisplayText(linear[0]) };
    return { ruleKey: sameExpr(u, sym(x)) ? "variableRule" : "linearRule", vars, value: linear[0] };
  }
  switch (u.k) {
    case "mul":
      return ruleOfProduct(u, x);
    case "pow":
      return ruleOfPower(u, x);
    case "fn":
      return ruleOfCall(u, x);
    default:
      return null;
  }
}
