/*
 * Holds the calculus chapter as constant data, running from derivatives and integrals through
 * limits, sums and Taylor series to numeric tools and extrema. Its examples pass key scripts and
 * expected results to oneStepExample, or to stepsExample when the input is split into stages. Many
 * scripts fill the boxes of a template, so the order of the parts between › marks is what gives
 * them their meaning. Expected answers are exact, including ∞ and undef, except for the numeric
 * functions, whose results are decimals such as "12." with the point kept.
 */
import type { ManualChapter } from "../../../records.ts";
import { oneStepExample, stepsExample } from "../keys.ts";

/**
 * Box order differs by template: 8 takes variable then function, 9 function then variable, a takes
 * lower limit, upper limit, function, variable, and d takes variable, place, function. Typed
 * limit( instead starts with the function. Roots and exponents are boxes too, so "1/√x››x" needs
 * two ›: one leaves the root, the next reaches the variable box. In "(~1)^k+1›/k" the › keeps /k
 * out of the exponent, and the brackets make the power apply to −1. fmin and fmax answer with the
 * place, not the height: x²−4x+7 gives x=2, where the value is 3.
 */
export const calculus: ManualChapter = {
  id: "calculus",
  title: "Calculus",
  summary: "Derivatives, integrals, limits, sums and series, exact where that is possible.",
  sections: [
    {
      id: "derivative",
      title: "Derivatives",
      blocks: [
        {
          math: "\\frac{d}{dx}f(g(x))=f'(g(x))\\cdot g'(x)",
          caption: "The chain rule is applied for you.",
        },
        stepsExample(
          "The derivative of sin(x²)",
          [
            ["Press templates and 8. Type x in the lower box and press ▶.", "{templates 8}x›", true],
            ["Type sin(x²) and press enter. For x² press x and then the key x².", "sin(x²)⏎"],
          ],
          ["2·x·cos(x^2)"],
        ),
        oneStepExample(
          "A product",
          "Press templates and 8, type x and press ▶. Type x×sin(x) and press enter.",
          "{templates 8}x›x*sin(x)⏎",
          ["x·cos(x)+sin(x)"],
          { formula: "(uv)'=u'v+uv'" },
        ),
        oneStepExample(
          "A quotient",
          "Press templates and 8, type x and press ▶. Type x÷(x+1) and press enter.",
          "{templates 8}x›x/(x+1)⏎",
          ["1/(x+1)^2"],
          { formula: "\\left(\\frac{u}{v}\\right)'=\\frac{u'v-uv'}{v^2}" },
        ),
        oneStepExample(
          "From the menu Calculus",
          "Press menu, 4 and 1, type x and press ▶. Type ln(x) and press enter.",
          "{menu 4 1}x›ln(x)⏎",
          ["1/x"],
        ),
        oneStepExample(
          "The second derivative",
          "Type d(x and press ^, 4 and ▶. Type ,x,2) and press enter: the 2 means twice.",
          "d(x^4›,x,2)⏎",
          ["12·x^2"],
          { formula: "\\frac{d^2}{dx^2}x^4=\\frac{d}{dx}4x^3=12x^2" },
        ),
        oneStepExample(
          "Another variable",
          "Press templates and 8, type y and press ▶. Type x²×y, press ^, type 3 and press enter: x counts as a number.",
          "{templates 8}y›x²*y^3⏎",
          ["3·x^2·y^2"],
        ),
        oneStepExample(
          "The slope of a circle",
          "Type impdif(x²+y²=25,x,y) and press enter. The answer is dy/dx.",
          "impdif(x²+y²=25,x,y)⏎",
          ["-x/y"],
          { formula: "2x+2y\\,\\frac{dy}{dx}=0" },
        ),
      ],
    },
    {
      id: "integral",
      title: "Integrals",
      blocks: [
        {
          p: "{{templates}} 9 opens an integral with two boxes: the function and its variable. The answer comes without the constant C.",
        },
        oneStepExample(
          "Integrate x²",
          "Press templates and 9. Type x² (x, then the key x²), press ▶, type x and press enter.",
          "{templates 9}x²›x⏎",
          ["x^3/3"],
          { formula: "\\int x^2\\,dx=\\frac{x^3}{3}+C" },
        ),
        oneStepExample(
          "Integrate x cos(x)",
          "Press templates and 9. Type x×cos(x), press ▶, type x and press enter.",
          "{templates 9}x*cos(x)›x⏎",
          ["x·sin(x)+cos(x)"],
          { formula: "\\int u\\,v'\\,dx=uv-\\int u'\\,v\\,dx" },
        ),
        oneStepExample(
          "Integrate ln(x)",
          "Press templates and 9. Type ln(x), press ▶, type x and press enter.",
          "{templates 9}ln(x)›x⏎",
          ["x·ln(x)-x"],
        ),
        oneStepExample(
          "Integrate cos²(x)",
          "Press templates and 9. Type cos(x) and press x² and ▶, then type x and press enter.",
          "{templates 9}cos(x)²›x⏎",
          ["x/2+sin(2·x)/4"],
        ),
        oneStepExample(
          "An integral typed with letters",
          "Type integral(1÷(x²+1),x) and press enter.",
          "integral(1/(x²+1),x)⏎",
          ["tan⁻¹(x)"],
        ),
      ],
    },
    {
      id: "definite-integral",
      title: "Integrals between two limits",
      blocks: [
        {
          p: "{{templates}} a has four boxes: lower limit, upper limit, function and variable. {{inf}} types ∞ as a limit.",
        },
        oneStepExample(
          "The area below x² from 0 to 3",
          "Press templates and a, then type 0 ▶ 3 ▶. Type x² (x, then the key x²), press ▶, type x and press enter.",
          "{templates a}0›3›x²›x⏎",
          ["9"],
          { formula: "\\int_0^3 x^2\\,dx=\\frac{3^3}{3}=9" },
        ),
        oneStepExample(
          "One arch of the sine curve",
          "Press templates and a, then type 0 ▶ π ▶. Type sin(x), press ▶, type x and press enter.",
          "{templates a}0›π›sin(x)›x⏎",
          ["2"],
          { formula: "\\int_0^{\\pi}\\sin x\\,dx=2" },
        ),
        oneStepExample(
          "An area without an end",
          "Press templates and a, then type 2 ▶ ∞ ▶. Type 12÷x², press ▶, type x and press enter.",
          "{templates a}2›∞›12/x²›x⏎",
          ["6"],
          { formula: "\\int_2^{\\infty}\\frac{12}{x^2}\\,dx=\\frac{12}{2}=6" },
        ),
        oneStepExample(
          "An area that is infinitely high",
          "Press templates and a, then type 0 ▶ 1 ▶ 1÷. Press ctrl and x² for the root, type x, press ▶ twice, type x and press enter.",
          "{templates a}0›1›1/√x››x⏎",
          ["2"],
          { formula: "\\int_0^1\\frac{1}{\\sqrt{x}}\\,dx=2" },
        ),
        {
          p: "An area that grows without end gives ∞, also when the curve shoots up between the limits. undef means that the integral has no single value. Where no exact answer is found, you get a decimal.",
        },
        oneStepExample(
          "The area below 1/x from 0 to 1",
          "Press templates and a, then type 0 ▶ 1 ▶. Type 1÷x, press ▶, type x and press enter.",
          "{templates a}0›1›1/x›x⏎",
          ["∞"],
        ),
        oneStepExample(
          "An asymptote between the limits",
          "Press templates and a, then type 0 ▶ 2 ▶. Type 1÷(x−1)² with the key x², press ▶, type x and press enter.",
          "{templates a}0›2›1/(x-1)²›x⏎",
          ["∞"],
        ),
        oneStepExample(
          "An integral without a value",
          "Press templates and a, then type −1 ▶ 1 ▶ with the key (−). Type 1÷x, press ▶, type x and press enter.",
          "{templates a}~1›1›1/x›x⏎",
          ["undef"],
        ),
        oneStepExample(
          "The area below the bell curve",
          "Press templates and a, then type −∞ ▶ ∞ ▶ with the key (−). Type e, press ^, type −x² with (−) and x², press ▶ twice, type x and press enter.",
          "{templates a}~∞›∞›e^~x²››x⏎",
          ["√π"],
          { formula: "\\int_{-\\infty}^{\\infty}e^{-x^2}\\,dx=\\sqrt{\\pi}" },
        ),
      ],
    },
    {
      id: "limit",
      title: "Limits",
      blocks: [
        {
          p: "{{templates}} d has three boxes: the variable, where it goes, and the function. limit( takes the function first, and a 1 or −1 at the end for the right or the left side.",
        },
        oneStepExample(
          "sin(x)/x near 0",
          "Press templates and d, then type x ▶ 0 ▶. Type sin(x)÷x and press enter.",
          "{templates d}x›0›sin(x)/x⏎",
          ["1"],
          { formula: "\\lim_{x\\to 0}\\frac{\\sin x}{x}=1" },
        ),
        oneStepExample(
          "For very large x",
          "Press templates and d, then type x ▶ ∞ ▶. Type (6x+1)÷(2x−5) and press enter.",
          "{templates d}x›∞›(6x+1)/(2x-5)⏎",
          ["3"],
        ),
        oneStepExample(
          "A factor that cancels",
          "Press templates and d, then type x ▶ 3 ▶. Type (x²−9)÷(x−3) and press enter.",
          "{templates d}x›3›(x²-9)/(x-3)⏎",
          ["6"],
          { formula: "\\lim_{x\\to 3}\\frac{x^2-9}{x-3}=\\lim_{x\\to 3}(x+3)=6" },
        ),
        oneStepExample("1/x from the right", "Type limit(1÷x,x,0,1) and press enter.", "limit(1/x,x,0,1)⏎", [
          "∞",
        ]),
        oneStepExample(
          "1/x from the left",
          "Type limit(1÷x,x,0,−1) with the key (−) and press enter.",
          "limit(1/x,x,0,~1)⏎",
          ["-∞"],
        ),
        oneStepExample(
          "1/x from both sides",
          "Type limit(1÷x,x,0) and press enter. The two sides differ, so there is no limit.",
          "limit(1/x,x,0)⏎",
          ["undef"],
        ),
        oneStepExample(
          "The largest base wins",
          "Type limit((2^x ▶ +5^x ▶ )÷5^x ▶ ,x,∞), where ^ opens each exponent and ▶ leaves it. Press enter.",
          "limit((2^x›+5^x›)/5^x›,x,∞)⏎",
          ["1"],
          { formula: "\\frac{2^x+5^x}{5^x}=\\left(\\frac{2}{5}\\right)^x+1" },
        ),
        oneStepExample(
          "A step",
          "Type limit(floor(x),x,4,−1) with the key (−) and press enter. Left of 4, numbers are rounded down to 3.",
          "limit(floor(x),x,4,~1)⏎",
          ["3"],
        ),
      ],
    },
    {
      id: "sums-products",
      title: "Sums and products",
      blocks: [
        {
          p: "{{templates}} b is a sum, {{templates}} c a product. The four boxes are the variable, its first and last value, and the term. The last value may be a letter.",
        },
        oneStepExample(
          "1 + 2 + … + n",
          "Press templates and b, then type k ▶ 1 ▶ n ▶ k. Press enter.",
          "{templates b}k›1›n›k⏎",
          ["n·(n+1)/2"],
          { formula: "\\sum_{k=1}^{n}k=\\frac{n(n+1)}{2}" },
        ),
        oneStepExample(
          "The squares from 1 to 10",
          "Press templates and b, then type k ▶ 1 ▶ 10 ▶ k. Press x² and enter.",
          "{templates b}k›1›10›k²⏎",
          ["385"],
        ),
        oneStepExample(
          "2 · 4 · 6 · 8 · 10",
          "Press templates and c, then type k ▶ 1 ▶ 5 ▶ 2k. Press enter.",
          "{templates c}k›1›5›2k⏎",
          ["3840"],
        ),
        oneStepExample(
          "A product that cancels",
          "Press templates and c, then type k ▶ 1 ▶ n ▶. Type (k+1)÷k and press enter.",
          "{templates c}k›1›n›(k+1)/k⏎",
          ["n+1"],
          { formula: "\\frac{2}{1}\\cdot\\frac{3}{2}\\cdots\\frac{n+1}{n}=n+1" },
        ),
        oneStepExample(
          "1 + 1/3 + 1/9 + …",
          "Press templates and b, then type k ▶ 0 ▶ ∞ ▶. Type 1÷3, press ^, type k and press enter.",
          "{templates b}k›0›∞›1/3^k⏎",
          ["3/2"],
          { formula: "\\sum_{k=0}^{\\infty}q^k=\\frac{1}{1-q}" },
        ),
        {
          p: "Many sums without an end have an exact value. A sum that grows without end gives ∞.",
        },
        oneStepExample(
          "1 + 1/4 + 1/9 + …",
          "Press templates and b, then type k ▶ 1 ▶ ∞ ▶. Type 1÷k and press x² and enter.",
          "{templates b}k›1›∞›1/k²⏎",
          ["π^2/6"],
          { formula: "\\sum_{k=1}^{\\infty}\\frac{1}{k^2}=\\frac{\\pi^2}{6}" },
        ),
        oneStepExample(
          "1 − 1/2 + 1/3 − …",
          "Press templates and b, then type k ▶ 1 ▶ ∞ ▶. Type (−1) with the key (−), press ^, type k+1, press ▶, type ÷k and press enter.",
          "{templates b}k›1›∞›(~1)^k+1›/k⏎",
          ["ln(2)"],
        ),
        oneStepExample(
          "2/3 + 2/8 + 2/15 + …",
          "Press templates and b, then type k ▶ 1 ▶ ∞ ▶. Type 2÷(k×(k+2)) and press enter.",
          "{templates b}k›1›∞›2/(k*(k+2))⏎",
          ["3/2"],
          { formula: "\\frac{2}{k(k+2)}=\\frac{1}{k}-\\frac{1}{k+2}" },
        ),
        oneStepExample(
          "1 + 1/2 + 1/3 + …",
          "Press templates and b, then type k ▶ 1 ▶ ∞ ▶. Type 1÷k and press enter.",
          "{templates b}k›1›∞›1/k⏎",
          ["Σ(1/k,k,1,∞)", "∞"],
        ),
      ],
    },
    {
      id: "taylor",
      title: "Taylor series",
      blocks: [
        {
          p: "taylor( writes a function as a polynomial near 0. Type the function, its variable and the highest power. For a place other than 0, add it behind another comma.",
        },
        oneStepExample(
          "e to the power x",
          "Type taylor(e, press ^, type x and press ▶. Type ,x,3) and press enter.",
          "taylor(e^x›,x,3)⏎",
          ["x^3/6+x^2/2+x+1"],
          { formula: "e^x\\approx 1+x+\\frac{x^2}{2!}+\\frac{x^3}{3!}" },
        ),
        oneStepExample("The cosine", "Type taylor(cos(x),x,4) and press enter.", "taylor(cos(x),x,4)⏎", [
          "x^4/24-x^2/2+1",
        ]),
        oneStepExample(
          "A series with 1/x",
          "Type taylor(1÷sin(x),x,1) and press enter. The function has no value at 0, and the series shows why.",
          "taylor(1/sin(x),x,1)⏎",
          ["x/6+1/x"],
        ),
      ],
    },
    {
      id: "numeric-calculus",
      title: "Slopes, areas and lengths",
      blocks: [
        {
          p: "nDeriv( and nInt( work with decimals and need numbers. arcLen( gives the length of a curve between two values of x.",
        },
        oneStepExample(
          "The slope of x³ at 2",
          "Type nderiv(x and press ^, 3 and ▶. Type ,x,2) and press enter.",
          "nderiv(x^3›,x,2)⏎",
          ["12."],
          { formula: "\\frac{d}{dx}x^3=3x^2=12 \\text{ at } x=2" },
        ),
        oneStepExample(
          "An area as a decimal",
          "Type nint(e, press ^, type −x² with (−) and x², and press ▶. Type ,x,0,1) and press enter.",
          "nint(e^~x²›,x,0,1)⏎",
          ["0.746824"],
        ),
        oneStepExample(
          "The length of a half circle",
          "Type arclen( and press ctrl and x² for the root. Type 1−x², press ▶, type ,x,−1,1) with the key (−) and press enter.",
          "arclen(√1-x²›,x,~1,1)⏎",
          ["π"],
        ),
      ],
    },
    {
      id: "tangent-extrema",
      title: "Tangents, lowest and highest points",
      blocks: [
        {
          p: "tangentLine( and normalLine( give the line at a place on the curve. fMin( and fMax( tell for which x the function is smallest or largest.",
        },
        oneStepExample(
          "The tangent to x² at 3",
          "Type tangentline(x²,x,3) and press enter. The tangent is the line y = 6x − 9.",
          "tangentline(x²,x,3)⏎",
          ["6·x-9"],
        ),
        oneStepExample(
          "The normal to x² at 1",
          "Type normalline(x²,x,1) and press enter. It stands at a right angle to the tangent.",
          "normalline(x²,x,1)⏎",
          ["-x/2+3/2"],
        ),
        oneStepExample(
          "The lowest point",
          "Type fmin(x²−4x+7,x) and press enter.",
          "fmin(x²-4x+7,x)⏎",
          ["x=2"],
          {
            formula: "x^2-4x+7=(x-2)^2+3",
          },
        ),
        oneStepExample(
          "The highest point",
          "Type fmax(6x−x²,x) and press enter.",
          "fmax(6x-x²,x)⏎",
          ["x=3"],
          {
            formula: "6x-x^2=9-(x-3)^2",
          },
        ),
      ],
    },
  ],
};
