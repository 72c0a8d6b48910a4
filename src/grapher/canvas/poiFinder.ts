import type { ItemAnalysis } from "../analysis/index.ts";
import type { ViewRect } from "../document/graphDocument.ts";
import type { GraphPoi } from "../points/index.ts";
import { pointsOfInterest } from "./pointsOfInterest.ts";

interface Found {
  readonly pois: readonly GraphPoi[];
  readonly view: ViewRect;
}

const QUICK = 5;
const none: readonly GraphPoi[] = [];

/** Remembers the points of interest of the lines that were asked for. */
export class PoiFinder {
  #lines: readonly ItemAnalysis[] = [];
  readonly #found = new Map<string, Found>();
  /** The milliseconds of each line's last search. */
  readonly #costs = new Map<string, number>();

  /** From now on these are the drawn lines. */
  aim(lines: readonly ItemAnalysis[]): void {
    if (lines !== this.#lines) this.#found.clear();
    this.#lines = lines;
  }

  find(id: string, view: ViewRect): readonly GraphPoi[] {
    const known = this.#found.get(id);
    if (known?.view === view) return known.pois;
    const line = this.#lines.find((other) => other.id === id);
    if (!line) return none;
    const start = performance.now();
    const pois = pointsOfInterest(line, this.#lines, view);
    this.#costs.set(id, performance.now() - start);
    this.#found.set(id, { pois, view });
    return pois;
  }

  /** Those found in an earlier view: they move along with the paper. */
  known(id: string): readonly GraphPoi[] {
    return this.#found.get(id)?.pois ?? none;
  }

  /** Whether a search fits into a frame, as far as is known. */
  isQuick(id: string): boolean {
    return (this.#costs.get(id) ?? 0) < QUICK;
  }
}
