/*
 * Assembles the chapter on powers, roots, logarithms, trigonometry, constants and whole-number
 * functions. Sections mix short prose, formulas, tables and worked examples, and the examples pass
 * through oneStepExample with the keys both in words and as a script. Many topics appear in two
 * ways, once with the name typed in letters and once with its own key, and the scripts differ
 * accordingly. Trigonometric answers assume radians unless the script types a degree sign. Answers
 * stay exact unless the script asks for a decimal or the input already contains one.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { oneStepExample, scriptScreen } from "../keys.ts";

/**
 * Keys such as {ln} or {cos} open the bracket themselves, so {cos}π/4)⏎ holds just the closing
 * one, while sin(π/6)⏎ spells out both. The sign › is the key ▶ and leaves a box. It is missing on
 * purpose in 8^2/3⏎: the whole 2/3 stays in the exponent and gives 4, whereas leaving the box
 * after the 2 would give 64/3. The sign ~ is the key (−), apart from the minus of a subtraction,
 * and ≈ stands for ctrl and enter. In {trig b} the letter continues after key 9: a is item 10,
 * sinh, and b is item 11, cosh.
 */
export const functions: ManualChapter = {
  id: "functions",
  title: "Powers, roots, logs and trig",
  summary: "Powers, roots, logarithms, sines and cosines, and functions for whole numbers.",
  sections: [
    {
      id: "powers-roots",
      title: "Powers and roots",
      blocks: [
        {
          p: "{{pow}} and the roots open a box. Press {{right}} to leave it before you type on.",
        },
        oneStepExample(
          "A large power with all its digits",
          "Type 2, press ^, type 64 and press enter.",
          "2^64⏎",
          ["18446744073709551616"],
        ),
        oneStepExample(
          "Simplify a square root",
          "Press ctrl and x² for the root, type 12 and press ▶. Press enter.",
          "√12›⏎",
          ["2·√3"],
          { formula: "\\sqrt{12}=\\sqrt{4\\cdot 3}=2\\sqrt{3}" },
        ),
        oneStepExample(
          "A cube root",
          "Press ctrl and ^, type 3 and press ▶. Type 125 and press enter.",
          "{ctrl pow}3›125⏎",
          ["5"],
          { formula: "\\sqrt[3]{125}=5" },
        ),
        oneStepExample(
          "A fraction as exponent",
          "Type 8, press ^, type 2÷3 and press enter.",
          "8^2/3⏎",
          ["4"],
          { formula: "8^{2/3}=\\left(\\sqrt[3]{8}\\right)^2=4" },
        ),
        oneStepExample("Square a number", "Type 15, press x² and then enter.", "15²⏎", ["225"]),
      ],
    },
    {
      id: "logs-exp",
      title: "Logarithms and powers of e and 10",
      blocks: [
        {
          p: "ln is the logarithm to base e, log the one to base 10. Their keys open the bracket for you. You can also type the names with the letter keys.",
        },
        oneStepExample(
          "ln, typed with letters",
          "Type ln(1) with the letters l and n, and press enter.",
          "ln(1)⏎",
          ["0"],
        ),
        oneStepExample(
          "ln with its key",
          "Press ln. Press ctrl and x² for the root, type e and press ▶, then close the bracket and press enter.",
          "{ln}√e›)⏎",
          ["1/2"],
          { formula: "\\ln\\sqrt{e}=\\ln(e^{1/2})=\\frac{1}{2}" },
        ),
        oneStepExample("log, typed with letters", "Type log(1000) and press enter.", "log(1000)⏎", ["3"], {
          formula: "10^3=1000 \\;\\Rightarrow\\; \\log(1000)=3",
        }),
        oneStepExample(
          "log with its key",
          "Press log, type 1÷100, close the bracket and press enter.",
          "{log}1/100)⏎",
          ["-2"],
        ),
        oneStepExample("10 to a power", "Press ctrl and log, type 5 and press enter.", "{ctrl log}5⏎", [
          "100000",
        ]),
        oneStepExample(
          "A logarithm to base 2",
          "Press templates and 6. Type the base 2, press ▶, type 8 and press enter.",
          "{templates 6}2›8⏎",
          ["log_2(8)", "3"],
          { formula: "2^3=8 \\;\\Rightarrow\\; \\log_2(8)=3" },
        ),
        oneStepExample(
          "e² as a decimal",
          "Press ctrl and ln, and type 2. Press ctrl and enter.",
          "{ctrl ln}2≈",
          ["7.38906"],
        ),
      ],
    },
    {
      id: "trig",
      title: "Sine, cosine and tangent",
      blocks: [
        {
          math: "\\sin\\frac{\\pi}{6}=\\frac{1}{2} \\quad \\cos\\frac{\\pi}{4}=\\frac{\\sqrt{2}}{2} \\quad \\tan\\frac{\\pi}{3}=\\sqrt{3}",
          caption: "Angles are in radians, and such values stay exact.",
        },
        oneStepExample(
          "sin(π/6)",
          "Type sin(π÷6) with the letters s, i and n, and press enter.",
          "sin(π/6)⏎",
          ["1/2"],
        ),
        oneStepExample(
          "cos(π/4) with its key",
          "Press cos, which opens the bracket. Type π÷4, close the bracket and press enter.",
          "{cos}π/4)⏎",
          ["√2/2"],
        ),
        oneStepExample(
          "tan(π/3) with its key",
          "Press tan, type π÷3, close the bracket and press enter.",
          "{tan}π/3)⏎",
          ["√3"],
        ),
        oneStepExample(
          "Which angle has the sine 1/2?",
          "Press ctrl and sin for sin⁻¹. Type 1÷2, close the bracket and press enter.",
          "{ctrl sin}1/2)⏎",
          ["π/6"],
        ),
        oneStepExample(
          "Which angle has the cosine −1?",
          "Press ctrl and cos. Type −1 with the key (−), close the bracket and press enter.",
          "{ctrl cos}~1)⏎",
          ["π"],
        ),
        oneStepExample(
          "Which angle has the tangent 1?",
          "Press ctrl and tan. Type 1, close the bracket and press enter.",
          "{ctrl tan}1)⏎",
          ["π/4"],
        ),
        oneStepExample(
          "The sine of 30°",
          "Press sin and type 30. Press ctrl and the point for the degree sign, close the bracket and press enter.",
          "{sin}30°)⏎",
          ["1/2"],
        ),
        oneStepExample(
          "The tangent of 45°",
          "Press tan and type 45. Press ctrl and the point, close the bracket and press enter.",
          "{tan}45°)⏎",
          ["1"],
        ),
        oneStepExample(
          "The cosine of π/5",
          "Press cos, type π÷5, close the bracket and press enter.",
          "{cos}π/5)⏎",
          ["(√5+1)/4"],
          { formula: "\\cos\\frac{\\pi}{5}=\\frac{\\sqrt{5}+1}{4}" },
        ),
        oneStepExample(
          "The sine of π/5",
          "Press sin, type π÷5, close the bracket and press enter.",
          "{sin}π/5)⏎",
          ["√(10-2·√5)/4"],
          { formula: "\\sin\\frac{\\pi}{5}=\\frac{\\sqrt{10-2\\sqrt{5}}}{4}" },
        ),
        oneStepExample(
          "Half a turn further",
          "Press sin, type x+π, close the bracket and press enter. The sine changes its sign.",
          "{sin}x+π)⏎",
          ["-sin(x)"],
          { formula: "\\sin(x+\\pi)=-\\sin(x)" },
        ),
        scriptScreen("{trig}", "The first items of the menu Trig. ▼ leads to the others."),
        oneStepExample(
          "A secant",
          "Press trig and 7 for sec. Type π÷3, close the bracket and press enter.",
          "{trig 7}π/3)⏎",
          ["2"],
          { formula: "\\sec\\frac{\\pi}{3}=\\frac{1}{\\cos(\\pi/3)}=2" },
        ),
        oneStepExample(
          "A hyperbolic cosine",
          "Press trig and b for cosh. Type 0, close the bracket and press enter.",
          "{trig b}0)⏎",
          ["1"],
        ),
        {
          note: "{{trig}} has 15 items: sin, cos, tan, sin⁻¹, cos⁻¹, tan⁻¹, sec, csc, cot, sinh, cosh, tanh, sinh⁻¹, cosh⁻¹ and tanh⁻¹. The first nine have the keys 1 to 9, the others the letters a to f.",
        },
      ],
    },
    {
      id: "constants",
      title: "π and e",
      blocks: [
        {
          p: "{{pi}} types π. The letter {{e}} is the number e. Both stay as they are until you ask for a decimal.",
        },
        oneStepExample("π as a decimal", "Press π, then ctrl and enter.", "π≈", ["3.14159"]),
        oneStepExample("e as a decimal", "Press e, then ctrl and enter.", "e≈", ["2.71828"]),
        oneStepExample(
          "Euler's identity",
          "Type e, press ^ and open a bracket. Press ctrl and π for i, then π, close the bracket and press enter.",
          "e^(ⅈπ)⏎",
          ["-1"],
          { formula: "e^{i\\pi}=-1" },
        ),
      ],
    },
    {
      id: "number-functions",
      title: "Functions for numbers",
      blocks: [
        {
          p: "{{menu}} 2 opens the menu Number. You can also type the names with the letter keys, all in small letters.",
        },
        table(
          ["Function", "What it does"],
          [
            ["approx", "Gives a decimal."],
            ["exact", "Turns a decimal into a fraction."],
            ["factor", "Splits a whole number into primes."],
            ["propFrac", "Gives a mixed number."],
            ["gcd, lcm", "The greatest common divisor and the least common multiple."],
            [
              "mod, remain",
              "What is left after a division. With a negative first number, mod is positive and remain negative.",
            ],
            ["floor, ceiling", "Rounds down or up to a whole number."],
            ["round", "Rounds to the number of decimals that you type after the comma."],
            ["iPart, fPart", "The part before the point and the part after it."],
            ["isPrime", "Tells whether a number is prime."],
            ["abs, sign", "The number without its sign, and the sign as −1 or 1."],
          ],
        ),
        scriptScreen("{menu 2}", "The first items of the menu Number."),
        oneStepExample("The greatest common divisor", "Type gcd(84,36) and press enter.", "gcd(84,36)⏎", [
          "12",
        ]),
        oneStepExample("The least common multiple", "Type lcm(4,6,10) and press enter.", "lcm(4,6,10)⏎", [
          "60",
        ]),
        oneStepExample("What is left of 17 ÷ 5", "Type mod(17,5) and press enter.", "mod(17,5)⏎", ["2"]),
        oneStepExample("Is 91 a prime?", "Type isprime(91) and press enter. 91 is 7 × 13.", "isprime(91)⏎", [
          "false",
        ]),
        oneStepExample(
          "The primes in 360",
          "Type factor(360) and press enter.",
          "factor(360)⏎",
          ["2^3·3^2·5"],
          {
            formula: "360=2^3\\cdot 3^2\\cdot 5",
          },
        ),
        oneStepExample("Round π to two decimals", "Type round(π,2) and press enter.", "round(π,2)⏎", [
          "3.14",
        ]),
        oneStepExample(
          "Round −2.5 down",
          "Type floor(−2.5) with the key (−) and press enter. Down means towards smaller numbers.",
          "floor(~2.5)⏎",
          ["-3."],
        ),
      ],
    },
    {
      id: "factorial-combinations",
      title: "Factorials, selections and random numbers",
      blocks: [
        {
          math: "\\begin{gathered}\\text{nCr}(n,r)=\\frac{n!}{r!\\,(n-r)!} \\\\[1ex] \\text{nPr}(n,r)=\\frac{n!}{(n-r)!}\\end{gathered}",
          caption: "r out of n things: nCr when the order doesn't count, nPr when it does.",
        },
        oneStepExample(
          "5 factorial",
          "Type 5. Press ctrl and the key x for the exclamation mark, then press enter.",
          "5!⏎",
          ["120"],
          { formula: "5!=5\\cdot 4\\cdot 3\\cdot 2\\cdot 1=120" },
        ),
        oneStepExample("Choose 2 out of 5 people", "Type ncr(5,2) and press enter.", "ncr(5,2)⏎", ["10"]),
        oneStepExample(
          "First and second place among 5 runners",
          "Type npr(5,2) and press enter.",
          "npr(5,2)⏎",
          ["20"],
        ),
        {
          p: "rand() gives a random number between 0 and 1. randint(1,6) throws a die.",
        },
      ],
    },
  ],
};
