import { ratIsInt, ratSign, ratToNumber } from "../numbers/rational.ts";
import {
  type Expr,
  eExpr,
  FACT_CALL,
  FACT_FLOAT,
  FACT_FREE,
  FACT_UNDEF,
  type FnNode,
  isExactOne,
  type RelNode,
} from "../tree/expr.ts";
import { casSettings } from "../tree/settings.ts";
import { hasNoValue } from "../tree/traversal.ts";
import {
  type Complex,
  complexAdd,
  complexMultiply,
  complexNaN,
  complexPow,
  real,
  realPower,
} from "./complex.ts";
import { evalFunction, realFunction } from "./functions.ts";
import { preciseReal, preciseSign, signOfLargeTerms } from "./precise.ts";

export type Variables = ReadonlyMap<string, number>;

const NO_VARIABLES: Variables = new Map();
const CONSTANTS: ReadonlyMap<string, number> = new Map([
  ["π", Math.PI],
  ["e", Math.E],
  ["∞", Number.POSITIVE_INFINITY],
]);

/** The branch that a conditional value takes under these variables, or undefined. */
export function chosenBranch(x: FnNode, vars: Variables): Expr | undefined {
  if (x.f === "when") {
    const truth = x.a[0] ? evalTruth(x.a[0], vars) : null;
    return truth === true ? x.a[1] : truth === false ? x.a[2] : x.a[3];
  }
  for (let i = 0; i < x.a.length; i += 2) {
    const condition = x.a[i + 1];
    if (condition === undefined) return x.a[i];
    const truth = evalTruth(condition, vars);
    if (truth === null) return undefined;
    if (truth) return x.a[i];
  }
  return undefined;
}

export const isConditional = (x: FnNode): boolean => x.f === "when" || x.f === "piecewise";

/**
 * The value in complex doubles. A constant may be put together from numbers that no double holds, as the
 * logarithm of 1000! is; then its value comes from longer numbers.
 */
export function evalComplex(x: Expr, vars: Variables = NO_VARIABLES): Complex {
  const z = complexValue(x, vars);
  if (Number.isFinite(z.re)) return z;
  const value = preciseReal(x);
  return value === null ? z : real(value.toNumber());
}

function complexValue(x: Expr, vars: Variables): Complex {
  switch (x.k) {
    case "num":
      return real(ratToNumber(x.q));
    case "flt":
      return real(x.v);
    case "sym": {
      if (x.s === "i") return { re: 0, im: 1 };
      const value = CONSTANTS.get(x.s) ?? vars.get(x.s);
      return value === undefined ? complexNaN : real(value);
    }
    case "add":
      return x.a.reduce((sum, term) => complexAdd(sum, complexValue(term, vars)), real(0));
    case "mul":
      return x.a.reduce((product, factor) => complexMultiply(product, complexValue(factor, vars)), real(1));
    case "pow":
      return complexPow(complexValue(x.b, vars), complexValue(x.e, vars));
    case "fn": {
      if (!isConditional(x))
        return evalFunction(
          x.f,
          x.a.map((arg) => complexValue(arg, vars)),
        );
      const branch = chosenBranch(x, vars);
      return branch === undefined ? complexNaN : complexValue(branch, vars);
    }
    default:
      return complexNaN;
  }
}

/** The value when every part on the way is real; NaN asks for the complex evaluation. */
function realOnly(x: Expr, vars: Variables): number {
  switch (x.k) {
    case "num":
      return ratToNumber(x.q);
    case "flt":
      return x.v;
    case "sym":
      return CONSTANTS.get(x.s) ?? vars.get(x.s) ?? Number.NaN;
    case "add": {
      let sum = 0;
      for (const term of x.a) sum += realOnly(term, vars);
      return sum;
    }
    case "mul": {
      let product = 1;
      for (const factor of x.a) product *= realOnly(factor, vars);
      return product;
    }
    case "pow":
      if (x.b === eExpr) return Math.exp(realOnly(x.e, vars));
      return realPower(realOnly(x.b, vars), realOnly(x.e, vars));
    case "fn": {
      if (isConditional(x)) {
        const branch = chosenBranch(x, vars);
        return branch === undefined ? Number.NaN : realOnly(branch, vars);
      }
      const rule = realFunction(x.f);
      return rule ? rule(x.a.map((arg) => realOnly(arg, vars))) : Number.NaN;
    }
    default:
      return Number.NaN;
  }
}

/**
 * The size of the numbers that a value was put together from: rounding errors lie near 10⁻¹⁶ of it.
 * So a difference of large numbers may pass for zero where a small number by itself may not.
 */
const FLATTENING = new Set(["ln", "log", "atan", "asinh", "acosh", "tanh"]);

