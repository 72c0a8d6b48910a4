/*
 * Solves f = t by moving one operation after another from the left side to the right.
 * Isolation.run simplifies both sides, picks the undo method for the outermost operation, and that
 * method calls run again on the inner part with each possible right side. Periodic functions
 * answer with families that contain a fresh integer, which later steps may cut down to the members
 * within reach. An empty list means that there is no solution, null that the question stays open.
 * The depth grows with each step and is shared with solveZero, which is called when x occurs in
 * several parts.
 */
import { nearFraction } from "../../calculus/snapToExact.ts";
import { type Rational, rat, ratInv, ratIsInt, ratSign } from "../../numbers/rational.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power } from "../../simplify/power.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import { angleOf } from "../../simplify/trigonometry.ts";
import {
  type Expr,
  eExpr,
  exactNum,
  type FnNode,
  iExpr,
  isFlt,
  isZero,
  minusOneExpr,
  numOf,
  oneExpr,
  type PowNode,
  piExpr,
  twoExpr,
  zeroExpr,
} from "../../tree/expr.ts";
import { containsSymbol, freeOf, hasImaginary } from "../../tree/traversal.ts";
import { evalReal } from "../../values/evaluate.ts";
import { provenSign } from "../../values/range.ts";
import { forEach, type SolveOptions } from "../answer.ts";
import { membersBetween } from "../families.ts";
import { freshInteger, integersIn } from "../parameters.ts";
import { solveZero } from "../solveZero.ts";
import { kthRoots } from "./polynomialRoots.ts";

/**
 * Beyond this depth the answer is null rather than an empty list, since stopping proves nothing
 * about the roots.
 */
const DEEPEST = 12;
const NEVER_ZERO = new Set(["factorial", "gamma"]);
export const HALF_TURN = (): Expr => angleOf(rat(1));
export const FULL_TURN = (): Expr => angleOf(rat(2));
export const QUARTER_TURN = (): Expr => angleOf(rat(1, 2));

type Roots = readonly Expr[] | null;

/** The values that the argument of an undone operation may have; none where the operation never gives t. */
type Inverse = (t: Expr, options: SolveOptions) => readonly Expr[];

/** The sign of t − bound, when t is a real constant or certain by its form. */
const compare = (t: Expr, bound: Expr): -1 | 0 | 1 | null =>
  hasImaginary(t) ? null : provenSign(subtract(t, bound));

/**
 * Also the tolerance with which undoNegativeBase reads a double as a fraction.
 */
const FLOAT_NOISE = 1e-12;

/** A root in doubles may come out as 1.0000000000000002 where the sine of an angle was meant. */
function withoutNoise(t: Expr): Expr {
  if (!isFlt(t) || Math.abs(Math.abs(t.v) - 1) > FLOAT_NOISE) return t;
  return exactNum(Math.sign(t.v));
}

const isBeyondOne = (t: Expr): boolean => compare(t, oneExpr) === 1 || compare(t, minusOneExpr) === -1;
const isOneOrMinusOne = (t: Expr): boolean => compare(t, oneExpr) === 0 || compare(t, minusOneExpr) === 0;

/** t and a turn of its own: t + n·period. */
const withTurns = (t: Expr, turns: Expr): Expr => add(mul(turns), t);

/**
 * In sin(π·cos(x)) = 0 only three of the values πn are within reach of the cosine, and in cos(atan(x)) = 1/2 only two
 * of the angles within reach of the arc tangent: they are taken one by one.
 */
const forMembers =
  (least: () => Expr, most: () => Expr, inverse: Inverse): Inverse =>
  (t, options) => {
    // Only real solving cuts a family down. When membersBetween gives no list, the family goes
    // through the inverse as a whole.
    const isFamily = !options.complex && integersIn(t).length > 0;
    const members = isFamily ? membersBetween(t, [evalReal(least()), evalReal(most())]) : null;
    return members === null ? inverse(t, options) : members.flatMap((member) => inverse(member, options));
  };

