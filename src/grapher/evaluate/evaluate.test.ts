/*
 * Checks the evaluator from text to value: lines are parsed, compiled against a small made-up
 * document and run. Tables cover values in radians and degrees, the error for each kind of
 * mistake, and numbers typed into cells. Derivatives are tested in two ways, at places where a
 * slope does or does not exist, and as formulas compared with numeric slopes. The tests share the
 * functions below, but scopeWith builds a new scope whenever it is called.
 */
import { expect, test } from "vitest";
import { type GraphNode, parseLine, userFunctionSignatures } from "../language/index.ts";
import { numberDerivative } from "./calculus.ts";
import {
  compileNode,
  errorInfo,
  evaluateNode,
  freeNames,
  type GraphScope,
  type GraphValue,
  newEvalEnv,
  readCellNumber,
  withCommonPoint,
  xAccessor,
} from "./index.ts";
import { symbolicDerivative } from "./symbolicDerivative.ts";

/**
 * Some are here for one purpose: q calls itself to provoke the recursion error, and u and v change
 * formula at a seam where both sides have the same slope, 2 at x = 1 and 0 at x = 0.
 */
const functions = [
  "f(x) = x^2 + c",
  "g(a, b) = a b",
  "h(x) = |x| + 1",
  "p(x) = x^4",
  "q(x) = q(x)",
  "u(x) = {x < 1: x^2, 2x - 1}",
  "v(x) = {x < 0: x^2, x^3}",
];
const signatures = userFunctionSignatures(functions);
/**
 * Needed by parseLine for the function lines too, whose bodies may name a function, as that of q
 * does.
 */
const userFns = new Set(signatures.keys());

function scopeWith(deg = false): GraphScope {
  const fns = functions.map((text) => {
    const node = parseLine(text, { userFns });
    // Function names in the list above must be one character long; a longer one would be filed
    // under its first letter.
    const name = text[0]!;
    // A line such as f(x) = x^2 + c parses as a relation, and its second term is the body.
    return [name, { params: signatures.get(name)!, body: node.k === "rel" ? node.terms[1]! : node }] as const;
  });
  // One constant for each kind of value: a number, a list and a point.
  const consts = new Map<string, GraphValue>([
    ["c", 3],
    ["L", [4, 5, 6]],
    ["P", { x: 1, y: 2 }],
  ]);
  return { consts, fns: new Map(fns), deg };
}

/**
 * There are no locals on this path, so x is unknown here; tests that need it compile the node
 * themselves.
 */
const value = (text: string, deg?: boolean) => evaluateNode(parseLine(text, { userFns }), scopeWith(deg));