function magnitude(x: Expr, vars: Variables): number {
  switch (x.k) {
    case "add":
      return x.a.reduce((sum, term) => sum + magnitude(term, vars), 0);
    case "mul":
      return x.a.reduce((product, factor) => product * magnitude(factor, vars), 1);
    case "pow": {
      const value = size(x, vars);
      const exponent = realOnly(x.e, vars);
      const noise = magnitude(x.b, vars);
      if (Number.isInteger(exponent) && exponent > 0) return Math.max(value, noise ** exponent);
      const base = size(x.b, vars);
      // The root of a cancelled difference keeps only the root of the precision.
      if (exponent > 0 && exponent < 1 && base < 1e-13 * noise) return noise ** exponent * 1e8;
      return base === 0 ? value : value * Math.max(1, noise / base, magnitude(x.e, vars));
    }
    case "fn": {
      const value = size(x, vars);
      // These flatten large arguments: only the relative error of the argument counts.
      if (FLATTENING.has(x.f)) return Math.max(value, magnitude(x.a[0]!, vars) / size(x.a[0]!, vars) || 0);
      return x.a.reduce((largest, arg) => Math.max(largest, magnitude(arg, vars)), value);
    }
    default:
      return size(x, vars);
  }
}

function size(x: Expr, vars: Variables): number {
  const value = realValue(x, vars);
  if (!Number.isNaN(value)) return Math.abs(value);
  const z = evalComplex(x, vars);
  return Math.hypot(z.re, z.im);
}

function realValue(x: Expr, vars: Variables): number {
  const constant = (x.facts & (FACT_FREE | FACT_UNDEF)) === 0;
  if (!constant || (casSettings.angle !== "RAD" && (x.facts & FACT_CALL) !== 0)) return realOnly(x, vars);
  if (casSettings.complex !== "real") {
    x.cachedPrincipal ??= realOnly(x, NO_VARIABLES);
    return x.cachedPrincipal;
  }
  x.cachedReal ??= realOnly(x, NO_VARIABLES);
  return x.cachedReal;
}

/** The real value of a tree, or NaN when it is not real or has none. */
export function evalReal(x: Expr, vars: Variables = NO_VARIABLES): number {
  const value = realValue(x, vars);
  if (Number.isFinite(value)) return value;
  const z = evalComplex(x, vars);
  if (Number.isNaN(z.re)) return Number.NaN;
  if (!Number.isFinite(z.re)) return Math.abs(z.im) < 1e-12 ? z.re : Number.NaN;
  if (Math.abs(z.im) <= 1e-10 * Math.abs(z.re)) return z.re;
  return Math.abs(z.im) <= 1e-12 * magnitude(x, vars) ? z.re : Number.NaN;
}

const SIGN_TOLERANCE = 1e-14;

/** The decided sign, or null. Exact numbers are tested exactly, other values against their rounding noise. */
export function numericSign(x: Expr, vars: Variables = NO_VARIABLES): -1 | 0 | 1 | null {
  if (x.k === "num") return ratSign(x.q);
  // Each root before a truth value would ask all those behind it.
  if (hasNoValue(x)) return null;
  if (x.k === "mul") return signOfProduct(x.a, vars);
  if (x.k === "pow" && x.e.k === "num") {
    const base = numericSign(x.b, vars);
    // The power of a small number may vanish among the doubles.
    if (base === 1) return 1;
    if (base === -1 && ratIsInt(x.e.q)) return x.e.q.n % 2n === 0n ? 1 : -1;
  }
  const value = evalReal(x, vars);
  if (Number.isNaN(value)) {
    // The difference of two numbers beyond the doubles has a sign all the same.
    return Number.isNaN(evalComplex(x, vars).re) ? signOfLargeTerms(x) : null;
  }
  if (x.k !== "flt" && Number.isFinite(value)) {
    const noise = magnitude(x, vars);
    if (noise === Number.POSITIVE_INFINITY) return signOfLargeTerms(x);
    if (Math.abs(value) <= SIGN_TOLERANCE * noise) return signWithinNoise(x, value, noise);
  }
  return value > 0 ? 1 : value < 0 ? -1 : 0;
}

/** Smaller doubles have lost digits, or all of themselves. */
const SMALLEST_NOISE = 1e-290;

/**
 * Noise counts as zero, but nobody knows the sign of sin(10^80), whose double has lost the angle, or that of
 * erf(e^(−1000)), whose double is 0.
 */
function signWithinNoise(x: Expr, value: number, noise: number): -1 | 0 | 1 | null {
  const sign = preciseSign(x, noise);
  if (sign !== null) return sign;
  const isExact = (x.facts & (FACT_FREE | FACT_FLOAT)) === 0;
  return isExact && (Math.abs(value) > SIGN_TOLERANCE || noise < SMALLEST_NOISE) ? null : 0;
}

/** Factor by factor, because the product of small doubles may come out as zero. */
function signOfProduct(factors: readonly Expr[], vars: Variables): -1 | 0 | 1 | null {
  let sign = 1;
  for (const factor of factors) {
    const next = numericSign(factor, vars);
    if (next === null) return signOfValue(factors, vars);
    sign *= next;
  }
  return sign < 0 ? -1 : sign > 0 ? 1 : 0;
}

