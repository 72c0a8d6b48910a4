/*
 * Builds the chapter on the calculator's functions: trigonometry, the MATH and OPTN bars,
 * probability, rounding, hyperbolic functions and lists. Prose and tables tell where a label is
 * found, and the examples then walk the same path of F keys, so a label and its key must agree in
 * both places. Angle settings are shared steps, placed first in the examples whose answers depend
 * on the unit; their key strings come from the keys module, while the sentences are written here.
 * Examples end with display strings, often the typed line and then the answer, and a separate
 * result text serves where the answer varies.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step, table } from "../../../writing/builders.ts";
import { degrees, radians } from "../keys.ts";

/**
 * The angle unit stays as it was last set, so examples that count in degrees begin with this step
 * and don't rely on what came before. With it sin(30) is 1/2; in radians the same keys would give
 * about −0.988. It also stands before Pol( and Rec(, whose angles use the unit: (3, 4) gives
 * length 5 and angle 53.13, and 10 at 30° gives 5√3 and 5. A last bracket may stay open, as in
 * "sin(30", but the two sines need rparen after 30, or the second sine would be added inside the
 * first.
 */
const setDegrees = step("Press SHIFT and MENU. Go down to Angle, press F2 for Deg and then EXIT.", degrees);
/**
 * Gives radians to the examples whose answers contain π or rest on it: sin(π÷3) is √3/2, and the
 * angle whose sine is 1 is π/2, where degrees would give 90. The example with cos(60°) starts from
 * radians on purpose for the reader: the degree sign makes that one angle count as 60 degrees, so
 * the answer is 1/2 although the setting is unchanged. In degrees the sign would make no
 * difference there, and the example would show nothing. Keep the sentence in step with the
 * imported keys, which must end outside the setup screen so that the next step can type.
 */
const setRadians = step("Press SHIFT and MENU. Go down to Angle, press F1 for Rad and then EXIT.", radians);

/**
 * Some keys are easy to lose when editing. In "A distance inside a longer line" right leaves the
 * bars, so 10−|2−6|×2 is 10 − 4 × 2 = 2; without it the ×2 would stay inside and give 10 − |2 −
 * 12| = 0. Int and Intg differ only below zero, hence −3.7, which gives −3 and −4. After a list is
 * stored the LIST labels are still there, so the next step begins with f1 and no optn. RanInt
 * closes with the typed line alone, since its number changes. Backslashes in math strings are
 * doubled to yield one each.
 */
