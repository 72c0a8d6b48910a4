import {
  type AngleUnit,
  DEC_ZERO,
  DecNum,
  hasMoreDigits,
  isCalcError,
  noteDouble,
} from "../../numeric/index.ts";

/** A value of the models that compute with 12 digits. Values never change; every operation makes a new one. */
export type Value42 = Real42 | Complex42 | Matrix42 | Text42;

export interface Real42 {
  readonly t: "r";
  readonly v: DecNum;
}

export interface Complex42 extends ComplexParts {
  readonly t: "c";
}

/** Real and imaginary part, at working precision while a function is being computed. */
export interface ComplexParts {
  readonly re: DecNum;
  readonly im: DecNum;
}

/** A real matrix: `r` rows of `c` columns, whose entries `d` follow each other row by row. */
export interface Matrix42 {
  readonly t: "m";
  readonly r: number;
  readonly c: number;
  readonly d: readonly DecNum[];
}

export interface Text42 {
  readonly t: "s";
  readonly s: string;
}

export interface Value42Context {
  /** Holds for angles of real numbers; functions of complex numbers always work in radians. */
  readonly angle: AngleUnit;
  /** Whether a function of a real number may have a complex result. */
  readonly cpxres: boolean;
}

export type Value42Message =
  | "Invalid Data"
  | "Out of Range"
  | "Divide by 0"
  | "Alpha Data Is Invalid"
  | "Invalid Type"
  | "Dimension Error"
  | "Singular Matrix";

/** A failure whose message is the text that the calculator shows. */
export class Value42Error extends Error {
  constructor(message: string) {
    super(message);
    this.name = "Value42Error";
  }

  is(message: Value42Message): boolean {
    return message === this.message;
  }
}

export function v42Raise(message: Value42Message): never {
  throw new Value42Error(message);
}

const SHOWN_DIGITS = 12;
const OVERFLOW_EXPONENT = 500;
const UNDERFLOW_EXPONENT = -499;

/**
 * Refuses what is too large for the models and takes what is too small as 0. The search for a root asks for more digits:
 * then numbers are neither rounded nor limited.
 */
export function v42WithinRange(x: DecNum): DecNum {
  if (x.isNaN()) return v42Raise("Invalid Data");
  if (hasMoreDigits() && x.isFinite()) return x;
  if (!x.isFinite() || x.e >= OVERFLOW_EXPONENT) return v42Raise("Out of Range");
  return x.isZero() || x.e < UNDERFLOW_EXPONENT ? DEC_ZERO : x;
}

/** The number as the models keep it. */
export function v42Round(x: DecNum): DecNum {
  return v42WithinRange(hasMoreDigits() ? x : x.toSignificantDigits(SHOWN_DIGITS));
}

/** A computed double, whose digits are no more than it has. */
export function v42FromNumber(x: number): DecNum {
  noteDouble();
  return v42Round(new DecNum(x));
}

export const v42Zero: Real42 = { t: "r", v: DEC_ZERO };

export function v42Real(v: DecNum): Real42 {
  return { t: "r", v };
}

export function v42Complex(re: DecNum, im: DecNum): Complex42 {
  return { t: "c", re: v42Round(re), im: v42Round(im) };
}

export function v42Matrix(r: number, c: number, d?: readonly DecNum[]): Matrix42 {
  return { t: "m", r, c, d: d ?? Array<DecNum>(r * c).fill(DEC_ZERO) };
}

/** Runs something of the numeric core and puts its failure into the models' words. */
export function v42Guard<Result>(action: () => Result): Result {
  try {
    return action();
  } catch (thrown) {
    if (thrown instanceof Value42Error) throw thrown;
    if (isCalcError(thrown) && thrown.kind === "OVERFLOW") return v42Raise("Out of Range");
    if (isCalcError(thrown) && thrown.kind === "DIVIDE BY 0") return v42Raise("Divide by 0");
    return v42Raise("Invalid Data");
  }
}
