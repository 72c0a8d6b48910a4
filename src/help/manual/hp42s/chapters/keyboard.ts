/*
 * Lists what the keys of the calculator do in each of three states, as static tables with one
 * section for each row or block of keys. Every table goes through one small helper that supplies
 * the shared headings, so the rows carry only the cell texts. A marked picture of the same keys
 * stands above each table. The closing section collects the menus reached with the shift key in
 * one map, which repeats names from the tables, so a renamed menu has to be changed in both
 * places.
 */
import type { ManualBlock, ManualChapter } from "../../../records.ts";
import { markedKeys, table } from "../../../writing/builders.ts";
import { workedExample } from "../keys.ts";

/**
 * Gives each key table the same four headings, so a row must hold four cells in this order: the
 * key, its plain function, its shifted function and its effect in ALPHA mode. The type accepts
 * rows of any length, so the compiler does not notice a forgotten cell. Where a key does nothing,
 * the cell needs a dash to keep the later ones under their headings: π belongs to {{rdn}} after
 * the shift, and its dash in the last cell stands for ALPHA mode. The constant has to stand above
 * the chapter, which calls it while the module loads; placed below, it would throw a
 * ReferenceError.
 */
const keyTable = (rows: readonly (readonly string[])[]): ManualBlock =>
  table(["Key", "Alone", "After {{shift}}", "In ALPHA mode"], rows);

/**
 * The words given to markedKeys stand in the same order as the rows of the table below them, from
 * left to right and then from the upper row to the lower, so a key that is moved or added must
 * change in both. The five tables cover 6 + 6 + 5 + 10 + 10 = 37 keys. The last column of the top
 * row also explains how letters are typed: the first press picks a group, the second a place in
 * it. S is therefore ln, for R to V, then inv, for the second letter. The groups hold 5 + 4 + 4 +
 * 4 + 5 + 4 = 26 letters. In 81 S 0 sqrt the last word chooses from the open TOP.FCN menu, and it
 * gives the root 9.
 */
