import { averageFunctions } from "./averageFunctions.ts";
import { listFunctions } from "./listFunctions.ts";
import { matrixFunctions } from "./matrixFunctions.ts";
import { randomFunctions } from "./randomFunctions.ts";
import { commonFunctions } from "./registry.ts";
import { scalarFunctions } from "./scalarFunctions.ts";

/**
 * Importing this module fills the registry with the functions that every calculator has. The evaluator only
 * knows the registry, so whoever evaluates without `numeric/index.ts` imports this module too.
 */
for (const functions of [scalarFunctions, randomFunctions, listFunctions, averageFunctions, matrixFunctions])
  commonFunctions.registerFunctions(functions);
commonFunctions.close();
