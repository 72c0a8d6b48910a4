/*
 * Teaches the four-level RPN stack as plain data: one exported chapter object whose sections hold
 * ordered blocks of prose, lists, tables, formulas, stack diagrams and worked examples. The
 * builder calls run once, when the module loads, and their results sit in the same block arrays as
 * the literal objects. A worked example gives its calculation twice, as a sentence for the reader
 * and as a script of key names, followed by the expected numbers. The diagrams trace the stack by
 * hand, so a changed number has to be carried through the sentence, script, result and any diagram
 * or formula that repeats it.
 */
import type { ManualChapter } from "../../../records.ts";
import { stackDiagram, table } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/**
 * Diagram rows give the key, then X, Y, Z and T, and omit levels not yet in play. Results written
 * as one string run the other way, with X last: after 1 enter 2 enter 3 enter 4, the row reads 4,
 * 3, 2, 1 but the result reads 1.00 2.00 3.00 4.00. Separate result strings start at X, as in
 * 7.00, 2.00, 1.00 after the addition. Scripts name a key by its main function even behind a
 * prefix, so g yx is the square root and g enter recalls the last X. Formulas need String.raw,
 * because a normal string would turn the \t of \times into a tab.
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
          p: "On paper the operation stands between the numbers: 3 + 4. In RPN it comes last: 3, 4, +. The letters stand for reverse Polish notation.",
        },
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
            ["T", "The oldest number", "At the top. {{rdn}} pressed three times brings it to X."],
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
          ["1.00 2.00 3.00 4.00"],
          { result: "1.00 in T, 2.00 in Z, 3.00 in Y, and in X the 4 that you typed last" },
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
          ["7.00"],
          { result: "7.00. The calculator takes X away from Y." },
        ),
      ],
    },
    {
      id: "one-number-functions",
      title: "Operations on one number and on two",
      blocks: [
        { p: "Some operations, such as √x and 1/x, change only X. The other levels stay as they are." },
        {
          p: "{{add}}, {{sub}}, {{mul}}, {{div}} and {{yx}} use up X and Y. The result stands in X, and the levels above move down. T keeps its number.",
        },
        stackDiagram("{{add}} joins 3 and 4. The numbers above move down, and the 1 in T stays.", [
          ["4", "4", "3", "2", "1"],
          ["{{add}}", "7", "2", "1", "1"],
        ]),
        rpnManualExample(
          "5 + √9",
          [["Type 5 and press ENTER. Type 9, press g √x for its root, then +.", "5 enter 9 g yx add"]],
          ["8.00"],
          { result: "8.00. The root changes only the 9, and the 5 waits in Y." },
        ),
        rpnManualExample(
          "What an addition does to the stack",
          [["Type 1, 2 and 3, each followed by ENTER. Type 4 and press +.", "1 enter 2 enter 3 enter 4 add"]],
          ["7.00", "2.00", "1.00"],
          { result: "7.00 in X, 2.00 in Y, 1.00 in Z and T" },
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
        { p: "For a fraction, work out the top first, then the bottom, and divide." },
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
          ["77.00"],
        ),
        rpnManualExample(
          "(12 + 8) ÷ (9 − 4)",
          [
            ["Work out the top: 12, ENTER, 8, +.", "12 enter 8 add"],
            ["Work out the bottom: 9, ENTER, 4, −.", "9 enter 4 sub"],
            ["Divide with ÷.", "div"],
          ],
          ["4.00"],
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
          p: "After {{enter}}, {{clx}} and {{sigma}} nothing moves up. The next number takes the place of X.",
        },
        stackDiagram("The 4 pushes the result 5 up to Y.", [
          ["2 {{enter}} 3 {{add}}", "5"],
          ["4", "4", "5"],
          ["{{mul}}", "20"],
        ]),
        rpnManualExample(
          "Go on with a result: (2 + 3) × 4",
          [["Add 2 and 3. Type 4 without ENTER and press ×.", "2 enter 3 add 4 mul"]],
          ["20.00"],
          { result: "20.00. The sum 5 moved up by itself." },
        ),
        rpnManualExample(
          "Replace X after CLx",
          [["Type 8, ENTER and 3. Clear the 3 with CLx, type 2 and press ÷.", "8 enter 3 clx 2 div"]],
          ["4.00"],
          { result: "4.00. The 2 took the place of the 3, and the 8 stayed in Y." },
        ),
      ],
    },
    {
      id: "reuse-a-number",
      title: "Use a number several times",
      blocks: [
        {
          p: "Each further {{enter}} makes one more copy of X. With the copies you multiply a number by itself without typing it again.",
        },
        {
          p: "T keeps its number when the stack moves down. So a number that fills all four levels never runs out.",
        },
        { math: String.raw`5^3=5\times5\times5=125` },
        rpnManualExample(
          "5 × 5 × 5",
          [
            [
              "Type 5 and press ENTER twice: now there are three fives. Press × twice.",
              "5 enter enter mul mul",
            ],
          ],
          ["125.00"],
        ),
      ],
    },
    {
      id: "roll-and-swap",
      title: "Swap and roll",
      blocks: [
        { p: "{{swap}} swaps X and Y. It helps when two numbers stand in the wrong order." },
        {
          p: "{{rdn}} moves every number down one level, and X goes to the top. Four times brings all of them back to their places.",
        },
        stackDiagram("Two swaps change nothing. Each roll brings the next number to X.", [
          ["start", "4", "3", "2", "1"],
          ["{{swap}}", "3", "4", "2", "1"],
          ["{{swap}}", "4", "3", "2", "1"],
          ["{{rdn}}", "3", "2", "1", "4"],
          ["{{rdn}}", "2", "1", "4", "3"],
        ]),
        rpnManualExample(
          "20 ÷ 4, typed the wrong way round",
          [["Type 4, ENTER and 20. Swap them with x⇄y and press ÷.", "4 enter 20 swap div"]],
          ["5.00"],
          { result: "5.00. Without the swap it would be 4 ÷ 20." },
        ),
        rpnManualExample(
          "Roll the stack down",
          [["Type 1, 2 and 3, each followed by ENTER, then 4. Press R↓.", "1 enter 2 enter 3 enter 4 rdn"]],
          ["4.00 1.00 2.00 3.00"],
          { result: "3.00 in X. The 4 has gone up to T." },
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
          ["6.00"],
          { result: "6.00, the number before the mistake" },
        ),
        {
          math: String.raw`\frac{15+4}{4}=4.75`,
          caption: "The 4 comes twice, but you type it once.",
        },
        rpnManualExample(
          "Use the same number again",
          [["Add 15 and 4. Bring the 4 back with g LSTx and press ÷.", "15 enter 4 add g enter div"]],
          ["4.75"],
          { result: "4.75. You typed the 4 once." },
        ),
      ],
    },
    {
      id: "stack-tips",
      title: "Good habits",
      blocks: [
        { p: "Four habits keep long calculations safe:" },
        {
          list: [
            "Begin with the innermost bracket and work outwards.",
            "Press an operation as soon as its two numbers are there.",
            "Keep at most four numbers waiting. A fifth pushes the oldest one out.",
            "Clear nothing before a new calculation. Old numbers in Y, Z and T do no harm.",
          ],
        },
      ],
    },
  ],
};
