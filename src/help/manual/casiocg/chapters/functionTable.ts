/*
 * Builds the chapter on tables of values, from making a table to choosing its x values, editing
 * cells and drawing the result. Shared openings come first as constants, because the examples need
 * a known function list and mostly a known range before their own keys make sense. The examples
 * then add the function, press F6 for the table and close with rows or cells to be seen on the
 * display. Cells in those rows are parted by a bar, with x on the left.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, shownStep, step, table } from "../../../writing/builders.ts";

/**
 * Opens Table, picks the Y= type, then clears the first line, moves down, clears the second and
 * goes back up. The final up matters, since the next function typed must land in Y1. Two lines are
 * cleared because the comparison example fills Y1 and Y2. There is no space at the end, so users
 * of the string add their own.
 */
const EMPTY_LIST_KEYS = "menu 4 f3 f1 f2 down f2 up";

/**
 * Sets the range as well as the empty list, so that an earlier SET can't change the rows: 1 to 5
 * in steps of 1 gives x = 1, 2, 3, 4, 5. The last exit leaves SET for the function list, where the
 * next step types.
 */
const openTable = step(
  "Open Table with an empty list. Press F5 for SET, enter 1, 5 and 1, and press EXIT.",
  `${EMPTY_LIST_KEYS} f5 1 exe 5 exe 1 exe exit`,
);
/**
 * Belongs between openTable and the typing of a function: its exit closes the window settings and
 * returns to the list. It fixes the window before points are drawn, whatever an earlier graph left
 * behind.
 */
const initialWindow = step(
  "Press SHIFT and F3, then F1 for the INITIAL window and EXIT.",
  "shift f3 f1 exit",
);

/**
 * Rows follow from the range: 0 to 1 by 0.25 gives five, and 0.5² puts 0.25 beside x = 0.5. In
 * "Read a value" one press of right goes from x = 1 to its result, 1 ÷ 7, shown to ten digits. In
 * "Type your own x" one down reaches the 2, which 2.5 replaces, giving 6.25. The points example
 * uses shownStep for the drawing because the step after it leaves that picture, so its closing
 * rows describe the table.
 */
export const functionTable: ManualChapter = {
  id: "table",
  title: "Tables of values",
  summary: "The values of one or more functions, and their graphs.",
  sections: [
    {
      id: "make-table",
      title: "Make a table",
      blocks: [
        {
          p: "Press {{menu}} and {{4}}. The functions are the same as in Graph: type one and press {{exe}}, then {{f6}} for the table. {{f1}} leads back to the functions, and {{f2}} there deletes one.",
        },
        example(
          "Compare x² and 2x",
          [
            openTable,
            step("Enter x² in Y1 and 2x in Y2.", "xt sq exe 2 xt exe"),
            step("Press F6 for the table.", "f6"),
          ],
          ["X | Y1 | Y2", "2 | 4 | 4", "3 | 9 | 6"],
          { result: "4 and 4 beside x = 2, and 9 and 6 beside x = 3" },
        ),
        example(
          "A table without a function",
          [step("Open Table with an empty list and press F6.", `${EMPTY_LIST_KEYS} f6`)],
          ["Not Found"],
        ),
      ],
    },
    {
      id: "table-set",
      title: "Choose the x values",
      blocks: [
        table(
          ["{{f5}} SET", "What it means"],
          [
            ["Start", "The first x, 1 at the start"],
            ["End", "The last x, 5 at the start"],
            ["Step", "From one x to the next, 1 at the start"],
          ],
        ),
        example(
          "From 0 to 1 in steps of 0.25",
          [
            step("Open Table with an empty list. Type x² and press EXE.", `${EMPTY_LIST_KEYS} xt sq exe`),
            step(
              "Press F5. Enter 0, 1 and 0.25, then press EXIT and F6.",
              "f5 0 exe 1 exe 0 dot 2 5 exe exit f6",
            ),
          ],
          ["0.25 | 0.0625", "0.5 | 0.25", "0.75 | 0.5625"],
          { result: "five rows, with 0.25 beside x = 0.5" },
        ),
      ],
    },
    {
      id: "table-use",
      title: "Work with a table",
      blocks: [
        {
          p: "The arrows move from cell to cell, and the line below the table shows the selected one in full. Type over an x to see other values. {{f5}} draws the curves, {{f6}} only the points.",
        },
        example(
          "Read a value",
          [
            openTable,
            step("Type 1 ÷ (x + 6) and press EXE. Press F6.", "1 div lparen xt add 6 rparen exe f6"),
            step("Press ▶ for the value at x = 1, with all its digits.", "right"),
          ],
          ["0.1428571429"],
        ),
        example(
          "Type your own x",
          [
            openTable,
            step("Type x² and press EXE. Press F6.", "xt sq exe f6"),
            step("Go down to the 2. Type 2.5 and press EXE.", "down 2 dot 5 exe"),
          ],
          ["2.5 | 6.25"],
          { result: "6.25 beside x = 2.5" },
        ),
        example(
          "Draw the curve",
          [
            openTable,
            step("Type x² and press EXE. Press F6.", "xt sq exe f6"),
            step("Press F5 for G-CON, then F1 for TRACE. Type 3 and press EXE.", "f5 f1 3 exe"),
          ],
          ["Y1=X²", "X=3 Y=9"],
        ),
        example(
          "Draw only the points",
          [
            openTable,
            initialWindow,
            shownStep("Type x ÷ 2 and press EXE. Press F6, then F6 again for G-PLT.", "xt div 2 exe f6 f6"),
            step("Press EXIT to see the table again.", "exit"),
          ],
          ["3 | 1.5", "5 | 2.5"],
          { result: "the table again, with 1.5 beside x = 3" },
        ),
      ],
    },
  ],
};
