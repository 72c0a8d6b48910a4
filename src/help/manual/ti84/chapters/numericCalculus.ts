/*
 * Describes five calculus functions of the MATH menu and shows each in worked examples. Every
 * example builds its keys through mathItemKeys, which opens the menu, presses the item's digit and
 * types the rest of the entry. The menu item itself puts the function name and the opening bracket
 * on the line, so the text passed in starts with the expression and must bring its own closing
 * bracket; enter is added by the typing helper. Formulas and screen lines stand beside the keys,
 * so an example can be checked by hand.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, pressed, screen, step, table } from "../../../writing/builders.ts";
import { typedKeysEnter } from "../keys.ts";

/** An item of the MATH menu, completed and entered. */
const mathItemKeys = (item: string, rest: string): string[] => pressed("math", item, typedKeysEnter(rest));

/**
 * The digit passed to mathItemKeys must match the Item column, where 0 follows 9. Typed text has a
 * plain hyphen for minus, while the screen lines have the longer sign. Formulas with backslashes
 * use String.raw, because in an ordinary string \f in \frac would become a form feed. nDeriv takes
 * its slope from both sides: for x³ at 2 that is 12 + h², so h = 0.001 gives 12.000001, while for
 * x² the error cancels and 6 is exact. fMin finds 2 because (x-2)²-4 is lowest there, inside 0 to
 * 5. Sine needs radian to give 2.
 */
export const numericCalculus: ManualChapter = {
  id: "numeric-calculus",
  title: "Numeric calculus and sums",
  summary: "Find lowest and highest points, slopes, areas and sums on the home screen.",
  sections: [
    {
      id: "math-menu-calc",
      title: "Calculus in the MATH menu",
      blocks: [
        {
          p: "Five items of the {{math}} menu calculate with a whole expression. Type the expression first, then its variable, then numbers, with {{comma}} between them. The key {{xt}} types X.",
        },
        screen("math", "The MATH menu. More items follow below 7."),
        table(
          ["Item", "Syntax", "Gives"],
          [
            [
              "6",
              "fMin(expression, variable, lower, upper)",
              "The x of the lowest point between two bounds.",
            ],
            [
              "7",
              "fMax(expression, variable, lower, upper)",
              "The x of the highest point between two bounds.",
            ],
            ["8", "nDeriv(expression, variable, value)", "The slope at a value."],
            ["9", "fnInt(expression, variable, lower, upper)", "The integral between two limits."],
            [
              "0",
              "Σ(expression, variable, first, last)",
              "The sum over all whole numbers from first to last.",
            ],
          ],
        ),
      ],
    },
    {
      id: "minimum-maximum",
      title: "Lowest and highest point",
      blocks: [
        example(
          "Where x² − 4x is lowest",
          [
            step(
              "Press math and 6 for fMin(. Type X²−4X,X,0,5 to search from 0 to 5, close the bracket and press enter.",
              mathItemKeys("6", "X²-4X,X,0,5)"),
            ),
          ],
          ["fMin(X²−4X,X,0,5)", "2"],
          { formula: "x^2-4x=(x-2)^2-4" },
        ),
        example(
          "Where 6x − x² is highest",
          [
            step(
              "Press math and 7 for fMax(. Type 6X−X²,X,0,5, close the bracket and press enter.",
              mathItemKeys("7", "6X-X²,X,0,5)"),
            ),
          ],
          ["fMax(6X−X²,X,0,5)", "3"],
          { formula: "6x-x^2=9-(x-3)^2" },
        ),
      ],
    },
    {
      id: "derivative",
      title: "Slope at a point",
      blocks: [
        { math: String.raw`f'(x)\approx\frac{f(x+h)-f(x-h)}{2h}\quad h=0.001` },
        example(
          "The slope of x² at x = 3",
          [
            step(
              "Press math and 8 for nDeriv(. Type X²,X,3, close the bracket and press enter.",
              mathItemKeys("8", "X²,X,3)"),
            ),
          ],
          ["nDeriv(X²,X,3)", "6"],
          { formula: String.raw`f(x)=x^2\;\Rightarrow\;f'(3)=2\cdot 3=6` },
        ),
        {
          note: "The answer is an estimate from two points close by. For x³ at 2 it is 12.000001, not 12. A smaller h as a fourth value brings it closer, for example nDeriv(X^3,X,2,1ᴇ⁻5).",
        },
        example(
          "The slope of x² at three points",
          [
            step(
              "Press math and 8, type X²,X,{1,2,3}, close the bracket and press enter. The braces are 2nd ( and 2nd ).",
              mathItemKeys("8", "X²,X,{1,2,3})"),
            ),
          ],
          ["nDeriv(X²,X,{1,2,3})", "{2 4 6}"],
        ),
      ],
    },
    {
      id: "integral",
      title: "Integral between two limits",
      blocks: [
        example(
          "The area under x² from 0 to 1",
          [
            step(
              "Press math and 9 for fnInt(. Type X²,X,0,1, close the bracket and press enter.",
              mathItemKeys("9", "X²,X,0,1)"),
            ),
          ],
          ["fnInt(X²,X,0,1)", ".3333333333"],
          { formula: String.raw`\int_0^1 x^2\,dx=\frac13` },
        ),
        example(
          "The area under one arch of sin x",
          [
            step(
              "Press math and 9, type sin(X),X,0,π, close the bracket and press enter. The angle unit must be radian.",
              mathItemKeys("9", "sin(X),X,0,π)"),
            ),
          ],
          ["fnInt(sin(X),X,0,π)", "2"],
          { formula: String.raw`\int_0^{\pi}\sin x\,dx=2` },
        ),
      ],
    },
    {
      id: "summation",
      title: "Add up a series",
      blocks: [
        { math: String.raw`\sum_{x=1}^{4}x^2=1+4+9+16=30` },
        example(
          "The sum of the first four squares",
          [
            step(
              "Press math and 0 for Σ(. Type X²,X,1,4, close the bracket and press enter.",
              mathItemKeys("0", "X²,X,1,4)"),
            ),
          ],
          ["Σ(X²,X,1,4)", "30"],
        ),
      ],
    },
  ],
};
