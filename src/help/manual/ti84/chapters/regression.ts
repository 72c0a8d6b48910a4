/*
 * Builds the chapter on regressions, in which nearly every example pairs a sentence for the reader
 * with the key presses that carry it out and the lines that should appear. The usual path goes
 * through fitKeys: it fills both lists, opens the form of a CALC item, moves down to Calculate and
 * presses enter. Examples that stop in the form or enter their lists on the home screen join the
 * smaller key helpers themselves with pressed. The calculator keeps its state from one step to the
 * next within an example, so later steps count on the lists, the cursor and the fitted equation
 * that earlier ones leave.
 */
import type { ManualChapter, ManualSection } from "../../../records.ts";
import { example, pressed, screen, step, table } from "../../../writing/builders.ts";
import { downEnterKeys, listEditorKeys, statCalcKeys, typedEntries, typedKeysEnter } from "../keys.ts";

/** Fills L1 and L2 and runs an item of the CALC tab on them. */
const fitKeys = (item: string, xs: readonly string[], ys: readonly string[]): string[] =>
  pressed(listEditorKeys(xs, ys), statCalcKeys(item), downEnterKeys(4));

/**
 * The x values and y values of four points on y = 2x + 1. The const assertion makes this a tuple
 * of two lists, which lets ...exactLine fill two separate parameters; as a plain array of arrays
 * the spread would be a type error. Both the fitting example and the section on keeping the
 * equation expect results from these points, so a changed value alters a, b, the text of Y1 and
 * the predicted 21.
 */
const exactLine = [
  ["1", "2", "3", "4"],
  ["3", "5", "7", "9"],
] as const;

/**
 * Points that don't lie on one line, so that r differs from 1. The means are 3 and 4, the products
 * of the deviations sum to 6 and the squared x deviations to 10. That gives a = 6/10 = .6 and b =
 * 4 − .6·3 = 2.2. The squared y deviations also sum to 6, so r² = 36/60 = .6. LinReg(a+bx) uses
 * the same points and swaps the two letters.
 */
const scatteredPoints = [
  ["1", "2", "3", "4", "5"],
  ["2", "4", "5", "4", "5"],
] as const;

/**
 * The first column holds the key of the item, which is also what statCalcKeys and fitKeys receive,
 * as in "4" or "A". The table begins at 3 because 1 and 2 are the statistics commands of the same
 * tab, and after 9 it goes on with 0 and then letters.
 */
const regressionMenu: ManualSection = {
  id: "regression-menu",
  title: "The regression commands",
  blocks: [
    {
      p: "A regression finds the curve that lies closest to your points. Empty L1 and L2 in the list editor and put the x values into L1 and the y values into L2. Then choose the kind of curve in the CALC tab of the STAT menu.",
    },
    screen(
      "stat right",
      "The CALC tab. Press {{down}} for the other items, or the item's number or letter at once.",
    ),
    table(
      ["Item", "Command", "Fits"],
      [
        ["3", "Med-Med", "\\(y=ax+b\\) through medians"],
        ["4", "LinReg(ax+b)", "\\(y=ax+b\\)"],
        ["5", "QuadReg", "\\(y=ax^2+bx+c\\)"],
        ["6", "CubicReg", "\\(y=ax^3+bx^2+cx+d\\)"],
        ["7", "QuartReg", "\\(y=ax^4+bx^3+cx^2+dx+e\\)"],
        ["8", "LinReg(a+bx)", "\\(y=a+bx\\)"],
        ["9", "LnReg", "\\(y=a+b\\ln x\\)"],
        ["0", "ExpReg", "\\(y=a\\cdot b^x\\)"],
        ["A", "PwrReg", "\\(y=a\\cdot x^b\\)"],
        ["B", "Logistic", "\\(y=\\frac{c}{1+ae^{-bx}}\\)"],
        ["C", "SinReg", "\\(y=a\\sin(bx+c)+d\\)"],
      ],
    ),
  ],
};

/**
 * String.raw leaves the backslashes of the formula alone, so they stand single here and not
 * doubled as in the table above. The expected values can be checked by hand. The mean of 2, 4, 6
 * and 9 is 21/4 = 5.25. For Med-Med the seven points split into groups of 2, 3 and 2 with the
 * median points (1.5, 3), (4, 8) and (6.5, 13). The slope is (13 − 3)/(6.5 − 1.5) = 2, and b = (24
 * − 2·12)/3 = 0, because the 100 is never a median.
 */
