/*
 * Gives the browser made-up languages and a made-up time zone, then checks both answers to a comma
 * or point: the line that is offered as a question, and the hint on decimals.
 */
import { afterEach, expect, test, vi } from "vitest";
import { askedLine, noticeText } from "./notices.ts";

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

/** Everybody here reads the page in English. */
test.each([
  ["el-GR en", "Europe/Athens", true, true],
  ["en-US", "America/Chicago", false, false],
  ["en-US", "Europe/Warsaw", false, true],
  ["en-GB sv", "Europe/London", false, true],
  ["en-GB", "Europe/London", false, false],
])("%s, %s: decimal commas are expected %s, and known %s", (languages, timeZone, isExpected, isKnown) => {
  const [language, ...others] = languages.split(" ");
  vi.stubGlobal("navigator", { language, languages: [language, ...others] });
  const options = new Intl.DateTimeFormat().resolvedOptions();
  // The true options are read before the method is replaced, so all but the time zone stay real.
  vi.spyOn(Intl.DateTimeFormat.prototype, "resolvedOptions").mockReturnValue({ ...options, timeZone });
  const asked = (typed: string, shown: string) =>
    askedLine({ entered: { model: "ti84", typed, shown, angle: "deg" } });
  expect(asked("log(4,5*10^-6)", "-.1135756")).toBe(isExpected ? "log(4.5*10^-6)" : undefined);
  expect(asked("1.500*2", "3")).toBe(isExpected ? "1500*2" : undefined);
  // The logarithm of 8 to base 2 is 3, so this comma parts two values and nothing is asked in any
  // row.
  expect(asked("log(8,2)", "3")).toBe(undefined);
  expect(noticeText("comma", undefined)).toBe(isKnown ? "Decimals take a point, like 0.5." : undefined);
});
