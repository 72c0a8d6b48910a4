/*
 * Builds one manual chapter as a plain constant: an ordered list of sections, each holding text,
 * formula or worked-example blocks. The examples come from oneStepExample, which is called while
 * the module loads, so an error thrown there would surface at import and not when the chapter is
 * opened. An example carries the same calculation in several forms: instructions in words, a
 * compact key script, the expected result lines and sometimes a LaTeX formula. These forms are
 * separate strings with nothing here to tie them together, so a changed calculation has to be
 * changed in each of them.
 */
import type { ManualChapter } from "../../../records.ts";
import { oneStepExample } from "../keys.ts";

/**
 * In the scripts ⏎ is enter and › is the ▶ key that leaves a box or exponent. In "{menu 3
 * 3}(x+2)^3›)⏎" the menu keys already type expand( with its bracket, so the script only closes it;
 * without › that closing bracket would land in the exponent. The key x² opens no exponent, so
 * "x²+5x" needs no ›. Single braces name keys, which is why a typed list uses ⦃ and ⦄, while
 * result strings keep plain braces, as in {1,2}. Prose paragraphs mark keys with double braces.
 * Results write · and ^2 where the script has * and ².
 */
export const algebra: ManualChapter = {
  id: "algebra",
  title: "Algebra: expand, factor and simplify",
  summary: "Rewrite expressions with letters: multiply out, factor, cancel, and divide polynomials.",
  sections: [
    {
      id: "auto-simplify",
      title: "What happens by itself",
      blocks: [
        {
          p: "Press {{enter}} and the calculator collects like terms and cancels. It only expands or factors when you ask for it.",
        },
        oneStepExample("Collect like terms", "Type 3x+2y+5x and press enter.", "3x+2y+5x⏎", ["8·x+2·y"]),
        oneStepExample(
          "Cancel a common factor",
          "Type (x²−1)÷(x−1) and press enter. For x² press x and then the key x².",
          "(x²-1)/(x-1)⏎",
          ["x+1"],
          { formula: "\\frac{x^2-1}{x-1}=\\frac{(x-1)(x+1)}{x-1}=x+1" },
        ),
        oneStepExample(
          "Multiply powers of x",
          "Type x, press ^ and 2, and press ▶ to leave the exponent. Type ×x, press ^ and 3, and press enter.",
          "x^2›*x^3⏎",
          ["x^5"],
          { formula: "x^2\\cdot x^3=x^{2+3}" },
        ),
        oneStepExample(
          "sin² and cos² of the same angle",
          "Type sin(x)²+cos(x)², with the key x² behind each bracket, and press enter.",
          "sin(x)²+cos(x)²⏎",
          ["1"],
          { formula: "\\sin^2 x+\\cos^2 x=1" },
        ),
        oneStepExample(
          "Simplify a fraction",
          "Type simplify((x²−4)÷(x²−5x+6)) and press enter.",
          "simplify((x²-4)/(x²-5x+6))⏎",
          ["(x+2)/(x-3)"],
          { formula: "\\frac{(x-2)(x+2)}{(x-2)(x-3)}=\\frac{x+2}{x-3}" },
        ),
        oneStepExample(
          "Fractions with letters",
          "Press □/□ and type x ▶ 2 ▶. Type +, press □/□, type x ▶ 3 and press enter.",
          "{frac}x›2›+{frac}x›3⏎",
          ["5·x/6"],
          { formula: "\\frac{x}{2}+\\frac{x}{3}=\\frac{5x}{6}" },
        ),
      ],
    },
    {
      id: "expand",
      title: "Multiply out",
      blocks: [
        {
          math: "(a+b)^3=a^3+3a^2b+3ab^2+b^3",
          caption: "expand( removes the brackets.",
        },
        oneStepExample(
          "Expand (x + 2)³",
          "Press menu, 3 and 3 for expand(. Type (x+2), press ^, 3 and ▶, close the bracket and press enter.",
          "{menu 3 3}(x+2)^3›)⏎",
          ["x^3+6·x^2+12·x+8"],
        ),
        oneStepExample(
          "Multiply two brackets",
          "Type expand((x+1)(x−3)) and press enter.",
          "expand((x+1)(x-3))⏎",
          ["x^2-2·x-3"],
        ),
        oneStepExample(
          "The square of a difference",
          "Type expand((a−b)²) with the key x² and press enter.",
          "expand((a-b)²)⏎",
          ["a^2-2·a·b+b^2"],
        ),
        oneStepExample(
          "Three factors",
          "Type expand(x(x+1)(x+2)) with × behind the first x, and press enter.",
          "expand(x*(x+1)(x+2))⏎",
          ["x^3+3·x^2+2·x"],
        ),
      ],
    },
    {
      id: "factor",
      title: "Factor",
      blocks: [
        {
          p: "factor( writes a sum as a product. Roots appear only when you name the variable behind a comma.",
        },
        oneStepExample(
          "A quadratic",
          "Type factor(x²+5x+6) and press enter. For x² press x and then the key x².",
          "factor(x²+5x+6)⏎",
          ["(x+2)·(x+3)"],
        ),
        oneStepExample(
          "x⁴ − 1",
          "Type factor(x and press ^, 4 and ▶. Type −1, close the bracket and press enter.",
          "factor(x^4›-1)⏎",
          ["(x-1)·(x+1)·(x^2+1)"],
        ),
        oneStepExample(
          "A sum of cubes",
          "Type factor(x and press ^, 3 and ▶. Type +8, close the bracket and press enter.",
          "factor(x^3›+8)⏎",
          ["(x+2)·(x^2-2·x+4)"],
          { formula: "a^3+b^3=(a+b)(a^2-ab+b^2)" },
        ),
        oneStepExample("A number before x²", "Type factor(2x²+7x+3) and press enter.", "factor(2x²+7x+3)⏎", [
          "(2·x+1)·(x+3)",
        ]),
        oneStepExample(
          "A difference of squares",
          "Type factor(4x²−25) and press enter.",
          "factor(4x²-25)⏎",
          ["(2·x-5)·(2·x+5)"],
          { formula: "a^2-b^2=(a-b)(a+b)" },
        ),
        oneStepExample(
          "Complex factors",
          "x²+4 has no real factors. Type cfactor(x²+4) and press enter.",
          "cfactor(x²+4)⏎",
          ["(x+2·i)·(x-2·i)"],
        ),
        oneStepExample(
          "Several letters",
          "Type factor(a×x+a×y+b×x+b×y), with × between the letters, and press enter.",
          "factor(a*x+a*y+b*x+b*y)⏎",
          ["(a+b)·(x+y)"],
        ),
        oneStepExample(
          "Factors with roots",
          "Type factor(x²−3,x) and press enter. The x behind the comma allows roots.",
          "factor(x²-3,x)⏎",
          ["(x-√3)·(x+√3)"],
        ),
      ],
    },
    {
      id: "fractions-tools",
      title: "Parts of fractions and equations",
      blocks: [
        {
          p: "These functions bring fractions together and take an expression apart. All of them are in {{menu}} 3.",
        },
        oneStepExample(
          "One common denominator",
          "Type comdenom(1÷x+1÷y) and press enter.",
          "comdenom(1/x+1/y)⏎",
          ["(x+y)/(x·y)"],
          { formula: "\\frac{1}{x}+\\frac{1}{y}=\\frac{x+y}{xy}" },
        ),
        oneStepExample(
          "The top of a fraction",
          "Type getnum(6÷8) and press enter. 6/8 is 3/4.",
          "getnum(6/8)⏎",
          ["3"],
        ),
        oneStepExample("The bottom of a fraction", "Type getdenom(6÷8) and press enter.", "getdenom(6/8)⏎", [
          "4",
        ]),
        oneStepExample(
          "The left side of an equation",
          "Type left(2x+1=7) and press enter.",
          "left(2x+1=7)⏎",
          ["2·x+1"],
        ),
        oneStepExample(
          "The right side of an equation",
          "Type right(2x+1=7−x) and press enter.",
          "right(2x+1=7-x)⏎",
          ["-x+7"],
        ),
      ],
    },
    {
      id: "polynomial-tools",
      title: "Polynomials",
      blocks: [
        {
          p: "Polynomials can be divided like whole numbers: there is a quotient, and something may be left over.",
        },
        {
          math: "x^3+2x+5=(x-1)(x^2+x+3)+8",
          caption: "x³ + 2x + 5 divided by x − 1 is x² + x + 3, and 8 is left.",
        },
        oneStepExample(
          "Divide two polynomials",
          "Type polyquotient(x and press ^, 3 and ▶. Type +2x+5,x−1) and press enter.",
          "polyquotient(x^3›+2x+5,x-1)⏎",
          ["x^2+x+3"],
        ),
        oneStepExample(
          "What is left over",
          "Type polyremainder(x and press ^, 3 and ▶. Type +2x+5,x−1) and press enter.",
          "polyremainder(x^3›+2x+5,x-1)⏎",
          ["8"],
        ),
        oneStepExample(
          "The greatest common divisor",
          "Type polygcd(x²−1,x²−3x+2) and press enter.",
          "polygcd(x²-1,x²-3x+2)⏎",
          ["x-1"],
          { formula: "(x-1)(x+1) \\quad\\text{and}\\quad (x-1)(x-2)" },
        ),
        oneStepExample(
          "The degree",
          "Type polydegree(x²+x×(x²−1)) and press enter. The highest power is x³.",
          "polydegree(x²+x*(x²-1))⏎",
          ["3"],
        ),
        oneStepExample(
          "The coefficients",
          "Type polycoeffs(4x and press ^, 3 and ▶. Type −x+7) and press enter: the 0 stands for x².",
          "polycoeffs(4x^3›-x+7)⏎",
          ["{4,0,-1,7}"],
        ),
        {
          p: "polyRoots gives the real zeros of a polynomial, and cPolyRoots the complex ones too. Type the polynomial and its variable, or a list of the coefficients.",
        },
        oneStepExample(
          "The real roots",
          "Press menu, 3 and k for polyRoots(. Type x²−x−12,x) and press enter.",
          "{menu 3 k}x²-x-12,x)⏎",
          ["{-3,4}"],
        ),
        oneStepExample(
          "Roots from the coefficients",
          "Type polyroots({1,−3,2}) for x²−3x+2 and press enter. The braces are shift and the bracket keys, and −3 begins with (−).",
          "polyroots(⦃1,~3,2⦄)⏎",
          ["{1,2}"],
        ),
        oneStepExample(
          "The complex roots",
          "Press menu, 3 and l for cPolyRoots(. Type x²+4,x) and press enter.",
          "{menu 3 l}x²+4,x)⏎",
          ["{-2·i,2·i}"],
        ),
      ],
    },
    {
      id: "trig-rewrite",
      title: "Rewrite sines and cosines",
      blocks: [
        {
          p: "tExpand splits sums and multiples of angles. tCollect goes the other way and turns products and powers into single angles.",
        },
        {
          math: "\\begin{gathered}\\sin(2x)=2\\sin x\\cos x \\\\[1ex] \\cos^2 x-\\sin^2 x=\\cos(2x)\\end{gathered}",
          caption: "A double angle expanded, and squares collected.",
        },
        oneStepExample(
          "Expand a double angle",
          "Press menu, 3 and m for tExpand(. Type sin(2x)) and press enter.",
          "{menu 3 m}sin(2x))⏎",
          ["2·cos(x)·sin(x)"],
        ),
        oneStepExample(
          "Expand a sum of angles",
          "Type texpand(sin(a+b)) and press enter.",
          "texpand(sin(a+b))⏎",
          ["cos(a)·sin(b)+cos(b)·sin(a)"],
        ),
        oneStepExample(
          "Collect squares",
          "Press menu, 3 and n for tCollect(. Type cos(x)²−sin(x)²) and press enter.",
          "{menu 3 n}cos(x)²-sin(x)²)⏎",
          ["cos(2·x)"],
        ),
        oneStepExample(
          "Collect a product",
          "Type tcollect(sin(x)×cos(x)) and press enter.",
          "tcollect(sin(x)*cos(x))⏎",
          ["sin(2·x)/2"],
        ),
      ],
    },
  ],
};
