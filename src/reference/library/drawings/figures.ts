/*
 * Turns a shape's id and values into a list of simple parts that a renderer can draw without
 * knowing the shape. A table holds one function for each shape; it reads its variables through a
 * reader that fills gaps and keeps values above zero, then works out corners in the shape's own
 * units. Curved outlines become polygons of many short sides, while full circles stay circles.
 * Impossible measures are flattened or capped here, so that a figure still comes out.
 */
import type { FormulaValues } from "../../formula/index.ts";

export type Point = readonly [x: number, y: number];

/** An element of a plane diagram, in the shape's own units, y upward. */
export type FigurePart =
  | { readonly k: "poly"; readonly pts: readonly Point[] }
  /** A hole has the colour of the background, so that it reads as cut out. */
  | { readonly k: "circle"; readonly c: Point; readonly r: number; readonly hole?: boolean }
  | { readonly k: "line"; readonly a: Point; readonly b: Point; readonly dash?: boolean }
  /** A right angle between two unit directions. */
  | { readonly k: "right"; readonly at: Point; readonly ux: Point; readonly uy: Point }
  /** A letter, moved by pixels of the screen. */
  | {
      readonly k: "label";
      readonly at: Point;
      readonly text: string;
      /**
       * These offsets count downward on the screen, against the y of the figure: 16 puts a label
       * under a base, -8 puts it above a line.
       */
      readonly dx: number;
      readonly dy: number;
    };

const poly = (...pts: readonly Point[]): FigurePart => ({ k: "poly", pts });
const circle = (c: Point, r: number): FigurePart => ({ k: "circle", c, r });
const hole = (c: Point, r: number): FigurePart => ({ k: "circle", c, r, hole: true });
const line = (a: Point, b: Point): FigurePart => ({ k: "line", a, b });
const dashed = (a: Point, b: Point): FigurePart => ({ k: "line", a, b, dash: true });
const label = (text: string, at: Point, dx = 0, dy = 0): FigurePart => ({ k: "label", at, text, dx, dy });
/**
 * The directions are fixed to the axes, so this suits only corners whose sides run right and up.
 */
const rightAngle = (at: Point): FigurePart => ({ k: "right", at, ux: [1, 0], uy: [0, 1] });

const center: Point = [0, 0];

const middle = (a: Point, b: Point): Point => [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2];
const direction = (angle: number, distance: number): Point => [
  distance * Math.cos(angle),
  distance * Math.sin(angle),
];

/** Points of a circle around the origin, both ends included. */
function arc(radius: number, from: number, turn: number, steps: number): Point[] {
  // A full turn yields its starting point twice, as first and last of steps + 1 points. Callers
  // that want a closed outline drop one with slice(1): 6 steps give 7 points, of which 6 corners
  // remain.
  return Array.from({ length: steps + 1 }, (_, step) => direction(from + (turn * step) / steps, radius));
}

/** The sides of a triangle that can't meet lie flat on its base. */
const root = (square: number): number => Math.sqrt(Math.max(square, 0));
/**
 * More than 360 degrees is drawn as one full turn, so an arc never overlaps itself.
 */
const radians = (degrees: number): number => (Math.min(degrees, 360) * Math.PI) / 180;
/**
 * About 14 steps per radian keep an arc smooth at any size: a quarter turn gets 22. Narrow arcs
 * still get 8.
 */
const arcSteps = (turn: number): number => Math.max(8, Math.ceil(14 * turn));

/** Reads a variable of the shape. */
type Read = (key: string) => number;

/**
 * The keys are the ids of the shapes, and the letters passed to v must be the keys of that shape's
 * variables; a misspelt one wouldn't fail but read as 1.
 */
