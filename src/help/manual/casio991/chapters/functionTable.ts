/*
 * Builds the chapter on function tables: making one, comparing two functions, and the reasons why
 * a table fails. The examples share the key sequence `emptyTable` from keys.ts, which opens Table
 * and empties the first line, so that an old function can't mix with the new one. Where the number
 * of functions matters to an example, the SETUP keys come before that sequence. This choice
 * outlasts an example, so those that leave it alone, such as the squares or 1/x, count on one
 * function being set. With two, the `eq` after the function would lead to the second line and not
 * to Start.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step } from "../../../writing/builders.ts";
import { emptyTable } from "../keys.ts";

/**
 * After x², the first `eq` confirms the function and three more accept Start, End and Step as they
 * stand. Expected rows are a selection: 1 to 5 has five, but the list stops at 4 | 16, and 0 to 2
 * by 0.5 stops at 1.5² − 3 = −0.75. With two functions the second line needs its own `1 ac`, as
 * `emptyTable` is used only for the first. From 1 to 500 by 1 makes 500 rows, far over 45. For
 * 1/x, `right` leaves the fraction before `eq`, and the last `eq` keeps Step, which must land on 0
 * to show the ERROR row.
 */
export const functionTable: ManualChapter = {
  id: "table",
  title: "Function tables",
  summary: "The values of one function, or of two side by side.",
  sections: [
    {
      id: "make-table",
      title: "Make a table",
      blocks: [
        screen("menu 9", "The function, and the x values from Start to End."),
        {
          p: "Press {{menu}} and {{9}}, type a function and press {{eq}}. Then enter the first x, the last x and the step. {{eq}} leads from the table back to this form.",
        },
        example(
          "The squares from 1 to 5",
          [
            step(
              "Open Table. Press 1 and AC: this empties the line, in case an old function is there.",
              emptyTable,
            ),
            step("Type x² and press = four times.", "alpha rparen sq eq eq eq eq"),
          ],
          ["x | f(x)", "1 | 1", "2 | 4", "3 | 9", "4 | 16"],
        ),
        example(
          "Choose the x values",
          [
            step(
              "Open Table, press 1 and AC for an empty line, then type x² − 3 and press =. Enter 0 as Start, 2 as End and 0.5 as Step.",
              `${emptyTable} alpha rparen sq sub 3 eq 0 eq 2 eq 0 dot 5 eq`,
            ),
          ],
          ["0 | -3", "0.5 | -2.75", "1 | -2", "1.5 | -0.75"],
        ),
      ],
    },
    {
      id: "two-functions",
      title: "Two functions",
      blocks: [
        {
          p: "Press {{shift menu}} and {{7}}, then {{2}} for two functions or {{1}} for one. The choice stays for later tables.",
        },
        example(
          "Compare x² and 2x",
          [
            step("In SETUP choose 7:Table, then 2:f(x),g(x).", "shift menu 7 2"),
            step(
              "Open Table and press 1 and AC for an empty line. Type x² and press =.",
              `${emptyTable} alpha rparen sq eq`,
            ),
            step(
              "Empty the second line in the same way. Type 2x and press = four times.",
              "1 ac 2 alpha rparen eq eq eq eq",
            ),
          ],
          ["x | f(x) | g(x)", "2 | 4 | 4", "3 | 9 | 6"],
        ),
        example(
          "See a value in full",
          [
            step(
              "Choose two functions in SETUP. Open Table and enter √x and 1/x, each after 1 and AC for an empty line.",
              `shift menu 7 2 ${emptyTable} sqrt alpha rparen right eq 1 ac 1 frac alpha rparen right eq`,
            ),
            step("Press = three times. Press ▼ for x = 2 and look at the bottom line.", "eq eq eq down"),
          ],
          ["1.414213562"],
        ),
      ],
    },
    {
      id: "table-errors",
      title: "When a table doesn't come",
      blocks: [
        {
          list: [
            "Memory ERROR: there are too many rows. A table has at most 45, or 30 with two functions.",
            "Math ERROR: Step is 0, or it doesn't lead from Start to End.",
            "ERROR in a row: the function has no value there. The other rows are right.",
          ],
        },
        { p: "After a message, {{left}} leads back to the form." },
        example(
          "Too many rows",
          [
            step(
              "Choose one function in SETUP. Open Table, press 1 and AC for an empty line, type x and press =, then enter 1 as Start, 500 as End and 1 as Step.",
              `shift menu 7 1 ${emptyTable} alpha rparen eq 1 eq 5 0 0 eq 1 eq`,
            ),
          ],
          ["Memory ERROR"],
        ),
        example(
          "No value at 0",
          [
            step(
              "Open Table, press 1 and AC for an empty line, then type 1/x, press ▶ and =. Enter −1 as Start and 1 as End, then press = once more.",
              `${emptyTable} 1 frac alpha rparen right eq neg 1 eq 1 eq eq`,
            ),
          ],
          ["0 | ERROR"],
        ),
      ],
    },
  ],
};
