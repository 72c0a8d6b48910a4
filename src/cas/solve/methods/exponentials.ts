/*
 * Rewrites equations with x in exponents until a simpler solver can take them. Hyperbolic
 * functions become powers of e, powers of a common base become powers of one fresh unknown, and
 * two products of powers are compared by their logarithms. A last method handles x in both base
 * and exponent by collecting candidate equations. Each method returns null when the equation
 * doesn't have its shape, and passes depth + 1 when it hands a new equation to solveZero.
 */
import { expandExpr, termsOf } from "../../factor/expand.ts";
import { cancelCommonFactor } from "../../factor/rationalExpressions.ts";
import { type Rational, ratAbs, ratDiv, ratGcd, ratSign } from "../../numbers/rational.ts";
import { smallestBase } from "../../numbers/smallestBase.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { callFunction } from "../../simplify/functions.ts";
import { isKnownPositive } from "../../simplify/known.ts";
import { power } from "../../simplify/power.ts";
import { divide, mul, negate, simplifyProduct } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import {
  type Expr,
  eExpr,
  exactNum,
  halfExpr,
  isZero,
  numOf,
  oneExpr,
  type PowNode,
  powOf,
  zeroExpr,
} from "../../tree/expr.ts";
import { freshSymbol } from "../../tree/freshSymbol.ts";
import { sameExpr } from "../../tree/identity.ts";
import { baseExp } from "../../tree/order.ts";
import { containsSymbol, freeOf, isConstant, mapChildren } from "../../tree/traversal.ts";
import { numericSign } from "../../values/evaluate.ts";
import { forEach, joinAnswers } from "../answer.ts";
import { kernelsOf, replaceKernels } from "../kernels.ts";
import type { SolveMethod } from "../solveCascade.ts";
import { solveZero } from "../solveZero.ts";
import { isolate } from "./isolate.ts";
import { snapRoot } from "./snapRoot.ts";

/**
 * x may stand in the exponent only, so x^x doesn't count.
 */
const isExponential = (e: Expr, x: string): e is PowNode =>
  e.k === "pow" && freeOf(e.b, x) && containsSymbol(e.e, x);

/**
 * The arguments are e^u and e^(−u), in this order; swapping them would turn the sign of sinh and
 * tanh.
 */
const HYPERBOLIC = new Map<string, (up: Expr, down: Expr) => Expr>([
  ["sinh", (up, down) => mul(halfExpr, subtract(up, down))],
  ["cosh", (up, down) => mul(halfExpr, add(up, down))],
  ["tanh", (up, down) => divide(subtract(up, down), add(up, down))],
]);

/** A hyperbolic function written by powers of e; null for any other. */
export function hyperbolicByPowers(name: string, u: Expr): Expr | null {
  return HYPERBOLIC.get(name)?.(power(eExpr, u), power(eExpr, negate(u))) ?? null;
}

const isHyperbolic = (e: Expr): boolean => e.k === "fn" && HYPERBOLIC.has(e.f);

/** Hyperbolic functions with x written by e^x. */
export function withoutHyperbolics(e: Expr, x: string): Expr {
  const walk = (part: Expr): Expr => {
    // Parts without x are left alone, so a constant such as sinh(2) keeps its form.
    if (freeOf(part, x)) return part;
    const rebuilt = mapChildren(part, walk);
    return (rebuilt.k === "fn" ? hyperbolicByPowers(rebuilt.f, rebuilt.a[0]!) : null) ?? rebuilt;
  };
  return autoSimplify(walk(e));
}

/** Several hyperbolic functions have e^x in common. */
export const hyperbolicAsExponential: SolveMethod = ({ e, x, kernels, options, depth }) => {
  // A single kernel needs no common unknown, so it is left to other methods.
  if (kernels.length < 2 || !kernels.some(isHyperbolic)) return null;
  return solveZero(withoutHyperbolics(e, x), x, options, depth + 1);
};

