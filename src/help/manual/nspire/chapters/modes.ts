/*
 * Holds the manual chapter on the calculator's four settings as one data object, built once when
 * the module loads. Plain paragraphs and formulas are literal blocks, while the builders turn
 * rows, captions and key scripts into the rest. The examples share SETTINGS_SCRIPT, which opens
 * the settings, and add the arrows and enters that reach a line and change it. The script helpers
 * come from keys.ts, where they are tied to this calculator's key translator. The finished chapter
 * is taken up by index.ts, which decides its place in the manual.
 */
import type { ManualChapter } from "../../../records.ts";
import { flowDiagram, table } from "../../../writing/builders.ts";
import { SETTINGS_SCRIPT, scriptScreen, stepsExample } from "../keys.ts";

/**
 * Prose and script must agree press by press: › goes with ▶, ‹ with ◀, ⏎ with enter, ≈ with ctrl
 * and enter. Four settings mean four enters in total, or the new choice isn't kept: Angle takes
 * one before the arrow and three after, Display Digits two and two. Arrow counts follow the order
 * of the choices: Float 6 to Fix 2 is six steps to Float 12 and three more over Fix 0 and Fix 1,
 * so nine. Each example's second step calculates first, then goes back by the same count, which
 * leaves the values of a new calculator.
 */
