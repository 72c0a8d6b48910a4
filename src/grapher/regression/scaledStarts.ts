import { freeNames, type GraphScope, isList, toNumberList } from "../evaluate/index.ts";
import type { FitData, Vector } from "./fitData.ts";
import { linearUnknowns, solveLinear } from "./linearPart.ts";
import type { RegressionDefinition } from "./regressionResult.ts";

/** More unknowns would have too many combinations. */
const MOST_UNKNOWNS = 3;
const BEST = 3;

/** Every way to choose one of the values for each place. */
function combinations(values: Vector, places: number): Vector[] {
  if (places === 0) return [[]];
  return combinations(values, places - 1).flatMap((others) => values.map((value) => [value, ...others]));
}

/**
 * Where the search begins when it found nothing near 1: at places, widths and rates of the size of the data. The
 * middle of a growth from 1900 to 1995 is near 1950, and its rate near a tenth.
 */
export function scaledStarts(
  { rhs, params }: RegressionDefinition,
  fit: FitData,
  scope: GraphScope,
): Vector[] {
  const list = [...freeNames(rhs, scope.fns)].map((name) => scope.consts.get(name) ?? 0).find(isList);
  if (!list) return [];
  const all = toNumberList(list);
  const xs = fit.rows.map((row) => all[row] ?? Number.NaN);
  const [first, last] = [Math.min(...xs), Math.max(...xs)];
  const width = last - first;
  if (!(width > 0)) return [];
  const middle = (first + last) / 2;
  const linear = linearUnknowns(
    fit,
    params.map(() => middle),
  );
  const bent = params.flatMap((_, index) => (linear.includes(index) ? [] : [index]));
  if (bent.length === 0 || bent.length > MOST_UNKNOWNS) return [];
  // A peak has its squared width or the inverse of that.
  const squares = [(width / 4) ** 2, (4 / width) ** 2];
  const sizes = [middle, width / 4, 1 / width, 5 / width, -5 / width, 10 / width, 20 / width, ...squares];
  const starts = combinations(sizes, bent.length).map((values) => {
    const start = params.map((_, index) => values[bent.indexOf(index)] ?? 1);
    const p = solveLinear(fit, start, linear) ?? start;
    return { p, sse: fit.sumOfSquares(p) };
  });
  return starts
    .sort((a, b) => a.sse - b.sse)
    .slice(0, BEST)
    .map(({ p }) => p);
}
