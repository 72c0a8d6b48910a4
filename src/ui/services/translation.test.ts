/*
 * Checks how a language is chosen from the browser's tags or a code, and what locale and texts
 * follow from it. The language is state of the module that all tests share, so each one sets what
 * it needs and the hook puts English back.
 */
import { afterEach, expect, test, vi } from "vitest";
import { english } from "../../locales/en.ts";
import {
  detectLanguage,
  getLanguage,
  type MessageKey,
  preferredLocale,
  setLanguage,
  translate,
} from "./texts.ts";

afterEach(() => {
  setLanguage("en");
  vi.unstubAllGlobals();
});

test.each([
  [["zh-TW"], "zh-Hant"],
  [["zh-Hant-TW", "en"], "zh-Hant"],
  [["zh-CN"], "zh"],
  [["pt-BR"], "pt"],
  [["sv", "de-AT"], "de"],
  [["sv"], "en"],
])("a browser that prefers %s starts in %s", (languages, code) => {
  // The list is read at each call, so a stub set after the import still counts.
  vi.stubGlobal("navigator", { languages });
  expect(detectLanguage()).toBe(code);
});

test("a code that is no language of the interface gives English", () => {
  setLanguage("fr");
  expect(getLanguage()).toBe("fr");
  for (const code of ["fr-CA", "EN", ""]) {
    setLanguage(code);
    expect(getLanguage()).toBe("en");
  }
});

test("numbers and dates follow the browser's region as far as it speaks the interface's language", () => {
  setLanguage("de");
  // The empty tag is passed over, en-GB is English, and de-AT wins by standing before de-DE.
  expect(preferredLocale(["", "en-GB", "de-AT", "de-DE"])).toBe("de-AT");
  expect(preferredLocale(["en-GB"])).toBe("de");
  setLanguage("ar");
  // The tag becomes "ar-EG-u-nu-latn"; plain "ar-EG" would give Arabic digits.
  expect((1250).toLocaleString(preferredLocale(["ar-EG"]))).toBe("1,250");
});

test("placeholders are filled where there is a value", () => {
  // Any text with a placeholder will do, so rewording one breaks nothing here.
  const key = (Object.keys(english) as MessageKey[]).find((name) => /\{\w+\}/.test(english[name]));
  const placeholder = /\{(\w+)\}/.exec(english[key!])!;
  expect(translate(key!)).toBe(english[key!]);
  expect(translate(key!, { somethingElse: 1 })).toBe(english[key!]);
  expect(translate(key!, { [placeholder[1]!]: 3 })).toContain("3");
  expect(translate("no.such.key" as MessageKey)).toBe("no.such.key");
});
