import { fail } from "./failure.ts";
import { periodicRate } from "./interest.ts";
import type { TvmVars } from "./timeValue.ts";

export interface AmortRow {
  /** Period number, from 1. */
  readonly k: number;
  readonly interest: number;
  readonly principal: number;
  /** What is still owed after the period. */
  readonly balance: number;
}

/** More than the rounding that a product of doubles collects, and less than any true distance from a half. */
const NOISE = 2 ** -49;

/**
 * Halves go toward positive infinity. A month's interest of 203.125 may arrive as 203.12499999999997 and is
 * still a half: without the allowance one loan in twenty would end a cent off.
 */
export function roundTo(value: number, decimals?: number): number {
  if (decimals === undefined) return value;
  const scale = 10 ** decimals;
  const scaled = value * scale;
  // Adding 0 takes the sign off a negative zero.
  return Math.round(scaled + Math.min(0.01, Math.abs(scaled) * NOISE)) / scale + 0;
}

/** With `decimals`, every amount is rounded in every period, as a lender's books do it. */
export function amortization(vars: TvmVars, periods: number, decimals?: number): AmortRow[] {
  const { I, PY = 12, CY = PY, mode } = vars;
  const rate = periodicRate(I, PY, CY);
  if (!Number.isInteger(periods) || periods < 0) fail("DOMAIN");
  const payment = roundTo(vars.PMT, decimals);
  let balance = roundTo(vars.PV, decimals);
  const rows: AmortRow[] = [];
  for (let k = 1; k <= periods; k++) {
    const paidAtOnce = mode === "BEGIN" && k === 1;
    const accrued = paidAtOnce ? 0 : roundTo(balance * rate, decimals);
    balance = roundTo(balance + accrued + payment, decimals);
    rows.push({ k, interest: 0 - accrued, principal: payment + accrued, balance });
  }
  return rows;
}
