import { type Matrix42, type Value42, v42Real } from "../value42/index.ts";
import { finishEntry, isTyping } from "./entry.ts";
import { fail } from "./errors.ts";
import type { Hp42s } from "./machine.ts";
import { withElement, withNewRow, withoutRow } from "./matrixShape.ts";
import { pushMenu, topMenu } from "./menus/menuStack.ts";
import type { MatrixEditor } from "./state.ts";

/** Opens the editor on the matrix in X, or on that of a variable. */
export function openEditor(m: Hp42s, name: string | null): void {
  finishEntry(m, true);
  const value = name === null ? m.st.x : (m.vars.get(name) ?? fail("Nonexistent"));
  const matrix = value.t === "m" ? value : fail("Invalid Type");
  closeEditor(m);
  showElement(m, { target: name, m: matrix, i: 0, saved: m.st.x });
  if (topMenu(m) !== "edit") pushMenu(m, "edit");
}

function showElement(m: Hp42s, editor: MatrixEditor): void {
  m.editor = editor;
  m.st.x = v42Real(editor.m.d[editor.i]!);
  m.st.lift = false;
}

/** Nothing has been done with the element yet: a minus that is typed there begins a number, as in a list. */
export function awaitsElement(m: Hp42s): boolean {
  const { editor, st, prompt, alphaOn, prgm, base } = m;
  const isUntouched = editor !== null && st.x.t === "r" && st.x.v === editor.m.d[editor.i];
  return isUntouched && !isTyping(m) && !prompt && !alphaOn && !prgm && base === 10;
}

/** The matrix with the number in X as its current element. */
function withX({ st }: Hp42s, { m: matrix, i }: MatrixEditor): Matrix42 | undefined {
  return st.x.t === "r" ? withElement(matrix, i, st.x.v) : undefined;
}

/** Edits the matrix after the number in X has become an element. */
const afterStoring =
  (edit: (editor: MatrixEditor) => MatrixEditor) =>
  (m: Hp42s): void => {
    if (!m.editor) return;
    finishEntry(m, false);
    showElement(m, edit({ ...m.editor, m: withX(m, m.editor) ?? fail("Invalid Type") }));
  };

const move = (distance: (matrix: Matrix42) => number) =>
  afterStoring((editor) => {
    const { length } = editor.m.d;
    return { ...editor, i: (editor.i + distance(editor.m) + length) % length };
  });

export const nextElement = move(() => 1);
export const previousElement = move(() => -1);
export const rowBelow = move(({ c }) => c);
export const rowAbove = move(({ c }) => -c);

const rowOf = ({ m, i }: MatrixEditor): number => Math.floor(i / m.c);

export const insertRow = afterStoring((editor) => {
  const row = rowOf(editor);
  return { ...editor, m: withNewRow(editor.m, row), i: row * editor.m.c };
});

/** What was typed into the row goes with it. */
export function deleteRow(m: Hp42s): void {
  const { editor } = m;
  if (!editor || editor.m.r === 1) return;
  finishEntry(m, false);
  const row = rowOf(editor);
  const rest = withoutRow(editor.m, row);
  showElement(m, { ...editor, m: rest, i: Math.min(row, rest.r - 1) * rest.c });
}

/** What X and the variables are once the editor closes. */
export function afterEditing(m: Hp42s, editor: MatrixEditor): { x: Value42; vars: Hp42s["vars"] } {
  // What can't be an element stays out; the other elements are kept.
  const matrix = withX(m, editor) ?? editor.m;
  if (editor.target === null) return { x: matrix, vars: m.vars };
  return { x: editor.saved, vars: new Map(m.vars).set(editor.target, matrix) };
}

export function closeEditor(m: Hp42s): void {
  const { editor } = m;
  if (!editor) return;
  finishEntry(m, false);
  if (!withX(m, editor)) m.msg = "Invalid Type";
  const { x, vars } = afterEditing(m, editor);
  m.editor = null;
  m.vars = vars;
  m.st.x = x;
  m.st.lift = true;
}
