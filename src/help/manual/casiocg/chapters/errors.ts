/*
 * Supplies a manual chapter that explains the calculator's error messages, first in a table and
 * then through worked examples that bring some of them about. It is plain data, built once when
 * the module loads: the results of step go into example, and the finished blocks sit in a single
 * section of the exported chapter. A step pairs a sentence for the reader with a string of key
 * names for the same presses. Nothing here derives one from the other, so a change to the wording
 * needs the same change in the keys, and in the display strings that close the example.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, step, table } from "../../../writing/builders.ts";

/**
 * Key strings hold one key per word, so 12 is "1 2". In "Mend the line" the error from 8 ÷ 0 is
 * closed with exit, which puts the cursor behind the 0; del removes it, 2 takes its place, and 8÷2
 * gives 4. That example therefore ends with the mended line, not with the message. The GCD example
 * presses exe after one value where two are needed, and the list example adds two numbers to one,
 * hence the Argument and Dimension messages. Reword a message in the table and the examples that
 * quote it must follow.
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
        {
          p: "{{exit}} closes a message and leads back to your line, so that you can mend it. {{ac}} clears the line too.",
        },
        table(
          ["Message", "What is wrong", "What to do"],
          [
            [
              "Math ERROR",
              "There is no result, as with 1 ÷ 0, or the number is too large.",
              "Check the numbers.",
            ],
            [
              "Non-Real ERROR",
              "The result is a complex number.",
              "Choose a+bi in SET UP, or check the minus signs.",
            ],
            [
              "Syntax ERROR",
              "The line can't be read, as with 2 + × 3.",
              "Look for a sign or a bracket too many, or one that is missing.",
            ],
            [
              "Argument ERROR",
              "A function has too few or too many values, as with GCD(12).",
              "Type the missing value behind a comma.",
            ],
            [
              "Dimension ERROR",
              "Lists are empty or of different lengths, or the sizes of matrices don't fit.",
              "Check the lists in Statistics, or the matrices with {{f3}} in Run-Matrix.",
            ],
            ["Undefined", "The matrix or the function is empty.", "Enter it first."],
            [
              "Range ERROR",
              "An edge of a graph or the step of a table is impossible.",
              "Look at the window with {{shift f3}}, or at SET in Table.",
            ],
            [
              "Memory ERROR",
              "The table has more than 999 rows, or something else is too long.",
              "Take a larger step or fewer values.",
            ],
            [
              "Not Found",
              "There is no such point in the window, or no function for the table.",
              "Choose a larger window, or enter a function.",
            ],
            ["Can't Solve!", "The solver found no solution.", "Try a guess nearer to the solution."],
            ["No Solution", "The equations contradict each other.", "Check the numbers that you entered."],
            [
              "Infinite Solution",
              "The equations have endless solutions.",
              "Add an equation that says something new.",
            ],
            ["Time Out", "The calculation takes too long.", "Take fewer terms or a shorter range."],
          ],
        ),
        example(
          "Mend the line",
          [
            step("Work out 8 ÷ 0.", "8 div 0 exe"),
            step(
              "Press EXIT to go back into the line. Delete the 0, type 2 and press EXE.",
              "exit del 2 exe",
            ),
          ],
          ["8÷2", "4"],
        ),
        example("Divide by 0", [step("Work out 1 ÷ 0.", "1 div 0 exe")], ["Math ERROR", "Press:[EXIT]"]),
        example(
          "Two signs in a row",
          [step("Type 2 + × 3 and press EXE.", "2 add mul 3 exe")],
          ["Syntax ERROR"],
        ),
        example(
          "A missing value",
          [
            step("Press OPTN, F6 and F2. Press F6 and F1 for GCD.", "optn f6 f2 f6 f1"),
            step("Type only 12 and press EXE.", "1 2 exe"),
          ],
          ["Argument ERROR"],
        ),
        example(
          "Lists of different lengths",
          [
            step(
              "Add {1,2} and {3}, with SHIFT and × for { and SHIFT and ÷ for }.",
              "shift mul 1 comma 2 shift div add shift mul 3 shift div exe",
            ),
          ],
          ["Dimension ERROR"],
        ),
      ],
    },
  ],
};
