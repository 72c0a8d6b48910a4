/*
 * Builds one chapter of a calculator manual as constant data: order of operations, powers,
 * percent, powers of ten, and ways to use answers and lines again. Sections hold blocks in reading
 * order: formulas, paragraphs, worked examples and pointers to related topics by id. An example
 * joins a title, an instruction with its key sequence, and the strings of the display. Sentence,
 * keys and display tell the same calculation three times, so a change to one number has to be made
 * in all three places. Later sections build on earlier ones, since reuse of answers and lines
 * assumes that entering a line is known.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, step } from "../../../writing/builders.ts";

/**
 * A key sequence is a row of names parted by spaces, with one name per digit, so 15 is "1 5", and
 * 2nd stands before the key it shifts. In "2 pow 3 right add 1", right leaves the exponent: 2³ + 1
 * is 9, while without it the sum would land in the exponent and give 2⁴ = 16. Repeated enter
 * counts too: "5 enter add 2 enter enter" runs through 5, 7 and 9. For the copied line, up up
 * passes 7 − 1 to reach 8 × 9, the first enter copies it, and the last works out 72 + 1 = 73.
 */
export const calculations: ManualChapter = {
  id: "calculations",
  title: "Calculations",
  summary: "Brackets, powers, percent and powers of ten, and how to use answers and lines again.",
  sections: [
    {
      id: "order-of-operations",
      title: "What is worked out first",
      blocks: [
        {
          math: "(\\;) \\;\\to\\; x^2,\\ \\sqrt{x} \\;\\to\\; \\times,\\ \\div \\;\\to\\; +,\\ -",
          caption: "Brackets come first, plus and minus last.",
        },
        {
          p: "You need brackets only where another order is wanted. A minus sign waits for the power: −3² is −9.",
        },
        example(
          "Multiply before you add",
          [
            step(
              "Work out 2 + 3 × 4. The product 12 comes first, so the answer is 14.",
              "2 add 3 mul 4 enter",
            ),
          ],
          ["2+3×4", "14"],
        ),
        example(
          "Add first",
          [
            step(
              "Put 2 + 3 in brackets, multiply by 4 and press enter. The answer is now 20.",
              "lparen 2 add 3 rparen mul 4 enter",
            ),
          ],
          ["(2+3)×4", "20"],
        ),
        example(
          "Square a negative number",
          [
            step(
              "Put −3 in brackets, then press x² and enter. Type the minus with the key (−).",
              "lparen neg 3 rparen sq enter",
            ),
          ],
          ["(-3)²", "9"],
        ),
        { see: ["use-parentheses"] },
      ],
    },
    {
      id: "powers",
      title: "Powers and reciprocals",
      blocks: [
        {
          math: "x^2 \\qquad x^3 \\qquad x^{-1}=\\frac{1}{x} \\qquad x^n",
          caption: "The keys are {{sq}}, {{2nd rparen}}, {{xinv}} and {{pow}}.",
        },
        {
          p: "The first three go behind a number. {{pow}} opens a box for the exponent, and {{right}} leaves that box.",
        },
        example(
          "A square and a cube",
          [
            step(
              "Work out 5² + 2³. The cube is 2nd and x³, above the closing bracket.",
              "5 sq add 2 2nd rparen enter",
            ),
          ],
          ["5²+2³", "33"],
        ),
        example(
          "The reciprocal of 8",
          [step("Type 8, then press x⁻¹ and enter. The answer is 1 ÷ 8.", "8 xinv enter")],
          ["8⁻¹", "1/8"],
        ),
        example(
          "Add to a power",
          [
            step(
              "Type 2, press ^ and type 3. Press ▶ to leave the exponent, add 1 and press enter.",
              "2 pow 3 right add 1 enter",
            ),
          ],
          ["9"],
        ),
        example(
          "A power in the exponent",
          [
            step(
              "Type 2, press ^, type 3, press ^ again and type 2. Then press enter.",
              "2 pow 3 pow 2 enter",
            ),
          ],
          ["2^(3^2)", "512"],
          { result: "512: the upper power comes first, so this is 2⁹." },
        ),
        { see: ["powers-and-exponents"] },
      ],
    },
    {
      id: "percent",
      title: "Percent",
      blocks: [
        {
          math: "15\\,\\%\\ \\text{of}\\ 80 = \\frac{15}{100}\\times 80 = 12",
          caption: "The percent sign divides by 100.",
        },
        {
          p: "To take a percentage of an amount, multiply. To raise 80 by 15 %, work out 115 % × 80: 80 + 15 % would add only 0.15.",
        },
        example(
          "Percent as a number",
          [
            step(
              "Type 15, then press 2nd and %, above the opening bracket. Press enter: 15 % is 3/20.",
              "1 5 2nd lparen enter",
            ),
          ],
          ["15%", "3/20"],
        ),
        example(
          "15 % of 80",
          [
            step(
              "Type 15 and press 2nd and %. Multiply by 80 and press enter.",
              "1 5 2nd lparen mul 8 0 enter",
            ),
          ],
          ["15%×80", "12"],
        ),
        { see: ["percentages"] },
      ],
    },
    {
      id: "scientific-notation",
      title: "Very large and very small numbers",
      blocks: [
        {
          math: "6.02\\times 10^{23}",
          caption: "Type 6.02, press {{ee}} and type 23.",
        },
        {
          p: "Answers of eleven digits and more, and decimals below 0.001, are shown with a power of ten. Lists and tables write 2E11 for 2 × 10¹¹.",
        },
        example(
          "Multiply 3 × 10⁵ by 2",
          [step("Type 3, press ×10ⁿ and type 5. Multiply by 2 and press enter.", "3 ee 5 mul 2 enter")],
          ["600000"],
        ),
        example(
          "A negative exponent",
          [
            step(
              "Type 2.5, press ×10ⁿ, then the key (−) and 4. Press enter: the answer means 0.00025.",
              "2 dot 5 ee neg 4 enter",
            ),
          ],
          ["2.5E-4"],
          { result: "2.5 × 10⁻⁴" },
        ),
        example(
          "An answer with a power of ten",
          [
            step(
              "Work out 500000 × 400000. The answer has twelve digits, so it is shown as 2 × 10¹¹.",
              "5 0 0 0 0 0 mul 4 0 0 0 0 0 enter",
            ),
          ],
          ["2E11"],
          { result: "2 × 10¹¹" },
        ),
        { see: ["scientific-notation", "engineering-notation"] },
      ],
    },
    {
      id: "last-answer",
      title: "Use the last answer",
      blocks: [
        {
          p: "Ans is the last answer. Start a line with +, −, × or ÷ and Ans is put in front; anywhere else {{2nd neg}} types it.",
        },
        example(
          "Go on with an answer",
          [step("Work out 3 + 4. Then press × 2 and enter.", "3 add 4 enter mul 2 enter")],
          ["Ans×2", "14"],
        ),
        example(
          "The answer inside a line",
          [
            step(
              "Work out 36 + 25. Type 100 −, then press 2nd and ans, above the key (−), and enter.",
              "3 6 add 2 5 enter 1 0 0 sub 2nd neg enter",
            ),
          ],
          ["100−Ans", "39"],
        ),
        example(
          "Repeat a line",
          [
            step(
              "Enter 5, then + 2. Press enter once more: the line runs again and adds another 2.",
              "5 enter add 2 enter enter",
            ),
          ],
          ["Ans+2", "9"],
        ),
        example(
          "Double a number three times",
          [
            step(
              "Enter 3, then × 2. Press enter twice more: the answers are 6, 12 and 24.",
              "3 enter mul 2 enter enter enter",
            ),
          ],
          ["12", "Ans×2", "24"],
        ),
        {
          p: "The next answer is exact when Ans was shown exactly, and a decimal when Ans was shown as a decimal.",
        },
        example(
          "Go on exactly",
          [step("Work out 1 ÷ 4, then add 1.", "1 div 4 enter add 1 enter")],
          ["Ans+1", "5/4"],
        ),
        example(
          "Go on with a decimal",
          [step("Work out 1 ÷ 4 and press ◄► to see 0.25. Then add 1.", "1 div 4 enter toggle add 1 enter")],
          ["0.25", "Ans+1", "1.25"],
        ),
        { see: ["reuse-last-answer"] },
      ],
    },
    {
      id: "history",
      title: "Use an earlier line again",
      blocks: [
        {
          p: "On an empty line {{up}} selects the last line, then the ones before it. {{enter}} copies the selected line, and you can change it before you work it out.",
        },
        example(
          "Copy the line before the last",
          [
            step(
              "Work out 8 × 9, then 7 − 1. Press ▲ twice and enter to copy 8 × 9, then add 1 and press enter.",
              "8 mul 9 enter 7 sub 1 enter up up enter add 1 enter",
            ),
          ],
          ["8×9+1", "73"],
        ),
        {
          note: "{{clear}} on an empty line clears the display. The last 40 lines are kept all the same.",
        },
        example(
          "Bring a cleared line back",
          [
            step(
              "Work out 6 × 7 and press clear. Press ▲ and enter to copy the line, then subtract 2.",
              "6 mul 7 enter clear up enter sub 2 enter",
            ),
          ],
          ["6×7−2", "40"],
        ),
        { see: ["history-panel", "reuse-history"] },
      ],
    },
  ],
};
