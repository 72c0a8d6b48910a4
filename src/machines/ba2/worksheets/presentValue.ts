/*
 * Computes the net present value of the flows in the cf record at the rate I. The flows are only
 * read here; the rate and the result live in state.npv.
 */
import { npv, toDec } from "../../../numeric/index.ts";
import { ba2Normalize } from "../arithmetic.ts";
import { wrapLibrary } from "../errors.ts";
import { type Ba2State, defaultState } from "../state.ts";
import { type FinancialWorksheet, numberItem } from "./items.ts";

export function presentValueSheet(state: Ba2State): FinancialWorksheet {
  const { cf } = state;
  return {
    items: [
      numberItem("I", "I", state.npv, "I"),
      {
        id: "NPV",
        label: "NPV",
        kind: "num",
        // Reads the stored result without computing; a new value appears only after cpt.
        get: () => toDec(state.npv.NPV),
        cpt() {
          const rate = Number(state.npv.I);
          const value = wrapLibrary(() => npv(rate, Number(cf.cf0), cf.c.map(Number), cf.f.map(Number)));
          state.npv.NPV = ba2Normalize(value).toString();
        },
      },
    ],
    clear() {
      state.npv = defaultState().npv;
    },
  };
}
