/*
 * Shows how to set up a table of values and move through its rows. The examples start from a
 * shared key constant that opens the setup and empties y=, because the calculator keeps the last
 * function and new keys would otherwise meet the old one. After it come the function, the start
 * and the step, in that order, with enter leading from one to the next.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step } from "../../../writing/builders.ts";
import { NEW_TABLE_KEYS } from "../keys.ts";

/**
 * The three presses of enter after a function confirm y=, Start and Step, so a value must be typed
 * before the right one: −3 after the first, 0.5 after the second. Where nothing is typed, the
 * expected rows rest on Start 0 and Step 1: three times down from 0 reaches x = 3, where 2 × 3 + 1
 * is 7. Strings such as "3 | 7" put x before y. With Step 0.5 the rows include 0.5² = 0.25 and
 * 1.5² = 2.25. For 1 ÷ x the row at 0 says Error, while x = 2 still gives 0.5.
 */
export const functionTable: ManualChapter = {
  id: "function-table",
  title: "Table of values",
  summary: "Type a function and see its values for many x at once.",
  sections: [
    {
      id: "make-table",
      title: "Make a table",
      blocks: [
        screen("table", "The setup of the table."),
        {
          p: "Type a function of x behind y=, then the first x and the step to the next one. The last function stays there: type a digit and press {{clear}} to get an empty line.",
        },
        example(
          "The values of 2x + 1",
          [
            step(
              "Press table, then 0 and clear to empty y=. Type 2x + 1 and press enter three times, then ▼ three times: y is 7 for x = 3.",
              `${NEW_TABLE_KEYS} 2 var add 1 enter enter enter down down down`,
            ),
          ],
          ["3 | 7", "y=7"],
        ),
        example(
          "Start at −3",
          [
            step(
              "Empty y= as before, type x² and press enter. Type −3 for Start and press enter twice.",
              `${NEW_TABLE_KEYS} var sq enter neg 3 enter enter`,
            ),
          ],
          ["-3 | 9", "-2 | 4"],
        ),
        example(
          "Steps of 0.5",
          [
            step(
              "Empty y=, type x² and press enter twice. Type 0.5 for Step and press enter.",
              `${NEW_TABLE_KEYS} var sq enter enter 0 dot 5 enter`,
            ),
          ],
          ["0.5 | 0.25", "1.5 | 2.25"],
        ),
        { see: ["table-of-values"] },
      ],
    },
    {
      id: "table-tips",
      title: "Move through the table",
      blocks: [
        {
          p: "{{down}} and {{up}} move through the rows, and at the end {{down}} adds another row. {{table}} opens the setup again.",
        },
        example(
          "An x without a value",
          [
            step(
              "Empty y=, type 1 ÷ x and press enter three times. At x = 0 there is no value, but the other rows are there.",
              `${NEW_TABLE_KEYS} 1 div var enter enter enter`,
            ),
          ],
          ["0 | Error", "2 | 0.5"],
        ),
        { note: "An empty y= gives SYNTAX Error, and the step 0 gives DOMAIN Error." },
      ],
    },
  ],
};
