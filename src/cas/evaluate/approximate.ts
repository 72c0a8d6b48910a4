import { floatToRational, writtenRational } from "../numbers/decimals.ts";
import { ratToNumber } from "../numbers/rational.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { power } from "../simplify/power.ts";
import { mul, simplifyProduct } from "../simplify/product.ts";
import { simplifyLogic, simplifyNot, simplifyRelation } from "../simplify/relations.ts";
import { add, simplifySum } from "../simplify/sum.ts";
import {
  callOf,
  type Expr,
  eExpr,
  exactNum,
  flt,
  iExpr,
  isInteger,
  isZero,
  listOf,
  matOf,
  numOf,
  piExpr,
  powOf,
  productOf,
} from "../tree/expr.ts";
import { casSettings, withSettings } from "../tree/settings.ts";
import { children, hasFloat, hasNoValue, isConstant, mapChildren } from "../tree/traversal.ts";
import { evalComplex, evalReal, numericSign } from "../values/evaluate.ts";
import { preciseReal } from "../values/precise.ts";

const NOISE = 1e-13;
const INTEGER_TOLERANCE = 1e-12;

/** Removes the rounding noise around whole numbers. Around zero there may be a small number that is meant. */
function snapFloat(x: number): number {
  if (Math.abs(x) < 1e-300) return 0;
  const whole = Math.round(x);
  return whole !== 0 && Math.abs(x - whole) < INTEGER_TOLERANCE * Math.abs(x) ? whole : x;
}

/** The statistical functions take finite bounds. */
export function clampInfinity(x: number): number {
  return Number.isFinite(x) || Number.isNaN(x) ? x : Math.sign(x) * 1e99;
}

function floatsAsFractions(x: Expr): Expr {
  if (x.k !== "flt") return hasFloat(x) ? mapChildren(x, floatsAsFractions) : x;
  return Number.isFinite(x.v) ? numOf(writtenRational(x.v)) : x;
}

/** The expression with the decimals that its floats are written with as exact numbers. */
export function inFractions(x: Expr): Expr {
  return hasFloat(x) ? autoSimplify(floatsAsFractions(x)) : x;
}

const ANGULAR = new Set("sin cos tan sec csc cot asin acos atan angle".split(" "));
const isAngular = (x: Expr): boolean => x.k === "fn" && ANGULAR.has(x.f);
const hasAngles = (x: Expr): boolean => isAngular(x) || children(x).some(hasAngles);

const CANCELLED = 1e-2;

/** A sum much smaller than its terms has lost some of their digits; so has the sine of an angle close to π. */
function losesDigits(x: Expr): boolean {
  if (x.k === "add" || isAngular(x)) {
    const size = Math.abs(evalReal(x));
    if (children(x).some((part) => size < CANCELLED * Math.abs(evalReal(part)))) return true;
  }
  return children(x).some(losesDigits);
}

/** With as many digits as it takes, where doubles would cancel: ∫x¹²·eˣ is small and its terms are huge. */
function realValue(x: Expr, value: number): number {
  if (!losesDigits(x)) return snapFloat(value);
  const exact = floatsAsFractions(x);
  if (numericSign(exact) === 0) return 0;
  const angle = hasAngles(x) ? casSettings.angle : "RAD";
  const precise = withSettings({ angle }, () => preciseReal(exact));
  return precise === null ? snapFloat(value) : precise.toNumber();
}

/** The float of a constant, or null when doubles can't hold it. */
function constantValue(x: Expr): Expr | null {
  const { re, im } = evalComplex(x);
  if (!Number.isFinite(re) || !Number.isFinite(im)) return null;
  if (Math.abs(im) <= NOISE * Math.abs(re) || im === 0) return flt(realValue(x, re));
  const imaginary = mul(flt(snapFloat(im)), iExpr);
  return Math.abs(re) <= NOISE * Math.abs(im) ? imaginary : add(flt(snapFloat(re)), imaginary);
}

/** 2.47764·10^375 for a constant that no double holds: its other digits would only be rounding. */
function beyondDoubles(x: Expr): Expr | null {
  const value = preciseReal(floatsAsFractions(x));
  const double = value?.toNumber() ?? 0;
  if (value === null || value.isZero() || (double !== 0 && Number.isFinite(double))) return null;
  const mantissa = value.div(`1e${value.e}`).toNumber();
  return productOf([flt(mantissa), powOf(exactNum(10), exactNum(value.e))]);
}

/** The expression with decimals in place of its exact constants. */
export function approximate(x: Expr): Expr {
  switch (x.k) {
    case "num": {
      const value = ratToNumber(x.q);
      // Beyond the doubles the exact number says more than 0 or ∞.
      return Number.isFinite(value) && (value !== 0 || isZero(x)) ? flt(value) : x;
    }
    case "flt":
      return x;
    case "sym":
      return x === piExpr || x === eExpr ? flt(x === piExpr ? Math.PI : Math.E) : x;
    case "list":
      return listOf(x.a.map(approximate));
    case "mat":
      return matOf(x.rows.map((row) => row.map(approximate)));
    case "rel":
      return simplifyRelation(x.op, approximate(x.a), approximate(x.b));
    case "logic":
      return simplifyLogic(x.op, x.a.map(approximate));
    case "not":
      return simplifyNot(approximate(x.a));
  }
  return (
    (isConstant(x) && !hasNoValue(x) ? (constantValue(x) ?? beyondDoubles(x)) : null) ?? approximateParts(x)
  );
}

/** A rounded answer in which numbers beyond the doubles have no more digits than others. */
export function withExponents(x: Expr): Expr {
  return x.k === "num" ? (beyondDoubles(x) ?? x) : mapChildren(x, withExponents);
}

function approximateParts(x: Expr): Expr {
  switch (x.k) {
    case "add":
      return simplifySum(x.a.map(approximate));
    case "mul":
      return simplifyProduct(x.a.map(approximate));
    case "pow":
      return power(approximate(x.b), isInteger(x.e) ? x.e : approximate(x.e));
    case "fn":
      return callOf(x.f, x.a.map(approximate));
    default:
      return x;
  }
}

/** A value that floats already got into becomes all decimal, unless names keep it open. */
export function approximateConstants(x: Expr): Expr {
  if (!hasFloat(x)) return x;
  if (x.k === "list" || x.k === "mat" || x.k === "rel") return mapChildren(x, approximateConstants);
  return isConstant(x) ? approximate(x) : x;
}

/**
 * Works on decimals as on the fractions that they are written for: ∫1/(x²+0.5) has the form of ∫1/(x²+1/2), and
 * the differences of large terms keep their digits.
 */
export function throughFractions(values: readonly Expr[], work: (...values: Expr[]) => Expr): Expr {
  return values.some(hasFloat) ? approximate(work(...values.map(inFractions))) : work(...values);
}

const LARGEST_RELATIVE_ERROR = 1e-6;

function exactValue(v: number): Expr {
  const near = floatToRational(v);
  if (near === null) return flt(v);
  // No fraction with a small denominator is near 0.000000012; its own digits are.
  if (Math.abs(ratToNumber(near) - v) <= LARGEST_RELATIVE_ERROR * Math.abs(v)) return numOf(near);
  return numOf(writtenRational(v));
}

/** The expression with fractions in place of its floats. */
export function toExactForm(x: Expr): Expr {
  const convert = (part: Expr): Expr => (part.k === "flt" ? exactValue(part.v) : mapChildren(part, convert));
  return hasFloat(x) ? autoSimplify(convert(x)) : x;
}
