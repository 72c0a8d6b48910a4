import type { Ti84Machine } from "../machine.ts";
import { editableNumber } from "../numberText.ts";
import { tokenizeEntry } from "../tokens.ts";

type Term = readonly [coefficient: number, suffix: string];

/** `2X²−3X+1`, ready to be typed. */
export const regTermsText = (terms: readonly Term[]): string =>
  terms
    .map(([coefficient, suffix], index) => {
      if (index === 0) return editableNumber(coefficient) + suffix;
      return (coefficient < 0 ? "−" : "+") + editableNumber(Math.abs(coefficient)) + suffix;
    })
    .join("");

const powers = ["", "X", "X²", "X^3", "X^4"];

/** A polynomial from its highest power down. Powers that it lacks are left out, the constant never. */
export function polyRegText(coefficients: readonly number[]): string {
  const degree = coefficients.length - 1;
  const terms = coefficients.map((value, index): Term => [value, powers[degree - index] ?? ""]);
  return regTermsText(terms.filter(([value, suffix]) => value !== 0 || suffix === ""));
}

export const isRegressionSlot = (name: string): boolean => /^Y[0-9]$/.test(name);

/** Keeps an equation as RegEQ and, when a function slot is named, puts it there to be graphed. */
export function storeRegEq(machine: Ti84Machine, equation: string, slot = ""): void {
  machine.regEq = equation;
  if (isRegressionSlot(slot)) machine.changeSlot(slot, { toks: tokenizeEntry(equation), on: true });
}