const forSines = (inverse: Inverse): Inverse =>
  forMembers(
    () => minusOneExpr,
    () => oneExpr,
    inverse,
  );

const anglesOfSine = forSines((given, options) => {
  const t = withoutNoise(given);
  if (!options.complex && isBeyondOne(t)) return [];
  // Each call takes an integer of its own, so that the turns of nested functions stay independent.
  const n = freshInteger();
  // The families πn·2 and π + πn·2 are together just the multiples of a half turn.
  if (isZero(t)) return [mul(HALF_TURN(), n)];
  const angle = callFunction("asin", t);
  const turns = mul(FULL_TURN(), n);
  // At 1 and −1 both angles of the sine coincide up to a full turn, and a second family would
  // repeat the first. Otherwise there are two: for 1/2 they start at π/6 and 5π/6.
  if (isOneOrMinusOne(t)) return [withTurns(angle, turns)];
  return [withTurns(angle, turns), withTurns(subtract(HALF_TURN(), angle), turns)];
});

const anglesOfCosine = forSines((given, options) => {
  const t = withoutNoise(given);
  if (!options.complex && isBeyondOne(t)) return [];
  const n = freshInteger();
  // The cosine is zero at a quarter turn and each half turn from there, which one family covers.
  if (isZero(t)) return [withTurns(QUARTER_TURN(), mul(HALF_TURN(), n))];
  const angle = callFunction("acos", t);
  const turns = mul(FULL_TURN(), n);
  // For 1 the angle is 0, and for −1 the angles π and −π are a full turn apart, so one family is
  // enough.
  if (isOneOrMinusOne(t)) return [withTurns(angle, turns)];
  return [withTurns(negate(angle), turns), withTurns(angle, turns)];
});

/**
 * The tangent takes every real value once per half turn, hence no range test and a single family.
 */
const anglesOfTangent: Inverse = (t) => [
  withTurns(callFunction("atan", t), mul(HALF_TURN(), freshInteger())),
];

/** The inverse value where t lies strictly between −bound and bound, or on them when they are reached. */
const within = (bound: () => Expr, isReached: boolean, inverse: (t: Expr) => Expr): Inverse =>
  forMembers(
    () => negate(bound()),
    bound,
    (t, options) => {
      const above = compare(t, bound());
      const below = compare(t, negate(bound()));
      // Only a proven comparison rules t out; with letters in t the candidate stays. The end
      // itself counts when it is reached: asin(x) = π/2 gives 1, but atan(x) = π/2 gives nothing.
      const isOutside = above === 1 || below === -1 || (!isReached && (above === 0 || below === 0));
      return isOutside && !options.complex ? [] : [inverse(t)];
    },
  );

const byCall =
  (name: string): ((t: Expr) => Expr) =>
  (t) =>
    callFunction(name, t);

/**
 * Undoes functions of one argument. The reciprocal functions go through 1/t, so t = 0 is treated
 * apart: csc and sec never reach it, and cot is zero where the cosine is.
 */
const inverses = new Map<string, Inverse>([
  ["ln", (t) => [power(eExpr, t)]],
  ["abs", (t) => (compare(t, zeroExpr) === -1 ? [] : isZero(t) ? [zeroExpr] : [negate(t), t])],
  ["sin", anglesOfSine],
  ["cos", anglesOfCosine],
  ["tan", anglesOfTangent],
  ["csc", (t, options) => (isZero(t) ? [] : anglesOfSine(power(t, minusOneExpr), options))],
  ["sec", (t, options) => (isZero(t) ? [] : anglesOfCosine(power(t, minusOneExpr), options))],
  [
    "cot",
    (t, options) =>
      isZero(t) ? anglesOfCosine(t, options) : anglesOfTangent(power(t, minusOneExpr), options),
  ],
  ["asin", within(QUARTER_TURN, true, byCall("sin"))],
  ["atan", within(QUARTER_TURN, false, byCall("tan"))],
  [
    "acos",
    forMembers(
      () => zeroExpr,
      HALF_TURN,
      (t, options) =>
        !options.complex && (compare(t, zeroExpr) === -1 || compare(t, HALF_TURN()) === 1)
          ? []
          : [callFunction("cos", t)],
    ),
  ],
  ["sinh", (t) => [callFunction("asinh", t)]],
  ["asinh", (t) => [callFunction("sinh", t)]],
  ["tanh", within(() => oneExpr, false, byCall("atanh"))],
  ["atanh", (t) => [callFunction("tanh", t)]],
  [
    "cosh",
    (t) => {
      if (compare(t, oneExpr) === -1) return [];
      const u = callFunction("acosh", t);
      // cosh is even, so both signs belong to the answer, except at t = 1, where they fall
      // together in 0.
      return isZero(u) ? [zeroExpr] : [negate(u), u];
    },
  ],
  ["acosh", (t) => (compare(t, zeroExpr) === -1 ? [] : [callFunction("cosh", t)])],
]);

