/*
 * Draws a shape as SVG, either as a labelled diagram or as a small icon. shapeFigure supplies the
 * parts in the shape's own units with y upward, fitTo derives one scale and a placing function
 * from the outlines, and Part draws each part through them. Lines, right angles and labels don't
 * affect the fit, so they rely on the margin for their room.
 */
import type { FormulaValues } from "../../formula/index.ts";
import { labText } from "../../strings/labText.ts";
import { type FigurePart, type Point, shapeFigure } from "./figures.ts";
import "./drawings.css";

interface Canvas {
  readonly width: number;
  readonly height: number;
  readonly margin: number;
}

/**
 * The wide margin is for labels and dimension lines, which an icon doesn't have.
 */
const diagramCanvas: Canvas = { width: 320, height: 240, margin: 34 };
const iconCanvas: Canvas = { width: 48, height: 48, margin: 4 };

type Outline = Extract<FigurePart, { k: "poly" | "circle" }>;
const isOutline = (part: FigurePart): part is Outline => part.k === "poly" || part.k === "circle";

/**
 * For a circle, two opposite corners of its bounding square are enough to find its extent.
 */
function cornersOf(part: Outline): readonly Point[] {
  if (part.k === "poly") return part.pts;
  const { c, r } = part;
  return [
    [c[0] - r, c[1] - r],
    [c[0] + r, c[1] + r],
  ];
}

interface Fit {
  readonly scale: number;
  readonly place: (point: Point) => Point;
}

/** As large as the canvas takes the outlines, in its middle, with y downward. */
function fitTo(canvas: Canvas, outlines: readonly Outline[]): Fit {
  const corners = outlines.flatMap(cornersOf);
  const range = (axis: 0 | 1) => {
    const values = corners.map((corner) => corner[axis]);
    const [low, high] = [Math.min(...values), Math.max(...values)];
    // The lower limit prevents a division by zero when all corners share a coordinate.
    return { size: Math.max(high - low, 1e-6), middle: (low + high) / 2 };
  };
  const [x, y] = [range(0), range(1)];
  // The tighter direction decides: for a shape of 10 by 5 in the diagram, 252/10 = 25.2 and 172/5
  // = 34.4 give 25.2. One scale for both axes keeps circles round.
  const scale = Math.min(
    (canvas.width - 2 * canvas.margin) / x.size,
    (canvas.height - 2 * canvas.margin) / y.size,
  );
  return {
    scale,
    place: ([px, py]) => [
      canvas.width / 2 + (px - x.middle) * scale,
      canvas.height / 2 - (py - y.middle) * scale,
    ],
  };
}

const pointText = (point: Point): string => point.map((value) => value.toFixed(1)).join(",");

/**
 * In units of the canvas, so the mark has the same size on large and small shapes.
 */
const rightAngleSide = 12;

function Part({ part, fit: { scale, place } }: { readonly part: FigurePart; readonly fit: Fit }) {
  switch (part.k) {
    case "poly":
      return <polygon className="figure-solid" points={part.pts.map(place).map(pointText).join(" ")} />;
    case "circle": {
      const [cx, cy] = place(part.c);
      // SVG paints later parts over earlier ones, so a hole has to follow the solid it lies in.
      return (
        <circle className={part.hole ? "figure-hole" : "figure-solid"} cx={cx} cy={cy} r={part.r * scale} />
      );
    }
    case "line": {
      const [[x1, y1], [x2, y2]] = [place(part.a), place(part.b)];
      const dashes = part.dash ? "5 4" : undefined;
      return <line className="figure-dimension" x1={x1} y1={y1} x2={x2} y2={y2} strokeDasharray={dashes} />;
    }
    case "right": {
      const [x, y] = place(part.at);
      // A direction isn't a point, so place can't convert it; only its y is turned over.
      const along = ([ux, uy]: Point): Point => [ux * rightAngleSide, -uy * rightAngleSide];
      const [a, b] = [along(part.ux), along(part.uy)];
      // Three corners of the little square; the fourth is the vertex of the angle itself.
      const corners: readonly Point[] = [
        [x + a[0], y + a[1]],
        [x + a[0] + b[0], y + a[1] + b[1]],
        [x + b[0], y + b[1]],
      ];
      return <polyline className="figure-dimension" points={corners.map(pointText).join(" ")} />;
    }
    case "label": {
      const [x, y] = place(part.at);
      // dx and dy are added after placing, so a label keeps its distance at any scale.
      return (
        <text className="figure-label" x={x + part.dx} y={y + part.dy}>
          {part.text}
        </text>
      );
    }
  }
}

export interface ShapeDiagramProps {
  readonly shapeId: string;
  readonly vars: FormulaValues;
  /** Small, with outlines alone. */
  readonly icon?: boolean;
  readonly label?: string;
}

export function ShapeDiagram({ shapeId, vars, icon, label }: ShapeDiagramProps) {
  const parts = shapeFigure(shapeId, vars);
  const outlines = parts.filter(isOutline);
  // Without outlines there is no extent to fit: the minimum of no values is Infinity.
  if (outlines.length === 0) return null;
  const canvas = icon ? iconCanvas : diagramCanvas;
  const fit = fitTo(canvas, outlines);
  return (
    <svg
      className={icon ? "figure-icon" : "figure"}
      viewBox={`0 0 ${canvas.width} ${canvas.height}`}
      role="img"
      aria-label={label ?? labText("ui.viewer2d", { name: shapeId })}
    >
      {(icon ? outlines : parts).map((part, place) => (
        <Part key={place} part={part} fit={fit} />
      ))}
    </svg>
  );
}
