import { looksNegative } from "../../simplify/numbers.ts";
import { negate } from "../../simplify/product.ts";
import { toDisplayText } from "../../text/linearText.ts";
import {
  type Expr,
  exactNum,
  isExactOne,
  isInteger,
  type MulNode,
  minusOneExpr,
  oneExpr,
  powOf,
  productOf,
  sumOf,
} from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { isConstant } from "../../tree/traversal.ts";
import { cleanDisplayTree } from "../display/displayTree.ts";
import { minusOf, parenIfNegative, timesOf } from "../display/markers.ts";
import { tryExactValue } from "../engine.ts";
import type { LawHit } from "./lawHit.ts";
import { isPlainNumber, powerLaw } from "./powerLaws.ts";

/** A factor as it is written: a base with an exponent, above or below the fraction bar. */
interface WrittenPower {
  readonly base: Expr;
  readonly exponent: Expr;
  readonly isBelow: boolean;
}

export function powerParts(factor: Expr): WrittenPower {
  if (factor.k !== "pow") return { base: factor, exponent: oneExpr, isBelow: false };
  const { b, e } = factor;
  if (e === minusOneExpr && b.k === "pow") return { base: b.b, exponent: b.e, isBelow: true };
  return looksNegative(e)
    ? { base: b, exponent: negate(e), isBelow: true }
    : { base: b, exponent: e, isBelow: false };
}

interface JoinedPowers {
  readonly ruleKey: string;
  /** The one power while its exponent is being worked out. */
  readonly work?: Expr;
}

function joinPowers(first: WrittenPower, second: WrittenPower): JoinedPowers {
  const { base } = first;
  if (first.isBelow === second.isBelow) {
    const power = powOf(base, sumOf([first.exponent, second.exponent]));
    return { ruleKey: "productOfPowers", work: first.isBelow ? powOf(power, minusOneExpr) : power };
  }
  const [above, below] = first.isBelow ? [second, first] : [first, second];
  if (isExactOne(above.exponent) && isExactOne(below.exponent)) return { ruleKey: "cancelCommon" };
  const work = powOf(base, minusOf(above.exponent, parenIfNegative(below.exponent)));
  return { ruleKey: "quotientOfPowers", work };
}

const signedExponent = ({ exponent, isBelow }: WrittenPower): Expr =>
  isBelow ? productOf([minusOneExpr, exponent]) : exponent;

/** A power of a power or of a product, which has a law of its own. */
function isUnopened(factor: Expr): boolean {
  const power = factor.k === "pow" && factor.e === minusOneExpr ? factor.b : factor;
  return power.k === "pow" && (power.b.k === "pow" || power.b.k === "mul") && powerLaw(power) !== null;
}

/** Two factors with the same base become one power. */
function sameBaseLaw(product: MulNode): LawHit | null {
  const parts = product.a.map(powerParts);
  const isArithmetic = isConstant(product);
  const mustOpen = product.a.some(isUnopened);
  for (const [i, first] of parts.entries())
    for (const [j, second] of parts.entries()) {
      if (j <= i || !sameExpr(first.base, second.base) || (mustOpen && !isUnopened(product.a[i]!))) continue;
      const areNumbers = isPlainNumber(product.a[i]!) && isPlainNumber(product.a[j]!);
      if (areNumbers && (isArithmetic || first.isBelow === second.isBelow)) continue;
      const exponent = tryExactValue(sumOf([signedExponent(first), signedExponent(second)]));
      if (!exponent) return null;
      const { ruleKey, work } = joinPowers(first, second);
      const withPower = (power: Expr): Expr =>
        productOf(product.a.flatMap((factor, k) => (k === i ? [power] : k === j ? [] : [factor])));
      const name = ruleKey === "cancelCommon" ? "factor" : "base";
      return {
        ruleKey,
        vars: { [name]: toDisplayText(first.base) },
        value: withPower(cleanDisplayTree(powOf(first.base, exponent))),
        ...(work && { work: withPower(work) }),
      };
    }
  return null;
}

function multiplyNumbers({ a }: MulNode): LawHit | null {
  const numbers = a.flatMap((factor) => (factor.k === "num" && isInteger(factor) ? [factor] : []));
  // A leading −1 is only a sign.
  if (numbers.filter((number) => number !== minusOneExpr).length < 2) return null;
  const others = a.filter((factor) => !isInteger(factor));
  const product = exactNum(numbers.reduce((all, { q }) => all * q.n, 1n));
  const [first, ...more] = numbers as readonly Expr[];
  return {
    ruleKey: "multiplyNumbers",
    value: productOf([product, ...others]),
    work: productOf([timesOf(first!, ...more.map(parenIfNegative)), ...others]),
  };
}

/** Beside letters the numbers come first; among numbers alone 2³·2·5 keeps its powers together. */
export function productLaw(product: MulNode): LawHit | null {
  return isConstant(product)
    ? (sameBaseLaw(product) ?? multiplyNumbers(product))
    : (multiplyNumbers(product) ?? sameBaseLaw(product));
}
