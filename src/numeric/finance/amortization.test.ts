import { expect, test } from "vitest";
import { amortization, roundTo } from "./amortization.ts";

const loan = { N: 360, I: 6, PV: 100000, PMT: -599.5505251527524, FV: 0 };

test("a lender's books are rounded to the cent every month", () => {
  const rows = amortization(loan, 360, 2);
  expect(rows[0]).toEqual({ k: 1, interest: -500, principal: expect.closeTo(-99.55, 9), balance: 99900.45 });
  expect(rows[11]!.balance).toBe(98772);
  expect(rows[359]!.balance).toBe(0.45);
  expect(amortization(loan, 360).at(-1)!.balance).toBeCloseTo(0, 6);
});

test("a payment at the start bears no interest yet", () => {
  const [first, second] = amortization({ ...loan, mode: "BEGIN" }, 2, 2);
  expect(first).toEqual({ k: 1, interest: 0, principal: -599.55, balance: 99400.45 });
  expect(second!.interest).toBe(-497);
});

test("halves round up, also where doubles fall just short of them", () => {
  // A month at 3.25 % on 75,000 is 203.125.
  expect(amortization({ ...loan, I: 3.25, PV: 75000 }, 1, 2)[0]!.interest).toBe(-203.13);
  expect(roundTo(-2.5, 0)).toBe(-2);
  expect(roundTo(1.2345)).toBe(1.2345);
});
