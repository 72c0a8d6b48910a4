import {
  type CalcValue,
  centralDifference,
  compileFloat,
  type ExprNode,
  expectInteger,
  expectReal,
  getFunction,
  type LazyFunctionSpec,
  listValue,
  type NumericValue,
  raiseCalcError,
  realValue,
  registerBridgeFunctions,
  registerFloatFn,
  registerFunction,
} from "../../numeric/index.ts";

/** nDeriv( of this model: a list of points gives the list of derivatives. */
const derivativeAtPoints: LazyFunctionSpec = {
  min: 3,
  max: 4,
  lazy: true,
  impl: ([expression, variable, point, ...step], evaluator, node) => {
    const derivative = getFunction("nDeriv");
    if (!derivative?.lazy || !expression || !variable || !point) return raiseCalcError("ARGUMENT");
    const derivativeAt = (x: CalcValue): CalcValue => {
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

/** Registers what this model adds to the expression language; all machines share one registry. */
export function registerModelFunctions(): void {
  registerBridgeFunctions();
  registerFunction("nDeriv84", derivativeAtPoints);
  registerFloatFn("nDeriv84", (args, env, [expression, variable]) => {
    const [, , point, step] = args;
    if (!expression || !point) return raiseCalcError("ARGUMENT");
    const f = compileFloat(expression, env, variable?.t === "var" ? variable.name : "X");
    return (x) => {
      try {
        return centralDifference(f, point(x), step ? step(x) : 0.001);
      } catch {
        return Number.NaN;
      }
    };
  });
  registerFunction("randIntNoRep", {
    min: 2,
    max: 3,
    impl: ([first, second, wanted], { env }) => {
      const bounds = [expectInteger(first), expectInteger(second)];
      const low = Math.min(...bounds);
      const size = Math.max(...bounds) - low + 1;
      if (size > MAX_SHUFFLED) return raiseCalcError("DOMAIN");
      const count = wanted ? expectInteger(wanted) : size;
      if (count < 1 || count > size) return raiseCalcError("DOMAIN");
      const numbers = Array.from({ length: size }, (_, index) => low + index);
      for (let last = size - 1; last > 0; last--) {
        const partner = Math.floor(env.rng.next() * (last + 1));
        [numbers[last], numbers[partner]] = [numbers[partner] ?? 0, numbers[last] ?? 0];
      }
      return listValue(numbers.slice(0, count).map((number) => realValue(number)));
    },
  });
}
