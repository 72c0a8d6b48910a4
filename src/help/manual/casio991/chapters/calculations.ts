/*
 * Builds the casio991 chapter on everyday calculations, from the order of operations through
 * fractions, roots and percent to reusing answers and working with minutes and seconds. Each
 * example joins a spoken step, the keys for it and the display that should follow. Answers are
 * exact where possible, so decimal results need sd or `shift eq` in their keys: `1 frac 8 eq`
 * stops at 1/8, and a further sd gives 0.125. Most examples expect the answer alone; two also list
 * the typed line, 6÷2(1+2) and Ans×2, because there the line itself is the point.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, flowDiagram, step } from "../../../writing/builders.ts";

/**
 * The right key leaves a fraction or root before the next operation: without it, `1 frac 2 add 1
 * frac 3` would put the sum under the first line and give 3/7 instead of 5/6. A final box can stay
 * open, as eq ends the line. For PreAns the order counts: 3 + 4 and then 10 − 2 leave Ans = 8 and
 * PreAns = 7, so the product is 56. In 12°30′ + 45′ the second part starts with `0 dms`, or 45
 * would be read as degrees. The strings here are plain ones, so each backslash of a formula is
 * doubled.
 */
export const calculations: ManualChapter = {
  id: "calculations",
  title: "Calculations",
  summary: "Brackets, fractions, exact answers, percent and powers of ten, and how to use an answer again.",
  sections: [
    {
      id: "order-of-operations",
      title: "What is worked out first",
      blocks: [
        {
          math: "(\\;) \\;\\to\\; x^2,\\ \\sqrt{x} \\;\\to\\; \\times,\\ \\div \\;\\to\\; +,\\ -",
          caption: "Brackets come first, plus and minus last.",
        },
        { p: "You need brackets only where another order is wanted." },
        example(
          "Multiply before you subtract",
          [step("Work out 20 − 6 × 3. The product 18 comes first.", "2 0 sub 6 mul 3 eq")],
          ["2"],
        ),
        example(
          "Add first",
          [step("Put 2 + 3 in brackets and multiply by 4.", "lparen 2 add 3 rparen mul 4 eq")],
          ["20"],
        ),
        {
          p: "Without a × sign, a number and its bracket belong together: 6 ÷ 2(1 + 2) divides 6 by the whole 2(1 + 2). Type the {{mul}} when you mean 6 ÷ 2 × (1 + 2), which is 9.",
        },
        example(
          "A bracket without a × sign",
          [
            step(
              "Type 6 ÷ 2(1 + 2), without × before the bracket. Press =: this is 6 ÷ 6.",
              "6 div 2 lparen 1 add 2 rparen eq",
            ),
          ],
          ["6÷2(1+2)", "1"],
        ),
      ],
    },
    {
      id: "negative-numbers",
      title: "Negative numbers",
      blocks: [
        { p: "There are two minus keys. {{neg}} begins a negative number, and {{sub}} subtracts." },
        example(
          "Begin with a negative number",
          [step("Work out −15 + 8. Press (−) before the 15.", "neg 1 5 add 8 eq")],
          ["-7"],
        ),
        { note: "A power comes before the minus sign: −3² is −9. Use brackets to square −3." },
        example(
          "The square of 3 with a minus sign",
          [step("Press (−), type 3, then press x² and =.", "neg 3 sq eq")],
          ["-9"],
        ),
        example(
          "The square of −3",
          [step("Put −3 in brackets, then press x² and =.", "lparen neg 3 rparen sq eq")],
          ["9"],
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
            step("Press +, type 1/3 in the same way and press =.", "add 1 frac 3 eq"),
          ],
          ["5/6"],
        ),
        example(
          "A sum above the line",
          [
            step(
              "Press the fraction key first and type 2 + 4. Press ▼, type 9 and press =.",
              "frac 2 add 4 down 9 eq",
            ),
          ],
          ["2/3"],
        ),
        example(
          "Divide by a fraction",
          [step("Type 3/4, press ▶ and ÷, then type 3/8 and press =.", "3 frac 4 right div 3 frac 8 eq")],
          ["2"],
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
          "Work out 2 1/3 + 1/2",
          [
            step(
              "Press SHIFT and the fraction key. Type 2, 1 and 3, and press ▶ after each.",
              "shift frac 2 right 1 right 3 right",
            ),
            step("Press +, type 1/2 and press =.", "add 1 frac 2 eq"),
          ],
          ["17/6"],
        ),
        example(
          "7/2 as a mixed number",
          [step("Type 7/2 and press =. Then press SHIFT and S⇔D.", "7 frac 2 eq shift sd")],
          ["3 1/2"],
        ),
      ],
    },
    {
      id: "decimal-to-fraction",
      title: "From a decimal to a fraction",
      blocks: [
        { p: "Type a decimal and press {{eq}}. The answer is a fraction where there is one." },
        example("0.375 as a fraction", [step("Type 0.375 and press =.", "0 dot 3 7 5 eq")], ["3/8"]),
        example("Multiply decimals", [step("Work out 1.2 × 3.5.", "1 dot 2 mul 3 dot 5 eq")], ["21/5"]),
      ],
    },
    {
      id: "fraction-to-decimal",
      title: "From an exact answer to a decimal",
      blocks: [
        flowDiagram("From exact to decimal and back.", [
          "{{eq}}",
          "Exact answer: 1/8",
          "{{sd}}",
          "Decimal: 0.125",
          "{{sd}} leads back",
        ]),
        { p: "{{shift eq}} works the line out as a decimal at once." },
        example("1/8 as a decimal", [step("Type 1/8 and press =, then S⇔D.", "1 frac 8 eq sd")], ["0.125"]),
        example(
          "A decimal at once",
          [step("Type 1/7, then press SHIFT and =.", "1 frac 7 shift eq")],
          ["0.1428571429"],
        ),
      ],
    },
    {
      id: "exact-roots-and-pi",
      title: "Exact roots and π",
      blocks: [
        { p: "Roots are simplified, and a sum of two roots is an exact answer too." },
        example("Simplify √12", [step("Press √, type 12 and press =.", "sqrt 1 2 eq")], ["2√3"]),
        example(
          "Add two roots",
          [step("Type √2 and press ▶ to leave the root. Add √8 and press =.", "sqrt 2 right add sqrt 8 eq")],
          ["3√2"],
        ),
        { p: "{{shift ee}} types π. Answers keep π until you press {{sd}}." },
        example(
          "The area of a circle with radius 5",
          [step("Type π × 5² and press =.", "shift ee mul 5 sq eq")],
          ["25π"],
        ),
        example(
          "The same area as a decimal",
          [step("Type π × 5² and press =. Press S⇔D to turn 25π into a decimal.", "shift ee mul 5 sq eq sd")],
          ["78.53981634"],
        ),
      ],
    },
    {
      id: "percent",
      title: "Percent",
      blocks: [
        {
          p: "{{shift lparen}} types %, which divides by 100: 15 % of 80 is \\(\\frac{15}{100}\\times 80\\). To raise an amount by 15 %, take 115 % of it.",
        },
        example(
          "15 % of 80",
          [
            step(
              "Type 80 × 15, then press SHIFT and ( for the percent sign. Press =.",
              "8 0 mul 1 5 shift lparen eq",
            ),
          ],
          ["12"],
        ),
        example("Raise 80 by 15 %", [step("Work out 80 × 115 %.", "8 0 mul 1 1 5 shift lparen eq")], ["92"]),
        example(
          "Take 25 % off 80",
          [step("Work out 80 − 80 × 25 %.", "8 0 sub 8 0 mul 2 5 shift lparen eq")],
          ["60"],
        ),
      ],
    },
    {
      id: "scientific-notation",
      title: "Very large and very small numbers",
      blocks: [
        {
          math: "6.02\\times 10^{23}",
          caption: "Type 6.02, press ×10ˣ and type 23.",
        },
        { p: "Answers from 10¹⁰ up and decimals below 0.01 are shown with a power of ten." },
        example(
          "Multiply 3 × 10⁵ by 2",
          [step("Type 3, press ×10ˣ and type 5. Multiply by 2 and press =.", "3 ee 5 mul 2 eq")],
          ["600000"],
        ),
        example(
          "A large answer",
          [step("Work out 3 × 10⁸ × 4 × 10⁵. Use ×10ˣ for each power.", "3 ee 8 mul 4 ee 5 eq")],
          ["1.2×10^14"],
        ),
        example(
          "A negative exponent",
          [
            step(
              "Type 2.5, press ×10ˣ, then (−) and 4. Press = for the exact answer 1/4000, then S⇔D for the decimal.",
              "2 dot 5 ee neg 4 eq sd",
            ),
          ],
          ["2.5×10^-4"],
        ),
      ],
    },
    {
      id: "engineering-notation",
      title: "Powers of ten in steps of three",
      blocks: [
        {
          p: "{{eng}} shows an answer with 10³, 10⁶, 10⁻³ and so on, as for kilo, mega and milli. Press it again for a smaller power, or {{shift eng}} for a larger one.",
        },
        example(
          "123456 in thousands",
          [step("Type 123456, press =, then ENG.", "1 2 3 4 5 6 eq eng")],
          ["123.456×10^3"],
        ),
        example(
          "0.0047 in thousandths",
          [step("Type 0.0047, press =, then ENG.", "0 dot 0 0 4 7 eq eng")],
          ["4.7×10^-3"],
        ),
      ],
    },
    {
      id: "last-answer",
      title: "Use the last answer",
      blocks: [
        {
          p: "Ans is the last answer. Begin a line with an operation and Ans is put in front; anywhere else {{ans}} types it.",
        },
        example(
          "Go on with an answer",
          [step("Work out 2 + 3. Then press × 2 and =.", "2 add 3 eq mul 2 eq")],
          ["Ans×2", "10"],
        ),
        example(
          "The answer inside a line",
          [step("Work out 36 + 25. Type 100 −, then press Ans and =.", "3 6 add 2 5 eq 1 0 0 sub ans eq")],
          ["39"],
        ),
        { p: "{{shift ans}} types PreAns, the answer before the last one." },
        example(
          "Multiply the last two answers",
          [
            step("Work out 3 + 4, then 10 − 2. The answers are 7 and 8.", "3 add 4 eq 1 0 sub 2 eq"),
            step("Press Ans and ×, then SHIFT and Ans for PreAns. Press =.", "ans mul shift ans eq"),
          ],
          ["56"],
        ),
      ],
    },
    {
      id: "degrees-minutes-seconds",
      title: "Degrees, minutes and seconds",
      blocks: [
        {
          p: "Press {{dms}} after the degrees, after the minutes and after the seconds. The same key changes an answer between this form and a plain number, such as 5/2. Hours, minutes and seconds work alike.",
        },
        example(
          "Add 12° 30′ and 45′",
          [
            step(
              "Type 12 and 30, and press °'\" after each. Add 0 and 45 in the same way, then press =.",
              "1 2 dms 3 0 dms add 0 dms 4 5 dms eq",
            ),
          ],
          ["13°15'0\""],
        ),
        example(
          "Three times 2 h 15 min",
          [step("Type 2 and 15, each with °'\". Multiply by 3 and press =.", "2 dms 1 5 dms mul 3 eq")],
          ["6°45'0\""],
        ),
        example(
          "2.75 hours in hours and minutes",
          [step("Type 2.75 and press =, then °'\".", "2 dot 7 5 eq dms")],
          ["2°45'0\""],
        ),
      ],
    },
  ],
};
