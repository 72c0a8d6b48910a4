/*
 * Keeps running sums of the entered points in the registers and computes means, deviations and
 * estimates from them. The points themselves aren't stored, so taking one back means updating the
 * sums with the opposite direction. Storing into R1 to R6 by hand changes these results too.
 */
import { DEC_ZERO, type DecNum } from "../../numeric/index.ts";
import { normaliseHp } from "../rpn/arithmetic.ts";
import { hpFail } from "../rpn/errors.ts";
import type { RpnStack } from "../rpn/stack.ts";
import {
  type SumRegisters,
  sumEstimate,
  sumLinReg,
  sumMeans,
  sumStdDev,
  sumsIn,
  sumUpdate,
  withSums,
} from "../rpn/statistics.ts";
import { errorCodes } from "./errors.ts";
import type { Hp12c } from "./machine.ts";

/** The sums stand in R1 to R6. */
const FIRST_SUM = 1;

const sumsOf = ({ regs }: Hp12c): SumRegisters => sumsIn(regs, FIRST_SUM);

export function addPoint(calculator: Hp12c, direction: 1 | -1): void {
  const { st } = calculator;
  const sums = sumUpdate(sumsOf(calculator), st.x, st.y, direction);
  calculator.regs = withSums(calculator.regs, FIRST_SUM, sums);
  // Saved before the count overwrites X.
  st.lastX = st.x;
  st.x = normaliseHp(sums.n);
  // The next number replaces the count.
  st.lift = false;
}

export function clearSums(calculator: Hp12c): void {
  calculator.regs = withSums(calculator.regs, FIRST_SUM);
  calculator.st.clearAll();
}

export function showMeans(calculator: Hp12c): void {
  const [ofX, ofY] = sumMeans(sumsOf(calculator));
  calculator.st.push2(ofY, ofX);
}

export function showDeviations(calculator: Hp12c): void {
  const [ofX, ofY] = sumStdDev(sumsOf(calculator));
  calculator.st.push2(ofY, ofX);
}

/** The mean of the y values, each weighted with its x. */
export function showWeightedMean(calculator: Hp12c): void {
  const { sx, sxy } = sumsOf(calculator);
  // Checked before dividing, so the display shows the statistics error. With y 10 at x 1 and y 20
  // at x 3, the result is 70 / 4 = 17.5.
  if (sx.isZero()) hpFail(errorCodes.statistics);
  calculator.st.push(normaliseHp(sxy.div(sx)));
}

/**
 * Replaces X and Y: the old Y and Z move up, the old T is lost, and the typed number goes to
 * `lastX`.
 */
function showEstimate(stack: RpnStack, estimate: DecNum, correlation: DecNum): void {
  Object.assign(stack, {
    x: estimate,
    y: correlation,
    z: stack.y,
    t: stack.z,
    lastX: stack.x,
    lift: true,
  });
}

export function estimateY(calculator: Hp12c): void {
  const { st } = calculator;
  showEstimate(st, ...sumEstimate(sumsOf(calculator), st.x));
}

export function estimateX(calculator: Hp12c): void {
  const { st } = calculator;
  const sums = sumsOf(calculator);
  // Solves the line for x: with intercept 1 and slope 2, a y of 7 gives 3. A flat line has no
  // answer.
  const [intercept, slope] = sumLinReg(sums);
  if (slope.isZero()) hpFail(errorCodes.statistics);
  // Only the correlation is used, so the zero is just a placeholder for x.
  const [, correlation] = sumEstimate(sums, DEC_ZERO);
  showEstimate(st, normaliseHp(st.x.minus(intercept).div(slope)), correlation);
}
