export { fitGraphRegression } from "./fitGraphRegression.ts";
export type { NameResolver, RegressionDefinition, RegressionResult } from "./regressionResult.ts";
export { isFitFailure } from "./regressionResult.ts";
