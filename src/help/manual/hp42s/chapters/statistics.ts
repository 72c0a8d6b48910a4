/*
 * Covers entering data points, reading sums, means and deviations, and fitting curves. Two small
 * data sets are kept as key strings with matching sentences, paired into ready-made steps and
 * spread into the examples ahead of the step that matters. Each set starts by clearing the old
 * sums, so a result doesn't depend on what was entered before. The expected values are worked out
 * from those few points, so changing one point changes the results throughout the chapter.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { CLEAR_MENU, MATRIX_MENU, STAT_MENU, screenBlock, workedExample } from "../keys.ts";

/**
 * CLΣ is the first label of the CLEAR menu, so sigma chooses it. The exit matters because the data
 * strings that follow use the same key as Σ+, and it has that meaning only when no menu is open.
 */
const NO_DATA = `${CLEAR_MENU} sigma exit`;
/**
 * Goes with NO_DATA, press for press. The pair is also used on its own, ahead of the matrix, the
 * weighted mean and the mean without data.
 */
const sayNoData = "Press ⇧ CLEAR, choose CLΣ for an empty start, and press EXIT.";

/** (1, 2), (2, 3), (3, 5) and (4, 6). */
const POINTS = "2 enter 1 sigma 3 enter 2 sigma 5 enter 3 sigma 6 enter 4 sigma";
/**
 * The keys give y first, so 2 enter 1 sigma is the point (1, 2). Results that rest on this set:
 * the sums 10 and 16, the means 2.5 and 4, the slope 7 ÷ 5 = 1.4 and the value at zero, 4 − 1.4 ×
 * 2.5 = 0.5.
 */
const sayPoints = "Enter the points (1, 2), (2, 3), (3, 5) and (4, 6): each time y, ENTER, x and Σ+.";

/** Powers of 2 times 3: (0, 3), (1, 6) and (3, 24). */
const GROWTH = "3 enter 0 sigma 6 enter 1 sigma 24 enter 3 sigma";
/**
 * These points lie exactly on y = 3 × 2^x, which is why BST settles on EXF and the estimate at x =
 * 4 is 48. The point at x = 0 has no logarithm, so LGF and PWF, which need ln x, can't describe
 * this set.
 */
const sayGrowth = "Enter the points (0, 3), (1, 6) and (3, 24): each time y, ENTER, x and Σ+.";

/**
 * Clearing comes first, or old points would be counted too. With as const each entry stays a pair
 * of words and keys; without it TypeScript would see plain arrays of strings of any length. It
 * also makes the list read-only, so examples spread it into a new array to add a step.
 */
const withPoints = [
  [sayNoData, NO_DATA],
  [sayPoints, POINTS],
] as const;
/**
 * Used only where the choice of curve matters. The straight-line examples use withPoints, whose
 * correlation of 0.9899 is near 1 but not perfect.
 */
const withGrowth = [
  [sayNoData, NO_DATA],
  [sayGrowth, GROWTH],
] as const;

/**
 * The top row changes meaning with each menu level: in STAT, sqrt is x̄ and xeq is FIT; inside
 * FIT, sqrt is SLP and xeq is MDL; inside MDL, sqrt is EXF and xeq is BST. In the exponential
 * example, exit leaves MDL and goes back to FIT, so the inv after 4 means FCY. The matrix example
 * takes x first in each row, the reverse of typing points by hand. For the weighted mean y is the
 * weight: 1 enter 80 and 2 enter 95 give (80 + 190) ÷ 3 = 90.
 */
