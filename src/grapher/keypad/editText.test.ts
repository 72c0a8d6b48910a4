/*
 * Checks the caret edits with a table whose rows hold a field, an edit and the expected result,
 * all written with "|" for the caret. Rows that type a key find it by its label in the keypad's
 * own tables, so a changed text or caret there shows up here as well.
 */
import { expect, test } from "vitest";
import { deleteBack, type Edited, type Field, insertAtCaret, moveCaret } from "./editText.ts";
import { functionKeys, mainKeys } from "./keys.ts";

/** A field written with "|" at the caret, or around the selection. */
function fieldOf(text: string): Field {
  // One bar leaves `after` undefined and gives a bare caret. Two bars enclose a selection: "x|yz|"
  // starts at 1 and ends at 3.
  const [before = "", selected = "", after] = text.split("|");
  const start = before.length;
  return after === undefined
    ? { text: before + selected, start, end: start }
    : { text: before + selected + after, start, end: start + selected.length };
}

const shown = ({ text, caret }: Edited) => `${text.slice(0, caret)}|${text.slice(caret)}`;

function type(label: string) {
  const key = [...mainKeys, ...functionKeys].find((other) => other.label === label)!;
  return (field: Field) => insertAtCaret(field, key.text!, key.caret);
}

test.each([
  ["|", type("("), "(|)"],
  ["(|)", type(")"), "()|"],
  ["((|)", type(")"), "(()|)"],
  ["y=|ab|c", type("√"), "y=sqrt(|)c"],
  ["|", type("∫"), "int(|, t, 0, x)"],
  ["|", type("Σ"), "sum(|, n, 1, 10)"],
  ["x|", type("a²"), "x^2|"],
  ["|x", deleteBack, "|x"],
  ["xy|", deleteBack, "x|"],
  ["x|yz|", deleteBack, "x|"],
  ["x|", (field: Field) => moveCaret(field, 1), "x|"],
  ["x|yz|", (field: Field) => moveCaret(field, -1), "x|yz"],
])("%s becomes %3$s", (before, edit, after) => {
  expect(shown(edit(fieldOf(before)))).toBe(after);
});
