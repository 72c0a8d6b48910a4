/*
 * Checks solveTriangle from outside: the case it names, the triangles it finds, the errors it
 * reports and the steps it writes. The first table compares numbers, the second covers input that
 * gives no triangle. The last test evaluates the step expressions with the formula library and
 * compares them with the step values.
 */
import { expect, test } from "vitest";
import { compileFormula } from "../../formula/index.ts";
import { solveTriangle, type TriangleValues } from "./solveTriangle.ts";

/**
 * Solved triangles hold radians, while the tables are written in degrees.
 */
const inDegrees = (radians: number) => (radians * 180) / Math.PI;

// Each expected row is one triangle, in the order in which the solver returns them; for SSA the
// one with the acute angle comes first. The last row has a sine of 8 · 0.5 / 4 = 1, so its two
// candidates fall together into one right triangle.
test.each<[TriangleValues, string, [a: number, b: number, c: number, A: number, B: number, area: number][]]>([
  [{ a: 3, b: 4, c: 5 }, "SSS", [[3, 4, 5, 36.86989765, 53.13010235, 6]]],
  [{ a: 5, b: 7, C: 49 }, "SAS", [[5, 7, 5.298666622, 45.41169387, 85.58830613, 13.20741765]]],
  // Thin ones, where squares and cosines nearly cancel.
  [{ a: 1000, b: 1000, C: 1e-5 }, "SAS", [[1000, 1000, 0.0001745329252, 89.999995, 89.999995, 0.0872664626]]],
  [{ a: 1e6, b: 1e6, c: 0.001 }, "SSS", [[1e6, 1e6, 0.001, 89.99999997, 89.99999997, 500]]],
  [{ A: 40, B: 60, c: 10 }, "ASA", [[6.527036447, 8.793852416, 10, 40, 60, 28.26289687]]],
  [{ A: 40, B: 60, a: 10 }, "AAS", [[10, 13.47296355, 15.32088886, 40, 60, 66.34139482]]],
  [
    { a: 6, b: 8, A: 30 },
    "SSA",
    [
      [6, 8, 11.40033919, 30, 41.8103149, 22.80067837],
      [6, 8, 2.456067275, 30, 138.1896851, 4.912134551],
    ],
  ],
  [{ a: 8, b: 6, A: 30 }, "SSA", [[8, 6, 12.61235091, 30, 22.02431284, 18.91852636]]],
  [{ a: 4, b: 8, A: 30 }, "SSA", [[4, 8, 6.92820323, 30, 90, 13.85640646]]],
])("%o is %s", (values, name, expected) => {
  const solution = solveTriangle(values);
  expect(solution.case).toBe(name);
  expect(solution.triangles).toHaveLength(expected.length);
  for (const [place, { a, b, c, A, B, area }] of solution.triangles.entries()) {
    const found = [a, b, c, inDegrees(A), inDegrees(B), area];
    for (const [index, value] of expected[place]!.entries()) expect(found[index]).toBeCloseTo(value, 7);
  }
});

// A missing name means that the input was refused before a case was chosen.
test.each<[TriangleValues, string | undefined, string]>([
  [{ a: 3, b: 4 }, undefined, "needThree"],
  [{ a: 3, b: 4, c: 5, A: 30 }, undefined, "needThree"],
  [{ a: 3, b: 4, c: 0 }, undefined, "nonPositive"],
  [{ A: 40, B: 60, C: 80 }, undefined, "needSide"],
  [{ A: 90, B: 90, c: 3 }, undefined, "angleSum"],
  [{ a: 1, b: 2, C: 180 }, undefined, "angleSum"],
  [{ a: 1, b: 2, c: 3 }, "SSS", "inequality"],
  [{ a: 3, b: 8, A: 30 }, "SSA", "noTriangle"],
  [{ a: 8, b: 9, A: 120 }, "SSA", "noTriangle"],
])("%o: %s %s", (values, name, error) => {
  // Spreading undefined adds no key, so rows without a name expect a result without a case.
  expect(solveTriangle(values)).toEqual({ ...(name && { case: name }), error, triangles: [] });
});

test("each step computes its value, and says how", () => {
  const { steps } = solveTriangle({ a: 3, b: 4, c: 5 }).triangles[0]!;
  // The plan's own findings come first, then the three that derive appends to every plan.
  expect(steps.map(({ find }) => find)).toEqual(["A", "B", "C", "area", "heron", "perimeter"]);
  expect(steps[0]).toMatchObject({
    expr: "acos((4^2+5^2-3^2)/(2*4*5))",
    latex:
      "A = \\cos^{-1}\\dfrac{b^2 + c^2 - a^2}{2bc} = \\cos^{-1}\\dfrac{4^2 + 5^2 - 3^2}{2(4)(5)} = 36.8699^\\circ",
  });
  // The third angle is written with the two found before it, in degrees, leaving 90.
  expect(steps[2]!.expr).toBe("180-36.8698976458-53.1301023542");
  // In radians the library's own arithmetic reads the expressions too.
  for (const values of [
    { a: 6, b: 8, A: 0.5 },
    { a: 5, b: 7, C: 1 },
    { A: 0.7, B: 1.1, c: 1e-7 },
  ])
    for (const triangle of solveTriangle(values, "rad").triangles)
      for (const { expr, value } of triangle.steps)
        expect(compileFormula(expr)({}).toNumber() / value).toBeCloseTo(1, 9);
});
