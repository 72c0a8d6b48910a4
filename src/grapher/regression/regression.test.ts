/*
 * Each test sends a typed line through the parser and the whole regression, with lists of data as
 * the only constants in scope. Most data are computed from a curve with known unknowns, so the fit
 * has to bring these back. The other tests cover ties between equally good fits, R² and the fitted
 * curve, and the errors for lines that cannot be fitted.
 */
import { expect, test } from "vitest";
import type { GraphScope, GraphValue } from "../evaluate/index.ts";
import { parseLine } from "../language/index.ts";
import { fitGraphRegression, isFitFailure, type NameResolver } from "./index.ts";

const NO_NUMBER = Number.NaN;

/**
 * The unknowns come from the caller, separated by spaces, and are not gathered from the model.
 * This lets a test name them wrongly on purpose.
 */
function fitLine(
  line: string,
  params: string,
  data: Readonly<Record<string, GraphValue>>,
  { fns, deg }: Pick<GraphScope, "fns" | "deg"> = { fns: new Map(), deg: false },
) {
  const node = parseLine(line, { userFns: new Set(fns.keys()) });
  // A line that is no relation is a mistake in the test itself, so it throws instead of passing
  // for a failed fit. The check also narrows the type, which makes the terms available.
  if (node.k !== "rel") throw new Error(line);
  const scope: GraphScope = { consts: new Map(Object.entries(data)), fns, deg };
  // Whatever is not among the data counts as missing. No definition ever fails here, so that
  // branch of the resolver's answer stays empty.
  const resolve: NameResolver = (names) => ({
    missing: [...names].filter((name) => !scope.consts.has(name)),
    failed: [],
  });
  // Splitting an empty string gives one empty name; the filter drops it, so that "" means no
  // unknowns at all.
  const definition = { lhs: node.terms[0]!, rhs: node.terms[1]!, params: params.split(" ").filter(Boolean) };
  return fitGraphRegression(definition, resolve, scope);
}

const over = (xs: readonly number[], f: (x: number) => number) => ({ x_1: xs, y_1: xs.map(f) });
/**
 * Multiplies instead of adding up, so rounding does not pile up along the list: count(20, 1900, 5)
 * runs from 1900 to 1995.
 */
const count = (length: number, start = 0, step = 1) => Array.from({ length }, (_, i) => start + i * step);

