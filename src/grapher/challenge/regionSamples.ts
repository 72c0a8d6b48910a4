import type { RegionCondition } from "../analysis/index.ts";
import type { ViewRect } from "../document/graphDocument.ts";
import { regionTest } from "../geometry/index.ts";

const PLACES = 20_000;
/** Steps that never come back to a place: in a strip as thin as one wants lies its share of all places. */
const [STEP_X, STEP_Y] = [0.7548776662466927, 0.5698402909980532];
const PLACES_PER_LOOK = 16;
/** With less, nobody knows what a region looks like. */
const FEWEST_PLACES = 1000;

/** For places spread evenly over the view, whether they lie in the region; fewer when the time is over. */
export function sampleRegion(
  conditions: readonly RegionCondition[],
  view: ViewRect,
  until: number,
): readonly boolean[] {
  const { x0, x1, y0, y1 } = view;
  const isInRegion = regionTest(conditions, view);
  const samples: boolean[] = [];
  for (let count = 1; count <= PLACES; count++) {
    if (count % PLACES_PER_LOOK === 0 && performance.now() > until) break;
    const [across, up] = [(count * STEP_X) % 1, (count * STEP_Y) % 1];
    samples.push(isInRegion(x0 + across * (x1 - x0), y0 + up * (y1 - y0)));
  }
  return samples;
}

/** Whether the regions cover at least such a share of each other, and so does what lies outside them. */
export function regionsAgree(a: readonly boolean[], b: readonly boolean[], least: number): boolean {
  const length = Math.min(a.length, b.length);
  if (length < FEWEST_PLACES) return false;
  const regions = [a.slice(0, length), b.slice(0, length)];
  return [true, false].every((side) => {
    const shared = regions[0]!.filter((isIn, place) => isIn === side && b[place] === side).length;
    return regions.every((samples) => shared >= least * samples.filter((isIn) => isIn === side).length);
  });
}
