/*
 * Draws two vectors of the plane and the result chosen from them as an SVG. One scale, taken from
 * the largest component, serves the grid, the arrows and the labels, so all of them go through the
 * same two mapping functions. A sum gets dashed sides that complete the parallelogram, a
 * difference a dashed arrow from b to a, and a projection a line from the tip of a to its foot.
 */
import { labText } from "../../strings/labText.ts";
import { niceTicks, type Tone } from "../../widgets/index.ts";
import { isFiniteVector, resultVector, type ShownResult, type Vector, vecNorm } from "./vectorMath.ts";
import "../../widgets/charts.css";
import "./vectors.css";

const size = 320;
const centre = size / 2;
/**
 * In units of the view box. Of the 160 on each side of the centre, 10 are left beyond the range.
 */
const reach = 150;
const origin: Vector = [0, 0, 0];

/**
 * Turns a vector into a point of the view box; z is ignored.
 */
type Place = (v: Vector) => readonly [x: number, y: number];

interface ArrowProps {
  readonly place: Place;
  readonly from?: Vector;
  readonly to: Vector;
  readonly tone: Tone;
  readonly dashed?: boolean;
}

function Arrow({ place, from = origin, to, tone, dashed }: ArrowProps) {
  // Measured before scaling. An arrow shorter than 1e-12 has no usable direction, and one with an
  // infinite or missing number has no place, so neither is drawn.
  const length = Math.hypot(to[0] - from[0], to[1] - from[1]);
  if (!isFiniteVector(to) || !isFiniteVector(from) || length < 1e-12) return null;
  const [start, tip] = [place(from), place(to)];
  // Taken from the points on the screen, where y already runs downwards, so the head turns the
  // same way as the shaft.
  const direction = Math.atan2(tip[1] - start[1], tip[0] - start[0]);
  // A point at this distance from the tip, back along the arrow and turned by some radians. Turns
  // of 0.4 and −0.4 give the back corners of the head.
  const behindTip = (distance: number, turn = 0) =>
    [tip[0] - distance * Math.cos(direction + turn), tip[1] - distance * Math.sin(direction + turn)] as const;
  // The corners of the head lie 10 · cos 0.4 ≈ 9.2 behind the tip, so a shaft that ends at 6 is
  // still covered and doesn't blunt the point.
  const shaftEnd = behindTip(6);
  return (
    <g className={`tk-tone${tone}`}>
      <line
        className="vector-shaft"
        x1={start[0]}
        y1={start[1]}
        x2={shaftEnd[0]}
        y2={shaftEnd[1]}
        strokeDasharray={dashed ? "6 5" : undefined}
      />
      <polygon className="lab-bar" points={[tip, behindTip(10, 0.4), behindTip(10, -0.4)].join(" ")} />
    </g>
  );
}

export interface VectorDiagram2DProps {
  readonly a: Vector;
  readonly b: Vector;
  readonly shown: ShownResult;
}

export function VectorDiagram2D({ a, b, shown }: VectorDiagram2DProps) {
  // The cross product stands upright on the plane. The zero vector takes its place, and Arrow
  // draws nothing for it.
  const result = shown === "cross" ? origin : resultVector[shown](a, b);
  // Numbers that aren't finite are left out, or one of them would spoil the scale for the arrows
  // that can be drawn.
  const sizes = [a, b, result].flatMap(([x, y]) => [Math.abs(x), Math.abs(y)]).filter(Number.isFinite);
  // At least 1.15 · 2 = 2.3, so that two zero vectors still get a grid. For (3, 1) and (1, 2) the
  // sum is (4, 3) and the range 4.6; x = 4 then lies at 160 + 4 / 4.6 · 150 ≈ 290.
  const range = 1.15 * Math.max(2, ...sizes);
  const along = (x: number) => centre + (x / range) * reach;
  // The minus is there because y grows downwards in SVG.
  const place: Place = ([x, y]) => [along(x), along(-y)];
  const label = (name: string, tip: Vector) => {
    const [x, y] = place(tip);
    return (
      <text className="vector-name" x={x + 6} y={y - 6}>
        {name}
      </text>
    );
  };
  // With a zero projection there is no arrow for the line to end at.
  const isProjected = shown === "proj" && isFiniteVector(result) && vecNorm(result) > 0;
  const [ax, ay] = place(a);
  const [footX, footY] = place(result);
  return (
    <svg
      className="lab-plot is-square"
      viewBox={`0 0 ${size} ${size}`}
      direction="ltr"
      role="img"
      aria-label={labText("lab.vec.aria")}
    >
      {niceTicks(-range, range, 8).map((tick) => (
        <g key={tick} className={Math.abs(tick) < 1e-12 ? "lab-axis" : "lab-grid"}>
          <line x1={along(tick)} x2={along(tick)} y1={0} y2={size} />
          <line x1={0} x2={size} y1={along(-tick)} y2={along(-tick)} />
        </g>
      ))}
      {shown === "sum" && (
        <>
          <Arrow place={place} from={a} to={result} tone={2} dashed />
          <Arrow place={place} from={b} to={result} tone={1} dashed />
        </>
      )}
      {shown === "diff" && <Arrow place={place} from={b} to={a} tone={3} dashed />}
      {isProjected && <line className="vector-drop" x1={ax} y1={ay} x2={footX} y2={footY} />}
      <Arrow place={place} to={a} tone={1} />
      <Arrow place={place} to={b} tone={2} />
      <Arrow place={place} to={result} tone={3} />
      {label("a", a)}
      {label("b", b)}
    </svg>
  );
}
