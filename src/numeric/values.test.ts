/*
 * Checks the calculator's values through their common import address: complex values that collapse
 * to real ones, rounding to 14 digits within the range, fractions found for decimals, and a random
 * generator that can be resumed.
 */
import { expect, test } from "vitest";
import { DecNum } from "./decimal.ts";
import { createRandom, DEC_PI, makeComplex, rationalize, round14, roundValue, withHint } from "./values.ts";

const decimal = (text: string) => new DecNum(text);

test("a part that rounding left over vanishes from a complex value", () => {
  expect(makeComplex(decimal("1"), decimal("1e-26"))).toMatchObject({ k: "real" });
  const imaginary = makeComplex(decimal("1e-26"), decimal("1"));
  expect(imaginary.k === "cplx" && imaginary.re.isZero()).toBe(true);
});

test("results stay inside the calculator's range and keep their hint", () => {
  // Rounding to 14 digits lifts this number to 1e100, which is out of range. At the other end,
  // 1e-100 becomes zero without an error.
  expect(() => round14(decimal("9.99999999999999e99"))).toThrow("OVERFLOW");
  expect(round14(decimal("1e-100")).isZero()).toBe(true);
  const third = withHint({ k: "real", v: new DecNum(1).div(3) } as const, "frac");
  expect(roundValue(third)).toEqual({ k: "real", v: decimal("0.33333333333333"), hint: "frac" });
});

test("decimals become fractions only when they stand for one", () => {
  const cases: [DecNum, string | undefined][] = [
    [decimal("0.75"), "3/4"],
    [decimal("-2.5"), "-5/2"],
    [decimal("0.14285714285714"), "1/7"],
    [decimal("1e20"), "100000000000000000000/1"],
    [DEC_PI, undefined],
    [decimal("0.00000001"), undefined],
  ];
  for (const [x, fraction] of cases) expect(rationalize(x)?.join("/")).toBe(fraction);
});

test("the random generator is Mulberry32 and goes on from a saved state", () => {
  const random = createRandom(0);
  // The published generator's first output for seed 0.
  expect(random.next()).toBeCloseTo(0.26642920868471265, 9);
  const saved = random.state();
  // `random` moves on after its state was saved, so `other` must repeat that very number once it
  // takes the state over.
  const [next, other] = [random.next(), createRandom(7)];
  other.setState(saved);
  expect(other.next()).toBe(next);
  other.seed(5);
  // 5 × 2654435761 is 13272178805, still exact as a double, and leaves 387276917 as the state.
  expect(other.state()).toBe((5 * 2654435761) % 2 ** 32);
});
