/*
 * Holds the manual chapter on matrices as one constant, with two shared steps that fill MatA and
 * MatB. Most examples start from these steps and then type only the keys of their own calculation,
 * so their results depend on the numbers entered there. Results are written as text with one
 * string per row: the first opens with two brackets, the last closes with two, and extra spaces
 * line up the columns.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step, table } from "../../../writing/builders.ts";
import { MATRIX_A_KEYS, MATRIX_B_KEYS } from "../keys.ts";

/**
 * Opens the app and fills MatA with the rows 1 2 and 3 4, so it must come first in an example that
 * uses it. The sentence and MATRIX_A_KEYS have to describe the same entry. Other numbers would
 * change many results below: the determinant is 1·4 − 2·3 = −2, and dividing 4, −2, −3 and 1 by it
 * gives the inverse with rows −2 1 and 3/2 −1/2.
 */
const enterMatA = step(
  "Open Matrix and define MatA with 2 rows and 2 columns. Enter 1, 2, 3 and 4.",
  MATRIX_A_KEYS,
);
/**
 * Follows enterMatA in both examples that use it, since "in the same way" refers to that step.
 * With rows 5 6 and 7 8, the sum starts with 1 + 5 = 6 and the product with 1·5 + 2·7 = 19.
 */
const enterMatB = step("Define MatB in the same way. Enter 5, 6, 7 and 8.", MATRIX_B_KEYS);

/**
 * After optn, 3 types MatA and 4 types MatB, so "optn 3 mul optn 4 eq" is MatA×MatB, while 8 and 9
 * open a bracket that needs rparen after the name. In "optn 1 1 2 3" the first 1 is the menu item,
 * the second picks MatA, and 2 and 3 are rows and columns, taken without eq. The edit example
 * needs eq four times: the first enters 5, the next three keep 2, 3 and 4, and the change counts
 * only after the last number.
 */
export const matrix: ManualChapter = {
  id: "matrix",
  title: "Matrices",
  summary: "Enter matrices of up to 4 × 4, calculate with them, and find determinants and inverses.",
  sections: [
    {
      id: "define-matrix",
      title: "Enter a matrix",
      blocks: [
        screen("menu 4 optn", "The first items of OPTN in the Matrix app."),
        table(
          ["OPTN", "What it does"],
          [
            ["1:Define Matrix", "Sets the size of a matrix and asks for its numbers."],
            ["2:Edit Matrix", "Changes numbers of a matrix."],
            ["3:MatA to 6:MatD", "Type the name of a matrix."],
            ["7:MatAns", "Types the last answer."],
            ["8:Determinant", "Types Det(."],
            ["9:Transposition", "Types Trn(, which turns rows into columns."],
            ["A:Identity", "Types Identity(. The key is {{neg}}."],
          ],
        ),
        {
          p: "Press {{menu}} and {{4}} for the Matrix app. {{optn}} and {{1}} ask for the matrix, its rows and its columns. Then enter the numbers row by row, each with {{eq}}.",
        },
        example(
          "A matrix with 2 rows and 3 columns",
          [
            step(
              "Press MENU and 4. Press OPTN and 1, then 1 for MatA, 2 for the rows and 3 for the columns.",
              "menu 4 optn 1 1 2 3",
            ),
            step(
              "Enter the numbers 1 to 6, each with =. Press OPTN and 3 for MatA, then =.",
              "1 eq 2 eq 3 eq 4 eq 5 eq 6 eq optn 3 eq",
            ),
          ],
          ["[[1 2 3]", "[4 5 6]]"],
        ),
      ],
    },
    {
      id: "edit-matrix",
      title: "Change a number",
      blocks: [
        {
          p: "{{optn}} and {{2}} show the numbers again. Go to the one that is wrong and type the right one. The matrix changes when you press {{eq}} on the last number.",
        },
        example(
          "Put 5 in the first place",
          [
            enterMatA,
            step(
              "Press OPTN and 2, choose MatA, type 5 and press = four times. Press OPTN and 3 for MatA, then =.",
              "optn 2 1 5 eq eq eq eq optn 3 eq",
            ),
          ],
          ["[[5 2]", "[3 4]]"],
        ),
      ],
    },
    {
      id: "matrix-arithmetic",
      title: "Add and multiply",
      blocks: [
        {
          p: "Type the names from {{optn}} and calculate as with numbers. To add, both matrices need the same size; to multiply, the first needs as many columns as the second has rows.",
        },
        example(
          "Add two matrices",
          [
            enterMatA,
            enterMatB,
            step("Press OPTN and 3, then +, then OPTN and 4. Press =.", "optn 3 add optn 4 eq"),
          ],
          ["[[ 6 8]", "[10 12]]"],
        ),
        example(
          "Multiply two matrices",
          [
            enterMatA,
            enterMatB,
            step("Press OPTN and 3, then ×, then OPTN and 4. Press =.", "optn 3 mul optn 4 eq"),
          ],
          ["MatA×MatB", "[[19 22]", "[43 50]]"],
        ),
        example(
          "Three times a matrix",
          [enterMatA, step("Type 3 ×. Press OPTN and 3 for MatA, then =.", "3 mul optn 3 eq")],
          ["[[3 6]", "[9 12]]"],
        ),
        example(
          "The square of a matrix",
          [enterMatA, step("Press OPTN and 3 for MatA, then x² and =.", "optn 3 sq eq")],
          ["[[ 7 10]", "[15 22]]"],
        ),
      ],
    },
    {
      id: "matrix-det-trn",
      title: "Determinant, inverse and transpose",
      blocks: [
        {
          math: "\\det\\begin{pmatrix}a&b\\\\c&d\\end{pmatrix}=ad-bc",
          caption: "A matrix has an inverse when its determinant isn't 0.",
        },
        { p: "{{xinv}} behind a name gives the inverse. The other functions are in {{optn}}." },
        example(
          "The inverse of MatA",
          [enterMatA, step("Press OPTN and 3 for MatA, then x⁻¹ and =.", "optn 3 xinv eq")],
          ["[[ -2 1]", "[3/2 -1/2]]"],
        ),
        example(
          "The determinant of MatA",
          [
            enterMatA,
            step(
              "Press OPTN and 8, then OPTN and 3. Close the bracket and press =.",
              "optn 8 optn 3 rparen eq",
            ),
          ],
          ["-2"],
        ),
        example(
          "Turn rows into columns",
          [
            enterMatA,
            step(
              "Press OPTN and 9, then OPTN and 3. Close the bracket and press =.",
              "optn 9 optn 3 rparen eq",
            ),
          ],
          ["[[1 3]", "[2 4]]"],
        ),
        example(
          "The 3 × 3 identity matrix",
          [
            step(
              "Open Matrix. Press OPTN and (−) for item A, type 3, close the bracket and press =.",
              "menu 4 optn neg 3 rparen eq",
            ),
          ],
          ["[[1 0 0]", "[0 1 0]", "[0 0 1]]"],
        ),
      ],
    },
  ],
};
