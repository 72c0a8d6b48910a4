/*
 * Calculates how savings grow, which deposit meets a goal and how long a given deposit takes.
 * Closed formulas from the solver give the answers, while a month-by-month path is built just for
 * the charts. Money paid in is negative for the solver and positive in the results. Each answer
 * comes with an expression for the same number, except where the goal is met from the start.
 */
import { periodicRate, solveTvm } from "../../../numeric/index.ts";
import { exprNumber } from "../../formula/index.ts";
import { monthlyRateExpr, monthsPerYear } from "./tvmText.ts";

export interface BalancePoint {
  /** The month. */
  readonly x: number;
  readonly y: number;
}

export interface SavingsYear {
  readonly year: number;
  readonly balance: number;
  readonly contributed: number;
}

export interface Savings {
  readonly fv: number;
  readonly contributed: number;
  readonly interest: number;
  readonly n: number;
  readonly yearly: readonly SavingsYear[];
  readonly expr: string;
}

/** A starting amount, and a deposit at the end of each month. */
export function savingsGrowth(
  start: number,
  deposit: number,
  rate: number,
  years: number,
  compounding: number,
): Savings {
  // Solves from month 0 for each year rather than from the year before, so rounding doesn't build
  // up between rows.
  const after = (year: number): SavingsYear => {
    const months = Math.round(year * monthsPerYear);
    const vars = { N: months, I: rate, PV: -start, PMT: -deposit, FV: 0, PY: monthsPerYear, CY: compounding };
    return { year, balance: solveTvm("FV", vars), contributed: start + deposit * months };
  };
  // For 2.5 years the length is 4 and the capped years are 0, 1, 2 and 2.5, so the last row
  // matches the final value.
  const yearly = Array.from({ length: Math.ceil(years) + 1 }, (_, year) => after(Math.min(year, years)));
  const { balance: fv, contributed } = after(years);
  const n = Math.round(years * monthsPerYear);
  const [P, C, i] = [exprNumber(start), exprNumber(deposit), monthlyRateExpr(rate, compounding)];
  // The general formula divides by the monthly rate, so a rate of 0 needs the plain sum.
  return {
    fv,
    contributed,
    interest: fv - contributed,
    n,
    yearly,
    expr: rate === 0 ? `${P}+${C}*${n}` : `${P}*(1+${i})^${n}+${C}*((1+${i})^${n}-1)/${i}`,
  };
}

/**
 * Interest comes before the deposit, as deposits fall at month's end: 1000 at 4 % with 300 a month
 * becomes 1303.33. The path has months + 1 points.
 */
function savingsPath(start: number, deposit: number, rate: number, months: number): BalancePoint[] {
  const growth = 1 + periodicRate(rate);
  const path = [{ x: 0, y: start }];
  for (let x = 1; x <= months; x++) path.push({ x, y: path[x - 1]!.y * growth + deposit });
  return path;
}

export interface SavingsPlan {
  /** The deposit of each month or, to the day, the months that it takes; NaN if the goal is never reached. */
  readonly value: number;
  readonly months: number;
  readonly path: readonly BalancePoint[];
  /** Missing where the goal has been reached from the start. */
  readonly expr?: string;
}

export function depositForGoal(goal: number, start: number, rate: number, years: number): SavingsPlan {
  const months = Math.round(years * monthsPerYear);
  // Subtracting from 0 turns the sign as a minus would, but gives 0 rather than -0 for a result of
  // 0.
  const deposit = 0 - solveTvm("PMT", { N: months, I: rate, PV: -start, PMT: 0, FV: goal });
  const [G, P, i] = [exprNumber(goal), exprNumber(start), monthlyRateExpr(rate)];
  return {
    value: deposit,
    months,
    path: savingsPath(start, deposit, rate, months),
    expr: rate === 0 ? `(${G}-${P})/${months}` : `(${G}-${P}*(1+${i})^${months})*${i}/((1+${i})^${months}-1)`,
  };
}

/**
 * Caps the points of the chart, not the months reported.
 */
const longestPath = 1200;
const neverReached: SavingsPlan = { value: Number.NaN, months: Number.NaN, path: [] };

function periodsToGoal(goal: number, start: number, rate: number, deposit: number): number {
  try {
    return solveTvm("N", { N: 0, I: rate, PV: -start, PMT: -deposit, FV: goal });
  } catch {
    return Number.NaN;
  }
}

export function monthsToGoal(goal: number, start: number, rate: number, deposit: number): SavingsPlan {
  // Must come before the solver, since a goal already met needs no months.
  if (start >= goal) return { value: 0, months: 0, path: [{ x: 0, y: start }] };
  const value = periodsToGoal(goal, start, rate, deposit);
  // Written as a negated range so that NaN, which fails both comparisons, also counts as never
  // reached.
  if (!(value >= 0 && value < Infinity)) return neverReached;
  // A hair over a whole month is that month.
  const months = Math.ceil(value - 1e-9);
  const [G, P, d, i] = [exprNumber(goal), exprNumber(start), exprNumber(deposit), monthlyRateExpr(rate)];
  return {
    value,
    months,
    path: savingsPath(start, deposit, rate, Math.min(months, longestPath)),
    expr: rate === 0 ? `(${G}-${P})/${d}` : `ln((${G}*${i}+${d})/(${P}*${i}+${d}))/ln(1+${i})`,
  };
}
