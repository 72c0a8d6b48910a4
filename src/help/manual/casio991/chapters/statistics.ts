/*
 * Teaches data entry, summary values, regression and estimates as chapter data, with worked
 * examples that mostly draw on two small data sets. The steps that enter those sets are built once
 * as constants and placed first in the examples that need them; the following step then only asks
 * for a result. Their wording is written here, while their key strings come from the shared keys
 * module, so the two must describe the same numbers in the same type of statistics. Old data are
 * deleted before new values go in, since leftover rows would change the means, the sums and the
 * fitted curves.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step, table } from "../../../writing/builders.ts";
import { EIGHT_VALUES_KEYS, emptyStatistics, LINE_POINTS_KEYS } from "../keys.ts";

/**
 * Opening words shared by the one-variable steps that start from an empty editor. The trailing
 * space is needed because the values are appended directly, as in "enter " followed by "4, 6 and
 * 8." It carries wording only: each step that uses it must also pass keys that open Statistics,
 * choose 1-Variable and delete old data, either through emptyStatistics or within a complete
 * string. It has to stay above enterEightValues, which reads it while the module loads. Steps for
 * points can't use it, because they choose a curve instead of 1-Variable.
 */
const openEmpty = "Open Statistics and choose 1-Variable. Press OPTN and 4 to delete old data, then enter ";

/**
 * Shared first step of five examples, so changing one value changes the expected results in all of
 * them. The sum is 40 over 8 values, which gives the mean 5. The squares add up to 232, so the
 * variance is 232 ÷ 8 − 25 = 4 and σx is 2, while the sample deviation is √(32 ÷ 7), about 2.138.
 * The middle values 4 and 5 give the median 4.5, and the halves give the quartiles 4 and 6. Mean
 * plus deviation is 5 + 2 = 7, and the range is 9 − 2 = 7.
 */
const enterEightValues = step(`${openEmpty}2, 4, 4, 4, 5, 5, 7 and 9.`, EIGHT_VALUES_KEYS);
/**
 * Shared first step of five examples on points. The three points lie exactly on y = 1 + 2x, which
 * is why the fit gives a=1, b=2 and r=1 without rounding, and why the estimates undo each other: x
 * = 10 gives 1 + 20 = 21, and y = 21 gives (21 − 1) ÷ 2 = 10. The mean of y is (3 + 5 + 7) ÷ 3 =
 * 5. A point moved off the line would make r smaller than 1 and change the other results too. The
 * words name pairs, although the chapter teaches entering all x before the first y.
 */
const enterLinePoints = step(
  "Open Statistics, choose 2:y=a+bx and delete old data with OPTN and 4. Enter the points (1, 3), (2, 5) and (3, 7).",
  LINE_POINTS_KEYS,
);

/**
 * What a digit after OPTN does depends on the type: 7 is Min/Max for one variable but Variable for
 * points. Single results are typed after "ac" has closed the editor. The number of "down" presses
 * follows the order of the result lines, so it must be counted again if that order changes. With
 * frequencies the sum is 5×2 + 6×5 + 7×3 = 61, and 61 ÷ 10 = 6.1. The curve examples use exact
 * data: x² + 1, 3·2^x and 3x². For the four points, b = 7 ÷ 5 = 1.4 and a = 4 − 1.4 × 2.5 = 0.5.
 */
