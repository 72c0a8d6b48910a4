/*
 * Relates cost, selling price and margin, each computed from the other two. The margin is a
 * percentage of the selling price, not of the cost: cost 80 and price 100 give (100 − 80) / 100 ×
 * 100 = 20.
 */
import { DEC_ONE, type DecNum } from "../../../numeric/index.ts";
import { divide } from "../arithmetic.ts";
import { type Ba2State, defaultState } from "../state.ts";
import type { FinancialWorksheet } from "./items.ts";
import { type SolvableField, solveForAnySheet } from "./solveForAny.ts";

/** The part of the selling price that covers the cost. */
const costShare = (margin: DecNum): DecNum => DEC_ONE.minus(margin.div(100));

const fields: readonly SolvableField<keyof Ba2State["prof"]>[] = [
  { id: "CST", solve: ({ SEL, MAR }) => SEL.times(costShare(MAR)) },
  { id: "SEL", solve: ({ CST, MAR }) => divide(CST, costShare(MAR)) },
  { id: "MAR", solve: ({ CST, SEL }) => divide(SEL.minus(CST), SEL).times(100) },
];

export function profitSheet({ prof }: Ba2State): FinancialWorksheet {
  return solveForAnySheet(prof, fields, defaultState().prof);
}
