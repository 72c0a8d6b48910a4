/*
 * Runs the calculus commands: derivatives, integrals, limits, Taylor polynomials, arc lengths,
 * tangent and normal lines and implicit derivatives. Each command reads its main expression with
 * its own variable kept free, then the variable, and then the points, bounds or order. Derivatives
 * at a point and the two lines meet in derivativeAtPoint, and integrals with bounds and arc
 * lengths meet in definite, which works exactly or by numbers alone. What can't be solved exactly
 * may come back as an unevaluated call.
 */
import { integrateValue } from "../../../numeric/analysis/index.ts";
import { antiderivative } from "../../calculus/antiderivative.ts";
import { combineIfShorter } from "../../calculus/combineIfShorter.ts";
import { definiteIntegral } from "../../calculus/definiteIntegral.ts";
import { derivativeAt, mayBreak, slopeOfGamma } from "../../calculus/derivativeAt.ts";
import { differentiate } from "../../calculus/differentiate.ts";
import { nthDerivative } from "../../calculus/nthDerivative.ts";
import { expandExpr } from "../../factor/expand.ts";
import { factorExpr } from "../../factor/factorExpr.ts";
import { commonDenominator, togetherCancel } from "../../factor/rationalExpressions.ts";
import { computeLimit } from "../../limits/computeLimit.ts";
import { taylorPolynomial } from "../../limits/taylorPolynomial.ts";
import { callFunction } from "../../simplify/functions.ts";
import { looksNegative } from "../../simplify/numbers.ts";
import { power, squareRoot } from "../../simplify/power.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { add, subtract } from "../../simplify/sum.ts";
import { factorAsPolynomial } from "../../solve/factorAsPolynomial.ts";
import { areMet } from "../../solve/realDomain.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { casFail } from "../../tree/errors.ts";
import {
  callOf,
  type Expr,
  exactNum,
  flt,
  halfExpr,
  isInteger,
  isNegativeNumber,
  isZero,
  minusOneExpr,
  oneExpr,
  relOf,
  sym,
  undefExpr,
  zeroExpr,
} from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { casSettings } from "../../tree/settings.ts";
import { containsKind, freeOf } from "../../tree/traversal.ts";
import { evalReal } from "../../values/evaluate.ts";
import { throughFractions } from "../approximate.ts";
import { type CommandCall, stamp } from "../commandCall.ts";
import { registerCommand } from "../commands.ts";
import { typedDomain } from "../typedDomain.ts";
import { simplifyForm, tidy } from "./simplify.ts";

/** The derivatives below must exist there as well: x·|x| has no second one at 0. */
function derivativeAtPoint(call: CommandCall, f: Expr, x: string, order: number, point: Expr): Expr {
  // The derivative of order 0 is the function's own value.
  if (order === 0) return call.at(f, x, point);
  // The call below makes the same check for its own order, so a third derivative asks for the
  // second and that one for the first. The first undefined one ends the work.
  if (order > 1 && mayBreak(f, x, point)) {
    const below = derivativeAtPoint(call, f, x, order - 1, point);
    if (containsKind(below, "undef")) return below;
  }
  // derivativeAt takes the last derivative itself, so it is given the function differentiated one
  // time less than asked.
  const at = (e: Expr, place: Expr): Expr => call.at(e, x, place);
  // Tidied, (x² − 1)/(x − 1) would have lost its hole.
  return derivativeAt(order === 1 ? f : nthDerivative(f, x, order - 1), x, point, at);
}

/** What the equation was before it was simplified: x/x is 1, but it has a hole at 0. */
function isInTypedDomain(call: CommandCall, x: string, point: Expr): boolean {
  const options = { complex: casSettings.complex !== "real" };
  // Only a clear false rules the point out; where the conditions can't be decided, it counts as
  // inside.
  return areMet(typedDomain(call, [x], options), x, point) !== false;
}

