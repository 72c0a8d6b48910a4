/*
 * Checks the joined English table as data, mostly by collecting the keys whose texts break a rule.
 * A failure therefore names the offending keys instead of just reporting false. Where a rule has
 * exceptions, the expected list holds them, so a new exception must be added there.
 */
import { expect, test } from "vitest";
import { english } from "./en.ts";

const entries: [key: string, text: string][] = Object.entries(english);

const keysWhere = (isWrong: (text: string, key: string) => boolean) =>
  entries.filter(([key, text]) => isWrong(text, key)).map(([key]) => key);

// Spreading would let a later part silently replace an earlier one's text. A key in two files is
// listed twice here but once in the joined table, so the lists differ. Files that en.ts doesn't
// import directly, such as classroom.ts, must arrive through startTexts.
test("every file is in the joined table, and no key stands in two of them", () => {
  const files = import.meta.glob<Readonly<Record<string, object>>>("./english/*.ts", { eager: true });
  const keys = Object.values(files).flatMap((file) => Object.values(file).flatMap(Object.keys));
  expect(Object.keys(english).sort()).toEqual(keys.sort());
});

test("every text fits one line of the interface", () => {
  expect(keysWhere((text) => text === "" || text !== text.trim() || text.length > 250)).toEqual([]);
  // trim only sees the ends of a text; this finds line breaks, tabs and special spaces inside it
  // too.
  expect(keysWhere((text) => /[\n\r\t\u00a0\u2009\u200b\u202f]/.test(text))).toEqual([]);
  // An accented letter must be one composed character where Unicode has one, not a letter plus a
  // combining mark.
  expect(keysWhere((text) => text !== text.normalize("NFC"))).toEqual([]);
  expect(keysWhere((text) => text.includes("  "))).toEqual(["nb.ph.math"]);
});

test("no text equals its key, which callers read as a missing text", () => {
  expect(keysWhere((text, key) => text === key)).toEqual([]);
});

test("braces stand only around placeholder names and in examples of the graph language", () => {
  // Placeholders are cut out first: "{model} is hidden" has no brace left and passes, while
  // "{x<1}" keeps its braces and is reported.
  const hasOtherBraces = (text: string) => /[{}]/.test(text.replace(/\{[a-z]\w*\}/gi, ""));
  expect(keysWhere(hasOtherBraces).sort()).toEqual([
    "grapher.err.brace",
    "grapher.err.condition",
    "grapher.err.emptyBrace",
    "grapher.err.subscript",
    "grapher.help.typing",
  ]);
});

test("an ellipsis is one character, except in the graph language's ranges", () => {
  expect(keysWhere((text) => text.includes("...")).sort()).toEqual(["grapher.err.for", "grapher.err.range"]);
});

test("texts that the interface continues leave room for what follows", () => {
  const continued =
    /^(app\.name|help\.(playing|pressKey|wrongKey)|steps\.(stepN|answer|or|category\..*)|grapher\.(poi|hh\.skip)\..*|nb\.(run|runAll|title|untitled)|manual\.(prev|next|contents|chapter)|graphEx\.allExamples)$/;
  expect(keysWhere((text, key) => continued.test(key) && /[.:!?…]$/.test(text))).toEqual([]);
  expect(keysWhere((text, key) => key.startsWith("grapher.hh.skip.") && !/^[a-z]/.test(text))).toEqual([]);
  // The opposite case: this text must bring its own colon.
  expect(english["io.programError"]).toMatch(/:$/);
});

test("descriptions of a graph are whole sentences, since several are joined", () => {
  const isSentence = (text: string) => text.endsWith(".");
  expect(keysWhere((text, key) => key.startsWith("grapher.desc.") && !isSentence(text))).toEqual([]);
  expect(english["grapher.a11y.traceOn"]).toMatch(/\.$/);
});

test("the error about the last value of a piecewise line names it as the line shows it", () => {
  // The curly quotes are part of the match, so rewording either text alone fails.
  expect(english["grapher.err.otherwiseLast"]).toContain(`“${english["grapher.math.otherwise"]}”`);
});
