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
import { power, squareRoot } from "../../simplify/power.ts";
import { divide, mul } from "../../simplify/product.ts";
import { subtract } from "../../simplify/sum.ts";
import {
  type Expr,
  eExpr,
  exactNum,
  flt,
  listOf,
  oneExpr,
  piExpr,
  twoExpr,
  zeroExpr,
} from "../../tree/expr.ts";
import { clampInfinity } from "../approximate.ts";
import type { CommandCall } from "../commandCall.ts";
import { type CommandRule, registerCommand } from "../commands.ts";

/** The density as a formula, so that it can be drawn and integrated. */
function normalDensity(x: Expr, mean: Expr, deviation: Expr): Expr {
  const z = divide(subtract(x, mean), deviation);
  const height = mul(deviation, squareRoot(mul(twoExpr, piExpr)));
  return divide(power(eExpr, mul(exactNum(-1, 2), power(z, twoExpr))), height);
}

function normpdf(call: CommandCall): Expr {
  const x = call.value(0);
  if (call.isOpen(x)) return normalDensity(x, call.optional(1) ?? zeroExpr, call.optional(2) ?? oneExpr);
  return flt(normalPdf(call.numArg(0), call.numArg(1, 0), call.numArg(2, 1)));
}

const bound = (call: CommandCall, place: number): number => clampInfinity(call.numArg(place));

const floats = (values: number | readonly number[]): Expr =>
  typeof values === "number" ? flt(values) : listOf(values.map(flt));

/** P(lower ≤ X ≤ upper) from the probabilities P(X ≤ x) of counts from `least` on. */
function between(call: CommandCall, place: number, least: number, upTo: (x: number) => number): Expr {
  const [lower, upper] = [call.numArg(place), call.numArg(place + 1)];
  return flt(upTo(upper) - (lower <= least ? 0 : upTo(lower - 1)));
}

function binomcdf(call: CommandCall): Expr {
  const [n, p] = [call.numArg(0), call.numArg(1)];
  if (call.args.length > 3) return between(call, 2, 0, (x) => binomCdf(n, p, x));
  return floats(binomCdf(n, p, call.args.length > 2 ? call.numArg(2) : undefined));
}

/** One parameter, then a count or the bounds of a range of counts. */
const cumulative =
  (least: number, upTo: (parameter: number, x: number) => number): CommandRule =>
  (call) => {
    const parameter = call.numArg(0);
    if (call.args.length > 2) return between(call, 1, least, (x) => upTo(parameter, x));
    return flt(upTo(parameter, call.numArg(1)));
  };

/** Within a loop or a function every pass gets a number of its own. */
function randomNumber(call: CommandCall, draw: () => Expr): Expr {
  if (call.bound.size === 0 && call.evaluator.defining === undefined) return draw();
  return call.evaluator.leaveForLater(call);
}

function randint(call: CommandCall): Expr {
  const [a, b] = [call.numArg(0), call.numArg(1)];
  return exactNum(Math.floor(a + Math.random() * (b - a + 1)));
}

const rules: readonly [name: string, rule: CommandRule][] = [
  ["normcdf", (call) => flt(normalCdf(bound(call, 0), bound(call, 1), call.numArg(2, 0), call.numArg(3, 1)))],
  ["normpdf", normpdf],
  ["invnorm", (call) => flt(invNormal(call.numArg(0), call.numArg(1, 0), call.numArg(2, 1)))],
  [
    "binompdf",
    (call) =>
      floats(binomPdf(call.numArg(0), call.numArg(1), call.args.length > 2 ? call.numArg(2) : undefined)),
  ],
  ["binomcdf", binomcdf],
  ["poisspdf", (call) => flt(poissonPdf(call.numArg(0), call.numArg(1)))],
  ["poisscdf", cumulative(0, (mean, x) => poissonCdf(mean, x))],
  ["geompdf", (call) => flt(geometPdf(call.numArg(0), call.numArg(1)))],
  ["geomcdf", cumulative(1, (p, x) => geometCdf(p, x))],
  ["tcdf", (call) => flt(tCdf(bound(call, 0), bound(call, 1), call.numArg(2)))],
  ["tpdf", (call) => flt(tPdf(call.numArg(0), call.numArg(1)))],
  ["invt", (call) => flt(invT(call.numArg(0), call.numArg(1)))],
  ["chi2cdf", (call) => flt(chi2Cdf(bound(call, 0), bound(call, 1), call.numArg(2)))],
  ["chi2pdf", (call) => flt(chi2Pdf(call.numArg(0), call.numArg(1)))],
  ["rand", (call) => randomNumber(call, () => flt(Math.random()))],
  ["randint", (call) => randomNumber(call, () => randint(call))],
];

export function registerProbability(): void {
  for (const [name, rule] of rules) registerCommand(name, rule);
}