function derivative(call: CommandCall): Expr {
  const main = call.expression(1);
  const variable = call.varArg(1, main);
  const order = call.intArg(2, 0, 1);
  // The point may stand in the call, as x=3, or come from a condition behind it. Without one the
  // answer is the derivative as an expression.
  const point = call.pointOf(1) ?? call.givenPoint(variable);
  if (point === undefined) return nthDerivative(main, variable, order);
  if (!isInTypedDomain(call, variable, point)) return undefExpr;
  // An unknown function shows itself by its derivative being the same unevaluated call again.
  const isUnknown = sameExpr(differentiate(main, variable), callOf("derivative", [main, sym(variable)]));
  if (!isUnknown || main.k !== "fn" || order === 0)
    return derivativeAtPoint(call, main, variable, order, point);
  // An unknown function has no derivative to put the point into.
  const slope = order === 1 ? slopeOfGamma(main, variable, point) : null;
  // The remaining arguments are passed on, so that the kept call still has its order.
  return slope ?? callOf("derivative", [main, relOf("=", sym(variable), point), ...call.args.slice(2)]);
}

function derivativeOfX(call: CommandCall): Expr {
  const main = call.expression("x");
  return derivativeAtPoint(call, main, "x", 1, call.value(1));
}

const STEP = 0.001;

function numericDerivative(call: CommandCall): Expr {
  const main = call.expression(1);
  const variable = call.varArg(1, main);
  const given = call.pointOf(1);
  if (given === undefined && call.args.length <= 2) {
    const beside = (h: number) => call.at(main, variable, add(sym(variable), flt(h)));
    // Here 500 is 1/(2·STEP), so the two must change together. For x² the difference is 0.004·x,
    // and 500 times that is 2x.
    return expandExpr(mul(subtract(beside(STEP), beside(-STEP)), exactNum(500)));
  }
  // A point given as x=a takes no place of its own, so the step moves from place 3 to place 2.
  const a = given === undefined ? call.numArg(2) : evalReal(given);
  const h = call.numArg(given === undefined ? 3 : 2, STEP);
  const f = call.realFunction(main, variable);
  const [before, here, after] = [f(a - h), f(a), f(a + h)];
  // Without a value at the place itself, the two beside it would make a slope across the pole of 1/x.
  if (![before, here, after].every(Number.isFinite)) return casFail("Domain error");
  return flt((after - before) / (2 * h));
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
  // Decimals go in as fractions and the result is turned back into decimals; without decimals it
  // stays exact.
  if (!isNumeric)
    return throughFractions([expression, lower, upper], (f, from, to) =>
      definiteIntegral(f!, variable, from!, to!),
    );
  const [lo, hi] = [evalReal(lower), evalReal(upper)];
  // Only NaN is refused, so an infinite bound still reaches the numeric integration.
  if (Number.isNaN(lo) || Number.isNaN(hi)) casFail("Argument error");
  return flt(integrateValue(call.realFunction(expression, variable), lo, hi, ACCURACY));
}

function integral(call: CommandCall): Expr {
  const main = call.expression(1);
  const variable = call.varArg(1, main);
  // Three arguments are a lower bound without an upper one.
  if (call.args.length === 3) casFail("Too few arguments");
  if (call.args.length === 4) return definite(call, main, variable, call.value(2), call.value(3), false);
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
  // Only the sign of the fourth argument counts: 5 means the same as 1, and a missing one gives 0,
  // for both sides.
  const side = Math.sign(call.numArg(3, 0)) as -1 | 0 | 1;
  return computeLimit(main, call.varArg(1, main), call.value(2), side);
}

function taylor(call: CommandCall): Expr {
  call.require(3);
  const main = call.expression(1);
  // There is no lower limit here, so a negative order is handed on to taylorPolynomial.
  const order = call.intArg(2, Number.NEGATIVE_INFINITY);
  return taylorPolynomial(main, call.varArg(1, main), order, call.optional(3) ?? zeroExpr);
}

/** 4x⁴ + 1 for (2x² − 2x + 1)²·(2x² + 2x + 1)²; null for what is no square. */
function rootOfSquare(e: Expr): Expr | null {
  const factored = factorExpr(e);
  // Every factor must have a root of its own: a power needs an even exponent, a number a root that
  // is again a number. 4·(x + 1)² gives 2 and x + 1, but a bare x or a cube gives null and with it
  // the whole product.
  const bases = (factored.k === "mul" ? factored.a : [factored]).map((factor) => {
    const half = factor.k === "pow" ? mul(halfExpr, factor.e) : null;
    if (factor.k === "pow" && half && isInteger(half)) return power(factor.b, half);
    const root = factor.k === "num" && !isNegativeNumber(factor) ? squareRoot(factor) : null;
    return root?.k === "num" ? root : null;
  });
  // The absolute value is needed because a root is never negative, while the product of the bases
  // may be.
  return bases.includes(null) ? null : callFunction("abs", expandExpr(mul(...(bases as Expr[]))));
}

