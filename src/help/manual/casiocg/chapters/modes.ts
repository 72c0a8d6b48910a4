/*
 * Shows how settings change the way input, answers and graphs look, with an example for the
 * settings that affect a calculation. An example walks down SET UP to a line, picks a choice with
 * an F key, leaves with EXIT and then works something out. The walk is a fixed number of ▼ presses
 * counted from the top line, so key strings depend on the order of the lines in SET UP. Because a
 * setting stays until it is changed, several examples end by putting the first choice back, and
 * some results are read only after that.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, shownStep, step, table } from "../../../writing/builders.ts";
import { complexNumbers } from "../keys.ts";

/**
 * Opens SET UP and moves from Input/Output to Display, the eighth line in the table below, hence
 * seven ▼. The string stops on that line without choosing anything, so a caller adds the F key: f3
 * for Fix, f4 for Sci, f1 for Norm1. One further ▼ reaches Digits, where F1 stands for 0, so F3
 * means 2 and F4 means 3. EXIT has to follow before a calculation can be typed. If a line were
 * added above Display, this count and the table would have to change together.
 */
const DISPLAY_KEYS = "shift menu down down down down down down down";
const backToNorm = step(
  "Go back to Display in SET UP. Press F1 for Norm1 and EXIT.",
  `${DISPLAY_KEYS} f1 exit`,
);

/**
 * The two examples on decimals expect the text seen after the return to Norm1, not the rounded one
 * on the way. With Fix and 2 digits, 2÷3 appears as 0.67 and ends as 0.6666666667; with Sci and 3
 * digits, 24690 appears as 2.47×10⁴ and ends as 24690. Moving the return step would make those
 * expected texts wrong. The sine of 100 gradians is 1 because 200 gradians are half a turn, so 100
 * are a right angle. The root of −4 needs a+bi first, since Real answers with an error.
 */
export const modes: ManualChapter = {
  id: "modes",
  title: "SET UP and modes",
  summary: "How you type and how answers look, the angle unit, complex answers and the look of graphs.",
  sections: [
    {
      id: "setup-screen",
      title: "SET UP",
      blocks: [
        screen("shift menu", "SET UP. The labels at the bottom are the choices for the selected line."),
        {
          p: "{{shift menu}} opens SET UP. Go to a line with {{down}}, choose with an F key and press {{exit}}. A setting stays until you change it.",
        },
        screen("shift menu down down", "On the line Angle, F1 to F3 choose the angle unit."),
        table(
          ["Line", "Choices, the first one as at the start"],
          [
            ["Input/Output", "Math, Line"],
            ["Frac Result", "d/c (fraction), ab/c (mixed number)"],
            ["Angle", "Rad, Deg, Gra"],
            ["Complex Mode", "Real, a+bi, r∠θ"],
            ["Coord", "On, Off"],
            ["Grid", "Off, On, Line"],
            ["Axes", "On, Off"],
            ["Display", "Norm1, Norm2, Fix, Sci"],
            ["Digits", "2 at the start. 0 to 9, for Fix and Sci"],
          ],
        ),
      ],
    },
    {
      id: "input-output",
      title: "Textbook or one line",
      blocks: [
        {
          p: "Math shows fractions, roots and powers as in a textbook, and answers are exact. With Line you type in one line and get decimals: 1⌟3 is 1/3.",
        },
        example(
          "A fraction in one line, and back",
          [
            step("Press SHIFT and MENU. Press F2 for Line, then EXIT.", "shift menu f2 exit"),
            shownStep("Type 1, press the fraction key, type 3 and press EXE.", "1 frac 3 exe"),
            step(
              "Press SHIFT and MENU, F1 for Math and EXIT. The answer is exact again.",
              "shift menu f1 exit",
            ),
          ],
          ["1⌟3", "1/3"],
        ),
      ],
    },
    {
      id: "angle-setting",
      title: "Radians, degrees and gradians",
      blocks: [
        {
          math: "\\pi\\ \\text{rad}=180^\\circ=200\\ \\text{gra}",
          caption: "Half a turn in each unit. R, D or G at the top of the display shows which one is on.",
        },
        example(
          "The sine of 100 gradians",
          [
            step(
              "Press SHIFT and MENU. Go down to Angle, press F3 for Gra and then EXIT.",
              "shift menu down down f3 exit",
            ),
            step("Press sin, type 100 and press EXE.", "sin 1 0 0 exe"),
          ],
          ["sin(100", "1"],
        ),
      ],
    },
    {
      id: "fraction-setting",
      title: "Fractions or mixed numbers",
      blocks: [
        { p: "Answers above 1 are fractions such as 7/2. Choose ab/c to see them as mixed numbers." },
        example(
          "7/2 as a mixed number at once",
          [
            step(
              "Press SHIFT and MENU. Go down to Frac Result, press F2 for ab/c and then EXIT.",
              "shift menu down f2 exit",
            ),
            step("Type 7/2 and press EXE.", "7 frac 2 exe"),
            step(
              "For fractions again, go back to Frac Result. Press F1 for d/c and EXIT.",
              "shift menu down f1 exit",
            ),
          ],
          ["3⌟1/2"],
        ),
      ],
    },
    {
      id: "complex-setting",
      title: "Complex answers",
      blocks: [
        {
          p: "With Real, the root of a negative number is an error. With a+bi it has an answer, and r∠θ shows that answer by its length and angle.",
        },
        example(
          "The root of −4",
          [
            step(
              "Press SHIFT and MENU. Go down to Complex Mode, press F2 for a+bi and then EXIT.",
              complexNumbers,
            ),
            step("Press SHIFT and x² for the root. Type −4 and press EXE.", "shift sq neg 4 exe"),
          ],
          ["2i"],
        ),
      ],
    },
    {
      id: "display-format",
      title: "The number of decimals",
      blocks: [
        {
          p: "Fix sets how many decimals you see, and Sci how many digits before a power of ten. Norm1 and Norm2 show as many as needed; Norm2 writes 0.005 where Norm1 writes 5×10⁻³.",
        },
        example(
          "Two decimals, then all of them",
          [
            step("Press SHIFT and MENU. Go down to Display and press F3 for Fix.", `${DISPLAY_KEYS} f3`),
            step("Go down to Digits, press F3 for 2 and then EXIT.", "down f3 exit"),
            shownStep("Type 2 ÷ 3 and press EXE, then S⇔D for the decimal.", "2 div 3 exe sd"),
            backToNorm,
          ],
          ["2÷3", "0.6666666667"],
        ),
        example(
          "Three digits and a power of ten, and back",
          [
            step("Press SHIFT and MENU. Go down to Display and press F4 for Sci.", `${DISPLAY_KEYS} f4`),
            step("Go down to Digits, press F4 for 3 and then EXIT.", "down f4 exit"),
            shownStep("Work out 12345 × 2.", "1 2 3 4 5 mul 2 exe"),
            backToNorm,
          ],
          ["12345×2", "24690"],
        ),
      ],
    },
    {
      id: "graph-settings",
      title: "The look of graphs",
      blocks: [
        {
          p: "Grid draws a grid behind the curves, and Axes hides the axes when it is off. Coord shows where the pointer stands while you choose a part of a graph with ZOOM.",
        },
      ],
    },
  ],
};
