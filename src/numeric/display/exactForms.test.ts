/*
 * Checks the exact display from a value and its options to the finished text and math tree. Most
 * cases go through `lines`, which keeps only the text of each line that `formatExact` returns. The
 * tables cover recognition first, then the options and hints that steer it. The last tests look at
 * matrix lines, the shape of the tree and the shared denominator of two quadratic roots.
 */
import { expect, test } from "vitest";
import { DecNum } from "../decimal.ts";
import type { CalcValue, ValueHint } from "../values.ts";
import { DEC_PI, listValue, matrixValue, realValue } from "../values.ts";
import type { ExactOptions } from "./exactForms.ts";
import { formatExact, hasExactForm, sqrtSumBuilder, surdOf } from "./exactForms.ts";

/**
 * Without `casio` or `exactAgg`, so lists and matrices stay decimal under these options.
 */
const EXACT: ExactOptions = { exact: true, sums: true };

function root(x: number | string): DecNum {
  return new DecNum(x).sqrt();
}

/**
 * Builds the record directly instead of through a constructor, so both parts and the hint reach
 * the formatter as given.
 */
function complex(re: DecNum | number, im: DecNum | number, hint?: ValueHint): CalcValue {
  return { k: "cplx", re: new DecNum(re), im: new DecNum(im), hint };
}

function lines(value: CalcValue, options: ExactOptions = EXACT): string[] {
  return formatExact(value, options).map(({ text }) => text);
}

// Each number is tried with its full 32 digits and again cut to 14, because rounded values must be
// recognised as well.
test.each([
  ["3/4", new DecNum("0.75")],
  ["1/3", new DecNum(1).div(3)],
  ["157/50", new DecNum("3.14")],
  ["2", new DecNum(2)],
  ["2√2", root(8)],
  ["-√2/2", root("0.5").neg()],
  ["20√5", root(2000)],
  ["π/6", DEC_PI.div(6)],
  ["2π", DEC_PI.times(2)],
  ["(1+√5)/2", root(5).plus(1).div(2)],
  ["√2+√3", root(2).plus(root(3))],
  ["√3-√2", root(3).minus(root(2))],
  ["-√2-√3", root(2).plus(root(3)).neg()],
  ["(√6-√2)/4", root(6).minus(root(2)).div(4)],
])("%s is recognised, also from 14 digits", (text, x) => {
  expect(lines(realValue(x))).toEqual([text]);
  expect(lines(realValue(x.toSignificantDigits(14)))).toEqual([text]);
});

test("numbers without a short exact form stay decimals", () => {
  // The last one is an integer, for which no fraction is sought, so it falls through to the
  // decimal format.
  const plain = [root(1001), new DecNum(1).sin(), new DecNum("1.2345678901234"), new DecNum("1e50")];
  expect(plain.map((x) => lines(realValue(x))[0])).toEqual([
    "31.63858404",
    ".8414709848",
    "1.23456789",
    "1E50",
  ]);
  expect(plain.some((x) => hasExactForm(realValue(x), EXACT))).toBe(false);
});

// Columns are the case name, the expected text, the value and the options. In the textbook cases
// 1.00001 would be 100001/100000, whose 12 digits exceed the 9 allowed, and √20000 is 100√2, which
// the limit of 99 given to `surdOf` turns away. In "both parts alike" 0.5 alone has an exact form,
// so it is shown as a decimal too.
test.each<[string, string, CalcValue, ExactOptions]>([
  ["mixed numbers", "-1 1/4", realValue("-1.25"), { exact: true, mixed: true }],
  ["no sums unless asked", "1.618033989", realValue(root(5).plus(1).div(2)), { exact: true }],
  ["fractions only", "1.414213562", realValue(root(2)), { exact: true, fracOnly: true }],
  ["►Dec", ".75", realValue("0.75", "dec"), EXACT],
  ["►Frac in a decimal mode", "3/4", realValue("0.75", "frac"), { exact: false }],
  ["►DMS", "12°30'45\"", realValue("12.5125", "dms"), EXACT],
  ["nine digits on the textbook model", "1.00001", realValue("1.00001"), { exact: true, casio: true }],
  ["small surds on the textbook model", "141.4213562", realValue(root(20000)), { exact: true, casio: true }],
  ["a complex number", "1/2+√3/2i", complex(0.5, root(3).div(2)), EXACT],
  ["−i", "-i", complex(0, -1), EXACT],
  ["both parts alike", ".5+.1234567i", complex(0.5, 0.1234567), { exact: true, cplxSame: true }],
  ["polar form", "√2∠45", complex(1, 1), { exact: true, polar: true, angle: "DEG" }],
  ["►Rect before the polar setting", "1+i", complex(1, 1, "rect"), { exact: true, polar: true }],
  [
    "an exact list",
    "{1/2,1/4}",
    listValue([realValue(0.5), realValue(0.25)]),
    { exact: true, exactAgg: true },
  ],
  ["a decimal list", "{.5 .25}", listValue([realValue(0.5), realValue(0.25)]), EXACT],
])("%s: %s", (_name, text, value, options) => {
  expect(lines(value, options)).toEqual([text]);
});

test("a matrix has a line for each row, with aligned columns", () => {
  const matrix = matrixValue([
    [new DecNum("0.5"), new DecNum(22)],
    [root(2), new DecNum(3)],
  ]);
  // Either `casio` or `exactAgg` is enough for exact matrix entries; here it is `casio`.
  expect(lines(matrix, { exact: true, casio: true })).toEqual(["[[1/2 22]", " [ √2  3]]"]);
  expect(lines(matrix, EXACT)[0]).toBe("[[         .5 22]");
  // `exact` is missing from the first options on purpose: `hasExactForm` tells what the key could
  // show, whatever the current mode.
  expect([hasExactForm(matrix, { casio: true }), hasExactForm(matrix, EXACT)]).toEqual([true, false]);
});

test("the math tree lays out fractions, roots and signs", () => {
  const sqrt = { t: "sqrt", c: "3" };
  // The factor 1 is left out, so the numerator is the bare root, and the minus stands before the
  // whole fraction.
  expect(formatExact(realValue(root(3).div(-2)), EXACT)[0]!.math).toEqual({
    t: "row",
    c: ["-", { t: "frac", n: sqrt, d: "2" }],
  });
  expect(formatExact(realValue(root(3).times(2).plus(1)), EXACT)[0]!.math).toEqual({
    t: "row",
    c: ["1", "+", "2", sqrt],
  });
});

test("the two roots of a quadratic share a denominator", () => {
  // The common denominator of 1/3 and √5/2 is 6, which turns them into 2/6 and 3√5/6.
  const write = sqrtSumBuilder(new DecNum(1).div(3), root(5).div(2));
  expect(["+", "-"].map((sign) => write?.(sign).text)).toEqual(["(2+3√5)/6", "(2-3√5)/6"]);
  // A zero rational part leaves no sum to write, and a negative surd is refused because the sign
  // comes from the caller.
  expect(sqrtSumBuilder(new DecNum(0), root(2))).toBeUndefined();
  expect(sqrtSumBuilder(new DecNum(1), root(2).neg())).toBeUndefined();
  expect(surdOf(root(18).div(4))).toEqual({ neg: false, cn: 3, cd: 4, r: 2 });
});
