/*
 * Runs tables of typed texts through counting and arithmetic, and a few fixed values through the
 * notation helpers. The decimal comma setting is passed explicitly in each call that takes one, so
 * the outcome doesn't depend on the locale of the machine. Counting is checked both by its totals
 * and by the mark of each character, arithmetic by its texts, its place and the term that limits
 * it.
 */
import { expect, test } from "vitest";
import { FormulaDecimal } from "../../../formula/index.ts";
import { countSigFigs } from "./measuredNumber.ts";
import { toEngineering, toScientific } from "./rounding.ts";
import { sigFigArithmetic } from "./sigFigArithmetic.ts";

/** A mark for each character: S counts, m may count. */
const marks = (text: string, comma = false) =>
  countSigFigs(text, comma)
    ?.digits.map(({ sig }) => (sig === "maybe" ? "m" : sig ? "S" : "."))
    .join("");

// The columns are the text, the sure count, the highest count, the last significant place and the
// marks. For "1200" two zeros are uncertain, so the count is 2 to 4 and the place is 2; a point at
// the end makes all four count. In "0.00" each zero is marked, yet only the two decimals are
// counted.
test.each([
  ["0.00450", 3, 3, -5, "....SSS"],
  ["1200", 2, 4, 2, "SSmm"],
  ["1200.", 4, 4, 0, "SSSS."],
  ["1,200", 2, 4, 2, "SSmm"],
  ["100.0", 4, 4, -1, "SSS.S"],
  ["1.20×10^3", 3, 3, 1, "S.SS"],
  ["1.20×10³", 3, 3, 1, "S.SS"],
  ["1.20 x 10^(3)", 3, 3, 1, "S.SS"],
  ["6.02e23", 3, 3, 21, "S.SS"],
  ["−0.50", 2, 2, -2, "..SS"],
  ["0", 1, 1, 0, "S"],
  ["0.00", 2, 2, -2, "S.SS"],
])("%s has %d significant figures", (text, count, maxCount, lsd, digits) => {
  expect(countSigFigs(text, false)).toMatchObject({ count, maxCount, ambiguous: maxCount > count, lsd });
  expect(marks(text)).toBe(digits);
});

// One text can mean two numbers: "1,200" has 4 figures as a decimal but is a grouped 1200 in the
// table above. "6.022 × 1023" shows an exponent that lost its raised position.
test.each([
  ["1,50", true, 3, "1.5"],
  ["1.234,5", true, 5, "1234.5"],
  ["1.200", true, 4, "1.2"],
  ["1,200", true, 4, "1.2"],
  ["0,0250", false, 3, "0.025"],
  ["12,5", false, 3, "12.5"],
  ["1,234.50", false, 6, "1234.5"],
  ["2,50,000", false, 2, "250000"],
  ["6,022·10^23", false, 4, "6.022e+23"],
  ["12,345×10^3", false, 5, "12345"],
  ["6.022 × 1023", false, 4, "6.022e+23"],
  ["1,234.50", true, 6, "1234.5"],
  ["–٠٫٠٢٥", false, 2, "-0.025"],
])("%s, typed where a decimal comma is %s", (text, comma, count, value) => {
  const info = countSigFigs(text, comma);
  expect(info?.count).toBe(count);
  expect(info?.value.toString()).toBe(value);
});

test("a decimal comma stays one", () => {
  expect(countSigFigs("1,50", true)?.digits[1]).toEqual({ character: ",", sig: false });
});

// The last one would write out a hundred million zeros.
test.each(["", "abc", "1.2.3", "1,23,4", "1,2.3", "1e", "--1", "5 2", "1e99999999"])(
  "'%s' is no measured number",
  (text) => {
    expect(countSigFigs(text, false)).toBeNull();
  },
);

// The last two columns are the limiting term as its text is kept, and the place of rounding.
// "2*10^3*4.0" expects "2×10^3" because the sign inside a term is made uniform. "1200 + 1.5" is
// rounded to hundreds, from 1201.5 to 1200.
test.each([
  ["12.11 + 18.0 + 1.013", "add", "31.1", "3.11 × 10¹", "18.0", -1],
  ["4.56 × 1.4", "mul", "6.4", "6.4", "1.4", -1],
  ["100.0 ÷ 3.0", "mul", "33", "3.3 × 10¹", "3.0", 0],
  ["2.5 × 3.42 + 1.234", "mixed", "9.8", "9.8", "2.5", -1],
  ["1200 + 1.5", "add", "1200", "1.2 × 10³", "1200", 2],
  ["9.99 × 1.0 + 0.01", "mixed", "10.0", "1.00 × 10¹", "1.0", -1],
  ["1.0 / 3.0 * 3.0 + 1.00", "mixed", "2.0", "2.0", "1.0", -1],
  ["12-3", "add", "9", "9", "12", 0],
  ["４.5 ‒ ١٫٢٤", "add", "3.3", "3.3", "4.5", -1],
  ["3 - -4", "add", "7", "7", "3", 0],
  ["1.23 - 1.23", "add", "0.00", "0", "1.23", -2],
  ["0.1 - 0.12", "add", "0.0", "0", "0.1", -1],
  ["2×10^3 × 4.0", "mul", "8000", "8 × 10³", "2×10^3", 3],
  ["2*10^3*4.0", "mul", "8000", "8 × 10³", "2×10^3", 3],
  ["60 * 2.00", "mul", "100", "1 × 10²", "60", 2],
  ["0.00450", "add", "0.00450", "4.50 × 10⁻³", "0.00450", -5],
])("%s", (text, rule, plain, sci, term, place) => {
  const result = sigFigArithmetic(text, false)!;
  expect(result).toMatchObject({ rule, plain, sci, place });
  expect(result.terms[result.limiting]!.text).toBe(term);
});

// "2 × 10^3 × 4.0" fails because of its spaces: the number ends at 2, and a × before a power of
// ten is not accepted as an operator. Without the spaces it is computed in the table above.
test.each(["", "3 +", "5 / 0", "2 × 10^3 × 4.0", "3 4", "* 3"])("'%s' can't be computed", (text) => {
  expect(sigFigArithmetic(text, false)).toBeNull();
});

// The zero of 18.0 is dropped, and the negative term is put in parentheses so that two minus signs
// don't meet.
test("the calculator gets all digits", () => {
  expect(sigFigArithmetic("12.11 + 18.0 - -6.02e5", false)?.expr).toBe("12.11+18-(-602000)");
});

// Rounding comes before the choice of exponent: −99960 becomes −100000 at 3 figures, which gives
// −100 × 10³. For 0.0006 the exponent is −6, which leaves three digits before the point even with
// one figure.
test("scientific and engineering notation", () => {
  const tiny = new FormulaDecimal("0.000602");
  expect(toScientific(tiny, 3)).toBe("6.02 × 10⁻⁴");
  expect(toEngineering(tiny, 3)).toBe("602 × 10⁻⁶");
  expect(toEngineering(new FormulaDecimal("0.0006"), 1)).toBe("600 × 10⁻⁶");
  expect(toEngineering(new FormulaDecimal("-99960"), 3)).toBe("−100 × 10³");
  expect(toScientific(new FormulaDecimal("9.996"), 3)).toBe("1.00 × 10¹");
});
