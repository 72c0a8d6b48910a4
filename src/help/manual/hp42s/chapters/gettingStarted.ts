/*
 * Introduces the calculator to a newcomer through static chapter data, evaluated once on import.
 * The sections build on each other: the display and the shift key come first, then a sum, then
 * corrections, and only after these the menus, whose examples need all of them. Prose names a key
 * in double braces, as in {{shift back}}, while key scripts use bare words separated by spaces,
 * with S for the shift key. The menu scripts start from constants shared with the other chapters,
 * so the keys that open CLEAR or CONVERT are not spelled out here.
 */
import type { ManualChapter } from "../../../records.ts";
import { flowDiagram, table } from "../../../writing/builders.ts";
import { CLEAR_MENU, CONVERT_MENU, screenBlock, workedExample } from "../keys.ts";

/**
 * In (3 + 4) × 5 no ENTER follows the sum, because a finished result moves up by itself when 5 is
 * typed: 7 goes to Y, and 7 × 5 is 35. Replacing a result works differently. With 20 in Y and the
 * root 3 in X, back clears X, and the 4 typed next takes its place instead of pushing the stack
 * up, so div still finds 20 in Y and gives 5. In the 9 + 14 example back comes during typing and
 * removes one digit, 15 to 1, which 4 makes 14. Computer keys depend on case: l is LN but L is
 * LOG, s swaps but S stores.
 */
