/*
 * Builds the manual chapter that explains the calculator's keys, as plain data evaluated once when
 * the module loads. The sections share a pattern: `markedKeys` shows a group of keys, then a table
 * gives a row to a key or to several similar keys. The rows are short tuples that `keyTable`
 * widens to four cells before `table` receives them. Inside the texts, a name in double braces
 * stands for a key. The marked keys and the table rows are separate literals, so a key added to
 * one has to be added to the other by hand.
 */
import type { ManualBlock, ManualChapter } from "../../../records.ts";
import { markedKeys, splitKeys, table } from "../../../writing/builders.ts";
import { anyRoot } from "../../../writing/keyTexts.ts";

/** A layer that is left out does what the key does alone. */
type KeyRow = readonly [keys: string, alone: string, afterCtrl?: string, afterShift?: string];

/**
 * The first entry may name several keys that share a row: "sin cos tan" becomes "{{sin}} {{cos}}
 * {{tan}}" in the first cell. The defaults fill in for undefined, which is what a tuple that ends
 * early gives, so the `esc` row reads "Same" in both layer columns. An entry can't be skipped in
 * the middle: a key that differs just after shift has to spell out "Same" for ctrl, as the `shift`
 * row does. An empty string would not trigger the default and would leave an empty cell. This
 * constant must stand above `keyboard`, whose initializer calls it while the module loads.
 */
const keyTable = (rows: readonly KeyRow[]): ManualBlock =>
  table(
    ["Key", "Pressed alone", "After {{ctrl}}", "After {{shift}}"],
    rows.map(([keys, alone, afterCtrl = "Same", afterShift = "Same"]) => [
      splitKeys(keys)
        .map((key) => `{{${key}}}`)
        .join(" "),
      alone,
      afterCtrl,
      afterShift,
    ]),
  );

/**
 * Keys marked in a section are covered by the table below them, and grouped rows keep that true
 * with fewer lines: the letters are split 9 + 9 + 8 = 26, and the ten digits share one row
 * although they are marked among the operators. Other chapters rely on what these rows say. Lists
 * are typed with shift and the bracket keys, matrices with ctrl and the same keys, matrix rows are
 * parted by ctrl and comma, and ctrl with enter gives a decimal. If a layer changes here, the
 * examples and texts there must change with it. `anyRoot` supplies the ctrl text of `pow` from a
 * shared constant.
 */
export const keyboard: ManualChapter = {
  id: "keyboard",
  title: "The keyboard, key by key",
  summary: "What each key does alone, after ctrl and after shift.",
  sections: [
    {
      id: "page-keys",
      title: "Pages and menus",
      blocks: [
        markedKeys("esc tab home doc menu", "The top row."),
        keyTable([
          ["esc", "Closes a menu, a form or an error. On the Graphs page: between functions and graph."],
          ["tab", "Moves right. On the Graphs page: between functions and graph."],
          ["home", "Opens the home menu: pages, settings, clearing and resetting."],
          ["doc", "Changes between the Calculator and the Graphs page."],
          ["menu", "Opens the menu of the page that you see."],
        ]),
      ],
    },
    {
      id: "layer-and-editing",
      title: "ctrl, shift, deleting and the arrows",
      blocks: [
        markedKeys("ctrl shift var del left up down right", "Keys to choose, delete and move."),
        keyTable([
          ["ctrl", "The next key does what is printed in the colour of ctrl.", "Cancels ctrl."],
          ["shift", "The next bracket key types { or }.", "Same", "Cancels shift."],
          ["var", "Lists your variables and functions.", "Types → to store a value."],
          ["del", "Deletes what stands before the cursor.", "Empties the line."],
          ["left", "Moves left.", "To the start of the line."],
          ["up", "Moves up, or selects an earlier line.", "Selects the first line of the history."],
          ["down", "Moves down, also to the lower box of a fraction.", "Leaves the history."],
          ["right", "Moves right, and out of a fraction, root or power.", "To the end of the line."],
        ]),
      ],
    },
    {
      id: "function-keys",
      title: "Functions, forms and brackets",
      blocks: [
        markedKeys(
          "catalog templates trig eq pow sq ln log pi frac sin cos tan lparen rparen comma xvar",
          "The keys for mathematics.",
        ),
        keyTable([
          ["catalog", "Lists all functions from a to z."],
          ["templates", "Opens fractions, roots and other forms to fill in.", "Opens a menu of signs."],
          ["trig", "Opens all trigonometric functions."],
          ["eq", "Types an equals sign. It doesn't calculate.", "Opens = ≠ < > ≤ ≥ and |."],
          ["pow", "Raises to a power.", anyRoot],
          ["sq", "Squares what stands before the cursor.", "Square root."],
          ["ln", "Natural logarithm.", "e to a power."],
          ["log", "Logarithm to base 10.", "10 to a power."],
          ["pi", "Types π.", "Types the imaginary unit i."],
          ["frac", "Types a fraction with two boxes."],
          [
            "sin cos tan",
            "Sine, cosine and tangent.",
            "The angle that belongs to a sine, cosine or tangent.",
          ],
          ["lparen", "Types (", "Types [ for a matrix.", "Types { for a list."],
          ["rparen", "Types )", "Types ]", "Types }"],
          ["comma", "Types a comma between two values.", "Types a semicolon between the rows of a matrix."],
          ["xvar", "Types x.", "Factorial."],
        ]),
      ],
    },
    {
      id: "number-pad",
      title: "Digits and arithmetic",
      blocks: [
        markedKeys(
          "7 8 9 div ee 4 5 6 mul assign 1 2 3 sub 0 dot neg add enter",
          "The digits and the keys beside them.",
        ),
        keyTable([
          ["0 1 2 3 4 5 6 7 8 9", "Type the digits. In a menu they choose an item."],
          ["div", "Divides.", "Types | for a condition such as x=4."],
          ["ee", "Times ten to the power that you type next."],
          ["mul", "Multiplies."],
          ["assign", "Gives the name before it a value.", "Types → to store a value."],
          ["sub", "Subtracts."],
          ["dot", "Types the decimal point.", "Types the degree sign."],
          ["neg", "Makes the number after it negative.", "Types ans, the last answer."],
          ["add", "Adds."],
          ["enter", "Works the line out, or chooses an item.", "Works the line out as a decimal."],
        ]),
      ],
    },
    {
      id: "letter-keys",
      title: "Letters",
      blocks: [
        markedKeys(
          "a b c d e f g h i j k l m n o p q r s t u v w x y z theta inf space",
          "The letters with θ, ∞ and the space key.",
        ),
        {
          p: "Letters type small letters without {{ctrl}} or {{shift}}. They stand for variables and spell the names of functions.",
        },
        keyTable([
          ["a b c d e f g h i", "Type the letters a to i."],
          ["j k l m n o p q r", "Type the letters j to r."],
          ["s t u v w x y z", "Type the letters s to z."],
          ["theta", "Types θ, the angle in polar graphs."],
          ["inf", "Types ∞."],
          ["space", "Types a space, as around the word and."],
        ]),
        {
          note: "e alone is the number 2.718…, and i alone is the imaginary unit. You can't store a value in either of them.",
        },
      ],
    },
  ],
};
