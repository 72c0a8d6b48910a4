import { kahanSum } from "../statistics/summation.ts";
import { fail } from "./failure.ts";
import { annuityFactor, discountFactor } from "./interest.ts";
import { gridRoot, RATE_GRID } from "./rootSearch.ts";

/**
 * Equal flows in a row. A worksheet may hold hundreds of thousands of flows in 32 lines, and a rate search
 * values them all again at every rate: as a run they cost one annuity.
 */
interface FlowRun {
  readonly amount: number;
  readonly count: number;
  /** Periods that pass before the period of the first of them. */
  readonly before: number;
}

function flowRuns(flows: readonly number[], counts?: readonly number[]): FlowRun[] {
  if (counts && counts.length !== flows.length) fail("DIM MISMATCH");
  let before = 0;
  return flows.map((amount, index) => {
    const count = counts ? counts[index]! : 1;
    if (!Number.isInteger(count) || count < 0) fail("DOMAIN");
    const run = { amount, count, before };
    before += count;
    return run;
  });
}

/** Every flow on its own, repeated as often as its count says. */
export function expandFlows(flows: readonly number[], counts?: readonly number[]): number[] {
  return flowRuns(flows, counts).flatMap(({ amount, count }) => new Array<number>(count).fill(amount));
}

/** Runs that move money. An empty one would turn an overflowing factor into "not a number". */
function movingRuns(runs: readonly FlowRun[]): FlowRun[] {
  return runs.filter((run) => run.amount !== 0 && run.count > 0);
}

/** Each run's worth, one period before the first flow. */
function presentValues(rate: number, runs: readonly FlowRun[]): number[] {
  return runs.map(
    ({ amount, count, before }) => amount * annuityFactor(rate, count) * discountFactor(rate, before),
  );
}

/** Each run's worth at the time of flow number `end`. */
function futureValues(rate: number, runs: readonly FlowRun[], end: number): number[] {
  return runs.map(
    ({ amount, count, before }) =>
      amount * -annuityFactor(rate, -count) * discountFactor(rate, before + count - end),
  );
}

export function npv(
  ratePercent: number,
  initialFlow: number,
  flows: readonly number[],
  counts?: readonly number[],
): number {
  const rate = ratePercent / 100;
  if (!(rate > -1)) fail("DOMAIN");
  return kahanSum([initialFlow, ...presentValues(rate, movingRuns(flowRuns(flows, counts)))]);
}

/** The rate per period, in percent, at which all flows together are worth nothing. */
export function irr(
  initialFlow: number,
  flows: readonly number[],
  counts?: readonly number[],
  guessPercent = 10,
): number {
  const later = flowRuns(flows, counts).map((run) => ({ ...run, before: run.before + 1 }));
  const runs = movingRuns([{ amount: initialFlow, count: 1, before: 0 }, ...later]);
  if (!runs.some((run) => run.amount > 0) || !runs.some((run) => run.amount < 0)) fail("NO SIGN CHNG");

  // Valued at the first flow when money loses worth with time and at the last one when it gains, one flow
  // always counts in full, so neither an overflow nor a vanishing sum passes for a root.
  const start = runs[0]!.before;
  const end = runs.at(-1)!.before + runs.at(-1)!.count;
  const fromStart = runs.map((run) => ({ ...run, before: run.before - start }));
  const worth = (rate: number) =>
    kahanSum(rate >= 0 ? presentValues(rate, fromStart) : futureValues(rate, runs, end));
  return 100 * gridRoot(worth, RATE_GRID, guessPercent / 100);
}
