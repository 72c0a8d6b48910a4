/*
 * Computes the internal rate of return of the flows in the cf record. The rate is kept in
 * state.irr, both for display and as the next starting point.
 */
import { irr, toDec } from "../../../numeric/index.ts";
import { ba2Normalize } from "../arithmetic.ts";
import { wrapLibrary } from "../errors.ts";
import type { Ba2State } from "../state.ts";
import type { FinancialWorksheet } from "./items.ts";

export function rateOfReturnSheet(state: Ba2State): FinancialWorksheet {
  const { cf } = state;
  return {
    items: [
      {
        id: "IRR",
        label: "IRR",
        kind: "num",
        get: () => toDec(state.irr),
        cpt() {
          // The last rate found is where the next search starts.
          const guess = Number(state.irr) || undefined;
          // After clear the stored "0" makes the guess undefined, so irr picks its own start.
          const rate = wrapLibrary(() => irr(Number(cf.cf0), cf.c.map(Number), cf.f.map(Number), guess));
          state.irr = ba2Normalize(rate).toString();
        },
      },
    ],
    clear() {
      state.irr = "0";
    },
  };
}
