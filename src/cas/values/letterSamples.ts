import { placeIn, rangeOfSymbol } from "../tree/assumedSymbol.ts";
import { sym } from "../tree/expr.ts";

/** Near and far on both sides of zero. */
const PLACES = [
  0.37, -0.52, 1.31, -2.13, 3.7, -5.3, 0.083, -0.11, 11.9, -17.3, 0.91, -0.87, 0.013, -0.019, 147,
];

/** Values for letters, a place of its own for each of them, where nothing is assumed about it. */
export function letterSamples(names: readonly string[]): Map<string, number>[] {
  return PLACES.map(
    (_, sample) =>
      new Map(
        names.map((name, i) => {
          const place = PLACES[(sample * (i + 1) + 4 * i) % PLACES.length]!;
          const range = rangeOfSymbol(sym(name));
          return [name, range === null ? place : placeIn(range, place)];
        }),
      ),
  );
}
