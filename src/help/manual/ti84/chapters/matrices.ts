/*
 * Builds the chapter on matrices from five section constants, which the exported object at the end
 * lists in reading order. Two key sequences are prepared first and shared: one stores the standard
 * example matrix, the other picks a command from the MATH tab. Examples join such pieces with
 * typed expressions and give the screen text that results, often with the same calculation as a
 * formula. The constants are read while the module loads, so each must stand above the code that
 * uses it. Examples that work on a stored matrix fill it themselves, because [A] takes different
 * contents in the course of the chapter.
 */
import type { ManualChapter, ManualSection } from "../../../records.ts";
import { example, pressed, screen, shownStep, step, table } from "../../../writing/builders.ts";
import { matrixMathKeys, typedEntries, typedKeysEnter } from "../keys.ts";

/**
 * Five examples press these keys, in the sections on storing and on arithmetic. Their screen texts
 * and formulas are written out for 1, 2, 3, 4, so other numbers here would make the product,
 * inverse, transpose and determinant wrong, as well as the instructions and the picture of [A].
 * The sequence already ends with enter, so whatever is joined behind it starts on a new line.
 */
const storeA = typedKeysEnter("[[1,2][3,4]]→[A]");
/**
 * The argument is the item label in the MATH tab, as in the first column of the table there: B is
 * rref(. The menu types the name with its opening bracket, so the keys that follow supply just the
 * matrix and the closing bracket, as in "[A])".
 */
const rrefKeys = matrixMathKeys("B");

/**
 * The matrix is typed with commas between the numbers and none between the rows, [[1,2][3,4]], but
 * the calculator answers with spaces and one row per line, which is why the result has two
 * entries, "[[1 2]" and "[3 4]]". Formulas use String.raw so that TeX commands and the double
 * backslash between rows survive; in an ordinary string each backslash would have to be doubled.
 * Key names inside double braces in the prose are the same names that the key sequences use, such
 * as 2nd inv for the MATRIX menu.
 */
const matrixBasics: ManualSection = {
  id: "matrix-basics",
  title: "Type and store a matrix",
  blocks: [
    {
      p: "The calculator keeps ten matrices, [A] to [J]. {{2nd mul}} and {{2nd sub}} type the square brackets: a pair around each row and a pair around the whole matrix. To store it, press {{sto}} and choose a name in the MATRIX menu, {{2nd inv}}.",
    },
    {
      math: String.raw`[A]=\begin{bmatrix}1&2\\3&4\end{bmatrix}`,
      caption: "The matrix of the next examples. You type it as [[1,2][3,4]].",
    },
    example(
      "Store a matrix in [A]",
      [step("Type [[1,2][3,4]] and press sto. Press 2nd and x⁻¹, choose 1:[A] and press enter.", storeA)],
      ["[[1 2]", "[3 4]]"],
    ),
    screen("2nd inv", "The NAMES tab. Once a matrix is stored, its size stands beside its name."),
    {
      p: "The MATRIX menu has three tabs. NAMES types a matrix into your calculation, MATH holds the commands, and EDIT opens a matrix to fill or change it.",
    },
  ],
};

/**
 * In "2nd inv left 2 2 enter 2 enter" the three 2s differ: the first picks item 2:[B] in the EDIT
 * tab, the next two are the rows and the columns, each confirmed with enter. The four numbers then
 * fill the table row by row, giving 5, 2 above 1, 3 and the determinant 15 − 2 = 13. Filling by
 * columns would give 13 as well, so the result alone does not confirm the order. The clear must
 * come before det(, because the expression belongs on the home screen and not in a cell of the
 * editor.
 */
const matrixEditor: ManualSection = {
  id: "matrix-editor",
  title: "The matrix editor",
  blocks: [
    {
      p: "The EDIT tab opens a matrix as a table. Enter the number of rows and of columns, then the numbers row by row, each with {{enter}}. {{clear}} leaves the editor and keeps the matrix.",
    },
    example(
      "Fill [B] and find its determinant",
      [
        shownStep(
          "Press 2nd and x⁻¹, move left to EDIT and choose 2:[B]. Enter 2 rows and 2 columns.",
          "2nd inv left 2 2 enter 2 enter",
        ),
        step("Enter 5, 2, 1 and 3.", typedEntries("5", "2", "1", "3")),
        step(
          "Press clear to leave. Choose 1:det( in the MATH tab and 2:[B] in the NAMES tab, close the bracket and press enter.",
          pressed("clear", typedKeysEnter("det([B])")),
        ),
      ],
      ["det([B])", "13"],
      { formula: String.raw`5\cdot 3-2\cdot 1=13` },
    ),
  ],
};

