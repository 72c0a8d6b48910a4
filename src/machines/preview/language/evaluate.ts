/*
 * Works out the value of an expression text. The parser first turns the text into a tree, then
 * evaluate walks it from the operands up, looking up each operation in a table by its sign or
 * name. Operations check their own operands and throw an ExpressionError with the fitting fault,
 * and evaluateText checks the final result.
 */
import { cosine, fromRadians, sine, tangent } from "../angles.ts";
import {
  type BinarySign,
  type Expression,
  ExpressionError,
  type ExpressionFault,
  type FunctionName,
  type PostfixSign,
} from "./expression.ts";
import { parseExpression } from "./parse.ts";

export interface ExpressionContext {
  readonly vars: Readonly<Record<string, number>>;
  /** Angles are in degrees. */
  readonly deg: boolean;
}

/** The value, unless the condition speaks against it. */
function unless(isWrong: boolean, fault: ExpressionFault, value: () => number): number {
  // The value comes as a function so that nothing is computed before the check has passed.
  if (isWrong) throw new ExpressionError(fault);
  return value();
}

/** Undefined for anything but a whole number from 0 to `most`. */
export function factorial(n: number, most: number): number | undefined {
  // NaN and Infinity are not integers either, so the loop below is bounded by most.
  if (!Number.isInteger(n) || n < 0 || n > most) return undefined;
  let product = 1;
  for (let factor = 2; factor <= n; factor++) product *= factor;
  return product;
}

const postfixValues: Readonly<Record<PostfixSign, (a: number) => number>> = {
  "²": (a) => a * a,
  "³": (a) => a * a * a,
  "!": (a) => {
    // 170! is about 7.26e306 and still fits a double, while 171! would be Infinity.
    const product = factorial(a, 170);
    return unless(product === undefined, "DOMAIN", () => product!);
  },
  "⁻¹": (a) => unless(a === 0, "DIVIDE BY 0", () => 1 / a),
};

const divide = (a: number, b: number) => unless(b === 0, "DIVIDE BY 0", () => a / b);

const binaryValues: Readonly<Record<BinarySign, (a: number, b: number) => number>> = {
  "+": (a, b) => a + b,
  "−": (a, b) => a - b,
  "×": (a, b) => a * b,
  "·": (a, b) => a * b,
  "/": divide,
  "÷": divide,
  "^": (a, b) => a ** b,
};

type Unit = "DEG" | "RAD";

const functionValues: Readonly<Record<FunctionName, (a: number, unit: Unit) => number>> = {
  "sin⁻¹": (a, unit) => unless(Math.abs(a) > 1, "DOMAIN", () => fromRadians(Math.asin(a), unit)),
  "cos⁻¹": (a, unit) => unless(Math.abs(a) > 1, "DOMAIN", () => fromRadians(Math.acos(a), unit)),
  "tan⁻¹": (a, unit) => fromRadians(Math.atan(a), unit),
  sin: sine,
  cos: cosine,
  tan: tangent,
  log: (a) => unless(a <= 0, "DOMAIN", () => Math.log10(a)),
  ln: (a) => unless(a <= 0, "DOMAIN", () => Math.log(a)),
  "√": (a) => unless(a < 0, "NONREAL ANSWER", () => Math.sqrt(a)),
  "10^": (a) => 10 ** a,
  "e^": Math.exp,
  abs: Math.abs,
};

function evaluate(expression: Expression, context: ExpressionContext): number {
  const value = (part: Expression) => evaluate(part, context);
  switch (expression.k) {
    case "n":
      return expression.v;
    // The parser accepts a missing operand, as in "1+". It becomes a mistake only here, when a
    // value is wanted.
    case "empty":
      throw new ExpressionError("SYNTAX");
    case "v": {
      const { name } = expression;
      // A variable that was never stored counts as 0.
      return name === "π" ? Math.PI : name === "e" ? Math.E : (context.vars[name] ?? 0);
    }
    case "neg":
      return -value(expression.a);
    case "paren":
      return value(expression.a);
    case "post":
      return postfixValues[expression.op](value(expression.a));
    case "bin":
      return binaryValues[expression.op](value(expression.a), value(expression.b));
    case "fn":
      // The unit applies to the angle that sin, cos and tan take and to the one their inverses
      // return; the other functions ignore it.
      return functionValues[expression.f](value(expression.a), context.deg ? "DEG" : "RAD");
  }
}

/** Throws an ExpressionError for a text without a real value. */
export function evaluateText(text: string, context: ExpressionContext): number {
  const value = evaluate(parseExpression(text), context);
  // Single operations may still run out of range: 10^400 gives Infinity, which is reported here
  // instead of being returned.
  return unless(!Number.isFinite(value), "OVERFLOW", () => value);
}
