/*
 * Lays out the chapter on error messages in two sections: messages that open a box, and answers
 * that merely look like failures. The first pairs a table of message, meaning and remedy with
 * scripts that provoke some of those messages. The second uses worked examples with an expected
 * answer, since the calculation there ends normally. A case therefore belongs to the section that
 * matches how the calculator reacts, with a screen for an error and an example with an answer for
 * the rest.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { oneStepExample, scriptScreen } from "../keys.ts";

/**
 * Table rows follow the order of the three headings, so a new row needs message, meaning and
 * remedy in that order. The screens below depend on exact input. [[1,2][2,4]] has no inverse
 * because 1·4 − 2·2 = 0, and det gets two rows of three values, which isn't square. The window
 * script enters 5 and then 1, so XMin ends above XMax. Plain 1/0 belongs to the second section
 * because it gives undef, while the message Division by zero is described for areas and decimal
 * searches. 2^20000 would have 6021 digits and stays a power there, without a message.
 */
export const errors: ManualChapter = {
  id: "errors",
  title: "Error messages",
  summary: "What each message means, how to go on, and answers such as undef that are no errors.",
  sections: [
    {
      id: "errors-table",
      title: "All messages",
      blocks: [
        {
          p: "An error opens a box that says Press any key to continue. {{esc}} closes it, and your line is still there to be corrected.",
        },
        scriptScreen("2+*3⏎", "Two signs in a row: 2+×3."),
        table(
          ["Message", "What it means", "How to fix it"],
          [
            [
              "Error: Syntax error",
              "The line can't be read: two signs follow each other, or a value is missing.",
              "Correct the line. After a power or root press {{right}} before you type on.",
            ],
            [
              "Error: Domain error",
              "A value lies outside of what the function allows, such as a chance above 1.",
              "Use a value that the function allows.",
            ],
            [
              "Error: Division by zero",
              "An area or a search in decimals led to a division by 0.",
              "Check what you divide by.",
            ],
            ["Error: Overflow", "A number has become too large.", "Use smaller numbers."],
            [
              "Error: Dimension error",
              "The sizes of two matrices don't fit, or the matrix isn't square.",
              "Compare the rows and columns.",
            ],
            [
              "Error: Dimension mismatch",
              "Two lists have different lengths.",
              "Use lists of the same length.",
            ],
            [
              "Error: Singular matrix",
              "The matrix has no inverse: its determinant is 0.",
              "For a system of equations use rref( instead.",
            ],
            [
              "Error: Non-real result",
              "The answer is complex, but the setting is Real.",
              "Check the sign, or choose Rectangular in {{menu}} 9.",
            ],
            [
              "Error: Argument error",
              "A value in the brackets is of no use here, such as a number in place of the letter to find.",
              "Look up what the function takes, and in which order.",
            ],
            [
              "Error: Too few arguments",
              "A value is missing in the brackets.",
              "Count the values between the commas.",
            ],
            [
              "Error: Too many arguments",
              "There are too many values in the brackets.",
              "Count the values between the commas.",
            ],
            [
              "Error: Data type",
              "A number stands where a matrix or a list belongs.",
              "Use the kind of value that the function takes.",
            ],
            [
              "Error: Invalid index",
              "The list or matrix has no value at this place.",
              "Count the values. The first one has the number 1.",
            ],
            [
              "Error: Reserved name",
              "You can't store in e, in i or in the name of a function.",
              "Choose another name.",
            ],
            [
              "Error: No solution found",
              "The search found nothing near the place where it began.",
              "Begin at another number, or look at the graph.",
            ],
            ["Error: Infinitely many zeros", "The expression is 0 for every value.", "Check the expression."],
            [
              "Error: Too complex",
              "The calculation takes too long, or a function calls itself without end.",
              "Split the calculation. Give the function a value at which it stops.",
            ],
            [
              "Error: Invalid window",
              "XMin isn't below XMax, or YMin isn't below YMax.",
              "Correct the numbers in {{menu}} 1 of the Graphs page.",
            ],
          ],
        ),
        scriptScreen(
          "{doc}x⏎{menu 1}5⏎1⏎{enter enter enter enter}",
          "A window that begins at 5 and ends at 1.",
        ),
        scriptScreen("[[1,2][2,4]]^(~1)⏎", "The inverse of a matrix with the determinant 0."),
        scriptScreen("√(~4)›⏎", "√(−4) in the setting Real."),
        scriptScreen("det([[1,2,3][4,5,6]])⏎", "The determinant of a matrix that isn't square."),
        {
          note: "0 ÷ 0, ∞ − ∞, 0 × ∞ and 0⁰ have no value. They give undef and no error.",
        },
      ],
    },
    {
      id: "undefined-results",
      title: "Answers that are no errors",
      blocks: [
        oneStepExample("Divide by 0", "Type 1÷0 and press enter.", "1/0⏎", ["undef"]),
        oneStepExample(
          "A power that is too large",
          "Type 2, press ^, type 20000 and press enter. The power stays as it is.",
          "2^20000⏎",
          ["2^20000"],
        ),
        oneStepExample(
          "The logarithm of 0",
          "Press ln, type 0, close the bracket and press enter.",
          "{ln}0)⏎",
          ["-∞"],
        ),
      ],
    },
  ],
};
