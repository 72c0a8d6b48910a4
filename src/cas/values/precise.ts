import {
  DecNum,
  eInUse,
  noteDouble,
  type PreciseFunction,
  piInUse,
  withDigits,
} from "../../numeric/index.ts";
import type { Rational } from "../numbers/rational.ts";
import {
  type Expr,
  eExpr,
  FACT_FLOAT,
  FACT_FREE,
  FACT_IMAGINARY,
  FACT_UNDEF,
  type FnNode,
  minusOneExpr,
  type PowNode,
} from "../tree/expr.ts";
import { casSettings } from "../tree/settings.ts";
import { UNITS_PER_HALF_TURN } from "./angles.ts";
import { realPower } from "./complex.ts";
import { chosenBranch, isConditional } from "./evaluate.ts";

const DIGITS = 60;
/** Differences below this part of their terms count as zero. */
const ZERO_DIGITS = 45;
/** A larger exponent of a constant isn't worth the work. */
const LARGEST_EXPONENT = 1e6;
/** Of a longer angle too few digits are left within its turn. */
const LARGEST_ANGLE = 1e30;

/** The unknown of an equation and the number that it stands for. */
interface Unknown {
  readonly name: string;
  readonly value: DecNum;
}

const NO_VALUE = new DecNum(Number.NaN);

/** No value in this arithmetic; it ends the evaluation. */
class NotPrecise extends Error {}

interface FunctionRule {
  readonly rule: (...args: DecNum[]) => DecNum;
  /** Beyond it a constant takes too much work, or loses too many digits. */
  readonly largest?: number;
  /** Of a constant next to a jump the last digit would decide. */
  readonly jumps?: true;
}

function toRadians(angle: DecNum): DecNum {
  if (casSettings.angle === "RAD") return angle;
  const halfTurn = UNITS_PER_HALF_TURN[casSettings.angle];
  return angle
    .mod(2 * halfTurn)
    .times(piInUse())
    .div(halfTurn);
}

function fromRadians(angle: DecNum): DecNum {
  if (casSettings.angle === "RAD") return angle;
  return angle.times(UNITS_PER_HALF_TURN[casSettings.angle]).div(piInUse());
}

const ofAngle = (rule: (radians: DecNum) => DecNum): FunctionRule => ({
  rule: (angle) => rule(toRadians(angle)),
  largest: LARGEST_ANGLE,
});
const reciprocal = (x: DecNum): DecNum => new DecNum(1).div(x);
const remainder = (x: DecNum, y: DecNum, round: (quotient: DecNum) => DecNum): DecNum =>
  y.isZero() ? x : x.minus(y.times(round(x.div(y))));

/** To so many decimals; halves go up. */
function roundTo(x: DecNum, places = new DecNum(0)): DecNum {
  const unit = new DecNum(10).pow(places.trunc());
  return x.times(unit).plus(0.5).floor().div(unit);
}

