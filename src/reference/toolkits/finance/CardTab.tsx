/*
 * Compares two ways to pay off a credit card: the card's minimum payment and a fixed amount a
 * month. The fields feed two month-by-month simulations, whose results stand side by side in a
 * table and share a chart. A closed formula separately gives the length of the fixed plan in
 * fractions of a month, shown as a formula result with its expression and hint. Inputs out of
 * range replace the results with an error note.
 */
import { useMemo } from "react";
import type { EntryProps } from "../../library/entries.tsx";
import { labText } from "../../strings/labText.ts";
import { ErrorNote, FormulaResults, formatLabFixed, LineChart, NumberField } from "../../widgets/index.ts";
import { LabTable } from "../../widgets/scrollers.tsx";
import { cardPayoff, fixedPayoffMonths, type Payoff } from "./creditCard.ts";
import { monthsPerYear, tvmHint } from "./tvmText.ts";
import { isRate, useNumbers } from "./useNumbers.ts";
import { monthsText, yearsMonths } from "./yearsMonths.ts";

/** With the yearly rate as its field calls it. */
function monthsTex(): string {
  // A label made of the capitals A to Z alone, such as APR, goes into the formula as it is; one
  // with a space, a small letter or another script goes inside \text.
  const rate = labText("tk.fin.apr");
  // The typesetter doesn't know how high the letters of every script are.
  const rateTex = /^[A-Z]+$/.test(rate) ? rate : `\\mathstrut\\text{${rate}}`;
  // B is the balance, p the payment and r the monthly rate. With 5000, 250 and 22.9 %, r is
  // 0.01908 and rB/p is 0.3817, so n = 0.4807 / 0.0189 = 25.43.
  const months = "n = -\\dfrac{\\ln\\left(1 - \\frac{r B}{p}\\right)}{\\ln(1 + r)}";
  // The 1200 is 12 months times 100, which takes a yearly percentage to a monthly fraction.
  return `${months},\\ \\allowbreak {r = \\dfrac{${rateTex}}{1200}}`;
}

const payoffTime = ({ months }: Payoff): string =>
  Number.isFinite(months) ? yearsMonths(months) : labText("tk.fin.neverShort");

/**
 * The text key doubles as the React key of its row, so it must not repeat.
 */
const comparedRows = [
  ["tk.fin.timeToPay", payoffTime],
  ["tk.fin.totalInterest", ({ totalInterest }: Payoff) => formatLabFixed(totalInterest)],
  ["tk.fin.totalPaid", ({ totalPaid }: Payoff) => formatLabFixed(totalPaid)],
] as const;

interface PlansProps {
  readonly minimum: Payoff;
  readonly fixed: Payoff;
}

function PlanTable({ minimum, fixed }: PlansProps) {
  return (
    <LabTable>
      <thead>
        <tr>
          <td />
          <th scope="col">{labText("tk.fin.minOnly")}</th>
          <th scope="col">{labText("tk.fin.fixed")}</th>
        </tr>
      </thead>
      <tbody>
        {comparedRows.map(([name, textOf]) => (
          <tr key={name}>
            <th scope="row">{labText(name)}</th>
            <td>{textOf(minimum)}</td>
            <td>{textOf(fixed)}</td>
          </tr>
        ))}
      </tbody>
    </LabTable>
  );
}

function PlanChart({ minimum, fixed }: PlansProps) {
  return (
    <LineChart
      series={[
        { points: minimum.path, label: labText("tk.fin.minOnly"), tone: 2 },
        { points: fixed.path, label: labText("tk.fin.fixed"), tone: 1, area: true },
      ]}
      xLabel={labText("tk.fin.month")}
      ariaLabel={labText("tk.fin.cardChart")}
    />
  );
}

/** How long a credit card takes to pay off. */
export function CardTab({ onCalculate }: EntryProps) {
  const { numbers, field } = useNumbers(
    {
      balance: "5000",
      rate: "22.9",
      minPct: "2",
      minFloor: "25",
      payment: "250",
    },
    ["balance", "minFloor", "payment"],
  );
  const { balance, rate, minPct, minFloor, payment } = numbers;
  const plans = useMemo(() => {
    // A balance or payment that is NaN fails its comparison and ends in null, as a number out of
    // range does. A floor of 0 is allowed.
    const isValid =
      balance > 0 && isRate(rate) && minPct > 0 && minPct <= 100 && minFloor >= 0 && payment > 0;
    if (!isValid) return null;
    // In the first month at the starting values the interest is 95.42, so 5095.42 is owed. The
    // minimum is 2 % of that, 101.91, as it exceeds the floor of 25.
    return {
      minimum: cardPayoff(balance, rate, { minPct, minFloor }),
      fixed: cardPayoff(balance, rate, { fixed: payment }),
    };
  }, [balance, rate, minPct, minFloor, payment]);
  // At the starting values this is 25.43 where the simulation says 26, which counts the smaller
  // last payment as a whole month. NaN, for a payment that is too low, hides the formula but not
  // the table.
  const { value, expr } = fixedPayoffMonths(balance, rate, payment);
  // Money received is positive and money paid is negative, so balance and payment need opposite
  // signs. N is absent because it is the unknown.
  const entries = { "I%": rate, PV: balance, PMT: -payment, FV: 0, "P/Y": monthsPerYear };
  return (
    <>
      <div className="lab-form">
        <NumberField label={labText("tk.fin.cardBalance")} {...field("balance")} />
        <NumberField label={labText("tk.fin.apr")} unit="%" {...field("rate")} />
        <NumberField label={labText("tk.fin.minPct")} unit="%" {...field("minPct")} />
        <NumberField label={labText("tk.fin.minFloor")} {...field("minFloor")} />
        <NumberField label={labText("tk.fin.fixedPay")} {...field("payment")} />
      </div>
      {plans ? (
        <div className="lab-columns">
          <div className="lab-flow">
            <PlanTable {...plans} />
            {!Number.isFinite(plans.fixed.months) && <ErrorNote>{labText("tk.fin.fixedTooLow")}</ErrorNote>}
            <PlanChart {...plans} />
          </div>
          <div className="lab-flow">
            {value > 0 && value < Infinity && (
              <FormulaResults
                items={[
                  {
                    id: "n",
                    label: labText("tk.fin.fixedMonths"),
                    latex: monthsTex(),
                    value: monthsText(value),
                    expr,
                    hint: tvmHint(entries, "N"),
                  },
                ]}
                onCalculate={onCalculate}
              />
            )}
            <p className="lab-note">{labText("tk.fin.cardNote")}</p>
          </div>
        </div>
      ) : (
        <ErrorNote>{labText("tk.fin.bad")}</ErrorNote>
      )}
    </>
  );
}
