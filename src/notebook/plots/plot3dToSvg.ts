import { clamp } from "../../base/clamp.ts";
import type { Plot3DSpec } from "./plotSpec.ts";
import { dataRange, sample } from "./ranges.ts";
import { coordinate, element, svgRoot } from "./svgText.ts";

/** Cells of the grid in each direction. */
const CELLS = 28;
/** For the letters beyond the corners. */
const LETTER_ROOM = 20;
const TURN = Math.PI / 4;
const TILT = (28 * Math.PI) / 180;

interface SurfacePoint {
  readonly px: number;
  readonly py: number;
  /** Larger is nearer. */
  readonly depth: number;
}

/** From low to high. */
const COLORS = [
  [59, 38, 140],
  [43, 102, 178],
  [31, 153, 158],
  [89, 194, 102],
  [237, 219, 61],
] as const;

function heightColor(share: number): string {
  const place = clamp(share, 0, 1) * (COLORS.length - 1);
  const from = Math.min(Math.floor(place), COLORS.length - 2);
  const mixed = COLORS[from]!.map((low, i) =>
    Math.round(low + (COLORS[from + 1]![i]! - low) * (place - from)),
  );
  return `rgb(${mixed.join(",")})`;
}

/** The heights over the grid, row by row from the lowest y; NaN where there is none. */
function sampleGrid({ f, x: [xLow, xHigh], y: [yLow, yHigh] }: Plot3DSpec): number[][] {
  return Array.from({ length: CELLS + 1 }, (_, j) => {
    const y = yLow + ((yHigh - yLow) * j) / CELLS;
    return Array.from({ length: CELLS + 1 }, (_, i) =>
      sample((x) => f(x, y), xLow + ((xHigh - xLow) * i) / CELLS),
    );
  });
}

/** A still picture of a surface: its wire frame over the floor, for paper and for other programs. */
export function plot3dToSvg(spec: Plot3DSpec, W = 640, H = 420): string {
  const grid = sampleGrid(spec);
  const [zLow, zHigh] = dataRange(grid.flat(), { quantiles: true, snapZero: false });
  const shareOf = (z: number) => (z - zLow) / (zHigh - zLow);
  // The nearest corner of the floor lies as far below the middle as the farthest top lies above it.
  const reach = 0.7 * Math.cos(TILT) + Math.SQRT2 * Math.sin(TILT);
  const scale = Math.min(0.33 * W, (H / 2 - LETTER_ROOM) / reach);

  const project = (i: number, j: number, z: number): SurfacePoint => {
    const [a, b] = [(2 * i) / CELLS - 1, (2 * j) / CELLS - 1];
    const height = 1.4 * (shareOf(z) - 0.5);
    const depth = a * Math.sin(TURN) + b * Math.cos(TURN);
    return {
      // From the corner at the back, x runs to the left and y to the right: the other way round is a mirror image.
      px: W / 2 + scale * (b * Math.sin(TURN) - a * Math.cos(TURN)),
      py: H / 2 - scale * (height * Math.cos(TILT) - depth * Math.sin(TILT)),
      depth,
    };
  };
  const segment = (from: SurfacePoint, to: SurfacePoint, look: Readonly<Record<string, string>>) =>
    element("line", { x1: from.px, y1: from.py, x2: to.px, y2: to.py, ...look });

  const wires: { readonly depth: number; readonly markup: string }[] = [];
  const connect = (i: number, j: number, i2: number, j2: number) => {
    const [z, z2] = [grid[j]?.[i], grid[j2]?.[i2]];
    if (z === undefined || z2 === undefined) return;
    // Also false for NaN.
    if (!(Math.min(z, z2) >= zLow && Math.max(z, z2) <= zHigh)) return;
    const [from, to] = [project(i, j, z), project(i2, j2, z2)];
    const look = { stroke: heightColor(shareOf((z + z2) / 2)), "stroke-width": "1.3" };
    wires.push({ depth: from.depth + to.depth, markup: segment(from, to, look) });
  };
  for (let j = 0; j <= CELLS; j++)
    for (let i = 0; i <= CELLS; i++) {
      connect(i, j, i + 1, j);
      connect(i, j, i, j + 1);
    }
  wires.sort((a, b) => a.depth - b.depth);

  const corners = [
    project(0, 0, zLow),
    project(CELLS, 0, zLow),
    project(CELLS, CELLS, zLow),
    project(0, CELLS, zLow),
  ];
  const floor = element("polygon", {
    points: corners.map(({ px, py }) => `${coordinate(px)},${coordinate(py)}`).join(" "),
    fill: "currentColor",
    "fill-opacity": "0.04",
    stroke: "currentColor",
    "stroke-opacity": "0.3",
  });
  const edges = [
    [0, 0],
    [CELLS, 0],
    [0, CELLS],
  ].map(([i = 0, j = 0]) =>
    segment(project(i, j, zLow), project(i, j, zHigh), { stroke: "currentColor", "stroke-opacity": "0.25" }),
  );
  const letter = (text: string, { px, py }: SurfacePoint, dx: number, dy: number) =>
    element(
      "text",
      { x: px + dx, y: py + dy, fill: "currentColor", "font-size": "13", "font-style": "italic" },
      text,
    );
  const letters = [
    letter("x", project(CELLS, 0, zLow), -14, 12),
    letter("y", project(0, CELLS, zLow), 6, 12),
    letter("z", project(0, 0, zHigh), -4, -6),
  ];
  const content = [floor, ...edges, ...wires.map(({ markup }) => markup), ...letters].join("");
  return svgRoot({ W, H }, spec.label, content);
}
