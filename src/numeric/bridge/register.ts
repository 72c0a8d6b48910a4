import { addFunctionName } from "../language/index.ts";
import { registerCalculusFunctions } from "./calculusFunctions.ts";
import { registerDistributionFunctions } from "./distributionFunctions.ts";
import { registerFloatFunctions } from "./floatFunctions.ts";
import { registerMatrixFunctions } from "./matrixFunctions.ts";
import { registerSeries } from "./series.ts";

let isRegistered = false;

/**
 * Offers the numeric library to the expressions and graphs of every calculator. A second registration would
 * undo what has replaced one of its functions since.
 */
export function registerBridgeFunctions(): void {
  if (isRegistered) return;
  isRegistered = true;
  addFunctionName("sortA", "SortA");
  addFunctionName("sortD", "SortD");
  registerCalculusFunctions();
  registerDistributionFunctions();
  registerMatrixFunctions();
  registerFloatFunctions();
  registerSeries();
}
