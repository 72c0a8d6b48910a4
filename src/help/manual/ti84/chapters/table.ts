/*
 * Holds a manual chapter as plain data: sections, each with blocks of prose, a screen or worked
 * examples. An example joins three things that have to agree: the instruction in words, the key
 * presses that carry it out, and the screen text that results. The key presses are joined by
 * pressed from strings of key names and from helpers that type whole formulas. Each example types
 * its own functions again, so it doesn't lean on the one before, but the steps inside an example
 * go on from the state that the previous step left. Change a formula or a key, and the words and
 * the results must change with it.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, pressed, screen, step } from "../../../writing/builders.ts";
import { functionTypeKeys, typedKeysEnter, yEditorKeys } from "../keys.ts";

/**
 * Many key paths count rows, so they hold only for the layout and the start values they assume.
 * Three presses of down reach x = 3 because the table starts at 0 and goes up by 1. In TABLE SETUP
 * two presses pass TblStart and ΔTbl to reach Indpnt, and a third reaches Depend; enter after a
 * typed number also moves down one row. With 10 and 5 the rows are 10 and 15, so X² gives 100 and
 * 225. With Depend on ASK, the last enter in the cell beside x = 2 works out 2·2+5 = 9.
 */
export const table: ManualChapter = {
  id: "table",
  title: "Tables of values",
  summary: "See the values of your functions as numbers, for every x or only for those that you type.",
  sections: [
    {
      id: "show-table",
      title: "Open the table",
      blocks: [
        {
          p: "{{2nd graph}} opens the table: a column for x and one for each function that is on. The arrows move through it. The bottom line shows the selected number with all its digits.",
        },
        example(
          "A table of squares",
          [
            step(
              "Choose FUNC in the modes, if another graph type is on, and type X² in Y1. Press 2nd graph for the table, and look for x = 3.",
              pressed(functionTypeKeys, yEditorKeys("X²"), "2nd graph"),
            ),
          ],
          ["X | Y1", "3 | 9"],
        ),
        example(
          "Compare two functions",
          [
            step(
              "Type 2X + 1 in Y1 and X² in Y2, then open the table. At x = 2, Y1 is 5 and Y2 is 4.",
              pressed(yEditorKeys("2X+1", "X²"), "2nd graph"),
            ),
          ],
          ["2 | 5 | 4"],
        ),
        example(
          "All digits of a number",
          [
            step(
              "Type 1 ÷ X in Y1 and open the table. Go down to x = 3 and right to its value.",
              pressed(yEditorKeys("1/X"), "2nd graph down down down right"),
            ),
          ],
          ["3 | .333333", "Y1=.3333333333"],
        ),
        example(
          "A value that doesn't exist",
          [
            step(
              "Type √(X − 2) in Y1 and open the table. At x = 1 there is no real root, so the table shows ERROR.",
              pressed(yEditorKeys("√(X-2)"), "2nd graph"),
            ),
          ],
          ["1 | ERROR"],
        ),
      ],
    },
    {
      id: "table-setup",
      title: "Choose the x values",
      blocks: [
        {
          p: "{{2nd window}} opens TABLE SETUP. TblStart is the first x and ΔTbl the distance to the next one. Indpnt stands for the column of x, Depend for those of the functions: with ASK a column stays empty until you fill it.",
        },
        screen("2nd window", "TABLE SETUP of a new calculator."),
        example(
          "Start at 10 and go up by 5",
          [
            step(
              "Type X² in Y1. Open TABLE SETUP, type 10 and press enter, then type 5 and press enter.",
              pressed(yEditorKeys("X²"), "2nd window 1 0 enter 5 enter"),
            ),
            step("Open the table with 2nd graph.", "2nd graph"),
          ],
          ["10 | 100", "15 | 225"],
        ),
        example(
          "Type each x yourself",
          [
            step(
              "Type X² in Y1 and open TABLE SETUP. Go down to Indpnt, then right to ASK, and press enter.",
              pressed(yEditorKeys("X²"), "2nd window down down right enter"),
            ),
            step(
              "Open the table, which is empty. Type 7 and 12, each with enter.",
              "2nd graph 7 enter 1 2 enter",
            ),
          ],
          ["7 | 49", "12 | 144"],
        ),
        example(
          "Show only the answers that you ask for",
          [
            step(
              "Type 2X + 5 in Y1. In TABLE SETUP enter 0 and 1, and choose AUTO for Indpnt and ASK for Depend; in the table go to x = 2, then right, and press enter.",
              pressed(
                yEditorKeys("2X+5"),
                "2nd window 0 enter 1 enter left enter down right enter 2nd graph down down right enter",
              ),
            ),
          ],
          ["2 | 9", "Y1=9"],
        ),
        {
          p: "With AUTO you can move the table without TABLE SETUP. In the first cell of the column X, type an x and press {{enter}} to start there, or press {{up}} for the x before it.",
        },
        example(
          "Start again at x = 20",
          [
            step(
              "Type X² in Y1 and choose AUTO for Depend in TABLE SETUP. Open the table, type 20 and press enter.",
              pressed(
                yEditorKeys("X²"),
                "2nd window down down down left enter 2nd graph",
                typedKeysEnter("20"),
              ),
            ),
          ],
          ["20 | 400", "21 | 441"],
        ),
      ],
    },
  ],
};
