import type { ItemAnalysis } from "../analysis/index.ts";
import type { ViewRect } from "../document/graphDocument.ts";
import { numberText } from "../evaluate/index.ts";
import { buildGeometry, type HoleMemory } from "./buildGeometry.ts";
import type { CanvasSize, GeometryOptions, ItemGeometry } from "./itemGeometry.ts";

const MOST_GEOMETRIES = 96;

interface StoredGeometry {
  readonly key: string;
  readonly geometry: ItemGeometry;
}

interface StoredHoles {
  readonly sig: string;
  readonly holes: HoleMemory;
}

/** Keeps what was drawn last, so that a change computes only the items that it touches. */
export class GeometryCache {
  readonly #stored = new Map<string, StoredGeometry>();
  readonly #holes = new Map<string, StoredHoles>();

  geometry(
    item: ItemAnalysis,
    view: ViewRect,
    size: CanvasSize,
    options: GeometryOptions = {},
  ): ItemGeometry {
    const { id, sig, kind } = item;
    if (sig === undefined || kind === "points" || kind === "table") {
      return buildGeometry(item, view, size, options);
    }
    const { regionCell, marks = true, budget, columnWidth, columnBudget } = options;
    const quality = [regionCell, marks ? 1 : 0, budget, columnWidth, columnBudget].join("|");
    const slot = `${id}#${quality}`;
    const place = [view.x0, view.x1, view.y0, view.y1].map(numberText).join();
    const key = `${place}|${size.W}x${size.H}|${sig}`;
    const known = this.#stored.get(slot);
    const knownHoles = this.#holes.get(id);
    const holes: HoleMemory = knownHoles?.sig === sig ? [...knownHoles.holes] : [];
    const geometry = known?.key === key ? known.geometry : buildGeometry(item, view, size, options, holes);
    this.#stored.delete(slot);
    // What the deadline cut short has to be computed again.
    if (geometry.truncated) return geometry;
    storeLast(this.#stored, slot, { key, geometry });
    storeLast(this.#holes, id, { sig, holes });
    return geometry;
  }
}

/** Stores the value as the most recent one, and forgets the oldest when there are too many. */
function storeLast<Value>(map: Map<string, Value>, key: string, value: Value): void {
  map.delete(key);
  map.set(key, value);
  if (map.size > MOST_GEOMETRIES) map.delete(map.keys().next().value!);
}
