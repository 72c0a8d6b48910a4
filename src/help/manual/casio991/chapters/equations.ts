/*
 * Builds the chapter on equation solving, from systems of two to four unknowns to polynomials of
 * degree two to four. Two small helpers make the opening step that picks the solver and its size,
 * and the next step in the example types the numbers into the form this opens. The size given to
 * the helper and the count of numbers typed afterwards must therefore agree. The expected lines
 * name the unknowns or numbered solutions, or give the message shown when a system has no single
 * answer.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step } from "../../../writing/builders.ts";

/**
 * Puts the degree into both the sentence and the keys, so the two can't disagree: 3 gives `menu
 * neg 2 3`. The step after it must enter one number more than the degree, from the highest power
 * down, with 0 for a gap. For x⁴ − 5x² + 4 that is 1, 0, −5, 0, 4. Callers pass 2, 3 or 4, which
 * are single keys; longer numbers are written digit by digit in key strings.
 */
const choosePolynomial = (degree: number) =>
  step(
    `Press MENU and (−) for Equation/Func. Choose 2:Polynomial and the degree ${degree}.`,
    `menu neg 2 ${degree}`,
  );
/**
 * Differs from `choosePolynomial` in the key after `neg`: 1 picks systems, so two unknowns give
 * `menu neg 1 2`. For n unknowns the next step has to enter n rows of n + 1 numbers, the last in a
 * row being the right side. That makes 6, 12 or 20 values, and one too few shifts those behind it
 * into the wrong place.
 */
const chooseSystem = (unknowns: number) =>
  step(
    `Press MENU and (−) for Equation/Func. Choose 1:Simul Equation and ${unknowns} unknowns.`,
    `menu neg 1 ${unknowns}`,
  );

/**
 * Expected solutions can be checked by putting them in: x=5, y=3, z=-2 gives 2·3 + 5·(−2) = −4 and
 * 2·5 + 5·3 + 2 = 27. The quadratic examples cover the three cases of b² − 4ac: 25 − 24 = 1 gives
 * 3 and 2, 36 − 36 = 0 gives one line without a number, and 4 − 20 = −16 gives −1 ± 2i. Real
 * solutions are listed from the largest down. Only the first quadratic also lists the lowest
 * point, at 5/2 with (5/2)² − 5·5/2 + 6 = −1/4. The `formula` option shows the equations where the
 * title doesn't.
 */
export const equations: ManualChapter = {
  id: "equations",
  title: "Equations",
  summary: "Solve up to four linear equations at once, and polynomial equations up to the fourth degree.",
  sections: [
    {
      id: "simultaneous",
      title: "Several equations at once",
      blocks: [
        screen("menu up up up eq 1", "How many unknowns are there?"),
        {
          p: "Write each equation as ax + by = c. Enter its numbers row by row, each with {{eq}}. A number that is missing is 0.",
        },
        example(
          "Two equations",
          [chooseSystem(2), step("Enter 2, 3, 12 and 1, −1, 1.", "2 eq 3 eq 1 2 eq 1 eq neg 1 eq 1 eq")],
          ["x=3", "y=2"],
          { formula: "2x+3y=12 \\qquad x-y=1" },
        ),
        example(
          "Three equations",
          [
            chooseSystem(3),
            step(
              "Enter 1, 1, 1, 6, then 0, 2, 5, −4, then 2, 5, −1, 27.",
              "1 eq 1 eq 1 eq 6 eq 0 eq 2 eq 5 eq neg 4 eq 2 eq 5 eq neg 1 eq 2 7 eq",
            ),
          ],
          ["x=5", "y=3", "z=-2"],
          { formula: "x+y+z=6 \\qquad 2y+5z=-4 \\qquad 2x+5y-z=27" },
        ),
        example(
          "Four equations",
          [
            chooseSystem(4),
            step(
              "Enter 1, 1, 1, 1, 10, then 1, 1, 0, 0, 3, then 0, 1, 1, 0, 5, then 0, 0, 0, 1, 4.",
              "1 eq 1 eq 1 eq 1 eq 1 0 eq 1 eq 1 eq 0 eq 0 eq 3 eq 0 eq 1 eq 1 eq 0 eq 5 eq 0 eq 0 eq 0 eq 1 eq 4 eq",
            ),
          ],
          ["x=1", "y=2", "z=3", "t=4"],
          { formula: "x+y+z+t=10 \\qquad x+y=3 \\qquad y+z=5 \\qquad t=4" },
        ),
        example(
          "Equations that contradict each other",
          [
            chooseSystem(2),
            step("x + y can't be 3 and 4. Enter 1, 1, 3 and 1, 1, 4.", "1 eq 1 eq 3 eq 1 eq 1 eq 4 eq"),
          ],
          ["No Solution"],
        ),
        example(
          "Two equations that say the same",
          [
            chooseSystem(2),
            step(
              "The second equation is the double of the first. Enter 1, 1, 3 and 2, 2, 6.",
              "1 eq 1 eq 3 eq 2 eq 2 eq 6 eq",
            ),
          ],
          ["Infinite Solution"],
        ),
      ],
    },
    {
      id: "quadratic",
      title: "Quadratic equations",
      blocks: [
        { math: "ax^2+bx+c=0", caption: "Bring everything to the left side and enter a, b and c." },
        {
          p: "You see the solutions first, then the lowest or highest point of the curve. {{eq}} leads back to the numbers.",
        },
        example(
          "x² − 5x + 6 = 0",
          [choosePolynomial(2), step("Enter 1, −5 and 6.", "1 eq neg 5 eq 6 eq")],
          ["x1=3", "x2=2", "x-Value Minimum=5/2", "y-Value Minimum=-1/4"],
        ),
        example(
          "Solutions with a root",
          [choosePolynomial(2), step("Enter 1, −2 and −1 for x² − 2x − 1 = 0.", "1 eq neg 2 eq neg 1 eq")],
          ["x1=1+√2", "x2=1-√2"],
        ),
        example(
          "A single solution",
          [choosePolynomial(2), step("Enter 1, −6 and 9 for x² − 6x + 9 = 0.", "1 eq neg 6 eq 9 eq")],
          ["x=3"],
        ),
        example(
          "Complex solutions",
          [choosePolynomial(2), step("Enter 1, 2 and 5 for x² + 2x + 5 = 0.", "1 eq 2 eq 5 eq")],
          ["x1=-1+2i", "x2=-1-2i"],
        ),
      ],
    },
    {
      id: "cubic-quartic",
      title: "Third and fourth degree",
      blocks: [
        {
          p: "These work in the same way, with one or two more numbers. Enter 0 for a power that is missing.",
        },
        example(
          "x³ − 6x² + 11x − 6 = 0",
          [choosePolynomial(3), step("Enter 1, −6, 11 and −6.", "1 eq neg 6 eq 1 1 eq neg 6 eq")],
          ["x1=3", "x2=2", "x3=1"],
        ),
        example(
          "x⁴ − 5x² + 4 = 0",
          [choosePolynomial(4), step("Enter 1, 0, −5, 0 and 4.", "1 eq 0 eq neg 5 eq 0 eq 4 eq")],
          ["x1=2", "x2=1", "x3=-1", "x4=-2"],
        ),
      ],
    },
  ],
};
