/*
 * Builds the chapter on error messages from one section: a picture of a typical message, a table
 * of message, cause and remedy, and examples that mostly cause an error on purpose. For those, the
 * message itself is the expected result, so its spelling should match the row in the table. Other
 * chapters expect some of the same messages, such as Math ERROR for an integral, Memory ERROR for
 * a long table and No Solution for a system, so the wording should stay the same there too. The
 * first two examples show the ways out of an error instead: going back into the line, or clearing
 * it.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step, table } from "../../../writing/builders.ts";

/**
 * Table rows hold three cells to match the three headings, and key names in double braces can
 * stand inside a cell. In `8 div 0 eq left del 2 eq` the cursor comes back behind the 0, so `del`
 * removes it and 8÷2 gives 4; the expected lines are the mended input and then its value. In `optn
 * 1 1 1 2 1 eq 2 eq` the digits mean define, MatA, 1 row, 2 columns, then the entries 1 and 2.
 * MatB gets 2 rows and 1 column, so the sum can't be formed. The MatD example needs MatD to be
 * undefined, and x² + 1 is never below 1, so SOLVE finds no zero.
 */
export const errors: ManualChapter = {
  id: "errors",
  title: "Error messages",
  summary: "What each message means and how to go on.",
  sections: [
    {
      id: "error-table",
      title: "All messages",
      blocks: [
        screen("1 div 0 eq", "The message after a division by 0."),
        { p: "{{left}} and {{right}} lead back to your line, so that you can mend it. {{ac}} clears it." },
        table(
          ["Message", "What is wrong", "What to do"],
          [
            [
              "Math ERROR",
              "There is no result, as with 1 ÷ 0, or the number is too large.",
              "Check the numbers. For √−4 use the Complex app.",
            ],
            [
              "Syntax ERROR",
              "The line can't be read, as with 2 + × 3.",
              "Look for a sign or a bracket too many, or one that is missing.",
            ],
            [
              "Argument ERROR",
              "A function has too few or too many values, as with GCD(12).",
              "Type the missing value behind a comma: {{shift rparen}}.",
            ],
            [
              "Dimension ERROR",
              "The sizes of two matrices or vectors don't fit.",
              "Check the rows and columns with {{optn}} and {{2}}.",
            ],
            ["Variable ERROR", "The matrix or vector is empty.", "Define it with {{optn}} and {{1}}."],
            [
              "Memory ERROR",
              "The table or the list has too many rows.",
              "Take a larger step or fewer values.",
            ],
            ["Can't Solve", "SOLVE found no solution.", "Try a guess nearer to the solution."],
            ["No Solution", "The equations contradict each other.", "Check the numbers that you entered."],
            [
              "Infinite Solution",
              "The equations have endless solutions.",
              "Add an equation that says something new.",
            ],
            ["Time Out", "The calculation takes too long.", "Take fewer terms or a shorter range."],
            ["Not available", "This model doesn't have the app.", "Press {{ac}} and choose another app."],
          ],
        ),
        example(
          "Mend the line",
          [
            step(
              "Work out 8 ÷ 0 and press ◀ to go back into the line. Delete the 0, type 2 and press =.",
              "8 div 0 eq left del 2 eq",
            ),
          ],
          ["8÷2", "4"],
        ),
        example(
          "Give the line up",
          [step("Work out 8 ÷ 0 and press AC. Then work out 6 + 2.", "8 div 0 eq ac 6 add 2 eq")],
          ["8"],
        ),
        example(
          "Two signs in a row",
          [step("Type 2 + × 3 and press =.", "2 add mul 3 eq")],
          ["Syntax ERROR"],
        ),
        example(
          "A missing value",
          [
            step(
              "Press OPTN and 8 for GCD. Type only 12, close the bracket and press =.",
              "optn 8 1 2 rparen eq",
            ),
          ],
          ["Argument ERROR"],
        ),
        example(
          "Add matrices of different sizes",
          [
            step(
              "In Matrix define MatA with 1 row and 2 columns, and MatB with 2 rows and 1 column. Enter 1 and 2 in both.",
              "menu 4 optn 1 1 1 2 1 eq 2 eq optn 1 2 2 1 1 eq 2 eq",
            ),
            step("Press OPTN and 3, then +, then OPTN and 4. Press =.", "optn 3 add optn 4 eq"),
          ],
          ["Dimension ERROR"],
        ),
        example(
          "A matrix that isn't there",
          [step("Open Matrix. Press OPTN and 6 for MatD, then =.", "menu 4 optn 6 eq")],
          ["Variable ERROR"],
        ),
        example(
          "An equation without a solution",
          [
            step(
              "Type x² + 1 = 0, with ALPHA and CALC for =. Press SHIFT and CALC, type 1 as a guess and press =.",
              "alpha rparen sq add 1 alpha calc 0 shift calc 1 eq",
            ),
          ],
          ["Can't Solve"],
        ),
      ],
    },
  ],
};
