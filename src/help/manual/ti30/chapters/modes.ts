/*
 * Explains the calculator's settings, first the MODE screen as a whole and then angle unit, number
 * format, decimal places and layout. Examples join constants from keys.ts, which change a setting,
 * with the presses of the calculation itself. The space between a constant and the next key in a
 * template literal keeps the names apart; without it, two names would run together. The order
 * suits a reader who works straight through: the angle examples return to DEG, the one for two
 * decimals chooses NORM again, and the last one goes back to FLOAT before CLASSIC and ends with
 * MATHPRINT.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, flowDiagram, screen, step, table } from "../../../writing/builders.ts";
import {
  CLASSIC_MODE_KEYS,
  DEG_AGAIN_KEYS,
  ENG_MODE_KEYS,
  FIX2_MODE_KEYS,
  GRAD_MODE_KEYS,
  MATHPRINT_MODE_KEYS,
  RAD_MODE_KEYS,
  SCI_MODE_KEYS,
} from "../keys.ts";

/**
 * GRAD is third in DEG, RAD, GRAD, so the way back is two presses of left, then enter to set DEG
 * and clear to close MODE; without enter the unit would stay GRAD. The sin key opens its own
 * bracket, so the sequences hold rparen but no lparen. 12345 is 1.2345 × 10⁴ with SCI but 12.345 ×
 * 10³ with ENG, whose powers are multiples of 3; result gives the readable form beside the E
 * notation. With two decimals, 12.5 ÷ 3 = 4.1666… shows as 4.17. The last example needs CLASSIC,
 * as 1 ÷ 4 would otherwise stay the exact 1/4.
 */
export const modes: ManualChapter = {
  id: "modes",
  title: "Settings",
  summary: "Choose the angle unit and how answers are shown.",
  sections: [
    {
      id: "mode-screen",
      title: "The MODE screen",
      blocks: [
        screen("mode", "MODE. The fifth row appears when you press ▼."),
        flowDiagram("How to change a setting.", [
          "{{mode}}",
          "{{up}} or {{down}} to the row",
          "{{left}} or {{right}} to the choice",
          "{{enter}}, then {{clear}}",
        ]),
        { p: "Square brackets show what is set in each row. The small arrow shows where you are." },
        table(
          ["Row", "Choices", "At first"],
          [
            ["Angle unit", "DEG, RAD, GRAD", "DEG"],
            ["Number format", "NORM, SCI, ENG", "NORM"],
            ["Decimal places", "FLOAT, 0 to 9", "FLOAT"],
            ["Complex answers", "REAL, a+bi, r∠θ", "REAL"],
            ["Layout", "CLASSIC, MATHPRINT", "MATHPRINT"],
          ],
        ),
        {
          note: "Moving to a choice doesn't set it yet: press {{enter}}. It then stays until you choose another.",
        },
      ],
    },
    {
      id: "angle-unit",
      title: "Degrees, radians and gradians",
      blocks: [
        {
          p: "A right angle is 90 in DEG, π/2 in RAD and 100 in GRAD. The letter D, R or G at the top of the display tells what is set.",
        },
        example(
          "The sine of a right angle in radians",
          [
            step(
              "Choose RAD in the first row of MODE and work out sin(π ÷ 2). Afterwards choose DEG again.",
              `${RAD_MODE_KEYS} sin pi div 2 rparen enter ${DEG_AGAIN_KEYS}`,
            ),
          ],
          ["sin(π÷2)", "1"],
        ),
        example(
          "The same angle in gradians",
          [
            step(
              "Choose GRAD in the first row of MODE and work out sin(100). Afterwards choose DEG again.",
              `${GRAD_MODE_KEYS} sin 1 0 0 rparen enter mode left left enter clear`,
            ),
          ],
          ["sin(100)", "1"],
        ),
        { see: ["set-angle-mode", "degrees-radians-convert"] },
      ],
    },
    {
      id: "number-format",
      title: "Answers with powers of ten",
      blocks: [
        {
          p: "SCI puts one digit before the point, and ENG uses the powers 3, 6, 9 and so on. Choose NORM to get back to plain numbers.",
        },
        example(
          "12345 with SCI",
          [
            step(
              "Choose SCI in the second row of MODE. Then enter 12345.",
              `${SCI_MODE_KEYS} 1 2 3 4 5 enter`,
            ),
          ],
          ["1.2345E4"],
          { result: "1.2345 × 10⁴" },
        ),
        example(
          "12345 with ENG",
          [
            step(
              "Choose ENG in the second row of MODE. Then enter 12345.",
              `${ENG_MODE_KEYS} 1 2 3 4 5 enter`,
            ),
          ],
          ["12.345E3"],
          { result: "12.345 × 10³" },
        ),
        { see: ["scientific-notation", "engineering-notation", "rounding-and-display-format"] },
      ],
    },
    {
      id: "decimal-places",
      title: "A fixed number of decimals",
      blocks: [
        {
          p: "A digit in the third row of {{mode}} rounds what you see, but the calculator goes on with all digits. Exact answers such as 2/3 stay as they are, and FLOAT ends the rounding.",
        },
        example(
          "Two decimals",
          [
            step(
              "Choose NORM in the second row of MODE and 2 in the third. Then work out 12.5 ÷ 3.",
              `${FIX2_MODE_KEYS} 1 2 dot 5 div 3 enter`,
            ),
          ],
          ["12.5÷3", "4.17"],
        ),
      ],
    },
    {
      id: "classic-style",
      title: "Lines without textbook layout",
      blocks: [
        {
          p: "CLASSIC shows each calculation on one line and gives decimals in place of roots and π.",
        },
        example(
          "A decimal with CLASSIC",
          [
            step(
              "Choose FLOAT in the third row of MODE and CLASSIC in the last. Work out 1 ÷ 4, then choose MATHPRINT again.",
              `${CLASSIC_MODE_KEYS} 1 div 4 enter ${MATHPRINT_MODE_KEYS}`,
            ),
          ],
          ["1÷4", "0.25"],
        ),
      ],
    },
  ],
};
