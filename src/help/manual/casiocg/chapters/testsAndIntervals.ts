/*
 * Builds the chapter on tests and confidence intervals, the two label groups that F3 and F4 open
 * in Statistics. Some examples enter a mean or a count directly and open Statistics with plain
 * "menu 2"; those that read lists begin with openLists, so that old values don't mix with the new
 * ones. The scripts fill in a form from top to bottom, so the order of the typed numbers must
 * match the order of its lines. The last value takes its own EXE, and one more EXE starts the
 * calculation.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step, table } from "../../../writing/builders.ts";
import { openLists } from "../keys.ts";

/**
 * The z test gives (11 − 10) / (2 / √25) = 2.5. The list has the mean 13 and the deviation √2.5,
 * so t = 3 / (√2.5 / √5) = 4.242640687. The share gives (0.6 − 0.5) / √(0.25 / 100) = 2, and the
 * colours give (100 + 36 + 16) / 20 = 7.6. The intervals use the data of the first two tests: 11 ±
 * 1.96 · 0.4 runs from about 10.22 to 11.78. Both intervals leave out 10, which agrees with the p
 * values below 0.05, so new data in a test should go into its interval too.
 */
export const testsAndIntervals: ManualChapter = {
  id: "tests-intervals",
  title: "Tests and confidence intervals",
  summary: "Find out whether data contradict a claim, and between which limits a mean lies.",
  sections: [
    {
      id: "tests",
      title: "Tests",
      blocks: [
        screen("menu 2 f3", "The labels of TEST."),
        {
          p: "In Statistics {{f3}} opens TEST. The result p says how likely such data are if the claim is true; a small p, often below 0.05, speaks against it. Choose Variable under Data to enter a mean instead of a list.",
        },
        table(
          ["TEST", "What it compares"],
          [
            ["{{f1}} Z", "Means with a known deviation σ, or shares (PROP)"],
            ["{{f2}} t", "Means where σ isn't known, or the slope of a line (REG)"],
            ["{{f3}} CHI", "Counts with what you expect (GOF), or the counts in a matrix (2WAY)"],
            ["{{f4}} F", "The deviations of two lists"],
            ["{{f5}} ANOVA", "The means of several lists"],
          ],
        ),
        example(
          "Is the mean 10? 25 values have the mean 11",
          [
            step("Open Statistics. Press F3, F1 for Z and F1 for 1-SMPL.", "menu 2 f3 f1 f1"),
            step("Press F2 for Variable. Press ▼, F1 for ≠ and ▼ again.", "f2 down f1 down"),
            step(
              "Enter 10 for μ0, 2 for σ, 11 for x̄ and 25 for n. Press EXE once more.",
              "1 0 exe 2 exe 1 1 exe 2 5 exe exe",
            ),
          ],
          ["μ≠10", "z=2.5", "p=0.0124193307"],
        ),
        example(
          "Is the mean 10? Five values in a list",
          [
            openLists,
            step("Enter 12, 14, 11, 13 and 15 in List 1.", "1 2 exe 1 4 exe 1 1 exe 1 3 exe 1 5 exe"),
            step("Press F3, F2 for t and F1 for 1-SMPL.", "f3 f2 f1"),
            step("Press F1 for List. Press ▼, F1 for ≠ and ▼ again.", "f1 down f1 down"),
            step(
              "Enter 10 for μ0, 1 for List and 1 for Freq. Press EXE once more.",
              "1 0 exe 1 exe 1 exe exe",
            ),
          ],
          ["μ≠10", "t=4.242640687", "p=0.0132355996"],
        ),
        example(
          "Do more than half agree? 60 of 100 do",
          [
            step("Open Statistics. Press F3, F1 for Z and F3 for 1-PROP.", "menu 2 f3 f1 f3"),
            step("Press F3 for > and ▼.", "f3 down"),
            step(
              "Enter 0.5 for p0, 60 for x and 100 for n. Press EXE once more.",
              "0 dot 5 exe 6 0 exe 1 0 0 exe exe",
            ),
          ],
          ["Prop>0.5", "z=2", "p=0.0227501319"],
        ),
        example(
          "Are three colours equally popular?",
          [
            openLists,
            step("Enter what people chose in List 1: 30, 14 and 16.", "3 0 exe 1 4 exe 1 6 exe"),
            step(
              "Press ▶, then ▲ three times. Enter 20 three times in List 2: what you expect.",
              "right up up up 2 0 exe 2 0 exe 2 0 exe",
            ),
            step("Press F3, F3 for CHI and F1 for GOF.", "f3 f3 f1"),
            step(
              "Enter 1 and 2 for the lists and 2 for df, one less than the colours. Press EXE once more.",
              "1 exe 2 exe 2 exe exe",
            ),
          ],
          ["χ²=7.6", "p=0.0223707719"],
        ),
      ],
    },
    {
      id: "intervals",
      title: "Confidence intervals",
      blocks: [
        {
          p: "In Statistics {{f4}} opens INTR. An interval goes from Left to Right; half its width is the margin of error. C-Level says how sure you want to be: 0.95 is 95 %.",
        },
        example(
          "The mean where σ is known",
          [
            step("Open Statistics. Press F4, F1 for Z and F1 for 1-SMPL.", "menu 2 f4 f1 f1"),
            step("Press F2 for Variable, then ▼.", "f2 down"),
            step(
              "Enter 0.95 as C-Level, 2 for σ, 11 for x̄ and 25 for n. Press EXE once more.",
              "0 dot 9 5 exe 2 exe 1 1 exe 2 5 exe exe",
            ),
          ],
          ["Left=10.21601441", "Right=11.78398559"],
        ),
        example(
          "The mean of five values",
          [
            openLists,
            step("Enter 12, 14, 11, 13 and 15 in List 1.", "1 2 exe 1 4 exe 1 1 exe 1 3 exe 1 5 exe"),
            step("Press F4, F2 for t and F1 for 1-SMPL. Press F1 for List, then ▼.", "f4 f2 f1 f1 down"),
            step(
              "Enter 0.95 as C-Level, 1 for List and 1 for Freq. Press EXE once more.",
              "0 dot 9 5 exe 1 exe 1 exe exe",
            ),
          ],
          ["Left=11.03675684", "Right=14.96324316"],
        ),
      ],
    },
  ],
};
