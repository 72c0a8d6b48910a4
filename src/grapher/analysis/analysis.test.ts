/*
 * Runs small documents through analyzeDocument and checks the kinds, values, curves, ranges and
 * errors that come back. Lines get their place in the list as their id, so a test picks a result
 * out of byId with a text such as "2". Compiled curves are checked by calling them at a number,
 * and many results are first shortened to a few words. Tables come from a helper that gives them
 * the id "table".
 */
import { expect, test } from "vitest";
import type { GraphItem, TableItem } from "../document/graphDocument.ts";
import { newExprItem, newTableItem } from "../document/items.ts";
import { analyzeDocument, type ItemAnalysis } from "./index.ts";

const RADIANS = { deg: false, grid: true, axes: true };

/** The lines with the ids 0, 1, 2 … */
function analyze(lines: readonly string[], others: readonly GraphItem[] = [], settings = RADIANS) {
  const items = lines.map((text, index) => newExprItem(text, [], { id: String(index) }));
  return analyzeDocument({ items: [...items, ...others], settings });
}

/**
 * An error wins over the kind: its key loses the prefix and its values follow, so two missing
 * names read "missing a, b". A value is added when it is a plain number, so a list or a point
 * leaves just the kind.
 */
const brief = ({ kind, error, value }: ItemAnalysis) =>
  error
    ? `${error.key.replace("grapher.err.", "")} ${Object.values(error.vars).join(" ")}`.trim()
    : kind + (typeof value === "number" ? ` ${value}` : "");

// Each row holds a title, the lines of one document and the short result expected for each line.
// With E = 5 defined, 2E3 is the product 2 · 5 · 3 = 30, while 2ᴇ3 stays 2000. In "functions",
// g(1, 2) = 2 is defined after its use, so f(3) is 9 + 2 = 11. The nested sums would take 99999 ·
// 99999 steps, far above the 1000000 in their error.
test.each<[string, readonly string[], readonly string[]]>([
  ["functions of x", ["y = 2x", "x^2", "2 = y", "x = y", "y = y^2"], ["fx", "fx", "fx", "fx", "implicit"]],
  [
    "other curves",
    ["x = 3", "r = 2", "(cos t, t)", "x^2 + y^2 = 4", "r = θ + x"],
    ["fy", "polar", "param", "implicit", "implicit"],
  ],
  [
    "what y= and r= may depend on",
    ["y(x) = 2x + 3", "r(θ) = 2", "x(y) = y^2", "y(x + 1) = 3", "y x = 6"],
    ["fx", "polar", "fy", "implicit", "implicit"],
  ],
  ["powers of ten", ["2E3", "2e3 - 6e"], ["value 2000", "value 0"]],
  ["a letter E with a value", ["E = 5", "2E3", "2ᴇ3"], ["define 5", "value 30", "value 2000"]],
  ["regions", ["y > x", "1 < x^2 + y^2 < 4"], ["region", "region"]],
  [
    "values",
    ["", "2 + 3", "a = 2 + 3", "(1, 2)", "P = (a, 1)"],
    ["empty", "value 5", "define 5", "points", "points"],
  ],
  ["values from later lines", ["b = a + 1", "a = 2"], ["define 3", "define 2"]],
  ["functions", ["f(x) = x^2 + g(1, 2)", "g(a, b) = a b", "f(3)"], ["fndef", "fndef", "value 11"]],
  [
    "a circle of definitions",
    ["a = b", "b = a", "c = a + 1", "y = a x"],
    ["cycle a", "cycle b", "cycle c", "dependsOnError a"],
  ],
  [
    "names defined twice",
    ["a = 5", "a = 6", "f(x) = x^2", "f(x) = x^3"],
    ["defTwice a", "defTwice a", "defTwice f", "defTwice f"],
  ],
  ["missing names", ["y = a x + b", "c = k"], ["missing a, b", "missing k"]],
  [
    "wrong variables",
    ["a = x", "f(t) = x", "t = 5", "y = t", "3 = 4", "y", "2θ"],
    ["defDepends a x", "fnVar f x", "tEquation", "tEquation", "nothingToGraph", "bareY", "bareTheta"],
  ],
  ["functions in circles", ["f(x) = g(x)", "g(x) = f(x)"], ["recursive f", "recursive g"]],
  [
    "points side by side",
    ["A = (1, 2)", "B = (3, 4)", "AB", "A + B"],
    ["points", "points", "pointCoord", "points"],
  ],
  ["curves of points", ["y = (x, 1)", "t^2"], ["pointCurve", "paramPoint"]],
  [
    "mistakes on one side of an equation",
    ["y^2 = mod(x)", "x^2 + y^2 < nCr(5)", "x^2 + y^2 = [1, 4]"],
    ["argCount mod 2", "argCount nCr 2", "generic"],
  ],
  [
    "endless work",
    ["sum(sum(n m, n, 1, 99999), m, 1, 99999)", "y = sum(sum(x, n, 1, 99999), m, 1, 99999)"],
    ["loopTooLong 1000000", "loopTooLong 1000000"],
  ],
])("%s", (_name, lines, expected) => {
  const { byId } = analyze(lines);
  expect(lines.map((_, index) => brief(byId.get(String(index))!))).toEqual(expected);
});

