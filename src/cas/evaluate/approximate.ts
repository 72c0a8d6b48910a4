import { floatToRational, parseDecimal } from "../numbers/decimals.ts";
import { ratNeg, ratToNumber } from "../numbers/rational.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { power } from "../simplify/power.ts";
import { mul, simplifyProduct } from "../simplify/product.ts";
import { simplifyLogic, simplifyNot, simplifyRelation } from "../simplify/relations.ts";
import { add, simplifySum } from "../simplify/sum.ts";
import {
  callOf,
  type Expr,
  eExpr,
  flt,
  iExpr,
  isInteger,
  isZero,
  listOf,
  matOf,
  numOf,
  piExpr,
} from "../tree/expr.ts";
import { hasFloat, isConstant, mapChildren } from "../tree/traversal.ts";
import { evalComplex } from "../values/evaluate.ts";

const IMAGINARY_NOISE = 1e-13;
const INTEGER_TOLERANCE = 1e-12;

/** Removes the rounding noise around whole numbers. */
export function snapFloat(x: number): number {
  if (Math.abs(x) < 1e-300) return 0;
  const whole = Math.round(x);
  return Math.abs(x - whole) < INTEGER_TOLERANCE * Math.max(1, Math.abs(x)) ? whole : x;
}

/** The statistical functions take finite bounds. */
export function clampInfinity(x: number): number {
  return Number.isFinite(x) || Number.isNaN(x) ? x : Math.sign(x) * 1e99;
}

/** The float of a constant, or null when doubles can't hold it. */
function constantValue(x: Expr): Expr | null {
  const { re, im } = evalComplex(x);
  if (!Number.isFinite(re) || !Number.isFinite(im)) return null;
  const real = flt(snapFloat(re));
  if (Math.abs(im) <= IMAGINARY_NOISE * Math.max(1, Math.abs(re))) return real;
  return add(real, mul(flt(snapFloat(im)), iExpr));
}

/** The expression with decimals in place of its exact constants. */
export function approximate(x: Expr): Expr {
  switch (x.k) {
    case "num": {
      const value = ratToNumber(x.q);
      // Beyond the doubles the exact number says more than 0 or ∞.
      return Number.isFinite(value) && (value !== 0 || isZero(x)) ? flt(value) : x;
    }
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
  return (isConstant(x) ? constantValue(x) : null) ?? approximateParts(x);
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

const LARGEST_RELATIVE_ERROR = 1e-6;

function exactValue(v: number): Expr {
  const near = floatToRational(v);
  if (near === null) return flt(v);
  // No fraction with a small denominator is near 0.000000012; its own digits are.
  if (Math.abs(ratToNumber(near) - v) <= LARGEST_RELATIVE_ERROR * Math.abs(v)) return numOf(near);
  const digits = parseDecimal(String(Math.abs(v)));
  return numOf(v < 0 ? ratNeg(digits) : digits);
}

/** The expression with fractions in place of its floats. */
export function toExactForm(x: Expr): Expr {
  const convert = (part: Expr): Expr => (part.k === "flt" ? exactValue(part.v) : mapChildren(part, convert));
  return hasFloat(x) ? autoSimplify(convert(x)) : x;
}
