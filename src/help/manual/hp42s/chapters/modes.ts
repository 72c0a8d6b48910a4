/*
 * Holds the manual's chapter on angle units, real or complex results and the number format, as one
 * constant object. Most of its worked examples change a setting, show the effect and then end with
 * a step that chooses a setting again, because the expected displays here are written for four
 * decimals and a decimal point. Scripts start from the shared menu constants and add the key that
 * lies below the wanted label, after `down` when the label is on the second page.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { openers } from "../../../writing/openers.ts";
import { DISP_MENU, MODES_MENU, realResults, sayDegrees, screenBlock, workedExample } from "../keys.ts";

/**
 * A step of two items, the sentence and its key script, shared by the FIX, SCI and ENG examples.
 * The script doesn't open DISP itself: `sigma` means FIX only while that menu is still open, so
 * the step before it must not end with `exit`. The format needs two digits, hence `0 4`. After `2
 * sqrt` and FIX 02 the display shows 1.41, and this step brings it to 1.4142. `as const` keeps the
 * pair a fixed tuple instead of a plain array of strings.
 */
const fourDecimalsAgain = [
  "For four decimals again, choose FIX, type 04 and press EXIT.",
  "sigma 0 4 exit",
] as const;

/**
 * The same key has another meaning on each page of MODES: `sigma` is DEG on the first and CPX on
 * the second, so the complex example would set degrees without its `down`. Both √−4 examples press
 * `4 chs sqrt`; the first expects Invalid Data and so needs real results to be in force. In the
 * DISP examples the expected line is the one after the format is restored, while `result` also
 * tells the passing one: 1234.5 in SCI 03 is 1.235E3, then 1,234.5000.
 */
export const modes: ManualChapter = {
  id: "modes",
  title: "Modes and display",
  summary: "The unit of angles, the form of complex numbers, and how many decimals you see.",
  sections: [
    {
      id: "modes-menu",
      title: "The MODES menu",
      blocks: [
        { p: "{{shift chs}} opens MODES. A ■ marks the choice that holds." },
        screenBlock(MODES_MENU, "The first page: the unit of angles, and the form of complex numbers."),
        screenBlock(`${MODES_MENU} down`, "The second page: whether real numbers may have complex results."),
        table(
          ["Label", "Page and key", "What it chooses"],
          [
            ["DEG", "1, {{sigma}}", "Degrees"],
            ["RAD", "1, {{inv}}", "Radians"],
            ["GRD", "1, {{sqrt}}", "Gradians: 400 are a full turn"],
            ["REC", "1, {{ln}}", "Complex numbers as two parts"],
            ["POL", "1, {{xeq}}", "Complex numbers as length and angle"],
            ["CPX", "2, {{sigma}}", "√−4 has a complex result"],
            ["REA", "2, {{inv}}", "√−4 shows a message"],
          ],
        ),
      ],
    },
    {
      id: "angle-mode",
      title: "The unit of angles",
      blocks: [
        {
          p: "The unit holds for {{sin}}, {{cos}} and {{tan}}, for the angles that they give back and for complex numbers.",
        },
        workedExample(
          "sin(π/6) in radians",
          [
            ["Press ⇧ MODES, choose RAD and press EXIT.", `${MODES_MENU} inv exit`],
            ["Press ⇧ π, 6 and ÷, then SIN.", "S rdn 6 div sin"],
            [sayDegrees, openers.hp42s.degrees],
          ],
          ["0.5000"],
        ),
        { note: "A wrong answer for an angle? Look for RADIAN or GRAD above the numbers." },
        { see: ["set-angle-mode"] },
      ],
    },
    {
      id: "complex-modes",
      title: "Real or complex results",
      blocks: [
        {
          p: "A new calculator gives only real results for real numbers. CPX on the second page of MODES allows complex ones.",
        },
        workedExample(
          "√−4 with real results",
          [["Type 4 and +/−. Press √x.", "4 chs sqrt"]],
          ["Invalid Data"],
        ),
        workedExample(
          "√−4 with complex results",
          [
            [
              "Press ⇧ MODES, turn the page with ▼, choose CPX and press EXIT.",
              `${MODES_MENU} down sigma exit`,
            ],
            ["Type 4 and +/−. Press √x.", "4 chs sqrt"],
            realResults,
          ],
          ["0.0000 i2.0000"],
        ),
      ],
    },
    {
      id: "display-format",
      title: "The number of decimals",
      blocks: [
        {
          p: "{{shift eex}} opens DISP. FIX, SCI and ENG ask for the number of decimals with two digits; ALL shows every digit.",
        },
        screenBlock(DISP_MENU, "R. and R, choose the decimal point or the decimal comma."),
        workedExample(
          "Two decimals",
          [
            [
              "Take the root of 2. Press ⇧ DISP, choose FIX and type 02.",
              `2 sqrt ${DISP_MENU} sigma 0 2`,
              true,
            ],
            fourDecimalsAgain,
          ],
          ["x: 1.4142"],
          { result: "1.41, and 1.4142 with four decimals again" },
        ),
        workedExample(
          "A power of ten",
          [
            ["Type 1234.5. Press ⇧ DISP, choose SCI and type 03.", `1234.5 ${DISP_MENU} inv 0 3`, true],
            fourDecimalsAgain,
          ],
          ["x: 1,234.5000"],
          { result: "1.235E3, that is 1.235 × 10³, and 1,234.5000 with four decimals again" },
        ),
        workedExample(
          "Powers in steps of three",
          [
            ["Type 12345. Press ⇧ DISP, choose ENG and type 03.", `12345 ${DISP_MENU} sqrt 0 3`, true],
            fourDecimalsAgain,
          ],
          ["x: 12,345.0000"],
          { result: "12.35E3, that is 12.35 × 10³, and 12,345.0000 with four decimals again" },
        ),
        workedExample(
          "A decimal comma",
          [
            ["Type 1234.5, press ⇧ DISP and choose R,.", `1234.5 ${DISP_MENU} xeq`, true],
            ["Choose R. for the decimal point and press EXIT.", "ln exit"],
          ],
          ["x: 1,234.5000"],
          { result: "1.234,5000, and 1,234.5000 with the decimal point again" },
        ),
        { note: "The display rounds, the calculator doesn't: it goes on with all 12 digits." },
        { see: ["rounding-and-display-format", "scientific-notation", "engineering-notation"] },
      ],
    },
  ],
};
