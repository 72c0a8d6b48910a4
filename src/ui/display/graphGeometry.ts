import type { GraphScreenData, Point } from "../../machines/screen.ts";
import type { LcdPalette } from "../skins/lcdPalettes.ts";

/** More intervals than this would blacken the axis. */
const MAX_TICKS = 160;

/** The multiples of `step` from `low` to `high`. */
export function tickValues(low: number, high: number, step: number): number[] {
  if (!(step > 0 && Number.isFinite(step))) return [];
  const first = Math.ceil(low / step);
  const last = Math.floor(high / step);
  if (!(last - first <= MAX_TICKS)) return [];
  return Array.from({ length: Math.max(0, last - first + 1) }, (_, index) => step * (first + index));
}

export interface ShadePolygon {
  /** Points of the curve between a first and a last one on the x axis. */
  readonly points: readonly Point[];
  /** The curve's colour. */
  readonly color: string;
}

export function shadePolygons({ shade, curves }: GraphScreenData): ShadePolygon[] {
  return (shade ?? []).flatMap(({ curveId, from, to }) => {
    const curve = curves.find(({ id }) => id === curveId);
    if (!curve) return [];
    const low = Math.min(from, to);
    const high = Math.max(from, to);
    return curve.segments.flatMap((segment) => {
      const inside = segment.filter(([x]) => x >= low && x <= high);
      if (inside.length < 2) return [];
      const points: Point[] = [[inside[0]![0], 0], ...inside, [inside.at(-1)![0], 0]];
      return [{ points, color: curve.color }];
    });
  });
}

/** Machines name colours of the palette or write any CSS colour. */
export function curveColor(lcd: LcdPalette, name: string): string {
  const key = name.toLowerCase();
  return Object.hasOwn(lcd.curves, key) ? lcd.curves[key]! : name;
}
