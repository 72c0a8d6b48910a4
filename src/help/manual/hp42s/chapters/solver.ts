/*
 * Teaches how to find an unknown in an equation, first by hand and then from a program. Short
 * strings of key names are joined into longer ones as the module loads: menu fragments go into the
 * sample programs, and their say and script fill a step of the worked examples, followed by the
 * solver keys and the expected display. The words and the keys of a step are written separately,
 * so a change to one needs the same change in the other. The fragments must stay above the
 * programs, and the programs above the chapter, because the templates are evaluated at once.
 */
import type { ManualChapter } from "../../../records.ts";
import { flowDiagram, table } from "../../../writing/builders.ts";
import { PGMFCN_MENU, parabola, program, workedExample } from "../keys.ts";

/** The solver is the key 7. */
const SOLVER = "S 7";
const LABEL = `${PGMFCN_MENU} sigma`;
const VARIABLE = `${PGMFCN_MENU} down down sigma`;
/**
 * Opening the menu again brings back its first page, where RTN is the second label. Without that,
 * inv after MVR would pick from the third page. The key has two meanings in pole: after exit it is
 * 1/x, and at the end, with the menu open again, it is RTN.
 */
const RETURN = `${PGMFCN_MENU} inv`;

/** x² + 1 */
const rootless = program(
  "LBL FX, MVAR X, RCL X, x², 1, + and RTN",
  `${LABEL} @FX ${VARIABLE} %X rcl @X S sqrt 1 add ${RETURN}`,
);

/** 1 ÷ (x − 2). EXIT gives the top row back to 1/x. */
const pole = program(
  "LBL FX, MVAR X, RCL X, 2, −, EXIT, 1/x and RTN",
  `${LABEL} @FX ${VARIABLE} %X rcl @X 2 sub exit inv ${RETURN}`,
);

/** x·y − z */
const product = program(
  "LBL FX, MVAR X, MVAR Y, MVAR Z, RCL X, RCL Y, ×, RCL Z, − and RTN",
  `${LABEL} @FX ${VARIABLE} %X sigma %Y sigma %Z rcl @X rcl @Y mul rcl @Z sub ${RETURN}`,
);

/**
 * After ⇧ SOLVER the first sigma picks FX, and from then on the top row stands for the variables
 * in MVAR order: X on sigma, Y on inv, Z on sqrt. So 6 sigma 7 inv sqrt stores X and Y and solves
 * 6 × 7 − z = 0, which gives 42. The failing examples need their own functions and guesses: x² + 1
 * gets no lower than 1, at x = 0, hence Extremum; 1 ÷ (x − 2) is −1 at the guess 1 and 0.5 at 4,
 * with a jump between them, hence Sign Reversal.
 */
