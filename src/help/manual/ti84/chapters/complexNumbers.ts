/*
 * Shows how to get complex answers, calculate with them and split them into parts. Two things
 * carry over between steps: the number format chosen on the mode screen, and the last answer. The
 * root of −4 depends on the first, so its example switches to a+bi, calculates and then switches
 * back to REAL. Examples that type i themselves need no such setting. The menu examples open the
 * CMPLX tab by keys, choose an item by its number and add the typed argument, with pressed joining
 * both halves into one sequence.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, pressed, screen, step, table } from "../../../writing/builders.ts";
import { modeSettingKeys, typedKeysEnter } from "../keys.ts";

/** To the left end first, or a calculator set to a+bi would go on to polar form. */
const chooseRectangular = "mode down down down down down left left right enter 2nd mode";

/**
 * chooseRectangular goes five rows down, left twice to reach REAL from any of the three choices,
 * then right once to a+bi. The way back counts the same row from zero: modeSettingKeys(5, -1). In
 * typed text #i stands for the imaginary unit, displayed as i. A menu item such as conj( brings
 * its opening bracket, so the typed argument has just the closing one. The value .927295218 needs
 * radians; degrees would give about 53.13. ►Polar follows 3+4i on an empty line because it works
 * on Ans: r=√(9+16)=5. String.raw keeps the backslash of \frac, which a plain string would read as
 * a form feed.
 */
export const complexNumbers: ManualChapter = {
  id: "complex-numbers",
  title: "Complex numbers",
  summary: "Get complex answers, calculate with them and take them apart.",
  sections: [
    {
      id: "complex-setup",
      title: "Switch complex answers on",
      blocks: [
        {
          p: "{{2nd dot}} types i, the imaginary unit. You can calculate with it at any time. The root of a negative number needs a setting: choose a+bi or re^θi in the sixth row of the {{mode}} screen. With REAL it gives an error.",
        },
        example(
          "The square root of −4",
          [
            step(
              "Press mode and move down to the row with REAL. Choose a+bi with the arrow keys and enter, and leave with 2nd mode.",
              chooseRectangular,
            ),
            step(
              "Press 2nd x² for the root, type −4 with the negative key, close the bracket and press enter. Then choose REAL again in the same way.",
              pressed(typedKeysEnter("√(~4)"), modeSettingKeys(5, -1)),
            ),
          ],
          ["√(⁻4)", "2i"],
          { formula: String.raw`\sqrt{-4}=2i` },
        ),
        example(
          "i squared",
          [step("Type i with 2nd and the point, then press x² and enter.", typedKeysEnter("#i²"))],
          ["i²", "⁻1"],
        ),
      ],
    },
    {
      id: "complex-arithmetic",
      title: "Calculate with complex numbers",
      blocks: [
        example(
          "A product",
          [step("Type (1+2i)(3−i) and press enter.", typedKeysEnter("(1+2#i)(3-#i)"))],
          ["(1+2i)(3−i)", "5+5i"],
          { formula: "(1+2i)(3-i)=3+5i-2i^2=5+5i" },
        ),
        example(
          "A quotient",
          [step("Type (3+4i)÷(1−2i) and press enter.", typedKeysEnter("(3+4#i)/(1-2#i)"))],
          ["(3+4i)/(1−2i)", "⁻1+2i"],
          { formula: String.raw`\frac{3+4i}{1-2i}=\frac{(3+4i)(1+2i)}{5}=-1+2i` },
        ),
      ],
    },
    {
      id: "complex-menu",
      title: "The CMPLX menu",
      blocks: [
        {
          p: "Press {{math}}, then {{right}} twice for the CMPLX tab. Its functions take a complex number apart.",
        },
        screen("math right right", "The CMPLX tab of the MATH menu."),
        table(
          ["Item", "Command", "Gives"],
          [
            ["1", "conj(", "The conjugate: the sign of the imaginary part changes."],
            ["2", "real(", "The real part."],
            ["3", "imag(", "The imaginary part, without i."],
            ["4", "angle(", "The angle θ of the polar form, in the angle unit of {{mode}}."],
            ["5", "abs(", "The distance r from 0."],
            ["6", "►Rect", "The number before it as a+bi."],
            ["7", "►Polar", "The number before it as re^(θi)."],
          ],
        ),
        example(
          "The conjugate of 3 + 4i",
          [
            step(
              "Choose 1:conj( in the CMPLX tab. Type 3+4i, close the bracket and press enter.",
              pressed("math right right 1", typedKeysEnter("3+4#i)")),
            ),
          ],
          ["conj(3+4i)", "3-4i"],
        ),
        example(
          "Real and imaginary part of 8 − 6i",
          [
            step(
              "Choose 2:real( in the CMPLX tab. Type 8−6i, close the bracket and press enter.",
              pressed("math right right 2", typedKeysEnter("8-6#i)")),
            ),
            step("Do the same with 3:imag(.", pressed("math right right 3", typedKeysEnter("8-6#i)"))),
          ],
          ["real(8−6i)", "8", "imag(8−6i)", "⁻6"],
        ),
        example(
          "The distance from 0",
          [
            step(
              "Choose 5:abs( in the CMPLX tab. Type 3+4i, close the bracket and press enter.",
              pressed("math right right 5", typedKeysEnter("3+4#i)")),
            ),
          ],
          ["abs(3+4i)", "5"],
          { formula: String.raw`|3+4i|=\sqrt{3^2+4^2}=5` },
        ),
        example(
          "The angle in radians",
          [
            step(
              "Choose 4:angle( in the CMPLX tab. Type 3+4i, close the bracket and press enter.",
              pressed("math right right 4", typedKeysEnter("3+4#i)")),
            ),
          ],
          ["angle(3+4i)", ".927295218"],
        ),
        example(
          "The last answer in polar form",
          [
            step("Type 3+4i and press enter.", typedKeysEnter("3+4#i")),
            step(
              "Choose 7:►Polar in the CMPLX tab and press enter. The calculator puts Ans, the last answer, in front.",
              "math right right 7 enter",
            ),
          ],
          ["Ans►Polar", "5e^(.927295218i)"],
          { formula: String.raw`3+4i=5e^{0.927\ldots i}` },
        ),
      ],
    },
    {
      id: "polar-display-mode",
      title: "Every answer in polar form",
      blocks: [
        {
          p: "►Polar changes one answer. To see every complex answer in polar form, choose re^θi on the {{mode}} screen.",
        },
        { see: ["modes#complex-setting"] },
      ],
    },
  ],
};
