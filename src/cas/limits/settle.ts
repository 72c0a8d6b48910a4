/*
 * Rewrites an expression from the inside out until its functions of t suit a series search.
 * settleFarOut walks the tree, and the table of rewrites replaces calls such as floor, abs or sinh
 * by forms that hold once t is large enough. The rules ask the search for signs and limits of
 * their arguments, and they hand it parts that keep oscillating through swing. A rule returns null
 * to keep the call, and throws Undecided when it can't choose a form.
 */
import { isIdenticallyZero } from "../matrices/zeroTest.ts";
import { rat } from "../numbers/rational.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { callFunction as call } from "../simplify/functions.ts";
import { power, square, squareRoot } from "../simplify/power.ts";
import { divide, mul, negate } from "../simplify/product.ts";
import { add, subtract } from "../simplify/sum.ts";
import { angleOf } from "../simplify/trigonometry.ts";
import {
  callOf,
  type Expr,
  eExpr,
  exactNum,
  halfExpr,
  isZero,
  minusOneExpr,
  oneExpr,
  piExpr,
  smallInt,
  twoExpr,
  undefExpr,
  zeroExpr,
} from "../tree/expr.ts";
import { freeOf, isConstant, mapChildren } from "../tree/traversal.ts";
import type { GrowthSearch } from "./growthSearch.ts";
import { NotReal, Undecided } from "./undecided.ts";

/** Answers the call in another form, or null when it can stay. */
type Rewrite = (args: readonly Expr[], t: string, search: GrowthSearch) => Expr | null;

const inverse = (u: Expr): Expr => power(u, minusOneExpr);

/** 1 or −1 when the argument grows beyond every bound, else 0. */
function infiniteSign(u: Expr, t: string, search: GrowthSearch): -1 | 0 | 1 {
  const tendency = search.limit(u, t);
  // Unbounded without a fixed sign, as t·sin(t) is, the argument fits neither answer.
  if (tendency.kind === "unbounded") throw new Undecided();
  return tendency.kind === "infinite" ? tendency.sign : 0;
}

function signOf(u: Expr, t: string, search: GrowthSearch): Expr {
  const sign = search.sign(u, t);
  // A sign that never becomes fixed is kept as a swinging quantity instead of a number.
  return sign === null ? search.swing(callOf("sign", [u])) : exactNum(sign);
}

function size(u: Expr, t: string, search: GrowthSearch): Expr {
  if (freeOf(u, t)) return call("abs", u);
  // |a·b| = |a|·|b| lets constant factors keep a plain abs, so that only factors with t need a
  // sign.
  if (u.k === "mul") return mul(...u.a.map((factor) => size(factor, t, search)));
  return mul(u, signOf(u, t, search));
}

/** The largest integer below, where u comes to rest; else u less a part that stays between 0 and 1. */
function floorOf(u: Expr, t: string, search: GrowthSearch): Expr {
  if (freeOf(u, t)) return call("floor", u);
  const tendency = search.limit(u, t);
  // Without a limit to rest on, u − floor(u) goes in as a swinging part, which keeps the growth of
  // u visible.
  if (tendency.kind !== "finite" || search.swings(tendency.value))
    return subtract(u, search.swing(subtract(u, callOf("floor", [u]))));
  const { value } = tendency;
  if (!isConstant(value)) throw new Undecided();
  const whole = call("floor", value);
  // Away from a whole number the floor is constant from some point on: when u tends to 2.5, it is
  // 2.
  if (!isIdenticallyZero(subtract(value, whole))) return whole;
  // At a whole limit the side of approach decides: 2 − 1/t has the floor 1, but 2 + 1/t has 2.
  const side = search.sign(subtract(u, value), t);
  if (side === null) throw new Undecided();
  return side < 0 ? subtract(whole, oneExpr) : whole;
}

function ceilingOf(u: Expr, t: string, search: GrowthSearch): Expr {
  // The ceiling of u is −floor(−u), so the cases of whole limits are handled in one place.
  return negate(floorOf(negate(u), t, search));
}

/** Cuts or rounds towards the side of 0 on which u lies. */
function bySign(u: Expr, t: string, search: GrowthSearch, below: Expr, above: Expr): Expr {
  const sign = search.sign(u, t);
  if (sign === null) throw new Undecided();
  return sign < 0 ? ceilingOf(below, t, search) : floorOf(above, t, search);
}

function roundOf([u, places]: readonly Expr[], t: string, search: GrowthSearch): Expr {
  // The number of places must be a small whole number that is known now, as it fixes the scale.
  const count = places === undefined ? 0 : smallInt(places);
  if (count === null) throw new Undecided();
  const scale = power(exactNum(10), exactNum(count));
  const scaled = mul(u!, scale);
  // Halves go away from 0: 2.5 becomes floor(3) = 3 and −2.5 becomes ceiling(−3) = −3.
  const whole = bySign(scaled, t, search, subtract(scaled, halfExpr), add(scaled, halfExpr));
  return divide(whole, scale);
}

