/*
 * Builds the chapter on data sets and curve fitting as one plain object, put together when the
 * module loads. Each worked example pairs sentences for the reader with a key script that does the
 * same thing, so a change to one half needs the same change in the other. The constants ahead of
 * the chapter hold both halves of steps that recur. Scripts carry on from step to step: the menu
 * page that one step leaves open is where the next one starts.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { menuPages, pairMatrix, STAT_MENU, workedExample } from "../keys.ts";

/** Without the data that may be there. */
const EMPTY_STAT = `${STAT_MENU} f3`;
/**
 * The words for EMPTY_STAT, whose last key f3 is CLΣ on page 1 of STAT. Data stay in ΣDAT, so an
 * example that skipped this step would add to whatever was there: three old values and three new
 * ones would make NΣ show 6 and not 3. The text serves both as a step of its own and as the start
 * of longer ones, so it must stay a full sentence.
 */
const sayEmptyStat = "Open STAT and press CLΣ to delete old data.";

/** 2, 4 and 9, each added with the first key of STAT. */
const DATA_249 = `${EMPTY_STAT} 2 f1 4 f1 9 f1`;
/**
 * The words for DATA_249. STAT stays open after CLΣ, so f1 can follow each number directly, with
 * no ENTER. Page 1 is still showing at the end, and the examples count their keys from there: f4
 * is NΣ and gives 3, f6 is MEAN and gives 15 / 3 = 5, and nxt f1 is SDEV. The deviations -3, -1
 * and 4 have squares that add up to 26, and √(26 / 2) is 3.60555127546.
 */
const addDataSay = `${sayEmptyStat} Type 2, 4 and 9, each followed by Σ+.`;

/**
 * Here y rises by 2 and then by 3, so no line meets all three points and the fit has something to
 * show. The means are 2 and 13/3, the slope is 5 / 2 = 2.5 and the intercept 13/3 - 5 =
 * -.666666666667. PREDY for 4 is then 10 - .666666666667 = 9.33333333333. The examples repeat
 * these pairs in their sentences and results, so new numbers here mean new ones there.
 */
const NEARLY_LINEAR = pairMatrix([
  [1, 2],
  [2, 4],
  [3, 7],
]);
/** On the curve y = 3x². */
const POWER_CURVE = pairMatrix([
  [1, 3],
  [2, 12],
  [3, 27],
]);

/**
 * A last step for the examples that choose another kind of curve, since that choice would
 * otherwise stay for the next LR. The keys count from page 3 of STAT: nxt goes to page 4, where f3
 * is LINFI. An example must therefore end on page 3 before it uses this step. With "as const" the
 * type is a fixed pair of words and keys, not an array of any length.
 */
const sayLinesAgain = ["For lines again, press NXT and LINFI.", "nxt f3"] as const;

/**
 * The captions for menuPages go by position: the first gets no nxt, the fifth gets four. From page
 * 1, L nxt goes back to page 5, which is how the BESTFIT example gets there with one PREV; two
 * more lead to page 3, where 4 f4 gives 3 · 4² = 48. In the Σ- example the sum goes from 13 to 6
 * and then to 15. String.raw keeps the backslashes of the formulas: in a normal string, \f and \b
 * would turn into control characters.
 */