// Where several sets of values draw the same curve, a row fixes which one is wanted. The data
// −2·sin(x + 1) expect 2 and 1 + π, because a shift by π replaces the minus sign. In the sum, x =
// 0 gives 3a = 6 and x = 1 gives 2·(1/2 + 1/4 + 1/8) = 1.75, hence 2 and ln 2.
test.each<[string, string, Readonly<Record<string, GraphValue>>, readonly number[]]>([
  ["y_1 ~ m x_1 + b", "b m", { x_1: [1, 2, 3, 4], y_1: [3, 5, 7, 9] }, [1, 2]],
  ["y_1 ~ m x_1 + b", "b m", { x_1: [1, NO_NUMBER, 3, 4], y_1: [3, 5, NO_NUMBER, 9] }, [1, 2]],
  ["y_1 ~ m x_1 + b", "b m", over(count(11, 2000), (x) => 3 * x), [0, 3]],
  ["y_1 ~ m x_1", "m", over(count(5), (x) => 1.6e-19 * x), [1.6e-19]],
  [
    "y_1 ~ a x_1^3 + b x_1^2 + c x_1 + d",
    "a b c d",
    over(count(13, 2000), (x) => (x - 2006) ** 3),
    [1, -6018, 12072108, -8072216216],
  ],
  ["y_1 ~ a e^(b x_1)", "a b", over(count(6), (x) => 2 * Math.exp(x)), [2, 1]],
  ["y_1 ~ a b^x_1", "a b", over(count(6, 50), (x) => -3 * 1.2 ** x), [-3, 1.2]],
  ["y_1 ~ a e^(-x_1/c)", "a c", over(count(7, 0, 1000), (x) => 5e6 * Math.exp(-x / 2500)), [5e6, 2500]],
  ["y_1 ~ a x_1^k", "a k", over(count(6, 1), (x) => 5 * x ** 1.5), [5, 1.5]],
  [
    "y_1 ~ c/(1 + a e^(-b x_1))",
    "a b c",
    over(count(20), (x) => 800 / (1 + 50 * Math.exp(-0.5 * x))),
    [50, 0.5, 800],
  ],
  [
    "y_1 ~ L/(1 + e^(-k(x_1 - h)))",
    "L h k",
    over(count(20, 1900, 5), (x) => 300 / (1 + Math.exp(-0.08 * (x - 1950)))),
    [300, 1950, 0.08],
  ],
  [
    "y_1 ~ a e^(-(x_1 - h)^2/s)",
    "a h s",
    over(count(30, 100, 10), (x) => 7 * Math.exp(-(((x - 230) / 25) ** 2))),
    [7, 230, 625],
  ],
  // A line of a spectrum, in meters.
  [
    "y_1 ~ a e^(-(x_1 - h)^2/s)",
    "a h s",
    over(count(9, 1e-7, 1e-7), (x) => 4 * Math.exp(-((x - 6e-7) ** 2) / 2e-14)),
    [4, 6e-7, 2e-14],
  ],
  [
    "y_1 ~ a sin(b x_1 + c)",
    "a b c",
    over(count(12, 0, 0.5), (x) => -2 * Math.sin(x + 1)),
    [2, 1, 1 + Math.PI],
  ],
  [
    "y_1 ~ a cos(b(x_1 - c)) + d",
    "a b c d",
    over(count(24), (x) => 3 * Math.cos((x - 4) / 2) + 10),
    [3, 0.5, 4, 10],
  ],
  // Growth above a level over calendar years.
  [
    "y_1 ~ a b^x_1 + c",
    "a b c",
    over(count(12, 2010), (x) => 1.05 ** (x - 2010) + 20),
    [1.05 ** -2010, 1.05, 20],
  ],
  // The vapour pressure of water from 0 to 100 °C.
  [
    "y_1 ~ a e^(-b/(x_1+c))",
    "a b c",
    over(count(11, 0, 10), (x) => 0.1 * Math.exp(20 - 4000 / (x + 230.87))),
    [0.1 * Math.exp(20), 4000, 230.87],
  ],
  [
    "y_1 ~ 10^(A - B/(C + x_1))",
    "A B C",
    over(count(11, 273.15, 10), (x) => 10 ** (8.1 - 1740 / (x - 38.5))),
    [8.1, 1740, -38.5],
  ],
  [
    "y_1 ~ c/(1 + a e^(-b x_1))",
    "a b c",
    over(count(16, 1950, 4), (x) => 90 / (1 + Math.exp(-0.25 * (x - 1980)))),
    [Math.exp(0.25 * 1980), 0.25, 90],
  ],
  [
    "y_1 ~ a e^(-(x_1 - h)^2/(2 s^2)) + c",
    "a c h s",
    over(count(40, 400, 5), (x) => 7 * Math.exp(-(((x - 480) / 12) ** 2) / 2) + 30),
    [7, 30, 480, 12],
  ],
  [
    "y_1 ~ a e^(-k x_1) sin(b x_1 + c)",
    "a b c k",
    over(count(60, 0, 0.1), (x) => 5 * Math.exp(-x / 2) * Math.sin(6 * x + 2)),
    [5, 6, 2, 0.5],
  ],
  // Sound over milliseconds.
  [
    "y_1 ~ a sin(2π f x_1 + c)",
    "a c f",
    over(count(1000, 0, 2e-5), (x) => 0.02 * Math.sin(880 * Math.PI * x + 1)),
    [0.02, 1, 440],
  ],
  // A decay over nanoseconds.
  [
    "y_1 ~ a e^(-x_1/T) + c",
    "T a c",
    over(count(20, 0, 1e-9), (x) => 8 * Math.exp(-x / 5e-9) + 1),
    [5e-9, 8, 1],
  ],
  [
    "y_1 ~ a e^(-k x_1) + c e^(-m x_1)",
    "a c k m",
    over(count(30, 0, 60), (x) => 5 * Math.exp(-x / 80) + 2 * Math.exp(-x / 800)),
    [5, 2, 1 / 80, 1 / 800],
  ],
  [
    "y_1 ~ a e^(-((x_1 - h)/w)^2) + c e^(-((x_1 - m)/v)^2)",
    "a c h m v w",
    over(count(50), (x) => 5 * Math.exp(-(((x - 12) / 3) ** 2)) + 2 * Math.exp(-(((x - 35) / 4) ** 2))),
    [5, 2, 12, 35, 4, 3],
  ],
  [
    "y_1 ~ c/(1 + e^(a + b x_1))",
    "a b c",
    over(count(16, 1950, 4), (x) => 90 / (1 + Math.exp(0.5 * (1980 - x)))),
    [990, -0.5, 90],
  ],
  // The temperature of a thermistor by its resistance.
  [
    "y_1 ~ 1/(a + b ln(x_1))",
    "a b",
    over(count(12, 500, 2000), (x) => 1 / (0.0011 + 0.00024 * Math.log(x))),
    [0.0011, 0.00024],
  ],
  // One unknown too many: the curve is the same for any c.
  [
    "y_1 ~ (a x_1 + b)/(c x_1 + d)",
    "a b c d",
    over(count(12), (x) => (5 * x + 1) / (2 * x + 3)),
    [2.5, 0.5, 1, 1.5],
  ],
  // A throw from the ground: the angle and the speed.
  [
    "y_1 ~ x_1 tan(a) - 5 x_1^2/(v cos(a))^2",
    "a v",
    over(count(11, 0, 3), (x) => x * Math.tan(0.9) - 5 * (x / 18 / Math.cos(0.9)) ** 2),
    [0.9, 18],
  ],
  // Below 0, only whole powers have values.
  ["y_1 ~ a x_1^b + c", "a b c", over(count(11, -5), (x) => 2 * x ** 3 + 1), [2, 3, 1]],
  ["y_1 ~ ∑_{n=1}^3 a e^(-n b x_1)", "a b", over([0, 1], (x) => (x === 0 ? 6 : 1.75)), [2, Math.LN2]],
  // A sequence that changes its sign.
  ["y_1 ~ a b^x_1", "a b", over(count(6), (x) => 3 * (-2) ** x), [3, -2]],
])("%s finds its unknowns %s", (line, params, data, expected) => {
  const result = fitLine(line, params, data);
  if (isFitFailure(result)) throw new Error(result.key);
  // Two terms of the same form may change places; R² tells whether each value belongs to its name.
  const found = result.params.map(([, value]) => value).sort((p, q) => p - q);
  // Errors are relative, since against 1.6e-19 even a result of 0 would pass an absolute check. An
  // expected 0 has no relative error, so there the divisor becomes 1.
  const errors = [...expected]
    .sort((p, q) => p - q)
    .map((value, i) => (found[i]! - value) / (Math.abs(value) || 1));
  // Eight digits mean that each error stays below 5e-9.
  expect(errors).toEqual(errors.map(() => expect.closeTo(0, 8)));
  expect(result.r2).toBeCloseTo(1, 9);
});

