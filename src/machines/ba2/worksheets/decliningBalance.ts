import { clamp } from "../../../base/clamp.ts";
import type { DepreciationRow } from "../../../numeric/index.ts";

export interface Asset {
  readonly cost: number;
  readonly salvage: number;
  readonly life: number;
  readonly startMonth: number;
  /** Yearly rate in percent of the straight line's. */
  readonly dbRate: number;
}

/**
 * The declining balance of this model. With `crossover` it changes to the straight line over the remaining
 * life as soon as that writes off more. Unlike the library's, it leaves the last book value unrounded.
 */
export function decliningBalanceYear(asset: Asset, year: number, crossover: boolean): DepreciationRow {
  const { cost, salvage, life, startMonth, dbRate } = asset;
  const firstYear = (13 - startMonth) / 12;
  const years = Math.ceil(life) + (firstYear < 1 ? 1 : 0);
  let bookValue = cost;
  let used = 0;
  let straight = false;
  let dep = 0;
  for (let current = 1; current <= Math.min(year, years); current++) {
    const remaining = life - used;
    const fraction = current === 1 ? firstYear : Math.min(1, remaining);
    const depreciable = bookValue - salvage;
    const declining = ((bookValue * dbRate) / 100 / life) * fraction;
    const level = remaining > 0 ? depreciable * (fraction / remaining) : depreciable;
    straight ||= crossover && level > declining;
    dep = clamp(straight ? level : declining, 0, depreciable);
    // Subtracting all that is left may miss the salvage value by a trace that the floating display shows.
    bookValue = dep === depreciable ? salvage : bookValue - dep;
    used += fraction;
  }
  return { year, dep: year > years ? 0 : dep, rbv: bookValue, rdv: bookValue - salvage };
}
