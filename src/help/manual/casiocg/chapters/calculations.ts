/*
 * Holds one chapter as plain data: sections made of blocks, where a block is a paragraph, a
 * formula, a table or a worked example. An example joins three things that have to agree: the
 * sentence for the reader, the key string that carries it out, and the strings that state the
 * outcome. Keys are separated by spaces and digits are single keys, so 12 is written "1 2". Prose
 * names keys by the same words inside double braces. Steps of one example build on each other, so
 * their order matters.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, step, table } from "../../../writing/builders.ts";

/**
 * Several examples depend on {{right}} to leave a box. In "1 frac 2 right add 1 frac 3" it closes
 * 1/2 before the plus; without it the sum would land in the lower box and give 1/(2 + 1/3) = 3/7,
 * not 5/6. Likewise "2 pow 3 right add 1" gives 9, while 2^(3+1) would be 16. "neg 3 sq" gives -9
 * because the square comes before the sign. For Ans, 2 + 3 leaves 5, so a line that starts with
 * "mul 2" gives 10. Backslashes in formulas are doubled because a string literal takes one away.
 */
export const calculations: ManualChapter = {
  id: "calculations",
  title: "Calculations in Run-Matrix",
  summary: "Brackets, fractions, exact answers, roots and powers, and how to use an answer again.",
  sections: [
    {
      id: "order-of-operations",
      title: "What is worked out first",
      blocks: [
        {
          math: "(\\;) \\;\\to\\; x^2,\\ \\sqrt{x} \\;\\to\\; \\times,\\ \\div \\;\\to\\; +,\\ -",
          caption: "Brackets come first, plus and minus last.",
        },
        example(
          "Multiply before you subtract",
          [step("Work out 20 − 6 × 3. The product 18 comes first.", "2 0 sub 6 mul 3 exe")],
          ["20−6×3", "2"],
        ),
        example(
          "Add first",
          [step("Put 2 + 3 in brackets and multiply by 4.", "lparen 2 add 3 rparen mul 4 exe")],
          ["20"],
        ),
        {
          p: "{{neg}} begins a negative number, and {{sub}} subtracts. A power comes before the minus sign, so use brackets to square −3.",
        },
        example(
          "The square of 3 with a minus sign",
          [step("Press (−), type 3, then press x² and EXE.", "neg 3 sq exe")],
          ["-9"],
        ),
        example(
          "The square of −3",
          [step("Put −3 in brackets, then press x² and EXE.", "lparen neg 3 rparen sq exe")],
          ["(-3)²", "9"],
        ),
      ],
    },
    {
      id: "fractions",
      title: "Fractions",
      blocks: [
        {
          p: "{{frac}} opens a fraction with two boxes. A number typed before it goes into the upper box. {{down}} leads to the lower box, and {{right}} out of the fraction.",
        },
        example(
          "Add 1/2 and 1/3",
          [
            step(
              "Type 1, press the fraction key and type 2. Press ▶ to leave the fraction.",
              "1 frac 2 right",
            ),
            step("Press +, type 1/3 in the same way and press EXE.", "add 1 frac 3 exe"),
          ],
          ["5/6"],
        ),
        example(
          "A sum above the line",
          [
            step(
              "Press the fraction key first and type 2 + 4. Press ▼, type 9 and press EXE.",
              "frac 2 add 4 down 9 exe",
            ),
          ],
          ["2/3"],
        ),
        example(
          "Divide by a fraction",
          [step("Type 3/4, press ▶ and ÷, then type 3/8 and press EXE.", "3 frac 4 right div 3 frac 8 exe")],
          ["2"],
        ),
        example(
          "0.375 as a fraction",
          [step("Type 0.375 and press EXE.", "0 dot 3 7 5 exe")],
          ["0.375", "3/8"],
        ),
      ],
    },
    {
      id: "mixed-numbers",
      title: "Mixed numbers",
      blocks: [
        {
          p: "{{shift frac}} opens a mixed number with three boxes. {{shift sd}} changes an answer into a mixed number and back.",
        },
        example(
          "7/2 as a mixed number",
          [step("Type 7/2 and press EXE.", "7 frac 2 exe"), step("Press SHIFT and S⇔D.", "shift sd")],
          ["3⌟1/2"],
        ),
        example(
          "Work out 2 1/3 + 1/2",
          [
            step(
              "Press SHIFT and the fraction key. Type 2, 1 and 3, and press ▶ after each.",
              "shift frac 2 right 1 right 3 right",
            ),
            step("Press +, type 1/2 and press EXE. Press SHIFT and S⇔D.", "add 1 frac 2 exe shift sd"),
          ],
          ["2⌟5/6"],
        ),
      ],
    },
    {
      id: "exact-and-decimal",
      title: "Exact answers and decimals",
      blocks: [
        { p: "Answers are exact where they can be. {{sd}} shows the last one as a decimal, and leads back." },
        example(
          "1/8 as a decimal",
          [step("Type 1/8 and press EXE.", "1 frac 8 exe"), step("Press S⇔D.", "sd")],
          ["0.125"],
        ),
        example(
          "Back to the fraction",
          [
            step("Work out 2 ÷ 3 and press S⇔D for the decimal.", "2 div 3 exe sd"),
            step("Press S⇔D again.", "sd"),
          ],
          ["2÷3", "2/3"],
        ),
        example(
          "1000 at 5 % interest after 3 years",
          [
            step(
              "Type 1000 × 1.05, press ^ and type 3. Press EXE, then S⇔D.",
              "1 0 0 0 mul 1 dot 0 5 pow 3 exe sd",
            ),
          ],
          ["1157.625"],
          { formula: "1000\\cdot 1.05^3" },
        ),
      ],
    },
    {
      id: "roots-and-pi",
      title: "Roots and π",
      blocks: [
        {
          p: "{{shift sq}} types a root and {{shift ee}} types π. Roots are simplified, and π stays in the answer until you press {{sd}}.",
        },
        example(
          "Simplify √12",
          [step("Press SHIFT and x², type 12 and press EXE.", "shift sq 1 2 exe")],
          ["2√3"],
        ),
        example(
          "Add two roots",
          [
            step("Type √2 and press ▶ to leave the root.", "shift sq 2 right"),
            step("Press +, type √8 and press EXE.", "add shift sq 8 exe"),
          ],
          ["3√2"],
        ),
        example(
          "The area of a circle with radius 5",
          [step("Type π × 5² and press EXE.", "shift ee mul 5 sq exe")],
          ["25π"],
        ),
        example(
          "The same area as a decimal",
          [
            step("Type π × 5² and press EXE.", "shift ee mul 5 sq exe"),
            step("Press S⇔D to turn 25π into a decimal.", "sd"),
          ],
          ["78.53981634"],
        ),
      ],
    },
    {
      id: "powers-and-logs",
      title: "Powers, other roots and logarithms",
      blocks: [
        table(
          ["For this", "Press"],
          [
            ["A power, 2⁵", "{{2}} {{pow}} {{5}}"],
            ["A cube root, ∛8", "{{shift lparen}} {{8}}"],
            ["Any other root, ⁴√16", "{{shift pow}} {{4}} {{right}} {{1}} {{6}}"],
            ["1 divided by a number, 5⁻¹", "{{5}} {{shift rparen}}"],
            ["Logarithms to base 10 and to base e", "{{log}} and {{ln}}"],
            ["Powers of 10 and of e", "{{shift log}} and {{shift ln}}"],
            ["A logarithm to another base", "{{f4}} {{f1}}"],
          ],
        ),
        { p: "Press {{right}} to leave a power or a root before you go on." },
        example(
          "Go on after a power",
          [
            step(
              "Type 2, press ^ and type 3. Press ▶ to leave the power, add 1 and press EXE.",
              "2 pow 3 right add 1 exe",
            ),
          ],
          ["2^3+1", "9"],
        ),
        example(
          "The fourth root of 16",
          [step("Press SHIFT and ^. Type 4, press ▶, type 16 and press EXE.", "shift pow 4 right 1 6 exe")],
          ["2"],
        ),
        example(
          "The cube root of 125",
          [step("Press SHIFT and the left bracket. Type 125 and press EXE.", "shift lparen 1 2 5 exe")],
          ["5"],
        ),
        example(
          "The logarithm of 1000",
          [step("Press log, type 1000 and press EXE.", "log 1 0 0 0 exe")],
          ["3"],
        ),
        example(
          "Which power of 2 is 32?",
          [step("Press F4 and F1. Type 2, press ▶, type 32 and press EXE.", "f4 f1 2 right 3 2 exe")],
          ["log_2(32)", "5"],
          { formula: "2^5=32" },
        ),
      ],
    },
    {
      id: "scientific-notation",
      title: "Very large and very small numbers",
      blocks: [
        {
          p: "{{ee}} types “times ten to the power”. Answers from 10¹⁰ up and decimals below 0.01 are shown in this way.",
        },
        example(
          "A large answer",
          [step("Work out 3 × 10⁸ × 4 × 10⁵. Use ×10ˣ for each power.", "3 ee 8 mul 4 ee 5 exe")],
          ["1.2×10^14"],
        ),
        example(
          "A negative exponent",
          [
            step(
              "Type 2.5, press ×10ˣ, then (−) and 4. Press EXE: the exact answer is 1/4000.",
              "2 dot 5 ee neg 4 exe",
            ),
            step("Press S⇔D for the decimal.", "sd"),
          ],
          ["2.5×10^-4"],
        ),
        example(
          "A number too long for the display",
          [step("Type 999999 and press x² twice, then EXE.", "9 9 9 9 9 9 sq sq exe")],
          ["9.99996×10^23"],
        ),
      ],
    },
    {
      id: "last-answer",
      title: "Use the last answer",
      blocks: [
        {
          p: "Ans is the last answer. Begin a line with an operation and Ans is put in front; anywhere else {{shift neg}} types it.",
        },
        example(
          "Go on with an answer",
          [step("Work out 2 + 3.", "2 add 3 exe"), step("Press × 2 and EXE.", "mul 2 exe")],
          ["Ans×2", "10"],
        ),
        example(
          "The answer inside a line",
          [
            step("Work out 36 + 25.", "3 6 add 2 5 exe"),
            step("Type 100 −, press SHIFT and (−) for Ans, then EXE.", "1 0 0 sub shift neg exe"),
          ],
          ["100−Ans", "39"],
        ),
      ],
    },
  ],
};
