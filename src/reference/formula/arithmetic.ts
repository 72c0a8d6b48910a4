import { FormulaDecimal } from "./formulaDecimal.ts";
import type { BinarySign, FormulaFunction } from "./tokens.ts";

/** What a formula computes with. Angles are in radians. */
export interface Arithmetic<T> {
  readonly pi: T;
  readonly read: (value: number | string) => T;
  readonly negate: (x: T) => T;
  readonly functions: Readonly<Record<FormulaFunction, (x: T) => T>>;
  readonly operations: Readonly<Record<BinarySign, (x: T, y: T) => T>>;
}

/** π ends after 40 digits, so that the sine of a whole turn would be 10⁻³⁹. */
function withoutRest(wave: FormulaDecimal, angle: FormulaDecimal): FormulaDecimal {
  return angle.abs().gt(1) && wave.abs().lt("1e-35") ? new FormulaDecimal(0) : wave;
}

const sin = (x: FormulaDecimal) => withoutRest(x.sin(), x);
const cos = (x: FormulaDecimal) => withoutRest(x.cos(), x);

/** For what is read. */
export const decimals: Arithmetic<FormulaDecimal> = {
  pi: FormulaDecimal.acos(-1),
  read: (value) => new FormulaDecimal(value),
  negate: (x) => x.neg(),
  functions: {
    sqrt: (x) => x.sqrt(),
    sin,
    cos,
    // Divided, it is infinite at a right angle, where x.tan() has 40 digits.
    tan: (x) => sin(x).div(cos(x)),
    asin: (x) => x.asin(),
    acos: (x) => x.acos(),
    atan: (x) => x.atan(),
    ln: (x) => x.ln(),
    log: (x) => x.log(10),
    abs: (x) => x.abs(),
    exp: (x) => x.exp(),
  },
  operations: {
    "+": (x, y) => x.plus(y),
    "-": (x, y) => x.minus(y),
    "*": (x, y) => x.times(y),
    "/": (x, y) => x.div(y),
    "^": (x, y) => x.pow(y),
  },
};

/** For what is drawn: a curve of powers takes a tenth of a second in decimals, too long for a moving slider. */
export const doubles: Arithmetic<number> = {
  pi: Math.PI,
  read: Number,
  negate: (x) => -x,
  functions: {
    sqrt: Math.sqrt,
    sin: Math.sin,
    cos: Math.cos,
    tan: Math.tan,
    asin: Math.asin,
    acos: Math.acos,
    atan: Math.atan,
    ln: Math.log,
    log: Math.log10,
    abs: Math.abs,
    exp: Math.exp,
  },
  operations: {
    "+": (x, y) => x + y,
    "-": (x, y) => x - y,
    "*": (x, y) => x * y,
    "/": (x, y) => x / y,
    "^": (x, y) => x ** y,
  },
};
