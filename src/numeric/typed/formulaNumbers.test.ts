/*
 * Checks that blanks inside a number are removed while those between two numbers stay, and that
 * huge inputs are handled quickly.
 */
import { expect, test } from "vitest";
import { withJoinedDigits } from "./formulaNumbers.ts";
import { withTypedFractions } from "./fractions.ts";
import { readWrittenNumber } from "./writtenNumber.ts";

// Digits behind a name or an exponent are no free number: joined, x^2 345 would become x^2345.
test.each([
  ["12 000", "12000"],
  ["12 000.5x+1 234 567", "12000.5x+1234567"],
  ["6.022 140 76", "6.02214076"],
  ["1 000 2 000", "1000 2000"],
  ["2 100 5", "2100 5"],
  ["0.5 345", "0.5 345"],
  ["x^2 345", "x^2 345"],
  ["x^-2 345", "x^-2 345"],
  ["x2 345", "x2 345"],
  ["2  345", "2  345"],
])("%s becomes %s", (text, joined) => {
  expect(withJoinedDigits(text)).toBe(joined);
});

test("a long text that somebody pastes holds nothing up", () => {
  // Each part fills 300,000 characters, where a pattern that looks back from every place would
  // take minutes.
  for (const part of ["1", "a1", "100 ", " "]) {
    const text = part.repeat(300_000 / part.length);
    expect(readWrittenNumber(`$${text}x`)).toBeUndefined();
    expect(withTypedFractions(text)).toBe(text);
    expect(withJoinedDigits(text).length).toBeLessThanOrEqual(text.length);
  }
});
