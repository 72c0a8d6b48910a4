import { casSettings } from "../tree/settings.ts";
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
import { combinations, gammaLanczos, permutations } from "./gamma.ts";

const UNITS_PER_HALF_TURN = { RAD: Math.PI, DEG: 180, GRAD: 200 } as const;

/** Angles of the current unit to radians. */
export function toRadians(angle: number): number {
  return casSettings.angle === "RAD" ? angle : (angle * Math.PI) / UNITS_PER_HALF_TURN[casSettings.angle];
}

export function fromRadians(angle: number): number {
  return casSettings.angle === "RAD" ? angle : (angle * UNITS_PER_HALF_TURN[casSettings.angle]) / Math.PI;
}

type RealFunction = (x: number, y: number) => number;

/** Moves the decimal point in the written number: 1.005 × 100 would fall short of 100.5. */
function movePoint(x: number, places: number): number {
  const [digits, exponent = "0"] = String(x).split("e");
  return Number(`${digits}e${Number(exponent) + places}`);
}

/** To so many decimals; halves go up. */
export function roundTo(x: number, digits: number): number {
  const places = Math.trunc(digits);
  const moved = movePoint(x, places);
  return Number.isFinite(moved) ? movePoint(Math.round(moved), -places) : x;
}

/** NaN stands for a value that is not real, or none. A missing second argument arrives as NaN. */
const realFunctions: ReadonlyMap<string, RealFunction> = new Map<string, RealFunction>([
  ["sin", (x) => Math.sin(toRadians(x))],
  ["cos", (x) => Math.cos(toRadians(x))],
  ["tan", (x) => Math.tan(toRadians(x))],
  ["sec", (x) => 1 / Math.cos(toRadians(x))],
  ["csc", (x) => reciprocal(Math.sin(toRadians(x)))],
  ["cot", (x) => reciprocal(Math.tan(toRadians(x)))],
  ["asin", (x) => fromRadians(Math.asin(x))],
  ["acos", (x) => fromRadians(Math.acos(x))],
  ["atan", (x) => fromRadians(Math.atan(x))],
  ["sinh", Math.sinh],
  ["cosh", Math.cosh],
  ["tanh", Math.tanh],
  ["asinh", Math.asinh],
  ["acosh", Math.acosh],
  ["atanh", Math.atanh],
  ["ln", Math.log],
  ["log", (x, base) => (Number.isNaN(base) ? Math.log10(x) : logarithm(x, base))],
  ["abs", Math.abs],
  ["sign", Math.sign],
  ["floor", Math.floor],
  ["ceiling", Math.ceil],
  ["ipart", Math.trunc],
  ["fpart", (x) => x - Math.trunc(x)],
  ["round", (x, digits) => roundTo(x, Number.isNaN(digits) ? 0 : digits)],
  ["factorial", (x) => gammaLanczos(x + 1)],
  ["real", (x) => x],
  ["imag", () => 0],
  ["conj", (x) => x],
  ["angle", (x) => fromRadians(x < 0 ? Math.PI : 0)],
  ["mod", (a, b) => (b === 0 ? a : a - b * Math.floor(a / b))],
  ["ncr", combinations],
  ["npr", permutations],
]);

function reciprocal(x: number): number {
  return x === 0 ? Number.NaN : 1 / x;
}

function logarithm(x: number, base: number): number {
  if (base === 2) return Math.log2(x);
  return base === 10 ? Math.log10(x) : Math.log(x) / Math.log(base);
}

const NEEDS_SECOND = new Set(["mod", "ncr", "npr"]);
const TAKES_SECOND = new Set(["log", "round", ...NEEDS_SECOND]);

export type NumericRule = (args: readonly number[]) => number;

const numericCommands = new Map<string, NumericRule>();

/** Gives a command a value in doubles, so that curves such as normCdf(-∞,x) can be drawn and searched. */
export function registerNumericCommand(name: string, rule: NumericRule): void {
  numericCommands.set(name, rule);
}

/** The real function of a name for arguments that are all real, or undefined for a name without one. */
export function realFunction(name: string): NumericRule | undefined {
  if (name === "max" || name === "min") return name === "max" ? largest : smallest;
  const rule = realFunctions.get(name);
  if (rule === undefined) return numericCommands.get(name);
  if (!TAKES_SECOND.has(name)) return (args) => (args.length === 0 ? Number.NaN : rule(args[0]!, Number.NaN));
  return (args) => {
    const second = args[1];
    if (args.length === 0 || (second === undefined ? NEEDS_SECOND.has(name) : Number.isNaN(second)))
      return Number.NaN;
    return rule(args[0]!, second ?? Number.NaN);
  };
}

const largest = (args: readonly number[]): number => (args.length === 0 ? Number.NaN : Math.max(...args));
const smallest = (args: readonly number[]): number => (args.length === 0 ? Number.NaN : Math.min(...args));

function complexRadians(z: Complex): Complex {
  return { re: toRadians(z.re), im: toRadians(z.im) };
}

const timesI = ({ re, im }: Complex): Complex => ({ re: -im, im: re });
const overI = ({ re, im }: Complex): Complex => ({ re: im, im: -re });

/** −i·ln(i·z + √(1 − z²)); only the complex mode knows arcs of numbers beyond ±1. */
function complexArcsine(z: Complex): Complex {
  if (casSettings.complex === "real") return complexNaN;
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
  return { re: fromRadians(Math.PI / 2 - re), im: fromRadians(-im) };
}

const complexFunctions: ReadonlyMap<string, (z: Complex, base: Complex | undefined) => Complex> = new Map([
  ["sin", (z) => complexSin(complexRadians(z))],
  ["cos", (z) => complexCos(complexRadians(z))],
  ["tan", (z) => complexDivide(complexSin(complexRadians(z)), complexCos(complexRadians(z)))],
  ["sec", (z) => complexDivide(real(1), complexCos(complexRadians(z)))],
  ["csc", (z) => complexDivide(real(1), complexSin(complexRadians(z)))],
  ["cot", (z) => complexDivide(complexCos(complexRadians(z)), complexSin(complexRadians(z)))],
  ["asin", turnedArcsine],
  ["acos", turnedArccosine],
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
    const value = realFunction(name)?.(args.map((z) => z.re));
    if (value !== undefined && !Number.isNaN(value)) return real(value);
  }
  return complexFunctions.get(name)?.(first, args[1]) ?? complexNaN;
}
