import type { CompiledFormula, FormulaValues } from "../../formula/index.ts";
import { pathThrough } from "../../widgets/curve.ts";
import type { CardGraphDef } from "../item.ts";

const intervals = 120;
const [left, width, bottom, height] = [8, 304, 182, 174];

export interface CardCurve {
  readonly path: string;
  /** What lies at the lower and the upper edge. */
  readonly low: number;
  readonly high: number;
  /** Where the axes stand; none where the drawing doesn't reach them. */
  readonly xAxis: number;
  readonly yAxis?: number;
}

function valueAt(f: CompiledFormula<number>, values: FormulaValues): number {
  try {
    return f(values);
  } catch {
    return Number.NaN;
  }
}

/** The middle of the values and the x-axis, with some room around them. */
function rangeOf(values: readonly number[]): readonly [low: number, high: number] {
  const sorted = values.filter(Number.isFinite).sort((a, b) => a - b);
  const low = Math.min(sorted[Math.floor(0.03 * sorted.length)] ?? -10, 0);
  const high = Math.max(sorted[Math.ceil(0.97 * sorted.length) - 1] ?? 10, 0);
  const widened = high - low < 1e-6 ? 1 : 0;
  const padding = 0.08 * (high - low + 2 * widened);
  return [low - widened - padding, high + widened + padding];
}

/** The graph of a card on a drawing of 320 by 190; it breaks at gaps and at poles. */
export function cardCurve(
  f: CompiledFormula<number>,
  { xmin, xmax }: CardGraphDef,
  vars: FormulaValues,
): CardCurve {
  const xs = Array.from(
    { length: intervals + 1 },
    (_, sample) => xmin + ((xmax - xmin) * sample) / intervals,
  );
  // The x of the drawing stands before a variable of the card with that name.
  const ys = xs.map((x) => valueAt(f, { ...vars, x }));
  const [low, high] = rangeOf(ys);
  const range = high - low;
  const xPlace = (x: number) => left + (width * (x - xmin)) / (xmax - xmin);
  const yPlace = (y: number) => bottom - (height * (y - low)) / range;
  const path = pathThrough(
    ys.map((y, sample) => {
      const isShown = Number.isFinite(y) && y >= low - range && y <= high + range;
      return isShown ? [xPlace(xs[sample]!), yPlace(y)] : null;
    }),
  );
  return { path, low, high, xAxis: yPlace(0), yAxis: xmin <= 0 && xmax >= 0 ? xPlace(0) : undefined };
}
