/*
 * Builds the key reference of the manual as one constant, going over the calculator group by
 * group. In each group of keys a markedKeys picture comes first and a keyTable with one row per
 * key follows, and the two name the same keys in the same order. A key that is added, moved or
 * removed therefore has to change in both. The last section leaves single keys behind and explains
 * how to move in menus, forms and tables.
 */
import type { ManualChapter } from "../../../records.ts";
import { markedKeys, screen } from "../../../writing/builders.ts";
import { anyRoot } from "../../../writing/keyTexts.ts";
import { keyTable } from "../../../writing/shiftAlphaKeypads.ts";

/**
 * Shared by the rows for on and ac, where it stands as the SHIFT text, so that both keys describe
 * OFF in the same words.
 */
const OFF_TEXT = "OFF does nothing: the calculator stays on.";

/**
 * Rows in keyTable go by position: the key name, what it does alone, then after SHIFT, then after
 * ALPHA. Texts at the end may be left out, as in the row for 7, but a key with an ALPHA text and
 * no SHIFT text must still fill the third place, or its ALPHA text would land under SHIFT. The
 * ALPHA letters tie in with the last section: neg, dms and hyp carry A, B and C here, and the same
 * three keys choose the menu items A, B and C there, so the two places must agree.
 */
export const keyboard: ManualChapter = {
  id: "keyboard",
  title: "Key by key",
  summary: "What each key does alone, after SHIFT and after ALPHA, and how to move in menus and forms.",
  sections: [
    {
      id: "top-keys",
      title: "SHIFT, ALPHA and ON",
      blocks: [
        markedKeys("shift alpha up on", "The top row."),
        keyTable([
          ["shift", "The next key does what is printed in the colour of SHIFT.", "Cancels SHIFT."],
          ["alpha", "The next key types the letter printed in the colour of ALPHA.", "", "Cancels ALPHA."],
          ["up", "Moves up, or brings back an earlier line."],
          ["on", "Clears the line, as AC does.", OFF_TEXT],
        ]),
      ],
    },
    {
      id: "menu-keys",
      title: "Menus, CALC and the arrows",
      blocks: [
        markedKeys("optn calc left down right menu", "Keys that open menus, and the arrows."),
        keyTable([
          ["optn", "Opens more functions for the app that you are in."],
          [
            "calc",
            "Asks for the value of each letter in the line and works it out.",
            "SOLVE: solves the equation in the line.",
            "Types = in an equation.",
          ],
          ["left", "Moves left."],
          ["down", "Moves down, also to the lower box of a fraction."],
          ["right", "Moves right, and out of a fraction, root or power."],
          ["menu", "Opens the list of apps.", "SETUP: opens the settings."],
        ]),
      ],
    },
    {
      id: "template-keys",
      title: "Fractions, roots and powers",
      blocks: [
        markedKeys("xinv logb frac sqrt sq pow", "Keys that write as in a textbook."),
        keyTable([
          ["xinv", "1 divided by the number before it.", "x!: the factorial of the number before it."],
          ["logb", "Logarithm to a base that you type.", "Σ: adds up a formula."],
          ["frac", "Types a fraction.", "Types a mixed number."],
          ["sqrt", "Square root.", "Cube root."],
          ["sq", "Squares the number before it. In Base-N: decimal.", "Cubes the number before it."],
          ["pow", "Raises to a power. In Base-N: hexadecimal.", anyRoot],
        ]),
      ],
    },
    {
      id: "log-trig-keys",
      title: "Logarithms, angles and the letters A to D",
      blocks: [
        markedKeys("log ln neg dms hyp sin", "Logarithms, the negative sign and angles."),
        keyTable([
          ["log", "Logarithm to base 10. In Base-N: binary.", "10 to a power."],
          ["ln", "Logarithm to base e. In Base-N: octal.", "e to a power."],
          ["neg", "Makes the number after it negative.", "∠: between a length and an angle.", "A"],
          [
            "dms",
            "Types degrees, minutes and seconds, or shows an answer in them.",
            "Shows such an answer as a decimal.",
            "B",
          ],
          ["hyp", "Opens the hyperbolic functions.", "Abs: a number without its sign.", "C"],
          ["sin", "Sine.", "sin⁻¹: the angle of a sine.", "D"],
        ]),
      ],
    },
    {
      id: "trig-memory-keys",
      title: "More angles, storing and brackets",
      blocks: [
        markedKeys("cos tan rcl eng lparen rparen", "Cosine, tangent, variables and brackets."),
        keyTable([
          ["cos", "Cosine.", "cos⁻¹: the angle of a cosine.", "E"],
          ["tan", "Tangent.", "tan⁻¹: the angle of a tangent.", "F"],
          ["rcl", "Shows what the variables hold.", "STO: stores in the variable whose key comes next."],
          [
            "eng",
            "Shows the answer with a power of ten in steps of three. In Complex: types i.",
            "The same, with a larger power.",
          ],
          ["lparen", "Opens a bracket.", "%: divides the number before it by 100."],
          ["rparen", "Closes a bracket.", "Types a comma between two values.", "x"],
        ]),
      ],
    },
    {
      id: "calculus-keys",
      title: "Integral, exact or decimal, and the memory",
      blocks: [
        markedKeys("int sd mplus", "The row above the digits."),
        keyTable([
          ["int", "Integral between two numbers.", "The slope of a curve at a point."],
          [
            "sd",
            "Changes the answer between exact and decimal.",
            "Changes between mixed number and fraction.",
            "y",
          ],
          ["mplus", "Adds the answer to the memory M.", "Subtracts the answer from M.", "M"],
        ]),
      ],
    },
    {
      id: "number-pad",
      title: "Digits, deleting and arithmetic",
      blocks: [
        markedKeys("7 8 9 del ac 4 5 6 mul div 1 2 3 add sub", "The digits and the keys beside them."),
        keyTable([
          ["7", "Types 7."],
          ["8", "Types 8."],
          ["9", "Types 9.", "RESET: opens the reset menu."],
          [
            "del",
            "Deletes what stands before the cursor.",
            "INS: switches between typing in and typing over.",
          ],
          ["ac", "Clears the line, or closes a menu or an error.", OFF_TEXT],
          ["4", "Types 4."],
          ["5", "Types 5."],
          ["6", "Types 6."],
          ["mul", "Multiplies.", "nPr: arrangements, where the order counts."],
          ["div", "Divides.", "nCr: selections, where the order doesn't count."],
          ["1", "Types 1."],
          ["2", "Types 2."],
          ["3", "Types 3."],
          ["add", "Adds.", "Pol: from x and y to length and angle."],
          ["sub", "Subtracts.", "Rec: from length and angle to x and y."],
        ]),
      ],
    },
    {
      id: "bottom-row",
      title: "The bottom row",
      blocks: [
        markedKeys("0 dot ee ans eq", "The bottom row."),
        keyTable([
          ["0", "Types 0."],
          [
            "dot",
            "Types the decimal point.",
            "Ran#: a random number between 0 and 1.",
            "RanInt: a random whole number.",
          ],
          ["ee", "Times ten to the power that you type next.", "Types π.", "Types the number e."],
          ["ans", "Types the last answer.", "PreAns: types the answer before the last."],
          ["eq", "Works the line out, or confirms a value.", "Works the line out as a decimal."],
        ]),
      ],
    },
    {
      id: "menus-and-forms",
      title: "Move in menus, forms and tables",
      blocks: [
        screen("menu 9", "A form: each line asks for one value."),
        {
          list: [
            "In a menu press the number of an item. You can also go to it with {{up}} and {{down}} and press {{eq}}.",
            "The items A, B and C have the keys of these letters: {{neg}}, {{dms}} and {{hyp}}.",
            "In a form type a value and press {{eq}} to reach the next line. {{eq}} on the last line shows the answer.",
            "{{eq}} alone keeps the value that is already there.",
            "In a table the arrows move from cell to cell. The bottom line shows the selected one in full.",
            "{{ac}} closes a menu or an answer. In a form it first empties the line.",
          ],
        },
      ],
    },
  ],
};
