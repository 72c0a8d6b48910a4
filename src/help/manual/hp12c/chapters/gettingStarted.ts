/*
 * Introduces a newcomer to the calculator: what it is for, how to read its display, how the prefix
 * keys work, and how to do and correct a first sum. Small screens show single moments, such as a
 * number being typed or a prefix waiting, while the worked examples run a whole calculation to its
 * result. Key names in double braces stand for keys within prose and table cells, and the same
 * names without braces make up the key strings and the callout targets. The closing sections lead
 * from correcting a number to typing on a computer keyboard.
 */
import type { ManualChapter } from "../../../records.ts";
import { screen, stackDiagram, table } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/**
 * In the stack diagram each row gives the key, then X, then Y if it matters: ENTER copies 3 into
 * Y, 4 replaces the copy in X, and + joins the two into 7. The labelled device picture has an
 * empty key list, so it shows no calculation; its callouts point at "screen" or at a key name. In
 * the correction example clx has to come before the 4, or the digits would join to 54 and the sum
 * would be 63 instead of 13. Case matters in the shortcut table: f is the prefix key, but F is the
 * future value key.
 */
export const gettingStarted: ManualChapter = {
  id: "getting-started",
  title: "Getting started",
  summary: "The display, the f and g keys, a first sum and how to correct a number.",
  sections: [
    {
      id: "what-it-is",
      title: "What the calculator is for",
      blocks: [
        {
          p: "The calculator answers questions about money: what a loan costs a month, what savings grow to, what an investment earns. It also does everyday arithmetic, dates and statistics.",
        },
        {
          p: "It has no = key. You type the numbers first and press the operation last.",
        },
        {
          screen: {
            keys: [],
            caption: "The display and the keys that you need most.",
            frame: "device",
            callouts: [
              { at: "screen", label: "What you type, and the results" },
              { at: "n", label: "Number of periods, for example months" },
              { at: "i", label: "Interest for each period, in percent" },
              { at: "pv", label: "Present value: the amount of a loan" },
              { at: "pmt", label: "The payment of each period" },
              { at: "fv", label: "Future value: what is there at the end" },
              { at: "enter", label: "Ends a number, so that you can type the next" },
              { at: "f", label: "The next key does what is printed in the colour of f" },
              { at: "g", label: "The next key does what is printed in the colour of g" },
              { at: "clx", label: "Clears the number, or an error message" },
            ],
          },
        },
      ],
    },
    {
      id: "the-display",
      title: "The display",
      blocks: [
        {
          p: "The number that you type stands in the display as you type it. Commas group its digits.",
        },
        screen("1 2 3 4 dot 5", "1234.5 while you type it."),
        {
          p: "Results show two decimals. The calculator keeps more digits and goes on calculating with them.",
        },
        screen("2 g yx", "The square root of 2, with two decimals."),
        screen("0 inv", "Nothing can be divided by 0: the display shows an error."),
        { p: "Small words in the display tell which settings are on." },
        table(
          ["Display", "Meaning"],
          [
            ["f", "{{f}} was pressed. It changes the next key."],
            ["g", "{{g}} was pressed. It changes the next key."],
            ["BEGIN", "Payments come at the start of each period."],
            ["D.MY", "Dates are typed with the day first."],
            ["C", "Part of a period bears compound interest."],
            ["PRGM", "Program mode: keys are recorded, not carried out."],
            ["Error n", "Something went wrong. The number n tells what."],
          ],
        ),
      ],
    },
    {
      id: "f-and-g",
      title: "The f and g keys",
      blocks: [
        {
          p: "Most keys do up to three things. Press {{f}} or {{g}} first, then the key whose printed word you want.",
        },
        screen("f", "After {{f}}: the next key does its f function."),
        screen("g", "After {{g}}: the next key does its g function."),
        {
          note: "“g √x” is short for: press {{g}}, then the key with √x on it. Pressed the wrong one? Press the other, or {{on}} for neither.",
        },
      ],
    },
    {
      id: "first-calculation",
      title: "Your first calculation",
      blocks: [
        {
          p: "To add two numbers, type the first one and press {{enter}}. Type the second one and press {{add}}: the sum is there at once.",
        },
        stackDiagram("3 + 4, key by key. X is the number that you work with, Y the one before it.", [
          ["3", "3"],
          ["{{enter}}", "3", "3"],
          ["4", "4", "3"],
          ["{{add}}", "7"],
        ]),
        rpnManualExample(
          "3 + 4",
          [["Type 3 and press ENTER. Type 4 and press +.", "3 enter 4 add"]],
          ["7.00"],
          {
            result: "7.00, the sum of 3 and 4",
          },
        ),
        { see: ["rpn-stack-basics", "rpn-stack"] },
      ],
    },
    {
      id: "clear-and-edit",
      title: "Correct a number",
      blocks: [
        {
          p: "A wrong digit? {{clx}} clears the whole number, and you type it again. The number before it stays.",
        },
        rpnManualExample(
          "9 + 4, with a 5 typed by mistake",
          [["Type 9 and press ENTER. Type 5, clear it with CLx, type 4 and press +.", "9 enter 5 clx 4 add"]],
          ["13.00"],
        ),
        { note: "{{clx}} also takes an error message away." },
      ],
    },
    {
      id: "keyboard-shortcuts",
      title: "Type on a computer keyboard",
      blocks: [
        {
          p: "You can type on a computer keyboard too. Capital letters press the five money keys {{n}}, {{i}}, {{pv}}, {{pmt}} and {{fv}}.",
        },
        table(
          ["Computer key", "Calculator key"],
          [
            ["0 to 9 and .", "{{0}} to {{9}} and {{dot}}"],
            ["+ - * /", "{{add}} {{sub}} {{mul}} {{div}}"],
            ["Enter", "{{enter}}"],
            ["Backspace, Escape, Delete", "{{clx}}"],
            ["^", "{{yx}}"],
            ["%", "{{pct}}"],
            ["f", "{{f}}"],
            ["g", "{{g}}"],
            ["s", "{{swap}}"],
            ["r", "{{rdn}}"],
            ["c", "{{chs}}"],
            ["e", "{{eex}}"],
            ["N", "{{n}}"],
            ["I", "{{i}}"],
            ["V", "{{pv}}"],
            ["P", "{{pmt}}"],
            ["F", "{{fv}}"],
          ],
        ),
        { see: ["keyboard-shortcuts"] },
      ],
    },
  ],
};
