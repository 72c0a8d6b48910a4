/*
 * Feeds a stored text, a query string, a native report and a user's choice into computePosture and
 * compares the result. Stored text and query pass through readPostureOverrides first, so parsing
 * and precedence are tested together. The window's size is given as plain numbers.
 */
import { expect, test } from "vitest";
import { computePosture, type NativeReport, readPostureOverrides } from "./posture.ts";

/**
 * What a case leaves out becomes null or an empty query. The longer side, 1024, puts the fallback
 * fold at 512.
 */
function posture(given: { stored?: string; query?: string; native?: NativeReport; choice?: boolean }) {
  return computePosture({
    native: given.native ?? null,
    overrides: readPostureOverrides(given.stored ?? null, given.query ?? ""),
    faceoffChoice: given.choice ?? null,
    width: 1024,
    height: 768,
  });
}

test.each([
  ["nothing known", {}, { posture: "flat", foldY: 512, hingeAngle: 180, known: false }],
  ["a stored word", { stored: "book" }, { posture: "book", hingeAngle: 120, known: true }],
  [
    "a stored record",
    { stored: '{"posture":"tabletop","hinge":200}' },
    { posture: "tabletop", hingeAngle: 180 },
  ],
  [
    "the address wins",
    { stored: "book", query: "?posture=closed&hinge=&faceup=0" },
    { posture: "closed", hingeAngle: 0, faceUp: false },
  ],
  [
    "face-off needs the flat posture",
    { query: "?mode=faceoff&posture=book" },
    { faceoff: false, known: true },
  ],
  ["face-off lies face up", { query: "?mode=faceoff" }, { faceoff: true, faceUp: true }],
  ["the user's choice wins", { query: "?mode=faceoff", choice: false }, { faceoff: false }],
  [
    "a fold at 0 is no fold",
    { native: { foldY: 0, posture: "x", hingeAngle: "9" } },
    { posture: "flat", foldY: 512, hingeAngle: 180, known: true },
  ],
])("%s", (_name, given, expected) => {
  // Only the fields that a case lists are compared.
  expect(posture(given)).toMatchObject(expected);
});

// Half of the longer side is 422, more than 0.8 × 390 = 312, so the fold moves to half the height.
test("two people face to face each get a half of a phone on its side", () => {
  const overrides = readPostureOverrides(null, "?mode=faceoff");
  const onItsSide = { native: null, overrides, faceoffChoice: null, width: 844, height: 390 };
  expect(computePosture(onItsSide).foldY).toBe(195);
});
