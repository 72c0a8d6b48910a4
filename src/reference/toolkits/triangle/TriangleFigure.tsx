/*
 * Draws one solved triangle as an SVG, with its vertex letters, angle arcs, side lengths and a
 * line listing the angles. The corners are laid out first in the triangle's own units, with A at
 * the origin, B on the x axis and y upwards. The component then multiplies by the scale it is
 * given and turns y downwards, and it works out arcs and labels from those screen points. Callers
 * get the scale from commonScale, called with all the triangles to be compared, before they render
 * any figure.
 */
import { labText } from "../../strings/labText.ts";
import { angles, sideOpposite, sides } from "./letters.ts";
import { type AngleUnit, notations, shortNumber } from "./notation.ts";
import type { SolvedTriangle } from "./solveTriangle.ts";
import "../../library/drawings/drawings.css";
import "./triangle.css";

interface Point {
  readonly x: number;
  readonly y: number;
}

const width = 320;
const height = 210;
const arcRadius = 16;

/** A, B and C with side c on the ground. */
function triangleVertices({ b, c, A }: SolvedTriangle): [Point, Point, Point] {
  return [
    { x: 0, y: 0 },
    { x: c, y: 0 },
    { x: b * Math.cos(A), y: b * Math.sin(A) },
  ];
}

/**
 * C lies left of A when the angle at A is obtuse, and right of B when the one at B is, so C takes
 * part in both limits. With b = 8, A = 30 degrees and c = 2.456, C.x is 6.93 and sets the right
 * end.
 */
function extent(triangle: SolvedTriangle) {
  const [, B, C] = triangleVertices(triangle);
  return { left: Math.min(0, C.x), right: Math.max(B.x, C.x), top: C.y };
}

/** The scale at which all of them fit, so that their sizes can be compared. */
export function commonScale(triangles: readonly SolvedTriangle[]): number {
  // The triangle may fill 250 by 140 of the 320 by 210 drawing; the rest is room for labels. Sides
  // 3, 4, 5 are 5 wide and 2.4 high, so the scale is the smaller of 50 and 58.3.
  const scales = triangles.map((triangle) => {
    const { left, right, top } = extent(triangle);
    return Math.min(250 / (right - left), 140 / top);
  });
  // An empty list gives Infinity, which is usable only as long as no figure is drawn with it.
  return Math.min(...scales);
}

const minus = (p: Point, q: Point): Point => ({ x: p.x - q.x, y: p.y - q.y });
const along = (p: Point, direction: Point, distance: number): Point => ({
  x: p.x + direction.x * distance,
  y: p.y + direction.y * distance,
});
function unit({ x, y }: Point): Point {
  // Two equal points have no direction; dividing by 1 then gives a zero vector instead of NaN.
  const length = Math.hypot(x, y) || 1;
  return { x: x / length, y: y / length };
}

const place = ({ x, y }: Point): string => `${x.toFixed(1)} ${y.toFixed(1)}`;

function angleArc(vertex: Point, first: Point, second: Point): string {
  const [from, to] = [unit(minus(first, vertex)), unit(minus(second, vertex))];
  // With y pointing down, a positive cross product means a clockwise turn, which is sweep flag 1
  // in an SVG arc. The large-arc flag stays 0 because an angle of a triangle is below a half turn.
  const turnsRight = from.x * to.y - from.y * to.x > 0;
  const [start, end] = [along(vertex, from, arcRadius), along(vertex, to, arcRadius)];
  return `M${place(start)}A${arcRadius} ${arcRadius} 0 0 ${turnsRight ? 1 : 0} ${place(end)}`;
}

/** Where the side's label stands, and how it is aligned to keep off the side. */
function sideLabel(start: Point, end: Point, opposite: Point) {
  const middle = { x: (start.x + end.x) / 2, y: (start.y + end.y) / 2 };
  const direction = unit(minus(end, start));
  const normal = { x: -direction.y, y: direction.x };
  const inward = minus(opposite, middle);
  // The normal may point to either side of the line; it is reversed when it points towards the
  // opposite vertex, so the label lands outside.
  const away = normal.x * inward.x + normal.y * inward.y > 0 ? minus({ x: 0, y: 0 }, normal) : normal;
  // Beside a short side, its label would stand on the letters of the vertices.
  const isShort = Math.hypot(end.x - start.x, end.y - start.y) < 80;
  const { x, y } = along(middle, away, isShort ? 24 : 8);
  // A label straight below a side has away = (0, 1): it is centred across and hangs from its
  // point, so the text grows away from the side.
  const textAnchor = away.x > 0.45 ? "start" : away.x < -0.45 ? "end" : "middle";
  const dominantBaseline = away.y > 0.45 ? "hanging" : away.y < -0.45 ? "alphabetic" : "central";
  return { x, y, textAnchor, dominantBaseline } as const;
}

export interface TriangleFigureProps {
  readonly tri: SolvedTriangle;
  /** Its scale. */
  readonly k: number;
  readonly unit: AngleUnit;
  /**
   * Counts from 0; the spoken label adds 1.
   */
  readonly idx: number;
}

/** A solved triangle, drawn to scale. */
export function TriangleFigure({ tri, k, unit: angleUnit, idx }: TriangleFigureProps) {
  const { left, right, top } = extent(tri);
  // Centres the scaled width, and moves a C that lies left of A back into view. Sides 3, 4, 5 at
  // scale 50 give (320 - 250) / 2 = 35.
  const shift = (width - (right - left) * k) / 2 - left * k;
  // Centres the height in a band of 150 that ends at 180. A height of 120 puts the ground at 165
  // and the top at 45.
  const ground = 180 - (150 - top * k) / 2;
  const vertices = triangleVertices(tri).map(({ x, y }) => ({ x: shift + x * k, y: ground - y * k }));
  const { fromRadians } = notations[angleUnit];
  const angleText = (angle: number) =>
    `${shortNumber(fromRadians(angle), 4)}${angleUnit === "deg" ? "°" : ""}`;
  const sideText = Object.fromEntries(sides.map((side) => [side, shortNumber(tri[side], 4)]));
  return (
    <svg
      className="triangle-figure"
      viewBox={`0 0 ${width} ${height}`}
      direction="ltr"
      role="img"
      aria-label={labText("tk.tri.drawAria", { n: idx + 1, ...sideText })}
    >
      <polygon className="figure-solid" points={vertices.map(place).join(" ")} />
      {angles.map((letter, index) => {
        const vertex = vertices[index]!;
        // Vertices and angles share the order A, B, C, so the next two, wrapping round, are the
        // ends of the opposite side: for C these are A and B, which carry side c.
        const [first, second] = [vertices[(index + 1) % 3]!, vertices[(index + 2) % 3]!];
        const [toFirst, toSecond] = [unit(minus(first, vertex)), unit(minus(second, vertex))];
        // The reverse of the two edge directions added together points out of the corner, along
        // its bisector.
        const outward = unit({ x: -toFirst.x - toSecond.x, y: -toFirst.y - toSecond.y });
        const { x, y } = along(vertex, outward, 14);
        const side = sideOpposite(letter);
        return (
          <g key={letter}>
            <path className="figure-dimension" d={angleArc(vertex, first, second)} />
            <text className="figure-label" x={x} y={y}>
              {letter}
            </text>
            <text {...sideLabel(first, second, vertex)}>{`${side} = ${sideText[side]}`}</text>
          </g>
        );
      })}
      <text x={6} y={14}>
        {angles.map((letter) => `${letter} ${angleText(tri[letter])}`).join(" · ")}
      </text>
    </svg>
  );
}
