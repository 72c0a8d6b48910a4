/*
 * Builds each starter example and challenge, and checks that its analysis has no errors and that a
 * fresh copy counts as unchanged.
 */
import { expect, test } from "vitest";
import { analyzeDocument } from "../analysis/index.ts";
import { isUnchangedBuiltIn, matchChallenges, starterExamples } from "./builtInGraphs.ts";

test.each([...starterExamples, ...matchChallenges])("the built-in graph $id is drawn whole", ({ build }) => {
  const document = build();
  const { byId, targets } = analyzeDocument(document);
  expect([...byId.values(), ...targets].filter(({ kind }) => kind === "error")).toEqual([]);
  expect(isUnchangedBuiltIn(document)).toBe(true);
  // Changing nothing but the angle unit has to count as a change, so the settings must stay part
  // of the comparison.
  expect(isUnchangedBuiltIn({ ...document, settings: { ...document.settings, deg: true } })).toBe(false);
});