// Many rows join several checks in one number. In round(-2.5) + round(1.005, 2), -3 + 1.01 shows
// that halves go away from zero; mod(-7, 3) + 7 mod (-3) is 2 + (-2), each with the sign of its
// divisor. The sums and the product give 5050 + 120 + 0 = 5170, and f(f(1)) + g(2, f(0)) is f(4) +
// g(2, 3) = 19 + 6 = 25.
test.each<[string, unknown]>([
  ["(-8)^(1/3)", -2],
  ["(-8)^(2/3)", 4],
  ["(-8)^0.5", Number.NaN],
  ["0^0 + 2^10", 1025],
  ["1/0", Number.NaN],
  ["arctan(0^-1)", Number.NaN],
  ["sin(pi)", 0],
  ["tan(pi/2)", Number.NaN],
  ["cot(pi/2)", 0],
  ["171!", Number.POSITIVE_INFINITY],
  ["(-1)!", Number.NaN],
  ["5!", 120],
  ["round(-2.5) + round(1.005, 2)", -1.99],
  ["round(1, 0.5)", Number.NaN],
  ["mod(-7, 3) + 7 mod (-3)", 0],
  ["nCr(50, 3)", 19600],
  ["nCr(5.5, 2)", Number.NaN],
  ["nPr(5, 2)", 20],
  ["nthroot(-8, 3)", -2],
  ["nthroot(-16, 4)", Number.NaN],
  ["log(1000) + log_5 125 + log(8, 2)", 9],
  ["mean([1, 2, 0/0])", 1.5],
  ["total([1, 0/0])", Number.NaN],
  ["median(3, 1, 2, 10)", 2.5],
  ["var([5])", Number.NaN],
  ["stdev([2, 4, 4, 4, 5, 5, 7, 9])^2", 32 / 7],
  ["stdevp([2, 4, 4, 4, 5, 5, 7, 9])", 2],
  ["stdev([1000000000.1, 1000000000.2, 1000000000.3])", 0.1],
  ["gcd(12, [18, 30]) + lcm(4, 6)", 18],
  ["min(2, [3, 1]) + max(c, 1)", 4],
  ["length([]) + length(1, 2, 3)", 3],
  ["sort([3, 1, 2])", [1, 2, 3]],
  ["unique([3, 1, 3])", [3, 1]],
  ["join(L, 7, [])", [4, 5, 6, 7]],
  ["distance((1, 2), (4, 6))", 5],
  ["midpoint((0, 0), (1, 3))", { x: 0.5, y: 1.5 }],
  ["normalcdf(-1.96, 1.96)", 0.9500042097035591],
  ["normalcdf(-inf, inf)", 1],
  ["normalpdf(0, 0, [1, -1]) sqrt(2pi)", [expect.closeTo(1, 12), Number.NaN]],
  ["[0, 0.1...0.4]", [0, 0.1, 0.2, 0.3, 0.4]],
  ["[3...1]", [3, 2, 1]],
  ["[1, 0...5]", []],
  ["[1, 2, 3] + [10, 20]", [11, 22]],
  ["-2[1, 2]", [-2, -4]],
  ["(1, 2) + P", { x: 2, y: 4 }],
  ["(1, 2) P", { x: Number.NaN, y: Number.NaN }],
  ["P.y", 2],
  [
    "([1, 2], 3)",
    [
      { x: 1, y: 3 },
      { x: 2, y: 3 },
    ],
  ],
  ["L[2] + L[3]", 11],
  ["L[[0, 1.5, 1]]", [Number.NaN, Number.NaN, 4]],
  ["L[L > 4]", [5, 6]],
  ["{L > 4: 1, 0}", [0, 1, 1]],
  ["{c < 0: 1, c = 3: 2, 7}", 2],
  ["{c < 0}", Number.NaN],
  ["(1 < 2 < 3) + (1 = 1 + 10^-13) + (1 = 1 + 10^-9)", 2],
  ["[a b for a = [1...2], b = [10, 20]]", [10, 20, 20, 40]],
  ["sum(n, n, 1, 100) + prod(n, n, 1, 5) + sum(n, n, 5, 1)", 5170],
  ["sum(n L, n, 1, 2)", [12, 15, 18]],
  ["int(x^2, x, 0, 1)", 1 / 3],
  ["int(e^(-x^2), x, -inf, inf)", Math.sqrt(Math.PI)],
  ["int(1/x, x, -1, 1)", Number.NaN],
  ["f(f(1)) + g(2, f(0))", 25],
  ["f'(2) + f''(1)", 6],
  ["p'''(1)", 24],
  ["h'(0)", Number.NaN],
  ["h'(-2)", -1],
  ["p'(0)", 0],
  ["u'(1)", 2],
  ["v'(0)", 0],
  ["f([1, 2])", [4, 7]],
])("%s is %j", (text, expected) => {
  // Closeness to nine decimals suits finite numbers. NaN is close to nothing, itself included, so
  // it goes to toEqual along with lists and points, whose entries must then match exactly unless
  // the row uses closeTo.
  const isNumber = typeof expected === "number" && Number.isFinite(expected);
  if (isNumber) expect(value(text)).toBeCloseTo(expected, 9);
  else expect(value(text)).toEqual(expected);
});

// The tangent row adds a million whole turns to 45 degrees and still expects 1 to twelve decimals,
// so a turn must be removed without loss.
test.each([
  ["sin(90) + cos(180)", 0],
  ["sin(180)", 0],
  ["tan(45 + 360 * 10^6)", 1],
  ["tan(-270)", Number.NaN],
  ["arcsin(1)", 90],
  ["sinh(0)", 0],
])("%s in degrees is %d", (text, expected) => {
  const found = value(text, true);
  if (Number.isNaN(expected)) expect(found).toBeNaN();
  else expect(found).toBeCloseTo(expected, 12);
});

