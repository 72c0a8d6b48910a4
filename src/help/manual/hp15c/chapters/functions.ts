/*
 * Covers the mathematical functions, from roots, logarithms and angles to counting, rounding and
 * random numbers. Sections follow one pattern: a paragraph names the keys, a formula or diagram
 * may show the idea, and examples give key scripts with their final display. Many functions share
 * a key with their inverse, so a script such as "g ex" means the natural logarithm and "g sqrt"
 * the square. Settings changed inside an example matter to the following ones, which expect
 * degrees and four decimals; the radian and rounding examples therefore end by restoring them.
 */
import type { ManualChapter } from "../../../records.ts";
import { flowDiagram, screen, stackDiagram } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/**
 * Two display strings mean X first, then Y: 3 ENTER 4 g →P leaves 5.0000 in X and 36.8699 in Y.
 * H.MS values are not decimals, so 2.15 means 2 hours 15 minutes, and 15 ÷ 60 makes it 2.2500. The
 * card hands show three decimals because seven whole digits leave room for three of ten. In the
 * rounding example, g RND has to come before FIX 4, or the display would return to 0.6667. In "0.5
 * sto f enter f enter" the first "f enter" completes the store; the second draws the number, which
 * repeats because the seed is fixed.
 */
export const functions: ManualChapter = {
  id: "functions",
  title: "Functions",
  summary: "Roots, logarithms, angles, conversions, counting and rounding.",
  sections: [
    {
      id: "roots-and-powers",
      title: "Roots and squares",
      blocks: [
        {
          p: "{{sqrt}} takes the square root of X, and {{g sqrt}} squares it. You need no {{enter}} before them.",
        },
        rpnManualExample("The square root of 2", [["Type 2 and press √x.", "2 sqrt"]], ["1.4142"]),
        rpnManualExample("15 squared", [["Type 15 and press g x².", "15 g sqrt"]], ["225.0000"]),
        { math: String.raw`\sqrt[n]{y}=y^{1/n}`, caption: "Any other root is a power with {{inv}}." },
        rpnManualExample(
          "The cube root of 27",
          [["Type 27, ENTER, 3. Press 1/x for one third, then yˣ.", "27 enter 3 inv yx"]],
          ["3.0000"],
        ),
      ],
    },
    {
      id: "exponentials-and-logs",
      title: "Exponentials and logarithms",
      blocks: [
        {
          p: "{{ex}} raises e to the power X, and {{10x}} raises 10. {{g ex}} and {{g 10x}} find the power again.",
        },
        rpnManualExample("The number e", [["Type 1 and press eˣ.", "1 ex"]], ["2.7183"]),
        rpnManualExample("The natural logarithm of 2", [["Type 2 and press g LN.", "2 g ex"]], ["0.6931"]),
        rpnManualExample("10 to the power 2", [["Type 2 and press 10ˣ.", "2 10x"]], ["100.0000"]),
        rpnManualExample(
          "Which power of 10 is 1000?",
          [["Type 1000 and press g LOG.", "1000 g 10x"]],
          ["3.0000"],
        ),
        { p: "For any other base, divide two logarithms." },
        { math: String.raw`\log_b x=\frac{\ln x}{\ln b}` },
        rpnManualExample(
          "Which power of 2 is 32?",
          [["Type 32 and press g LN. Type 2, press g LN and divide with ÷.", "32 g ex 2 g ex div"]],
          ["5.0000"],
        ),
      ],
    },
    {
      id: "trigonometry",
      title: "Sine, cosine and tangent",
      blocks: [
        { p: "Type the angle and press {{sin}}, {{cos}} or {{tan}}. A new calculator takes it in degrees." },
        rpnManualExample("The sine of 30°", [["Type 30 and press SIN.", "30 sin"]], ["0.5000"]),
        rpnManualExample("The cosine of 60°", [["Type 60 and press COS.", "60 cos"]], ["0.5000"]),
        {
          math: String.raw`\tan\alpha=\frac{\text{height}}{\text{distance}}`,
          caption: "A tree, seen at the angle α.",
        },
        rpnManualExample(
          "How high is a tree 20 m away, seen at 35°?",
          [["Type 20 and press ENTER. Type 35, press TAN, then ×.", "20 enter 35 tan mul"]],
          ["14.0042"],
          { result: "14.0042: the tree is 14 m high" },
        ),
        { p: "{{g sin}}, {{g cos}} and {{g tan}} go back from the number to the angle." },
        rpnManualExample(
          "The angle whose sine is 0.5",
          [["Type 0.5 and press g SIN⁻¹.", "0.5 g sin"]],
          ["30.0000"],
        ),
        rpnManualExample(
          "The angle of a ramp that rises 1 m over 12 m",
          [["Divide 1 by 12. Press g TAN⁻¹.", "1 enter 12 div g tan"]],
          ["4.7636"],
        ),
        screen("g 8", "RAD: the calculator takes angles in radians."),
        rpnManualExample(
          "The sine of π/6, in radians",
          [
            [
              "Press g RAD, then g π, type 6 and press ÷ and SIN. Press g DEG to switch back.",
              "g 8 g eex 6 div sin g 7",
            ],
          ],
          ["0.5000"],
          { result: "0.5000, as for 30 degrees" },
        ),
        { see: ["modes#angle-units"] },
      ],
    },
    {
      id: "hyperbolic",
      title: "Hyperbolic functions",
      blocks: [
        {
          p: "Press {{f gto}} before {{sin}}, {{cos}} or {{tan}}. For the inverse, press {{g gto}} instead.",
        },
        flowDiagram("The hyperbolic sine of X.", ["{{f gto}}", "HYP waits for a key", "{{sin}}"]),
        { math: String.raw`\sinh x=\frac{e^x-e^{-x}}{2}` },
        rpnManualExample("sinh 1", [["Type 1, press f HYP, then SIN.", "1 f gto sin"]], ["1.1752"]),
        rpnManualExample("cosh 1", [["Type 1, press f HYP, then COS.", "1 f gto cos"]], ["1.5431"]),
        rpnManualExample(
          "Which number has the hyperbolic sine 1.5?",
          [["Type 1.5, press g HYP⁻¹, then SIN.", "1.5 g gto sin"]],
          ["1.1948"],
        ),
      ],
    },
    {
      id: "pi",
      title: "The number π",
      blocks: [
        { p: "{{g eex}} brings π to X." },
        { math: String.raw`A=\pi r^2`, caption: "The area of a circle." },
        rpnManualExample(
          "The area of a circle with the radius 5",
          [["Type 5 and press g x². Press g π, then ×.", "5 g sqrt g eex mul"]],
          ["78.5398"],
        ),
      ],
    },
    {
      id: "polar-rectangular",
      title: "Coordinates x, y and length with angle",
      blocks: [
        {
          p: "{{g 1}} turns x and y into length and angle, and {{f 1}} turns them back. Type y or the angle first.",
        },
        {
          math: String.raw`r=\sqrt{x^2+y^2}`,
          caption: "The length r reaches from the centre to the point. The angle starts at the x-axis.",
        },
        stackDiagram("x = 4 and y = 3 become the length 5 and the angle 36.8699°.", [
          ["3 {{enter}} 4", "4", "3"],
          ["{{g 1}}", "5", "36.8699"],
        ]),
        rpnManualExample(
          "Length and angle of the point x = 4, y = 3",
          [["Type y first: 3, ENTER, 4. Press g →P.", "3 enter 4 g 1"]],
          ["5.0000", "36.8699"],
          { result: "the length 5.0000 in X and the angle 36.8699 in Y" },
        ),
        rpnManualExample(
          "x and y of a force of 5 N at 53.1301°",
          [["Type the angle first: 53.1301, ENTER, 5. Press f →R.", "53.1301 enter 5 f 1"]],
          ["3.0000", "4.0000"],
          { result: "x = 3.0000 in X and y = 4.0000 in Y" },
        ),
      ],
    },
    {
      id: "angle-conversions",
      title: "Convert angles and hours",
      blocks: [
        { p: "{{f 3}} turns degrees into radians, and {{g 3}} turns them back." },
        rpnManualExample("180° in radians", [["Type 180 and press f →RAD.", "180 f 3"]], ["3.1416"]),
        rpnManualExample(
          "π/2 in degrees",
          [["Press g π, type 2 and press ÷. Press g →DEG.", "g eex 2 div g 3"]],
          ["90.0000"],
        ),
        {
          p: "{{f 2}} turns hours or degrees into minutes and seconds, and {{g 2}} turns them back. The minutes are the first two decimals, the seconds the next two.",
        },
        rpnManualExample(
          "1.5 hours in hours and minutes",
          [["Type 1.5 and press f →H.MS.", "1.5 f 2"]],
          ["1.3000"],
          { result: "1.3000: 1 hour, 30 minutes and 00 seconds" },
        ),
        rpnManualExample(
          "2 hours 15 minutes as a decimal number",
          [["Type 2.15 and press g →H.", "2.15 g 2"]],
          ["2.2500"],
        ),
      ],
    },
    {
      id: "factorial",
      title: "Factorials",
      blocks: [
        {
          p: "{{f 0}} multiplies all whole numbers from 1 up to X. For numbers between them it follows the gamma function.",
        },
        { math: String.raw`x!=\Gamma(x+1)` },
        rpnManualExample("The orders of 5 books", [["Type 5 and press f x!.", "5 f 0"]], ["120.0000"]),
        rpnManualExample("0.5!", [["Type 0.5 and press f x!.", "0.5 f 0"]], ["0.8862"]),
      ],
    },
    {
      id: "permutations-combinations",
      title: "Count choices",
      blocks: [
        {
          p: "Type how many things there are, {{enter}}, and how many you choose. {{f add}} counts the choices in order, {{g add}} those where the order doesn't matter.",
        },
        { math: String.raw`P_{y,x}=\frac{y!}{(y-x)!}`, caption: "In order: first, second and third prize." },
        rpnManualExample(
          "First, second and third place among 5 runners",
          [["Type 5, ENTER, 3. Press f Py,x.", "5 enter 3 f add"]],
          ["60.0000"],
        ),
        { math: String.raw`C_{y,x}=\frac{y!}{x!\,(y-x)!}`, caption: "Without order: a hand of cards." },
        rpnManualExample(
          "Hands of 5 cards out of 52",
          [["Type 52, ENTER, 5. Press g Cy,x.", "52 enter 5 g add"]],
          ["2,598,960.000"],
        ),
      ],
    },
    {
      id: "integer-fraction-abs",
      title: "Whole number, decimals and sign",
      blocks: [
        {
          p: "{{g sto}} keeps what stands before the decimal point, {{f sto}} what stands behind it. {{g chs}} takes a minus sign away.",
        },
        rpnManualExample(
          "The full hours in 500 minutes",
          [["Divide 500 by 60. Keep the whole number with g INT.", "500 enter 60 div g sto"]],
          ["8.0000"],
        ),
        rpnManualExample(
          "The minutes that are left over",
          [
            [
              "Divide 500 by 60 and keep the decimals with f FRAC. Multiply by 60.",
              "500 enter 60 div f sto 60 mul",
            ],
          ],
          ["20.0000"],
        ),
        rpnManualExample(
          "How far apart are 5 and 12?",
          [["Subtract 12 from 5. Press g ABS.", "5 enter 12 sub g chs"]],
          ["7.0000"],
        ),
      ],
    },
    {
      id: "rounding",
      title: "Round a number",
      blocks: [
        {
          p: "The display rounds only what you see. {{g swap}} rounds the number itself to the decimals shown.",
        },
        rpnManualExample(
          "Round 2 ÷ 3 to two decimals",
          [
            [
              "Divide 2 by 3, press f FIX and 2, then g RND. Press f FIX and 4 to see what is left.",
              "2 enter 3 div f 7 2 g swap f 7 4",
            ],
          ],
          ["0.6700"],
          { result: "0.6700. The other decimals are gone." },
        ),
        { see: ["modes#display-format", "rounding-and-display-format"] },
      ],
    },
    {
      id: "random-numbers",
      title: "Random numbers",
      blocks: [
        {
          p: "{{f enter}} gives a random number from 0 up to 1. {{sto}} {{f enter}} stores a seed, and {{rcl}} {{f enter}} shows it: the same seed always gives the same numbers.",
        },
        rpnManualExample(
          "A random number after the seed 0.5",
          [["Type 0.5 and press STO, then f RAN#. Press f RAN# again.", "0.5 sto f enter f enter"]],
          ["0.9722"],
          { result: "0.9722. Press f RAN# for the next number." },
        ),
      ],
    },
  ],
};
