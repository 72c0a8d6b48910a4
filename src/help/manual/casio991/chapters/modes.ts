/*
 * Explains the settings of the calculator as chapter data: first the menu that holds them, then
 * sections on single settings, and last the reset that undoes them. Most key strings open the
 * menu, pick a setting and a choice, and then run a calculation that makes the effect visible. A
 * setting lasts until it is changed, so the order inside a string matters: the gradian and mixed
 * number examples switch back after their result, not before it. The imported radians string
 * serves twice, once as the start of a longer string and once as a whole step.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step, table } from "../../../writing/builders.ts";
import { radians } from "../keys.ts";

/**
 * The settings table puts the starting choice first, which isn't the order of the keys: Norm 1
 * leads its row although 1 selects Fix, and d/c leads although 1 selects ab/c. Read the strings in
 * that light: in "shift menu 3 1 2 2 div 3 shift eq" the keys 3, 1 and 2 mean Number Format, Fix
 * and two decimals, and only then comes 2 ÷ 3, shown as 0.67. Links have the form chapter#section,
 * so "statistics#frequency" depends on the section id in the statistics chapter. The angle
 * 53.13010235 for 3 + 4i is in degrees.
 */
export const modes: ManualChapter = {
  id: "modes",
  title: "Modes and settings",
  summary: "How you type, how answers look, the angle unit, and how to bring the first settings back.",
  sections: [
    {
      id: "setup-menu",
      title: "The SETUP menu",
      blocks: [
        screen("shift menu", "The first settings. ▼ leads to the others."),
        {
          p: "{{shift menu}} opens SETUP. Press the number of a setting, then the number of your choice. It stays until you change it. From a form or a table SETUP doesn't open: go back to Calculate first.",
        },
        table(
          ["Setting", "Choices, the first one as at the start"],
          [
            ["1:Input/Output", "MathI/MathO, MathI/DecimalO, LineI/LineO, LineI/DecimalO"],
            ["2:Angle Unit", "Degree, Radian, Gradian"],
            ["3:Number Format", "Norm 1, Norm 2, Fix 0 to 9, Sci 0 to 9"],
            ["4:Fraction Result", "d/c (fraction), ab/c (mixed number)"],
            ["5:Complex", "a+bi, r∠θ"],
            ["6:Statistics", "Frequency Off, On"],
            ["7:Table", "f(x), or f(x) and g(x)"],
          ],
        ),
      ],
    },
    {
      id: "input-output",
      title: "Textbook or one line, exact or decimal",
      blocks: [
        screen("shift menu 1", "The first three of four choices."),
        { p: "The first word says how you type, the second how the answer looks." },
        table(
          ["Choice", "You type", "The answer"],
          [
            ["MathI/MathO", "As in a textbook", "Exact where it can be"],
            ["MathI/DecimalO", "As in a textbook", "Always a decimal"],
            ["LineI/LineO", "In one line: 1⌟3 is 1/3", "Fractions exact, roots and π as decimals"],
            ["LineI/DecimalO", "In one line", "Always a decimal"],
          ],
        ),
        example(
          "Always decimals",
          [
            step(
              "In SETUP choose Input/Output, then 2:MathI/DecimalO. Type 1/3 and press =.",
              "shift menu 1 2 1 frac 3 eq",
            ),
          ],
          ["0.3333333333"],
        ),
        example(
          "Type a root in one line",
          [
            step(
              "In SETUP choose Input/Output, then 3:LineI/LineO. Press √, type 2, close the bracket and press =.",
              "shift menu 1 3 sqrt 2 rparen eq",
            ),
          ],
          ["1.414213562"],
        ),
      ],
    },
    {
      id: "angle-unit",
      title: "Degrees, radians and gradians",
      blocks: [
        screen("shift menu 2", "The three angle units."),
        {
          p: "D, R or G at the top of the display shows the unit. A right angle is 90°, π/2 radians or 100 gradians.",
        },
        example(
          "The sine of π/6",
          [
            step(
              "In SETUP choose Angle Unit, then 2:Radian. Press sin, type π ÷ 6 with SHIFT and ×10ˣ for π, close the bracket and press =.",
              `${radians} sin shift ee div 6 rparen eq`,
            ),
          ],
          ["1/2"],
        ),
        example(
          "The sine of 100 gradians",
          [
            step(
              "In SETUP choose Angle Unit, then 3:Gradian. Work out sin(100) and choose 1:Degree again.",
              "shift menu 2 3 sin 1 0 0 rparen eq shift menu 2 1",
            ),
          ],
          ["1"],
        ),
      ],
    },
    {
      id: "number-format",
      title: "The number of decimals",
      blocks: [
        screen("shift menu 3", "The three kinds of number format."),
        {
          p: "Fix sets how many decimals you see, and Sci how many digits before a power of ten. Norm shows as many as needed: Norm 1 takes a power of ten for decimals below 0.01, Norm 2 only for very small ones.",
        },
        example(
          "Two decimals",
          [
            step(
              "In SETUP choose Number Format, then 1:Fix and 2. Type 2 ÷ 3, then press SHIFT and = for a decimal.",
              "shift menu 3 1 2 2 div 3 shift eq",
            ),
          ],
          ["0.67"],
        ),
        example(
          "Three digits and a power of ten",
          [
            step(
              "In SETUP choose Number Format, then 2:Sci and 3. Type 12345 and press =.",
              "shift menu 3 2 3 1 2 3 4 5 eq",
            ),
          ],
          ["1.23×10^4"],
        ),
        example(
          "Small decimals without a power of ten",
          [
            step(
              "In SETUP choose Number Format, then 3:Norm and 2. Type 1 ÷ 200, then press SHIFT and =.",
              "shift menu 3 3 2 1 div 2 0 0 shift eq",
            ),
          ],
          ["0.005"],
        ),
      ],
    },
    {
      id: "fraction-result",
      title: "Fractions or mixed numbers",
      blocks: [
        { p: "Answers above 1 are fractions such as 7/2. Choose ab/c to see them as mixed numbers." },
        example(
          "Always mixed numbers",
          [
            step(
              "In SETUP choose Fraction Result, then 1:ab/c. Type 7/2, press = and choose 2:d/c again.",
              "shift menu 4 1 7 frac 2 eq shift menu 4 2",
            ),
          ],
          ["3 1/2"],
        ),
      ],
    },
    {
      id: "complex-format",
      title: "How complex numbers look",
      blocks: [
        { p: "Complex answers have the form a+bi. Choose r∠θ to see their length and angle." },
        example(
          "3 + 4i by length and angle",
          [
            step("In SETUP choose Complex, then 2:r∠θ.", "shift menu 5 2"),
            step(
              "Press MENU and 2 for Complex. Type 3 + 4i, with ENG for i, and press =.",
              "menu 2 3 add 4 eng eq",
            ),
          ],
          ["5∠53.13010235"],
        ),
        { see: ["complex#polar-form"] },
      ],
    },
    {
      id: "statistics-frequency",
      title: "A column for how often a value occurs",
      blocks: [
        {
          p: "Choose Statistics in SETUP, then On. The data editor now has a column Freq, so that you type a value only once.",
        },
        { see: ["statistics#frequency"] },
      ],
    },
    {
      id: "reset-settings",
      title: "Bring the first settings back",
      blocks: [
        screen("shift 9", "The three resets."),
        { p: "{{shift 9}} and {{1}} reset all settings. Variables, data and earlier lines stay." },
        example(
          "Reset the settings",
          [
            step("Choose radians, to have something to reset.", radians),
            step(
              "Press SHIFT and 9, then 1:Setup Data. Work out sin(30): degrees are back.",
              "shift 9 1 sin 3 0 rparen eq",
            ),
          ],
          ["1/2"],
        ),
      ],
    },
  ],
};
