/*
 * Offers the flag tvm.bgn as a switch between END and BGN; clearing makes it false.
 */
import type { Ba2State } from "../state.ts";
import { type FinancialWorksheet, switchItem } from "./items.ts";

export function paymentTimingSheet({ tvm }: Ba2State): FinancialWorksheet {
  return {
    items: [switchItem("mode", tvm, "bgn", ["END", "BGN"])],
    clear() {
      tvm.bgn = false;
    },
  };
}