const linearRegression: ManualSection = {
  id: "linear-regression",
  title: "Fit a straight line",
  blocks: [
    {
      math: String.raw`a=\frac{\sum(x-\bar x)(y-\bar y)}{\sum(x-\bar x)^2}\qquad b=\bar y-a\bar x`,
      caption: "The slope a and the intercept b of the line y = ax + b.",
    },
    screen(statCalcKeys("4"), "The form of LinReg(ax+b). FreqList and Store RegEQ may stay empty."),
    example(
      "A line through exact points",
      [
        step(
          "Empty L1 and L2 in the list editor and enter 1, 2, 3, 4 in L1 and 3, 5, 7, 9 in L2. Open 4:LinReg(ax+b) in the CALC tab, go down to Calculate and press enter.",
          fitKeys("4", ...exactLine),
        ),
      ],
      ["y=ax+b", "a=2", "b=1", "r²=1", "r=1"],
      { formula: "y=2x+1" },
    ),
    example(
      "A line through scattered points",
      [
        step(
          "Enter 1, 2, 3, 4, 5 in L1 and 2, 4, 5, 4, 5 in L2. Run 4:LinReg(ax+b).",
          fitKeys("4", ...scatteredPoints),
        ),
      ],
      ["a=.6", "b=2.2", "r²=.6", "r=.7745966692"],
    ),
    {
      p: "r says how close the points lie to the line. 1 and −1 mean that all points lie on it; near 0 there is no straight trend. r and r² show while STAT DIAGNOSTICS on the MODE screen is ON, as it is at first.",
    },
    {
      p: "Every regression also calculates the statistics of both lists, as 2-Var Stats does. You find them under {{vars}} {{5}}.",
    },
    example(
      "The mean of x after a regression",
      [
        step(
          "Enter 2, 4, 6, 9 in L1 and 1, 3, 4, 7 in L2, and run 4:LinReg(ax+b). Press vars, choose 5:Statistics and 2:x̄, and press enter.",
          pressed(fitKeys("4", ["2", "4", "6", "9"], ["1", "3", "4", "7"]), "vars 5 2 enter"),
        ),
      ],
      ["5.25"],
    ),
    example(
      "The same line written as a + bx",
      [
        step(
          "Enter 1, 2, 3, 4, 5 in L1 and 2, 4, 5, 4, 5 in L2. Run 8:LinReg(a+bx): now a is the intercept and b the slope.",
          fitKeys("8", ...scatteredPoints),
        ),
      ],
      ["y=a+bx", "a=2.2", "b=.6"],
    ),
    example(
      "A line that ignores one wrong point",
      [
        step(
          "Enter 1 to 7 in L1 and 2, 4, 6, 8, 100, 12, 14 in L2. Run 3:Med-Med: the 100 doesn't pull the line away.",
          fitKeys("3", ["1", "2", "3", "4", "5", "6", "7"], ["2", "4", "6", "8", "100", "12", "14"]),
        ),
      ],
      ["Med-Med", "a=2", "b=0"],
    ),
  ],
};

/**
 * The steps of the first example work as one sequence. Three presses of down leave the cursor on
 * Store RegEQ without running anything, the next step puts Y1 there, and one more down reaches
 * Calculate. That makes the same four moves that fitKeys passes to downEnterKeys. In the second
 * example X must hold 10 before RegEQ is entered, because the equation is evaluated at the current
 * X: 2·10 + 1 = 21.
 */
const storeRegressionEquation: ManualSection = {
  id: "store-regression-equation",
  title: "Keep the equation",
  blocks: [
    {
      p: "Name a function in the row Store RegEQ, and the equation goes into the Y= editor, ready to draw. Without it the last equation is still there as RegEQ: press {{vars}} {{5}} and move right to the EQ tab.",
    },
    example(
      "Put the line into Y1",
      [
        step(
          "Enter 1, 2, 3, 4 in L1 and 3, 5, 7, 9 in L2. Open 4:LinReg(ax+b) and go down to Store RegEQ.",
          pressed(listEditorKeys(...exactLine), statCalcKeys("4"), "down down down"),
        ),
        step(
          "Press vars, move right to Y-VARS and choose 1:Function and 1:Y1. Go down to Calculate and press enter.",
          "vars right 1 1 down enter",
        ),
        step("Press y= to see the equation.", "yeq"),
      ],
      ["■Y1=2X+1"],
    ),
    example(
      "Predict a value with RegEQ",
      [
        step(
          "Fit the same line with 4:LinReg(ax+b). Type 10, press sto→ and X,T,θ,n, and press enter.",
          pressed(fitKeys("4", ...exactLine), typedKeysEnter("10→X")),
        ),
        step(
          "Press vars, choose 5:Statistics, move right to EQ and choose 1:RegEQ. Press enter for the y at x = 10.",
          "vars 5 right right 1 enter",
        ),
      ],
      ["RegEQ", "21"],
    ),
  ],
};

