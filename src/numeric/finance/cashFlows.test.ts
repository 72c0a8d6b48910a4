/*
 * Compares grouped flows with the same flows written out, then checks rates of return against
 * expected percentages. The table covers gains, losses, several roots and long waits; the last
 * test collects the inputs that must raise an error.
 */
import { expect, test } from "vitest";
import { expandFlows, irr, npv } from "./cashFlows.ts";

test("repeated flows are worth the same as flows entered one by one", () => {
  // A count of 0 drops its amount altogether.
  expect(expandFlows([60, 5, 7], [2, 0, 1])).toEqual([60, 60, 7]);
  expect(npv(10, -100, [60], [2])).toBeCloseTo(4.13223140495868, 12);
  expect(npv(10, -100, [60, 60])).toBeCloseTo(4.13223140495868, 12);
  // A zero flow still takes up its period, so 121 is discounted twice: 121 / 1.21 = 100.
  expect(npv(10, 0, [0, 121], [1, 1])).toBeCloseTo(100, 12);
});

/**
 * Each row holds name, initial flow, later flows, counts, guess and expected percent. Flows of
 * -1000, 2500 and -1540 balance at both 10 and 40 percent, so the guess decides which root is
 * returned.
 */
const rates: readonly [string, number, number[], number[] | undefined, number | undefined, number][] = [
  ["two years", -100, [60], [2], undefined, 13.0662386291807],
  [
    "a project with uneven flows",
    -80000,
    [-500, 4500, 5500, 4500, 130000],
    undefined,
    undefined,
    13.0628894815367,
  ],
  ["a windfall", -100, [1210], undefined, undefined, 1110],
  ["a loss", -1000, [300, 300, 300], undefined, undefined, -5.08854413726206],
  ["two rates, the one near the guess", -1000, [2500, -1540], undefined, undefined, 10],
  ["two rates, asked for the other", -1000, [2500, -1540], undefined, 45, 40],
  ["a long wait before the first flow", 0, [0, -100, 110], [9999, 1, 1], undefined, 10],
];

test.each(rates)("irr of %s", (_, initial, flows, counts, guess, expected) => {
  expect(irr(initial, flows, counts, guess)).toBeCloseTo(expected, 10);
});

test("a full worksheet of 319,968 flows has its rate too", () => {
  const amounts = Array.from({ length: 32 }, (_, index) => index + 1);
  const counts = amounts.map(() => 9999);
  // Each trial rate costs 32 annuities here, one for each run of 9999 equal flows.
  expect(irr(-1e6, amounts, counts)).toBeCloseTo(0.000912324259799806, 14);
});

test("flows that cannot be valued are refused", () => {
  expect(() => irr(100, [50, 60])).toThrow("NO SIGN CHNG");
  expect(() => irr(0, [0])).toThrow("NO SIGN CHNG");
  expect(() => npv(10, 0, [1, 2], [1])).toThrow("DIM MISMATCH");
  expect(() => npv(10, 0, [1], [1.5])).toThrow("DOMAIN");
  // At -100 percent the growth factor 1 + rate is zero, so there is nothing to divide by.
  expect(() => npv(-100, 0, [1])).toThrow("DOMAIN");
});
