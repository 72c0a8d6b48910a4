/*
 * Compiles arithmetic, negation and factorials. Operands that are both number codes get a closure
 * without type checks, specialised further when one is constant; two constants are folded into
 * one. Other operands go through the broadcasting helpers at run time. Powers whose exponent is
 * continuous leave this path early, because negative bases follow another rule there.
 */
import type { BinaryOperator } from "../../language/index.ts";
import { broadcastOp, divide, factorial, mapNumbers, pairUp, realPower } from "../arithmetic.ts";
import { type EvalEnv, newEvalEnv } from "../environment.ts";
import { type GraphEntry, NAN_POINT } from "../graphValue.ts";
import { isContinuous } from "../names.ts";
import { type Code, type Compiler, constantCode, type NumberCode, numberCode, valueCode } from "./code.ts";

type Run = NumberCode["run"];

/** A number code of one operand, computed at once when the operand is known. */
export function applyFunction({ run, constant }: NumberCode, f: (x: number) => number): NumberCode {
  return constant === undefined ? numberCode((env) => f(run(env))) : constantCode(f(constant));
}

const sum =
  (a: Run, b: Run): Run =>
  (env) =>
    a(env) + b(env);
const shifted =
  (a: Run, by: number): Run =>
  (env) =>
    a(env) + by;
const product =
  (a: Run, b: Run): Run =>
  (env) =>
    a(env) * b(env);
const scaled =
  (a: Run, by: number): Run =>
  (env) =>
    a(env) * by;

/**
 * Squares and cubes are multiplied out, with the base run once and kept, since running it may be
 * costly. Other exponents go through realPower, which finds real roots of negative numbers.
 */
function powerOf(a: Run, exponent: number): Run {
  if (exponent === 2) {
    return (env) => {
      const value = a(env);
      return value * value;
    };
  }
  if (exponent === 3) {
    return (env) => {
      const value = a(env);
      return value * value * value;
    };
  }
  return (env) => realPower(a(env), exponent);
}

/** The operators on numbers. A known operand saves a call for each point of a curve. */
const numberOperators: Readonly<Record<BinaryOperator, (a: NumberCode, b: NumberCode) => Run>> = {
  "+": (a, b) => {
    if (b.constant !== undefined) return shifted(a.run, b.constant);
    // Addition does not mind the order, so 3 + x can run as x + 3 with a single call.
    return a.constant === undefined ? sum(a.run, b.run) : shifted(b.run, a.constant);
  },
  "-": (a, b) => {
    // Here a constant helps on the right alone: x - 3 runs as x + (-3), but 3 - x keeps both
    // calls.
    if (b.constant !== undefined) return shifted(a.run, -b.constant);
    const [left, right] = [a.run, b.run];
    return (env) => left(env) - right(env);
  },
  "*": (a, b) => {
    if (b.constant !== undefined) return scaled(a.run, b.constant);
    return a.constant === undefined ? product(a.run, b.run) : scaled(b.run, a.constant);
  },
  "/": (a, b) => {
    const [left, right] = [a.run, b.run];
    // Not the plain operator: a zero divisor has to give NaN, as in 1/0, where JavaScript would
    // give Infinity.
    return (env) => divide(left(env), right(env));
  },
  "^": (a, b) => {
    if (b.constant !== undefined) return powerOf(a.run, b.constant);
    const [left, right] = [a.run, b.run];
    return (env) => realPower(left(env), right(env));
  },
};

/**
 * a^b where b runs through all numbers. Among them are fractions with odd denominators everywhere, so roots of
 * negative numbers would make two curves of dots.
 */
function wholePower(env: EvalEnv, a: number, b: number): number {
  if (a >= 0) return realPower(a, b);
  // Set even if the result is NaN, and not cleared here: whoever reuses an env must reset the flag
  // to learn about a single place. With base -2, exponent 3 gives -8 and exponent 0.5 gives NaN.
  env.mayBeSingle = true;
  return Number.isInteger(b) ? a ** b : Number.NaN;
}

function compileWholePower(left: Code, right: Code): Code {
  if (left.isNumber && right.isNumber) {
    const [base, exponent] = [left.run, right.run];
    return numberCode((env) => wholePower(env, base(env), exponent(env)));
  }
  return valueCode((env) => {
    const power = (a: GraphEntry, b: GraphEntry) =>
      typeof a === "number" && typeof b === "number" ? wholePower(env, a, b) : NAN_POINT;
    return pairUp(left.run(env), right.run(env), power);
  });
}

export const compileBinary: Compiler<"bin"> = ({ op, a, b }, context, compile) => {
  const [left, right] = [compile(a, context), compile(b, context)];
  // Has to come before the number path, whose realPower would give (-8)^(1/3) the value -2 along a
  // curve in x as well.
  if (op === "^" && isContinuous(b, context)) return compileWholePower(left, right);
  if (left.isNumber && right.isNumber) {
    const run = numberOperators[op](left, right);
    const isConstant = left.constant !== undefined && right.constant !== undefined;
    // Constant operands read nothing from the env, so a fresh one will do, and the result can feed
    // further folding: 2^10 + 1 ends as the single constant 1025.
    return isConstant ? constantCode(run(newEvalEnv())) : numberCode(run);
  }
  return valueCode((env) => broadcastOp(left.run(env), right.run(env), op));
};

export const compileNegation: Compiler<"neg"> = ({ a }, context, compile) => {
  const code = compile(a, context);
  if (code.isNumber) return applyFunction(code, (x) => -x);
  // Multiplying by -1 lets the broadcasting do the work: [4, 5, 6] becomes [-4, -5, -6].
  return valueCode((env) => broadcastOp(code.run(env), -1, "*"));
};

export const compileFactorial: Compiler<"fact"> = ({ a }, context, compile) => {
  const code = compile(a, context);
  if (code.isNumber) return applyFunction(code, factorial);
  return valueCode((env) => mapNumbers(code.run(env), factorial));
};
