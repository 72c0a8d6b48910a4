/*
 * Checks conic geometry in two ways: against equations and line texts written out by hand, and
 * against properties that hold for a conic of the given kind. The second way compares sampled
 * curve points, the numbers c and e, and the calculator expressions with one another. Specs are
 * spread from one ellipse, so a row states only what differs.
 */
import { expect, test } from "vitest";
import { compileFormula } from "../../formula/index.ts";
import { type ConicSpec, conicGeometry, conicLineText, focalTex } from "./conicGeometry.ts";

/**
 * Gives c = sqrt(25 - 9) = 4 and e = 0.8, with directrices at 25 / 4 = 6.25 on either side.
 */
const ellipse: ConicSpec = { kind: "ellipse", h: 0, k: 0, a: 5, b: 3, p: 1, orient: "h" };
/**
 * With the same semi-axes c is sqrt(34), about 5.83, so the directrices move in to 25 / 5.83 =
 * 4.287.
 */
const hyperbola: ConicSpec = { ...ellipse, kind: "hyperbola" };
const parabola: ConicSpec = { ...ellipse, kind: "parabola" };

test.each<[ConicSpec, string, string[]]>([
  [ellipse, "\\dfrac{x^2}{25} + \\dfrac{y^2}{9} = 1", ["x = -6.25", "x = 6.25"]],
  [
    { ...ellipse, a: 3, b: 5, h: 1 },
    "\\dfrac{(x - 1)^2}{9} + \\dfrac{y^2}{25} = 1",
    ["y = -6.25", "y = 6.25"],
  ],
  [{ ...ellipse, a: 3 }, "\\dfrac{x^2}{9} + \\dfrac{y^2}{9} = 1", []],
  [{ ...ellipse, kind: "circle", k: -2.5 }, "x^2 + (y + 2.5)^2 = 25", []],
  [parabola, "y^2 = 4x", ["x = -1", "y = 0"]],
  [{ ...parabola, orient: "v", h: 1, k: -3, p: -0.5 }, "(x - 1)^2 = -2(y + 3)", ["y = -2.5", "x = 1"]],
  [
    hyperbola,
    "\\dfrac{x^2}{25} - \\dfrac{y^2}{9} = 1",
    ["y = 0.6x", "y = -0.6x", "x = -4.28746", "x = 4.28746"],
  ],
  [
    { ...hyperbola, orient: "v", h: 1, k: 2, b: 5 },
    "\\dfrac{(y - 2)^2}{25} - \\dfrac{(x - 1)^2}{25} = 1",
    ["y = 1x + 1", "y = -1x + 3", "y = -1.53553", "y = 5.53553"],
  ],
])("%o", (spec, latex, lines) => {
  const geometry = conicGeometry(spec);
  expect(geometry.latex).toBe(latex);
  // The order counts too: asymptotes come before directrices, and the directrix on the negative
  // side comes first.
  expect(geometry.lines.map(conicLineText)).toEqual(lines);
});

/** A point of a conic is e times as far from the focus as from the directrix. */
test.each([
  ellipse,
  { ...ellipse, a: 2, b: 7, h: -3, k: 1 },
  hyperbola,
  { ...hyperbola, orient: "v", a: 0.5, b: 8, k: 6 } as const,
  parabola,
  { ...parabola, orient: "v", p: -3, h: 2 } as const,
])("focus and directrix of %o", (spec) => {
  const { foci, lines, e, c, curves, eExpr, cExpr } = conicGeometry(spec);
  // The first directrix and foci[0] both lie on the negative side. Pairing a focus with the
  // opposite directrix would not give the ratio e.
  const directrix = lines.find(({ role }) => role === "directrix")!;
  for (const { x, y } of curves.flat()) {
    // The normal (a, b) of a directrix has length 1, so this is a distance without further
    // division.
    const toLine = Math.abs(directrix.a * x + directrix.b * y - directrix.c);
    expect(Math.hypot(x - foci[0]!.x, y - foci[0]!.y) / toLine).toBeCloseTo(e, 9);
  }
  expect(compileFormula(eExpr)({}).toNumber()).toBeCloseTo(e, 9);
  expect(compileFormula(cExpr)({}).toNumber()).toBeCloseTo(c, 9);
});

test.each([ellipse, { ...ellipse, a: 2, b: 7 }, hyperbola, { ...hyperbola, a: 2, b: 7 }])(
  "the shown formulas give the focal distance and the eccentricity of %o",
  (spec) => {
    const { a, b } = spec;
    const { c, e } = conicGeometry(spec);
    // Rewrites \sqrt{a^2 - b^2} as sqrt(a^2 - b^2) for the formula compiler; a bare semi-axis
    // passes unchanged.
    const [distance, semiAxis] = focalTex(spec).map((tex) => tex.replace(/\\sqrt\{(.+)\}/, "sqrt($1)"));
    expect(compileFormula(distance!)({ a, b }).toNumber()).toBeCloseTo(c, 9);
    expect(compileFormula(`${distance}/${semiAxis}`)({ a, b }).toNumber()).toBeCloseTo(e, 9);
  },
);

test("an open curve leaves the window at its edge, not before", () => {
  // Both specs have a reach of 3 · 4 + 1 = 13. The hyperbola is sampled until cosh t = 13 / 0.5 +
  // 1 = 27, which puts its last x at 13.5.
  for (const spec of [{ ...parabola, orient: "v", p: 4 } as const, { ...hyperbola, a: 0.5, b: 0.5, p: 4 }]) {
    const { curves, reach } = conicGeometry(spec);
    expect(Math.max(...curves.flat().map(({ x }) => x))).toBeGreaterThanOrEqual(reach);
  }
});
