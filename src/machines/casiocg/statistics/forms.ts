/*
 * Builds parameter lists from descriptions of forms and runs their calculations. Numbers typed or
 * chosen go into machine.st.memo under the form's title, and rows as well as calculations read
 * them back from there with defaults for the rest. A form therefore shows its former values when
 * it is opened again. Executing checks the fields that must be positive, computes inside statGuard
 * and shows the results.
 */
import { type CalcValue, expectReal, raiseCalcError } from "../../../numeric/index.ts";
import type { CasioCgMachine } from "../machine.ts";
import type { SoftKeyItem } from "../softKeys.ts";
import { ParameterList, type ParameterRow } from "../views/parameterList.ts";
import { statGuard } from "./guard.ts";
import { expectFrequencyList, expectList, listLabel } from "./lists.ts";
import { type ResultPair, showResults } from "./results.ts";

/** The values that forms ask for. */
export type FieldKey =
  | ("x" | "s" | "mu" | "lo" | "up" | "tail" | "area" | "df" | "d1" | "d2" | "N" | "p" | "k")
  | ("data" | "alt" | "c" | "mu0" | "p0" | "s1" | "s2" | "pooled" | "x1" | "x2" | "n" | "n1" | "n2")
  | ("l" | "l1" | "l2" | "f" | "f1" | "f2" | "xb" | "xb1" | "xb2" | "sx" | "sx1" | "sx2" | "mat");

export interface FormField {
  /**
   * Names the value both in the memo and for compute, so the fields of one form need different
   * keys.
   */
  readonly key: FieldKey;
  readonly label: string;
  /**
   * For a field with choices this is the position of a choice, and for a list field the number
   * that stands for the list.
   */
  readonly default: number;
  /** A number, unless the field takes the number of a list or one of several choices. */
  readonly takes?: "positive" | "list" | "frequencies" | readonly string[];
}

/**
 * The type promises every key, but valuesOf fills in only the form's fields and what is
 * remembered. A compute function should read no others.
 */
export type FormValues = Readonly<Record<FieldKey, number>>;

export interface StatForm {
  /** The soft key's label. */
  readonly label: string;
  /**
   * Heads the form and its results, and is the key of its remembered values.
   */
  readonly title: string;
  /** May depend on what was chosen so far. */
  readonly fields: readonly FormField[] | ((values: FormValues) => readonly FormField[]);
  readonly compute: (values: FormValues, machine: CasioCgMachine) => readonly ResultPair[];
}

/**
 * Leaves takes out altogether when none is given, so the field counts as a plain number.
 */
export const field = (
  key: FieldKey,
  label: string,
  defaultValue = 0,
  takes?: FormField["takes"],
): FormField => ({ key, label, default: defaultValue, ...(takes && { takes }) });

/**
 * Infinity and NaN raise an error here, before they can be stored.
 */
function expectFinite(value: CalcValue): number {
  const x = expectReal(value).toNumber();
  return Number.isFinite(x) ? x : raiseCalcError("DATA TYPE");
}

/** The fields of a form. What wasn't chosen yet counts as the first choice. */
const fieldsOf = ({ fields }: StatForm, values: FormValues): readonly FormField[] =>
  typeof fields === "function" ? fields(values) : fields;

/** What is remembered of a form, with the defaults for all the rest. */
function valuesOf({ st }: CasioCgMachine, form: StatForm): FormValues {
  const typed = (st.memo.get(form.title) ?? {}) as FormValues;
  // The fields are chosen by what was typed alone, as the defaults aren't known yet.
  const defaults = fieldsOf(form, typed).map((entry) => [entry.key, entry.default]);
  // What was typed wins over the defaults. Values of fields that are hidden at the moment stay in
  // the record.
  return { ...Object.fromEntries(defaults), ...typed };
}

function fieldRow(machine: CasioCgMachine, form: StatForm, { key, label, takes }: FormField): ParameterRow {
  const value = valuesOf(machine, form)[key];
  // Merges the one value into the record in the memo as it is at that time, so changes made
  // through other rows aren't lost.
  const store = (changed: number): void => {
    const { memo } = machine.st;
    memo.set(form.title, { ...memo.get(form.title), [key]: changed });
  };
  // Of the kinds of takes only the list of choices is an object; the others are strings, or
  // undefined for a number.
  if (typeof takes === "object") return { label, choices: takes, choice: value, choose: store };
  if (takes === "list") return { label, value: listLabel(value), set: (typed) => store(expectList(typed)) };
  if (takes === "frequencies") {
    return { label, value: listLabel(value), set: (typed) => store(expectFrequencyList(typed)) };
  }
  return { label, value: machine.num(value), set: (typed) => store(expectFinite(typed)) };
}

function execute(machine: CasioCgMachine, form: StatForm): void {
  const values = valuesOf(machine, form);
  // Looks only at the fields that the form shows now. A σ of 0 can be typed and stored, and raises
  // DOMAIN on executing.
  const isSound = fieldsOf(form, values).every(({ key, takes }) => takes !== "positive" || values[key] > 0);
  if (!isSound) raiseCalcError("DOMAIN");
  showResults(
    machine,
    form.title,
    statGuard(() => form.compute(values, machine)),
  );
}

function openForm(machine: CasioCgMachine, form: StatForm): void {
  const run = (): void => execute(machine, form);
  // Worked out anew at each call, because one choice may decide which fields follow it.
  const rows = (): ParameterRow[] => [
    ...fieldsOf(form, valuesOf(machine, form)).map((entry) => fieldRow(machine, form, entry)),
    { label: "Execute", run },
  ];
  machine.push(new ParameterList(machine, { title: form.title, rows, items: [{ label: "CALC", run }] }));
}

/** A soft key for a form, or for several of them. */
export type FormKey = StatForm | readonly [label: string, forms: readonly StatForm[]];

/**
 * A form opens directly, while a pair of label and forms becomes a key with further keys, made by
 * the same function.
 */
export const formItems = (machine: CasioCgMachine, keys: readonly FormKey[]): SoftKeyItem[] =>
  keys.map((key) =>
    "title" in key
      ? { label: key.label, run: () => openForm(machine, key) }
      : { label: key[0], sub: formItems(machine, key[1]) },
  );
