/*
 * Computes statistics and regressions over the machine's lists and shows them as a numbered page.
 * The menu opens a form for choosing lists and frequencies; its callback reads the lists, checks
 * the frequencies, computes, and puts the result page in place of the open views. The analyses of
 * two lists share one form and differ in a table entry that turns two columns and optional weights
 * into named results. An error raised on the way comes before the views are closed.
 */
import {
  expReg,
  formatNumber,
  linRegAXB,
  lnReg,
  oneVarStats,
  pwrReg,
  quadReg,
  raiseCalcError,
  twoVarStats,
} from "../../numeric/index.ts";
import { choiceField } from "../natural/views/form.ts";
import type { ScreenLine } from "../screen.ts";
import { listDoubles, listNames } from "./lists.ts";
import type { Ti30Machine } from "./machine.ts";
import { settingsFormat } from "./settings.ts";

/**
 * An undefined value is allowed and appears as Error on its line.
 */
type Result = readonly [name: string, value: number | undefined];
type Doubles = readonly number[];

interface TwoListAnalysis {
  readonly label: string;
  /** The title of the form, where it isn't the label. */
  readonly form?: string;
  readonly title: string;
  results(x: Doubles, y: Doubles, weights: Doubles | undefined): Result[];
}

/**
 * ONE takes index 0, so the index of a later choice is the list number itself: 2 means L2.
 */
const frequencies = ["ONE", ...listNames];
const LARGEST_FREQUENCY = 99;

/**
 * Covers the fits that report r and r². The last parameter decides how coefficients are treated:
 * tiny ones become 0, or a factor is checked for its range.
 */
function regression(
  label: string,
  title: string,
  regress: typeof linRegAXB,
  shown: typeof coefficients = coefficients,
): TwoListAnalysis {
  return {
    label,
    title,
    results: (x, y, weights) => {
      const { coef, r, r2 } = regress(x, y, weights);
      return [...shown(coef), ["r²", r2], ["r", r]];
    },
  };
}

/**
 * The table is built while the module loads and uses coefficients and withFactor from further
 * down; that works because function declarations are hoisted.
 */
const twoListAnalyses: readonly TwoListAnalysis[] = [
  {
    label: "2-Var Stats",
    form: "2-VAR STATS",
    title: "2-Var",
    results: (x, y, weights) => {
      const stats = twoVarStats(x, y, weights);
      // The page also carries the linear fit. With a, b, r and r² it has 16 lines, as many as
      // resultNumbers has characters, so a further result needs a longer string.
      const line = linRegAXB(x, y, weights);
      return [
        ["n", stats.n],
        ["x̄", stats.xMean],
        ["Sx", stats.Sx],
        ["σx", stats.sigmaX],
        ["ȳ", stats.yMean],
        ["Sy", stats.Sy],
        ["σy", stats.sigmaY],
        ["Σx", stats.sumX],
        ["Σx²", stats.sumX2],
        ["Σy", stats.sumY],
        ["Σy²", stats.sumY2],
        ["Σxy", stats.sumXY],
        ...coefficients(line.coef),
        ["r", line.r],
        ["r²", line.r2],
      ];
    },
  },
  regression("LinReg ax+b", "y=ax+b", linRegAXB),
  {
    label: "QuadraticReg",
    title: "y=ax²+bx+c",
    // Written out because this fit reports R² and has no r.
    results: (x, y, weights) => {
      const { coef, R2 } = quadReg(x, y, weights);
      return [...coefficients(coef), ["R²", R2]];
    },
  },
  regression("ExpReg", "y=a*b^x", expReg, withFactor),
  regression("LnReg", "y=a+b ln(x)", lnReg),
  regression("PwrReg", "y=a*x^b", pwrReg, withFactor),
];

/** A coefficient that only rounding keeps from 0 is shown as 0. */
function coefficients(coef: Readonly<Record<string, number>>): Result[] {
  // An infinite coefficient is left out, since it would make the threshold infinite and turn the
  // finite ones into 0. The 0 in Math.max covers the case that no size is left.
  const sizes = Object.values(coef).map(Math.abs).filter(Number.isFinite);
  // With a = 2 and b = 3e-15 the threshold is 2e-12, so b is shown as 0, while b = 1e-6 stays.
  const smallest = 1e-12 * Math.max(0, ...sizes);
  return Object.entries(coef).map(([name, value]) => [name, Math.abs(value) < smallest ? 0 : value]);
}

