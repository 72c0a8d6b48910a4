export type { AmortRow } from "./amortization.ts";
export { amortization, roundTo } from "./amortization.ts";
export type { BondPrice, BondSpec, CouponSchedule } from "./bonds.ts";
export { bondPrice, bondYield, couponSchedule } from "./bonds.ts";
export type { FinDate } from "./calendar.ts";
export {
  addMonths,
  compareFinDates,
  dateFromDayNumber,
  dayNumber,
  days360,
  daysBetween,
  daysInMonth,
  isLeapYear,
  parseFinDate,
  validateFinDate,
} from "./calendar.ts";
export { expandFlows, irr, npv } from "./cashFlows.ts";
export type { DepreciationRow, DepreciationSpec } from "./depreciation.ts";
export { depreciationSchedule, depreciationYear } from "./depreciation.ts";
export {
  annualRate,
  annuityFactor,
  discountFactor,
  effectiveToNominal,
  nominalToEffective,
  periodicRate,
} from "./interest.ts";
export { brentRootFinance, gridRoot, RATE_GRID } from "./rootSearch.ts";
export type { TvmVariable, TvmVars } from "./timeValue.ts";
export { solveTvm, tvmResidual } from "./timeValue.ts";
