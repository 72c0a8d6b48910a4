/*
 * Builds the chapter on complex numbers as constant data, going from plain arithmetic through the
 * parts of a number to its length and angle. Text, notes and formulas are literal objects, while
 * `screen`, `table` and `example` make the other blocks at load time. The examples open the
 * Complex app themselves with `menu 2`, so none needs the one before it to have left that app
 * open. The choice of a+bi is made only in the first example, and the later results in that form,
 * such as 1-2i, rest on it. The angles 45 and 53.13010235 also need the calculator to be in
 * degrees.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step, table } from "../../../writing/builders.ts";

/**
 * Equal digits in a row can have different jobs: in `menu 2 optn 1 1 add eng` the first 1 picks
 * Argument and the second starts 1 + i, and in `menu 2 2 shift neg 3 0` the second 2 is the
 * length. Argument and Conjugate need a closing `rparen`, but the length is typed between bars and
 * goes straight to `eq`. Results can be checked by hand: (1+2i)(3−i) = 3 − i + 6i + 2 = 5+5i,
 * √(3²+4²) = 5, and 6∠30 is 6·cos 30° + 6·sin 30°·i = 3√3+3i. Backslashes in `math` are doubled
 * because a single one in `\theta` would become a tab.
 */
export const complexNumbers: ManualChapter = {
  id: "complex",
  title: "Complex numbers",
  summary: "Calculate with i, take a complex number apart, and write it by length and angle.",
  sections: [
    {
      id: "complex-app",
      title: "Calculate with i",
      blocks: [
        { p: "Press {{menu}} and {{2}} for the Complex app. There {{eng}} types i." },
        example(
          "Multiply two complex numbers",
          [
            step(
              "In SETUP choose Complex, then 1:a+bi. Open Complex and type 1 + 2i in brackets, with ENG for i. Type 3 − i in brackets and press =.",
              "shift menu 5 1 menu 2 lparen 1 add 2 eng rparen lparen 3 sub eng rparen eq",
            ),
          ],
          ["5+5i"],
        ),
        example(
          "Divide by a complex number",
          [step("Open Complex and work out 5 ÷ (1 + 2i).", "menu 2 5 div lparen 1 add 2 eng rparen eq")],
          ["1-2i"],
          { formula: "\\frac{5}{1+2i}" },
        ),
        example("The square of i", [step("Open Complex. Press ENG, x² and =.", "menu 2 eng sq eq")], ["-1"]),
        example(
          "The root of −9",
          [step("Open Complex. Press √, type −9 and press =.", "menu 2 sqrt neg 9 eq")],
          ["3i"],
        ),
        { note: "In Calculate the root of a negative number is a Math ERROR." },
      ],
    },
    {
      id: "complex-optn",
      title: "Parts of a complex number",
      blocks: [
        screen("menu 2 optn", "The first four functions for complex numbers."),
        table(
          ["OPTN", "What it does"],
          [
            ["1:Argument", "The angle of the number."],
            ["2:Conjugate", "Turns the sign of the imaginary part."],
            ["3:Real Part", "The part without i."],
            ["4:Imaginary Part", "The number in front of i."],
            ["5:►r∠θ", "Shows the line by length and angle."],
            ["6:►a+bi", "Shows the line as real and imaginary part."],
            ["7:i", "Types i."],
          ],
        ),
        { p: "{{shift hyp}} gives the length of a complex number." },
        example(
          "The angle of 1 + i",
          [
            step(
              "Open Complex and press OPTN and 1 for Argument. Type 1 + i, close the bracket and press =.",
              "menu 2 optn 1 1 add eng rparen eq",
            ),
          ],
          ["45"],
        ),
        example(
          "The conjugate of 3 + 4i",
          [
            step(
              "Open Complex and press OPTN and 2 for Conjugate. Type 3 + 4i, close the bracket and press =.",
              "menu 2 optn 2 3 add 4 eng rparen eq",
            ),
          ],
          ["3-4i"],
        ),
        example(
          "The length of 3 + 4i",
          [
            step(
              "Open Complex. Press SHIFT and hyp, type 3 + 4i between the bars and press =.",
              "menu 2 shift hyp 3 add 4 eng eq",
            ),
          ],
          ["5"],
        ),
      ],
    },
    {
      id: "polar-form",
      title: "Length and angle",
      blocks: [
        {
          math: "a+bi=r\\,(\\cos\\theta+i\\sin\\theta)",
          caption: "The calculator writes r∠θ for a number with the length r and the angle θ.",
        },
        { p: "{{shift neg}} types ∠ between the length and the angle." },
        example(
          "3 + 4i by length and angle",
          [step("Open Complex and type 3 + 4i. Press OPTN and 5, then =.", "menu 2 3 add 4 eng optn 5 eq")],
          ["5∠53.13010235"],
        ),
        example(
          "Length 6 and angle 30°",
          [
            step(
              "Open Complex. Type 6, press SHIFT and (−), type 30 and press =.",
              "menu 2 6 shift neg 3 0 eq",
            ),
          ],
          ["3√3+3i"],
        ),
        example(
          "Multiply lengths and add angles",
          [
            step("Open Complex and type 2∠30, with SHIFT and (−) for ∠.", "menu 2 2 shift neg 3 0"),
            step(
              "Multiply by 3∠60 and press =. The length is 6 and the angle 90°.",
              "mul 3 shift neg 6 0 eq",
            ),
          ],
          ["6i"],
        ),
      ],
    },
  ],
};
