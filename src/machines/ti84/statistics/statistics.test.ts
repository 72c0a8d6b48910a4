/*
 * Runs typed lines or key presses on a fresh machine and checks what a user would get: results in
 * the history, error screens, statistics variables, plots and windows. The tables at the top cover
 * single results and errors. The tests below them look at state that must survive a failure, at
 * box plots, ZoomStat and the Draw button.
 */
import { expect, test } from "vitest";
import { screenTexts } from "../../journeys.ts";
import "../index.ts";
import { Ti84Machine } from "../machine.ts";
import { textToEntryTokens } from "../typedText.ts";
import { distributionCurve } from "./distributionGraph.ts";
import { statPlotCurves } from "./statPlots.ts";
import { zoomStatWindow } from "./zoomStat.ts";

/**
 * The text is cut at ` ; ` and its lines run one after the other on the same machine, so a later
 * line sees the lists that earlier ones stored.
 */
function machineAfter(lines: string): Ti84Machine {
  const machine = new Ti84Machine();
  for (const line of lines.split(" ; ")) {
    machine.goHome();
    machine.home().execToks(textToEntryTokens(line), true);
  }
  return machine;
}

const curveData = "{1,2,3,4,5,6}→L1 ; {2.1,3.9,9.2,15.8,25.1,38.3}→L2";
const anscombe =
  "{10,8,13,9,11,14,6,4,12,7,5}→L1 ; {8.04,6.95,7.58,8.81,8.33,9.96,7.24,4.26,10.84,4.82,5.68}→L2";
/**
 * Three groups of ten, hence the expected 3 − 1 = 2 and 30 − 3 = 27 degrees of freedom.
 */
const plantGrowth =
  "ANOVA({4.17,5.58,5.18,6.11,4.5,4.61,5.17,4.53,5.33,5.14},{4.81,4.17,4.41,3.59,5.87,3.83,6.03,4.89,4.32,4.69},{6.31,5.12,5.54,5.5,5.37,5.29,4.92,6.15,5.8,5.26})";

// The regressions on stored data that name just L1 expect the fit against L2. Some values can be
// checked by hand: Σxy is 1·3 + 2·5 = 13, and a sine of period 4 has at 7 the value it had at 3,
// ⁻1.
test.each([
  [`${anscombe} ; LinReg(a+bx) L1`, "a=3.000090909|b=.5000909091|r²=.6665424595|r=.8164205163"],
  [`${curveData} ; QuadReg L1`, "a=1.303571429|b=⁻1.947857143|c=2.78|R²=.9992919085"],
  [`${curveData} ; CubicReg L1`, "a=.0574074074|b=.7007936508|c=⁻.128042328|d=1.333333333|R²=.9995130782"],
  [`${curveData} ; QuartReg L1`, "c=5.426388889|d=⁻8.911375661|e=6.433333333|R²=.9999406554"],
  [`${curveData} ; LnReg L1`, "a=⁻4.355540737|b=18.32020705|r²=.7631420303|r=.873580008"],
  [`${curveData} ; ExpReg L1`, "a=1.29779915|b=1.803681407|r²=.9842580174|r=.9920977862"],
  [`${curveData} ; PwrReg L1`, "a=1.669457296|b=1.652992583|r²=.9698156282|r=.9847921752"],
  // Rounding leaves no coefficient, and a small one that the curve needs stays.
  ["LinReg(ax+b) {1,2,3},π{1,2,3}", "a=3.141592654|b=0"],
  ["LinReg(ax+b) {1ᴇ13,2ᴇ13,3ᴇ13},{2,3,4}", "a=1E⁻13|b=1"],
  ["PwrReg {1900,1950,2000},{76,150,281}", "a=1.942296139E⁻82"],
  // Groups of two, one and two points.
  ["Med-Med {1,2,3,4,5},{2,3,5,4,9}", "Med-Med|y=ax+b|a=1.333333333|b=.6666666667"],
  // Groups of one, two and one; written out, these frequencies would fill the memory.
  ["Med-Med {1,2,3},{1,5,6},{1000000000,2000000000,1000000000}", "a=2.5|b=⁻1"],
  ["2-Var Stats {1,2},{3,5}", "Σxy=13|minX=1|maxX=2|minY=3|maxY=5"],
  [plantGrowth, "F=4.846087862|p=.0159099583|Factor| df=2| SS=3.76634| MS=1.88317|Error| df=27| SS=10.49209"],
  // Every equation reads as the curve that was fitted.
  [`${curveData} ; LnReg L1,L2,Y1 ; Y1(e)`, "13.96466631"],
  [`${curveData} ; ExpReg L1,L2,Y1 ; Y1(1)`, "2.340816197"],
  [`${curveData} ; PwrReg L1,L2,Y1 ; Y1(1)`, "1.669457296"],
  ["Logistic {0,1,2,3},{9,5,3,2},Y1 ; round(Y1(3),0)", "2"],
  ["SinReg 16,{0,1,2,3,4,5},{1,3,1,⁻1,1,3},4,Y1 ; round(Y1(7),6)", "⁻1"],
  ["{3,1,2}→L1 ; {30,10,20}→L2 ; SortA(L1,L2) ; L2", "{10 20 30}"],
  ["{3,1,2}→L1 ; ClrList L1,NOLST ; L1", "{}"],
])("%s", (lines, expected) => {
  // Looks at the last line's result alone, with `|` for line breaks; the expected text may be a
  // part of it.
  expect(machineAfter(lines).history().at(-1)?.result.replaceAll("\n", "|")).toContain(expected);
});

