/*
 * Pins down where the calculators' decimals depart from decimal.js at the edges. Zeros are built
 * by several routes and must all lose their sign, and functions are called with arguments near a
 * pole or of extreme size. Since precision belongs to a class and not to a number, the tests also
 * check that a failed call leaves it alone and that a derived class keeps its own.
 */
import { expect, test } from "vitest";
import { DecNum, decimalBase } from "./decimal.ts";

test("zero has no sign, however it was made", () => {
  for (const zero of [
    new DecNum(0).neg(),
    new DecNum(-0.3).round(),
    new DecNum(0).times(-5),
    new DecNum("-0"),
  ]) {
    expect([zero.isNeg(), zero.isPos(), `${zero}`, zero.toJSON()]).toEqual([false, false, "0", "0"]);
    expect(Object.is(zero.toNumber(), 0)).toBe(true);
    expect(DecNum.atan2(zero, 1).isZero()).toBe(true);
  }
  expect(new DecNum("-0.001").toFixed(2)).toBe("0.00");
});

test("functions keep their digits where the library's own lose them or never end", () => {
  // This is π/2 − 1e-12, where the tangent is about 1e12, so the product must be 1 to 18 places.
  const closeToPole = DecNum.acos(-1).div(2).minus("1e-12");
  expect(closeToPole.tan().times("1e-12").toFixed(18)).toBe("1.000000000000000000");
  expect(new DecNum("1e50").tanh().toString()).toBe("1");
  expect(new DecNum("1e50").cosh().isFinite()).toBe(false);
  // asinh(x) is ln(2x) for large x, and x itself for small x.
  expect(new DecNum("1e500").asinh().eq(new DecNum("2e500").ln())).toBe(true);
  expect(new DecNum("1e-400").asinh().toString()).toBe("1e-400");
});

test("an angle that needs more digits of π than are known fails and changes nothing else", () => {
  for (const name of ["sin", "cos", "tan"] as const) {
    expect(() => new DecNum("1e2000")[name]()).toThrow();
    // Were the precision not restored, this root would come out with more than 32 digits.
    expect(new DecNum(2).sqrt().sd(), name).toBe(32);
  }
});

test("the text of a number is plain in calculators, and the library's own in classes derived from the base", () => {
  const labNumber = decimalBase.clone({ precision: 40, rounding: decimalBase.ROUND_HALF_UP });
  // With toExpNeg at -120, 1e-119 is still written out: "0.", 118 zeros and a 1 make 121
  // characters.
  expect([new DecNum("1e-119").toString().length, `${new DecNum("1e120")}`]).toEqual([121, "1e+120"]);
  expect([new labNumber("1.5e-7"), new labNumber("2.5e21"), new labNumber("1e20")].map(String)).toEqual([
    "1.5e-7",
    "2.5e+21",
    "100000000000000000000",
  ]);
  expect(new labNumber(2).div(3).toString()).toBe(`0.${"6".repeat(39)}7`);
  expect(new labNumber(0).neg().isNeg()).toBe(false);
  expect(() => new DecNum("12a")).toThrow();
});
