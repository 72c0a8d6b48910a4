/*
 * Describes the statistical tests and intervals of the calculator as data, with one constant for
 * each section and the exported chapter that gathers them at the end. The examples fill the forms
 * by key presses that count rows, so they depend on the order of the rows in each form. Key
 * sequences that more than one example needs are built once near the top and reused. These
 * constants are worked out from top to bottom when the module loads, so a helper or section must
 * stand above the code that uses it. The results follow from the numbers typed, and have to be
 * worked out again when an input changes.
 */
import type { ManualChapter, ManualSection } from "../../../records.ts";
import { example, pressed, screen, step, table } from "../../../writing/builders.ts";
import { listEditorKeys, statTestsKeys, typedKeysEnter, typedRows } from "../keys.ts";

/** Opens a test and fills its rows for summary numbers; the cursor then stands on the row after them. */
const summaryKeys = (item: string, ...values: readonly string[]): string[] =>
  pressed(statTestsKeys(item), "right enter down", typedRows(...values));

/**
 * The values must follow the rows of the form: μ0 = 100, σ = 15, x̄ = 105, n = 36. They give z =
 * (105−100)/(15/6) = 5/2.5 = 2. The keys stop at the row of the alternative, before Calculate and
 * Draw, so that each example can add its own ending. Both leave that row at ≠.
 */
const zTestKeys = summaryKeys("1", "100", "15", "105", "36");
/**
 * Fills L1 for the examples that read their data from a list. The mean is 70/5 = 14 and the
 * squared deviations add up to 10, so Sx = √(10/4) ≈ 1.581 and Sx/√5 ≈ 0.707. Both the t value and
 * the interval further down rest on these figures, so a changed number here changes the results of
 * both.
 */
const fiveNumbers = listEditorKeys(["12", "14", "13", "15", "16"]);

/**
 * The first column holds the character that picks an item, and the same characters are passed to
 * statTestsKeys and summaryKeys in the sections below. After 9 comes 0, then the letters from A.
 * The last paragraph also carries a rule that a later example needs: results stay under vars only
 * until another test replaces them.
 */
const testsMenu: ManualSection = {
  id: "tests-menu",
  title: "The TESTS menu",
  blocks: [
    {
      p: "{{stat}} {{left}} opens the TESTS tab. In most forms the row Inpt asks where the numbers are: Data means in your lists, Stats means that you enter the mean, the deviation and the count yourself. Calculate shows the numbers. Where there is Draw, it shows the curve with the p-value as its shaded area.",
    },
    screen("stat left", "The TESTS tab. Press {{down}} for the other items."),
    table(
      ["Item", "Test or interval"],
      [
        ["1", "Z-Test: a mean, with known σ"],
        ["2", "T-Test: a mean, with unknown σ"],
        ["3", "2-SampZTest: two means, with known σ1 and σ2"],
        ["4", "2-SampTTest: two means, with unknown σ1 and σ2"],
        ["5", "1-PropZTest: a proportion"],
        ["6", "2-PropZTest: two proportions"],
        ["7", "ZInterval: interval for a mean, with known σ"],
        ["8", "TInterval: interval for a mean, with unknown σ"],
        ["9", "2-SampZInt: interval for the difference of two means, with known σ1 and σ2"],
        ["0", "2-SampTInt: interval for the difference of two means, with unknown σ1 and σ2"],
        ["A", "1-PropZInt: interval for a proportion"],
        ["B", "2-PropZInt: interval for the difference of two proportions"],
        [
          "C",
          "χ²-Test: whether the rows and columns of a table in [A] depend on each other; the expected counts go to [B]",
        ],
        ["D", "χ²GOF-Test: whether counts fit what was expected"],
        ["E", "2-SampFTest: two standard deviations"],
        ["F", "LinRegTTest: whether the slope of a line differs from 0"],
        ["G", "LinRegTInt: interval for the slope of the line"],
        ["H", "ANOVA(: whether several lists have the same mean"],
      ],
    ),
    {
      p: "A row of its own offers the alternatives ≠, < and >: move to one and press {{enter}}. The results stay under {{vars}} {{5}} in the TEST tab until another test replaces them.",
    },
  ],
};

/**
 * The two examples take different paths through the form. With Stats, the rows are μ0, x̄, Sx and
 * n, and t = 0.5/(1.2/√30) ≈ 2.28 with df = 30−1 = 29. With Data, left and enter choose the lists
 * even if Stats was set before. After 12 is entered, two presses of down pass the list and
 * frequency rows; two of right go from ≠ over < to >, and enter is needed to select it. Then t =
 * (14−12)/0.707 ≈ 2.83. String.raw keeps the backslashes of the formulas, since \b and \f would
 * otherwise become control characters.
 */
