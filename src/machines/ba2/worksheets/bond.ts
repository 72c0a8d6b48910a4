/*
 * Values a bond from the stored texts, dates and switches. Yield and price are each computed from
 * the stored value of the other, and the accrued interest is worked out whenever it is shown.
 * Changing another line leaves yield and price as they are until they are computed again.
 */
import {
  type BondSpec,
  bondPrice,
  bondYield,
  type DecNum,
  daysBetween,
  type FinDate,
} from "../../../numeric/index.ts";
import { ba2Normalize } from "../arithmetic.ts";
import { raise, wrapLibrary } from "../errors.ts";
import { type Ba2State, defaultState } from "../state.ts";
import { autoItem, type FinancialWorksheet, numberItem, switchItem } from "./items.ts";

export function bondSheet(state: Ba2State): FinancialWorksheet {
  const { bond } = state;

  /** Hands the bond to a function of the financial library. */
  const valued = (value: (spec: BondSpec) => number): DecNum =>
    ba2Normalize(
      wrapLibrary(() => {
        // Redemption must come after settlement. The defaults set both to the same day, a
        // difference of 0, so nothing can be valued until the dates are entered.
        if (daysBetween(bond.sdt, bond.rdt) <= 0) raise("invalid");
        return value({
          settlement: bond.sdt,
          maturity: bond.rdt,
          coupon: Number(bond.cpn),
          redemption: Number(bond.rv),
          frequency: bond.annual ? 1 : 2,
          dayCount: bond.d360 ? "360" : "ACT",
        });
      }),
    );

  const dateItem = (id: string, key: "sdt" | "rdt") => ({
    id,
    label: id,
    kind: "date" as const,
    get: () => bond[key],
    set(date: FinDate) {
      // Stores the date without comparing it with the other one, so the two may be entered in
      // either order.
      bond[key] = date;
    },
  });

  return {
    items: [
      dateItem("SDT", "sdt"),
      numberItem("CPN", "CPN", bond, "cpn"),
      dateItem("RDT", "rdt"),
      numberItem("RV", "RV", bond, "rv"),
      switchItem("DAY", bond, "d360", ["ACT", "360"]),
      switchItem("FREQ", bond, "annual", ["2/Y", "1/Y"]),
      {
        ...numberItem("YLD", "YLD", bond, "yld"),
        cpt() {
          bond.yld = valued((spec) => bondYield(spec, Number(bond.pri))).toString();
        },
      },
      {
        ...numberItem("PRI", "PRI", bond, "pri"),
        cpt() {
          bond.pri = valued((spec) => bondPrice(spec, Number(bond.yld)).price).toString();
        },
      },
      autoItem("AI", "AI", () => valued((spec) => bondPrice(spec, Number(bond.yld)).accrued)),
    ],
    clear() {
      // Puts a new object into the state, while this sheet's items still hold the old one; the
      // sheet has to be built again before it is used.
      state.bond = defaultState().bond;
    },
  };
}
