/*
 * Makes the regressions with two factories. One replaces x, y or both by logarithms where the
 * model asks for it, fits a straight line and turns its slope and intercept into a and b; the
 * other fits a polynomial directly. Both pass the original points to buildRegression, so the
 * residuals are in the units of y even where the fit itself minimised those of ln y.
 */
import { requireDomain } from "../analysis/requirements.ts";
import { numlibFail, raiseCalcError } from "../errors.ts";
import { fitPoints } from "./exactFit.ts";
import { type LinearFitResult, linearFit } from "./linearFit.ts";
import { buildRegression, type RegressionResult } from "./regressionResult.ts";
import { checkWeights } from "./summation.ts";

/** A regression whose curve is a straight line once x, y or both are replaced by their logarithms. */
interface LineModel {
  kind: string;
  form: string;
  logX?: boolean;
  logY?: boolean;
  /**
   * Turns the fitted line into the letters of the form; curve then takes these, not the line, and
   * works on untransformed x.
   */
  coef: (line: LinearFitResult) => { a: number; b: number };
  curve: (a: number, b: number) => (x: number) => number;
}

type Regression = (
  xs: readonly number[],
  ys: readonly number[],
  freq?: readonly number[],
) => RegressionResult;

function lineRegression(model: LineModel): Regression {
  return (xs, ys, freq) => {
    // Checked before the logarithms, so lists of unequal length give this code even when they also
    // hold a value that has no logarithm.
    if (xs.length !== ys.length) numlibFail("DIM MISMATCH");
    const line = linearFit(model.logX ? logarithms(xs) : xs, model.logY ? logarithms(ys) : ys, freq);
    const { a, b } = model.coef(line);
    // Both describe the transformed line: for ExpReg, r is the correlation of x with ln y. A NaN r
    // makes r2 NaN too.
    const extra = { r: line.r, r2: line.r * line.r };
    return buildRegression(model.kind, model.form, { a, b }, model.curve(a, b), xs, ys, extra);
  };
}

function logarithms(values: readonly number[]): number[] {
  // Values of weight 0 are tested too, so a zero or negative one ends the fit even if it would not
  // count.
  requireDomain(values.every((value) => value > 0));
  return values.map(Math.log);
}

export const linRegAXB = lineRegression({
  kind: "LinReg(ax+b)",
  form: "y=ax+b",
  coef: ({ slope, intercept }) => ({ a: slope, b: intercept }),
  curve: (a, b) => (x) => a * x + b,
});

export const linRegABX = lineRegression({
  kind: "LinReg(a+bx)",
  form: "y=a+bx",
  coef: ({ slope, intercept }) => ({ a: intercept, b: slope }),
  curve: (a, b) => (x) => a + b * x,
});

export const lnReg = lineRegression({
  kind: "LnReg",
  form: "y=a+b ln x",
  logX: true,
  coef: ({ slope, intercept }) => ({ a: intercept, b: slope }),
  curve: (a, b) => (x) => a + b * Math.log(x),
});

/**
 * A factor or base that a line of logarithms gives. Where something grows or decays within microseconds, no double holds
 * the base, and 0 or ∞ would pass for it.
 */
function factorOf(logarithm: number): number {
  // The result is 0 below a logarithm of about −745 and ∞ above about 709.8; NaN fails both
  // comparisons and ends in the same error.
  const factor = Math.exp(logarithm);
  return factor > 0 && factor < Number.POSITIVE_INFINITY ? factor : raiseCalcError("OVERFLOW");
}

export const expReg = lineRegression({
  kind: "ExpReg",
  form: "y=a*b^x",
  logY: true,
  // ln y = ln a + x ln b, so both are logarithms: y = 5·0.5^x has intercept 1.609 and slope
  // −0.693.
  coef: ({ slope, intercept }) => ({ a: factorOf(intercept), b: factorOf(slope) }),
  curve: (a, b) => (x) => a * b ** x,
});

export const pwrReg = lineRegression({
  kind: "PwrReg",
  form: "y=a*x^b",
  logX: true,
  logY: true,
  // ln y = ln a + b ln x, so the slope is the exponent itself and needs no exponential.
  coef: ({ slope, intercept }) => ({ a: factorOf(intercept), b: slope }),
  curve: (a, b) => (x) => a * x ** b,
});

function polyReg(degree: number, kind: string, form: string): Regression {
  return (xs, ys, freq) => {
    if (xs.length !== ys.length) numlibFail("DIM MISMATCH");
    const weights = checkWeights(xs.length, freq);
    // A point counts once whatever its weight, and not at all with weight 0; a parabola needs
    // three.
    if (weights.filter((weight) => weight > 0).length < degree + 1) numlibFail("STAT");
    const fit = fitPoints(xs, ys, weights, degree);
    // Reached with enough points but too few different x, such as 1, 1, 2 for a parabola.
    if (!fit) numlibFail("SINGULAR MAT");
    const centre = fit.centre.toNumber();
    const centred = fit.centred.map((value) => value.toNumber());
    // Powers of x − centre: the expanded coefficients cancel each other far from 0, x = 1000001 for one.
    const eq = (x: number) => centred.reduceRight((sum, value) => sum * (x - centre) + value, 0);
    // The fit lists the constant first. Reversed, [5, −1, 2] becomes a = 2, b = −1, c = 5,
    // matching the form.
    const highestFirst = fit.coefficients.map((value) => value.toNumber()).reverse();
    const coef = Object.fromEntries(highestFirst.map((value, i) => ["abcde"[i]!, value]));
    const R2 = fit.syy.isZero() ? Number.NaN : 1 - fit.sse.div(fit.syy).toNumber();
    return buildRegression(kind, form, coef, eq, xs, ys, { R2 });
  };
}

export const quadReg = polyReg(2, "QuadReg", "y=ax²+bx+c");
export const cubicReg = polyReg(3, "CubicReg", "y=ax³+bx²+cx+d");
export const quartReg = polyReg(4, "QuartReg", "y=ax⁴+bx³+cx²+dx+e");
