/*
 * Converts between nominal and effective interest rates, each from the stored other one and the
 * compounding periods per year. C/Y has no solve function, since it is an input to both
 * conversions.
 */
import { effectiveToNominal, nominalToEffective } from "../../../numeric/index.ts";
import { wrapLibrary } from "../errors.ts";
import { type Ba2State, defaultState } from "../state.ts";
import type { FinancialWorksheet } from "./items.ts";
import { type SolvableField, solveForAnySheet } from "./solveForAny.ts";

const fields: readonly SolvableField<keyof Ba2State["iconv"]>[] = [
  {
    id: "NOM",
    solve: ({ EFF, CY }) => wrapLibrary(() => effectiveToNominal(EFF.toNumber(), CY.toNumber())),
  },
  {
    id: "EFF",
    solve: ({ NOM, CY }) => wrapLibrary(() => nominalToEffective(NOM.toNumber(), CY.toNumber())),
  },
  { id: "CY", label: "C/Y" },
];

export function interestConversionSheet({ iconv }: Ba2State): FinancialWorksheet {
  // Default values come from a fresh state, separate from the record being edited.
  return solveForAnySheet(iconv, fields, defaultState().iconv);
}
