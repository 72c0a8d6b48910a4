/*
 * Lists the messages of the calculator with their meaning and a remedy, then provokes some of them
 * in worked examples. The table is the part to look things up in, and the examples show key
 * presses that lead to a message. The result of an example is the message itself, so its spelling
 * must agree with the first column of the table, or a reader couldn't find the row. The endless
 * program is prepared above the chapter, because its example needs both its sentence and its key
 * script.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { MATRIX_MENU, PGMFCN_MENU, program, workedExample } from "../keys.ts";

/**
 * Records a loop of two lines: sigma in PGM.FCN is LBL, so the first part sets label 01, and S xeq
 * 0 1 is GTO 01, which jumps straight back to it. No line between them can end the run, so the
 * program stops only when the calculator breaks it off. The call returns the sentence and the
 * script together, as say and script, and the last example uses them as its first step before XEQ
 * 01 starts the loop.
 */
const endless = program("LBL 01 and GTO 01", `${PGMFCN_MENU} sigma 0 1 S xeq 0 1`);

/**
 * A table row has three cells in the order of the headings, and a cell may hold a key mark such as
 * {{sigma}}. The singular matrix is filled with 1, 2, 2, 4, so its determinant is 1×4−2×2 = 0. The
 * exit after the 4 leaves the editor, and only then does inv choose INV in the MATRIX menu. For
 * the sizes that don't fit, the menu stays open after the first NEW, so 3 enter 3 sigma makes the
 * second matrix at once, and adding 2×2 to 3×3 fails. Register 99 fails because a new calculator
 * ends at register 24.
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
          p: "A message stands in the display until the next key, which also does its own work. {{exit}} takes only the message away, and your numbers are still there.",
        },
        table(
          ["Message", "Meaning", "What to do"],
          [
            [
              "Invalid Data",
              "The operation has no result for this number, such as √−4 or the logarithm of 0.",
              "Check X. For complex results choose CPX in MODES.",
            ],
            [
              "Invalid Type",
              "X or Y is of the wrong kind, such as a number where a matrix is needed.",
              "Look at X and Y.",
            ],
            ["Alpha Data Is Invalid", "X or Y is a text.", "Bring a number to X."],
            ["Divide by 0", "The divisor is 0.", "Check X."],
            [
              "Out of Range",
              "The result is too large, or there is no such program line.",
              "Use smaller numbers, or another line.",
            ],
            ["Nonexistent", "There is no such register or variable.", "Check the number or the name."],
            [
              "Label Not Found",
              "There is no program or label with this name.",
              "Check the name, or record the program.",
            ],
            [
              "Dimension Error",
              "The sizes of the matrices don't go together.",
              "Check their rows and columns.",
            ],
            [
              "Singular Matrix",
              "The determinant is 0: there is no inverse and no single solution.",
              "Check the elements, or look for equations that say the same.",
            ],
            [
              "Stat Math Error",
              "There are too few points, or all x are equal.",
              "Enter more data with {{sigma}}.",
            ],
            [
              "Invalid Forecast Model",
              "The curve doesn't suit the data: a logarithm needs numbers above 0.",
              "Choose another curve in MDL.",
            ],
            [
              "Stack Depth Error",
              "More than 32 programs call one another.",
              "Look for a program that calls itself.",
            ],
            ["Insufficient Memory", "The matrix or the program is too large.", "Make it smaller."],
            [
              "Restricted Operation",
              "This flag only tells how the calculator is set.",
              "Change the setting in its menu.",
            ],
            ["Interrupted", "The program ran too long and was stopped.", "Look for a loop without an end."],
            ["Sign Reversal", "The SOLVER found a jump and no solution.", "Try other guesses."],
            [
              "Extremum",
              "The SOLVER found the value nearest to 0, but not 0.",
              "Try other guesses, or check the equation.",
            ],
            ["Bad Guess(es)", "The equation has no value at your guesses.", "Try other guesses."],
            [
              "Constant?",
              "The equation always gives the same value.",
              "Check that the program uses the variable.",
            ],
            ["Yes / No", "The answer to a test or to a question about a flag.", "Go on."],
          ],
        ),
        workedExample(
          "A program that doesn't exist",
          [["Press XEQ and ⇧ ALPHA, type ZZ and press ENTER.", "xeq @ZZ"]],
          ["Label Not Found"],
        ),
        workedExample("8 ÷ 0", [["Type 8, ENTER and 0. Press ÷.", "8 enter 0 div"]], ["Divide by 0"]),
        workedExample(
          "Register 99",
          [["A new calculator has the registers 00 to 24. Press RCL 99.", "rcl 9 9"]],
          ["Nonexistent"],
        ),
        workedExample(
          "The determinant of a number",
          [["Type 5, press ⇧ MATRIX and choose DET.", `5 ${MATRIX_MENU} sqrt`]],
          ["Invalid Type"],
        ),
        workedExample(
          "A matrix without an inverse",
          [
            [
              "Type 2, ENTER and 2, press ⇧ MATRIX and choose NEW, then EDT. Type 1, ENTER, 2, ENTER, 2, ENTER, 4 and press EXIT.",
              `2 enter 2 ${MATRIX_MENU} sigma xeq 1 enter 2 enter 2 enter 4 exit`,
            ],
            ["Choose INV. The second row is twice the first.", "inv"],
          ],
          ["Singular Matrix"],
        ),
        workedExample(
          "Matrices that don't go together",
          [
            [
              "Make two matrices: 2, ENTER, 2, ⇧ MATRIX, NEW, then 3, ENTER, 3, NEW.",
              `2 enter 2 ${MATRIX_MENU} sigma 3 enter 3 sigma`,
            ],
            ["Press +.", "add"],
          ],
          ["Dimension Error"],
        ),
        workedExample(
          "A loop without an end",
          [
            [endless.say, endless.script],
            ["Press XEQ 01. The calculator stops the program after a few seconds.", "xeq 0 1"],
          ],
          ["Interrupted"],
        ),
      ],
    },
  ],
};
