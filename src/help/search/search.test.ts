/*
 * Checks the search helpers from the bottom up: how text is normalised, how one word scores
 * against a title, how whole entries are ranked, and how guides are ordered by course. The entries
 * and guides are made up here, so changes to the real content leave the expected values alone.
 */
import { expect, test } from "vitest";
import { orderGuides } from "./guides.ts";
import { type HelpSearchEntry, searchHelp } from "./searchHelp.ts";
import { normalizeSearchText, scoreTokens } from "./searchText.ts";

test("texts are compared without case, accents and signs", () => {
  expect(normalizeSearchText("  Écart-TYPE (σ), x² ")).toBe("ecart type σ x2");
  expect(normalizeSearchText("10⁻³ …!")).toBe("10 3");
});

test.each([
  // An equal word, the beginning of one, a part of one, a mistyped one; as title, as tag, in the summary.
  ["mean", "mean", 12],
  ["me", "mean", 9],
  ["ea", "mean", 0],
  ["ean", "mean", 6],
  ["color", "colour", 3],
  ["maen", "mean", 0],
  ["regrassion", "regressions", 3],
])("%s finds a title with %s by %i", (query, title, score) => {
  // The word stands in the title, so the match value counts three times: "regrassion" is one
  // letter off the first ten letters of "regressions", which gives 1 × 3.
  expect(scoreTokens([query], [title], [], [])).toBe(score);
});

test("every word must be found, the best first, equal ones in their order", () => {
  const entry = (key: string, title: string, words: string, summary = ""): HelpSearchEntry => ({
    key,
    title,
    words,
    summary,
  });
  const entries = [
    entry("a", "Averages", "mean spread", "standard deviation"),
    entry("b", "Standard deviation", "spread"),
    entry("c", "Standard form", ""),
    entry("d", "Deviation, standard", ""),
  ];
  // "b" and "d" score 12 + 12 = 24 and keep their order; "a" gets 4 + 4 = 8 from its summary; "c"
  // drops out for want of "deviation".
  expect(searchHelp("standard deviation", entries).map(({ key }) => key)).toEqual(["b", "d", "a"]);
  expect(searchHelp("standard deviation", entries, 1)).toHaveLength(1);
  expect(searchHelp("?!", entries)).toEqual([]);
});

test("guides stand by course, each course in its own order", () => {
  const guide = (id: string, course: "algebra" | "calculus" | "app") => ({
    id,
    course,
    title: id,
    summary: "",
    tags: [],
    related: [],
  });
  const modules = [
    [guide("z", "algebra"), guide("a", "algebra")],
    [guide("history", "app")],
    [guide("limits", "calculus")],
  ];
  expect(orderGuides(modules).map(({ id }) => id)).toEqual(["z", "a", "limits", "history"]);
});