test("lists make families of curves", () => {
  const { byId } = analyze([
    "y = [1, 2, 3] x + L[2]",
    "L = [4, 5]",
    "y = [1...60] x",
    "r = 1",
    "y = [x, 2x]",
  ]);
  const family = byId.get("0")!.fns!;
  // At x = 10 the slopes give 10, 20 and 30, and L[2] adds 5, since lists count from 1.
  expect(family.map((f) => f(10))).toEqual([15, 25, 35]);
  // A list of 60 slopes is cut to 50 curves and not refused.
  expect(byId.get("2")!.fns).toHaveLength(50);
  expect(byId.get("4")!.fns!.map((f) => f(3))).toEqual([3, 6]);
});

test("roots of negative numbers are taken unless the exponent follows x", () => {
  const lines = [
    "g(u, n) = u^(1/n)",
    "h(u) = (-2)^u",
    "y = g(x, 3)",
    "y = h(x)",
    "y = [-8, 8]^x",
    "h(2) + g(-8, 3)",
  ];
  const { byId } = analyze(lines);
  const valuesAt = (id: string, x: number) => byId.get(id)!.fns!.map((f) => f(x));
  // The exponent 1/3 doesn't change with x, so the real cube root of -8 is taken.
  expect(valuesAt("2", -8)).toEqual([-2]);
  // In (-2)^x the exponent is the variable, so x = 1/3 has no value, although -2 has a real cube
  // root.
  expect(valuesAt("3", 1 / 3)).toEqual([Number.NaN]);
  expect(valuesAt("4", 1 / 3)).toEqual([Number.NaN, 2]);
  expect(byId.get("5")!.value).toBe(2);
});

test("sliders are plain numbers, and points made of them can be dragged", () => {
  const { byId, sliders } = analyze(["a = -5", "b = 2 + 3", "(a, 2)", "(b, a)"]);
  // 2 + 3 is a calculation and no plain number, so b is missing from this map of slider names to
  // line ids.
  expect([...sliders]).toEqual([["a", "0"]]);
  expect(byId.get("0")).toMatchObject({ kind: "define", slider: { name: "a", value: -5 } });
  // (a, 2) can move in x alone. In (b, a) the name b is no slider, so y is what can move.
  expect([byId.get("2")!.drag, byId.get("3")!.drag]).toEqual([{ x: "a" }, { y: "a" }]);
});

// A row gives the line, its domain field, and the range or error expected. A condition in braces
// can bound the range: t > 8 sets the start, and a turn of 2π is added to it. The pair t < 1, t >
// 5 leaves no single interval, so the default turn stays. Bounds from 2 down to 1 are an error.
test.each<[string, ReturnType<typeof newExprItem>["domain"], unknown]>([
  ["(cos t, sin t)", undefined, [0, 2 * Math.PI]],
  ["(cos t, sin t)", { min: "0", max: "π" }, [0, Math.PI]],
  ["(cos t, sin t)", { min: "2", max: "1" }, "domain"],
  ["(t, 1) {0 < t < 3}", undefined, [0, 3]],
  ["(t, 1) {t > 8}", undefined, [8, 8 + 2 * Math.PI]],
  ["(t, 1) {t < 1, t > 5}", undefined, [0, 2 * Math.PI]],
  ["r = 2 {θ ≤ π}", undefined, [0, Math.PI]],
])("%s with the range %j runs over %j", (text, domain, expected) => {
  const item = { ...newExprItem(text), domain };
  const found = analyzeDocument({ items: [item], settings: RADIANS }).byId.get(item.id)!;
  expect(found.range ?? brief(found)).toEqual(expected);
});

test("in degrees a polar curve makes a turn of 360", () => {
  const found = analyze(["r = sin(θ)"], [], { ...RADIANS, deg: true }).byId.get("0")!;
  expect(found).toMatchObject({ range: [0, 360], thetaScale: Math.PI / 180 });
  // The compiled function takes its angle in degrees itself: sin(90°) = 1.
  expect(found.fns![0]!(90)).toBe(1);
});

function table(heads: readonly string[], ...cells: readonly (readonly string[])[]): TableItem {
  const cols = heads.map((head, index) => ({ head, cells: cells[index] ?? [], color: "#000000" }));
  return { ...newTableItem([]), id: "table", cols };
}

test("only what is typed and no number is wrong in a table", () => {
  const data = table(
    ["x_1", "y_1", "x_1^2"],
    ["1,234.5", "7/2", "", "12 000"],
    ["a", "", "1.234.567", "1,5"],
    ["?"],
  );
  // Wrong cells are given by their row, from 0. 1,234.5 and 1.234.567 are refused and a has no
  // value, while 12 000 and 1,5 pass as numbers. Blank cells don't count, and the ? under a
  // computed heading is ignored.
  expect(analyze([], [data]).byId.get("table")!.wrongCells).toEqual([[0], [0, 2], []]);
});