export const statistics: ManualChapter = {
  id: "statistics",
  title: "Statistics",
  summary: "Enter data, find means and deviations, and fit a line or a curve.",
  sections: [
    {
      id: "enter-data",
      title: "Enter data",
      blocks: [
        {
          p: "The commands are in the menu STAT: press {{apps}}, {{nxt}} twice and STAT. Σ+ adds a value to the data, Σ- takes the last one out and CLΣ deletes them all.",
        },
        ...menuPages(STAT_MENU, [
          "STAT, page 1: data, sums and means.",
          "STAT, page 2: deviations, largest and smallest.",
          "STAT, page 3: the fitted line.",
          "STAT, page 4: the kinds of curves.",
          "STAT, page 5: the best curve, and sums of pairs.",
        ]),
        {
          p: "For pairs of numbers, enter a matrix with a row for each pair: x first, then y. Σ+ adds all its rows. The data stay in the variable ΣDAT.",
        },
        workedExample(
          "NΣ: how many values there are",
          [[`${addDataSay} Press NΣ.`, `${DATA_249} f4`]],
          ["1: 3"],
        ),
        workedExample(
          "Σ-: a wrong value",
          [
            [`${sayEmptyStat} Type 2, 4 and 7, each followed by Σ+.`, `${EMPTY_STAT} 2 f1 4 f1 7 f1`],
            ["Press Σ- to take the 7 out, type 9 and press Σ+. TOT gives the new sum.", "f2 9 f1 f5"],
          ],
          ["1: 15"],
        ),
      ],
    },
    {
      id: "one-variable",
      title: "Mean and deviation",
      blocks: [
        {
          p: "MEAN gives the mean. SDEV is the standard deviation of a sample, PSDEV that of a whole population.",
        },
        { math: String.raw`\bar{x}=\frac{x_1+x_2+\dots+x_n}{n}` },
        workedExample(
          "MEAN: the mean of 2, 4 and 9",
          [[`${addDataSay} Press MEAN.`, `${DATA_249} f6`]],
          ["1: 5"],
          { formula: String.raw`\frac{2+4+9}{3}=5` },
        ),
        workedExample(
          "SDEV: the standard deviation",
          [[`${addDataSay} Press NXT and SDEV.`, `${DATA_249} nxt f1`]],
          ["1: 3.60555127546"],
        ),
        workedExample(
          "MAXΣ: the largest value",
          [[`${addDataSay} Press NXT and MAXΣ.`, `${DATA_249} nxt f3`]],
          ["1: 9"],
        ),
      ],
    },
    {
      id: "fit-predict",
      title: "Fit a line or a curve",
      blocks: [
        {
          p: "LR fits a line to the pairs and gives its intercept and slope. After it, PREDY estimates y for an x, and PREDX x for a y.",
        },
        { math: String.raw`y=a+b\,x` },
        { p: "For a curve, choose its kind on page 4 before LR. BESTFIT on page 5 chooses for you." },
        table(
          ["Kind", "Curve, with intercept a and slope b"],
          [
            ["LINFIT", String.raw`\(y=a+b\,x\)`],
            ["LOGFIT", String.raw`\(y=a+b\,\ln x\)`],
            ["EXPFIT", String.raw`\(y=a\,e^{b\,x}\)`],
            ["PWRFIT", String.raw`\(y=a\,x^b\)`],
          ],
        ),
        workedExample(
          "LR: the line for three pairs",
          [
            [sayEmptyStat, EMPTY_STAT],
            [
              "Enter [[ 1 2 ] [ 2 4 ] [ 3 7 ]] and press Σ+. Press NXT twice and LR.",
              `${NEARLY_LINEAR} f1 nxt nxt f3`,
            ],
          ],
          ["Intercept: -.666666666667", "Slope: 2.5"],
        ),
        workedExample(
          "PREDY: y for x = 4",
          [
            [sayEmptyStat, EMPTY_STAT],
            [
              "Enter [[ 1 2 ] [ 2 4 ] [ 3 7 ]] and press Σ+. Press NXT twice and LR.",
              `${NEARLY_LINEAR} f1 nxt nxt f3`,
            ],
            ["Type 4 and press PREDY.", "4 f4"],
          ],
          ["1: 9.33333333333"],
        ),
        workedExample(
          "CORR: how well a line fits",
          [
            [sayEmptyStat, EMPTY_STAT],
            [
              "Enter [[ 1 2 ] [ 2 4 ] [ 3 7 ]] and press Σ+. Press NXT twice and CORR.",
              `${NEARLY_LINEAR} f1 nxt nxt f6`,
            ],
          ],
          ["1: .993399267799"],
          { notes: ["1 or −1 means that all points lie on a line."] },
        ),
        workedExample(
          "PWRFIT: a power curve",
          [
            [sayEmptyStat, EMPTY_STAT],
            [
              "Enter [[ 1 3 ] [ 2 12 ] [ 3 27 ]] and press Σ+. Press NXT three times and PWRFI.",
              `${POWER_CURVE} f1 nxt nxt nxt f6`,
            ],
            ["Press PREV and LR.", "L nxt f3"],
            sayLinesAgain,
          ],
          ["Intercept: 3", "Slope: 2"],
          { formula: "y=3x^2" },
        ),
        workedExample(
          "BESTFIT: let the calculator choose",
          [
            [sayEmptyStat, EMPTY_STAT],
            [
              "Enter [[ 1 3 ] [ 2 12 ] [ 3 27 ]] and press Σ+. Press PREV for page 5 and BESTF.",
              `${POWER_CURVE} f1 L nxt f1`,
            ],
            ["Press PREV twice for page 3. Type 4 and press PREDY.", "L nxt L nxt 4 f4"],
            sayLinesAgain,
          ],
          ["1: 48"],
        ),
      ],
    },
  ],
};
