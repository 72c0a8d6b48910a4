import { integrateValue } from "../../../numeric/analysis/index.ts";
import { antiderivative } from "../../calculus/antiderivative.ts";
import { combineIfShorter } from "../../calculus/combineIfShorter.ts";
import { definiteIntegral } from "../../calculus/definiteIntegral.ts";
import { differentiate } from "../../calculus/differentiate.ts";
import { nthDerivative } from "../../calculus/nthDerivative.ts";
import { expandExpr } from "../../factor/expand.ts";
import { factorExpr } from "../../factor/factorExpr.ts";
import { commonDenominator } from "../../factor/rationalExpressions.ts";
import { computeLimit } from "../../limits/computeLimit.ts";
import { taylorPolynomial } from "../../limits/taylorPolynomial.ts";
import { squareRoot } from "../../simplify/power.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { add, subtract } from "../../simplify/sum.ts";
import { factorAsPolynomial } from "../../solve/factorAsPolynomial.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { casFail } from "../../tree/errors.ts";
import { callOf, type Expr, exactNum, flt, isZero, oneExpr, relOf, sym, zeroExpr } from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { evalReal } from "../../values/evaluate.ts";
import { throughFractions } from "../approximate.ts";
import { type CommandCall, stamp } from "../commandCall.ts";
import { registerCommand } from "../commands.ts";
import { tidy } from "./simplify.ts";

function derivative(call: CommandCall): Expr {
  const main = call.expression(1);
  const variable = call.varArg(1, main);
  const order = call.intArg(2, 0, 1);
  const result = nthDerivative(main, variable, order);
  const point = call.pointOf(1);
  if (point === undefined) return result;
  // An unknown function has no derivative to put the point into.
  if (sameExpr(result, callOf("derivative", [main, sym(variable)])))
    return callOf("derivative", [main, relOf("=", sym(variable), point)]);
  return call.at(result, variable, point);
}

function derivativeOfX(call: CommandCall): Expr {
  const main = call.expression("x");
  return call.at(differentiate(main, "x"), "x", call.value(1));
}

const STEP = 0.001;

function numericDerivative(call: CommandCall): Expr {
  const main = call.expression(1);
  const variable = call.varArg(1, main);
  const given = call.pointOf(1);
  if (given === undefined && call.args.length <= 2) {
    const beside = (h: number) => call.at(main, variable, add(sym(variable), flt(h)));
    return expandExpr(mul(subtract(beside(STEP), beside(-STEP)), exactNum(500)));
  }
  const a = given === undefined ? call.numArg(2) : evalReal(given);
  const h = call.numArg(given === undefined ? 3 : 2, STEP);
  const f = call.realFunction(main, variable);
  const slope = (f(a + h) - f(a - h)) / (2 * h);
  return Number.isNaN(slope) ? casFail("Domain error") : flt(slope);
}

const ACCURACY = 1e-10;

/** The integral between two bounds: exact where that can be found, or by numbers alone. */
function definite(
  call: CommandCall,
  expression: Expr,
  variable: string,
  lower: Expr,
  upper: Expr,
  isNumeric: boolean,
): Expr {
  if (!isNumeric)
    return throughFractions([expression, lower, upper], (f, from, to) =>
      definiteIntegral(f!, variable, from!, to!),
    );
  const [lo, hi] = [evalReal(lower), evalReal(upper)];
  if (Number.isNaN(lo) || Number.isNaN(hi)) casFail("Argument error");
  return flt(integrateValue(call.realFunction(expression, variable), lo, hi, ACCURACY));
}

function integral(call: CommandCall): Expr {
  const main = call.expression(1);
  const variable = call.varArg(1, main);
  if (call.args.length >= 4) return definite(call, main, variable, call.value(2), call.value(3), false);
  return throughFractions([main], (f) => {
    const found = antiderivative(f!, variable);
    return found ? combineIfShorter(found) : callOf("integral", [f!, sym(variable)]);
  });
}

function numericIntegral(call: CommandCall): Expr {
  call.require(4);
  const main = call.expression(1);
  return definite(call, main, call.varArg(1, main), call.value(2), call.value(3), true);
}

function integralOfX(call: CommandCall): Expr {
  call.require(3);
  const main = call.expression("x");
  return definite(call, main, "x", call.value(1), call.value(2), false);
}

function limit(call: CommandCall): Expr {
  call.require(3);
  const main = call.expression(1);
  const side = Math.sign(call.numArg(3, 0)) as -1 | 0 | 1;
  return computeLimit(main, call.varArg(1, main), call.value(2), side);
}

function taylor(call: CommandCall): Expr {
  call.require(3);
  const main = call.expression(1);
  const order = call.intArg(2, Number.NEGATIVE_INFINITY);
  return taylorPolynomial(main, call.varArg(1, main), order, call.optional(3) ?? zeroExpr);
}

function arcLength(call: CommandCall): Expr {
  call.require(4);
  const main = call.expression(1);
  const variable = call.varArg(1, main);
  const slope = differentiate(main, variable);
  const element = squareRoot(add(oneExpr, mul(slope, slope)));
  return definite(call, element, variable, call.value(2), call.value(3), false);
}

const lineAt =
  (kind: "tangent" | "normal") =>
  (call: CommandCall): Expr => {
    const main = call.expression(1);
    const variable = call.varArg(1, main);
    const point = call.pointOf(1) ?? call.value(2);
    const height = call.at(main, variable, point);
    const slope = call.at(differentiate(main, variable), variable, point);
    // The line across a horizontal tangent stands upright and is no function of x.
    if (kind === "normal" && isZero(slope)) return stamp(point, variable);
    const gradient = kind === "tangent" ? slope : negate(divide(oneExpr, slope));
    return expandExpr(add(height, mul(gradient, subtract(sym(variable), point))));
  };

const HIGHEST_IMPLICIT_ORDER = 8;

function implicitDerivative(call: CommandCall): Expr {
  const given = call.expression(1, 2);
  const curve = given.k === "rel" && given.op === "=" ? subtract(given.a, given.b) : given;
  const x = call.args.length > 1 ? call.varArg(1, curve) : "x";
  const y = call.args.length > 2 ? call.varArg(2, curve) : "y";
  const order = call.intArg(3, 1, 1);
  if (order > HIGHEST_IMPLICIT_ORDER) casFail("Argument error");
  const slope = tidy(negate(divide(differentiate(curve, x), differentiate(curve, y))));
  let result = slope;
  for (let k = 1; k < order; k++) {
    call.evaluator.checkTime();
    result = tidy(commonDenominator(add(differentiate(result, x), mul(differentiate(result, y), slope))));
  }
  if (order === 1) return slope;
  const whole = commonDenominator(result);
  const factored = factorAsPolynomial(result, factorExpr);
  return toDisplayText(whole).length < toDisplayText(factored).length ? whole : factored;
}

export function registerCalculus(): void {
  registerCommand("derivative", derivative, [1]);
  registerCommand("nsder", derivativeOfX, ["x"]);
  registerCommand("nderiv", numericDerivative, [1]);
  registerCommand("integral", integral, [1]);
  registerCommand("nint", numericIntegral, [1]);
  registerCommand("nsint", integralOfX, ["x"]);
  registerCommand("limit", limit, [1]);
  registerCommand("taylor", taylor, [1]);
  registerCommand("arclen", arcLength, [1]);
  registerCommand("tangentline", lineAt("tangent"), [1]);
  registerCommand("normalline", lineAt("normal"), [1]);
  registerCommand("impdif", implicitDerivative, [1, 2]);
}
