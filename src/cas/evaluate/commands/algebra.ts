/*
 * Connects the algebra commands of the input language with the factoring, expanding and
 * simplifying functions that do the work. Commands that may name a variable read their first
 * argument through call.expression(1), which keeps that variable free; the others take plain
 * values. Some commands also set forceExact or forceApprox on the evaluator they share, which
 * outlasts the command's own function.
 */
import { factorExpr, integerFactorExpr } from "../../factor/factorExpr.ts";
import { expandCommand } from "../../factor/partialFractions.ts";
import { properFraction } from "../../factor/properFraction.ts";
import { commonDenominator, eachSide, togetherCancel } from "../../factor/rationalExpressions.ts";
import { trigCollect } from "../../factor/trigCollect.ts";
import { trigExpand } from "../../factor/trigExpand.ts";
import { casFail } from "../../tree/errors.ts";
import type { Expr } from "../../tree/expr.ts";
import { withSettings } from "../../tree/settings.ts";
import { inFractions, toExactForm } from "../approximate.ts";
import type { CommandCall } from "../commandCall.ts";
import { registerCommand } from "../commands.ts";
import { simplifyForm } from "./simplify.ts";

function factor(call: CommandCall): Expr {
  const value = call.expression(1);
  // A second argument that is no plain name counts as none, and the variable is then undefined.
  return factorExpr(value, call.plainName(1));
}

function complexFactor(call: CommandCall): Expr {
  const value = call.expression(1);
  return withSettings({ complex: "rect" }, () => factorExpr(value, call.plainName(1), "complex"));
}

function integerFactor(call: CommandCall): Expr {
  // Decimals become fractions first, so that 12.0 is factored like 12. What is still no number
  // after that fails.
  const value = inFractions(call.value(0));
  // In decimals the factors would be multiplied together again.
  call.evaluator.forceExact = true;
  return value.k === "num" ? integerFactorExpr(value.q) : casFail("Argument error");
}

/** The numerator or the denominator, also for every item of a list. */
const partOfFraction =
  (part: 0 | 1) =>
  (call: CommandCall): Expr => {
    // eachSide applies take again to the parts of a value that has them; where it gives nothing,
    // the fraction is reduced before its part is taken. So 2x/(4y) has the numerator x and not 2x.
    const take = (x: Expr): Expr => eachSide(x, take) ?? togetherCancel(x)[part];
    return take(call.value(0));
  };

function approx(call: CommandCall): Expr {
  // The flag is set before the argument is first worked out, so that it already holds during that
  // evaluation.
  call.evaluator.forceApprox = true;
  return call.value(0);
}

function exact(call: CommandCall): Expr {
  call.evaluator.forceExact = true;
  return toExactForm(call.value(0));
}

export function registerAlgebra(): void {
  registerCommand("factor", factor, [1]);
  registerCommand("cfactor", complexFactor, [1]);
  registerCommand("ifactor", integerFactor);
  registerCommand("expand", (call) => expandCommand(call.expression(1), call.plainName(1)), [1]);
  registerCommand("propfrac", (call) => properFraction(call.expression(1), call.plainName(1)), [1]);
  registerCommand("comdenom", (call) => commonDenominator(call.expression(1)), [1]);
  for (const name of ["getnum", "numer"]) registerCommand(name, partOfFraction(0));
  for (const name of ["getdenom", "denom"]) registerCommand(name, partOfFraction(1));
  registerCommand("simplify", (call) => simplifyForm(call.value(0)));
  registerCommand("texpand", (call) => trigExpand(call.value(0)));
  registerCommand("tcollect", (call) => trigCollect(call.value(0)));
  registerCommand("approx", approx);
  registerCommand("exact", exact);
}
