/*
 * Carries out the statements that draw over the graph. draw looks up the handler for a kind; the
 * handler checks its arguments, works out points or texts, and stores them in the machine's
 * drawing layer. Straight lines and circles gather as segments of one shared curve, while graphs,
 * tangents and shadings get a curve of their own. Graphs are kept as points computed with the
 * window of that moment, not as expressions.
 */
import type { DecNum } from "../../../numeric/index.ts";
import type { GraphPoint, Point, Polyline } from "../../screen.ts";
import { Ti84Error } from "../errors.ts";
import type { Ti84Machine } from "../machine.ts";
import type { DrawingLayer } from "../state.ts";
import { partOf } from "../tokenPlace.ts";
import type { Token } from "../tokens.ts";
import { compileFunction, type RealFunction } from "./compile.ts";
import { sampleCurve, withinEvaluationTime } from "./sampling.ts";
import { shadeLines } from "./shading.ts";
import { COLUMN_STEPS } from "./window.ts";

/** A program's drawing statement, as the interpreter hands it over. */
export interface DrawingStatement {
  readonly machine: Ti84Machine;
  /** All tokens behind the command's name. */
  readonly tokens: readonly Token[];
  /** The tokens as arguments. `closed`: the command's name has opened a parenthesis. */
  args(closed: boolean): readonly (readonly Token[])[];
  /** The value of an argument; "DATA TYPE" when it isn't real. */
  num(tokens: readonly Token[]): DecNum;
  /** The value of an argument as one line of text. */
  text(tokens: readonly Token[]): string;
}

type ArgumentList = readonly (readonly Token[])[];

/** Lines and circles share this curve; graphs of functions get one each. */
const SHARED_CURVE = "Draw";
const DRAWN_COLOR = "blue";
const CIRCLE_STEPS = 72;
const TANGENT_STEP = 0.001;

/**
 * Puts a new layer object in place and leaves the old one and its arrays untouched. Parts that
 * aren't named in the changes are carried over.
 */
function change(machine: Ti84Machine, changes: Partial<DrawingLayer>): void {
  machine.drawing = { ...machine.drawing, ...changes };
}

/**
 * Creates the shared curve with the first line; later lines are appended to its segments.
 */
function addLine(machine: Ti84Machine, line: Polyline): void {
  const { curves } = machine.drawing;
  const hasShared = curves.some(({ id }) => id === SHARED_CURVE);
  const all = hasShared ? curves : [...curves, { id: SHARED_CURVE, color: DRAWN_COLOR, segments: [] }];
  change(machine, {
    curves: all.map((curve) =>
      curve.id === SHARED_CURVE ? { ...curve, segments: [...curve.segments, line] } : curve,
    ),
  });
}

const samePoint = ([x1, y1]: Point, [x2, y2]: Point): boolean => x1 === x2 && y1 === y2;

function removeLine(machine: Ti84Machine, from: Point, to: Point): void {
  // Only a segment of exactly two points can match, so a circle is never erased by a line.
  // Coordinates must be equal to the last digit, in either order of the ends.
  const isErased = ([first, second, ...more]: Polyline): boolean =>
    first !== undefined &&
    second !== undefined &&
    more.length === 0 &&
    ((samePoint(first, from) && samePoint(second, to)) || (samePoint(first, to) && samePoint(second, from)));
  change(machine, {
    curves: machine.drawing.curves.map((curve) =>
      curve.id === SHARED_CURVE
        ? { ...curve, segments: curve.segments.filter((line) => !isErased(line)) }
        : curve,
    ),
  });
}

function addCurve(machine: Ti84Machine, segments: readonly Polyline[]): void {
  const { curves } = machine.drawing;
  // The number counts all curves, the shared one too: after one Line the first graph is Draw:f1.
  // Ids stay unique only while curves are appended or cleared together; taking out a single one
  // could make a later id repeat.
  const id = `${SHARED_CURVE}:f${curves.length}`;
  change(machine, { curves: [...curves, { id, color: DRAWN_COLOR, segments }] });
}

