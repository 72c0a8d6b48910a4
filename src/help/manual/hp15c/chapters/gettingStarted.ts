/*
 * Introduces a newcomer to the calculator: its display, the two prefix keys, a first sum,
 * corrections and typing on a computer keyboard. The opening picture labels the display and the
 * main keys, and later sections put those keys to use. Screens show a moment during typing or an
 * error, stack diagrams follow X and Y key by key, and examples pair instructions with a key
 * script and its final display. Names in double braces stand for keys, and they use the same key
 * names as the scripts, so a prefixed function is written as "g back" or "f 0".
 */
import type { ManualChapter } from "../../../records.ts";
import { screen, stackDiagram, table } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/**
 * The device picture has an empty key list, so it shows the calculator with nothing pressed, and
 * its callouts attach to the display or to a key name. In the stack diagram a row holds the key,
 * then X, then Y: ENTER copies 3 into Y, and typing 4 replaces the copy in X. The two corrections
 * differ: ← removes the 2 from 12, so 5 makes 15, while g CLx drops 55 whole and leaves 9 in Y for
 * 9 + 4 = 13. In the shortcut table, x presses eˣ; multiplication is *. Some shortcuts, such as p
 * and %, stand for two presses.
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
          p: "This is a calculator for science and mathematics. It knows angles, logarithms, statistics and complex numbers, and it finds roots and areas of functions that you give it.",
        },
        { p: "It has no = key. You type the numbers first and press the operation last." },
        {
          screen: {
            keys: [],
            caption: "The display and the keys that you need most.",
            frame: "device",
            callouts: [
              { at: "screen", label: "What you type, and the results" },
              { at: "f", label: "The next key does what is printed in the colour of f" },
              { at: "g", label: "The next key does what is printed in the colour of g" },
              { at: "enter", label: "Ends a number, so that you can type the next" },
              { at: "back", label: "Deletes the last digit" },
              { at: "chs", label: "Changes the sign" },
              { at: "sto", label: "Stores a number" },
              { at: "rcl", label: "Brings a stored number back" },
              { at: "rs", label: "Runs or stops a program" },
              { at: "sigma", label: "Adds a number to the statistics" },
            ],
          },
        },
      ],
    },
    {
      id: "the-display",
      title: "The display",
      blocks: [
        { p: "A number stands in the display as you type it." },
        screen("1 2 3", "123 while you type it."),
        {
          p: "Results show four decimals. The calculator keeps more digits and goes on calculating with them.",
        },
        screen("2 sqrt", "The square root of 2, with four decimals."),
        screen("0 inv", "Nothing can be divided by 0: the display shows an error."),
        { p: "Small words in the display tell which settings are on." },
        table(
          ["Display", "Meaning"],
          [
            ["f", "{{f}} was pressed. It changes the next key."],
            ["g", "{{g}} was pressed. It changes the next key."],
            ["USER", "The keys {{sqrt}} to {{inv}} run your programs A to E."],
            ["PRGM", "Program mode: keys are recorded, not carried out."],
            ["DEG, RAD or GRAD", "Angles are in degrees, radians or gradians."],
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
          note: "“g x²” is short for: press {{g}}, then the key with x² on it. Pressed the wrong one? Press the other, or {{on}} for neither.",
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
          ["7.0000"],
          { result: "7.0000, the sum of 3 and 4" },
        ),
        { see: ["rpn-stack-basics", "rpn-stack"] },
      ],
    },
    {
      id: "clear-and-edit",
      title: "Correct a number",
      blocks: [
        { p: "{{back}} deletes the last digit while you type. After a result it clears the whole number." },
        rpnManualExample(
          "15 + 3, with a 2 typed by mistake",
          [
            [
              "Type 1 and 2, delete the 2 with ← and type 5. Press ENTER, type 3 and press +.",
              "1 2 back 5 enter 3 add",
            ],
          ],
          ["18.0000"],
        ),
        { p: "{{g back}} always clears the whole number. The number before it stays." },
        rpnManualExample(
          "9 + 4, with 55 typed by mistake",
          [
            [
              "Type 9, press ENTER and type 55. Clear it with g CLx, type 4 and press +.",
              "9 enter 55 g back 4 add",
            ],
          ],
          ["13.0000"],
          { result: "13.0000. The 9 was still there." },
        ),
        { note: "Any key takes an error message away." },
      ],
    },
    {
      id: "keyboard-shortcuts",
      title: "Type on a computer keyboard",
      blocks: [
        { p: "You can type on a computer keyboard too. These keys press the keys of the calculator:" },
        table(
          ["Computer key", "Calculator key"],
          [
            ["0 to 9 and .", "{{0}} to {{9}} and {{dot}}"],
            ["+ - * /", "{{add}} {{sub}} {{mul}} {{div}}"],
            ["Enter", "{{enter}}"],
            ["Backspace", "{{back}}"],
            ["^", "{{yx}}"],
            ["f", "{{f}}"],
            ["g", "{{g}}"],
            ["s", "{{swap}}"],
            ["r", "{{rdn}}"],
            ["n", "{{chs}}"],
            ["e", "{{eex}}"],
            ["q", "{{sqrt}}"],
            ["i", "{{inv}}"],
            ["x", "{{ex}}"],
            ["p", "{{g eex}}"],
            ["l", "{{g enter}}"],
            ["!", "{{f 0}}"],
            ["%", "{{g yx}}"],
            ["Escape, Delete", "{{g back}}"],
          ],
        ),
        { see: ["keyboard-shortcuts"] },
      ],
    },
  ],
};