export const functions: ManualChapter = {
  id: "functions",
  title: "Functions and the OPTN and MATH bars",
  summary: "Angles, integrals, probability, rounding and lists, and where to find all other functions.",
  sections: [
    {
      id: "trig",
      title: "Sine, cosine and tangent",
      blocks: [
        {
          p: "A new calculator takes angles in radians: R stands at the top of the display. The unit that you choose stays until you change it.",
        },
        example(
          "The sine of 30 degrees",
          [setDegrees, step("Press sin, type 30 and press EXE.", "sin 3 0 exe")],
          ["sin(30", "1/2"],
        ),
        example(
          "The sine of π/3",
          [
            setRadians,
            step(
              "Press sin, then SHIFT and ×10ˣ for π. Divide by 3 and press EXE.",
              "sin shift ee div 3 exe",
            ),
          ],
          ["sin(π÷3", "√3/2"],
        ),
        example(
          "Two sines in one line",
          [
            setDegrees,
            step(
              "Press sin, type 30 and close the bracket. Add sin(90) and press EXE.",
              "sin 3 0 rparen add sin 9 0 exe",
            ),
          ],
          ["sin(30)+sin(90", "3/2"],
        ),
        example(
          "The angle whose sine is 0.5",
          [setDegrees, step("Press SHIFT and sin. Type 0.5 and press EXE.", "shift sin 0 dot 5 exe")],
          ["30"],
        ),
        example(
          "The angle of a slope of 3 in 4",
          [setDegrees, step("Press SHIFT and tan. Type 3 ÷ 4 and press EXE.", "shift tan 3 div 4 exe")],
          ["36.86989765"],
        ),
        example(
          "An angle in radians",
          [setRadians, step("Press SHIFT and sin. Type 1 and press EXE.", "shift sin 1 exe")],
          ["π/2"],
        ),
        example(
          "A single angle in degrees",
          [
            setRadians,
            step("Press cos and type 60. Press OPTN, F6 and F3 for ANGLE.", "cos 6 0 optn f6 f3"),
            step("Press F1 for the degree sign, then EXE.", "f1 exe"),
          ],
          ["cos(60°", "1/2"],
        ),
      ],
    },
    {
      id: "math-bar",
      title: "Integrals, slopes and sums",
      blocks: [
        {
          math: "\\begin{gathered}\\int_0^3 x^2\\,dx=9 \\qquad \\frac{d}{dx}\\,x^2\\Big|_{x=3}=6 \\\\[1ex] \\sum_{x=1}^{10}x^2=385\\end{gathered}",
          caption: "The area under a curve, its slope at one place, and a sum. {{xt}} types x.",
        },
        {
          p: "In Run-Matrix {{f4}} opens MATH. Its labels type a form with boxes, and {{right}} leads from box to box.",
        },
        table(
          ["MATH", "What it types"],
          [
            ["{{f1}} logab", "A logarithm: first the base, then the number"],
            ["{{f2}} Abs", "A number without its sign"],
            ["{{f3}} d/dx", "The slope of a curve: the function, then the place"],
            ["{{f4}} ∫dx", "An integral: the function, then from where to where"],
            ["{{f5}} Σ(", "A sum: the formula, then the first and the last x"],
            ["{{f6}} {{f1}} ⁿ√", "Any root: its number, then what is under it"],
            ["{{f6}} {{f2}} a⌟b/c", "A mixed number"],
          ],
        ),
        example(
          "The area under x² from 0 to 3",
          [
            step("Press F4, then F4 again for the integral.", "f4 f4"),
            step("Type x² and press ▶. Type 0, press ▶, type 3 and press EXE.", "xt sq right 0 right 3 exe"),
          ],
          ["∫(X²,0,3)", "9"],
        ),
        example(
          "The slope of x² at 3",
          [step("Press F4 and F3. Type x², press ▶, type 3 and press EXE.", "f4 f3 xt sq right 3 exe")],
          ["d/dx(X²,3)", "6"],
        ),
        example(
          "Add the squares from 1 to 10",
          [
            step("Press F4, then F5 for the sum.", "f4 f5"),
            step(
              "Type x² and press ▶. Type 1, press ▶, type 10 and press EXE.",
              "xt sq right 1 right 1 0 exe",
            ),
          ],
          ["385"],
        ),
        example(
          "A distance inside a longer line",
          [
            step("Type 10 −, then press F4 and F2.", "1 0 sub f4 f2"),
            step(
              "Type 2 − 6 and press ▶ to leave the bars. Multiply by 2 and press EXE.",
              "2 sub 6 right mul 2 exe",
            ),
          ],
          ["10−|2−6|×2", "2"],
        ),
      ],
    },
    {
      id: "optn-bar",
      title: "All other functions",
      blocks: [
        screen("optn f2", "OPTN and F2 show the functions for matrices. F6 leads to the others."),
        {
          p: "In Run-Matrix {{optn}} opens eight groups of functions. {{f6}} leads to the last three, and {{exit}} goes back.",
        },
        table(
          ["OPTN", "What is in it"],
          [
            ["{{f1}} LIST", "Lists: sum, mean, largest and smallest value"],
            ["{{f2}} MAT", "Matrices: names, determinant and others"],
            ["{{f3}} CPLX", "Complex numbers: i, length and angle"],
            ["{{f4}} CALC", "Slopes, integrals, sums and logarithms"],
            ["{{f5}} HYPRBL", "Hyperbolic functions"],
            ["{{f6}} {{f1}} PROB", "Factorials, selections and random numbers"],
            ["{{f6}} {{f2}} NUMRIC", "Rounding, common divisor and multiple"],
            ["{{f6}} {{f3}} ANGLE", "Degree signs, lengths and angles of points"],
          ],
        ),
        example(
          "How far is the point (3, 4) from the origin?",
          [
            setDegrees,
            step("Press OPTN, F6 and F3 for ANGLE, then F3 for Pol(.", "optn f6 f3 f3"),
            step("Type 3, a comma and 4. Press EXE for the length and the angle.", "3 comma 4 exe"),
          ],
          ["{5,53.13010235}"],
        ),
        example(
          "Where is the point at 10 m and 30°?",
          [
            setDegrees,
            step("Press OPTN, F6 and F3 for ANGLE, then F4 for Rec(.", "optn f6 f3 f4"),
            step("Type 10, a comma and 30. Press EXE for x and y.", "1 0 comma 3 0 exe"),
          ],
          ["{5√3,5}"],
        ),
      ],
    },
    {
      id: "probability",
      title: "Factorials, selections and random numbers",
      blocks: [
        {
          math: "{}_5P_2=5\\cdot 4=20 \\qquad {}_5C_2=\\frac{5\\cdot 4}{2}=10",
          caption: "Two out of five: P where the order counts, C where it doesn't.",
        },
        { p: "{{optn}} {{f6}} {{f1}} opens PROB. Type the first number before you choose x!, nPr or nCr." },
        example(
          "In how many ways can 6 people queue?",
          [step("Type 6, press OPTN, F6 and F1, then F1 for x!. Press EXE.", "6 optn f6 f1 f1 exe")],
          ["6!", "720"],
        ),
        example(
          "Choose 2 people out of 5",
          [
            step(
              "Type 5, press OPTN, F6 and F1, then F3 for nCr. Type 2 and press EXE.",
              "5 optn f6 f1 f3 2 exe",
            ),
          ],
          ["5C2", "10"],
        ),
        example(
          "First and second place among 5 runners",
          [
            step(
              "Type 5, press OPTN, F6 and F1, then F2 for nPr. Type 2 and press EXE.",
              "5 optn f6 f1 f2 2 exe",
            ),
          ],
          ["5P2", "20"],
        ),
        example(
          "Throw a die",
          [
            step("Press OPTN, F6 and F1, then F5 for RanInt.", "optn f6 f1 f5"),
            step("Type 1, a comma and 6, and press EXE.", "1 comma 6 exe"),
          ],
          ["RanInt#(1,6"],
          { result: "a whole number from 1 to 6, another one each time" },
        ),
      ],
    },
    {
      id: "numeric-functions",
      title: "Rounding, common divisor and multiple",
      blocks: [
        {
          p: "{{optn}} {{f6}} {{f2}} opens NUMRIC. Int cuts the decimals off, and Intg rounds down. GCD and LCM are behind {{f6}}.",
        },
        example(
          "Cut the decimals off",
          [
            step(
              "Press OPTN, F6 and F2, then F2 for Int. Type −3.7 and press EXE.",
              "optn f6 f2 f2 neg 3 dot 7 exe",
            ),
          ],
          ["Int -3.7", "-3"],
        ),
        example(
          "Round down",
          [
            step(
              "Press OPTN, F6 and F2, then F5 for Intg. Type −3.7 and press EXE.",
              "optn f6 f2 f5 neg 3 dot 7 exe",
            ),
          ],
          ["Intg -3.7", "-4"],
        ),
        example(
          "The greatest common divisor of 48 and 18",
          [
            step("Press OPTN, F6 and F2. Press F6 for more labels and F1 for GCD.", "optn f6 f2 f6 f1"),
            step("Type 48, a comma and 18, and press EXE.", "4 8 comma 1 8 exe"),
          ],
          ["GCD(48,18", "6"],
        ),
        example(
          "The least common multiple of 4 and 6",
          [
            step("Press OPTN, F6 and F2. Press F6 for more labels and F2 for LCM.", "optn f6 f2 f6 f2"),
            step("Type 4, a comma and 6, and press EXE.", "4 comma 6 exe"),
          ],
          ["LCM(4,6", "12"],
        ),
      ],
    },
    {
      id: "hyperbolic",
      title: "Hyperbolic functions",
      blocks: [
        { p: "{{optn}} {{f5}} opens sinh, cosh and tanh and their inverse functions." },
        example(
          "The hyperbolic sine of 1",
          [step("Press OPTN and F5, then F1 for sinh. Type 1 and press EXE.", "optn f5 f1 1 exe")],
          ["1.175201194"],
        ),
        example(
          "Which number has the hyperbolic cosine 2?",
          [step("Press OPTN and F5, then F5 for cosh⁻¹. Type 2 and press EXE.", "optn f5 f5 2 exe")],
          ["1.316957897"],
        ),
      ],
    },
    {
      id: "lists-in-run",
      title: "Lists in a calculation",
      blocks: [
        {
          p: "A list stands in braces: {{shift mul}} opens it and {{shift div}} closes it. A calculation with a list works on each of its numbers. {{optn}} {{f1}} has functions for whole lists.",
        },
        example(
          "Double three numbers",
          [
            step(
              "Type {1,2,3}, with SHIFT and × for { and SHIFT and ÷ for }.",
              "shift mul 1 comma 2 comma 3 shift div",
            ),
            step("Multiply by 2 and press EXE.", "mul 2 exe"),
          ],
          ["{2,4,6}"],
        ),
        example(
          "The squares from 1 to 5",
          [
            step("Press OPTN and F1, then F5 for Seq.", "optn f1 f5"),
            step("Type the formula x² and its letter x, each with a comma.", "xt sq comma xt comma"),
            step("Type the first x, the last x and the step: 1,5,1. Press EXE.", "1 comma 5 comma 1 exe"),
          ],
          ["{1,4,9,16,25}"],
        ),
        example(
          "The mean of three numbers",
          [
            step("Press OPTN and F1, then F6 for more labels and F3 for Mean.", "optn f1 f6 f3"),
            step("Type {4,8,9} and press EXE.", "shift mul 4 comma 8 comma 9 shift div exe"),
          ],
          ["Mean({4,8,9}", "7"],
        ),
        example(
          "Add up a list",
          [
            step("Press OPTN and F1. Press F6 twice, then F1 for Sum.", "optn f1 f6 f6 f1"),
            step("Type {4,8,9} and press EXE.", "shift mul 4 comma 8 comma 9 shift div exe"),
          ],
          ["Sum {4,8,9}", "21"],
        ),
        example(
          "Store a list and use it",
          [
            step(
              "Type {1,2}, press →, then OPTN, F1 and F1 for List. Type 1 and press EXE.",
              "shift mul 1 comma 2 shift div store optn f1 f1 1 exe",
            ),
            step("Press F1 for List again. Type 1, multiply by 3 and press EXE.", "f1 1 mul 3 exe"),
          ],
          ["List 1×3", "{3,6}"],
        ),
      ],
    },
  ],
};