/** Near ±1 the graph is vertical, where only half the angle has a series. */
function arcSine(u: Expr, t: string, search: GrowthSearch): Expr | null {
  const sign = search.sign(u, t);
  // The rule applies only when u tends to its own sign, so to 1 from positive and to −1 from
  // negative values. Elsewhere null keeps the call.
  if (sign === null || !isIdenticallyZero(subtract(search.finiteLimit(u, t), exactNum(sign)))) return null;
  // With s the sign of u, asin(u) = s·(π/2 − 2·asin(√((1 − s·u)/2))). The inner argument tends to
  // 0, where asin does have a series.
  const half = call("asin", squareRoot(divide(subtract(oneExpr, mul(exactNum(sign), u)), twoExpr)));
  return mul(exactNum(sign), subtract(angleOf(rat(1, 2)), mul(twoExpr, half)));
}

/** There the derivatives give shorter coefficients than a quotient of sines and cosines. */
function isBetweenPoles(u: Expr, t: string, search: GrowthSearch): boolean {
  const tendency = search.limit(u, t);
  if (tendency.kind !== "finite" || search.swings(tendency.value)) return false;
  // At a limit of 0 the quotient is preferred, and where the cosine vanishes it is needed because
  // of the pole.
  return !isZero(tendency.value) && !isIdenticallyZero(call("cos", tendency.value));
}

const asLogarithm: Readonly<Record<string, (u: Expr) => Expr>> = {
  asinh: (u) => call("ln", add(u, squareRoot(add(square(u), oneExpr)))),
  acosh: (u) => call("ln", add(u, squareRoot(subtract(square(u), oneExpr)))),
  atanh: (u) => mul(halfExpr, subtract(call("ln", add(oneExpr, u)), call("ln", subtract(oneExpr, u)))),
};

/**
 * For an argument that stays bounded the hyperbolic call remains; only a growing one is split into
 * e^u and e^−u, of which one dominates.
 */
const withExponentials =
  (build: (grows: Expr, shrinks: Expr) => Expr): Rewrite =>
  ([u], t, search) =>
    infiniteSign(u!, t, search) === 0 ? null : build(power(eExpr, u!), power(eExpr, negate(u!)));

/** Stirling's formula; its error is a factor e^(θ/(12u)) with θ between 0 and 1. */
function factorialOf(u: Expr, t: string, search: GrowthSearch): Expr | null {
  if (infiniteSign(u, t, search) !== 1) return null;
  // θ enters as a swinging quantity, so the rest still counts as something that shrinks like 1/u.
  const rest = divide(search.swing(callOf("_stirling", [u])), mul(exactNum(12), u));
  const exponent = add(mul(u, call("ln", u)), negate(u), rest);
  return mul(squareRoot(mul(twoExpr, piExpr, u)), power(eExpr, exponent));
}

function larger([a, b, ...others]: readonly Expr[], sign: 1 | -1, t: string, search: GrowthSearch): Expr {
  // Only two arguments are compared; fewer or more leave the limit undecided.
  if (a === undefined || b === undefined || others.length > 0) throw new Undecided();
  const difference = search.sign(subtract(a, b), t);
  if (difference === null) throw new Undecided();
  // For min the sign is −1 and turns the comparison round. On a tie the first argument serves for
  // both.
  return difference * sign >= 0 ? a : b;
}

/** Whether a condition holds from some point on. */
function holds(condition: Expr, t: string, search: GrowthSearch): boolean {
  switch (condition.k) {
    case "bool":
      return condition.v;
    case "not":
      return !holds(condition.a, t, search);
    case "logic":
      // The parts are tested from left to right and stop at the first that decides, so a later one
      // that can't be told does no harm then.
      return condition.op === "and"
        ? condition.a.every((part) => holds(part, t, search))
        : condition.a.some((part) => holds(part, t, search));
    case "rel": {
      // The difference is settled here because walk hands over conditions untouched.
      const sign = search.sign(search.settle(subtract(condition.a, condition.b), t), t);
      if (sign === null) throw new Undecided();
      return {
        "=": sign === 0,
        "≠": sign !== 0,
        "<": sign < 0,
        ">": sign > 0,
        "≤": sign <= 0,
        "≥": sign >= 0,
      }[condition.op];
    }
    default:
      throw new Undecided();
  }
}

/**
 * Arguments arrive already settled, except for when and piecewise, whose branches are chosen
 * before anything inside them is walked.
 */
