import { expect, test, vi } from "vitest";
import { usesDecimalComma } from "./decimalComma.ts";
import { partsThousandsWithPoints } from "./thousandsPoints.ts";
import { normalizeNumberInput, parseLocaleNumber } from "./typedNumber.ts";

const NONE = Number.NaN;

test.each([
  ["٣٫٥", 3.5, 3.5],
  ["۱۲", 12, 12],
  ["−2,5", -2.5, -2.5],
  ["–3", -3, -3],
  ["⁻4.8E⁻15", -4.8e-15, -4.8e-15],
  ["२.५", 2.5, 2.5],
  ["１２", 12, 12],
  ["12 000.5", 12000.5, 12000.5],
  ["12 00", NONE, NONE],
  ["1,234", NONE, 1.234],
  ["0,123", 0.123, 0.123],
  ["1,2345", 1.2345, 1.2345],
  ["1,234e5", 123400, 123400],
  ["1.234,5", NONE, NONE],
  ["1,234,567", NONE, NONE],
  [",5", 0.5, 0.5],
  ["  7 ", 7, 7],
  [",", NONE, NONE],
  ["", NONE, NONE],
  ["0x10", NONE, NONE],
  ["Infinity", NONE, NONE],
])("«%s» reads as %f with a decimal point and as %f with a decimal comma", (text, withPoint, withComma) => {
  expect(parseLocaleNumber(text, false)).toBe(withPoint);
  expect(parseLocaleNumber(text, true)).toBe(withComma);
});

test.each([
  ["de", "10.000", NONE],
  ["de", "-2.500", NONE],
  ["de", "8.314", 8.314],
  ["de", "0.250", 0.25],
  ["de", "2,500", 2.5],
  ["fr", "2.500", 2.5],
  ["en", "2.500", 2.5],
])("in %s, %s reads as %f", (language, text, value) => {
  vi.stubGlobal("navigator", { language });
  expect(parseLocaleNumber(text)).toBe(value);
  vi.unstubAllGlobals();
});

test("the locale decides about the comma", () => {
  expect(["de", "en-US", "not a locale"].map((locale) => usesDecimalComma(locale))).toEqual([
    true,
    false,
    false,
  ]);
  expect(normalizeNumberInput("1.234,5", true)).toBe("1.234,5");
});

test("a million has points in some of the countries with decimal commas", () => {
  const locales = ["de", "de-AT", "es", "pt-BR", "fr", "pl", "en-US", "de-CH", "not a locale"];
  expect(locales.filter((locale) => partsThousandsWithPoints(locale))).toEqual([
    "de",
    "de-AT",
    "es",
    "pt-BR",
  ]);
});
