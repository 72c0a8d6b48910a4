/*
 * Checks how `labText` fills placeholders and handles unknown keys, and the form of every English
 * text.
 */
import { expect, test } from "vitest";
import { english } from "./english/index.ts";
import { type LabKey, labText } from "./labText.ts";

test("placeholders take names and values as plain text", () => {
  // As a replacement pattern `$&` would insert the matched text, and a second pass would fill
  // `{q}` again.
  expect(labText("ui.noResults", { q: "$& {q}" })).toBe('Nothing matches "$& {q}".');
  expect(labText("ui.cardOpen")).toBe("Open {name}");
  expect(labText("lab.minOf", { v: 0.1, w: 3 })).toBe("0.1 min");
  expect(labText("no.such.key" as LabKey)).toBe("no.such.key");
});

test("every text is one line that translations can follow", () => {
  // Keeps key and text, so a failure names the culprit.
  const wrong = Object.entries<string>(english).filter(
    ([, text]) => text === "" || text !== text.trim() || /\s\s|[\n\t]/.test(text),
  );
  expect(wrong).toEqual([]);
});
