/*
 * Builds a loan's repayment schedule: it solves for the level payment, runs the amortization with
 * it and keeps a running total for each year. The solver counts money paid as negative, so signs
 * are turned before anything is returned.
 */
import { amortization, solveTvm } from "../../../numeric/index.ts";
import { exprNumber } from "../../formula/index.ts";
import { monthlyRateExpr, monthsPerYear } from "./tvmText.ts";

/** Where a loan stands after so many years; interest and principal since its start. */
export interface LoanYear {
  readonly year: number;
  readonly balance: number;
  readonly interest: number;
  readonly principal: number;
}

export interface Loan {
  readonly payment: number;
  readonly n: number;
  readonly totalPaid: number;
  readonly totalInterest: number;
  readonly yearly: readonly LoanYear[];
  readonly expr: string;
}

export function loanSchedule(amount: number, rate: number, years: number): Loan {
  const n = Math.round(years * monthsPerYear);
  // PMT is a placeholder until the next step solves it.
  const vars = { N: n, I: rate, PV: amount, PMT: 0, FV: 0 };
  const paid = solveTvm("PMT", vars);
  const yearly: LoanYear[] = [{ year: 0, balance: amount, interest: 0, principal: 0 }];
  let [interest, principal] = [0, 0];
  // Rows carry negative interest and principal, so subtracting them builds positive sums.
  for (const row of amortization({ ...vars, PMT: paid }, n)) {
    interest -= row.interest;
    principal -= row.principal;
    // The second test adds a final row for a part year: 30 months end at 2.5.
    if (row.k % monthsPerYear === 0 || row.k === n)
      yearly.push({ year: row.k / monthsPerYear, balance: Math.max(0, row.balance), interest, principal });
  }
  const r = monthlyRateExpr(rate);
  const P = exprNumber(amount);
  return {
    payment: -paid,
    n,
    totalPaid: -paid * n,
    totalInterest: -paid * n - amount,
    yearly,
    expr: rate === 0 ? `${P}/${n}` : `${P}*${r}/(1-(1+${r})^(-${n}))`,
  };
}
