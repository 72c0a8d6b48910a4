/*
 * Builds the chapter on error messages: how the error screen is used, a table of messages with
 * their meaning and remedy, and examples that bring some of the errors about on purpose. In the
 * second section an example's keys stop at the error screen, so its one expected line is ERR: and
 * the name from the table. The first section's example goes further, choosing Goto and repairing
 * the line, and so ends with a normal result. Names in the table, in the example titles and in the
 * expected lines are separate strings that must stay the same.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, pressed, shownStep, step, table } from "../../../writing/builders.ts";
import { openers } from "../../../writing/openers.ts";
import { typedKeysEnter, yEditorKeys } from "../keys.ts";

/**
 * In "2 right 2 enter" the first 2 answers the error menu with Goto and the second is a digit:
 * from the division sign, right reaches the 0, 2 replaces it, and 1/2 gives .5. Several errors
 * depend on what is set beforehand. √(−9) fails in REAL but would give 3i in a+bi, so the mode is
 * chosen first. s is undefined just as long as no test has stored it. For INVALID, the plots go
 * off so that trace follows Y1, and zoom 6 sets x from −10 to 10, which leaves 20 outside.
 */
export const errors: ManualChapter = {
  id: "errors",
  title: "Error messages",
  summary: "What each message means and how to get rid of it.",
  sections: [
    {
      id: "error-screen",
      title: "When an error appears",
      blocks: [
        {
          p: "The screen shows ERR: and the name of the error. 1:Quit goes to the home screen, and so do {{clear}} and {{2nd mode}}. 2:Goto opens what you typed with the cursor at the mistake. It is missing where there is no such place.",
        },
        example(
          "Correct a division by 0",
          [
            shownStep("Type 1÷0 and press enter.", typedKeysEnter("1/0")),
            step(
              "Press 2 for Goto: the cursor stands on the division sign. Move right, type 2 over the 0 and press enter.",
              "2 right 2 enter",
            ),
          ],
          ["1/2", ".5"],
        ),
      ],
    },
    {
      id: "error-table",
      title: "All messages",
      blocks: [
        table(
          ["Message", "What it means", "How to fix it"],
          [
            [
              "SYNTAX",
              "The line can't be read: two signs in a row, a bracket too many, a missing value.",
              "Choose 2:Goto and correct the line. Use {{neg}} for a negative number and {{sub}} to subtract.",
            ],
            [
              "DIVIDE BY 0",
              "You divide by 0, or by something that comes out as 0.",
              "Check what you divide by.",
            ],
            [
              "DOMAIN",
              "A function or a command gets a number that it can't take, as in sin⁻¹(2) or log(0).",
              "Use a number that it allows.",
            ],
            [
              "NONREAL ANS",
              "The answer is a complex number, but the calculator is set to REAL.",
              "Check the sign, or choose a+bi on the {{mode}} screen.",
            ],
            ["OVERFLOW", "The answer is \\(10^{100}\\) or more.", "Use smaller numbers."],
            [
              "DATA TYPE",
              "A list, a matrix, a text or a complex number stands where another kind of value belongs.",
              "Look up which values the command takes.",
            ],
            [
              "DIM MISMATCH",
              "Two lists differ in length, or the sizes of two matrices don't fit.",
              "Use lists of the same length, or matrices whose sizes fit.",
            ],
            [
              "INVALID DIM",
              "A list or matrix can't have this size, its rows differ in length, or it has no such element.",
              "Use the same number of values in each row. Lists hold up to 999 values, matrices up to 99 rows and columns.",
            ],
            [
              "SINGULAR MAT",
              "The matrix has no inverse: its determinant is 0.",
              "For a system of equations use rref( instead.",
            ],
            [
              "UNDEFINED",
              "A list, matrix, function, statistic or program has no content yet.",
              "Store something in it or run the statistics first.",
            ],
            [
              "NO SIGN CHNG",
              "A search between two bounds found no place where the curve crosses 0.",
              "Look at the graph and choose bounds on both sides of the crossing.",
            ],
            [
              "BAD GUESS",
              "The function has no value at the guess or near it.",
              "Start from a number at which it has one.",
            ],
            [
              "ITERATIONS",
              "The calculation took too long and was stopped.",
              "Use fewer steps or a smaller range.",
            ],
            [
              "TOL NOT MET",
              "An integral couldn't be found exactly enough.",
              "Split the range into shorter parts.",
            ],
            [
              "WINDOW RANGE",
              "Xmin isn't below Xmax, or Ymin isn't below Ymax.",
              "Correct the numbers under {{window}}, or press {{zoom}} and 6.",
            ],
            [
              "INVALID",
              "The value or the command doesn't fit here, such as an x outside the window while tracing.",
              "Use a value inside the window. Check that no function names itself.",
            ],
            [
              "ARGUMENT",
              "A command has too many or too few values.",
              "Count the values between its brackets.",
            ],
            [
              "STAT",
              "There isn't enough data: too few values, an empty list, or the same x everywhere.",
              "Check the lists with {{stat}} and 1.",
            ],
            [
              "BREAK",
              "You stopped a program with {{on}}.",
              "Choose 1:Quit, or 2:Goto to see where it stopped.",
            ],
            [
              "LABEL",
              "Goto or Menu( names a Lbl that the program doesn't have.",
              "Add the Lbl or correct its name.",
            ],
            ["INCREMENT", "The step of a For( loop is 0.", "Use another step."],
            [
              "MEMORY",
              "Too many programs call each other, or a text has become too long.",
              "Let a program return before it is called again. Use a loop in place of a program that calls itself.",
            ],
          ],
        ),
        example(
          "SYNTAX: two signs in a row",
          [step("Type 2+×3 and press enter.", typedKeysEnter("2+*3"))],
          ["ERR:SYNTAX"],
        ),
        example(
          "NONREAL ANS: the root of a negative number",
          [
            step(
              "Choose REAL on the MODE screen. Type √(−9), with the negative key, and press enter.",
              pressed("mode down down down down down left left enter 2nd mode", typedKeysEnter("√(~9)")),
            ),
          ],
          ["ERR:NONREAL ANS"],
        ),
        example(
          "OVERFLOW: a number that is too large",
          [step("Type 9^999 and press enter.", typedKeysEnter("9^999"))],
          ["ERR:OVERFLOW"],
        ),
        example(
          "DOMAIN: no angle has the sine 2",
          [step("Press 2nd sin, type 2), and press enter.", typedKeysEnter("sin⁻¹(2)"))],
          ["ERR:DOMAIN"],
        ),
        example(
          "DIM MISMATCH: lists of different length",
          [
            step(
              "Type {1,2}+{1,2,3} and press enter. The braces are 2nd ( and 2nd ).",
              typedKeysEnter("{1,2}+{1,2,3}"),
            ),
          ],
          ["ERR:DIM MISMATCH"],
        ),
        example(
          "INVALID DIM: rows of different length",
          [
            step(
              "Type [[1,2][3]] and press enter. The square brackets are 2nd × and 2nd −.",
              typedKeysEnter("[[1,2][3]]"),
            ),
          ],
          ["ERR:INVALID DIM"],
        ),
        example(
          "UNDEFINED: a result before its test",
          [
            step(
              "Press vars and 5 for Statistics, go right to TEST and choose 7:s. Press enter: only a LinRegTTest gives s a value.",
              "vars 5 right right right 7 enter",
            ),
          ],
          ["ERR:UNDEFINED"],
        ),
        example(
          "INVALID: an x outside the window",
          [
            step(
              "Switch the plots off with 2nd, y= and 4. Type X² in Y1, press zoom, 6 and trace, then type 20, which lies outside the window, and press enter.",
              pressed(openers.ti84.noStatisticsPlots, yEditorKeys("X²"), "zoom 6 trace 2 0 enter"),
            ),
          ],
          ["ERR:INVALID"],
        ),
      ],
    },
  ],
};
