/*
 * Explains calculating on the home screen, from the order of operations to calling back earlier
 * lines. Most steps give their input as readable text, which typedKeysEnter turns into key presses
 * with enter at the end; typedEntries does so for several lines in a row, and pressed joins such
 * sequences with plain key names. Within an example the steps run on the same calculator, one
 * after the other, so a later step can build on the answer or the line that an earlier one left
 * behind. The expected lines can therefore come from different steps.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, pressed, step } from "../../../writing/builders.ts";
import { typedEntries, typedKeysEnter } from "../keys.ts";

/**
 * In typed text ~ is the negative key, shown as a raised minus, while - subtracts. Powers run from
 * the left: 2^3^2 is 8²=64, not 2⁹=512. A line that starts with an operation takes Ans, so the
 * bill steps can't be reordered: 45*1.2=54, 54+6=60, 60/4=15. The savings work likewise: *1.05
 * becomes a line with Ans, and a bare enter repeats it on the new answer, 200 to 210 to 220.5. In
 * the recall example the first 2nd enter brings 8+9 and the second 15*4, so +12 gives 72. 1ᴇ99*10
 * would be 1ᴇ100, past the limit.
 */
export const calculations: ManualChapter = {
  id: "calculations",
  title: "Calculations on the home screen",
  summary: "The order of operations, negative numbers, powers of ten, and how to go on from the last answer.",
  sections: [
    {
      id: "order-of-operations",
      title: "What is worked out first",
      blocks: [
        {
          p: "Powers and roots come first, then × and ÷, then + and −. Brackets come before everything else.",
        },
        example(
          "With and without brackets",
          [
            step("Enter 2 + 3 × 4. The product comes first.", typedKeysEnter("2+3*4")),
            step("Enter (2 + 3) × 4. Now the sum comes first.", typedKeysEnter("(2+3)*4")),
          ],
          ["2+3*4", "14", "(2+3)*4", "20"],
        ),
        example(
          "A power of a power",
          [step("Enter 2 ^ 3 ^ 2. It is worked out from the left: 8 squared.", typedKeysEnter("2^3^2"))],
          ["64"],
        ),
        {
          p: "You can leave out × before a bracket, a letter or π. In 1/2π the π is multiplied too: for 1 divided by 2π, type 1/(2π).",
        },
        example(
          "A bracket without a times sign",
          [step("Enter 3(4 + 5).", typedKeysEnter("3(4+5)"))],
          ["3(4+5)", "27"],
        ),
      ],
    },
    {
      id: "negative-numbers",
      title: "Negative numbers",
      blocks: [
        {
          p: "{{neg}} makes a number negative, {{sub}} subtracts. On an empty line {{sub}} subtracts from the last answer, so begin a negative number with {{neg}}.",
        },
        example(
          "From 25 degrees below zero, 40 degrees up",
          [step("Press (−), type 25 + 40 and press enter.", typedKeysEnter("~25+40"))],
          ["15"],
        ),
        example(
          "The square comes before the sign",
          [step("Enter −12² with (−) for the sign. Only 12 is squared.", typedKeysEnter("~12²"))],
          ["⁻12²", "⁻144"],
        ),
        example(
          "The square of a negative number",
          [step("Type −12 in brackets, press x² and enter.", typedKeysEnter("(~12)²"))],
          ["(⁻12)²", "144"],
        ),
      ],
    },
    {
      id: "scientific-notation",
      title: "Scientific notation for large and small numbers",
      blocks: [
        {
          p: "An answer with more than 10 digits before the point is written with a power of ten: 1.5E11 means \\(1.5\\cdot 10^{11}\\). So is an answer closer to 0 than .001.",
        },
        example(
          "An answer that is too long",
          [step("Enter 123456 × 1234567.", typedKeysEnter("123456*1234567"))],
          ["1.524147036E11"],
        ),
        example(
          "Type a power of ten",
          [
            step(
              "Twice 6.02 · 10²³: type 6.02, press 2nd and the comma key for ᴇ, and type 23. Type × 2 and press enter.",
              typedKeysEnter("6.02ᴇ23*2"),
            ),
          ],
          ["1.204E24"],
        ),
        example(
          "An answer beyond the limit",
          [step("Enter 1ᴇ99 × 10, with 2nd and the comma key for ᴇ.", typedKeysEnter("1ᴇ99*10"))],
          ["ERR:OVERFLOW"],
        ),
        {
          p: "{{clear}} closes the message. Numbers go up to 9.999999999E99, and those closer to 0 than 1E⁻99 become 0.",
        },
      ],
    },
    {
      id: "decimals",
      title: "Decimals",
      blocks: [
        {
          p: "Answers show up to 10 digits. The calculator keeps a few more and goes on calculating with them.",
        },
        example(
          "Tenths are exact",
          [step("Enter .1 + .2. You can leave out the 0 before the point.", typedKeysEnter(".1+.2"))],
          [".3"],
        ),
        example(
          "A decimal that never ends",
          [step("Enter 2 ÷ 3. The last digit is rounded.", typedKeysEnter("2/3"))],
          [".6666666667"],
        ),
        example(
          "A square root",
          [step("Press 2nd x² for √(, type 2, close the bracket and press enter.", typedKeysEnter("√(2)"))],
          ["√(2)", "1.414213562"],
        ),
      ],
    },
    {
      id: "last-answer",
      title: "Go on from the last answer, Ans",
      blocks: [
        {
          p: "The calculator keeps the last answer as Ans. Begin a line with an operation such as {{add}} or {{sq}}, and Ans is put in front of it.",
        },
        example(
          "Share a bill with a tip",
          [
            step("A meal costs 45. Add 20 % for the tip: 45 × 1.2.", typedKeysEnter("45*1.2")),
            step("Add 6 for drinks: press +, 6 and enter.", typedKeysEnter("+6")),
            step("Divide by 4 people: press ÷, 4 and enter.", typedKeysEnter("/4")),
          ],
          ["Ans+6", "60", "15"],
        ),
        example(
          "Use the answer inside a line",
          [
            step("Enter 5² + 12².", typedKeysEnter("5²+12²")),
            step(
              "Take the square root. Press 2nd x² for √(, 2nd (−) for Ans, close the bracket and press enter.",
              typedKeysEnter("√(Ans)"),
            ),
          ],
          ["√(Ans)", "13"],
        ),
        {
          note: "An error doesn't change Ans. Press {{clear}} and go on with the answer from before.",
        },
      ],
    },
    {
      id: "repeat-and-recall",
      title: "Repeat a line",
      blocks: [
        {
          p: "On an empty line {{enter}} works out the last line again. {{2nd enter}} brings it back so that you can change it, and pressed again it brings back the line before.",
        },
        example(
          "Savings that grow by 5 % a year",
          [
            step(
              "Enter 200. Press ×, type 1.05 and press enter for the first year.",
              typedEntries("200", "*1.05"),
            ),
            step("Press enter once more for the second year.", "enter"),
          ],
          ["210", "220.5"],
        ),
        example(
          "Bring back the line before the last",
          [
            step("Enter 15 × 4, then 8 + 9.", typedEntries("15*4", "8+9")),
            step(
              "Press 2nd enter twice. When 15*4 is back, type + 12 and press enter.",
              pressed("2nd enter 2nd enter", typedKeysEnter("+12")),
            ),
          ],
          ["15*4+12", "72"],
        ),
      ],
    },
  ],
};