// The limits are met from different sides. [1...20000] is too long by itself. In the
// comprehension, 5000 values of n are allowed, but each adds 5000 entries, and the third list
// would pass 10000. Of the two derivatives, c is a constant of the document and x is no variable
// at all, hence two different keys.
test.each([
  ["k", "undefined", { name: "k" }],
  ["f + 1", "fnNoArgs", { name: "f" }],
  ["g(1)", "argCount", { name: "g", n: 2 }],
  ["sin(1, 2)", "argCount", { name: "sin", n: 1 }],
  ["mod(1)", "argCount", { name: "mod", n: 2 }],
  ["q(1)", "recursive", { name: "q" }],
  ["d/dc c", "derivConst", { v: "c" }],
  ["d/dx x", "derivVar", { v: "x" }],
  ["[1...20000]", "listTooLong", { n: 10000 }],
  ["[[1...5000] n for n = [1...5000]]", "listTooLong", { n: 10000 }],
  ["sum(1, n, 0, 100001)", "loopTooLong", { n: 100000 }],
  ["sum(sum(n m, n, 1, 9999), m, 1, 9999)", "loopTooLong", { n: 1000000 }],
  ["sort(3)", "listArg", { name: "sort" }],
  ["c[1]", "indexNonList", {}],
  ["(1 ~ 2) + 1", "tildeInside", {}],
  ["(P, 2)", "pointCoord", {}],
])("%s fails as %s", (text, key, vars) => {
  // Stays undefined if nothing is thrown, so a line that wrongly succeeds fails the comparison.
  let info: unknown;
  try {
    value(text);
  } catch (thrown) {
    info = errorInfo(thrown);
  }
  expect(info).toEqual({ key: `grapher.err.${key}`, vars });
});

test("derivatives exist where the slope does, and nowhere else", () => {
  // Compiles the derivative with x as a local that can be set, which evaluateNode does not offer.
  const slopeAt = (text: string, x: number) => {
    const run = compileNode(parseLine(`d/dx(${text})`), {
      scope: scopeWith(),
      locals: new Map([["x", xAccessor]]),
    });
    const env = { ...newEvalEnv(), x };
    const slope = run(env);
    // Differentiating moves x about; afterwards the caller must find it where it was.
    expect(env.x).toBe(x);
    return slope;
  };
  // The places without a slope: two kinks, a jump, the edge of a domain and a pole.
  for (const [text, x] of [
    ["max(x, 1)", 1],
    ["|x|", 0],
    ["floor(x)", 2],
    ["sqrt(x)", 0],
    ["1/x", 0],
  ] as const) {
    expect(slopeAt(text, x)).toBeNaN();
  }
  // Here the function is smooth although a part of it, or its formula, is not: |x| has a kink at
  // 0, and the chain rule on (x^4)^0.5 asks for 0^-0.5, yet the function is just x^2. Since toBe
  // tells 0 from -0, the sign counts too.
  for (const [text, x] of [
    ["x |x|", 0],
    ["(x^4)^0.5", 0],
    ["x^4", 0],
  ] as const) {
    expect(slopeAt(text, x)).toBe(0);
  }
  expect(slopeAt("e^x", 3)).toBeCloseTo(Math.exp(3), 8);
  // Lists and points are differentiated entry by entry, so the kink of |x| leaves the slope of x^2
  // intact.
  expect(slopeAt("[x^2, |x|]", 0)).toEqual([0, Number.NaN]);
  expect(slopeAt("(x^2, 3x)", 2)).toEqual({ x: expect.closeTo(4, 9), y: expect.closeTo(3, 9) });
});

