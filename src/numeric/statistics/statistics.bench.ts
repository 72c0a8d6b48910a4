/*
 * Times several regressions on the same 999 points, next to a hand-written baseline that only adds
 * up the sums of a line and so does the least work a fit can need. The points are built once,
 * outside the timed functions.
 */
import { bench } from "../../../scripts/bench/bench.ts";
import { FRAME } from "../../../scripts/bench/report.ts";
import { linRegAXB, logisticReg, polyFit, quartReg, sinReg, transformedFit } from "./index.ts";

const POINTS = 999;
const xs = Array.from({ length: POINTS }, (_, i) => (i + 1) / 10);
/**
 * A rising line with a wave on it. Since x starts at 0.1 and y stays above 16, the logarithms of
 * both exist.
 */
const ys = xs.map((x) => 20 + x / 3 + 4 * Math.sin(x / 5));

bench(`${POINTS} points: the plain sums of a line`, () => {
  let [sx, sy, sxx, sxy] = [0, 0, 0, 0];
  for (const [i, x] of xs.entries()) {
    sx += x;
    sy += ys[i]!;
    sxx += x * x;
    sxy += x * ys[i]!;
  }
  return (sxy - (sx * sy) / POINTS) / (sxx - (sx * sx) / POINTS);
});
bench(`${POINTS} points: line`, () => linRegAXB(xs, ys), { under: FRAME });
bench(`${POINTS} points: fourth degree`, () => quartReg(xs, ys), { under: FRAME });
bench(`${POINTS} points: wave`, () => sinReg(xs, ys), { under: FRAME });
bench(`${POINTS} points: logistic curve`, () => logisticReg(xs, ys), { under: FRAME });
bench(`${POINTS} points: exact line`, () => polyFit(xs, ys, undefined, 1), { under: FRAME });
bench(`${POINTS} points: exact power curve`, () => transformedFit("pow", xs, ys), { under: FRAME });
