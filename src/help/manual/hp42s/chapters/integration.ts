/*
 * Explains numeric integration with two small programs, x² − 2 and eˣ, and the key scripts that
 * integrate them. Script fragments are kept as constants and joined with spaces into longer
 * scripts: a function program is recorded first, then the ∫f(x) menu is opened, and the limits are
 * set before the work starts. That order matters, since the menu can offer a function only after
 * its program exists. The last section goes one step further and records a second program that
 * carries out the integral itself, with its limits held in variables.
 */
import type { ManualChapter } from "../../../records.ts";
import { PGMFCN_MENU, parabola, program, screenBlock, workedExample } from "../keys.ts";

/** ∫f(x) is the key 8. */
const INTEGRAL = "S 8";
const LABEL = `${PGMFCN_MENU} sigma`;
/**
 * Presses the second key of PGM.FCN, RTN. The menu is opened again here instead of being taken as
 * open, so the fragment also works after keys that have put another menu on the display: in the
 * AREA script it comes right after the ∫f(x) choices, where a bare inv would mean ULM. It belongs
 * after the last step of a program and before S rs closes program mode.
 */
const RETURN = `${PGMFCN_MENU} inv`;

/** eˣ */
const exponential = program(
  "LBL FX, MVAR X, RCL X, eˣ and RTN",
  `${LABEL} @FX ${PGMFCN_MENU} down down sigma %X rcl @X S ln ${RETURN}`,
);

/**
 * In the ∫f(x) scripts the first sigma chooses the program FX and the second its variable X, so
 * another program recorded for these examples should keep both names, as the exponential one does.
 * From then on the same keys mean something else: sigma is LLM, inv is ULM and xeq is ∫. Thus 0
 * sigma 3 inv xeq sets the limits 0 and 3 and starts, giving 27/3 − 6 = 3. AREA stores LLIM and
 * ULIM before the integral step, because that step reads them when the program runs. Formulas with
 * TeX commands use String.raw, since an ordinary string would turn \f into a form feed.
 */
export const integration: ManualChapter = {
  id: "integration",
  title: "Integration",
  summary: "Write a function as a program and measure the area under it.",
  sections: [
    {
      id: "integ-concept",
      title: "The area under a function",
      blocks: [
        {
          p: "The function is a program with MVAR, as for the SOLVER. {{shift 8}} opens ∫f(x): choose the program, the variable and the limits.",
        },
        { math: String.raw`\int_0^3(x^2-2)\,dx=\frac{3^3}{3}-2\times3=3` },
        screenBlock(
          `${parabola.script} ${INTEGRAL} sigma sigma`,
          "LLM and ULM take the lower and the upper limit, ACC the accuracy. ∫ starts the work.",
        ),
        workedExample(
          "Set the upper limit 2",
          [
            [parabola.say, parabola.script],
            [
              "Press ⇧ ∫f(x), then the keys below FX and X. Type 2 and choose ULM.",
              `${INTEGRAL} sigma sigma 2 inv`,
            ],
          ],
          ["ULIM=2.0000"],
        ),
        workedExample(
          "x² − 2 from 0 to 3",
          [
            [parabola.say, parabola.script],
            ["Press ⇧ ∫f(x), then the keys below FX and X.", `${INTEGRAL} sigma sigma`],
            ["Type 0 and choose LLM, type 3 and choose ULM. Choose ∫.", "0 sigma 3 inv xeq"],
          ],
          ["∫=3.0000"],
        ),
        workedExample(
          "eˣ from 0 to 1",
          [
            [exponential.say, exponential.script],
            ["Press ⇧ ∫f(x), then the keys below FX and X.", `${INTEGRAL} sigma sigma`],
            ["Type 0 and choose LLM, type 1 and choose ULM. Choose ∫.", "0 sigma 1 inv xeq"],
          ],
          ["∫=1.7183"],
          { formula: String.raw`\int_0^1 e^x\,dx=e-1` },
        ),
        {
          note: "The result stands in X and its possible error in Y. For a quicker, rougher answer type 0.01 and choose ACC first.",
        },
        { see: ["rpn-integrate", "numeric-integral"] },
      ],
    },
    {
      id: "integ-in-programs",
      title: "Integrals in a program",
      blocks: [
        {
          p: "In a program PGMINT chooses the function and INTEG the variable. The limits are the variables LLIM and ULIM.",
        },
        workedExample(
          "A program for the area from 0 to 3",
          [
            [parabola.say, parabola.script],
            [
              "Open another new program: ⇧ GTO, . twice, ⇧ PRGM. Record LBL AREA, 0, STO LLIM, 3 and STO ULIM.",
              `S xeq dot dot S rs ${LABEL} @AREA 0 sto @LLIM 3 sto @ULIM`,
            ],
            [
              "Press ⇧ ∫f(x), then the keys below FX and X. Record RTN, close the program with ⇧ PRGM and press EXIT.",
              `${INTEGRAL} sigma sigma ${RETURN} S rs exit exit`,
            ],
            ["Press XEQ and ⇧ ALPHA, type AREA and press ENTER.", "xeq @AREA"],
          ],
          ["x: 3.0000"],
        ),
      ],
    },
  ],
};
