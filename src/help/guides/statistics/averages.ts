/*
 * Describes, as plain data, how to work out averages, spread and frequency tables on several
 * calculator models. The array is built once, when the module loads, so the key helpers and
 * template strings run then and the exported guides hold finished results. Each step pairs a
 * sentence for the reader with the keys to press, and the keys come from a helper fed with sample
 * values, from a shared opener or from a literal. The steps of one method form a single session: a
 * later step relies on the lists, menu or page its predecessors left behind. Intro, expected
 * screens and tips repeat the worked figures as fixed text, so they must change together with the
 * samples.
 */
import type { Guide } from "../../records.ts";
import { pressed, repeatedKey, step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";
import {
  braceListKeys,
  casio991FirstColumn,
  casio991SecondColumn,
  casio991StatEntry,
  casiocgListEntry,
  casiocgOneVariable,
  clearStatsStep,
  oneListSample,
  sigmaEntryKeys,
  ti30ListEntry,
  ti84ListEntry,
  ti84OneVariable,
  ti84QuitKeys,
  ti84WithFrequencies,
} from "./keys.ts";

/**
 * These are strings because the helpers turn them into key presses, where 10 takes two keys, 1 and
 * 0. The order is already ascending, so the third of the five entries is the median, 5, and the
 * repeated 5 is the mode; the sum 30 over 5 values gives the mean 6. The doubled 5 must stay,
 * since the mode text depends on it. Changing an entry updates the steps built from this array,
 * but not the prose, the expected screens or the hp48 step, which spells the same numbers out by
 * hand as "3 spc 5 spc 5 spc 7 spc 1 0".
 */
const values = ["3", "5", "5", "7", "10"];

/**
 * Distinct marks, each listed once; how often a mark occurs is held at the same index in
 * markCounts. The two arrays must keep equal length and order, because they are typed into two
 * columns whose rows the calculator pairs up. Multiplied row by row they give 3×1 + 1×2 + 2×3 +
 * 4×4 = 27, the Σx that the expected screens show. With squared marks the same rows give 3×1 + 1×4
 * + 2×9 + 4×16 = 89, the Σx² expected on the casio991.
 */
const marks = ["1", "2", "3", "4"];
/**
 * Frequencies for marks, row by row: mark 1 occurs three times, 2 once, 3 twice and 4 four times.
 * Their sum, 3 + 1 + 2 + 4 = 10, is the n the guide expects, and 27 ÷ 10 gives its mean of 2.7. If
 * the calculator ignored this column, n would be 4 and the mean (1 + 2 + 3 + 4) ÷ 4 = 2.5, which
 * is why the tip tells readers to compare n with the number of marks. Reordering one array without
 * the other changes the mean but leaves n at 10, so that check would not reveal it.
 */
const markCounts = ["3", "1", "2", "4"];

/**
 * Expected figures follow each model's own display: the sample deviation of 2, 4, 6, 8, 10 appears
 * as 3.16227766, 3.16228, 3.1623 or 3.16. It comes from squared distances 16 + 4 + 0 + 4 + 16 =
 * 40, divided by 4 for a sample (10) or by 5 for a population (8), before the root. Counts given
 * to repeatedKey are distances down a result screen, so they depend on where that screen opens.
 * Frequency settings outlast a guide on the casio991 and casiocg, so the texts there say how to
 * undo them, and the plain casiocg method first sets each value to count once.
 */
export const averages: readonly Guide[] = [
  {
    id: "mean-median-mode",
    title: "Mean, median and mode",
    course: "statistics",
    summary: "Find the three kinds of average and see how they differ.",
    tags: [
      "how to find the average",
      "middle value",
      "most common",
      "central tendency",
      "centre",
      "typical value",
      "how do I find or calculate the mean",
    ],
    intro: [
      "The values are 3, 5, 5, 7, 10. The mean shares the sum out equally: 30 ÷ 5 = 6.",
      "The median is the value in the middle when all stand in order: 5.",
      "The mode is the value that comes most often: 5 again. Calculators have no key for it, but in a sorted list equal values stand side by side.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Empty the old lists and type the five values into L1.", ti84ListEntry(values)),
          step("Leave the list editor.", ti84QuitKeys),
          step(
            "Take the mean of L1, then its median.",
            "2nd stat left 3 2nd 1 rparen enter 2nd stat left 4 2nd 1 rparen enter",
          ),
          step(
            "Sort the list and show it. Look for the value that repeats.",
            "stat 2 2nd 1 rparen enter 2nd 1 enter",
          ),
        ],
        expect: ["6", "median(L1) 5", "L1 {3 5 5 7 10}"],
        result: "The mean is 6 and the median 5. The 5 comes twice, so it is the mode.",
      },
      {
        model: "nspire",
        steps: [
          step("Choose the mean.", `${openers.nspire.calculatorPage} menu 6 1`),
          step(
            "Type the values in braces, with commas between them.",
            pressed(braceListKeys(values), "rparen"),
          ),
          step("Work it out: 6.", "enter"),
          step("Do the same with the median.", pressed("menu 6 2", braceListKeys(values), "rparen enter")),
        ],
        expect: ["mean({3,5,5,7,10}) 6", "median({3,5,5,7,10}) 5"],
        result: "The mean is 6 and the median 5.",
      },
      {
        model: "casio991",
        steps: [
          step("Empty the table and type the five values.", casio991StatEntry(values)),
          step("Ask for the figures of one variable. The mean x̄ = 6 comes first.", "optn 3"),
          step("Move down to the median.", repeatedKey("down", 7)),
        ],
        expect: ["Med=5"],
      },
      {
        model: "casiocg",
        steps: [
          step("Empty the old lists and type the five values into list 1.", casiocgListEntry(values)),
          step(
            "Let each value count once, and ask for the figures. The mean x̄ = 6 comes first.",
            casiocgOneVariable,
          ),
          step("Move down to the median.", repeatedKey("down", 4)),
        ],
        expect: ["Med=5"],
      },
      {
        model: "hp15c",
        steps: [
          clearStatsStep,
          step("Add the five values. The display counts them.", sigmaEntryKeys(values)),
          step("Ask for the mean.", "g 0"),
        ],
        expect: ["6.0000"],
        notes: ["This model keeps sums, not the values. Find the median and the mode on paper."],
      },
      {
        model: "hp48",
        steps: [
          step(
            "Show numbers in the standard form. Type the values as a list and add them up: 30.",
            `${openers.hp48.standardNotation} lshift 8 3 spc 5 spc 5 spc 7 spc 1 0 enter rshift 3`,
          ),
          step("Divide by the number of values for the mean.", "5 div"),
        ],
        expect: ["1: 6"],
      },
    ],
    tips: [
      "One very large value pulls the mean up but leaves the median where it is. For incomes or house prices the median often says more.",
      "With an even number of values, the median lies halfway between the two in the middle.",
    ],
    related: ["sort-a-list", "one-variable-stats", "frequency-data"],
  },
  {
    id: "standard-deviation",
    title: "Find the standard deviation",
    course: "statistics",
    summary: "Measure how widely values spread, and choose between sample and population.",
    tags: [
      "how to find the spread",
      "sigma",
      "stdev",
      "Sx",
      "σx",
      "variance",
      "sample",
      "population",
      "how do I find the standard deviation",
      "SD",
    ],
    intro: [
      "The standard deviation tells how far values typically lie from their mean. For 2, 4, 6, 8, 10 the mean is 6.",
      "If the values are a sample from something larger, divide by n − 1. That gives √10 ≈ 3.16, shown as Sx, sx or s.",
      "If they are everything there is, divide by n. That gives √8 ≈ 2.83, shown as σx.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Empty the old lists and type the five values into L1.", ti84ListEntry(oneListSample)),
          step("Ask for the figures of L1, without frequencies.", `${ti84OneVariable} down enter`),
        ],
        expect: ["Sx=3.16227766", "σx=2.828427125"],
        result: "Sx ≈ 3.16 is for a sample, σx ≈ 2.83 for a whole population.",
      },
      {
        model: "casio991",
        steps: [
          step("Empty the table and type the five values.", casio991StatEntry(oneListSample)),
          step(
            "Ask for the figures of one variable and move down to sx.",
            pressed("optn 3", repeatedKey("down", 3)),
          ),
        ],
        expect: ["sx=3.16227766"],
        notes: ["σx, for a whole population, stands two lines higher: 2.828427125."],
      },
      {
        model: "nspire",
        steps: [
          step("Choose the deviation of a sample.", `${openers.nspire.calculatorPage} menu 6 3`),
          step(
            "Type the values in braces and ask for a decimal.",
            pressed(braceListKeys(oneListSample), "rparen ctrl enter"),
          ),
        ],
        expect: ["stDevSamp({2,4,6,8,10}) 3.16228"],
        notes: ["The next item of the menu, stDevPop(, is for a whole population."],
      },
      {
        model: "hp15c",
        steps: [
          clearStatsStep,
          step("Add the five values. The display counts them.", sigmaEntryKeys(oneListSample)),
          step("Ask for the deviation of the sample.", "g dot"),
        ],
        expect: ["3.1623"],
      },
      {
        model: "hp12c",
        steps: [
          step("Clear the old sums.", openers.hp12c.emptyStatistics),
          step("Add the five values. The display counts them.", sigmaEntryKeys(oneListSample)),
          step("Ask for the deviation of the sample.", "g dot"),
        ],
        expect: ["3.16"],
      },
    ],
    tips: [
      "Not sure which one to take? Most surveys and experiments are samples.",
      "The variance is the square of the standard deviation: here 10 for the sample and 8 for the population.",
    ],
    related: ["one-variable-stats", "mean-median-mode", "normal-distribution"],
  },
  {
    id: "frequency-data",
    title: "Work with a frequency table",
    course: "statistics",
    summary: "Type each value once, together with how often it occurs.",
    tags: ["frequencies", "tally", "grouped data", "FreqList", "repeated values", "counts"],
    intro: [
      "A class has these marks: three times 1, once 2, twice 3 and four times 4. That makes ten marks from four lines.",
      "The calculator counts each mark as often as its frequency says. The sum is 27, so the mean is 2.7.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Empty the old lists. Type the marks into L1 and the frequencies into L2.",
            ti84ListEntry(marks, markCounts),
          ),
          step("Choose 1-Var Stats for L1, with L2 as the frequencies.", ti84WithFrequencies),
          step("Calculate.", "down enter"),
        ],
        expect: ["x̄=2.7", "Σx=27", "n=10"],
        result: "The ten marks have a mean of 2.7.",
      },
      {
        model: "ti30",
        steps: [
          step(
            "Empty the old lists. Type the marks into L1 and the frequencies into L2.",
            ti30ListEntry(marks, markCounts),
          ),
          step("Choose 1-Var Stats and keep L1 as the data.", "2nd data 1 enter"),
          step("Choose L2 as the frequency.", "right right enter"),
        ],
        expect: ["1:n=10", "2:x̄=2.7"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Switch the frequency column on. It stays on until you choose Off in the same menu.",
            openers.casio991.frequencies,
          ),
          step("Open the table, empty it and type the marks.", casio991FirstColumn("1", marks)),
          step("Type the frequencies beside them and leave the table.", casio991SecondColumn(markCounts)),
          step("Ask for the figures of one variable.", "optn 3"),
        ],
        expect: ["x̄=2.7", "Σx=27", "Σx²=89"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Empty the old lists. Type the marks into list 1 and the frequencies into list 2.",
            casiocgListEntry(marks, markCounts),
          ),
          step(
            "Choose list 2 as the frequencies of one variable. The choice stays until you change it back to 1.",
            "f2 f4 down 2 exe exit",
          ),
          step("Ask for the figures.", "f1"),
        ],
        expect: ["x̄=2.7", "Σx=27"],
      },
    ],
    tips: ["Compare n with the number of marks, not with the number of lines. Here it must be 10."],
    related: ["weighted-mean", "one-variable-stats", "enter-data-lists"],
  },
];
