import { addFunctionName } from "../language/index.ts";
import { registerCalculusFunctions } from "./calculusFunctions.ts";
import { registerDistributionFunctions } from "./distributionFunctions.ts";
import { registerFloatFunctions } from "./floatFunctions.ts";
import { registerMatrixFunctions } from "./matrixFunctions.ts";

let isRegistered = false;

/**
 * Offers the numeric library to calculator expressions and to graphs. All machines share one registry: a
 * second registration would undo what a machine has replaced since.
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
}
