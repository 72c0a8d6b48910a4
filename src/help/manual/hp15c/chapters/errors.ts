/*
 * Lists the error messages with their causes and remedies, after showing how to recover from one.
 * The table gives the meaning of each number, and the screens and examples below it provoke
 * several of them on purpose. Their expected display is therefore the error message itself, not a
 * number, and it has to agree with the matching table row.
 */
import type { ManualChapter } from "../../../records.ts";
import { screen, table } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

export const errors: ManualChapter = {
  id: "errors",
  title: "Error messages",
  summary: "What each error number means and what to do.",
  sections: [
    {
      id: "clearing-an-error",
      title: "Clear an error",
      blocks: [
        {
          p: "Any key takes the message away and does nothing else. Your numbers are still on the stack, except after Error 8.",
        },
        rpnManualExample(
          "Go on after 8 ÷ 0",
          [
            [
              "Divide 8 by 0: you see Error 0. Press ← for the message, ← again for the 0, then type 4 and press ÷.",
              "8 enter 0 div back back 4 div",
            ],
          ],
          ["2.0000"],
        ),
      ],
    },
    {
      id: "error-table",
      title: "All error messages",
      blocks: [
        table(
          ["Message", "Meaning", "What to do"],
          [
            [
              "Error 0",
              "The operation has no result: division by 0, the root of a negative number, the logarithm of 0 or less, the angle of a sine above 1.",
              "Check the numbers in X and Y.",
            ],
            ["Error 1", "The key belongs to matrices, which are not included.", "Press another key."],
            [
              "Error 2",
              "Statistics have too few points, or all x are equal.",
              "Enter more data with {{sigma}}.",
            ],
            [
              "Error 3",
              "The number in I names no register.",
              "Store a number from 0 to 19 with {{sto}} {{tan}}.",
            ],
            [
              "Error 4",
              "The label or the program line doesn't exist.",
              "Check the label, or record the program.",
            ],
            [
              "Error 5",
              "More than seven subroutines call one another.",
              "Look for a subroutine that calls itself.",
            ],
            ["Error 6", "There is no such flag.", "Use the flags 0 to 9."],
            [
              "Error 7",
              "A function that you solve uses SOLVE, or one that you integrate uses ∫xy.",
              "Take SOLVE or ∫xy out of the function.",
            ],
            ["Error 8", "SOLVE found no root. X and Y hold its last estimates.", "Try other guesses."],
            [
              "Error 10",
              "The program memory is full.",
              "Delete lines that you don't need with {{back}} in program mode.",
            ],
          ],
        ),
        screen("2 g sin", "No angle has the sine 2."),
        screen("1 enter 2 f div 5", "SOLVE finds no program with the label 5."),
        rpnManualExample("The logarithm of 0", [["Type 0 and press g LN.", "0 g ex"]], ["Error 0"]),
        rpnManualExample("A key for matrices", [["Press f RESULT.", "f eex"]], ["Error 1"]),
        rpnManualExample(
          "A mean without data",
          [["Clear the statistics with f CLR Σ and press g x̄.", "f gsb g 0"]],
          ["Error 2"],
        ),
        rpnManualExample(
          "Register 25",
          [["Store 25 in I with STO TAN. Press RCL COS.", "25 sto tan rcl cos"]],
          ["Error 3"],
        ),
        rpnManualExample(
          "A program line that doesn't exist",
          [["Press GTO, CHS and 999 while the program is shorter.", "gto chs 999"]],
          ["Error 4"],
        ),
      ],
    },
  ],
};
