/*
 * Supplies the opening chapter of the manual, which goes from a tour of the display and keys to
 * first calculations, corrections and typing on a computer. Besides paragraphs, tables and
 * examples it uses two pictures: a device screen whose callouts point at key ids, and a keymap
 * that labels keys with their second functions. Names in double braces, in paragraphs and table
 * cells alike, are the same ids that the example steps use, so a renamed key has to be followed
 * through all of them. Worksheet names in the keymap also matter to other chapters, whose steps
 * say "Open DATE" beside the keys 2nd 5.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, step, table } from "../../../writing/builders.ts";

/**
 * The results assume the settings at first, two decimals and Chn. Under Chn, 8 + 4 is worked out
 * before the division, so 12 / 3 = 4.00; with × and ÷ first it would be 9.33. neg follows the
 * digits because it changes the sign of the number just typed: 5 × −3 = −15. The two corrections
 * differ in reach: back turns 48 into 4, then 45, and 45 + 5 = 50, while one clr removes the whole
 * 9 but keeps the waiting 7 +, so typing 5 gives 12. A second clr would drop that sum as well.
 */
export const gettingStarted: ManualChapter = {
  id: "getting-started",
  title: "Getting started",
  summary: "What the calculator is for, what the display says, and the first calculations.",
  sections: [
    {
      id: "what-it-is",
      title: "What the calculator is for",
      blocks: [
        {
          p: "This calculator works with money over time: loans, savings, cash flows and bonds. You store the numbers that you know, and {{cpt}} works out the missing one.",
        },
        {
          screen: {
            frame: "device",
            keys: [],
            caption: "The display and the keys that you need most.",
            callouts: [
              { at: "screen", label: "The number, with small words that tell what the keys can do" },
              { at: "2nd", label: "The next key does what is printed above it" },
              { at: "cpt", label: "Works out the value that you want to know" },
              { at: "enter", label: "Stores a number in a worksheet" },
              { at: "n", label: "The first of the five money keys" },
              { at: "cf", label: "Opens the worksheet for uneven amounts" },
              { at: "up", label: "Goes to the line above in a worksheet" },
              { at: "clr", label: "Clears the number, then the calculation" },
              { at: "eq", label: "Shows the result of a calculation" },
            ],
          },
        },
        { see: ["tvm-basics", "loan-payment"] },
      ],
    },
    {
      id: "display",
      title: "What the display says",
      blocks: [
        {
          p: "A result has two decimals at first: 2 ÷ 3 appears as 0.67. Small words under the number tell what the next key can do, or which setting is on.",
        },
        table(
          ["On the display", "Meaning"],
          [
            ["2ND", "The next key does what is printed above it."],
            ["INV, HYP", "The next sine, cosine or tangent is the inverse or the hyperbolic one."],
            ["COMPUTE", "{{cpt}} can work this line out. Outside a worksheet: press a money key now."],
            ["ENTER", "{{enter}} stores the number that you type in this line."],
            ["SET", "{{2nd enter}} switches this line to its next setting."],
            ["↑↓", "There are more lines above and below."],
            ["DEL, INS", "{{2nd up}} deletes this entry, {{2nd down}} inserts one before it."],
            ["✱", "The value was worked out, not typed."],
            ["BGN", "Payments are made at the beginning of each period."],
            ["RAD", "Angles are in radians. For degrees there is no word."],
          ],
        ),
        {
          note: "Only the display is rounded. The calculator goes on with up to 13 digits.",
        },
      ],
    },
    {
      id: "second-key",
      title: "The 2ND key",
      blocks: [
        {
          p: "Press {{2nd}} and then a key to use what is printed above that key. Many of these second functions open a worksheet, a list of lines for one task. If you pressed {{2nd}} by mistake, press it again.",
        },
        {
          diagram: {
            kind: "keymap",
            caption: "Press 2ND first, and these keys open a worksheet or a setting.",
            keys: [
              { id: "pv", label: "AMORT" },
              { id: "pmt", label: "BGN" },
              { id: "iy", label: "P/Y" },
              { id: "4", label: "BOND" },
              { id: "5", label: "DATE" },
              { id: "6", label: "ICONV" },
              { id: "7", label: "DATA" },
              { id: "8", label: "STAT" },
              { id: "9", label: "DEPR" },
              { id: "1", label: "%CH" },
              { id: "2", label: "PROFIT" },
              { id: "3", label: "BRKEVN" },
              { id: "0", label: "MEM" },
              { id: "dot", label: "FORMAT" },
            ],
          },
        },
      ],
    },
    {
      id: "first-calculation",
      title: "A first calculation",
      blocks: [
        {
          p: "Press the keys in the order in which you want to calculate, and end with {{eq}}. Each operation works on everything before it. For a negative number, type the digits first and then {{neg}}.",
        },
        example("Add, then divide", [step("Add 8 and 4, then divide by 3.", "8 add 4 div 3 eq")], ["4.00"]),
        example(
          "A negative number",
          [step("Multiply 5 by −3. Type 3, then change its sign with +/-.", "5 mul 3 neg eq")],
          ["-15.00"],
        ),
        { see: ["basic-arithmetic"] },
      ],
    },
    {
      id: "clear-and-edit",
      title: "Correct and clear",
      blocks: [
        {
          p: "{{back}} deletes the last digit that you typed. {{clr}} clears the whole number, and pressed again the calculation. After an error, {{clr}} brings the calculator back.",
        },
        example(
          "Correct a digit",
          [step("Type 48 and delete the 8. Type 5 instead, then add 5.", "4 8 back 5 add 5 eq")],
          ["50.00"],
        ),
        example(
          "Correct a number",
          [step("Type 7 + 9 and clear the 9 with CE/C. Type 5 instead and press =.", "7 add 9 clr 5 eq")],
          ["12.00"],
        ),
      ],
    },
    {
      id: "return-home",
      title: "Back to the calculator",
      blocks: [
        {
          p: "{{2nd cpt}} leaves a worksheet, and so does {{on}}. The display goes back to 0, but everything that you have stored stays.",
        },
      ],
    },
    {
      id: "laptop-keyboard",
      title: "Use a computer keyboard",
      blocks: [
        {
          p: "On a computer you can type instead of clicking. Letters are small letters, except Q and T, which need the Shift key.",
        },
        table(
          ["Computer", "Calculator"],
          [
            ["0 to 9", "{{0}} to {{9}}"],
            [". or ,", "{{dot}}"],
            ["+ and -", "{{add}} {{sub}}"],
            ["* or x, and /", "{{mul}} {{div}}"],
            ["^", "{{yx}}"],
            ["( and )", "{{lp}} {{rp}}"],
            ["%", "{{pct}}"],
            ["=", "{{eq}}"],
            ["Enter", "{{enter}}"],
            ["Backspace", "{{back}}"],
            ["Escape or Delete", "{{clr}}"],
            ["↑ and ↓", "{{up}} {{down}}"],
            ["_, ` or ~", "{{neg}}"],
            ["c and Q", "{{cpt}} {{2nd cpt}}"],
            ["s", "{{2nd}}"],
            ["n, y, p, m and f", "{{n}} {{iy}} {{pv}} {{pmt}} {{fv}}"],
            ["q and r", "{{sq}} {{sqrt}}"],
            ["i and l", "{{inv}} {{ln}}"],
            ["t and T", "{{sto}} {{rcl}}"],
            ["a and !", "{{2nd eq}} {{2nd rp}}"],
          ],
        ),
        { see: ["keyboard-shortcuts"] },
      ],
    },
  ],
};
