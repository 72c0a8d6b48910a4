import { exprNumber } from "../../formula/index.ts";
import { labText } from "../../strings/labText.ts";

export const monthsPerYear = 12;

/** The interest of one month, as part of an expression. */
export function monthlyRateExpr(rate: number, compounding = monthsPerYear): string {
  const perPeriod = `${exprNumber(rate)}/${100 * compounding}`;
  return compounding === monthsPerYear
    ? `(${perPeriod})`
    : `((1+${perPeriod})^(${compounding}/${monthsPerYear})-1)`;
}

type TvmEntry = "N" | "I%" | "PV" | "PMT" | "FV" | "P/Y" | "C/Y";

/** What a person enters into the solver of a financial calculator. */
export function tvmHint(entries: Readonly<Partial<Record<TvmEntry, number>>>, solve: TvmEntry): string {
  const vals = Object.entries(entries).map(([name, value]) => `${name}=${value}`);
  return labText("tk.fin.tvmHint", { vals: vals.join(", "), solve });
}
