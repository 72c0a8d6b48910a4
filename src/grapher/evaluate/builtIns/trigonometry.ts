import { divide } from "../arithmetic.ts";

type RealFunction = (x: number) => number;

const DEG = Math.PI / 180;
/** π has no exact double: a sine or cosine below this share of its angle is a zero of the function. */
const ROUNDING = 2 ** -52;

function sine(angle: number): number {
  const value = Math.sin(angle);
  return Math.abs(value) <= Math.abs(angle) * ROUNDING ? 0 : value;
}

function cosine(angle: number): number {
  const value = Math.cos(angle);
  return Math.abs(value) <= Math.abs(angle) * ROUNDING ? 0 : value;
}

/** Functions of an angle in radians. */
const ofAngle = {
  sin: sine,
  cos: cosine,
  tan: (angle) => divide(sine(angle), cosine(angle)),
  sec: (angle) => divide(1, cosine(angle)),
  csc: (angle) => divide(1, sine(angle)),
  cot: (angle) => divide(cosine(angle), sine(angle)),
} satisfies Readonly<Record<string, RealFunction>>;

/** Functions whose result is an angle in radians. */
const toAngle = {
  arcsin: Math.asin,
  arccos: Math.acos,
  arctan: Math.atan,
  arcsec: (x) => Math.acos(divide(1, x)),
  arccsc: (x) => Math.asin(divide(1, x)),
  arccot: (x) => Math.PI / 2 - Math.atan(x),
} satisfies Readonly<Record<string, RealFunction>>;

const mapFunctions = (
  functions: Readonly<Record<string, RealFunction>>,
  change: (f: RealFunction) => RealFunction,
) => Object.fromEntries(Object.entries(functions).map(([name, f]) => [name, change(f)]));

export const inRadians: Readonly<Record<string, RealFunction>> = { ...ofAngle, ...toAngle };

export const inDegrees: Readonly<Record<string, RealFunction>> = {
  // Whole turns are taken away while the angle is still exact.
  ...mapFunctions(ofAngle, (f) => (x) => f((x % 360) * DEG)),
  ...mapFunctions(toAngle, (f) => (x) => f(x) / DEG),
};
