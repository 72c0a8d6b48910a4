import type { MathNode } from "../../../base/mathNode.ts";
import { type CalcValue, raiseCalcError } from "../../../numeric/index.ts";
import type { ScreenLine } from "../../screen.ts";
import { type EditItem, type EditItems, tokenItem } from "../editor/items.ts";
import { MathEditor } from "../editor/mathEditor.ts";
import { visibleRows } from "./scrolling.ts";
import type { ViewHost } from "./viewHost.ts";

/** A field whose expression is evaluated. */
export interface ValueField {
  readonly label: string;
  readonly ed: MathEditor;
  /** Shown while nothing is typed. */
  def?: string | undefined;
  /** What `def` stands for, with all its digits. Without it, the text itself is evaluated. */
  value?: CalcValue | undefined;
  /** What the editor holds when `value` has been written into it. */
  written?: EditItems;
}

/** A field whose editor is handed over as it is, such as one for a function of x. */
export interface RawField {
  readonly label: string;
  readonly ed: MathEditor;
  readonly raw: true;
}

export interface ChoiceField {
  readonly label: string;
  readonly choices: readonly string[];
  choice: number;
}

export type FormField = ValueField | RawField | ChoiceField;

type ValueOf<Field> = Field extends ChoiceField ? number : Field extends RawField ? MathEditor : CalcValue;

/** What a submitted form hands over: the index of a choice, an editor, or a value. */
export type FormValues<Fields extends readonly FormField[]> = {
  readonly [Index in keyof Fields]: ValueOf<Fields[Index]>;
};

export interface FormView {
  readonly kind: "form";
  readonly title?: string | undefined;
  readonly fields: readonly FormField[];
  sel: number;
  /** Evaluates every field and hands the values over. Whoever receives them closes the form. */
  submit(): void;
}

export const valueField = (label: string, def?: string, value?: CalcValue): ValueField => ({
  label,
  ed: new MathEditor(),
  def,
  value,
});

export const rawField = (label: string, ed: MathEditor): RawField => ({ label, ed, raw: true });

export const choiceField = (label: string, choices: readonly string[], choice = 0): ChoiceField => ({
  label,
  choices,
  choice,
});

export function fieldValue(host: ViewHost, field: FormField): number | MathEditor | CalcValue {
  if ("choices" in field) return field.choice;
  if ("raw" in field) return field.ed;
  const isUntouched = field.ed.isEmpty() || field.ed.items() === field.written;
  if (isUntouched && field.value) return field.value;
  if (!field.ed.isEmpty()) return host.evalSrc(field.ed.linearize());
  return field.def ? host.evalSrc(field.def) : raiseCalcError("SYNTAX");
}

/** A real number as the items that a person would type, with the model's own minus sign. */
function valueItems(host: ViewHost, value: CalcValue): readonly EditItem[] | undefined {
  if (value.k !== "real") return undefined;
  const digits = value.v.toSignificantDigits(14).abs().toFixed();
  const typed = value.v.isNeg() && !value.v.isZero() ? host.itemFor("neg", new MathEditor()) : null;
  const sign = typed === null ? [] : "k" in typed ? [typed] : typed;
  return [...sign, ...Array.from(digits, (digit) => tokenItem(digit))];
}

/** Turns a typed expression into the number that it gives. */
function settle(host: ViewHost, field: FormField): void {
  if (!("ed" in field) || "raw" in field || field.ed.isEmpty() || field.ed.items() === field.written) return;
  const value = host.evalSrc(field.ed.linearize());
  field.def = host.fmtShort(value).text;
  field.value = value;
  const items = valueItems(host, value);
  if (!items) return;
  field.ed.load(items);
  field.written = items;
}

export function formAction(host: ViewHost, view: FormView, action: string): void {
  const field = view.fields[view.sel];
  if (!field) {
    if (host.isBack(action)) host.pop();
    return;
  }
  const last = view.fields.length - 1;
  switch (action) {
    case "up":
      view.sel = Math.max(0, view.sel - 1);
      return;
    case "down":
      view.sel = Math.min(last, view.sel + 1);
      return;
    case "enter":
      settle(host, field);
      if (view.sel < last) view.sel++;
      else view.submit();
      return;
  }
  if ("choices" in field) {
    const { choices, choice } = field;
    if (action === "left") field.choice = (choice - 1 + choices.length) % choices.length;
    else if (action === "right") field.choice = (choice + 1) % choices.length;
    else if (host.isBack(action)) host.pop();
    return;
  }
  if (action === "clear" && !field.ed.isEmpty()) field.ed.clear();
  else if (host.isBack(action)) host.pop();
  else if (action !== "del" || !field.ed.isEmpty()) host.editAction(field.ed, action);
}

const row = (...c: MathNode[]): MathNode => ({ t: "row", c });

/** More choices than these don't fit a line: then it shows only the chosen one. */
const MOST_CHOICES_SHOWN = 12;

function choicesText({ choices, choice }: ChoiceField): string {
  const shown = choices.map((text, index) => (index === choice ? `[${text}]` : text));
  return shown.length > MOST_CHOICES_SHOWN ? (shown[choice] ?? "") : shown.join(" ");
}

function fieldLine(field: FormField, isSelected: boolean): ScreenLine {
  if ("choices" in field) {
    const { length } = field.label;
    const text = `${field.label}: ${choicesText(field)}`;
    if (!isSelected) return { text, math: text };
    return { text, cursorCol: length, math: row(field.label, { t: "cursor" }, text.slice(length)) };
  }
  const label = `${field.label}=`;
  if (field.ed.isEmpty()) {
    const def = ("def" in field && field.def) || "";
    const text = label + def;
    return isSelected
      ? { text, cursorCol: label.length, math: row(label, { t: "cursor" }, def) }
      : { text, math: text };
  }
  const { text, math, col } = field.ed.render(isSelected);
  const line = { text: label + text, math: row(label, math) };
  return isSelected ? { ...line, cursorCol: label.length + col } : line;
}

export function formLines({ title, fields, sel }: FormView, rows: number): ScreenLine[] {
  const header: ScreenLine[] = title === undefined ? [] : [{ text: title, inverse: true }];
  const { first, shown } = visibleRows(fields, sel, rows - header.length);
  return [...header, ...shown.map((field, offset) => fieldLine(field, first + offset === sel))];
}
