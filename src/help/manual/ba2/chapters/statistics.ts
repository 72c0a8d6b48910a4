/*
 * Builds the BA2 chapter on statistics, from typing in points to reading the fitted line and
 * making forecasts with it. Nearly all examples share one set of five points: the keys come from
 * FIVE_POINTS_KEYS, the wording from `points`, and `resultKeys` opens STAT and walks down to the
 * wanted line. The expected displays follow from those points and from the number of decimals in
 * force, so the order of the examples matters where one of them changes the decimals.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step } from "../../../writing/builders.ts";
import { FIVE_POINTS_KEYS, NINE_DECIMALS_KEYS, TWO_DECIMALS_KEYS } from "../keys.ts";

/** STAT after the five points, `lines` below its first line. */
const resultKeys = (lines: number): string => `${FIVE_POINTS_KEYS} 2nd 8${" down".repeat(lines)}`;

/**
 * The readable twin of FIVE_POINTS_KEYS. Nothing ties the two together, so a changed point has to
 * be changed in both, and then in every result below. These points give n = 5, x̄ = 15/5 = 3 and ȳ
 * = 20/5 = 4. The squared distances from x̄ add up to 10 and the products of the distances to 6,
 * so b = 6/10 = 0.6, a = 4 − 0.6 × 3 = 2.2 and Sx = √(10/4) = 1.58.
 */
const points = "(1, 2), (2, 4), (3, 5), (4, 4) and (5, 5)";

/**
 * The count given to `resultKeys` is the position of a line below LIN: 1 is n, 2 x̄, 3 Sx, 8 a, 9
 * b, 10 r, 11 X' and 12 Y'. Σx² is reached by four presses of up instead, as the list wraps round
 * to the sums. The example for r switches to nine decimals, and the one after it begins with
 * TWO_DECIMALS_KEYS, so that 55.00 and the forecasts show two again. Those are 2.2 + 0.6 × 6 =
 * 5.80 and (5 − 2.2) / 0.6 = 4.67. String.raw keeps `\bar` and `\frac` from turning into control
 * characters.
 */
export const statistics: ManualChapter = {
  id: "statistics",
  title: "Statistics",
  summary: "Means, deviations, a line through points, and forecasts.",
  sections: [
    {
      id: "data-entry",
      title: "Enter the data",
      blocks: [
        {
          p: "{{2nd 7}} opens the data: X01 and Y01 are the first point, X02 and Y02 the second. {{2nd clr}} clears old data. Press {{enter}} and {{down}} after every number; there is room for 50 points.",
        },
        screen("2nd 7", "The data begin with the x of the first point."),
        example(
          "Five points",
          [
            step(
              `Open DATA, press CLR WORK and enter the points ${points}. The next empty line appears.`,
              FIVE_POINTS_KEYS,
            ),
          ],
          ["X06= 0.00"],
        ),
        example(
          "Correct a value",
          [
            step(
              "Open DATA and enter the point (12, 30). Go back up to X01, type 15 and press ENTER.",
              "2nd 7 1 2 enter down 3 0 enter up 1 5 enter",
            ),
          ],
          ["X01= 15.00"],
        ),
      ],
    },
    {
      id: "stat-results",
      title: "Means, deviations and the line",
      blocks: [
        {
          p: "After entering the data, press {{2nd 8}}. LIN means that a straight line is fitted. Go down for the number of points, the means and deviations of x and y, the line and its correlation r. The sums come last: {{up}} from the first line reaches them sooner.",
        },
        {
          math: String.raw`\bar{x}=\frac{\sum x}{n}\\[0.8em] S_x=\sqrt{\frac{\sum (x-\bar{x})^2}{n-1}}\\[0.8em] \sigma_x=\sqrt{\frac{\sum (x-\bar{x})^2}{n}}`,
          caption: "The mean, and the deviation for a sample (S) and for all there is (σ).",
        },
        {
          math: String.raw`y=a+b\,x\\[0.8em] b=\frac{\sum (x-\bar{x})(y-\bar{y})}{\sum (x-\bar{x})^2}\\[0.8em] a=\bar{y}-b\,\bar{x}`,
          caption: "The line that lies closest to the points.",
        },
        screen("2nd 8", "The results begin with the curve: LIN, a straight line."),
        example(
          "The number of points",
          [step(`In DATA press CLR WORK and enter ${points}. Open STAT and go down to n.`, resultKeys(1))],
          ["n= 5.00"],
        ),
        example(
          "The mean of x",
          [step(`In DATA press CLR WORK and enter ${points}. Open STAT and go down to x̄.`, resultKeys(2))],
          ["x̄= 3.00"],
        ),
        example(
          "The deviation of x",
          [step(`In DATA press CLR WORK and enter ${points}. Open STAT and go down to Sx.`, resultKeys(3))],
          ["Sx= 1.58"],
        ),
        example(
          "Where the line begins",
          [
            step(
              `In DATA press CLR WORK and enter ${points}. Open STAT and go down to a, the y of the line at x = 0.`,
              resultKeys(8),
            ),
          ],
          ["a= 2.20"],
        ),
        example(
          "How steep the line is",
          [
            step(
              `In DATA press CLR WORK and enter ${points}. Open STAT and go down to b, the slope.`,
              resultKeys(9),
            ),
          ],
          ["b= 0.60"],
        ),
        example(
          "How well the line fits",
          [
            step(
              `Open FORMAT, enter 9 for DEC and quit. In DATA press CLR WORK and enter ${points}, then open STAT and go down to r: 1 or −1 would be a perfect fit.`,
              `${NINE_DECIMALS_KEYS} ${resultKeys(10)}`,
            ),
          ],
          ["r= 0.774596669"],
        ),
        example(
          "The sum of the squares",
          [
            step(
              `Open FORMAT, enter 2 for DEC and quit. In DATA press CLR WORK and enter ${points}, then open STAT and go up four lines to Σx².`,
              `${TWO_DECIMALS_KEYS} ${FIVE_POINTS_KEYS} 2nd 8 up up up up`,
            ),
          ],
          ["Σx²= 55.00"],
        ),
        { see: ["one-variable-stats", "two-variable-stats", "linear-regression", "correlation"] },
      ],
    },
    {
      id: "forecast",
      title: "Forecasts and other curves",
      blocks: [
        {
          p: "X' and Y' stand below r. Enter an x for X', go down to Y' and press {{cpt}} to see which y the line gives there. It also works the other way round.",
        },
        example(
          "The y for an x",
          [
            step(
              `In DATA press CLR WORK and enter ${points}. Open STAT, go down to X', enter 6, go on to Y' and press CPT.`,
              `${resultKeys(11)} 6 enter down cpt`,
            ),
          ],
          ["Y'= 5.80"],
        ),
        example(
          "The x for a y",
          [
            step(
              `In DATA press CLR WORK and enter ${points}. Open STAT, go down to Y', enter 5, go up to X' and press CPT.`,
              `${resultKeys(12)} 5 enter up cpt`,
            ),
          ],
          ["X'= 4.67"],
        ),
        {
          note: String.raw`{{2nd enter}} on the first line of STAT changes the curve. LIN is \(y=a+bx\), Ln is \(y=a+b\ln x\), EXP is \(y=a\,b^x\) and PWR is \(y=a\,x^b\). 1-V is for values without a partner: Y then says how often each X occurs.`,
        },
      ],
    },
  ],
};