/** Factors that are not real may still have a real product. */
function signOfValue(factors: readonly Expr[], vars: Variables): -1 | 0 | 1 | null {
  const z = factors.reduce((product, factor) => complexMultiply(product, evalComplex(factor, vars)), real(1));
  if (Number.isNaN(z.re) || Math.abs(z.im) > 1e-10 * Math.abs(z.re)) return null;
  return z.re > 0 ? 1 : z.re < 0 ? -1 : 0;
}

const EQUALITY_TOLERANCE = 1e-12;

function relationTruth(x: RelNode, vars: Variables): boolean | null {
  const left = evalReal(x.a, vars);
  const right = evalReal(x.b, vars);
  if (Number.isNaN(left) || Number.isNaN(right)) return null;
  switch (x.op) {
    case "=":
      return isEqual(x, left, right, vars);
    case "≠":
      return !isEqual(x, left, right, vars);
    case "<":
      return left < right;
    case ">":
      return left > right;
    case "≤":
      return left <= right;
    case "≥":
      return left >= right;
  }
}

function isEqual(x: RelNode, left: number, right: number, vars: Variables): boolean {
  if (left === right) return true;
  const noise = Math.max(magnitude(x.a, vars), magnitude(x.b, vars));
  return Math.abs(left - right) <= EQUALITY_TOLERANCE * noise;
}

/** The truth of a condition under these variables, null when it can't be decided. */
export function evalTruth(x: Expr, vars: Variables = NO_VARIABLES): boolean | null {
  switch (x.k) {
    case "bool":
      return x.v;
    case "not": {
      const truth = evalTruth(x.a, vars);
      return truth === null ? null : !truth;
    }
    case "logic": {
      // One false decides "and", one true decides "or".
      const deciding = x.op === "or";
      let undecided = false;
      for (const operand of x.a) {
        const truth = evalTruth(operand, vars);
        if (truth === deciding) return deciding;
        if (truth === null) undecided = true;
      }
      return undecided ? null : !deciding;
    }
    case "rel":
      return relationTruth(x, vars);
    default:
      return null;
  }
}

type Compiled = (t: number) => number;

function compileNode(x: Expr, name: string, vars: Variables): Compiled {
  switch (x.k) {
    case "num":
    case "flt": {
      const value = x.k === "num" ? ratToNumber(x.q) : x.v;
      return () => value;
    }
    case "sym": {
      if (x.s === name) return (t) => t;
      const value = realOnly(x, vars);
      return () => value;
    }
    case "add": {
      const terms = x.a.map((term) => compileNode(term, name, vars));
      const [first, second] = terms as [Compiled, Compiled];
      if (terms.length === 2) return (t) => first(t) + second(t);
      return (t) => {
        let sum = 0;
        for (const term of terms) sum += term(t);
        return sum;
      };
    }
    case "mul": {
      const factors = x.a.map((factor) => compileNode(factor, name, vars));
      const [first, second] = factors as [Compiled, Compiled];
      if (factors.length === 2) return (t) => first(t) * second(t);
      return (t) => {
        let product = 1;
        for (const factor of factors) product *= factor(t);
        return product;
      };
    }
    case "pow":
      return compilePower(x.b, x.e, name, vars);
    case "fn": {
      if (isConditional(x))
        return (t) => realOnly(x, vars.get(name) === t ? vars : new Map(vars).set(name, t));
      const rule = realFunction(x.f);
      if (!rule) return () => Number.NaN;
      const args = x.a.map((arg) => compileNode(arg, name, vars));
      const [first] = args as [Compiled];
      return args.length === 1 ? (t) => rule([first(t)]) : (t) => rule(args.map((arg) => arg(t)));
    }
    default:
      return () => Number.NaN;
  }
}

function compilePower(b: Expr, e: Expr, name: string, vars: Variables): Compiled {
  const base = compileNode(b, name, vars);
  if (b === eExpr) {
    const exponent = compileNode(e, name, vars);
    return (t) => Math.exp(exponent(t));
  }
  if (e.k === "num" && e.q.smallD === 1) {
    const power = e.q.smallN;
    if (power === 2) return (t) => base(t) ** 2;
    return isExactOne(e) ? base : (t) => base(t) ** power;
  }
  const exponent = compileNode(e, name, vars);
  return (t) => realPower(base(t), exponent(t));
}

/** A function of one number for plotting and root finding; the other variables keep the values of the base map. */
export function compileReal(x: Expr, name: string, base: Variables = NO_VARIABLES): (t: number) => number {
  const vars = new Map(base);
  const compiled = compileNode(x, name, vars);
  return (t) => {
    vars.set(name, t);
    const value = compiled(t);
    return Number.isNaN(value) ? evalReal(x, vars) : value;
  };
}
