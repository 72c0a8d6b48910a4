/*
 * Holds the manual chapter on solving, from single equations through trigonometry, inequalities
 * and systems to lists of zeros, decimal searches and complex solutions. Its examples go through
 * oneStepExample, which wraps one sentence and one key script as a single step and hands them on
 * with the expected answers. No script opens the settings or stores a variable, so the answers
 * rest on the values of a new calculator and on letters that are still free. That shows in the
 * multiples of π, which need Radian, and in 0.739085, which has the six digits of Float 6.
 */
import type { ManualChapter } from "../../../records.ts";
import { oneStepExample } from "../keys.ts";

/**
 * In these scripts › leaves an exponent or a root before the line goes on: without it in x^3›-4x,
 * the -4x would land in the exponent. The x² key needs no such step. ~ is the key (−), while -
 * subtracts. Ordinary braces enclose key names, as in {ctrl eq 5} for ≤, so braces that belong to
 * the line are written ⦃ and ⦄. Expected answers are exact text, order included. With 0≤x≤2π,
 * cos(x)=0 keeps n1=0 and n1=1 from π·n1+π/2, hence π/2 and 3·π/2. For the parabola, x²=x+2 gives
 * -1 and 2, so y is 1 and 4.
 */
export const solving: ManualChapter = {
  id: "solving",
  title: "Solving equations",
  summary: "Equations, inequalities and systems, with exact, decimal and complex solutions.",
  sections: [
    {
      id: "solve-one",
      title: "Solve an equation",
      blocks: [
        {
          p: "solve( needs the equation, a comma and the letter to find. It is the first item of {{menu}} 3.",
        },
        {
          math: "ax^2+bx+c=0 \\Rightarrow x=\\frac{-b\\pm\\sqrt{b^2-4ac}}{2a}",
          caption: "Solutions of a quadratic stay exact, with their root.",
        },
        oneStepExample(
          "A quadratic equation",
          "Type solve(x²−x−12=0,x) and press enter. For x² press x and then the key x².",
          "solve(x²-x-12=0,x)⏎",
          ["x=-3 or x=4"],
        ),
        oneStepExample(
          "Solutions with a root",
          "Type solve(x²−2x−1=0,x) and press enter.",
          "solve(x²-2x-1=0,x)⏎",
          ["x=-√2+1 or x=√2+1"],
        ),
        oneStepExample(
          "A cubic equation",
          "Type solve(x and press ^, 3 and ▶. Type −4x=0,x) and press enter.",
          "solve(x^3›-4x=0,x)⏎",
          ["x=-2 or x=0 or x=2"],
        ),
        oneStepExample(
          "An equation with letters",
          "Type solve(a×x+b=0,x) and press enter. The × between a and x matters.",
          "solve(a*x+b=0,x)⏎",
          ["x=-b/a"],
        ),
        oneStepExample(
          "An absolute value",
          "Type solve(abs(x−2)=5,x) and press enter.",
          "solve(abs(x-2)=5,x)⏎",
          ["x=-3 or x=7"],
          { formula: "|x-2|=5" },
        ),
        oneStepExample(
          "x under a root",
          "Type solve( and press ctrl and x² for the root. Type x+3, press ▶, type =4,x) and press enter.",
          "solve(√x+3›=4,x)⏎",
          ["x=13"],
          { formula: "\\sqrt{x+3}=4 \\;\\Rightarrow\\; x+3=16" },
        ),
        oneStepExample(
          "x in the exponent",
          "Type solve(e, press ^, type x and press ▶. Type =5,x) and press enter.",
          "solve(e^x›=5,x)⏎",
          ["x=ln(5)"],
          { formula: "e^x=5 \\;\\Rightarrow\\; x=\\ln 5" },
        ),
        oneStepExample(
          "Two different bases",
          "Type solve(4, press ^, type x and press ▶. Type =8, press ^, type x−1 and press ▶, then type ,x) and press enter.",
          "solve(4^x›=8^x-1›,x)⏎",
          ["x=3"],
          { formula: "2^{2x}=2^{3(x-1)} \\;\\Rightarrow\\; 2x=3x-3" },
        ),
        oneStepExample(
          "The cube root of −8",
          "Type solve(x and press ^, 3 and ▶. Type =−8,x) with the key (−) and press enter.",
          "solve(x^3›=~8,x)⏎",
          ["x=-2"],
        ),
        oneStepExample(
          "No real solution",
          "Type solve(x²+1=0,x) and press enter.",
          "solve(x²+1=0,x)⏎",
          ["false"],
          {
            notes: ["false means that no real number solves the equation. csolve( finds complex solutions."],
          },
        ),
        oneStepExample(
          "True for every x",
          "Type solve(2(x+1)=2x+2,x) and press enter. Both sides are the same, so every x is a solution.",
          "solve(2(x+1)=2x+2,x)⏎",
          ["true"],
        ),
      ],
    },
    {
      id: "solve-trig",
      title: "Equations with sine, cosine and tangent",
      blocks: [
        {
          p: "Such equations have endlessly many solutions. n1 in the answer stands for any whole number; a second one would be n2.",
        },
        oneStepExample("sin(x) = 1/2", "Type solve(sin(x)=1÷2,x) and press enter.", "solve(sin(x)=1/2,x)⏎", [
          "x=2·π·n1+π/6 or x=2·π·n1+5·π/6",
        ]),
        oneStepExample("cos(x) = 0", "Type solve(cos(x)=0,x) and press enter.", "solve(cos(x)=0,x)⏎", [
          "x=π·n1+π/2",
        ]),
        oneStepExample("tan(x) = 1", "Type solve(tan(x)=1,x) and press enter.", "solve(tan(x)=1,x)⏎", [
          "x=π·n1+π/4",
        ]),
        {
          p: "For the solutions in one interval, write its limits behind the bar of {{ctrl div}}. The sign ≤ is item 5 of {{ctrl eq}}.",
        },
        oneStepExample(
          "Solutions between 0 and 2π",
          "Type solve(sin(x)=1÷2,x)|0≤x≤2π and press enter.",
          "solve(sin(x)=1/2,x)|0{ctrl eq 5}x{ctrl eq 5}2π⏎",
          ["x=π/6 or x=5·π/6"],
        ),
        oneStepExample(
          "Where is the cosine 0 between 0 and 2π?",
          "Type solve(cos(x)=0,x)|0≤x≤2π and press enter.",
          "solve(cos(x)=0,x)|0{ctrl eq 5}x{ctrl eq 5}2π⏎",
          ["x=π/2 or x=3·π/2"],
        ),
        oneStepExample(
          "No solution",
          "Type solve(sin(x)=2,x) and press enter. A sine is never more than 1.",
          "solve(sin(x)=2,x)⏎",
          ["false"],
        ),
      ],
    },
    {
      id: "inequalities",
      title: "Inequalities",
      blocks: [
        {
          p: "solve( takes inequalities too. In the menu of {{ctrl eq}} < is item 3, > item 4, ≤ item 5 and ≥ item 6.",
        },
        oneStepExample(
          "A linear inequality",
          "Type solve(3−2x<7,x) and press enter.",
          "solve(3-2x<7,x)⏎",
          ["x>-2"],
          { formula: "-2x<4 \\;\\Rightarrow\\; x>-2" },
        ),
        oneStepExample(
          "Where does a root exist?",
          "Type solve( and press ctrl and x² for the root. Type x−3, press ▶, type ≥0,x) and press enter.",
          "solve(√x-3›{ctrl eq 6}0,x)⏎",
          ["x≥3"],
        ),
        oneStepExample(
          "Two conditions at once",
          "Type solve(x²<9 and x>0,x) with spaces around the word and, and press enter.",
          "solve(x²<9 and x>0,x)⏎",
          ["x>0 and x<3"],
        ),
        oneStepExample(
          "When is |x| the same as x?",
          "Type solve(abs(x)=x,x) and press enter.",
          "solve(abs(x)=x,x)⏎",
          ["x≥0"],
        ),
        oneStepExample(
          "Compare two powers",
          "Type solve(2, press ^, type x and press ▶. Type ≤3, press ^, type x and press ▶, then type ,x) and press enter.",
          "solve(2^x›{ctrl eq 5}3^x›,x)⏎",
          ["x≥0"],
          { formula: "2^x\\le 3^x" },
        ),
      ],
    },
    {
      id: "systems",
      title: "Several equations",
      blocks: [
        {
          p: "Join the equations with the word and. Behind the comma write the letters to find in braces: {{shift lparen}} and {{shift rparen}}.",
        },
        oneStepExample(
          "Two equations",
          "Type solve(x+y=3 and x−y=1,{x,y}) with spaces around the word and, and press enter.",
          "solve(x+y=3 and x-y=1,⦃x,y⦄)⏎",
          ["x=2 and y=1"],
        ),
        oneStepExample(
          "A parabola and a line",
          "Type solve(y=x² and y=x+2,{x,y}) and press enter. The curves meet in two points.",
          "solve(y=x² and y=x+2,⦃x,y⦄)⏎",
          ["x=-1 and y=1 or x=2 and y=4"],
        ),
        oneStepExample(
          "Three equations",
          "Type solve(x+y+z=6 and x−y+z=2 and x+y−z=0,{x,y,z}) and press enter.",
          "solve(x+y+z=6 and x-y+z=2 and x+y-z=0,⦃x,y,z⦄)⏎",
          ["x=1 and y=2 and z=3"],
        ),
      ],
    },
    {
      id: "zeros",
      title: "Zeros as a list",
      blocks: [
        {
          p: "zeros( finds where an expression is 0. You don't type =0, and the answer is a list that you can go on with.",
        },
        oneStepExample("The zeros of a quadratic", "Type zeros(x²−4,x) and press enter.", "zeros(x²-4,x)⏎", [
          "{-2,2}",
        ]),
        oneStepExample(
          "The zeros of a cubic",
          "Type zeros(x and press ^, 3 and ▶. Type −x,x) and press enter.",
          "zeros(x^3›-x,x)⏎",
          ["{-1,0,1}"],
        ),
      ],
    },
    {
      id: "numeric-solve",
      title: "One solution as a decimal",
      blocks: [
        {
          p: "Some equations have no exact solution. nsolve( searches for one near the number that you type last.",
        },
        oneStepExample(
          "Where is cos(x) equal to x?",
          "Type nsolve(cos(x)=x,x,1) and press enter. The search begins at 1.",
          "nsolve(cos(x)=x,x,1)⏎",
          ["x=0.739085"],
        ),
      ],
    },
    {
      id: "complex-solutions",
      title: "Complex solutions",
      blocks: [
        { p: "csolve( and czeros( find complex solutions too, in any setting." },
        oneStepExample(
          "x² = −4",
          "Type csolve(x²=−4,x) with the key (−) and press enter.",
          "csolve(x²=~4,x)⏎",
          ["x=-2·i or x=2·i"],
        ),
        oneStepExample(
          "A quadratic without real solutions",
          "Type csolve(x²−2x+5=0,x) and press enter.",
          "csolve(x²-2x+5=0,x)⏎",
          ["x=1-2·i or x=1+2·i"],
        ),
        oneStepExample(
          "All cube roots of 8",
          "Type csolve(x and press ^, 3 and ▶. Type =8,x) and press enter.",
          "csolve(x^3›=8,x)⏎",
          ["x=-1-√3·i or x=-1+√3·i or x=2"],
        ),
        oneStepExample("Complex zeros as a list", "Type czeros(x²+9,x) and press enter.", "czeros(x²+9,x)⏎", [
          "{-3·i,3·i}",
        ]),
      ],
    },
  ],
};