export const solver: ManualChapter = {
  id: "solver",
  title: "The SOLVER",
  summary: "Write an equation as a short program, and let the calculator find any of its variables.",
  sections: [
    {
      id: "solver-concept",
      title: "How the SOLVER works",
      blocks: [
        {
          p: "Bring everything to one side, so that the other side is 0. The SOLVER then tries values until your program gives 0.",
        },
        flowDiagram("From the equation to the answer.", [
          "Write a program with MVAR",
          "{{shift 7}} opens the SOLVER",
          "Pick the program",
          "Type a guess and press the variable",
          "Press the variable again",
        ]),
      ],
    },
    {
      id: "solver-program",
      title: "Write the equation",
      blocks: [
        {
          p: "The program begins with LBL and a name. MVAR names each variable that the SOLVER shall offer, and {{rcl}} brings its value.",
        },
        {
          p: "{{shift 3}} holds the three commands that you need: LBL and RTN on the first page, MVR on the third.",
        },
        workedExample(
          "The equation x² − 2 = 0, step by step",
          [
            ["Press ⇧ GTO, then . twice, and open the new program with ⇧ PRGM.", "S xeq dot dot S rs"],
            ["Press ⇧ PGM.FCN and choose LBL. Press ⇧ ALPHA, type FX and press ENTER.", `${LABEL} @FX`],
            ["Press ⇧ PGM.FCN, then ▼ twice, and choose MVR. Type X and press ENTER.", `${VARIABLE} %X`],
            [
              "Press RCL and ⇧ ALPHA, type X and press ENTER. Press ⇧ x², 2 and −.",
              "rcl @X S sqrt 2 sub",
              true,
            ],
            [
              "Press ⇧ PGM.FCN and choose RTN. Close the program with ⇧ PRGM and press EXIT.",
              `${RETURN} S rs exit exit`,
            ],
            [
              "Press ⇧ SOLVER and the key below FX. Type 1 and press the key below X to store it.",
              `${SOLVER} sigma 1 sigma`,
            ],
          ],
          ["X=1.0000"],
        ),
      ],
    },
    {
      id: "solver-run",
      title: "Find a solution",
      blocks: [
        {
          p: "In the SOLVER a number and a variable key store the number. The variable key alone solves for that variable.",
        },
        workedExample(
          "The solution of x² − 2 = 0 near 1",
          [
            [
              "Record FX as above. Press ⇧ SOLVER, then the keys below FX and X: the search starts at the old X.",
              `${parabola.script} ${SOLVER} sigma sigma`,
            ],
            ["For a guess of your own, type 1 and press X. This stores it.", "1 sigma", true],
            ["Press X again to solve.", "sigma"],
          ],
          ["X=1.4142"],
          { formula: String.raw`x=\sqrt2` },
        ),
        workedExample(
          "The solution between −1 and −2",
          [
            [parabola.say, parabola.script],
            [
              "Press ⇧ SOLVER and the key below FX. Give two guesses: 1, +/−, X, then 2, +/−, X.",
              `${SOLVER} sigma -1 sigma -2 sigma`,
            ],
            ["Press X again to solve.", "sigma"],
          ],
          ["X=-1.4142"],
        ),
        workedExample(
          "Any variable of x · y = z",
          [
            [product.say, product.script],
            [
              "Press ⇧ SOLVER and the key below FX. Type 6 and press X, type 7 and press Y.",
              `${SOLVER} sigma 6 sigma 7 inv`,
              true,
            ],
            ["Press Z to solve for it.", "sqrt"],
          ],
          ["Z=42.0000"],
        ),
        { p: "The search leaves a number in T that tells how it ended." },
        table(
          ["In T", "What you see", "Meaning"],
          [
            ["0", "The variable and its value", "A solution"],
            ["1", "Sign Reversal", "The sign changes at a jump, not at 0"],
            ["2", "Extremum", "The value nearest to 0 isn't 0"],
            ["3", "Bad Guess(es)", "The program has no value at your guesses"],
            ["4", "Constant?", "The program always gives the same value"],
          ],
        ),
      ],
    },
    {
      id: "solver-no-root",
      title: "When there is no solution",
      blocks: [
        { p: "A message takes the place of the answer. Try another guess, or check the equation." },
        workedExample(
          "x² + 1 is never 0",
          [
            [rootless.say, rootless.script],
            [
              "Press ⇧ SOLVER and the key below FX. Type 1 and press X, then press X again.",
              `${SOLVER} sigma 1 sigma sigma`,
            ],
          ],
          ["Extremum"],
        ),
        workedExample(
          "1 ÷ (x − 2) jumps at 2",
          [
            [pole.say, pole.script],
            [
              "Press ⇧ SOLVER and the key below FX. Give the guesses 1 and 4: 1, X, 4, X.",
              `${SOLVER} sigma 1 sigma 4 sigma`,
            ],
            ["Press X again to solve.", "sigma"],
          ],
          ["Sign Reversal"],
        ),
      ],
    },
    {
      id: "solver-in-programs",
      title: "The SOLVER in a program",
      blocks: [
        {
          p: "While you record a program, the keys of the SOLVER become lines: PGMSLV chooses the program and SOLVE solves for a variable. Without a solution the line after SOLVE is left out.",
        },
        workedExample(
          "A program that solves x² − 2 = 0",
          [
            [parabola.say, parabola.script],
            [
              "Open another new program: ⇧ GTO, . twice, ⇧ PRGM. Record LBL ROOT, 1 and STO X.",
              `S xeq dot dot S rs ${LABEL} @ROOT 1 sto @X`,
            ],
            [
              "Press ⇧ SOLVER, then the keys below FX and X. Record RTN, close the program with ⇧ PRGM and press EXIT.",
              `${SOLVER} sigma sigma ${RETURN} S rs exit exit`,
            ],
            ["Press XEQ and ⇧ ALPHA, type ROOT and press ENTER.", "xeq @ROOT"],
          ],
          ["x: 1.4142"],
        ),
        { see: ["rpn-solve-with-program", "numeric-solver"] },
      ],
    },
  ],
};
