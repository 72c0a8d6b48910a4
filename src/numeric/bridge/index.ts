export { checkTimeBudget, EVALUATION_MILLISECONDS, withTimeBudget } from "../timeBudget.ts";
export { doubleToValue } from "./doubles.ts";
export { NUMLIB_ERROR_MAP, toCalcError, withCalcErrorMapping } from "./errorMapping.ts";
export { polishExtremum } from "./polishExtremum.ts";
export { registerBridgeFunctions } from "./register.ts";
export { snapDecimal } from "./shortDecimal.ts";
export { tidyRoot } from "./tidyRoot.ts";