function inversesOfPower(t: Expr, exponent: Rational, options: SolveOptions): readonly Expr[] {
  // A power with a positive exponent is zero only for the base 0, and one with a negative exponent
  // never is. This has to come before 1/t is formed below.
  if (isZero(t)) return ratSign(exponent) > 0 ? [zeroExpr] : [];
  if (ratSign(exponent) < 0)
    return inversesOfPower(power(t, minusOneExpr), rat(-exponent.n, exponent.d), options);
  if (ratIsInt(exponent)) return kthRoots(t, Number(exponent.n), options);
  const value = power(t, numOf(ratInv(exponent)));
  if (options.complex) return [value];
  const isNegative = compare(t, zeroExpr) === -1;
  // An even denominator means an even root, which over the reals gives no negative value: b^(3/2)
  // = 8 has only b = 4.
  if (exponent.d % 2n === 0n) return isNegative ? [] : [value];
  // An even numerator hides the sign of the base: b^(2/3) = 4 holds for 8 and −8.
  if (exponent.n % 2n === 0n) return isNegative ? [] : [negate(value), value];
  // With numerator and denominator odd, the sign passes through. It is taken out before the power
  // is formed: b^(3/5) = −8 becomes −(8^(5/3)), which is −32.
  return [isNegative ? negate(power(negate(t), numOf(ratInv(exponent)))) : value];
}

/**
 * Carries the unknown and the options through the recursion; neither changes, so all progress lies
 * in the arguments of run.
 */
class Isolation {
  private readonly x: string;
  private readonly options: SolveOptions;

  constructor(x: string, options: SolveOptions) {
    this.x = x;
    this.options = options;
  }

  run(given: Expr, right: Expr, depth: number): Roots {
    if (depth > DEEPEST) return null;
    // Simplifying at each step matters, as the kind of node decides what is undone next, and x may
    // cancel altogether, in which case there is nothing to isolate.
    const f = autoSimplify(given);
    const t = autoSimplify(right);
    if (f.k === "sym") return f.s === this.x ? [t] : null;
    if (freeOf(f, this.x)) return null;
    switch (f.k) {
      case "add":
      case "mul":
        return this.undoParts(f, t, depth);
      case "pow":
        return this.undoPower(f, t, depth);
      case "fn":
        return this.undoCall(f, t, depth);
      default:
        return null;
    }
  }

  private undoParts(f: Expr & { k: "add" | "mul" }, t: Expr, depth: number): Roots {
    // With x in one part only, the others move to the right: x + 3 = 5 becomes x = 5 − 3.
    const [part, ...more] = f.a.filter((each) => containsSymbol(each, this.x));
    const others = f.a.filter((each) => each !== part);
    if (more.length === 0) {
      const rest = f.k === "add" ? subtract(t, simplifySum(others)) : divide(t, mul(...others));
      return this.run(part!, rest, depth + 1);
    }
    // For t = 0 the difference f − t would be f again, and solveZero would get the problem back
    // unchanged.
    if (isZero(t)) return null;
    const roots = solveZero(subtract(f, t), this.x, this.options, depth + 1);
    return roots === "all" ? null : roots;
  }

