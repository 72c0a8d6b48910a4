import {
  angleAccessor,
  angleDegreesAccessor,
  compileCode,
  compileRows,
  type EvalEnv,
  GraphError,
  type GraphScope,
  type GraphValue,
  isList,
  isPoint,
  type NumberCode,
  newEvalEnv,
  radiusAccessor,
  startEvaluation,
  tAccessor,
  thetaAccessor,
  toNumber,
  toPointList,
  type VariableAccessor,
  withoutSinglePoints,
  xAccessor,
  yAccessor,
} from "../evaluate/index.ts";
import type { GraphNode } from "../language/index.ts";
import type { ItemAnalysis, PlaneDifference, RealFunction } from "./itemAnalysis.ts";

const MOST_CURVES = 50;
/** Where an expression is tried out to see what it gives. */
const PROBES = [0.123, -1.7, 2.9] as const;

const variables = {
  x: ["x", xAccessor],
  y: ["y", yAccessor],
  θ: ["th", thetaAccessor],
} as const satisfies Record<string, readonly [keyof EvalEnv, VariableAccessor]>;

export type CurveVariable = keyof typeof variables;

const numbered = <Value>(count: number, make: (index: number) => Value): readonly Value[] =>
  Array.from({ length: Math.min(count, MOST_CURVES) }, (_, index) => make(index));

/**
 * The expression as functions of its variable: one, or one for each entry when there are lists in it. `letter` is what
 * the expression calls the variable.
 */
export function compileFamily(
  node: GraphNode,
  scope: GraphScope,
  variable: CurveVariable,
  letter: string = variable,
): readonly RealFunction[] {
  const [field, accessor] = variables[variable];
  const context = { scope, locals: new Map<string, VariableAccessor>([[letter, accessor]]) };
  const env = newEvalEnv();
  const functionOf = (run: (env: EvalEnv) => number): RealFunction =>
    withoutSinglePoints(env, (value) => {
      startEvaluation();
      env[field] = value;
      return run(env);
    });
  const code = compileCode(node, context);
  let count: number | undefined;
  for (const probe of PROBES) {
    startEvaluation();
    env[field] = probe;
    const result = code.run(env);
    if (isPoint(result)) throw new GraphError("grapher.err.pointCurve");
    if (!isList(result)) continue;
    count = result.length;
    break;
  }
  if (code.isNumber) return [functionOf(code.run)];
  if (count === undefined) return [functionOf((at) => toNumber(code.run(at)))];
  const rows = compileRows(node, context);
  if (rows) return numbered(count, (row) => functionOf((at) => rows.run(at, row)));
  return numbered(count, (index) =>
    functionOf((at) => {
      const value = code.run(at);
      return toNumber(isList(value) ? value[index] : value);
    }),
  );
}

/** Left minus right over the plane, with r and θ as the polar coordinates of the point. */
export function compileDifference(left: GraphNode, right: GraphNode, scope: GraphScope): PlaneDifference {
  const locals = new Map<string, VariableAccessor>([
    ["x", xAccessor],
    ["y", yAccessor],
    ["r", radiusAccessor],
    ["θ", scope.deg ? angleDegreesAccessor : angleAccessor],
  ]);
  const env = newEvalEnv();
  const at = (x: number, y: number) => {
    startEvaluation();
    env.x = x;
    env.y = y;
    return env;
  };
  const [runLeft, runRight] = [left, right].map((side) => {
    const code = compileCode(side, { scope, locals });
    // A mistake shows when the side is tried out, and a list or a point has no place here.
    if (typeof code.run(at(PROBES[0], PROBES[1])) !== "number") throw new GraphError("grapher.err.generic");
    return code.isNumber ? code.run : (place: EvalEnv) => toNumber(code.run(place));
  }) as [NumberCode["run"], NumberCode["run"]];
  return {
    F: withoutSinglePoints(env, (x, y) => runLeft(at(x, y)) - runRight(env)),
    size: (x, y) => Math.max(Math.abs(runLeft(at(x, y))), Math.abs(runRight(env))),
  };
}

/** The points that the expression gives as t goes on, a curve for each. */
export function compileParametric(node: GraphNode, scope: GraphScope): NonNullable<ItemAnalysis["param"]> {
  const { run } = compileCode(node, { scope, locals: new Map([["t", tAccessor]]) });
  const env = newEvalEnv();
  let lastT = Number.NaN;
  let lastValue: GraphValue = Number.NaN;
  const valueAt = (t: number) => {
    // Both coordinates of a point are asked for one after the other.
    if (t !== lastT) {
      startEvaluation();
      env.t = t;
      lastValue = run(env);
      lastT = t;
    }
    return lastValue;
  };
  const points = toPointList(valueAt(0.5));
  if (!points) throw new GraphError("grapher.err.paramPoint");
  const coordinate = (name: "x" | "y") =>
    numbered(
      points.length,
      (index): RealFunction =>
        withoutSinglePoints(env, (t) => {
          const value = valueAt(t);
          const point = isList(value) ? value[index] : value;
          return isPoint(point) ? point[name] : Number.NaN;
        }),
    );
  return { fx: coordinate("x"), fy: coordinate("y") };
}