// In the first ExpReg case y grows by 1.4 a step, so the value at x = 0 would be 1.4 to the power
// −1990, about 1E−291. The table above accepts a coefficient near 1E−82.
test.each([
  ["{3,1}→L1 ; {1}→L3 ; SortD(L1,L3)", "DIM MISMATCH"],
  ["ClrList L1,NOLST", "UNDEFINED"],
  ["Plot2(Boxplot)", "ARGUMENT"],
  ["Plot2(Scatter,L1,L2,9)", "SYNTAX"],
  ["PlotsOn 4", "DOMAIN"],
  ["1-Var Stats {1,i}", "DATA TYPE"],
  ["Logistic {1,2,3},{1,2,3},{1,1,1}", "ARGUMENT"],
  ["ShadeNorm(1,2,0,⁻1)", "DOMAIN"],
  ["ExpReg {1990,1991,1992},{1,1.4,1.96}", "OVERFLOW"],
  ["PwrReg {1990,1991,1992},{1,2,4}", "OVERFLOW"],
  // A capacitor that discharges within microseconds.
  ["ExpReg {1ᴇ⁻6,2ᴇ⁻6,3ᴇ⁻6},{5,3.3,2.2}", "OVERFLOW"],
])("%s gives ERR:%s", (lines, kind) => {
  expect(screenTexts(machineAfter(lines).screen())[0]).toBe(`ERR:${kind}`);
});

test("a command that fails leaves earlier results, equations and functions as they were", () => {
  const machine = machineAfter("QuadReg {1,2,3,4},{1,4,9,17},Y1");
  const { statv, regEq, yeq } = machine;
  // Σxy is 1 + 8 + 27 + 68 = 104.
  expect(statv).toMatchObject({ c: expect.any(Number), "R²": expect.any(Number), Σxy: 104 });
  // In turn: a logarithm of zero, two pairs of lists with unequal lengths, and an analysis with a
  // single group.
  for (const line of [
    "LnReg {0,1},{1,2},Y1",
    "1-Var Stats {1,2},{1}",
    "2-Var Stats {1},{1,2}",
    "ANOVA({1})",
  ]) {
    machine.home().execToks(textToEntryTokens(line));
    expect(machine.top().id).toBe("error");
  }
  expect([machine.statv, machine.regEq, machine.yeq]).toEqual([statv, regEq, yeq]);
  machine.home().execToks(textToEntryTokens("LinReg(ax+b) {1,2,3},{2,4,6}"));
  // y = 2x fits exactly. R² keeps the value of the quadratic fit, while that fit's c must be gone.
  expect(machine.statv).toMatchObject({ a: 2, b: 0, "R²": statv["R²"] });
  expect(machine.statv).not.toHaveProperty("c");
});

test("a modified box plot ends its whisker at the last value inside and marks the outlier", () => {
  const machine = machineAfter("{1,2,3,4,5,6,100}→∟AGE ; Plot2(ModBoxplot,AGE,1,+)");
  const { curves, points } = statPlotCurves(machine);
  // Plot2 in a window from −10 to 10 lies at 10 − 20 × 0.34 = 3.2. The computed row is reused
  // below so that exact comparisons don't trip over rounding.
  const row = points[0]?.y ?? 0;
  expect(row).toBeCloseTo(3.2);
  expect(points).toEqual([{ x: 100, y: row, mark: "plus" }]);
  expect(curves[0]?.id).toBe("Plot2");
  // The fourth segment is the upper whisker. Q3 and the last value inside are both 6, so it has no
  // length.
  expect(curves[0]?.segments[3]).toEqual([
    [6, row],
    [6, row],
  ]);
});

test("ZoomStat shows all data", () => {
  // Equal values get a margin of 1 on both sides. The histogram's bars are 8/3 wide and hold 3, 3,
  // 2 and 1 values; the 9 falls on the edge of a fourth bar, which is why xmax lies one width
  // beyond it. The tallest bar, 3, gives −0.75 and 3.75.
  const cases = [
    ["{2,2,2}→L1 ; {5,5,5}→L2 ; Plot1(Scatter,L1,L2)", { xmin: 1, xmax: 3, ymin: 4, ymax: 6 }],
    [
      "{1,2,3,4,5,6,7,8,9}→L1 ; Plot1(Histogram,L1)",
      { xmin: 1, xmax: 9 + 8 / 3, xscl: 8 / 3, ymin: -0.75, ymax: 3.75, yscl: 1 },
    ],
    ["PlotsOff", undefined],
  ] as const;
  for (const [lines, window] of cases) expect(zoomStatWindow(machineAfter(lines))).toEqual(window);
});

test("Draw shades the tails of the p value and nothing beyond the window", () => {
  const drawn = (keys: string) => {
    const machine = new Ti84Machine();
    for (const key of keys.split(" ")) machine.press(key);
    return machine.screen();
  };
  // Enters mean 5 and n = 1 over the presets μ0 = 0 and σ = 1, so z = 5 and both tails are shaded
  // up to the window's edges.
  expect(drawn("stat left 1 right enter down down down 5 down 1 down down right enter")).toMatchObject({
    window: { xmin: -6, xmax: 6 },
    shade: [
      { curveId: "dist", from: -6, to: -5 },
      { curveId: "dist", from: 5, to: 6 },
    ],
  });
  // Mean 12, Sx 1 and n = 100 give t = 12 / (1/10) = 120, far outside the window, so no shading is
  // expected.
  const far = drawn("stat left 2 right enter down down 1 2 down 1 down 1 0 0 down down right enter");
  expect(far).toMatchObject({ window: { xmin: -10, xmax: 10 } });
  expect(far).not.toHaveProperty("shade");
  // `Math.log` gives NaN below zero, so half of this range has no curve to draw.
  expect(distributionCurve(Math.log, -1, 1).segments[0]).toHaveLength(132);
});
