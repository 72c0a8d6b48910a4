/*
 * Holds the manual chapter on matrices and vectors as a single constant of nested sections. It
 * starts with how a matrix is typed and goes on to determinants, inverses, row reduction, vector
 * products and dimensions. The worked examples pair a written instruction with a key script and
 * its expected output, and a few add a formula that shows the arithmetic. Vectors are treated as
 * matrices with one row, so the same bracket notation serves throughout. The values are small
 * enough to check by hand, which is the way to confirm an example after its numbers change.
 */
import type { ManualChapter } from "../../../records.ts";
import { oneStepExample, scriptScreen } from "../keys.ts";

/**
 * Rows stand side by side without a comma, as in [[1,2][3,4]], and outputs use this form even when
 * the input was [1,2;3,4]; that example expects both the typed line and the result. A cross
 * product also comes back in double brackets, [[-3,6,-3]]. In scripts ~ is the key (−), so ^~1 is
 * the power −1. For [[1,2][3,4]] the determinant is 1·4−2·3=−2, and dividing [[4,-2][-3,1]] by it
 * gives [[-2,1][3/2,-1/2]]. Formulas double their backslashes because these are ordinary strings:
 * "\\\\" yields the two that end a matrix row, while a single one before b would become a
 * backspace.
 */
export const matrices: ManualChapter = {
  id: "matrices",
  title: "Matrices and vectors",
  summary: "Type matrices, calculate with them, find determinants and inverses, and solve systems by rows.",
  sections: [
    {
      id: "build-matrix",
      title: "Type a matrix",
      blocks: [
        {
          p: "Write each row in square brackets, and another pair around them all. {{ctrl lparen}} and {{ctrl rparen}} type them. You can also use one pair and a semicolon between the rows: {{ctrl comma}}.",
        },
        {
          math: "[[1,2][3,4]]=\\begin{pmatrix}1&2\\\\3&4\\end{pmatrix}",
          caption: "What you type, and the matrix that it means.",
        },
        scriptScreen("{menu 7}", "The first items of the menu Matrix & Vector."),
        oneStepExample(
          "Add two matrices",
          "Type [[1,2][3,4]]+[[5,6][7,8]] and press enter.",
          "[[1,2][3,4]]+[[5,6][7,8]]⏎",
          ["[[6,8][10,12]]"],
        ),
        oneStepExample(
          "Rows with a semicolon",
          "Type [1,2;3,4] and press enter. The semicolon is ctrl and the comma.",
          "[1,2{ctrl comma}3,4]⏎",
          ["[1,2;3,4]", "[[1,2][3,4]]"],
        ),
        oneStepExample("Three times a matrix", "Type 3×[[1,2][3,4]] and press enter.", "3*[[1,2][3,4]]⏎", [
          "[[3,6][9,12]]",
        ]),
        oneStepExample(
          "Multiply two matrices",
          "Type [[1,2][3,4]]×[[2,0][1,2]] and press enter.",
          "[[1,2][3,4]]*[[2,0][1,2]]⏎",
          ["[[4,4][10,8]]"],
          {
            formula:
              "\\begin{pmatrix}1&2\\\\3&4\\end{pmatrix}\\begin{pmatrix}2&0\\\\1&2\\end{pmatrix}=\\begin{pmatrix}4&4\\\\10&8\\end{pmatrix}",
          },
        ),
        oneStepExample(
          "A stored matrix times a column",
          "Type m:=[[1,2][3,4]] and press enter. Type m×[[5][6]] and press enter.",
          "m:[[1,2][3,4]]⏎m*[[5][6]]⏎",
          ["[[17][39]]"],
        ),
      ],
    },
    {
      id: "determinant-inverse",
      title: "Determinant, inverse and transpose",
      blocks: [
        {
          math: "\\det\\begin{pmatrix}a&b\\\\c&d\\end{pmatrix}=ad-bc",
          caption: "The determinant of two rows and two columns.",
        },
        oneStepExample("A determinant", "Type det([[1,2][3,4]]) and press enter.", "det([[1,2][3,4]])⏎", [
          "-2",
        ]),
        oneStepExample(
          "A determinant with letters",
          "Type det([[a,b][c,d]]) and press enter.",
          "det([[a,b][c,d]])⏎",
          ["a·d-b·c"],
        ),
        oneStepExample(
          "An inverse",
          "Type [[1,2][3,4]], press ^ and type −1 with the key (−). Press enter.",
          "[[1,2][3,4]]^~1⏎",
          ["[[-2,1][3/2,-1/2]]"],
          { formula: "A\\cdot A^{-1}=\\begin{pmatrix}1&0\\\\0&1\\end{pmatrix}" },
        ),
        oneStepExample(
          "The inverse of a stored matrix",
          "Type m:=[[2,1][5,3]] and press enter. Type m, press ^, type −1 with (−) and press enter.",
          "m:[[2,1][5,3]]⏎m^~1⏎",
          ["[[3,-1][-5,2]]"],
        ),
        oneStepExample(
          "Turn rows into columns",
          "Type [[1,2][3,4]]. Press menu, 7 and 6 for ᵀ and press enter.",
          "[[1,2][3,4]]ᵀ⏎",
          ["[[1,3][2,4]]"],
        ),
        oneStepExample("The identity matrix", "Type identity(3) and press enter.", "identity(3)⏎", [
          "[[1,0,0][0,1,0][0,0,1]]",
        ]),
        {
          note: "A matrix with the determinant 0 has no inverse. The calculator then shows Error: Singular matrix.",
        },
      ],
    },
    {
      id: "row-reduce",
      title: "Solve a system by rows",
      blocks: [
        {
          p: "Write each equation as a row: the numbers before the letters, then the right side. rref( reduces the rows, and the solutions stand in the last column. ref( stops half-way, with zeros only below the diagonal.",
        },
        oneStepExample(
          "2x + y = 5 and x − y = 1",
          "Type rref([[2,1,5][1,−1,1]]) with the key (−) and press enter. The last column says x = 2 and y = 1.",
          "rref([[2,1,5][1,~1,1]])⏎",
          ["[[1,0,2][0,1,1]]"],
        ),
        oneStepExample(
          "Rows that say the same",
          "Type rref([[1,2][2,4]]) and press enter. The second row is twice the first, so only zeros are left of it.",
          "rref([[1,2][2,4]])⏎",
          ["[[1,2][0,0]]"],
        ),
        oneStepExample("Half-way with ref", "Type ref([[2,4][1,3]]) and press enter.", "ref([[2,4][1,3]])⏎", [
          "[[1,2][0,1]]",
        ]),
        oneStepExample(
          "Put a column beside a matrix",
          "Type augment([[1,2][3,4]],[[5][6]]) and press enter.",
          "augment([[1,2][3,4]],[[5][6]])⏎",
          ["[[1,2,5][3,4,6]]"],
        ),
      ],
    },
    {
      id: "vectors",
      title: "Vectors",
      blocks: [
        {
          math: "\\begin{gathered}\\vec a\\cdot\\vec b=a_1b_1+a_2b_2+a_3b_3 \\\\[1ex] |\\vec a|=\\sqrt{a_1^2+a_2^2+a_3^2}\\end{gathered}",
          caption: "The dot product and the length. A vector is a matrix with one row.",
        },
        oneStepExample(
          "The dot product",
          "Type dotp([1,2,3],[4,5,6]) and press enter.",
          "dotp([1,2,3],[4,5,6])⏎",
          ["32"],
          { formula: "1\\cdot 4+2\\cdot 5+3\\cdot 6=32" },
        ),
        oneStepExample(
          "The cross product",
          "Type crossp([1,2,3],[4,5,6]) and press enter.",
          "crossp([1,2,3],[4,5,6])⏎",
          ["[[-3,6,-3]]"],
        ),
        oneStepExample("The length of a vector", "Type norm([3,4]) and press enter.", "norm([3,4])⏎", ["5"], {
          formula: "\\sqrt{3^2+4^2}=5",
        }),
      ],
    },
    {
      id: "dimensions",
      title: "How many rows and columns",
      blocks: [
        oneStepExample(
          "Rows and columns",
          "Type dim([[1,2,3][4,5,6]]) and press enter: 2 rows and 3 columns.",
          "dim([[1,2,3][4,5,6]])⏎",
          ["{2,3}"],
        ),
        oneStepExample(
          "Only the rows",
          "Type rowdim([[7,8,9][4,5,6]]) and press enter.",
          "rowdim([[7,8,9][4,5,6]])⏎",
          ["2"],
        ),
        oneStepExample(
          "Only the columns",
          "Type coldim([[7,8,9][4,5,6]]) and press enter.",
          "coldim([[7,8,9][4,5,6]])⏎",
          ["3"],
        ),
      ],
    },
  ],
};