// The unknowns stand only in the body of f, so they are reached through the functions in scope and
// not in the line itself.
test("a function of the document is fitted, in degrees", () => {
  const body = parseLine("a sin(b(u - c))");
  // Math.sin takes radians, hence the factor π/180. At 15 degrees per step, the 25 points span one
  // full wave.
  const heights = over(count(25), (x) => 4 * Math.sin((15 * (x - 5) * Math.PI) / 180));
  const fns = new Map([["f", { params: ["u"], body }]]);
  expect(fitLine("y_1 ~ f(x_1)", "a b c", heights, { fns, deg: true })).toMatchObject({
    params: [
      ["a", 4],
      ["b", 15],
      ["c", 5],
    ],
  });
});

// Only R² is checked, because t is not unique: x = 8 needs t of at least 1 and x = 7.25 needs t
// below 7.25/7 ≈ 1.036, and every t between them gives the same prices.
test("the steps of a tariff are found", () => {
  const prices = over(count(32, 0.25, 0.25), (hours) => 1.5 * Math.ceil(hours));
  expect(fitLine("y_1 ~ p ceil(x_1/t)", "p t", prices)).toMatchObject({ r2: 1 });
});

// With data 100 apart, adding 2π/100 ≈ 0.063 to b changes no value at these points, and neither
// does its mirror image, 0.063 − 0.011 ≈ 0.052. The expected 0.011 is the slowest of them.
test("of two waves that fit as well, the slow one is found", () => {
  const heights = [0.91, -1.18, -1.97, -0.62, 1.41, 1.9, 0.31, -1.62, -1.78, 0.02];
  const result = fitLine("y_1 ~ a cos(b x_1)", "a b", { x_1: count(10, 100, 100), y_1: heights });
  expect(result).toMatchObject({ params: [expect.anything(), ["b", expect.closeTo(0.011, 3)]] });
});

