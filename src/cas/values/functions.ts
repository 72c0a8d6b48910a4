import { casSettings } from "../tree/settings.ts";
import {
  type Complex,
  complexCos,
  complexDivide,
  complexLn,
  complexNaN,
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

function roundTo(x: number, digits: number): number {
  const scale = 10 ** digits;
  const scaled = x * scale;
  return Number.isFinite(scaled) && scale !== 0 ? Math.round(scaled) / scale : x;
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

/** The real function of a name for arguments that are all real, or undefined for a name without one. */
export function realFunction(name: string): ((args: readonly number[]) => number) | undefined {
  if (name === "max" || name === "min") return name === "max" ? largest : smallest;
  const rule = realFunctions.get(name);
  if (rule === undefined) return undefined;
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

const complexFunctions: ReadonlyMap<string, (z: Complex, base: Complex | undefined) => Complex> = new Map([
  ["sin", (z) => complexSin(complexRadians(z))],
  ["cos", (z) => complexCos(complexRadians(z))],
  ["tan", (z) => complexDivide(complexSin(complexRadians(z)), complexCos(complexRadians(z)))],
  ["sec", (z) => complexDivide(real(1), complexCos(complexRadians(z)))],
  ["csc", (z) => complexDivide(real(1), complexSin(complexRadians(z)))],
  ["cot", (z) => complexDivide(complexCos(complexRadians(z)), complexSin(complexRadians(z)))],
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
