/*
 * Checks that an expected text counts as shown only where it doesn't cut through a number on the
 * display.
 */
import { expect, test } from "vitest";
import { expectedFault } from "./playing.ts";

// In "x: 13" the number spans places 3 to 5, and "3" starts at 4, inside it, so it is refused.
test.each([
  ["12+3*4 24", "24", true],
  ["12+3*4 24", "3*4 24", true],
  ["1,024.0000", "024.0000", false],
  ["x: 13", "3", false],
  ["3.5", "3", false],
  ["X=⁻2 Y=0", "2 Y=0", false],
  // Only the second "2" stands by itself.
  ["12/6 2", "2", true],
  ["{1,2} 'X-2'", "2", true],
  ["6.02E23", "6.02", false],
  ["gcd(12,18) 6", "gcd(12,18)", true],
])("the display %j shows %j as a whole: %j", (shown, text, isWhole) => {
  expect(expectedFault(shown, text) === undefined).toBe(isWhole);
});
