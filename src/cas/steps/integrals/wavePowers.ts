/*
 * Rewrites an integrand that holds a power of sin or cos so that the integral becomes easier, and
 * returns the step with a new pending integral instead of a finished answer. Both exported rules
 * let findWavePower pick one factor, and they differ in the exponents they accept. Even powers are
 * halved by doubling the angle; odd ones keep one wave back and turn the rest into the partner.
 */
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
import { cleanDisplayTree } from "../display/displayTree.ts";
import type { IntegralHit } from "./integralHit.ts";
import { isWave, partnerOf } from "./waves.ts";

interface WavePower {
  readonly wave: FnNode;
  readonly exponent: number;
  readonly others: readonly Expr[];
}

/** The first factor that is a power of a wave with such an exponent. */
function findWavePower(f: Expr, x: string, isWanted: (exponent: number) => boolean): WavePower | null {
  // The test on the exponent runs last, after the factor has proved to be a wave with a small
  // whole exponent.
  const factors = factorsOf(f);
  for (const factor of factors) {
    const [wave, power] = baseExp(factor);
    const exponent = smallInt(power);
    if (exponent === null || !isWave(wave, x) || !isWanted(exponent)) continue;
    return { wave, exponent, others: factors.filter((other) => other !== factor) };
  }
  return null;
}

const identity = (f: Expr, g: Expr) => ({ f: toDisplayText(f), g: toDisplayText(g) });

/** sin(u)² = (1 − cos(2u))/2 and cos(u)² = (1 + cos(2u))/2, also in higher powers and beside other factors. */
export function evenPowerOfWave(f: Expr, x: string): IntegralHit | null {
  // Negative even exponents are refused, since 1/sin(u)² gains nothing from this identity.
  const found = findWavePower(f, x, (n) => n > 0 && n % 2 === 0);
  if (!found) return null;
  const { wave, exponent, others } = found;
  // The doubled angle is expanded, so 2·(x + 1) goes into the cosine as 2x + 2.
  const double = callFunction("cos", expandExpr(mul(twoExpr, wave.a[0]!)));
  const half = productOf([halfExpr, sumOf([oneExpr, wave.f === "sin" ? negate(double) : double])]);
  // sin(x)⁴ has exponent 4, so the half (1 − cos(2x))/2 is squared.
  const value = cleanDisplayTree(productOf([...others, powOf(half, exactNum(exponent / 2))]));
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
  const found = findWavePower(f, x, (n) => n >= 3 && n % 2 === 1);
  if (!found) return null;
  const { wave, exponent, others } = found;
  const partner = partnerOf(wave);
  // Any other factor, even a plain number, stops the rule; with no other factors the test passes.
  if (!others.every((factor) => sameExpr(baseExp(factor)[0], partner))) return null;
  // sin(u)⁵ gives (5 − 1)/2 = 2 pairs, hence (1 − cos(u)²)²·sin(u).
  const pairs = exactNum((exponent - 1) / 2);
  const square = powOf(wave, twoExpr);
  const inPartner = sumOf([oneExpr, negate(powOf(partner, twoExpr))]);
  // Called twice: with the square for the work line, and with its replacement for the result, so
  // both lines differ in that one place.
  const splitBy = (e: Expr): Expr =>
    integralOf(cleanDisplayTree(productOf([powOf(e, pairs), ...others, wave])), x);
  return {
    ruleKey: "powerIdentity",
    vars: identity(square, inPartner),
    value: splitBy(inPartner),
    work: splitBy(square),
  };
}
