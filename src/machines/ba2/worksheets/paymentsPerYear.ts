/*
 * Edits P/Y and C/Y in the tvm record, both under the same check; clearing sets both to 1.
 */
import type { DecNum } from "../../../numeric/index.ts";
import type { Ba2State } from "../state.ts";
import { type FinancialWorksheet, numberItem, positive } from "./items.ts";

export function paymentsPerYearSheet({ tvm }: Ba2State): FinancialWorksheet {
  const payments = numberItem("PY", "P/Y", tvm, "PY", positive);
  return {
    items: [
      {
        ...payments,
        set(value: DecNum) {
          payments.set(value);
          // Copied after the set, so a C/Y that differs must be entered after P/Y.
          tvm.CY = tvm.PY;
        },
      },
      numberItem("CY", "C/Y", tvm, "CY", positive),
    ],
    clear() {
      tvm.PY = "1";
      tvm.CY = "1";
    },
  };
}
