/*
 * Offers seven probability distributions in a menu, asks for their parameters and shows the
 * results. The distributions table holds what each one asks for and the function that computes it,
 * so the forms and checks are shared. A continuous distribution goes straight to its form. A
 * discrete one first offers a choice between a single x and the list in machine.distX, which is
 * edited in a grid before the form and ends in a table of probabilities.
 */
import {
  binomCdf,
  binomPdf,
  type CalcValue,
  DecNum,
  expectReal,
  invNormal,
  normalCdf,
  normalPdf,
  poissonCdf,
  poissonPdf,
  raiseCalcError,
  realValue,
  round14,
} from "../../../numeric/index.ts";
import { guardNumLib } from "../../natural/builtIns/index.ts";
import { type ValueField, valueField } from "../../natural/views/form.ts";
import type { Casio991Machine } from "../machine.ts";
import { numberText } from "../results.ts";

const MOST_LISTED = 45;

/** A parameter: what a field asks for, and which numbers it takes. */
interface Parameter {
  readonly label: string;
  readonly def?: string;
  /**
   * Gives false for a number the parameter refuses; without this check every real number is
   * accepted.
   */
  readonly takes?: (x: number) => boolean;
}

/**
 * Zero passes, so a binomial distribution may have 0 trials and any discrete x may be 0.
 */
const isCount = (x: number): boolean => Number.isInteger(x) && x >= 0;
const isPositive = (x: number): boolean => x > 0;

const deviation: Parameter = { label: "σ", def: "1", takes: isPositive };
const mean: Parameter = { label: "μ", def: "0" };
const count: Parameter = { label: "x", takes: isCount };
const trials: Parameter = { label: "N", takes: isCount };
const chance: Parameter = { label: "p", takes: (p) => p >= 0 && p <= 1 };
const rate: Parameter = { label: "λ", takes: isPositive };

interface Distribution {
  readonly name: string;
  readonly parameters: readonly Parameter[];
  /** What the result is called. */
  readonly symbol?: string;
  /** Takes its x also from a list. */
  readonly discrete?: true;
  /** Receives the parameters in their order; a discrete distribution's x comes before them. */
  readonly value: (...parameters: number[]) => number;
}

const distributions: readonly Distribution[] = [
  {
    name: "Normal PD",
    parameters: [{ label: "x" }, deviation, mean],
    // The form asks for σ before μ but the library takes μ first, so the two change places here
    // and in the next two entries.
    value: (x, sigma, mu) => normalPdf(x!, mu, sigma),
  },
  {
    name: "Normal CD",
    parameters: [{ label: "Lower" }, { label: "Upper" }, deviation, mean],
    value: (lower, upper, sigma, mu) => normalCdf(lower!, upper!, mu, sigma),
  },
  {
    name: "Inverse Normal",
    symbol: "xInv",
    parameters: [{ label: "Area", takes: (area) => area > 0 && area < 1 }, deviation, mean],
    value: (area, sigma, mu) => invNormal(area!, mu, sigma),
  },
  {
    name: "Binomial PD",
    discrete: true,
    parameters: [trials, chance],
    // The x arrives first but the library wants it last: x = 2, N = 5 and p = 0.5 become
    // binomPdf(5, 0.5, 2).
    value: (x, n, p) => binomPdf(n!, p!, x!),
  },
  {
    name: "Binomial CD",
    discrete: true,
    parameters: [trials, chance],
    value: (x, n, p) => binomCdf(n!, p!, x!),
  },
  { name: "Poisson PD", discrete: true, parameters: [rate], value: (x, lambda) => poissonPdf(lambda!, x!) },
  { name: "Poisson CD", discrete: true, parameters: [rate], value: (x, lambda) => poissonCdf(lambda!, x!) },
];

/**
 * Turns an entered value into a plain number and applies the parameter's own check, so N = 2.5 or
 * p = 1.2 is a DOMAIN error before any distribution is computed.
 */
function checkedNumber(value: CalcValue, { takes }: Parameter): number {
  const x = expectReal(value).toNumber();
  return takes && !takes(x) ? raiseCalcError("DOMAIN") : x;
}

/** Asks for the parameters and hands over their numbers. */
function askFor(
  machine: Casio991Machine,
  title: string,
  parameters: readonly Parameter[],
  onSubmit: (numbers: readonly number[]) => void,
): void {
  const fields: ValueField[] = parameters.map(({ label, def }) => valueField(label, def));
  // The values are matched to the parameters by position, which works because the fields were made
  // from the same list in the same order.
  machine.form(title, fields, (values) =>
    onSubmit(values.map((value, i) => checkedNumber(value, parameters[i]!))),
  );
}