/** √(1 + f′²), as an expression that can be integrated where there is one. */
function lengthElement(slope: Expr, x: string): Expr {
  const square = add(oneExpr, mul(slope, slope));
  // 1 + x²/(4 − x²) is 4/(4 − x²), whose root has an exact integral.
  const [above, below] = togetherCancel(square);
  // 1 + sinh(x)² is cosh(x)².
  if (freeOf(below, x)) return squareRoot(simplifyForm(square));
  // Both parts change sign together, which leaves the quotient as it was: −4/(x² − 4) becomes 4/(4
  // − x²). A negative number in front would have no real root in rootOfSquare.
  const side = looksNegative(above) ? minusOneExpr : oneExpr;
  const parts = [mul(side, above), mul(side, below)] as const;
  // Textbooks choose slopes like x² − 1/(4x²), whose square makes another square with 1.
  const [top, bottom] = parts.map(rootOfSquare);
  // For the slope x² − 1/(4x²) the parts are (4x⁴ + 1)² and 16x⁴, so this is |4x⁴ + 1|/|4x²|
  // without a root. If either part is no square, the root stays around the whole quotient.
  return top && bottom ? divide(top, bottom) : squareRoot(divide(...parts));
}

function arcLength(call: CommandCall): Expr {
  call.require(4);
  const main = call.expression(1);
  const variable = call.varArg(1, main);
  const element = lengthElement(differentiate(main, variable), variable);
  return definite(call, element, variable, call.value(2), call.value(3), false);
}

const lineAt =
  (kind: "tangent" | "normal") =>
  (call: CommandCall): Expr => {
    const main = call.expression(1);
    const variable = call.varArg(1, main);
    const point = call.pointOf(1) ?? call.value(2);
    const height = call.at(main, variable, point);
    // The simplified expression may have a height where the typed one has a hole, so the slope is
    // made undefined there.
    const slope = isInTypedDomain(call, variable, point)
      ? derivativeAtPoint(call, main, variable, 1, point)
      : undefExpr;
    // The line across a horizontal tangent stands upright and is no function of x.
    if (kind === "normal" && isZero(slope)) return stamp(point, variable);
    const gradient = kind === "tangent" ? slope : negate(divide(oneExpr, slope));
    // For x² at 3 the height is 9 and the slope 6: the tangent is 6x − 9, and the normal, with
    // −1/6, is 19/2 − x/6.
    return expandExpr(add(height, mul(gradient, subtract(sym(variable), point))));
  };

const HIGHEST_IMPLICIT_ORDER = 8;

function implicitDerivative(call: CommandCall): Expr {
  const given = call.expression(1, 2);
  // An equation becomes the difference of its sides, and anything else is taken as the side that
  // equals zero.
  const curve = given.k === "rel" && given.op === "=" ? subtract(given.a, given.b) : given;
  const x = call.args.length > 1 ? call.varArg(1, curve) : "x";
  const y = call.args.length > 2 ? call.varArg(2, curve) : "y";
  const order = call.intArg(3, 1, 1);
  if (order > HIGHEST_IMPLICIT_ORDER) casFail("Argument error");
  // The slope is −Fx/Fy for a curve F = 0: x² + y² = 25 gives −2x/(2y), which is −x/y.
  const slope = tidy(negate(divide(differentiate(curve, x), differentiate(curve, y))));
  let result = slope;
  // Each pass differentiates by x while y follows the curve, so the part for y is multiplied by
  // the slope. From −x/y the second derivative is −1/y − x²/y³. The curve's equation is not put
  // back in, so x² + y² does not become 25.
  for (let k = 1; k < order; k++) {
    call.evaluator.checkTime();
    result = tidy(commonDenominator(add(differentiate(result, x), mul(differentiate(result, y), slope))));
  }
  if (order === 1) return slope;
  const whole = commonDenominator(result);
  const factored = factorAsPolynomial(result, factorExpr);
  // The shorter text wins, and with equal lengths the factored form.
  return toDisplayText(whole).length < toDisplayText(factored).length ? whole : factored;
}

/**
 * The lists tell which arguments name a command's own variables, counted from 0, or give a fixed
 * name such as x. They must agree with what the functions pass to call.expression, or a variable
 * that has a stored value could be replaced by it.
 */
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
