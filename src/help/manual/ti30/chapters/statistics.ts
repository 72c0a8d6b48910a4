/*
 * Teaches the lists and the statistics built on them, from typing values to fitting curves.
 * Explanations alternate with examples, each pairing an instruction in words with the same presses
 * as a key string, followed by lines expected on the display. The list contents are the shared
 * state: a calculation reads whatever L1 and L2 hold, so the examples that calculate begin with
 * NEW_DATA_KEYS and then type their own values. From there the path is the same: fill L1, go right
 * for L2, open STAT, pick an item and confirm its questions with enter.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, flowDiagram, screen, step, table } from "../../../writing/builders.ts";
import { NEW_DATA_KEYS } from "../keys.ts";

/**
 * Wording, keys and expected lines must change together. After one data press, 4 is a value; after
 * two, it clears the lists. 1-Var Stats takes two enters, for DATA and FRQ; 2-Var Stats and the
 * curves take three. Results scroll one line per down, so eight presses put items 8 to B on show.
 * For 6, 8 and 10 the squared distances 4+0+4 over n−1=2 give Sx=2. Quartiles leave out the
 * median: 1 and 3 give Q1=2. Frequencies 5, 3, 2 give n=10 and 17/10=1.7. The line has a=7/5=1.4
 * and b=4−1.4·2.5=0.5.
 */
