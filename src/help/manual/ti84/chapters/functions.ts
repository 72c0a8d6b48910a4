/*
 * Builds the chapter on the calculator's functions, section by section: powers and roots,
 * logarithms, trigonometry, number tools, probability, logic and constants. Tables and formulas
 * give the survey, and examples then carry single calculations through to the expected screen
 * lines. What the typed-key helpers are given as text, such as "√(", "sin⁻¹(" or "π", stays in one
 * string; menu items are pressed by tab and number between such strings. The trigonometry examples
 * count on radian mode at the start, so those that switch to DEGREE return to RADIAN in their last
 * step.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, pressed, screen, step, table } from "../../../writing/builders.ts";
import { modeSettingKeys, typedKeys, typedKeysEnter } from "../keys.ts";

/**
 * A menu item brings its opening bracket along, so "math right 2" is followed by "π,2)", and
 * sum(randIntNoRep(1,10)) needs two closing ones. Digits change meaning with their place: in "3
 * 2nd math 3 2" the first 3 is a number, the second picks > and the 2 is a number again, giving
 * 3>2. Random results can't be predicted, so the dice example expects just its commands, while the
 * shuffled numbers are summed: 1 to 10 make 55 in whatever order. iPart( cuts −3.7 to −3, but int(
 * goes down to −4. The imaginary unit is typed as #i.
 */