test.each<[string, readonly string[], number | undefined]>([
  ["of one number", ["s(t) = 5t²"], 20],
  ["and its derivative", ["v(t) = s'(t)", "s(t) = 5t²"], 20],
  ["with the letter of another function", ["z(n) = abs(n)", "n(u) = -u"], 2],
  ["of a number that ends a list", ["g(n) = total([1...n])"], 3],
  ["of y", ["f(y) = y²"], undefined],
  ["of two numbers", ["f(a, b) = a + b"], undefined],
  ["of a list", ["g(L) = h(L) + 1", "h(L) = total(L)"], undefined],
  ["of a point", ["g(P) = P.x"], undefined],
  ["that is given a point", ["g(P) = 2P", "g(A)", "A = (1, 2)"], undefined],
  ["with points as values", ["g(u) = (u, u²)"], undefined],
  ["that a curve in t needs", ["X(t) = cos(t)", "(X(t), t)"], undefined],
  ["that a curve in θ needs", ["f(θ) = 1 + cos(θ)", "r = g(θ)", "g(θ) = 2f(θ)"], undefined],
])("a function %s has its graph over x or none", (_name, lines, atTwo) => {
  const { kind, fns = [] } = analyze(lines).byId.get("0")!;
  // atTwo is the graph's value at x = 2, whatever the letter of the input: for s(t) = 5t² it is 5
  // · 4 = 20. When it is undefined, the line has to stay a definition without a graph.
  expect([kind, ...fns.map((f) => f(2))]).toEqual(atTwo === undefined ? ["fndef"] : ["fndef", atTwo]);
});

test("a table gives points, lists and computed columns", () => {
  const data = table(["x_1", "y_1", "2x_1", "+"], ["1", "2", "", "4"], ["3", "5", "7", "x", ""]);
  const { byId, scope } = analyze(["y_1 ~ m x_1 + b", "y = m x", "mean(x_1)"], [data]);
  // Row 3 has no x and row 4 has a letter as its y, so y_1 keeps two points. The computed column
  // needs x alone and keeps x = 4, which gives 8. The heading + spoils just its own column.
  expect(byId.get("table")!.table).toMatchObject([
    {
      col: 1,
      points: [
        { x: 1, y: 3 },
        { x: 2, y: 5 },
      ],
    },
    {
      col: 2,
      points: [
        { x: 1, y: 2 },
        { x: 2, y: 4 },
        { x: 4, y: 8 },
      ],
      computed: true,
    },
    { col: 3, points: [], error: { key: "grapher.err.incomplete" } },
  ]);
  // The empty cell stays as NaN, so the rows of the columns still line up.
  expect(scope.consts.get("x_1")).toEqual([1, 2, Number.NaN, 4]);
  // (1, 3) and (2, 5) lie on 2x + 1, hence m = 2 and b = 1.
  expect(byId.get("0")!.regression!.params).toEqual([
    ["b", 1],
    ["m", 2],
  ]);
  expect(byId.get("1")!.fns![0]!(10)).toBe(20);
});

test("a table of x works out its columns row by row", () => {
  const { byId } = analyze(["a = 3"], [table(["x", "x^2 + a", "y"], ["1", "a"], [], ["7"])]);
  // The cell a is worth 3, so x^2 + a gives 1 + 3 = 4 and 9 + 3 = 12.
  expect(byId.get("table")!.table!.map(({ cells }) => cells)).toEqual([[4, 12], [7]]);
});

test("a name of a line can't head a column as well", () => {
  const { byId } = analyze(["x_1 = 3"], [table(["x_1", "y_1"], ["1"], ["2"])]);
  expect(byId.get("0")!.error!.key).toBe("grapher.err.defTwice");
  // The column y_1 still gets its point: the clash concerns the name x_1, not the numbers in its
  // cells.
  expect(byId.get("table")!.table).toMatchObject([
    { col: 0, error: { key: "grapher.err.defTwice" } },
    { col: 1, points: [{ x: 1, y: 2 }] },
  ]);
});

test("the signature of a curve follows what it is made of and nothing else", () => {
  // The curve uses a through f alone, so its signature has to follow functions into their bodies.
  const signature = (a: string, other: string) =>
    analyze([`a = ${a}`, "f(x) = a x", "y = f(x) + 1", other]).byId.get("2")!.sig;
  expect(signature("1", "c = 1")).toBe(signature("1", "c = 2"));
  expect(signature("1", "c = 1")).not.toBe(signature("2", "c = 1"));
});

test("a challenge's own functions are its graphs", () => {
  const items = [newExprItem("f(x) = 2x", [], { id: "0" })];
  const { targets } = analyzeDocument({
    items,
    settings: RADIANS,
    challenge: { targets: ["f(x) = x^2", "g(x) = 3", "("] },
  });
  expect(targets.map(({ id, kind }) => `${id} ${kind}`)).toEqual([
    "target-0 fx",
    "target-1 fx",
    "target-2 error",
  ]);
  // 3² = 9 comes from the target's own right side; the student's f would give 6.
  expect(targets[0]!.fns![0]!(3)).toBe(9);
});
