/*
 * Shows the balance, principal and interest of a block of payments, worked out from the TVM values
 * whenever one of them is displayed. P1 and P2 bound the block, both included, and computing
 * either steps to the next block.
 */
import { type AmortRow, amortization, DEC_ZERO, type DecNum } from "../../../numeric/index.ts";
import { raise, wrapLibrary } from "../errors.ts";
import { FLOATING } from "../format.ts";
import { type Ba2State, defaultState } from "../state.ts";
import { tvmVarsOf } from "../timeValue.ts";
import { autoItem, type FinancialWorksheet, numberItem, wholeInRange } from "./items.ts";

const LAST_PERIOD = 9999;
const period = (value: DecNum | string): number => wholeInRange(value, 1, LAST_PERIOD);

/** The first and the last period of the block. */
function blockOf({ amort }: Ba2State): readonly [first: number, last: number] {
  // P2 can be stored below P1, since its own line checks the range alone; the pair is refused
  // here, when the block is used.
  const [first, last] = [period(amort.P1), period(amort.P2)];
  return last < first ? raise("invalid") : [first, last];
}

/** The rows from P1 to P2, rounded as the display is. */
function blockRows(state: Ba2State): AmortRow[] {
  const [first, last] = blockOf(state);
  const decimals = state.dec === FLOATING ? undefined : state.dec;
  // The schedule is asked for up to P2 and the rows before P1 are cut off: for 13 to 24 the first
  // 12 go.
  return wrapLibrary(() => amortization(tvmVarsOf(state), last, decimals)).slice(first - 1);
}

const total = (values: readonly number[]): DecNum => values.reduce((sum, value) => sum.plus(value), DEC_ZERO);

export function amortizationSheet(state: Ba2State): FinancialWorksheet {
  const { amort } = state;
  const first = numberItem("P1", "P1", amort, "P1", period);
  const last = numberItem("P2", "P2", amort, "P2", period);

  /** To the next block of the same length: from 1–12 to 13–24. */
  const nextBlock = () => {
    const [from, to] = blockOf(state);
    const end = to + (to - from + 1);
    // Checked before either bound is written, so a refused step leaves the block whole: 9990–9999
    // would end at 10009.
    if (end > LAST_PERIOD) raise("invalid");
    amort.P1 = String(to + 1);
    amort.P2 = String(end);
  };

  return {
    items: [
      {
        ...first,
        set(value: DecNum) {
          first.set(value);
          // A start beyond the end shrinks the block to one period: entering 13 over 1–12 gives
          // 13–13.
          if (value.gt(amort.P2)) amort.P2 = amort.P1;
        },
        cpt: nextBlock,
        counter: true,
      },
      { ...last, cpt: nextBlock, counter: true },
      autoItem("BAL", "BAL", () => blockRows(state).at(-1)!.balance),
      autoItem("PRN", "PRN", () => total(blockRows(state).map((row) => row.principal))),
      autoItem("INT", "INT", () => total(blockRows(state).map((row) => row.interest))),
    ],
    clear() {
      state.amort = defaultState().amort;
    },
  };
}
