/*
 * Edits the display settings, which sit directly in the state and not in a record of their own.
 */
import { toDec } from "../../../numeric/index.ts";
import { FLOATING } from "../format.ts";
import { type Ba2State, defaultState } from "../state.ts";
import { type FinancialWorksheet, switchItem, wholeInRange } from "./items.ts";

export function displayFormatSheet(state: Ba2State): FinancialWorksheet {
  return {
    items: [
      {
        id: "DEC",
        label: "DEC",
        kind: "num",
        get: () => toDec(state.dec),
        set(value) {
          // The top of the range is the floating display, so 9 is accepted and 10 is refused.
          state.dec = wholeInRange(value, 0, FLOATING);
        },
      },
      {
        id: "ANG",
        kind: "set",
        text: () => state.angle,
        toggle() {
          state.angle = state.angle === "DEG" ? "RAD" : "DEG";
        },
      },
      switchItem("DATE", state, "dateEU", ["US DATE", "EUR DATE"]),
      switchItem("SEP", state, "sepEU", ["US 1,000.0", "EUR 1.000,0"]),
      switchItem("METH", state, "aos", ["Chn", "AOS"]),
    ],
    clear() {
      const { dec, angle, dateEU, sepEU, aos } = defaultState();
      // Copies just these five settings into the existing state, which leaves memories and
      // worksheets untouched.
      Object.assign(state, { dec, angle, dateEU, sepEU, aos });
    },
  };
}