export const keyboard: ManualChapter = {
  id: "keyboard",
  title: "Keyboard reference",
  summary: "What every key does alone, after the shift key and in ALPHA mode.",
  sections: [
    {
      id: "how-to-read",
      title: "How to read the tables",
      blocks: [
        {
          p: "Each table lists its keys from left to right. What stands before a colon is printed on the key or above it; a dash means that nothing happens.",
        },
      ],
    },
    {
      id: "top-row",
      title: "The top row",
      blocks: [
        markedKeys("sigma inv sqrt log ln xeq", "These keys also choose from menus."),
        keyTable([
          ["{{sigma}}", "Adds a data point", "Σ−: takes a data point out", "A to E, or the first letter"],
          ["{{inv}}", "1 divided by X", "yˣ: Y to the power X", "F to I, or the second letter"],
          ["{{sqrt}}", "Square root", "x²: square", "J to M, or the third letter"],
          ["{{log}}", "Logarithm to base 10", "10ˣ: ten to the power X", "N to Q, or the fourth letter"],
          ["{{ln}}", "Natural logarithm", "eˣ: e to the power X", "R to V, or the fifth letter"],
          ["{{xeq}}", "Runs a program or a function by name", "GTO: goes to a place in a program", "W to Z"],
        ]),
      ],
    },
    {
      id: "storage-trig-row",
      title: "The second row",
      blocks: [
        markedKeys("sto rcl rdn sin cos tan", "Memory, the stack and angles."),
        keyTable([
          [
            "{{sto}}",
            "Stores X",
            "COMPLEX: joins Y and X, or parts a complex number",
            "–; after {{shift}} it stores the text",
          ],
          [
            "{{rcl}}",
            "Brings back what was stored",
            "%: X percent of Y",
            "–; after {{shift}} it adds a stored value to the text",
          ],
          ["{{rdn}}", "Rolls the stack down", "π: types π", "–"],
          ["{{sin}}", "Sine", "ASIN: the angle of a sine", "–"],
          ["{{cos}}", "Cosine", "ACOS: the angle of a cosine", "–"],
          ["{{tan}}", "Tangent", "ATAN: the angle of a tangent", "–"],
        ]),
      ],
    },
    {
      id: "enter-row",
      title: "The third row",
      blocks: [
        markedKeys("enter swap chs eex back", "ENTER, and keys to type and correct numbers."),
        keyTable([
          ["{{enter}}", "Ends a number and copies X to Y", "ALPHA: types text", "Ends the text"],
          ["{{swap}}", "Swaps X and Y", "LASTx: the X of the last operation", "Types a space"],
          ["{{chs}}", "Changes the sign", "MODES: angles and complex numbers", "Types -"],
          ["{{eex}}", "Times ten to a power", "DISP: the number of decimals", "Types E"],
          ["{{back}}", "Deletes a digit, or clears X", "CLEAR: what to clear", "Deletes the last character"],
        ]),
      ],
    },
    {
      id: "number-pad-upper",
      title: "The upper number keys",
      blocks: [
        markedKeys("up 7 8 9 div down 4 5 6 mul", "The digits 4 to 9, and the arrows."),
        keyTable([
          ["{{up}}", "The page before; without a menu like BST", "BST: the program line before", "–"],
          ["{{7}}", "Types 7", "SOLVER: solves an equation", "Types 7"],
          ["{{8}}", "Types 8", "∫f(x): integrals", "Types 8"],
          ["{{9}}", "Types 9", "MATRIX: matrices and vectors", "Types 9"],
          ["{{div}}", "Divides Y by X", "STAT: statistics", "Types ÷"],
          ["{{down}}", "The next page; without a menu like SST", "SST: runs one program line", "–"],
          ["{{4}}", "Types 4", "BASE: number bases", "Types 4"],
          ["{{5}}", "Types 5", "CONVERT: units and parts of numbers", "Types 5"],
          ["{{6}}", "Types 6", "FLAGS: flags", "Types 6"],
          ["{{mul}}", "Multiplies", "PROB: probability", "Types ×"],
        ]),
      ],
    },
    {
      id: "number-pad-lower",
      title: "The lower number keys",
      blocks: [
        markedKeys("shift 1 2 3 sub exit 0 dot rs add", "The shift key, EXIT and the digits 0 to 3."),
        keyTable([
          [
            "{{shift}}",
            "The next key does what is printed above it",
            "Takes the shift back",
            "The next letter is small",
          ],
          ["{{1}}", "Types 1", "ASSIGN: only a message", "Types 1"],
          ["{{2}}", "Types 2", "CUSTOM: an empty menu", "Types 2"],
          ["{{3}}", "Types 3", "PGM.FCN: commands for programs", "Types 3"],
          ["{{sub}}", "Subtracts X from Y", "PRINT: only a message", "Types -"],
          ["{{exit}}", "Leaves a menu or a mode", "OFF: only a message", "Leaves ALPHA mode"],
          ["{{0}}", "Types 0", "TOP.FCN: the top row as a menu", "Types 0"],
          ["{{dot}}", "Types the decimal point", "SHOW: every digit of X", "Types ."],
          ["{{rs}}", "Runs or stops a program", "PRGM: program mode on and off", "–"],
          ["{{add}}", "Adds", "CATALOG: all functions, programs and variables", "Types +"],
        ]),
        workedExample(
          "A key that only shows a message",
          [["There is no printer. Press ⇧ PRINT.", "S sub"]],
          ["No Printer"],
        ),
        workedExample(
          "Leave the empty CUSTOM menu",
          [
            ["Type 5 and press ⇧ CUSTOM. The menu holds nothing.", "5 S 2", true],
            ["Press EXIT. The 5 is still there.", "exit"],
          ],
          ["x: 5.0000"],
        ),
      ],
    },
    {
      id: "shift-map",
      title: "The menus at a glance",
      blocks: [
        { p: "These keys open a menu after {{shift}}." },
        {
          diagram: {
            kind: "keymap",
            caption: "Press {{shift}}, then the key of the menu.",
            keys: [
              { id: "chs", label: "MODES" },
              { id: "eex", label: "DISP" },
              { id: "back", label: "CLEAR" },
              { id: "7", label: "SOLVER" },
              { id: "8", label: "∫f(x)" },
              { id: "9", label: "MATRIX" },
              { id: "div", label: "STAT" },
              { id: "4", label: "BASE" },
              { id: "5", label: "CONVERT" },
              { id: "6", label: "FLAGS" },
              { id: "mul", label: "PROB" },
              { id: "3", label: "PGM.FCN" },
              { id: "0", label: "TOP.FCN" },
              { id: "add", label: "CATALOG" },
            ],
          },
        },
        { p: "TOP.FCN shows the functions of the top row as a menu, so that you see their names." },
        workedExample(
          "A root from TOP.FCN",
          [["Type 81, press ⇧ TOP.FCN and choose √x.", "81 S 0 sqrt"]],
          ["x: 9.0000"],
        ),
      ],
    },
  ],
};
