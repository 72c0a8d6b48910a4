import type { Cell } from "./cell.ts";

type Point = readonly [x: number, y: number];

/** A side of a cell with the values at its ends. */
export interface Edge {
  readonly from: Point;
  readonly to: Point;
  readonly start: number;
  readonly end: number;
}

/** The values at the lower left, lower right, upper right and upper left corner. */
export type Corners = readonly [number, number, number, number];

type Side = 0 | 1 | 2 | 3;
const [BOTTOM, RIGHT, TOP, LEFT] = [0, 1, 2, 3] as const;

/** The sides that the curve joins, by the sum of the corners above 0 (1, 2, 4 and 8). */
const joined: readonly (readonly (readonly [Side, Side])[])[] = [
  [],
  [[LEFT, BOTTOM]],
  [[BOTTOM, RIGHT]],
  [[LEFT, RIGHT]],
  [[RIGHT, TOP]],
  [],
  [[BOTTOM, TOP]],
  [[LEFT, TOP]],
];

const corners: readonly (readonly [right: 0 | 1, up: 0 | 1])[] = [
  [0, 0],
  [1, 0],
  [1, 1],
  [0, 1],
];

/** The pairs of sides that the zero line through a cell joins. The centre decides between two ways through a saddle. */
export function crossedEdges(
  { x0, y0, x1, y1 }: Cell,
  values: Corners,
  centre: () => number,
): readonly (readonly [Edge, Edge])[] {
  const above = values.reduce((sum, value, i) => sum + (value > 0 ? 2 ** i : 0), 0);
  let pairs = joined[above < 8 ? above : 15 - above]!;
  if (above === 5 || above === 10) {
    const isCentreAbove = centre() > 0;
    pairs =
      isCentreAbove === (above === 5)
        ? [
            [LEFT, TOP],
            [BOTTOM, RIGHT],
          ]
        : [
            [LEFT, BOTTOM],
            [RIGHT, TOP],
          ];
  }
  const corner = (index: number): Point => {
    const [right, up] = corners[index % 4]!;
    return [right ? x1 : x0, up ? y1 : y0];
  };
  // Both cells beside an edge go along it in the same direction, and so find the same crossing.
  const edge = (side: Side): Edge => {
    const [first, second] = side < 2 ? [side, side + 1] : [(side + 1) % 4, side];
    return { from: corner(first), to: corner(second), start: values[first]!, end: values[second]! };
  };
  return pairs.map(([a, b]) => [edge(a), edge(b)] as const);
}
