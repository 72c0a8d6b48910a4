/*
 * Builds, reshapes and combines real and complex arrays. Entries lie in one flat list, row after
 * row, and a vector is a single row marked with vec. Real arrays are left to the value layer and
 * complex ones to the complex array functions, so several commands first look at the kind. Row
 * reduction takes another way, through exact fractions in the algebra system and back to decimals.
 * Sizes given as numbers are checked before the entries are collected or made.
 */
import {
  type Expr,
  evalReal,
  matOf,
  minusOneExpr,
  mul,
  numOf,
  parseDecimal,
  rref,
} from "../../../cas/index.ts";
import { DEC_ONE, DEC_ZERO, DecNum } from "../../../numeric/index.ts";
import {
  v42Cross,
  v42Det,
  v42Dot,
  v42FromNumber,
  v42Matrix,
  v42Real,
  v42Round,
  v42Transpose,
} from "../../value42/index.ts";
import { rplRaise } from "../objects/errors.ts";
import {
  isArray,
  type RealArray,
  type RplArray,
  type RplObject,
  realArg,
  realArray,
  realVector,
  rplReal,
  untag,
} from "../objects/objects.ts";
import { checkCount } from "../objects/size.ts";
import type { RplRuntime } from "../runtime/runtime.ts";
import { countArg, listArg, matrixArg } from "./arguments.ts";
import { type CommandFamily, command } from "./command.ts";
import {
  complexArrayOf,
  complexCross,
  complexDeterminant,
  complexDot,
  conjugateTranspose,
} from "./complexArrays.ts";
import { explodeObject } from "./lists.ts";

interface Shape {
  readonly r: number;
  readonly c: number;
  readonly vec: boolean;
}

/** A size of one number means a vector. */
function shapeOf(sizes: readonly RplObject[]): Shape {
  const [first, second] = sizes.map(countArg);
  if (first === undefined) return rplRaise("Bad Argument Value");
  // {3} describes a vector of 3 entries, kept as 1×3, and {2 3} a matrix of 2 rows and 3 columns.
  const shape = second === undefined ? { r: 1, c: first, vec: true } : { r: first, c: second, vec: false };
  // Checked before anything is allocated, since two short numbers can ask for a huge array.
  checkCount(shape.r * shape.c);
  return shape;
}

function fromStack(rpl: RplRuntime): RplObject {
  // The size lies on top and has to be popped first, as it tells how many entries to take from
  // below it: {2 3} takes six objects, a plain 3 takes three.
  const size = untag(rpl.pop());
  if (size.t === "l" && size.a.length > 2) return rplRaise("Bad Argument Value");
  const { r, c, vec } = shapeOf(size.t === "l" ? size.a : [size]);
  // A size such as {0 3} passes shapeOf but would leave an array without entries.
  if (r * c < 1) return rplRaise("Bad Argument Value");
  const entries = rpl.args(r * c).map(untag);
  // A single complex entry makes the whole array complex. Otherwise each entry has to be real,
  // which realArg enforces.
  if (entries.some(({ t }) => t === "c")) return complexArrayOf(r, c, entries, vec);
  return realArray(r, c, entries.map(realArg), vec);
}

function arrayArg(object: RplObject): RplArray {
  const bare = untag(object);
  return isArray(bare) ? bare : rplRaise("Bad Argument Type");
}

function determinant(object: RplObject): RplObject {
  const array = arrayArg(object);
  if (array.vec) return rplRaise("Invalid Dimension");
  return array.t === "cm" ? complexDeterminant(array) : v42Real(v42Det(array));
}

function transposed(object: RplObject): RplObject {
  const array = arrayArg(object);
  // For a complex matrix the transpose also conjugates the entries; a real one is only turned
  // over.
  return array.t === "cm" ? conjugateTranspose(array) : v42Transpose(array);
}

function exactEntry(x: DecNum): Expr {
  // Going through the decimal digits keeps the value exact, so 0.1 becomes 1/10. Only the absolute
  // value is parsed, and the sign returns as a factor of −1.
  const size = numOf(parseDecimal(x.abs().toExponential()));
  return x.isNeg() ? mul(minusOneExpr, size) : size;
}

