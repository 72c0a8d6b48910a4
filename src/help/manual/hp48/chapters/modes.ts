/*
 * Describes the display, angle, complex and base settings of the menu MODE in prose, a table and
 * worked examples. The examples change settings that last beyond one key press, so the order of
 * steps matters: in the angle and base examples the setting comes before the number it governs.
 * Expected lines can name a status mark such as DEG, GRAD or R∠Z besides the stack levels. The
 * function keys count on the page that is open: f5 is DEG on page 1 and DEC on page 2.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { menuPages, workedExample } from "../keys.ts";

/**
 * Last step shared by the FIX, SCI and ENG examples. It presses f1 without mode, so it works only
 * while page 1 of MODE is still open from the step before; a step that opened another menu or
 * turned the page would give f1 another meaning. Because it goes back to STD, the expected lines
 * show all digits: 1/3 reads 0.33 under FIX 2 and .333333333333 afterwards. The as const keeps a
 * readonly pair of literals, where a plain array would widen to string[].
 */
const allDigitsAgain = ["For all digits again, press STD.", "f1"] as const;

/**
 * SCI with 3 shows three decimals, so 1234.5 becomes 1.235E3; ENG with 3 shows four digits and an
 * exponent that is a multiple of 3, so 12345 becomes 12.35E3. The polar example sets RAD first,
 * since 3 + 4i has length 5 and angle atan(4/3), which is .927295218002 in radians but about 53.13
 * in degrees. DEC must come before # 255, because the base starts at 16, and 255 read as
 * hexadecimal is 597 in decimal.
 */
export const modes: ManualChapter = {
  id: "modes",
  title: "Modes and display",
  summary: "Decimals, the unit of angles, complex numbers and number bases.",
  sections: [
    {
      id: "mode-menu",
      title: "The menu MODE",
      blocks: [
        ...menuPages("mode", [
          "{{mode}} opens the settings. Page 1: decimals and angles; ■ marks what is on.",
          "MODE, page 2: complex numbers and number bases.",
          "MODE, page 3: base 8 and the word size.",
        ]),
        table(
          ["Setting", "What it does"],
          [
            ["STD", "Shows all digits of a number, up to 12"],
            ["FIX", "Shows as many decimals as level 1 says"],
            ["SCI", "Shows a number between 1 and 10 times a power of ten"],
            ["ENG", "Like SCI, with powers of 1000"],
            ["DEG, RAD, GRAD", "Angles in degrees, radians or gradians"],
            ["RECT", "Complex numbers show their two parts"],
            ["POLAR", "Complex numbers show length and angle"],
            ["HEX, DEC, OCT, BIN", "Binary integers in base 16, 10, 8 or 2"],
            ["STWS", "Sets the bits of binary integers to level 1"],
            ["RCWS", "Tells the bits of binary integers"],
          ],
        ),
      ],
    },
    {
      id: "display-format",
      title: "Decimals",
      blocks: [
        {
          p: "Type how many decimals you want, then press FIX, SCI or ENG. The calculator keeps all digits and only shows fewer. STD shows them all again.",
        },
        workedExample(
          "FIX: one third with two decimals",
          [
            ["Type 2, open MODE and press FIX. Divide 1 by 3.", "2 mode f2 1 enter 3 div", true],
            allDigitsAgain,
          ],
          ["1: .333333333333"],
          { result: "0.33, and .333333333333 with all digits again" },
        ),
        workedExample(
          "SCI: 1234.5 with a power of ten",
          [["Enter 1234.5 and type 3. In MODE, press SCI.", "1234.5 enter 3 mode f3", true], allDigitsAgain],
          ["1: 1234.5"],
          {
            formula: String.raw`1234.5\approx1.235\times10^3`,
            result: "1.235E3, and 1234.5 with all digits again",
          },
        ),
        workedExample(
          "ENG: 12345 with a power of 1000",
          [
            [
              "Enter 12345 and type 3. In MODE, press ENG: you see four digits.",
              "12345 enter 3 mode f4",
              true,
            ],
            allDigitsAgain,
          ],
          ["1: 12345"],
          { result: "12.35E3, and 12345 with all digits again" },
        ),
        { see: ["rounding-and-display-format", "scientific-notation", "engineering-notation"] },
      ],
    },
    {
      id: "angle-mode",
      title: "The unit of angles",
      blocks: [
        {
          p: "The status line shows the unit: RAD, DEG or GRAD. A right angle has 90 degrees or 100 gradians.",
        },
        workedExample(
          "The sine of 90 degrees",
          [["Press MODE and DEG. Type 90 and press SIN.", "mode f5 90 sin"]],
          ["DEG", "1: 1"],
        ),
        workedExample(
          "The sine of 100 gradians",
          [["Press MODE, NXT and GRAD. Type 100 and press SIN.", "mode nxt f1 100 sin"]],
          ["GRAD", "1: 1"],
        ),
        { see: ["set-angle-mode", "polar-rectangular"] },
      ],
    },
    {
      id: "complex-mode",
      title: "Complex numbers as length and angle",
      blocks: [
        { p: "POLAR shows a complex number by its length and its angle, RECT by its two parts." },
        workedExample(
          "3 + 4i as length and angle",
          [
            ["Press MODE and RAD, so that the angle is in radians.", "mode f6"],
            [
              "Type 3, ENTER and 4, and join them with R→C. Press MODE, NXT and POLAR.",
              "3 enter 4 L 1 mode nxt f3",
              true,
            ],
          ],
          ["R∠Z", "(5,∠.927295218002)"],
        ),
      ],
    },
    {
      id: "base-word-size",
      title: "Number base and word size",
      blocks: [
        {
          p: "Binary integers begin with #. They show in base 16 until you choose another, and have 64 bits until STWS sets fewer.",
        },
        workedExample(
          "Type in base 10",
          [["Press MODE, NXT and DEC. Press #, type 255 and press ENTER.", "mode nxt f5 L eex 2 5 5 enter"]],
          ["# 255d"],
        ),
      ],
    },
  ],
};