  private undoPower({ b, e }: PowNode, t: Expr, depth: number): Roots {
    if (freeOf(e, this.x)) {
      if (e.k !== "num") return null;
      return forEach(inversesOfPower(t, e.q, this.options), (value) => this.run(b, value, depth + 1));
    }
    if (containsSymbol(b, this.x)) return null;
    // 0^u = t has no solution unless t is 0, and then no single exponent stands out, so the answer
    // stays open.
    if (isZero(b)) return isZero(t) ? null : [];
    if (!this.options.complex && compare(b, zeroExpr) === -1) return this.undoNegativeBase(b, e, t, depth);
    const sign = compare(t, zeroExpr);
    if (sign === 0 || (sign === -1 && !this.options.complex)) return [];
    const exponent = b === eExpr ? callFunction("ln", t) : callFunction("log", t, b);
    if (!this.options.complex) return this.run(e, exponent, depth + 1);
    // Among complex numbers b^u repeats whenever u grows by 2πi/ln(b), so the exponent gets a
    // family.
    const turns = divide(mul(twoExpr, piExpr, iExpr, freshInteger()), callFunction("ln", b));
    return this.run(e, add(exponent, turns), depth + 1);
  }

  /** (−2)^u is real only for fractions u with an odd denominator, whose numerator tells the sign. */
  private undoNegativeBase(b: Expr, e: Expr, t: Expr, depth: number): Roots {
    const sign = compare(t, zeroExpr);
    // All powers of −1 are 1 or −1.
    if (sign === null || compare(b, minusOneExpr) === 0) return null;
    if (sign === 0) return [];
    // The size of the exponent comes from positive numbers: for (−2)^u = −8 it is the logarithm of
    // 8 to base 2, which is 3. Being odd, 3 fits the negative sign; for (−2)^u = 8 the same 3
    // doesn't, and there is no root.
    const exponent = callFunction("log", sign === 1 ? t : negate(t), negate(b));
    const u = exponent.k === "flt" ? nearFraction(exponent.v, FLOAT_NOISE) : exponent;
    const isReal = u?.k === "num" && u.q.d % 2n === 1n && (u.q.n % 2n === 0n) === (sign === 1);
    return isReal ? this.run(e, exponent, depth + 1) : [];
  }

  private undoCall(f: FnNode, t: Expr, depth: number): Roots {
    const [argument, base] = f.a;
    // log is handled before the table because it may have a second argument, and x may be in
    // either. Without a base it counts as base 10.
    if (f.f === "log") {
      if (base && containsSymbol(base, this.x)) return this.undoLogarithmBase(argument!, base, t, depth);
      return this.run(argument!, power(base ?? exactNum(10), t), depth + 1);
    }
    if (NEVER_ZERO.has(f.f) && isZero(t)) return [];
    // |x| = 1 is a circle among the complex numbers.
    if (this.options.complex && f.f === "abs") return null;
    // A function with several arguments, or one that isn't in the table, can't be undone, and null
    // leaves it to other methods.
    const inverse = f.a.length === 1 ? inverses.get(f.f) : undefined;
    return inverse
      ? forEach(inverse(t, this.options), (value) => this.run(argument!, value, depth + 1))
      : null;
  }

  /** log(8, x) = 3 asks for the base: x³ = 8. */
  private undoLogarithmBase(argument: Expr, base: Expr, t: Expr, depth: number): Roots {
    // t = 0 has to stop here because the exponent below is 1/t. Otherwise log(8, x) = 3 gives x =
    // 8^(1/3), which is 2.
    if (containsSymbol(argument, this.x) || isZero(t)) return null;
    return this.run(base, power(argument, power(t, minusOneExpr)), depth + 1);
  }
}

/** Solves f = t by undoing the outermost operation of f until x stands alone; null when one can't be undone. */
export function isolate(f: Expr, t: Expr, x: string, options: SolveOptions, depth: number): Roots {
  return new Isolation(x, options).run(f, t, depth);
}
