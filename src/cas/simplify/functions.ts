/*
 * Simplifies calls of built-in functions on arguments that are simplified already.
 * simplifyFunction lets undef win, maps over lists, evaluates in doubles where a float meets only
 * numbers, and otherwise looks up a rule by name; a null from the rule, or no rule at all, leaves
 * the call as it stands. Several rules come back to simplifyFunction with a changed argument, so
 * each of them has to make progress or the recursion won't end.
 */
import { writtenRational } from "../numbers/decimals.ts";
import { holdsAssumption } from "../tree/assumedSymbol.ts";
import { casFail } from "../tree/errors.ts";
import {
  callOf,
  type Expr,
  eExpr,
  exactNum,
  flt,
  halfExpr,
  iExpr,
  isFlt,
  isNumberNode,
  isZero,
  listOf,
  minusOneExpr,
  numOf,
  oneExpr,
  undefExpr,
  zeroExpr,
} from "../tree/expr.ts";
import { isConstant } from "../tree/traversal.ts";
import { type Complex, real } from "../values/complex.ts";
import { evalComplex, numericSign } from "../values/evaluate.ts";
import { functionsWhere } from "../values/functionTable.ts";
import { preciseReal } from "../values/precise.ts";
import { provenSign } from "../values/range.ts";
import { absRule } from "./absoluteValue.ts";
import { complexInverse } from "./complexInverses.ts";
import { angleRule, conjRule, imagRule, realRule } from "./complexParts.ts";
import { piecewiseRule, whenRule } from "./conditional.ts";
import { countingRule, extremeRule, factorialRule, gcdRule, remainderRule } from "./integerFunctions.ts";
import { isKnownPositive } from "./known.ts";
import { lnRule, logRule } from "./logarithms.ts";
import { looksNegative, numValue } from "./numbers.ts";
import { simplifyPower } from "./power.ts";
import { mul, negate } from "./product.ts";
import { roundingRule } from "./rounding.ts";
import { add } from "./sum.ts";
import { inverseTrigRule, reciprocalTrigRule, trigRule } from "./trigonometry.ts";

/** These take a whole list as their argument, so they are never mapped over one. */
export const listFunctions: ReadonlySet<string> = new Set([
  "max",
  "min",
  "gcd",
  "lcm",
  "sorta",
  "sortd",
  "_index",
]);

/** Evaluated in doubles as soon as all arguments are numbers and one is a float. */
export const numericFunctions = functionsWhere(({ real }) => real !== undefined);

/**
 * Null says that nothing could be simplified; simplifyFunction then builds the plain call.
 */
type Rule = (args: readonly Expr[]) => Expr | null;

/** A rule of one argument; the call stays when it is missing. */
const unary =
  (rule: (x: Expr) => Expr | null): Rule =>
  (args) =>
    args[0] ? rule(args[0]) : null;

function signRule(x: Expr): Expr | null {
  // The value of a constant decides first; form and assumptions are consulted only when it gives
  // no sign.
  const sign = isConstant(x) ? numericSign(x) : null;
  if (sign !== null) return exactNum(sign);
  if (isKnownPositive(x)) return oneExpr;
  const proven = holdsAssumption(x) ? provenSign(x) : null;
  if (proven !== null) return exactNum(proven);
  // A leading minus moves outside, so sign(−3·x) becomes −sign(3·x). This ends only because the
  // negated argument no longer looks negative.
  return looksNegative(x) ? negate(simplifyFunction("sign", [negate(x)])) : null;
}

/**
 * For functions with f(0) = 0 and f(−x) = −f(x). The positive argument goes through
 * simplifyFunction again, so it meets the whole rule for that name, not just this one.
 */
const oddRule = (name: string): Rule =>
  unary((x) => {
    if (isZero(x)) return zeroExpr;
    return looksNegative(x) ? negate(simplifyFunction(name, [negate(x)])) : null;
  });

function rootOf(x: Expr, order: Expr): Expr {
  // The root of order n is the power 1/n, so root(8, 3) becomes 8^(1/3) and all further work is
  // left to simplifyPower.
  return simplifyPower(x, simplifyPower(order, minusOneExpr));
}

/**
 * The map is built while the module loads and reads imported rules such as realRule at that
 * moment. complexParts.ts imports this module in turn, so those rules have to remain function
 * declarations, which exist before either module body runs; a const could still be unset,
 * depending on which module is loaded first. Note that xroot takes the order as its first argument
 * and root as its second.
 */
