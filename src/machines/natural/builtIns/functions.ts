import {
  addValues,
  type CalcValue,
  checkTimeBudget,
  commonFunctions,
  DEC_ZERO,
  DecNum,
  type Evaluator,
  type ExprNode,
  expectInteger,
  expectMatrix,
  expectReal,
  type FunctionSpec,
  FunctionTable,
  isNumeric,
  type LazyFunctionSpec,
  listValue,
  matrixValue,
  mulValues,
  type NumericValue,
  noteDouble,
  radToUnit,
  raiseCalcError,
  realValue,
  round14,
  transposeRows,
  trigExact,
} from "../../../numeric/index.ts";
import { nsDerivative } from "./derivative.ts";
import { type DecimalFunction, type FunctionOfX, functionOfX } from "./functionOfX.ts";
import { guardNumLib } from "./guard.ts";
import { nsIntegrate } from "./integral.ts";
import { vectorFunctions } from "./vectors.ts";

/** How the display rounds a number: to decimal places, or else to significant digits. */
export interface DisplayRounding {
  readonly fix: number | null;
  readonly sig: number;
}

/** An integral that takes longer ends with an error, so that the page answers again. */
const INT_BUDGET_MS = 6000;
const MOST_STEPS = 100_000;

/** A double's 13 reliable digits. */
function decimalOf(x: number): CalcValue {
  noteDouble();
  return Number.isFinite(x) ? realValue(x.toPrecision(13)) : raiseCalcError("DOMAIN");
}

/** A computation that tries many points, some of them without a value. */
function search(compute: () => number): CalcValue {
  try {
    return decimalOf(guardNumLib(compute));
  } finally {
    // When the evaluation's time is up, the search took the interruption for points without a value.
    checkTimeBudget();
  }
}

function withinTime(f: DecimalFunction, milliseconds: number): FunctionOfX {
  const end = Date.now() + milliseconds;
  return (x) => (Date.now() > end ? raiseCalcError("TOL NOT MET") : f(x).toNumber());
}

const realOf = (node: ExprNode | undefined, evaluator: Evaluator): DecNum =>
  expectReal(node && evaluator.ev(node));

const integral: LazyFunctionSpec = {
  min: 3,
  // Other calculators take a tolerance, which isn't needed here.
  max: 4,
  lazy: true,
  impl: ([integrand, lower, upper, tolerance], evaluator) => {
    // Those write ∫(f,X,a,b), which would reach from X to a here.
    if (tolerance && lower?.t === "var" && lower.name === "X") return raiseCalcError("ARGUMENT");
    const [a, b] = [realOf(lower, evaluator), realOf(upper, evaluator)];
    const f = withinTime(functionOfX(integrand!, evaluator), INT_BUDGET_MS);
    return search(() => nsIntegrate(f, a, b));
  },
};

const derivative: LazyFunctionSpec = {
  min: 2,
  max: 2,
  lazy: true,
  impl: ([expression, point], evaluator) => {
    const x = realOf(point, evaluator);
    return search(() => nsDerivative(functionOfX(expression!, evaluator), x));
  },
};

/** (term in X, first, last) */
function series(
  start: number,
  combine: (total: NumericValue, term: NumericValue) => CalcValue,
): LazyFunctionSpec {
  return {
    min: 3,
    max: 3,
    lazy: true,
    impl: ([term, ...limits], evaluator) => {
      const [first, last] = limits.map((node) => expectInteger(evaluator.ev(node))) as [number, number];
      if (last - first > MOST_STEPS) return raiseCalcError("DOMAIN");
      let total: NumericValue = realValue(start);
      // Counted from the first: at 10^99 a double plus 1 is itself, and the sum would never end.
      for (let step = 0; step <= last - first; step++) {
        const x = realValue(new DecNum(first).plus(step));
        const value = evaluator.withVar("X", x, () => evaluator.ev(term!));
        const next: CalcValue = isNumeric(value) ? combine(total, value) : value;
        if (!isNumeric(next)) return raiseCalcError("DATA TYPE");
        total = next;
      }
      return total;
    },
  };
}

/** Both results of a conversion also go into the variables X and Y. */
function conversion(
  convert: (a: DecNum, b: DecNum, evaluator: Evaluator) => readonly DecNum[],
): FunctionSpec {
  return {
    min: 2,
    max: 2,
    impl: ([a, b], evaluator) => {
      const [x, y] = convert(expectReal(a), expectReal(b), evaluator).map((part) =>
        realValue(round14(part)),
      ) as [NumericValue, NumericValue];
      evaluator.env.vars.X = x;
      evaluator.env.vars.Y = y;
      return listValue([x, y]);
    },
  };
}

const toPolar = conversion((x, y, { env }) => [
  DecNum.hypot(x, y),
  x.isZero() && y.isZero() ? DEC_ZERO : radToUnit(DecNum.atan2(y, x), env.angle),
]);

const toRectangular = conversion((r, angle, { env }) => [
  r.times(trigExact("cos", angle, env.angle)),
  r.times(trigExact("sin", angle, env.angle)),
]);

/** Rnd( of a model whose display rounds in its own way. */
export function roundingFunction(rounding: () => DisplayRounding): FunctionSpec {
  return {
    min: 1,
    max: 1,
    impl: ([value]) => {
      const x = expectReal(value);
      const { fix, sig } = rounding();
      return realValue(fix === null ? x.toSignificantDigits(sig) : x.toDecimalPlaces(fix));
    },
  };
}

/**
 * What the templates and menus of natural displays write into expressions. A model stands its own functions on
 * this table: `new FunctionTable(naturalFunctions)`.
 */
export const naturalFunctions = new FunctionTable(commonFunctions);

naturalFunctions.registerFunctions({
  nsInt: integral,
  nsDer: derivative,
  nsSum: series(0, addValues),
  nsProd: series(1, mulValues),
  nsTrn: { min: 1, max: 1, impl: ([matrix]) => matrixValue(transposeRows(expectMatrix(matrix))) },
  ...vectorFunctions,
  nsPol: toPolar,
  nsRec: toRectangular,
  nsRnd: roundingFunction(() => ({ fix: null, sig: 10 })),
});
