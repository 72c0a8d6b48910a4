/*
 * Projects what a starting amount and monthly deposits grow to at a chosen compounding frequency.
 * Valid inputs go through one memoised calculation, whose result feeds the three totals, the
 * yearly bars and the formula with its calculator hint. Deposits stay monthly whatever the
 * compounding is, so the two frequencies are kept apart throughout. Invalid inputs give null and
 * show an error note in place of the results.
 */
import { useMemo, useState } from "react";
import type { EntryProps } from "../../library/entries.tsx";
import { labText } from "../../strings/labText.ts";
import {
  ErrorNote,
  FormulaResults,
  formatLabFixed,
  LabSelect,
  NumberField,
  StackedBarChart,
  StatReadout,
} from "../../widgets/index.ts";
import { type Savings, savingsGrowth } from "./savings.ts";
import { monthsPerYear, tvmHint } from "./tvmText.ts";
import { isRate, useNumbers } from "./useNumbers.ts";

/**
 * Each pair is the number of times a year that interest is added, and its text key. The number
 * goes unchanged to the calculation and to C/Y.
 */
const compoundings = [
  [1, "tk.fin.cy.annual"],
  [4, "tk.fin.cy.quarterly"],
  [12, "tk.fin.cy.monthly"],
  [365, "tk.fin.cy.daily"],
] as const;

/**
 * Here i is the rate of one month and n the number of months, also when interest isn't added
 * monthly.
 */
const growthTex = "FV = P(1+i)^n + C\\,\\dfrac{(1+i)^n - 1}{i}";

/**
 * Year 0 has no bar. Each bar stacks deposits and interest up to the balance, and the floor of 0
 * keeps a tiny negative rounding remainder, possible at a rate of 0, from becoming a negative
 * layer.
 */
function GrowthChart({ yearly }: Savings) {
  return (
    <StackedBarChart
      bars={yearly.slice(1).map(({ year, balance, contributed }) => ({
        x: year,
        v: [contributed, Math.max(0, balance - contributed)],
      }))}
      layers={[
        { label: labText("tk.fin.contributed"), tone: 4 },
        { label: labText("tk.fin.interestEarned"), tone: 3 },
      ]}
      xLabel={labText("tk.fin.year")}
      ariaLabel={labText("tk.fin.growthChart")}
    />
  );
}

/** What savings grow to. */
export function GrowthTab({ onCalculate }: EntryProps) {
  const { numbers, field } = useNumbers({ start: "1000", deposit: "200", rate: "7", years: "20" }, [
    "start",
    "deposit",
  ]);
  const [compounding, setCompounding] = useState(monthsPerYear);
  const { start, deposit, rate, years } = numbers;
  const savings = useMemo(() => {
    // Years may be a fraction, but must be above 0 and at most 80. At the starting values 20 years
    // make 240 months, so 1000 + 200 * 240 = 49000 is paid in.
    const isValid = start >= 0 && deposit >= 0 && isRate(rate) && years > 0 && years <= 80;
    return isValid ? savingsGrowth(start, deposit, rate, years, compounding) : null;
  }, [start, deposit, rate, years, compounding]);
  // Start and deposit are negative as money paid out, which makes the future value positive. N is
  // undefined for invalid inputs, but the hint is then not built.
  const entries = {
    N: savings?.n,
    "I%": rate,
    PV: -start,
    PMT: -deposit,
    "P/Y": monthsPerYear,
    "C/Y": compounding,
  };
  // The selected value is passed through Number, so the state stays numeric whichever form the
  // select hands back.
  return (
    <>
      <div className="lab-form">
        <NumberField label={labText("tk.fin.initial")} {...field("start")} />
        <NumberField label={labText("tk.fin.monthly")} {...field("deposit")} />
        <NumberField label={labText("tk.fin.rate")} unit="%" {...field("rate")} />
        <NumberField label={labText("tk.fin.years")} {...field("years")} />
        <LabSelect
          label={labText("tk.fin.compounding")}
          value={compounding}
          options={compoundings.map(([times, name]) => ({ v: times, label: labText(name) }))}
          onChange={(times) => setCompounding(Number(times))}
        />
      </div>
      {savings ? (
        <>
          <div className="lab-stats">
            <StatReadout label={labText("tk.fin.fv")} value={formatLabFixed(savings.fv)} />
            <StatReadout label={labText("tk.fin.contributed")} value={formatLabFixed(savings.contributed)} />
            <StatReadout label={labText("tk.fin.interestEarned")} value={formatLabFixed(savings.interest)} />
          </div>
          <div className="lab-columns">
            <GrowthChart {...savings} />
            <div className="lab-flow">
              <FormulaResults
                items={[
                  {
                    id: "fv",
                    label: labText("tk.fin.fv"),
                    latex: growthTex,
                    value: formatLabFixed(savings.fv),
                    expr: savings.expr,
                    hint: tvmHint(entries, "FV"),
                  },
                ]}
                onCalculate={onCalculate}
              />
              <p className="lab-note">{labText("tk.fin.growthNote")}</p>
            </div>
          </div>
        </>
      ) : (
        <ErrorNote>{labText("tk.fin.bad")}</ErrorNote>
      )}
    </>
  );
}
