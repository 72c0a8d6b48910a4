/*
 * Checks the arithmetic of the ten-digit models together with the functions and statistics built
 * on it. outcome boils a computation down to one string, its numbers or the message of its error,
 * so one table can expect either. Results that are too large are expected as the largest number,
 * not as an error. The overflow mark is shared by the whole module, so its test clears it before
 * measuring.
 */
import { expect, test } from "vitest";
import { DecNum } from "../../numeric/index.ts";
import { takeOverflowFlag } from "./arithmetic.ts";
import {
  factorialHp,
  fromHms,
  hpComb,
  hpDeltaPercent,
  hpExp,
  hpMul,
  hpNegate,
  hpPerm,
  hpPow,
  hpPow10,
  hpSin,
  hpTan,
  toHms,
} from "./functions.ts";
import { type SumRegisters, sumEstimate, sumLinReg, sumMeans, sumStdDev, sumUpdate } from "./statistics.ts";

const dec = (text: string) => new DecNum(text);
/**
 * Has to agree with HP_MAX in arithmetic.ts, which isn't exported.
 */
const MAX = "9.999999999e99";

/** As numbers print: without an exponent. */
const plain = (result: string) => (result.startsWith("Error") ? result : dec(result).toString());

function outcome(compute: () => DecNum | readonly DecNum[]): string {
  try {
    // Flattening lets a single number and a list take the same path; a list reads like "3 2".
    return [compute()]
      .flat()
      .map((value) => value.toString())
      .join(" ");
  } catch (thrown) {
    return thrown instanceof Error ? thrown.message : "";
  }
}

const functions = {
  factorialHp,
  fromHms,
  hpComb,
  hpDeltaPercent,
  hpExp,
  hpNegate,
  hpPerm,
  hpPow,
  hpPow10,
  toHms,
};

// 2 to the power of 333 is about 1.75e100, just out of range, so an odd exponent gives the
// negative limit and an even one the positive. In toHms, 1.5 hours are 1 hour 30 minutes, written
// 1.3, and a third of an hour is 20 minutes, written 0.2.
test.each<[name: keyof typeof functions, operands: string, result: string]>([
  ["hpPow", "0 0", "Error 0"],
  ["hpPow", "0 2", "0"],
  ["hpPow", "-8 0.3", "Error 0"],
  ["hpPow", "-2 3", "-8"],
  ["hpPow", "-2 333", `-${MAX}`],
  ["hpPow", "-2 334", MAX],
  ["hpPow", "10 -150", "0"],
  ["hpPow10", "100", MAX],
  ["hpExp", "1e50", MAX],
  ["hpNegate", "0", "0"],
  ["factorialHp", "69", "1.711224524281e98"],
  ["factorialHp", "70", MAX],
  ["factorialHp", "0.5", "0.8862269254528"],
  ["factorialHp", "-0.5", "1.772453850906"],
  ["factorialHp", "-1", "Error 0"],
  ["hpPerm", "5 2", "20"],
  ["hpPerm", "1e12 1e12", MAX],
  ["hpComb", "52 5", "2598960"],
  ["hpComb", "2 5", "Error 0"],
  ["hpComb", "2.5 1", "Error 0"],
  ["toHms", "1.5", "1.3"],
  ["toHms", "0.3333333333333", "0.2"],
  ["toHms", "-1.9999999999", "-2"],
  ["toHms", "123456789.3333", "123456789.2"],
  ["fromHms", "1.3", "1.5"],
  ["hpDeltaPercent", "0 5", "Error 0"],
])("%s of %s is %s", (name, operands, result) => {
  // The functions differ in how many operands they take; the cast lets one call serve them all.
  const compute = functions[name] as (...operands: DecNum[]) => DecNum;
  const values = operands.split(" ").map(dec);
  expect(outcome(() => compute(...values))).toBe(plain(result));
});

// The tangent has no value at 90 degrees or at 100 and 300 grads; the rows fix which sign the
// limit takes there.
test.each([
  ["DEG", "90", MAX],
  ["DEG", "-90", `-${MAX}`],
  ["DEG", "45", "1"],
  ["GRAD", "100", MAX],
  ["GRAD", "300", `-${MAX}`],
] as const)("the tangent in %s of %s is %s", (unit, angle, result) => {
  expect(outcome(() => hpTan(dec(angle), unit))).toBe(plain(result));
});

test("the sine of the 13-digit π is what that number misses of π", () => {
  // Near π the sine equals the distance to π with its sign turned. 3.14159265359 is about 2.07e-13
  // too large, and the digits come out right only if π is known far beyond 13 digits.
  expect(outcome(() => hpSin(dec("3.14159265359"), "RAD"))).toBe(dec("-2.067615373566e-13").toString());
});

test("an overflow is reported once", () => {
  // Cases that ran before may have left the mark set.
  takeOverflowFlag();
  hpMul(dec("1e60"), dec("1e60"));
  expect([takeOverflowFlag(), takeOverflowFlag()]).toEqual([true, false]);
});

const nothing = dec("0");
const noSums: SumRegisters = {
  n: nothing,
  sx: nothing,
  sx2: nothing,
  sy: nothing,
  sy2: nothing,
  sxy: nothing,
};
/**
 * The last argument adds a point with 1 and takes it out again with −1.
 */
const sumsOf = (points: readonly (readonly [x: string, y: string])[]) =>
  points.reduce((sums, [x, y]) => sumUpdate(sums, dec(x), dec(y), 1), noSums);

test("statistics keep the digits of large and nearly equal data", () => {
  const equal = sumsOf([
    ["123456.78", "12345678"],
    ["123456.78", "12345679"],
    ["123456.78", "12345680"],
  ]);
  // The squares of y are near 1.5e14 and have 15 digits, so sums cut to 13 would lose the
  // differences. Deviations of −1, 0 and 1 over n − 1 give √(2/2) = 1.
  expect(outcome(() => sumStdDev(equal))).toBe("0 1");
  // With all x equal there is no slope to find.
  expect(outcome(() => sumLinReg(equal))).toBe("Error 2");
});

test("a line is fitted to points that lie on it", () => {
  const line = sumsOf([
    ["1", "5"],
    ["2", "7"],
    ["4", "11"],
  ]);
  // The points lie on y = 2x + 3, and the intercept comes first; at x = 10 the line gives 23.
  expect(outcome(() => sumLinReg(line))).toBe("3 2");
  expect(outcome(() => sumEstimate(line, dec("10")))).toBe("23 1");
  // Taking out (4, 11) leaves (1, 5) and (2, 7), whose means are 1.5 and 6.
  expect(outcome(() => sumMeans(sumUpdate(line, dec("4"), dec("11"), -1)))).toBe("1.5 6");
  expect(outcome(() => sumMeans(noSums))).toBe("Error 2");
  expect(outcome(() => sumStdDev(sumsOf([["1", "1"]])))).toBe("Error 2");
});
