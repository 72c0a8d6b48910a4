/*
 * Works out dot and cross products, lengths, angles and unit vectors in decimal arithmetic for
 * matrices of a single row or column. Arguments are first flattened to plain entry lists, so a row
 * can be combined with a column; sizes that don't fit raise DIM MISMATCH.
 */
import {
  type CalcValue,
  DEC_ONE,
  DEC_ZERO,
  DecNum,
  type EagerFunctionSpec,
  expectMatrix,
  matrixValue,
  mulDec,
  radToUnit,
  raiseCalcError,
  realValue,
  round14,
} from "../../../numeric/index.ts";

type Vector = readonly DecNum[];

/** The entries of a matrix of one row or one column. */
export function vectorOf(value: CalcValue | undefined): Vector {
  const rows = expectMatrix(value);
  // A column needs unwrapping: [[1],[2]] becomes [1, 2].
  if (rows.length === 1) return rows[0]!;
  return rows.every((row) => row.length === 1) ? rows.map((row) => row[0]!) : raiseCalcError("DIM MISMATCH");
}

function dotProduct(a: Vector, b: Vector): DecNum {
  if (a.length !== b.length) return raiseCalcError("DIM MISMATCH");
  return a.reduce((sum, x, i) => sum.plus(mulDec(x, b[i]!)), DEC_ZERO);
}

const lengthOf = (vector: Vector): DecNum => dotProduct(vector, vector).sqrt();

export function crossProduct(a: Vector, b: Vector): CalcValue {
  if (a.length !== 3 || b.length !== 3) return raiseCalcError("DIM MISMATCH");
  // Indices run cyclically, which sets the sign: [1,0,0] and [0,1,0] give entry(0, 1) = 1·1 − 0·0
  // = 1, so [0,0,1].
  const entry = (i: number, j: number) => mulDec(a[i]!, b[j]!).minus(mulDec(a[j]!, b[i]!));
  return matrixValue([[entry(1, 2), entry(2, 0), entry(0, 1)]]);
}

function vectorFunction(count: number, impl: EagerFunctionSpec["impl"]): EagerFunctionSpec {
  return { min: count, max: count, impl };
}

export const vectorFunctions = {
  nsDot: vectorFunction(2, ([a, b]) => realValue(dotProduct(vectorOf(a), vectorOf(b)))),
  nsCross: vectorFunction(2, ([a, b]) => crossProduct(vectorOf(a), vectorOf(b))),
  nsNorm: vectorFunction(1, ([value]) =>
    realValue(value?.k === "real" ? value.v.abs() : lengthOf(vectorOf(value))),
  ),
  nsAngle: vectorFunction(2, ([first, second], { env }) => {
    const [a, b] = [vectorOf(first), vectorOf(second)];
    const lengths = lengthOf(a).times(lengthOf(b));
    // Comes before the zero check, so unequal sizes raise DIM MISMATCH even when one vector is
    // zero.
    const product = dotProduct(a, b);
    if (lengths.isZero()) return raiseCalcError("DOMAIN");
    // Rounding can leave the cosine of parallel vectors just outside −1 to 1.
    const cosine = DecNum.max(DEC_ONE.neg(), DecNum.min(DEC_ONE, product.div(lengths)));
    return realValue(round14(radToUnit(cosine.acos(), env.angle)));
  }),
  nsUnitV: vectorFunction(1, ([value]) => {
    const length = lengthOf(vectorOf(value));
    if (length.isZero()) return raiseCalcError("DOMAIN");
    // Divides the matrix as given, not the flattened list, so a column stays a column: [[3],[4]]
    // has length 5 and gives [[0.6],[0.8]].
    return matrixValue(expectMatrix(value).map((row) => row.map((x) => x.div(length))));
  }),
} as const;