test.each([
  "x^3 - 2x/(x + 4)",
  "x^x + 2^x + e^(-x^2)",
  "sin x cos x + tan(x/2) - sec(x/3) + csc x + cot x",
  "arcsin(x/9) + arccos(x/9) + arctan x + arccot x + arcsec(3x) + arccsc(3x)",
  "sinh x + cosh x - tanh x + sech x + csch x + coth x",
  "arcsinh x + arccosh(x + 1) + arctanh(x/9)",
  "ln x + log x + log_2 x + √x + cbrt x + |x - 5| + exp(x)",
  "g(x, x) + f(2x) + sum(x^n, n, 1, 3)",
  "int(t^2 x, t, x, 2x)",
])("the derivative of %s as a formula agrees with the slope", (text) => {
  const node = parseLine(text, { userFns });
  // In degrees, the derivative of a sine carries a factor of π/180, which a formula could miss
  // while passing in radians.
  for (const deg of [false, true]) {
    const scope = scopeWith(deg);
    const valueAt = (derived: GraphNode, x: number) =>
      compileNode(derived, { scope, locals: new Map([["x", xAccessor]]) })({ ...newEvalEnv(), x });
    const formula = symbolicDerivative(node, "x", 1, scope);
    // These places lie inside the domain of every row: arcsec(3x) needs 3x to be at least 1,
    // arcsin(x/9) needs x below 9, and ln x needs it positive.
    for (const x of [0.7, 1.3, 2.2]) {
      const slope = numberDerivative((u) => valueAt(node, u) as number, x);
      // Five decimals, as the slope it is compared with is itself an approximation. A text without
      // a formula fails the test, since undefined cannot be compiled.
      expect(valueAt(formula!, x)).toBeCloseTo(slope, 5);
    }
  }
});

test("the free names of a line include those of the functions that it calls", () => {
  const names = freeNames(
    parseLine("f(a) + sum(n k, n, 1, m) + [j for j = J]", { userFns }),
    scopeWith().fns,
  );
  // The c comes from the body of f. The bound n and j are missing, as is f itself, while the limit
  // m and the list J count as free.
  expect([...names].sort()).toEqual(["J", "a", "c", "k", "m"]);
});

// A comma is a decimal sign in 1,5 but leaves 1,500 unreadable, as that could also mean thousands;
// an exponent settles it in 1,602e-19. Spaces can group digits or multiply: 1,234 567 is one
// number, 0.5 345 is 0.5 · 345 = 172.5. What looks like a date gives NaN, while 20-3-5 is still
// the subtraction 12.
test.each([
  [" ", Number.NaN],
  ["-.5", -0.5],
  ["1,5", 1.5],
  ["+3,5", 3.5],
  ["1,500", Number.NaN],
  ["2π", 2 * Math.PI],
  ["1.6e-19", 1.6e-19],
  ["1,602e-19", 1.602e-19],
  ["⁻5", -5],
  ["1.5ᴇ⁻7", 1.5e-7],
  ["2×10⁻³", 0.002],
  ["- 6.6e-9", -6.6e-9],
  ["12'500,5", 12500.5],
  ["1,234 567", 1.234567],
  ["2e", 2 * Math.E],
  // Products in graphs that people have kept
  ["1.5 × 10−3", 12],
  ["6.02 x 10^23", 6.02e23],
  ["0.5 345", 172.5],
  ["5 2", 10],
  ["2024-01-05", Number.NaN],
  ["2024-12", Number.NaN],
  ["1/5/24", Number.NaN],
  ["5. 1. 2024", Number.NaN],
  ["12/2024", Number.NaN],
  ["05-01-24", Number.NaN],
  ["20-3-5", 12],
  ["2000-50-5", 1945],
  ["10/2000", 0.005],
  ["x", Number.NaN],
])("a cell with %j holds %d", (text, number) => {
  // Exact equality, which for toBe includes NaN with NaN.
  expect(readCellNumber(text)).toBe(number);
});

// Of these, just a lone number with one comma and three digits after it is rewritten. Several
// commas, or a comma between arguments, stay, and so does the trailing space.
test.each([
  ["-1,235", "-1.235"],
  ["1,5", "1,5"],
  ["1,234,567", "1,234,567"],
  ["f(1,235) ", "f(1,235) "],
])("typed where commas are decimal, %j is kept as %j", (typed, kept) => {
  expect(withCommonPoint(typed, true)).toBe(kept);
  // Without decimal commas the text has to come back untouched.
  expect(withCommonPoint(typed, false)).toBe(typed);
});
