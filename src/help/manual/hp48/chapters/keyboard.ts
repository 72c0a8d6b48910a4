/*
 * Describes the keyboard row by row as constant data, with no key sequences to carry out and no
 * expected results. A section for a row of keys first calls markedKeys with the key names and a
 * caption, then keyTable with one row of text for each of those keys. The names are therefore
 * written twice, once bare in a string and once in double braces in the first cell, and both lists
 * keep the same order from left to right. The last section gathers the menus behind the shift keys
 * in a diagram, repeating words from the tables above it.
 */
import type { ManualBlock, ManualChapter } from "../../../records.ts";
import { markedKeys, table } from "../../../writing/builders.ts";

/**
 * Puts the same five headings over the rows it is given and hands both to table, so the reference
 * tables can't drift apart in their columns. A row must hold five cells in this order: key, alone,
 * after the left shift, after the right shift, letter. The type accepts a row of any length, so
 * the compiler won't notice a forgotten cell, and the cells after it would slide under the wrong
 * heading. That is why a key without a function or letter still gets a dash, as {{on}} does in its
 * last three cells.
 */
const keyTable = (rows: readonly (readonly string[])[]): ManualBlock =>
  table(["Key", "Alone", "After {{lshift}}", "After {{rshift}}", "Letter"], rows);

/**
 * Cells with a printed word put it before the first colon, even when the word is itself a colon:
 * ":: begins a tag" means that ":" is printed and begins a tag. Text without a colon just
 * describes the key. The letters run from A on {{f1}} to Z on {{sub}}, skipping keys such as
 * {{enter}} and the digits, so a letter used twice or left out is easy to spot. The two digit
 * sections cover two rows of five keys apiece: "alpha 7 8 9 div", then "lshift 4 5 6 mul". In the
 * last diagram a label gives left shift, then right: "MTH / CPLX" matches the row of {{apps}}.
 */