const tTest: ManualSection = {
  id: "t-test",
  title: "Test a mean with the T-Test",
  blocks: [
    { math: String.raw`t=\frac{\bar x-\mu_0}{S_x/\sqrt n}` },
    screen(statTestsKeys("2"), "The form of the T-Test with numbers from L1."),
    example(
      "Is the mean 5?",
      [
        step(
          "Press stat and left, choose 2:T-Test, move right to Stats and press enter. Go down and enter 5 as μ0, 5.5 as x̄, 1.2 as Sx and 30 as n.",
          summaryKeys("2", "5", "5.5", "1.2", "30"),
        ),
        step("Leave the alternative ≠μ0. Go down to Calculate and press enter.", "down enter"),
      ],
      ["μ≠5", "t=2.282177323", "p=.0299998166", "df=29"],
      { formula: String.raw`t=\frac{5.5-5}{1.2/\sqrt{30}}\approx 2.28` },
    ),
    example(
      "Is the mean of a list greater than 12?",
      [
        step(
          "Enter 12, 14, 13, 15 and 16 in L1. Open 2:T-Test, choose Data, enter 12 as μ0, choose >μ0 in the row μ with enter, and run Calculate.",
          pressed(
            fiveNumbers,
            statTestsKeys("2"),
            "left enter down",
            typedRows("12"),
            "down down right right enter down enter",
          ),
        ),
      ],
      ["μ>12", "t=2.828427125", "p=.0237103278"],
    ),
  ],
};

/**
 * Both examples replay the whole form, so the second doesn't need the first to have run. They part
 * only in the last row: down lands on Calculate, and one more right reaches Draw. The p-value is
 * the same in both but has fewer digits under the picture, .04550026 instead of .0455002639, so
 * the two result texts can't be swapped.
 */
const zTest: ManualSection = {
  id: "z-test",
  title: "Test a mean when σ is known",
  blocks: [
    { math: String.raw`z=\frac{\bar x-\mu_0}{\sigma/\sqrt n}` },
    example(
      "Is the mean 100?",
      [
        step(
          "Open 1:Z-Test and choose Stats. Go down and enter 100 as μ0, 15 as σ, 105 as x̄ and 36 as n, then choose Calculate.",
          pressed(zTestKeys, "down enter"),
        ),
      ],
      ["μ≠100", "z=2", "p=.0455002639"],
      { formula: String.raw`z=\frac{105-100}{15/\sqrt{36}}=2` },
    ),
    example(
      "The same test as a picture",
      [
        step(
          "Fill the form as before. In the last row move right to Draw and press enter.",
          pressed(zTestKeys, "down right enter"),
        ),
      ],
      ["z=2 p=.04550026"],
    ),
  ],
};

/**
 * This form has no Inpt row, so summaryKeys would not fit: its right and enter are meant for
 * choosing Stats. The single down skips p0 and keeps it at .5, which the example takes as already
 * there. The last down passes the row of the alternative. With p̂ = 60/100 = .6, z = .1/√(.25/100)
 * = .1/.05 = 2, which is why the p-value equals that of the Z-Test example.
 */
const proportionTest: ManualSection = {
  id: "proportion-test",
  title: "Test a proportion",
  blocks: [
    { math: String.raw`z=\frac{\hat p-p_0}{\sqrt{p_0(1-p_0)/n}}` },
    example(
      "60 heads in 100 tosses: is the coin fair?",
      [
        step(
          "Open 5:1-PropZTest and leave .5 as p0. Go down and enter 60 as x and 100 as n, then choose Calculate.",
          pressed(statTestsKeys("5"), "down", typedRows("60", "100"), "down enter"),
        ),
      ],
      ["prop≠.5", "z=2", "p=.0455002639", "p̂=.6"],
    ),
  ],
};

/**
 * In the first example summaryKeys stops on C-Level, and the added down passes it, so .95 stays.
 * The half width is about 1.96·15/√36 = 4.9, which gives 105 ± 4.9. The second example doesn't
 * touch Inpt and so counts on Data being chosen. Its four presses of down pass List, Freq and
 * C-Level to reach Calculate. There t with 4 degrees of freedom is about 2.776, and 14 ±
 * 2.776·0.707 gives roughly 12.04 to 15.96.
 */
