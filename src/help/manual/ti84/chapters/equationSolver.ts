/*
 * Builds the chapter on the equation solver: one section that goes from a flow diagram and the
 * opening screen to worked equations. The examples share a frame: empty the solver, type an
 * equation, confirm it with enter, fill in known values or a guess where needed, and solve with
 * alpha enter. That order matters, because the rows for the letters appear after the equation has
 * been confirmed. The expected lines end with left−rt=0, the sign that both sides agree, except in
 * the last example, which goes back to the home screen to use the stored answer.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, pressed, screen, shownStep, step } from "../../../writing/builders.ts";
import { openers } from "../../../writing/openers.ts";
import { typedKeys, typedKeysEnter } from "../keys.ts";

/**
 * Up moves from the first item of the math menu round to the last one, which is the solver, so no
 * item number is needed. This sequence is for the picture of the freshly opened solver; the
 * examples start from emptySolver instead, since an equation left from earlier would get in the
 * way of the new one.
 */
const openSolver = "math up enter";
/**
 * The examples type their equation directly after these keys, so the sequence has to end with the
 * solver open and its equation row empty. The step texts describe it as math, up and enter,
 * followed by up and clear. If the shared sequence changes, those sentences must change with it,
 * as they are written by hand.
 */
const { emptySolver } = openers.ti84;
/**
 * Plain enter confirms a row and moves on, while alpha enter solves for the letter whose row holds
 * the cursor. The cursor's place therefore decides what is found. In the triangle example "1 2
 * enter 4 enter" fills A and B and leaves the cursor on H, so that these keys give H = 2 × 12 ÷ 4
 * = 6.
 */
const solveKeys = "alpha enter";

export const equationSolver: ManualChapter = {
  id: "equation-solver",
  title: "The equation solver",
  summary: "Type an equation with one or more letters and let the calculator find one of them.",
  sections: [
    {
      id: "open-solver",
      title: "Solve an equation",
      blocks: [
        {
          p: "The solver is the last item of the {{math}} menu, so {{up}} reaches it at once. Type an expression that should equal 0, or an equation with = from {{2nd math}}. Then type a guess for the unknown and press {{alpha enter}}. A square marks the answer, and left−rt shows the difference between the two sides.",
        },
        {
          diagram: {
            kind: "flow",
            caption: "From the menu to the answer.",
            steps: [
              "{{math}} {{up}}",
              "{{enter}} opens the solver",
              "Type the equation",
              "{{enter}}",
              "Type a guess",
              "{{alpha enter}} solves",
            ],
          },
        },
        screen(
          openSolver,
          "The solver waits for an equation. If it shows an earlier one, press {{up}} on the first row and {{clear}}.",
        ),
        example(
          "Solve x² − 4 = 0",
          [
            shownStep(
              "Press math, up and enter, and empty the equation with up and clear. Type X²−4 and press enter.",
              pressed(emptySolver, typedKeysEnter("X²-4")),
            ),
            step("Type 1 as the guess for X and press alpha enter.", pressed("1", solveKeys)),
          ],
          ["■X=2", "■left−rt=0"],
          { formula: String.raw`x^2-4=0\;\Rightarrow\;x=2\text{ or }x=-2` },
        ),
        example(
          "The other solution",
          [
            step(
              "Empty the solver and enter X²−4. Type −1 as the guess, with the negative key, and press alpha enter.",
              pressed(emptySolver, typedKeysEnter("X²-4"), "neg 1", solveKeys),
            ),
          ],
          ["■X=⁻2", "■left−rt=0"],
        ),
        example(
          "An equation with an equals sign",
          [
            step(
              "Empty the solver and type 2X+1=7: the equals sign is 2nd math, then 1. Press enter, then alpha enter.",
              pressed(emptySolver, typedKeys("2X+1"), "2nd math 1 7 enter", solveKeys),
            ),
          ],
          ["2X+1=7", "■X=3", "■left−rt=0"],
          { formula: String.raw`2x+1=7\;\Rightarrow\;x=3` },
        ),
        example(
          "The height of a triangle",
          [
            shownStep(
              "Empty the solver and type A=B×H÷2, each letter after alpha. Press enter: every letter gets a row.",
              pressed(emptySolver, typedKeys("A"), "2nd math 1", typedKeysEnter("B*H/2")),
            ),
            step(
              "Type 12 for the area A, press enter, type 4 for the base B and press enter. On the row of H press alpha enter.",
              pressed("1 2 enter 4 enter", solveKeys),
            ),
          ],
          ["A=12", "B=4", "■H=6", "■left−rt=0"],
          { formula: String.raw`12=\frac{4h}{2}\;\Rightarrow\;h=6` },
        ),
        example(
          "Go on with the answer",
          [
            step(
              "Solve X²−4 with the guess 1 as above. The answer is also stored in X.",
              pressed(emptySolver, typedKeysEnter("X²-4"), "1", solveKeys),
            ),
            step(
              "Leave with 2nd mode, type 10X and press enter.",
              pressed("2nd mode", typedKeysEnter("10X")),
            ),
          ],
          ["10X", "20"],
        ),
        {
          note: "The solver returns one solution, usually one near the guess. It searches between the two numbers of the row bound. If left−rt isn't 0, X is no solution.",
        },
      ],
    },
  ],
};
