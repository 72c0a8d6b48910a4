/*
 * Builds the chapter on arrays as one plain object: typing them, the commands of the menu MATRX,
 * arithmetic, systems of equations and products of vectors. The examples share a few ready scripts
 * for common arrays, each of which ends with enter and so leaves its array on the stack. An
 * example then adds the menu and a function key, or an arithmetic key. Operands go on the stack in
 * the order in which the scripts are joined, which matters for division and for CROSS.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { MATRIX_1234, MATRX_MENU, menuPages, pairMatrix, VECTOR_123, workedExample } from "../keys.ts";

/**
 * L 9 types the brackets, spc parts the numbers and enter puts the vector on the stack. It is used
 * after VECTOR_123, so [ 1 2 3 ] is in level 2 and this one in level 1. DOT gives 4 + 10 + 18 =
 * 32. CROSS gives 2·6 - 3·5 = -3, 3·4 - 1·6 = 6 and 1·5 - 2·4 = -3; with the two vectors the other
 * way round, all three signs would change.
 */
const VECTOR_456 = "L 9 4 spc 5 spc 6 enter";

/**
 * The typed matrix uses the same keys as MATRIX_1234, split into two steps: R right leaves the
 * first row, so that the next L 9 opens a second one beside it. For a system the right sides come
 * first and the matrix last. With [ 5 6 ], the inverse [[ -2 1 ] [ 1.5 -.5 ]] gives -10 + 6 = -4
 * and 7.5 - 3 = 4.5. The formulas need String.raw, since \b in \begin would become a control
 * character and the \\ between matrix rows would lose a backslash. The ids under "see" are not
 * sections of this chapter.
 */
