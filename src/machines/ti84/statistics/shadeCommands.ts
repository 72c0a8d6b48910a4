/*
 * Computes the probability between two bounds and offers a graph with that part of the density
 * shaded. The table supplies the area and density functions, and one shared `run` handles all four
 * commands. Calculation and curve are finished when the command runs, while the graph screen
 * itself is made when `view` is called.
 */
import { chi2Cdf, chi2Pdf, fCdf, fPdf, normalCdf, normalPdf, tCdf, tPdf } from "../../../numeric/index.ts";
import { guardNumeric, Ti84Error } from "../errors.ts";
import type { LineCommand } from "../extension.ts";
import { withoutClosing } from "../lineExecution.ts";
import { DONE } from "../plainCommand.ts";
import type { Token } from "../tokens.ts";
import { requireAtMost } from "./data.ts";
import { distributionCurve, shadeUnderCurve } from "./distributionGraph.ts";

/**
 * Both functions take two parameters for every distribution. Where `parameterCount` is 1, the
 * second is filled with 0 unless a default exists.
 */
interface Distribution {
  /** How many parameters follow the bounds, and what stands for those left out. */
  readonly parameterCount: number;
  readonly defaults?: readonly number[];
  area(low: number, high: number, first: number, second: number): number;
  density(x: number, first: number, second: number): number;
}

const distributions: Readonly<Record<Token, Distribution>> = {
  "ShadeNorm(": { parameterCount: 2, defaults: [0, 1], area: normalCdf, density: normalPdf },
  "ShadeT(": { parameterCount: 1, area: tCdf, density: tPdf },
  "Shadeχ²(": { parameterCount: 1, area: chi2Cdf, density: chi2Pdf },
  "ShadeF(": { parameterCount: 2, area: fCdf, density: fPdf },
};

export const shadeCommands: readonly LineCommand[] = Object.entries(distributions).map(
  ([tok, { parameterCount, defaults = [], area, density }]) => ({
    tok,
    run: (machine, args) => {
      const given = withoutClosing(args);
      requireAtMost(given, 2 + parameterCount);
      const [low, high, ...parameters] = given.map((arg) => machine.evalNum(arg));
      // `ShadeNorm(⁻1,1)` has no parameters left after the bounds and gets 0 and 1. The other
      // distributions have no defaults, so a missing parameter stays undefined and leads to the
      // ARGUMENT error.
      const [first = defaults[0], second = defaults[1]] = parameters;
      const isComplete = first !== undefined && (parameterCount < 2 || second !== undefined);
      if (low === undefined || high === undefined || !isComplete) throw new Ti84Error("ARGUMENT");

      const probability = guardNumeric(() => area(low, high, first, second ?? 0));
      const { xmin, xmax } = machine.win;
      // The bounds are cut to the window for shading alone. From −5 to 1 in a window from −3 to 3,
      // the shade begins at −3 while the area still counts from −5. Bounds wholly outside the
      // window leave no shade.
      const graph = {
        curves: [distributionCurve((x) => density(x, first, second ?? 0), xmin, xmax)],
        shade: shadeUnderCurve(Math.max(low, xmin), Math.min(high, xmax)),
        bottom: [
          `Area=${machine.num(probability)}`,
          `low=${machine.numFit(low, 9)} up=${machine.numFit(high, 9)}`,
        ],
      };
      return { ...DONE, view: () => machine.make("graph", "static", graph) };
    },
  }),
);
