/*
 * Checks how the widgets write and read numbers, place ticks, draw curves and mark choices. Pure
 * functions are called directly, and components are rendered to static markup whose text is
 * searched, so no DOM is needed. Tests that depend on the browser's language stub `navigator`
 * before the call and restore it at their end.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, test, vi } from "vitest";
import { plotFrame } from "./curve.ts";
import {
  autoYRange,
  curvePath,
  type FormulaResult,
  FormulaResults,
  formatLabFixed,
  formatLabNumber,
  niceTicks,
  parseLabAmount,
  parsePureNumber,
  SegmentedControl,
} from "./index.ts";
import { withoutUnit } from "./numberText.ts";

// The rows 0.0001 and 0.00009 stand on both sides of the limit below which powers of ten begin.
// 123456789 loses its last digits because six significant ones are kept.
test.each([
  [0, "0"],
  [-0.5, "−0.5"],
  [0.0001, "0.0001"],
  [0.00009, "9 × 10⁻⁵"],
  [123456789, "123457000"],
  [-2.5e-7, "−2.5 × 10⁻⁷"],
  [1234567890123, "1.23457 × 10¹²"],
  [Number.NaN, "—"],
  [Number.NEGATIVE_INFINITY, "−∞"],
])("%d reads %s", (value, text) => {
  expect(formatLabNumber(value)).toBe(text);
});

test("amounts follow the browser's language, but for its digits, and a rounded zero has no sign", () => {
  vi.stubGlobal("navigator", { language: "de" });
  expect(formatLabFixed(1234.5)).toBe("1.234,50");
  // Two decimals turn -0.001 into "-0.00", which counts as zero and is written without its sign.
  expect(formatLabFixed(-0.001)).toBe("0,00");
  vi.stubGlobal("navigator", { language: "ar-EG" });
  expect(formatLabFixed(1234.5)).toBe("1,234.50");
  // Not a valid language tag, so `Intl.NumberFormat` throws and the plain `toFixed` text is used,
  // without grouping.
  vi.stubGlobal("navigator", { language: "no locale" });
  expect(formatLabFixed(1234.5)).toBe("1234.50");
  vi.unstubAllGlobals();
});

// The language settles what a text alone leaves open: "1.235 €" is 1.235 in English and 1235 in
// French. The last rows expect NaN rather than a guess.
test.each([
  ["de", "250.000", 250000],
  ["de", "1.234.567,5", 1234567.5],
  ["pt-BR", "R$ 25.000,00", 25000],
  ["en", "$250,000.50", 250000.5],
  ["en-IN", "Rs. 2,50,000", 250000],
  ["ja", "10,000円", 10000],
  ["tr", "10.000,50 TL", 10000.5],
  ["vi", "25.000đ", 25000],
  ["vi", "25.000 VND", 25000],
  ["de-AT", "250.000", 250000],
  ["de", "0.125", 0.125],
  ["de", "2.50", 2.5],
  ["en", "250,000", 250000],
  ["en", "0,125", 0.125],
  ["en", "1,23", 1.23],
  ["en-IN", "2,50,000.5", 250000.5],
  ["fr", "250 000", 250000],
  ["ar-EG", "٢٥٠٬٠٠٠٫٥", 250000.5],
  ["en", "1.235 €", 1.235],
  ["fr", "1.235 €", 1235],
  ["de", "$1,250.00", 1250],
  ["en", "€ 250.000", Number.NaN],
  ["de", "10,000", Number.NaN],
  ["en", "250,0000,000", Number.NaN],
])("in %s, %s is an amount of %d", (language, text, value) => {
  vi.stubGlobal("navigator", { language });
  expect(parseLabAmount(text)).toBe(value);
  vi.unstubAllGlobals();
});

// Covers Arabic and full-width digits, an invisible direction mark behind the sign, and a sign in
// front. Without a percent sign the text comes back as typed.
test.each([
  ["12%", "12"],
  ["١٢٪\u061c", "12"],
  ["１．５％ ", "1.5"],
  ["%12", "12"],
  ["12,", "12,"],
])("beside a percent sign, %s becomes %s", (typed, text) => {
  expect(withoutUnit(typed, "%")).toBe(text);
});

// Here the percent sign divides by 100, unlike beside a field, where it is just taken off; a
// currency makes the text no rate.
test.each([
  ["8.5%", 0.085],
  ["%8,5", 0.085],
  ["٨٫٥٪", 0.085],
  ["0.085", 0.085],
  ["8.5 €", Number.NaN],
])("a rate of %s is %d", (text, value) => {
  expect(parsePureNumber(text)).toBe(value);
});

// From 0 to 7 in 4 steps, 1.75 is rounded up to 2, and 8 would lie outside, so the ticks end at 6.
test.each([
  [0, 10, 5, [0, 2, 4, 6, 8, 10]],
  [-1, 1, 4, [-1, -0.5, 0, 0.5, 1]],
  [3, 3, 5, [3]],
  [0, 7, 4, [0, 2, 4, 6]],
])("ticks from %d to %d", (lo, hi, count, ticks) => {
  expect(niceTicks(lo, hi, count)).toEqual(ticks);
});

test("a curve breaks at its pole, and the window isn't ruled by it", () => {
  const f = (x: number) => 1 / x;
  const [y0, y1] = autoYRange([f], -4, 4);
  // Near 0 the samples reach 20, but the top 2% are cut off, which leaves 5 and, with padding,
  // about 5.8.
  expect(y1).toBeLessThan(40);
  // One "M" for each branch, as the pen is lifted at the pole.
  expect(curvePath(f, plotFrame({ x0: -4, x1: 4, y0, y1 })).match(/M/g)).toHaveLength(2);
  // A flat function gets 1 on both sides, then 8% of that height of 2 as padding: 1.16.
  expect(autoYRange([() => 0], 0, 1)).toEqual([-1.16, 1.16]);
  expect(autoYRange([() => Number.NaN], 0, 1)).toEqual([-1, 1]);
});

test("a half circle is drawn down to its diameter", () => {
  const frame = plotFrame({ x0: -1.5, x1: 1.5, y0: 0, y1: 1 });
  // Ten samples stand 0.3 apart, so -1.2 has no value and -0.9 has one. The path reaches -1
  // because the end of the domain is searched between them.
  const path = curvePath((x) => Math.sqrt(1 - x * x), frame, 10);
  const [left, right] = [-1, 1].map((x) => `${frame.X(x).toFixed(1)} ${frame.Y(0).toFixed(1)}`);
  expect(path.startsWith(`M${left}L`) && path.endsWith(`L${right}`)).toBe(true);
});

const results = (items: readonly FormulaResult[]) => renderToStaticMarkup(<FormulaResults items={items} />);

test("the first result that the calculator can compute shows its keys", () => {
  const html = results([
    { id: "name", label: "Name", value: "circle" },
    { id: "area", label: "Area", value: "6", expr: "2*3" },
  ]);
  // "Name" has no expression, so the keys on show belong to the second result.
  expect(html).toContain("Keys: Area");
  expect(html).toContain("<kbd>×</kbd>");
  expect(results([{ id: "name", label: "Name", value: "circle" }])).not.toContain("<button");
  // An expression of the graphing model alone has no keys elsewhere.
  expect(results([{ id: "p", label: "P", value: "1", expr: "normalcdf(0,1)" }])).toContain("no built-in key");
});

test("an option is chosen by value and type", () => {
  const html = renderToStaticMarkup(
    <SegmentedControl<string | number>
      label="Number"
      value="1"
      options={[
        { v: 1, label: "one" },
        { v: "2", label: "two" },
      ]}
      onChange={() => {}}
    />,
  );
  // The value is the text "1" and the option the number 1, so neither option is marked.
  expect(html).not.toContain('aria-checked="true"');
});
