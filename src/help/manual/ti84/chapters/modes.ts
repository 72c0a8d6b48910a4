/*
 * Describes the calculator's settings: what they change, the keys that choose them and, for some,
 * the commands that do the same. The examples for number format, decimals, degrees and complex
 * answers run in a circle: set a mode, enter one calculation, then choose the old mode again, so
 * that the default in the table holds for what follows. The graph type, line style and diagnostics
 * examples leave their setting in place. The screen lines of an example belong to the moment when
 * its setting is active, so 1.2345E4 is listed even though NORMAL is chosen again afterwards.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, pressed, screen, step, table } from "../../../writing/builders.ts";
import {
  downEnterKeys,
  functionTypeKeys,
  modeSettingKeys,
  parametricTypeKeys,
  typedKeysEnter,
} from "../keys.ts";

/**
 * modeSettingKeys takes a row counted from 0 and a number of options to move, right when positive,
 * left when negative. The table counts rows from 1, so the angle unit, row 3, is index 2. Moves
 * start at the option now chosen: from FLOAT, 3 steps pass 0 and 1 and land on 2, 10/4 shows 2.50,
 * and -3 leads back. A pair must cancel out, or the old option is not restored. In the CATALOG,
 * AxesOn comes right after AxesOff, hence 6 and then 7 moves down. The dot example starts at FUNC,
 * since PAR may be on.
 */
