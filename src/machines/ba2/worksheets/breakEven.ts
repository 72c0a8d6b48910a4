/*
 * Solves one profit equation for whichever of its five variables is asked for, each formula using
 * the other four. With fixed cost 3000, variable cost 15, price 20 and no profit, the quantity is
 * 3000 ÷ (20 − 15) = 600.
 */
import { divide } from "../arithmetic.ts";
import { type Ba2State, defaultState } from "../state.ts";
import type { FinancialWorksheet } from "./items.ts";
import { type SolvableField, solveForAnySheet } from "./solveForAny.ts";

/** Profit = price × quantity − (fixed cost + variable cost × quantity). */
const fields: readonly SolvableField<keyof Ba2State["brk"]>[] = [
  { id: "FC", solve: ({ VC, P, PFT, Q }) => P.times(Q).minus(VC.times(Q)).minus(PFT) },
  { id: "VC", solve: ({ FC, P, PFT, Q }) => divide(P.times(Q).minus(FC).minus(PFT), Q) },
  { id: "P", solve: ({ FC, VC, PFT, Q }) => divide(PFT.plus(FC).plus(VC.times(Q)), Q) },
  { id: "PFT", solve: ({ FC, VC, P, Q }) => P.times(Q).minus(FC.plus(VC.times(Q))) },
  { id: "Q", solve: ({ FC, VC, P, PFT }) => divide(PFT.plus(FC), P.minus(VC)) },
];

export function breakEvenSheet({ brk }: Ba2State): FinancialWorksheet {
  return solveForAnySheet(brk, fields, defaultState().brk);
}
