/*
 * Builds the table of functions that this model's expressions can call, starting from the numeric
 * library's common ones. Eager functions receive computed values and lazy ones receive expression
 * nodes, while the float versions work in doubles for compiled graphs. The registrations at the
 * end run in order, once the table exists.
 */
import {
  type CalcValue,
  commonFunctions,
  type EagerFunctionSpec,
  type ExprNode,
  expectInteger,
  expectReal,
  type FloatFnFactory,
  FunctionTable,
  type LazyFunctionSpec,
  listValue,
  type NumericValue,
  raiseCalcError,
  realValue,
  registerBridgeFunctions,
} from "../../numeric/index.ts";

/** nDeriv( of this model: a list of points gives the list of derivatives. */
const derivativeAtPoints: LazyFunctionSpec = {
  min: 3,
  max: 4,
  lazy: true,
  // Only the point is evaluated here; expression and variable are handed on as nodes.
  impl: ([expression, variable, point, ...step], evaluator, node) => {
    const derivative = modelFunctions.getFunction("nDeriv");
    if (!derivative?.lazy || !expression || !variable || !point) return raiseCalcError("ARGUMENT");
    const derivativeAt = (x: CalcValue): CalcValue => {
      // The library's nDeriv takes nodes too, so each computed point is wrapped as a number again,
      // keeping the typed point's position.
      const literal: ExprNode = { t: "num", v: expectReal(x).toString(), pos: point.pos };
      return derivative.impl([expression, variable, literal, ...step], evaluator, node);
    };
    const points = evaluator.ev(point);
    return points.k === "list"
      ? listValue(points.v.map((x) => derivativeAt(x) as NumericValue))
      : derivativeAt(points);
  },
};

const MAX_SHUFFLED = 999;

/** randIntNoRep( */
const shuffledIntegers: EagerFunctionSpec = {
  min: 2,
  max: 3,
  impl: ([first, second, wanted], { env }) => {
    const bounds = [expectInteger(first), expectInteger(second)];
    // The bounds may come in either order: 6 and 1 give low 1 and size 6, both ends included.
    const low = Math.min(...bounds);
    const size = Math.max(...bounds) - low + 1;
    // Checked before the array is made, so far-apart bounds never allocate one.
    if (size > MAX_SHUFFLED) return raiseCalcError("DOMAIN");
    const count = wanted ? expectInteger(wanted) : size;
    if (count < 1 || count > size) return raiseCalcError("DOMAIN");
    const numbers = Array.from({ length: size }, (_, index) => low + index);
    // Swaps from the end down; with last 4 and a draw of 0.5, the partner is index 2. A number may
    // also stay in place.
    for (let last = size - 1; last > 0; last--) {
      const partner = Math.floor(env.rng.next() * (last + 1));
      [numbers[last], numbers[partner]] = [numbers[partner] ?? 0, numbers[last] ?? 0];
    }
    return listValue(numbers.slice(0, count).map((number) => realValue(number)));
  },
};

/** What this model's expressions can call: the numeric library's functions, and those below. */
export const modelFunctions = new FunctionTable(commonFunctions);

/** Graphs draw with it a hundred times faster than with decimals. */
const quickRandomInteger: FloatFnFactory = ([first, second, ...more], env) => {
  if (!first || !second || more.length > 0) return raiseCalcError("ARGUMENT");
  return (x) => {
    const [from, to] = [first(x), second(x)];
    // A curve gets a gap here, where an exception would end the drawing.
    if (!Number.isInteger(from) || !Number.isInteger(to)) return Number.NaN;
    return Math.min(from, to) + Math.floor(env.rng.next() * (Math.abs(to - from) + 1));
  };
};

registerBridgeFunctions(modelFunctions);
modelFunctions.registerFloatFn("randInt", quickRandomInteger);
modelFunctions.registerFunctions({ nDeriv84: derivativeAtPoints, randIntNoRep: shuffledIntegers });
const compiledDerivative = modelFunctions.getFloat("nDeriv");
// Looked up after the bridge functions are registered. Without a float version, nDeriv84 keeps
// just its decimal one.
if (compiledDerivative) modelFunctions.registerFloatFn("nDeriv84", compiledDerivative);
