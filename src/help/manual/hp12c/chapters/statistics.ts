/*
 * Explains the statistics keys through two small data sets that are entered once as key scripts
 * and then reused from section to section. Examples build on a set by appending the keys that ask
 * a question, such as the mean, an estimate or a recalled sum, so each runs on its own from
 * cleared registers. The register table and the formulas show where the answers come from: sigma
 * only adds to running sums, and the later keys work from those. Changing a data point therefore
 * changes several expected results, and also the sentences that spell the data out.
 */
import type { ManualChapter } from "../../../records.ts";
import { flowDiagram, table } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/** Points reached in a test (y) after 1 to 4 hours of study (x). */
const testScript = "f sst 50 enter 1 sigma 62 enter 2 sigma 58 enter 3 sigma 74 enter 4 sigma";

/**
 * Starts with f sst so that sums from an earlier run can't leak in. The numbers go in without
 * enter because a single value counts as x, and the mean and standard deviation of x appear in X.
 * The sums become n = 3, Σx = 36 and Σx² = 144 + 256 + 64 = 464. That gives a mean of 36 / 3 = 12
 * and a deviation of √((464 − 3 × 144) / 2) = √16 = 4, the two results expected below. There is no
 * space at the end, so a template that appends keys must supply one.
 */
const timesScript = "f sst 12 sigma 16 sigma 8 sigma";

/**
 * The pair examples hang together: x = 1 to 4 and y = 50, 62, 58, 74 give means 2.5 and 61, slope
 * 34 / 5 = 6.8 and start value 61 − 6.8 × 2.5 = 44. Hence 44 + 6.8 × 5 = 78 points, and (85 − 44)
 * / 6.8 = 6.03 hours. In 78.00 0.88 the last number is X, since swap has brought r down from Y.
 * For weights the roles are fixed, value as y and weight as x: (80 × 3 + 90 × 1) / 4 = 82.5;
 * swapped, the divisor would be the sum of the grades.
 */
