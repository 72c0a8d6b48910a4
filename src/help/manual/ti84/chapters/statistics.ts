/*
 * Builds the chapter on 1-Var Stats and 2-Var Stats, with worked examples whose key presses fill
 * the list editor, open a form in the CALC tab and run it. The data has to be entered before the
 * command, and results are then read from the display or through the vars menu. The form remembers
 * its FreqList between runs, which is why the sequence for a single list clears that row while the
 * section on frequencies fills it.
 */
import type { ManualChapter, ManualSection } from "../../../records.ts";
import { example, pressed, screen, step } from "../../../writing/builders.ts";
import { downEnterKeys, listEditorKeys, statCalcKeys } from "../keys.ts";

/**
 * With one argument the helper is given values for L1 alone; a second list, as in the later
 * sections, goes to L2.
 */
const oneToFive = listEditorKeys(["1", "2", "3", "4", "5"]);
/**
 * Opens the form, empties FreqList and runs the command. Without the clear, an L2 left there from
 * the frequency example would weight the numbers. The sequence enters no data, so the examples put
 * a filled list before it.
 */
const oneVarStatsKeys = pressed(statCalcKeys("1"), "down clear down enter");

/**
 * For 1 to 5 the squared deviations from the mean 3 sum to 10, so Sx is √(10/4) = 1.58113883 and
 * σx is √(10/5) = 1.414213562. The quartiles are the medians of the halves without the middle
 * value: 1 and 2 give 1.5, 4 and 5 give 4.5. The last example reads x̄ from the vars menu, where
 * it stays until another run replaces it: 86/5 = 17.2.
 */
const oneVarStats: ManualSection = {
  id: "one-var-stats",
  title: "Mean, deviation and quartiles of one list",
  blocks: [
    {
      p: "Your numbers go into a list first: {{stat}} {{1}} opens the list editor. Empty L1 before you fill it: press {{up}} until its name is marked, then {{clear}} and {{down}}. 1-Var Stats asks for the list, and for a list of frequencies if you have one. Choose Calculate, and press {{down}} for the results that don't fit on the display.",
    },
    {
      diagram: {
        kind: "flow",
        caption: "From the list to the results.",
        steps: ["{{stat}}", "{{right}} to CALC", "1:1-Var Stats", "List: L1", "Calculate {{enter}}"],
      },
    },
    screen(
      statCalcKeys("1"),
      "The form of 1-Var Stats. An empty FreqList means that every number counts once.",
    ),
    {
      math: String.raw`S_x=\sqrt{\frac{\sum(x-\bar x)^2}{n-1}}\quad \sigma_x=\sqrt{\frac{\sum(x-\bar x)^2}{n}}`,
      caption: "Sx is the standard deviation of a sample, σx that of a whole population.",
    },
    example(
      "The statistics of 1 to 5",
      [
        step(
          "Open the list editor with stat and 1 and empty L1 with up, clear and down. Enter 1, 2, 3, 4 and 5.",
          oneToFive,
        ),
        step(
          "Press stat, move right to CALC and choose 1:1-Var Stats. Go down to FreqList, empty it with clear, go down to Calculate and press enter.",
          oneVarStatsKeys,
        ),
      ],
      ["x̄=3", "Σx=15", "Σx²=55", "Sx=1.58113883", "σx=1.414213562", "n=5"],
    ),
    example(
      "The quartiles of the same list",
      [
        step(
          "Enter 1 to 5 in L1 and run 1-Var Stats as before. Press down four times to reach the end of the results.",
          pressed(oneToFive, oneVarStatsKeys, "down down down down"),
        ),
      ],
      ["Q1=1.5", "Med=3", "Q3=4.5", "maxX=5"],
    ),
    {
      p: "You can calculate with the results until new ones replace them. {{vars}} {{5}} lists their names: the mean and the deviations under XY, the sums under Σ, the quartiles and the median under PTS.",
    },
    example(
      "Use the mean in a calculation",
      [
        step(
          "Enter 12, 15, 18, 20 and 21 in L1. Run 1-Var Stats.",
          pressed(listEditorKeys(["12", "15", "18", "20", "21"]), oneVarStatsKeys),
        ),
        step("Press vars, choose 5:Statistics and then 2:x̄, and press enter.", "vars 5 2 enter"),
      ],
      ["17.2"],
    ),
  ],
};

/**
 * The second list holds counts, not y values, so n is their sum, 2 + 5 + 3 = 10, and not the three
 * rows of L1. Σx is 20 + 100 + 90 = 210, which makes the mean 21. The keys type L2 into the
 * FreqList row, the same row that oneVarStatsKeys clears.
 */
const frequencyLists: ManualSection = {
  id: "frequency-lists",
  title: "Numbers that occur several times",
  blocks: [
    {
      p: "When numbers repeat, enter each one once in L1 and how often it occurs in L2. Then name L2 as FreqList. The form keeps it: clear that row before you use a list without frequencies.",
    },
    example(
      "The mean of 2 tens, 5 twenties and 3 thirties",
      [
        step(
          "Empty both lists in the list editor. Enter 10, 20 and 30 in L1, move right to L2 and enter 2, 5 and 3.",
          listEditorKeys(["10", "20", "30"], ["2", "5", "3"]),
        ),
        step(
          "Open 1-Var Stats, go down to FreqList and type L2 with 2nd and 2. Go down to Calculate and press enter.",
          pressed(statCalcKeys("1"), "down 2nd 2 down enter"),
        ),
      ],
      ["x̄=21", "Σx=210", "n=10"],
      { formula: String.raw`\bar x=\frac{2\cdot 10+5\cdot 20+3\cdot 30}{10}=21` },
    ),
  ],
};

/**
 * Three moves down reach Calculate here, one fewer than in the regression forms, which also have
 * the row Store RegEQ. The five further presses scroll to Σxy and depend on the order of the
 * results. The products are 3 + 10 + 21 + 36 = 70.
 */
const twoVarStats: ManualSection = {
  id: "two-var-stats",
  title: "Two lists that belong together",
  blocks: [
    {
      p: "2-Var Stats takes pairs: the x values in one list and the y values beside them in another. It shows the mean, the deviations and the sums of both lists, and Σxy, the sum of the products.",
    },
    example(
      "The sum of the products",
      [
        step(
          "Empty both lists. Enter 1, 2, 3 and 4 in L1, move right to L2 and enter 3, 5, 7 and 9.",
          listEditorKeys(["1", "2", "3", "4"], ["3", "5", "7", "9"]),
        ),
        step(
          "Open 2:2-Var Stats in the CALC tab, go down to Calculate and press enter. Press down until Σxy shows.",
          pressed(statCalcKeys("2"), downEnterKeys(3), "down down down down down"),
        ),
      ],
      ["ȳ=6", "Σy=24", "Σxy=70"],
    ),
  ],
};

export const statistics: ManualChapter = {
  id: "statistics",
  title: "One- and two-variable statistics",
  summary: "Find the mean, the standard deviation, the quartiles and the sums of your lists.",
  sections: [oneVarStats, frequencyLists, twoVarStats],
};
