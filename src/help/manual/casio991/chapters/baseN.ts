/*
 * Builds the casio991 chapter on number bases: choosing a base, combining bits, and the limits of
 * 32-bit numbers. Tables list the keys and functions, and examples then play many of them, each
 * with a string of keys and the display it should leave. Every string opens Base-N anew with `menu
 * 3`, which starts in decimal, and presses a base key where it needs another base. A base key
 * before the number decides how digits are read, while one after eq changes how the answer is
 * shown, so its place in the string matters.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step, table } from "../../../writing/builders.ts";

/**
 * In `optn 1 1 0` the first 1 picks the function and the rest is the number 10; `optn 5 5`
 * likewise picks Not( and then types 5. The neg key types A here, so −1 begins with sub, and `neg
 * sin` is AD = 10 × 16 + 13 = 173. With 1100 and 1010, and gives 1000 = 8, or 1110 = 14 and xor
 * 0110 = 6. Xnor turns all 32 bits of that 6, and turning every bit of x gives −x − 1, hence −7,
 * just as Not(5) is −6. One above 2147483647 is an error and doesn't wrap round to a negative
 * number.
 */
export const baseN: ManualChapter = {
  id: "base-n",
  title: "Number bases (Base-N)",
  summary: "Binary, octal and hexadecimal numbers, and how to combine their bits.",
  sections: [
    {
      id: "base-app",
      title: "Choose a base",
      blocks: [
        screen("menu 3", "Base-N starts with decimal numbers."),
        {
          p: "Press {{menu}} and {{3}} for Base-N. It takes whole numbers only. A key chooses the base, and the answer on show changes with it.",
        },
        table(
          ["Key", "Base", "Digits"],
          [
            ["{{sq}}", "DEC: decimal", "0 to 9"],
            ["{{pow}}", "HEX: hexadecimal", "0 to 9 and A to F"],
            ["{{log}}", "BIN: binary", "0 and 1"],
            ["{{ln}}", "OCT: octal", "0 to 7"],
          ],
        ),
        {
          p: "{{neg}}, {{dms}}, {{hyp}}, {{sin}}, {{cos}} and {{tan}} type the digits A to F, without {{alpha}}. Begin a negative number with {{sub}}.",
        },
        example(
          "255 as a binary number",
          [step("Open Base-N, type 255 and press =. Press log for BIN.", "menu 3 2 5 5 eq log")],
          ["00000000000000000000000011111111"],
        ),
        example(
          "255 as a hexadecimal number",
          [step("Open Base-N, type 255 and press =. Press x□ for HEX.", "menu 3 2 5 5 eq pow")],
          ["000000FF"],
        ),
        example(
          "Hexadecimal AD as a decimal number",
          [
            step(
              "Open Base-N and press x□ for HEX. Type AD with (−) and sin, press =, then x² for DEC.",
              "menu 3 pow neg sin eq sq",
            ),
          ],
          ["173"],
        ),
        example(
          "Add two binary numbers",
          [
            step(
              "Open Base-N, press log for BIN and work out 101 + 11. Press x² for DEC: you have added 5 and 3.",
              "menu 3 log 1 0 1 add 1 1 eq sq",
            ),
          ],
          ["8"],
        ),
        example(
          "Divide whole numbers",
          [step("Open Base-N and work out 17 ÷ 5. The rest is left out.", "menu 3 1 7 div 5 eq")],
          ["3"],
        ),
      ],
    },
    {
      id: "base-logic",
      title: "Combine bits, and mix bases",
      blocks: [
        screen("menu 3 optn", "The first four functions of Base-N."),
        table(
          ["OPTN", "What it does"],
          [
            ["1:and", "A bit is 1 where both numbers have a 1."],
            ["2:or", "A bit is 1 where at least one number has a 1."],
            ["3:xor", "A bit is 1 where the two numbers differ."],
            ["4:xnor", "A bit is 1 where the two numbers agree."],
            ["5:Not(", "Turns every bit."],
            ["6:Neg(", "Changes the sign."],
            ["7:d", "The next number is decimal."],
            ["8:h", "The next number is hexadecimal."],
            ["9:b", "The next number is binary."],
            ["A:o", "The next number is octal. The key is {{neg}}."],
          ],
        ),
        {
          p: "The examples use 12 and 10, which are 1100 and 1010 in binary. The letters d, h, b and o put a number of another base into the line.",
        },
        example(
          "12 and 10",
          [
            step(
              "Open Base-N and type 12. Press OPTN and 1, type 10 and press =.",
              "menu 3 1 2 optn 1 1 0 eq",
            ),
          ],
          ["8"],
        ),
        example(
          "12 or 10",
          [
            step(
              "Open Base-N and type 12. Press OPTN and 2, type 10 and press =.",
              "menu 3 1 2 optn 2 1 0 eq",
            ),
          ],
          ["14"],
        ),
        example(
          "12 xor 10",
          [
            step(
              "Open Base-N and type 12. Press OPTN and 3, type 10 and press =.",
              "menu 3 1 2 optn 3 1 0 eq",
            ),
          ],
          ["6"],
        ),
        example(
          "12 xnor 10",
          [
            step(
              "Open Base-N and type 12. Press OPTN and 4, type 10 and press =.",
              "menu 3 1 2 optn 4 1 0 eq",
            ),
          ],
          ["-7"],
        ),
        example(
          "Turn every bit of 5",
          [
            step(
              "Open Base-N. Press OPTN and 5, type 5, close the bracket and press =.",
              "menu 3 optn 5 5 rparen eq",
            ),
          ],
          ["-6"],
        ),
        example(
          "Add hexadecimal F to 10",
          [
            step(
              "Open Base-N and type 10 +. Press OPTN and 8 for h, then tan for F, and press =.",
              "menu 3 1 0 add optn 8 tan eq",
            ),
          ],
          ["25"],
        ),
        example(
          "Add 2 to binary 101",
          [
            step(
              "Open Base-N. Press OPTN and 9 for b, type 101 + 2 and press =.",
              "menu 3 optn 9 1 0 1 add 2 eq",
            ),
          ],
          ["7"],
        ),
      ],
    },
    {
      id: "base-limits",
      title: "How large the numbers can be",
      blocks: [
        {
          p: "Numbers have 32 bits: they go from −2147483648 to 2147483647. Negative numbers begin with a 1 in binary, so that FFFFFFFF is −1.",
        },
        example(
          "One more than the largest number",
          [step("Open Base-N and add 1 to 2147483647.", "menu 3 2 1 4 7 4 8 3 6 4 7 add 1 eq")],
          ["Math ERROR"],
        ),
        example(
          "−1 as a hexadecimal number",
          [step("Open Base-N. Press −, type 1 and press =, then x□ for HEX.", "menu 3 sub 1 eq pow")],
          ["FFFFFFFF"],
        ),
        example(
          "A digit that the base doesn't have",
          [step("Open Base-N and press log for BIN. Type 2 and press =.", "menu 3 log 2 eq")],
          ["Syntax ERROR"],
        ),
      ],
    },
  ],
};
