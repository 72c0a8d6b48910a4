/*
 * Describes the tests and intervals as data: one part of an entry says which rows its form shows,
 * and `run` computes, words and stores the result. The two parts meet in the row ids. The first
 * element of a row is the key under which `compute`, `heading` and `store` read the typed value
 * through the context, and ids are plain strings, so renaming one means changing its readers too.
 * Rows and helpers shared by several tests come first, the table last.
 */
import {
  type Alternative,
  chi2GofTest,
  chi2Test,
  DecNum,
  linRegTInt,
  linRegTTest,
  onePropZInt,
  onePropZTest,
  type TestResult,
  tInterval,
  tTest,
  twoPropZInt,
  twoPropZTest,
  twoSampFTest,
  twoSampTInt,
  twoSampTTest,
  twoSampZInt,
  twoSampZTest,
  zInterval,
  zTest,
} from "../../../numeric/index.ts";
import { Ti84Error } from "../errors.ts";
import { SCREEN_COLUMNS } from "../tokenLine.ts";
import { cellCount, tokenizeEntry } from "../tokens.ts";
import { regTermsText, storeRegEq } from "./regressionEquation.ts";
import type { TestContext } from "./testContext.ts";
import { report, type TestReport } from "./testReport.ts";
import type { WizardRow } from "./wizardRows.ts";

export interface TestDef {
  /** The form offers lists or summary numbers. */
  readonly inpt?: true;
  /**
   * Rows shown whichever input is chosen, above those for lists or summary numbers.
   */
  readonly common?: readonly WizardRow[];
  /** Rows for lists; shown always when there is no choice. */
  readonly data?: readonly WizardRow[];
  /** Rows for summary numbers. */
  readonly stats?: readonly WizardRow[];
  /**
   * Adds the confidence level row, which is read as `cl`.
   */
  readonly clevel?: true;
  /** The row of the alternative hypothesis: its label and what the statistic is compared with. */
  readonly alt?: readonly [label: string, compared: string];
  /**
   * Adds a No/Yes choice, which is read as `form.pooled`.
   */
  readonly pooled?: true;
  /**
   * Rows that stand below the choices, just above the buttons.
   */
  readonly after?: readonly WizardRow[];
  /**
   * Adds a Draw button beside Calculate.
   */
  readonly draw?: true;
  run(context: TestContext): TestReport;
}

/**
 * Serves both the choices on the form and the headings of results, so the two show the same sign.
 */
export const alternativeSigns: Readonly<Record<Alternative, string>> = { ne: "≠", lt: "<", gt: ">" };

const signOf = ({ alt }: TestContext): string => alternativeSigns[alt];

/**
 * `TestContext.sample` reads exactly these two ids when lists are chosen.
 */
const listRows: readonly WizardRow[] = [
  ["list", "List:", "L1"],
  ["freq", "Freq:", "1"],
];
/**
 * `TestContext.samples` builds these ids from a letter and the sample's number, so they have to
 * keep this pattern.
 */
const twoListRows: readonly WizardRow[] = [
  ["l1", "List1:", "L1"],
  ["l2", "List2:", "L2"],
  ["f1", "Freq1:", "1"],
  ["f2", "Freq2:", "1"],
];
const pairRows: readonly WizardRow[] = [
  ["xlist", "Xlist:", "L1"],
  ["ylist", "Ylist:", "L2"],
  ["freq", "Freq:", "1"],
];

const meanRow: WizardRow = ["xbar", "x̄:", "0"];
/**
 * There is no third element, so no preset; if the row is left empty, reading its number gives
 * ERR:ARGUMENT.
 */
const deviationRow: WizardRow = ["sx", "Sx:"];
const countRow: WizardRow = ["n", "n:"];
const hypothesisRow: WizardRow = ["mu0", "μ0:", "0"];
const sigmaRow: WizardRow = ["sigma", "σ:", "1"];
const sigmaRows: readonly WizardRow[] = [
  ["sigma1", "σ1:", "1"],
  ["sigma2", "σ2:", "1"],
];
/**
 * Has no rows for Sx, so it goes with `samples("means")`, which doesn't ask for them.
 */
