/*
 * Assembles the manual chapter on the display format and the other lasting settings of the
 * calculator. Its sections first treat how numbers are shown, then payment timing, date order and
 * compound interest for part of a period, and they close with a table of the starting values. Most
 * settings are shown by a screen, a worked example or both, built from key strings in which f or g
 * stands before the key it changes. The see blocks point to other chapters, some of them with a
 * section name after a # sign. That closing table repeats keys from the earlier sections, so the
 * two must agree.
 */
import type { ManualChapter } from "../../../records.ts";
import { screen, table } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/**
 * Settings outlast a calculation, so the order of keys matters. The loan example starts with f 2,
 * because -87.97 is right only with two decimals, and ends with g 8, so that later loans are paid
 * at the end again; the date example likewise ends with g 5. Paid at the end, the loan would cost
 * about 88.85 a month; paid at the start it is 88.85 ÷ 1.01, about 87.97. Format keys change only
 * the view: 1234.56 shows as 1,235. after f 0, yet X keeps its decimals. In 4.500000 04 the last
 * two digits are the power of ten.
 */
export const modes: ManualChapter = {
  id: "modes",
  title: "Display format and settings",
  summary: "How many decimals you see, when payments come, how dates are written, and the usual settings.",
  sections: [
    {
      id: "display-format",
      title: "The number of decimals",
      blocks: [
        {
          p: "{{f}} and a digit set how many decimals you see; {{f}} {{2}} brings the usual two back. The calculator keeps all digits.",
        },
        screen("f 4 2 g yx", "The square root of 2 with four decimals."),
        rpnManualExample(
          "Show 2.35 with four decimals",
          [["Type 2.35 and press f 4.", "2.35 f 4"]],
          ["2.3500"],
        ),
        rpnManualExample(
          "Show all decimals of √2",
          [["Take the square root of 2 with g √x. Press f 9.", "2 g yx f 9"]],
          ["1.414213562"],
        ),
        rpnManualExample("Show no decimals", [["Type 1234.56 and press f 0.", "1234.56 f 0"]], ["1,235."]),
      ],
    },
    {
      id: "scientific-display",
      title: "Powers of ten",
      blocks: [
        {
          p: "{{f dot}} shows every number with six decimals and, at the right, its power of ten. {{f}} and a digit bring the usual display back.",
        },
        rpnManualExample(
          "√2 in scientific display",
          [["Press f and the point. Type 2 and press g √x.", "f dot 2 g yx"]],
          ["1.414214 00"],
        ),
        rpnManualExample(
          "45,000 in scientific display",
          [["Type 45000. Press f and the point.", "45000 f dot"]],
          ["4.500000 04"],
          { result: "4.500000 04, which means 4.5 × 10⁴. Press f 2 for the usual display." },
        ),
      ],
    },
    {
      id: "show-all-digits",
      title: "See all ten digits for a moment",
      blocks: [
        {
          p: "{{f enter}} shows the ten digits of X without a decimal point. The next key brings the number back.",
        },
        rpnManualExample(
          "The ten digits of √2",
          [["Take the square root of 2 with g √x. Press f PREFIX.", "2 g yx f enter"]],
          ["1414213562"],
        ),
      ],
    },
    {
      id: "begin-end",
      title: "Payments at the start or at the end",
      blocks: [
        {
          p: "Loans are paid at the end of each month, rents at the start. {{g 7}} sets the start and {{g 8}} the end.",
        },
        screen("g 7", "BEGIN: payments come at the start of each period."),
        rpnManualExample(
          "A loan paid at the start of each month",
          [
            [
              "Show two decimals with f 2. Press g BEG, store 12 in n, 1 in i, 1000 in PV and 0 in FV, and press PMT. Press g END to switch back.",
              "f 2 g 7 12 n 1 i 1000 pv 0 fv pmt g 8",
            ],
          ],
          ["-87.97"],
        ),
        { see: ["tvm#begin-mode"] },
      ],
    },
    {
      id: "date-format",
      title: "The order of day and month",
      blocks: [
        { p: "{{g 4}} sets dates with the day first, {{g 5}} with the month first." },
        screen("g 4", "D.MY: dates have the day first."),
        rpnManualExample(
          "15 June 2026 with the day first",
          [
            [
              "Press g D.MY, type 15.062026 and press ENTER. Add 0 days with g DATE to see the date.",
              "g 4 15.062026 enter 0 g chs",
              true,
            ],
            ["Press g M.DY for dates with the month first again.", "g 5"],
          ],
          ["15.06"],
          { result: "First 15.06.2026 1, a Monday. Then 15.06 stays in X." },
        ),
        { see: ["dates"] },
      ],
    },
    {
      id: "compound-indicator",
      title: "Compound interest for part of a period",
      blocks: [
        {
          p: "A loan may start between two payments. {{sto}} {{eex}} chooses compound interest for that time, and pressed again, simple interest.",
        },
        screen("sto eex", "C: part of a period bears compound interest."),
        { see: ["tvm#odd-periods"] },
      ],
    },
    {
      id: "default-settings",
      title: "The settings of a new calculator",
      blocks: [
        { p: "A new calculator starts like this, and so does one that you have reset." },
        table(
          ["Setting", "At the start"],
          [
            ["Decimals", "Two ({{f}} {{2}})"],
            ["Payments", "At the end of each period ({{g 8}})"],
            ["Dates", "Month first ({{g 5}})"],
            ["Part of a period", "Simple interest: no C in the display"],
            ["Program mode", "Off"],
            ["Stack and registers", "All zero"],
          ],
        ),
      ],
    },
  ],
};
