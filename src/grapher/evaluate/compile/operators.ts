import type { BinaryOperator } from "../../language/index.ts";
import { broadcastOp, divide, factorial, mapNumbers, realPower } from "../arithmetic.ts";
import { newEvalEnv } from "../environment.ts";
import { type Compiler, constantCode, type NumberCode, numberCode, valueCode } from "./code.ts";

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
    return a.constant === undefined ? sum(a.run, b.run) : shifted(b.run, a.constant);
  },
  "-": (a, b) => {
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
    return (env) => divide(left(env), right(env));
  },
  "^": (a, b) => {
    if (b.constant !== undefined) return powerOf(a.run, b.constant);
    const [left, right] = [a.run, b.run];
    return (env) => realPower(left(env), right(env));
  },
};

export const compileBinary: Compiler<"bin"> = ({ op, a, b }, context, compile) => {
  const [left, right] = [compile(a, context), compile(b, context)];
  if (left.isNumber && right.isNumber) {
    const run = numberOperators[op](left, right);
    const isConstant = left.constant !== undefined && right.constant !== undefined;
    return isConstant ? constantCode(run(newEvalEnv())) : numberCode(run);
  }
  return valueCode((env) => broadcastOp(left.run(env), right.run(env), op));
};

export const compileNegation: Compiler<"neg"> = ({ a }, context, compile) => {
  const code = compile(a, context);
  if (code.isNumber) return applyFunction(code, (x) => -x);
  return valueCode((env) => broadcastOp(code.run(env), -1, "*"));
};

export const compileFactorial: Compiler<"fact"> = ({ a }, context, compile) => {
  const code = compile(a, context);
  if (code.isNumber) return applyFunction(code, factorial);
  return valueCode((env) => mapNumbers(code.run(env), factorial));
};
