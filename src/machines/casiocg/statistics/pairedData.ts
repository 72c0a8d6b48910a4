/*
 * Reads the x, y and frequency lists chosen in the machine's settings and hands them over as plain
 * numbers, once their lengths agree.
 */
import { raiseCalcError } from "../../../numeric/index.ts";
import type { CasioCgMachine } from "../machine.ts";
import { frequencies, listNumbers } from "./lists.ts";

export interface PairedData {
  readonly xs: readonly number[];
  readonly ys: readonly number[];
  readonly weights: readonly number[] | undefined;
}

/** What the two-variable calculations and regressions read. */
export function pairedData(machine: CasioCgMachine): PairedData {
  const { x2, y2, f2 } = machine.st.set;
  const [xs, ys] = [listNumbers(machine, x2), listNumbers(machine, y2)];
  if (xs.length !== ys.length) raiseCalcError("DIM MISMATCH");
  // Two empty lists pass the length check, so they are refused here.
  if (xs.length === 0) raiseCalcError("STAT");
  return { xs, ys, weights: frequencies(machine, f2, xs.length) };
}
