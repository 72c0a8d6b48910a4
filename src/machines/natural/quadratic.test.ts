/*
 * Checks the roots and the vertex that quadResult gives for sample equations, mostly as exact
 * texts and once as decimals. A table row holds three coefficients parted by spaces and the
 * expected results joined in one line, roots first. The vertex names lose their x-Value or y-Value
 * there, so Minimum or Maximum stands twice, x before y.
 */
import { expect, test } from "vitest";
import { CASIO_FORMAT, DecNum, type ExactOptions } from "../../numeric/index.ts";
import { quadResult } from "./quadratic.ts";

const options: ExactOptions = {
  exact: true,
  casio: true,
  sums: true,
  fmt: CASIO_FORMAT,
  mathFmt: CASIO_FORMAT,
};

// For -2 10 -12 the discriminant is 100−96=4, so the roots are 5/2±1/2; the negative first
// coefficient makes the vertex a Maximum.
test.each<[coefficients: string, result: string]>([
  ["1 -3 1", "x1=(3+√5)/2 x2=(3-√5)/2 Minimum=3/2 Minimum=-5/4"],
  ["1 0 -2", "x1=√2 x2=-√2 Minimum=0 Minimum=-2"],
  ["1 0 1", "x1=i x2=-i Minimum=0 Minimum=1"],
  ["1 -2 1", "x=1 Minimum=1 Minimum=0"],
  ["-2 10 -12", "x1=3 x2=2 Maximum=5/2 Maximum=1/2"],
  // The double root −1/3, though no decimal holds the coefficients 2/3 and 1/9.
  ["1 0.66666666666667 0.11111111111111", "x=-1/3 Minimum=-1/3 Minimum=0"],
  ["0.33333333333333 0.33333333333333 -2", "x1=2 x2=-3 Minimum=-1/2 Minimum=-25/12"],
])("the roots and the vertex of %s", (coefficients, result) => {
  const [a, b, c] = coefficients.split(" ").map((text) => new DecNum(text));
  const { roots, vertex } = quadResult(a!, b!, c!, options);
  const lines = [...roots, ...vertex].map(([name, form]) => `${name.replace(/^.-Value /, "")}=${form.text}`);
  expect(lines.join(" ")).toBe(result);
});

test("without exact forms every root is a decimal", () => {
  const [one, three] = [new DecNum(1), new DecNum(3)];
  const { roots } = quadResult(one, three.neg(), one, { ...options, exact: false });
  expect(roots.map(([, form]) => form.text)).toEqual(["2.618033989", "0.3819660113"]);
});
