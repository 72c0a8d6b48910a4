/*
 * Builds the everyday arithmetic chapter of the calculator manual as one constant made of prose,
 * formulas and worked examples. Each example pairs an instruction for the reader with a string of
 * key names, then gives the text that the display should show. A shifted function goes by the name
 * of the key it is printed on, after its prefix: "g yx" is the square root and "f pmt" rounds. The
 * instruction, the key string and the expected text describe the same calculation in three forms,
 * so a change to one number has to be carried through the other two.
 */
import type { ManualChapter } from "../../../records.ts";
import { screen } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/**
 * Formulas use String.raw because a plain string would turn the start of \frac into a form feed
 * and the start of \binom into a backspace; the one caption without it doubles its backslashes
 * instead. Percent examples rely on the base staying in Y: 300 enter 20 pct leaves 60 over 300, so
 * add gives 360. The rounding example needs its closing f 4, since 0.67 and 0.6667 look alike at
 * two decimals; 0.6700 proves that the digits are gone. The 300,000,000 × 500 example starts with
 * f 2 to fix the decimals, so 1.5 × 10¹¹ reads "1.50 11".
 */
export const calculations: ManualChapter = {
  id: "calculations",
  title: "Everyday calculations",
  summary: "Sums, percentages, powers, roots, logarithms and rounding.",
  sections: [
    {
      id: "four-operations",
      title: "Add, subtract, multiply, divide",
      blocks: [
        {
          p: "Type the first number, {{enter}}, the second number, then the operation.",
        },
        rpnManualExample(
          "Two prices together: 12.50 + 7.30",
          [["Type 12.5, ENTER, 7.3 and press +.", "12.5 enter 7.3 add"]],
          ["19.80"],
        ),
        rpnManualExample(
          "The hours of a year: 24 × 365",
          [["Type 24, ENTER, 365 and press ×.", "24 enter 365 mul"]],
          ["8,760.00"],
        ),
        rpnManualExample("15 shared by 4", [["Type 15, ENTER, 4 and press ÷.", "15 enter 4 div"]], ["3.75"]),
      ],
    },
    {
      id: "negative-numbers",
      title: "Negative numbers",
      blocks: [
        {
          p: "Type the number, then press {{chs}}. {{sub}} can't do this: it subtracts at once.",
        },
        rpnManualExample(
          "−5 + 3",
          [["Type 5 and make it negative with CHS. Press ENTER, type 3 and press +.", "5 chs enter 3 add"]],
          ["-2.00"],
        ),
        rpnManualExample(
          "8 × (−3)",
          [["Type 8 and press ENTER. Type 3, press CHS, then ×.", "8 enter 3 chs mul"]],
          ["-24.00"],
        ),
      ],
    },
    {
      id: "percent",
      title: "Percentages",
      blocks: [
        {
          p: "{{pct}} takes a percentage and leaves the first number in Y. So you can add or subtract the part right away.",
        },
        rpnManualExample("15 % of 80", [["Type 80, ENTER, 15 and press %.", "80 enter 15 pct"]], ["12.00"]),
        rpnManualExample(
          "A price of 300 with 20 % tax",
          [["Type 300, ENTER, 20 and press %. Add the tax with +.", "300 enter 20 pct add"]],
          ["360.00"],
          { result: "360.00: the tax of 60 on top of 300" },
        ),
        rpnManualExample(
          "25 % off a price of 80",
          [["Type 80, ENTER, 25 and press %. Take the discount off with −.", "80 enter 25 pct sub"]],
          ["60.00"],
        ),
        {
          p: "{{pctT}} says how many percent one number is of another. {{dpct}} says how much a number has changed.",
        },
        { math: String.raw`\Delta\%=100\times\frac{X-Y}{Y}`, caption: "Y is the old number, X the new one." },
        rpnManualExample(
          "50 out of 200",
          [["Type the whole first: 200, ENTER, 50. Press %T.", "200 enter 50 pctT"]],
          ["25.00"],
          { result: "25.00: 50 is 25 % of 200" },
        ),
        rpnManualExample(
          "A price goes from 50 to 60",
          [["Type the old price first: 50, ENTER, 60. Press Δ%.", "50 enter 60 dpct"]],
          ["20.00"],
          { result: "20.00: the price went up by 20 %" },
        ),
      ],
    },
    {
      id: "powers-and-roots",
      title: "Powers and roots",
      blocks: [
        { p: "{{yx}} raises Y to the power X. {{g mul}} squares, and {{g yx}} takes the square root." },
        rpnManualExample(
          "2 to the power 10",
          [["Type 2, ENTER, 10 and press yˣ.", "2 enter 10 yx"]],
          ["1,024.00"],
        ),
        rpnManualExample("15 squared", [["Type 15 and press g x².", "15 g mul"]], ["225.00"]),
        rpnManualExample("The square root of 144", [["Type 144 and press g √x.", "144 g yx"]], ["12.00"]),
        { math: String.raw`\sqrt[n]{y}=y^{1/n}`, caption: "Any root is a power with {{inv}}." },
        rpnManualExample(
          "The cube root of 8",
          [["Type 8, ENTER, 3. Press 1/x for one third, then yˣ.", "8 enter 3 inv yx"]],
          ["2.00"],
        ),
      ],
    },
    {
      id: "exponentials-and-logs",
      title: "eˣ and the natural logarithm",
      blocks: [
        { p: "{{g inv}} raises e to the power X, and {{g pctT}} takes the natural logarithm." },
        rpnManualExample("The number e", [["Type 1 and press g eˣ.", "1 g inv"]], ["2.72"]),
        {
          math: String.raw`A=P\,e^{rt}`,
          caption: "An amount P after t years, when interest is added at every moment.",
        },
        rpnManualExample(
          "1,000 at 5 % for 10 years, with continuous interest",
          [
            [
              "Multiply the rate 0.05 by 10 and press g eˣ. Multiply by 1000.",
              "0.05 enter 10 mul g inv 1000 mul",
            ],
          ],
          ["1,648.72"],
        ),
        rpnManualExample(
          "How long until money doubles at 5 %",
          [["Take the logarithm of 2 with g LN. Divide it by the rate 0.05.", "2 g pctT 0.05 div"]],
          ["13.86"],
          { result: "13.86 years, with continuous interest" },
        ),
      ],
    },
    {
      id: "factorial",
      title: "Factorials",
      blocks: [
        { p: "{{g 3}} multiplies all whole numbers from 1 up to X. It counts the orders of X things." },
        rpnManualExample("The orders of 5 books", [["Type 5 and press g n!.", "5 g 3"]], ["120.00"]),
        { math: String.raw`\binom{6}{2}=\frac{6!}{4!\,2!}=15` },
        rpnManualExample(
          "Pairs out of 6 people",
          [["Divide 6! by 4!, then by 2!. Press g n! after each number.", "6 g 3 4 g 3 div 2 g 3 div"]],
          ["15.00"],
        ),
      ],
    },
    {
      id: "integer-fraction",
      title: "The whole number and the decimals",
      blocks: [
        {
          p: "{{g pct}} keeps what stands before the decimal point, {{g dpct}} what stands behind it.",
        },
        rpnManualExample(
          "The full hours in 500 minutes",
          [["Divide 500 by 60. Keep the whole number with g INTG.", "500 enter 60 div g pct"]],
          ["8.00"],
        ),
        rpnManualExample(
          "The minutes that are left over",
          [
            [
              "Divide 500 by 60 and keep the decimals with g FRAC. Multiply by 60.",
              "500 enter 60 div g dpct 60 mul",
            ],
          ],
          ["20.00"],
          { result: "20.00: 500 minutes are 8 hours and 20 minutes" },
        ),
      ],
    },
    {
      id: "rounding",
      title: "Round a number",
      blocks: [
        {
          p: "The display rounds only what you see. {{f pmt}} rounds the number itself to the decimals shown, as you do with money.",
        },
        rpnManualExample(
          "Round 2 ÷ 3 to two decimals",
          [["Divide 2 by 3 and press f RND. Press f 4 to see what is left.", "2 enter 3 div f pmt f 4"]],
          ["0.6700"],
          { result: "0.6700: the other decimals are gone. Press f 2 for two decimals again." },
        ),
        { see: ["modes#display-format"] },
      ],
    },
    {
      id: "scientific-notation",
      title: "Very large and very small numbers",
      blocks: [
        {
          p: "{{eex}} means “times ten to the power”. For a negative power, press {{chs}} after its digits.",
        },
        screen("1 dot 5 eex 3 chs", "\\(1.5\\times10^{-3}\\) while you type it."),
        rpnManualExample(
          "300,000,000 × 500",
          [
            [
              "Show two decimals with f 2. Type 3, EEX, 8 and press ENTER. Type 500 and press ×.",
              "f 2 3 eex 8 enter 500 mul",
            ],
          ],
          ["1.50 11"],
        ),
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
