/*
 * Teaches the Equation app as chapter data in three branches: systems of equations, polynomials
 * and a solver for other forms. In the first two the reader picks a size and enters bare numbers,
 * so their order and count carry the whole meaning of the equation. In the solver the equation
 * itself is typed, and a guess steers the search. Examples begin at MENU and end with the key that
 * solves, and the strings after the steps state the solutions or the message shown.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step } from "../../../writing/builders.ts";

/**
 * Opens the form for two equations, which takes six numbers row by row: a, b and c of the first,
 * then of the second. Three examples begin with this step. The example with fractions presses the
 * same keys in a step of its own, because its sentence also states the equations, so a change to
 * this key path has to be made there too.
 */
const openTwoUnknowns = step("Press MENU and 5. Press F1 for SIMUL and F1 for 2 unknowns.", "menu 5 f1 f1");

/**
 * The function key for the size is one less than the size: F1 for two unknowns or degree 2, F2 for
 * three. A missing power still needs its number, so x³ + 1 is entered as 1, 0, 0, 1; leaving out
 * the zeros would shift the 1 to another power. In the solver the guess is followed by F6 without
 * EXE, since F6 solves for the selected line. F = MA takes A = 3, then F = 12, then the guess for
 * M, giving 12/3 = 4. For x² = 4 the guess −3 leads to −2 rather than 2.
 */
