/*
 * Teaches entering a matrix, then calculating with it by determinant, inverse and square, and
 * finally typing one directly in the line. The examples that use Mat A start with the same filling
 * step, so each can be followed alone and all work on the same numbers as the formula shown above
 * them. Control passes from the matrix editor back to the calculation line before a name is typed,
 * so the order of the steps matters. Expected matrices are given as one string for each row, with
 * the outer brackets in the first and last string.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, shownStep, step } from "../../../writing/builders.ts";
import { matrixA } from "../keys.ts";

/**
 * Fills Mat A row by row with 1, 2 and 3, 4. The imported keys must set the size to 2×2 and leave
 * the editor open on the first cell, because the digits typed here go straight into cells. The
 * editor is still open afterwards, which is why the examples using this step go on with EXIT
 * twice: once to the list of matrices and once more to the line. Other numbers here would change
 * the formula and every result built on this step.
 */
const fillMatrixA = step(
  "Press F3 and F2, enter 2 and 2, and press EXE once more. Enter 1, 2, 3 and 4.",
  `${matrixA} 1 exe 2 exe 3 exe 4 exe`,
);

/**
 * The results follow from A with the rows 1, 2 and 3, 4. The determinant is 1·4−2·3=−2. The
 * inverse divides the rows 4, −2 and −3, 1 by −2, which gives −2, 1 and 3/2, −1/2. The square
 * starts with 1·1+2·3=7 and 1·2+2·4=10, then 15 and 22. In the typed matrix, SHIFT and + comes
 * twice at the start, for the matrix and its first row, and SHIFT and − twice at the end, for the
 * last row and the matrix. Leaving one out would unbalance the brackets.
 */
export const matrices: ManualChapter = {
  id: "matrices",
  title: "Matrices",
  summary: "Enter matrices, calculate with them, and find a determinant and an inverse.",
  sections: [
    {
      id: "matrix-editor",
      title: "Enter a matrix",
      blocks: [
        screen("f3", "The six matrices. None says that a matrix is still empty."),
        {
          p: "In Run-Matrix {{f3}} opens the matrices Mat A to Mat F. {{f2}} (DIM) sets the size of the selected one: m rows and n columns, each from 1 to 9. {{exe}} opens a matrix that is already there.",
        },
        example(
          "Mat A with the rows 1, 2 and 3, 4",
          [
            shownStep(
              "Press F3, then F2 for DIM. Enter 2 for m and 2 for n, and press EXE once more.",
              matrixA,
            ),
            step("Type 1, 2, 3 and 4, and press EXE after each.", "1 exe 2 exe 3 exe 4 exe"),
            step("Press EXIT to see the list of matrices.", "exit"),
          ],
          ["Mat A:2×2"],
        ),
      ],
    },
    {
      id: "matrix-calc",
      title: "Calculate with matrices",
      blocks: [
        {
          p: "{{exit}} leads from the matrices back to your line. There {{optn}} {{f2}} types the names of matrices, and also Det for the determinant.",
        },
        {
          math: "A=\\begin{pmatrix}1&2\\\\3&4\\end{pmatrix} \\quad \\det A=1\\cdot 4-2\\cdot 3=-2",
          caption: "The matrix of the next examples and its determinant.",
        },
        example(
          "The determinant",
          [
            fillMatrixA,
            step("Press EXIT twice. Press OPTN and F2, then F4 for Det.", "exit exit optn f2 f4"),
            step("Press F1 for Mat A, then EXE.", "f1 exe"),
          ],
          ["Det Mat A", "-2"],
        ),
        example(
          "The inverse",
          [
            fillMatrixA,
            step("Press EXIT twice. Press OPTN and F2, then F1 for Mat A.", "exit exit optn f2 f1"),
            step("Press SHIFT and the right bracket for ⁻¹, then EXE.", "shift rparen exe"),
          ],
          ["[[ -2 1]", "[3/2 -1/2]]"],
        ),
        example(
          "Multiply a matrix by itself",
          [
            fillMatrixA,
            step("Press EXIT twice. Press OPTN and F2, then F1 for Mat A.", "exit exit optn f2 f1"),
            step("Press x² and EXE.", "sq exe"),
          ],
          ["[[ 7 10]", "[15 22]]"],
        ),
        {
          p: "You can also type a matrix in the line. {{shift add}} and {{shift sub}} open and close it and each of its rows.",
        },
        example(
          "Double a matrix in the line",
          [
            step(
              "Press SHIFT and +, then the same again. Type 1, a comma and 2, and press SHIFT and − to end the row.",
              "shift add shift add 1 comma 2 shift sub",
            ),
            step(
              "Type the row [3,4] in the same way. Press SHIFT and − once more to end the matrix.",
              "shift add 3 comma 4 shift sub shift sub",
            ),
            step("Multiply by 2 and press EXE.", "mul 2 exe"),
          ],
          ["[[2 4]", "[6 8]]"],
        ),
        {
          note: "To add matrices, they need the same size. To multiply them, the first needs as many columns as the second has rows.",
        },
      ],
    },
  ],
};
