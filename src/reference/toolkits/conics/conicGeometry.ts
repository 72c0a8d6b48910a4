import { exprNumber } from "../../formula/index.ts";

export const conicKinds = ["circle", "ellipse", "parabola", "hyperbola"] as const;
export type ConicKind = (typeof conicKinds)[number];

export interface ConicSpec {
  readonly kind: ConicKind;
  /** The centre, or the vertex of a parabola. */
  readonly h: number;
  readonly k: number;
  /** The semi-axes along x and y; of a hyperbola, the transverse and the conjugate one. */
  readonly a: number;
  readonly b: number;
  /** From a parabola's vertex to its focus. */
  readonly p: number;
  /** The way in which a parabola or hyperbola opens: sideways or upright. */
  readonly orient: "h" | "v";
}

export interface Point {
  readonly x: number;
  readonly y: number;
}

/** The points where a·x + b·y = c. */
export interface ConicLine {
  readonly role: "directrix" | "asymptote" | "axis";
  readonly a: number;
  readonly b: number;
  readonly c: number;
}

export interface ConicGeometry {
  /** The equation in standard form. */
  readonly latex: string;
  readonly center?: Point;
  readonly vertex?: Point;
  readonly vertices: readonly Point[];
  readonly coVertices: readonly Point[];
  readonly foci: readonly Point[];
  /** From the centre (a parabola's vertex) to a focus. */
  readonly c: number;
  readonly e: number;
  readonly lines: readonly ConicLine[];
  readonly latus: number;
  /** What the calculator computes for `e` and `c`. */
  readonly eExpr: string;
  readonly cExpr: string;
  readonly curves: readonly (readonly Point[])[];
  /** Half the width of the window that shows all of it. */
  readonly reach: number;
}

/** As equations write it: to 6 digits, with a plain hyphen, which the typesetter makes a minus. */
export const conicNumber = (x: number): string => String(Number(x.toPrecision(6)));

function shifted(letter: "x" | "y", shift: number): string {
  if (shift === 0) return letter;
  return `(${letter} ${shift > 0 ? "-" : "+"} ${conicNumber(Math.abs(shift))})`;
}

const overSquare = (term: string, length: number): string =>
  `\\dfrac{${term}^2}{${conicNumber(length * length)}}`;

const samples = 240;

const sampled = (from: number, to: number, point: (t: number) => Point): Point[] =>
  Array.from({ length: samples + 1 }, (_, step) => point(from + ((to - from) * step) / samples));

/** Places by their distance along the conic's axis and across it. */
function frameOf({ h, k }: ConicSpec, isSideways: boolean) {
  const place = (along: number, across: number): Point =>
    isSideways ? { x: h + along, y: k + across } : { x: h + across, y: k + along };
  const lineAcross = (role: ConicLine["role"], along: number): ConicLine =>
    isSideways ? { role, a: 1, b: 0, c: h + along } : { role, a: 0, b: 1, c: k + along };
  const both = (along: number, across: number): Point[] => [place(-along, -across), place(along, across)];
  return { place, lineAcross, both };
}

/** All lengths count, also those of other kinds, so that a changed kind is drawn at the same scale. */
const reachOf = ({ a, b, p }: ConicSpec, c: number): number =>
  Math.ceil(Math.max(5, 1.3 * a, 1.3 * b, 1.3 * c, 3 * Math.abs(p)) + 1);

type Build = (spec: ConicSpec) => ConicGeometry;

const circle: Build = (spec) => {
  const { h, k, a: r } = spec;
  const center = { x: h, y: k };
  return {
    latex: `${shifted("x", h)}^2 + ${shifted("y", k)}^2 = ${conicNumber(r * r)}`,
    center,
    vertices: [],
    coVertices: [],
    foci: [center],
    c: 0,
    e: 0,
    lines: [],
    latus: 2 * r,
    eExpr: "0",
    cExpr: "0",
    curves: [sampled(0, 2 * Math.PI, (t) => ({ x: h + r * Math.cos(t), y: k + r * Math.sin(t) }))],
    reach: reachOf(spec, 0),
  };
};

