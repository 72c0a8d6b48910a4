import { roundTo, solveTvm } from "../../../numeric/index.ts";
import { exprNumber } from "../../formula/index.ts";
import type { BalancePoint } from "./savings.ts";
import { monthlyRateExpr } from "./tvmText.ts";

export type PaymentPlan = { readonly fixed: number } | { readonly minPct: number; readonly minFloor: number };

export interface Payoff {
  /** Infinite, as the totals are, if the card is never paid off. */
  readonly months: number;
  readonly totalInterest: number;
  readonly totalPaid: number;
  readonly path: readonly BalancePoint[];
}

const cents = (amount: number): number => roundTo(amount, 2);

const mostMonths = 1200;

/** Month by month, as a bank does it: each amount is rounded to the cent. */
export function cardPayoff(start: number, rate: number, plan: PaymentPlan): Payoff {
  const paymentFor = (balance: number) =>
    cents("fixed" in plan ? plan.fixed : Math.max((balance * plan.minPct) / 100, plan.minFloor));
  const path: BalancePoint[] = [{ x: 0, y: start }];
  const never = Number.POSITIVE_INFINITY;
  let [balance, totalInterest, totalPaid, months] = [start, 0, 0, 0];
  while (balance > 0.005) {
    const interest = cents((balance * rate) / 1200);
    const owed = balance + interest;
    const payment = Math.min(paymentFor(owed), owed);
    // A debt that doesn't shrink now never will, and would only stretch the chart.
    const isStuck = payment < owed && payment <= interest + 1e-9;
    if (isStuck || months === mostMonths)
      return { months: never, totalInterest: never, totalPaid: never, path };
    balance = cents(owed - payment);
    totalInterest += interest;
    totalPaid += payment;
    months++;
    path.push({ x: months, y: balance });
  }
  return { months, totalInterest, totalPaid, path };
}

/** The same by formula, in fractions of a month; NaN if the payment is too low. */
export function fixedPayoffMonths(balance: number, rate: number, payment: number) {
  const [B, p, r] = [exprNumber(balance), exprNumber(payment), monthlyRateExpr(rate)];
  const expr = rate === 0 ? `${B}/${p}` : `-ln(1-${r}*${B}/${p})/ln(1+${r})`;
  try {
    return { value: solveTvm("N", { N: 0, I: rate, PV: balance, PMT: -payment, FV: 0 }), expr };
  } catch {
    return { value: Number.NaN, expr };
  }
}
