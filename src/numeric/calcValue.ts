import type { DecInput, DecNum } from "./decimal.ts";
import { compareDec, DEC_ZERO, isNegligibleBeside, round14, toDec } from "./rangeRules.ts";

/** How a value asks to be displayed; set by conversions such as ►Frac. */
export type ValueHint = "frac" | "dec" | "dms" | "rect" | "polar";

export interface RealValue {
  readonly k: "real";
  readonly v: DecNum;
  readonly hint?: ValueHint | undefined;
}

/** `im` is never zero in a value that `makeComplex` made. */
export interface ComplexValue {
  readonly k: "cplx";
  readonly re: DecNum;
  readonly im: DecNum;
  readonly hint?: ValueHint | undefined;
}

export type NumericValue = RealValue | ComplexValue;

export interface ListValue {
  readonly k: "list";
  readonly v: readonly NumericValue[];
  readonly hint?: ValueHint | undefined;
}

export type MatrixRows = readonly (readonly DecNum[])[];

export interface MatrixValue {
  readonly k: "mat";
  readonly v: MatrixRows;
  readonly hint?: ValueHint | undefined;
}

export interface StringValue {
  readonly k: "str";
  readonly v: string;
}

export interface DoneValue {
  readonly k: "done";
}

export type CalcValue = NumericValue | ListValue | MatrixValue | StringValue | DoneValue;

export const DONE_VALUE: DoneValue = { k: "done" };

export function realValue(x: DecInput, hint?: ValueHint): RealValue {
  return hint ? { k: "real", v: toDec(x), hint } : { k: "real", v: toDec(x) };
}

export function listValue(items: readonly NumericValue[]): ListValue {
  return { k: "list", v: items };
}

export function matrixValue(rows: MatrixRows): MatrixValue {
  return { k: "mat", v: rows };
}

export function stringValue(text: string): StringValue {
  return { k: "str", v: text };
}

/** A complex value without the part that is only a rounding leftover; a real one when im vanishes. */
export function makeComplex(re: DecNum, im: DecNum): NumericValue {
  if (im.isZero()) return { k: "real", v: re };
  if (re.isZero()) return { k: "cplx", re: DEC_ZERO, im };
  if (isNegligibleBeside(im, re)) return { k: "real", v: re };
  return { k: "cplx", re: isNegligibleBeside(re, im) ? DEC_ZERO : re, im };
}

export function isNumeric(value: CalcValue): value is NumericValue {
  return value.k === "real" || value.k === "cplx";
}

export function isZeroValue(value: NumericValue): boolean {
  return value.k === "real" ? value.v.isZero() : value.re.isZero() && value.im.isZero();
}

export function complexParts(value: NumericValue): readonly [re: DecNum, im: DecNum] {
  return value.k === "real" ? [value.v, DEC_ZERO] : [value.re, value.im];
}

/** Equal in the 14 digits that a person sees, so that 1/3+1/3+1/3 equals 1. */
export function valuesEqual(a: NumericValue, b: NumericValue): boolean {
  const [aRe, aIm] = complexParts(a);
  const [bRe, bIm] = complexParts(b);
  return compareDec(aRe, bRe) === 0 && compareDec(aIm, bIm) === 0;
}

export function withHint<V extends CalcValue>(value: V, hint?: ValueHint): V {
  if (!hint || value.k === "str" || value.k === "done") return value;
  return { ...value, hint };
}

export function stripHint<V extends CalcValue>(value: V): V {
  if (!("hint" in value)) return value;
  const { hint: _dropped, ...plain } = value;
  return plain as V;
}

type Rounding = (x: DecNum) => DecNum;

function roundNumber(value: NumericValue, round: Rounding): NumericValue {
  if (value.k === "real") {
    const v = round(value.v);
    return v === value.v ? value : withHint({ k: "real", v }, value.hint);
  }
  return withHint(makeComplex(round(value.re), round(value.im)), value.hint);
}

function roundAll(value: CalcValue, round: Rounding): CalcValue {
  switch (value.k) {
    case "real":
    case "cplx":
      return roundNumber(value, round);
    case "list":
      return withHint(listValue(value.v.map((item) => roundNumber(item, round))), value.hint);
    case "mat":
      return withHint(matrixValue(value.v.map((row) => row.map(round))), value.hint);
    default:
      return value;
  }
}

/** The value as it is handed out and stored: 14 digits, within the calculator's range. */
export function roundValue<V extends CalcValue>(value: V): V;
export function roundValue(value: CalcValue): CalcValue {
  return roundAll(value, (x) => round14(x));
}

const DIGITS_OF_DOUBLES = 17;

/** The value with all its digits, within the calculator's range. The last ones of a double are only rounding. */
export function withAllDigits(value: CalcValue): CalcValue {
  return roundAll(value, (x) => {
    const rounded = round14(x);
    return x.precision() > DIGITS_OF_DOUBLES ? x : rounded;
  });
}
