/*
 * Computes named functions in doubles, for real and for complex arguments. Real arguments first go
 * to the rule that realFunction finds in the function table or among the registered commands; when
 * that yields NaN, or an argument is complex, evalFunction turns to the complex formulas. Those
 * convert angles from the current unit on the way in and to it on the way out, and the complex
 * setting decides whether arguments beyond a real domain get a value.
 */
import { casSettings } from "../tree/settings.ts";
import { fromRadians, toRadians, turnedRadians } from "./angles.ts";
import {
  type Complex,
  complexAdd,
  complexCos,
  complexDivide,
  complexLn,
  complexMultiply,
  complexNaN,
  complexPow,
  complexSin,
  complexSize,
  isReal,
  real,
} from "./complex.ts";
import { functionTable } from "./functionTable.ts";

export type NumericRule = (args: readonly number[]) => number;

const numericCommands = new Map<string, NumericRule>();

/** Gives a command a value in doubles, so that curves such as normCdf(-∞,x) can be drawn and searched. */
export function registerNumericCommand(name: string, rule: NumericRule): void {
  // A second registration replaces the first. A name whose table entry has a real rule never gets
  // here, because realFunction asks the table first.
  numericCommands.set(name, rule);
}

/** The real function of a name for arguments that are all real, or undefined for a name without one. */
export function realFunction(name: string): NumericRule | undefined {
  const { real: rule, arity: [least, most] = [0, 0] } = functionTable.get(name) ?? {};
  if (rule === undefined) return numericCommands.get(name);
  // Math.max of nothing would be −∞, so an empty call is caught before the rule sees it.
  if (most > 2) return (args) => (args.length === 0 ? Number.NaN : rule(...(args as [number, number])));
  if (most === 1) return (args) => (args.length === 0 ? Number.NaN : rule(args[0]!, Number.NaN));
  return (args) => {
    const second = args[1];
    // The rules read a NaN second argument as a missing one: log(8, NaN) would pass for the
    // decimal logarithm of 8. So a NaN that was really given ends here, while an absent one is
    // refused only where two are required.
    if (args.length === 0 || (second === undefined ? least === 2 : Number.isNaN(second))) return Number.NaN;
    return rule(args[0]!, second ?? Number.NaN);
  };
}

function complexRadians(z: Complex): Complex {
  // Sine and cosine repeat along the real axis only, so whole turns may be dropped from the real
  // part but not from the imaginary one.
  return { re: turnedRadians(z.re), im: toRadians(z.im) };
}

const timesI = ({ re, im }: Complex): Complex => ({ re: -im, im: re });
const overI = ({ re, im }: Complex): Complex => ({ re: im, im: -re });

/** −i·ln(i·z + √(1 − z²)); only the complex mode knows arcs of numbers beyond ±1. */
function complexArcsine(z: Complex): Complex {
  if (casSettings.complex === "real") return complexNaN;
  // For −2 the sum below would be −2i + 1.732i and lose digits; for 2 it is 2i + 1.732i, so the
  // left side is mirrored.
  if (z.re < 0) {
    const { re, im } = complexArcsine({ re: -z.re, im: -z.im });
    return { re: -re, im: -im };
  }
  const rest = complexAdd(real(1), complexMultiply(timesI(z), timesI(z)));
  return overI(complexLn(complexAdd(timesI(z), complexPow(rest, real(0.5)))));
}

function turnedArcsine(z: Complex): Complex {
  const { re, im } = complexArcsine(z);
  return { re: fromRadians(re), im: fromRadians(im) };
}

function turnedArccosine(z: Complex): Complex {
  const { re, im } = complexArcsine(z);
  // arccos z = π/2 − arcsin z, subtracted in radians before the change of unit.
  return { re: fromRadians(Math.PI / 2 - re), im: fromRadians(-im) };
}

