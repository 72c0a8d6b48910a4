import { withCommonPoint } from "../evaluate/index.ts";

/** The text of a field for numbers as a graph keeps it. Only a comma may become a point: the caret stays where it is. */
export function typedNumber(input: HTMLInputElement): string {
  const text = withCommonPoint(input.value);
  if (text !== input.value) {
    const caret = input.selectionStart;
    input.value = text;
    input.setSelectionRange(caret, caret);
  }
  return text;
}
