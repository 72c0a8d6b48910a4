export {
  linRegTInt,
  onePropZInt,
  tInterval,
  twoPropZInt,
  twoSampTInt,
  twoSampZInt,
  zInterval,
} from "./confidenceIntervals.ts";
export { inverseFit, polyFit, transformedFit } from "./decimalFits.ts";
export type { OneVarResult, TwoVarResult } from "./descriptive.ts";
export { fiveNumberSummary, oneVarStats, twoVarStats } from "./descriptive.ts";
export { momentsOf } from "./exactSums.ts";
export {
  anova,
  chi2GofTest,
  chi2Test,
  linRegTTest,
  onePropZTest,
  tTest,
  twoPropZTest,
  twoSampFTest,
  twoSampTTest,
  twoSampZTest,
  zTest,
} from "./hypothesisTests.ts";
export { levenbergMarquardt } from "./levenbergMarquardt.ts";
export { linearFit } from "./linearFit.ts";
export { medMedLine } from "./medMedLine.ts";
export type { SinusoidalOptions } from "./nonlinearRegressions.ts";
export { logisticReg, sinReg } from "./nonlinearRegressions.ts";
export type { RegressionResult } from "./regressionResult.ts";
export {
  cubicReg,
  expReg,
  linRegABX,
  linRegAXB,
  lnReg,
  pwrReg,
  quadReg,
  quartReg,
} from "./regressions.ts";
export type { Alternative, StatSample, TestResult } from "./samples.ts";
export { checkWeights, KahanAccumulator, kahanSum } from "./summation.ts";
