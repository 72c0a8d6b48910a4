/*
 * Feeds typed texts to the number reader and compares what comes out with a decimal point, with a
 * decimal comma and in several kinds of field. The first table passes the decimal mark itself; the
 * later ones stub the browser's language and let the reader choose. NaN stands for a refused text
 * throughout.
 */
import { expect, test, vi } from "vitest";
import { numberOf, parseLocaleNumber, readTypedNumber } from "./typedNumber.ts";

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
  // With a decimal point, 1,234 is refused, since its comma may part thousands. 0,123 is 0.123
  // either way, because thousands never begin with 0.
  expect(parseLocaleNumber(text, false)).toBe(withPoint);
  expect(parseLocaleNumber(text, true)).toBe(withComma);
});

// In German 10.000 may as well be ten thousand and ends in 0, so it is refused. 8.314 has no last
// zero, and 0.250 can't be thousands. French has no points between thousands, so 2.500 stays 2.5.
test.each([
  ["de", "10.000", NONE],
  ["de", "-2.500", NONE],
  ["de", "8.314", 8.314],
  ["de", "0.250", 0.25],
  ["de", "2,500", 2.5],
  ["fr", "2.500", 2.5],
  ["en", "2.500", 2.5],
])("in %s, %s reads as %f", (language, text, value) => {
  // The default decimal mark is worked out at each call, so the stub must stand before parsing.
  vi.stubGlobal("navigator", { language });
  expect(parseLocaleNumber(text)).toBe(value);
  vi.unstubAllGlobals();
});

/**
 * The expected numbers in the tables below stand in this order.
 */
const kinds = ["plain", "money", "measured", "cell"] as const;

/** The number in a field of each kind. */
function readings(text: string, language: string): number[] {
  vi.stubGlobal("navigator", { language });
  const numbers = kinds.map((kind) => numberOf(readTypedNumber(text, kind)));
  vi.unstubAllGlobals();
  return numbers;
}

// Money and measured numbers take the English 1,234 as 1234, while plain fields and cells refuse
// it. Money also refuses the German 2,500 for its last zero, which a measured number keeps as 2.5.
test.each([
  ["en", "1,234", NONE, 1234, 1234, NONE],
  ["de", "1,234", 1.234, 1.234, 1.234, 1.234],
  ["de", "1.234", 1.234, 1234, 1.234, 1.234],
  ["en", "2.500", 2.5, NONE, 2.5, 2.5],
  ["de", "2.500", NONE, 2500, 2.5, 2.5],
  ["fr", "2.500", 2.5, 2500, 2.5, 2.5],
  ["de", "2,500", 2.5, NONE, 2.5, 2.5],
  ["en", "1.235 €", NONE, 1.235, NONE, NONE],
  ["de", "1.235 €", NONE, 1235, NONE, NONE],
  ["en", "8.314,", NONE, NONE, NONE, NONE],
])(
  "in %s, %s is a number of %d, money of %d, measured as %d, and %d in a cell",
  (language, text, ...numbers) => {
    expect(readings(text, language)).toEqual(numbers);
  },
);

/** Where one number is given, it is that of all fields. */
test.each<[string, ...number[]]>([
  ["- 5", -5],
  ["5,", 5],
  ["12'500,5", 12500.5],
  ["12 000,5", 12000.5],
  ["1,234 567", 1.234567],
  ["1,234e5", 123400],
  ["1.5 × 10−3", 0.0015],
  ["-10⁻³", -0.001],
  ["1 000 000 000 000", 1e12],
  ["165 170 182 177", NONE],
  ["5 2", NONE],
  ["12 00", NONE],
  ["50 %", NONE],
  ["(12)", NONE],
  ["1,234.5", NONE, 1234.5, 1234.5, NONE],
  ["1.234.567", NONE, 1234567, 1234567, NONE],
  ["1,50,000", NONE, 150000, 150000, NONE],
  ["$-1,250.00", NONE, -1250, NONE, NONE],
  ["R$ 1.250,00", NONE, 1250, NONE, NONE],
])("%s is the same in every country", (text, ...numbers) => {
  // A row with one number has nothing at places 1 to 3, so the first fills them. NaN is not
  // nullish and stays where a row gives it.
  const expected = kinds.map((_, place) => numbers[place] ?? numbers[0]);
  for (const language of ["en", "de", "fr", "de-CH"]) expect(readings(text, language)).toEqual(expected);
});
