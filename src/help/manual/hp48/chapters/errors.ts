/*
 * Builds the chapter on error messages: one table that gives for each message its meaning and a
 * remedy, then worked examples that bring some of them about. Unlike in a usual example, the
 * expected text is mostly the message itself and not a stack level. A message goes at the next
 * key, so a script that is to show one has to end with the very key that fails. The table and the
 * examples quote the messages as the calculator shows them, so the wording has to stay the same in
 * both.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { quotedName, SYMB_MENU, workedExample } from "../keys.ts";

/**
 * Several examples depend on what the calculator holds beforehand. Clearing the stack comes first
 * for +, because an old value below the 5 would let the addition succeed. LAST fails only while no
 * command has used a value, and RCL only while no variable is called none. Dividing 5 by 0 and 0
 * by 0 gives two different messages, so both are kept. For x² + 1 the smallest value is 1, at x =
 * 0, so no guess can help ROOT. The last script goes on after its message: the line "3 +" stays, 4
 * completes it, and the display ends with '7'.
 */
export const errors: ManualChapter = {
  id: "errors",
  title: "Messages and errors",
  summary: "What each message means and what to do.",
  sections: [
    {
      id: "error-table",
      title: "All messages",
      blocks: [
        {
          p: "The message stands in the two highest lines of the stack, with the command that failed. It goes at the next key, and your values are still there.",
        },
        table(
          ["Message", "Meaning", "What to do"],
          [
            ["Too Few Arguments", "The command needs more values.", "Enter all values first."],
            [
              "Bad Argument Type",
              "The command can't use this kind of value.",
              "Check what stands in levels 1 and 2.",
            ],
            [
              "Bad Argument Value",
              "The kind is right, but the value isn't possible.",
              "Check the number, for example the place in a list.",
            ],
            ["Undefined Name", "No variable has this name.", "Check capitals and small letters in {{var}}."],
            [
              "Undefined Local Name",
              "NSUB or ENDSUB stands outside DOSUBS.",
              "Use them only in the program of DOSUBS.",
            ],
            [
              "Infinite Result",
              "A division by 0, or a matrix without an inverse.",
              "Check what you divide by.",
            ],
            ["Undefined Result", "The operation has no answer, such as 0 ÷ 0.", "Check both values."],
            [
              "Invalid Dimension",
              "Two lists, vectors or matrices don't fit together.",
              "Check how many items each has.",
            ],
            [
              "Invalid Syntax",
              "The calculator can't read the command line.",
              "Correct the line, which is still there, or press {{on}}.",
            ],
            ["No Argument", "No command has used a value yet.", "Carry out a command first."],
            ["Overflow", "The result is 10⁵⁰⁰ or more.", "Work with smaller numbers."],
            [
              "Insufficient Memory",
              "A value is too large, or a program runs itself without end.",
              "Delete large values, and look for a program that calls itself.",
            ],
            ["Interrupted", "A program ran too long.", "Look for a loop that never ends."],
            [
              "Unable to Isolate",
              "ISOL can't bring the letter alone to one side.",
              "Try SOLVE, or ROOT with a guess.",
            ],
            ["Bad Guess(es)", "ROOT found no solution near the guess.", "Try another guess."],
            [
              "Directory Not Allowed",
              "The name belongs to a directory, which a value can't replace. One with variables can't be purged.",
              "Choose another name, or delete the directory with PGDIR.",
            ],
            ["Illegal Name", "CRDIR found the name in use.", "Choose another name."],
            ["Nonexistent ΣDAT", "There are no data for statistics.", "Enter data with Σ+."],
            ["Insufficient Σ Data", "There are too few data.", "Enter at least two values or pairs."],
            [
              "Invalid Σ Data",
              "The curve needs logarithms, and a value is 0 or negative.",
              "Choose LINFIT, or check the data.",
            ],
            [
              "Invalid ΣPAR",
              "The data don't have the column for x or y.",
              "Choose another column with XCOL or YCOL.",
            ],
          ],
        ),
        workedExample(
          "Add with one value only",
          [
            ["Clear the stack with CLEAR.", "L del"],
            ["Enter 5 and press +.", "5 enter add"],
          ],
          ["Too Few Arguments"],
        ),
        workedExample(
          "Divide 5 by 0",
          [["Enter 5, type 0 and press ÷.", "5 enter 0 div"]],
          ["Infinite Result"],
        ),
        workedExample(
          "Divide 0 by 0",
          [["Enter 0, type 0 and press ÷.", "0 enter 0 div"]],
          ["Undefined Result"],
        ),
        workedExample(
          "Recall a variable that isn't there",
          [["Enter 'none' and press RCL.", `${quotedName("none")} L sto`]],
          ["Undefined Name"],
        ),
        workedExample(
          "Ask for the last values on a new calculator",
          [["Press LAST before any other command.", "R hist"]],
          ["No Argument"],
        ),
        workedExample(
          "The sine of a text",
          [["Enter the string ab and press SIN.", "R 7 @ab enter sin"]],
          ["Bad Argument Type"],
        ),
        workedExample(
          "Look for a zero of x² + 1",
          [
            [
              "Enter 'x^2+1', 'x' and the guess 1. On page 3 of SYMB, press ROOT: the formula is never 0.",
              `quote @x pow 2 add 1 enter ${quotedName("x")} 1 ${SYMB_MENU} nxt nxt f1`,
            ],
          ],
          ["Bad Guess(es)"],
        ),
        workedExample(
          "A formula that ends too early",
          [
            [
              "Press ', type 3 + and press ENTER. The line stays, so that you can correct it.",
              "quote 3 add enter",
              true,
            ],
            ["Type the missing 4 and press ENTER.", "4 enter"],
          ],
          ["1: '7'"],
          { result: "Invalid Syntax, and '7' for the whole line" },
        ),
      ],
    },
  ],
};