function askForOne(
  machine: Casio991Machine,
  { name, parameters, symbol = "p", discrete, value }: Distribution,
): void {
  // The count goes in front because a discrete distribution's function expects x as its first
  // argument.
  askFor(machine, name, discrete ? [count, ...parameters] : parameters, (numbers) => {
    const result = guardNumLib(() => value(...numbers));
    // Ans receives the result rounded by round14, while the screen formats the unrounded number. A
    // result that isn't finite leaves Ans as it was.
    if (Number.isFinite(result)) machine.env.ans = realValue(round14(new DecNum(result)));
    machine.info([{ text: name, inverse: true }, { text: `${symbol}=${numberText(machine, result)}` }]);
  });
}

/**
 * Computes all the rows before the table opens, so an error in one of them means no table at all.
 * Unlike the single result, these probabilities are not put into Ans.
 */
function showList(machine: Casio991Machine, { value }: Distribution, parameters: readonly number[]): void {
  // The editor takes any real number, so whether each x is a count is checked only here: −1 or 2.5
  // in the list is a DOMAIN error.
  const xs = machine.distX.map((x) => checkedNumber(x, count));
  if (xs.length === 0) raiseCalcError("DOMAIN");
  const rows = xs.map((x) => [
    String(x),
    numberText(
      machine,
      guardNumLib(() => value(x, ...parameters)),
    ),
  ]);
  machine.push({
    kind: "table",
    header: ["x", "P"],
    rows,
    sel: 0,
    // Follows the selected row and shows its probability; a row that doesn't exist gives an empty
    // value.
    bottom: (row) => `P=${rows[row]?.[1] ?? ""}`,
    onKey: (action) => {
      if (action !== "enter") return false;
      machine.pop();
      return true;
    },
  });
}

/**
 * Rows count from 0, so row 44 holds the last of the 45 values and row 45 is refused. A full list
 * can still have its values replaced.
 */
function setListed(machine: Casio991Machine, row: number, value: CalcValue): void {
  if (value.k !== "real") raiseCalcError("DATA TYPE");
  if (row >= MOST_LISTED) raiseCalcError("MEMORY");
  // At a row equal to the length both slices together are the whole list, so the value is
  // appended; at an earlier row it replaces the old one.
  machine.distX = [...machine.distX.slice(0, row), value, ...machine.distX.slice(row + 1)];
}

/** The x values of a list. = goes on to the parameters. */
function listEditor(machine: Casio991Machine, onDone: () => void): void {
  machine.push({
    kind: "grid",
    header: ["x"],
    row: 0,
    col: 0,
    ed: null,
    rowsCount: () => machine.distX.length,
    cell: (row) => {
      const x = machine.distX[row];
      // A row past the end of the list, where the next value can go, is blank.
      return x ? machine.fmtShort(x).text : "";
    },
    set: (row, _, value) => setListed(machine, row, value),
    delRow: (row) => {
      // Later values move up by one, so the list never has gaps.
      machine.distX = machine.distX.filter((_, i) => i !== row);
    },
    label: (row) => `x${row + 1}`,
    onKey: (action) => {
      if (action !== "enter") return false;
      // With an empty list the key does nothing but still counts as handled, so the parameters are
      // never asked for without an x.
      if (machine.distX.length > 0) onDone();
      return true;
    },
  });
}

function listOrVariable(machine: Casio991Machine, distribution: Distribution): void {
  const { name, parameters } = distribution;
  // This form leaves x out, since showList puts each x of the list in front of the same
  // parameters.
  const askForParameters = () =>
    askFor(machine, name, parameters, (numbers) => showList(machine, distribution, numbers));
  machine.menu(name, [
    { label: "List", run: () => listEditor(machine, askForParameters) },
    { label: "Variable", run: () => askForOne(machine, distribution) },
  ]);
}

export function distributionMenu(machine: Casio991Machine): void {
  machine.keptMenu(
    distributions.map((distribution) => ({
      label: distribution.name,
      // The normal distributions have no discrete mark and therefore skip the choice between list
      // and variable.
      run: () => (distribution.discrete ? listOrVariable : askForOne)(machine, distribution),
    })),
  );
}
