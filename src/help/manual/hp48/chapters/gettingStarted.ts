/*
 * Holds the introductory chapter as constant data, going from the display and the shift keys to a
 * first calculation, corrections, menus and the computer keyboard. Two kinds of block carry key
 * strings: screenBlock takes the keys and a caption, while workedExample also states the lines
 * expected at the end. Key names are written in two ways. Inside text and tables they stand in
 * double braces, as in {{lshift}}; in key strings they are bare and parted by blanks, with L and R
 * for the shifts. References under "see" use ids, so those ids are more than labels.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { MTH_MENU, quotedName, screenBlock, workedExample } from "../keys.ts";

/**
 * Some key strings work only because of what parts them. "3 4" leaves 34 in the command line,
 * while "12 spc 4 div" keeps two numbers and gives 3. In "5 enter 6 enter back" the second enter
 * is needed: without it, back would delete the typed 6 and leave level 1 alone. After CLEAR the
 * example presses DEPTH, so that an empty stack shows as 0. The reference
 * "getting-started#menus-and-soft-keys" joins this chapter's id to a section id, so renaming
 * either breaks it. The table of menus repeats facts from the keyboard chapter and must change
 * with it.
 */
export const gettingStarted: ManualChapter = {
  id: "getting-started",
  title: "Getting started",
  summary: "The display, the shift keys, a first calculation, and where the menus are.",
  sections: [
    {
      id: "what-it-is",
      title: "What the calculator is for",
      blocks: [
        {
          p: "The calculator does arithmetic, statistics and work with matrices, solves equations with letters and runs programs. You type the numbers first and press the operation last: there is no = key for results.",
        },
        {
          screen: {
            keys: [],
            caption: "The display and the keys that you need most.",
            frame: "device",
            callouts: [
              { at: "screen", label: "Your values, what you type, and the menu" },
              { at: "f1", label: "The six keys of this row choose what the menu shows above them" },
              { at: "apps", label: "The list of all menus" },
              { at: "lshift", label: "Left shift: the next key does the left word above it" },
              { at: "rshift", label: "Right shift: the next key does the right word above it" },
              { at: "alpha", label: "The next key types its letter" },
              { at: "enter", label: "Puts what you typed on the stack" },
              { at: "on", label: "Cancels what you are typing" },
            ],
          },
        },
      ],
    },
    {
      id: "the-screen",
      title: "The display",
      blocks: [
        { p: "The display has four parts, from top to bottom:" },
        {
          list: [
            "The status line: the settings on the left, the current directory on the right.",
            "The stack: your values on numbered levels. Level 1 is the lowest and the newest.",
            "The command line: what you are typing. It is there only while you type.",
            "The menu: six labels, one for each of the keys {{f1}} to {{f6}}.",
          ],
        },
        screenBlock("3 enter 4 enter 5 enter", "Three values on the stack. The 5 came last."),
        screenBlock("3 4", "34 in the command line, before {{enter}}."),
        table(
          ["Sign", "Meaning"],
          [
            ["RAD, DEG or GRAD", "The unit of angles: radians, degrees or gradians."],
            ["FIX n, SCI n or ENG n", "Results show n decimals. Without this sign you see all digits."],
            ["R∠Z", "Complex numbers show length and angle."],
            ["DEC, OCT or BIN", "The base of binary integers. Without this sign it is 16."],
            ["α", "The next key types its letter."],
            ["◀ or ▶", "A shift key was pressed. The sign stands above the status line."],
          ],
        ),
      ],
    },
    {
      id: "shift-keys",
      title: "The shift keys and letters",
      blocks: [
        {
          p: "Many keys have two words above them. Press the left shift {{lshift}} first for the left word, the right shift {{rshift}} for the right word.",
        },
        {
          p: "Press {{alpha}} for one letter. Press it twice to type several, and once more to end. For a small letter press {{lshift}} before it.",
        },
        {
          diagram: {
            kind: "keymap",
            caption: "Both shift keys stand at the left edge. The arrow keys on the right only look alike.",
            keys: [
              { id: "lshift", label: "left" },
              { id: "rshift", label: "right" },
              { id: "alpha", label: "letters" },
              { id: "enter", label: "ENTER" },
            ],
          },
        },
        workedExample(
          "The square of 7",
          [["Type 7. x² is the left word above √x: press the left shift, then √x.", "7 L sqrt"]],
          ["1: 49"],
        ),
        workedExample(
          "The logarithm of 100 to base 10",
          [["Type 100. LOG is the right word above SIN: press the right shift, then SIN.", "100 R sin"]],
          ["1: 2"],
        ),
        workedExample(
          "The name x",
          [
            [
              "Press ', then α twice for letters. X is on the key ÷: press the left shift and ÷ for a small x, then α and ENTER.",
              quotedName("x"),
            ],
          ],
          ["'x'"],
        ),
      ],
    },
    {
      id: "first-calculation",
      title: "Your first calculation",
      blocks: [
        {
          p: "Type the first number and press {{enter}}. Type the second number and press the operation: the result takes the place of both.",
        },
        workedExample("2 + 3", [["Type 2 and press ENTER. Type 3 and press +.", "2 enter 3 add"]], ["1: 5"]),
        workedExample(
          "12 ÷ 4 with a blank",
          [["SPC parts two numbers too. Type 12, press SPC, type 4 and press ÷.", "12 spc 4 div"]],
          ["1: 3"],
        ),
        { see: ["rpn-stack-basics"] },
      ],
    },
    {
      id: "clearing-and-editing",
      title: "Correct and clear",
      blocks: [
        {
          p: "While you type, {{back}} deletes the last character and {{on}} deletes everything you typed. When you aren't typing, {{back}} removes level 1.",
        },
        workedExample(
          "A wrong digit",
          [["Type 123 and delete the 3 with ←. Type 4 in its place and press ENTER.", "123 back 4 enter"]],
          ["1: 124"],
        ),
        workedExample(
          "A value too many",
          [["Put 5 and 6 on the stack. Press ←: the 6 is gone.", "5 enter 6 enter back"]],
          ["1: 5"],
        ),
        workedExample(
          "Clear the whole stack",
          [
            [
              "Put 1 and 2 on the stack and press CLEAR. DEPTH counts the values: there are none.",
              "1 enter 2 enter L del L 0",
            ],
          ],
          ["1: 0"],
        ),
      ],
    },
    {
      id: "back-to-main",
      title: "Back to the start",
      blocks: [
        {
          p: "There is only one screen, so you can't get lost. {{on}} cancels what you type, and {{var}} brings back the menu of a new calculator.",
        },
        { see: ["getting-started#menus-and-soft-keys"] },
      ],
    },
    {
      id: "menus-and-soft-keys",
      title: "Menus and the keys F1 to F6",
      blocks: [
        {
          p: "A menu shows six labels. The key under a label carries it out. {{nxt}} shows the next six labels, {{lshift nxt}} the six before.",
        },
        {
          p: "{{apps}} lists all menus. STAT for statistics and MEM for directories are on its third page; these have keys of their own:",
        },
        table(
          ["Menu", "Keys", "What is in it"],
          [
            ["MODE", "{{mode}}", "Settings: decimals, angles, number bases"],
            ["TOOL", "{{tool}}", "Edit, store, recall and delete"],
            ["VAR", "{{var}}", "Your variables"],
            ["MTH", "{{lshift apps}}", "Functions of numbers"],
            ["PRG", "{{lshift mode}}", "Words for programs"],
            ["STACK", "{{lshift tool}}", "Copy, move and remove values"],
            ["MATRX", "{{lshift var}}", "Vectors and matrices"],
            ["SYMB", "{{lshift quote}}", "Equations, derivatives and integrals"],
            ["CPLX", "{{rshift apps}}", "Complex numbers"],
            ["TEST", "{{rshift mode}}", "Comparisons, AND, OR and NOT"],
            ["LIST", "{{rshift tool}}", "Lists"],
            ["STR", "{{rshift var}}", "Strings, which are texts"],
            ["BASE", "{{rshift nxt}}", "Binary integers"],
          ],
        ),
        screenBlock("apps", "The list of menus, page 1."),
        screenBlock("apps nxt", "The list of menus, page 2."),
        { note: "A label has room for five characters. A longer word is cut: EXPAN is EXPAND." },
        workedExample(
          "Choose ABS in the menu MTH",
          [
            [
              "Type 5 and make it negative with +/−. Open MTH and press F1, the key under ABS.",
              `-5 ${MTH_MENU} f1`,
            ],
          ],
          ["1: 5"],
        ),
      ],
    },
    {
      id: "laptop-keyboard",
      title: "Type on a computer keyboard",
      blocks: [
        table(
          ["Computer key", "What it does"],
          [
            ["0 to 9 and .", "{{0}} to {{9}} and {{dot}}"],
            ["+ - * / ^", "{{add}} {{sub}} {{mul}} {{div}} {{pow}}"],
            ["Enter, Space", "{{enter}} {{spc}}"],
            ["Backspace, Delete", "{{back}} {{del}}"],
            ["Escape", "{{on}}"],
            ["Letters", "Type themselves, capitals and small ones"],
            ["' and \"", "Begin or end a name, a formula or a string"],
            ["( [ { «", "Type both brackets, with the cursor between them"],
            [") ] } »", "Step over the closing bracket"],
            ["< > = , # : _", "Type themselves"],
            ["! and %", "{{lshift 3}} and {{rshift mul}}"],
            ["F1 to F6, Page Down, Page Up", "The menu: its labels, next page, page before"],
            ["Arrow keys, Home, End", "Move the cursor"],
          ],
        ),
        { see: ["keyboard-shortcuts"] },
      ],
    },
  ],
};
