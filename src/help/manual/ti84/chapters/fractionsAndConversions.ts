/*
 * Builds the chapter on changing the form of a number: decimals and fractions, mixed numbers,
 * degrees with minutes and seconds, and rectangular and polar coordinates. Conversions are reached
 * through menu keys, so an example usually types a value, adds the command from the math or 2nd
 * apps menu and presses enter. Where a result depends on a setting, the example changes the mode
 * first, calculates, and puts the mode back in its last step. The paired calls of modeSettingKeys
 * do this: the same row with the opposite sign, such as (7, 2) and later (7, -2).
 */
import type { ManualChapter } from "../../../records.ts";
import { example, pressed, screen, step, table } from "../../../writing/builders.ts";
import { modeSettingKeys, typedKeys, typedKeysEnter } from "../keys.ts";

/**
 * Whether enter comes before the conversion decides the expected line. ".375" is typed without it,
 * so the line reads .375►Frac; 1/3+2/5 is entered first, so math 1 begins an empty line and gives
 * Ans►Frac. P►Rx( can stay in radian mode because the ° sign marks its 60 as degrees. R►Pθ(
 * returns an angle, whose unit follows the mode, hence the switch to DEGREE to get 45. For ►DMS,
 * .7525 × 60 = 45.15 minutes and .15 × 60 = 9 seconds. Backslashes in formulas are doubled, since
 * "\f" and "\t" are escapes in ordinary strings.
 */
