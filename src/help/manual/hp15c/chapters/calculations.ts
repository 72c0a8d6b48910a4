/*
 * Teaches everyday arithmetic as a sequence of sections, each mixing short explanations with
 * worked examples. The whole chapter is one constant, and the helper calls inside it run once,
 * when the module loads. An example pairs the words for the reader with a key script, followed by
 * the display that the script ends on. The words use the printed legend while the script names the
 * physical key, so "g %" in the text is "g yx" in the script. Both describe the same presses and
 * have to be edited together, along with the display string.
 */
import type { ManualChapter } from "../../../records.ts";
import { screen } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/**
 * Display strings copy the calculator's format, with thousands commas and an ASCII minus, though
 * titles use "−". Where a result text is given it repeats the display string, so change both. The
 * first percentage example starts with "f 7 4" because the last scientific one leaves the display
 * in SCI 2, and 12.0000 would otherwise show with an exponent. The tax example needs no second
 * 300: g % leaves 300 in Y and puts 60 in X, so + gives 360. For the resistors, 0.01 + 0.006667 =
 * 0.016667, whose reciprocal is 60; no ENTER is needed after 1/x.
 */
export const calculations: ManualChapter = {
  id: "calculations",
  title: "Everyday calculations",
  summary: "Sums, negative numbers, powers of ten, percentages and powers.",
  sections: [
    {
      id: "four-operations",
      title: "Add, subtract, multiply, divide",
      blocks: [
        { p: "Type the first number, {{enter}}, the second number, then the operation." },
        rpnManualExample(
          "12.5 + 7.3",
          [["Type 12.5, ENTER, 7.3 and press +.", "12.5 enter 7.3 add"]],
          ["19.8000"],
        ),
        rpnManualExample(
          "The hours of a year: 24 × 365",
          [["Type 24, ENTER, 365 and press ×.", "24 enter 365 mul"]],
          ["8,760.0000"],
        ),
        rpnManualExample(
          "15 shared by 4",
          [["Type 15, ENTER, 4 and press ÷.", "15 enter 4 div"]],
          ["3.7500"],
        ),
      ],
    },
    {
      id: "negative-numbers",
      title: "Negative numbers",
      blocks: [
        { p: "Type the number, then press {{chs}}. {{sub}} can't do this: it subtracts at once." },
        rpnManualExample(
          "−5 + 3",
          [["Type 5 and make it negative with CHS. Press ENTER, type 3 and press +.", "5 chs enter 3 add"]],
          ["-2.0000"],
        ),
        rpnManualExample(
          "8 × (−3)",
          [["Type 8 and press ENTER. Type 3, press CHS, then ×.", "8 enter 3 chs mul"]],
          ["-24.0000"],
        ),
      ],
    },
    {
      id: "scientific-notation",
      title: "Very large and very small numbers",
      blocks: [
        {
          p: "{{eex}} means “times ten to the power”. Type the power after it. With no number before it, it starts with 1.",
        },
        screen("5 eex 3", "\\(5\\times10^{3}\\) while you type it."),
        { p: "For a negative power, press {{chs}} right after {{eex}} or after the digits of the power." },
        rpnManualExample(
          "How far light goes in 500 s, at 300,000,000 m/s",
          [["Type 3, EEX, 8 and press ENTER. Type 500 and press ×.", "3 eex 8 enter 500 mul"]],
          ["1.5000 11"],
          { result: "1.5000 11, which means 1.5 × 10¹¹ metres" },
        ),
        rpnManualExample(
          "0.00002 with its power of ten",
          [["Type 2, EEX, CHS and 5. Press f SCI and 2 to see the power.", "2 eex chs 5 f 8 2"]],
          ["2.00 -05"],
          { result: "2.00 -05, which means 2 × 10⁻⁵. Press f FIX and 4 for the usual display." },
        ),
      ],
    },
    {
      id: "percent",
      title: "Percentages",
      blocks: [
        {
          p: "{{g yx}} takes a percentage and leaves the first number in Y. So you can add or subtract the part right away.",
        },
        rpnManualExample(
          "15 % of 80",
          [["Show four decimals with f FIX 4. Type 80, ENTER, 15 and press g %.", "f 7 4 80 enter 15 g yx"]],
          ["12.0000"],
        ),
        rpnManualExample(
          "A price of 300 with 20 % tax",
          [["Type 300, ENTER, 20 and press g %. Add the tax with +.", "300 enter 20 g yx add"]],
          ["360.0000"],
        ),
        { p: "{{g inv}} tells how much a number has changed, in percent of the old one." },
        { math: String.raw`\Delta\%=100\times\frac{X-Y}{Y}`, caption: "Y is the old number, X the new one." },
        rpnManualExample(
          "A price goes from 50 to 60",
          [["Type the old price first: 50, ENTER, 60. Press g Δ%.", "50 enter 60 g inv"]],
          ["20.0000"],
          { result: "20.0000: the price went up by 20 %" },
        ),
      ],
    },
    {
      id: "reciprocal-and-powers",
      title: "Reciprocals and powers",
      blocks: [
        { p: "{{inv}} divides 1 by X. {{yx}} raises Y to the power X." },
        {
          math: String.raw`\frac1R=\frac1{100}+\frac1{150}`,
          caption: "Two resistors side by side act like one of R ohms.",
        },
        rpnManualExample(
          "100 Ω and 150 Ω side by side",
          [["Press 1/x after 100 and after 150, and add. Press 1/x again for R.", "100 inv 150 inv add inv"]],
          ["60.0000"],
        ),
        rpnManualExample(
          "2 to the power 10",
          [["Type 2, ENTER, 10 and press yˣ.", "2 enter 10 yx"]],
          ["1,024.0000"],
        ),
      ],
    },
    {
      id: "last-answer",
      title: "Go on with an answer",
      blocks: [
        { p: "An answer stays in X. Type the next number and press the operation." },
        rpnManualExample(
          "Add 8, 5 and 12",
          [["Add 8 and 5. Type 12 and press + again.", "8 enter 5 add 12 add"]],
          ["25.0000"],
          { result: "25.0000. The first sum, 13, was the start of the second." },
        ),
        { see: ["rpn-stack#last-x"] },
      ],
    },
    {
      id: "history",
      title: "Earlier results",
      blocks: [
        {
          p: "The history lists your results. You can copy one there. The calculator itself takes numbers only from its keys.",
        },
        { see: ["history-panel", "copy-results"] },
      ],
    },
  ],
};
