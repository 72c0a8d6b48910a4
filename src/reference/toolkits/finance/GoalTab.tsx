/*
 * Solves a savings goal for one of two unknowns: the monthly deposit that reaches it in a given
 * time, or the time that a given deposit takes. The chosen unknown decides which input is shown
 * and checked, which solver runs and how its answer is worded. Both solvers return the same kind
 * of plan, so one chart and one result block serve both. A null plan means bad input, while a plan
 * whose value is NaN means that the goal can't be reached.
 */
import { useMemo, useState } from "react";
import type { EntryProps } from "../../library/entries.tsx";
import { labText } from "../../strings/labText.ts";
import {
  ErrorNote,
  type FormulaResult,
  FormulaResults,
  formatLabFixed,
  LineChart,
  NumberField,
  SegmentedControl,
} from "../../widgets/index.ts";
import { depositForGoal, monthsToGoal, type SavingsPlan } from "./savings.ts";
import { monthsPerYear, tvmHint } from "./tvmText.ts";
import { isRate, isTerm, useNumbers } from "./useNumbers.ts";
import { monthsText, yearsMonths } from "./yearsMonths.ts";

type Unknown = "pmt" | "time";

const depositTex = "C = \\dfrac{(FV - P(1+i)^n)\\, i}{(1+i)^n - 1}";
const monthsTex = "n = \\dfrac{\\ln\\frac{FV\\,i + C}{P\\,i + C}}{\\ln(1+i)}";

/**
 * The dashed goal line spans the months of the path, whose first point is month 0, so 61 points
 * end at x = 60. A path of one point would give it no width.
 */
function GoalChart({ path, goal }: { readonly path: SavingsPlan["path"]; readonly goal: number }) {
  return (
    <LineChart
      series={[
        { points: path, label: labText("tk.fin.balance"), tone: 1, area: true },
        {
          points: [
            { x: 0, y: goal },
            { x: path.length - 1, y: goal },
          ],
          label: labText("tk.fin.goal"),
          tone: 2,
          dashed: true,
        },
      ]}
      xLabel={labText("tk.fin.month")}
      ariaLabel={labText("tk.fin.goalChart")}
    />
  );
}

/** The deposit that a savings goal takes, or the time. */
export function GoalTab({ onCalculate }: EntryProps) {
  const [unknown, setUnknown] = useState<Unknown>("pmt");
  const { numbers, field } = useNumbers(
    {
      goal: "20000",
      start: "1000",
      rate: "4",
      years: "5",
      deposit: "300",
    },
    ["goal", "start", "deposit"],
  );
  const { goal, start, rate, years, deposit } = numbers;
  const plan = useMemo(() => {
    if (!(goal > 0 && start >= 0 && isRate(rate))) return null;
    // Years are checked in this mode only, and the deposit only in the other, so a bad number in
    // the hidden field doesn't block the answer.
    if (unknown === "pmt") return isTerm(years, 80) ? depositForGoal(goal, start, rate, years) : null;
    // A deposit of 0 is allowed, since interest alone can carry the start to the goal.
    return deposit >= 0 ? monthsToGoal(goal, start, rate, deposit) : null;
  }, [unknown, goal, start, rate, years, deposit]);

  // The value is the answer itself and months the whole months behind it. Solving for time at the
  // starting values gives 56.98 and 57.
  const resultOf = ({ value, months, expr }: SavingsPlan): FormulaResult => {
    if (unknown === "pmt")
      return {
        id: "p",
        label: labText("tk.fin.needDeposit"),
        latex: depositTex,
        value: formatLabFixed(value),
        expr,
        hint: tvmHint({ N: months, "I%": rate, PV: -start, FV: goal, "P/Y": monthsPerYear }, "PMT"),
      };
    // Without an expression the goal was reached from the start, so there is nothing to solve and
    // no hint either.
    return {
      id: "n",
      label: labText("tk.fin.needMonths"),
      latex: monthsTex,
      value: `${monthsText(value)} (${yearsMonths(months)})`,
      expr,
      hint: expr && tvmHint({ "I%": rate, PV: -start, PMT: -deposit, FV: goal, "P/Y": monthsPerYear }, "N"),
    };
  };

  // The three conditions on the plan exclude each other. The chart also needs two points, so a
  // goal reached at month 0 shows its result alone.
  return (
    <>
      <SegmentedControl
        label={labText("tk.fin.solveFor")}
        value={unknown}
        options={[
          { v: "pmt", label: labText("tk.fin.solvePmt") },
          { v: "time", label: labText("tk.fin.solveTime") },
        ]}
        onChange={setUnknown}
      />
      <div className="lab-form">
        <NumberField label={labText("tk.fin.goal")} {...field("goal")} />
        <NumberField label={labText("tk.fin.initial")} {...field("start")} />
        <NumberField label={labText("tk.fin.rate")} unit="%" {...field("rate")} />
        {unknown === "pmt" ? (
          <NumberField key="years" label={labText("tk.fin.years")} {...field("years")} />
        ) : (
          <NumberField key="deposit" label={labText("tk.fin.monthly")} {...field("deposit")} />
        )}
      </div>
      {!plan && <ErrorNote>{labText("tk.fin.bad")}</ErrorNote>}
      {plan && !Number.isFinite(plan.value) && <ErrorNote>{labText("tk.fin.never")}</ErrorNote>}
      {plan && Number.isFinite(plan.value) && (
        <div className="lab-columns">
          {plan.path.length > 1 && <GoalChart path={plan.path} goal={goal} />}
          <FormulaResults items={[resultOf(plan)]} onCalculate={onCalculate} />
        </div>
      )}
    </>
  );
}
