/*
 * Works out the level monthly payment of a loan and shows its totals, charts, formula and yearly
 * schedule. The inputs pass a range check into one memoised schedule, which the parts below share.
 * Its yearly rows hold sums since the start: the line chart draws them directly, while the bars
 * and the table first turn them into amounts for single years. Invalid inputs give no schedule and
 * leave only the fields and an error note.
 */
import { useMemo } from "react";
import type { EntryProps } from "../../library/entries.tsx";
import { labText } from "../../strings/labText.ts";
import {
  ErrorNote,
  FormulaResults,
  formatLabFixed,
  LineChart,
  NumberField,
  StackedBarChart,
  StatReadout,
} from "../../widgets/index.ts";
import { LabTable } from "../../widgets/scrollers.tsx";
import { type Loan, loanSchedule } from "./loan.ts";
import { monthsPerYear, tvmHint } from "./tvmText.ts";
import { isRate, isTerm, useNumbers } from "./useNumbers.ts";

/**
 * P is the amount, r the monthly rate and n the number of payments; 250000 at 6.5 % over 360
 * months gives 1580.17.
 */
const paymentTex = "PMT = \\dfrac{P\\,r}{1 - (1+r)^{-n}},\\ r = \\dfrac{I\\%}{1200}";

/** What each single year pays, from sums since the start. */
function singleYears({ yearly }: Loan) {
  // Dropping the first row shifts the index by one, so yearly[place] is the row before this one.
  // Subtracting it leaves the year's own share; the balance is a level, not a sum, and stays as it
  // is. For a loan of 2.5 years the last result covers just six months.
  return yearly.slice(1).map((row, place) => ({
    year: row.year,
    balance: row.balance,
    principal: row.principal - yearly[place]!.principal,
    interest: row.interest - yearly[place]!.interest,
  }));
}

/**
 * The bars show what each year pays, while the lines start at year 0 and show the remaining
 * balance against the interest summed so far.
 */
function LoanCharts({ loan }: { readonly loan: Loan }) {
  const year = labText("tk.fin.year");
  return (
    <>
      <StackedBarChart
        bars={singleYears(loan).map((row) => ({ x: row.year, v: [row.principal, row.interest] }))}
        layers={[
          { label: labText("tk.fin.principalPaid"), tone: 1 },
          { label: labText("tk.fin.interestPaid"), tone: 2 },
        ]}
        xLabel={year}
        ariaLabel={labText("tk.fin.loanChart")}
      />
      <LineChart
        series={[
          {
            points: loan.yearly.map((row) => ({ x: row.year, y: row.balance })),
            label: labText("tk.fin.balance"),
            tone: 1,
            area: true,
          },
          {
            points: loan.yearly.map((row) => ({ x: row.year, y: row.interest })),
            label: labText("tk.fin.cumInterest"),
            tone: 2,
          },
        ]}
        xLabel={year}
        ariaLabel={labText("tk.fin.balanceChart")}
      />
    </>
  );
}

function Schedule({ loan }: { readonly loan: Loan }) {
  // The order must match the cells of the rows below, which are written out by hand. A last year
  // such as 31 / 12 is shown there as 2.58, but stays unrounded as the row's key.
  const headings = ["tk.fin.year", "tk.fin.principalPaid", "tk.fin.interestPaid", "tk.fin.balance"] as const;
  return (
    <details className="finance-schedule">
      <summary>{labText("tk.fin.schedule")}</summary>
      <LabTable>
        <thead>
          <tr>
            {headings.map((heading) => (
              <th key={heading} scope="col">
                {labText(heading)}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {singleYears(loan).map(({ year, principal, interest, balance }) => (
            <tr key={year}>
              <th scope="row">{Number(year.toFixed(2))}</th>
              <td>{formatLabFixed(principal)}</td>
              <td>{formatLabFixed(interest)}</td>
              <td>{formatLabFixed(balance)}</td>
            </tr>
          ))}
        </tbody>
      </LabTable>
    </details>
  );
}

/** What a loan costs, month by month and in all. */
export function LoanTab({ onCalculate }: EntryProps) {
  const { numbers, field } = useNumbers({ amount: "250000", rate: "6.5", years: "30" }, ["amount"]);
  const { amount, rate, years } = numbers;
  // The schedule walks through every month of the term, so it is rebuilt only when an input
  // changes. Null stands for bad input.
  const loan = useMemo(
    () => (amount > 0 && isRate(rate) && isTerm(years, 50) ? loanSchedule(amount, rate, years) : null),
    [amount, rate, years],
  );
  // The amount is positive as money received, so the solved PMT is negative; the payment shown is
  // the same figure with its sign turned. FV is 0 because the loan ends fully repaid.
  const entries = { N: loan?.n, "I%": rate, PV: amount, FV: 0, "P/Y": monthsPerYear };
  return (
    <>
      <div className="lab-form">
        <NumberField label={labText("tk.fin.principal")} {...field("amount")} />
        <NumberField label={labText("tk.fin.rate")} unit="%" {...field("rate")} />
        <NumberField label={labText("tk.fin.years")} {...field("years")} />
      </div>
      {loan ? (
        <>
          <div className="lab-stats">
            <StatReadout label={labText("tk.fin.payment")} value={formatLabFixed(loan.payment)} />
            <StatReadout label={labText("tk.fin.totalPaid")} value={formatLabFixed(loan.totalPaid)} />
            <StatReadout label={labText("tk.fin.totalInterest")} value={formatLabFixed(loan.totalInterest)} />
            <StatReadout label={labText("tk.fin.payments")} value={loan.n} />
          </div>
          <div className="lab-columns">
            <div className="lab-flow">
              <LoanCharts loan={loan} />
            </div>
            <div className="lab-flow">
              <FormulaResults
                items={[
                  {
                    id: "pmt",
                    label: labText("tk.fin.payment"),
                    latex: paymentTex,
                    value: formatLabFixed(loan.payment),
                    expr: loan.expr,
                    hint: tvmHint(entries, "PMT"),
                  },
                ]}
                onCalculate={onCalculate}
              />
              <Schedule loan={loan} />
            </div>
          </div>
        </>
      ) : (
        <ErrorNote>{labText("tk.fin.bad")}</ErrorNote>
      )}
    </>
  );
}
