/*
 * Makes, resizes and measures whole matrices, and opens the matrix editor and the simultaneous
 * equations. Small wrappers check the operand's type before the v42 function sees it, and mark the
 * command for the history. Sizes come from the stack, with rows in Y and columns in X, and must be
 * whole numbers of at least 1.
 */
import { DEC_ZERO, DecNum } from "../../../numeric/index.ts";
import {
  type Matrix42,
  type Value42,
  v42Cross,
  v42Det,
  v42Dot,
  v42Fnorm,
  v42MatInv,
  v42Matrix,
  v42Real,
  v42Round,
  v42Transpose,
  v42Uvec,
} from "../../value42/index.ts";
import { variableArgument } from "../addresses.ts";
import { fail } from "../errors.ts";
import type { Hp42s } from "../machine.ts";
import { openEditor } from "../matrixEditor.ts";
import { matrixOfSize } from "../matrixShape.ts";
import { openSimultaneousEquations } from "../simultaneousEquations.ts";
import { binary, type Command, type CommandTable, plain, recorded, unary, wholeNumber } from "./command.ts";
import { size } from "./indexedMatrix.ts";

/**
 * A text gets the same error as a number here, unlike in measurable.
 */
const matrixOf = (value: Value42): Matrix42 => (value.t === "m" ? value : fail("Invalid Type"));

/** The commands that measure a matrix say of a text what those for numbers say. */
const measurable = (value: Value42): Matrix42 =>
  value.t === "s" ? fail("Alpha Data Is Invalid") : matrixOf(value);

const ofMatrix = (compute: (matrix: Matrix42) => Value42): Command =>
  recorded(unary((x) => compute(matrixOf(x))));
const ofMeasurable = (compute: (matrix: Matrix42) => Value42): Command =>
  recorded(unary((x) => compute(measurable(x))));
/**
 * Y is checked before X, so its error comes first when neither is a matrix.
 */
const ofMatrices = (compute: (y: Matrix42, x: Matrix42) => Value42): Command =>
  recorded(binary((y, x) => compute(matrixOf(y), matrixOf(x))));

/**
 * Row k covers the elements from k × c up to, but not including, (k + 1) × c. The sum is rounded
 * once, after the whole row. For RNRM the measure is the absolute value: the rows 1, -4 and 2, 2
 * give 5 and 4, and the larger is the norm.
 */
const rowSums = ({ r, c, d }: Matrix42, measure: (element: DecNum) => DecNum): DecNum[] =>
  Array.from({ length: r }, (_, row) =>
    v42Round(d.slice(row * c, (row + 1) * c).reduce((sum, element) => sum.plus(measure(element)), DEC_ZERO)),
  );

function dimension(m: Hp42s, arg: string | undefined): void {
  const name = variableArgument(m, arg);
  // Both sizes are checked before the variable is touched, so a bad one leaves the old matrix in
  // place.
  const columns = size(m.st.x);
  const rows = size(m.st.y);
  const old = m.vars.get(name);
  // An existing matrix hands its elements on to the new shape; a missing variable or one of
  // another type starts with none. The sizes are only read, so they stay on the stack.
  m.vars.set(name, matrixOfSize(rows, columns, old?.t === "m" ? old.d : []));
}

export const matrixCommands: CommandTable = {
  NEW: plain(
    binary((y, x) => {
      // Checked before the rows, so the error for X comes first.
      const columns = size(x);
      return matrixOfSize(size(y), columns);
    }),
  ),
  INV: ofMatrix(v42MatInv),
  DET: ofMatrix((x) => v42Real(v42Det(x))),
  TRAN: ofMatrix(v42Transpose),
  UVEC: ofMatrix(v42Uvec),
  DOT: ofMatrices((y, x) => v42Real(v42Dot(y, x))),
  CROSS: ofMatrices(v42Cross),
  FNRM: ofMeasurable((x) => v42Real(v42Fnorm(x))),
  RNRM: ofMeasurable((x) => v42Real(DecNum.max(...rowSums(x, (element) => element.abs())))),
  RSUM: ofMeasurable((x) =>
    v42Matrix(
      x.r,
      1,
      rowSums(x, (element) => element),
    ),
  ),
  "DIM?": plain(({ st }) =>
    st.split((x) => {
      const { r, c } = measurable(x);
      return [wholeNumber(r), wholeNumber(c)];
    }),
  ),
  DIM: plain((m, { arg }) => dimension(m, arg)),
  EDIT: { run: (m) => openEditor(m, null), untaped: true, immediate: true },
  SIMQ: { run: openSimultaneousEquations, immediate: true },
};
