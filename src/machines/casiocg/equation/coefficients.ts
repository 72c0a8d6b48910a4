/*
 * Lets the user fill a grid with coefficients and shows the solutions on a page. openSimultaneous
 * and openPolynomial differ only in the grid's size and in the function that solves it; openGrid
 * holds the cells and runs that function when SOLVE is chosen. Solvers return names with forms,
 * which showForms writes as lines.
 */
import {
  DEC_ZERO,
  DecNum,
  type ExactForm,
  formatExact,
  makeComplex,
  polyRoots,
  raiseCalcError,
} from "../../../numeric/index.ts";
import { guardNumLib } from "../../natural/builtIns/index.ts";
import { type NamedForm, quadResult, wholeCoefficients } from "../../natural/quadratic.ts";
import { solveSimultaneous } from "../../natural/simultaneous.ts";
import type { ScreenLine } from "../../screen.ts";
import type { CasioCgMachine } from "../machine.ts";
import { CellGrid, type Cells } from "../views/cellGrid.ts";
import { PageView } from "../views/page.ts";

const letters = ["a", "b", "c", "d", "e", "f", "g"] as const;
const unknowns = ["X", "Y", "Z", "T", "U", "V"] as const;

function showForms(machine: CasioCgMachine, title: string, forms: readonly NamedForm[]): void {
  const isMath = machine.set.io === "Math";
  const lines = forms.map(
    ([name, { text, math }]): ScreenLine => ({
      text: `${name}=${text}`,
      ...(isMath && { math: { t: "row", c: [`${name}=`, math] } }),
    }),
  );
  machine.push(new PageView(machine, [{ text: title }, ...lines]));
}

const zeros = (rows: number, columns: number): Cells =>
  Array.from({ length: rows }, () => Array.from({ length: columns }, () => DEC_ZERO));

/** Asks for coefficients and solves what they make. */
function openGrid(
  machine: CasioCgMachine,
  title: string,
  empty: Cells,
  solve: (cells: Cells) => readonly NamedForm[],
): void {
  // The table is replaced and not written into, so CLEAR can hand back the same empty one. SOLVE
  // reads the variable when it runs and so gets the latest cells.
  let cells = empty;
  const change = (changed: Cells): void => {
    cells = changed;
  };
  machine.push(
    new CellGrid(machine, {
      header: (columns) => letters.slice(0, columns),
      cells: () => cells,
      change,
      items: (grid) => [
        { label: "SOLVE", run: () => showForms(machine, title, solve(cells)) },
        { label: "DELETE", run: () => grid.set(DEC_ZERO) },
        { label: "CLEAR", run: () => change(empty) },
      ],
    }),
  );
}

/**
 * One row per equation, with the constant in the last column: 3, 0, 1 and 0, 1, 1 give X=1/3 and
 * Y=1.
 */
export const openSimultaneous = (machine: CasioCgMachine, count: number): void =>
  openGrid(machine, `Simul ${count}`, zeros(count, count + 1), (cells) =>
    solveSimultaneous(cells).map((x, i) => [unknowns[i]!, machine.exact(x)]),
  );

export const openPolynomial = (machine: CasioCgMachine, degree: number): void =>
  openGrid(machine, `Poly ${degree}`, zeros(1, degree + 1), ([coefficients = []]) =>
    polynomialForms(machine, coefficients),
  );

function polynomialForms(machine: CasioCgMachine, coefficients: readonly DecNum[]): readonly NamedForm[] {
  // The cast relies on a degree of at least 2. Above 2, only a is used from here.
  const [a, b, c] = coefficients as readonly [DecNum, DecNum, DecNum];
  // With a leading 0 the equation would have a lower degree than its title says.
  if (a.isZero()) return raiseCalcError("DOMAIN");
  const options = machine.dispOpts(true);
  if (coefficients.length === 3) return quadResult(a, b, c, options).roots;
  const whole = wholeCoefficients(coefficients).coefficients.map((x) => x.toNumber());
  // Real roots come first, then by real and imaginary part: x³=1 gives 1, then −0.5−0.866i, then
  // −0.5+0.866i.
  return guardNumLib(() => polyRoots(whole))
    .sort((p, q) => Number(p.im !== 0) - Number(q.im !== 0) || p.re - q.re || p.im - q.im)
    .map(({ re, im }, i) => {
      const form: ExactForm = formatExact(makeComplex(tidyPart(re), tidyPart(im)), options)[0]!;
      return [`x${i + 1}`, form];
    });
}

/** 2 for 1.99999999999998, while √2 keeps its digits, so that it is recognised. */
function tidyPart(x: number): DecNum {
  // √3 still has 12 digits here, 1.73205080757, so it is returned with 14, as 1.7320508075689.
  const short = new DecNum(x.toPrecision(12));
  return short.sd() <= 10 ? short : new DecNum(x.toPrecision(14));
}
