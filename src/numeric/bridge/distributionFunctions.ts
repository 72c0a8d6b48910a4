/*
 * Keeps one table of the probability distributions and registers each entry as a calculator
 * function. The table gives the argument counts, the place that may hold a list and the routine
 * that computes in doubles. A call turns its arguments into doubles, runs the routine once or once
 * per list item, and turns the result back into calculator values, with thrown errors mapped on
 * the way out. The float functions for graphs read the same table, so a changed entry affects
 * both.
 */
import {
  binomCdf,
  binomPdf,
  chi2Cdf,
  chi2Pdf,
  fCdf,
  fPdf,
  geometCdf,
  geometPdf,
  invNormal,
  invT,
  normalCdf,
  normalPdf,
  poissonCdf,
  poissonPdf,
  tCdf,
  tPdf,
} from "../analysis/index.ts";
import { numlibFail } from "../errors.ts";
import type { FunctionTable } from "../language/index.ts";
import type { CalcValue } from "../values.ts";
import { listValue } from "../values.ts";
import { doubleToValue, mapOverList, realToDouble } from "./doubles.ts";
import { withCalcErrorMapping } from "./errorMapping.ts";

type Distribution = (...args: number[]) => number | readonly number[];

export interface DistributionFunction {
  readonly name: string;
  readonly alias?: string;
  readonly min: number;
  readonly max: number;
  /** The place of the argument that may be a list. */
  readonly listed?: number;
  readonly compute: Distribution;
}

/**
 * The order matters: the fourth argument of invNorm is an index into this list, so 0 is LEFT, 1 is
 * CENTER and 2 is RIGHT.
 */
const TAILS = ["LEFT", "CENTER", "RIGHT"] as const;

function inverseNormal(p: number, mean?: number, deviation?: number, tail = 0): number | readonly number[] {
  const side = TAILS[tail];
  // A tail such as 3 or 0.5 finds no entry and ends here.
  if (!side) numlibFail("DOMAIN");
  return invNormal(p, mean, deviation, side);
}

export const DISTRIBUTION_FUNCTIONS: readonly DistributionFunction[] = [
  { name: "normalpdf", min: 1, max: 3, listed: 0, compute: normalPdf },
  { name: "normalcdf", min: 2, max: 4, compute: normalCdf },
  { name: "invNorm", min: 1, max: 4, compute: inverseNormal },
  { name: "invT", min: 2, max: 2, compute: invT },
  { name: "tpdf", min: 2, max: 2, listed: 0, compute: tPdf },
  { name: "tcdf", min: 3, max: 3, compute: tCdf },
  { name: "chi2pdf", alias: "χ²pdf", min: 2, max: 2, listed: 0, compute: chi2Pdf },
  { name: "chi2cdf", alias: "χ²cdf", min: 3, max: 3, compute: chi2Cdf },
  { name: "Fpdf", min: 3, max: 3, listed: 0, compute: fPdf },
  { name: "Fcdf", min: 4, max: 4, compute: fCdf },
  { name: "binompdf", min: 2, max: 3, listed: 2, compute: binomPdf },
  { name: "binomcdf", min: 2, max: 3, listed: 2, compute: binomCdf },
  { name: "poissonpdf", min: 2, max: 2, listed: 1, compute: poissonPdf },
  { name: "poissoncdf", min: 2, max: 2, listed: 1, compute: poissonCdf },
  { name: "geometpdf", min: 2, max: 2, listed: 1, compute: geometPdf },
  { name: "geometcdf", min: 2, max: 2, listed: 1, compute: geometCdf },
];

/**
 * Without a list at the listed place, the routine runs once with all arguments.
 */
function evaluateDistribution(compute: Distribution, args: readonly CalcValue[], listed?: number): CalcValue {
  const argument = listed === undefined ? undefined : args[listed];
  if (listed !== undefined && argument?.k === "list") {
    // The 0 only holds the list's place, since a list can't become one double:
    // binompdf(5,0.5,{1,2}) gives [5, 0.5, 0], and then 1 and 2 take the place of the 0 in turn.
    const numbers = args.map((arg, i) => (i === listed ? 0 : realToDouble(arg)));
    return mapOverList(
      argument,
      (x) => compute(...numbers.map((number, i) => (i === listed ? x : number))) as number,
    );
  }
  // Even with plain numbers a routine may return several, which become a list.
  const result = compute(...args.map(realToDouble));
  return typeof result === "number" ? doubleToValue(result) : listValue(result.map(doubleToValue));
}

export function registerDistributionFunctions(table: FunctionTable): void {
  for (const { name, alias, min, max, listed, compute } of DISTRIBUTION_FUNCTIONS) {
    const impl = (args: readonly CalcValue[]) =>
      withCalcErrorMapping(() => evaluateDistribution(compute, args, listed));
    table.registerFunction(name, { min, max, impl }, alias);
  }
}
