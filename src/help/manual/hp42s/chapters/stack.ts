/*
 * Explains the four-level stack from the first ENTER to clearing it, with the same small numbers
 * carried through text, diagrams and key scripts. A diagram row is a label followed by X, Y, Z and
 * T in that order, and a shorter row leaves out the upper levels. The diagrams are written by hand
 * and not worked out from the scripts, so whoever changes a number must follow it through the
 * prose, the rows, the keys and the expected display. Results are given with four decimals and
 * hold only for a display set that way.
 */
import type { ManualChapter } from "../../../records.ts";
import { stackDiagram } from "../../../writing/builders.ts";
import { CLEAR_MENU, screenBlock, workedExample } from "../keys.ts";

/**
 * Two effects are easy to break. ENTER lets the next number replace X, so 5 enter 7 leaves 5 in Y,
 * whereas the 7 typed after 5 + 6 pushes the 11 up. T also keeps its number when the stack drops:
 * from 4, 3, 2, 1 the first + gives 7, 2, 1, 1. That is why three ENTERs after 1.1 are enough to
 * fill the stack, and 100 becomes 110, 121 and 133.1. An underscore, as in 7_, marks a number
 * still being typed; an ENTER after it would change the expected line.
 */
export const stack: ManualChapter = {
  id: "stack",
  title: "The stack",
  summary: "Where your numbers wait, how to calculate without brackets, and how to take a mistake back.",
  sections: [
    {
      id: "four-levels",
      title: "The four levels X, Y, Z and T",
      blocks: [
        {
          p: "The calculator holds four numbers, one above the other. This pile is called the stack, and its levels are X, Y, Z and T from the bottom up.",
        },
        screenBlock(
          "1 enter 2 enter 3 enter 4",
          "The display shows X and Y. The 2 waits in Z and the 1 in T.",
        ),
        stackDiagram("Each {{enter}} pushes the numbers up.", [
          ["1 {{enter}}", "1", "1"],
          ["2 {{enter}}", "2", "2", "1"],
          ["3 {{enter}}", "3", "3", "2", "1"],
          ["4", "4", "3", "2", "1"],
        ]),
        workedExample(
          "Look at all four levels",
          [
            ["Type 1, 2 and 3, each followed by ENTER. Then type 4.", "1 enter 2 enter 3 enter 4", true],
            ["Press R↓ twice: now y: and x: show the 1 and the 2.", "rdn rdn"],
          ],
          ["y: 1.0000", "x: 2.0000"],
        ),
      ],
    },
    {
      id: "enter-and-lift",
      title: "ENTER, and when the stack moves up",
      blocks: [
        {
          p: "{{enter}} ends a number and copies it to Y. The next number takes the place of the copy in X.",
        },
        {
          p: "A number typed after a result pushes the result up to Y. So you need {{enter}} only between two numbers that you type.",
        },
        stackDiagram("The 7 pushes the result 11 up.", [
          ["5 {{enter}} 6", "6", "5"],
          ["{{add}}", "11"],
          ["7", "7", "11"],
        ]),
        workedExample(
          "Two numbers on the stack",
          [["Type 5, press ENTER and type 7.", "5 enter 7"]],
          ["y: 5.0000", "x: 7_"],
        ),
        workedExample(
          "Go on with a result: (5 + 6) × 7",
          [["Add 5 and 6. Type 7 without ENTER and press ×.", "5 enter 6 add 7 mul"]],
          ["77.0000"],
        ),
      ],
    },
    {
      id: "drop",
      title: "When the stack moves down",
      blocks: [
        {
          p: "{{add}}, {{sub}}, {{mul}} and {{div}} turn X and Y into one number. The levels above move down, and T keeps its number.",
        },
        stackDiagram("T keeps the 1, so there is always one more to add.", [
          ["4", "4", "3", "2", "1"],
          ["{{add}}", "7", "2", "1", "1"],
          ["{{add}}", "9", "1", "1", "1"],
          ["{{add}}", "10", "1", "1", "1"],
        ]),
        workedExample(
          "1 + 2 + 3 + 4",
          [
            ["Type 1, 2 and 3, each followed by ENTER. Then type 4.", "1 enter 2 enter 3 enter 4"],
            ["Press + three times.", "add add add"],
          ],
          ["y: 1.0000", "x: 10.0000"],
        ),
        workedExample(
          "100 that grows by a tenth three times",
          [
            ["Type 1.1 and press ENTER three times, so that it fills the stack.", "1.1 enter enter enter"],
            ["Type 100 and press × three times. T supplies a new 1.1 each time.", "100 mul mul mul"],
          ],
          ["x: 133.1000"],
          { formula: String.raw`100\times1.1^3=133.1` },
        ),
      ],
    },
    {
      id: "swap-and-roll",
      title: "Swap and roll",
      blocks: [
        {
          p: "{{swap}} swaps X and Y. It helps when two numbers stand in the wrong order.",
        },
        {
          p: "{{rdn}} moves every number down one level, and X goes to the top. Four times brings all of them back to their places.",
        },
        stackDiagram("One swap, then two rolls.", [
          ["start", "4", "3", "2", "1"],
          ["{{swap}}", "3", "4", "2", "1"],
          ["{{rdn}}", "4", "2", "1", "3"],
          ["{{rdn}}", "2", "1", "3", "4"],
        ]),
        workedExample(
          "20 ÷ 4, typed the wrong way round",
          [["Type 4, ENTER and 20. Swap them with x⇄y and press ÷.", "4 enter 20 swap div"]],
          ["5.0000"],
        ),
        workedExample(
          "Put the last number away",
          [
            [
              "Type 8, ENTER, 2, ENTER and 5. Send the 5 to the top with R↓ and press ÷.",
              "8 enter 2 enter 5 rdn div",
            ],
          ],
          ["x: 4.0000"],
        ),
      ],
    },
    {
      id: "last-x",
      title: "Bring back the last number",
      blocks: [
        {
          p: "{{shift swap}} brings back the X of the last operation. Use it to take a mistake back, or to save typing.",
        },
        workedExample(
          "Take back a wrong ×",
          [
            ["Multiply 12 by 7, where 12 + 7 was meant.", "12 enter 7 mul", true],
            ["Bring the 7 back with ⇧ LASTx and press ÷: the 12 is there again.", "S swap div"],
            ["Bring the 7 back once more and press +.", "S swap add"],
          ],
          ["19.0000"],
        ),
        workedExample(
          "Use the same number twice",
          [["Add 8.5 and 2.5. Bring the 2.5 back with ⇧ LASTx and press ÷.", "8.5 enter 2.5 add S swap div"]],
          ["4.4000"],
          { formula: String.raw`\frac{8.5+2.5}{2.5}=4.4` },
        ),
      ],
    },
    {
      id: "plan-calculation",
      title: "Plan a longer calculation",
      blocks: [
        {
          p: "Start with the number or the brackets that come first. Each result waits on the stack until you need it.",
        },
        { math: String.raw`\frac{12}{2+4}=2` },
        stackDiagram("The 12 waits in Y while you work out the sum.", [
          ["12 {{enter}}", "12", "12"],
          ["2 {{enter}}", "2", "2", "12"],
          ["4 {{add}}", "6", "12"],
          ["{{div}}", "2"],
        ]),
        workedExample(
          "12 ÷ (2 + 4)",
          [
            ["Type 12 and press ENTER.", "12 enter"],
            ["Work out the bracket: 2, ENTER, 4, +.", "2 enter 4 add", true],
            ["Press ÷.", "div"],
          ],
          ["2.0000"],
        ),
        workedExample(
          "(3 + 4) × (5 + 6)",
          [
            ["Work out the first bracket: 3, ENTER, 4, +.", "3 enter 4 add"],
            ["Work out the second bracket: 5, ENTER, 6, +.", "5 enter 6 add", true],
            ["Multiply the two sums with ×.", "mul"],
          ],
          ["77.0000"],
        ),
      ],
    },
    {
      id: "clearing-the-stack",
      title: "Clear X or the whole stack",
      blocks: [
        {
          p: "{{back}} clears X and nothing else. Old numbers in Y, Z and T do no harm, so you rarely need to clear them.",
        },
        workedExample(
          "Clear all four levels",
          [
            ["Fill the stack: 1, ENTER, 2, ENTER, 3, ENTER.", "1 enter 2 enter 3 enter", true],
            [
              "Press ⇧ CLEAR, choose CST and press EXIT. Type 5: above it stands 0.",
              `${CLEAR_MENU} log exit 5`,
            ],
          ],
          ["y: 0.0000", "x: 5_"],
        ),
      ],
    },
  ],
};