// Here every x is a multiple of 1000, so b and −b give equal powers and R² cannot tell them apart.
test("the base of a growth is positive, although over even x a negative one fits as well", () => {
  const counts = [5.02e6, 3.34e6, 2.27e6, 1.49e6, 1.02e6, 6.8e5, 4.5e5];
  const result = fitLine("y_1 ~ a b^x_1", "a b", { x_1: count(7, 0, 1000), y_1: counts });
  expect(result).toMatchObject({ params: [expect.anything(), ["b", expect.closeTo(0.99959937, 8)]] });
});

test("the best line through scattered data, its R² and its curve", () => {
  // 4 points around y = x + 1/2: Σxy − n·x̄·ȳ = 5, Σx² − n·x̄² = 5.
  const result = fitLine("y_1 ~ m x_1 + b", "b m", { x_1: [0, 1, 2, 3], y_1: [1, 1, 2, 4] });
  expect(result).toMatchObject({
    params: [
      ["b", 0.5],
      ["m", 1],
    ],
  });
  // Only narrows the type: a failure has no params and would not have passed the match above.
  if (isFitFailure(result)) return;
  // The line misses each point by 1/2, which makes 4·1/4 = 1, while the squared distances from the
  // mean 2 add up to 6; so R² is 1 − 1/6.
  expect(result.r2).toBeCloseTo(5 / 6, 12);
  expect(result.curve?.(10)).toBeCloseTo(10.5, 12);
});

// All data equal their mean, so the spread that R² divides by is 0. The fit itself still succeeds,
// and the matcher takes NaN as equal to NaN.
test("data without spread have no R²", () => {
  expect(fitLine("y_1 ~ m x_1 + b", "b m", { x_1: [1, 2, 3], y_1: [4, 4, 4] })).toMatchObject({
    params: [
      ["b", 4],
      ["m", 0],
    ],
    r2: Number.NaN,
  });
});

// The order of the checks matters, as one row of data is too few for several of these lines.
// Eleven unknowns must be reported as too many, and a stray x as such, before the lack of points.
// In the fourth case x_2 is missing although it is listed among the unknowns.
test.each([
  ["y_1 ~ a x_1 + b", "a b", "tooFewPoints", { n: 2 }],
  ["y_1 ~ a x + b", "a b", "regressionVar", { v: "x" }],
  ["y_1 ~ 3", "", "noParams", {}],
  ["y_9 ~ m x_2 + b", "b m x_2", "missing", { names: "y_9, x_2" }],
  ["y_1 ~ a + b + c + d + f + g + h + k + l + m + n", "a b c d f g h k l m n", "tooManyParams", { n: 10 }],
])("%s fails as %s", (line, params, key, vars) => {
  expect(fitLine(line, params, { x_1: [1], y_1: [1] })).toEqual({ key: `grapher.err.${key}`, vars });
});
