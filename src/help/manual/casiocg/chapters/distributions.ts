/*
 * Explains the distribution menus as chapter data, from the normal curve over t, χ² and F to
 * counting hits. The examples follow one path: open Statistics and DIST, pick a distribution and a
 * kind of question by function keys, fill in the form, then execute. They start again from MENU,
 * so they can be played in any order. The values have to be typed in the order of the form's
 * lines, which puts σ before μ, and the sentences name them in that same order.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step, table } from "../../../writing/builders.ts";

/**
 * Key strings for the forms end in "exe exe": the first enters the last value, the second presses
 * Execute. The tail line of InvN is set by a function key and left with ▼ instead. Checks by hand:
 * (160 − 170)/10 = −1 and (180 − 170)/10 = 1 for the z values; five heads in ten throws are
 * 252/1024 = 0.24609375; at most three are (1 + 10 + 45 + 120)/1024 = 0.171875; a first six on the
 * third throw is (5/6)² × 1/6 = 25/216. Central with 0.95 leaves 2.5 % on each side, hence ±1.96.
 */
export const distributions: ManualChapter = {
  id: "distributions",
  title: "Probability distributions",
  summary: "Normal, t, χ² and F, and how likely a number of hits is.",
  sections: [
    {
      id: "dist-menu",
      title: "Choose a distribution",
      blocks: [
        screen("menu 2 f5", "The labels of DIST. ▷ leads to POISN and GEO."),
        {
          p: "In Statistics {{f5}} opens DIST. Choose a distribution, then what you want to know. Enter each value of the form with {{exe}}, and press {{exe}} on Execute.",
        },
        table(
          ["The label ends in", "What it finds"],
          [
            ["pd", "The height of the curve at x, or the probability of exactly x"],
            ["cd", "The probability from Lower to Upper, or of at most x"],
            ["Inv at the start", "The x that belongs to a probability"],
          ],
        ),
      ],
    },
    {
      id: "normal",
      title: "The normal distribution",
      blocks: [
        {
          math: "z=\\frac{x-\\mu}{\\sigma}",
          caption: "μ is the mean and σ the deviation. z says how many deviations x is above the mean.",
        },
        example(
          "The share of people from 160 to 180 cm tall",
          [
            step("Open Statistics. Press F5, F1 for NORM and F2 for Ncd.", "menu 2 f5 f1 f2"),
            step(
              "Enter 160 as Lower, 180 as Upper, 10 for σ and 170 for μ. Press EXE once more.",
              "1 6 0 exe 1 8 0 exe 1 0 exe 1 7 0 exe exe",
            ),
          ],
          ["p=0.6826894921", "z:Low=-1", "z:Up=1"],
        ),
        example(
          "The height of the bell curve in the middle",
          [
            step("Open Statistics. Press F5, F1 for NORM and F1 for Npd.", "menu 2 f5 f1 f1"),
            step("Enter 0 for x, 1 for σ and 0 for μ. Press EXE once more.", "0 exe 1 exe 0 exe exe"),
          ],
          ["p=0.3989422804"],
        ),
        example(
          "Which height do 90 % stay below?",
          [
            step("Open Statistics. Press F5, F1 for NORM and F3 for InvN.", "menu 2 f5 f1 f3"),
            step("Press F1 for the tail Left, then ▼.", "f1 down"),
            step(
              "Enter 0.9 as Area, 10 for σ and 170 for μ. Press EXE once more.",
              "0 dot 9 exe 1 0 exe 1 7 0 exe exe",
            ),
          ],
          ["xInv=182.8155157"],
        ),
        example(
          "The middle 95 %",
          [
            step("Open Statistics. Press F5, F1 for NORM and F3 for InvN.", "menu 2 f5 f1 f3"),
            step("Press F3 for the tail Central, then ▼.", "f3 down"),
            step(
              "Enter 0.95 as Area, 1 for σ and 0 for μ. Press EXE once more.",
              "0 dot 9 5 exe 1 exe 0 exe exe",
            ),
          ],
          ["x1InvN=-1.959963985", "x2InvN=1.959963985"],
        ),
      ],
    },
    {
      id: "other-continuous",
      title: "t, χ² and F",
      blocks: [
        example(
          "t between −2 and 2",
          [
            step("Open Statistics. Press F5, F2 for T and F2 for tcd.", "menu 2 f5 f2 f2"),
            step(
              "Enter −2 as Lower, 2 as Upper and 10 for df. Press EXE once more.",
              "neg 2 exe 2 exe 1 0 exe exe",
            ),
          ],
          ["p=0.9266119652"],
        ),
        example(
          "Which χ² is exceeded in 5 % of cases?",
          [
            step("Open Statistics. Press F5, F3 for CHI and F3 for InvC.", "menu 2 f5 f3 f3"),
            step("Enter 0.05 as Area and 2 for df. Press EXE once more.", "0 dot 0 5 exe 2 exe exe"),
          ],
          ["xInv=5.991464547"],
        ),
        example(
          "An F above 3",
          [
            step("Open Statistics. Press F5, F4 for F and F2 for Fcd.", "menu 2 f5 f4 f2"),
            step(
              "Enter 3 as Lower. For “no upper end” enter 10⁹⁹ as Upper: 1, ×10ˣ and 99.",
              "3 exe 1 ee 9 9 exe",
            ),
            step("Enter 2 for n:df and 10 for d:df. Press EXE once more.", "2 exe 1 0 exe exe"),
          ],
          ["p=0.0953674316"],
        ),
      ],
    },
    {
      id: "discrete",
      title: "Counting hits",
      blocks: [
        {
          math: "P(x)=\\binom{n}{x}p^x(1-p)^{n-x}",
          caption: "Binomial: x hits in n tries, each with the probability p.",
        },
        example(
          "Exactly 5 heads in 10 throws of a coin",
          [
            step("Open Statistics. Press F5, F5 for BINOMIAL and F1 for Bpd.", "menu 2 f5 f5 f1"),
            step(
              "Enter 5 for x, 10 for Numtrial and 0.5 for p. Press EXE once more.",
              "5 exe 1 0 exe 0 dot 5 exe exe",
            ),
          ],
          ["p=0.24609375"],
        ),
        example(
          "At most 3 heads in 10 throws",
          [
            step("Open Statistics. Press F5, F5 for BINOMIAL and F2 for Bcd.", "menu 2 f5 f5 f2"),
            step(
              "Enter 3 for x, 10 for Numtrial and 0.5 for p. Press EXE once more.",
              "3 exe 1 0 exe 0 dot 5 exe exe",
            ),
          ],
          ["p=0.171875"],
        ),
        {
          math: "P(x)=\\frac{\\mu^x e^{-\\mu}}{x!}",
          caption: "Poisson: x events where μ are usual.",
        },
        example(
          "2 calls in an hour with usually 3",
          [
            step("Open Statistics. Press F5 and F6, then F1 for POISN and F1 for Ppd.", "menu 2 f5 f6 f1 f1"),
            step("Enter 2 for x and 3 for μ. Press EXE once more.", "2 exe 3 exe exe"),
          ],
          ["p=0.2240418077"],
        ),
        example(
          "The first six comes with the third throw",
          [
            step("Open Statistics. Press F5 and F6, then F2 for GEO and F1 for Gpd.", "menu 2 f5 f6 f2 f1"),
            step("Enter 3 for x and 1/6 for p. Press EXE once more.", "3 exe 1 frac 6 exe exe"),
          ],
          ["p=0.1157407407"],
        ),
      ],
    },
  ],
};
