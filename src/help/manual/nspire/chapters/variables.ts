/*
 * Holds the manual chapter on names: storing values, defining functions, deleting variables, and
 * the bar that sets a value for one line. Many examples depend on state built within their own
 * script, where one line stores or defines and a later line uses it, so the order of the lines
 * inside a script matters. An example that calls a defined function defines it again itself, which
 * lets f change its rule from one example to the next. One-step examples, a two-step one and a
 * bare menu screen all come from the helpers in keys.ts.
 */
import type { ManualChapter } from "../../../records.ts";
import { oneStepExample, scriptScreen, stepsExample } from "../keys.ts";

/**
 * In scripts a colon is the key :=, so w:5 shows as w:=5. The example that stores 4 in x ends by
 * deleting x, because a stored x would be a number in later lines and couldn't be solved for.
 * Deleting w begins with storing it, so w+1 doesn't depend on earlier lines. In the Fibonacci
 * rule, n<2 ends the recursion with f(0)=0 and f(1)=1; without keeping values, f(60) would take
 * about 5 trillion calls. For g, -3 is below 0 and gives 3, 5 gives 25, together 28. The zeros of
 * x²-x-6 are -2 and 3, and x<0 leaves -2.
 */
export const variables: ManualChapter = {
  id: "variables",
  title: "Variables, functions and the with bar",
  summary: "Store values, define functions of your own, and try a value without storing it.",
  sections: [
    {
      id: "store-value",
      title: "Store a value",
      blocks: [
        {
          p: "{{assign}} stores what follows in the name before it. The arrow of {{ctrl assign}} does it the other way round: first the value, then the name. A name can have several letters, so type × between two variables.",
        },
        oneStepExample("Store 5 in w", "Type w, press the key := and type 5. Press enter.", "w:5⏎", [
          "w:=5",
          "5",
        ]),
        oneStepExample(
          "Store a value in x",
          "Type 4, press ctrl and := for the arrow, then the key x, and press enter. Type 3x+1 and press enter, then delete x again with menu, 1, 2, x and enter.",
          "4→{xvar}⏎3{xvar}+1⏎{menu 1 2 xvar enter}",
          ["3x+1", "13"],
        ),
        oneStepExample(
          "Store with the arrow and use it",
          "Type 7, press ctrl and :=, type k and press enter. Type 2k and press enter.",
          "7→k⏎2k⏎",
          ["7→k", "14"],
        ),
        oneStepExample(
          "The area of a triangle",
          "Type w:=6 and press enter, then h:=4 and press enter. Type w×h÷2 and press enter.",
          "w:6⏎h:4⏎w*h/2⏎",
          ["w·h/2", "12"],
          { formula: "A=\\frac{w\\,h}{2}" },
        ),
        {
          note: "e, i and the names of functions are taken: storing in them gives Error: Reserved name.",
        },
      ],
    },
    {
      id: "define-function",
      title: "Define a function",
      blocks: [
        {
          p: "Define gives a rule a name. It stands in the menu Actions, and you can also type it. The answer Done means that the function is stored.",
        },
        scriptScreen("{menu 1}", "The menu Actions."),
        stepsExample(
          "Define f(x) = x² + 1 and work out f(3)",
          [
            [
              "Press menu, 1 and 1, type f(x)=x²+1 and press enter. For x² press x and then the key x².",
              "{menu 1 1}f(x)=x²+1⏎",
            ],
            ["Type f(3) and press enter.", "f(3)⏎"],
          ],
          ["f(3)", "10"],
        ),
        oneStepExample(
          "Put a letter into a function",
          "Type define f(x)=x²+1, with a space after define, and press enter. Type f(t) and press enter.",
          "define f(x)=x²+1⏎f(t)⏎",
          ["f(t)", "t^2+1"],
        ),
        oneStepExample(
          "A function of two variables",
          "Type define v(r,h)=π×r²×h and press enter. Type v(2,5) and press enter.",
          "define v(r,h)=π*r²*h⏎v(2,5)⏎",
          ["20·π"],
          { formula: "V=\\pi r^2 h=\\pi\\cdot 2^2\\cdot 5" },
        ),
        oneStepExample(
          "Differentiate a function",
          "Type define f(x)=x²−3x and press enter. Press templates and 8, type x and press ▶, then type f(x) and press enter.",
          "define f(x)=x²-3x⏎{templates 8}x›f(x)⏎",
          ["2·x-3"],
        ),
        oneStepExample(
          "Where is the function 11?",
          "Type define f(x)=2x+3 and press enter. Type solve(f(x)=11,x) and press enter.",
          "define f(x)=2x+3⏎solve(f(x)=11,x)⏎",
          ["x=4"],
        ),
        {
          p: "when( makes a rule with two cases: a condition, the value if it is true, and the value if it is false. A value may use the function itself, for a smaller number. The signs < and > are items 3 and 4 of {{ctrl eq}}.",
        },
        oneStepExample(
          "One rule below 0 and another above",
          "Type define g(x)=when(x<0,−x,x²), with (−) for −x, and press enter. Type g(−3)+g(5) and press enter.",
          "define g(x)=when(x<0,~x,x²)⏎g(~3)+g(5)⏎",
          ["28"],
          { formula: "g(-3)+g(5)=3+25=28" },
        ),
        oneStepExample(
          "Fibonacci numbers",
          "Type define f(n)=when(n<2,n,f(n−1)+f(n−2)) and press enter. Type f(10) and press enter.",
          "define f(n)=when(n<2,n,f(n-1)+f(n-2))⏎f(10)⏎",
          ["55"],
          { formula: "f(n)=f(n-1)+f(n-2)" },
        ),
        oneStepExample(
          "The 60th Fibonacci number",
          "Define f as before, type f(60) and press enter. Each value is worked out only once, so you don't have to wait.",
          "define f(n)=when(n<2,n,f(n-1)+f(n-2))⏎f(60)⏎",
          ["f(60)", "1548008755920"],
        ),
        oneStepExample(
          "A rule with three cases",
          "Type define p(x)=piecewise(−1,x<0,0,x=0,1) and press enter: each value stands before its condition, the last is for the rest. Type p(−4) and press enter.",
          "define p(x)=piecewise(~1,x<0,0,x=0,1)⏎p(~4)⏎",
          ["p(-4)", "-1"],
        ),
        oneStepExample(
          "A function that you haven't defined",
          "Type cost(3) and press enter. The answer is the call itself.",
          "cost(3)⏎",
          ["cost(3)"],
        ),
        {
          p: "A name of two or more letters before a bracket is always a function. A single letter without a definition is multiplied: h(3) is 3·h.",
        },
      ],
    },
    {
      id: "delete-variable",
      title: "Delete a variable",
      blocks: [
        {
          p: "A letter with a value is a number in every later line. Delete Variable, item 2 of the menu Actions, makes it a letter again. Do this with x before you solve for x.",
        },
        oneStepExample(
          "Delete w",
          "Type w:=5 and press enter, then press menu, 1 and 2, type w and press enter. Type w+1 and press enter: w is a letter again.",
          "w:5⏎{menu 1 2}w⏎w+1⏎",
          ["Done", "w+1"],
        ),
      ],
    },
    {
      id: "with-bar",
      title: "Try a value with the bar",
      blocks: [
        {
          p: "The bar of {{ctrl div}} means “with”. What stands behind it counts for this line only, and nothing is stored.",
        },
        oneStepExample(
          "x² + 3x with x = 4",
          "Type x²+3x, press ctrl and ÷ for the bar, type x=4 and press enter. For x² press x and then the key x².",
          "x²+3x|x=4⏎",
          ["28"],
          { formula: "4^2+3\\cdot 4=28" },
        ),
        oneStepExample("Put an expression in place of x", "Type x²+y|x=a+1 and press enter.", "x²+y|x=a+1⏎", [
          "y+(a+1)^2",
        ]),
        oneStepExample("An exact angle", "Type sin(x)|x=π÷3 and press enter.", "sin(x)|x=π/3⏎", ["√3/2"]),
        { p: "A condition behind the bar keeps only the answers that meet it." },
        oneStepExample(
          "Only the positive solution",
          "Type solve(x²=9,x)|x>0 and press enter. The sign > is item 4 of ctrl and =.",
          "solve(x²=9,x)|x>0⏎",
          ["x=3"],
        ),
        oneStepExample(
          "Only the negative zeros",
          "Type zeros(x²−x−6,x)|x<0 and press enter. The sign < is item 3 of ctrl and =.",
          "zeros(x²-x-6,x)|x<0⏎",
          ["{-2}"],
        ),
      ],
    },
  ],
};
