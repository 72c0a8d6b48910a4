/*
 * Supplies the manual chapter that explains the calculator's error numbers. One section tells how
 * the keys behave while an error is on the display, and the other is a table from number to
 * meaning and remedy. Short examples provoke an error with real keys and give the text that the
 * display then shows. Each table row needs three cells to match the three headings.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, step, table } from "../../../writing/builders.ts";

/**
 * In the second example clr has to come before the new division, since other keys do nothing while
 * the error stands; it ends at 8 / 2 = 4.00. The limit for Error 1 is met exactly: 10 to the power
 * of 100 is a 1 with 100 zeros, so 101 digits. The date 2.3026 reads as month 2, day 30, year 26
 * and is refused at ENTER, so no CPT is needed. Error 12 belongs to the 360 setting of DATE, where
 * days can be counted but a date can't be computed.
 */
export const errors: ManualChapter = {
  id: "errors",
  title: "Errors",
  summary: "What the error numbers mean and how to go on.",
  sections: [
    {
      id: "about-errors",
      title: "When an error appears",
      blocks: [
        {
          p: "The display shows Error and a number, and other keys do nothing. Press {{clr}} to go on: in a worksheet you return to the same line. What you have stored stays.",
        },
        example("Divide by zero", [step("Divide 8 by 0.", "8 div 0 eq")], ["Error 2"]),
        example(
          "Go on after an error",
          [
            step(
              "Divide 8 by 0. Clear the error with CE/C, then divide 8 by 2.",
              "8 div 0 eq clr 8 div 2 eq",
            ),
          ],
          ["4.00"],
        ),
      ],
    },
    {
      id: "error-table",
      title: "The error numbers",
      blocks: [
        table(
          ["Error", "Meaning", "What to do"],
          [
            ["Error 1", "The result has more than 100 digits.", "Calculate with smaller numbers."],
            [
              "Error 2",
              "The number isn't allowed here: a division by 0, the root of a negative number, or a value that the line doesn't take.",
              "Check the number, and in a worksheet the other lines too.",
            ],
            [
              "Error 3",
              "More than 15 open brackets, or more than 24 operations and brackets that wait.",
              "Calculate in parts and keep them in memories.",
            ],
            [
              "Error 5",
              "There is no solution for a money key or for IRR.",
              "Check the signs: you need money received and money paid.",
            ],
            [
              "Error 6",
              "The date doesn't exist, or a computed date isn't between 1950 and 2049.",
              "Check the date, and whether FORMAT puts the month or the day first.",
            ],
            [
              "Error 9",
              "There is no room for another cash flow or data point.",
              "Delete one that you don't need.",
            ],
            ["Error 12", "A date can't be computed with months of 30 days.", "Switch 360 to ACT in DATE."],
          ],
        ),
        example(
          "A result that is too large",
          [step("Raise 10 to the power of 100.", "1 0 yx 1 0 0 eq")],
          ["Error 1"],
        ),
        example(
          "A date that doesn't exist",
          [step("Open DATE, type 2.3026 for 30 February and press ENTER.", "2nd 5 2 dot 3 0 2 6 enter")],
          ["Error 6"],
        ),
      ],
    },
  ],
};