export const gettingStarted: ManualChapter = {
  id: "getting-started",
  title: "Getting started",
  summary: "The display, the shift key, a first sum, how to correct a number and how menus work.",
  sections: [
    {
      id: "what-it-is",
      title: "What the calculator is for",
      blocks: [
        {
          p: "This calculator works with numbers, complex numbers and matrices. It also solves equations, works out integrals and runs programs that you write.",
        },
        { p: "It has no = key. You type the numbers first and press the operation last." },
        {
          screen: {
            keys: [],
            caption: "The display and the keys that you need most.",
            frame: "device",
            callouts: [
              { at: "screen", label: "What you type, and the results" },
              { at: "shift", label: "The next key does what is printed above it" },
              { at: "enter", label: "Ends a number, so that you can type the next" },
              { at: "sigma", label: "This row chooses from a menu while one is open" },
              { at: "swap", label: "Swaps the last two numbers" },
              { at: "exit", label: "Leaves a menu or a mode" },
              { at: "rs", label: "Runs or stops a program" },
              { at: "back", label: "Deletes the last digit, or clears the number" },
            ],
          },
        },
      ],
    },
    {
      id: "the-screen",
      title: "The display",
      blocks: [
        {
          p: "The line x: holds the number that you work with, and y: the one before it. Results show four decimals; the calculator keeps 12 digits.",
        },
        screenBlock("5 enter 6", "6 is being typed: the cursor stands behind it. The 5 waits above."),
        { p: "Small signs above the two lines tell which settings are on." },
        table(
          ["Display", "Meaning"],
          [
            ["↑", "{{shift}} was pressed. It changes the next key."],
            ["A", "ALPHA mode: the keys type text."],
            ["RADIAN or GRAD", "Angles are in radians or gradians. Without a word they are in degrees."],
            ["PRGM", "Program mode: keys are recorded, not carried out."],
            ["HEX, OCT or BIN", "Numbers show in base 16, 8 or 2."],
            ["∠", "Complex numbers show as length and angle."],
            ["… at the end of a line", "The line goes on, but the display has no more room."],
          ],
        ),
      ],
    },
    {
      id: "shift-key",
      title: "The shift key",
      blocks: [
        {
          p: "Most keys do two things. For the word printed above a key, press {{shift}} first. Press {{shift}} again to take it back.",
        },
        {
          diagram: {
            kind: "keymap",
            caption: "The shift key, and the four operations on the right.",
            keys: [
              { id: "shift", label: "shift" },
              { id: "add", label: "+" },
              { id: "sub", label: "−" },
              { id: "mul", label: "×" },
              { id: "div", label: "÷" },
            ],
          },
        },
        workedExample("7 squared", [["Type 7 and press ⇧ x².", "7 S sqrt"]], ["49.0000"], {
          formula: "7^2=49",
        }),
      ],
    },
    {
      id: "first-calculation",
      title: "Your first calculation",
      blocks: [
        {
          p: "Type the first number and press {{enter}}. Type the second one and press the operation: the result is there at once.",
        },
        workedExample(
          "(3 + 4) × 5",
          [
            ["Type 3 and press ENTER.", "3 enter"],
            ["Type 4 and press +. The sum 7 is there.", "4 add", true],
            ["Type 5 and press ×.", "5 mul"],
          ],
          ["35.0000"],
        ),
        { see: ["rpn-stack-basics", "stack#four-levels"] },
      ],
    },
    {
      id: "clearing-and-editing",
      title: "Correct and clear",
      blocks: [
        {
          p: "While you type, {{back}} deletes the last digit. After a result it clears the whole number.",
        },
        workedExample(
          "9 + 14, with a wrong digit",
          [["Type 9, ENTER and 15. Delete the 5 with ←, type 4 and press +.", "9 enter 15 back 4 add"]],
          ["23.0000"],
        ),
        workedExample(
          "Replace a result",
          [
            ["Type 20 and press ENTER. Work out the root of 9 with √x.", "20 enter 9 sqrt", true],
            ["Clear the 3 with ←, type 4 and press ÷.", "back 4 div"],
          ],
          ["5.0000"],
        ),
        { p: "{{shift back}} opens a menu that clears more than the number in x:." },
        screenBlock(CLEAR_MENU, "CLX clears x:, CST all four numbers, and CLΣ the statistics."),
      ],
    },
    {
      id: "back-to-main",
      title: "Back to the main screen",
      blocks: [
        { p: "Press {{exit}} until no menu is left. Your numbers stay." },
        flowDiagram("In and out of a menu, here MODES.", [
          "{{shift}}",
          "{{chs}} opens MODES",
          "A key of the top row chooses",
          "{{exit}} leaves",
        ]),
      ],
    },
    {
      id: "menus",
      title: "Menus and their pages",
      blocks: [
        {
          p: "A menu stands in the lower line of the display. Each word belongs to the key below it, {{sigma}} to {{xeq}}.",
        },
        screenBlock(CONVERT_MENU, "The first page of CONVERT: units and coordinates."),
        { p: "{{down}} and {{up}} turn the page. After the last page comes the first one." },
        screenBlock(`${CONVERT_MENU} down`, "The second page: parts of numbers."),
        workedExample(
          "The whole part of 3.75",
          [
            ["Type 3.75, press ⇧ CONVERT and turn the page with ▼.", `3.75 ${CONVERT_MENU} down`, true],
            ["Choose IP with the key Σ+, the first of the top row.", "sigma"],
          ],
          ["x: 3.0000"],
        ),
        {
          note: "While a menu is open, the top row belongs to it. Press {{exit}} first when you need {{sqrt}} or {{ln}} again.",
        },
      ],
    },
    {
      id: "laptop-keyboard",
      title: "Type on a computer keyboard",
      blocks: [
        {
          p: "Digits, the point, + − * / and Enter press the same keys of the calculator. These keys work too:",
        },
        table(
          ["Computer key", "Calculator key"],
          [
            ["Escape", "{{exit}}"],
            ["Arrow up or down", "{{up}} or {{down}}"],
            ["Backspace or Delete", "{{back}}"],
            ["s", "{{swap}}"],
            ["r", "{{rdn}}"],
            ["n", "{{chs}}"],
            ["e", "{{eex}}"],
            ["q", "{{sqrt}}"],
            ["i", "{{inv}}"],
            ["l", "{{ln}}"],
            ["L", "{{log}}"],
            ["x", "{{xeq}}"],
            ["S", "{{sto}}"],
            ["R", "{{rcl}}"],
            ["^", "{{shift inv}}"],
            ["%", "{{shift rcl}}"],
            ["p", "{{shift rdn}}"],
          ],
        ),
        { see: ["keyboard-shortcuts"] },
      ],
    },
  ],
};
