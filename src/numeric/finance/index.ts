export type { AmortRow } from "./amortization.ts";
export { amortization, roundTo } from "./amortization.ts";
export type { BondSpec } from "./bonds.ts";
export { bondPrice, bondYield } from "./bonds.ts";
export type { FinDate } from "./calendar.ts";
export { dateFromDayNumber, dayNumber, days360, daysBetween, daysInMonth } from "./calendar.ts";
export { irr, npv } from "./cashFlows.ts";
export type { DepreciationRow, DepreciationSpec } from "./depreciation.ts";
export { depreciationYear } from "./depreciation.ts";
export {
  annuityFactor,
  discountFactor,
  effectiveToNominal,
  nominalToEffective,
  periodicRate,
} from "./interest.ts";
export type { TvmVariable, TvmVars } from "./timeValue.ts";
export { solveTvm } from "./timeValue.ts";
