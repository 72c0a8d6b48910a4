/*
 * Lets a person pick, size, fill and delete the matrices stored in `machine.env.mats`. The list
 * opens the grid for a defined matrix and the size form for one without rows; executing the form
 * stores the resized matrix and goes on to the grid. Every screen reads the matrix by name when it
 * needs it, so a change made in one shows in the others.
 */
import { DEC_ZERO, expectReal, raiseCalcError } from "../../../numeric/index.ts";
import type { CasioCgMachine } from "../machine.ts";
import { CellGrid, type Cells } from "../views/cellGrid.ts";
import { ParameterList } from "../views/parameterList.ts";

export const matrixNames = ["A", "B", "C", "D", "E", "F"] as const;

export type MatrixName = (typeof matrixNames)[number];

const LARGEST_SIZE = 9;

const numbers = (count: number): string[] => Array.from({ length: count }, (_, i) => String(i + 1));

const rowsOf = ({ env }: CasioCgMachine, name: MatrixName): Cells => env.mats[name] ?? [];

/** The matrices with their sizes, to edit, resize and delete. */
export function matrixList(machine: CasioCgMachine): void {
  // Reads `list`, which is declared below, so it may be called only after the list exists, as the
  // soft keys do.
  const selected = (): MatrixName => matrixNames[list.sel]!;
  const list: ParameterList = new ParameterList(machine, {
    title: "Matrix",
    rows: () =>
      matrixNames.map((name) => {
        const rows = rowsOf(machine, name);
        const isDefined = rows.length > 0;
        return {
          label: `Mat ${name}`,
          info: isDefined ? `${rows.length}×${rows[0]!.length}` : "None",
          run: () => (isDefined ? editMatrix(machine, name) : sizeForm(machine, name)),
        };
      }),
    items: [
      {
        label: "DEL",
        run: () => {
          // Without the property, `rowsOf` gives an empty array and the row shows None.
          delete machine.env.mats[selected()];
        },
      },
      { label: "DIM", run: () => sizeForm(machine, selected()) },
    ],
  });
  machine.push(list);
}

/** Asks for the size. What is typed counts only once it is executed. */
function sizeForm(machine: CasioCgMachine, name: MatrixName): void {
  const old = rowsOf(machine, name);
  // An undefined matrix starts at 2×2. `||` is needed because its length is 0, not undefined.
  const size = { m: old.length || 2, n: old[0]?.length || 2 };
  const sizeRow = (label: "m" | "n") => ({
    label,
    value: String(size[label]),
    set: (value: Parameters<typeof expectReal>[0]) => {
      const typed = expectReal(value);
      // Whole numbers from 1 to 9 pass; 0, 2.5 and 10 raise the error before `size` changes.
      if (!typed.isInteger() || typed.lt(1) || typed.gt(LARGEST_SIZE)) raiseCalcError("DIM MISMATCH");
      size[label] = typed.toNumber();
    },
  });
  const execute = (): void => {
    const before = rowsOf(machine, name);
    // Cells that exist in both sizes keep their numbers: from 2×2 to 3×2 the third row is zeros,
    // and back to 2×2 drops it.
    machine.env.mats[name] = Array.from({ length: size.m }, (_, row) =>
      Array.from({ length: size.n }, (_, column) => before[row]?.[column] ?? DEC_ZERO),
    );
    // The form goes before the grid opens, so that the matrix list lies under the grid.
    machine.removeView(form);
    editMatrix(machine, name);
  };
  const form = new ParameterList(machine, {
    title: `Mat ${name}`,
    rows: () => [sizeRow("m"), sizeRow("n"), { label: "Execute", run: execute }],
  });
  machine.push(form);
}

function editMatrix(machine: CasioCgMachine, name: MatrixName): void {
  machine.push(
    new CellGrid(machine, {
      header: numbers,
      numbered: true,
      cells: () => rowsOf(machine, name),
      change: (cells) => {
        // The rows are copied, so the stored matrix shares no row array with the grid's.
        machine.env.mats[name] = cells.map((row) => [...row]);
      },
    }),
  );
}