export const statistics: ManualChapter = {
  id: "statistics",
  title: "Data and statistics",
  summary: "Fill the lists, find means and deviations, and fit a line or a curve.",
  sections: [
    {
      id: "enter-data",
      title: "Enter data",
      blocks: [
        screen("data 4 enter 6 enter 8 enter", "The data editor with three values in L1."),
        {
          p: "{{data}} opens the lists L1, L2 and L3. Type a value and press {{enter}} to store it and move down; {{right}} leads to the next list.",
        },
        example(
          "Enter 6, 8 and 10",
          [
            step(
              "Open the data editor, press data again and 4 to empty all lists. Enter the three values, then press ▲ to look at the last one.",
              `${NEW_DATA_KEYS} 6 enter 8 enter 1 0 enter up`,
            ),
          ],
          ["L1(3)=10"],
        ),
        example(
          "Remove a value",
          [
            step(
              "Start with empty lists again and enter 4, 6 and 8. Press ▲ twice to reach the 6, then delete: the 8 moves up.",
              `${NEW_DATA_KEYS} 4 enter 6 enter 8 enter up up delete`,
            ),
          ],
          ["L1(2)=8"],
        ),
        example(
          "Empty L1",
          [step("Enter 4 and 6 in L1. Press data, then 1 for Clear L1.", "data 4 enter 6 enter data 1")],
          ["L1(1)="],
        ),
        {
          p: "A list can be worked out from another one by a formula. Go to the list, press {{data}} and {{right}}, and choose 1:Add/Edit Frmla.",
        },
        {
          p: "In the formula, {{data}} types the name of a list. The mark ♦ shows that a list follows a formula: it changes with the other list.",
        },
        example(
          "L2 is ten times L1",
          [
            step(
              "Empty all lists, enter 1, 2 and 3 in L1 and press ▶. Press data, ▶ and 1, type the formula L1 × 10 (data and 1 for L1), press enter, then ▼ twice.",
              `${NEW_DATA_KEYS} 1 enter 2 enter 3 enter right data right 1 data 1 mul 1 0 enter down down`,
            ),
          ],
          ["L2♦", "L2(3)=30"],
        ),
        screen(
          "data 1 enter 2 enter 3 enter right data right 1 data 1 mul 2 enter",
          "L2 holds the double of L1 by a formula.",
        ),
        { see: ["enter-data-lists"] },
      ],
    },
    {
      id: "one-var",
      title: "Mean, deviation and quartiles",
      blocks: [
        flowDiagram("From the data to the results.", [
          "{{data}}, then the values",
          "{{2nd data}} and {{1}}",
          "{{enter}} for DATA and FRQ",
          "{{down}} for more results",
        ]),
        {
          math: "\\bar{x}=\\frac{\\sum x}{n} \\quad S_x=\\sqrt{\\frac{\\sum d^2}{n-1}} \\quad \\sigma_x=\\sqrt{\\frac{\\sum d^2}{n}}",
          caption:
            "d is the distance of a value from the mean. Take Sx for a sample and σx when the data are the whole group.",
        },
        screen("2nd data", "The menu STAT."),
        {
          p: "1-Var Stats asks two things. DATA is the list with the values, and FRQ says how often each value counts: ONE means once.",
        },
        table(
          ["Result", "What it is"],
          [
            ["n", "How many values there are"],
            ["x̄", "The mean"],
            ["Sx and σx", "The standard deviations"],
            ["Σx and Σx²", "The sum of the values and of their squares"],
            ["minX and maxX", "The smallest and the largest value"],
            ["Q1, Med and Q3", "The lower quartile, the median and the upper quartile"],
          ],
        ),
        example(
          "The mean of 6, 8 and 10",
          [
            step(
              "Open the data editor, press data and 4 to empty the lists, and enter the values. Press 2nd and stat, then 1, then enter twice.",
              `${NEW_DATA_KEYS} 6 enter 8 enter 1 0 enter 2nd data 1 enter enter`,
            ),
          ],
          ["1:n=3", "2:x̄=8", "3:Sx=2"],
        ),
        example(
          "The deviation of a whole group",
          [
            step(
              "Enter 2, 4, 4, 4, 5, 5, 7 and 9 in empty lists and run 1-Var Stats. Press ▼ three times to see σx.",
              `${NEW_DATA_KEYS} 2 enter 4 enter 4 enter 4 enter 5 enter 5 enter 7 enter 9 enter 2nd data 1 enter enter down down down`,
            ),
          ],
          ["4:σx=2", "5:Σx=40"],
        ),
        example(
          "Median and quartiles",
          [
            step(
              "Enter 1, 3, 5, 7 and 9 in empty lists and run 1-Var Stats. Press ▼ eight times to reach the end of the results.",
              `${NEW_DATA_KEYS} 1 enter 3 enter 5 enter 7 enter 9 enter 2nd data 1 enter enter down down down down down down down down`,
            ),
          ],
          ["8:Q1=2", "9:Med=5", "A:Q3=8", "B:maxX=9"],
        ),
        {
          note: "When a value occurs several times, enter it once in L1 and how often it occurs beside it in L2. These frequencies are whole numbers from 0 to 99.",
        },
        example(
          "Values with frequencies",
          [
            step(
              "In empty lists enter 1, 2 and 3 in L1, press ▶ and enter 5, 3 and 2 in L2. Choose 1-Var Stats, press enter, move FRQ to L2 with ▶ ▶ and press enter.",
              `${NEW_DATA_KEYS} 1 enter 2 enter 3 enter right 5 enter 3 enter 2 enter 2nd data 1 enter right right enter`,
            ),
          ],
          ["1-Var:L1,L2", "1:n=10", "2:x̄=1.7"],
        ),
        { see: ["one-variable-stats", "frequency-data", "standard-deviation", "mean-median-mode"] },
      ],
    },
    {
      id: "two-var",
      title: "Pairs of values",
      blocks: [
        {
          math: "r=\\frac{\\sum (x-\\bar{x})(y-\\bar{y})}{\\sqrt{\\sum (x-\\bar{x})^2\\,\\sum (y-\\bar{y})^2}}",
          caption: "r is near 1 or −1 when the points lie close to a line, and near 0 when they don't.",
        },
        {
          p: "Empty the lists with {{data data 4}}. Enter the x values in L1 and the y values beside them in L2. 2-Var Stats shows the results of both lists, and at the end the line of best fit y = ax + b.",
        },
        example(
          "The means of x and y",
          [
            step(
              "In empty lists enter 1, 2 and 3 in L1, press ▶ and enter 4, 6 and 8 in L2. Press 2nd and stat, then 2, then enter three times, and ▼ three times.",
              `${NEW_DATA_KEYS} 1 enter 2 enter 3 enter right 4 enter 6 enter 8 enter 2nd data 2 enter enter enter down down down`,
            ),
          ],
          ["3:Sx=1", "5:ȳ=6", "6:Sy=2"],
        ),
        example(
          "The line through the same points",
          [
            step(
              "Enter the same data and run 2-Var Stats. Press ▼ until the results end: the line is y = 2x + 2.",
              `${NEW_DATA_KEYS} 1 enter 2 enter 3 enter right 4 enter 6 enter 8 enter 2nd data 2 enter enter enter down down down down down down down down down down down down down`,
            ),
          ],
          ["D:a=2", "E:b=2", "F:r=1", "G:r²=1"],
        ),
        { see: ["two-variable-stats", "correlation"] },
      ],
    },
    {
      id: "regression",
      title: "Fit a line or a curve",
      blocks: [
        {
          math: "ax+b \\;\\; ax^2+bx+c \\;\\; ab^x \\;\\; a+b\\ln x \\;\\; ax^b",
          caption: "The five curves, in the order of the menu.",
        },
        {
          p: "Open STAT with {{2nd data}}, press the number of the curve and then {{enter}} three times. It takes x from L1 and y from L2; {{data data 4}} empties both lists.",
        },
        table(
          ["Item", "Curve", "Your data"],
          [
            ["3:LinReg ax+b", "A line", "At least 2 points"],
            ["4:QuadraticReg", "A parabola", "At least 3 points"],
            ["5:ExpReg", "Growth by the same factor", "y above 0"],
            ["6:LnReg", "Growth that slows down", "x above 0"],
            ["7:PwrReg", "A power of x", "x and y above 0"],
          ],
        ),
        example(
          "A line",
          [
            step(
              "In empty lists enter 1, 2, 3 and 4 in L1 and 2, 3, 5 and 6 in L2. Open STAT, press 3, then enter three times: the line is y = 1.4x + 0.5.",
              `${NEW_DATA_KEYS} 1 enter 2 enter 3 enter 4 enter right 2 enter 3 enter 5 enter 6 enter 2nd data 3 enter enter enter`,
            ),
          ],
          ["y=ax+b", "1:a=1.4", "2:b=0.5", "3:r²=0.98"],
        ),
        example(
          "A parabola",
          [
            step(
              "In empty lists enter 0, 1 and 2 in L1 and 1, 4 and 11 in L2. Open STAT, press 4, then enter three times: the curve is y = 2x² + x + 1.",
              `${NEW_DATA_KEYS} 0 enter 1 enter 2 enter right 1 enter 4 enter 1 1 enter 2nd data 4 enter enter enter`,
            ),
          ],
          ["y=ax²+bx+c", "1:a=2", "2:b=1", "3:c=1"],
        ),
        example(
          "A value that doubles",
          [
            step(
              "In empty lists enter 1, 2 and 3 in L1 and 3, 6 and 12 in L2. Open STAT, press 5, then enter three times: b = 2 is the factor.",
              `${NEW_DATA_KEYS} 1 enter 2 enter 3 enter right 3 enter 6 enter 1 2 enter 2nd data 5 enter enter enter`,
            ),
          ],
          ["y=a*b^x", "1:a=1.5", "2:b=2"],
        ),
        example(
          "Growth that slows down",
          [
            step(
              "In empty lists enter 1, 2 and 4 in L1 and 5, 7 and 9 in L2. Open STAT, press 6, then enter three times.",
              `${NEW_DATA_KEYS} 1 enter 2 enter 4 enter right 5 enter 7 enter 9 enter 2nd data 6 enter enter enter`,
            ),
          ],
          ["y=a+b ln(x)", "1:a=5", "2:b=2.885390082"],
        ),
        example(
          "A power of x",
          [
            step(
              "In empty lists enter 1, 2 and 4 in L1 and 3, 12 and 48 in L2. Open STAT, press 7, then enter three times: the curve is y = 3x².",
              `${NEW_DATA_KEYS} 1 enter 2 enter 4 enter right 3 enter 1 2 enter 4 8 enter 2nd data 7 enter enter enter`,
            ),
          ],
          ["y=a*x^b", "1:a=3", "2:b=2"],
        ),
        { note: "r² tells how well the curve fits: 1 means that it runs through every point." },
        { see: ["linear-regression", "quadratic-regression", "exponential-regression"] },
      ],
    },
  ],
};
