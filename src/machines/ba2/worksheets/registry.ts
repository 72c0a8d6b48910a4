/*
 * Maps each worksheet id to the function that builds the sheet for a given state. An id of unknown
 * origin is narrowed by isWorksheetId before sheet looks it up, and no built sheet is kept here.
 */
import type { Ba2State } from "../state.ts";
import { amortizationSheet } from "./amortization.ts";
import { bondSheet } from "./bond.ts";
import { breakEvenSheet } from "./breakEven.ts";
import { cashFlowsSheet } from "./cashFlows.ts";
import { dataPointsSheet } from "./dataPoints.ts";
import { datesSheet } from "./dates.ts";
import { depreciationSheet } from "./depreciation.ts";
import { displayFormatSheet } from "./displayFormat.ts";
import { interestConversionSheet } from "./interestConversion.ts";
import type { FinancialWorksheet } from "./items.ts";
import { memoriesSheet } from "./memories.ts";
import { paymentsPerYearSheet } from "./paymentsPerYear.ts";
import { paymentTimingSheet } from "./paymentTiming.ts";
import { percentChangeSheet } from "./percentChange.ts";
import { presentValueSheet } from "./presentValue.ts";
import { profitSheet } from "./profit.ts";
import { rateOfReturnSheet } from "./rateOfReturn.ts";
import { statisticsSheet } from "./statistics.ts";

/** The seventeen worksheets. Their ids stand in stored states. */
const worksheets = {
  py: paymentsPerYearSheet,
  bgn: paymentTimingSheet,
  amort: amortizationSheet,
  cf: cashFlowsSheet,
  npv: presentValueSheet,
  irr: rateOfReturnSheet,
  bond: bondSheet,
  depr: depreciationSheet,
  data: dataPointsSheet,
  stat: statisticsSheet,
  brk: breakEvenSheet,
  prof: profitSheet,
  iconv: interestConversionSheet,
  pch: percentChangeSheet,
  date: datesSheet,
  mem: memoriesSheet,
  format: displayFormatSheet,
} satisfies Record<string, (state: Ba2State) => FinancialWorksheet>;

/**
 * Taken from the keys of the map, so a new entry extends this type and the check below together.
 */
export type WorksheetId = keyof typeof worksheets;

/**
 * Only own keys count; an inherited name such as "toString" would otherwise pass as an id.
 */
export function isWorksheetId(id: unknown): id is WorksheetId {
  return typeof id === "string" && Object.hasOwn(worksheets, id);
}

/**
 * Build a sheet again after its state changes: the statistics sheet, for one, chooses its lines
 * from the method at this moment.
 */
export function sheet(id: WorksheetId, state: Ba2State): FinancialWorksheet {
  return worksheets[id](state);
}
