import { fail } from "./failure.ts";
import { annualRate, annuityFactor, discountFactor, periodicRate } from "./interest.ts";
import { gridRoot, RATE_GRID } from "./rootSearch.ts";

/** Money received is positive, money paid out is negative. */
export interface TvmVars {
  /** Number of payment periods; may be fractional. */
  readonly N: number;
  /** Nominal annual interest rate in percent. */
  readonly I: number;
  readonly PV: number;
  readonly PMT: number;
  readonly FV: number;
  /** Payments a year: 12 when absent. */
  readonly PY?: number;
  /** Compounding periods a year: as many as payments when absent. */
  readonly CY?: number;
  /** BEGIN: payments are due at the start of each period. */
  readonly mode?: "BEGIN" | "END";
}

export type TvmVariable = "N" | "I" | "PV" | "PMT" | "FV";

const USUAL_GUESS = 0.01;

/** What a payment is worth at the end of its period. */
function paymentGrowth(rate: number, mode: TvmVars["mode"]): number {
  return mode === "BEGIN" ? 1 + rate : 1;
}

/** The time-value equation at a periodic rate: zero when the three amounts balance. */
function tvmResidual(rate: number, vars: TvmVars): number {
  const { N, PV, PMT, FV, mode } = vars;
  return PV + paymentGrowth(rate, mode) * PMT * annuityFactor(rate, N) + FV * discountFactor(rate, N);
}

/**
 * The same equation with the same root. Below zero the amounts are compared at the end of the term: at its
 * start a long term's discount factors would pass the range of doubles and hide the sign.
 */
function balanceAt(rate: number, vars: TvmVars): number {
  if (rate >= 0) return tvmResidual(rate, vars);
  return tvmResidual(rate, { ...vars, N: -vars.N, PV: vars.FV, PMT: -vars.PMT, FV: vars.PV });
}

function solveRate(vars: TvmVars, PY: number, CY: number): number {
  const { I, PV, PMT, FV } = vars;
  // Amounts that all flow one way never balance, though they may vanish at the far end of the grid.
  const amounts = [PV, PMT, FV];
  if (!amounts.some((amount) => amount > 0) || !amounts.some((amount) => amount < 0)) fail("NO SIGN CHNG");
  const current = I === 0 ? USUAL_GUESS : periodicRate(I, PY, CY);
  const guess = Number.isFinite(current) ? current : USUAL_GUESS;
  return annualRate(
    gridRoot((rate) => balanceAt(rate, vars), RATE_GRID, guess),
    PY,
    CY,
  );
}

function solvePeriods(rate: number, growth: number, { PV, PMT, FV }: TvmVars): number {
  if (Math.abs(rate) < 1e-15) {
    if (PMT === 0) fail("DOMAIN");
    return 0 - (PV + FV) / PMT;
  }
  const ratio = (PMT * growth - FV * rate) / (PMT * growth + PV * rate);
  if (!(ratio > 0)) fail("NO SIGN CHNG");
  return Math.log(ratio) / Math.log1p(rate);
}

/** An overflowing or undefined result is answered as it is: callers check that it is finite. */
export function solveTvm(unknown: TvmVariable, vars: TvmVars): number {
  const { N, PV, PMT, FV, PY = 12, CY = PY } = vars;
  if (unknown === "I") return solveRate(vars, PY, CY);
  const rate = periodicRate(vars.I, PY, CY);
  const growth = paymentGrowth(rate, vars.mode);
  const annuity = annuityFactor(rate, N);
  // Subtracting from 0 keeps a vanishing amount from becoming a negative zero.
  switch (unknown) {
    case "PV":
      return 0 - (PMT * growth * annuity + FV * discountFactor(rate, N));
    case "PMT":
      if (annuity === 0) fail("DOMAIN");
      return 0 - (PV + FV * discountFactor(rate, N)) / (growth * annuity);
    case "FV":
      return 0 - (PV + PMT * growth * annuity) / discountFactor(rate, N);
    case "N":
      return solvePeriods(rate, growth, vars);
  }
}
