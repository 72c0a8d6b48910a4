/*
 * Builds one chapter of the calculator manual as a plain data object, with nothing computed on
 * demand: the builder calls run once, when the module loads. Sections hold an ordered list of
 * blocks, which mix literal paragraphs, lists and notes with blocks returned by the builders. Key
 * presses travel as strings of key names separated by spaces, and typedKeys and typedKeysEnter
 * derive such presses from a typed expression, while pressed joins several pieces into one
 * sequence. In an example the steps run in order, each starting from the state the one before it
 * left, and the closing array gives the text expected on the screen.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, pressed, screen, step, table } from "../../../writing/builders.ts";
import { deviceScreenBlock, typedKeys, typedKeysEnter } from "../keys.ts";

export const gettingStarted: ManualChapter = {
  id: "getting-started",
  title: "Getting started",
  summary: "The screen, the 2nd and alpha keys, a first calculation, and how to correct or reuse a line.",
  sections: [
    {
      id: "what-it-is",
      title: "What the calculator does",
      blocks: [
        deviceScreenBlock("", "The home screen of a new calculator.", undefined, [
          { at: "screen", label: "Shows what you type on the left and answers on the right." },
          { at: "2nd", label: "Gives the next key the job printed above it in the colour of 2nd." },
          { at: "alpha", label: "Gives the next key the letter printed above it in the colour of alpha." },
          { at: "yeq", label: "Opens the functions to draw. The keys beside it belong to graphs too." },
          { at: "math", label: "Opens the menu of fractions, roots, rounding and probability." },
          { at: "enter", label: "Works out the line, or chooses an item in a menu." },
          { at: "neg", label: "Types the sign of a negative number." },
          { at: "clear", label: "Empties the line. On an empty line it empties the screen." },
        ]),
        {
          p: "You type a calculation as one line and press {{enter}}. The calculator also draws functions, fills tables, works with lists and matrices, and runs programs.",
        },
        {
          p: "Many functions are in menus with numbered items. Press an item's number to choose it, or move to it with {{down}} and press {{enter}}.",
        },
        {
          note: "To leave a menu or any other screen, press {{2nd mode}}. You are back on the home screen.",
        },
      ],
    },
    {
      id: "the-screen",
      title: "The screen",
      blocks: [
        {
          p: "The screen has 8 lines of 26 characters. Above them, a strip of small words shows the settings.",
        },
        screen(
          pressed("mode down down right enter 2nd mode", typedKeys("2+3")),
          "Degree mode is on, as the strip shows. The line 2+3 waits for enter.",
        ),
        {
          p: "Look at the strip before you use sin, cos or tan. It says whether angles are in radians or degrees.",
        },
        table(
          ["On the strip", "Meaning"],
          [
            ["↑", "You pressed {{2nd}}. The next key does its second job."],
            ["A", "You pressed {{alpha}}. The next key types its letter."],
            ["RADIAN, DEGREE", "The unit of angles."],
            ["NORMAL, SCI, ENG", "How large and small numbers are written."],
            ["FLOAT, FIX0 to FIX9", "How many decimals an answer shows."],
            ["REAL, a+bi, re^θi", "Whether answers can be complex numbers."],
          ],
        ),
        {
          p: "The cursor changes its shape too. A block types over what is there, a thin line inserts, and ↑ or A means that {{2nd}} or {{alpha}} is on.",
        },
      ],
    },
    {
      id: "second-and-alpha",
      title: "The 2nd and alpha keys",
      blocks: [
        { p: "Most keys have up to three jobs. One is printed on the key, the other two above it." },
        {
          list: [
            "Press a key alone for what is printed on it: {{sin}}.",
            "Press {{2nd}} first for what is above it in the same colour as that key: {{2nd sin}}.",
            "Press {{alpha}} first for the letter above it: {{alpha sin}}.",
            "Press {{2nd alpha}} to type several letters. Press {{alpha}} to go back to numbers.",
          ],
        },
        {
          diagram: {
            kind: "keymap",
            caption: "The two keys that change the job of the next key.",
            keys: [
              { id: "2nd", label: "The next key does the job above it. Press 2nd again to cancel." },
              { id: "alpha", label: "The next key types its letter. Press alpha again to cancel." },
            ],
          },
        },
        screen("2nd", "After 2nd, the strip and the cursor show an arrow."),
        example(
          "The number π",
          [step("π is above the ^ key. Press 2nd, then ^, then enter.", "2nd pow enter")],
          ["3.141592654"],
        ),
        example(
          "Store a number under a letter",
          [
            step(
              "Type 7 and press sto→. Press alpha and math for the letter A, then enter.",
              "7 sto alpha math enter",
            ),
          ],
          ["7→A"],
        ),
      ],
    },
    {
      id: "first-calculation",
      title: "A first calculation",
      blocks: [
        {
          p: "Type a calculation as you would write it. Nothing is worked out before you press {{enter}}, so you can check the line first.",
        },
        example(
          "A ticket for 24.50 and 3 drinks at 8 each",
          [step("Type 24.5 + 3 × 8 and press enter.", typedKeysEnter("24.5+3*8"))],
          ["48.5"],
        ),
        example(
          "A ticket at 24.50 and a drink at 3 for each of 8 people",
          [
            step(
              "Enter (24.5 + 3) × 8. The brackets make sure that all of the sum is multiplied.",
              typedKeysEnter("(24.5+3)*8"),
            ),
          ],
          ["220"],
        ),
        {
          p: "On the screen {{mul}} appears as * and {{div}} as /. A number below 1 has no 0 before its point: .5 is one half.",
        },
      ],
    },
    {
      id: "clear-and-edit",
      title: "Correct a line",
      blocks: [
        {
          p: "Move with {{left}} and {{right}} to the place that is wrong. What you type there replaces what the cursor covers.",
        },
        table(
          ["To do this", "Press"],
          [
            ["Delete what the cursor covers", "{{del}}"],
            ["Insert without replacing", "{{2nd del}}"],
            ["Jump to the start or the end of the line", "{{2nd left}} or {{2nd right}}"],
            ["Clear the line", "{{clear}}"],
            ["Clear the home screen", "{{clear}} on an empty line"],
            ["Bring back the last line you entered", "{{2nd enter}}"],
            ["Go to the home screen", "{{2nd mode}}"],
          ],
        ),
        example(
          "Replace a wrong digit",
          [
            step("Type 125 + 40, but don't press enter.", typedKeys("125+40")),
            step(
              "The 2 should be a 4. Press 2nd left to jump to the start and right to reach the 2, then type 4 and press enter.",
              "2nd left right 4 enter",
            ),
          ],
          ["145+40", "185"],
        ),
        example(
          "Insert a missing digit",
          [
            step(
              "Type 15 + 40. Press 2nd left and then right to reach the 5, 2nd del to insert, 2 and enter.",
              pressed(typedKeys("15+40"), "2nd left right 2nd del 2 enter"),
            ),
          ],
          ["125+40", "165"],
        ),
        example(
          "Change a line that is already worked out",
          [
            step(
              "Enter 8 × 7 and bring the line back with 2nd enter. Press left to reach the 7, type 9 and press enter.",
              pressed(typedKeysEnter("8*7"), "2nd enter left 9 enter"),
            ),
          ],
          ["8*9", "72"],
        ),
      ],
    },
    {
      id: "scroll-history",
      title: "Use an earlier line again",
      blocks: [
        {
          p: "On the home screen {{up}} selects earlier answers and lines, the latest first. {{enter}} copies the selected one to where you type.",
        },
        example(
          "Add to an earlier calculation",
          [
            step("Work out 12.5 × 4.", typedKeysEnter("12.5*4")),
            step(
              "Press up twice: first the answer is selected, then its line. Press enter to copy it, type + 10 and press enter.",
              pressed("up up enter", typedKeysEnter("+10")),
            ),
          ],
          ["12.5*4+10", "60"],
        ),
      ],
    },
    {
      id: "laptop-keyboard",
      title: "Type on a computer keyboard",
      blocks: [
        {
          p: "On a computer you can type instead of pressing keys with the mouse. Capital and small letters do different things.",
        },
        table(
          ["Computer", "Calculator", "Computer", "Calculator"],
          [
            ["0 to 9", "{{0}} to {{9}}", "+ - * /", "{{add}} {{sub}} {{mul}} {{div}}"],
            [". and ,", "{{dot}} {{comma}}", "( and )", "{{lparen}} {{rparen}}"],
            ["^", "{{pow}}", "~ or _", "{{neg}}"],
            ["Enter", "{{enter}}", "Escape", "{{clear}}"],
            ["Backspace or Delete", "{{del}}", "Insert", "{{2nd del}}"],
            ["Arrow keys", "{{left}} {{up}} {{down}} {{right}}", "x or X", "{{xt}}"],
            ["s, c, t", "{{sin}} {{cos}} {{tan}}", "l, n", "{{log}} {{ln}}"],
            ["q, r", "{{sq}} {{2nd sq}}", "p", "{{2nd pow}}"],
            ["e, i", "{{2nd div}} {{2nd dot}}", "E", "{{2nd comma}}"],
            [">", "{{sto}}", "=", "{{2nd math}}"],
            ["{ and }", "{{2nd lparen}} {{2nd rparen}}", "[ and ]", "{{2nd mul}} {{2nd sub}}"],
            [
              '" : ? and space',
              "{{alpha add}} {{alpha dot}} {{alpha neg}} {{alpha 0}}",
              "A to Z without E and X",
              "{{alpha math}} to {{alpha 2}}",
            ],
          ],
        ),
        {
          p: "A line can also arrive as text, when you press Use in History or Calculate in the reference library. In it, a minus at the start or after an operator counts as {{neg}}, and sqrt and pi become √ and π.",
        },
      ],
    },
  ],
};
