/*
 * Describes complex arithmetic as chapter data, with examples that depend on the settings of the
 * calculator. The examples set the mode they need at their start, through key strings imported
 * from the keys module, so none relies on what an earlier example left behind. Three switch to
 * a+bi, and the last chooses Real in order to show the error that a root of a negative number then
 * gives.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step } from "../../../writing/builders.ts";
import { complexNumbers, degrees, realNumbers } from "../keys.ts";

/**
 * Shared by the three examples that expect a complex or polar calculation to work. It has to come
 * before the typing, since it leads through SET UP and ends with EXIT. The sentence and the
 * imported key string describe the same presses, so a change to one calls for a change to the
 * other.
 */
const setComplex = step(
  "Press SHIFT and MENU. Go down to Complex Mode, press F2 for a+bi and then EXIT.",
  complexNumbers,
);

/**
 * Exported as complex because complexNumbers is already the name of the imported keys. The product
 * is 2 − 2i + 3i + 3 = 5 + i, as −3i² adds 3. The length is √(9 + 16) = 5; there F1 can type i
 * because OPTN and F3 have opened that menu, while the first example uses ALPHA. The polar example
 * sets degrees first: 2cos 60° = 1 and 2sin 60° = √3, and 60 taken as radians would give another
 * answer.
 */
export const complex: ManualChapter = {
  id: "complex",
  title: "Complex numbers",
  summary: "Type i, calculate with complex numbers, and use their length and angle.",
  sections: [
    {
      id: "complex-arithmetic",
      title: "Calculate with i",
      blocks: [
        screen("optn f3", "OPTN and F3 show i and the functions for complex numbers."),
        {
          p: "{{alpha ee}} types i, and {{shift xt}} types ∠ between a length and an angle. Choose a+bi in SET UP, so that roots of negative numbers have an answer too.",
        },
        example(
          "Multiply 2 + 3i and 1 − i",
          [
            setComplex,
            step(
              "Type (2 + 3i) × (1 − i), with ALPHA and ×10ˣ for i. Press EXE.",
              "lparen 2 add 3 alpha ee rparen mul lparen 1 sub alpha ee rparen exe",
            ),
          ],
          ["(2+3i)×(1−i)", "5+i"],
        ),
        example(
          "The length of 3 + 4i",
          [
            setComplex,
            step("Press OPTN and F3, then F2 for Abs.", "optn f3 f2"),
            step("Type (3 + 4i) with F1 for i. Press EXE.", "lparen 3 add 4 f1 rparen exe"),
          ],
          ["Abs (3+4i)", "5"],
        ),
        example(
          "From length 2 and angle 60° to a+bi",
          [
            step("Press SHIFT and MENU. Go down to Angle and press F2 for Deg, then EXIT.", degrees),
            setComplex,
            step("Type 2, press SHIFT and X,θ,T for ∠, and type 60. Press EXE.", "2 shift xt 6 0 exe"),
          ],
          ["2∠60", "1+√3i"],
        ),
        example(
          "What happens with Real",
          [
            step(
              "Press SHIFT and MENU. Go down to Complex Mode, press F1 for Real and then EXIT.",
              realNumbers,
            ),
            step("Type √(−4), with SHIFT and x² for the root, and press EXE.", "shift sq neg 4 exe"),
          ],
          ["Non-Real ERROR"],
        ),
      ],
    },
  ],
};