const ellipse: Build = (spec) => {
  const { h, k, a, b } = spec;
  const [major, minor] = [Math.max(a, b), Math.min(a, b)];
  const { place, lineAcross, both } = frameOf(spec, a >= b);
  const c = Math.sqrt(major ** 2 - minor ** 2);
  const center = { x: h, y: k };
  const cExpr = `sqrt(${exprNumber(major)}^2-${exprNumber(minor)}^2)`;
  const directrix = major ** 2 / c;
  return {
    latex: `${overSquare(shifted("x", h), a)} + ${overSquare(shifted("y", k), b)} = 1`,
    center,
    vertices: both(major, 0),
    coVertices: both(0, minor),
    foci: c > 0 ? both(c, 0) : [center],
    c,
    e: c / major,
    lines: c > 0 ? [lineAcross("directrix", -directrix), lineAcross("directrix", directrix)] : [],
    latus: (2 * minor ** 2) / major,
    eExpr: `${cExpr}/${exprNumber(major)}`,
    cExpr,
    curves: [sampled(0, 2 * Math.PI, (t) => place(major * Math.cos(t), minor * Math.sin(t)))],
    reach: reachOf(spec, c),
  };
};

const parabola: Build = (spec) => {
  const { h, k, p, orient } = spec;
  const isSideways = orient === "h";
  const { place, lineAcross } = frameOf(spec, isSideways);
  const [x, y] = [shifted("x", h), shifted("y", k)];
  const reach = reachOf(spec, Math.abs(p));
  return {
    latex: `${isSideways ? y : x}^2 = ${conicNumber(4 * p)}${isSideways ? x : y}`,
    vertex: { x: h, y: k },
    vertices: [],
    coVertices: [],
    foci: [place(p, 0)],
    c: Math.abs(p),
    e: 1,
    lines: [
      lineAcross("directrix", -p),
      isSideways ? { role: "axis", a: 0, b: 1, c: k } : { role: "axis", a: 1, b: 0, c: h },
    ],
    latus: Math.abs(4 * p),
    eExpr: "1",
    cExpr: `abs(${exprNumber(p)})`,
    curves: [sampled(-reach, reach, (s) => place(s ** 2 / (4 * p), s))],
    reach,
  };
};

const hyperbola: Build = (spec) => {
  const { h, k, a, b, orient } = spec;
  const isSideways = orient === "h";
  const { place, lineAcross, both } = frameOf(spec, isSideways);
  const c = Math.hypot(a, b);
  const slope = isSideways ? b / a : a / b;
  const asymptote = (m: number): ConicLine => ({ role: "asymptote", a: -m, b: 1, c: k - m * h });
  const [x, y] = [shifted("x", h), shifted("y", k)];
  const cExpr = `sqrt(${exprNumber(a)}^2+${exprNumber(b)}^2)`;
  const reach = reachOf(spec, c);
  const end = Math.acosh(reach / Math.min(a, b) + 1);
  const branch = (side: number) =>
    sampled(-end, end, (t) => place(side * a * Math.cosh(t), b * Math.sinh(t)));
  return {
    latex: `${overSquare(isSideways ? x : y, a)} - ${overSquare(isSideways ? y : x, b)} = 1`,
    center: { x: h, y: k },
    vertices: both(a, 0),
    coVertices: both(0, b),
    foci: both(c, 0),
    c,
    e: c / a,
    lines: [
      asymptote(slope),
      asymptote(-slope),
      lineAcross("directrix", -(a ** 2) / c),
      lineAcross("directrix", a ** 2 / c),
    ],
    latus: (2 * b ** 2) / a,
    eExpr: `${cExpr}/${exprNumber(a)}`,
    cExpr,
    curves: [branch(1), branch(-1)],
    reach,
  };
};

const builders: Readonly<Record<ConicKind, Build>> = { circle, ellipse, parabola, hyperbola };

export const conicGeometry = (spec: ConicSpec): ConicGeometry => builders[spec.kind](spec);

/** How far the foci of an ellipse or a hyperbola are from its centre, and the semi-axis towards them. */
export function focalTex({ kind, a, b }: ConicSpec): readonly [distance: string, semiAxis: string] {
  if (kind === "hyperbola") return ["\\sqrt{a^2 + b^2}", "a"];
  return b > a ? ["\\sqrt{b^2 - a^2}", "b"] : ["\\sqrt{a^2 - b^2}", "a"];
}

/** "y = 0.6x - 2", for the typesetter. */
export function conicLineText({ a, b, c }: ConicLine): string {
  if (b === 0) return `x = ${conicNumber(c / a)}`;
  const height = c / b;
  if (a === 0) return `y = ${conicNumber(height)}`;
  const slope = `y = ${conicNumber(-a / b)}x`;
  if (Math.abs(height) < 1e-12) return slope;
  return `${slope} ${height > 0 ? "+" : "-"} ${conicNumber(Math.abs(height))}`;
}
