/*
 * Offers probability distributions and random numbers as commands. A table pairs each distribution
 * with a rule on plain doubles, and registration wraps that rule twice: once as a command that
 * checks and converts its arguments, once as a numeric function for curves. The normal density
 * also has a symbolic form, and random draws leave a mark on the evaluator.
 */
import {
  binomCdf,
  binomPdf,
  chi2Cdf,
  chi2Pdf,
  geometCdf,
  geometPdf,
  invNormal,
  invT,
  normalCdf,
  normalPdf,
  poissonCdf,
  poissonPdf,
  tCdf,
  tPdf,
} from "../../../numeric/analysis/index.ts";
import { normalDensity } from "../../calculus/normalDensity.ts";
import { type Expr, exactNum, flt, listOf, oneExpr, zeroExpr } from "../../tree/expr.ts";
import { registerNumericCommand } from "../../values/functions.ts";
import { clampInfinity } from "../approximate.ts";
import type { CommandCall } from "../commandCall.ts";
import { type CommandRule, registerCommand } from "../commands.ts";

/**
 * Arguments left out arrive as undefined although the type says number, so rules give defaults or
 * test for it. The least count in the table is what justifies the non-null marks.
 */
type NumericRule = (...args: number[]) => number | readonly number[];

/** P(lower ≤ X ≤ upper) from the probabilities P(X ≤ x) of counts from `least` on. */
function between(lower: number, upper: number, least: number, upTo: (x: number) => number): number {
  // Both bounds are included, so 3 to 5 is upTo(5) − upTo(2). A lower bound at or below the first
  // possible count has nothing beneath it to subtract, and upTo is not asked there.
  return upTo(upper) - (lower <= least ? 0 : upTo(lower - 1));
}

/** One parameter, then a count or the bounds of a range of counts. */
const cumulative =
  (least: number, upTo: (parameter: number, x: number) => number): NumericRule =>
  (parameter, x, upper) =>
    upper === undefined
      ? upTo(parameter!, x!)
      : between(x!, upper, least, (count) => upTo(parameter!, count));

const densityAt: NumericRule = (x, mean = 0, sd = 1) => normalPdf(x!, mean, sd);

/** With two arguments binomPdf and binomCdf list the values of all counts. */
const distributions: readonly [name: string, leastArguments: number, rule: NumericRule][] = [
  ["normcdf", 2, (a, b, mean = 0, sd = 1) => normalCdf(a!, b!, mean, sd)],
  ["normpdf", 1, densityAt],
  ["invnorm", 1, (p, mean = 0, sd = 1) => invNormal(p!, mean, sd)],
  ["binompdf", 2, (n, p, x) => binomPdf(n!, p!, x)],
  [
    "binomcdf",
    2,
    (n, p, x, upper) =>
      upper === undefined ? binomCdf(n!, p!, x) : between(x!, upper, 0, (count) => binomCdf(n!, p!, count)),
  ],
  ["poisspdf", 2, (mean, x) => poissonPdf(mean!, x!)],
  ["poisscdf", 2, cumulative(0, poissonCdf)],
  ["geompdf", 2, (p, x) => geometPdf(p!, x!)],
  ["geomcdf", 2, cumulative(1, geometCdf)],
  ["tcdf", 3, (a, b, df) => tCdf(a!, b!, df!)],
  ["tpdf", 2, (x, df) => tPdf(x!, df!)],
  ["invt", 2, (p, df) => invT(p!, df!)],
  ["chi2cdf", 3, (a, b, df) => chi2Cdf(a!, b!, df!)],
  ["chi2pdf", 2, (x, df) => chi2Pdf(x!, df!)],
];

/** An open end counts as ±1E99, for all that take bounds. */
const withFiniteBounds =
  (rule: NumericRule): NumericRule =>
  (...args) =>
    rule(...args.map(clampInfinity));

const probability =
  (leastArguments: number, rule: NumericRule): CommandRule =>
  (call) => {
    call.require(leastArguments);
    // Only the arguments actually given are passed on, which lets the rule's own defaults apply to
    // the rest.
    const value = rule(...call.args.map((_, place) => call.numArg(place)));
    return typeof value === "number" ? flt(value) : listOf(value.map(flt));
  };

/** For curves and searches: a place where the function has no value is no failure there. */
const asCurve =
  (rule: NumericRule) =>
  (args: readonly number[]): number => {
    try {
      const value = rule(...args);
      // A curve needs one number, so a rule that answers with a list, such as binompdf with two
      // arguments, has no value here.
      return typeof value === "number" ? value : Number.NaN;
    } catch {
      return Number.NaN;
    }
  };

function normpdf(call: CommandCall): Expr {
  const x = call.value(0);
  // An open x gives the density as a formula, with mean 0 and deviation 1 unless given. Otherwise
  // the same numeric rule as in the table is used.
  if (call.isOpen(x)) return normalDensity(x, call.optional(1) ?? zeroExpr, call.optional(2) ?? oneExpr);
  return probability(1, densityAt)(call);
}

function rand({ evaluator }: CommandCall): Expr {
  // The mark records on the evaluator that a result depends on chance and need not come out the
  // same again.
  evaluator.hasDrawn = true;
  return flt(Math.random());
}

function randint(call: CommandCall): Expr {
  const [a, b] = [call.numArg(0), call.numArg(1)];
  call.evaluator.hasDrawn = true;
  // Math.random() stays below 1, so for 1 and 6 the sum lies from 1 up to but not including 7, and
  // rounding down gives 1 to 6 with both ends possible.
  return exactNum(Math.floor(a + Math.random() * (b - a + 1)));
}

export function registerProbability(): void {
  for (const [name, leastArguments, inDoubles] of distributions) {
    // The command and the curve share this wrapped rule, so both treat infinite arguments alike.
    const rule = withFiniteBounds(inDoubles);
    registerCommand(name, probability(leastArguments, rule));
    registerNumericCommand(name, asCurve(rule));
  }
  // The table has already registered this name, so this line belongs after the loop. The numeric
  // form registered there still serves curves.
  registerCommand("normpdf", normpdf);
  registerCommand("rand", rand);
  registerCommand("randint", randint);
}
