import { decimalBase } from "../../numeric/index.ts";

/** The library's own arithmetic: 40 digits, so that no result shows the rounding on the way to it. */
export const FormulaDecimal = decimalBase.clone({
  precision: 40,
  rounding: decimalBase.ROUND_HALF_UP,
});
export type FormulaDecimal = InstanceType<typeof FormulaDecimal>;
