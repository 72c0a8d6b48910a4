/*
 * Fits curves to the paired data and offers each fit as a soft key whose result can be copied to
 * the function list or drawn. A key runs showRegression, which reads the data, calls the key's
 * Regress under statGuard and shows the coefficients. Each Regress returns its fit twice: as text
 * in X with rounded factors, for COPY, and as a numeric function f. The regressions table sets the
 * menu, and itemOf turns it into soft keys, going down into submenus.
 */
import {
  logisticReg,
  medMedLine,
  polyFit,
  raiseCalcError,
  sinReg,
  transformedFit,
} from "../../../numeric/index.ts";
import type { CasioCgMachine } from "../machine.ts";
import { noKey, type SoftKeyItem } from "../softKeys.ts";
import { textToItems } from "../typedText.ts";
import { drawRegression } from "./graphs.ts";
import { statGuard } from "./guard.ts";
import { type PairedData, pairedData } from "./pairedData.ts";
import { type ResultPair, showResults } from "./results.ts";

export interface Regression {
  readonly title: string;
  /** a, b and so on, as they are shown. */
  readonly coefficients: readonly number[];
  readonly extra: readonly ResultPair[];
  /** The function of X, to copy into the function list. */
  readonly text: string;
  readonly f: (x: number) => number;
}

/**
 * The machine is passed for the sake of sine, whose text depends on the angle unit.
 */
type Regress = (data: PairedData, machine: CasioCgMachine) => Regression;

const letters = ["a", "b", "c", "d", "e"] as const;

/**
 * Gives the scale against which withoutTrace judges a coefficient. An empty array would give
 * -Infinity, but pairedData refuses empty lists.
 */
const largestOf = (numbers: readonly number[]): number => Math.max(...numbers.map(Math.abs));

/** What a fit leaves of a 0 is nothing beside the size at which the coefficient would count. */
const withoutTrace = (value: number, size: number): number => (Math.abs(value) < 1e-12 * size ? 0 : value);

/** A coefficient inside an expression. */
const coefText = (value: number, size: number): string => factorText(withoutTrace(value, size));

/** A factor or exponent, which may be of any size: growth by 2% a year since 1990 begins at 10⁻¹⁵. */
function factorText(value: number): string {
  // Ten digits, with trailing zeros removed by Number. 1.5e-15 becomes (1.5*10^(-15)), and the
  // Number around the exponent drops the plus sign of 1e+21.
  const text = String(Number(value.toPrecision(10)));
  const [mantissa, exponent] = text.split("e");
  return exponent === undefined ? text : `(${mantissa}*10^(${Number(exponent)}))`;
}

/**
 * With no freedom left there is no mean square error: a line through two points has n - 2 = 0 and
 * gives NaN.
 */
const perFreedom = (sse: number, freedom: number): number => (freedom > 0 ? sse / freedom : Number.NaN);

/** The terms of a polynomial that fits the data, the constant one first. */
function termTexts(coefficients: readonly number[], { xs, ys }: PairedData): string[] {
  // A coefficient counts if its term can reach the size of y. With y up to 100 and x up to 10, the
  // X² term has size 100 / 10² = 1, so a value below 1e-12 is written as 0.
  return coefficients.map((value, power) => coefText(value, largestOf(ys) / largestOf(xs) ** power));
}

const line =
  (order: "slope first" | "intercept first"): Regress =>
  (data) => {
    const { xs, ys, weights } = data;
    const { c, r, sse, n } = polyFit(xs, ys, weights, 1);
    const [constant, factor] = termTexts(c, data);
    const [intercept, slope] = c as [number, number];
    const isSlopeFirst = order === "slope first";
    return {
      title: isSlopeFirst ? "LinearReg(ax+b)" : "LinearReg(a+bx)",
      coefficients: isSlopeFirst ? [slope, intercept] : [intercept, slope],
      extra: [
        ["r", r],
        ["r²", r * r],
        ["MSe", perFreedom(sse, n - 2)],
      ],
      text: isSlopeFirst ? `${factor}X+${constant}` : `${constant}+${factor}X`,
      f: (x) => slope * x + intercept,
    };
  };

