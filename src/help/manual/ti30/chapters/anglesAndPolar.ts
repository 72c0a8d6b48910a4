/*
 * Holds the chapter on angles and polar coordinates for the other calculator, the one with the
 * menu ANGLE. Unlike the nspire chapters, it calls the general builders directly: step pairs a
 * sentence with a row of key names parted by spaces, and example joins such steps to the expected
 * display. The sections follow the menu, first the marks for degrees, minutes, seconds and radians
 * with ►DMS, then the second tab with its conversions between x, y and r, θ.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step, table } from "../../../writing/builders.ts";

/**
 * Digits are separate keys, so 24 is written 2 4, and a comma is 2nd dot. No script sets the angle
 * unit, and the answers 90, 45 and 1 hold in degrees: 2·sin(30°)=1. The marks add up as
 * 12+30/60+45/3600=12.5125. ►DMS takes the whole quotient, as 10÷3 is 3.333…, or 3°20', whereas
 * the radian mark takes just the number before it, which is why π÷2 stands in brackets. The names
 * under see aren't section ids of this chapter, so they point outside it and have to match their
 * targets there.
 */
export const anglesAndPolar: ManualChapter = {
  id: "angles-and-polar",
  title: "Angles and polar coordinates",
  summary: "Degrees with minutes and seconds, radians in between, and the way from x and y to r and θ.",
  sections: [
    {
      id: "dms-entry",
      title: "Type degrees, minutes and seconds",
      blocks: [
        screen("2nd prb", "The menu ANGLE."),
        {
          p: "{{2nd prb}} opens ANGLE. Its first three items type the marks for degrees, minutes and seconds, each behind its number.",
        },
        example(
          "24°15' as a decimal",
          [
            step(
              "Type 24, open ANGLE (2nd and prb) and press 1. Type 15, open ANGLE, press 2, then press enter.",
              "2 4 2nd prb 1 1 5 2nd prb 2 enter",
            ),
          ],
          ["24°15'", "24.25"],
        ),
        example(
          "12°30'45\" as a decimal",
          [
            step(
              "Type 12, 30 and 45. Behind each number open ANGLE and press 1, 2 and 3 in turn, then press enter.",
              "1 2 2nd prb 1 3 0 2nd prb 2 4 5 2nd prb 3 enter",
            ),
          ],
          ["12°30'45\"", "12.5125"],
        ),
        { see: ["degrees-minutes-seconds"] },
      ],
    },
    {
      id: "to-dms",
      title: "From a decimal to minutes and seconds",
      blocks: [
        { p: "►DMS is item 5 of ANGLE. Choose it behind a number." },
        example(
          "12.5° in minutes",
          [step("Type 12.5, open ANGLE and press 5. Then press enter.", "1 2 dot 5 2nd prb 5 enter")],
          ["12.5►DMS", "12°30'0\""],
        ),
        example(
          "A third of 10°",
          [step("Type 10 ÷ 3, open ANGLE and press 5. Then press enter.", "1 0 div 3 2nd prb 5 enter")],
          ["10÷3►DMS", "3°20'0\""],
        ),
      ],
    },
    {
      id: "radian-mark",
      title: "Radians in degree mode",
      blocks: [
        { math: "\\pi\\ \\text{rad}=180^\\circ", caption: "Half a turn in both units." },
        {
          p: "Item 4 of ANGLE marks a number as radians. It belongs to the number right before it, so put a calculation in brackets.",
        },
        example(
          "π/2 radians in degrees",
          [
            step(
              "Type π ÷ 2 in brackets, open ANGLE and press 4. Press enter: the answer is in degrees.",
              "lparen pi div 2 rparen 2nd prb 4 enter",
            ),
          ],
          ["(π÷2)ʳ", "90"],
        ),
      ],
    },
    {
      id: "rect-polar",
      title: "From x and y to r and θ",
      blocks: [
        {
          math: "r=\\sqrt{x^2+y^2} \\quad x=r\\cos\\theta \\quad y=r\\sin\\theta",
          caption: "r is the distance from the origin, θ the angle from the x-axis.",
        },
        screen("2nd prb right", "The tab R◄►P of the menu ANGLE. The fourth item stands below."),
        {
          p: "Each item gives one number. Type two values with a comma in between: x and y, or r and θ.",
        },
        table(
          ["Item", "You type", "You get"],
          [
            ["1:R►Pr(", "x, y", "r"],
            ["2:R►Pθ(", "x, y", "θ"],
            ["3:P►Rx(", "r, θ", "x"],
            ["4:P►Ry(", "r, θ", "y"],
          ],
        ),
        example(
          "How far is the point (3, 4)?",
          [
            step(
              "Open ANGLE, press ▶ and 1. Type 3, a comma (2nd and the point) and 4, close the bracket and press enter.",
              "2nd prb right 1 3 2nd dot 4 rparen enter",
            ),
          ],
          ["R►Pr(3,4)", "5"],
        ),
        example(
          "In which direction is the point (1, 1)?",
          [
            step(
              "Open ANGLE, press ▶ and 2. Type 1, a comma and 1, close the bracket and press enter.",
              "2nd prb right 2 1 2nd dot 1 rparen enter",
            ),
          ],
          ["R►Pθ(1,1)", "45"],
        ),
        example(
          "How high is the point r = 2, θ = 30°?",
          [
            step(
              "Open ANGLE, press ▶ and 4. Type 2, a comma and 30, close the bracket and press enter.",
              "2nd prb right 4 2 2nd dot 3 0 rparen enter",
            ),
          ],
          ["P►Ry(2,30)", "1"],
        ),
        { see: ["polar-rectangular"] },
      ],
    },
  ],
};
