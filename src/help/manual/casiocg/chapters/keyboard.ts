/*
 * Explains the keyboard row by row, with the jobs of each key in tables and a few worked examples
 * after them. A section hands its rows to one helper, which takes the key names for the marked
 * picture from the same rows that fill the table, so a key added to or removed from the rows
 * changes both. Where a section has nothing else, the helper's blocks are used as they are; where
 * prose or examples follow, they are spread into a longer list first. The order of blocks in that
 * list is the reading order.
 */
import type { ManualBlock, ManualChapter } from "../../../records.ts";
import { example, markedKeys, step } from "../../../writing/builders.ts";
import { anyRoot } from "../../../writing/keyTexts.ts";
import { type KeyRow, keyTable } from "../../../writing/shiftAlphaKeypads.ts";

/** The calculator with some of its keys marked, and what each of them does. */
const keysAndJobs = (caption: string, rows: readonly KeyRow[]): readonly ManualBlock[] => [
  markedKeys(
    rows.map(([key]) => key),
    caption,
  ),
  keyTable(rows),
];

/**
 * Position gives a row its meaning: key name, job alone, job after SHIFT, job after ALPHA. A
 * letter therefore belongs in fourth place, even for a key such as 7 that does nothing after
 * SHIFT. From xt to 0 the letters run from A to Z in keyboard order, which makes a wrong one easy
 * to spot, and key strings in other chapters depend on them: alpha add types X and alpha sub types
 * Y. In the example on growth, Y1(3)−Y1(2) is 9−4=5, and the second Y needs only F1 because the
 * labels opened with VARS are still there.
 */
