/*
 * Builds the chapter on probability distributions: a menu section with a table of the seven
 * choices, then one section each for normal, binomial and Poisson. Those three open with the
 * formula, add rules for entering values and end with examples whose results follow from that
 * formula. The key strings are positional, as the calculator asks for values in a fixed order and
 * `eq` moves on to the next. Leaving out or swapping a value therefore still gives a valid string
 * of keys, but a different result. Single answers start with the label on the display, such as
 * `p=`, and rows of a table part their cells with a bar.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step, table } from "../../../writing/builders.ts";

/**
 * In `menu 7 2 1 6 0 eq 1 8 0 eq 1 0 eq 1 7 0 eq`, 7 is the app and 2 is Normal CD, then come 160,
 * 180, σ = 10 and μ = 170. That range is one σ to either side, so the part above 180 is (1 −
 * 0.6826894921)/2 = 0.1586552539; 1000 lies 83σ above the mean, so it cuts off nothing visible.
 * Three heads in ten give 120/1024 = 0.1171875, at most three 176/1024 = 0.171875. With List, the
 * second `eq` after the last x ends the list; without it, the 2 for N would become another x. Two
 * calls give 4.5·e⁻³, at most two 8.5·e⁻³.
 */
export const distribution: ManualChapter = {
  id: "distribution",
  title: "Probability distributions",
  summary: "Probabilities of the normal, the binomial and the Poisson distribution.",
  sections: [
    {
      id: "distribution-menu",
      title: "Choose a distribution",
      blocks: [
        screen("menu 7", "The first four distributions."),
        {
          p: "Press {{menu}} and {{7}}, choose a distribution and enter each value with {{eq}}. The last {{eq}} shows the result.",
        },
        table(
          ["Item", "What it finds"],
          [
            ["1:Normal PD", "The height of the bell curve at x"],
            ["2:Normal CD", "The probability between two values"],
            ["3:Inverse Normal", "The value that has a given probability below it"],
            ["4:Binomial PD", "The probability of exactly x hits"],
            ["5:Binomial CD", "The probability of at most x hits"],
            ["6:Poisson PD", "The probability of exactly x events"],
            ["7:Poisson CD", "The probability of at most x events"],
          ],
        ),
      ],
    },
    {
      id: "normal-distribution",
      title: "Normal distribution",
      blocks: [
        {
          math: "P(a\\le X\\le b)=\\int_a^b \\frac{1}{\\sigma\\sqrt{2\\pi}}\\,e^{-\\frac{(x-\\mu)^2}{2\\sigma^2}}\\,dx",
          caption: "μ is the mean and σ the deviation.",
        },
        { p: "σ comes before μ. At the start σ is 1 and μ is 0, and {{eq}} alone keeps them." },
        { p: "For “more than 180”, enter 180 as Lower and a far larger number as Upper." },
        example(
          "The height of the curve at 0",
          [
            step(
              "Open Distribution and choose 1:Normal PD. Type 0 and press = three times.",
              "menu 7 1 0 eq eq eq",
            ),
          ],
          ["p=0.3989422804"],
        ),
        example(
          "Between 160 and 180 cm",
          [
            step(
              "Open Distribution, choose 2:Normal CD and enter 160 and 180. Then enter the deviation 10 and the mean 170.",
              "menu 7 2 1 6 0 eq 1 8 0 eq 1 0 eq 1 7 0 eq",
            ),
          ],
          ["p=0.6826894921"],
        ),
        example(
          "Taller than 180 cm",
          [
            step(
              "Open Distribution, choose 2:Normal CD and enter 180 and 1000. Then enter the deviation 10 and the mean 170.",
              "menu 7 2 1 8 0 eq 1 0 0 0 eq 1 0 eq 1 7 0 eq",
            ),
          ],
          ["p=0.1586552539"],
        ),
        example(
          "The value with 97.5 % below it",
          [
            step(
              "Open Distribution and choose 3:Inverse Normal. Type 0.975 and press = three times.",
              "menu 7 3 0 dot 9 7 5 eq eq eq",
            ),
          ],
          ["xInv=1.959963985"],
        ),
      ],
    },
    {
      id: "binomial-distribution",
      title: "Binomial distribution",
      blocks: [
        {
          math: "P(X=x)=\\binom{N}{x}\\,p^x\\,(1-p)^{N-x}",
          caption: "x hits in N tries, when each try hits with the probability p.",
        },
        {
          p: "Choose 2:Variable for a single x. Choose 1:List for several: enter them, and press {{eq}} on the empty line.",
        },
        example(
          "Exactly 3 heads in 10 throws",
          [
            step(
              "Open Distribution and choose 4:Binomial PD, then 2:Variable. Enter 3 for x, 10 for N and 0.5 for p.",
              "menu 7 4 2 3 eq 1 0 eq 0 dot 5 eq",
            ),
          ],
          ["p=0.1171875"],
        ),
        example(
          "At most 3 heads in 10 throws",
          [
            step(
              "Open Distribution and choose 5:Binomial CD, then 2:Variable. Enter 3 for x, 10 for N and 0.5 for p.",
              "menu 7 5 2 3 eq 1 0 eq 0 dot 5 eq",
            ),
          ],
          ["p=0.171875"],
        ),
        { p: "A list gives a table of probabilities. {{eq}} leaves it." },
        example(
          "0, 1 and 2 heads in 2 throws",
          [
            step(
              "Open Distribution and choose 4:Binomial PD, then 1:List. Enter 0, 1 and 2, then press = once more.",
              "menu 7 4 1 0 eq 1 eq 2 eq eq",
            ),
            step("Enter 2 for N and 0.5 for p.", "2 eq 0 dot 5 eq"),
          ],
          ["0 | 0.25", "1 | 0.5", "2 | 0.25"],
        ),
      ],
    },
    {
      id: "poisson-distribution",
      title: "Poisson distribution",
      blocks: [
        { math: "P(X=x)=\\frac{\\lambda^x}{x!}\\,e^{-\\lambda}", caption: "λ is the mean number of events." },
        { p: "Use it for things that happen at random, such as calls in an hour." },
        example(
          "Exactly 2 calls where 3 are usual",
          [
            step(
              "Open Distribution and choose 6:Poisson PD, then 2:Variable. Enter 2 for x and 3 for λ.",
              "menu 7 6 2 2 eq 3 eq",
            ),
          ],
          ["p=0.2240418077"],
        ),
        example(
          "At most 2 calls where 3 are usual",
          [
            step(
              "Open Distribution and choose 7:Poisson CD, then 2:Variable. Enter 2 for x and 3 for λ.",
              "menu 7 7 2 2 eq 3 eq",
            ),
          ],
          ["p=0.4231900811"],
        ),
      ],
    },
  ],
};