export const vectorsMatrices: ManualChapter = {
  id: "vectors-matrices",
  title: "Vectors and matrices",
  summary: "Type them, find determinants and inverses, and solve systems of equations.",
  sections: [
    {
      id: "type-arrays",
      title: "Type a vector or a matrix",
      blocks: [
        {
          p: "A vector is one row in brackets. A matrix has a bracket around all its rows.",
        },
        workedExample(
          "The vector [ 1 2 3 ]",
          [["Press [ ]. Type 1, 2 and 3 with SPC between them and press ENTER.", VECTOR_123]],
          ["[ 1 2 3 ]"],
        ),
        workedExample(
          "A matrix with two rows",
          [
            ["Press [ ] twice. Type 1, SPC and 2 for the first row.", "L 9 L 9 1 spc 2", true],
            [
              "Leave the row with right shift and the right arrow and begin the next with [ ]. Type 3, SPC and 4 and press ENTER.",
              "R right L 9 3 spc 4 enter",
            ],
          ],
          ["[[ 1 2 ] [ 3 4 ]]"],
        ),
      ],
    },
    {
      id: "matrx-menu",
      title: "The menu MATRX",
      blocks: [
        ...menuPages(MATRX_MENU, [
          "{{lshift var}} opens MATRX. This is page 1.",
          "MATRX, page 2.",
          "MATRX, page 3.",
        ]),
        table(
          ["Command", "What it gives"],
          [
            ["→ARRY", "A vector of as many numbers as level 1 says; { 2 3 } makes a matrix"],
            ["ARRY→", "The numbers on the stack, and the size"],
            ["DET", "The determinant"],
            ["INV", "The inverse"],
            ["TRN", "The transpose: rows become columns"],
            ["RREF", "The reduced row echelon form"],
            ["CON", "A matrix of the size in level 2, filled with level 1"],
            ["IDN", "The identity matrix of the size in level 1"],
            ["SIZE", "Rows and columns"],
            ["DOT, CROSS", "The dot product, the cross product"],
            ["ABS", "The length of a vector"],
            ["→V2, →V3", "A vector of two numbers, of three"],
            ["V→", "The numbers of a vector on the stack"],
            ["GET, PUT", "Reads, changes the number at a place"],
            ["NEG", "The other sign for every number"],
          ],
        ),
        workedExample(
          "GET: the number in row 2, column 1",
          [
            [
              "Enter [[ 1 2 ] [ 3 4 ]] and the place { 2 1 }. On page 3 of MATRX, press GET.",
              `${MATRIX_1234} L 8 2 spc 1 enter ${MATRX_MENU} nxt nxt f4`,
            ],
          ],
          ["1: 3"],
        ),
      ],
    },
    {
      id: "det-inv",
      title: "Determinant, inverse and more",
      blocks: [
        {
          p: "Enter the matrix and press the command. A matrix whose determinant is 0 has no inverse.",
        },
        { math: String.raw`\det\begin{pmatrix}1&2\\3&4\end{pmatrix}=1\cdot4-2\cdot3=-2` },
        workedExample(
          "DET: the determinant",
          [["Enter [[ 1 2 ] [ 3 4 ]]. In MATRX, press DET.", `${MATRIX_1234} ${MATRX_MENU} f3`]],
          ["1: -2"],
        ),
        workedExample(
          "INV: the inverse",
          [
            ["Enter [[ 1 2 ] [ 3 4 ]].", MATRIX_1234],
            ["In MATRX, press INV.", `${MATRX_MENU} f4`],
          ],
          ["[[ -2 1 ] [ 1.5 -.5 ]]"],
        ),
        workedExample(
          "TRN: the transpose",
          [["Enter [[ 1 2 ] [ 3 4 ]]. In MATRX, press TRN.", `${MATRIX_1234} ${MATRX_MENU} f5`]],
          ["[[ 1 3 ] [ 2 4 ]]"],
        ),
        workedExample(
          "SIZE: rows and columns",
          [
            [
              "Enter [[ 1 2 ] [ 3 4 ]]. On page 2 of MATRX, press SIZE.",
              `${MATRIX_1234} ${MATRX_MENU} nxt f3`,
            ],
          ],
          ["{ 2 2 }"],
        ),
        workedExample(
          "IDN: an identity matrix",
          [["Type 2 for the size. On page 2 of MATRX, press IDN.", `2 ${MATRX_MENU} nxt f2`]],
          ["[[ 1 0 ] [ 0 1 ]]"],
        ),
        { see: ["matrix-basics", "matrix-inverse-determinant"] },
      ],
    },
    {
      id: "matrix-arithmetic",
      title: "Calculate and solve",
      blocks: [
        {
          p: "{{add}}, {{sub}} and {{mul}} take matrices like numbers. A division solves a system of equations: enter the right sides as a vector, then the matrix.",
        },
        { math: String.raw`A\,x=b \;\Rightarrow\; x=A^{-1}b` },
        workedExample(
          "Add two matrices",
          [
            [
              "Enter [[ 1 2 ] [ 3 4 ]] and [[ 5 6 ] [ 7 8 ]]. Press +.",
              `${MATRIX_1234} ${pairMatrix([
                [5, 6],
                [7, 8],
              ])} add`,
            ],
          ],
          ["[[ 6 8 ] [ 10 12 ]]"],
        ),
        workedExample(
          "A matrix times a vector",
          [["Enter [[ 1 2 ] [ 3 4 ]] and [ 5 6 ]. Press ×.", `${MATRIX_1234} L 9 5 spc 6 enter mul`]],
          ["[ 17 39 ]"],
        ),
        workedExample(
          "Solve two equations",
          [
            [
              "Enter the right sides [ 5 6 ], then the matrix [[ 1 2 ] [ 3 4 ]]. Press ÷: x is −4 and y is 4.5.",
              `L 9 5 spc 6 enter ${MATRIX_1234} div`,
            ],
          ],
          ["[ -4 4.5 ]"],
          { formula: String.raw`x+2y=5,\quad 3x+4y=6` },
        ),
      ],
    },
    {
      id: "vector-products",
      title: "Products and length of vectors",
      blocks: [
        {
          p: "DOT gives a number, CROSS a vector at right angles to both. {{lshift mul}} gives the length of a vector.",
        },
        { math: String.raw`a\cdot b=a_1b_1+a_2b_2+a_3b_3` },
        workedExample(
          "DOT: the dot product",
          [
            [
              "Enter [ 1 2 3 ] and [ 4 5 6 ]. On page 2 of MATRX, press DOT.",
              `${VECTOR_123} ${VECTOR_456} ${MATRX_MENU} nxt f4`,
            ],
          ],
          ["1: 32"],
        ),
        workedExample(
          "CROSS: the cross product",
          [
            [
              "Enter [ 1 2 3 ] and [ 4 5 6 ]. On page 2 of MATRX, press CROSS.",
              `${VECTOR_123} ${VECTOR_456} ${MATRX_MENU} nxt f5`,
            ],
          ],
          ["[ -3 6 -3 ]"],
        ),
        workedExample(
          "The length of [ 3 4 ]",
          [["Enter [ 3 4 ] and press ABS.", "L 9 3 spc 4 enter L mul"]],
          ["1: 5"],
        ),
      ],
    },
  ],
};