const figures: Readonly<Record<string, (v: Read) => readonly FigurePart[]>> = {
  square: (v) => {
    const s = v("s");
    return [
      poly([0, 0], [s, 0], [s, s], [0, s]),
      dashed([0, 0], [s, s]),
      label("s", [s / 2, 0], 0, 16),
      label("d", [0.3 * s, 0.3 * s], 8, 10),
    ];
  },
  rectangle: (v) => {
    const [l, w] = [v("l"), v("w")];
    return [
      poly([0, 0], [l, 0], [l, w], [0, w]),
      dashed([0, 0], [l, w]),
      label("l", [l / 2, 0], 0, 16),
      label("w", [l, w / 2], 14, 0),
      label("d", [0.3 * l, 0.3 * w], 8, 10),
    ];
  },
  triangle: (v) => {
    const [a, b, c] = [v("a"), v("b"), v("c")];
    // The law of cosines gives the foot of the height on the base, measured from the corner
    // between b and c. With a = 3, b = 4, c = 5 it is 32 / 8 = 4, and the apex stands at height 3.
    // It may fall outside the base when the triangle is obtuse.
    const x = (b * b + c * c - a * a) / (2 * b);
    const apex: Point = [x, root(c * c - x * x)];
    return [
      poly([0, 0], [b, 0], apex),
      label("b", [b / 2, 0], 0, 16),
      label("a", middle([b, 0], apex), 12, -4),
      label("c", middle([0, 0], apex), -12, -4),
    ];
  },
  "right-triangle": (v) => {
    const [a, b] = [v("a"), v("b")];
    return [
      poly([0, 0], [b, 0], [0, a]),
      rightAngle([0, 0]),
      label("b", [b / 2, 0], 0, 16),
      label("a", [0, a / 2], -12, 0),
      label("c", [b / 2, a / 2], 12, -6),
    ];
  },
  "equilateral-triangle": (v) => {
    const s = v("s");
    const h = (Math.sqrt(3) / 2) * s;
    return [
      poly([0, 0], [s, 0], [s / 2, h]),
      dashed([s / 2, 0], [s / 2, h]),
      label("s", [s / 2, 0], 0, 16),
      label("h", [s / 2, h / 2], 10, 0),
    ];
  },
  circle: (v) => {
    const r = v("r");
    return [circle(center, r), line(center, [r, 0]), label("r", [r / 2, 0], 0, -8)];
  },
  sector: (v) => {
    const [r, turn] = [v("r"), radians(v("theta"))];
    // Twelve pixels along the bisector, used to push the label of the arc off its edge; the y is
    // negated below because pixels count downward.
    const outward = direction(turn / 2, 12);
    return [
      poly(center, ...arc(r, 0, turn, arcSteps(turn))),
      label("r", [r / 2, 0], 0, 16),
      label("θ", direction(turn / 2, 0.3 * r)),
      label("s", direction(turn / 2, r), outward[0], -outward[1]),
    ];
  },
  parallelogram: (v) => {
    const [a, b, h] = [v("a"), v("b"), v("h")];
    // How far the slanted side a moves sideways over the height: 3 for a = 5 and h = 4. A height
    // above a leaves no lean, and a rectangle is drawn.
    const lean = root(a * a - h * h);
    return [
      poly([0, 0], [b, 0], [b + lean, h], [lean, h]),
      dashed([lean, h], [lean, 0]),
      label("b", [b / 2, 0], 0, 16),
      label("h", [lean, h / 2], 10, 0),
      label("a", [b + lean / 2, h / 2], 12, 0),
    ];
  },
  trapezoid: (v) => {
    const [a, b, h] = [v("a"), v("b"), v("h")];
    // The top is centred over the base, so both legs are equally long: b = 10 and a = 6 give 2 on
    // either side. The inset is negative where a is longer than b, and the top then overhangs.
    const inset = (b - a) / 2;
    return [
      poly([0, 0], [b, 0], [inset + a, h], [inset, h]),
      dashed([inset, h], [inset, 0]),
      label("b", [b / 2, 0], 0, 16),
      label("a", [b / 2, h], 0, -8),
      label("h", [inset, h / 2], 10, 0),
      label("c", [inset / 2, h / 2], -12, 0),
      label("d", [b - inset / 2, h / 2], 12, 0),
    ];
  },
  "regular-polygon": (v) => {
    // The number of corners is a whole one from 3 to 40 whatever was entered; fewer than 3 enclose
    // nothing.
    const corners = Math.round(Math.min(Math.max(v("n"), 3), 40));
    // The radius through the corners follows from half a side: for a hexagon the sine is 0.5, so
    // the radius equals the side.
    const radius = v("s") / (2 * Math.sin(Math.PI / corners));
    const apothem = radius * Math.cos(Math.PI / corners);
    // The first side lies flat below the center.
    const start = Math.PI / corners - Math.PI / 2;
    return [
      poly(...arc(radius, start, 2 * Math.PI, corners).slice(1)),
      dashed(center, [0, -apothem]),
      label("a", [0, -apothem / 2], 10, 0),
      label("s", [0, -apothem], 0, 16),
    ];
  },
  rhombus: (v) => {
    const [p, q] = [v("p"), v("q")];
    return [
      poly([-p / 2, 0], [0, -q / 2], [p / 2, 0], [0, q / 2]),
      dashed([-p / 2, 0], [p / 2, 0]),
      dashed([0, -q / 2], [0, q / 2]),
      label("p", [p / 4, 0], 0, -10),
      label("q", [0, q / 4], 10, 0),
      label("s", [p / 4, -q / 4], 12, 8),
    ];
  },
  kite: (v) => {
    const [p, q, m] = [v("p"), v("q"), v("m")];
    // The height of the cross diagonal, as m is measured from the top: p = 10 and m = 3 give 7. An
    // m beyond p would put the crossing below the lowest corner, so it stops at 0. The area is p *
    // q / 2 wherever the crossing lies.
    const crossing = p - Math.min(m, p);
    return [
      poly([0, p], [q / 2, crossing], [0, 0], [-q / 2, crossing]),
      dashed([0, 0], [0, p]),
      dashed([-q / 2, crossing], [q / 2, crossing]),
      label("p", [0, crossing / 2], 10, 0),
      label("q", [q / 4, crossing], 0, 12),
      label("a", [q / 4, (p + crossing) / 2], 12, -6),
      label("b", [q / 4, crossing / 2], 12, 6),
      label("m", [0, (p + crossing) / 2], -10, 0),
    ];
  },
  ellipse: (v) => {
    const [a, b] = [v("a"), v("b")];
    // A unit circle of 72 points, stretched by a and b.
    return [
      poly(
        ...arc(1, 0, 2 * Math.PI, 72)
          .map(([x, y]): Point => [a * x, b * y])
          .slice(1),
      ),
      dashed(center, [a, 0]),
      dashed(center, [0, b]),
      label("a", [a / 2, 0], 0, 12),
      label("b", [0, b / 2], -10, 0),
    ];
  },
  annulus: (v) => {
    const R = v("R");
    // Keeps a thin ring visible even where the inner radius reaches or exceeds the outer one.
    const r = Math.min(v("r"), 0.98 * R);
    return [
      circle(center, R),
      hole(center, r),
      line(center, direction(0.6, R)),
      line(center, [-r, 0]),
      label("R", direction(0.6, 0.75 * R), -8, -8),
      label("r", [-r / 2, 0], 0, -10),
    ];
  },
  "circular-segment": (v) => {
    const [r, turn] = [v("r"), radians(v("theta"))];
    // The bow is centred on the upward direction and runs counterclockwise, so its first point is
    // the right end of the chord and its last the left one. The polygon closes along the chord by
    // itself.
    const bow = arc(r, Math.PI / 2 - turn / 2, turn, arcSteps(turn));
    const [right, left] = [bow[0]!, bow.at(-1)!];
    return [
      hole(center, r),
      poly(...bow),
      dashed(center, right),
      dashed(center, left),
      label("θ", center, 0, -14),
      label("r", middle(center, right), 10, 0),
      label("s", [0, r], 0, -10),
      label("c", middle(right, left), 0, 12),
    ];
  },
  "regular-hexagon": (v) => {
    const s = v("s");
    const apothem = (Math.sqrt(3) / 2) * s;
    // A hexagon's corners lie one side length from the center, so s serves as the radius; starting
    // at angle 0 leaves the lowest side level, where its label goes.
    return [
      poly(...arc(s, 0, 2 * Math.PI, 6).slice(1)),
      dashed([-s, 0], [s, 0]),
      dashed(center, [0, -apothem]),
      label("s", [0, -apothem], 0, 14),
      label("a", [0, -apothem / 2], 10, 0),
      label("d", [s / 2, 0], 0, -10),
    ];
  },
  semicircle: (v) => {
    const r = v("r");
    return [
      poly(...arc(r, 0, Math.PI, 48)),
      line(center, direction(1, r)),
      label("r", direction(1, r / 2), 10, -4),
    ];
  },
  "isosceles-triangle": (v) => {
    const [a, b] = [v("a"), v("b")];
    // Half the base and the height form a right triangle with a: a = 5 and b = 6 give 4. The
    // figure is flat where a is at most half of b.
    const h = root(a * a - (b * b) / 4);
    return [
      poly([-b / 2, 0], [b / 2, 0], [0, h]),
      dashed([0, 0], [0, h]),
      rightAngle([0, 0]),
      label("b", [0, 0], 0, 16),
      label("a", [b / 4, h / 2], 12, 0),
      label("a", [-b / 4, h / 2], -12, 0),
      label("h", [0, h / 2], -10, 0),
    ];
  },
  "cone-net": (v) => {
    const [r, h] = [v("r"), v("h")];
    const slant = Math.hypot(r, h);
    // The sector's arc must be as long as the rim of the base: r = 3 and h = 4 give a slant of 5
    // and 3/5 of a turn, 216 degrees.
    const turn = Math.min((2 * Math.PI * r) / slant, 2 * Math.PI);
    const bow = arc(slant, -Math.PI / 2 - turn / 2, turn, Math.max(12, Math.ceil(16 * turn)));
    // The sector opens downward around its apex at the origin, so a base placed here touches the
    // lowest point of the arc.
    const base: Point = [0, -slant - r];
    return [
      poly(center, ...bow),
      circle(base, r),
      line(base, [r, base[1]]),
      label("r", [r / 2, base[1]], 0, -10),
      label("l", middle(center, bow[0]!), -12, 0),
      label("θ", center, 0, 18),
    ];
  },
};

/**
 * The least value that a figure is drawn with; zero would lead to divisions by zero, as with the
 * base of a triangle.
 */
const smallest = 0.001;

/** The diagram of a plane figure or of the cone's net; nothing for other shapes. */
export function shapeFigure(shapeId: string, values: FormulaValues): readonly FigurePart[] {
  // Asking for own keys only keeps an id such as "toString" from finding an inherited function.
  const draw = Object.hasOwn(figures, shapeId) ? figures[shapeId] : undefined;
  // A value that is absent counts as 1, while zero and negative ones are raised to the smallest.
  return draw?.((key) => Math.max(values[key] ?? 1, smallest)) ?? [];
}
