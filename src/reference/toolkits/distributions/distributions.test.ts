/*
 * Checks probabilities, cut-offs, histogram bins and the reading of pasted lists against known
 * values, and then the displayed keys and expressions against a simulated calculator. The tables
 * pass their rows straight to the functions under test, with a shared set of parameters that a row
 * may override. The last test closes the circle: what the toolkit tells the user to type must give
 * the number that the toolkit itself computed.
 */
import { expect, test, vi } from "vitest";
import { play, screenTexts } from "../../../machines/journeys.ts";
import { loadModel } from "../../../machines/loader.ts";
import { histogramBins, parseDataList } from "./dataList.ts";
import type { DistKind, DistParams } from "./distribution.ts";
import { distInverse, type Tail } from "./inverse.ts";
import { distProbability, type Region } from "./probability.ts";

/**
 * One object serves all kinds, because each kind reads only its own fields. Rows name just what
 * differs from it, and changing a value here changes the expected results of rows with an empty
 * override.
 */
const standard: DistParams = { mu: 0, sigma: 1, df: 10, n: 10, p: 0.5, lambda: 3 };

// Columns are kind, overrides, region, lower and upper bound, value and expression. NaN stands at
// the open end of a tail, so a row would fail if that bound were read. From 3.2 to 6.8 the whole
// numbers 4 to 6 count: (210 + 252 + 210) / 1024 = 0.65625.
test.each<[DistKind, Partial<DistParams>, Region, number, number, number, string]>([
  ["normal", {}, "between", -1, 1, 0.6826894921370859, "normalcdf(-1,1,0,1)"],
  ["normal", {}, "left", Number.NaN, 1, 0.8413447460685429, "normalcdf(-1E99,1,0,1)"],
  ["normal", {}, "between", 2, -1, 0, "0"],
  ["normal", { sigma: 2.5e-7 }, "right", 0, Number.NaN, 0.5, "normalcdf(0,1E99,0,2.5E-7)"],
  ["t", { df: 1 }, "right", 1, Number.NaN, 0.25, "tcdf(1,1E99,1)"],
  ["chi2", { df: 2 }, "left", Number.NaN, 2 * Math.LN2, 0.5, "chi2cdf(0,1.386294361,2)"],
  ["binom", {}, "between", 3.2, 6.8, 0.65625, "binomcdf(10,0.5,6)-binomcdf(10,0.5,3)"],
  ["binom", {}, "between", 5.5, 5.9, 0, "0"],
  ["binom", {}, "right", 10, Number.NaN, 2 ** -10, "binompdf(10,0.5,10)"],
  // (C(100,99) + 1) / 2^100: 1 − P(X < 99) has no digit of it.
  ["binom", { n: 100 }, "right", 99, Number.NaN, 101 / 2 ** 100, "1-binomcdf(100,0.5,98)"],
  ["binom", { n: 100 }, "between", 99, 200, 101 / 2 ** 100, "binomcdf(100,0.5,100)-binomcdf(100,0.5,98)"],
  ["poisson", {}, "right", 0, Number.NaN, 1, "1"],
  ["poisson", { lambda: 1 }, "left", Number.NaN, 1, 2 / Math.E, "poissoncdf(1,1)"],
])("%s %o %s from %d to %d", (kind, params, region, lower, upper, value, expr) => {
  const result = distProbability(kind, { ...standard, ...params }, region, lower, upper);
  expect(result.expr).toBe(expr);
  // Compares the ratio with 1, since an absolute comparison would accept 0 for 101 / 2^100. Where
  // 0 is expected, the division is by 1 and the result itself must be 0.
  expect(result.value / (value || 1)).toBeCloseTo(value && 1, 11);
});

// Columns are kind, overrides, area, tail and cut-off. With two degrees of freedom the upper tail
// of chi2 is e^(−x/2), so an area of 0.5 ends at 2·ln 2 and one of 1e-30 at 60·ln 10.
test.each<[DistKind, Partial<DistParams>, number, Tail, number]>([
  ["normal", {}, 0.95, "right", -1.6448536269514722],
  ["t", { df: 1 }, 0.75, "left", 1],
  ["chi2", { df: 2 }, 0.5, "right", 2 * Math.LN2],
  ["chi2", { df: 2 }, 1e-30, "right", 60 * Math.LN10],
  ["binom", {}, 0.95, "left", 8],
  // P(X = 0) is 0.8 × 10⁻³⁰.
  ["binom", { n: 100 }, 1e-30, "left", 1],
  ["binom", {}, 0.05, "right", 9],
  // Even P(X = 3) = 0.729 is above the area.
  ["binom", { n: 3, p: 0.9 }, 0.05, "right", 4],
  ["poisson", { lambda: 1 }, 2 / Math.E, "left", 1],
])("%s %o cuts %d off at the %s", (kind, params, area, tail, x) => {
  expect(distInverse(kind, { ...standard, ...params }, area, tail).x).toBeCloseTo(x, 9);
});