export const modes: ManualChapter = {
  id: "modes",
  title: "Modes and settings",
  summary: "Exact or decimal answers, angle units, the number of digits, and complex answers.",
  sections: [
    {
      id: "open-settings",
      title: "Open the settings",
      blocks: [
        {
          p: "Press {{menu}} and 9 on the Calculator page, or {{home}} and 3 anywhere. The new settings count when you press {{enter}} on the last line, and they stay until you change them. {{esc}} keeps the old ones.",
        },
        scriptScreen(
          SETTINGS_SCRIPT,
          "The four settings of a new calculator. The chosen ones stand in brackets.",
        ),
        table(
          ["Setting", "Choices", "On a new calculator"],
          [
            ["Calculation Mode", "Auto, Exact, Approximate", "Auto"],
            ["Angle", "Radian, Degree, Gradian", "Radian"],
            ["Display Digits", "Float, Float 1 to Float 12, Fix 0 to Fix 12", "Float 6"],
            ["Real or Complex", "Real, Rectangular", "Real"],
          ],
        ),
        flowDiagram("How to change a setting.", [
          "{{menu}} 9",
          "Go to a setting with {{up}} and {{down}}",
          "Change it with {{left}} and {{right}}",
          "{{enter}} on each line to the last",
        ]),
      ],
    },
    {
      id: "calc-mode",
      title: "Exact or decimal answers",
      blocks: [
        {
          p: "Auto keeps answers exact and gives a decimal only when you type one. Exact turns your decimals into fractions. Approximate gives decimals always.",
        },
        stepsExample(
          "Always decimals",
          [
            [
              "Press menu and 9. Press ▶ twice for Approximate, then press enter four times to close the settings.",
              `${SETTINGS_SCRIPT}{right right enter enter enter enter}`,
            ],
            [
              "Type 1÷3 and press enter. Then set Auto again: menu, 9, ◀ twice and enter four times.",
              `1/3⏎${SETTINGS_SCRIPT}‹‹⏎⏎⏎⏎`,
            ],
          ],
          ["0.333333"],
        ),
        stepsExample(
          "Always fractions",
          [
            [
              "Press menu and 9. Press ▶ once for Exact, then press enter four times.",
              `${SETTINGS_SCRIPT}{right enter enter enter enter}`,
            ],
            [
              "Type 0.25+1÷3 and press enter. Then set Auto again: menu, 9, ◀ once and enter four times.",
              `0.25+1/3⏎${SETTINGS_SCRIPT}‹⏎⏎⏎⏎`,
            ],
          ],
          ["7/12"],
          { formula: "0.25+\\frac{1}{3}=\\frac{1}{4}+\\frac{1}{3}=\\frac{7}{12}" },
        ),
        stepsExample(
          "Solve an equation in decimals",
          [
            [
              "Press menu and 9. Press ▶ twice for Approximate, then press enter four times.",
              `${SETTINGS_SCRIPT}{right right enter enter enter enter}`,
            ],
            [
              "Type solve(x²=2,x), for x² the keys x and x², and press enter. Then set Auto again: menu, 9, ◀ twice and enter four times.",
              `solve(x²=2,x)⏎${SETTINGS_SCRIPT}‹‹⏎⏎⏎⏎`,
            ],
          ],
          ["x=-1.41421 or x=1.41421"],
        ),
      ],
    },
    {
      id: "angle-unit",
      title: "Degrees, radians or gradians",
      blocks: [
        {
          p: "The status line shows the unit. For one angle in degrees you need no setting: type the degree sign behind it.",
        },
        {
          math: "180^\\circ=\\pi\\ \\text{rad}=200\\ \\text{gon}",
          caption: "Half a turn in degrees, radians and gradians.",
        },
        stepsExample(
          "Calculate in degrees",
          [
            [
              "Press menu and 9, then enter for the line Angle. Press ▶ once for Degree, then press enter three times.",
              `${SETTINGS_SCRIPT}{enter right enter enter enter}`,
            ],
            [
              "Press sin, type 30, close the bracket and press enter. Then set Radian again: menu, 9, enter, ◀ once and enter three times.",
              `{sin}30)⏎${SETTINGS_SCRIPT}⏎‹⏎⏎⏎`,
            ],
          ],
          ["1/2"],
        ),
        stepsExample(
          "An angle in gradians",
          [
            [
              "Press menu and 9, then enter for the line Angle. Press ▶ twice for Gradian, then press enter three times.",
              `${SETTINGS_SCRIPT}{enter right right enter enter enter}`,
            ],
            [
              "Press ctrl and sin for sin⁻¹, type 0.3, close the bracket and press enter. Then set Radian again: menu, 9, enter, ◀ twice and enter three times.",
              `{ctrl sin}0.3)⏎${SETTINGS_SCRIPT}⏎‹‹⏎⏎⏎`,
            ],
          ],
          ["19.3973"],
        ),
      ],
    },
    {
      id: "display-digits",
      title: "How many digits you see",
      blocks: [
        {
          p: "Float 6 shows up to six digits. Fix 2 always shows two decimals, as for money. The calculator goes on with all digits, whatever it shows.",
        },
        stepsExample(
          "Two decimals",
          [
            [
              "Press menu and 9, then enter twice for Display Digits. Press ▶ nine times, until you see Fix 2, and press enter twice.",
              `${SETTINGS_SCRIPT}{enter enter}›››››››››{enter enter}`,
            ],
            [
              "Type 2÷3, then press ctrl and enter. Then set Float 6 again: menu, 9, enter twice, ◀ nine times and enter twice.",
              `2/3≈${SETTINGS_SCRIPT}⏎⏎‹‹‹‹‹‹‹‹‹⏎⏎`,
            ],
          ],
          ["0.67"],
        ),
        stepsExample(
          "Ten digits",
          [
            [
              "Press menu and 9, then enter twice for Display Digits. Press ▶ four times, until you see Float 10, and press enter twice.",
              `${SETTINGS_SCRIPT}{enter enter}››››{enter enter}`,
            ],
            [
              "Press π, then ctrl and enter. Then set Float 6 again: menu, 9, enter twice, ◀ four times and enter twice.",
              `π≈${SETTINGS_SCRIPT}⏎⏎‹‹‹‹⏎⏎`,
            ],
          ],
          ["3.141592654"],
        ),
      ],
    },
    {
      id: "complex-mode",
      title: "Allow complex answers",
      blocks: [
        {
          p: "In the setting Real, the root of a negative number is an error. Rectangular gives the answer with i, and the status line shows a+bi.",
        },
        scriptScreen("√(~4)›⏎", "√(−4) in the setting Real."),
        stepsExample(
          "The square root of −9",
          [
            [
              "Press menu and 9, then enter three times for the last line. Press ▶ for Rectangular and press enter.",
              `${SETTINGS_SCRIPT}{enter enter enter right enter}`,
            ],
            [
              "Press ctrl and x² for the root, type −9 with the key (−) and press enter. Then set Real again: menu, 9, enter three times, ◀ and enter.",
              `√~9⏎${SETTINGS_SCRIPT}⏎⏎⏎‹⏎`,
            ],
          ],
          ["3·i"],
          { formula: "\\sqrt{-9}=3i" },
        ),
      ],
    },
  ],
};
