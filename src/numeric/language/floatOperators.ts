import type { FloatFn } from "./floatFunctions.ts";
import { floatComb, floatPerm, floatPow, powerOfZero, quotient, signOfNegativePower } from "./floatMath.ts";
import type { BinaryOperator } from "./nodes.ts";

/** The compiled function's own variable. */
export const inputFn: FloatFn = (x) => x;

const constantValues = new WeakMap<FloatFn, number>();

export function constantFn(value: number): FloatFn {
  const f: FloatFn = () => value;
  constantValues.set(f, value);
  return f;
}

export function constantOf(f: FloatFn): number | undefined {
  return constantValues.get(f);
}

/** `floatPow` of a function for one exponent, whose fraction is looked for only once. */
export function powerWithExponent(f: FloatFn, exponent: number): FloatFn {
  if (exponent === 2) {
    if (f === inputFn) return (x) => x * x;
    return (x) => {
      const base = f(x);
      return base * base;
    };
  }
  if (exponent === 0) return (x) => powerOfZero(f(x));
  if (Number.isInteger(exponent)) return (x) => f(x) ** exponent;
  const sign = signOfNegativePower(exponent);
  return (x) => {
    const base = f(x);
    return base >= 0 ? base ** exponent : sign * (-base) ** exponent;
  };
}

/** One operator's closures, by which operand is a constant; a constant costs no call while a graph is drawn. */
interface OperatorForms {
  readonly general: (f: FloatFn, g: FloatFn) => FloatFn;
  readonly constantLeft?: (c: number, g: FloatFn) => FloatFn;
  readonly constantRight?: (f: FloatFn, c: number) => FloatFn;
}

function relation(holds: (a: number, b: number) => boolean): OperatorForms {
  return {
    general: (f, g) => (x) => {
      const [a, b] = [f(x), g(x)];
      // A gap in one side is a gap in the result, not a "false" that would draw a line there.
      if (Number.isNaN(a) || Number.isNaN(b)) return Number.NaN;
      return holds(a, b) ? 1 : 0;
    },
  };
}

const FORMS: Partial<Record<BinaryOperator, OperatorForms>> = {
  "+": {
    general: (f, g) => (x) => f(x) + g(x),
    constantLeft: (c, g) => (g === inputFn ? (x) => c + x : (x) => c + g(x)),
    constantRight: (f, c) => (f === inputFn ? (x) => x + c : (x) => f(x) + c),
  },
  "-": {
    general: (f, g) => (x) => f(x) - g(x),
    constantLeft: (c, g) => (g === inputFn ? (x) => c - x : (x) => c - g(x)),
    constantRight: (f, c) => (f === inputFn ? (x) => x - c : (x) => f(x) - c),
  },
  "*": {
    general: (f, g) => (x) => f(x) * g(x),
    constantLeft: (c, g) => (g === inputFn ? (x) => c * x : (x) => c * g(x)),
    constantRight: (f, c) => (x) => f(x) * c,
  },
  "/": {
    general: (f, g) => (x) => quotient(f(x), g(x)),
    constantLeft: (c, g) => (x) => quotient(c, g(x)),
    constantRight: (f, c) => (x) => quotient(f(x), c),
  },
  "^": {
    general: (f, g) => (x) => floatPow(f(x), g(x)),
    constantRight: powerWithExponent,
  },
  xroot: {
    general: (f, g) => (x) => floatPow(g(x), quotient(1, f(x))),
    constantLeft: (c, g) => powerWithExponent(g, quotient(1, c)),
  },
  nPr: { general: (f, g) => (x) => floatPerm(f(x), g(x)) },
  nCr: { general: (f, g) => (x) => floatComb(f(x), g(x)) },
  "=": relation((a, b) => a === b),
  "≠": relation((a, b) => a !== b),
  "<": relation((a, b) => a < b),
  ">": relation((a, b) => a > b),
  "≤": relation((a, b) => a <= b),
  "≥": relation((a, b) => a >= b),
  and: relation((a, b) => a !== 0 && b !== 0),
  or: relation((a, b) => a !== 0 || b !== 0),
  xor: relation((a, b) => (a !== 0) !== (b !== 0)),
};

/** The compiled form of an operator on two compiled operands, or nothing when doubles have no such operator. */
export function combineFloats(op: BinaryOperator, f: FloatFn, g: FloatFn): FloatFn | undefined {
  const forms = FORMS[op];
  if (!forms) return undefined;
  const [left, right] = [constantOf(f), constantOf(g)];
  if (left !== undefined && right !== undefined) return constantFn(forms.general(f, g)(0));
  if (left !== undefined && forms.constantLeft) return forms.constantLeft(left, g);
  if (right !== undefined && forms.constantRight) return forms.constantRight(f, right);
  return forms.general(f, g);
}
