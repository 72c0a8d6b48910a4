import { fMaxOn, fMinOn, integrateValue } from "../analysis/index.ts";
import { raiseCalcError } from "../errors.ts";
import {
  type Evaluator,
  type ExprNode,
  expectInteger,
  expectReal,
  type FunctionTable,
  type LazyFunctionSpec,
} from "../language/index.ts";
import { withinEvaluation } from "../timeBudget.ts";
import type { CalcValue } from "../values.ts";
import { checkRange, DEC_ZERO, noteDouble, realValue, toDec } from "../values.ts";
import { boundVariableName, compileOrEvaluate, evalWithBinding } from "./arguments.ts";
import { doubleToValue, realToDouble } from "./doubles.ts";
import { withCalcErrorMapping } from "./errorMapping.ts";
import { polishExtremum } from "./polishExtremum.ts";
import { rootNear } from "./rootNear.ts";

/** The expression, the name of its variable, and the nodes behind them. */
interface CalculusCall {
  readonly expression: ExprNode;
  readonly name: string;
  readonly rest: readonly ExprNode[];
  readonly evaluator: Evaluator;
}

function calculusFunction(
  min: number,
  max: number,
  compute: (call: CalculusCall) => CalcValue,
): LazyFunctionSpec {
  return {
    min,
    max,
    lazy: true,
    impl: ([expression, variable, ...rest], evaluator) =>
      withinEvaluation(evaluator, () =>
        withCalcErrorMapping(() =>
          compute({ expression: expression!, name: boundVariableName(variable!), rest, evaluator }),
        ),
      ),
  };
}

const DEFAULT_STEP = toDec("0.001");

/** (expression, variable, point, step?), in decimals. */
const derivative = calculusFunction(3, 4, ({ expression, name, rest, evaluator }) => {
  const [point, step = DEFAULT_STEP] = rest.map((node) => expectReal(evaluator.ev(node)));
  if (!step.isPos()) return raiseCalcError("DOMAIN");
  const right = evalWithBinding(expression, name, point!.plus(step), evaluator);
  const left = evalWithBinding(expression, name, point!.minus(step), evaluator);
  return realValue(checkRange(right.minus(left).div(step.times(2))));
});

/** (expression, variable, lower, upper, tolerance?) */
const integral = calculusFunction(4, 5, ({ expression, name, rest, evaluator }) => {
  const [lower, upper, tolerance] = rest.map((node) => realToDouble(evaluator.ev(node)));
  const f = compileOrEvaluate(expression, name, evaluator);
  return doubleToValue(integrateValue(f, lower!, upper!, tolerance));
});

function boundPair(value: CalcValue): [number, number] {
  if (value.k !== "list" || value.v.length !== 2) return raiseCalcError("DIM MISMATCH");
  return value.v.map(realToDouble) as [number, number];
}

/** What becomes zero where an equation holds; as a comparison it would be 0 nearly everywhere, its "root". */
const differenceOfSides = (node: ExprNode): ExprNode =>
  node.t === "bin" && node.op === "=" ? { ...node, op: "-" } : node;

/** (expression or equation, variable, guess, bounds?); a guess of two items is an interval that begins with the guess. */
const root = calculusFunction(3, 4, ({ expression, name, rest, evaluator }) => {
  const [guess, bounds] = rest.map((node) => evaluator.ev(node));
  const typedBounds = bounds && boundPair(bounds);
  const isInterval = guess!.k === "list" && guess!.v.length === 2;
  const [lower, upper] = isInterval ? boundPair(guess!) : (typedBounds ?? []);
  const difference = differenceOfSides(expression);
  const start = realToDouble(guess!.k === "list" ? guess!.v[0] : guess);
  const near = rootNear(
    (x) => evalWithBinding(difference, name, x, evaluator),
    compileOrEvaluate(difference, name, evaluator),
    start,
    lower,
    upper,
  );
  // In an equation around this one, more digits change nothing of it.
  noteDouble();
  return near.root ? realValue(checkRange(near.root)) : raiseCalcError("NO SIGN CHG");
});

/** (expression, variable, lower, upper, tolerance?); other calculators' tolerance is accepted and not needed. */
function extremum(search: typeof fMinOn): LazyFunctionSpec {
  return calculusFunction(4, 5, ({ expression, name, rest, evaluator }) => {
    const bounds = rest.slice(0, 2).map((node) => realToDouble(evaluator.ev(node)));
    const [lower, upper] = bounds.sort((a, b) => a - b) as [number, number];
    const f = compileOrEvaluate(expression, name, evaluator);
    // Between 0 and 1ᴇ-5 an extremum has digits below the tolerance that larger intervals get.
    const largest = Math.max(Math.abs(lower), Math.abs(upper), upper - lower);
    const tolerance = 1e-10 * Math.min(largest, Math.max(1, upper - lower));
    return doubleToValue(polishExtremum(f, search(f, lower, upper).x, lower, upper, tolerance));
  });
}

const MOST_STEPS = 100_000;

/** (expression, variable, first, last) */
const sum = calculusFunction(4, 4, ({ expression, name, rest, evaluator }) => {
  const [first, last] = rest.map((node) => expectInteger(evaluator.ev(node))) as [number, number];
  if (last - first > MOST_STEPS) return raiseCalcError("DOMAIN");
  let total = DEC_ZERO;
  // Counted from the first: at ᴇ99 a double plus 1 is itself, and the sum would never end.
  for (let step = 0; step <= last - first; step++) {
    const index = toDec(first).plus(step);
    total = checkRange(total.plus(evalWithBinding(expression, name, index, evaluator)));
  }
  return realValue(total);
});

export function registerCalculusFunctions(table: FunctionTable): void {
  table.registerFunction("nDeriv", derivative);
  table.registerFunction("fnInt", integral);
  table.registerFunction("solve", root);
  table.registerFunction("fMin", extremum(fMinOn));
  table.registerFunction("fMax", extremum(fMaxOn));
  table.registerFunction("sigma", sum, "Σ");
}
