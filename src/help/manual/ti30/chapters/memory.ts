/*
 * Explains how numbers are kept in variables, looked up again, cleared and reset, in three
 * sections that follow that order. A step pairs two forms of the same action: its text tells the
 * reader what to press, and its second argument spells those presses as key names. The last
 * argument of example then gives the lines to expect. RAD_MODE_KEYS is joined into a longer
 * sequence by a template literal, so it has to hold key names parted by spaces. Examples that read
 * a variable store it first, so they don't lean on the one before.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step } from "../../../writing/builders.ts";
import { RAD_MODE_KEYS } from "../keys.ts";

/**
 * The count of var presses picks the variable: one gives x and two give y, so 8 sto var var enter
 * fills y, and var var div 2 gives 8 ÷ 2 = 4. In x+1→x the old 5 is read before 6 is stored. The
 * clearing question is answered with 1 but the reset with 2, where Yes is the second item; both
 * question screens stop before that digit, so nothing is erased. The reset example chooses RAD
 * first, so that sin(30) = 1/2 proves degrees are back; in radians the sine of 30 is about −0.99.
 */
export const memory: ManualChapter = {
  id: "memory",
  title: "Variables",
  summary: "Keep numbers in x, y and six other variables, use them again and clear them.",
  sections: [
    {
      id: "store-value",
      title: "Store a number",
      blocks: [
        {
          p: "There are eight variables: x, y, z, t, a, b, c and d. {{var}} types x, and each further press changes it to the next one.",
        },
        example(
          "Store 5 in x and use it",
          [
            step(
              "Type 5, press sto→, the key x yzt abcd and enter. Then work out 2x + 1: no times sign is needed.",
              "5 sto var enter 2 var add 1 enter",
            ),
          ],
          ["2x+1", "11"],
        ),
        example(
          "Store 8 in y",
          [
            step(
              "Type 8, press sto→ and press the key x twice, so that y appears. Press enter, then work out y ÷ 2.",
              "8 sto var var enter var var div 2 enter",
            ),
          ],
          ["y÷2", "4"],
        ),
        example(
          "Count up by one",
          [
            step(
              "Store 5 in x. Then type x + 1, press sto→, x and enter: x is now 6.",
              "5 sto var enter var add 1 sto var enter",
            ),
          ],
          ["x+1→x", "6"],
        ),
        { see: ["store-variables"] },
      ],
    },
    {
      id: "recall-variable",
      title: "See what is stored",
      blocks: [
        screen("3 sto var enter 2nd var", "RECALL VAR after 3 has been stored in x. ▼ shows the others."),
        {
          p: "{{2nd var}} opens RECALL VAR. Press the number of a variable to type it, or {{clear}} to go back.",
        },
        example(
          "Look at x and y",
          [
            step(
              "Store 4 in x and 9 in y. Then press 2nd and recall, above the key x.",
              "4 sto var enter 9 sto var var enter 2nd var",
            ),
          ],
          ["1:x=4", "2:y=9"],
        ),
        example(
          "Type a variable from the list",
          [
            step(
              "Store 3 in x. Press 2nd and recall, then 1, then x² and enter.",
              "3 sto var enter 2nd var 1 sq enter",
            ),
          ],
          ["x²", "9"],
        ),
      ],
    },
    {
      id: "clear-variables",
      title: "Clear the variables or reset",
      blocks: [
        screen("2nd sto", "The question before all variables are cleared."),
        screen("2nd 0", "The question before a reset. Here Yes is item 2."),
        {
          p: "{{2nd sto}} sets all variables to 0. {{2nd 0}} also erases lists and earlier lines and brings the first settings back; it can't be undone.",
        },
        example(
          "Clear all variables",
          [
            step(
              "Store 5 in x, press 2nd, clear var and 1, then look at x with 2nd and recall.",
              "5 sto var enter 2nd sto 1 2nd var",
            ),
          ],
          ["1:x=0", "2:y=0"],
        ),
        example(
          "Reset the calculator",
          [
            step(
              "Choose RAD in MODE, press 2nd, reset and 2, then work out sin(30): degrees are back.",
              `${RAD_MODE_KEYS} 2nd 0 2 sin 3 0 rparen enter`,
            ),
          ],
          ["sin(30)", "1/2"],
        ),
      ],
    },
  ],
};