/** The expression of a statement as a function of X. */
function functionOfX(machine: Ti84Machine, tokens: readonly Token[]): RealFunction {
  // A blank between the command's name and its expression doesn't belong to the expression. If
  // nothing else follows, that is a SYNTAX error.
  const expression = tokens[0] === " " ? partOf(tokens, 1) : tokens;
  if (expression.length === 0) throw new Ti84Error("SYNTAX");
  return compileFunction(machine, expression, "X");
}

/**
 * Both limits are inclusive. Handlers call this before they evaluate anything, so a wrong count is
 * reported ahead of an error inside an argument.
 */
function requireCount(args: ArgumentList, least: number, most: number): void {
  if (args.length < least || args.length > most) throw new Ti84Error("ARGUMENT");
}

/** The arguments as doubles, in order. */
function numbers(statement: DrawingStatement, args: ArgumentList): number[] {
  return args.map((arg) => statement.num(arg).toNumber());
}

function drawLine(statement: DrawingStatement): void {
  const args = statement.args(true);
  requireCount(args, 4, 6);
  const [x1 = 0, y1 = 0, x2 = 0, y2 = 0, erase] = numbers(statement, args.slice(0, 5));
  // Only a fifth argument of exactly 0 erases; a missing one or another number draws.
  if (erase === 0) removeLine(statement.machine, [x1, y1], [x2, y2]);
  else
    addLine(statement.machine, [
      [x1, y1],
      [x2, y2],
    ]);
}

function drawStraight(statement: DrawingStatement, isVertical: boolean): void {
  const args = statement.args(false);
  requireCount(args, 1, 1);
  const [place = 0] = numbers(statement, args);
  // The line's ends are fixed here at the window's edges and stay there if the window changes
  // afterwards.
  const { xmin, xmax, ymin, ymax } = statement.machine.win;
  addLine(
    statement.machine,
    isVertical
      ? [
          [place, ymin],
          [place, ymax],
        ]
      : [
          [xmin, place],
          [xmax, place],
        ],
  );
}

function drawCircle(statement: DrawingStatement): void {
  const args = statement.args(true);
  // There is no upper limit: arguments behind the radius are accepted but not evaluated.
  requireCount(args, 3, Number.POSITIVE_INFINITY);
  const [x = 0, y = 0, radius = 0] = numbers(statement, args.slice(0, 3));
  const circle = Array.from({ length: CIRCLE_STEPS + 1 }, (_, step): Point => {
    // 73 points in steps of 5°; the last one comes back to the first and closes the circle.
    const angle = (step / CIRCLE_STEPS) * 2 * Math.PI;
    return [x + Math.abs(radius) * Math.cos(angle), y + Math.abs(radius) * Math.sin(angle)];
  });
  addLine(statement.machine, circle);
}

/**
 * Other marks, and a missing one, become a dot.
 */
const pointMarks = new Map<number | undefined, GraphPoint["mark"]>([
  [2, "box"],
  [3, "plus"],
]);

function changePoint(statement: DrawingStatement, kind: "pton" | "ptoff" | "ptchange"): void {
  const args = statement.args(true);
  requireCount(args, 2, kind === "ptchange" ? 2 : 3);
  const [x = 0, y = 0, mark] = numbers(statement, args);
  const { points } = statement.machine.drawing;
  // A point is identified by its exact coordinates, not by its mark, so a place holds at most one
  // after any change.
  const others = points.filter((point) => point.x !== x || point.y !== y);
  // Equal lengths mean that nothing stood at the place, so Pt-Change adds a point there; otherwise
  // leaving it out of the others has removed it.
  const isShown = kind === "pton" || (kind === "ptchange" && others.length === points.length);
  change(statement.machine, {
    points: isShown ? [...others, { x, y, mark: pointMarks.get(mark) ?? "dot" }] : others,
  });
}