const medians: Regress = (data) => {
  const { a, b } = medMedLine(data.xs, data.ys);
  // termTexts expects the constant first, so the intercept b leads.
  const [constant, factor] = termTexts([b, a], data);
  return {
    title: "Med-MedLine",
    coefficients: [a, b],
    extra: [],
    text: `${factor}X+${constant}`,
    f: (x) => a * x + b,
  };
};

const powerText = (power: number): string => (power === 0 ? "" : power === 1 ? "X" : `X^${power}`);

const polynomial =
  (title: string, degree: number): Regress =>
  (data) => {
    const { xs, ys, weights } = data;
    const { c, sse, syy, n } = polyFit(xs, ys, weights, degree);
    // Copied before reversing, since reverse works in place and termTexts below still needs c with
    // the constant first.
    const coefficients = [...c].reverse();
    return {
      title,
      coefficients,
      extra: [
        ["R²", syy > 0 ? 1 - sse / syy : Number.NaN],
        ["MSe", perFreedom(sse, n - degree - 1)],
      ],
      text: termTexts(c, data)
        .map((text, power) => text + powerText(power))
        .reverse()
        .join("+"),
      // Horner's scheme, highest power first: coefficients 1, 2, 3 at x = 2 give 1, then 1·2+2 =
      // 4, then 4·2+3 = 11.
      f: (x) => coefficients.reduce((sum, value) => sum * x + value, 0),
    };
  };

/** A factor or a base that the machine can hold: with nanoseconds on the x-axis, the b of a·b^x would be 0. */
const heldFactor = (value: number): number =>
  value >= 1e-99 && value < 1e100 ? value : raiseCalcError("OVERFLOW");

/** A fit of two coefficients that a logarithm makes straight. */
const transformed =
  (
    kind: "ln" | "exp" | "pow",
    title: string,
    write: (a: string, b: string) => string,
    curve: (a: number, b: number, x: number) => number,
    shownB = (b: number): number => b,
  ): Regress =>
  ({ xs, ys, weights }) => {
    const fit = transformedFit(kind, xs, ys, weights);
    const isFactor = kind !== "ln";
    // shownB turns the fitted rate into the b that is shown: for a·b^x, a rate of 0.6931 becomes a
    // base of about 2. The text and the curve both receive this b, so write and curve have to be
    // given for the same form.
    const [a, b] = [isFactor ? heldFactor(fit.a) : fit.a, shownB(fit.b)];
    return {
      title,
      coefficients: [a, b],
      extra: [
        ["r", fit.r],
        ["r²", fit.r * fit.r],
      ],
      text: write(isFactor ? factorText(a) : coefText(a, largestOf(ys)), factorText(b)),
      f: (x) => curve(a, b, x),
    };
  };

const sine: Regress = ({ xs, ys }, { set }) => {
  const { coef, eq } = sinReg(xs, ys);
  // a and d are heights and are judged beside y, c is an angle and is judged beside 1, and b is
  // kept however small, as it multiplies X.
  const height = largestOf(ys);
  const coefficients = [
    withoutTrace(coef.a!, height),
    coef.b!,
    withoutTrace(coef.c!, 1),
    withoutTrace(coef.d ?? 0, height),
  ];
  const [a, b, c, d] = coefficients.map(factorText);
  const angle = `${b}X+${c}`;
  return {
    title: "SinReg",
    coefficients,
    extra: [],
    // The coefficients are radians, whatever the angle unit.
    text: `${a}sin(${set.angle === "RAD" ? angle : `(${angle})ʳ`})+${d}`,
    f: eq,
  };
};

const logistic: Regress = ({ xs, ys }) => {
  const { coef, eq } = logisticReg(xs, ys);
  const [a, b, c] = [coef.a!, coef.b!, coef.c!];
  // b is multiplied by X, so its size is judged beside 1 / the largest x.
  return {
    title: "LogisticReg",
    coefficients: [a, withoutTrace(b, 1 / largestOf(xs)), c],
    extra: [],
    text: `${factorText(c)}/(1+${factorText(a)}e^(-${factorText(b)}X))`,
    f: eq,
  };
};

