/*
 * Holds the guides on linear and quadratic equations and on systems of two and three equations, as
 * plain data. Each example is solved in several ways: by an equation mode, a numeric solver,
 * solve(, row reduction or plain arithmetic on the stack. Longer key sequences that several
 * methods need come from `openers`, `keys` and matrixRow and are joined into the step's own keys
 * when the module loads. The spaces around each inserted piece keep its first and last key names
 * apart from their neighbours, so a change to a shared sequence reaches each step that uses it.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";
import { keys, matrixRow } from "./keys.ts";

/**
 * The ti84 solver wants an expression equal to 0, hence 2x + 3 − 11, which is 0 at 4; for the
 * quadratic, starting at 1 leads to the root 2, not 3. On hp42s the order of keys carries the
 * result: 2.5 squared less 6 is 0.25, its root 0.5 is added to give 3, and LASTx still holds that
 * 0.5, so 2.5 − 0.5 gives 2. Coefficients go in row by row with the constant last, three numbers
 * per equation for two unknowns and four for three. Changing one number means changing it in each
 * method, the intro and `expect`.
 */
export const equations: readonly Guide[] = [
  {
    id: "solve-linear-equation",
    title: "Solve a linear equation",
    course: "algebra",
    summary: "Find the x that makes 2x + 3 = 11 true.",
    tags: [
      "how do I solve an equation",
      "unknown",
      "how to use the solver",
      "find x",
      "solve for x",
      "rearrange an equation",
    ],
    intro: [
      "By hand: take 3 away from both sides, so 2x = 8. Then divide both sides by 2, so x = 4.",
      "Some models try numbers until both sides are equal. They need a number to begin with, and for a linear equation any number will do.",
    ],
    methods: [
      {
        model: "ti84",
        label: "solver",
        steps: [
          step("Open the solver in the MATH menu and clear the equation in it.", openers.ti84.emptySolver),
          step("It wants 0 on one side. So type 2x + 3 − 11.", "2 xt add 3 sub 1 1 enter"),
          step("Begin with 1 and press SOLVE. It stands above ENTER.", "1 alpha enter"),
        ],
        expect: ["X=4", "left−rt=0"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Type the equation. Its equals sign stands above CALC.",
            "2 alpha rparen add 3 alpha calc 1 1",
          ),
          step(
            "Press SOLVE and begin with 1. Before you type another equation, press AC twice, or it joins this one.",
            "shift calc 1 eq",
          ),
        ],
        expect: ["2x+3=11", "x=4"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Take solve( from the Algebra menu. Type the equation, a comma and the unknown.",
            "menu 3 1 2 xvar add 3 eq 1 1 comma xvar rparen",
          ),
          step("Solve it.", "enter"),
        ],
        expect: ["solve(2x+3=11,x)", "x=4"],
      },
      {
        model: "hp15c",
        label: "by hand on the stack",
        steps: [
          step("Take 3 away from 11. That leaves 8 for 2x.", "1 1 enter 3 sub"),
          step("Divide by 2.", "2 div"),
        ],
        expect: ["4.0000"],
      },
    ],
    tips: ["Put the answer back into the equation to check it: 2 × 4 + 3 is 11."],
    related: ["solve-quadratic", "solve-system-2x2", "numeric-solver"],
  },
  {
    id: "solve-quadratic",
    title: "Solve a quadratic equation",
    course: "algebra",
    summary: "Find both solutions of x² − 5x + 6 = 0.",
    tags: [
      "how do I do quadratic equations",
      "parabola",
      "roots",
      "how to use the quadratic formula",
      "discriminant",
      "polynomial",
      "completing the square",
      "second degree",
    ],
    intro: [
      "A quadratic equation has an x² in it and up to two solutions. Here they are 2 and 3: each of them makes x² − 5x + 6 zero.",
      "First bring everything to one side, so that the other side is 0. Then a is the number before x², b the one before x, and c the one at the end: 1, −5 and 6.",
    ],
    methods: [
      {
        model: "casio991",
        steps: [
          step("Open the equation mode.", keys.casio991.equations),
          step("Choose a polynomial of degree 2.", "2 2"),
          step("Enter a, b and c.", "1 eq neg 5 eq 6 eq"),
        ],
        expect: ["x1=3", "x2=2"],
      },
      {
        model: "casiocg",
        steps: [
          step("Open the equation mode and choose a polynomial of degree 2.", "menu 5 f2 f1"),
          step("Enter a, b and c.", "1 exe neg 5 exe 6 exe"),
          step("Solve it.", "f1"),
        ],
        expect: ["x1=3", "x2=2"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Take solve( from the Algebra menu. Type the equation, a comma and the unknown.",
            "menu 3 1 xvar sq sub 5 xvar add 6 eq 0 comma xvar rparen",
          ),
          step("Solve it.", "enter"),
        ],
        expect: ["x=2 or x=3"],
      },
      {
        model: "ti84",
        label: "solver",
        steps: [
          step(
            "Open the solver in the MATH menu, clear it and type x² − 5x + 6.",
            `${openers.ti84.emptySolver} xt sq sub 5 xt add 6 enter`,
          ),
          step("Begin with 1 and press SOLVE. It stands above ENTER.", "1 alpha enter"),
        ],
        expect: ["X=2", "left−rt=0"],
        notes: [
          "The solver finds one solution at a time. For the other one, type 10 for X and press SOLVE again: now X is 3.",
        ],
      },
      {
        model: "hp42s",
        label: "formula on the stack",
        steps: [
          step(
            "Halve 5, the opposite of b, and keep the 2.5 in register 1. Both solutions lie equally far from it.",
            "5 enter 2 div sto 0 1",
          ),
          step("Find out how far: square 2.5, take away c and take the root.", "enter shift sqrt 6 sub sqrt"),
          step("Add this distance for the first solution.", "add"),
          step(
            "Recall 2.5, bring the distance back with LASTx and take it away. That is the second solution.",
            "rcl 0 1 shift swap sub",
          ),
        ],
        expect: ["y: 3.0000", "x: 2.0000"],
      },
    ],
    tips: [
      "If the root in the formula is taken of a negative number, the equation has no real solution: its parabola never meets the x-axis.",
      "The two solutions add up to −b/a. Here 2 + 3 is 5, so they can be right.",
    ],
    related: ["solve-linear-equation", "find-zeros", "complex-numbers"],
  },
  {
    id: "solve-system-2x2",
    title: "Solve two equations with two unknowns",
    course: "algebra",
    summary: "Find the x and y that fit both 2x + y = 5 and x − y = 1.",
    tags: [
      "simultaneous equations",
      "system of linear equations",
      "substitution",
      "elimination",
      "how do I solve simultaneous equations",
    ],
    intro: [
      "Add the two equations and y disappears: 3x = 6, so x = 2. Then y must be 1.",
      "For the calculator, write both equations in the same order: x, y, equals sign, number. Then it needs only the numbers: 2, 1, 5 and 1, −1, 1.",
    ],
    methods: [
      {
        model: "casio991",
        steps: [
          step("Open the equation mode and choose two unknowns.", `${keys.casio991.equations} 1 2`),
          step("Enter the numbers of both equations, row by row.", "2 eq 1 eq 5 eq 1 eq neg 1 eq 1 eq"),
        ],
        expect: ["x=2", "y=1"],
      },
      {
        model: "casiocg",
        steps: [
          step("Open the equation mode and choose two unknowns.", "menu 5 f1 f1"),
          step("Enter the numbers of both equations, row by row.", "2 exe 1 exe 5 exe 1 exe neg 1 exe 1 exe"),
          step("Solve the system.", "f1"),
        ],
        expect: ["X=2", "Y=1"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Take solve( from the Algebra menu. Type both equations in braces, then both unknowns in braces.",
            "menu 3 1 shift lparen 2 xvar add y eq 5 comma xvar sub y eq 1 shift rparen comma shift lparen xvar comma y shift rparen rparen",
          ),
          step("Solve the system.", "enter"),
        ],
        expect: ["x=2 and y=1"],
      },
      {
        model: "ti84",
        label: "row reduction of a matrix",
        steps: [
          step(
            "Take rref( from the MATRIX MATH menu and type the numbers of both equations as the rows of a matrix.",
            `${keys.ti84.rowReduction} ${matrixRow("2 comma 1 comma 5")} ${matrixRow("1 comma neg 1 comma 1")} 2nd sub rparen`,
          ),
          step("Reduce the rows.", "enter"),
        ],
        expect: ["[1 0 2]", "[0 1 1]"],
        notes: [
          "rref( adds and subtracts multiples of the equations, as you do by hand, until each has only one unknown left. That doesn't change the solution. The first row, 1 0 2, now says 1x + 0y = 2, so x is 2. The second one says that y is 1.",
        ],
      },
    ],
    tips: ["If an unknown is missing from an equation, enter 0 in its place."],
    related: ["solve-system-3x3", "matrix-basics", "matrix-inverse-determinant"],
  },
  {
    id: "solve-system-3x3",
    title: "Solve three equations with three unknowns",
    course: "algebra",
    summary: "Find x, y and z from three equations at once.",
    tags: ["simultaneous equations", "system of linear equations", "elimination", "Gauss", "rref"],
    intro: [
      "The example is x + y + z = 6, x − y + z = 2 and x + y − z = 0. Each equation gives one row of numbers: 1, 1, 1, 6, then 1, −1, 1, 2, then 1, 1, −1, 0.",
    ],
    methods: [
      {
        model: "casio991",
        steps: [
          step("Open the equation mode and choose three unknowns.", `${keys.casio991.equations} 1 3`),
          step(
            "Enter the numbers of the three equations, row by row.",
            "1 eq 1 eq 1 eq 6 eq 1 eq neg 1 eq 1 eq 2 eq 1 eq 1 eq neg 1 eq 0 eq",
          ),
        ],
        expect: ["x=1", "y=2", "z=3"],
      },
      {
        model: "casiocg",
        steps: [
          step("Open the equation mode and choose three unknowns.", "menu 5 f1 f2"),
          step(
            "Enter the numbers of the three equations, row by row.",
            "1 exe 1 exe 1 exe 6 exe 1 exe neg 1 exe 1 exe 2 exe 1 exe 1 exe neg 1 exe 0 exe",
          ),
          step("Solve the system.", "f1"),
        ],
        expect: ["X=1", "Y=2", "Z=3"],
      },
      {
        model: "ti84",
        label: "row reduction of a matrix",
        steps: [
          step(
            "Take rref( from the MATRIX MATH menu and type the numbers of the three equations as the rows of a matrix.",
            `${keys.ti84.rowReduction} ${matrixRow("1 comma 1 comma 1 comma 6")} ${matrixRow("1 comma neg 1 comma 1 comma 2")} ${matrixRow("1 comma 1 comma neg 1 comma 0")} 2nd sub rparen`,
          ),
          step("Reduce the rows.", "enter"),
        ],
        expect: ["[1 0 0 1]", "[0 1 0 2]", "[0 0 1 3]"],
        notes: [
          "rref( adds and subtracts multiples of the equations, as you do by hand, until each has only one unknown left. So the last column holds the solution from top to bottom: x is 1, y is 2 and z is 3.",
        ],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Take solve( from the Algebra menu. Type the three equations in braces, then the three unknowns in braces.",
            "menu 3 1 shift lparen xvar add y add z eq 6 comma xvar sub y add z eq 2 comma xvar add y sub z eq 0 shift rparen comma shift lparen xvar comma y comma z shift rparen rparen",
          ),
          step("Solve the system.", "enter"),
        ],
        expect: ["x=1 and y=2 and z=3"],
      },
    ],
    tips: [
      "Check the solution in all three equations. A mistyped number still gives an answer, but a wrong one.",
    ],
    related: ["solve-system-2x2", "matrix-inverse-determinant"],
  },
];
