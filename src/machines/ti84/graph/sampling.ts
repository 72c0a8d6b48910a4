import {
  checkTimeBudget,
  EVALUATION_MILLISECONDS,
  type SampleOptions,
  sampleFunction,
  sampleParametric,
  samplePolar,
  withTimeBudget,
} from "../../../numeric/index.ts";
import type { Polyline } from "../../screen.ts";
import { guardNumeric } from "../errors.ts";
import type { Ti84Machine } from "../machine.ts";
import type { GraphFunction, RealFunction } from "./compile.ts";
import { COLUMN_STEPS, type GraphWindow, ROW_STEPS } from "./window.ts";

/** Points in one column of the display: more of them only slow down what is noise, such as dice. */
const COLUMN_BUDGET = 48;
const sampleOptions: SampleOptions = {
  pixelH: ROW_STEPS + 1,
  maxDepth: 8,
  columnBudget: COLUMN_BUDGET,
  showsDots: true,
};

/**
 * All points of a picture or a search share the time of one evaluation, so that a slow function can't hold
 * the page for hours. Searches take a failing point for a gap; the last check finds what they swallowed.
 */
export const withinEvaluationTime = <Result>(action: () => Result): Result =>
  guardNumeric(() =>
    withTimeBudget(EVALUATION_MILLISECONDS, () => {
      const result = action();
      checkTimeBudget();
      return result;
    }),
  );

export const sampleCurve = (f: RealFunction, window: GraphWindow): Polyline[] =>
  sampleFunction(f, window, COLUMN_STEPS + 1, sampleOptions);

/** The polylines of a graphed function, whatever the graph mode. */
export function sampleGraphFunction({ win, mode }: Ti84Machine, { f, g }: GraphFunction): Polyline[] {
  if (g) return sampleParametric(f, g, win.tmin, win.tmax, win.tstep, win);
  if (mode.graph === "pol") return samplePolar(f, win.thmin, win.thmax, win.thstep, mode.angle, win);
  return sampleCurve(f, win);
}
