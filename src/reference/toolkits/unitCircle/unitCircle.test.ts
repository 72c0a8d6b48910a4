/*
 * Checks the angle arithmetic and the exact TeX values without rendering the component. The TeX is
 * first turned into its spoken form, which `numberOf` reads back as a number, so that the table
 * can be compared with `Math.sin`, `Math.cos` and `Math.tan`.
 */
import katex from "katex";
import { expect, test } from "vitest";
import { spokenTex } from "../../widgets/SpokenTex.tsx";
import {
  angleAfterKey,
  draggedAngle,
  normalizeDegrees,
  quadrantOf,
  referenceAngle,
  SPECIAL_ANGLES,
} from "./angles.ts";
import { degreesAsPi, exactTrig } from "./exactValues.ts";

/** "-√3/2" as a number. */
function numberOf(latex: string): number {
  // A text of another shape matches nothing, and the destructuring then throws, which fails the
  // test.
  const [, sign, top, bottom] = /^(-?)([√\d]+)(?:\/(\d))?$/.exec(spokenTex(latex))!;
  const magnitude = top!.startsWith("√") ? Math.sqrt(Number(top!.slice(1))) : Number(top);
  return ((sign ? -1 : 1) * magnitude) / Number(bottom ?? 1);
}

test.each(SPECIAL_ANGLES)("the exact values at %d° are the sine, cosine and tangent", (angle) => {
  // The extra turn also proves that angles from 360° up are normalized before the lookup.
  const exact = exactTrig(angle + 360)!;
  const radians = (angle * Math.PI) / 180;
  expect(numberOf(exact.sin)).toBeCloseTo(Math.sin(radians), 12);
  expect(numberOf(exact.cos)).toBeCloseTo(Math.cos(radians), 12);
  // Only 90° and 270° leave 90 here; their tangent doesn't exist.
  if (angle % 180 === 90) expect(spokenTex(exact.tan)).toBe("undefined");
  else expect(numberOf(exact.tan)).toBeCloseTo(Math.tan(radians), 12);
  expect(() => katex.renderToString(exact.tan, { throwOnError: true })).not.toThrow();
});

test("angles as multiples of π", () => {
  const texts = [0, 60, 180, 270, 22.5, 0.25, 12.3].map((angle) => spokenTex(degreesAsPi(angle)));
  expect(texts).toEqual(["0", "π/3", "π", "3π/2", "π/8", "π/720", "0.0683333π"]);
});

test("the handle snaps, and its keys go round", () => {
  // 33 lies within 4 of 30. 37.6 is too far from both 30 and 45 and is rounded, and 358 is caught
  // by 360, which becomes 0.
  expect([33, 37.6, 358].map((angle) => draggedAngle(angle, true))).toEqual([30, 38, 0]);
  expect([37.64, 359.97].map((angle) => draggedAngle(angle, false))).toEqual([37.6, 0]);
  expect(angleAfterKey(330, "PageUp", false)).toBe(0);
  expect(angleAfterKey(0, "PageDown", false)).toBe(330);
  expect(angleAfterKey(31, "PageUp", false)).toBe(45);
  expect(angleAfterKey(10, "ArrowDown", true)).toBe(355);
  expect(angleAfterKey(10, "Tab", false)).toBeNull();
});

test("quadrants and reference angles", () => {
  expect([400, -90, 1e-12 - 360].map(normalizeDegrees)).toEqual([40, 270, expect.closeTo(0)]);
  expect([0, 30, 90, 135, 200, 359].map(quadrantOf)).toEqual([0, 1, 0, 2, 3, 4]);
  expect([30, 135, 200, 359].map(referenceAngle)).toEqual([30, 45, 20, 1]);
});
