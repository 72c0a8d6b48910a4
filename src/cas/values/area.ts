import { integrateValue, type RealFunction } from "../../numeric/index.ts";

/** What the function comes near on one side of x, or NaN when it doesn't settle. */
function oneSidedValue(f: RealFunction, x: number, side: -1 | 1): number {
  const step = side * 1e-6 * Math.max(1, Math.abs(x));
  const [far, near] = [f(x + step), f(x + step / 10)];
  return Math.abs(far - near) <= 1e-4 * (1 + Math.abs(near)) ? near : Number.NaN;
}

/** A hole such as that of sin(x)/x at 0 gets the value beside it. */
const withoutHoles =
  (f: RealFunction): RealFunction =>
  (x) => {
    const value = f(x);
    if (!Number.isNaN(value)) return value;
    const [left, right] = [oneSidedValue(f, x, -1), oneSidedValue(f, x, 1)];
    return Math.abs(left - right) <= 1e-4 * (1 + Math.abs(right)) ? (left + right) / 2 : Number.NaN;
  };

/** The integral between two places; null when it has no value. */
export function areaBelow(f: RealFunction, lower: number, upper: number): number | null {
  try {
    const area = integrateValue(withoutHoles(f), lower, upper, 1e-10);
    return Number.isFinite(area) ? area : null;
  } catch {
    return null;
  }
}
