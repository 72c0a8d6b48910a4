/*
 * Explains the integral of a sine or cosine times an exponential, which integration by parts alone
 * would never finish. The wave is u both times: the first pass turns it into its partner, the
 * second turns the partner back, so a multiple of the starting integral appears. Solving that
 * equation gives the answer, whose final form comes from the table. All steps go into the state
 * passed in, and nothing is recorded before it is clear that the call fits.
 */
import { differentiate } from "../../calculus/differentiate.ts";
import { expandExpr } from "../../factor/expand.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { add, subtract } from "../../simplify/sum.ts";
import { toDisplayText } from "../../text/linearText.ts";
import {
  type Expr,
  eExpr,
  type FnNode,
  minusOneExpr,
  oneExpr,
  productOf,
  relOf,
  sumOf,
} from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import type { Derivation } from "../derivation.ts";
import { applyRule, integralOf, type RuleHit, replaceFirst } from "../derivatives/pendingCalls.ts";
import { slopeIntercept } from "../derivatives/slopeIntercept.ts";
import { cleanDisplayTree } from "../display/displayTree.ts";
import { factorText } from "./integralHit.ts";
import { tableIntegral } from "./standardForm.ts";
import { isWave, partnerOf } from "./waves.ts";

/** e^(a·x)·sin(b·x) or the same with cos */
function dampedWave(f: Expr, x: string): readonly [wave: FnNode, exponential: Expr] | null {
  // Counts on exactly two factors with the wave first. A number in front makes three, so such a
  // call waits until takeOutConstants has removed it.
  if (f.k !== "mul" || f.a.length !== 2) return null;
  const [wave, exponential] = f.a as [Expr, Expr];
  const isExponential =
    exponential.k === "pow" && sameExpr(exponential.b, eExpr) && slopeIntercept(exponential.e, x);
  return isWave(wave, x) && isExponential ? [wave, exponential] : null;
}

/** ∫ wave·exponential as one integration by parts leaves it, and how much of the other wave's integral that holds. */
function partsOnce(wave: FnNode, exponential: Expr, x: string) {
  const partner = partnerOf(wave);
  // The derivative of e^(2x) divided by e^(2x) is 2, so v is e^(2x)/2.
  const v = divide(exponential, divide(differentiate(exponential, x), exponential));
  const du = differentiate(wave, x);
  // For sin(3x)·e^(2x), v·du is 3/2·cos(3x)·e^(2x), so the share is −3/2. The value has this
  // number outside the integral, while the working shows −∫ v du as it arises.
  const share = negate(divide(mul(v, du), mul(partner, exponential)));
  const hit: RuleHit = {
    ruleKey: "integrationByParts",
    vars: {
      u: toDisplayText(wave),
      dv: factorText(exponential),
      du: factorText(du),
      v: toDisplayText(v),
    },
    value: sumOf([mul(wave, v), productOf([share, integralOf(mul(partner, exponential), x)])]),
    work: sumOf([mul(wave, v), productOf([minusOneExpr, integralOf(mul(v, du), x)])]),
  };
  return { partner, share, hit, done: mul(wave, v) };
}

/**
 * ∫ e^x·sin(x) dx, which comes back when it is integrated by parts twice: an equation for the integral itself. False
 * for any other call.
 */
export function integrateByPartsTwice(state: Derivation, call: FnNode, x: string): boolean {
  const f = call.a[0]!;
  const damped = dampedWave(f, x);
  const value = damped && tableIntegral(f, x)?.value;
  if (!damped || !value) return false;
  const [wave, exponential] = damped;
  // Kept from before the first step, because the later steps replace the original call as a whole
  // and not what has become of it.
  const begun = state.state;
  const shown = (e: Expr): Expr => cleanDisplayTree(replaceFirst(begun, call, e));
  const first = partsOnce(wave, exponential, x);
  applyRule(state, call, first.hit);
  const second = partsOnce(first.partner, exponential, x);
  // For e^x·sin(x) the shares are −1 and 1, so their product is −1, and done is e^x·sin(x) −
  // e^x·cos(x).
  const share = mul(first.share, second.share);
  const done = expandExpr(add(first.done, mul(first.share, second.done)));
  // With its bracket opened, so that the integral from the beginning is seen again.
  const comesBack = sumOf([done, productOf([share, integralOf(f, x)])]);
  state.step(second.hit.ruleKey, shown(comesBack), { vars: { x, ...second.hit.vars } });
  // Moving the integral to one side leaves 1 − share of it: here 2 times the integral equals done,
  // hence the division by 2 in the answer.
  state.step("partsTwice", shown(value), {
    work: relOf("=", cleanDisplayTree(productOf([subtract(oneExpr, share), integralOf(f, x)])), done),
    focus: cleanDisplayTree(value),
  });
  return true;
}