const rewrites: ReadonlyMap<string, Rewrite> = new Map<string, Rewrite>([
  [
    "tan",
    ([u], t, search) => (isBetweenPoles(u!, t, search) ? null : divide(call("sin", u!), call("cos", u!))),
  ],
  ["cot", ([u]) => divide(call("cos", u!), call("sin", u!))],
  ["sec", ([u], t, search) => (isBetweenPoles(u!, t, search) ? null : inverse(call("cos", u!)))],
  ["csc", ([u]) => inverse(call("sin", u!))],
  ["log", ([u, base = exactNum(10)]) => divide(call("ln", u!), call("ln", base))],
  ["abs", ([u], t, search) => size(u!, t, search)],
  ["sign", ([u], t, search) => signOf(u!, t, search)],
  ["floor", ([u], t, search) => floorOf(u!, t, search)],
  ["ceiling", ([u], t, search) => ceilingOf(u!, t, search)],
  ["ipart", ([u], t, search) => bySign(u!, t, search, u!, u!)],
  ["fpart", ([u], t, search) => subtract(u!, bySign(u!, t, search, u!, u!))],
  ["round", roundOf],
  ["mod", ([a, b], t, search) => subtract(a!, mul(b!, floorOf(divide(a!, b!), t, search)))],
  ["sinh", withExponentials((grows, shrinks) => mul(halfExpr, subtract(grows, shrinks)))],
  ["cosh", withExponentials((grows, shrinks) => mul(halfExpr, add(grows, shrinks)))],
  ["tanh", withExponentials((grows, shrinks) => divide(subtract(grows, shrinks), add(grows, shrinks)))],
  [
    "atan",
    ([u], t, search) => {
      const sign = infiniteSign(u!, t, search);
      // atan(u) = ±π/2 − atan(1/u) moves the argument from infinity to 0.
      return sign === 0 ? null : subtract(angleOf(rat(sign, 2)), call("atan", inverse(u!)));
    },
  ],
  ["asin", ([u], t, search) => arcSine(u!, t, search)],
  [
    "acos",
    ([u], t, search) => {
      // acos(u) = π/2 − asin(u), so it changes form only where arcSine does.
      const angle = arcSine(u!, t, search);
      return angle && subtract(angleOf(rat(1, 2)), angle);
    },
  ],
  ["asinh", ([u], t, search) => (infiniteSign(u!, t, search) === 0 ? null : asLogarithm.asinh!(u!))],
  ["acosh", ([u]) => asLogarithm.acosh!(u!)],
  ["atanh", ([u]) => asLogarithm.atanh!(u!)],
  ["factorial", ([u], t, search) => factorialOf(u!, t, search)],
  ["max", (args, t, search) => larger(args, 1, t, search)],
  ["min", (args, t, search) => larger(args, -1, t, search)],
  [
    "when",
    ([condition, then, otherwise], t, search) =>
      holds(condition!, t, search) ? then! : (otherwise ?? undefExpr),
  ],
  [
    "piecewise",
    (args, t, search) => {
      // Arguments come as value and condition in turn. The first condition that holds wins, and a
      // last value without a condition is the fallback.
      for (let i = 0; i < args.length; i += 2)
        if (args[i + 1] === undefined || holds(args[i + 1]!, t, search)) return args[i]!;
      throw new Undecided();
    },
  ],
]);

/** b^p as an exponential. Powers of a negative base swing: (−1)^n has the size 1 for every whole n. */
function variablePower(b: Expr, e: Expr, t: string, search: GrowthSearch): Expr {
  const sign = search.sign(b, t);
  if (sign === 0) {
    // 0 to a positive power is 0; for other exponents, or an unknown sign, there is no value to
    // give.
    if (search.sign(e, t) !== 1) throw new Undecided();
    return zeroExpr;
  }
  if (sign !== -1) return power(eExpr, mul(e, call("ln", b)));
  // A negative base needs an exponent that grows without bound; with one that stays bounded, as in
  // (−2)^(1/t), the power isn't taken as real.
  if (infiniteSign(e, t, search) === 0) throw new NotReal();
  // (−2)^t becomes the swinging (−1)^t times e^(t·ln 2), which keeps size and sign apart.
  return mul(search.swing(power(minusOneExpr, e)), power(eExpr, mul(e, call("ln", negate(b)))));
}

/** Every function of t in terms of those that have a series while t grows. */
export function settleFarOut(given: Expr, t: string, search: GrowthSearch): Expr {
  const walk = (e: Expr): Expr => {
    if (freeOf(e, t)) return e;
    // Only the chosen branch is walked, so the others can't make the search fail.
    if (e.k === "fn" && (e.f === "when" || e.f === "piecewise"))
      return walk(rewrites.get(e.f)!(e.a, t, search)!);
    if (e.k === "pow" && e.b !== eExpr && !freeOf(e.e, t))
      return variablePower(walk(e.b), walk(e.e), t, search);
    const rebuilt = autoSimplify(mapChildren(e, walk));
    // The root of a square has become a size, for example.
    if (rebuilt.k !== e.k) return walk(rebuilt);
    // The answer of a rule isn't walked again, so it must already consist of settled forms.
    const other = rebuilt.k === "fn" ? rewrites.get(rebuilt.f)?.(rebuilt.a, t, search) : null;
    return other ?? rebuilt;
  };
  return walk(given);
}