const twoMeanRows: readonly WizardRow[] = [
  ["x1", "x̄1:", "0"],
  ["n1", "n1:"],
  ["x2", "x̄2:", "0"],
  ["n2", "n2:"],
];
/**
 * Goes with `samples("both")`, which reads a mean, a count and a deviation for both samples.
 */
const twoMeanAndDeviationRows: readonly WizardRow[] = [
  ["x1", "x̄1:", "0"],
  ["sx1", "Sx1:"],
  ["n1", "n1:"],
  ["x2", "x̄2:", "0"],
  ["sx2", "Sx2:"],
  ["n2", "n2:"],
];
const successRows: readonly WizardRow[] = [["x", "x:"], countRow];
/**
 * Here x1 and x2 are numbers of successes, although the rows for means use the same ids. The tests
 * with these rows read them one by one and not through `samples`.
 */
const twoSuccessRows: readonly WizardRow[] = [
  ["x1", "x1:"],
  ["n1", "n1:"],
  ["x2", "x2:"],
  ["n2", "n2:"],
];
const equationRow: WizardRow = ["regEq", "RegEQ:"];

/**
 * Quotes μ0 as typed and not as evaluated: the alternative `ne` and the text `5` give `μ≠5`.
 */
const meanHeading = (context: TestContext): string[] => [`μ${signOf(context)}${context.raw("mu0")}`];

interface SlopeData {
  readonly xs: number[];
  readonly ys: number[];
  readonly frequencies: number[] | undefined;
}

/**
 * The x list is read first because its length is what the frequencies are checked against.
 */
function slopeData(context: TestContext): SlopeData {
  const xs = context.l("xlist");
  return { xs, ys: context.l("ylist"), frequencies: context.f("freq", xs.length) };
}

/**
 * The constant comes first, to match the heading y=a+bx.
 */
function storeLine(context: TestContext, { a = 0, b = 0 }: TestResult): void {
  const equation = regTermsText([
    [a, ""],
    [b, "X"],
  ]);
  storeRegEq(context.machine, equation, context.raw("regEq"));
}

function matrixIn(context: TestContext, id: string): number[][] {
  // The text is evaluated like an entry, so an expression works as well as a name, provided that
  // its value is a matrix.
  const value = context.machine.evalToks(tokenizeEntry(context.raw(id)), false);
  if (value.k !== "mat") throw new Ti84Error("DATA TYPE");
  return value.v.map((row) => row.map((entry) => entry.toNumber()));
}

/** The expected counts go to the matrix that the form names, if it names one. */
function storeExpected(context: TestContext, { expected = [] }: TestResult): void {
  // Anything but a single name from [A] to [J] means that the counts aren't kept, and that is no
  // error.
  const letter = /^\[([A-J])\]$/.exec(context.raw("expected"))?.[1];
  if (!letter) return;
  // Replaces the whole matrix, with entries rounded to 14 digits.
  context.machine.env.mats[letter] = expected.map((row) => row.map((x) => new DecNum(x.toPrecision(14))));
}

/** `CNTRB={5 0 5}`, continued on further lines where one is too short. */
function contributionLines({ machine }: TestContext, { CNTRB = [] }: TestResult): string[] {
  const lines: string[] = [];
  let line = "CNTRB={";
  CNTRB.forEach((contribution, index) => {
    // The closing brace joins the last number before the width is measured, so it can't run over
    // the edge or stand on a line of its own.
    const text = machine.numFit(contribution, 7) + (index === CNTRB.length - 1 ? "}" : "");
    const extended = index === 0 ? line + text : `${line} ${text}`;
    // Counts screen cells, not characters of the string.
    if (cellCount(extended) <= SCREEN_COLUMNS) {
      line = extended;
    } else {
      // The number that didn't fit opens the next line, indented by one blank.
      lines.push(line);
      line = ` ${text}`;
    }
  });
  // The loop stores a line only when the next number overflows it, so the last one is still
  // pending here.
  return [...lines, line];
}

