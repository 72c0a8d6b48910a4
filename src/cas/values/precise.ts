import { type DecNum, decimalBase } from "../../numeric/index.ts";
import type { Rational } from "../numbers/rational.ts";
import {
  type Expr,
  eExpr,
  FACT_FLOAT,
  FACT_FREE,
  FACT_IMAGINARY,
  FACT_UNDEF,
  type PowNode,
} from "../tree/expr.ts";
import { casSettings } from "../tree/settings.ts";

const DIGITS = 60;
/** Differences below this part of their terms count as zero. */
const ZERO_DIGITS = 45;
const LARGEST_EXPONENT = 1e6;
/** Of a longer angle too few digits are left within its turn. */
const LARGEST_ANGLE = 1e30;

const Precise = decimalBase.clone({ precision: DIGITS });

interface PreciseFunction {
  readonly rule: (x: DecNum) => DecNum;
  /** Beyond it the work or the lost digits grow too much. */
  readonly largest?: number;
  /** Takes or gives an angle, which is in radians here. */
  readonly isAngular?: boolean;
}

const ln = (x: DecNum): DecNum => x.ln();

const functions: ReadonlyMap<string, PreciseFunction> = new Map<string, PreciseFunction>([
  ["ln", { rule: ln }],
  ["abs", { rule: (x) => x.abs() }],
  ["log", { rule: (x) => x.log() }],
  ["sin", { rule: (x) => x.sin(), largest: LARGEST_ANGLE, isAngular: true }],
  ["cos", { rule: (x) => x.cos(), largest: LARGEST_ANGLE, isAngular: true }],
  ["tan", { rule: (x) => x.tan(), largest: LARGEST_ANGLE, isAngular: true }],
  ["asin", { rule: (x) => x.asin(), isAngular: true }],
  ["acos", { rule: (x) => x.acos(), isAngular: true }],
  ["atan", { rule: (x) => x.atan(), isAngular: true }],
  ["sinh", { rule: (x) => x.sinh(), largest: LARGEST_EXPONENT }],
  ["cosh", { rule: (x) => x.cosh(), largest: LARGEST_EXPONENT }],
  ["tanh", { rule: (x) => x.tanh(), largest: LARGEST_EXPONENT }],
  ["asinh", { rule: (x) => x.asinh() }],
  ["acosh", { rule: (x) => x.acosh() }],
  ["atanh", { rule: (x) => x.atanh() }],
]);

/** No value in this arithmetic; it ends the evaluation. */
class NotPrecise extends Error {}

function bounded(x: DecNum, largest = LARGEST_EXPONENT): DecNum {
  if (!x.isFinite() || x.abs().gt(largest)) throw new NotPrecise();
  return x;
}

function evaluatePower({ b, e }: PowNode): DecNum {
  const exponent = evaluate(e);
  if (b === eExpr) return bounded(exponent).exp();
  const base = evaluate(b);
  if (base.isZero() || bounded(exponent).isInteger()) return base.pow(exponent);
  if (!base.isNeg()) return exponent.eq(0.5) ? base.sqrt() : base.ln().times(exponent).exp();
  if (e.k !== "num" || e.q.d % 2n === 0n) throw new NotPrecise();
  const size = base.neg().ln().times(exponent).exp();
  return e.q.n % 2n === 0n ? size : size.neg();
}

function evaluate(x: Expr): DecNum {
  switch (x.k) {
    case "num":
      return new Precise(x.q.n.toString()).div(x.q.d.toString());
    case "flt":
      return bounded(new Precise(x.v), Number.MAX_VALUE);
    case "sym":
      if (x.s === "π") return Precise.acos(-1);
      if (x.s === "e") return Precise.exp(1);
      throw new NotPrecise();
    case "add":
      return x.a.reduce((sum, term) => sum.plus(evaluate(term)), new Precise(0));
    case "mul":
      return x.a.reduce((product, factor) => product.times(evaluate(factor)), new Precise(1));
    case "pow":
      return evaluatePower(x);
    case "fn": {
      if (x.f === "log" && x.a.length === 2) return ln(evaluate(x.a[0]!)).div(ln(evaluate(x.a[1]!)));
      const known = x.a.length === 1 ? functions.get(x.f) : undefined;
      if (known === undefined || (known.isAngular && casSettings.angle !== "RAD")) throw new NotPrecise();
      const argument = evaluate(x.a[0]!);
      return known.rule(known.largest === undefined ? argument : bounded(argument, known.largest));
    }
    default:
      throw new NotPrecise();
  }
}