const confidenceIntervals: ManualSection = {
  id: "confidence-intervals",
  title: "Confidence intervals",
  blocks: [
    {
      math: String.raw`\bar x\pm t\cdot\frac{S_x}{\sqrt n}`,
      caption:
        "The interval for a mean when σ is unknown. What stands after ± is the margin of error. Its t depends on the confidence level C-Level and on n.",
    },
    example(
      "The 95 % interval for a mean, with known σ",
      [
        step(
          "Open 7:ZInterval and choose Stats. Go down and enter 15 as σ, 105 as x̄ and 36 as n, leave C-Level at .95 and choose Calculate.",
          pressed(summaryKeys("7", "15", "105", "36"), "down enter"),
        ),
      ],
      ["(100.10009,109.89991)"],
    ),
    example(
      "The 95 % interval from a list",
      [
        step(
          "Enter 12, 14, 13, 15 and 16 in L1. Open 8:TInterval, go down to Calculate and press enter.",
          pressed(fiveNumbers, statTestsKeys("8"), "down down down down enter"),
        ),
      ],
      ["(12.03675684,15.96324316)", "x̄=14"],
    ),
  ],
};

/**
 * The list test adds 100/20 + 0 + 100/20 = 10, the same parts that CNTRB shows. For the matrix
 * every expected count is 30·30/60 = 15, so χ² = 4·25/15 ≈ 6.67 with df = 1. ANOVA( is a command
 * without a form: the menu has already typed its opening bracket, so the keys add only the lists
 * and the closing one. Its means 2, 3 and 7 give F = 21/1. The last example runs its test first,
 * because vars holds the p of the latest test, and three presses of right lead to the TEST tab.
 */
const chiSquare: ManualSection = {
  id: "chi-square",
  title: "Chi-square tests and ANOVA",
  blocks: [
    { math: String.raw`\chi^2=\sum\frac{(\text{observed}-\text{expected})^2}{\text{expected}}` },
    example(
      "Do the counts fit what was expected?",
      [
        step(
          "Enter the counts 30, 20, 10 in L1 and the expected 20, 20, 20 in L2. Open D:χ²GOF-Test with alpha and x⁻¹, enter 2 as df, one less than the number of counts, and choose Calculate.",
          pressed(
            listEditorKeys(["30", "20", "10"], ["20", "20", "20"]),
            statTestsKeys("D"),
            "down down 2 down enter",
          ),
        ),
      ],
      ["χ²=10", "p=.006737947", "df=2", "CNTRB={5 0 5}"],
    ),
    example(
      "Do rows and columns depend on each other?",
      [
        step(
          "Store the table [[10,20][20,10]] in the matrix [A]. Open C:χ²-Test with alpha and prgm, go down to Calculate and press enter.",
          pressed(typedKeysEnter("[[10,20][20,10]]→[A]"), statTestsKeys("C"), "down down enter"),
        ),
      ],
      ["χ²-Test", "χ²=6.666666667", "p=.0098232745", "df=1"],
    ),
    example(
      "Do three groups have the same mean?",
      [
        step(
          "In the TESTS tab choose H:ANOVA( with alpha and ^. Type {1,2,3},{2,3,4},{6,7,8}) and press enter.",
          pressed(statTestsKeys("H"), typedKeysEnter("{1,2,3},{2,3,4},{6,7,8})")),
        ),
      ],
      ["One-way ANOVA", "F=21", "p=.001953125"],
    ),
    example(
      "Use the p-value of a test",
      [
        step(
          "Run the 1-PropZTest with 60 successes in 100 trials.",
          pressed(statTestsKeys("5"), "down", typedRows("60", "100"), "down enter"),
        ),
        step(
          "Press vars, choose 5:Statistics, move to the TEST tab and choose 1:p. Press enter.",
          "vars 5 right right right 1 enter",
        ),
      ],
      ["p .0455002639"],
    ),
  ],
};

/**
 * A section belongs to the chapter only if it is listed here; declaring its constant above is not
 * enough. The ids also serve as link targets in the form chapter#section, the way see blocks
 * elsewhere in the manual write them, so renaming one means changing the links that point to it.
 */
export const testsAndIntervals: ManualChapter = {
  id: "tests-and-intervals",
  title: "Hypothesis tests and confidence intervals",
  summary: "Test means, proportions and counts, and find intervals for them.",
  sections: [testsMenu, tTest, zTest, proportionTest, confidenceIntervals, chiSquare],
};
