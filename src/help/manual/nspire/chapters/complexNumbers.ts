/*
 * Builds the manual chapter on complex numbers as one constant object. Its two sections go from
 * arithmetic with i to the parts, the length and the angle of a number. Every worked example hands
 * oneStepExample a title, the keys in words, the same keys as a script and the expected answer,
 * some with a formula as well. These describe one calculation, so a changed number has to be
 * changed in all of them. The helper calls run while the module loads, so the export is finished
 * data.
 */
import type { ManualChapter } from "../../../records.ts";
import { oneStepExample, scriptScreen } from "../keys.ts";

/**
 * Scripts type the imaginary unit as ⅈ, while prose and expected answers write a plain i, with a
 * dot in products such as 5+5·i. The results can be checked by hand: (3+i)/(1−i) becomes
 * (3+i)(1+i)/2 = (2+4i)/2 = 1+2i. The second section builds on (2+i)² = 3+4i from the first: its
 * real part 3, its imaginary part 4, its conjugate 3−4i and its length 5 belong together. Formula
 * strings need doubled backslashes, because a single one would turn \tan into a tab and \frac into
 * a form feed.
 */
export const complexNumbers: ManualChapter = {
  id: "complex-numbers",
  title: "Complex numbers",
  summary: "Calculate with i, and find the parts, the length and the angle of a complex number.",
  sections: [
    {
      id: "imaginary-unit",
      title: "Calculate with i",
      blocks: [
        {
          p: "{{ctrl pi}} types i, and so does the letter {{i}}. You can calculate with i in any setting. Only √(−4) and the like need the setting Rectangular: in Real they give Error: Non-real result.",
        },
        oneStepExample(
          "Multiply two complex numbers",
          "Type (1+2i)×(3−i) and press enter. For i press ctrl and π.",
          "(1+2ⅈ)*(3-ⅈ)⏎",
          ["5+5·i"],
          { formula: "3-i+6i-2i^2=5+5i" },
        ),
        oneStepExample("Square a complex number", "Type (2+i), press x² and then enter.", "(2+ⅈ)²⏎", [
          "3+4·i",
        ]),
        oneStepExample("The square of i", "Press ctrl and π, then x² and enter.", "ⅈ²⏎", ["-1"], {
          formula: "i^2=-1",
        }),
        oneStepExample("Divide two complex numbers", "Type (3+i)÷(1−i) and press enter.", "(3+ⅈ)/(1-ⅈ)⏎", [
          "1+2·i",
        ]),
      ],
    },
    {
      id: "complex-parts",
      title: "Parts, length and angle",
      blocks: [
        {
          math: "\\begin{gathered}|a+bi|=\\sqrt{a^2+b^2} \\qquad \\overline{a+bi}=a-bi \\\\[1ex] \\tan\\theta=\\frac{b}{a}\\end{gathered}",
          caption: "The length, the conjugate and the angle θ of a complex number.",
        },
        scriptScreen("{menu 8}", "The menu Complex."),
        oneStepExample(
          "The real part",
          "Type real((2+i)²) with the key x² and press enter. (2+i)² is 3+4i.",
          "real((2+ⅈ)²)⏎",
          ["3"],
        ),
        oneStepExample("The imaginary part", "Type imag((2+i)²) and press enter.", "imag((2+ⅈ)²)⏎", ["4"]),
        oneStepExample("The conjugate", "Type conj(3+4i) and press enter.", "conj(3+4ⅈ)⏎", ["3-4·i"]),
        oneStepExample("The length", "Type abs(3+4i) and press enter.", "abs(3+4ⅈ)⏎", ["5"], {
          formula: "\\sqrt{3^2+4^2}=5",
        }),
        oneStepExample("The angle", "Type angle(1+i) and press enter.", "angle(1+ⅈ)⏎", ["π/4"]),
      ],
    },
  ],
};
