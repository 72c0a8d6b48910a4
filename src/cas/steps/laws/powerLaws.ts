/*
 * Holds the laws for a single power: exponent zero, a base raised to its own logarithm, a power of
 * a power, of a product or of a whole number. powerLaw chooses by exponent first and by base
 * second, and gives null where no law fits. Size limits keep expanded products and evaluated
 * numbers within what can be shown.
 */
import { bigAbs, bigPow } from "../../numbers/integers.ts";
import { toDisplayText } from "../../text/linearText.ts";
import {
  type Expr,
  exactNum,
  isExactOne,
  isInteger,
  isZero,
  type MulNode,
  minusOneExpr,
  oneExpr,
  type PowNode,
  powOf,
  productOf,
  smallInt,
} from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { readRational } from "../arithmetic/fraction.ts";
import { cleanDisplayTree } from "../display/displayTree.ts";
import { parenIfNegative, timesOf } from "../display/markers.ts";
import { tryExactValue } from "../engine.ts";
import type { LawHit } from "./lawHit.ts";
import { logarithmBase } from "./logarithmLaws.ts";

const HIGHEST_PRODUCT_POWER = 12;
const HIGHEST_NUMBER_POWER = 40;
/**
 * 2³⁹ = 549755813888 stays below this and is evaluated; 2⁴⁰ is above it and stays a power,
 * although its exponent is still allowed.
 */
const LARGEST_POWER = 10n ** 12n;

/**
 * Compares with the shared minusOneExpr object, not by value, so a fraction bar has to be built
 * with that constant.
 */
export const isReciprocal = (e: Expr): e is PowNode => e.k === "pow" && e.e === minusOneExpr;

/** A number, a typed fraction or a division by one. */
export const isPlainNumber = (factor: Expr): boolean =>
  readRational(isReciprocal(factor) ? factor.b : factor) !== null;

/** b^x where x is a logarithm to the base b. */
function powerOfLogarithm({ b, e }: PowNode): LawHit | null {
  const base = e.k === "fn" ? logarithmBase(e) : null;
  return base && e.k === "fn" && sameExpr(base, b) ? { ruleKey: "expLogInverse", value: e.a[0]! } : null;
}

function powerOfPower({ b: p, e: m }: PowNode, n: Expr): LawHit | null {
  const exponent = tryExactValue(productOf([m, n]));
  if (!exponent) return null;
  return {
    ruleKey: "powerOfPower",
    vars: { m: toDisplayText(m), n: toDisplayText(n) },
    // The engine would write (1/2)⁶ as (2⁻¹)⁶.
    value:
      readRational(p) && !isExactOne(exponent) ? powOf(p, exponent) : cleanDisplayTree(powOf(p, exponent)),
    work: powOf(p, timesOf(m, parenIfNegative(n))),
  };
}

function powerOfProduct({ a }: MulNode, n: Expr): LawHit | null {
  // The power of a fraction of numbers is arithmetic.
  if (a.every(isPlainNumber)) return null;
  // A factor below the bar is raised inside its reciprocal: (x/y)³ becomes x³·(y³)⁻¹, not
  // x³·(y⁻¹)³.
  const raise = (factor: Expr): Expr =>
    isReciprocal(factor) ? powOf(raise(factor.b), minusOneExpr) : powOf(factor, n);
  const ruleKey = a.some(isReciprocal) ? "powerOfQuotient" : "powerOfProduct";
  return { ruleKey, vars: { n: toDisplayText(n) }, value: productOf(a.map(raise)) };
}

function powerOfNumber(b: Expr, exponent: number): LawHit | null {
  // The exponent is checked before the power is computed, so a huge one costs nothing.
  if (b.k !== "num" || exponent > HIGHEST_NUMBER_POWER) return null;
  const value = bigPow(b.q.n, exponent);
  return bigAbs(value) < LARGEST_POWER ? { ruleKey: "evaluatePower", value: exactNum(value) } : null;
}

export function powerLaw(power: PowNode): LawHit | null {
  const { b, e } = power;
  // 0⁰ gets no law.
  if (isZero(e)) return isZero(b) ? null : { ruleKey: "zeroExponent", value: oneExpr };
  if (e.k === "fn") return powerOfLogarithm(power);
  const exponent = isInteger(e) ? smallInt(e) : null;
  // Exponent −1 is a fraction bar and not a power to work out.
  if (exponent === null || exponent === -1) return null;
  // Comes before the lower limit on the exponent, so that (x²)⁻³ can still become x⁻⁶.
  if (b.k === "pow") return powerOfPower(b, e);
  if (exponent < 2) return null;
  if (b.k === "mul") return exponent <= HIGHEST_PRODUCT_POWER ? powerOfProduct(b, e) : null;
  return isInteger(b) ? powerOfNumber(b, exponent) : null;
}
