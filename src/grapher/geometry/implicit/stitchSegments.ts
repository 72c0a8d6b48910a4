import type { Polyline } from "../itemGeometry.ts";

type Point = readonly [x: number, y: number];
export type Segment = readonly [from: Point, to: Point];

const ROW = 2 ** 26;
const NEIGHBOURS = [0, -1, 1] as const;

/**
 * The ends of segments by their place, so that the one beside a point is found at once. End 2k belongs to the start
 * of segment k, end 2k + 1 to its other side; the ends in one cell form a chain.
 */
class EndIndex {
  readonly #firstEnd = new Map<number, number>();
  readonly #nextEnd: Int32Array;
  readonly #segments: readonly Segment[];
  readonly #used: Uint8Array;
  readonly #tolerance: number;
  readonly #origin: Point;

  constructor(segments: readonly Segment[], used: Uint8Array, tolerance: number) {
    this.#segments = segments;
    this.#used = used;
    this.#tolerance = tolerance;
    this.#origin = segments[0]?.[0] ?? [0, 0];
    this.#nextEnd = new Int32Array(2 * segments.length);
    for (let end = 0; end < 2 * segments.length; end++) {
      const key = this.#keyOf(segments[end >> 1]![end & 1 ? 1 : 0], 0, 0);
      this.#nextEnd[end] = this.#firstEnd.get(key) ?? -1;
      this.#firstEnd.set(key, end);
    }
  }

  #keyOf([x, y]: Point, right: number, up: number): number {
    const column = Math.round((x - this.#origin[0]) / this.#tolerance) + right;
    const row = Math.round((y - this.#origin[1]) / this.#tolerance) + up;
    return column * ROW + row;
  }

  /** Takes the unused segment that has an end at the point, and answers its other end. */
  takeFrom(point: Point): Point | undefined {
    // The point's own cell first: rounding seldom puts two equal ends into different ones.
    for (const right of NEIGHBOURS) {
      for (const up of NEIGHBOURS) {
        let end = this.#firstEnd.get(this.#keyOf(point, right, up)) ?? -1;
        for (; end >= 0; end = this.#nextEnd[end]!) {
          const index = end >> 1;
          if (this.#used[index]) continue;
          this.#used[index] = 1;
          return this.#segments[index]![end & 1 ? 0 : 1];
        }
      }
    }
    return undefined;
  }
}

/** Joins segments whose ends meet, up to the tolerance, to polylines. */
export function stitchSegments(segments: readonly Segment[], tolerance: number): Polyline[] {
  const used = new Uint8Array(segments.length);
  const ends = new EndIndex(segments, used, tolerance);
  return segments.flatMap(([from, to], index) => {
    if (used[index]) return [];
    used[index] = 1;
    const ahead: Point[] = [to];
    const behind: Point[] = [from];
    for (const line of [ahead, behind]) {
      for (let next = ends.takeFrom(line[0]!); next; next = ends.takeFrom(next)) line.push(next);
    }
    return [[...behind.reverse(), ...ahead]];
  });
}
