/*
 * Teaches matrices and vectors through key scripts that keep starting from a few shared ones: a
 * square matrix and a pair of vectors. The setup constants come in pairs, a script and the
 * sentence that tells the reader to press the same keys, and the examples pass both together as
 * one step. Each setup leaves its matrix on the stack and the MATRIX menu open, and the following
 * steps depend on that: they name only a top-row key, or turn the page first. Changing a setup
 * therefore changes the results of every example that begins with it.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { MATRIX_MENU, screenBlock, workedExample } from "../keys.ts";

/** The rows 1 2 and 3 4. The first page of MATRIX stays open. */
const SQUARE = `2 enter 2 ${MATRIX_MENU} sigma xeq 1 enter 2 enter 3 enter 4 exit`;
/**
 * Tells the reader the same presses as SQUARE, in the same order, so the two must be edited
 * together. The two numbers typed before NEW are rows and columns, and the elements then fill the
 * matrix row by row: 1 and 2 go to 1:1 and 1:2, 3 and 4 to 2:1 and 2:2. The last element ends with
 * EXIT and not with ENTER, because ENTER would move on to another element, while EXIT keeps the 4
 * and puts the matrix back into X. The determinant −2 and the sum of squares 30 used further down
 * follow from these four values.
 */
const saySquare =
  "Type 2, ENTER and 2, press ⇧ MATRIX and choose NEW, then EDT. Type 1, ENTER, 2, ENTER, 3, ENTER, 4 and press EXIT.";

/** Two vectors with the menu on its first page. */
const VECTORS = `1 enter 3 ${MATRIX_MENU} sigma xeq 1 enter 2 enter 3 exit 1 enter 3 sigma xeq 4 enter 5 enter 6 exit`;
/**
 * The two sentences belong to FIRST_VECTOR and SECOND_VECTOR in this order, and the examples pick
 * them by index 0 and 1. The second one does not mention ⇧ MATRIX, since the menu is still open
 * after the first EXIT; the script leaves out the menu keys at the same place. Both vectors have
 * one row and three columns, so 1 is typed before 3. The const assertion makes this a tuple of
 * exactly two strings, so an index past the end is a type error.
 */
const sayVectors = [
  "Type 1, ENTER and 3, press ⇧ MATRIX and choose NEW, then EDT. Type 1, ENTER, 2, ENTER, 3 and press EXIT.",
  "Type 1, ENTER and 3 and choose NEW, then EDT. Type 4, ENTER, 5, ENTER, 6 and press EXIT.",
] as const;
/**
 * Must match the start of VECTORS character for character, spaces included, because its length
 * alone decides where that script is cut in two. Nothing compares the two texts: one key word
 * added here but not there would shift the cut into the middle of the second vector, without an
 * error. Both use MATRIX_MENU, so a change to that constant lengthens them equally and the cut
 * stays right.
 */
const FIRST_VECTOR = `1 enter 3 ${MATRIX_MENU} sigma xeq 1 enter 2 enter 3 exit`;
/**
 * Takes what is left of VECTORS after the first part: 1 enter 3 sigma xeq 4 enter 5 enter 6 exit,
 * with the space that separated the halves still in front. It works only after FIRST_VECTOR, as it
 * never opens MATRIX itself and its sigma has to mean NEW. Making the second vector uses up only
 * the 1 and the 3, so the first one ends in Y and the second in X. DOT then gives 4 + 10 + 18 =
 * 32. For CRS the order counts: (1, 2, 3) × (4, 5, 6) starts with 2 × 6 − 3 × 5 = −3, and swapped
 * vectors would turn every sign around.
 */
const SECOND_VECTOR = VECTORS.slice(FIRST_VECTOR.length);

