/*
 * Three guides about lists of data: drawing pairs as points, sorting values and averaging marks
 * with weights. Each method gives a model, the steps to press in order and the readings to expect.
 * The steps build on each other, since each begins where the one before stopped: on `ti84` the
 * list editor has to be left before the sort command can be typed on the home screen. List entry
 * comes from the helpers in keys.ts, while sequences that only one guide needs are written out in
 * place.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";
import {
  casio991FirstColumn,
  casio991SecondColumn,
  casiocgListEntry,
  pairedX,
  pairedY,
  ti84ListEntry,
  ti84QuitKeys,
  ti84WithFrequencies,
} from "./keys.ts";

/**
 * Each mark belongs to the weight at the same index, 80 to 3 and 90 to 2. Only the `ti84` and
 * `casio991` methods build their keys from these two lists. The `hp12c` and `hp42s` methods spell
 * the same numbers out in their key strings, so a new mark has to be changed there too, as well as
 * in the intro and the expected readings.
 */
const marks = ["80", "90"];
/**
 * These go into the column for frequencies, so the calculator counts 3 + 2 = 5 values, not 2: that
 * is why `ti84` shows n=5 and Σx=420, from 3 × 80 + 2 × 90. On `casio991` the frequency column
 * must be switched on before the table is filled, or there is no second column to type into.
 * `casio991SecondColumn` then moves up twice, once for each weight, so there must be as many
 * weights as marks.
 */
const weights = ["3", "2"];

/**
 * The order of a pair depends on the model. `hp12c` takes the mark first and leaves the weight in
 * X, while `hp42s` takes the weight first and leaves the mark in X. Typed the wrong way round, the
 * sums would give 420 ÷ 170 ≈ 2.47 instead of 84. In the scatter plot for `casiocg` the trace
 * follows the fitted line, not the points: at X=3 it reads 0.6 × 3 + 2.2 = 4, although the data
 * point there is (3, 5).
 */
export const lists: readonly Guide[] = [
  {
    id: "scatter-plot",
    title: "Draw a scatter plot",
    course: "statistics",
    summary: "See your pairs of data as points on a graph.",
    tags: [
      "how to make a scatter plot",
      "points",
      "STAT PLOT",
      "ZoomStat",
      "graph data",
      "how do I draw a scatter diagram",
      "trend",
    ],
    intro: [
      "Each pair becomes a point: x says how far right it lies and y how far up. Here the points are (1, 2), (2, 4), (3, 5), (4, 4) and (5, 5).",
      "The picture shows at a glance whether they follow a line, a curve or nothing at all.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Empty the old lists. Type x into L1 and y into L2.", ti84ListEntry(pairedX, pairedY)),
          step(
            "Switch Plot1 on, as a scatter plot of L1 and L2.",
            "2nd yeq 1 left enter down left left left left enter down 2nd 1 down 2nd 2",
          ),
          step("Fit the window to the data.", "zoom 9"),
          step("Trace the points.", "trace"),
        ],
        expect: ["P1:L1,L2", "X=1 Y=2"],
        result: "Five points appear. The cursor stands on the first one, (1, 2).",
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Empty the old lists. Type x into list 1 and y into list 2.",
            casiocgListEntry(pairedX, pairedY),
          ),
          step("Fit a line and draw it together with the points.", "f2 f3 f1 f1 f6"),
          step("Trace the line. It starts in the middle.", "shift f1"),
        ],
        expect: ["LinearReg(ax+b)", "X=3", "Y=4"],
      },
    ],
    tips: [
      "On Classic Graphing 84 the plot stays on and shows up in later graphs. Press 2nd, y= and 4 to switch it off.",
      "A point far away from all others may be a typing mistake. Check it in the list.",
    ],
    related: ["linear-regression", "correlation", "enter-data-lists"],
  },
  {
    id: "sort-a-list",
    title: "Sort a list",
    course: "statistics",
    summary: "Put the values of a list in order, from the smallest to the largest.",
    tags: ["SortA", "SortD", "order", "ascending", "descending", "ranking", "arrange"],
    intro: [
      "The values are 5, 2, 9, 1, 7. In order they are 1, 2, 5, 7, 9.",
      "In a sorted list you see the smallest value, the largest and the one in the middle straight away.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Empty the old lists and type the five values into L1.",
            ti84ListEntry(["5", "2", "9", "1", "7"]),
          ),
          step("Leave the list editor.", ti84QuitKeys),
          step("Sort L1 upwards.", "stat 2 2nd 1 rparen enter"),
          step("Show the sorted list.", "2nd 1 enter"),
        ],
        expect: ["SortA(L1) Done", "{1 2 5 7 9}"],
        notes: ["SortD( sorts downwards. It is the next item of the same menu."],
      },
      {
        model: "hp48",
        steps: [
          step("Type the values as a list.", "lshift 8 5 spc 2 spc 9 spc 1 spc 7 enter"),
          step("Choose SORT on the second page of the LIST menu.", "apps f5 nxt f5"),
        ],
        expect: ["1: { 1 2 5 7 9 }"],
      },
    ],
    tips: [
      "Sorting one list of a pair tears the pairs apart. Work with a copy when x and y belong together.",
    ],
    related: ["mean-median-mode", "enter-data-lists"],
  },
  {
    id: "weighted-mean",
    title: "Find a weighted mean",
    course: "statistics",
    summary: "Average marks that don't all count the same.",
    tags: ["weights", "average", "grade average", "credits", "x̄w", "GPA", "expected value"],
    intro: [
      "You have 80 points in the exam, which counts three times, and 90 in the project, which counts twice.",
      "Multiply each mark by its weight, add up and divide by all the weights: (3 × 80 + 2 × 90) ÷ 5 = 84.",
      "A weight works like a frequency: 80 counts as if it stood in the list three times.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Empty the old lists. Type the marks into L1 and the weights into L2.",
            ti84ListEntry(marks, weights),
          ),
          step("Choose 1-Var Stats for L1, with L2 as the frequencies.", ti84WithFrequencies),
          step("Calculate.", "down enter"),
        ],
        expect: ["x̄=84", "Σx=420", "n=5"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Switch the frequency column on for the weights. It stays on until you choose Off in the same menu.",
            openers.casio991.frequencies,
          ),
          step("Open the table, empty it and type the marks.", casio991FirstColumn("1", marks)),
          step("Type the weights beside them and leave the table.", casio991SecondColumn(weights)),
          step("Ask for the figures of one variable. The mean comes first.", "optn 3"),
        ],
        expect: ["x̄=84", "Σx=420"],
      },
      {
        model: "hp12c",
        steps: [
          step("Clear the old sums.", openers.hp12c.emptyStatistics),
          step("Add each mark with its weight. The mark comes first.", "8 0 enter 3 sigma 9 0 enter 2 sigma"),
          step("Ask for the weighted mean.", "g 6"),
        ],
        expect: ["84.00"],
      },
      {
        model: "hp42s",
        steps: [
          step(
            "Clear the old sums and add each mark with its weight. The weight comes first.",
            `${openers.hp42s.emptyStatistics} 3 enter 8 0 sigma 2 enter 9 0 sigma`,
          ),
          step("Open the statistics menu and ask for the weighted mean.", "shift div log"),
        ],
        expect: ["x: 84.0000"],
        notes: ["On RPN Financial 12 the order is the other way round: first the mark, then its weight."],
      },
    ],
    tips: [
      "The weighted mean always lies between the lowest and the highest mark. If yours doesn't, two numbers were swapped.",
    ],
    related: ["frequency-data", "one-variable-stats", "percentages"],
  },
];