/** 4^x and 8^x as powers of 2, so that they can be told by one unknown. */
function withSmallestBases(e: Expr, x: string): Expr {
  const walk = (part: Expr): Expr => {
    if (!isExponential(part, x) || part.b.k !== "num" || ratSign(part.b.q) <= 0)
      return mapChildren(part, walk);
    // 8 comes apart as base 2 and exponent 3, so 8^x turns into 2^(3·x). Exponent 1 means that the
    // base can't be made smaller.
    const [base, exponent] = smallestBase(part.b.q);
    return exponent === 1 ? part : powOf(numOf(base), expandExpr(mul(exactNum(exponent), part.e)));
  };
  return autoSimplify(walk(e));
}

/** The terms of an exponent without x and those with it. */
function splitExponent(e: Expr, x: string): [constant: Expr, rest: Expr] {
  const terms = termsOf(expandExpr(e));
  return [
    simplifySum(terms.filter((term) => freeOf(term, x))),
    simplifySum(terms.filter((term) => !freeOf(term, x))),
  ];
}

/** Powers of one base whose exponents are multiples of each other become powers of one unknown. */
export const commonExponentialBase: SolveMethod = ({ e, x, kernels, options, depth }) => {
  if (kernels.length < 2 || !kernels.every((kernel) => isExponential(kernel, x))) return null;
  const equation = withSmallestBases(e, x);
  // The kernels are collected again, because the change of bases has replaced those that were
  // passed in.
  const powers = kernelsOf(equation, x) as readonly PowNode[];
  const first = powers[0];
  if (first === undefined || !powers.every((each) => isExponential(each, x) && sameExpr(each.b, first.b)))
    return null;
  const parts = powers.map((each) => splitExponent(each.e, x));
  // The first exponent's part with x is the measure for all others; each has to be a number times
  // it, or one unknown can't express them.
  const unit = parts[0]![1];
  const slopes: Rational[] = [];
  for (const [, rest] of parts) {
    const slope = cancelCommonFactor(divide(rest, unit));
    if (slope.k !== "num") return null;
    slopes.push(slope.q);
  }
  // The step is the largest one that makes every power whole. For 2^(2·x) and 2^(3·x) the unit is
  // 2·x, the slopes are 1 and 3/2 and the step is 1/2, so y is 2^x and the powers are y² and y³.
  // Absolute values let e^x and e^(−x) share y, as y and 1/y.
  const step = slopes.map(ratAbs).reduce(ratGcd);
  const y = freshSymbol("y");
  const replaced = replaceKernels(equation, x, powers, (kernel) => {
    const place = powers.findIndex((each) => sameExpr(each, kernel));
    // The constant part of the exponent goes into a factor: 2^(3·x + 1) with y = 2^x is 2·y³.
    return mul(power(first.b, parts[place]![0]), power(y, numOf(ratDiv(slopes[place]!, step))));
  });
  if (replaced === null) return null;
  const values = solveZero(replaced, y.s, options, depth + 1);
  if (values === null || values === "all") return values;
  const kernel = power(first.b, mul(numOf(step), unit));
  // Each value of y is led back to x. Over the reals, isolate yields no root for a value that is
  // zero or negative when the base is positive.
  return forEach(values, (value) => isolate(kernel, value, x, options, depth));
};

/** A term c·b₁^g₁·b₂^g₂… as its coefficient and the logarithm of the rest, or null. */
function logarithmOfTerm(term: Expr, x: string): [coefficient: Expr, logarithm: Expr] | null {
  // 3·2^x·5^(x + 1) gives the coefficient 3 and the logarithm x·ln(2) + (x + 1)·ln(5). Bases must
  // be positive for the sum of logarithms to hold.
  const constant: Expr[] = [];
  const logs: Expr[] = [];
  for (const factor of term.k === "mul" ? term.a : [term]) {
    if (freeOf(factor, x)) constant.push(factor);
    else if (isExponential(factor, x) && isPositive(factor.b))
      logs.push(mul(factor.e, callFunction("ln", factor.b)));
    else return null;
  }
  return [simplifyProduct(constant), simplifySum(logs)];
}

const isPositive = (b: Expr): boolean => isKnownPositive(b) || (isConstant(b) && numericSign(b) === 1);

