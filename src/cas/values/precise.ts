import { type DecNum, decimalBase } from "../../numeric/index.ts";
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
const LARGEST_ARGUMENT = 1e6;

const Precise = decimalBase.clone({ precision: DIGITS });

type PreciseFunction = (x: DecNum) => DecNum;

const functions: ReadonlyMap<string, PreciseFunction> = new Map<string, PreciseFunction>([
  ["ln", (x) => x.ln()],
  ["abs", (x) => x.abs()],
  ["sin", (x) => x.sin()],
  ["cos", (x) => x.cos()],
  ["tan", (x) => x.tan()],
  ["asin", (x) => x.asin()],
  ["acos", (x) => x.acos()],
  ["atan", (x) => x.atan()],
  ["sinh", (x) => x.sinh()],
  ["cosh", (x) => x.cosh()],
  ["tanh", (x) => x.tanh()],
]);

/** No value in this arithmetic; it ends the evaluation. */
class NotPrecise extends Error {}

function bounded(x: DecNum): DecNum {
  if (!x.isFinite() || x.abs().gt(LARGEST_ARGUMENT)) throw new NotPrecise();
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
      const rule = casSettings.angle === "RAD" && x.a.length === 1 ? functions.get(x.f) : undefined;
      if (rule) return rule(bounded(evaluate(x.a[0]!)));
      throw new NotPrecise();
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

/** The sign of an exact constant whose terms have this magnitude. */
export function preciseSign(x: Expr, magnitude: number): -1 | 0 | 1 | null {
  const value = preciseReal(x);
  if (value === null) return null;
  if (value.abs().lte(new Precise(magnitude).times(`1e-${ZERO_DIGITS}`))) return 0;
  return value.isNeg() ? -1 : 1;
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
