export { fitGraphRegression } from "./fitGraphRegression.ts";
export type { NameResolver, RegressionResult } from "./regressionResult.ts";
export { isFitFailure } from "./regressionResult.ts";