/** The value of an exact real constant with 60 digits, for what doubles can't decide; null for anything else. */
export function preciseReal(x: Expr): DecNum | null {
  if ((x.facts & (FACT_FREE | FACT_UNDEF | FACT_FLOAT | FACT_IMAGINARY)) !== 0) return null;
  try {
    const value = evaluate(x);
    return value.isFinite() ? value : null;
  } catch {
    // The library refuses arguments beyond its stored digits of π by an error, too.
    return null;
  }
}

function signBeyond(value: DecNum, magnitude: DecNum): -1 | 0 | 1 {
  if (value.abs().lte(magnitude.times(`1e-${ZERO_DIGITS}`))) return 0;
  return value.isNeg() ? -1 : 1;
}

/** The sign of an exact constant whose terms have this magnitude. */
export function preciseSign(x: Expr, magnitude: number): -1 | 0 | 1 | null {
  const value = preciseReal(x);
  return value && signBeyond(value, new Precise(magnitude));
}

/** The sign of an exact constant whose terms no double holds. With so many digits, zero is never certain. */
export function signOfLargeTerms(x: Expr): -1 | 1 | null {
  const value = preciseReal(x);
  if (value === null) return null;
  const terms = (x.k === "add" ? x.a : [x]).map((term) => evaluate(term).abs());
  return signBeyond(value, Precise.max(...terms)) || null;
}

/** Far more than the rounding of a double may leave of a large power. */
const NEARLY_NOTHING = 1e-8;

/** Whether the terms of a sum, none of which a double holds, cancel but for their last digits. */
export function cancelsFarOut(x: Expr): boolean {
  if (x.k !== "add" || (x.facts & (FACT_FREE | FACT_UNDEF | FACT_IMAGINARY)) !== 0) return false;
  try {
    const terms = x.a.map(evaluate);
    const sum = terms.reduce((total, term) => total.plus(term), new Precise(0));
    return sum.abs().lte(Precise.max(...terms.map((term) => term.abs())).times(NEARLY_NOTHING));
  } catch {
    return false;
  }
}

/** Beyond e^±800 no double is left. */
const LARGEST_LOGARITHM = 800;
const NEAR_ONE = 1e-15;

function logarithm({ n, d }: Rational): DecNum {
  const excess = new Precise((n - d).toString()).div(d.toString());
  if (excess.abs().gt(NEAR_ONE)) return new Precise(n.toString()).div(d.toString()).ln();
  // Five terms of the series: the quotient itself would lose the digits in which it differs from 1.
  return [5, 4, 3, 2, 1]
    .reduce((sum, k) => new Precise(1).div(k).minus(sum.times(excess)), new Precise(0))
    .times(excess);
}

/** A positive number to any power with all digits of a double, or null beyond the doubles. */
export function preciseRealPower(base: Rational, exponent: Rational): number | null {
  const power = logarithm(base).times(exponent.n.toString()).div(exponent.d.toString());
  if (power.abs().gt(LARGEST_LOGARITHM)) return null;
  const value = power.exp().toNumber();
  return value > 0 && Number.isFinite(value) ? value : null;
}

/** The largest integer that isn't above an exact constant. */
export function preciseFloor(x: Expr): bigint | null {
  const value = preciseReal(x);
  if (value === null || value.e > ZERO_DIGITS - 5) return null;
  const nearest = value.round();
  // A constant that equals an integer may come out a last digit below it.
  const isWhole = value
    .minus(nearest)
    .abs()
    .lte(`1e-${ZERO_DIGITS - Math.max(0, value.e)}`);
  return BigInt((isWhole ? nearest : value.floor()).toFixed());
}
