/*
 * Builds the chapter on integrals, slopes and sums as a single constant, so the `example` and
 * `step` calls run once, when the module loads. Its three sections mix literal blocks for
 * formulas, text and notes with worked examples. An example joins a title, its steps in order and
 * the lines the display should show, and a step pairs the sentence for the reader with the same
 * presses as key names parted by spaces. Sentence and keys are written separately, so a change to
 * one has to be made in the other by hand.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, step } from "../../../writing/builders.ts";
import { radians } from "../keys.ts";

/**
 * Steps of an example continue one another: `0 right 3 eq` only works with the cursor where the
 * first step left it. A fraction needs two `right`, one to leave the denominator and one to reach
 * the lower end, while x² needs one. In `sin alpha rparen rparen` the first `rparen` types x and
 * the second closes the bracket. The sine example sets radians first, since in degrees its result
 * would be about 0.09 instead of 2, and it ends by restoring degrees for what follows. Expected
 * values: 3³/3 = 9, 3·2² = 12, 10·11·21/6 = 385 and 100·101/2 = 5050.
 */
export const calculus: ManualChapter = {
  id: "calculus",
  title: "Integrals, derivatives and sums",
  summary: "The area under a curve, the slope at a point, and the sum of a formula.",
  sections: [
    {
      id: "definite-integral",
      title: "Integrals",
      blocks: [
        {
          math: "\\int_0^3 x^2\\,dx = 9",
          caption: "The area between the curve and the x-axis, from 0 to 3.",
        },
        {
          p: "{{int}} opens three boxes: the function, the lower end and the upper end. {{right}} leads from one to the next, and {{alpha rparen}} types x.",
        },
        example(
          "The area under x² from 0 to 3",
          [
            step("Press ∫ and type x². Press ▶ to leave the function.", "int alpha rparen sq right"),
            step("Type 0, press ▶, type 3 and press =.", "0 right 3 eq"),
          ],
          ["9"],
        ),
        { note: "With sine, cosine and tangent, integrals and slopes need angles in radians." },
        example(
          "The area under one arch of the sine curve",
          [
            step(
              "In SETUP (SHIFT and MENU) choose Angle Unit, then Radian. Press ∫, type sin(x) and press ▶.",
              `${radians} int sin alpha rparen rparen right`,
            ),
            step(
              "Type 0, press ▶, type π with SHIFT and ×10ˣ, and press =. Then choose Degree again in SETUP.",
              "0 right shift ee eq shift menu 2 1",
            ),
          ],
          ["2"],
        ),
        example(
          "An integral without a value",
          [
            step(
              "Press ∫, type 1/x and press ▶ twice: out of the fraction, then to the lower end.",
              "int 1 frac alpha rparen right right",
            ),
            step("Integrate from −1 to 1. At 0 the curve has no end.", "neg 1 right 1 eq"),
          ],
          ["Math ERROR"],
        ),
      ],
    },
    {
      id: "derivative",
      title: "The slope at a point",
      blocks: [
        { math: "\\frac{d}{dx}\\,x^3=3x^2", caption: "At x = 2 the slope is 12." },
        { p: "{{shift int}} opens two boxes: the function and the x of the point." },
        example(
          "The slope of x³ at x = 2",
          [
            step(
              "Press SHIFT and ∫ and type x³, with SHIFT and x² for the cube. Press ▶, type 2 and press =.",
              "shift int alpha rparen shift sq right 2 eq",
            ),
          ],
          ["12"],
        ),
      ],
    },
    {
      id: "summation",
      title: "Sums",
      blocks: [
        {
          math: "\\sum_{x=1}^{10} x^2 = 1+4+9+\\dots+100",
          caption: "One term for each whole number from 1 to 10.",
        },
        { p: "{{shift logb}} opens three boxes: the formula with x, the first x and the last x." },
        { p: "The first and the last x must be whole numbers." },
        example(
          "Add the first ten squares",
          [
            step(
              "Press SHIFT and log□□, type x² and press ▶. Type 1, press ▶, type 10 and press =.",
              "shift logb alpha rparen sq right 1 right 1 0 eq",
            ),
          ],
          ["385"],
        ),
        example(
          "Add all numbers from 1 to 100",
          [
            step(
              "Press SHIFT and log□□, type x and press ▶. Type 1, press ▶, type 100 and press =.",
              "shift logb alpha rparen right 1 right 1 0 0 eq",
            ),
          ],
          ["5050"],
        ),
      ],
    },
  ],
};