const functions: ReadonlyMap<string, FunctionRule> = new Map<string, FunctionRule>([
  ["ln", { rule: (x) => x.ln() }],
  ["abs", { rule: (x) => x.abs() }],
  ["log", { rule: (x, base?: DecNum) => (base ? x.ln().div(base.ln()) : x.log()) }],
  ["sin", ofAngle((x) => x.sin())],
  ["cos", ofAngle((x) => x.cos())],
  ["tan", ofAngle((x) => x.tan())],
  ["sec", ofAngle((x) => reciprocal(x.cos()))],
  ["csc", ofAngle((x) => reciprocal(x.sin()))],
  ["cot", ofAngle((x) => x.cos().div(x.sin()))],
  ["asin", { rule: (x) => fromRadians(x.asin()) }],
  ["acos", { rule: (x) => fromRadians(x.acos()) }],
  ["atan", { rule: (x) => fromRadians(x.atan()) }],
  ["sinh", { rule: (x) => x.sinh(), largest: LARGEST_EXPONENT }],
  ["cosh", { rule: (x) => x.cosh(), largest: LARGEST_EXPONENT }],
  ["tanh", { rule: (x) => x.tanh(), largest: LARGEST_EXPONENT }],
  ["asinh", { rule: (x) => x.asinh() }],
  ["acosh", { rule: (x) => x.acosh() }],
  ["atanh", { rule: (x) => x.atanh() }],
  ["max", { rule: (...all) => DecNum.max(...all) }],
  ["min", { rule: (...all) => DecNum.min(...all) }],
  ["sign", { rule: (x) => new DecNum(x.isZero() ? 0 : x.s), jumps: true }],
  ["floor", { rule: (x) => x.floor(), jumps: true }],
  ["ceiling", { rule: (x) => x.ceil(), jumps: true }],
  ["ipart", { rule: (x) => x.trunc(), jumps: true }],
  ["fpart", { rule: (x) => x.minus(x.trunc()), jumps: true }],
  ["round", { rule: roundTo, jumps: true }],
  ["mod", { rule: (x, y) => remainder(x, y, (quotient) => quotient.floor()), jumps: true }],
  ["remain", { rule: (x, y) => remainder(x, y, (quotient) => quotient.trunc()), jumps: true }],
]);

function bounded(x: DecNum, unknown: Unknown | null, largest = LARGEST_EXPONENT): DecNum {
  if (unknown === null && !x.abs().lte(largest)) throw new NotPrecise();
  return x;
}

function evaluatePower({ b, e }: PowNode, unknown: Unknown | null): DecNum {
  const exponent = evaluate(e, unknown);
  if (b === eExpr) return bounded(exponent, unknown).exp();
  const base = evaluate(b, unknown);
  if (base.isZero() || bounded(exponent, unknown).isInteger()) return base.pow(exponent);
  if (!base.isNeg()) return exponent.eq(0.5) ? base.sqrt() : base.ln().times(exponent).exp();
  return base.neg().ln().times(exponent).exp().times(signOfRoot(e, exponent));
}

/** The sign of a negative number's power with a broken exponent; NaN where that isn't real. */
function signOfRoot(e: Expr, exponent: DecNum): number {
  if (e.k !== "num" || casSettings.complex !== "real") return realPower(-1, exponent.toNumber());
  return e.q.d % 2n === 0n ? Number.NaN : e.q.n % 2n === 0n ? 1 : -1;
}

function evaluateCall(call: FnNode, unknown: Unknown | null): DecNum {
  if (isConditional(call) && unknown !== null) {
    const branch = chosenBranch(call, new Map([[unknown.name, unknown.value.toNumber()]]));
    return branch === undefined ? NO_VALUE : evaluate(branch, unknown);
  }
  const known = functions.get(call.f);
  if (known === undefined || (known.jumps && unknown === null)) throw new NotPrecise();
  const args = call.a.map((argument) => evaluate(argument, unknown));
  if (known.largest !== undefined) bounded(args[0]!, unknown, known.largest);
  return known.rule(...args);
}

/** 2·3⁻¹ would be one digit off 2/3, and an equation for 0 would have no root. */
function timesFactor(product: DecNum, factor: Expr, unknown: Unknown | null): DecNum {
  const isDivisor = factor.k === "pow" && factor.e === minusOneExpr;
  return isDivisor ? product.div(evaluate(factor.b, unknown)) : product.times(evaluate(factor, unknown));
}

/** At a pole there is no value, though the number 1/(1/0) would be 0. */
const notInfinite = (x: DecNum): DecNum => (x.isFinite() ? x : NO_VALUE);

function evaluate(x: Expr, unknown: Unknown | null): DecNum {
  switch (x.k) {
    case "num":
      return new DecNum(x.q.n.toString()).div(x.q.d.toString());
    case "flt":
      if (!Number.isFinite(x.v)) throw new NotPrecise();
      return new DecNum(x.v);
    case "sym":
      if (x.s === unknown?.name) return unknown.value;
      if (x.s === "π") return piInUse();
      if (x.s === "e") return eInUse();
      throw new NotPrecise();
    case "add":
      return x.a.reduce((sum, term) => sum.plus(evaluate(term, unknown)), new DecNum(0));
    case "mul":
      return notInfinite(
        x.a.reduce((product, factor) => timesFactor(product, factor, unknown), new DecNum(1)),
      );
    case "pow":
      return notInfinite(evaluatePower(x, unknown));
    case "fn":
      return notInfinite(evaluateCall(x, unknown));
    default:
      throw new NotPrecise();
  }
}