/**
 * The points are taken from exact curves, so the coefficients come out whole: 2x² − 3x + 1 gives
 * 1, 0, 3, 10 for x from 0 to 3, and x³ − 2x gives 0, −1, 4, 21. The tilde in "~1" is the negative
 * key, not the minus key. The logarithmic example can't use fitKeys, since it stores e and e² from
 * the home screen, so it repeats the last two parts of that helper. In the final example the lists
 * differ in length on purpose; a third y value would remove the error it shows.
 */
const curveRegressions: ManualSection = {
  id: "curve-regressions",
  title: "Fit a curve",
  blocks: [
    screen(
      fitKeys("5", ["0", "1", "2", "3"], ["1", "2", "5", "10"]),
      "QuadReg for the points (0, 1), (1, 2), (2, 5) and (3, 10). R² = 1 means that the curve meets them all.",
    ),
    example(
      "A parabola",
      [
        step(
          "Enter 0, 1, 2, 3 in L1 and 1, 0, 3, 10 in L2. Open 5:QuadReg in the CALC tab, go down to Calculate and press enter.",
          fitKeys("5", ["0", "1", "2", "3"], ["1", "0", "3", "10"]),
        ),
      ],
      ["y=ax²+bx+c", "a=2", "b=⁻3", "c=1"],
      { formula: "y=2x^2-3x+1" },
    ),
    example(
      "A cubic curve",
      [
        step(
          "Enter 0, 1, 2, 3 in L1 and 0, −1, 4, 21 in L2, with the negative key for −1. Run 6:CubicReg.",
          fitKeys("6", ["0", "1", "2", "3"], ["0", "~1", "4", "21"]),
        ),
      ],
      ["a=1", "b=0", "c=⁻2", "d=0"],
      { formula: "y=x^3-2x" },
    ),
    example(
      "Growth that doubles",
      [
        step(
          "Enter 0, 1, 2, 3 in L1 and 3, 6, 12, 24 in L2. Run 0:ExpReg.",
          fitKeys("0", ["0", "1", "2", "3"], ["3", "6", "12", "24"]),
        ),
      ],
      ["y=a*b^x", "a=3", "b=2"],
      { formula: String.raw`y=3\cdot 2^x` },
    ),
    example(
      "A power of x",
      [
        step(
          "Enter 1, 2, 3, 4 in L1 and 3, 12, 27, 48 in L2. Run A:PwrReg: press alpha and math for the A.",
          fitKeys("A", ["1", "2", "3", "4"], ["3", "12", "27", "48"]),
        ),
      ],
      ["y=a*x^b", "a=3", "b=2"],
      { formula: String.raw`y=3\cdot x^2` },
    ),
    example(
      "A logarithmic curve",
      [
        step(
          "On the home screen store {1, e, e²} in L1 and {2, 5, 8} in L2: e is 2nd ÷. Run 9:LnReg.",
          pressed(typedEntries("{1,#e,#e²}→@1", "{2,5,8}→@2"), statCalcKeys("9"), downEnterKeys(4)),
        ),
      ],
      ["y=a+blnx", "a=2", "b=3"],
      { formula: String.raw`y=2+3\ln x` },
    ),
    example(
      "Lists of different length",
      [
        step(
          "Enter 1, 2, 3 in L1 but only 1 and 2 in L2. LinReg(ax+b) then stops, because the last x has no y.",
          fitKeys("4", ["1", "2", "3"], ["1", "2"]),
        ),
      ],
      ["ERR:DIM MISMATCH"],
    ),
    {
      note: "Logistic fits growth that slows down towards a limit, SinReg a wave. Give SinReg points from at least one whole wave, and enter the Period if you know it.",
    },
  ],
};

/**
 * Has to stay below the four sections, because a const can't be read before its declaration has
 * run.
 */
export const regression: ManualChapter = {
  id: "regression",
  title: "Regression: fitting curves to data",
  summary: "Find the line or curve that fits your points, and use its equation.",
  sections: [regressionMenu, linearRegression, storeRegressionEquation, curveRegressions],
};