const rules: ReadonlyMap<string, Rule> = new Map<string, Rule>([
  ["when", whenRule],
  ["piecewise", piecewiseRule],
  ["sqrt", unary((x) => simplifyPower(x, halfExpr))],
  ["exp", unary((x) => simplifyPower(eExpr, x))],
  ["root", ([x, order]) => (x ? rootOf(x, order ?? exactNum(2)) : null)],
  ["xroot", ([order, x]) => (order && x ? rootOf(x, order) : null)],
  ["tenpow", unary((x) => simplifyPower(exactNum(10), x))],
  ["sin", unary((x) => trigRule("sin", x))],
  ["cos", unary((x) => trigRule("cos", x))],
  ["tan", unary((x) => trigRule("tan", x))],
  ["sec", unary((x) => reciprocalTrigRule("sec", x))],
  ["csc", unary((x) => reciprocalTrigRule("csc", x))],
  ["cot", unary((x) => reciprocalTrigRule("cot", x))],
  ["asin", unary((x) => inverseTrigRule("asin", x))],
  ["acos", unary((x) => inverseTrigRule("acos", x))],
  ["atan", unary((x) => complexInverse("atan", x) ?? inverseTrigRule("atan", x))],
  ["sinh", oddRule("sinh")],
  ["tanh", oddRule("tanh")],
  ["asinh", (args) => complexInverse("asinh", args[0]!) ?? oddRule("asinh")(args)],
  ["atanh", (args) => complexInverse("atanh", args[0]!) ?? oddRule("atanh")(args)],
  [
    "cosh",
    unary((x) => (isZero(x) ? oneExpr : looksNegative(x) ? simplifyFunction("cosh", [negate(x)]) : null)),
  ],
  ["acosh", unary((x) => (x === oneExpr ? zeroExpr : complexInverse("acosh", x)))],
  ["ln", unary(lnRule)],
  ["log", (args) => (args[0] ? logRule(args[0], args[1] ?? exactNum(10)) : null)],
  ["abs", unary(absRule)],
  ["sign", unary(signRule)],
  ["floor", (args) => roundingRule("floor", args)],
  ["ceiling", (args) => roundingRule("ceiling", args)],
  ["ipart", (args) => roundingRule("ipart", args)],
  ["fpart", (args) => roundingRule("fpart", args)],
  ["round", (args) => roundingRule("round", args)],
  ["factorial", unary(factorialRule)],
  ["ncr", (args) => countingRule("ncr", args)],
  ["npr", (args) => countingRule("npr", args)],
  ["gcd", (args) => gcdRule("gcd", args)],
  ["lcm", (args) => gcdRule("lcm", args)],
  ["mod", (args) => remainderRule("mod", args)],
  ["remain", (args) => remainderRule("remain", args)],
  ["real", unary(realRule)],
  ["imag", unary(imagRule)],
  ["conj", unary(conjRule)],
  ["angle", unary(angleRule)],
  ["max", (args) => extremeRule("max", args)],
  ["min", (args) => extremeRule("min", args)],
]);

/**
 * Decides only which message a NaN result fails with.
 */
const REAL_DOMAIN = new Set(["ln", "log", "asin", "acos"]);
/** Finite everywhere, so an infinite double only means that the value is too large for one. */
const OVERFLOWING = new Set(["factorial", "sinh", "cosh", "ncr", "npr"]);
const IMAGINARY_NOISE = 1e-14;

const asExact = (x: Expr): Expr => (x.k === "flt" && Number.isFinite(x.v) ? numOf(writtenRational(x.v)) : x);

/** The logarithm of 10^400 to the base 0.5 is no large number, though the argument is. */
function finiteValue(name: string, args: readonly Expr[]): Complex {
  const value = evalComplex(callOf(name, args));
  // The second attempt is made only if an exact argument is present, since that is what may be too
  // large for a double.
  if (Number.isFinite(value.re) || !args.some((arg) => arg.k === "num")) return value;
  // Floats join as the fractions they are written as. For 10^400 to the base 0.5 this gives about
  // −1328.8; if even the precise result doesn't fit a double, the first value stands.
  const precise = preciseReal(callOf(name, args.map(asExact)))?.toNumber();
  return precise !== undefined && Number.isFinite(precise) ? real(precise) : value;
}

function evaluateFloat(name: string, args: readonly Expr[]): Expr {
  const value = finiteValue(name, args);
  if (Number.isNaN(value.re)) casFail(REAL_DOMAIN.has(name) ? "Non-real result" : "Domain error");
  // Keeping the call avoids passing off a large finite value as infinite.
  if (!Number.isFinite(value.re) && OVERFLOWING.has(name)) return callOf(name, args);
  // The tolerance grows with the real part but never falls below 1e-14: beside 10^6 an imaginary
  // part up to 1e-8 is dropped as rounding.
  if (Math.abs(value.im) <= IMAGINARY_NOISE * Math.max(1, Math.abs(value.re))) return flt(value.re);
  return add(flt(value.re), mul(flt(value.im), iExpr));
}

/** All powers of 0 and of 1 are the same. */
const isNoBase = (x: Expr | undefined): boolean =>
  x !== undefined && isNumberNode(x) && (numValue(x) === 0 || numValue(x) === 1);

/** The call of a built-in function on simplified arguments, in its simplified form. */
export function simplifyFunction(name: string, args: readonly Expr[]): Expr {
  // Comes before the lists and the rules, so an undef argument can't vanish in a rule that ignores
  // it.
  if (args.some((arg) => arg.k === "undef")) return undefExpr;
  const [first] = args;
  if (first?.k === "list" && !listFunctions.has(name))
    return listOf(first.a.map((item) => simplifyFunction(name, [item, ...args.slice(1)])));
  if (numericFunctions.has(name)) {
    // A list may also stand in a later place: log(8, {2, 4}) becomes {3, 3/2}. Without one, place
    // is −1 and args[−1] is undefined, so the branch is skipped. Two lists aren't paired: each
    // item of the first meets the whole second one.
    const place = listFunctions.has(name) ? -1 : args.findIndex((arg, i) => i > 0 && arg.k === "list");
    const list = args[place];
    if (list?.k === "list")
      return listOf(
        list.a.map((item) =>
          simplifyFunction(
            name,
            args.map((arg, i) => (i === place ? item : arg)),
          ),
        ),
      );
    // Has to precede the rules: logRule would answer log(1, 1) with 1, because argument and base
    // are the same.
    if (name === "log" && isNoBase(args[1])) return undefExpr;
    // A single float is enough, but a symbol among the arguments sends the call on to the rules.
    if (args.some(isFlt) && args.every(isNumberNode)) return evaluateFloat(name, args);
  }
  return rules.get(name)?.(args) ?? callOf(name, args);
}

export function callFunction(name: string, ...args: Expr[]): Expr {
  return simplifyFunction(name, args);
}
