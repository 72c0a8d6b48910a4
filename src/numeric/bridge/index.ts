export { checkTimeBudget, EVALUATION_MILLISECONDS, withTimeBudget } from "../timeBudget.ts";
export { compileOrEvaluate } from "./arguments.ts";
export { toCalcError } from "./errorMapping.ts";
export { polishExtremum } from "./polishExtremum.ts";
export { registerBridgeFunctions } from "./register.ts";
export { confirmedRoot, rootNear } from "./rootNear.ts";
export { agreeAt, seriesFunction, seriesTree } from "./series.ts";
export { tidyRoot } from "./tidyRoot.ts";
