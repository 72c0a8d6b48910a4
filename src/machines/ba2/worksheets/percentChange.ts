/*
 * Solves NEW = OLD × (1 + %CH/100)^#PD for any one of its four quantities. Each solve works on the
 * decimal values that solveForAnySheet reads from the pch record, and the result is stored there.
 */
import { DEC_ONE, DEC_ZERO, type DecNum } from "../../../numeric/index.ts";
import { divide, exactPower } from "../arithmetic.ts";
import { raise } from "../errors.ts";
import { type Ba2State, defaultState } from "../state.ts";
import type { FinancialWorksheet } from "./items.ts";
import { type SolvableField, solveForAnySheet } from "./solveForAny.ts";

const requirePositive = (value: DecNum): DecNum => (value.isPos() ? value : raise("invalid"));

/** What one period multiplies by. */
const growth = (percent: DecNum): DecNum => requirePositive(percent.div(100).plus(1));

/** The growth of one period from that of all of them: a root, negative only for an odd number of periods. */
function periodGrowth(total: DecNum, periods: DecNum): DecNum {
  // A negative total has a real root only for a whole, odd number of periods; 2.5 periods stop
  // here.
  if (!total.isPos() && !periods.isInteger()) raise("invalid");
  // OLD 100, NEW 121 and 2 periods give 1.21^(1/2) = 1.1, which the %CH field turns into 10.
  const exponent = divide(DEC_ONE, periods);
  return total.isZero() ? DEC_ZERO : exactPower(total, exponent);
}

const fields: readonly SolvableField<keyof Ba2State["pch"]>[] = [
  { id: "OLD", solve: ({ NEW, PCT, PD }) => NEW.div(growth(PCT).pow(PD)) },
  { id: "NEW", solve: ({ OLD, PCT, PD }) => OLD.times(growth(PCT).pow(PD)) },
  {
    id: "PCT",
    label: "%CH",
    solve: ({ OLD, NEW, PD }) => periodGrowth(divide(NEW, OLD), PD).minus(1).times(100),
  },
  {
    id: "PD",
    label: "#PD",
    solve: ({ OLD, NEW, PCT }) => divide(requirePositive(divide(NEW, OLD)).ln(), growth(PCT).ln()),
  },
];

export function percentChangeSheet({ pch }: Ba2State): FinancialWorksheet {
  return solveForAnySheet(pch, fields, defaultState().pch);
}
