/*
 * Helpers for form-based applications: one turns typed values into real numbers, the other shows
 * named results on an info page, adding the typeset form only while mathIn is on.
 */
import { type CalcValue, type DecNum, expectReal } from "../../../numeric/index.ts";
import type { NamedForm } from "../../natural/quadratic.ts";
import type { Casio991Machine } from "../machine.ts";

/** A page of solutions, each with its name. */
export function showForms(machine: Casio991Machine, forms: readonly NamedForm[]): void {
  machine.info(
    forms.map(([name, { text, math }]) => ({
      text: `${name}=${text}`,
      ...(machine.mathIn && { math: { t: "row", c: [`${name}=`, math] } as const }),
    })),
  );
}

export const realNumbers = (values: readonly CalcValue[]): DecNum[] =>
  values.map((value) => expectReal(value));