test("an area of 0 or 1 has no cut-off", () => {
  // NaN is in the list because it is neither above 0 nor below 1, and the check must refuse it
  // too. That check comes before the kinds part, so one kind is enough.
  for (const area of [0, 1, Number.NaN])
    expect(() => distInverse("normal", standard, area, "left")).toThrow("DOMAIN");
});

test("a list becomes bars with round bounds", () => {
  const bins = (text: string) => histogramBins(parseDataList(text)).map(({ lo, count }) => [lo, count]);
  // The typographic minus counts as a sign and 1e2 as 100, while x and 0x10 are passed over whole,
  // without leaving a stray 0 or 10.
  expect(parseDataList("−3, 5;1e2 x 0x10 1,5")).toEqual([-3, 5, 100, 1, 5]);
  // The range 23 over 5 advised bins is 4.6, rounded up to a width of 5, and the first bound is
  // the multiple of 5 below 12. The maximum 35 lies on a bound and so opens a sixth bin.
  expect(bins("12, 15, 15, 18, 20, 21, 21, 21, 24, 26, 30, 35")).toEqual([
    [10, 1],
    [15, 3],
    [20, 5],
    [25, 1],
    [30, 1],
    [35, 1],
  ]);
  // Equal values have no range to divide; they get a single bin of width 1 around them.
  expect(bins("7 7")).toEqual([[6.5, 2]]);
  // In floating point (0.3 − 0.1) / 0.1 falls just short of 2. Without the slack, 0.3 would be
  // counted in the bin of 0.2.
  expect(bins(".1 .2 .3 .4").map(([, count]) => count)).toEqual([1, 1, 1, 1]);
});

// Columns are language, pasted text and expected numbers. The same text can differ by language:
// 2.500 3.200 is 2500 and 3200 in German, but 2.5 and 3.2 in French. Several rows come in near
// pairs that hold a rule from both sides, such as Quiz 2 as a heading above numbers and Quiz 2
// alone.
test.each([
  ["en", "{120,135,128.5,142}", [120, 135, 128.5, 142]],
  ["en", "L1 = c(12,15,18)", [12, 15, 18]],
  ["en", "5, sqrt(2), 2√(3), log(8,2), 7", [5, 7]],
  ["en", "1) 12.5\n2) 14", [12.5, 14]],
  ["en", "–3 ٤ ５", [-3, 4, 5]],
  ["ja", "点数：７２、1,200円、ー３", [72, 1200, -3]],
  ["en", "10,000\n12,500\n987", [10000, 12500, 987]],
  ["en", "- 5.00\n7.50", [-5, 7.5]],
  ["en", "10,000; 20,000", [10000, 20000]],
  ["en", "12 000\n13 500", [12000, 13500]],
  ["en", "Quiz 2\n12\n15\n18", [12, 15, 18]],
  ["en", "Quiz 2", [2]],
  ["en", "12 kg\n15", [12, 15]],
  ["en", "Name,Quiz 1\nAnn,8\nBo,9.5", [8, 9.5]],
  ["en", 'Date,Amount\n3/1/2024,-45.90\n3/2/2024,"1,250.00"', [-45.9, 1250]],
  ["en", "Trial 1\t1,250\nTrial 2\t12 kg\nTrial 3\t980", [1250, 12, 980]],
  ["en", "1,893;5,290\n2,125;4,750", [1.893, 5.29, 2.125, 4.75]],
  ["de", "1. Test\n12\n15", [12, 15]],
  ["en", "(1,2) (3,4)", [1, 2, 3, 4]],
  ["en", "120,135 128,142", [120, 135, 128, 142]],
  ["en", "45,200\n52,500\n38,900", [45200, 52500, 38900]],
  ["en", "Oslo 45,200 km\nRom 980 km", [45200, 980]],
  ["en", "Berlin 3,769,495\nBremen 577,026", [3769495, 577026]],
  ["en", "−1,250\n−2,300", [-1250, -2300]],
  ["en", "Oslo\t45,200\nRom\t8,900 km", [45200, 8900]],
  ["en", "(12,150) (13,140)", [12, 150, 13, 140]],
  ["en", "1,60\n11,866", [1, 60, 11, 866]],
  ["en", "1,234.50\n2,345.60\n950.00", [1234.5, 2345.6, 950]],
  ["en", "1’234.50, 950.00", [1234.5, 950]],
  ["en", "1.234,50\n950,00", [1234.5, 950]],
  ["en", "[1] 12 15 18\n[4] 21 22", [12, 15, 18, 21, 22]],
  ["en", "1.5 × 10³, 20", [1500, 20]],
  ["en", "1. 12\n2. 15", [12, 15]],
  ["en", "$1,250.00\n$12.50", [1250, 12.5]],
  ["de", "1,5; 2,5; 3,5", [1.5, 2.5, 3.5]],
  ["de", "1,5, 2,25\n3", [1.5, 2.25, 3]],
  ["de", "12,15,18\n", [12, 15, 18]],
  ["de", "c(12,15)", [12, 15]],
  ["de", "1.234,5", [1234.5]],
  ["de", "1.234,5 2.345 0.125", [1234.5, 2345, 0.125]],
  ["de", "2.500 3.200", [2500, 3200]],
  ["de", "8.314 9.806", [8.314, 9.806]],
  ["de", "Miete 1.235 €\nStrom 88 €\nBrot (3,50 €)", [1235, 88, -3.5]],
  ["fr", "2.500 3.200", [2.5, 3.2]],
  ["fr", "12,5 %\n9,75 %", [0.125, 0.0975]],
  ["fr", "12\u202f500,50 €\n9\u00a0750,00 €", [12500.5, 9750]],
  ["pt-BR", "R$ 1.250,00\n(R$ 30,00)\n7%", [1250, -30, 0.07]],
])("in %s, the list %s", (language, text, values) => {
  // Must come before the parse, whose reading of points and commas depends on this language.
  vi.stubGlobal("navigator", { language });
  expect(parseDataList(text)).toEqual(values);
  vi.unstubAllGlobals();
});

