/*
 * Solves the time-value equation for each of its five variables and compares the answers with
 * expected figures. Every case starts from all-zero amounts and overrides just what it needs.
 * Unsolvable cases must fail with the right code, and the rate conversions are checked on their
 * own.
 */
import { expect, test } from "vitest";
import { effectiveToNominal, nominalToEffective, periodicRate } from "./interest.ts";
import { solveTvm, type TvmVariable, type TvmVars } from "./timeValue.ts";

/**
 * PY, CY and mode are left out, so cases get twelve payments a year, matching compounding and
 * payments at the end of the period unless they say otherwise.
 */
const nothing: TvmVars = { N: 0, I: 0, PV: 0, PMT: 0, FV: 0 };

/**
 * Each row holds name, unknown, given values and expected result. Payments due at the start are
 * smaller by one period's growth: 599.55 / 1.005 = 596.57.
 */
const solved: readonly [string, TvmVariable, Partial<TvmVars>, number][] = [
  ["a mortgage payment", "PMT", { N: 360, I: 6, PV: 100000 }, -599.550525152752],
  [
    "the same, due at the start of the month",
    "PMT",
    { N: 360, I: 6, PV: 100000, mode: "BEGIN" },
    -596.567686719157,
  ],
  [
    "a mortgage with interest compounded twice a year",
    "PMT",
    { N: 300, I: 5, PV: 250000, CY: 2 },
    -1454.01246259255,
  ],
  ["ten years of savings", "FV", { N: 10, I: 5, PV: -1000, PY: 1 }, 1628.89462677744],
  ["the years until money doubles at 8 %", "N", { I: 8, PV: -1, FV: 2, PY: 1 }, 9.0064683420006],
  ["a loan without interest", "N", { PV: 1200, PMT: -100 }, 12],
  ["the rate of a car loan", "I", { N: 60, PV: 20000, PMT: -386.66 }, 6.0004268288032],
  ["money that shrinks", "I", { N: 10, PV: -1000, FV: 900, PY: 1 }, -1.04807417937856],
  ["a loss over 50,000 months", "I", { N: 50000, PV: -1e6, PMT: 1 }, -0.108327639116765],
];

test.each(solved)("%s", (_, unknown, vars, expected) => {
  // Dividing by the expected value makes the tolerance relative, so a rate near -0.1 and a payment
  // near -1454 are held to the same precision.
  expect(solveTvm(unknown, { ...nothing, ...vars }) / expected).toBeCloseTo(1, 12);
});

/**
 * Without periods, or without both interest and payment, the formula would divide by zero: DOMAIN.
 * A lone FV has nothing of opposite sign to balance it: NO SIGN CHNG.
 */
const unsolvable: readonly [TvmVariable, Partial<TvmVars>, string][] = [
  ["PMT", { I: 6, PV: 1000 }, "DOMAIN"],
  ["N", { PV: 1000 }, "DOMAIN"],
  ["PV", { N: 12, I: 6, PMT: 1, PY: 0 }, "DOMAIN"],
  // The payment does not even cover the interest.
  ["N", { I: 12, PV: 1000, PMT: -9 }, "NO SIGN CHNG"],
  ["I", { N: 10000, FV: 100 }, "NO SIGN CHNG"],
];

test.each(unsolvable)("%s of %o has no answer", (unknown, vars, code) => {
  // An error object demands the whole message, where a string would also match part of one.
  expect(() => solveTvm(unknown, { ...nothing, ...vars })).toThrow(new RangeError(code));
});

test("interest rates convert both ways", () => {
  // Quarterly compounding of 12 percent gives 3 percent a quarter, so a month earns the cube root
  // of 1.03, less 1.
  expect(periodicRate(12, 12, 4)).toBeCloseTo(0.00990163404996098, 16);
  expect(nominalToEffective(12, 12)).toBeCloseTo(12.682503013197, 12);
  expect(effectiveToNominal(nominalToEffective(12, 12), 12)).toBeCloseTo(12, 12);
  expect(() => nominalToEffective(12, 0)).toThrow("DOMAIN");
});
