/*
 * Solves simultaneous linear equations and polynomials from values typed into a form. equationMenu
 * opens a size menu, the size decides how many zero-filled fields the form gets, and submitting it
 * turns the values into real numbers, solves and hands the named results to showForms. Quadratics
 * go to quadResult. Higher degrees go to polyRootsExact, and rootForms then tries to write their
 * real roots in pairs with a surd.
 */
import {
  DEC_ZERO,
  type DecNum,
  type ExactForm,
  type ExactOptions,
  exactOrDecimal,
  formatExact,
  makeComplex,
  raiseCalcError,
  rationalize,
  round14,
} from "../../../numeric/index.ts";
import { guardNumLib } from "../../natural/builtIns/index.ts";
import { type NamedForm, quadResult, surdSum, wholeCoefficients } from "../../natural/quadratic.ts";
import { solveSimultaneous } from "../../natural/simultaneous.ts";
import { valueField } from "../../natural/views/form.ts";
import type { Casio991Machine } from "../machine.ts";
import { type PolynomialRoot, polyRootsExact } from "../polynomialRoots.ts";
import { realNumbers, showForms } from "./exactPage.ts";

const coefficientNames = ["a", "b", "c", "d", "e"] as const;
const unknownNames = ["x", "y", "z", "t"] as const;
/**
 * Four unknowns need five values a row, and a quartic has five coefficients, which is as far as
 * the name lists above reach. A larger size needs longer lists and an entry in powers.
 */
const sizes = [2, 3, 4] as const;

function simultaneous(machine: Casio991Machine, numbers: readonly DecNum[], count: number): NamedForm[] {
  // The form delivers one flat list, row after row, with one value more than there are unknowns in
  // each: for two unknowns, six numbers are cut at 0 to 3 and 3 to 6.
  const rows = Array.from({ length: count }, (_, row) =>
    numbers.slice(row * (count + 1), (row + 1) * (count + 1)),
  );
  const options = machine.dispOpts(true);
  return solveSimultaneous(rows).map((x, i) => [unknownNames[i]!, exactOrDecimal(round14(x), options, true)]);
}

function simultaneousForm(machine: Casio991Machine, count: number): void {
  const names = coefficientNames.slice(0, count + 1);
  const fields = Array.from({ length: count }, (_, row) =>
    names.map((name) => valueField(`${name}${row + 1}`, "0")),
  );
  machine.form(`Simul ${count}`, fields.flat(), (values) =>
    showForms(machine, simultaneous(machine, realNumbers(values), count)),
  );
}

const rootForm = ({ re, im }: PolynomialRoot, options: ExactOptions): ExactForm =>
  formatExact(makeComplex(round14(re), round14(im)), options)[0]!;

const isRational = (x: DecNum): boolean => rationalize(round14(x)) !== undefined;

/** The exact forms of two roots that solve a quadratic with rational coefficients, such as 2+√3 and 2−√3. */
function pairForms(p: DecNum, q: DecNum, options: ExactOptions): readonly [ExactForm, ExactForm] | undefined {
  const sum = p.plus(q);
  // Two numbers solve a quadratic with rational coefficients when their sum and product are both
  // rational: 2+√3 and 2−√3 give 4 and 1. Equal roots have no surd part to show.
  if (p.eq(q) || !isRational(sum) || !isRational(p.times(q))) return undefined;
  // A root with an exact form of its own needs none from its partner.
  if (!/^-?[0-9.]+(×10\^-?\d+)?$/.test(rootForm({ re: p, im: DEC_ZERO }, options).text)) return undefined;
  // Half the sum is the rational part and half the distance the surd part: 2+√3 and 2−√3 give 4/2
  // = 2 and 2√3/2 = √3.
  const form = surdSum(round14(sum.div(2)), p.minus(q).abs().div(2), options);
  if (!form) return undefined;
  // The plus form belongs to the larger root, so the result follows the order of p and q.
  return p.gt(q) ? [form("+"), form("-")] : [form("-"), form("+")];
}

function rootForms(roots: readonly PolynomialRoot[], options: ExactOptions): NamedForm[] {
  const forms = new Map<number, ExactForm>();
  // Only a real root without a partner can join a pair. The inner loop asks this again for i, so
  // it stops once i is paired.
  const isOpen = (i: number): boolean => roots[i]!.im.isZero() && !forms.has(i);
  for (let i = 0; i < roots.length; i++) {
    for (let j = i + 1; j < roots.length && isOpen(i); j++) {
      const pair = isOpen(j) ? pairForms(roots[i]!.re, roots[j]!.re, options) : undefined;
      if (pair) forms.set(i, pair[0]).set(j, pair[1]);
    }
  }
  return roots.map((root, i) => [`x${i + 1}`, forms.get(i) ?? rootForm(root, options)]);
}

function polynomial(machine: Casio991Machine, coefficients: readonly DecNum[]): readonly NamedForm[] {
  const [a, b, c] = coefficients as [DecNum, DecNum, DecNum];
  const options = machine.dispOpts(true);
  // A zero here would lower the degree, so it ends in an error before a solver runs.
  if (a.isZero()) return raiseCalcError("DOMAIN");
  if (coefficients.length === 3) {
    const { roots, vertex } = quadResult(a, b, c, options);
    return [...roots, ...vertex];
  }
  const whole = wholeCoefficients(coefficients).coefficients;
  return rootForms(
    guardNumLib(() => polyRootsExact(whole)),
    options,
  );
}

function polynomialForm(machine: Casio991Machine, degree: number): void {
  const fields = coefficientNames.slice(0, degree + 1).map((name) => valueField(name, "0"));
  machine.form(`Polynomial ${degree}`, fields, (values) =>
    showForms(machine, polynomial(machine, realNumbers(values))),
  );
}

const powers = { 2: "²", 3: "³", 4: "⁴" } as const;

export function equationMenu(machine: Casio991Machine): void {
  const sizeMenu = (
    title: string,
    label: (size: (typeof sizes)[number]) => string,
    open: (machine: Casio991Machine, size: number) => void,
  ) =>
    machine.menu(
      title,
      sizes.map((size) => ({ key: String(size), label: label(size), run: () => open(machine, size) })),
    );
  machine.keptMenu([
    {
      label: "Simul Equation",
      run: () => sizeMenu("Number of Unknowns?", (size) => `${size} Unknowns`, simultaneousForm),
    },
    { label: "Polynomial", run: () => sizeMenu("Degree?", (size) => `ax${powers[size]}+…`, polynomialForm) },
  ]);
}
