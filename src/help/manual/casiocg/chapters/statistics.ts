/*
 * Builds the chapter that goes from typing data into lists to means, quartiles and fitted curves,
 * and ends with the errors for missing data. An example pairs steps, each with words for the
 * reader and a key script, with the text expected on the display after the last step. The examples
 * begin with openLists, save the one that copies a line to Graph, which empties the function list
 * first. Values typed in one example aren't used by the next, so the shared point data are entered
 * anew each time.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, shownStep, step, table } from "../../../writing/builders.ts";
import { functionGraphs, openLists } from "../keys.ts";

const enterOneToFive = step("Enter 1, 2, 3, 4 and 5 in List 1.", "1 exe 2 exe 3 exe 4 exe 5 exe");
/** Points on the line y = 2x + 1. */
const enterLinePoints = [
  enterOneToFive,
  step(
    "Press ▶, then ▲ until the first line. Enter 3, 5, 7, 9 and 11 in List 2.",
    "right up up up up up 3 exe 5 exe 7 exe 9 exe 1 1 exe",
  ),
];

export const statistics: ManualChapter = {
  id: "statistics",
  title: "Statistics: lists and calculations",
  summary: "Enter data in lists, find means and deviations, and fit a line or a curve to points.",
  sections: [
    {
      id: "list-editor",
      title: "Enter data",
      blocks: [
        {
          p: "Press {{menu}} and {{2}} for the lists. Type a value and press {{exe}} to go down. {{f6}} {{f2}} empties the selected list, and the examples begin with empty lists.",
        },
        example(
          "Enter 4, 6 and 8",
          [
            openLists,
            step("Type 4, 6 and 8, each with EXE.", "4 exe 6 exe 8 exe"),
            step("Press ▲ to look at the last value.", "up"),
          ],
          ["List 1[3]=8"],
        ),
        example(
          "Remove a value",
          [
            openLists,
            step("Enter 4, 6 and 8.", "4 exe 6 exe 8 exe"),
            step("Press ▲ twice to reach the 6, then DEL. The 8 moves up.", "up up del"),
          ],
          ["List 1[2]=8"],
        ),
        example(
          "Put a value in between",
          [
            openLists,
            step("Enter 4, 6 and 8.", "4 exe 6 exe 8 exe"),
            step("Go up to the 6. Press F6, then F3 for INS, and enter 5.", "up up f6 f3 5 exe"),
          ],
          ["List 1[3]=6"],
          { result: "4, 5, 6 and 8 in List 1, with the 6 selected" },
        ),
      ],
    },
    {
      id: "one-variable",
      title: "Mean, deviation and median",
      blocks: [
        {
          math: "\\begin{gathered}\\bar x=\\frac{\\sum x}{n} \\\\[1ex] \\sigma_x=\\sqrt{\\frac{\\sum(x-\\bar x)^2}{n}} \\quad s_x=\\sqrt{\\frac{\\sum(x-\\bar x)^2}{n-1}}\\end{gathered}",
          caption: "The mean, and the standard deviation for all members of a group (σ) or for a sample (s).",
        },
        { p: "{{f2}} {{f1}} shows the results for List 1. {{down}} leads to further lines." },
        example(
          "Mean and deviations of five values",
          [openLists, enterOneToFive, step("Press F2 for CALC and F1 for 1-VAR.", "f2 f1")],
          ["1-Variable", "x̄=3", "Σx=15", "Σx²=55", "σx=1.414213562", "sx=1.58113883"],
        ),
        example(
          "Median and quartiles",
          [
            openLists,
            step(
              "Enter 2, 4, 4, 4, 5, 5, 7 and 9, each with EXE.",
              "2 exe 4 exe 4 exe 4 exe 5 exe 5 exe 7 exe 9 exe",
            ),
            step("Press F2 and F1, then ▼ five times.", "f2 f1 down down down down down"),
          ],
          ["n=8", "Q1=4", "Med=4.5", "Q3=6"],
        ),
        example(
          "Marks of ten students",
          [
            openLists,
            step("Enter the marks 5, 6 and 7 in List 1.", "5 exe 6 exe 7 exe"),
            step(
              "Press ▶, then ▲ three times. Enter 2, 5 and 3 in List 2: how often each mark occurs.",
              "right up up up 2 exe 5 exe 3 exe",
            ),
            step(
              "Press F2 and F4 for SET. Go down to 1Var Freq, enter 2 for List 2 and press EXIT.",
              "f2 f4 down 2 exe exit",
            ),
            shownStep("Press F1 for the results. The mean is 6.1.", "f1"),
            step("Press EXIT, then F4. Set 1Var Freq back to 1 and press EXIT.", "exit f4 down 1 exe exit"),
            step("Press F1 again: now each mark counts once.", "f1"),
          ],
          ["x̄=6", "Σx=18"],
        ),
      ],
    },
    {
      id: "two-variable",
      title: "Means and sums of points",
      blocks: [
        {
          p: "For points, List 1 holds x and List 2 holds y. {{f2}} {{f2}} shows the results, first those for x.",
        },
        example(
          "The mean of y",
          [
            openLists,
            ...enterLinePoints,
            step("Press F2 and F2, then ▼ until you see ȳ.", "f2 f2 down down"),
          ],
          ["ȳ=7"],
        ),
        example(
          "The sum of all x times y",
          [
            openLists,
            ...enterLinePoints,
            step("Press F2 and F2, then ▼ until you see Σxy.", "f2 f2 down down down down down down down"),
          ],
          ["Σxy=125"],
        ),
      ],
    },
    {
      id: "regression",
      title: "Fit a line or a curve",
      blocks: [
        {
          math: "y=ax+b",
          caption:
            "a is the slope, and b is the y where x is 0. With r near 1 or −1, the points lie close to the line.",
        },
        {
          p: "{{f2}} {{f3}} opens the curves. With the result on the display, {{f1}} copies the function to the Graph app, and {{f6}} draws it with the points.",
        },
        table(
          ["REG", "The curve"],
          [
            ["{{f1}} X", "A line: {{f1}} for ax+b, {{f2}} for a+bx"],
            ["{{f2}} Med", "A line through medians, which ignores single wild points"],
            ["{{f3}} X², {{f4}} X³, {{f5}} X⁴", "A parabola, or a curve with x³ or x⁴"],
            ["{{f6}} {{f1}} Log", "a + b·ln(x): growth that slows down"],
            ["{{f6}} {{f2}} Exp", "Growth by a constant rate: {{f1}} for ae^bx, {{f2}} for ab^x"],
            ["{{f6}} {{f3}} Power", "a·x^b: a power of x"],
            ["{{f6}} {{f4}} Sin", "A wave"],
            ["{{f6}} {{f5}} Lgst", "Growth towards a limit"],
          ],
        ),
        example(
          "A line through five points",
          [
            openLists,
            ...enterLinePoints,
            step("Press F2 and F3 for REG. Press F1 for X and F1 for ax+b.", "f2 f3 f1 f1"),
          ],
          ["LinearReg(ax+b)", "a=2", "b=1", "r=1"],
        ),
        example(
          "The y for x = 10",
          [
            openLists,
            ...enterLinePoints,
            step("Press F2 and F3, then F1 and F1 for the line. Press F6 to draw it.", "f2 f3 f1 f1 f6"),
            step(
              "Press SHIFT and F5 for G-SOLV. Press F6 and F1 for Y-CAL, type 10 and press EXE.",
              "shift f5 f6 f1 1 0 exe",
            ),
          ],
          ["X=10 Y=21"],
        ),
        example(
          "Keep the line as Y1",
          [
            step("Open Graph with an empty list.", functionGraphs),
            openLists,
            ...enterLinePoints,
            step("Press F2 and F3, then F1 and F1 for the line. Press F1 for COPY.", "f2 f3 f1 f1 f1"),
          ],
          ["Copied to Y1", "Y1=2X+1"],
        ),
        example(
          "A parabola",
          [
            openLists,
            step("Enter 0, 1, 2 and 3 in List 1.", "0 exe 1 exe 2 exe 3 exe"),
            step(
              "Press ▶, then ▲ four times. Enter 1, 2, 5 and 10 in List 2.",
              "right up up up up 1 exe 2 exe 5 exe 1 0 exe",
            ),
            step("Press F2 and F3, then F3 for X².", "f2 f3 f3"),
          ],
          ["QuadReg", "a=1", "b=0", "c=1"],
        ),
        example(
          "A number that doubles at each step",
          [
            openLists,
            step("Enter 0, 1 and 2 in List 1.", "0 exe 1 exe 2 exe"),
            step(
              "Press ▶, then ▲ three times. Enter 3, 6 and 12 in List 2.",
              "right up up up 3 exe 6 exe 1 2 exe",
            ),
            step("Press F2 and F3. Press F6, F2 for Exp and F2 for ab^x.", "f2 f3 f6 f2 f2"),
          ],
          ["ExpReg(a·b^x)", "a=3", "b=2"],
        ),
      ],
    },
    {
      id: "stat-errors",
      title: "When data are missing",
      blocks: [
        example(
          "Empty lists",
          [openLists, step("Press F2 for CALC and F1 for 1-VAR.", "f2 f1")],
          ["Dimension ERROR"],
        ),
        example(
          "A y is missing",
          [
            openLists,
            step("Enter 1, 2 and 3 in List 1.", "1 exe 2 exe 3 exe"),
            step("Press ▶, then ▲ three times. Enter only 4 and 5 in List 2.", "right up up up 4 exe 5 exe"),
            step("Press F2 and F2 for 2-VAR.", "f2 f2"),
          ],
          ["Dimension ERROR"],
        ),
      ],
    },
  ],
};
