/*
 * Solves a proportion for its missing term. ratioMenu offers the layouts, solveProportion asks for
 * the three known terms and divides the pair that missing returns, and showForms displays X.
 */
import { type DecNum, exactOrDecimal, raiseCalcError, round14 } from "../../../numeric/index.ts";
import { valueField } from "../../natural/views/form.ts";
import type { Casio991Machine } from "../machine.ts";
import { realNumbers, showForms } from "./exactPage.ts";

interface Proportion {
  readonly label: string;
  readonly names: readonly string[];
  /** The missing term as numerator and denominator. */
  readonly missing: (a: DecNum, b: DecNum, known: DecNum) => readonly [DecNum, DecNum];
}

/**
 * The order of names must match the parameters of missing. For 2:3=X:6 the first layout returns
 * 2·6 = 12 and 3, so X is 4.
 */
const proportions: readonly Proportion[] = [
  { label: "A:B=X:D", names: ["A", "B", "D"], missing: (a, b, d) => [a.times(d), b] },
  { label: "A:B=C:X", names: ["A", "B", "C"], missing: (a, b, c) => [b.times(c), a] },
];

function solveProportion(machine: Casio991Machine, { label, names, missing }: Proportion): void {
  const fields = names.map((name) => valueField(name, "0"));
  machine.form(label, fields, (values) => {
    const [a, b, known] = realNumbers(values) as [DecNum, DecNum, DecNum];
    const [numerator, denominator] = missing(a, b, known);
    // Which term divides depends on the layout, so the check follows missing. A form left at its
    // zeros ends here.
    if (denominator.isZero()) raiseCalcError("DOMAIN");
    const x = round14(numerator.div(denominator));
    showForms(machine, [["X", exactOrDecimal(x, machine.dispOpts(true))]]);
  });
}

export function ratioMenu(machine: Casio991Machine): void {
  machine.keptMenu(
    proportions.map((proportion) => ({
      label: proportion.label,
      run: () => solveProportion(machine, proportion),
    })),
  );
}