export const statistics: ManualChapter = {
  id: "statistics",
  title: "Statistics",
  summary: "Enter data, find means and deviations, and fit a line or a curve.",
  sections: [
    {
      id: "enter-data",
      title: "Enter data",
      blocks: [
        {
          p: "Type y, {{enter}} and x, then press {{sigma}}. The display shows how many points there are. For single numbers leave y out.",
        },
        workedExample("Four points", withPoints, ["x: 4.0000"]),
        workedExample(
          "Take a wrong point out",
          [
            ...withPoints,
            ["The point (4, 6) was wrong. Type 6, ENTER and 4 again and press ⇧ Σ−.", "6 enter 4 S sigma"],
          ],
          ["x: 3.0000"],
        ),
        workedExample(
          "All points from a matrix",
          [
            [sayNoData, NO_DATA],
            [
              "Type 3, ENTER and 2, press ⇧ MATRIX and choose NEW, then EDT. Type a row for each point, x first: 1, ENTER, 2, ENTER, 2, ENTER, 4, ENTER, 3, ENTER, 6.",
              `3 enter 2 ${MATRIX_MENU} sigma xeq 1 enter 2 enter 2 enter 4 enter 3 enter 6`,
            ],
            ["Press EXIT twice, then Σ+.", "exit exit sigma"],
          ],
          ["x: 3.0000"],
        ),
      ],
    },
    {
      id: "stat-menu",
      title: "Sums, means and deviations",
      blocks: [
        {
          p: "{{shift div}} opens STAT. Most results come in pairs: the one for x in X, the one for y in Y.",
        },
        screenBlock(STAT_MENU, "x̄ gives the means, x̄w the weighted mean and s the standard deviations."),
        table(
          ["Label", "What it does"],
          [
            ["Σ+", "Adds a data point"],
            ["SUM", "The sums of x and y"],
            ["x̄", "The means of x and y"],
            ["x̄w", "The mean of x, where y says how much each x counts"],
            ["s", "The standard deviations of x and y"],
            ["FIT", "Opens the line fit"],
            ["AΣ, LΣ", "Page 2: keep the sums for all curves, or only those for a line"],
            ["ΣRG, ΣR?", "Page 2: choose the first register of the sums; show it"],
          ],
        ),
        workedExample(
          "The sums",
          [...withPoints, ["Press ⇧ STAT, choose SUM and press EXIT.", `${STAT_MENU} inv exit`]],
          ["y: 16.0000", "x: 10.0000"],
        ),
        workedExample(
          "The means",
          [...withPoints, ["Press ⇧ STAT, choose x̄ and press EXIT.", `${STAT_MENU} sqrt exit`]],
          ["y: 4.0000", "x: 2.5000"],
        ),
        workedExample(
          "The mean of 80 and 95, where 95 counts twice",
          [
            [sayNoData, NO_DATA],
            [
              "Type 1, ENTER, 80 and press Σ+. Type 2, ENTER, 95 and press Σ+.",
              "1 enter 80 sigma 2 enter 95 sigma",
            ],
            ["Press ⇧ STAT and choose x̄w.", `${STAT_MENU} log`],
          ],
          ["90.0000"],
          { formula: String.raw`\frac{1\times80+2\times95}{1+2}=90` },
        ),
        workedExample(
          "The standard deviations",
          [...withPoints, ["Press ⇧ STAT, choose s and press EXIT.", `${STAT_MENU} ln exit`]],
          ["y: 1.8257", "x: 1.2910"],
        ),
        { see: ["one-variable-stats", "two-variable-stats"] },
      ],
    },
    {
      id: "line-fit",
      title: "Fit a line or a curve",
      blocks: [
        {
          p: "FIT in STAT finds the line nearest to your points. FCY estimates y for the x that you type, and FCX does the reverse.",
        },
        screenBlock(`${STAT_MENU} xeq`, "SLP is the slope, YIN the value at x = 0, and r the correlation."),
        { math: String.raw`\text{LNF: }y=a+bx\qquad\text{LGF: }y=a+b\ln x` },
        { math: String.raw`\text{EXF: }y=a\,e^{bx}\qquad\text{PWF: }y=a\,x^b` },
        screenBlock(`${STAT_MENU} xeq xeq`, "MDL chooses the curve. BST picks the one that fits best."),
        workedExample(
          "The slope",
          [...withPoints, ["Press ⇧ STAT and choose FIT, then SLP.", `${STAT_MENU} xeq sqrt`]],
          ["1.4000"],
        ),
        workedExample(
          "The value at x = 0",
          [...withPoints, ["Press ⇧ STAT and choose FIT, then YIN.", `${STAT_MENU} xeq log`]],
          ["0.5000"],
        ),
        workedExample(
          "How near the points are to the line",
          [
            ...withPoints,
            ["Press ⇧ STAT and choose FIT, then r. 1 would be a perfect line.", `${STAT_MENU} xeq ln`],
          ],
          ["0.9899"],
        ),
        workedExample(
          "Estimate y for x = 5",
          [...withPoints, ["Type 5, press ⇧ STAT and choose FIT, then FCY.", `5 ${STAT_MENU} xeq inv`]],
          ["7.5000"],
          { formula: String.raw`0.5+1.4\times5=7.5` },
        ),
        workedExample(
          "Estimate x for y = 4",
          [...withPoints, ["Type 4, press ⇧ STAT and choose FIT, then FCX.", `4 ${STAT_MENU} xeq sigma`]],
          ["x: 2.5000"],
        ),
        workedExample(
          "Which curve fits best?",
          [
            ...withGrowth,
            [
              "Press ⇧ STAT and choose FIT, MDL and BST. The ■ goes to the best curve.",
              `${STAT_MENU} xeq xeq xeq`,
            ],
          ],
          ["EXF■"],
        ),
        workedExample(
          "Estimate with an exponential curve",
          [
            ...withGrowth,
            ["Press ⇧ STAT and choose FIT, MDL and EXF. Press EXIT.", `${STAT_MENU} xeq xeq sqrt exit`],
            ["Type 4 and choose FCY.", "4 inv"],
          ],
          ["48.0000"],
          { formula: String.raw`3\times2^4=48` },
        ),
        { note: "The curve stays until you choose another. For a line again, choose LNF." },
        { see: ["linear-regression"] },
      ],
    },
    {
      id: "clear-stats",
      title: "Clear the data",
      blocks: [
        { p: "CLΣ in CLEAR takes all points out. Do that before you enter new data." },
        workedExample(
          "Begin again",
          [
            [
              "Enter the points (1, 2) and (2, 3): 2, ENTER, 1, Σ+, 3, ENTER, 2, Σ+.",
              "2 enter 1 sigma 3 enter 2 sigma",
            ],
            [sayNoData, NO_DATA],
            ["Type 7, ENTER and 5 and press Σ+: this is point 1.", "7 enter 5 sigma"],
          ],
          ["x: 1.0000"],
        ),
        workedExample(
          "A mean without data",
          [
            [sayNoData, NO_DATA],
            ["Press ⇧ STAT and choose x̄.", `${STAT_MENU} sqrt`],
          ],
          ["Stat Math Error"],
        ),
      ],
    },
  ],
};
