import { raiseCalcError } from "../errors.ts";
import { radiansPer } from "../radiansPer.ts";
import type { AngleUnit, CalcEnv } from "./environment.ts";
import { floatGcd, floatLcm, floatPow, quotient, roundPlaces } from "./floatMath.ts";
import type { ExprNode } from "./nodes.ts";

export type FloatFn = (x: number) => number;

/**
 * Compiles an argument that has a variable of its own, such as the integrand of fnInt. The result takes the
 * input of the whole expression and the value of that variable.
 */
export type BoundCompiler = (node: ExprNode, variable: string) => (x: number, value: number) => number;

/** Makes the compiled form of one call: a function of the input from the compiled arguments. */
export type FloatFnFactory = (
  args: readonly FloatFn[],
  env: CalcEnv,
  nodes: readonly ExprNode[],
  compileWith: BoundCompiler,
) => FloatFn;

const HALF_TURN: Record<AngleUnit, number> = { RAD: Number.NaN, DEG: 180, GRAD: 200 };

/** Radians in one of the environment's angle units. */
export function angleFactor({ angle }: CalcEnv): number {
  return radiansPer[angle];
}

/** `unit` is the angle factor. */
type OneArgument = (f: FloatFn, unit: number) => FloatFn;
type TwoArguments = (f: FloatFn, g: FloatFn, unit: number) => FloatFn;

/**
 * Each function is written out as a closure of its own. One shared `x => apply(f(x))` would be shorter, and
 * the engine could inline none of them: graphs draw three times slower.
 */
const ONE_ARGUMENT: Readonly<Record<string, OneArgument>> = {
  sin: (f, unit) => (x) => Math.sin(f(x) * unit),
  cos: (f, unit) => (x) => Math.cos(f(x) * unit),
  asin: (f, unit) => (x) => Math.asin(f(x)) / unit,
  acos: (f, unit) => (x) => Math.acos(f(x)) / unit,
  atan: (f, unit) => (x) => Math.atan(f(x)) / unit,
  sinh: (f) => (x) => Math.sinh(f(x)),
  cosh: (f) => (x) => Math.cosh(f(x)),
  tanh: (f) => (x) => Math.tanh(f(x)),
  asinh: (f) => (x) => Math.asinh(f(x)),
  acosh: (f) => (x) => Math.acosh(f(x)),
  atanh: (f) => (x) => Math.atanh(f(x)),
  exp: (f) => (x) => Math.exp(f(x)),
  cbrt: (f) => (x) => Math.cbrt(f(x)),
  abs: (f) => (x) => Math.abs(f(x)),
  // The logarithm of 0 is not finite, and inside 1/ln(X) it would count as a plain 0.
  ln: (f) => (x) => Math.log(f(x) || Number.NaN),
  tenpow: (f) => (x) => 10 ** f(x),
  sqrt: (f) => (x) => Math.sqrt(f(x)),
  iPart: (f) => (x) => Math.trunc(f(x)),
  int: (f) => (x) => Math.floor(f(x)),
  floor: (f) => (x) => Math.floor(f(x)),
  ceil: (f) => (x) => Math.ceil(f(x)),
  fPart: (f) => (x) => {
    const value = f(x);
    return value - Math.trunc(value);
  },
  not: (f) => (x) => {
    const value = f(x);
    if (Number.isNaN(value)) return value;
    return value === 0 ? 1 : 0;
  },
};

const TWO_ARGUMENTS: Readonly<Record<string, TwoArguments>> = {
  logBASE: (f, g) => (x) => quotient(Math.log(f(x) || Number.NaN), Math.log(g(x) || Number.NaN)),
  min: (f, g) => (x) => Math.min(f(x), g(x)),
  max: (f, g) => (x) => Math.max(f(x), g(x)),
  gcd: (f, g) => (x) => floatGcd(f(x), g(x)),
  lcm: (f, g) => (x) => floatLcm(f(x), g(x)),
  remainder: (f, g) => (x) => f(x) % g(x),
  xroot: (f, g) => (x) => floatPow(g(x), quotient(1, f(x))),
  RtoPr: (f, g) => (x) => Math.hypot(f(x), g(x)),
  RtoPth: (f, g, unit) => (x) => Math.atan2(g(x), f(x)) / unit,
  PtoRx: (f, g, unit) => (x) => f(x) * Math.cos(g(x) * unit),
  PtoRy: (f, g, unit) => (x) => f(x) * Math.sin(g(x) * unit),
};

const commonLogarithm: OneArgument = (f) => (x) => Math.log10(f(x) || Number.NaN);
const roundToNine: OneArgument = (f) => (x) => Math.round(f(x) * 1e9) / 1e9;
const roundToPlaces: TwoArguments = (f, g) => (x) => roundPlaces(f(x), g(x));

function ofOne(make: OneArgument): FloatFnFactory {
  return (args, env) => (args.length === 1 ? make(args[0]!, angleFactor(env)) : raiseCalcError("ARGUMENT"));
}

function ofTwo(make: TwoArguments): FloatFnFactory {
  return (args, env) =>
    args.length === 2 ? make(args[0]!, args[1]!, angleFactor(env)) : raiseCalcError("ARGUMENT");
}

function ofOneOrTwo(one: FloatFnFactory, two: FloatFnFactory): FloatFnFactory {
  return (args, ...context) => (args.length === 2 ? two : one)(args, ...context);
}

const tangent: FloatFnFactory = ([f, ...more], env) => {
  if (!f || more.length > 0) return raiseCalcError("ARGUMENT");
  const [unit, halfTurn] = [angleFactor(env), HALF_TURN[env.angle]];
  if (env.angle === "RAD") return (x) => Math.tan(f(x));
  return (x) => {
    const angle = f(x);
    return Math.abs(angle % halfTurn) === halfTurn / 2 ? Number.NaN : Math.tan(angle * unit);
  };
};

/** The smallest item of a list has no double version. */
const needsDecimals: FloatFnFactory = () => raiseCalcError("DATA TYPE");

function mapTable<In, Out>(
  table: Readonly<Record<string, In>>,
  change: (entry: In) => Out,
): Record<string, Out> {
  return Object.fromEntries(Object.entries(table).map(([name, entry]) => [name, change(entry)]));
}

export const FLOAT_FUNCTIONS: ReadonlyMap<string, FloatFnFactory> = new Map(
  Object.entries({
    ...mapTable(ONE_ARGUMENT, ofOne),
    ...mapTable(TWO_ARGUMENTS, ofTwo),
    tan: tangent,
    log: ofOneOrTwo(ofOne(commonLogarithm), ofTwo(TWO_ARGUMENTS.logBASE!)),
    round: ofOneOrTwo(ofOne(roundToNine), ofTwo(roundToPlaces)),
    min: ofOneOrTwo(needsDecimals, ofTwo(TWO_ARGUMENTS.min!)),
    max: ofOneOrTwo(needsDecimals, ofTwo(TWO_ARGUMENTS.max!)),
  }),
);
