/*
 * Checks the drawing statements from typed line to result. Each case runs its lines on a new
 * machine and then looks at the drawing layer, at the screen made from it, or at the error shown.
 * The expected numbers rely on a new machine's window, which reaches from -10 to 10 both ways.
 */
import { expect, test } from "vitest";
import type { Point } from "../../screen.ts";
import "../features.ts";
import { Ti84Machine } from "../machine.ts";
import { tokenizeEntry } from "../tokens.ts";

/** Runs each line on the home screen of one new machine. */
function drawn(...lines: string[]): Ti84Machine {
  const machine = new Ti84Machine();
  for (const line of lines) {
    // A drawing statement can leave the graph on show, so each line starts from the home screen
    // again.
    machine.goHome();
    machine.home().execToks(tokenizeEntry(line));
  }
  return machine;
}

const errorOf = (line: string): string | undefined => {
  // An error shows as a text screen with its name in the first line; a graph on show gives
  // undefined.
  const screen = drawn(line).screen();
  return screen.kind === "text" ? screen.lines[0]?.text : undefined;
};

test("lines and circles share a curve, from which a line is erased in either direction", () => {
  // The fifth argument 0 erases, and the ends are given in reverse order to show that direction
  // doesn't matter.
  const { drawing } = drawn("Line(0,0,1,1)", "Horizontal 2", "Vertical 3", "Line(1,1,0,0,0)");
  expect(drawing.curves).toEqual([
    {
      id: "Draw",
      color: "blue",
      segments: [
        [
          [-10, 2],
          [10, 2],
        ],
        [
          [3, -10],
          [3, 10],
        ],
      ],
    },
  ]);
  const circles = drawn("Circle(1,0,2)", "Circle(1,0,⁻2)").drawing.curves[0]?.segments;
  // Step 18 of 72 is a quarter turn, so y is 0 + 2·sin(90°) = 2. The radius ⁻2 must give the very
  // same points.
  expect(circles?.[0]?.[18]?.[1]).toBeCloseTo(2, 12);
  expect(circles?.[1]).toEqual(circles?.[0]);
});

test("points are set, changed and removed at their exact place", () => {
  // The second Pt-On replaces the first at the same place. The first Pt-Change removes that dot
  // and the next puts it back, now behind the cross.
  const steps = ["Pt-On(1,1,2)", "Pt-On(1,1)", "Pt-On(2,1,3)", "Pt-Change(1,1)", "Pt-Change(1,1)"];
  const cross = { x: 2, y: 1, mark: "plus" };
  const dot = { x: 1, y: 1, mark: "dot" };
  expect(drawn(...steps.slice(0, 3)).drawing.points).toEqual([dot, cross]);
  expect(drawn(...steps.slice(0, 4)).drawing.points).toEqual([cross]);
  expect(drawn(...steps).drawing.points).toEqual([cross, dot]);
  expect(drawn(...steps, "Pt-Off(2,1)").drawing.points).toEqual([dot]);
});

test("graphs of expressions get a curve each", () => {
  const machine = drawn("DrawF X/2", "DrawInv X²", "Tangent(X²,1)", "7→X");
  const [graph, inverse, tangent] = machine.drawing.curves;
  expect(machine.drawing.curves.map(({ id }) => id)).toEqual(["Draw:f0", "Draw:f1", "Draw:f2"]);
  for (const [x, y] of graph?.segments.flat() ?? []) expect(y).toBeCloseTo(x / 2, 12);
  for (const [x, y] of inverse?.segments.flat() ?? []) expect(x).toBeCloseTo(y * y, 12);
  const [left, right] = tangent?.segments[0] ?? [];
  // The tangent of X² at 1 is 2X−1: -21 at the left edge and 19 at the right.
  expect([left?.[1], right?.[1]].map((y) => y?.toFixed(9))).toEqual(["-21.000000000", "19.000000000"]);
});

// The predicate tells which way a pattern's segments may run: level for 2, falling for 3, rising
// for 4. Pattern 1 isn't tested for direction.
test.each([
  [1, 1, (): boolean => true],
  [2, 2, ([x1, y1]: Point, [x2, y2]: Point): boolean => x1 <= x2 && y1 === y2],
  [3, 5, ([x1, y1]: Point, [x2, y2]: Point): boolean => x1 === x2 || y1 > y2],
  [4, 5, ([x1, y1]: Point, [x2, y2]: Point): boolean => x1 === x2 || y1 < y2],
])("Shade pattern %i fills the area between two curves", (pattern, resolution, hasDirection) => {
  const { drawing } = drawn(`Shade(X²,4,⁻1,5,${pattern},${resolution})`);
  const lines = drawing.curves[0]?.segments ?? [];
  const points = lines.flat();
  const xs = points.map(([x]) => x);
  // The right limit is 5, but X² reaches 4 at X=2, so the shading has to end there.
  expect(Math.min(...xs)).toBeCloseTo(-1, 1);
  expect(Math.max(...xs)).toBeCloseTo(2, 0);
  expect(points.every(([x, y]) => y >= x * x && y <= 4)).toBe(true);
  expect(lines.every(([from, to]) => from && to && hasDirection(from, to))).toBe(true);
});

test("texts stand in the display's cells over the graph, later ones over earlier ones", () => {
  // The third text covers B and C with 2 and x̄, which takes a single cell. UVW replaces XYZ at
  // the same pixel and loses its last letter at the display's right edge.
  const machine = drawn('Text(0,0,"ABCD")', 'Text(45,250,"XYZ")', 'Text(0,11,1+1,"x̄")', 'Text(45,250,"UVW")');
  const screen = machine.screen();
  expect(screen.kind === "graph" && screen.top?.map(({ text }) => text)).toEqual([
    "A2x̄D",
    "",
    `${" ".repeat(24)}UV`,
  ]);
  expect(drawn('Text(0,0,"A")', "ClrDraw").screen()).not.toHaveProperty("top");
});

test.each([
  ["Line(0,0,1)", "ERR:ARGUMENT"],
  ["Pt-Change(1,1,1)", "ERR:ARGUMENT"],
  ['Text(⁻1,0,"A")', "ERR:DOMAIN"],
  ["Tangent(√(X),0)", "ERR:DOMAIN"],
  ["Shade(X,4,0,1,5)", "ERR:DOMAIN"],
  ["Shade(X,4,0,1,1,9)", "ERR:DOMAIN"],
  ["DrawF ", "ERR:SYNTAX"],
  ["DrawF X+)", "ERR:SYNTAX"],
  ["DrawF Q1X", "ERR:UNDEFINED"],
  ["Circle(0,0,{1})", "ERR:DATA TYPE"],
])("%s gives %s", (line, error) => {
  expect(errorOf(line)).toBe(error);
});
