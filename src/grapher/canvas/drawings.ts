import type { ItemAnalysis } from "../analysis/index.ts";
import type { ViewRect } from "../document/graphDocument.ts";
import {
  type CanvasSize,
  GESTURE_QUALITY,
  GeometryCache,
  type GeometryOptions,
  type ItemGeometry,
} from "../geometry/index.ts";

/** What an item looks like, in graph units: until it is renewed it moves along with the paper. */
export interface Drawing {
  readonly analysis: ItemAnalysis;
  readonly geometry: ItemGeometry;
  /** The view that it was made for. */
  readonly view: ViewRect;
}

interface Made extends Drawing {
  /** What it was last renewed for, even when that took too long and the older drawing stayed. */
  readonly aim: ViewRect;
  readonly size: CanvasSize;
  readonly isFine: boolean;
  /** Milliseconds that it took. */
  readonly cost: number;
  readonly at: number;
}

/** What all drawings together may take of one frame while something moves. */
const FRAME_SHARE = 8;
const LONGEST_IN_MOTION = 250;
const LONGEST = 3000;
const LONGEST_FINE_PASS = 8000;

/** The longer a pass has taken, the coarser the rest of it. */
function fineQuality(spent: number): GeometryOptions {
  if (spent > 3000) return { regionCell: 12, budget: 60_000 };
  return spent > 1200 ? { regionCell: 6, budget: 240_000 } : { regionCell: 3 };
}

const shape = ({ sig, kind }: ItemAnalysis) => sig ?? kind;

/** Keeps a drawing of every visible item, and renews as many as the time allows. */
export class Drawings {
  readonly #cache = new GeometryCache();
  readonly #options: GeometryOptions;
  #made = new Map<string, Made>();
  #items: readonly ItemAnalysis[] = [];
  #view: ViewRect = { x0: 0, x1: 0, y0: 0, y1: 0 };
  #size: CanvasSize = { W: 0, H: 0 };
  #finePass = 0;

  constructor(options: GeometryOptions = {}) {
    this.#options = options;
  }

  /** From now on these items are drawn in this view. */
  aim(items: readonly ItemAnalysis[], view: ViewRect, size: CanvasSize): void {
    if (items !== this.#items) {
      const ids = new Set(items.map(({ id }) => id));
      this.#made = new Map([...this.#made].filter(([id]) => ids.has(id)));
    }
    [this.#items, this.#view, this.#size, this.#finePass] = [items, view, size, 0];
  }

  of(id: string): Drawing | undefined {
    return this.#made.get(id);
  }

  /**
   * One frame's share of coarse drawings, the oldest first. What only has to move along waits while the hand moves
   * on if it takes long. A new graph comes up at once, unless its lines take too long for that. True when nothing is
   * left to renew.
   */
  renewInMotion(isHandResting: boolean): boolean {
    const start = performance.now();
    const old = this.#outdated(false).sort(
      (a, b) => (this.#made.get(a.id)?.at ?? 0) - (this.#made.get(b.id)?.at ?? 0),
    );
    let isWorked = false;
    let isDone = true;
    for (const item of old) {
      const made = this.#made.get(item.id);
      const spent = performance.now() - start;
      const canWait = isWorked || (made && !isHandResting && shape(made.analysis) === shape(item));
      if (canWait && (made ? spent + made.cost > FRAME_SHARE : spent > LONGEST_IN_MOTION)) {
        isDone = false;
        continue;
      }
      this.#draw(item, GESTURE_QUALITY, performance.now() + LONGEST_IN_MOTION, false);
      isWorked = true;
    }
    return isDone;
  }

  /** Draws one item as finely as it gets; false when there was none left. */
  refineNext(): boolean {
    const [item] = this.#outdated(true);
    if (!item) return false;
    const start = performance.now();
    const until = start + Math.min(LONGEST, LONGEST_FINE_PASS - this.#finePass);
    this.#draw(item, fineQuality(this.#finePass), until, true);
    this.#finePass += performance.now() - start;
    return true;
  }

  #outdated(isFine: boolean): ItemAnalysis[] {
    return this.#items.filter((item) => {
      const made = this.#made.get(item.id);
      if (!made || made.analysis !== item || made.aim !== this.#view || made.size !== this.#size) return true;
      return isFine && !made.isFine;
    });
  }

  #draw(analysis: ItemAnalysis, quality: GeometryOptions, until: number, isFine: boolean): void {
    const [view, size, at] = [this.#view, this.#size, performance.now()];
    const before = this.#made.get(analysis.id);
    let geometry: ItemGeometry = { curves: [], points: [] };
    try {
      geometry = this.#cache.geometry(analysis, view, size, { ...quality, ...this.#options, until });
    } catch {
      // The others are drawn all the same.
    }
    // What the cache remembers costs nothing now, but in another view it will.
    const cost = before?.geometry === geometry ? before.cost : performance.now() - at;
    // Half a curve is worth less than the whole one from a moment ago.
    const keepsOld =
      geometry.truncated &&
      before &&
      !before.geometry.truncated &&
      shape(before.analysis) === shape(analysis);
    const drawing = keepsOld ? { geometry: before.geometry, view: before.view } : { geometry, view };
    this.#made.set(analysis.id, { ...drawing, analysis, aim: view, size, isFine, cost, at });
  }
}