const negative = ({ re, im }: Complex): Complex => ({ re: -re, im: -im });
const half = ({ re, im }: Complex): Complex => ({ re: re / 2, im: im / 2 });
const root = (z: Complex): Complex => complexPow(z, real(0.5));

/** Only the complex mode knows values for real arguments beyond the domain. */
const beyondDomain =
  (inverse: (z: Complex) => Complex): ((z: Complex) => Complex) =>
  (z) =>
    isReal(z) && casSettings.complex === "real" ? complexNaN : inverse(z);

const complexArtanh = beyondDomain((z) =>
  half(complexAdd(complexLn(complexAdd(real(1), z)), negative(complexLn(complexAdd(real(1), negative(z)))))),
);

/** An odd function: on the left side the logarithm would lose its digits. */
function complexArsinh(z: Complex): Complex {
  if (z.re < 0) return negative(complexArsinh(negative(z)));
  return complexLn(complexAdd(z, root(complexAdd(complexMultiply(z, z), real(1)))));
}

const complexArcosh = beyondDomain((z) => {
  // Two roots instead of √(z² − 1) keep the principal branch: for −2 they give i · 1.732i = −1.732
  // and ln(−3.732), with real part 1.317, where the single root would lead to −1.317.
  const product = complexMultiply(root(complexAdd(z, real(1))), root(complexAdd(z, real(-1))));
  return complexLn(complexAdd(z, product));
});

function turnedArctangent(z: Complex): Complex {
  const { re, im } = overI(complexArtanh(timesI(z)));
  return { re: fromRadians(re), im: fromRadians(im) };
}

/**
 * The hyperbolic entries go through sine and cosine of i·z without converting units, since their
 * arguments are no angles.
 */
const complexFunctions: ReadonlyMap<string, (z: Complex, base: Complex | undefined) => Complex> = new Map([
  ["sin", (z) => complexSin(complexRadians(z))],
  ["cos", (z) => complexCos(complexRadians(z))],
  ["tan", (z) => complexDivide(complexSin(complexRadians(z)), complexCos(complexRadians(z)))],
  ["sec", (z) => complexDivide(real(1), complexCos(complexRadians(z)))],
  ["csc", (z) => complexDivide(real(1), complexSin(complexRadians(z)))],
  ["cot", (z) => complexDivide(complexCos(complexRadians(z)), complexSin(complexRadians(z)))],
  ["asin", turnedArcsine],
  ["acos", turnedArccosine],
  ["atan", turnedArctangent],
  ["asinh", complexArsinh],
  ["acosh", complexArcosh],
  ["atanh", complexArtanh],
  ["sinh", (z) => overI(complexSin(timesI(z)))],
  ["cosh", (z) => complexCos(timesI(z))],
  ["tanh", (z) => overI(complexDivide(complexSin(timesI(z)), complexCos(timesI(z))))],
  ["ln", complexLn],
  ["log", (z, base) => complexDivide(complexLn(z), complexLn(base ?? real(10)))],
  ["abs", (z) => real(complexSize(z))],
  ["real", (z) => real(z.re)],
  ["imag", (z) => real(z.im)],
  ["conj", (z) => ({ re: z.re, im: -z.im })],
  ["angle", (z) => real(fromRadians(Math.atan2(z.im, z.re)))],
] as [string, (z: Complex, base: Complex | undefined) => Complex][]);

/** A built-in function at complex arguments; no value where it has none. */
export function evalFunction(name: string, args: readonly Complex[]): Complex {
  const first = args[0];
  if (first === undefined || args.some((z) => Number.isNaN(z.re))) return complexNaN;
  if (args.every(isReal)) {
    // ln(−1) is NaN as a real rule and goes on to the complex formula, which gives πi; an infinite
    // result is kept.
    const value = realFunction(name)?.(args.map((z) => z.re));
    if (value !== undefined && !Number.isNaN(value)) return real(value);
  }
  return complexFunctions.get(name)?.(first, args[1]) ?? complexNaN;
}