/** The keys of the lists on the Classic graphing model. */
function classicKeyIds(label: string): string {
  // Menu items with a letter need the alpha key first; items with a digit are found under their
  // own digit.
  const menus: Readonly<Record<string, string>> = {
    A: "alpha math",
    B: "alpha apps",
    C: "alpha prgm",
    D: "alpha inv",
  };
  const named: Readonly<Record<string, string>> = {
    "2nd [DISTR]": "2nd vars",
    "2nd [EE]": "2nd comma",
    ",": "comma",
    ")": "rparen",
    "−": "sub",
    ENTER: "enter",
  };
  // Only the sign before the colon is pressed: "2:normalcdf(" gives 2, and "A:binompdf(" gives
  // alpha math.
  const item = /^(.):/.exec(label)?.[1];
  if (item) return menus[item] ?? item;
  // The negation sign becomes a hyphen, so that it ends as the neg key and not as the subtraction
  // key of "−". The label (−)1.5 turns into neg 1 dot 5, and 2.5E-7 into 2 dot 5 2nd comma neg 7.
  const typed = label.replace("(−)", "-");
  return (
    named[label] ??
    [...typed].map((sign) => ({ "-": "neg", ".": "dot", E: "2nd comma" })[sign] ?? sign).join(" ")
  );
}

test("Classic keys and Calculate give the value that the toolkit shows", async () => {
  const { machine } = await loadModel("ti84");
  // The zeros at the open ends of tails are placeholders that distProbability doesn't read.
  const calculations = [
    distProbability("normal", { ...standard, mu: 100, sigma: 15 }, "left", 0, 110.5),
    distProbability("normal", { ...standard, sigma: 2.5e-7 }, "left", 0, 1e-7),
    distProbability("t", standard, "between", -1.5, 2),
    distProbability("chi2", standard, "right", 7.815, 0),
    distProbability("binom", standard, "between", 4, 6),
    distProbability("binom", standard, "right", 4, 0),
    distProbability("poisson", standard, "left", 0, 2),
    distProbability("poisson", standard, "between", 2, 2),
    distInverse("normal", standard, 0.95, "right"),
    distInverse("t", standard, 0.9, "left"),
  ];
  // The result is the last line that isn't blank. An empty screen gives NaN, which fails the
  // comparison.
  const shownNumber = () => {
    const lines = screenTexts(machine.screen()).filter((line) => line.trim() !== "");
    return Number(lines.at(-1)?.replace("⁻", "-"));
  };
  for (const { expr, keys, ...result } of calculations) {
    // Probabilities carry their number as value, cut-offs as x.
    const value = "value" in result ? result.value : result.x;
    // Each route starts from a reset machine, so that nothing left by the one before can supply
    // the number.
    machine.reset();
    play(machine, keys.classic.map(classicKeyIds).join(" "));
    // Arguments are typed with 10 digits, so the agreement is asked to 8 decimals and not to full
    // precision. The classic keys already end with ENTER, while the expression below needs it
    // pressed.
    expect(shownNumber(), keys.classic.join(" ")).toBeCloseTo(value, 8);
    machine.reset();
    machine.input?.(expr);
    play(machine, "enter");
    expect(shownNumber(), expr).toBeCloseTo(value, 8);
  }
});