/** A factor a before a power is never only rounding: growth by 2% a year since 1990 begins at 10⁻¹⁵. */
function withFactor(coef: Readonly<Record<string, number>>): Result[] {
  const { a = 0 } = coef;
  // Raises the error for a missing a, which counts as 0, and for NaN too, since both fail the
  // comparison. A factor of 1e-15 passes unchanged.
  return a >= 1e-99 && a < 1e100 ? Object.entries(coef) : raiseCalcError("OVERFLOW");
}

/** The frequencies that a choice stands for; none when every value counts once. */
function weightsOf(machine: Ti30Machine, choice: number): Doubles | undefined {
  if (choice === 0) return undefined;
  const weights = listDoubles(machine, choice);
  // A count of 0 is allowed; a single 2.5, -1 or 100 rejects the whole list.
  const isCount = (weight: number) => Number.isInteger(weight) && weight >= 0 && weight <= LARGEST_FREQUENCY;
  return weights.every(isCount) ? weights : raiseCalcError("FRQ DOMAIN");
}

export function statMenu(machine: Ti30Machine): void {
  machine.menu("STAT", [
    { label: "1-Var Stats", run: () => oneVariable(machine) },
    ...twoListAnalyses.map((analysis) => ({
      label: analysis.label,
      run: () => twoVariables(machine, analysis),
    })),
  ]);
}

function oneVariable(machine: Ti30Machine): void {
  const fields = [choiceField("DATA", listNames), choiceField("FRQ", frequencies)] as const;
  machine.form("1-VAR STATS", fields, ([data, frequency]) => {
    // The data field counts from 0 and lists from 1, hence + 1. The frequency needs none, as ONE
    // already shifts its choices.
    const stats = oneVarStats(listDoubles(machine, data + 1), weightsOf(machine, frequency));
    // The title writes 1 for ONE, as in "1-Var:L1,1".
    showResults(machine, `1-Var:${listNames[data]},${frequency === 0 ? 1 : frequencies[frequency]}`, [
      ["n", stats.n],
      ["x̄", stats.mean],
      ["Sx", stats.Sx],
      ["σx", stats.sigmaX],
      ["Σx", stats.sumX],
      ["Σx²", stats.sumX2],
      ["minX", stats.minX],
      ["Q1", stats.Q1],
      ["Med", stats.med],
      ["Q3", stats.Q3],
      ["maxX", stats.maxX],
    ]);
  });
}

function twoVariables(machine: Ti30Machine, { label, form = label, title, results }: TwoListAnalysis): void {
  const fields = [
    choiceField("xDATA", listNames),
    choiceField("yDATA", listNames, 1),
    choiceField("FRQ", frequencies),
  ] as const;
  machine.form(form, fields, ([x, y, frequency]) => {
    const [xs, ys] = [listDoubles(machine, x + 1), listDoubles(machine, y + 1)];
    showResults(machine, title, results(xs, ys, weightsOf(machine, frequency)));
  });
}

/** The numbers of the results, which count on in letters. */
const resultNumbers = "123456789ABCDEFG";

function showResults(machine: Ti30Machine, title: string, results: readonly Result[]): void {
  const lines = results.map(([name, value], index): ScreenLine => {
    // A value that can't be shown spoils just its own line.
    const text = value === undefined || !Number.isFinite(value) ? "Error" : doubleText(machine, value);
    return { text: `${resultNumbers[index]}:${name}=${text}` };
  });
  // Closes the menu and the form first, so that the result page doesn't lie on top of them.
  machine.closeAll();
  machine.info([{ text: title, inverse: true }, ...lines]);
}

/**
 * Fourteen digits cut off the binary tail: 0.1 + 0.2 is passed on as 0.30000000000000.
 */
const doubleText = (machine: Ti30Machine, value: number): string =>
  formatNumber(value.toPrecision(14), settingsFormat(machine.set));
