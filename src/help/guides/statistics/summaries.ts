/*
 * Three guides that start with typing data into a calculator and go on to the summary figures of
 * one list and of paired lists. A method is plain data: a model, its steps in pressing order, and
 * the readings that the last screen should show. Each run clears old lists or sums, or starts a
 * fresh list, then enters the values and asks for the figures, because leftover data would change
 * every result. Models with a list editor or a table get whole columns through the entry helpers
 * in keys.ts, while `hp15c`, `hp12c` and `hp42s` add values to running sums with the sigma key.
 */
import type { Guide } from "../../records.ts";
import { pressed, repeatedKey, step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";
import {
  braceListKeys,
  casio991StatEntry,
  casiocgListEntry,
  casiocgOneVariable,
  clearStatsStep,
  oneListSample,
  pairedX,
  pairedY,
  pairSigmaKeys,
  sigmaEntryKeys,
  ti30ListEntry,
  ti84ListEntry,
  ti84OneVariable,
  ti84TwoVariables,
  valueListKeys,
} from "./keys.ts";

/**
 * Only the guide on entering data uses these, and its expected readings depend on both their
 * number and their order. After five values the editors wait at the sixth place, hence L1(6)= and
 * List 1[6]=, and the table of `casio991` still shows the last three, 90 64 88. `valueListKeys`
 * turns 72 into 7 2 and the model's store key. For `nspire`, `braceListKeys` puts a comma before
 * each value except the first, so the braces hold 7 2 comma 8 5 and so on, with none at either
 * end. A sixth score would change the readings of all five methods.
 */
const scores = ["72", "85", "90", "64", "88"];

/**
 * The readings are worked out from the samples in keys.ts. For 2, 4, 6, 8, 10 the squared
 * distances from the mean 6 add up to 40: divided by 4 that is 10, with the root 3.1623 for a
 * sample, and divided by 5 it is 8, the σ²x of `casio991`. For pairs, `pairSigmaKeys` types y
 * first, so the run begins 2 enter 1 sigma, and the means come back with x in X and y in Y. The
 * first `casio991` method writes its keys out, since `casio991StatEntry` ends by leaving the table
 * whose values the reader should see.
 */
export const summaries: readonly Guide[] = [
  {
    id: "enter-data-lists",
    title: "Enter data into a list",
    course: "statistics",
    summary: "Type a set of numbers once and use it for every calculation that follows.",
    tags: ["data", "list editor", "L1", "table", "type values", "data set", "clear list"],
    intro: [
      "Most statistics begin with a list. Here it holds five test scores: 72, 85, 90, 64 and 88.",
      "Old values would mix with the new ones, so empty the list before you start.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Empty L1 and L2, then open the list editor.", `${openers.ti84.emptyLists} stat 1`),
          step(
            "Type the five scores. Each one moves the cursor down a line.",
            valueListKeys(scores, "enter"),
          ),
        ],
        expect: ["L1(6)="],
        result: "L1 holds the five scores, and the cursor waits for a sixth.",
        notes: ["Press 2nd and mode to leave the editor. The scores stay in L1."],
      },
      {
        model: "ti30",
        steps: [
          step("Empty the lists, then open the data editor.", `${openers.ti30.emptyLists} data`),
          step("Type the five scores. The editor then waits for a sixth.", valueListKeys(scores, "enter")),
        ],
        expect: ["L1(6)="],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Open the table for one list without frequencies, and delete what is in it.",
            `${openers.casio991.noFrequencies} menu 6 1 optn 4`,
          ),
          step("Type the five scores. The last three stay in view.", valueListKeys(scores, "eq")),
        ],
        expect: ["90 64 88"],
        notes: ["Press AC to leave the table. The scores stay in it."],
      },
      {
        model: "casiocg",
        steps: [
          step("Empty lists 1 and 2, then go to the top of list 1.", `${openers.casiocg.emptyLists} menu 2`),
          step("Type the five scores. The editor then waits for a sixth.", valueListKeys(scores, "exe")),
        ],
        expect: ["List 1[6]="],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Type the scores in braces, with commas between them.",
            pressed(openers.nspire.calculatorPage, braceListKeys(scores)),
          ),
          step("Give the list a name: scores.", "ctrl var s c o r e s"),
          step("Store it.", "enter"),
        ],
        expect: ["{72,85,90,64,88}→scores {72,85,90,64,88}"],
        result: "The list is stored under the name scores.",
      },
    ],
    tips: [
      "Emptying a list deletes its values for good. Note down those you still need.",
      "Typed a wrong value? Move the cursor onto it and type the right one over it.",
    ],
    related: ["one-variable-stats", "two-variable-stats", "sort-a-list"],
  },
  {
    id: "one-variable-stats",
    title: "Summary figures for one list",
    course: "statistics",
    summary: "Find the mean, the sum and the standard deviation of a list in one go.",
    tags: [
      "1-Var Stats",
      "five number summary",
      "box plot",
      "IQR, interquartile range",
      "sum",
      "standard deviation",
      "how do I find quartiles",
      "minimum",
      "maximum",
    ],
    intro: [
      "The list is 2, 4, 6, 8, 10. It has n = 5 values with the sum Σx = 30, so the mean x̄ is 30 ÷ 5 = 6.",
      "Σx² adds the squares of the values: 4 + 16 + 36 + 64 + 100 = 220.",
      "The standard deviation tells how far the values typically lie from the mean. For a sample it is Sx or sx, about 3.16. For a whole population it is σx, about 2.83.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Empty the old lists and type the five values into L1.", ti84ListEntry(oneListSample)),
          step("Choose 1-Var Stats for L1, without frequencies.", ti84OneVariable),
          step("Calculate.", "down enter"),
        ],
        expect: ["x̄=6", "Σx=30", "Σx²=220", "Sx=3.16227766", "σx=2.828427125"],
        result:
          "The mean is 6 and the sum 30. Move down for the five-number summary: minX, Q1, Med, Q3 and maxX. Q3 − Q1 is the interquartile range.",
      },
      {
        model: "ti30",
        steps: [
          step("Empty the old lists and type the five values into L1.", ti30ListEntry(oneListSample)),
          step("Choose 1-Var Stats.", "2nd data 1"),
          step("Keep L1 as the data and ONE as the frequency.", "enter enter"),
        ],
        expect: ["1:n=5", "2:x̄=6", "3:Sx=3.16227766"],
      },
      {
        model: "casio991",
        steps: [
          step("Empty the table and type the five values.", casio991StatEntry(oneListSample)),
          step("Ask for the figures of one variable.", "optn 3"),
        ],
        expect: ["x̄=6", "Σx=30", "Σx²=220", "σ²x=8"],
        result: "The mean is 6 and the sum 30. Move down for the standard deviations and the median.",
      },
      {
        model: "casiocg",
        steps: [
          step("Empty the old lists and type the five values into list 1.", casiocgListEntry(oneListSample)),
          step("Let each value count once, and ask for the figures.", casiocgOneVariable),
        ],
        expect: ["x̄=6", "Σx=30", "Σx²=220", "sx=3.16227766"],
      },
      {
        model: "hp15c",
        steps: [
          clearStatsStep,
          step("Add the five values. The display counts them.", sigmaEntryKeys(oneListSample)),
          step("Ask for the mean: 6.", "g 0"),
          step("Ask for the standard deviation of the sample.", "g dot"),
        ],
        expect: ["3.1623"],
        result: "The standard deviation is 3.1623. The mean came just before it: 6.0000.",
      },
      {
        model: "hp12c",
        steps: [
          step("Clear the old sums.", openers.hp12c.emptyStatistics),
          step("Add the five values. The display counts them.", sigmaEntryKeys(oneListSample)),
          step("Ask for the mean, then for the standard deviation of the sample.", "g 0 g dot"),
        ],
        expect: ["6.00", "3.16"],
      },
      {
        model: "hp42s",
        steps: [
          step(
            "Clear the old sums and add the five values.",
            pressed(openers.hp42s.emptyStatistics, sigmaEntryKeys(oneListSample)),
          ),
          step("Open the statistics menu.", "shift div"),
          step("Ask for the mean.", "sqrt"),
        ],
        expect: ["x: 6.0000"],
        notes: ["In the same menu, s gives the standard deviation of the sample and SUM the sum."],
      },
    ],
    tips: [
      "Check n first. If it isn't the number of your values, one is missing or was typed twice.",
      "Are your values only a part of all there are? Take Sx. Are they all of them? Take σx.",
    ],
    related: ["standard-deviation", "mean-median-mode", "frequency-data"],
  },
  {
    id: "two-variable-stats",
    title: "Summary figures for paired data",
    course: "statistics",
    summary: "Find the means and sums of x and y values that belong together.",
    tags: ["2-Var Stats", "pairs", "x and y", "bivariate", "sum of products", "means"],
    intro: [
      "Some data comes in pairs, such as hours of practice and points in a test. Here x is 1, 2, 3, 4, 5 and y is 2, 4, 5, 4, 5.",
      "The mean of x is 3 and the mean of y is 4. Σxy multiplies each x by its y and adds the products: 66.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Empty the old lists. Type x into L1 and y into L2.", ti84ListEntry(pairedX, pairedY)),
          step("Choose 2-Var Stats for L1 and L2, without frequencies.", ti84TwoVariables),
          step("Calculate.", "down enter"),
        ],
        expect: ["x̄=3", "Σx=15", "Sx=1.58113883", "n=5", "ȳ=4"],
        result: "The mean of x is 3 and the mean of y is 4. Move down for Σxy.",
      },
      {
        model: "ti30",
        steps: [
          step("Empty the old lists. Type x into L1 and y into L2.", ti30ListEntry(pairedX, pairedY)),
          step(
            "Choose 2-Var Stats, keep L1 and L2, and move down to the mean of y.",
            pressed("2nd data 2 enter enter enter", repeatedKey("down", 2)),
          ),
        ],
        expect: ["2:x̄=3", "3:Sx=1.58113883", "4:σx=1.414213562", "5:ȳ=4"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Empty the old lists. Type x into list 1 and y into list 2.",
            casiocgListEntry(pairedX, pairedY),
          ),
          step("Ask for the figures of two variables.", "f2 f2"),
        ],
        expect: ["x̄=3", "Σx=15"],
        result: "The mean of x is 3 and its sum 15. Move down for the figures of y and for Σxy.",
      },
      {
        model: "hp15c",
        steps: [
          clearStatsStep,
          step("Add the pairs. In each pair, y comes before x.", pairSigmaKeys(pairedX, pairedY)),
          step(
            "Ask for the means. You see that of x, 3. The mean of y, 4, waits in Y: swap the two to see it.",
            "g 0",
          ),
        ],
        expect: ["4.0000", "3.0000"],
      },
      {
        model: "hp42s",
        steps: [
          step(
            "Clear the old sums and add the pairs. In each pair, y comes before x.",
            pressed(openers.hp42s.emptyStatistics, pairSigmaKeys(pairedX, pairedY)),
          ),
          step("Open the statistics menu.", "shift div"),
          step("Ask for the means.", "sqrt"),
        ],
        expect: ["x: 3.0000"],
        result: "X holds the mean of x, 3. Y holds the mean of y, 4: swap the two to see it.",
      },
    ],
    tips: ["Both lists need the same length, and each y must stand beside its own x."],
    related: ["linear-regression", "correlation", "scatter-plot"],
  },
];
