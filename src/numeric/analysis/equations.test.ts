/*
 * Checks the polynomial root finder, the linear solver and the tolerant row reduction against
 * answers known by hand. The tables probe what rounding makes hard: repeated roots, roots close
 * together, cancelling decimals and entries of very different size. Other tests pin down exact
 * zeros, rejected input and an unchanged argument.
 */
import { expect, test } from "vitest";
import { polyRoots, solveLinearSystem } from "./index.ts";
import { rrefTol } from "./linearSystem.ts";

const HALF = Math.SQRT1_2;
/**
 * The cube roots of 1 other than 1 itself are −1/2 ± HEIGHT·i.
 */
const HEIGHT = Math.sqrt(3) / 2;

// Coefficients run from the highest power down, so [1, -3, 2] is x² − 3x + 2. The order of the
// roots counts: larger real part first, then larger imaginary part, with a repeated root listed as
// often as it occurs.
test.each([
  ["5", [5], []],
  [
    "x² (x − 1)",
    [0, 1, -1, 0, 0],
    [
      [1, 0],
      [0, 0],
      [0, 0],
    ],
  ],
  [
    "x² − 3x + 2",
    [1, -3, 2],
    [
      [2, 0],
      [1, 0],
    ],
  ],
  [
    "x² + 1",
    [1, 0, 1],
    [
      [0, 1],
      [0, -1],
    ],
  ],
  [
    "x³ − 1",
    [1, 0, 0, -1],
    [
      [1, 0],
      [-0.5, HEIGHT],
      [-0.5, -HEIGHT],
    ],
  ],
  [
    "x⁴ + 1",
    [1, 0, 0, 0, 1],
    [
      [HALF, HALF],
      [HALF, -HALF],
      [-HALF, HALF],
      [-HALF, -HALF],
    ],
  ],
  [
    "(x − 0.7)²",
    [1, -1.4, 0.49],
    [
      [0.7, 0],
      [0.7, 0],
    ],
  ],
  [
    "(x − 1)³",
    [1, -3, 3, -1],
    [
      [1, 0],
      [1, 0],
      [1, 0],
    ],
  ],
  [
    "(x² + 1)²",
    [1, 0, 2, 0, 1],
    [
      [0, 1],
      [0, 1],
      [0, -1],
      [0, -1],
    ],
  ],
  [
    "(x² + 6x + 13)(x² + 6x + 25)",
    [1, 12, 74, 228, 325],
    [
      [-3, 4],
      [-3, 2],
      [-3, -2],
      [-3, -4],
    ],
  ],
  [
    "(x − 1)(x − 1.001)(x − 2)",
    [1, -4.001, 5.003, -2.002],
    [
      [2, 0],
      [1.001, 0],
      [1, 0],
    ],
  ],
])("the roots of %s", (_name, coefficients, expected) => {
  // Precision 11 allows an error below 5e-12, for double and triple roots too.
  expect(polyRoots(coefficients)).toEqual(
    expected.map(([re, im]) => ({ re: expect.closeTo(re!, 11), im: expect.closeTo(im!, 11) })),
  );
});

test("a conjugate pair mirrors exactly, and real roots carry no trace of i", () => {
  const [real, upper, lower] = polyRoots([1, 0, 0, -1]);
  // toBe tells −0 from 0, so even the sign of the zero is checked.
  expect(real!.im).toBe(0);
  expect(lower).toEqual({ re: upper!.re, im: -upper!.im });
});

test("a polynomial needs a finite coefficient other than 0", () => {
  expect(() => polyRoots([0, 0])).toThrow(new RangeError("DOMAIN"));
  expect(() => polyRoots([1, Number.NaN])).toThrow(new RangeError("DOMAIN"));
});

// toMatchObject compares only the keys given, so some rows leave `particular` out. Free variables
// are counted from 0. In the third system the last row is twice the first plus twice the second,
// 2·1776 + 2·0 = 3552, so one variable stays free.
test.each([
  [
    "tiny solutions",
    [
      [1e7, 0],
      [0, 1e7],
    ],
    [1, 2],
    { kind: "unique", x: [1e-7, 2e-7] },
  ],
  [
    "rows of very different size",
    [
      [1e-20, 0],
      [0, 1e20],
    ],
    [1e-20, 5e20],
    { kind: "unique", x: [1, 5] },
  ],
  [
    "large right-hand sides",
    [
      [2, 0, 2],
      [-3, 4, -1],
      [-2, 8, 2],
    ],
    [1776, 0, 3552],
    { kind: "infinite", free: [2] },
  ],
  [
    "a free variable",
    [
      [1, 2, 3],
      [0, 1, 1],
    ],
    [1, 2],
    { kind: "infinite", particular: [-3, 2, 0], free: [2] },
  ],
  [
    "decimals that round",
    [
      [0.1, 0.2],
      [0.3, 0.6],
    ],
    [0.1, 0.3],
    { kind: "infinite", free: [1] },
  ],
  [
    "a contradiction",
    [
      [1, 1],
      [1, 1],
    ],
    [1, 2],
    { kind: "none" },
  ],
  [
    "a contradiction beside a huge value",
    [
      [1, 0],
      [0, 1],
      [0, 1],
    ],
    [1e20, 1, 2],
    { kind: "none" },
  ],
])("a system with %s", (_name, A, b, expected) => {
  expect(solveLinearSystem(A, b)).toMatchObject(expected);
});

test("a system needs as many right-hand sides as rows, all of one length", () => {
  // In turn: no rows at all, more right-hand sides than rows, and rows of unequal length.
  for (const [A, b] of [
    [[], []],
    [[[1]], [1, 2]],
    [
      [[1], [1, 2]],
      [1, 2],
    ],
  ]) {
    expect(() => solveLinearSystem(A as number[][], b as number[])).toThrow(new RangeError("DIM MISMATCH"));
  }
});

test("the reduced form of a matrix of tiny numbers leaves the matrix alone", () => {
  // The zero row comes first, so the reduction must swap rows, and it may not take 1e-300 for 0.
  const matrix = [
    [0, 0],
    [1e-300, 2e-300],
  ];
  expect(rrefTol(matrix)).toEqual({
    R: [
      [1, 2],
      [0, 0],
    ],
    pivots: [0],
  });
  expect(matrix).toEqual([
    [0, 0],
    [1e-300, 2e-300],
  ]);
});
