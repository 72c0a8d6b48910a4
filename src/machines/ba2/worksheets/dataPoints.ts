/*
 * Lists up to 50 pairs of X and Y values from the state; clearing puts new empty lists in their
 * place.
 */
import { type Ba2State, defaultState, MOST_POINTS } from "../state.ts";
import type { FinancialWorksheet } from "./items.ts";
import { pairListItems } from "./pairList.ts";

export function dataPointsSheet(state: Ba2State): FinancialWorksheet {
  const { x, y } = state.data;
  return {
    items: pairListItems({ letters: ["X", "Y"], first: x, second: y, most: MOST_POINTS }),
    clear() {
      state.data = defaultState().data;
    },
  };
}