export const statistics: ManualChapter = {
  id: "statistics",
  title: "Statistics",
  summary: "Means, standard deviations and a fitted line for numbers and pairs of numbers.",
  sections: [
    {
      id: "enter-data",
      title: "Enter data",
      blocks: [
        {
          p: "Clear old data with {{f sst}}. Type each number and press {{sigma}}. For pairs, type y, {{enter}}, x, then {{sigma}}.",
        },
        flowDiagram("One pair of numbers.", [
          "Type y",
          "{{enter}}",
          "Type x",
          "{{sigma}}",
          "The display counts the pairs",
        ]),
        table(
          ["Register", "What it holds"],
          [
            ["R1", "\\(n\\), the number of points"],
            ["R2", "\\(\\sum x\\)"],
            ["R3", "\\(\\sum x^2\\)"],
            ["R4", "\\(\\sum y\\)"],
            ["R5", "\\(\\sum y^2\\)"],
            ["R6", "\\(\\sum xy\\)"],
          ],
        ),
        rpnManualExample(
          "Three times: 12, 16 and 8 minutes",
          [["Press f Σ. Type 12, 16 and 8, each followed by Σ+.", timesScript]],
          ["3.00"],
        ),
        rpnManualExample(
          "Hours of study and points in a test",
          [
            [
              "Press f Σ. Type the points, ENTER, the hours and Σ+ four times: 50 and 1, 62 and 2, 58 and 3, 74 and 4.",
              testScript,
            ],
          ],
          ["4.00"],
          { result: "4.00: four pairs are in" },
        ),
      ],
    },
    {
      id: "mean-and-sd",
      title: "Mean and standard deviation",
      blocks: [
        {
          p: "{{g 0}} shows the mean and {{g dot}} the standard deviation. For pairs, X is about x and Y about y.",
        },
        { math: String.raw`\bar x=\frac{\sum x}{n}`, caption: "The mean." },
        {
          math: String.raw`s_x=\sqrt{\frac{\sum x^2-n\,\bar x^2}{n-1}}`,
          caption: "The standard deviation of a sample.",
        },
        rpnManualExample(
          "The mean of the three times",
          [["Press f Σ and enter 12, 16 and 8 with Σ+. Press g x̄.", `${timesScript} g 0`]],
          ["12.00"],
        ),
        rpnManualExample(
          "Their standard deviation",
          [["Press f Σ and enter 12, 16 and 8 with Σ+. Press g s.", `${timesScript} g dot`]],
          ["4.00"],
        ),
        rpnManualExample(
          "The means of hours and points",
          [
            [
              "Press f Σ and enter the pairs 50 and 1, 62 and 2, 58 and 3, 74 and 4. Press g x̄.",
              `${testScript} g 0`,
            ],
          ],
          ["2.50", "61.00"],
          { result: "2.50 hours in X, 61.00 points in Y" },
        ),
      ],
    },
    {
      id: "linear-regression",
      title: "Fit a line and estimate",
      blocks: [
        {
          p: "The calculator fits a line through the pairs. Type an x and press {{g 2}} for its y, or type a y and press {{g 1}} for its x.",
        },
        { math: String.raw`\hat y=a+b\,x`, caption: "The line: a is its value at x = 0, b its slope." },
        {
          p: "Y then holds r, which tells how well the line fits. Near 1 or −1 it fits well, near 0 it doesn't.",
        },
        rpnManualExample(
          "How many points after 5 hours?",
          [
            [
              "Press f Σ and enter the pairs 50 and 1, 62 and 2, 58 and 3, 74 and 4. Type 5 and press g ŷ,r.",
              `${testScript} 5 g 2`,
            ],
          ],
          ["78.00"],
        ),
        rpnManualExample(
          "How well does the line fit?",
          [
            [
              "Press f Σ and enter the pairs 50 and 1, 62 and 2, 58 and 3, 74 and 4. Type 5, press g ŷ,r, then x⇄y.",
              `${testScript} 5 g 2 swap`,
            ],
          ],
          ["78.00 0.88"],
          { result: "0.88, which is r: more hours mostly mean more points" },
        ),
        rpnManualExample(
          "How many hours for 85 points?",
          [
            [
              "Press f Σ and enter the pairs 50 and 1, 62 and 2, 58 and 3, 74 and 4. Type 85 and press g x̂,r.",
              `${testScript} 85 g 1`,
            ],
          ],
          ["6.03"],
        ),
      ],
    },
    {
      id: "weighted-mean",
      title: "A mean with weights",
      blocks: [
        {
          p: "Some numbers count more than others. Enter the number as y and its weight as x, then press {{g 6}}.",
        },
        { math: String.raw`\bar x_w=\frac{\sum xy}{\sum x}` },
        rpnManualExample(
          "A grade of 80 that counts three times, and one of 90",
          [
            [
              "Press f Σ. Type 80, ENTER, 3, Σ+, then 90, ENTER, 1, Σ+, and press g x̄w.",
              "f sst 80 enter 3 sigma 90 enter 1 sigma g 6",
            ],
          ],
          ["82.50"],
        ),
      ],
    },
    {
      id: "remove-data",
      title: "Take a wrong number out",
      blocks: [
        { p: "Type the wrong number or pair again and press {{g sigma}}. Then enter the right one." },
        rpnManualExample(
          "61 typed instead of 16",
          [
            [
              "Press f Σ and enter 12 and 61 with Σ+. Type 61 and press g Σ−, enter 16 and 8 with Σ+, and press g x̄.",
              "f sst 12 sigma 61 sigma 61 g sigma 16 sigma 8 sigma g 0",
            ],
          ],
          ["12.00"],
          { result: "12.00, the right mean" },
        ),
      ],
    },
    {
      id: "read-sums",
      title: "Read the sums",
      blocks: [
        { p: "{{rcl}} and a digit from 1 to 6 bring a sum to the display." },
        rpnManualExample(
          "The sum of all points",
          [
            [
              "Press f Σ and enter the pairs 50 and 1, 62 and 2, 58 and 3, 74 and 4. Press RCL 4.",
              `${testScript} rcl 4`,
            ],
          ],
          ["244.00"],
        ),
      ],
    },
  ],
};
