export { brentRoot } from "./brentRoot.ts";
export { centralDifference } from "./centralDifference.ts";
export { chi2Cdf, chi2Pdf, chi2Tails } from "./chiSquare.ts";
export { followToEnd, isSettled } from "./curveEnd.ts";
export type { SampleOptions, SampleWindow } from "./curveSampler.ts";
export { PROBE_FRACTION, sampleFunction, sampleParametric, samplePolar } from "./curveSampler.ts";
export { derivativeRidders, extrapolateDerivative } from "./derivative.ts";
export { binomCdf, binomPdf, geometCdf, geometPdf, poissonCdf, poissonPdf } from "./discrete.ts";
export { erf, erfc, normalLower, normalUpper } from "./errorFunction.ts";
export { fMaxOn, fMinOn } from "./extrema.ts";
export { fadesOut } from "./fadesOut.ts";
export { fCdf, fPdf, fTails } from "./fDistribution.ts";
export { logGamma } from "./gamma.ts";
export { gammaFn } from "./gammaFunction.ts";
export { gaussKronrodPanel, integrate, integrateValue } from "./integral.ts";
export { solveLinearSystem } from "./linearSystem.ts";
export { listToNumbers, numbersToList } from "./listConversion.ts";
export { invNormal, normalCdf, normalPdf } from "./normal.ts";
export { normalQuantile } from "./normalQuantile.ts";
export { cleanRoot, polyRoots, sortRoots } from "./polynomialRoots.ts";
export { comesNearZero, RootFinder } from "./rootFinder.ts";
export type { PreciseFunction } from "./rootJudge.ts";
export { judgeRoot, sizeBeside } from "./rootJudge.ts";
export type { SolveResult } from "./rootSearch.ts";
export {
  intersectOn,
  requireSolvable,
  rootOnInterval,
  solveFromGuess,
  touchesAxis,
} from "./rootSearch.ts";
export type { RealFunction } from "./safeEval.ts";
export { safeEval } from "./safeEval.ts";
export type { CurvePoint } from "./segmentBuilder.ts";
export { SegmentBuilder } from "./segmentBuilder.ts";
export { snapDecimal } from "./shortDecimal.ts";
export { invT, tCdf, tPdf, tTails } from "./studentT.ts";
export { isOnAxis } from "./touchingRoot.ts";
export { extremaInWindow, lastWhere, rootsInWindow } from "./windowSearch.ts";