/** The tests and intervals of the STAT menu's TESTS tab. */
export const TestDefs: Readonly<Record<string, TestDef>> = {
  "Z-Test": {
    inpt: true,
    common: [hypothesisRow, sigmaRow],
    data: listRows,
    stats: [meanRow, countRow],
    alt: ["μ:", "μ0"],
    draw: true,
    run: report({
      // σ comes from the form, so `sample()` doesn't ask for Sx.
      compute: (form) => zTest(form.n("mu0"), form.n("sigma"), form.sample(), form.alt),
      heading: meanHeading,
      shown: "z p x̄ Sx n",
      stored: "z p x̄ n",
    }),
  },
  "T-Test": {
    inpt: true,
    common: [hypothesisRow],
    data: listRows,
    stats: [meanRow, deviationRow, countRow],
    alt: ["μ:", "μ0"],
    draw: true,
    run: report({
      // `true` makes the summary form supply Sx, which takes the place of a known σ.
      compute: (form) => tTest(form.n("mu0"), form.sample(true), form.alt),
      heading: meanHeading,
      shown: "t p df x̄ Sx n",
      stored: "t p df x̄ Sx n",
    }),
  },
  "2-SampZTest": {
    inpt: true,
    common: sigmaRows,
    data: twoListRows,
    stats: twoMeanRows,
    alt: ["μ1:", "μ2"],
    draw: true,
    run: report({
      // The spread puts sample 1 and sample 2 between the deviations and the alternative, in the
      // order in which the function takes them.
      compute: (form) => twoSampZTest(form.n("sigma1"), form.n("sigma2"), ...form.samples("means"), form.alt),
      heading: (form) => [`μ1${signOf(form)}μ2`],
      shown: "z p x̄1 x̄2 Sx1 Sx2 n1 n2",
      stored: "z p",
    }),
  },
  "2-SampTTest": {
    inpt: true,
    data: twoListRows,
    stats: twoMeanAndDeviationRows,
    alt: ["μ1:", "μ2"],
    pooled: true,
    draw: true,
    run: report({
      compute: (form) => twoSampTTest(...form.samples("both"), form.alt, form.pooled),
      heading: (form) => [`μ1${signOf(form)}μ2`],
      shown: "t p df x̄1 x̄2 Sx1 Sx2 Sxp n1 n2",
      stored: "t p df",
    }),
  },
  "1-PropZTest": {
    common: [["p0", "p0:", ".5"], ...successRows],
    alt: ["prop", "p0"],
    draw: true,
    run: report({
      // The hypothesis comes first, then successes and trials.
      compute: (form) => onePropZTest(form.n("p0"), form.n("x"), form.n("n"), form.alt),
      heading: (form) => [`prop${signOf(form)}${form.raw("p0")}`],
      shown: "z p p̂ n",
      stored: "z p p̂",
    }),
  },
  "2-PropZTest": {
    common: twoSuccessRows,
    alt: ["p1:", "p2"],
    draw: true,
    run: report({
      compute: (form) => twoPropZTest(form.n("x1"), form.n("n1"), form.n("x2"), form.n("n2"), form.alt),
      heading: (form) => [`p1${signOf(form)}p2`],
      shown: "z p p̂1 p̂2 p̂ n1 n2",
      stored: "z p p̂",
    }),
  },
  ZInterval: {
    inpt: true,
    common: [sigmaRow],
    data: listRows,
    stats: [meanRow, countRow],
    clevel: true,
    run: report({
      // The bounds aren't among the shown names because `isInterval` already puts them on a line
      // of their own, as `(lower,upper)`.
      compute: (form) => zInterval(form.n("sigma"), form.sample(), form.n("cl")),
      isInterval: true,
      shown: "x̄ Sx n",
      stored: "lower upper",
    }),
  },
  TInterval: {
    inpt: true,
    data: listRows,
    stats: [meanRow, deviationRow, countRow],
    clevel: true,
    run: report({
      compute: (form) => tInterval(form.sample(true), form.n("cl")),
      isInterval: true,
      shown: "x̄ df Sx n",
      stored: "lower upper",
    }),
  },
  "2-SampZInt": {
    inpt: true,
    common: sigmaRows,
    data: twoListRows,
    stats: twoMeanRows,
    clevel: true,
    run: report({
      // Without `stored` this interval is displayed but leaves the statistics variables alone.
      compute: (form) =>
        twoSampZInt(form.n("sigma1"), form.n("sigma2"), ...form.samples("means"), form.n("cl")),
      isInterval: true,
      shown: "x̄1 x̄2 n1 n2",
    }),
  },
  "2-SampTInt": {
    inpt: true,
    data: twoListRows,
    stats: twoMeanAndDeviationRows,
    clevel: true,
    pooled: true,
    run: report({
      compute: (form) => twoSampTInt(...form.samples("both"), form.n("cl"), form.pooled),
      isInterval: true,
      shown: "df x̄1 x̄2 Sx1 Sx2 n1 n2",
    }),
  },
  "1-PropZInt": {
    common: successRows,
    clevel: true,
    run: report({
      compute: (form) => onePropZInt(form.n("x"), form.n("n"), form.n("cl")),
      isInterval: true,
      shown: "p̂ n",
    }),
  },
  "2-PropZInt": {
    common: twoSuccessRows,
    clevel: true,
    run: report({
      compute: (form) => twoPropZInt(form.n("x1"), form.n("n1"), form.n("x2"), form.n("n2"), form.n("cl")),
      isInterval: true,
      shown: "p̂1 p̂2 n1 n2",
    }),
  },
  "χ²-Test": {
    common: [
      ["observed", "Observed:", "[A]"],
      ["expected", "Expected:", "[B]"],
    ],
    run: report({
      // Only the observed matrix is input. The Expected row names where the computed counts go,
      // [B] unless changed, so a run overwrites that matrix.
      compute: (form) => chi2Test(matrixIn(form, "observed")),
      shown: "χ² p df",
      stored: "χ² p df",
      store: storeExpected,
    }),
  },
  "χ²GOF-Test": {
    common: [
      ["observed", "Observed:", "L1"],
      ["expected", "Expected:", "L2"],
      ["df", "df:"],
    ],
    run: report({
      // Unlike in the test above, the expected counts are input here, and the degrees of freedom
      // are typed, not derived from the lists.
      compute: (form) => chi2GofTest(form.l("observed"), form.l("expected"), form.n("df")),
      shown: "χ² p df",
      stored: "χ² p df",
      ending: contributionLines,
    }),
  },
  "2-SampFTest": {
    inpt: true,
    data: twoListRows,
    stats: [
      ["sx1", "Sx1:"],
      ["n1", "n1:"],
      ["sx2", "Sx2:"],
      ["n2", "n2:"],
    ],
    alt: ["σ1:", "σ2"],
    run: report({
      // With summary numbers both means are passed as 0, since F depends on the deviations alone:
      // Sx1 = 4 and Sx2 = 2 give F = 16/4 = 4.
      compute: (form) => twoSampFTest(...form.samples("deviations"), form.alt),
      heading: (form) => [`σ1${signOf(form)}σ2`],
      shown: "F p Sx1 Sx2 x̄1 x̄2 n1 n2",
      stored: "F p",
    }),
  },
  LinRegTTest: {
    common: pairRows,
    alt: ["β & ρ:", "0"],
    after: [equationRow],
    run: report({
      compute: (form) => {
        const { xs, ys, frequencies } = slopeData(form);
        return linRegTTest(xs, ys, frequencies, form.alt);
      },
      // One sign serves both hypotheses, because the slope is zero exactly when the correlation
      // is.
      heading: (form) => ["y=a+bx", `β${signOf(form)}0 and ρ${signOf(form)}0`],
      shown: "t p df a b s r² r",
      stored: "t p df a b s r² r",
      store: storeLine,
    }),
  },
  LinRegTInt: {
    common: pairRows,
    clevel: true,
    after: [equationRow],
    run: report({
      // The interval is for the slope b. The fitted line is still stored as an equation, though no
      // statistics variables change.
      compute: (form) => {
        const { xs, ys, frequencies } = slopeData(form);
        return linRegTInt(xs, ys, frequencies, form.n("cl"));
      },
      heading: () => ["y=a+bx"],
      isInterval: true,
      shown: "b df s a r² r",
      store: storeLine,
    }),
  },
};
