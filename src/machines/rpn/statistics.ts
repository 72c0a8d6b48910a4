import { DEC_ZERO, type DecNum } from "../../numeric/index.ts";
import { normaliseHp, withinHpRange } from "./arithmetic.ts";
import { hpFail } from "./errors.ts";

/**
 * What Σ+ sums up. The sums keep all their digits: of 123456.78 added three times, 13 digits of the squares
 * would leave a standard deviation of 0.05. Whoever shows a sum rounds it.
 */
export interface SumRegisters {
  readonly n: DecNum;
  readonly sx: DecNum;
  readonly sx2: DecNum;
  readonly sy: DecNum;
  readonly sy2: DecNum;
  readonly sxy: DecNum;
}

const STATISTICS_ERROR = 2;

/** The sums in the six registers from `first` on. */
export function sumsIn(registers: readonly DecNum[], first: number): SumRegisters {
  const sum = (offset: number) => registers[first + offset] ?? DEC_ZERO;
  return { n: sum(0), sx: sum(1), sx2: sum(2), sy: sum(3), sy2: sum(4), sxy: sum(5) };
}

/** The registers with other sums in the six from `first` on; without sums these are cleared. */
export function withSums(registers: readonly DecNum[], first: number, sums?: SumRegisters): DecNum[] {
  const { n, sx, sx2, sy, sy2, sxy } = sums ?? sumsIn([], 0);
  const values = [n, sx, sx2, sy, sy2, sxy];
  return registers.map((register, index) => values[index - first] ?? register);
}

/** Adds the point when `direction` is positive, else takes it out again. */
export function sumUpdate(sums: SumRegisters, x: DecNum, y: DecNum, direction: number): SumRegisters {
  const sign = direction > 0 ? 1 : -1;
  const changed = (sum: DecNum, term: DecNum) => withinHpRange(sum.plus(term.times(sign)));
  return {
    n: withinHpRange(sums.n.plus(sign)),
    sx: changed(sums.sx, x),
    sx2: changed(sums.sx2, x.times(x)),
    sy: changed(sums.sy, y),
    sy2: changed(sums.sy2, y.times(y)),
    sxy: changed(sums.sxy, x.times(y)),
  };
}

export function sumMeans({ n, sx, sy }: SumRegisters): [meanX: DecNum, meanY: DecNum] {
  if (n.isZero()) return hpFail(STATISTICS_ERROR);
  return [normaliseHp(sx.div(n)), normaliseHp(sy.div(n))];
}

/** n²-fold variances and covariance. */
function spreads({ n, sx, sx2, sy, sy2, sxy }: SumRegisters) {
  if (n.lte(1)) return hpFail(STATISTICS_ERROR);
  return {
    ofX: n.times(sx2).minus(sx.times(sx)),
    ofY: n.times(sy2).minus(sy.times(sy)),
    shared: n.times(sxy).minus(sx.times(sy)),
  };
}

export function sumStdDev(sums: SumRegisters): [ofX: DecNum, ofY: DecNum] {
  const { ofX, ofY } = spreads(sums);
  const deviation = (spread: DecNum) =>
    spread.isNeg() ? hpFail(STATISTICS_ERROR) : normaliseHp(spread.div(sums.n.times(sums.n.minus(1))).sqrt());
  return [deviation(ofX), deviation(ofY)];
}

/** The line through the points, with all its digits. */
function fittedLine(sums: SumRegisters) {
  const spread = spreads(sums);
  if (spread.ofX.isZero()) return hpFail(STATISTICS_ERROR);
  const slope = spread.shared.div(spread.ofX);
  const intercept = spread.ofX
    .times(sums.sy)
    .minus(spread.shared.times(sums.sx))
    .div(sums.n.times(spread.ofX));
  return { ...spread, slope, intercept };
}

export function sumLinReg(sums: SumRegisters): [intercept: DecNum, slope: DecNum] {
  const { intercept, slope } = fittedLine(sums);
  return [normaliseHp(intercept), normaliseHp(slope)];
}

/** The line's y at x, and the correlation coefficient. */
export function sumEstimate(sums: SumRegisters, x: DecNum): [estimate: DecNum, correlation: DecNum] {
  const { intercept, slope, ofX, ofY, shared } = fittedLine(sums);
  const product = ofX.times(ofY);
  if (product.lte(0)) return hpFail(STATISTICS_ERROR);
  return [normaliseHp(intercept.plus(slope.times(x))), normaliseHp(shared.div(product.sqrt()))];
}
