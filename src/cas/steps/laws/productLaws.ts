import { toDisplayText } from "../../text/linearText.ts";
import {
  type Expr,
  exactNum,
  isExactOne,
  isInteger,
  isNum,
  type MulNode,
  minusOneExpr,
  oneExpr,
  powOf,
  productOf,
  sumOf,
} from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { isConstant } from "../../tree/traversal.ts";
import { cleanDisplayTree, stripMarkers } from "../display/displayTree.ts";
import { minusOf, parenIfNegative, timesOf } from "../display/markers.ts";
import { tryExactValue } from "../engine.ts";
import { cancelRule } from "./cancelRule.ts";
import type { LawHit } from "./lawHit.ts";
import { isPlainNumber, powerLaw } from "./powerLaws.ts";

/** A factor as it is written: a base with an exponent, above or below the fraction bar. */
interface WrittenPower {
  readonly base: Expr;
  readonly exponent: Expr;
  readonly isBelow: boolean;
}

function powerParts(factor: Expr): WrittenPower {
  if (factor.k !== "pow") return { base: factor, exponent: oneExpr, isBelow: false };
  const { b, e } = factor;
  if (e !== minusOneExpr) return { base: b, exponent: e, isBelow: false };
  return b.k === "pow"
    ? { base: b.b, exponent: b.e, isBelow: true }
    : { base: b, exponent: oneExpr, isBelow: true };
}

interface JoinedPowers {
  readonly ruleKey: string;
  /** The exponent of the one power, written out. */
  readonly exponent: Expr;
  readonly isBelow: boolean;
}

function joinPowers(first: WrittenPower, second: WrittenPower): JoinedPowers {
  const { isBelow } = first;
  if (isBelow === second.isBelow)
    return { ruleKey: "productOfPowers", exponent: sumOf([first.exponent, second.exponent]), isBelow };
  const [above, below] = isBelow ? [second, first] : [first, second];
  const isSame = isExactOne(above.exponent) && isExactOne(below.exponent);
  return {
    ruleKey: isSame ? "cancelCommon" : "quotientOfPowers",
    exponent: minusOf(above.exponent, parenIfNegative(below.exponent)),
    isBelow: false,
  };
}

/** A power of a power or of a product, which has a law of its own. */
function isUnopened(factor: Expr): boolean {
  const power = factor.k === "pow" && factor.e === minusOneExpr ? factor.b : factor;
  return power.k === "pow" && (power.b.k === "pow" || power.b.k === "mul") && powerLaw(power) !== null;
}

/** Pairs of factors with the same base. What cancels as it stands comes first: (x+3)·(x+3)/(x+3). */
function sameBases(product: MulNode): readonly (readonly [number, number])[] {
  const parts = product.a.map(powerParts);
  const isArithmetic = isConstant(product);
  const mustOpen = product.a.some(isUnopened);
  const mayJoin = (i: number, j: number): boolean => {
    const [first, second] = [parts[i]!, parts[j]!];
    if (!sameExpr(first.base, second.base) || (mustOpen && !isUnopened(product.a[i]!))) return false;
    const areNumbers = isPlainNumber(product.a[i]!) && isPlainNumber(product.a[j]!);
    return !areNumbers || (!isArithmetic && first.isBelow !== second.isBelow);
  };
  const pairs = parts.flatMap((_, i) =>
    parts.flatMap((__, j) => (j > i && mayJoin(i, j) ? [[i, j] as const] : [])),
  );
  const cancels = ([i, j]: readonly [number, number]): boolean =>
    joinPowers(parts[i]!, parts[j]!).ruleKey === "cancelCommon";
  return [...pairs.filter(cancels), ...pairs.filter((pair) => !cancels(pair))];
}

/** The engine writes 2^(x+3) as 8·2^x, so that joining 2^x·2^3 would lead away from its answer. */
const isSplitAgain = (base: Expr, exponent: Expr): boolean =>
  isNum(base) && exponent.k === "add" && exponent.a.some(isNum);

/** Two factors with the same base become one power. */
function sameBaseLaw(product: MulNode): LawHit | null {
  for (const [i, j] of sameBases(product)) {
    const [first, second] = [powerParts(product.a[i]!), powerParts(product.a[j]!)];
    const { base } = first;
    const { ruleKey, exponent, isBelow } = joinPowers(first, second);
    const value = tryExactValue(stripMarkers(exponent));
    if (!value) return null;
    if (isSplitAgain(base, value)) continue;
    // The power stands where the factor above the bar stood.
    const [place, gone] = first.isBelow && !isBelow ? [j, i] : [i, j];
    const withPower = (power: Expr): Expr => {
      const factor = isBelow ? powOf(power, minusOneExpr) : power;
      return productOf(product.a.flatMap((old, k) => (k === place ? [factor] : k === gone ? [] : [old])));
    };
    return {
      ...(ruleKey === "cancelCommon" ? cancelRule(base) : { ruleKey, vars: { base: toDisplayText(base) } }),
      value: withPower(cleanDisplayTree(powOf(base, value))),
      ...(ruleKey !== "cancelCommon" && { work: withPower(powOf(base, exponent)) }),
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
