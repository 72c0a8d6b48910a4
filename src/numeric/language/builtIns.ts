import { registerAverageFunctions } from "./averageFunctions.ts";
import { registerListFunctions, registerSequenceFunction } from "./listFunctions.ts";
import { registerMatrixFunctions } from "./matrixFunctions.ts";
import { registerRandomFunctions } from "./randomFunctions.ts";
import { commonFunctions } from "./registry.ts";
import { registerScalarFunctions } from "./scalarFunctions.ts";

/**
 * Importing this module fills the registry with the functions that every calculator has. The evaluator only
 * knows the registry, so whoever evaluates without `numeric/index.ts` imports this module too.
 */
registerScalarFunctions();
registerRandomFunctions();
registerListFunctions();
registerAverageFunctions();
registerSequenceFunction();
registerMatrixFunctions();
commonFunctions.close();