/**
 * All four examples start by storing [A] again, so each can be followed alone. The first row of
 * the product is 1·1+2·3 = 7 and 1·2+2·4 = 10, the second 3·1+4·3 = 15 and 3·2+4·4 = 22. The
 * determinant is −2, so the inverse exists: 4, −2, −3, 1 divided by −2 gives −2, 1, 1.5, −0.5.
 * Screen texts follow the calculator's own style, with a raised minus, no zero before the point
 * and a space that lines up the columns, as in "[[ 7 10]", while the formulas use ordinary
 * notation.
 */
const matrixArithmetic: ManualSection = {
  id: "matrix-arithmetic",
  title: "Calculate with matrices",
  blocks: [
    {
      p: "You add and subtract matrices of the same size, and multiply any matrix by a number. A product of two needs as many columns in the first as rows in the second. {{inv}} gives the inverse, or ERR:SINGULAR MAT when there is none. The transpose ᵀ is item 2 of the MATH tab.",
    },
    example(
      "[A] times itself",
      [
        step("Store [[1,2][3,4]] in [A].", storeA),
        step("Type [A] × [A], each [A] from the MATRIX menu, and press enter.", typedKeysEnter("[A]*[A]")),
      ],
      ["[A]*[A]", "[[ 7 10]", "[15 22]]"],
      {
        formula: String.raw`\begin{bmatrix}1&2\\3&4\end{bmatrix}^2=\begin{bmatrix}7&10\\15&22\end{bmatrix}`,
      },
    ),
    example(
      "The inverse",
      [
        step(
          "Store [[1,2][3,4]] in [A]. Type [A], press x⁻¹ and press enter.",
          pressed(storeA, typedKeysEnter("[A]⁻¹")),
        ),
      ],
      ["[[ ⁻2 1]", "[1.5 ⁻.5]]"],
      {
        formula: String.raw`\begin{bmatrix}1&2\\3&4\end{bmatrix}^{-1}=\begin{bmatrix}-2&1\\1.5&-0.5\end{bmatrix}`,
      },
    ),
    example(
      "The transpose",
      [
        step(
          "Store [[1,2][3,4]] in [A]. Type [A], choose 2:ᵀ in the MATH tab and press enter: rows become columns.",
          pressed(storeA, typedKeysEnter("[A]ᵀ")),
        ),
      ],
      ["[[1 3]", "[2 4]]"],
    ),
    example(
      "The determinant",
      [
        step(
          "Store [[1,2][3,4]] in [A]. Choose 1:det( in the MATH tab, type [A]) and press enter.",
          pressed(storeA, typedKeysEnter("det([A])")),
        ),
      ],
      ["det([A])", "⁻2"],
      { formula: String.raw`1\cdot 4-2\cdot 3=-2` },
    ),
  ],
};

/**
 * The first column is the key label of each item: 1 to 9, then 0, then A to F. The examples pass
 * the same labels to matrixMathKeys, "5" for identity( and "3" for dim(, so table and key
 * sequences must change together. What is typed afterwards leaves out the command and its opening
 * bracket, hence "2)" for identity(2). The dim( example stores a matrix of 2 rows and 3 columns
 * over the earlier [A], because a square one could not show that rows come first in {2 3}.
 */
