/*
 * Holds the introductory manual chapter as one constant: a labelled picture of the calculator, the
 * signs on the display, a first calculation, editing, earlier lines and typing on a computer.
 * Texts name keys in double braces, while steps and screens give them as plain strings parted by
 * spaces, with the same key names in both. The sections build on each other, from SHIFT and ALPHA
 * through one simple sum to changing a line that has already been worked out. The see entries are
 * plain strings of two names joined by #, so renaming their target means changing them here as
 * well.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step, table } from "../../../writing/builders.ts";

export const gettingStarted: ManualChapter = {
  id: "getting-started",
  title: "Getting started",
  summary: "The display and the most important keys, a first calculation, and how to mend a mistake.",
  sections: [
    {
      id: "the-screen",
      title: "The display",
      blocks: [
        {
          screen: {
            keys: [],
            caption: "The calculator and the keys that you need first.",
            frame: "device",
            callouts: [
              { at: "screen", label: "Shows what you type at the left and the answer at the right." },
              { at: "shift", label: "The next key does what is printed in the colour of SHIFT." },
              { at: "alpha", label: "The next key types the letter printed in the colour of ALPHA." },
              { at: "optn", label: "Opens more functions." },
              { at: "calc", label: "Works a formula out for values that you choose." },
              { at: "menu", label: "Opens the list of apps." },
              { at: "sd", label: "Changes the answer between exact and decimal." },
              { at: "ac", label: "Clears the line." },
              { at: "eq", label: "Works out what you have typed." },
            ],
          },
        },
        { p: "Small signs at the top of the display tell you what is switched on." },
        table(
          ["Sign", "What it means"],
          [
            ["S or A", "{{shift}} or {{alpha}} is waiting for the next key."],
            ["D, R or G", "Angles are in degrees, radians or gradians."],
            ["Math", "Fractions, roots and powers look as in a textbook."],
            ["CMPLX, MAT and others", "The open app. Calculate has no sign."],
            ["M", "The memory M holds a number other than 0."],
            ["STO", "The next key chooses where the answer is stored."],
            ["OVR", "What you type replaces what stands at the cursor."],
            ["FIX or SCI", "Decimals have a fixed number of places or digits."],
          ],
        ),
      ],
    },
    {
      id: "shift-and-alpha",
      title: "SHIFT and ALPHA",
      blocks: [
        {
          p: "Most keys can do more than one thing. Press {{shift}}, let it go and press the next key: {{shift sqrt}} is the cube root.",
        },
        { p: "{{alpha}} types letters: {{alpha neg}} is A and {{alpha rparen}} is x." },
        example(
          "Work out 5³",
          [step("Type 5, then press SHIFT and x², which has x³ printed on it. Press =.", "5 shift sq eq")],
          ["125"],
        ),
        { note: "Pressed by mistake, {{shift}} and {{alpha}} are cancelled by pressing them again." },
      ],
    },
    {
      id: "first-calculation",
      title: "A first calculation",
      blocks: [
        { p: "Type a calculation as it stands in your book. {{eq}} shows the answer." },
        screen("2 add 3 mul 4", "The line before you press =."),
        example("Work out 2 + 3 × 4", [step("Type 2 + 3 × 4 and press =.", "2 add 3 mul 4 eq")], ["14"]),
        { see: ["calculations#order-of-operations", "calculations#negative-numbers"] },
      ],
    },
    {
      id: "clear-and-edit",
      title: "Mend a typing mistake",
      blocks: [
        {
          list: [
            "{{ac}} clears the whole line.",
            "{{del}} deletes what stands before the cursor.",
            "{{left}} and {{right}} move the cursor. What you type goes in at the cursor.",
            "After {{shift del}} you type over what is there, and OVR shows. The same keys switch back.",
          ],
        },
        example(
          "Delete a wrong digit",
          [step("Type 123 + 4. Press DEL to remove the 4, type 5 and press =.", "1 2 3 add 4 del 5 eq")],
          ["128"],
        ),
        example(
          "Put in a missing digit",
          [
            step(
              "Type 12 + 4 and press ◀ twice, so that the cursor stands before the plus sign. Type 3 and press =.",
              "1 2 add 4 left left 3 eq",
            ),
          ],
          ["127"],
        ),
      ],
    },
    {
      id: "history",
      title: "Use an earlier line again",
      blocks: [
        { p: "The last 30 calculations are kept. You can change one and work it out again." },
        {
          list: [
            "After an answer, {{left}} leads to the end of its line and {{right}} to the start.",
            "{{up}} brings back the line before, and {{down}} goes forward again.",
            "{{ac}} clears the display, but not the earlier lines.",
          ],
        },
        example(
          "Change the last calculation",
          [
            step(
              "Work out 2 + 3 and press ◀ to go back into the line. Delete the 3, type 4 and press =.",
              "2 add 3 eq left del 4 eq",
            ),
          ],
          ["2+4", "6"],
        ),
        example(
          "Bring back the calculation before",
          [
            step(
              "Work out 6 × 7, then 9 − 1. Press ▲ to see 6 × 7 again, add 1 and press =.",
              "6 mul 7 eq 9 sub 1 eq up add 1 eq",
            ),
          ],
          ["43"],
        ),
        screen("menu", "The first four apps. ▼ leads to the others."),
        { note: "When you choose an app in {{menu}}, also Calculate, the earlier lines are gone." },
      ],
    },
    {
      id: "laptop-keyboard",
      title: "Type on a computer",
      blocks: [
        {
          p: "The keyboard of a computer works too. Some letters stand for a key, and capitals make a difference.",
        },
        table(
          ["On the computer", "On the calculator"],
          [
            ["0 to 9", "The digits"],
            ["The arrow keys", "{{left}} {{right}} {{up}} {{down}}"],
            ["Enter", "{{eq}}"],
            ["=", "{{eq}}, or {{alpha calc}} behind an x"],
            ["Backspace or Delete", "{{del}}"],
            ["Esc", "{{ac}}"],
            ["+ −", "{{add}} {{sub}}"],
            ["* :", "{{mul}} {{div}}"],
            ["/", "{{frac}}"],
            ["^", "{{pow}}"],
            ["( )", "{{lparen}} {{rparen}}"],
            [". ,", "{{dot}} {{shift rparen}}"],
            ["x y", "{{alpha rparen}} {{alpha sd}}"],
            ["% !", "{{shift lparen}} {{shift xinv}}"],
            ["?", "{{calc}}"],
            ["s c t", "{{sin}} {{cos}} {{tan}}"],
            ["l L", "{{ln}} {{log}}"],
            ["r q", "{{sqrt}} {{sq}}"],
            ["e p", "{{ee}} {{shift ee}}"],
            ["n", "{{neg}}"],
            ["a", "{{ans}}"],
            ["d", "{{sd}}"],
            ["i", "{{int}}"],
            ["m", "{{menu}}"],
            ["o", "{{optn}}"],
            ["S A", "{{shift}} {{alpha}}"],
          ],
        ),
      ],
    },
  ],
};