export const fractionsAndConversions: ManualChapter = {
  id: "fractions-and-conversions",
  title: "Fractions, angles and conversions",
  summary:
    "Turn decimals into fractions and back, write angles in minutes and seconds, and change coordinates.",
  sections: [
    {
      id: "decimal-to-fraction",
      title: "From a decimal to a fraction",
      blocks: [
        { p: "►Frac shows a number as a fraction in lowest terms. It stands at the end of a line." },
        {
          diagram: {
            kind: "flow",
            caption: "Begin on an empty line to convert the last answer.",
            steps: ["Type the number.", "{{math}}", "1:►Frac", "{{enter}}"],
          },
        },
        example(
          ".375 as a fraction",
          [step("Type .375.", typedKeys(".375")), step("Press math, 1 and enter.", "math 1 enter")],
          [".375►Frac", "3/8"],
          { formula: "0.375=\\frac{375}{1000}=\\frac{3}{8}" },
        ),
        example(
          "A sum of fractions",
          [
            step("Enter 1/3 + 2/5. The answer is a decimal.", typedKeysEnter("1/3+2/5")),
            step("Press math, 1 and enter to convert it.", "math 1 enter"),
          ],
          ["Ans►Frac", "11/15"],
          { formula: "\\frac{1}{3}+\\frac{2}{5}=\\frac{5}{15}+\\frac{6}{15}" },
        ),
        {
          p: "A fraction is found when its lower number is below 10000. All other numbers, such as π or √(2), stay decimals.",
        },
        {
          p: "The FRAC tab has ►F◄►D, which gives the fraction too. For the way back to a decimal, use ►Dec.",
        },
        example(
          ".75 with the FRAC tab",
          [
            step(
              "Type .75. Press math, go left to FRAC and choose 2:►F◄►D, then press enter.",
              pressed(typedKeys(".75"), "math left 2 enter"),
            ),
          ],
          [".75►F◄►D", "3/4"],
        ),
        screen("math left", "The FRAC tab. n/d types the sign / of a fraction."),
      ],
    },
    {
      id: "fraction-to-decimal",
      title: "From a fraction to a decimal",
      blocks: [
        example(
          "5/8 as a decimal",
          [
            step(
              "Type 5/8. Press math and 2 for ►Dec, then enter.",
              pressed(typedKeys("5/8"), "math 2 enter"),
            ),
          ],
          ["5/8►Dec", ".625"],
          { formula: "\\frac{5}{8}=0.625" },
        ),
      ],
    },
    {
      id: "mixed-numbers",
      title: "Mixed numbers",
      blocks: [
        { p: "With Un/d in the MODE screen, ►Frac puts the whole number in front of the fraction." },
        example(
          "11/4 as a mixed number",
          [
            step(
              "Press mode and go down to FRACTION TYPE, then right to Un/d. Press enter, then 2nd mode.",
              modeSettingKeys(6, 1),
            ),
            step(
              "Type 11/4. Press math, 1 and enter, and choose n/d again in the same way as Un/d.",
              pressed(typedKeys("11/4"), "math 1 enter", modeSettingKeys(6, -1)),
            ),
          ],
          ["2⌟3/4"],
          { formula: "\\frac{11}{4}=2+\\frac{3}{4}" },
        ),
        { p: "No key types the sign ⌟. Type a mixed number as a sum in brackets: (2+3/4)." },
      ],
    },
    {
      id: "answers-as-fractions",
      title: "All answers as fractions",
      blocks: [
        {
          p: "With ANSWERS on FRAC you don't need ►Frac: every answer that can be a fraction is shown as one. AUTO brings the decimals back.",
        },
        example(
          "A half and a third",
          [
            step(
              "Press mode and go down to ANSWERS, then right to FRAC. Press enter, then 2nd mode.",
              modeSettingKeys(7, 2),
            ),
            step(
              "Enter 1/2 + 1/3. Then choose AUTO again in the same way.",
              pressed(typedKeysEnter("1/2+1/3"), modeSettingKeys(7, -2)),
            ),
          ],
          ["5/6"],
        ),
      ],
    },
    {
      id: "degrees-minutes-seconds",
      title: "Degrees, minutes and seconds",
      blocks: [
        {
          p: "The ANGLE menu, {{2nd apps}}, has the signs for angles. The sign for seconds is {{alpha add}}.",
        },
        table(
          ["Item", "What it does"],
          [
            ["1:°", "Marks degrees: sin(30°) is right in radian mode too."],
            ["2:'", "Marks minutes, as in 38°45'."],
            ["3:ʳ", "Marks radians in degree mode."],
            ["4:►DMS", "Shows a number of degrees with minutes and seconds."],
            ["5:R►Pr(", "The distance of the point x,y from the origin: \\(r=\\sqrt{x^2+y^2}\\)"],
            ["6:R►Pθ(", "The angle θ of the point x,y"],
            ["7:P►Rx(", "The x of the point r,θ: \\(x=r\\cos\\theta\\)"],
            ["8:P►Ry(", "The y of the point r,θ: \\(y=r\\sin\\theta\\)"],
          ],
        ),
        screen("2nd apps", "The ANGLE menu. Go down to see item 8."),
        example(
          "38.7525 degrees in minutes and seconds",
          [
            step(
              "Type 38.7525. Press 2nd apps and 4 for ►DMS, then enter.",
              pressed(typedKeys("38.7525"), "2nd apps 4 enter"),
            ),
          ],
          ["38°45'9\""],
          { formula: "38+\\frac{45}{60}+\\frac{9}{3600}=38.7525" },
        ),
      ],
    },
    {
      id: "rectangular-polar",
      title: "Rectangular and polar coordinates",
      blocks: [
        {
          math: "x=r\\cos\\theta\\qquad y=r\\sin\\theta\\qquad r=\\sqrt{x^2+y^2}",
          caption: "A point by x and y, or by its distance r from the origin and its angle θ.",
        },
        example(
          "The distance of the point (5, 12)",
          [
            step(
              "Press 2nd apps and 5 for R►Pr(. Type 5,12 and a closing bracket, and press enter.",
              pressed("2nd apps 5", typedKeysEnter("5,12)")),
            ),
          ],
          ["R►Pr(5,12)", "13"],
          { formula: "r=\\sqrt{5^2+12^2}" },
        ),
        example(
          "The x of a point at distance 20 and 60°",
          [
            step(
              "Press 2nd apps and 7 for P►Rx(, and type 20,60. Press 2nd apps and 1 for °, close the bracket and press enter.",
              pressed("2nd apps 7", typedKeys("20,60"), "2nd apps 1", typedKeysEnter(")")),
            ),
          ],
          ["P►Rx(20,60°)", "10"],
          { formula: "x=20\\cos 60^\\circ" },
        ),
        example(
          "The angle of the point (1, 1) in degrees",
          [
            step(
              "Press mode and go down to RADIAN, then right to DEGREE. Press enter, then 2nd mode.",
              modeSettingKeys(2, 1),
            ),
            step(
              "Press 2nd apps and 6 for R►Pθ(, type 1,1 and a closing bracket, and press enter. Then choose RADIAN again.",
              pressed("2nd apps 6", typedKeysEnter("1,1)"), modeSettingKeys(2, -1)),
            ),
          ],
          ["45"],
          { formula: "\\theta=\\tan^{-1}\\frac{1}{1}" },
        ),
      ],
    },
  ],
};
