/*
 * Teaches the four-level stack through data that pairs prose with diagrams and runnable key
 * scripts. The sections build on each other: levels first, then ENTER, operations, chained sums,
 * stack lift, copies in T, rolling and the last X. In a stackDiagram row the first cell is the key
 * pressed and the rest are X, Y, Z and T, with unused upper levels left off. Each rpnManualExample
 * step pairs a sentence with the script for the same keys, so the two must be edited together, and
 * the array after the steps holds the expected readings.
 */
import type { ManualChapter } from "../../../records.ts";
import { stackDiagram, table } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/**
 * Expected readings come in two orders. One string with four numbers runs from T down to X, so
 * rolling 1, 2, 3, 4 down reads 4, 1, 2, 3; separate strings start at X, as in 7, 2, 1 after the
 * addition. Several examples depend on stack lift. In 8 enter 3 g back 2 div the 2 must replace
 * the cleared X, giving 8 ÷ 2 = 4. In the half-life example three ENTERs fill the stack with 0.5,
 * 80 replaces X, and T refills the levels below, so X runs 40, 20, 10.
 */
export const rpnStack: ManualChapter = {
  id: "rpn-stack",
  title: "How RPN and the stack work",
  summary: "Where your numbers wait, how to calculate without brackets, and how to take a mistake back.",
  sections: [
    {
      id: "what-is-rpn",
      title: "What RPN is",
      blocks: [
        {
          p: "On paper the operation stands between the numbers: 3 + 4. In RPN it comes last: 3, 4, +.",
        },
        { p: "The letters stand for reverse Polish notation." },
        { p: "What you gain:" },
        {
          list: [
            "You need no brackets and no = key.",
            "You see every result on the way.",
            "A result is ready for the next operation. You never type it again.",
          ],
        },
      ],
    },
    {
      id: "four-registers",
      title: "The four levels X, Y, Z and T",
      blocks: [
        {
          p: "The calculator holds four numbers at a time, one above the other. This pile is called the stack.",
        },
        {
          p: "The display shows all four. If you see only one number, turn on “Show RPN stack” in the settings.",
        },
        table(
          ["Level", "What it holds", "Where you see it"],
          [
            ["X", "The number that you type, or the last result", "The large number in the display"],
            ["Y", "The number before it", "Above X. {{swap}} brings it to X."],
            ["Z", "The number before Y", "Above Y. {{rdn}} pressed twice brings it to X."],
            ["T", "The oldest number", "At the top. {{g rdn}} brings it to X."],
          ],
        ),
        stackDiagram("Four numbers fill the stack. Each {{enter}} pushes them up.", [
          ["1", "1"],
          ["{{enter}}", "1", "1"],
          ["2", "2", "1"],
          ["{{enter}}", "2", "2", "1"],
          ["3", "3", "2", "1"],
          ["{{enter}}", "3", "3", "2", "1"],
          ["4", "4", "3", "2", "1"],
        ]),
        rpnManualExample(
          "Fill the stack",
          [["Type 1, 2 and 3, each followed by ENTER. Then type 4.", "1 enter 2 enter 3 enter 4"]],
          ["1.0000 2.0000 3.0000 4.0000"],
          { result: "1.0000 in T, 2.0000 in Z, 3.0000 in Y, and in X the 4 that you typed last" },
        ),
      ],
    },
    {
      id: "enter-key",
      title: "The ENTER key",
      blocks: [
        { p: "{{enter}} ends a number, so that the next digits start a new one. It also copies X to Y." },
        {
          p: "Press it between two numbers that you type one after the other. Before an operation you don't need it.",
        },
        rpnManualExample(
          "12 − 5",
          [["Type the number that you subtract from first: 12, ENTER, 5, −.", "12 enter 5 sub"]],
          ["7.0000"],
          { result: "7.0000. The calculator takes X away from Y." },
        ),
      ],
    },
    {
      id: "one-number-functions",
      title: "Operations on one number and on two",
      blocks: [
        {
          p: "Some operations, such as {{sqrt}} and {{sin}}, change only X. The other levels stay as they are.",
        },
        {
          p: "{{add}}, {{sub}}, {{mul}}, {{div}} and {{yx}} use up X and Y. The result stands in X, and the levels above move down. T keeps its number.",
        },
        stackDiagram("{{add}} joins 3 and 4. The numbers above move down, and the 1 in T stays.", [
          ["4", "4", "3", "2", "1"],
          ["{{add}}", "7", "2", "1", "1"],
        ]),
        rpnManualExample(
          "5 + √9",
          [["Type 5 and press ENTER. Type 9, press √x for its root, then +.", "5 enter 9 sqrt add"]],
          ["8.0000"],
          { result: "8.0000. The root changes only the 9, and the 5 waits in Y." },
        ),
        rpnManualExample(
          "What an addition does to the stack",
          [["Type 1, 2 and 3, each followed by ENTER. Type 4 and press +.", "1 enter 2 enter 3 enter 4 add"]],
          ["7.0000", "2.0000", "1.0000"],
          { result: "7.0000 in X, 2.0000 in Y, 1.0000 in Z and T" },
        ),
      ],
    },
    {
      id: "chain-calculations",
      title: "Long calculations without brackets",
      blocks: [
        {
          p: "Start with what stands in the brackets. Each result waits on the stack until you need it.",
        },
        { math: String.raw`(3+4)\times(5+6)=77`, caption: "Two sums first, then their product." },
        stackDiagram("The first sum, 7, waits in Y while you work out the second.", [
          ["3 {{enter}} 4", "4", "3"],
          ["{{add}}", "7"],
          ["5", "5", "7"],
          ["{{enter}}", "5", "5", "7"],
          ["6", "6", "5", "7"],
          ["{{add}}", "11", "7"],
          ["{{mul}}", "77"],
        ]),
        rpnManualExample(
          "(3 + 4) × (5 + 6)",
          [
            ["Work out the first bracket: 3, ENTER, 4, +.", "3 enter 4 add"],
            ["Work out the second bracket: 5, ENTER, 6, +.", "5 enter 6 add"],
            ["Multiply the two sums with ×.", "mul"],
          ],
          ["77.0000"],
        ),
        { p: "For a fraction, work out the top first, then the bottom, and divide." },
        { math: String.raw`\frac{18-4}{2+5}=2` },
        rpnManualExample(
          "(18 − 4) ÷ (2 + 5)",
          [
            ["Work out the top: 18, ENTER, 4, −.", "18 enter 4 sub"],
            ["Work out the bottom: 2, ENTER, 5, +.", "2 enter 5 add"],
            ["Divide with ÷.", "div"],
          ],
          ["2.0000"],
        ),
        { see: ["rpn-stack-basics", "calculations"] },
      ],
    },
    {
      id: "stack-lift",
      title: "When the stack moves up",
      blocks: [
        {
          p: "A number typed after a result pushes the result up to Y. So you go on calculating without {{enter}}.",
        },
        {
          p: "After {{enter}}, {{g back}} and {{sigma}} nothing moves up. The next number takes the place of X.",
        },
        stackDiagram("The 4 pushes the result 5 up to Y.", [
          ["2 {{enter}} 3 {{add}}", "5"],
          ["4", "4", "5"],
          ["{{mul}}", "20"],
        ]),
        rpnManualExample(
          "Go on with a result: (2 + 3) × 4",
          [["Add 2 and 3. Type 4 without ENTER and press ×.", "2 enter 3 add 4 mul"]],
          ["20.0000"],
          { result: "20.0000. The sum 5 moved up by itself." },
        ),
        rpnManualExample(
          "Replace X after CLx",
          [["Type 8, ENTER and 3. Clear the 3 with g CLx, type 2 and press ÷.", "8 enter 3 g back 2 div"]],
          ["4.0000"],
          { result: "4.0000. The 2 took the place of the 3, and the 8 stayed in Y." },
        ),
      ],
    },
    {
      id: "reuse-a-number",
      title: "Use a number several times",
      blocks: [
        {
          p: "Each further {{enter}} makes one more copy of X. After three of them the number fills all four levels.",
        },
        {
          p: "T keeps its number when the stack moves down. So the copies never run out.",
        },
        { math: String.raw`80\times0.5\times0.5\times0.5=10`, caption: "80 g, halved three times." },
        rpnManualExample(
          "What is left of 80 g after three half-lives",
          [
            [
              "Type 0.5 and press ENTER three times. Type 80 and press × three times.",
              "0.5 enter enter enter 80 mul mul mul",
            ],
          ],
          ["10.0000"],
          { result: "10.0000 grams. Each further × halves them again." },
        ),
      ],
    },
    {
      id: "roll-and-swap",
      title: "Swap and roll",
      blocks: [
        { p: "{{swap}} swaps X and Y. It helps when two numbers stand in the wrong order." },
        {
          p: "{{rdn}} moves every number down one level, and X goes to the top. {{g rdn}} moves them up again.",
        },
        stackDiagram("Two swaps change nothing, and neither do a roll down and a roll up.", [
          ["start", "4", "3", "2", "1"],
          ["{{swap}}", "3", "4", "2", "1"],
          ["{{swap}}", "4", "3", "2", "1"],
          ["{{rdn}}", "3", "2", "1", "4"],
          ["{{g rdn}}", "4", "3", "2", "1"],
        ]),
        rpnManualExample(
          "20 ÷ 4, typed the wrong way round",
          [["Type 4, ENTER and 20. Swap them with x⇄y and press ÷.", "4 enter 20 swap div"]],
          ["5.0000"],
          { result: "5.0000. Without the swap it would be 4 ÷ 20." },
        ),
        rpnManualExample(
          "Roll the stack down",
          [["Type 1, 2 and 3, each followed by ENTER, then 4. Press R↓.", "1 enter 2 enter 3 enter 4 rdn"]],
          ["4.0000 1.0000 2.0000 3.0000"],
          { result: "3.0000 in X. The 4 has gone up to T." },
        ),
        rpnManualExample(
          "Roll the stack up",
          [
            [
              "Type 1, 2 and 3, each followed by ENTER, then 4. Press g R↑.",
              "1 enter 2 enter 3 enter 4 g rdn",
            ],
          ],
          ["2.0000 3.0000 4.0000 1.0000"],
          { result: "1.0000 in X. It has come down from T." },
        ),
      ],
    },
    {
      id: "last-x",
      title: "Bring back the last number",
      blocks: [
        { p: "{{g enter}} brings back the X of the last operation. With it you take a mistake back." },
        { p: "It also saves typing when a calculation needs the same number again." },
        stackDiagram("6 × 2 was a mistake. The 2 comes back, and dividing by it gives the 6 again.", [
          ["6 {{enter}} 2", "2", "6"],
          ["{{mul}}", "12"],
          ["{{g enter}}", "2", "12"],
          ["{{div}}", "6"],
        ]),
        rpnManualExample(
          "Take back a wrong ×",
          [["Work out 6 × 2. Bring the 2 back with g LSTx and divide by it.", "6 enter 2 mul g enter div"]],
          ["6.0000"],
          { result: "6.0000, the number before the mistake" },
        ),
        rpnManualExample(
          "(15 + 4) ÷ 4, with the 4 typed once",
          [["Add 15 and 4. Bring the 4 back with g LSTx and press ÷.", "15 enter 4 add g enter div"]],
          ["4.7500"],
        ),
      ],
    },
    {
      id: "stack-tips",
      title: "Good habits",
      blocks: [
        { p: "Three habits keep long calculations safe:" },
        {
          list: [
            "Begin with the innermost bracket and work outwards.",
            "Press an operation as soon as its two numbers are there.",
            "Clear nothing before a new calculation. Old numbers in Y, Z and T do no harm.",
          ],
        },
        { note: "The stack holds four numbers. A fifth pushes the oldest one out." },
      ],
    },
  ],
};