export const functions: ManualChapter = {
  id: "functions",
  title: "Functions: roots, logs, trig, probability",
  summary:
    "Powers, roots, logarithms, trigonometry, rounding, chance, comparisons and the numbers π, e and i.",
  sections: [
    {
      id: "powers-and-roots",
      title: "Powers and roots",
      blocks: [
        table(
          ["To get", "Press", "For example"],
          [
            ["The square", "{{sq}} after the number", "12² = 144"],
            ["Any power", "{{pow}} between the numbers", "2^10 = 1024"],
            ["The reciprocal", "{{inv}} after the number", "8⁻¹ = .125"],
            ["The square root", "{{2nd sq}} before the number", "√(25) = 5"],
            ["The cube", "{{math}} {{3}} after the number", "5³ = 125"],
            ["The cube root", "{{math}} {{4}} before the number", "³√(27) = 3"],
            ["Any other root", "4 for the fourth root, {{math}} {{5}}, then the number", "4ˣ√81 = 3"],
          ],
        ),
        {
          math: "\\sqrt{x}=x^{1/2}\\qquad \\sqrt[n]{x}=x^{1/n}\\qquad x^{-1}=\\frac{1}{x}",
          caption: "Roots and the reciprocal are powers too.",
        },
        example("A power of 2", [step("Enter 2 ^ 10.", typedKeysEnter("2^10"))], ["1024"]),
        example(
          "The longest side of a right triangle",
          [
            step(
              "The short sides are 5 and 12. Press 2nd x² for √(, type 5² + 12², close the bracket and press enter.",
              typedKeysEnter("√(5²+12²)"),
            ),
          ],
          ["√(5²+12²)", "13"],
        ),
        example(
          "The side of a cube that holds 1728",
          [
            step(
              "Press math and 4 for ³√(, type 1728, close the bracket and press enter.",
              pressed("math 4", typedKeysEnter("1728)")),
            ),
          ],
          ["12"],
        ),
        example(
          "The fourth root of 20736",
          [
            step(
              "Type 4 first, press math and 5 for ˣ√, then type 20736 and press enter.",
              pressed("4 math 5", typedKeysEnter("20736")),
            ),
          ],
          ["4ˣ√20736", "12"],
        ),
        example(
          "One eighth as a decimal",
          [step("Type 8, press x⁻¹ and enter.", typedKeysEnter("8⁻¹"))],
          [".125"],
        ),
        {
          p: "√( and ³√( open a bracket. Close it with {{rparen}} before the calculation goes on: √(9)+16 is 19, √(9+16) is 5.",
        },
      ],
    },
    {
      id: "logs-and-exponentials",
      title: "Logarithms and exponentials",
      blocks: [
        {
          p: "{{log}} finds the power of 10 that gives a number, {{ln}} the power of e. {{2nd log}} and {{2nd ln}} work the other way.",
        },
        {
          math: "\\log_b a=\\frac{\\ln a}{\\ln b}",
          caption: "A logarithm to any base b. In the MATH menu it is logBASE(.",
        },
        example(
          "Which power of 10 is 2000?",
          [step("Press log, type 2000, close the bracket and press enter.", typedKeysEnter("log(2000)"))],
          ["3.301029996"],
        ),
        example(
          "Which power of e is 20?",
          [step("Press ln, type 20, close the bracket and press enter.", typedKeysEnter("ln(20)"))],
          ["2.995732274"],
        ),
        example(
          "Ten to the power 2.5",
          [
            step(
              "Press 2nd log for 10^(, type 2.5, close the bracket and press enter.",
              typedKeysEnter("10^(2.5)"),
            ),
          ],
          ["10^(2.5)", "316.227766"],
        ),
        example(
          "e squared",
          [step("Press 2nd ln for e^(, type 2, close the bracket and press enter.", typedKeysEnter("e^(2)"))],
          ["e^(2)", "7.389056099"],
        ),
        example(
          "How often must 1 double to reach 100?",
          [
            step(
              "Press math, then alpha math for item A, logBASE(. Type 100, a comma and the base 2, close the bracket and press enter.",
              pressed("math alpha math", typedKeysEnter("100,2)")),
            ),
          ],
          ["logBASE(100,2)", "6.64385619"],
          { formula: "2^x=100 \\;\\Rightarrow\\; x=\\log_2 100" },
        ),
      ],
    },
    {
      id: "trigonometry",
      title: "Sine, cosine and tangent",
      blocks: [
        {
          p: "{{sin}}, {{cos}} and {{tan}} take an angle. Their inverses {{2nd sin}}, {{2nd cos}} and {{2nd tan}} give one back.",
        },
        {
          math: "\\sin\\theta=\\frac{\\text{opposite}}{\\text{hypotenuse}}\\qquad \\pi\\ \\text{rad}=180^\\circ",
          caption: "The sine in a right triangle, and radians against degrees.",
        },
        example(
          "The sine of π/6 in radians",
          [
            step(
              "A new calculator works in radians. Press sin, type π/6 with 2nd ^ for π, close the bracket and press enter.",
              typedKeysEnter("sin(π/6)"),
            ),
          ],
          ["sin(π/6)", ".5"],
        ),
        example(
          "An angle in radians from its cosine",
          [
            step(
              "Press 2nd cos, type .5, close the bracket and press enter. The answer is π/3.",
              typedKeysEnter("cos⁻¹(.5)"),
            ),
          ],
          ["1.047197551"],
        ),
        example(
          "One angle in degrees",
          [
            step(
              "Press sin and type 30. Press 2nd apps and 1 for °, close the bracket and press enter.",
              pressed(typedKeys("sin(30"), "2nd apps 1", typedKeysEnter(")")),
            ),
          ],
          ["sin(30°)", ".5"],
        ),
        example(
          "The height of a tree",
          [
            step(
              "From 20 m away you see the top at 35°. Enter 20 × tan(35°), with 2nd apps and 1 for °.",
              pressed(typedKeys("20*tan(35"), "2nd apps 1", typedKeysEnter(")")),
            ),
          ],
          ["20*tan(35°)", "14.00415076"],
          { formula: "h=20\\tan 35^\\circ" },
        ),
        example(
          "All angles in degrees",
          [
            step(
              "Press mode and go down to RADIAN, then right to DEGREE. Press enter, then 2nd mode.",
              modeSettingKeys(2, 1),
            ),
            step(
              "Press sin, type 30, close the bracket and press enter. Then choose RADIAN again in the same way.",
              pressed(typedKeysEnter("sin(30)"), modeSettingKeys(2, -1)),
            ),
          ],
          ["sin(30)", ".5"],
        ),
        example(
          "The angle of a staircase",
          [
            step(
              "Press mode and go down to RADIAN, then right to DEGREE. Press enter, then 2nd mode.",
              modeSettingKeys(2, 1),
            ),
            step(
              "The stairs rise 3 m over 4 m of floor: press 2nd tan, type 3/4, close the bracket and press enter. Then choose RADIAN again.",
              pressed(typedKeysEnter("tan⁻¹(3/4)"), modeSettingKeys(2, -1)),
            ),
          ],
          ["36.86989765"],
        ),
        {
          note: "An answer looks wrong? Read the strip at the top of the screen: it shows RADIAN or DEGREE.",
        },
        { see: ["sin-cos-tan", "inverse-trig", "modes#angle-unit"] },
      ],
    },
    {
      id: "number-tools",
      title: "Round, split and compare numbers",
      blocks: [
        {
          p: "The NUM tab has tools for single numbers. Press {{math}} and {{right}}, then the item's number.",
        },
        table(
          ["Item", "What it gives", "For example"],
          [
            ["1:abs(", "The absolute value: the number without its sign", "abs(⁻5) = 5"],
            ["2:round(", "The number rounded to so many decimals", "round(2/3,3) = .667"],
            ["3:iPart(", "The part before the point", "iPart(⁻3.7) = ⁻3"],
            ["4:fPart(", "The part after the point", "fPart(⁻3.7) = ⁻.7"],
            ["5:int(", "The whole number below", "int(⁻3.7) = ⁻4"],
            ["6:min(", "The smallest number", "min(4,9) = 4"],
            ["7:max(", "The largest number", "max(4,9) = 9"],
            ["8:lcm(", "The least common multiple", "lcm(12,18) = 36"],
            ["9:gcd(", "The greatest common divisor", "gcd(84,36) = 12"],
            ["0:remainder(", "What a division leaves over", "remainder(17,5) = 2"],
          ],
        ),
        screen("math right", "The NUM tab. Go down to see the items after 7."),
        example(
          "π with two decimals",
          [
            step(
              "Press math, go right to NUM and choose 2:round(. Type π, a comma and 2, close the bracket and press enter.",
              pressed("math right 2", typedKeysEnter("π,2)")),
            ),
          ],
          ["round(π,2)", "3.14"],
        ),
        example(
          "The distance from 17.5 to 4",
          [
            step(
              "Press math, go right to NUM and choose 1:abs(. Type 4 − 17.5, close the bracket and press enter.",
              pressed("math right 1", typedKeysEnter("4-17.5)")),
            ),
          ],
          ["13.5"],
        ),
        example(
          "Two ways to a whole number",
          [
            step(
              "Press math, go right to NUM and choose 3:iPart(. Type −3.7 with (−), close the bracket and press enter.",
              pressed("math right 3", typedKeysEnter("~3.7)")),
            ),
            step(
              "Do the same with 5:int(. It goes down to ⁻4.",
              pressed("math right 5", typedKeysEnter("~3.7)")),
            ),
          ],
          ["iPart(⁻3.7)", "⁻3", "int(⁻3.7)", "⁻4"],
        ),
        example(
          "When do two buses meet again?",
          [
            step(
              "One comes every 12 minutes, one every 18. In NUM choose 8:lcm(, type 12,18 and a closing bracket, and press enter.",
              pressed("math right 8", typedKeysEnter("12,18)")),
            ),
          ],
          ["36"],
        ),
        example(
          "The largest number that divides 84 and 36",
          [
            step(
              "In NUM choose 9:gcd(. Type 84,36 and a closing bracket, and press enter.",
              pressed("math right 9", typedKeysEnter("84,36)")),
            ),
          ],
          ["12"],
        ),
        example(
          "Minutes left over from 1000",
          [
            step(
              "1000 minutes are 16 hours and some minutes. In NUM choose 0:remainder(, type 1000,60 and a closing bracket, and press enter.",
              pressed("math right 0", typedKeysEnter("1000,60)")),
            ),
          ],
          ["40"],
        ),
      ],
    },
    {
      id: "probability",
      title: "Random numbers, permutations and combinations",
      blocks: [
        { p: "The PROB tab counts choices and makes random numbers. Press {{math}}, then {{left}} twice." },
        screen("math left left", "The PROB tab. Go down to see item 8."),
        table(
          ["Item", "What it gives"],
          [
            ["1:rand", "A random number between 0 and 1"],
            ["2:nPr", "Permutations: in how many orders you can pick r of n things"],
            [
              "3:nCr",
              "Combinations: in how many ways you can pick r of n things when the order doesn't matter",
            ],
            ["4:!", "The factorial: 4! is 4 × 3 × 2 × 1"],
            ["5:randInt(", "A random whole number from the lowest to the highest that you give"],
            [
              "6:randNorm(",
              "A random number from a normal distribution with the mean and deviation that you give",
            ],
            ["7:randBin(", "How many tries succeed, from their number and the chance of each"],
            ["8:randIntNoRep(", "The whole numbers of a range in random order, each one once"],
          ],
        ),
        {
          math: "{}_nP_r=\\frac{n!}{(n-r)!}\\qquad {}_nC_r=\\frac{n!}{r!\\,(n-r)!}",
          caption: "nPr counts each order, nCr only the choice.",
        },
        example(
          "Gold, silver and bronze among 8 runners",
          [
            step(
              "The order matters: type 8, press math, go left twice to PROB and choose 2:nPr. Then type 3 and press enter.",
              "8 math left left 2 3 enter",
            ),
          ],
          ["8 nPr 3", "336"],
        ),
        example(
          "Six lottery numbers out of 49",
          [
            step(
              "The order doesn't matter: type 49, press math, go left twice to PROB and choose 3:nCr. Then type 6 and press enter.",
              "4 9 math left left 3 6 enter",
            ),
          ],
          ["49 nCr 6", "13983816"],
        ),
        example(
          "The orders of 10 books on a shelf",
          [step("Type 10. In PROB choose 4:! and press enter.", "1 0 math left left 4 enter")],
          ["10!", "3628800"],
        ),
        example(
          "Roll one die, then five",
          [
            step(
              "In PROB choose 5:randInt(, type 1,6 and a closing bracket, and press enter. Do it again with 1,6,5 for five dice.",
              pressed(
                "math left left 5",
                typedKeysEnter("1,6)"),
                "math left left 5",
                typedKeysEnter("1,6,5)"),
              ),
            ),
          ],
          ["randInt(1,6)", "randInt(1,6,5)"],
        ),
        example(
          "Shuffled numbers keep their sum",
          [
            step(
              "Press 2nd stat, go left to MATH and choose 5:sum(. In PROB choose 8:randIntNoRep(, type 1,10 and two closing brackets, and press enter.",
              pressed(typedKeys("sum("), "math left left 8", typedKeysEnter("1,10))")),
            ),
          ],
          ["sum(randIntNoRep(1,10))", "55"],
        ),
        {
          note: "Every new calculator begins with the same random numbers. To begin elsewhere, store any number in rand: {{5}} {{sto}} {{math}} {{left}} {{left}} {{1}} {{enter}}.",
        },
      ],
    },
    {
      id: "compare-and-logic",
      title: "Comparisons and logic",
      blocks: [
        {
          p: "A comparison has the answer 1 when it is true and 0 when it is false. Press {{2nd math}} for its signs, and {{right}} there for the logic words.",
        },
        table(
          ["Tab", "Items"],
          [
            ["TEST", "1:=  2:≠  3:>  4:≥  5:<  6:≤"],
            ["LOGIC", "1:and  2:or  3:xor (one of the two, not both)  4:not("],
          ],
        ),
        screen("2nd math", "The TEST menu."),
        example(
          "Is 7/8 more than 5/6?",
          [
            step(
              "Type 7/8, press 2nd math and 3 for >, type 5/6 and press enter. The answer 1 means yes.",
              pressed(typedKeys("7/8"), "2nd math 3", typedKeysEnter("5/6")),
            ),
          ],
          ["7/8>5/6", "1"],
        ),
        example(
          "Are two calculations equal?",
          [
            step(
              "Type .2 + .4, press 2nd math and 1 for =, type .6 and press enter.",
              pressed(typedKeys(".2+.4"), "2nd math 1", typedKeysEnter(".6")),
            ),
          ],
          [".2+.4=.6", "1"],
        ),
        example(
          "Two conditions at once",
          [
            step(
              "Type 3 > 2 with 2nd math and 3 for >, press 2nd math, go right to LOGIC and choose 1:and. Type 5 > 8 and press enter: the second part is false, so all of it is.",
              pressed("3 2nd math 3 2 2nd math right 1 5 2nd math 3 8 enter"),
            ),
          ],
          ["3>2 and 5>8", "0"],
        ),
        example(
          "The opposite",
          [
            step(
              "Press 2nd math, go right to LOGIC and choose 4:not(. Type 5 > 8 with 2nd math and 3 for >, close the bracket and press enter.",
              pressed("2nd math right 4 5 2nd math 3", typedKeysEnter("8)")),
            ),
          ],
          ["not(5>8)", "1"],
        ),
      ],
    },
    {
      id: "constants",
      title: "The numbers π, e and i",
      blocks: [
        table(
          ["Number", "Press", "Value"],
          [
            ["π", "{{2nd pow}}", "3.141592654"],
            ["e", "{{2nd div}}", "2.718281828"],
            ["i", "{{2nd dot}}", "The square root of −1"],
          ],
        ),
        example(
          "Around a circle with radius 5",
          [step("Enter 2π × 5, with 2nd ^ for π.", typedKeysEnter("2π*5"))],
          ["31.41592654"],
        ),
        example(
          "The square of i",
          [step("Press 2nd and the decimal point for i, then x² and enter.", typedKeysEnter("#i²"))],
          ["⁻1"],
        ),
      ],
    },
  ],
};
