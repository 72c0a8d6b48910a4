/*
 * Covers the function keys and menus, from logarithms, roots and trigonometry to probability,
 * random numbers, rounding, divisors, sums and products. Sections tend to go from a rule to a
 * picture or table of the menu and then to examples that press its items by number. Trigonometry
 * depends on the angle unit: its examples count on degrees, and the two in radians switch to RAD
 * with one shared key constant and back with another. Item numbers therefore appear in the tables,
 * the sentences and the key sequences, and must agree in all of them.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step, table } from "../../../writing/builders.ts";
import { DEG_AGAIN_KEYS, RAD_MODE_KEYS } from "../keys.ts";

/**
 * Functions such as log( and sin( need rparen at the end, while boxes for roots, powers and sums
 * are left with right. Digits after a menu change their meaning: in "2nd pi 1 1 rparen enter" the
 * first 1 picks sinh( and the second is its value. In "3 2nd pow 3 4 3 enter" the leading 3
 * becomes the root's number, so ∛343 is 7. Without the closing DEG keys a reader would stay in
 * radians, where sin(30) isn't 1/2. Storing 7 in rand makes the next number repeatable; the die
 * has no fixed answer, so its result is given in words. For −3.7, iPart gives −3 but int −4.
 */
export const functions: ManualChapter = {
  id: "functions",
  title: "Functions",
  summary: "Logarithms, roots, trigonometry, probability, rounding, common divisors, sums and products.",
  sections: [
    {
      id: "logs-and-exponentials",
      title: "Logarithms and powers of e",
      blocks: [
        {
          math: "\\log 1000 = 3 \\qquad \\ln e^2 = 2",
          caption: "A logarithm is an exponent: 10³ is 1000.",
        },
        {
          p: "{{log}} has the base 10 and {{ln}} the base e. {{2nd log}} and {{2nd ln}} open a power of 10 and of e, and {{2nd div}} types e itself.",
        },
        example(
          "The logarithm of 1000",
          [step("Press log, type 1000, close the bracket and press enter.", "log 1 0 0 0 rparen enter")],
          ["log(1000)", "3"],
        ),
        example(
          "The natural logarithm of 10",
          [step("Press ln, type 10, close the bracket and press enter.", "ln 1 0 rparen enter")],
          ["ln(10)", "2.302585093"],
        ),
        example(
          "e squared",
          [step("Press 2nd and eˣ, above ln. Type 2 and press enter.", "2nd ln 2 enter")],
          ["7.389056099"],
        ),
        example(
          "A logarithm to base 2",
          [step("Which power of 2 is 8? Work out log(8) ÷ log(2).", "log 8 rparen div log 2 rparen enter")],
          ["log(8)÷log(2)", "3"],
        ),
        { see: ["logarithms", "natural-log-and-e", "change-of-base"] },
      ],
    },
    {
      id: "roots-and-abs",
      title: "Other roots and the absolute value",
      blocks: [
        {
          p: "{{2nd pow}} takes the digits before it as the number of the root: 3 for a cube root. {{2nd xinv}} drops the sign of what you type between its bars.",
        },
        example(
          "The edge of a cube",
          [
            step(
              "A cube holds 343 cm³, and its edge is the cube root. Type 3, press 2nd and ˣ√, above ^, type 343 and press enter.",
              "3 2nd pow 3 4 3 enter",
            ),
          ],
          ["7"],
        ),
        example(
          "The fourth root of 81",
          [
            step(
              "Press 2nd and ˣ√, type 4 in the small box and press ▶. Type 81 and press enter.",
              "2nd pow 4 right 8 1 enter",
            ),
          ],
          ["3"],
        ),
        example(
          "The distance between 3 and 8",
          [step("Press 2nd and abs, above x⁻¹. Type 3 − 8 and press enter.", "2nd xinv 3 sub 8 enter")],
          ["|3−8|", "5"],
        ),
        { see: ["nth-roots", "absolute-value"] },
      ],
    },
    {
      id: "trig",
      title: "Sine, cosine and tangent",
      blocks: [
        {
          math: "\\sin 30^\\circ=\\frac{1}{2} \\qquad \\cos 45^\\circ=\\frac{\\sqrt{2}}{2}",
          caption: "Some values are exact.",
        },
        {
          p: "Look at the top of the display first: D means degrees and R radians. {{mode}} changes the angle unit.",
        },
        example(
          "The sine of 30°",
          [step("Press sin, type 30, close the bracket and press enter.", "sin 3 0 rparen enter")],
          ["sin(30)", "1/2"],
        ),
        example(
          "The cosine of 45°",
          [step("Press cos, type 45, close the bracket and press enter.", "cos 4 5 rparen enter")],
          ["cos(45)", "√2/2"],
        ),
        example(
          "The height of a tree",
          [
            step(
              "From 20 m away you see its top at an angle of 35°. Work out 20 × tan(35).",
              "2 0 mul tan 3 5 rparen enter",
            ),
          ],
          ["20×tan(35)", "14.00415076"],
        ),
        example(
          "The sine of π/6 in radians",
          [
            step(
              "Open MODE, move to RAD, press enter and clear, and work out sin(π/6). Afterwards choose DEG in the same way.",
              `${RAD_MODE_KEYS} sin pi nd 6 right rparen enter ${DEG_AGAIN_KEYS}`,
            ),
          ],
          ["sin(π/6)", "1/2"],
        ),
        { see: ["sin-cos-tan", "set-angle-mode"] },
      ],
    },
    {
      id: "inverse-trig",
      title: "Find an angle",
      blocks: [
        {
          p: "{{2nd sin}}, {{2nd cos}} and {{2nd tan}} lead from a value back to its angle. The answer is in degrees when the display shows D.",
        },
        example(
          "Which angle has the sine 0.5?",
          [
            step(
              "Press 2nd and sin⁻¹, type 0.5, close the bracket and press enter.",
              "2nd sin 0 dot 5 rparen enter",
            ),
          ],
          ["sin⁻¹(0.5)", "30"],
        ),
        example(
          "Which angle has the cosine −1?",
          [
            step(
              "Press 2nd and cos⁻¹. Type −1 with the key (−), close the bracket and press enter.",
              "2nd cos neg 1 rparen enter",
            ),
          ],
          ["cos⁻¹(-1)", "180"],
        ),
        example(
          "The angle of a ramp",
          [
            step(
              "A ramp rises 3 m over 20 m. Press 2nd and tan⁻¹, type 3 ÷ 20, close the bracket and press enter.",
              "2nd tan 3 div 2 0 rparen enter",
            ),
          ],
          ["tan⁻¹(3÷20)", "8.53076561"],
        ),
        example(
          "An angle in radians",
          [
            step(
              "Choose RAD in the first row of MODE and work out tan⁻¹(1). Afterwards choose DEG again.",
              `${RAD_MODE_KEYS} 2nd tan 1 rparen enter ${DEG_AGAIN_KEYS}`,
            ),
          ],
          ["tan⁻¹(1)", "π/4"],
        ),
        { see: ["inverse-trig"] },
      ],
    },
    {
      id: "hyperbolic",
      title: "Hyperbolic functions",
      blocks: [
        screen("2nd pi", "The menu HYP. ▼ leads to the three items below."),
        { p: "{{2nd pi}} opens HYP. The number of an item types the function into your line." },
        table(
          ["Item", "Function"],
          [
            ["1:sinh(", "Hyperbolic sine"],
            ["2:cosh(", "Hyperbolic cosine"],
            ["3:tanh(", "Hyperbolic tangent"],
            ["4:sinh⁻¹(", "Inverse hyperbolic sine"],
            ["5:cosh⁻¹(", "Inverse hyperbolic cosine"],
            ["6:tanh⁻¹(", "Inverse hyperbolic tangent"],
          ],
        ),
        example(
          "The hyperbolic sine of 1",
          [
            step(
              "Press 2nd and hyp, above π, then 1. Type 1, close the bracket and press enter.",
              "2nd pi 1 1 rparen enter",
            ),
          ],
          ["sinh(1)", "1.175201194"],
        ),
        example(
          "Back from a hyperbolic cosine",
          [
            step(
              "Open HYP and press 5 for cosh⁻¹(. Type 2, close the bracket and press enter.",
              "2nd pi 5 2 rparen enter",
            ),
          ],
          ["cosh⁻¹(2)", "1.316957897"],
        ),
        { see: ["hyperbolic-functions"] },
      ],
    },
    {
      id: "probability",
      title: "Arrangements, selections and factorials",
      blocks: [
        {
          math: "{}_nP_r=\\frac{n!}{(n-r)!} \\qquad {}_nC_r=\\frac{n!}{r!\\,(n-r)!}",
          caption: "Ways to choose r out of n: nPr counts every order, nCr only the choice.",
        },
        screen("prb", "The menu PRB."),
        { p: "Type n, open {{prb}}, press 1 or 2, then type r. Both are whole numbers from 0 up." },
        example(
          "Two places, five runners",
          [
            step(
              "In how many ways can first and second place go to 5 runners? Type 5, open PRB, press 1, type 2 and press enter.",
              "5 prb 1 2 enter",
            ),
          ],
          ["5 nPr 2", "20"],
        ),
        example(
          "Six numbers out of 49",
          [
            step(
              "The order doesn't count here. Type 49, open PRB, press 2, type 6 and press enter.",
              "4 9 prb 2 6 enter",
            ),
          ],
          ["49 nCr 6", "13983816"],
        ),
        example(
          "5 factorial",
          [
            step(
              "Five books can stand in 5 × 4 × 3 × 2 × 1 orders. Type 5, then press 2nd and !, above ×, and enter.",
              "5 2nd mul enter",
            ),
          ],
          ["5!", "120"],
        ),
        example(
          "Only whole numbers",
          [
            step(
              "Type 2.5, then press 2nd and ! and enter. There is no such factorial: press clear to go on.",
              "2 dot 5 2nd mul enter",
            ),
          ],
          ["DOMAIN Error"],
        ),
        { see: ["permutations-combinations", "factorials"] },
      ],
    },
    {
      id: "random-numbers",
      title: "Random numbers",
      blocks: [
        screen("prb right", "The tab RAND of the menu PRB."),
        {
          p: "rand gives a decimal between 0 and 1, and randint( a whole number between two limits. Store a number in rand, and everyone who stores the same one gets the same random numbers.",
        },
        example(
          "A random number that others get too",
          [
            step(
              "Type 7, press sto→, open PRB, press ▶ and 1, then enter. Open rand in the same way and press enter.",
              "7 sto prb right 1 enter prb right 1 enter",
            ),
          ],
          ["rand", "0.8993907461"],
        ),
        example(
          "Throw a die",
          [
            step(
              "Open PRB, press ▶ and 2, then type 1, a comma (2nd and the point) and 6. Close the bracket and press enter: a number from 1 to 6 appears.",
              "prb right 2 1 2nd dot 6 rparen enter",
            ),
          ],
          ["randint(1,6)"],
          { result: "a whole number from 1 to 6" },
        ),
        { see: ["random-numbers"] },
      ],
    },
    {
      id: "rounding-and-num",
      title: "Rounding and parts of numbers",
      blocks: [
        screen("math right", "The tab NUM of the menu MATH."),
        {
          p: "{{math right}} opens NUM. Between two values stands a comma: {{2nd dot}}. A line without a decimal point gives a fraction here too, and {{toggle}} turns it into a decimal.",
        },
        table(
          ["Item", "What it gives", "For example"],
          [
            ["1:abs(", "The number without its sign", "|−4| is 4"],
            ["2:round(", "The number with so many decimals", "round(2.647,2) is 2.65"],
            ["3:iPart(", "The part before the point", "iPart(−3.7) is −3"],
            ["4:fPart(", "The part behind the point", "fPart(−3.7) is −0.7"],
            ["5:int(", "The next whole number below", "int(−3.7) is −4"],
            ["6:min(", "The smaller of two numbers", "min(4,7) is 4"],
            ["7:max(", "The larger of two numbers", "max(4,7) is 7"],
            ["8:mod(", "The remainder, with the sign of the first number", "mod(17,5) is 2"],
          ],
        ),
        example(
          "Round to two decimals",
          [
            step(
              "Open MATH, press ▶ and 2. Type 2.647, a comma and 2, close the bracket and press enter.",
              "math right 2 2 dot 6 4 7 2nd dot 2 rparen enter",
            ),
          ],
          ["round(2.647,2)", "2.65"],
        ),
        example(
          "Cut off the decimals",
          [
            step(
              "Open MATH, press ▶ and 3. Type −3.7, close the bracket and press enter.",
              "math right 3 neg 3 dot 7 rparen enter",
            ),
          ],
          ["iPart(-3.7)", "-3"],
        ),
        example(
          "Keep only the decimals",
          [
            step(
              "Open MATH, press ▶ and 4. Type 12.75, close the bracket and press enter.",
              "math right 4 1 2 dot 7 5 rparen enter",
            ),
          ],
          ["fPart(12.75)", "0.75"],
        ),
        example(
          "Round down",
          [
            step(
              "Open MATH, press ▶ and 5. Type −3.7, close the bracket and press enter: the answer is lower than with iPart.",
              "math right 5 neg 3 dot 7 rparen enter",
            ),
          ],
          ["int(-3.7)", "-4"],
        ),
        example(
          "The larger of two powers",
          [
            step(
              "Open MATH, press ▶ and 7. Type 2⁵, leave the exponent with ▶, type a comma and 5², close the bracket and press enter.",
              "math right 7 2 pow 5 right 2nd dot 5 sq rparen enter",
            ),
          ],
          ["32"],
        ),
        example(
          "The remainder of 17 ÷ 5",
          [
            step(
              "Open MATH, press ▶ and 8. Type 17, a comma and 5, close the bracket and press enter.",
              "math right 8 1 7 2nd dot 5 rparen enter",
            ),
          ],
          ["mod(17,5)", "2"],
        ),
      ],
    },
    {
      id: "gcd-lcm",
      title: "Common divisors and multiples",
      blocks: [
        screen("math", "The menu MATH."),
        {
          p: "gcd( finds the greatest common divisor of two whole numbers, lcm( their least common multiple. Type a comma between them with {{2nd dot}}.",
        },
        example(
          "The greatest common divisor of 12 and 18",
          [
            step(
              "Open MATH and press 3. Type 12, a comma and 18, close the bracket and press enter.",
              "math 3 1 2 2nd dot 1 8 rparen enter",
            ),
          ],
          ["gcd(12,18)", "6"],
        ),
        example(
          "The least common multiple of 12 and 18",
          [
            step(
              "Open MATH and press 2. Type 12, a comma and 18, close the bracket and press enter.",
              "math 2 1 2 2nd dot 1 8 rparen enter",
            ),
          ],
          ["lcm(12,18)", "36"],
        ),
        { see: ["gcd-lcm"] },
      ],
    },
    {
      id: "sum-and-product",
      title: "Sums and products",
      blocks: [
        {
          math: "\\sum_{x=1}^{4}x^2=30 \\qquad \\prod_{x=1}^{5}x=120",
          caption: "x takes every whole number from the lower to the upper one.",
        },
        {
          p: "Σ( and Π( are items 4 and 5 of {{math}}. Type the term with x first, then the lower and the upper number, with {{right}} in between.",
        },
        example(
          "Add the first four squares",
          [
            step(
              "Open MATH and press 4. Type x² and press ▶, type 1 and press ▶, then type 4 and press enter.",
              "math 4 var sq right 1 right 4 enter",
            ),
          ],
          ["30"],
        ),
        example(
          "Multiply the numbers 1 to 5",
          [
            step(
              "Open MATH and press 5. Type x and press ▶, type 1 and press ▶, then type 5 and press enter.",
              "math 5 var right 1 right 5 enter",
            ),
          ],
          ["120"],
        ),
        { see: ["sequences-and-series"] },
      ],
    },
  ],
};
