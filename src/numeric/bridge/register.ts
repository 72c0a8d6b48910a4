/*
 * Fills one function table by running the registration of each function group in turn.
 */
import type { FunctionTable } from "../language/index.ts";
import { registerCalculusFunctions } from "./calculusFunctions.ts";
import { registerDistributionFunctions } from "./distributionFunctions.ts";
import { registerFloatFunctions } from "./floatFunctions.ts";
import { registerMatrixFunctions } from "./matrixFunctions.ts";
import { registerSeries } from "./series.ts";

/** Offers the numeric library to the expressions and graphs that use this table. */
export function registerBridgeFunctions(table: FunctionTable): void {
  table.addFunctionName("sortA", "SortA");
  table.addFunctionName("sortD", "SortD");
  registerCalculusFunctions(table);
  registerDistributionFunctions(table);
  registerMatrixFunctions(table);
  // The distributions are registered twice under the same names: above for calculator values, here
  // for the doubles of graphs.
  registerFloatFunctions(table);
  registerSeries(table);
}
