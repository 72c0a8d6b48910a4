import { derivativeRidders } from "../../../numeric/index.ts";
import type { LabFunction } from "../../widgets/index.ts";

export function secantLine(f: LabFunction, x0: number, h: number) {
  const [y0, x1] = [f(x0), x0 + h];
  const y1 = f(x1);
  return { x0, y0, x1, y1, slope: (y1 - y0) / h };
}

/** How much the slope changes at x, from a step to the left to a step to the right. */
const slopeChange = (f: LabFunction, x: number, h: number): number => (f(x + h) - 2 * f(x) + f(x - h)) / h;

/** At a corner or cusp the change stays however near one looks; on a curve it vanishes with the step. */
function hasCorner(f: LabFunction, x: number): boolean {
  const step = 1e-4 * Math.max(1, Math.abs(x));
  const [far, near] = [slopeChange(f, x, step), slopeChange(f, x, step / 16)].map(Math.abs) as [
    number,
    number,
  ];
  const rounding = 1e-8 * Math.max(1, Math.abs(f(x)));
  return near > rounding && near > far / 2;
}

const nearby = [-1, -0.3, 0, 0.3, 1];

/** What a small slope is judged by: 1, or about how large f is near x where it is smaller. */
function unitOf(f: LabFunction, x: number): number {
  const heights = nearby.map((step) => Math.abs(f(x + step))).filter(Number.isFinite);
  // Rounding leaves such steps of terms around 1 that cancel, as in sin²x + cos²x − 1.
  const isRounding = heights.every((height) => height % (Number.EPSILON / 2) === 0);
  return isRounding ? 1 : Math.min(1, Math.max(...heights));
}

/** NaN where f has no tangent: differences to both sides alone give |x| the slope 0 there, and 1/x one too. */
export function labDerivative(curve: LabFunction, x: number): number {
  try {
    const unit = unitOf(curve, x);
    const f = (place: number) => curve(place) / unit;
    const height = f(x);
    if (!Number.isFinite(height) || hasCorner(f, x)) return Number.NaN;
    const slope = derivativeRidders(f, x);
    const closer = derivativeRidders(f, x, 0.001 * Math.max(1, Math.abs(x)));
    const doubt = 1e-4 * Math.max(Math.abs(slope), Math.abs(closer)) + 1e-8 * Math.max(1, Math.abs(height));
    if (!(Math.abs(slope - closer) <= doubt)) return Number.NaN;
    // At the top of a hill the slope is 0, not what rounding leaves of it.
    return Math.abs(slope) < 1e-12 * Math.max(1, Math.abs(height)) ? 0 : slope * unit;
  } catch {
    return Number.NaN;
  }
}