/** Two products of powers that add up to zero have equal logarithms. */
export const twoExponentials: SolveMethod = ({ e, x, kernels, options, depth }) => {
  if (options.complex || e.k !== "add" || e.a.length !== 2 || kernels.length < 2) return null;
  const first = logarithmOfTerm(e.a[0]!, x);
  const second = logarithmOfTerm(e.a[1]!, x);
  if (first === null || second === null) return null;
  // c₁·p + c₂·q = 0 means p/q = −c₂/c₁. Both products of powers are positive, so a ratio that is
  // zero or negative leaves no solution, and the empty list says so for certain.
  const ratio = negate(divide(second[0], first[0]));
  const sign = isConstant(ratio) ? numericSign(ratio) : null;
  if (sign !== null && sign <= 0) return [];
  const difference = expandExpr(subtract(subtract(first[1], second[1]), callFunction("ln", ratio)));
  const linear = coeffList(difference, x, 1);
  // An exponent that isn't linear in x, or a slope that vanishes, goes to solveZero, since the
  // division below needs a slope other than 0. For 3·2^x − 5^x the ratio is 1/3 and x is
  // ln(1/3)/(ln(2) − ln(5)), about 1.2.
  if (linear?.length !== 2 || numericSign(linear[1]!) === 0)
    return solveZero(difference, x, options, depth + 1);
  return [snapRoot(e, x, divide(negate(linear[0]!), linear[1]!))];
};

/**
 * A term coefficient·b^g. The functions that build it keep x out of the coefficient.
 */
interface PowerTerm {
  readonly coefficient: Expr;
  readonly b: Expr;
  readonly g: Expr;
}

/** c·b^g with x in base and exponent, or null. */
function asPower(term: Expr, x: string): PowerTerm | null {
  const factors = term.k === "mul" ? term.a : [term];
  const [power, ...others] = factors.filter((factor) => !freeOf(factor, x));
  // Exactly one factor may contain x, and it must have x in base and exponent alike.
  if (power?.k !== "pow" || others.length > 0 || freeOf(power.b, x) || freeOf(power.e, x)) return null;
  const coefficient = simplifyProduct(factors.filter((factor) => factor !== power));
  return { coefficient, b: power.b, g: power.e };
}

/** What stands beside c·f^g as a power of f as well: a number as f⁰, and a multiple of f as f¹. */
function besidePower(rest: Expr, f: Expr, x: string): PowerTerm | null {
  if (freeOf(rest, x)) return { coefficient: rest, b: f, g: zeroExpr };
  const factors = rest.k === "mul" ? rest.a : [rest];
  const power = factors.find((factor) => sameExpr(baseExp(factor)[0], f));
  const others = simplifyProduct(factors.filter((factor) => factor !== power));
  if (power !== undefined && freeOf(others, x)) return { coefficient: others, b: f, g: baseExp(power)[1] };
  // Dividing by f finds multiples that show no common factor yet: 2·x + 2 beside (x + 1)^x has the
  // coefficient 2.
  const coefficient = cancelCommonFactor(divide(rest, f));
  return freeOf(coefficient, x) ? { coefficient, b: f, g: oneExpr } : null;
}

/**
 * f^g = 1 holds where g is 0, where f is 1, and where f is −1 if g is even there; f^g = f^h where f is 0, too. The
 * candidates are checked later.
 */
export const powerOfItself: SolveMethod = ({ e, x, options, depth }) => {
  const term = e.k === "add" ? e.a.find((each) => asPower(each, x) !== null) : undefined;
  if (options.complex || term === undefined) return null;
  const first = asPower(term, x)!;
  const second = besidePower(subtract(e, term), first.b, x);
  // Only opposite coefficients reduce the equation to f^g = f^h; 2·x^x − x² fails here.
  if (second === null || !isZero(add(first.coefficient, second.coefficient))) return null;
  const f = first.b;
  const exponent = subtract(first.g, second.g);
  // x^x − x² yields the candidates 0, 2, 1 and −1. The last doesn't solve it, as (−1)^(−1) is −1
  // while (−1)² is 1, so these roots may not be used unchecked.
  return joinAnswers(
    [f, exponent, subtract(f, oneExpr), add(f, oneExpr)].map((each) =>
      solveZero(each, x, options, depth + 1),
    ),
  );
};
