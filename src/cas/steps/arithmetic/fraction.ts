import { bigGcd } from "../../numbers/integers.ts";
import {
  type Expr,
  isInteger,
  isNegativeNumber,
  isZero,
  minusOneExpr,
  type PowNode,
  productOf,
} from "../../tree/expr.ts";
import { mapChildren } from "../../tree/traversal.ts";
import { fractionOf } from "../display/markers.ts";

/** A fraction as it stands on the board: 6/8 is not 3/4 yet. */
export interface Fraction {
  readonly n: bigint;
  /** Above 0. */
  readonly d: bigint;
}

export function fractionWith(n: bigint, d: bigint): Fraction {
  return d < 0n ? { n: -n, d: -d } : { n, d };
}

export const greatestFactor = ({ n, d }: Fraction): bigint => bigGcd(n, d);

function wholeNumber(e: Expr): bigint | null {
  return e.k === "num" && isInteger(e) ? e.q.n : null;
}

/** The number that a displayed form stands for: 3, a typed 3/4, or −(3/4). */
export function readRational(e: Expr): Fraction | null {
  if (e.k === "num") return { n: e.q.n, d: e.q.d };
  if (e.k !== "mul" || e.a.length !== 2) return null;
  const [first, second] = e.a as [Expr, Expr];
  const n = wholeNumber(first);
  if (n !== null && second.k === "pow" && second.e === minusOneExpr) {
    const d = wholeNumber(second.b);
    if (d !== null && d > 0n) return { n, d };
  }
  const value = first === minusOneExpr && second.k !== "num" ? readRational(second) : null;
  return value && { n: -value.n, d: value.d };
}

/** What a factor 1/r divides by. */
export function reciprocalOf(e: Expr): Fraction | null {
  return e.k === "pow" && e.e === minusOneExpr ? readRational(e.b) : null;
}

const isPositiveWhole = (e: Expr): boolean => isInteger(e) && !isZero(e) && !isNegativeNumber(e);
const isDivisor = (factor: Expr): factor is PowNode =>
  factor.k === "pow" && factor.e === minusOneExpr && isPositiveWhole(factor.b);

/** Fractions as they were typed: 1/3·3/4 is parsed as one product, which would be shown as 3/(3·4). */
export function joinFractions(e: Expr): Expr {
  const joined = mapChildren(e, joinFractions);
  if (joined.k !== "mul") return joined;
  const factors: Expr[] = [];
  for (const factor of joined.a) {
    const last = factors.at(-1);
    if (isDivisor(factor) && last && last.k !== "mul" && !isDivisor(last))
      factors.splice(-1, 1, fractionOf(last, factor.b));
    else factors.push(factor);
  }
  return factors.length === joined.a.length ? joined : productOf(factors);
}