export const equations: ManualChapter = {
  id: "equation",
  title: "Equations",
  summary: "Solve systems of equations, polynomials and equations of any other form.",
  sections: [
    {
      id: "equation-app",
      title: "The Equation app",
      blocks: [
        screen("menu 5", "The three kinds of equations."),
        {
          p: "Press {{menu}} and {{5}}. Take {{f1}} for several equations at once, {{f2}} for a polynomial and {{f3}} for all others.",
        },
      ],
    },
    {
      id: "simultaneous",
      title: "Several equations",
      blocks: [
        {
          p: "Two to six unknowns are possible. Bring each equation into the form aX + bY = c and enter only its numbers, row by row.",
        },
        example(
          "2x + y = 7 and x − y = 2",
          [
            openTwoUnknowns,
            step(
              "Enter 2, 1 and 7, then 1, −1 and 2. Press F1 for SOLVE.",
              "2 exe 1 exe 7 exe 1 exe neg 1 exe 2 exe f1",
            ),
          ],
          ["X=3", "Y=1"],
        ),
        example(
          "A solution with fractions",
          [
            step("These are 2x + 3y = 1 and 4x − y = 5. Press MENU, 5, F1 and F1.", "menu 5 f1 f1"),
            step(
              "Enter 2, 3 and 1, then 4, −1 and 5. Press F1.",
              "2 exe 3 exe 1 exe 4 exe neg 1 exe 5 exe f1",
            ),
          ],
          ["X=8/7", "Y=-3/7"],
        ),
        example(
          "Three unknowns",
          [
            step("Press MENU and 5. Press F1 for SIMUL and F2 for 3 unknowns.", "menu 5 f1 f2"),
            step("For x + y + z = 6 enter 1, 1, 1 and 6.", "1 exe 1 exe 1 exe 6 exe"),
            step("For x − y + 2z = 5 enter 1, −1, 2 and 5.", "1 exe neg 1 exe 2 exe 5 exe"),
            step(
              "For 2x + y − z = 1 enter 2, 1, −1 and 1. Press F1 for SOLVE.",
              "2 exe 1 exe neg 1 exe 1 exe f1",
            ),
          ],
          ["X=1", "Y=2", "Z=3"],
        ),
        example(
          "Equations that contradict each other",
          [
            openTwoUnknowns,
            step(
              "For x + y = 2 and x + y = 3 enter 1, 1, 2 and 1, 1, 3. Press F1.",
              "1 exe 1 exe 2 exe 1 exe 1 exe 3 exe f1",
            ),
          ],
          ["No Solution"],
        ),
        example(
          "Twice the same equation",
          [
            openTwoUnknowns,
            step(
              "For x + y = 2 and 2x + 2y = 4 enter 1, 1, 2 and 2, 2, 4. Press F1.",
              "1 exe 1 exe 2 exe 2 exe 2 exe 4 exe f1",
            ),
          ],
          ["Infinite Solution"],
        ),
      ],
    },
    {
      id: "polynomial",
      title: "Polynomials",
      blocks: [
        {
          math: "ax^2+bx+c=0",
          caption: "Enter a, b and c. A power that is missing has the number 0.",
        },
        {
          p: "The highest power can be 2 to 6. All solutions are shown, complex ones too.",
        },
        example(
          "x² − 5x + 6 = 0",
          [
            step("Press MENU and 5. Press F2 for POLY and F1 for degree 2.", "menu 5 f2 f1"),
            step("Enter 1, −5 and 6. Press F1 for SOLVE.", "1 exe neg 5 exe 6 exe f1"),
          ],
          ["x1=3", "x2=2"],
        ),
        example(
          "x² − 2x − 1 = 0",
          [
            step("Press MENU and 5. Press F2 for POLY and F1 for degree 2.", "menu 5 f2 f1"),
            step("Enter 1, −2 and −1. Press F1.", "1 exe neg 2 exe neg 1 exe f1"),
          ],
          ["x1=1+√2", "x2=1-√2"],
        ),
        example(
          "x³ + 1 = 0",
          [
            step("Press MENU and 5. Press F2 for POLY and F2 for degree 3.", "menu 5 f2 f2"),
            step("Enter 1, 0, 0 and 1. Press F1.", "1 exe 0 exe 0 exe 1 exe f1"),
          ],
          ["x1=-1", "x2=1/2-√3/2i", "x3=1/2+√3/2i"],
        ),
        example(
          "x⁴ − 5x² + 4 = 0",
          [
            step("Press MENU and 5. Press F2 for POLY and F3 for degree 4.", "menu 5 f2 f3"),
            step("Enter 1, 0, −5, 0 and 4. Press F1.", "1 exe 0 exe neg 5 exe 0 exe 4 exe f1"),
          ],
          ["x1=-2", "x2=-1", "x3=1", "x4=2"],
        ),
      ],
    },
    {
      id: "solver",
      title: "Any other equation",
      blocks: [
        {
          p: "{{f3}} opens the solver. Type the equation, with {{alpha dot}} for =, and press {{exe}}. Each letter now has a line of its own.",
        },
        {
          p: "Enter the values that you know, then go to the line of the unknown. Type a first guess there and press {{f6}}, which solves for the selected line. Lft and Rgt are the two sides: the solution is right when they are equal.",
        },
        example(
          "2x + 3 = 11",
          [
            step(
              "Press MENU, 5 and F3. Type 2x + 3 = 11 and press EXE.",
              "menu 5 f3 2 xt add 3 alpha dot 1 1 exe",
            ),
            step("Type 0 as a guess for X and press F6 for SOLVE.", "0 f6"),
          ],
          ["X=4", "Lft=11", "Rgt=11"],
        ),
        { note: "Each search gives one solution. Start from another guess to find a second one." },
        example(
          "The negative solution of x² = 4",
          [
            step("Press MENU, 5 and F3. Type x² = 4 and press EXE.", "menu 5 f3 xt sq alpha dot 4 exe"),
            step("Type −3 as a guess and press F6.", "neg 3 f6"),
          ],
          ["X=-2", "Lft=4"],
        ),
        example(
          "Find M in F = MA",
          [
            step(
              "Press MENU, 5 and F3. Type F = MA, each letter and = with ALPHA, and press EXE.",
              "menu 5 f3 alpha tan alpha dot alpha 7 alpha xt exe",
            ),
            step("Enter 3 for A and 12 for F.", "3 exe 1 2 exe"),
            step("Type 0 as a guess for M and press F6.", "0 f6"),
          ],
          ["M=4", "Lft=12"],
        ),
        example(
          "An equation without a solution",
          [
            step(
              "Press MENU, 5 and F3. Type x² + 1 = 0 and press EXE.",
              "menu 5 f3 xt sq add 1 alpha dot 0 exe",
            ),
            step("Type 1 as a guess and press F6.", "1 f6"),
          ],
          ["Can't Solve!"],
        ),
      ],
    },
  ],
};
