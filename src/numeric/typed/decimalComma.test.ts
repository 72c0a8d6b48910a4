/*
 * Checks what is derived from a locale: its decimal mark, and whether points part its thousands.
 * An invalid locale yields false for both.
 */
import { expect, test } from "vitest";
import { usesDecimalComma } from "./decimalComma.ts";
import { partsThousandsWithPoints } from "./thousandsPoints.ts";

test("the locale decides about the comma", () => {
  expect(["de", "en-US", "not a locale"].map((locale) => usesDecimalComma(locale))).toEqual([
    true,
    false,
    false,
  ]);
});

test("a million has points in some of the countries with decimal commas", () => {
  // French and Polish part thousands with blanks, and de-CH with apostrophes.
  const locales = ["de", "de-AT", "es", "pt-BR", "fr", "pl", "en-US", "de-CH", "not a locale"];
  expect(locales.filter((locale) => partsThousandsWithPoints(locale))).toEqual([
    "de",
    "de-AT",
    "es",
    "pt-BR",
  ]);
});
