/*
 * Checks the vector functions on small cases that can be worked out by hand, and the result rows
 * for a zero vector.
 */
import { expect, test } from "vitest";
import { vectorResults } from "./results.ts";
import { type Vector, vecAngle, vecComponent, vecCross, vecDot, vecProject } from "./vectorMath.ts";

test("products, angle and projection", () => {
  const [a, b]: Vector[] = [
    [3, 1, 0],
    [1, 2, 0],
  ];
  expect(vecAngle(a!, b!)).toBeCloseTo(Math.PI / 4, 14);
  expect(vecCross(a!, b!)).toEqual([0, 0, 5]);
  // a·b = 3 + 2 = 5 and b·b = 1 + 4 = 5, so the factor is 1 and the projection is b itself.
  expect(vecProject(a!, b!)).toEqual([1, 2, 0]);
  expect(vecComponent(a!, b!)).toBeCloseTo(Math.sqrt(5), 14);
});

test("parallel vectors lie at exactly 0 and 180 degrees", () => {
  expect(vecAngle([1, 1, 0], [2, 2, 0])).toBe(0);
  expect(vecAngle([1, 1, 0], [-3, -3, 0])).toBe(Math.PI);
});

test("decimals leave no rounding errors", () => {
  // In plain doubles 0.1·3 − 0.3 leaves about 5.6e-17.
  expect(vecDot([0.1, 0.3, 0], [3, -1, 0])).toBe(0);
  expect(vecAngle([0.1, 0.3, 0], [0.3, 0.9, 0])).toBe(0);
});

test("without a direction there is no angle or projection to calculate with", () => {
  const rows = vectorResults([3, 1, 2], [0, 0, 0], "3");
  // Zero is still a result to calculate with, so the dot and cross products stay.
  expect(rows.filter(({ expr }) => expr).map(({ id }) => id)).toEqual(["dot", "cross", "ma", "mb"]);
  expect(rows.find(({ id }) => id === "ang")?.value).toBe("—° = — rad");
});