/**
 * Steps after a setup count pages from the first one, so CRS is down inv, and up must come before
 * xeq can mean EDT again. From page 1, up goes round to page 5, where xeq is NRM; its menu then
 * gives RNM as the larger of 1 + 2 and 3 + 4, which is 7. The editor opens at 1:1 and ENTER moves
 * along the row, so two presses reach 2:1, where three times the matrix shows 9. SMQ needs A and B
 * filled before X is chosen: x = 1 and y = 3 solve the pair, and one ENTER shows 2:1=3.0000. With
 * 5 stored in 1:1 the determinant becomes 20 − 6 = 14.
 */
export const matrices: ManualChapter = {
  id: "matrices",
  title: "Matrices and vectors",
  summary: "Make a matrix, change its elements, and use it for determinants, equations and vectors.",
  sections: [
    {
      id: "matrix-menu",
      title: "The MATRIX menu",
      blocks: [
        { p: "{{shift 9}} opens MATRIX. It has five pages, which {{down}} and {{up}} turn." },
        screenBlock(MATRIX_MENU, "The first page."),
        screenBlock(`${MATRIX_MENU} down`, "The second page."),
        table(
          ["Label", "Page", "What it does"],
          [
            ["NEW", "1", "Makes a matrix of zeros with Y rows and X columns"],
            ["INV", "1", "The inverse"],
            ["DET", "1", "The determinant"],
            ["TRN", "1", "Turns rows into columns"],
            ["SMQ", "1", "Solves as many linear equations as X says"],
            ["EDT", "1", "Opens the editor for the matrix in X"],
            ["DOT", "2", "The dot product of two vectors"],
            ["CRS", "2", "The cross product of two vectors"],
            ["UVC", "2", "The vector of length 1 in the same direction"],
            ["DIM", "2", "Makes a matrix with a name, or changes its size"],
            ["IDX", "2", "Chooses a matrix for pages 3 to 5"],
            ["EDN", "2", "Opens the editor for a matrix with a name"],
            ["SIJ, RIJ", "3", "Go to row Y and column X; say where you are"],
            ["SEL, REL", "3", "Store X in the element; recall it"],
            ["PTM, GTM", "3", "Put a matrix in from here on; take out Y rows and X columns"],
            ["INS, DEL", "4", "Insert a row of zeros; delete the row"],
            ["R↔R", "4", "Swaps the rows Y and X"],
            ["GRW, WRP", "4", "After the last element: add a row, or go back to the first"],
            ["DM?", "4", "The number of rows and columns"],
            ["I+, I-, J+, J-", "5", "Go down, up, right or left by one element"],
            ["RSM", "5", "The sum of each row"],
            ["NRM", "5", "FNM and RNM, two measures of size"],
          ],
        ),
      ],
    },
    {
      id: "matrix-editor",
      title: "Type the elements",
      blocks: [
        {
          p: "Type the number of rows, {{enter}} and the number of columns. NEW makes the matrix and EDT opens it; {{enter}} goes to the next element.",
        },
        screenBlock(`2 enter 2 ${MATRIX_MENU} sigma xeq`, "1:1 is the element in row 1 and column 1."),
        table(
          ["Key", "Label", "What it does"],
          [
            ["{{sigma}}", "INS", "Inserts a row above"],
            ["{{inv}}", "←", "The element before"],
            ["{{sqrt}}", "↑", "The element above"],
            ["{{log}}", "↓", "The element below"],
            ["{{ln}}", "→", "The next element"],
            ["{{xeq}}", "DEL", "Deletes the row"],
          ],
        ),
        workedExample("A matrix with two rows", [[saySquare, SQUARE]], ["[ 2×2 Matrix ]"], {
          formula: String.raw`\begin{pmatrix}1&2\\3&4\end{pmatrix}`,
        }),
        workedExample(
          "Look at an element again",
          [
            [
              "Make the matrix: 2, ENTER, 2, ⇧ MATRIX, NEW, EDT. Type 1, ENTER, 2, ENTER.",
              `2 enter 2 ${MATRIX_MENU} sigma xeq 1 enter 2 enter`,
            ],
            ["Go back with ←, the label above 1/x.", "inv"],
          ],
          ["1:2=2.0000"],
        ),
        { note: "{{exit}} keeps what you typed and puts the matrix back into X." },
      ],
    },
    {
      id: "determinant-inverse",
      title: "Determinant, inverse and transpose",
      blocks: [
        { p: "All three are on the first page of MATRIX and work with the matrix in X." },
        { math: String.raw`\det\begin{pmatrix}a&b\\c&d\end{pmatrix}=ad-bc` },
        workedExample(
          "The determinant",
          [
            [saySquare, SQUARE],
            ["Choose DET.", "sqrt"],
          ],
          ["x: -2.0000"],
          { formula: String.raw`1\times4-2\times3=-2` },
        ),
        workedExample(
          "The inverse",
          [
            [saySquare, SQUARE],
            ["Choose INV, then EDT to see the first element.", "inv xeq"],
          ],
          ["1:1=-2.0000"],
          {
            formula: String.raw`\begin{pmatrix}1&2\\3&4\end{pmatrix}^{-1}=\begin{pmatrix}-2&1\\1.5&-0.5\end{pmatrix}`,
          },
        ),
        workedExample(
          "Rows become columns",
          [
            [saySquare, SQUARE],
            ["Choose TRN, then EDT. Press ENTER for the second element of the first row.", "log xeq enter"],
          ],
          ["1:2=3.0000"],
        ),
      ],
    },
    {
      id: "matrix-arithmetic",
      title: "Calculate with matrices",
      blocks: [
        {
          p: "{{add}}, {{sub}}, {{mul}} and {{div}} take matrices, also together with a number. A matrix ÷ a matrix solves a system: Y ÷ X is the inverse of X times Y.",
        },
        workedExample(
          "Three times a matrix",
          [
            [saySquare, SQUARE],
            [
              "Type 3 and press ×. Choose EDT and press ENTER twice for the second row.",
              "3 mul xeq enter enter",
            ],
          ],
          ["2:1=9.0000"],
        ),
        workedExample(
          "A matrix times itself",
          [
            [saySquare, SQUARE],
            ["Press ENTER and ×, then choose EDT.", "enter mul xeq"],
          ],
          ["1:1=7.0000"],
          {
            formula: String.raw`\begin{pmatrix}1&2\\3&4\end{pmatrix}^2=\begin{pmatrix}7&10\\15&22\end{pmatrix}`,
          },
        ),
      ],
    },
    {
      id: "simq",
      title: "Several equations at once",
      blocks: [
        {
          p: "Type the number of equations and choose SMQ. A holds the numbers before the unknowns, B the right-hand sides, and X gives the solution.",
        },
        { math: String.raw`\begin{aligned}2x+y&=5\\x+3y&=10\end{aligned}` },
        workedExample(
          "Solve the two equations",
          [
            ["Type 2, press ⇧ MATRIX and choose SMQ.", `2 ${MATRIX_MENU} ln`, true],
            [
              "Choose A, type 2, ENTER, 1, ENTER, 1, ENTER, 3 and press EXIT.",
              "sigma 2 enter 1 enter 1 enter 3 exit",
            ],
            ["Choose B, type 5, ENTER, 10 and press EXIT.", "inv 5 enter 10 exit"],
            ["Choose X for the first unknown, x = 1. Press ENTER for the second one, y.", "sqrt enter"],
          ],
          ["2:1=3.0000"],
        ),
      ],
    },
    {
      id: "vectors",
      title: "Vectors",
      blocks: [
        {
          p: "A vector is a matrix with one row or one column. DOT, CRS and UVC are on the second page of MATRIX.",
        },
        workedExample(
          "The dot product of (1, 2, 3) and (4, 5, 6)",
          [
            [sayVectors[0], FIRST_VECTOR],
            [sayVectors[1], SECOND_VECTOR],
            ["Turn the page with ▼ and choose DOT.", "down sigma"],
          ],
          ["32.0000"],
        ),
        workedExample(
          "Their cross product",
          [
            [sayVectors[0], FIRST_VECTOR],
            [sayVectors[1], SECOND_VECTOR],
            ["Turn the page with ▼ and choose CRS. Turn back with ▲ and choose EDT.", "down inv up xeq"],
          ],
          ["1:1=-3.0000"],
          { formula: String.raw`(1,2,3)\times(4,5,6)=(-3,6,-3)` },
        ),
        workedExample(
          "(3, 4) made one long",
          [
            [
              "Type 1, ENTER and 2, press ⇧ MATRIX and choose NEW, then EDT. Type 3, ENTER, 4 and press EXIT.",
              `1 enter 2 ${MATRIX_MENU} sigma xeq 3 enter 4 exit`,
            ],
            ["Turn the page with ▼ and choose UVC. Turn back with ▲ and choose EDT.", "down sqrt up xeq"],
          ],
          ["1:1=0.6000"],
        ),
      ],
    },
    {
      id: "indexed-matrix",
      title: "Single elements",
      blocks: [
        {
          p: "Choose a matrix with IDX. Pages 3 to 5 then read and change its elements without the editor.",
        },
        workedExample(
          "Store 7 in row 2, column 1",
          [
            [
              "Type 2, ENTER and 2, open the second page of ⇧ MATRIX, choose DIM, type M and press ENTER. Choose IDX, then M.",
              `2 enter 2 ${MATRIX_MENU} down log %M ln sigma`,
            ],
            [
              "Turn the page with ▼, type 2, ENTER, 1 and choose SIJ. Type 7 and choose SEL, then REL to read it.",
              "down 2 enter 1 sigma 7 sqrt log",
              true,
            ],
          ],
          ["x: 7.0000"],
        ),
        { note: "DIM needs no {{shift enter}}: you type the name at once." },
      ],
    },
    {
      id: "matrix-norms",
      title: "The size of a matrix",
      blocks: [
        {
          p: "NRM on page 5 measures a matrix. FNM is the root of the sum of all squares, RNM the largest row sum without signs.",
        },
        workedExample(
          "The root of the sum of squares",
          [
            [saySquare, SQUARE],
            ["Press ▲ for the last page. Choose NRM, then FNM.", "up xeq sigma"],
          ],
          ["5.4772"],
          { formula: String.raw`\sqrt{1^2+2^2+3^2+4^2}=\sqrt{30}` },
        ),
        workedExample(
          "The largest row sum",
          [
            [saySquare, SQUARE],
            ["Press ▲ for the last page. Choose NRM, then RNM.", "up xeq inv"],
          ],
          ["x: 7.0000"],
        ),
      ],
    },
    {
      id: "named-matrices",
      title: "Matrices with names",
      blocks: [
        {
          p: "{{sto}} keeps a matrix under a name, and {{rcl}} brings it back. EDN changes it where it is stored.",
        },
        workedExample(
          "Store a matrix, then recall it",
          [
            [saySquare, SQUARE],
            ["Press STO and ⇧ ALPHA, type A and press ENTER. Clear X with ←.", "sto @A back"],
            ["Press RCL and ⇧ ALPHA, type A and press ENTER. Choose DET.", "rcl @A sqrt"],
          ],
          ["x: -2.0000"],
        ),
        workedExample(
          "Change a stored matrix",
          [
            [saySquare, SQUARE],
            ["Press STO and ⇧ ALPHA, type A and press ENTER.", "sto @A"],
            [
              "Turn the page with ▼ and choose EDN. Press ⇧ ALPHA, type A and press ENTER, then type 5 and press EXIT.",
              "down xeq @A 5 exit",
            ],
            [
              "Press RCL and ⇧ ALPHA, type A and press ENTER. Turn back with ▲ and choose DET.",
              "rcl @A up sqrt",
            ],
          ],
          ["x: 14.0000"],
          { formula: String.raw`5\times4-2\times3=14` },
        ),
      ],
    },
  ],
};