export const keyboard: ManualChapter = {
  id: "keyboard",
  title: "Key by key",
  summary: "What each key does alone, after SHIFT and after ALPHA.",
  sections: [
    {
      id: "f-row",
      title: "The F keys",
      blocks: keysAndJobs("The F keys choose the labels above them.", [
        ["f1", "Chooses the first label.", "TRACE: walks along a graph."],
        ["f2", "Chooses the second label.", "ZOOM: opens the zoom labels of a graph."],
        ["f3", "Chooses the third label.", "V-WIN: sets the edges of a graph."],
        ["f4", "Chooses the fourth label.", "SKETCH: draws tangents on a graph."],
        ["f5", "Chooses the fifth label.", "G-SOLV: finds roots and other points of a graph."],
        [
          "f6",
          "Chooses the sixth label, or shows more labels.",
          "G⇔T: changes between a graph and its functions.",
        ],
      ]),
    },
    {
      id: "control-keys",
      title: "SHIFT, menus and arrows",
      blocks: [
        ...keysAndJobs("SHIFT, the menus and two of the arrows.", [
          ["shift", "The next key does what is printed in the colour of SHIFT.", "Cancels SHIFT."],
          ["optn", "Puts more functions above the F keys."],
          ["vars", "Types the name of a function from the Graph app."],
          ["menu", "Opens the list of apps.", "SET UP: opens the settings."],
          ["left", "Moves left."],
          ["up", "Moves up, or brings back an earlier line."],
        ]),
        {
          p: "A function that stands in the Graph app can be used in Run-Matrix. Press {{vars}}, {{f1}} for GRAPH and {{f1}} for Y, then the number of the function.",
        },
        example(
          "The value of x² at 5",
          [
            step("Press MENU and 3 for Graph. Type x² in Y1 and press EXE.", "menu 3 xt sq exe"),
            step(
              "Press MENU and 1 for Run-Matrix. Press VARS, F1 and F1 for Y, then 1.",
              "menu 1 vars f1 f1 1",
            ),
            step("Type (5) and press EXE.", "lparen 5 rparen exe"),
          ],
          ["Y1(5)", "25"],
        ),
        example(
          "How much x² grows from 2 to 3",
          [
            step("Press MENU and 3 for Graph. Type x² in Y1 and press EXE.", "menu 3 xt sq exe"),
            step(
              "Press MENU and 1 for Run-Matrix. Type Y1(3) with VARS, F1 and F1 for Y.",
              "menu 1 vars f1 f1 1 lparen 3 rparen",
            ),
            step("Press −, then F1 for another Y. Type 1(2) and press EXE.", "sub f1 1 lparen 2 rparen exe"),
          ],
          ["Y1(3)−Y1(2)", "5"],
        ),
      ],
    },
    {
      id: "alpha-row",
      title: "ALPHA, powers and EXIT",
      blocks: [
        ...keysAndJobs("ALPHA, powers, EXIT and the other arrows.", [
          [
            "alpha",
            "The next key types the letter printed in the colour of ALPHA.",
            "A-LOCK: letters stay on until you press ALPHA.",
            "Cancels ALPHA.",
          ],
          ["sq", "Squares the number before it.", "√: square root."],
          ["pow", "Raises to a power.", anyRoot, "θ"],
          ["exit", "Goes back one step, or closes an error.", "QUIT: goes to the first screen of the app."],
          ["down", "Moves down, also to the lower box of a fraction."],
          ["right", "Moves right, and out of a fraction, root or power."],
        ]),
        example(
          "Back to the start of an app",
          [
            step("Press MENU and 3 for Graph. Type x² in Y1 and press EXE.", "menu 3 xt sq exe"),
            step("Draw the graph with F6 and press F1 to walk along it.", "f6 f1"),
            step("Press SHIFT and EXIT. The functions are back at once.", "shift exit"),
          ],
          ["Graph Func :Y=", "Y1=X²"],
        ),
      ],
    },
    {
      id: "function-keys",
      title: "X, logarithms and angles",
      blocks: keysAndJobs("The variable, logarithms and angles.", [
        ["xt", "Types X, or θ or T where a graph needs it.", "∠: between a length and an angle.", "A"],
        ["log", "Logarithm to base 10.", "10 to a power.", "B"],
        ["ln", "Logarithm to base e.", "e to a power.", "C"],
        ["sin", "Sine.", "sin⁻¹: the angle of a sine.", "D"],
        ["cos", "Cosine.", "cos⁻¹: the angle of a cosine.", "E"],
        ["tan", "Tangent.", "tan⁻¹: the angle of a tangent.", "F"],
      ]),
    },
    {
      id: "fraction-row",
      title: "Fractions, brackets and storing",
      blocks: keysAndJobs("Fractions, brackets, the comma and the arrow that stores.", [
        ["frac", "Types a fraction.", "Types a mixed number.", "G"],
        [
          "sd",
          "Changes the answer between exact and decimal.",
          "Changes between mixed number and fraction.",
          "H",
        ],
        ["lparen", "Opens a bracket.", "∛: cube root.", "I"],
        ["rparen", "Closes a bracket.", "x⁻¹: 1 divided by the number before it.", "J"],
        ["comma", "Separates values.", "", "K"],
        ["store", "Stores the value before it in the letter after it.", "", "L"],
      ]),
    },
    {
      id: "digit-rows",
      title: "Digits, deleting and arithmetic",
      blocks: keysAndJobs("The digits and the keys beside them.", [
        ["7", "Types 7.", "", "M"],
        ["8", "Types 8.", "", "N"],
        ["9", "Types 9.", "", "O"],
        [
          "del",
          "Deletes what stands before the cursor.",
          "INS: nothing. What you type always goes in between.",
        ],
        ["ac", "Clears the line.", "OFF: nothing. The calculator stays on."],
        ["4", "Types 4.", "", "P"],
        ["5", "Types 5.", "", "Q"],
        ["6", "Types 6.", "", "R"],
        ["mul", "Multiplies.", "{: begins a list.", "S"],
        ["div", "Divides.", "}: ends a list.", "T"],
        ["1", "Types 1.", "", "U"],
        ["2", "Types 2.", "", "V"],
        ["3", "Types 3.", "", "W"],
        ["add", "Adds.", "[: begins a matrix or one of its rows.", "X"],
        ["sub", "Subtracts.", "]: ends a matrix or one of its rows.", "Y"],
      ]),
    },
    {
      id: "bottom-row",
      title: "The bottom row",
      blocks: keysAndJobs("The bottom row.", [
        ["0", "Types 0.", "", "Z"],
        ["dot", "Types the decimal point.", "", "= for an equation"],
        ["ee", "Times ten to the power that you type next.", "Types π.", "i, the imaginary unit"],
        ["neg", "Makes the number after it negative.", "Ans: types the last answer."],
        ["exe", "Works the line out, or confirms a value."],
      ]),
    },
  ],
};