const matrixMathMenu: ManualSection = {
  id: "matrix-math-menu",
  title: "The MATH tab",
  blocks: [
    screen("2nd inv right", "The MATH tab of the MATRIX menu. Press {{down}} for the other items."),
    table(
      ["Item", "Command", "What it does"],
      [
        ["1", "det(", "Gives the determinant."],
        ["2", "ᵀ", "Turns rows into columns; type it after the matrix."],
        ["3", "dim(", "Gives the numbers of rows and columns."],
        ["4", "Fill(", "Fill(9,[A]) puts 9 everywhere in [A]."],
        ["5", "identity(", "identity(3) gives the 3×3 identity matrix."],
        ["6", "randM(", "randM(2,3) gives 2 rows and 3 columns of random whole numbers."],
        ["7", "augment(", "Puts the second matrix to the right of the first."],
        ["8", "Matr►list(", "Matr►list([A],L1,L2) copies the columns of [A] into lists."],
        ["9", "List►matr(", "List►matr(L1,L2,[A]) makes lists the columns of [A]."],
        ["0", "cumSum(", "Adds up each column from the top."],
        ["A", "ref(", "Gives the row echelon form."],
        ["B", "rref(", "Gives the reduced row echelon form, which solves linear systems."],
        ["C", "rowSwap(", "rowSwap([A],1,2) swaps rows 1 and 2."],
        ["D", "row+(", "row+([A],1,2) adds row 1 to row 2."],
        ["E", "*row(", "*row(10,[A],2) multiplies row 2 by 10."],
        ["F", "*row+(", "*row+(10,[A],1,2) adds 10 times row 1 to row 2."],
      ],
    ),
    example(
      "An identity matrix",
      [
        step(
          "Press 2nd and x⁻¹, move right to MATH and choose 5:identity(. Type 2) and press enter.",
          pressed(matrixMathKeys("5"), typedKeysEnter("2)")),
        ),
      ],
      ["identity(2)", "[[1 0]", "[0 1]]"],
    ),
    example(
      "The size of a matrix",
      [
        step(
          "Store [[1,2,3][4,5,6]] in [A]. Choose 3:dim( in the MATH tab, type [A]) and press enter.",
          pressed(typedKeysEnter("[[1,2,3][4,5,6]]→[A]"), matrixMathKeys("3"), typedKeysEnter("[A])")),
        ),
      ],
      ["dim([A])", "{2 3}"],
    ),
  ],
};

/**
 * A tilde in a typed expression stands for the negative key, so ~1 enters −1 and not a
 * subtraction. For the system, row 2 minus twice row 1 is 0, −3, −9, which divided by −3 is 0, 1,
 * 3; taking that from row 1 leaves 1, 0, 2, so x = 2 and y = 3. The matrix typed directly reduces
 * the same way: 0, −3, −6 becomes 0, 1, 2, and row 1 minus twice that is 1, 0, −1. The last
 * example fails on purpose, since 1·4 − 2·2 = 0 means that no inverse exists.
 */
const solveLinearSystem: ManualSection = {
  id: "solve-linear-system",
  title: "Solve a linear system",
  blocks: [
    {
      p: "Write the numbers of each equation as a row, with the right side as the last column. rref( reduces the matrix, and the solution stands in the last column.",
    },
    {
      math: String.raw`\begin{gathered}\begin{aligned}x+y&=5\\2x-y&=1\end{aligned}\;\Rightarrow\;\begin{bmatrix}1&1&5\\2&-1&1\end{bmatrix}\\[1ex]\Rightarrow\;\begin{bmatrix}1&0&2\\0&1&3\end{bmatrix}\end{gathered}`,
      caption: "The reduced form says x = 2 and y = 3.",
    },
    example(
      "Solve x + y = 5 and 2x − y = 1",
      [
        step(
          "Store [[1,1,5][2,−1,1]] in [A], with the negative key for −1. Choose B:rref( in the MATH tab with alpha and apps, type [A]) and press enter.",
          pressed(typedKeysEnter("[[1,1,5][2,~1,1]]→[A]"), rrefKeys, typedKeysEnter("[A])")),
        ),
      ],
      ["rref([A])", "[[1 0 2]", "[0 1 3]]"],
    ),
    example(
      "Reduce a matrix without storing it",
      [
        step(
          "Choose B:rref( in the MATH tab. Type [[1,2,3][4,5,6]]) and press enter.",
          pressed(rrefKeys, typedKeysEnter("[[1,2,3][4,5,6]])")),
        ),
      ],
      ["[[1 0 ⁻1]", "[0 1 2]]"],
    ),
    example(
      "A matrix without an inverse",
      [
        step(
          "Store [[1,2][2,4]] in [A] and ask for [A]⁻¹. The second row is twice the first, so there is no inverse.",
          pressed(typedKeysEnter("[[1,2][2,4]]→[A]"), typedKeysEnter("[A]⁻¹")),
        ),
      ],
      ["ERR:SINGULAR MAT"],
    ),
  ],
};

/**
 * A section belongs to the chapter only when it is listed here, and the order of this array, not
 * that of the constants above, sets the order of the sections. Storing comes first because the
 * later sections use [A] and the MATRIX menu without explaining them again, and the system solver
 * comes last because it needs rref( from the MATH tab. The object must stay below the section
 * constants: reading a const before its declaration has run throws an error when the module loads.
 */
export const matrices: ManualChapter = {
  id: "matrices",
  title: "Matrices",
  summary: "Store matrices, calculate with them and solve linear systems.",
  sections: [matrixBasics, matrixEditor, matrixArithmetic, matrixMathMenu, solveLinearSystem],
};
