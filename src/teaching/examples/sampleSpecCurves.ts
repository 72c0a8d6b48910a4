import type { GraphSpec } from "../../machines/contract.ts";
import type { Polyline } from "../../machines/screen.ts";
import {
  type CalcEnv,
  commonFunctions,
  compileFloat,
  createEnv,
  FunctionTable,
  raiseCalcError,
  registerBridgeFunctions,
  sampleFunction,
  sampleParametric,
  samplePolar,
} from "../../numeric/index.ts";
import { exampleColors } from "./graphExample.ts";
import { standardWindow } from "./specText.ts";

/** What the graphing models understand in a function that is handed to them. */
export const graphFunctions = new FunctionTable(commonFunctions);
registerBridgeFunctions(graphFunctions);

export interface SpecCurve {
  readonly color: string;
  /** In the graph's own units. */
  readonly segs: readonly Polyline[];
}

/** A letter that no calculator knows would count as 0, and draw a flat line. */
const noVariables = new Proxy<CalcEnv["vars"]>({}, { get: () => raiseCalcError("UNDEFINED") });

const fullTurn = { min: 0, max: 6.2832, step: 0.1 } as const;

function sampleExpr(expr: string, spec: GraphSpec, env: CalcEnv, columns: number): readonly Polyline[] {
  const window = { ...standardWindow, ...spec.window };
  switch (spec.mode) {
    case "func":
      // Coarser than on a calculator: a whole page of small pictures is drawn at once.
      return sampleFunction(compileFloat(expr, env, "X"), window, columns, {
        maxDepth: 5,
        pixelH: Math.round((columns * 2) / 3),
      });
    case "par": {
      const { tmin = fullTurn.min, tmax = fullTurn.max, tstep = fullTurn.step } = window;
      const [x = "", y = ""] = expr.split(";");
      return sampleParametric(
        compileFloat(x, env, "T"),
        compileFloat(y, env, "T"),
        tmin,
        tmax,
        tstep,
        window,
      );
    }
    case "pol": {
      const { thetamin = fullTurn.min, thetamax = fullTurn.max, thetastep = fullTurn.step } = window;
      return samplePolar(compileFloat(expr, env, "θ"), thetamin, thetamax, thetastep, env.angle, window);
    }
  }
}

/** The curves of a graph. A function that can't be drawn is left out. */
export function sampleSpecCurves(spec: GraphSpec, columns = 132): readonly SpecCurve[] {
  const env = createEnv({ angle: spec.angle ?? "RAD", vars: noVariables, functions: graphFunctions });
  return spec.fns.flatMap(({ expr, color = exampleColors[0] }) => {
    try {
      return [{ color, segs: sampleExpr(expr, spec, env, columns) }];
    } catch {
      return [];
    }
  });
}
