/*
 * Sets out, as reference tables, what the calculator's keys do alone and after 2nd. The five
 * sections follow one pattern: markedKeys takes a string of key names with a caption, and keyTable
 * then explains the same keys in the same order. The digits 1 to 9 share three rows, so 15 marked
 * keys in that section give 9 rows. The two lists are written separately, so a key added to one
 * has to be added to the other. Other chapters press the second functions described here, such as
 * 2nd sto and 2nd 0 for variables, so the wording has to agree with them.
 */
import type { ManualBlock, ManualChapter } from "../../../records.ts";
import { markedKeys, table } from "../../../writing/builders.ts";

/**
 * Fixes the three headings in one place and hands the rows on to table, so the five tables of the
 * chapter can't drift apart. A row is read by position: the key in double braces, its effect when
 * pressed alone, its effect after 2nd. The type accepts rows of any length, so the compiler
 * doesn't notice a dropped cell; a key without a second function, such as up, still gets a blank
 * third cell. As an arrow function in a const, it has to stand above keyboard, which calls it
 * while the module loads; further down, the call would throw a ReferenceError.
 */
const keyTable = (rows: readonly (readonly string[])[]): ManualBlock =>
  table(["Key", "Pressed alone", "After {{2nd}}"], rows);

/**
 * A key name belongs to a single section, 46 in all (7, 10, 10, 15 and 4), so a key moved to
 * another section has to leave its old one. In the last column, text before a colon is the name of
 * the second function and the rest says what it does, as with abs on xinv. The wording "before it"
 * or "after it" carries a rule of typing order: sq, xinv, % and ! act on a number already typed,
 * so 50 and then % means 0.5, while neg has to come first. Presses of var add up, so three in a
 * row give z.
 */
export const keyboard: ManualChapter = {
  id: "keyboard",
  title: "Every key",
  summary: "What each key does when you press it alone and after 2nd.",
  sections: [
    {
      id: "top-row",
      title: "2nd, mode, delete and the arrows",
      blocks: [
        markedKeys("2nd mode delete up down left right", "The top of the keypad."),
        keyTable([
          ["{{2nd}}", "The next key does what is printed above it.", "Cancels 2nd."],
          ["{{mode}}", "Opens the settings.", "quit: back to the main screen."],
          ["{{delete}}", "Deletes at the cursor.", "Nothing: typing always inserts."],
          ["{{up}}", "Moves up. On an empty line it selects earlier lines.", ""],
          ["{{down}}", "Moves down, also to the lower box of a fraction.", ""],
          ["{{left}}", "Moves left.", ""],
          ["{{right}}", "Moves right, and out of a fraction, power or root.", ""],
        ]),
      ],
    },
    {
      id: "menu-keys",
      title: "Menus, logarithms and fractions",
      blocks: [
        markedKeys(
          "log ln prb data nd toggle math table clear pi",
          "Keys that open menus, and some functions.",
        ),
        keyTable([
          ["{{log}}", "Logarithm to base 10.", "10ˣ: a power of ten."],
          ["{{ln}}", "Logarithm to base e.", "eˣ: a power of e."],
          ["{{prb}}", "Opens PRB: arrangements, selections and random numbers.", "angle: opens ANGLE."],
          ["{{data}}", "Opens the data editor.", "stat: opens STAT."],
          ["{{nd}}", "Types a fraction.", "Un/d: types a mixed number."],
          [
            "{{toggle}}",
            "Changes the last answer between exact and decimal.",
            "f◄►d: puts the change between fraction and decimal into the line.",
          ],
          ["{{math}}", "Opens MATH, with the tabs NUM and CPX.", ""],
          ["{{table}}", "Opens the table of values.", ""],
          ["{{clear}}", "Empties the line, or closes a menu, a screen or an error.", ""],
          ["{{pi}}", "Types π.", "hyp: opens HYP."],
        ]),
      ],
    },
    {
      id: "trig-and-powers",
      title: "Angles, powers and brackets",
      blocks: [
        markedKeys("sin cos tan div pow xinv lparen rparen mul sq", "Trigonometry, powers and brackets."),
        keyTable([
          ["{{sin}}", "Sine.", "sin⁻¹: the angle of a sine."],
          ["{{cos}}", "Cosine.", "cos⁻¹: the angle of a cosine."],
          ["{{tan}}", "Tangent.", "tan⁻¹: the angle of a tangent."],
          ["{{div}}", "Divides.", "Types the number e."],
          ["{{pow}}", "Raises to a power.", "ˣ√: a cube root or another root."],
          ["{{xinv}}", "1 divided by the number before it.", "abs: the number without its sign."],
          ["{{lparen}}", "Opens a bracket.", "%: divides the number before it by 100."],
          ["{{rparen}}", "Closes a bracket.", "x³: cubes the number before it."],
          ["{{mul}}", "Multiplies.", "!: the factorial of the number before it."],
          ["{{sq}}", "Squares the number before it.", "√: square root."],
        ]),
      ],
    },
    {
      id: "digits-and-operators",
      title: "Digits, plus and minus",
      blocks: [
        markedKeys("7 8 9 4 5 6 1 2 3 0 sub add ee dot neg", "The digits and the keys around them."),
        keyTable([
          ["{{7}} {{8}} {{9}}", "Type a digit, or choose an item in a menu.", ""],
          ["{{4}} {{5}} {{6}}", "Type a digit, or choose an item in a menu.", ""],
          ["{{1}} {{2}} {{3}}", "Type a digit, or choose an item in a menu.", ""],
          ["{{0}}", "Types 0.", "reset: resets the calculator, after a question."],
          ["{{sub}}", "Subtracts.", ""],
          ["{{add}}", "Adds.", ""],
          ["{{ee}}", "Times ten to the power that you type next.", ""],
          ["{{dot}}", "Types the decimal point.", "Types a comma between two values."],
          ["{{neg}}", "Makes the number after it negative.", "ans: types Ans, the last answer."],
        ]),
      ],
    },
    {
      id: "memory-and-enter",
      title: "Variables and enter",
      blocks: [
        markedKeys("var sto on enter", "Variables and enter."),
        keyTable([
          [
            "{{var}}",
            "Types x. Press it again for y, z, t, a, b, c and d.",
            "recall: shows what the variables hold.",
          ],
          [
            "{{sto}}",
            "Stores a value in the variable that follows.",
            "clear var: clears all variables, after a question.",
          ],
          ["{{on}}", "Nothing: the calculator is always on.", ""],
          [
            "{{enter}}",
            "Works the line out. In a menu it chooses the marked item.",
            "≈: works the line out as a decimal.",
          ],
        ]),
      ],
    },
  ],
};