export const keyboard: ManualChapter = {
  id: "keyboard",
  title: "Keyboard reference",
  summary: "What every key does alone, after each shift key, and which letter it types.",
  sections: [
    {
      id: "how-to-read",
      title: "How to read the tables",
      blocks: [
        {
          p: "Each table goes through its keys from left to right. What stands before a colon is printed above the key, a dash means that nothing happens, and the last column is the letter after {{alpha}}.",
        },
      ],
    },
    {
      id: "soft-keys-row",
      title: "The menu keys",
      blocks: [
        markedKeys("f1 f2 f3 f4 f5 f6", "The keys under the menu."),
        keyTable([
          ["{{f1}}", "First label", "Stores, in VAR", "Recalls, in VAR", "A"],
          ["{{f2}}", "Second label", "Stores, in VAR", "Recalls, in VAR", "B"],
          ["{{f3}}", "Third label", "Stores, in VAR", "Recalls, in VAR", "C"],
          ["{{f4}}", "Fourth label", "Stores, in VAR", "Recalls, in VAR", "D"],
          ["{{f5}}", "Fifth label", "Stores, in VAR", "Recalls, in VAR", "E"],
          ["{{f6}}", "Sixth label", "Stores, in VAR", "Recalls, in VAR", "F"],
        ]),
      ],
    },
    {
      id: "menu-row",
      title: "The second row",
      blocks: [
        markedKeys("apps mode tool var sto nxt", "Menus and memory."),
        keyTable([
          ["{{apps}}", "List of all menus", "MTH: functions of numbers", "CPLX: complex numbers", "G"],
          ["{{mode}}", "Settings", "PRG: words for programs", "TEST: comparisons", "H"],
          ["{{tool}}", "Edit, store and delete", "STACK: copy and move values", "LIST: lists", "I"],
          ["{{var}}", "Your variables", "MATRX: vectors and matrices", "STR: strings", "J"],
          [
            "{{sto}}",
            "Stores level 2 under the name in level 1",
            "RCL: value of the name in level 1",
            "PURGE: deletes the variable named in level 1",
            "K",
          ],
          ["{{nxt}}", "Next page of the menu", "PREV: page before", "BASE: binary integers", "L"],
        ]),
      ],
    },
    {
      id: "history-row",
      title: "The third row",
      blocks: [
        markedKeys("hist eval quote sqrt left up", "History, formulas and roots."),
        keyTable([
          [
            "{{hist}}",
            "Brings back what you typed before",
            "UNDO: the stack as it was",
            "LAST: what the last command used",
            "M",
          ],
          [
            "{{eval}}",
            "Works out a formula or runs a program",
            "→NUM: the value in decimals",
            "∂: derivative",
            "N",
          ],
          ["{{quote}}", "Marks around a name or a formula", "SYMB: algebra and calculus", "∫: integral", "O"],
          ["{{sqrt}}", "Square root", "x²: square", "ˣ√y: root of level 2", "P"],
          ["{{left}}", "One character to the left", "Start of the line", "Start of the line", "–"],
          ["{{up}}", "One row up in a long line", "Start of the line", "–", "–"],
        ]),
      ],
    },
    {
      id: "trig-row",
      title: "The fourth row",
      blocks: [
        markedKeys("sin cos tan pow down right", "Angles, powers and the cursor."),
        keyTable([
          ["{{sin}}", "Sine", "ASIN: angle of a sine", "LOG: logarithm to base 10", "Q"],
          ["{{cos}}", "Cosine", "ACOS: angle of a cosine", "10ˣ: power of ten", "R"],
          ["{{tan}}", "Tangent", "ATAN: angle of a tangent", "π: the number pi", "S"],
          ["{{pow}}", "Level 2 to the power in level 1", "eˣ: power of e", "LN: natural logarithm", "T"],
          ["{{down}}", "Edits level 1, or one row down in a long line", "End of the line", "–", "–"],
          ["{{right}}", "One character to the right", "End of the line", "Steps over a closing bracket", "–"],
        ]),
      ],
    },
    {
      id: "enter-row",
      title: "The row of ENTER",
      blocks: [
        markedKeys("enter chs eex del back", "ENTER and the keys that change what you type."),
        keyTable([
          [
            "{{enter}}",
            "Enters what you typed, or copies level 1",
            "→: before names in a program",
            "EDIT: edits level 1",
            "–",
          ],
          ["{{chs}}", "Makes a number negative", "=: types =", "≠: types ≠", "U"],
          ["{{eex}}", "Times ten to a power", "#: begins a binary integer", ":: begins a tag", "V"],
          ["{{del}}", "Deletes the character at the cursor", "CLEAR: clears the stack", "–", "W"],
          [
            "{{back}}",
            "Deletes the character before the cursor, or level 1",
            "DEL→: deletes the character at the cursor",
            "–",
            "–",
          ],
        ]),
      ],
    },
    {
      id: "digit-rows-upper",
      title: "Digits 4 to 9",
      blocks: [
        markedKeys("alpha 7 8 9 div lshift 4 5 6 mul", "Letters, brackets and comparisons."),
        keyTable([
          ["{{alpha}}", "The next key types its letter", "The next letter is small", "As alone", "–"],
          ["{{7}}", "Types 7", "« »: begins a program", '" ": begins a string', "–"],
          ["{{8}}", "Types 8", "{ }: begins a list", "( ): brackets", "–"],
          ["{{9}}", "Types 9", "[ ]: begins a vector", ",: types a comma", "–"],
          ["{{div}}", "Divides level 2 by level 1", "1/x: one divided by level 1", "MOD: remainder", "X"],
          ["{{lshift}}", "The next key does the left word above it", "Takes the shift back", "As alone", "–"],
          ["{{4}}", "Types 4", "<: types <", "≤: types ≤", "–"],
          ["{{5}}", "Types 5", ">: types >", "≥: types ≥", "–"],
          ["{{6}}", "Types 6", "==: types ==", "SAME: are levels 1 and 2 the same?", "–"],
          ["{{mul}}", "Multiplies", "ABS: value without its sign", "%: level 1 percent of level 2", "Y"],
        ]),
      ],
    },
    {
      id: "digit-rows-lower",
      title: "Digits 0 to 3",
      blocks: [
        markedKeys("rshift 1 2 3 sub on 0 dot spc add", "The two lowest rows."),
        keyTable([
          [
            "{{rshift}}",
            "The next key does the right word above it",
            "As alone",
            "Takes the shift back",
            "–",
          ],
          ["{{1}}", "Types 1", "R→C: makes a complex number", "C→R: takes it apart", "–"],
          ["{{2}}", "Types 2", "i: the imaginary unit", "e: the number e", "–"],
          ["{{3}}", "Types 3", "!: factorial", "ΣLIST: sum of a list", "–"],
          ["{{sub}}", "Subtracts level 1 from level 2", "( ): brackets", "NEG: changes the sign", "Z"],
          ["{{on}}", "Cancels what you are typing", "–", "–", "–"],
          ["{{0}}", "Types 0", "DEPTH: counts the values", "SWAP: swaps levels 1 and 2", "–"],
          ["{{dot}}", "Types the decimal point", ",: types a comma", "–", "–"],
          ["{{spc}}", "Types a blank", "_: types _", "–", "–"],
          ["{{add}}", "Adds", "ADD: adds lists item by item", "ΠLIST: product of a list", "–"],
        ]),
      ],
    },
    {
      id: "shift-map",
      title: "Menus behind the shift keys",
      blocks: [
        {
          diagram: {
            kind: "keymap",
            caption:
              "The menu after the left shift, then the one after the right shift. PREV only turns the page back, and ∫ is the integral.",
            keys: [
              { id: "apps", label: "MTH / CPLX" },
              { id: "mode", label: "PRG / TEST" },
              { id: "tool", label: "STACK / LIST" },
              { id: "var", label: "MATRX / STR" },
              { id: "nxt", label: "PREV / BASE" },
              { id: "quote", label: "SYMB / ∫" },
            ],
          },
        },
      ],
    },
  ],
};
