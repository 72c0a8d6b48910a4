/*
 * Holds a manual chapter on the functions of the calculator as one constant, with no logic of its
 * own beyond calls to the builders. Sections carry formulas, short texts, a table and worked
 * examples, and an example joins a title, its steps and the lines it should end with. A step says
 * the same thing twice, as a sentence for the reader and as a string of key names, so a change to
 * one needs the same change in the other and often in the result. Key names are split by spaces
 * and digits stand singly: 1000 is "1 0 0 0".
 */
import type { ManualChapter } from "../../../records.ts";
import { example, step, table } from "../../../writing/builders.ts";

/**
 * Boxes and brackets end differently: {{right}} leaves an exponent, root index or fraction, while
 * log, sin or GCD need rparen. Without right, "2 pow 3 right add 1 eq" would give 2^4 = 16, not 9.
 * Steps of one example build on each other: Fix with 2 decimals makes Rnd turn 10 ÷ 3 into 3.33,
 * and the later return to Norm lets × 3 show 9.99. The radian example ends by choosing Degree
 * again, because the other angles here are in degrees. Random examples list the typed function and
 * describe the outcome in the result option, since the number differs each time.
 */
export const functions: ManualChapter = {
  id: "functions",
  title: "Functions",
  summary: "Powers, logarithms, angles, arrangements, random numbers, rounding and coordinates.",
  sections: [
    {
      id: "powers-and-roots",
      title: "Powers and roots",
      blocks: [
        {
          math: "x^{-1}=\\frac{1}{x} \\qquad \\sqrt[n]{x}=x^{1/n}",
          caption: "A reciprocal and a root are powers too.",
        },
        {
          p: "{{sq}} and {{xinv}} go behind a number. {{pow}}, {{sqrt}}, {{shift sqrt}} and {{shift pow}} open a box, and {{right}} leaves it.",
        },
        example(
          "Add to a power",
          [
            step(
              "Type 2, press the power key x□ and type 3. Press ▶ to leave the exponent, then add 1 and press =.",
              "2 pow 3 right add 1 eq",
            ),
          ],
          ["9"],
        ),
        example(
          "The longest side of a right-angled triangle",
          [step("The other sides are 3 and 4. Press √, type 3² + 4² and press =.", "sqrt 3 sq add 4 sq eq")],
          ["5"],
          { formula: "c=\\sqrt{3^2+4^2}" },
        ),
        example(
          "The cube root of 27",
          [step("Press SHIFT and √ for the cube root. Type 27 and press =.", "shift sqrt 2 7 eq")],
          ["3"],
        ),
        example(
          "The fifth root of 32",
          [
            step(
              "Press SHIFT and x□ for any root. Type 5, press ▶, type 32 and press =.",
              "shift pow 5 right 3 2 eq",
            ),
          ],
          ["2"],
        ),
        example("The reciprocal of 8", [step("Type 8, then press x⁻¹ and =.", "8 xinv eq")], ["1/8"]),
      ],
    },
    {
      id: "logarithms",
      title: "Logarithms",
      blocks: [
        { math: "\\log_a b = c \\;\\Leftrightarrow\\; a^c=b", caption: "The logarithm is the exponent." },
        {
          p: "{{log}} has the base 10, {{ln}} the base e, and {{logb}} asks for the base. {{shift log}} and {{shift ln}} lead back: they raise 10 or e to a power.",
        },
        example(
          "The logarithm of 1000",
          [step("Press log, type 1000 and close the bracket. Press =.", "log 1 0 0 0 rparen eq")],
          ["3"],
        ),
        example(
          "A natural logarithm",
          [step("Press ln, type 5 and close the bracket. Press =.", "ln 5 rparen eq")],
          ["1.609437912"],
        ),
        example(
          "The logarithm of 32 to base 2",
          [step("Press log□□ and type the base 2. Press ▶, type 32 and press =.", "logb 2 right 3 2 eq")],
          ["5"],
        ),
        example(
          "e²",
          [step("Press SHIFT and ln for a power of e. Type 2 and press =.", "shift ln 2 eq")],
          ["7.389056099"],
        ),
      ],
    },
    {
      id: "trig",
      title: "Sine, cosine and tangent",
      blocks: [
        table(
          ["Angle", "sin", "cos", "tan"],
          [
            ["0°", "0", "1", "0"],
            ["30°", "1/2", "√3/2", "√3/3"],
            ["45°", "√2/2", "√2/2", "1"],
            ["60°", "√3/2", "1/2", "√3"],
            ["90°", "1", "0", "Math ERROR"],
          ],
        ),
        {
          p: "The values of these angles are exact. Angles are in degrees at the start; {{shift menu}} and {{2}} change the unit.",
        },
        example(
          "The sine of 30°",
          [step("Press sin, type 30 and close the bracket. Press =.", "sin 3 0 rparen eq")],
          ["1/2"],
        ),
        example("The cosine of 45°", [step("Work out cos(45).", "cos 4 5 rparen eq")], ["√2/2"]),
        example("The sine of 50°", [step("Work out sin(50).", "sin 5 0 rparen eq")], ["0.7660444431"]),
        { p: "{{shift sin}}, {{shift cos}} and {{shift tan}} find the angle." },
        example(
          "The angle with the sine 0.5",
          [
            step(
              "Press SHIFT and sin. Type 0.5, close the bracket and press =.",
              "shift sin 0 dot 5 rparen eq",
            ),
          ],
          ["30"],
        ),
        example(
          "The angle of a slope",
          [
            step(
              "A path rises 3 m over 4 m. Press SHIFT and tan, type 3/4, press ▶, close the bracket and press =.",
              "shift tan 3 frac 4 right rparen eq",
            ),
          ],
          ["36.86989765"],
        ),
        example(
          "The tangent of 90°",
          [step("Work out tan(90). It has no value.", "tan 9 0 rparen eq")],
          ["Math ERROR"],
        ),
      ],
    },
    {
      id: "hyperbolic",
      title: "Hyperbolic functions",
      blocks: [
        {
          math: "\\sinh x=\\frac{e^x-e^{-x}}{2} \\qquad \\cosh x=\\frac{e^x+e^{-x}}{2}",
          caption: "tanh x is sinh x divided by cosh x.",
        },
        { p: "{{hyp}} opens a menu with sinh, cosh and tanh, then their inverse functions." },
        example(
          "sinh 1",
          [step("Press hyp and 1 for sinh. Type 1, close the bracket and press =.", "hyp 1 1 rparen eq")],
          ["1.175201194"],
        ),
        example(
          "The inverse of tanh at 0.5",
          [step("Press hyp and 6. Type 0.5, close the bracket and press =.", "hyp 6 0 dot 5 rparen eq")],
          ["0.5493061443"],
        ),
      ],
    },
    {
      id: "absolute-value",
      title: "Absolute value",
      blocks: [
        { p: "{{shift hyp}} types two bars. They take away the minus sign of what stands between them." },
        example(
          "The distance between 3 and 8",
          [step("Press SHIFT and hyp. Type 3 − 8 and press =.", "shift hyp 3 sub 8 eq")],
          ["5"],
        ),
        example(
          "Go on after the bars",
          [
            step(
              "Press SHIFT and hyp and type 3 − 8. Press ▶ to leave the bars, then × 2 and =.",
              "shift hyp 3 sub 8 right mul 2 eq",
            ),
          ],
          ["10"],
        ),
      ],
    },
    {
      id: "factorial-permutations",
      title: "Arrangements and selections",
      blocks: [
        {
          math: "n!=1\\cdot 2\\cdots n \\qquad {}_nP_r=\\frac{n!}{(n-r)!} \\qquad {}_nC_r=\\frac{n!}{r!\\,(n-r)!}",
          caption: "All orders of n things, and r things out of n with and without order.",
        },
        {
          p: "{{shift xinv}} goes behind a number. {{shift mul}} and {{shift div}} stand between two numbers, as P and C.",
        },
        example(
          "Five books on a shelf",
          [step("Type 5, then press SHIFT and x⁻¹ for the factorial. Press =.", "5 shift xinv eq")],
          ["120"],
        ),
        example(
          "Gold, silver and bronze for 10 runners",
          [step("The order counts. Type 10, press SHIFT and ×, type 3 and press =.", "1 0 shift mul 3 eq")],
          ["720"],
        ),
        example(
          "Choose 3 people out of 10",
          [
            step(
              "The order doesn't count. Type 10, press SHIFT and ÷, type 3 and press =.",
              "1 0 shift div 3 eq",
            ),
          ],
          ["120"],
        ),
        example(
          "Divide two factorials",
          [step("Work out 8! ÷ 6!, which is 8 × 7.", "8 shift xinv div 6 shift xinv eq")],
          ["56"],
        ),
      ],
    },
    {
      id: "random",
      title: "Random numbers",
      blocks: [
        {
          p: "{{shift dot}} gives a number between 0 and 1, and {{alpha dot}} a whole number between two others. Each {{eq}} gives a new one.",
        },
        example("A random number", [step("Press SHIFT and the point. Press =.", "shift dot eq")], ["Ran#"], {
          result: "a number between 0 and 1",
        }),
        example(
          "Throw a die",
          [
            step(
              "Press ALPHA and the point. Type 1, a comma with SHIFT and ), then 6, close the bracket and press =.",
              "alpha dot 1 shift rparen 6 rparen eq",
            ),
          ],
          ["RanInt#(1,6)"],
          { result: "a whole number from 1 to 6" },
        ),
      ],
    },
    {
      id: "rounding",
      title: "Whole parts and rounding",
      blocks: [
        {
          p: "These functions are in {{optn}}. Int cuts the decimals off, Intg goes down to the next whole number, and Rnd rounds to what the display shows.",
        },
        example(
          "Cut the decimals off",
          [
            step(
              "Press OPTN and 5 for Int. Type −3.7, close the bracket and press =.",
              "optn 5 neg 3 dot 7 rparen eq",
            ),
          ],
          ["-3"],
        ),
        example(
          "Round down",
          [
            step(
              "Press OPTN and 6 for Intg. Type −3.7, close the bracket and press =.",
              "optn 6 neg 3 dot 7 rparen eq",
            ),
          ],
          ["-4"],
        ),
        example(
          "How often 5 goes into 17",
          [
            step(
              "Press OPTN and 6, type 17 ÷ 5, close the bracket and press =.",
              "optn 6 1 7 div 5 rparen eq",
            ),
          ],
          ["3"],
        ),
        example(
          "Go on with the rounded number",
          [
            step(
              "Press SHIFT and MENU for SETUP. Choose 3:Number Format, 1:Fix and 2 decimals.",
              "shift menu 3 1 2",
            ),
            step(
              "Press OPTN and 7 for Rnd, type 10 ÷ 3 and close the bracket. SHIFT and = give 3.33.",
              "optn 7 1 0 div 3 rparen shift eq",
            ),
            step(
              "Choose 3:Number Format again, then 3:Norm and 1 to see all decimals. Press × 3, then SHIFT and =: without rounding it would be 10.",
              "shift menu 3 3 1 mul 3 shift eq",
            ),
          ],
          ["9.99"],
        ),
      ],
    },
    {
      id: "gcd-lcm",
      title: "Common factors and multiples",
      blocks: [
        {
          p: "GCD is the largest number that divides both, and LCM the smallest that both divide. Type a comma between the two with {{shift rparen}}.",
        },
        example(
          "The greatest common divisor of 12 and 18",
          [
            step(
              "Press OPTN and 8 for GCD. Type 12, a comma with SHIFT and ), then 18, close the bracket and press =.",
              "optn 8 1 2 shift rparen 1 8 rparen eq",
            ),
          ],
          ["6"],
        ),
        example(
          "The least common multiple of 4 and 6",
          [
            step(
              "Press OPTN and 9 for LCM. Type 4, a comma and 6, close the bracket and press =.",
              "optn 9 4 shift rparen 6 rparen eq",
            ),
          ],
          ["12"],
        ),
      ],
    },
    {
      id: "polar-rectangular",
      title: "Length and angle of a point",
      blocks: [
        {
          math: "x=r\\cos\\theta \\qquad y=r\\sin\\theta",
          caption: "A point by x and y, or by its distance r and its angle θ.",
        },
        {
          p: "{{shift add}} changes x and y to r and θ, and {{shift sub}} goes the other way. Both must stand alone in the line.",
        },
        example(
          "The point (3, 4) by distance and angle",
          [
            step(
              "Press SHIFT and + for Pol. Type 3, a comma and 4, close the bracket and press =.",
              "shift add 3 shift rparen 4 rparen eq",
            ),
          ],
          ["r=5, θ=53.13010235"],
        ),
        example(
          "Distance 2 and angle 30° as x and y",
          [
            step(
              "Press SHIFT and − for Rec. Type 2, a comma and 30, close the bracket and press =.",
              "shift sub 2 shift rparen 3 0 rparen eq",
            ),
          ],
          ["x=√3, y=1"],
        ),
      ],
    },
    {
      id: "angle-menu",
      title: "Use another angle unit once",
      blocks: [
        {
          p: "{{optn}} and {{2}} type ° for degrees or r for radians behind a number. The setting stays as it is.",
        },
        { p: "The third item, ►DMS, shows the line in degrees, minutes and seconds." },
        example(
          "1 radian in degrees",
          [step("Type 1. Press OPTN and 2, choose 2:r and press =.", "1 optn 2 2 eq")],
          ["57.29577951"],
        ),
        example(
          "90° in radians",
          [
            step(
              "In SETUP (SHIFT and MENU) choose Angle Unit, then Radian. Type 90, press OPTN and 2, choose 1:°, press = and choose Degree again in SETUP.",
              "shift menu 2 2 9 0 optn 2 1 eq shift menu 2 1",
            ),
          ],
          ["1.570796327"],
        ),
        example(
          "3.25° in degrees, minutes and seconds",
          [step("Type 3.25. Press OPTN and 2, choose 3:►DMS and press =.", "3 dot 2 5 optn 2 3 eq")],
          ["3°15'0\""],
        ),
      ],
    },
  ],
};