type RegressionKey = readonly [label: string, fit: Regress | readonly RegressionKey[]];

const regressions: readonly RegressionKey[] = [
  [
    "X",
    [
      ["ax+b", line("slope first")],
      ["a+bx", line("intercept first")],
    ],
  ],
  ["Med", medians],
  ["X²", polynomial("QuadReg", 2)],
  ["X³", polynomial("CubicReg", 3)],
  ["X⁴", polynomial("QuartReg", 4)],
  [
    "Log",
    transformed(
      "ln",
      "LogReg",
      (a, b) => `${a}+${b}ln(X)`,
      (a, b, x) => a + b * Math.log(x),
    ),
  ],
  [
    "Exp",
    [
      [
        "ae^bx",
        transformed(
          "exp",
          "ExpReg(a·e^bx)",
          (a, b) => `${a}e^(${b}X)`,
          (a, b, x) => a * Math.exp(b * x),
        ),
      ],
      [
        "ab^x",
        transformed(
          "exp",
          "ExpReg(a·b^x)",
          (a, b) => `${a}(${b})^X`,
          (a, b, x) => a * b ** x,
          (b) => heldFactor(Math.exp(b)),
        ),
      ],
    ],
  ],
  [
    "Power",
    transformed(
      "pow",
      "PowerReg",
      (a, b) => `${a}X^(${b})`,
      (a, b, x) => a * x ** b,
    ),
  ],
  ["Sin", sine],
  ["Lgst", logistic],
];

function showRegression(machine: CasioCgMachine, regress: Regress): void {
  const data = pairedData(machine);
  // pairedData ran outside the guard, so its STAT for empty lists keeps its name. A library
  // failure in here keeps its code only if that is DIM MISMATCH, and otherwise becomes DOMAIN.
  const regression = statGuard(() => regress(data, machine), ["DIM MISMATCH"]);
  const { title, coefficients, extra } = regression;
  // Five letters suffice, as the longest fit, the quartic, has five coefficients.
  const pairs = [...coefficients.map((value, i): ResultPair => [letters[i]!, value]), ...extra];
  showResults(machine, title, pairs, [
    { label: "COPY", run: () => copyRegression(machine, regression) },
    noKey,
    noKey,
    noKey,
    noKey,
    { label: "DRAW", run: () => drawRegression(machine, regression) },
  ]);
}

/** Puts the function into the first free line of the function list. */
function copyRegression(machine: CasioCgMachine, { coefficients, text }: Regression): void {
  // An infinite or NaN coefficient would enter the text as a word instead of a number.
  if (!coefficients.every(Number.isFinite)) raiseCalcError("OVERFLOW");
  const { g } = machine;
  const free = g.fns.findIndex(({ items, items2 }) => items.length === 0 && items2.length === 0);
  if (free < 0) raiseCalcError("MEMORY");
  // Converted before g.fns is replaced, so a failure here leaves the function list as it was.
  const items = textToItems(text, machine.functions);
  g.fns = g.fns.map((slot, i) => (i === free ? { ...slot, type: "Y", items, items2: [], on: true } : slot));
  g.ver++;
  machine.apply();
  const name = `Y${free + 1}`;
  showResults(machine, `Copied to ${name}`, [[name, text]]);
}

/**
 * A function is a fit to run; an array is a submenu, whose keys are converted by the same rule.
 */
const itemOf = (machine: CasioCgMachine, [label, fit]: RegressionKey): SoftKeyItem =>
  typeof fit === "function"
    ? { label, run: () => showRegression(machine, fit) }
    : { label, sub: fit.map((key) => itemOf(machine, key)) };

export const regressionItems = (machine: CasioCgMachine): SoftKeyItem[] =>
  regressions.map((key) => itemOf(machine, key));
