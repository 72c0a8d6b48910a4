import { type Arithmetic, decimals, doubles } from "./arithmetic.ts";
import type { FormulaDecimal } from "./formulaDecimal.ts";
import { type PostfixStep, toPostfix } from "./postfix.ts";
import { readTokens } from "./tokens.ts";

export type FormulaValues = Readonly<Record<string, number>>;
/** Infinite or not a number where the formula has no real value. */
export type CompiledFormula<T = FormulaDecimal> = (values: FormulaValues) => T;

function take<T>(stack: T[]): T {
  const value = stack.pop();
  if (value === undefined) throw new Error("Missing operand");
  return value;
}

function carryOut<T>(step: PostfixStep, stack: T[], values: FormulaValues, arithmetic: Arithmetic<T>): T {
  switch (step.kind) {
    case "number":
      return arithmetic.read(step.text);
    case "pi":
      return arithmetic.pi;
    case "variable":
      if (!Object.hasOwn(values, step.name)) throw new Error(`Unbound variable ${step.name}`);
      return arithmetic.read(values[step.name]!);
    case "negation":
      return arithmetic.negate(take(stack));
    case "function":
      return arithmetic.functions[step.name](take(stack));
    case "operator": {
      const right = take(stack);
      return arithmetic.operations[step.sign](take(stack), right);
    }
  }
}

const compileWith =
  <T>(arithmetic: Arithmetic<T>) =>
  (text: string): CompiledFormula<T> => {
    const steps = toPostfix(readTokens(text));
    return (values) => {
      const stack: T[] = [];
      for (const step of steps) stack.push(carryOut(step, stack, values, arithmetic));
      return take(stack);
    };
  };

/** Reads a formula once; what it returns computes it for any values, to 40 digits. */
export const compileFormula = compileWith(decimals);

/** The same for a drawing, which needs many values and few digits. */
export const compileCurve = compileWith(doubles);
