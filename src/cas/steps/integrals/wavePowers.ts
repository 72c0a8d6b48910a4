import { expandExpr } from "../../factor/expand.ts";
import { callFunction } from "../../simplify/functions.ts";
import { factorsOf, mul, negate } from "../../simplify/product.ts";
import { toDisplayText } from "../../text/linearText.ts";
import {
  type Expr,
  exactNum,
  type FnNode,
  halfExpr,
  oneExpr,
  powOf,
  productOf,
  smallInt,
  sumOf,
  twoExpr,
} from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { baseExp } from "../../tree/order.ts";
import { integralOf } from "../derivatives/pendingCalls.ts";
import { slopeIntercept } from "../derivatives/slopeIntercept.ts";
import { cleanDisplayTree } from "../display/displayTree.ts";
import type { IntegralHit } from "./integralHit.ts";

const isWave = (e: Expr, x: string): e is FnNode =>
  e.k === "fn" && (e.f === "sin" || e.f === "cos") && slopeIntercept(e.a[0]!, x) !== null;

const partnerOf = ({ f, a }: FnNode): Expr => callFunction(f === "sin" ? "cos" : "sin", a[0]!);

const identity = (f: Expr, g: Expr) => ({ f: toDisplayText(f), g: toDisplayText(g) });

/** sin(u)² = (1 − cos(2u))/2 and cos(u)² = (1 + cos(2u))/2, also in higher powers and beside other factors. */
export function evenPowerOfWave(f: Expr, x: string): IntegralHit | null {
  const factors = factorsOf(f);
  const even = factors.find((factor) => {
    const n = smallInt(baseExp(factor)[1]);
    return isWave(baseExp(factor)[0], x) && n !== null && n > 0 && n % 2 === 0;
  });
  if (!even) return null;
  const [wave, exponent] = baseExp(even) as [FnNode, Expr];
  const double = callFunction("cos", expandExpr(mul(twoExpr, wave.a[0]!)));
  const half = productOf([halfExpr, sumOf([oneExpr, wave.f === "sin" ? negate(double) : double])]);
  const others = factors.filter((factor) => factor !== even);
  const value = cleanDisplayTree(productOf([...others, powOf(half, exactNum(smallInt(exponent)! / 2))]));
  return {
    ruleKey: "powerIdentity",
    vars: identity(powOf(wave, twoExpr), half),
    value: integralOf(value, x),
  };
}

/**
 * sin(u)³ = (1 − cos(u)²)·sin(u), also beside powers of cos(u): the single wave that is split off is what a
 * substitution of the other one needs.
 */
export function oddPowerOfWave(f: Expr, x: string): IntegralHit | null {
  const factors = factorsOf(f);
  const odd = factors.find((factor) => {
    const [base, exponent] = baseExp(factor);
    const n = smallInt(exponent);
    return isWave(base, x) && n !== null && n >= 3 && n % 2 === 1;
  });
  if (!odd) return null;
  const [wave, exponent] = baseExp(odd) as [FnNode, Expr];
  const partner = partnerOf(wave);
  const others = factors.filter((factor) => factor !== odd);
  if (!others.every((factor) => sameExpr(baseExp(factor)[0], partner))) return null;
  const pairs = exactNum((smallInt(exponent)! - 1) / 2);
  const square = powOf(wave, twoExpr);
  const inPartner = sumOf([oneExpr, negate(powOf(partner, twoExpr))]);
  const splitBy = (e: Expr): Expr =>
    integralOf(cleanDisplayTree(productOf([powOf(e, pairs), ...others, wave])), x);
  return {
    ruleKey: "powerIdentity",
    vars: identity(square, inPartner),
    value: splitBy(inPartner),
    work: splitBy(square),
  };
}
