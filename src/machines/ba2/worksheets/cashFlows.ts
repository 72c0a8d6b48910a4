/*
 * Lists the initial cash flow and then the later flows, each paired with its frequency.
 */
import { type Ba2State, defaultState, MOST_FLOWS } from "../state.ts";
import { type FinancialWorksheet, numberItem, wholeInRange } from "./items.ts";
import { pairListItems } from "./pairList.ts";

const MOST_REPEATS = 9999;

export function cashFlowsSheet(state: Ba2State): FinancialWorksheet {
  const { cf } = state;
  return {
    items: [
      numberItem("CF0", "CF0", cf, "cf0"),
      ...pairListItems({
        letters: ["C", "F"],
        first: cf.c,
        second: cf.f,
        most: MOST_FLOWS,
        // A frequency is a whole number from 1 to 9999, so 0 and 2.5 are refused.
        checkSecond: (value) => wholeInRange(value, 1, MOST_REPEATS),
      }),
    ],
    clear() {
      state.cf = defaultState().cf;
    },
  };
}