function drawText(statement: DrawingStatement): void {
  const args = statement.args(true);
  requireCount(args, 3, Number.POSITIVE_INFINITY);
  const [row = 0, col = 0] = numbers(statement, args.slice(0, 2));
  if (row < 0 || col < 0) throw new Ti84Error("DOMAIN");
  // The statement is passed as the receiver because its text method is handed over unbound.
  const text = args.slice(2).map(statement.text, statement).join("");
  // A text replaces an earlier one only at the same row and column. It goes to the end of the
  // list, since later texts cover earlier ones where they overlap.
  const others = statement.machine.drawing.texts.filter((drawn) => drawn.row !== row || drawn.col !== col);
  change(statement.machine, { texts: [...others, { row, col, text }] });
}

function drawFunction({ machine, tokens }: DrawingStatement): void {
  addCurve(machine, sampleCurve(functionOfX(machine, tokens), machine.win));
}

/** The function's graph mirrored at y = x. */
function drawInverse({ machine, tokens }: DrawingStatement): void {
  const f = functionOfX(machine, tokens);
  const { xmin, xmax } = machine.win;
  // Starts with one open piece; each place without a finite value opens another, so that no line
  // bridges a gap. Neighbouring gaps leave empty pieces, which are dropped at the end.
  const lines: Point[][] = [[]];
  // Both edges are included, which makes COLUMN_STEPS + 1 samples.
  for (let column = 0; column <= COLUMN_STEPS; column++) {
    const x = xmin + (column * (xmax - xmin)) / COLUMN_STEPS;
    const y = f(x);
    if (Number.isFinite(y)) lines.at(-1)?.push([y, x]);
    else lines.push([]);
  }
  addCurve(
    machine,
    lines.filter((line) => line.length > 0),
  );
}

function drawTangent(statement: DrawingStatement): void {
  const { machine } = statement;
  const args = statement.args(true);
  requireCount(args, 2, 2);
  const [expression = [], point = []] = args;
  const f = functionOfX(machine, expression);
  const x0 = statement.num(point).toNumber();
  const y0 = f(x0);
  // Central difference; it needs a value on both sides of the point. √(X) at 0 has none on the
  // left, so the slope is NaN and the check below throws.
  const slope = (f(x0 + TANGENT_STEP) - f(x0 - TANGENT_STEP)) / (2 * TANGENT_STEP);
  if (!Number.isFinite(y0) || !Number.isFinite(slope)) throw new Ti84Error("DOMAIN");
  const pointAt = (x: number): Point => [x, y0 + slope * (x - x0)];
  // Two points are enough for a straight line from one edge of the window to the other.
  addCurve(machine, [[pointAt(machine.win.xmin), pointAt(machine.win.xmax)]]);
}

function drawShade(statement: DrawingStatement): void {
  const { machine } = statement;
  const args = statement.args(true);
  requireCount(args, 2, 6);
  const [lower = [], upper = [], ...settings] = args;
  const below = functionOfX(machine, lower);
  const above = functionOfX(machine, upper);
  const { xmin, xmax } = machine.win;
  // Settings are read by position, so only trailing ones can be left out; without limits the whole
  // window's width is used.
  const [left = xmin, right = xmax, pattern = 1, resolution = 1] = numbers(statement, settings);
  addCurve(machine, shadeLines(machine.win, below, above, { left, right, pattern, resolution }));
}

/**
 * The keys are the kinds that draw accepts. satisfies checks each handler's type and still keeps
 * the exact keys for DrawingKind, so a new statement needs only an entry here.
 */
const commands = {
  line: drawLine,
  horiz: (statement) => drawStraight(statement, false),
  vert: (statement) => drawStraight(statement, true),
  circle: drawCircle,
  pton: (statement) => changePoint(statement, "pton"),
  ptoff: (statement) => changePoint(statement, "ptoff"),
  ptchange: (statement) => changePoint(statement, "ptchange"),
  text: drawText,
  drawf: drawFunction,
  drawinv: drawInverse,
  tangent: drawTangent,
  shade: drawShade,
} satisfies Record<string, (statement: DrawingStatement) => void>;

export type DrawingKind = keyof typeof commands;

/** Runs a drawing statement: adds to, or takes from, what lies over the graph. */
export function draw(kind: DrawingKind, statement: DrawingStatement): void {
  // Arguments are evaluated inside the callback too, so they run under withinEvaluationTime like
  // the sampling.
  withinEvaluationTime(() => commands[kind](statement));
}
