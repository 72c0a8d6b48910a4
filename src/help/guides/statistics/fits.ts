/*
 * Four guides that show how to fit a line, a parabola or exponential growth to paired data, and
 * how to read the correlation coefficient. Each guide is plain data: a method names a calculator
 * model, its steps in order, and the readings to expect at the end. Key sequences shared between
 * guides come from the helpers in keys.ts, and the rest are written in place. The steps of one
 * method form a single run, so each one starts on the screen or stack that the step before left
 * behind. The sample lists tie the intro, the typed keys and the expected readings together, so
 * they change together.
 */
import type { Guide } from "../../records.ts";
import { pressed, repeatedKey, step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";
import {
  casio991FirstColumn,
  casio991SecondColumn,
  casiocgListEntry,
  clearStatsStep,
  fallingY,
  pairedX,
  pairedY,
  pairSigmaKeys,
  ti30ListEntry,
  ti84ListEntry,
  ti84Regression,
} from "./keys.ts";

// y = 2x² − x + 3
const parabolaX = ["0", "1", "2", "3", "4"];
/**
 * Each value is the equation worked out for the x at the same index: for x = 3 it is 2 × 9 − 3 + 3
 * = 18, for x = 4 it is 2 × 16 − 4 + 3 = 31. Because no point strays from the curve, the fit
 * returns whole coefficients and R² = 1, which the `expect` lists rely on. Changing one value here
 * makes those readings and the intro wrong. The list must stay as long as `parabolaX`:
 * `casio991SecondColumn` moves up by the length of this list to reach the first row, so another
 * length would put y beside the wrong x.
 */
const parabolaY = ["3", "4", "9", "18", "31"];

/**
 * Starting at 0 makes a the first count itself, since b^0 is 1, and steps of 1 make b the ratio of
 * two neighbouring counts. With x = 1, 2, 3, 4 the same counts would give a = 2.5 instead of 5.
 * The values are strings because `numberKeys` splits them into single key presses, and
 * `valueListKeys` puts the store key after each value: 0 enter 1 enter 2 enter 3 enter on `ti84`.
 * The length counts too: after these four values `ti30ListEntry` goes right and presses up four
 * times, to start the second list in its first row.
 */
const doublingX = ["0", "1", "2", "3"];
/**
 * Each count is 5 · 2^x for the x at the same index: 5 × 1, 5 × 2, 5 × 4 and 5 × 8. The points lie
 * exactly on the curve, so the readings are the whole numbers a = 5 and b = 2. Every value has to
 * stay above 0, because an exponential fit works with the logarithm of y, and 0 or a negative
 * number has none. Keep four values, one for each entry of `doublingX`. A value with two digits
 * becomes two keys before the store key, so 40 is typed as 4 0 enter.
 */
const doublingY = ["5", "10", "20", "40"];

/** `hp42s`: the line as the model to fit, whatever was chosen before. Ends in the menu of fits. */
const hp42sLine = "shift div xeq xeq sigma exit";

/**
 * The expected readings follow from the sample lists and don't update themselves. For the first
 * guide the means are 3 and 4, the products of the deviations add up to 6 and the squares for x to
 * 10: slope 6 ÷ 10 = 0.6, intercept 4 − 0.6 × 3 = 2.2. With `fallingY` the sums are −18 and 10, so
 * the slope is −1.8 and the intercept 5.4 + 1.8 × 3 = 10.8. `ti84Regression` stops on the line
 * before Calculate, so "down enter" has to follow it. `casio991` swaps the roles of a and b for a
 * line, so its readings can't be copied from another model.
 */
export const fits: readonly Guide[] = [
  {
    id: "linear-regression",
    title: "Fit a straight line to data",
    course: "statistics",
    summary: "Find the line that runs closest to all your points.",
    tags: [
      "LinReg",
      "line of best fit",
      "least squares",
      "slope",
      "linear regression",
      "trend line",
      "predict",
    ],
    intro: [
      "The points are (1, 2), (2, 4), (3, 5), (4, 4) and (5, 5). No line goes through all of them, but one comes closest: y = 0.6x + 2.2.",
      "The slope 0.6 says that y grows by 0.6 when x grows by 1. The line crosses the y-axis at 2.2.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Empty the old lists. Type x into L1 and y into L2.", ti84ListEntry(pairedX, pairedY)),
          step("Choose LinReg(ax+b) for L1 and L2, and leave the other lines empty.", ti84Regression("4")),
          step("Calculate.", "down enter"),
        ],
        expect: ["a=.6", "b=2.2", "r²=.6", "r=.7745966692"],
        result: "The line is y = 0.6x + 2.2, with r ≈ 0.775.",
        notes: ["If r² and r are missing, set STAT DIAGNOSTICS to ON on the mode screen."],
      },
      {
        model: "ti30",
        steps: [
          step("Empty the old lists. Type x into L1 and y into L2.", ti30ListEntry(pairedX, pairedY)),
          step("Choose LinReg ax+b and keep L1 and L2.", "2nd data 3 enter enter enter"),
        ],
        expect: ["1:a=0.6", "2:b=2.2", "3:r²=0.6"],
      },
      {
        model: "casio991",
        steps: [
          step("Open the table for a straight line, empty it and type x.", casio991FirstColumn("2", pairedX)),
          step("Type y beside it and leave the table.", casio991SecondColumn(pairedY)),
          step("Ask for the line.", "optn 3"),
        ],
        expect: ["a=2.2", "b=0.6", "r=0.7745966692"],
        notes: ["This model writes the line as y = a + bx, so here b is the slope."],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Empty the old lists. Type x into list 1 and y into list 2.",
            casiocgListEntry(pairedX, pairedY),
          ),
          step("Choose the regression for a line ax + b.", "f2 f3 f1 f1"),
        ],
        expect: ["a=0.6", "b=2.2", "r=0.7745966692"],
        result: "The line is y = 0.6x + 2.2, with r ≈ 0.775.",
      },
      {
        model: "hp15c",
        steps: [
          clearStatsStep,
          step("Add the pairs. In each pair, y comes before x.", pairSigmaKeys(pairedX, pairedY)),
          step(
            "Ask for the line. You see where it crosses the y-axis, 2.2. The slope, 0.6, waits in Y: swap the two to see it.",
            "f sigma",
          ),
        ],
        expect: ["0.6000", "2.2000"],
      },
      {
        model: "hp42s",
        steps: [
          step(
            "Clear the old sums and add the pairs. In each pair, y comes before x.",
            pressed(openers.hp42s.emptyStatistics, pairSigmaKeys(pairedX, pairedY)),
          ),
          step("Open the menu of fits and choose the straight line.", hp42sLine),
          step("Ask for the slope.", "sqrt"),
        ],
        expect: ["x: 0.6000"],
        notes: ["In the same menu, YIN gives the place where the line crosses the y-axis: 2.2."],
      },
    ],
    tips: [
      "To predict y, put an x into the equation: for x = 6 the line gives 0.6 × 6 + 2.2 = 5.8.",
      "Be careful far outside your data. Nothing says that the line goes on there.",
    ],
    related: ["correlation", "scatter-plot", "quadratic-regression"],
  },
  {
    id: "quadratic-regression",
    title: "Fit a parabola to data",
    course: "statistics",
    summary: "Find the parabola that runs closest to your points.",
    tags: [
      "QuadReg",
      "second degree",
      "curve of best fit",
      "least squares",
      "polynomial",
      "quadratic regression",
    ],
    intro: [
      "When points rise faster and faster, or turn round, a parabola can fit better than a line.",
      "Here x is 0, 1, 2, 3, 4 and y is 3, 4, 9, 18, 31. All five points lie on y = 2x² − x + 3, so the fit finds exactly that.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Empty the old lists. Type x into L1 and y into L2.", ti84ListEntry(parabolaX, parabolaY)),
          step("Choose QuadReg for L1 and L2, and leave the other lines empty.", ti84Regression("5")),
          step("Calculate.", "down enter"),
        ],
        expect: ["a=2", "b=⁻1", "c=3", "R²=1"],
      },
      {
        model: "ti30",
        steps: [
          step("Empty the old lists. Type x into L1 and y into L2.", ti30ListEntry(parabolaX, parabolaY)),
          step("Choose QuadraticReg and keep L1 and L2.", "2nd data 4 enter enter enter"),
        ],
        expect: ["y=ax²+bx+c", "1:a=2", "2:b=-1", "3:c=3"],
      },
      {
        model: "casio991",
        steps: [
          step("Open the table for a parabola, empty it and type x.", casio991FirstColumn("3", parabolaX)),
          step("Type y beside it and leave the table.", casio991SecondColumn(parabolaY)),
          step("Ask for the parabola.", "optn 3"),
        ],
        expect: ["y=a+bx+cx²", "a=3", "b=-1", "c=2"],
        notes: ["This model begins with the plain number: a is 3, and c belongs to x²."],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Empty the old lists. Type x into list 1 and y into list 2.",
            casiocgListEntry(parabolaX, parabolaY),
          ),
          step("Choose the regression with x².", "f2 f3 f3"),
        ],
        expect: ["a=2", "b=-1", "c=3"],
      },
    ],
    tips: ["R² tells how good the fit is. At 1 the curve goes through every point."],
    related: ["linear-regression", "exponential-regression", "scatter-plot"],
  },
  {
    id: "exponential-regression",
    title: "Fit exponential growth to data",
    course: "statistics",
    summary: "Find the start value and the growth factor behind your data.",
    tags: ["ExpReg", "exponential regression", "decay", "doubling", "growth factor", "curve of best fit"],
    intro: [
      "Bacteria are counted every hour: 5, 10, 20, 40. The number doubles each time, so y = 5 · 2^x.",
      "In y = a · b^x, a is the value at x = 0 and b is the factor for each step.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Empty the old lists. Type x into L1 and y into L2.", ti84ListEntry(doublingX, doublingY)),
          step("Choose ExpReg for L1 and L2, and leave the other lines empty.", ti84Regression("0")),
          step("Calculate.", "down enter"),
        ],
        expect: ["y=a*b^x", "a=5", "b=2"],
      },
      {
        model: "ti30",
        steps: [
          step("Empty the old lists. Type x into L1 and y into L2.", ti30ListEntry(doublingX, doublingY)),
          step("Choose ExpReg and keep L1 and L2.", "2nd data 5 enter enter enter"),
        ],
        expect: ["1:a=5", "2:b=2"],
      },
      {
        model: "casio991",
        steps: [
          step("Open the table for a · b^x, empty it and type x.", casio991FirstColumn("6", doublingX)),
          step("Type y beside it and leave the table.", casio991SecondColumn(doublingY)),
          step("Ask for the curve.", "optn 3"),
        ],
        expect: ["y=a·b^x", "a=5", "b=2"],
      },
    ],
    tips: [
      "A factor above 1 means growth and one below 1 means decay: 1.05 is 5% more each step, 0.9 is 10% less.",
      "Every y must be greater than 0, or the calculator shows an error.",
    ],
    related: ["exponential-growth", "linear-regression", "quadratic-regression"],
  },
  {
    id: "correlation",
    title: "Find the correlation coefficient",
    course: "statistics",
    summary: "Measure how closely two lists follow a straight line.",
    tags: [
      "correlation coefficient",
      "r value",
      "relationship",
      "linear",
      "negative correlation",
      "r squared",
    ],
    intro: [
      "The coefficient r lies between −1 and 1. Near 1 the points rise along a line, near −1 they fall along one, and near 0 there is no line to see.",
      "Here x is 1, 2, 3, 4, 5 and y falls: 9, 7, 6, 3, 2. So r is close to −1.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Empty the old lists. Type x into L1 and y into L2.", ti84ListEntry(pairedX, fallingY)),
          step("Fit a line to L1 and L2. It brings r with it.", `${ti84Regression("4")} down enter`),
        ],
        expect: ["a=⁻1.8", "b=10.8", "r=⁻.9878783399"],
        result: "r is about −0.988: the points lie close to a falling line.",
      },
      {
        model: "ti30",
        steps: [
          step("Empty the old lists. Type x into L1 and y into L2.", ti30ListEntry(pairedX, fallingY)),
          step("Fit a line to L1 and L2.", "2nd data 3 enter enter enter"),
          step("Move down to r.", repeatedKey("down", 1)),
        ],
        expect: ["4:r=-0.9878783399"],
      },
      {
        model: "casio991",
        steps: [
          step("Open the table for a straight line, empty it and type x.", casio991FirstColumn("2", pairedX)),
          step("Type y beside it and leave the table.", casio991SecondColumn(fallingY)),
          step("Ask for the line. Below it stands r.", "optn 3"),
        ],
        expect: ["r=-0.9878783399"],
      },
      {
        model: "hp15c",
        steps: [
          clearStatsStep,
          step("Add the pairs. In each pair, y comes before x.", pairSigmaKeys(pairedX, fallingY)),
          step("Predict y for x = 3: 5.4. This works out r as well, so swap the two.", "3 f dot swap"),
        ],
        expect: ["5.4000 -0.9879"],
      },
      {
        model: "hp42s",
        steps: [
          step(
            "Clear the old sums and add the pairs. In each pair, y comes before x.",
            pressed(openers.hp42s.emptyStatistics, pairSigmaKeys(pairedX, fallingY)),
          ),
          step("Choose the straight line in the menu of fits and ask for r.", `${hp42sLine} ln`),
        ],
        expect: ["x: -0.9879"],
      },
    ],
    tips: [
      "A strong correlation doesn't prove a cause. Ice cream and sunburn rise together because both follow the sun.",
      "Look at a scatter plot too. Points on a curve can have a small r and still belong together.",
    ],
    related: ["linear-regression", "scatter-plot", "two-variable-stats"],
  },
];
