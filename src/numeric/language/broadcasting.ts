/*
 * Extends operations on single numbers to lists and matrices. The binary side pairs the operands
 * in one general function, and a variant for reals wraps its operation with a type check and
 * passes it on. The unary side is layered the same way, with matrix support added on top. Operands
 * of the wrong kind raise DATA TYPE.
 */
import type { DecNum } from "../decimal.ts";
import { raiseCalcError } from "../errors.ts";
import type { CalcValue, NumericValue } from "../values.ts";
import { isNumeric, listValue, matrixValue, realValue } from "../values.ts";

export type NumericOperation = (a: NumericValue, b: NumericValue) => NumericValue;

/** Two numbers, two lists of one length item by item, or every item of a list with one number. */
export function broadcastBinary(a: CalcValue, b: CalcValue, operation: NumericOperation): CalcValue {
  if (isNumeric(a)) {
    if (isNumeric(b)) return operation(a, b);
    if (b.k !== "list") return raiseCalcError("DATA TYPE");
    if (b.v.length === 0) return raiseCalcError("INVALID DIM");
    // The number stays the left operand, which matters for subtraction and division: 10-{1,2} is
    // {9,8}.
    return listValue(b.v.map((item) => operation(a, item)));
  }
  if (a.k !== "list" || !(b.k === "list" || isNumeric(b))) return raiseCalcError("DATA TYPE");
  if (a.v.length === 0) return raiseCalcError("INVALID DIM");
  if (isNumeric(b)) return listValue(a.v.map((item) => operation(item, b)));
  // Emptiness is tested before the lengths are compared, so an empty list beside a longer one
  // raises INVALID DIM and not DIM MISMATCH.
  if (b.v.length === 0) return raiseCalcError("INVALID DIM");
  if (a.v.length !== b.v.length) return raiseCalcError("DIM MISMATCH");
  return listValue(a.v.map((item, index) => operation(item, b.v[index]!)));
}

export function broadcastReals(
  a: CalcValue,
  b: CalcValue,
  operation: (a: DecNum, b: DecNum) => DecNum,
): CalcValue {
  // The check runs per pair, so one complex item makes the whole list operation fail.
  return broadcastBinary(a, b, (x, y) => {
    if (x.k !== "real" || y.k !== "real") return raiseCalcError("DATA TYPE");
    return realValue(operation(x.v, y.v));
  });
}

/**
 * Unlike the binary functions, this accepts an empty list and returns an empty one.
 */
export function mapNumeric(value: CalcValue, operation: (x: NumericValue) => NumericValue): CalcValue {
  if (isNumeric(value)) return operation(value);
  return value.k === "list" ? listValue(value.v.map(operation)) : raiseCalcError("DATA TYPE");
}

export function mapReal(value: CalcValue, operation: (x: DecNum) => DecNum): CalcValue {
  return mapNumeric(value, (x) => (x.k === "real" ? realValue(operation(x.v)) : raiseCalcError("DATA TYPE")));
}

/** Like `mapNumeric`, and a matrix entry by entry. */
export function mapEntries(value: CalcValue, operation: (x: NumericValue) => NumericValue): CalcValue {
  if (value.k !== "mat") return mapNumeric(value, operation);
  // Matrix rows hold bare decimals, so each entry is wrapped for the operation and unwrapped
  // again. A complex result has no place in a matrix and fails.
  const entry = (x: DecNum): DecNum => {
    const result = operation(realValue(x));
    return result.k === "real" ? result.v : raiseCalcError("DATA TYPE");
  };
  return matrixValue(value.v.map((row) => row.map(entry)));
}
