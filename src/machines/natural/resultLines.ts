import type { ExactForm } from "../../numeric/index.ts";
import type { ScreenLine } from "../screen.ts";

/** A result on the right of the display. Of several lines, as a matrix has them, the columns stand under each other. */
export function resultLines(forms: readonly ExactForm[]): ScreenLine[] {
  if (forms.length === 1) return forms.map(({ text, math }) => ({ text, math, align: "right" }));
  const length = Math.max(...forms.map(({ text }) => text.length));
  return forms.map(({ text }) => ({ text: text.padEnd(length), align: "right", columns: true }));
}

/** A result in the one line that the history has for it. */
export const resultText = (forms: readonly ExactForm[]): string => forms.map(({ text }) => text).join(" ");