export const modes: ManualChapter = {
  id: "modes",
  title: "Modes and settings",
  summary: "How numbers, angles, graphs, complex numbers and fractions are handled, and how to change it.",
  sections: [
    {
      id: "mode-screen",
      title: "The MODE screen",
      blocks: [
        {
          p: "{{mode}} opens the settings, one in each row. Go to a row with {{down}}, to an option with {{right}} or {{left}}, and press {{enter}} to choose it.",
        },
        screen("mode", "The settings of a new calculator. The ninth row appears when you move down."),
        table(
          ["Row", "Options", "At first"],
          [
            ["1 Number format", "NORMAL, SCI, ENG", "NORMAL"],
            ["2 Decimals", "FLOAT, 0 to 9", "FLOAT"],
            ["3 Angle unit", "RADIAN, DEGREE", "RADIAN"],
            ["4 Graph type", "FUNC, PAR, POL", "FUNC"],
            ["5 Line style", "CONNECTED, DOT", "CONNECTED"],
            ["6 Complex answers", "REAL, a+bi, re^θi", "REAL"],
            ["7 FRACTION TYPE", "n/d, Un/d", "n/d"],
            ["8 ANSWERS", "AUTO, DEC, FRAC", "AUTO"],
            ["9 STAT DIAGNOSTICS", "OFF, ON", "ON"],
          ],
        ),
        {
          note: "Moving to an option doesn't choose it. Press {{enter}} first, then {{2nd mode}} to leave. The option stays until you choose another.",
        },
      ],
    },
    {
      id: "number-format",
      title: "Number format: NORMAL, SCI and ENG",
      blocks: [
        {
          p: "NORMAL writes plain numbers where they fit. SCI always adds a power of ten, and ENG only powers that go in threes, as kilo and mega do.",
        },
        example(
          "12345 in scientific notation",
          [
            step("Press mode and go right to SCI. Press enter, then 2nd mode.", modeSettingKeys(0, 1)),
            step(
              "Enter 12345. Then choose NORMAL again in the same way.",
              pressed(typedKeysEnter("12345"), modeSettingKeys(0, -1)),
            ),
          ],
          ["1.2345E4"],
          { formula: "12345=1.2345\\cdot 10^4" },
        ),
        example(
          "12345 m in kilometres",
          [
            step("Press mode and go right to ENG. Press enter, then 2nd mode.", modeSettingKeys(0, 2)),
            step(
              "Enter 12345: E3 stands for kilo. Then choose NORMAL again.",
              pressed(typedKeysEnter("12345"), modeSettingKeys(0, -2)),
            ),
          ],
          ["12.345E3"],
        ),
      ],
    },
    {
      id: "decimal-places",
      title: "How many decimals",
      blocks: [
        {
          p: "FLOAT shows as many decimals as an answer needs. A number from 0 to 9 always shows that many.",
        },
        example(
          "Two decimals for money",
          [
            step(
              "Press mode and go down to FLOAT, then right to 2. Press enter, then 2nd mode.",
              modeSettingKeys(1, 3),
            ),
            step(
              "Share 10 among 4: enter 10 ÷ 4. Then choose FLOAT again in the same way.",
              pressed(typedKeysEnter("10/4"), modeSettingKeys(1, -3)),
            ),
          ],
          ["2.50"],
        ),
        example(
          "Whole numbers",
          [
            step(
              "Press mode and go down to FLOAT, then right to 0. Press enter, then 2nd mode.",
              modeSettingKeys(1, 1),
            ),
            step(
              "Enter 50 ÷ 3. Then choose FLOAT again.",
              pressed(typedKeysEnter("50/3"), modeSettingKeys(1, -1)),
            ),
          ],
          ["17"],
        ),
        {
          p: "Only the display is rounded. The next calculation uses all the digits: 50 ÷ 3 × 3 is 50 again, not 51.",
        },
      ],
    },
    {
      id: "angle-unit",
      title: "Radians or degrees",
      blocks: [
        {
          p: "The angle unit decides what 30 means in sin(30). The strip at the top of the screen shows RADIAN or DEGREE.",
        },
        example(
          "The sine of 30 radians",
          [step("A new calculator works in radians. Enter sin(30).", typedKeysEnter("sin(30)"))],
          ["sin(30)", "⁻.9880316241"],
        ),
        example(
          "The sine of 30 degrees",
          [
            step(
              "Press mode and go down to RADIAN, then right to DEGREE. Press enter, then 2nd mode.",
              modeSettingKeys(2, 1),
            ),
            step(
              "Enter sin(30). Then choose RADIAN again in the same way.",
              pressed(typedKeysEnter("sin(30)"), modeSettingKeys(2, -1)),
            ),
          ],
          ["sin(30)", ".5"],
        ),
      ],
    },
    {
      id: "graph-type-and-style",
      title: "Graph type and line style",
      blocks: [
        {
          p: "FUNC draws y from x, PAR draws x and y from T, and POL draws r from θ. The Y= editor shows the functions of the type you choose.",
        },
        example(
          "Parametric graphs",
          [
            step(
              "Press mode and go down to FUNC, then right to PAR. Press enter, then y= to see the pairs of functions.",
              pressed(parametricTypeKeys, "yeq"),
            ),
          ],
          ["■X1T=", "Y1T="],
        ),
        example(
          "Dots in place of a curve",
          [
            step(
              "Press mode, go down to the graph types, left to FUNC, and press enter. Go down to CONNECTED, then right to DOT, and press enter.",
              pressed(functionTypeKeys, "down right enter"),
            ),
          ],
          ["CONNECTED [DOT]"],
        ),
        { see: ["graphing#parametric-graphs"] },
      ],
    },
    {
      id: "complex-setting",
      title: "Complex answers",
      blocks: [
        {
          p: "With REAL, the square root of a negative number is an error, and {{clear}} closes its message. a+bi and re^θi give a complex answer, as a sum or by distance and angle.",
        },
        example(
          "No real answer",
          [step("Enter √(−4), with 2nd x² for √( and (−) for the sign.", typedKeysEnter("√(~4)"))],
          ["ERR:NONREAL ANS"],
        ),
        example(
          "The root as a+bi",
          [
            step(
              "Press mode and go down to REAL, then right to a+bi. Press enter, then 2nd mode.",
              modeSettingKeys(5, 1),
            ),
            step(
              "Enter √(−4). Then choose REAL again in the same way.",
              pressed(typedKeysEnter("√(~4)"), modeSettingKeys(5, -1)),
            ),
          ],
          ["2i"],
        ),
        example(
          "The root by distance and angle",
          [
            step(
              "Press mode and go down to REAL, then right to re^θi. Press enter, then 2nd mode.",
              modeSettingKeys(5, 2),
            ),
            step(
              "Enter √(−4): the distance is 2 and the angle π/2. Then choose REAL again.",
              pressed(typedKeysEnter("√(~4)"), modeSettingKeys(5, -2)),
            ),
          ],
          ["2e^(1.570796327i)"],
        ),
        { see: ["complex-numbers"] },
      ],
    },
    {
      id: "stat-diagnostics",
      title: "Statistics diagnostics",
      blocks: [
        {
          p: "A regression fits a curve to your data. With STAT DIAGNOSTICS on, it also shows r and r² or R², which tell how well the curve fits.",
        },
        example(
          "Make sure that r is shown",
          [
            step(
              "Press mode and go down to STAT DIAGNOSTICS, the last row. Go right to ON and press enter.",
              "mode down down down down down down down down right enter",
            ),
          ],
          ["STAT DIAGNOSTICS: OFF [ON]"],
        ),
      ],
    },
    {
      id: "mode-commands",
      title: "Settings as commands",
      blocks: [
        {
          p: "The CATALOG, {{2nd 0}}, has the settings as commands, which you can also use in programs. Press {{alpha}} and a letter to jump to it, and {{enter}} to type the command.",
        },
        table(
          ["Setting", "Commands"],
          [
            ["Numbers", "Normal, Sci, Eng, Float, Fix with the number of decimals"],
            ["Angles", "Radian, Degree"],
            ["Graph type", "Func, Param, Polar"],
            ["Line style", "Connected, Dot"],
            ["Complex answers", "Real, a+bi, re^θi"],
            [
              "Graph format",
              "RectGC, PolarGC, CoordOn, CoordOff, GridOn, GridOff, AxesOn, AxesOff, LabelOn, LabelOff, ExprOn, ExprOff",
            ],
          ],
        ),
        example(
          "Degrees by a command",
          [
            step(
              "Press 2nd 0, then alpha x⁻¹ to jump to D, go down to Degree and press enter to type it and enter again to run it. Then choose RADIAN on the MODE screen.",
              pressed("2nd 0 alpha inv down enter enter", modeSettingKeys(2, -1)),
            ),
          ],
          ["Degree", "Done"],
        ),
        example(
          "A graph without axes",
          [
            step(
              "Press 2nd 0, then alpha math to jump to A, go down to AxesOff and press enter twice. Do the same with AxesOn, the next item, to bring the axes back.",
              pressed(
                ["2nd", "0", "alpha", "math", ...downEnterKeys(6), "enter"],
                ["2nd", "0", "alpha", "math", ...downEnterKeys(7), "enter"],
              ),
            ),
          ],
          ["AxesOff", "Done"],
        ),
      ],
    },
  ],
};
