/*
 * Describes the basic calculation chapter as static data, moving from precedence and fractions to
 * decimals, signs, powers of ten and the reuse of earlier lines. Three helpers supply the
 * demonstrations: oneStepExample takes a single instruction and script, stepsExample takes a list
 * of instruction and script pairs that continue one input, and scriptScreen takes a script with a
 * caption and no expected result. Examples about ans or the history first enter the calculations
 * they rely on within their own script, so they do not lean on a neighbouring example.
 */
import type { ManualChapter } from "../../../records.ts";
import { oneStepExample, scriptScreen, stepsExample } from "../keys.ts";

/**
 * Result arrays hold either the answer alone or the entered line followed by its answer, as in
 * "ans·7" and "42", where the first entry shows what was inserted or copied. In scripts ~ is the
 * key (−), - is subtraction and ≈ replaces ⏎ for ctrl enter. The count of ▲ matters: after 2+3 and
 * 4×5, three presses pass 20 and 4·5 to reach 5, the next ⏎ only copies it, and *2⏎ then gives 5·2
 * = 10. One press fewer would pick 4·5. "2000." keeps its point because EE input yields a decimal.
 */
export const calculations: ManualChapter = {
  id: "calculations",
  title: "Calculations and answers",
  summary: "Order of operations, fractions, decimals, negative numbers, and how to use earlier answers.",
  sections: [
    {
      id: "order-of-operations",
      title: "What is worked out first",
      blocks: [
        {
          p: "Brackets come first, then powers, then × and ÷, then + and −. A minus sign before a number waits for the power.",
        },
        oneStepExample("Add before you multiply", "Type (2+3)×4 and press enter.", "(2+3)*4⏎", [
          "(2+3)·4",
          "20",
        ]),
        oneStepExample(
          "A power of a negative number",
          "Type −3 with the key (−), press ^ and 2, then press enter. Only the 3 is squared.",
          "~3^2⏎",
          ["-9"],
          {
            formula: "-3^2=-(3^2)=-9",
            notes: ["To square −3 itself, put it in brackets: (−3)² is 9."],
          },
        ),
      ],
    },
    {
      id: "exact-fractions",
      title: "Fractions",
      blocks: [
        {
          p: "Type a fraction with {{div}}, or fill in the two boxes that {{frac}} opens. The answer is in lowest terms.",
        },
        oneStepExample(
          "Add three fractions",
          "Type 1÷2+1÷3+1÷4 and press enter.",
          "1/2+1/3+1/4⏎",
          ["13/12"],
          { formula: "\\frac{1}{2}+\\frac{1}{3}+\\frac{1}{4}=\\frac{13}{12}" },
        ),
        stepsExample(
          "Fractions as in a textbook",
          [
            ["Press □/□ and type 3. Press ▶, type 4 and press ▶ again to leave the fraction.", "{frac}3›4›"],
            ["Type +1÷8 and press enter.", "+1/8⏎"],
          ],
          ["7/8"],
          { formula: "\\frac{3}{4}+\\frac{1}{8}=\\frac{7}{8}" },
        ),
        oneStepExample(
          "An answer as a mixed number",
          "Type propfrac(17÷5) and press enter. The answer means 3 wholes and 2 fifths.",
          "propfrac(17/5)⏎",
          ["3+2/5"],
        ),
        oneStepExample(
          "Type a mixed number",
          "Press templates and the letter e, then type 2 ▶ 1 ▶ 3 ▶. Type +1÷2 and press enter.",
          "{templates e}2›1›3›+1/2⏎",
          ["17/6"],
          { formula: "2\\tfrac{1}{3}+\\tfrac{1}{2}=\\tfrac{17}{6}" },
        ),
      ],
    },
    {
      id: "exact-vs-decimal",
      title: "Exact or decimal",
      blocks: [
        {
          p: "{{enter}} keeps the answer exact. {{ctrl enter}} gives this one answer as a decimal. It also becomes a decimal when you type a decimal point.",
        },
        oneStepExample("A third as a decimal", "Type 1÷3, then press ctrl and enter.", "1/3≈", ["0.333333"]),
        oneStepExample(
          "The square root of 2 as a decimal",
          "Press ctrl and x² for the root and type 2. Press ctrl and enter.",
          "√2≈",
          ["1.41421"],
        ),
        oneStepExample("Type a decimal, get a decimal", "Type 0.5+1÷4 and press enter.", "0.5+1/4⏎", [
          "0.75",
        ]),
        oneStepExample(
          "Turn a decimal into a fraction",
          "Type exact(0.375) and press enter.",
          "exact(0.375)⏎",
          ["3/8"],
        ),
        { note: "A decimal answer that is a whole number ends in a point: 4. instead of 4." },
      ],
    },
    {
      id: "negative",
      title: "Negative numbers",
      blocks: [
        { p: "{{neg}} makes a number negative. {{sub}} subtracts." },
        oneStepExample(
          "Subtract a negative number",
          "Type 5, press − and (−), type 8 and press enter.",
          "5-~8⏎",
          ["13"],
          { formula: "5-(-8)=13" },
        ),
      ],
    },
    {
      id: "scientific-notation",
      title: "Powers of ten",
      blocks: [
        {
          p: "{{ee}} means “times ten to the power”. Very large and very small decimals are shown in this way too, with an E.",
        },
        oneStepExample("Type 2 × 10³", "Type 2, press EE, type 3 and press enter.", "2{ee}3⏎", ["2000."], {
          formula: "2\\cdot 10^{3}=2000",
        }),
        oneStepExample(
          "A very small answer",
          "Type 1÷8000000, then press ctrl and enter. The answer is 1.25 times ten to the power −7.",
          "1/8000000≈",
          ["1.25E-7"],
        ),
      ],
    },
    {
      id: "last-answer",
      title: "Go on with the last answer",
      blocks: [
        {
          p: "Begin a line with +, −, × or ÷ and the last answer is put before it as ans. {{ctrl neg}} types ans anywhere else.",
        },
        oneStepExample(
          "Multiply the last answer",
          "Type 6 and press enter. Press ×, type 7 and press enter.",
          "6⏎*7⏎",
          ["ans·7", "42"],
        ),
        oneStepExample(
          "Divide by the last answer",
          "Type 5 and press enter. Type 100÷, press ctrl and (−) for ans, then press enter.",
          "5⏎100/{ctrl neg}⏎",
          ["100/ans", "20"],
        ),
      ],
    },
    {
      id: "history",
      title: "Use earlier lines again",
      blocks: [
        {
          p: "On an empty line {{up}} selects the last answer, and then the lines above it. {{enter}} copies the selected line into the one that you type.",
        },
        scriptScreen("2+3⏎▲", "The last answer is selected."),
        oneStepExample(
          "Copy an older answer",
          "Work out 2+3 and then 4×5, and press ▲ three times to select the 5. Press enter to copy it, type ×2 and press enter.",
          "2+3⏎4*5⏎▲▲▲⏎*2⏎",
          ["5·2", "10"],
        ),
        oneStepExample(
          "Change an earlier line",
          "Work out 12×3, press ▲ twice to select the line, and press enter to copy it. Press del for the 3, type 4 and press enter.",
          "12*3⏎▲▲⏎{del}4⏎",
          ["12·4", "48"],
        ),
        {
          p: "The last 60 calculations are kept. {{menu}} 1 6 clears them from the display.",
        },
      ],
    },
  ],
};