function decimalEntry(e: Expr): DecNum {
  // An entry that did not end as an exact number is evaluated in floating point. A fraction is
  // divided out and rounded only here, after the whole reduction.
  if (e.k !== "num") return v42FromNumber(evalReal(e));
  return v42Round(new DecNum(e.q.n.toString()).div(e.q.d.toString()));
}

/** In fractions, so that no rounding error is taken for a pivot. */
function rowReduced(rpl: RplRuntime, { r, c, d, vec }: RealArray): RplObject {
  const exact = d.map(exactEntry);
  // Cuts the flat list into rows: with 3 columns, row 1 holds the entries 3 to 5.
  const rows = Array.from({ length: r }, (_, row) => exact.slice(row * c, (row + 1) * c));
  const reduced = rpl.cas(() => rref(matOf(rows)));
  if (reduced.k !== "mat") return rplRaise("Bad Argument Value");
  return realArray(r, c, reduced.rows.flat().map(decimalEntry), vec);
}

function constantArray(size: RplObject, value: RplObject): RplObject {
  const shape = untag(size);
  const entry = realArg(value);
  // An existing matrix or vector only lends its shape, and its entries are ignored. A list is read
  // as a size, so {3} with 7 gives a vector of three sevens.
  const { r, c, vec } = shape.t === "m" ? shape : shapeOf(listArg(shape));
  return realArray(r, c, Array<DecNum>(r * c).fill(entry), vec);
}

function identity(object: RplObject): RplObject {
  const bare = untag(object);
  // For a matrix the number of its rows becomes the size, and its entries play no part.
  const size = bare.t === "m" ? bare.r : countArg(bare);
  if (size < 1) return rplRaise("Bad Argument Value");
  checkCount(size * size);
  // In row order the diagonal entries lie size + 1 places apart: for size 3 they are at 0, 4 and
  // 8.
  const entries = Array.from({ length: size * size }, (_, place) =>
    place % (size + 1) === 0 ? DEC_ONE : DEC_ZERO,
  );
  return v42Matrix(size, size, entries);
}

const isComplexArray = (object: RplObject): boolean => untag(object).t === "cm";

/** Two entries are a vector in the plane. */
const spaceVector = (array: RealArray): RealArray =>
  array.d.length === 2 ? realVector([...array.d, DEC_ZERO]) : array;

export const arrayCommands: CommandFamily = {
  "→ARRY": command(-1, fromStack),
  "ARRY→": command(1, (_, array) => explodeObject(arrayArg(array))),
  DET: command(1, (_, matrix) => determinant(matrix)),
  TRN: command(1, (_, array) => transposed(array)),
  RREF: command(1, (rpl, array) => rowReduced(rpl, matrixArg(array))),
  CON: command(2, (_, size, value) => constantArray(size, value)),
  IDN: command(1, (_, size) => identity(size)),
  DOT: command(2, (_, x, y) => {
    // One complex operand takes both through complex arithmetic, because matrixArg below refuses
    // complex arrays.
    if ([x, y].some(isComplexArray)) return complexDot(arrayArg(x), arrayArg(y));
    return v42Real(v42Dot(matrixArg(x), matrixArg(y)));
  }),
  CROSS: command(2, (_, x, y) => {
    if ([x, y].some(isComplexArray)) return complexCross(arrayArg(x), arrayArg(y));
    // Vectors in the plane get a third entry 0 first, so [1 2] and [3 4] give [0 0 −2].
    return realVector(v42Cross(spaceVector(matrixArg(x)), spaceVector(matrixArg(y))).d);
  }),
  "→V2": command(2, (_, ...entries) => realVector(entries.map(realArg))),
  "→V3": command(3, (_, ...entries) => realVector(entries.map(realArg))),
  "V→": command(1, (_, vector) => {
    const { vec, d } = matrixArg(vector);
    // A matrix is refused even if it has a single row, since the mark decides and not the shape.
    return vec ? d.map((entry) => rplReal(entry)) : rplRaise("Bad Argument Type");
  }),
};
