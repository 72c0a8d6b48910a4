/*
 * Compiles the nodes that run their body for many values of one name: derivatives, sums, products
 * and integrals. A derivative moves a variable that already exists around it and puts it back
 * afterwards, while a loop owns a fresh cell that hides an outer name. In both, the value is
 * written first and the body run next, since the body reads the variable when it runs.
 */
import { broadcastOp } from "../arithmetic.ts";
import { formulaDerivative, graphDerivative, graphIntegral, numberDerivative } from "../calculus.ts";
import { spendSteps } from "../effort.ts";
import { type Cell, cellAccessor, type EvalEnv } from "../environment.ts";
import { GraphError } from "../graphError.ts";
import { type GraphValue, toNumber } from "../graphValue.ts";
import { symbolicDerivative } from "../symbolicDerivative.ts";
import { type Compiler, numberCode, valueCode } from "./code.ts";

export const compileDerivative: Compiler<"deriv"> = ({ v, a }, context, compile) => {
  const variable = context.locals.get(v);
  // A variable can exist and still be fixed, as radiusAccessor is: it has no set, so nothing can
  // be varied.
  if (!variable?.set) {
    const isConstant = !variable && context.scope.consts.has(v);
    throw new GraphError(isConstant ? "grapher.err.derivConst" : "grapher.err.derivVar", { v });
  }
  const code = compile(a, context);
  const differentiate = <Value>(
    env: EvalEnv,
    run: (env: EvalEnv) => Value,
    derivative: (f: (u: number) => Value, x: number) => Value,
  ): Value => {
    // Kept as found and restored below, because the rest of the line still needs it: in x +
    // d/dx(x^2) a moved x would spoil whatever is read later. The slope itself is taken at the
    // number toNumber makes of it.
    const here = variable.get(env);
    const at = (u: number) => {
      variable.set!(env, u);
      return run(env);
    };
    const value = derivative(at, toNumber(here));
    variable.set!(env, here as number);
    return value;
  };
  if (code.isNumber) {
    // The formula is compiled in the same context and so reads the same variable. Without a
    // formula, or if it is not a number code, the slope comes from values of the function alone.
    const formula = symbolicDerivative(a, v, 1, context.scope);
    const derived = formula && compile(formula, context);
    if (derived?.isNumber) {
      const slopeIn = (env: EvalEnv) => (u: number) => {
        variable.set!(env, u);
        return derived.run(env);
      };
      return numberCode((env) =>
        differentiate(env, code.run, (f, x) => formulaDerivative(slopeIn(env), f, x, 1)),
      );
    }
    return numberCode((env) => differentiate(env, code.run, numberDerivative));
  }
  return valueCode((env) => differentiate(env, code.run, graphDerivative));
};

/** sum, prod and int, each with a variable of its own. */
export const compileLoop: Compiler<"loop"> = ({ op, body, v, lo, hi }, context, compile) => {
  // The bounds belong to the outside: in int(t^2 x, t, x, 2x) they are compiled before t exists.
  const [from, to] = [compile(lo, context).run, compile(hi, context).run];
  const cell: Cell = { v: Number.NaN };
  // The promise of numbers holds, since bodyIn writes the numeric loop counter or integration
  // point.
  const locals = new Map(context.locals).set(v, cellAccessor(cell, true));
  const code = compile(body, { ...context, locals });
  const bodyIn =
    <Value>(run: (env: EvalEnv) => Value, env: EvalEnv) =>
    (u: number): Value => {
      cell.v = u;
      return run(env);
    };
  if (op === "int") {
    return numberCode((env) => {
      const [a, b] = [toNumber(from(env)), toNumber(to(env))];
      const f = bodyIn(code.run, env);
      return graphIntegral((u) => toNumber(f(u)), a, b);
    });
  }
  // The neutral element is also the result of an empty loop: a sum from 5 to 1 is 0, a product 1.
  const [start, sign] = op === "sum" ? ([0, "+"] as const) : ([1, "*"] as const);
  const bounds = (env: EvalEnv) => loopBounds(toNumber(from(env)), toNumber(to(env)));
  if (code.isNumber) {
    const combine = op === "sum" ? (a: number, b: number) => a + b : (a: number, b: number) => a * b;
    return numberCode((env) => {
      const range = bounds(env);
      const f = bodyIn(code.run, env);
      let result: number = range ? start : Number.NaN;
      if (range) for (let n = range.first; n <= range.last; n++) result = combine(result, f(n));
      return result;
    });
  }
  return valueCode((env) => {
    const range = bounds(env);
    const f = bodyIn<GraphValue>(code.run, env);
    // The start is a plain number and takes the shape of the first term: for L = [4, 5, 6], the
    // sum of n L over n = 1, 2 is 0 + [4, 5, 6] + [8, 10, 12] = [12, 15, 18].
    let result: GraphValue = range ? start : Number.NaN;
    if (range) for (let n = range.first; n <= range.last; n++) result = broadcastOp(result, f(n), sign);
    return result;
  });
};

const LONGEST_LOOP = 100_000;

/**
 * Bounds are rounded to whole numbers, and one that is not finite leads to NaN through undefined.
 */
function loopBounds(lower: number, upper: number): { first: number; last: number } | undefined {
  const [first, last] = [Math.round(lower), Math.round(upper)];
  if (!Number.isFinite(first) || !Number.isFinite(last)) return undefined;
  if (last - first > LONGEST_LOOP) throw new GraphError("grapher.err.loopTooLong", { n: LONGEST_LOOP });
  // Paid on each run of the loop, so nesting adds up: an inner sum from 1 to 9999 costs 9998
  // steps, and the hundredth one exceeds the million.
  spendSteps(Math.max(0, last - first));
  return { first, last };
}