export const statistics: ManualChapter = {
  id: "statistics",
  title: "Statistics and regression",
  summary: "Enter data, find means and deviations, and fit a line or a curve to points.",
  sections: [
    {
      id: "stat-types",
      title: "Choose a type",
      blocks: [
        {
          p: "Press {{menu}} and {{6}} for Statistics. Take 1-Variable for a list of values. Take one of the curves for points with x and y.",
        },
        table(
          ["Type", "Use it for"],
          [
            ["1:1-Variable", "Values such as marks or heights"],
            ["2:y=a+bx", "Points near a straight line"],
            ["3:y=a+bx+cx²", "Points near a parabola"],
            ["4:y=a+b·ln(x)", "Growth that slows down"],
            ["5:y=a·e^(bx)", "Growth by a constant rate, written with e"],
            ["6:y=a·b^x", "The same curve, with the factor b for each step"],
            ["7:y=a·x^b", "Points near a power of x"],
            ["8:y=a+b/x", "Values that fall towards a limit"],
          ],
        ),
      ],
    },
    {
      id: "stat-editor",
      title: "Enter data",
      blocks: [
        screen("menu 6 2 1 eq 2 eq", "The data editor with two values of x. Each y is 0 until you type it."),
        {
          p: "Type a value and press {{eq}} to go down. {{right}} leads to the next column, and {{del}} removes a whole row. {{ac}} closes the editor, and on an empty line it opens it again.",
        },
        example(
          "Enter 4, 6 and 8",
          [
            step(`${openEmpty}4, 6 and 8, each with =.`, `${emptyStatistics} 4 eq 6 eq 8 eq`),
            step("Press ▲ to look at the last value.", "up"),
          ],
          ["x3=8"],
        ),
        example(
          "Remove a value",
          [
            step(`${openEmpty}4, 6 and 8.`, `${emptyStatistics} 4 eq 6 eq 8 eq`),
            step("Press ▲ twice to reach the 6, then DEL. The 8 moves up.", "up up del"),
          ],
          ["x2=8"],
        ),
      ],
    },
    {
      id: "one-variable",
      title: "Mean, deviation and median",
      blocks: [
        {
          math: "\\bar x=\\frac{\\sum x}{n} \\qquad \\sigma_x=\\sqrt{\\frac{\\sum(x-\\bar x)^2}{n}} \\qquad s_x=\\sqrt{\\frac{\\sum(x-\\bar x)^2}{n-1}}",
          caption: "The mean, and the standard deviation for all members of a group (σ) or for a sample (s).",
        },
        { p: "{{optn}} and {{3}} show the results. {{down}} leads to further lines." },
        example(
          "The mean of eight values",
          [enterEightValues, step("Press OPTN and 3.", "optn 3")],
          ["x̄=5", "Σx=40", "Σx²=232", "σ²x=4"],
        ),
        example(
          "The deviations",
          [enterEightValues, step("Press OPTN and 3, then ▼ four times.", "optn 3 down down down down")],
          ["σx=2", "sx=2.138089935", "n=8"],
        ),
        example(
          "The median and the quartiles",
          [
            enterEightValues,
            step(
              "Press OPTN and 3, then ▼ until the last line.",
              "optn 3 down down down down down down down down down",
            ),
          ],
          ["Q1=4", "Med=4.5", "Q3=6", "max(x)=9"],
        ),
      ],
    },
    {
      id: "frequency",
      title: "Values that occur several times",
      blocks: [
        {
          p: "Press {{shift menu}}, {{6}} and {{1}} for a column Freq. There you type how often each value occurs; 1 is already there.",
        },
        example(
          "Marks of ten students",
          [
            step(
              "Switch the column on. Open Statistics, choose 1-Variable and delete old data with OPTN and 4.",
              `shift menu 6 1 ${emptyStatistics}`,
            ),
            step(
              "Enter the marks 5, 6 and 7. Press ▶ and enter 2, 5 and 3 as frequencies.",
              "5 eq 6 eq 7 eq right 2 eq 5 eq 3 eq",
            ),
            step("Press OPTN and 3 for the results.", "optn 3"),
          ],
          ["x̄=6.1", "Σx=61"],
        ),
      ],
    },
    {
      id: "regression",
      title: "Fit a straight line",
      blocks: [
        {
          math: "y=a+bx",
          caption:
            "b is the slope, and a is the y where x is 0. With r near 1 or −1, the points lie close to the line.",
        },
        {
          p: "Enter all x first. {{right}} then leads to the first y, and you enter the y values. {{optn}} and {{3}} show a, b and r.",
        },
        example(
          "A line through three points",
          [enterLinePoints, step("Press OPTN and 3.", "optn 3")],
          ["a=1", "b=2", "r=1"],
        ),
        example(
          "A line near four points",
          [
            step(
              "Open Statistics, choose 2:y=a+bx and delete old data with OPTN and 4. Enter 1, 2, 3 and 4 for x.",
              "menu 6 2 optn 4 1 eq 2 eq 3 eq 4 eq",
            ),
            step(
              "Press ▶ and enter 2, 3, 5 and 6 for y. Press OPTN and 3.",
              "right 2 eq 3 eq 5 eq 6 eq optn 3",
            ),
          ],
          ["a=0.5", "b=1.4", "r=0.9899494937"],
        ),
      ],
    },
    {
      id: "other-regressions",
      title: "Fit a curve",
      blocks: [
        {
          p: "Choose the curve in the first menu. Later {{optn}} and {{1}} open that menu again, and the data stay.",
        },
        example(
          "A parabola",
          [
            step(
              "Open Statistics, choose 3:y=a+bx+cx² and delete old data with OPTN and 4. Enter 0, 1, 2 and 3 for x.",
              "menu 6 3 optn 4 0 eq 1 eq 2 eq 3 eq",
            ),
            step(
              "Press ▶ and enter 1, 2, 5 and 10 for y. Press OPTN and 3.",
              "right 1 eq 2 eq 5 eq 1 0 eq optn 3",
            ),
          ],
          ["a=1", "b=0", "c=1"],
        ),
        example(
          "A number that doubles at each step",
          [
            step(
              "Open Statistics, choose 6:y=a·b^x and delete old data with OPTN and 4. Enter 0, 1 and 2 for x.",
              "menu 6 6 optn 4 0 eq 1 eq 2 eq",
            ),
            step("Press ▶ and enter 3, 6 and 12 for y. Press OPTN and 3.", "right 3 eq 6 eq 1 2 eq optn 3"),
          ],
          ["a=3", "b=2", "r=1"],
        ),
        example(
          "A power of x",
          [
            step(
              "Open Statistics, choose 7:y=a·x^b and delete old data with OPTN and 4. Enter 1, 2 and 4 for x.",
              "menu 6 7 optn 4 1 eq 2 eq 4 eq",
            ),
            step(
              "Press ▶ and enter 3, 12 and 48 for y. Press OPTN and 3.",
              "right 3 eq 1 2 eq 4 8 eq optn 3",
            ),
          ],
          ["a=3", "b=2", "r=1"],
        ),
      ],
    },
    {
      id: "two-variable-calc",
      title: "Means and sums of points",
      blocks: [
        { p: "{{optn}} and {{5}} show the results for x, for y and for both together." },
        example(
          "The mean of y",
          [
            enterLinePoints,
            step("Press OPTN and 5, then ▼ until you see ȳ.", "optn 5 down down down down down down"),
          ],
          ["ȳ=5"],
        ),
      ],
    },
    {
      id: "estimates",
      title: "Read a point off the curve",
      blocks: [
        {
          math: "\\hat y=a+bx \\qquad \\hat x=\\frac{y-a}{b}",
          caption: "The y that belongs to an x, and the x that belongs to a y.",
        },
        {
          p: "Close the editor with {{ac}} and type the value that you know. {{optn}} and {{9}} lead to ŷ and x̂, which go behind it.",
        },
        example(
          "The y for x = 10",
          [
            enterLinePoints,
            step("Press AC and type 10. Press OPTN and 9, choose 5:ŷ and press =.", "ac 1 0 optn 9 5 eq"),
          ],
          ["10ŷ", "21"],
        ),
        example(
          "The x for y = 21",
          [
            enterLinePoints,
            step("Press AC and type 21. Press OPTN and 9, choose 4:x̂ and press =.", "ac 2 1 optn 9 4 eq"),
          ],
          ["21x̂", "10"],
        ),
      ],
    },
    {
      id: "stat-menu",
      title: "Results in a calculation",
      blocks: [
        {
          p: "Close the editor with {{ac}}. Now {{optn}} also types single results, and you can calculate with them.",
        },
        table(
          ["OPTN", "With one variable", "With x and y"],
          [
            ["1", "Select Type", "Select Type"],
            ["2", "Editor", "Editor"],
            ["3", "1-Variable Calc", "Regression Calc"],
            ["4", "Delete All", "Delete All"],
            ["5", "Summation: Σx, Σx²", "2-Variable Calc"],
            ["6", "Variable: x̄, σx, sx, n and others", "Summation"],
            ["7", "Min/Max, also Q1, Med and Q3", "Variable"],
            ["8", "", "Min/Max"],
            ["9", "", "Regression: a, b, r, x̂, ŷ"],
          ],
        ),
        example(
          "Mean plus deviation",
          [
            enterEightValues,
            step(
              "Press AC, then OPTN, 6 and 1 for x̄, and press +. Press OPTN, 6 and 3 for σx, then =.",
              "ac optn 6 1 add optn 6 3 eq",
            ),
          ],
          ["x̄+σx", "7"],
        ),
        example(
          "The range of the values",
          [
            enterEightValues,
            step(
              "Press AC, then OPTN, 7 and 5 for max(x), and press −. Press OPTN, 7 and 1 for min(x), then =.",
              "ac optn 7 5 sub optn 7 1 eq",
            ),
          ],
          ["max(x)−min(x)", "7"],
        ),
        example(
          "The slope of the line",
          [enterLinePoints, step("Press AC. Press OPTN and 9, choose 2:b and press =.", "ac optn 9 2 eq")],
          ["2"],
        ),
      ],
    },
  ],
};
