/*
 * Covers entering data, means, deviations, a fitted line, estimates, corrections and sums, mostly
 * with two small data sets. The spring pairs and the three times are script constants that
 * examples extend with the keys of one function, so a changed number alters the expected readings
 * of every example that uses it. Each script starts with f gsb, because the sums in R2 to R7 would
 * otherwise still contain earlier data.
 */
import type { ManualChapter } from "../../../records.ts";
import { flowDiagram, table } from "../../../writing/builders.ts";
import { rpnManualExample } from "../../../writing/prefixKeypads.ts";

/** The length of a spring in cm (y) under 1 to 4 kg (x). */
const springScript = "f gsb 12 enter 1 sigma 14 enter 2 sigma 17 enter 3 sigma 19 enter 4 sigma";
/**
 * Words for springScript, which must list the same pairs in the same order. The length comes first
 * because ENTER moves it to Y, and the weight typed after it is x. Swapping them would fit weight
 * against length and change the slope and the estimate. After each Σ+ the count stands in X, and
 * the next number replaces it without lifting the stack.
 */
const enterSpring = "Press f CLR Σ and enter the pairs 12 and 1, 14 and 2, 17 and 3, 19 and 4.";

/**
 * Single numbers need no ENTER: each one replaces the count that Σ+ left in X, and Y stays 0 after
 * the clear. The three values add up to 36, so the mean is 12. Their squares add up to 464, and
 * (464 − 3 × 144) ÷ 2 = 16 gives the standard deviation 4. The examples write their own sentences
 * for these keys, so those need the same edits.
 */
const timesScript = "f gsb 12 sigma 16 sigma 8 sigma";

/**
 * Where two readings are expected, X comes first and Y second. The spring figures follow from n =
 * 4, Σx = 10, Σy = 62, Σx² = 30 and Σxy = 167. The slope is (167 − 4 × 2.5 × 15.5) ÷ (30 − 4 ×
 * 2.5²) = 12 ÷ 5 = 2.4, the start value is 15.5 − 2.4 × 2.5 = 9.5, and 5 kg gives 9.5 + 12 = 21.5.
 * In the correction example g sigma removes the 61 again, which leaves 12, 16 and 8 and the mean
 * 12.
 */
export const statistics: ManualChapter = {
  id: "statistics",
  title: "Statistics and regression",
  summary: "Means, standard deviations and a fitted line for numbers and pairs of numbers.",
  sections: [
    {
      id: "enter-data",
      title: "Enter data",
      blocks: [
        {
          p: "Clear old data with {{f gsb}}. Type each number and press {{sigma}}. For pairs, type y, {{enter}}, x, then {{sigma}}.",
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
            ["R2", "\\(n\\), the number of points"],
            ["R3", "\\(\\sum x\\)"],
            ["R4", "\\(\\sum x^2\\)"],
            ["R5", "\\(\\sum y\\)"],
            ["R6", "\\(\\sum y^2\\)"],
            ["R7", "\\(\\sum xy\\)"],
          ],
        ),
        rpnManualExample(
          "A spring gets longer: 12, 14, 17 and 19 cm under 1, 2, 3 and 4 kg",
          [
            [
              "Press f CLR Σ. Type the length, ENTER, the weight and Σ+ four times: 12 and 1, 14 and 2, 17 and 3, 19 and 4.",
              springScript,
            ],
          ],
          ["4.0000"],
          { result: "4.0000: four pairs are in" },
        ),
        { note: "{{f gsb}} also clears the stack, and new data change what you keep in R2 to R7." },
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
          "The mean of 12, 16 and 8 minutes",
          [["Press f CLR Σ and enter 12, 16 and 8 with Σ+. Press g x̄.", `${timesScript} g 0`]],
          ["12.0000"],
        ),
        rpnManualExample(
          "Their standard deviation",
          [["Press f CLR Σ and enter 12, 16 and 8 with Σ+. Press g s.", `${timesScript} g dot`]],
          ["4.0000"],
          { result: "4.0000 minutes" },
        ),
        rpnManualExample(
          "The mean weight and the mean length of the spring",
          [[`${enterSpring} Press g x̄.`, `${springScript} g 0`]],
          ["2.5000", "15.5000"],
          { result: "2.5000 kg in X, 15.5000 cm in Y" },
        ),
      ],
    },
    {
      id: "linear-regression",
      title: "Fit a line",
      blocks: [
        {
          p: "{{f sigma}} fits a line through the pairs. X then shows its value at x = 0, and Y its slope.",
        },
        { math: String.raw`\hat y=a+b\,x`, caption: "The line: a stands in X, the slope b in Y." },
        rpnManualExample(
          "How much longer does each kg make the spring?",
          [[`${enterSpring} Press f L.R.`, `${springScript} f sigma`]],
          ["9.5000", "2.4000"],
          { result: "9.5000 in X, the length without a weight, and 2.4000 cm for each kg in Y" },
        ),
      ],
    },
    {
      id: "estimate-and-correlation",
      title: "Estimate a value",
      blocks: [
        { p: "Type an x and press {{f dot}}: X shows the y that the line gives." },
        {
          p: "Y shows r, which tells how well the line fits. Near 1 or −1 it fits well, near 0 it doesn't.",
        },
        rpnManualExample(
          "How long is the spring under 5 kg?",
          [[`${enterSpring} Type 5 and press f ŷ,r.`, `${springScript} 5 f dot`]],
          ["21.5000", "0.9965"],
          { result: "21.5000 cm in X. The 0.9965 in Y says that the line fits well." },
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
              "Press f CLR Σ and enter 12 and 61 with Σ+. Type 61 and press g Σ−, enter 16 and 8 with Σ+, and press g x̄.",
              "f gsb 12 sigma 61 sigma 61 g sigma 16 sigma 8 sigma g 0",
            ],
          ],
          ["12.0000"],
          { result: "12.0000, the right mean" },
        ),
      ],
    },
    {
      id: "sums-recall",
      title: "Read the sums",
      blocks: [
        {
          p: "{{rcl}} {{sigma}} brings the sum of all x to X and the sum of all y to Y. For the other sums, press {{rcl}} and the digit of their register.",
        },
        rpnManualExample(
          "The sums of the weights and of the lengths",
          [[`${enterSpring} Press RCL Σ+.`, `${springScript} rcl sigma`]],
          ["10.0000", "62.0000"],
          { result: "10.0000 kg in X, 62.0000 cm in Y" },
        ),
      ],
    },
  ],
};
