import type { Ba2State } from "../state.ts";
import { amortizationSheet } from "./amortization.ts";
import { bondSheet } from "./bond.ts";
import { breakEven } from "./breakEven.ts";
import { cashFlows } from "./cashFlows.ts";
import { dataPoints } from "./data.ts";
import { datesSheet } from "./dates.ts";
import { depreciationSheet } from "./depreciation.ts";
import { displayFormat } from "./displayFormat.ts";
import { interestConversion } from "./interestConversion.ts";
import type { FinancialWorksheet } from "./items.ts";
import { memories } from "./memories.ts";
import { paymentsPerYear } from "./paymentsPerYear.ts";
import { paymentTiming } from "./paymentTiming.ts";
import { percentChange } from "./percentChange.ts";
import { presentValue } from "./presentValue.ts";
import { profit } from "./profit.ts";
import { rateOfReturn } from "./rateOfReturn.ts";
import { statisticsSheet } from "./statistics.ts";

/** The seventeen worksheets. Their ids stand in stored states. */
const worksheets = {
  py: paymentsPerYear,
  bgn: paymentTiming,
  amort: amortizationSheet,
  cf: cashFlows,
  npv: presentValue,
  irr: rateOfReturn,
  bond: bondSheet,
  depr: depreciationSheet,
  data: dataPoints,
  stat: statisticsSheet,
  brk: breakEven,
  prof: profit,
  iconv: interestConversion,
  pch: percentChange,
  date: datesSheet,
  mem: memories,
  format: displayFormat,
} satisfies Record<string, (state: Ba2State) => FinancialWorksheet>;

export type WorksheetId = keyof typeof worksheets;

export function isWorksheetId(id: unknown): id is WorksheetId {
  return typeof id === "string" && Object.hasOwn(worksheets, id);
}

export function sheet(id: WorksheetId, state: Ba2State): FinancialWorksheet {
  return worksheets[id](state);
}
