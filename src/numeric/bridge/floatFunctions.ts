/*
 * Registers derivative, integral and distribution functions in the form that graphs use, where
 * arguments are compiled functions of x and results are plain doubles. Each factory checks the
 * argument count once while compiling, then returns a function to call for every x. A failure at
 * one x gives NaN there, but a wrong count raises ARGUMENT before any point is computed.
 */
import { centralDifference, integrateValue } from "../analysis/index.ts";
import { raiseCalcError } from "../errors.ts";
import type { BoundCompiler, ExprNode, FloatFn, FloatFnFactory, FunctionTable } from "../language/index.ts";
import { checkTimeBudget, EVALUATION_MILLISECONDS, withTimeBudget } from "../timeBudget.ts";
import { DISTRIBUTION_FUNCTIONS } from "./distributionFunctions.ts";

/** A graph has a gap where a function fails. */
function gapOnFailure(compute: FloatFn): FloatFn {
  return (x) => {
    try {
      return compute(x);
    } catch {
      return Number.NaN;
    }
  };
}

function expectCount(args: readonly FloatFn[], min: number, max: number): void {
  if (args.length < min || args.length > max) raiseCalcError("ARGUMENT");
}

/** The first argument's expression as a function of the graphed variable and of the one that the second names. */
function compileInner(
  [expression, variable]: readonly ExprNode[],
  compileWith: BoundCompiler,
): (x: number, value: number) => number {
  // The second argument is only a name and is never evaluated; anything but a variable falls back
  // to X.
  const inner = compileWith(expression!, variable!.t === "var" ? variable.name : "X");
  return (x, value) => {
    checkTimeBudget();
    return inner(x, value);
  };
}

/** The compiled nDeriv, also for derivative functions that machines add. */
const floatDerivative: FloatFnFactory = (args, _env, nodes, compileWith) => {
  expectCount(args, 3, 4);
  const inner = compileInner(nodes, compileWith);
  const [, , point, step] = args;
  // x stays fixed while the inner variable moves: for nDeriv(XK,K,2) at x = 3, the difference is
  // taken of 3K around K = 2.
  return gapOnFailure((x) => centralDifference((value) => inner(x, value), point!(x), step?.(x)));
};

const integral: FloatFnFactory = (args, _env, nodes, compileWith) => {
  expectCount(args, 4, 5);
  const inner = compileInner(nodes, compileWith);
  const [, , lower, upper] = args;
  return gapOnFailure((x) =>
    withTimeBudget(EVALUATION_MILLISECONDS, () =>
      integrateValue((value) => inner(x, value), lower!(x), upper!(x)),
    ),
  );
};

export function registerFloatFunctions(table: FunctionTable): void {
  table.registerFloatFn("nDeriv", floatDerivative);
  table.registerFloatFn("fnInt", integral);
  for (const { name, min, max, compute } of DISTRIBUTION_FUNCTIONS) {
    table.registerFloatFn(name, (args) => {
      expectCount(args, min, max);
      return gapOnFailure((x) => {
        const value = compute(...args.map((argument) => argument(x)));
        // A graph needs one height per x, so a list result counts as a gap.
        return typeof value === "number" ? value : Number.NaN;
      });
    });
  }
}