/** An expression with one unknown, for any number of digits. Of what only doubles know it notes that. */
export const compilePrecise =
  (x: Expr, name: string): PreciseFunction =>
  (value) => {
    try {
      return evaluate(x, { name, value });
    } catch (failure) {
      if (failure instanceof NotPrecise) noteDouble();
      throw failure;
    }
  };

/** The value of an exact real constant with 60 digits, for what doubles can't decide; null for anything else. */
export function preciseReal(x: Expr): DecNum | null {
  if ((x.facts & (FACT_FREE | FACT_UNDEF | FACT_FLOAT | FACT_IMAGINARY)) !== 0) return null;
  try {
    const value = withDigits(DIGITS, () => evaluate(x, null));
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
  return value && signBeyond(value, new DecNum(magnitude));
}

/** The sign of an exact constant whose terms no double holds. With so many digits, zero is never certain. */
export function signOfLargeTerms(x: Expr): -1 | 1 | null {
  const value = preciseReal(x);
  if (value === null) return null;
  const terms = (x.k === "add" ? x.a : [x]).map((term) => evaluate(term, null).abs());
  return signBeyond(value, DecNum.max(...terms)) || null;
}

/** Far more than the rounding of a double may leave of a large power. */
const NEARLY_NOTHING = 1e-8;

/** Whether the terms of a sum, none of which a double holds, cancel but for their last digits. */
export function cancelsFarOut(x: Expr): boolean {
  if (x.k !== "add" || (x.facts & (FACT_FREE | FACT_UNDEF | FACT_IMAGINARY)) !== 0) return false;
  try {
    const terms = x.a.map((term) => evaluate(term, null));
    const sum = terms.reduce((total, term) => total.plus(term), new DecNum(0));
    return sum.abs().lte(DecNum.max(...terms.map((term) => term.abs())).times(NEARLY_NOTHING));
  } catch {
    return false;
  }
}

/** Beyond e^±800 no double is left. */
const LARGEST_LOGARITHM = 800;
const NEAR_ONE = 1e-15;

function logarithm({ n, d }: Rational): DecNum {
  const excess = new DecNum((n - d).toString()).div(d.toString());
  if (excess.abs().gt(NEAR_ONE)) return new DecNum(n.toString()).div(d.toString()).ln();
  // Five terms of the series: the quotient itself would lose the digits in which it differs from 1.
  return [5, 4, 3, 2, 1]
    .reduce((sum, k) => new DecNum(1).div(k).minus(sum.times(excess)), new DecNum(0))
    .times(excess);
}

/** A positive number to any power with all digits of a double, or null beyond the doubles. */
export function preciseRealPower(base: Rational, exponent: Rational): number | null {
  return withDigits(DIGITS, () => {
    const power = logarithm(base).times(exponent.n.toString()).div(exponent.d.toString());
    if (power.abs().gt(LARGEST_LOGARITHM)) return null;
    const value = power.exp().toNumber();
    return value > 0 && Number.isFinite(value) ? value : null;
  });
}

/** The largest integer that isn't above an exact constant. */
export function preciseFloor(x: Expr): bigint | null {
  const value = preciseReal(x);
  if (value === null || value.e > ZERO_DIGITS - 5) return null;
  const nearest = value.round();
  // A constant that equals an integer may come out a last digit below it.
  const distance = withDigits(DIGITS, () => value.minus(nearest).abs());
  const isWhole = distance.lte(`1e-${ZERO_DIGITS - Math.max(0, value.e)}`);
  return BigInt((isWhole ? nearest : value.floor()).toFixed());
}
