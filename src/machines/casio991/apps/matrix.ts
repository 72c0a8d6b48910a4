/*
 * Builds the OPTN menus of the matrix and vector applications from two MatrixKind descriptions.
 * Define asks for a size first, while Edit goes straight to the elements of a value that exists.
 * Both end in elementForm, which writes the whole value back to machine.env.mats. Vectors are kept
 * there as matrices of one row, in slots of their own, so defining one leaves the matrices alone.
 */
import { type DecNum, formatNumber, realValue } from "../../../numeric/index.ts";
import { tokenItem } from "../../natural/editor/items.ts";
import { valueField } from "../../natural/views/form.ts";
import type { MenuItem } from "../../natural/views/menu.ts";
import { typing } from "../entry.ts";
import type { Casio991Machine } from "../machine.ts";
import { settingsFormat } from "../settings.ts";
import { realNumbers } from "./exactPage.ts";

/** What the Matrix and the Vector application differ in. Both keep their values in the environment's matrices. */
interface MatrixKind {
  readonly noun: string;
  readonly prefix: string;
  /** The environment's names for the four values A to D. */
  readonly slots: readonly string[];
  /** What OPTN inserts besides the names: label, display and source. */
  readonly functions: readonly (readonly [label: string, display: string, source: string])[];
  /** Asks for the size of a new value. */
  readonly askSize: (
    machine: Casio991Machine,
    name: string,
    onSize: (rows: number, columns: number) => void,
  ) => void;
}

function sizeMenu(
  machine: Casio991Machine,
  title: string,
  labels: readonly string[],
  onSize: (index: number) => void,
): void {
  machine.menu(
    title,
    labels.map((label, index) => ({ label, run: () => onSize(index) })),
  );
}

const matrices: MatrixKind = {
  noun: "Matrix",
  prefix: "Mat",
  slots: ["A", "B", "C", "D"],
  functions: [
    ["Determinant", "Det(", "det("],
    ["Transposition", "Trn(", "nsTrn("],
    ["Identity", "Identity(", "identity("],
  ],
  // The menus report an index from 0: choosing 2 rows and 3 columns gives 1 and 2, and onSize gets
  // 2 and 3.
  askSize: (machine, name, onSize) => {
    const counts = ["1", "2", "3", "4"];
    sizeMenu(machine, `${name} Rows?`, counts, (row) =>
      sizeMenu(machine, `${name} Columns?`, counts, (column) => onSize(row + 1, column + 1)),
    );
  },
};

const vectors: MatrixKind = {
  noun: "Vector",
  prefix: "Vct",
  slots: ["F", "G", "H", "I"],
  functions: [
    ["Dot Product", "DotP(", "nsDot("],
    ["Cross Product", "CrossP(", "nsCross("],
    ["Angle", "Angle(", "nsAngle("],
    ["Unit Vector", "UnitV(", "nsUnitV("],
  ],
  // A vector is a single row, and index 0 means two elements, hence the 2 added.
  askSize: (machine, name, onSize) =>
    sizeMenu(machine, `${name} Dimension?`, ["2 Elements", "3 Elements"], (index) => onSize(1, index + 2)),
};

/** An untouched element keeps all its digits: its text is only what the display has room for. */
function elementField(machine: Casio991Machine, label: string, element: DecNum | undefined) {
  // There is no element when the slot is empty or when the new size reaches beyond the old one.
  if (!element) return valueField(label, "0");
  return valueField(label, formatNumber(element, settingsFormat(machine.set)), realValue(element));
}

function elementForm(
  machine: Casio991Machine,
  slot: string,
  name: string,
  rows: number,
  columns: number,
): void {
  // The old value is read after Define too, so places that lie within both sizes keep their
  // elements: a 2×2 matrix defined anew as 3×3 starts with its four numbers and five zeros.
  const present = machine.env.mats[slot];
  // Places run row by row: with 3 columns, i = 4 gives row 1, column 1, counted from 0. The
  // callback below cuts the values in the same order, so the two must change together.
  const places = Array.from(
    { length: rows * columns },
    (_, i) => [Math.floor(i / columns), i % columns] as const,
  );
  const fields = places.map(([row, column]) => {
    // A single row leaves out the row number: VctA2, but MatA12 for the second column of a larger
    // matrix.
    const label = rows === 1 ? `${name}${column + 1}` : `${name}${row + 1}${column + 1}`;
    return elementField(machine, label, present?.[row]?.[column]);
  });
  machine.form(name, fields, (values) => {
    const numbers = realNumbers(values);
    // The slot is replaced only here, after all values have passed realNumbers, so a value that
    // fails there leaves the old matrix whole.
    machine.env.mats[slot] = Array.from({ length: rows }, (_, row) =>
      numbers.slice(row * columns, (row + 1) * columns),
    );
    machine.closeAll();
  });
}

/**
 * The letter comes from the position and not from the slot: the vector in slot F is shown as VctA.
 */
const nameOf = ({ prefix }: MatrixKind, index: number): string => `${prefix}${"ABCD"[index]}`;

function chooseSlot(machine: Casio991Machine, kind: MatrixKind, keepsSize: boolean): void {
  const open = (slot: string, name: string) => {
    const value = machine.env.mats[slot];
    // Edit falls back to asking for a size when the slot has no rows yet.
    if (keepsSize && value?.[0]) elementForm(machine, slot, name, value.length, value[0].length);
    else kind.askSize(machine, name, (rows, columns) => elementForm(machine, slot, name, rows, columns));
  };
  machine.menu(
    undefined,
    kind.slots.map((slot, index) => ({
      label: nameOf(kind, index),
      run: () => open(slot, nameOf(kind, index)),
    })),
  );
}

function optionsOf(kind: MatrixKind): (machine: Casio991Machine) => MenuItem[] {
  return (machine) => {
    // The entry shows the name but carries the slot as its source: VctA stands for [F].
    const names = kind.slots.map(
      (slot, index): MenuItem =>
        typing(machine, nameOf(kind, index), tokenItem(nameOf(kind, index), `[${slot}]`)),
    );
    // MatAns and VctAns differ only in what is displayed; both read the same Ans.
    const answer = `${kind.prefix}Ans`;
    return [
      { label: `Define ${kind.noun}`, run: () => chooseSlot(machine, kind, false) },
      { label: `Edit ${kind.noun}`, run: () => chooseSlot(machine, kind, true) },
      ...names,
      typing(machine, answer, tokenItem(answer, "Ans")),
      ...kind.functions.map(([label, display, source]) => typing(machine, label, tokenItem(display, source))),
    ];
  };
}

export const matrixOptions = optionsOf(matrices);
export const vectorOptions = optionsOf(vectors);
