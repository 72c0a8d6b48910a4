import type { GraphNode } from "../../language/index.ts";
import type { EvalEnv, GraphCompileContext } from "../environment.ts";
import type { GraphValue } from "../graphValue.ts";

/**
 * A compiled node. Whether it can only ever be a number is known beforehand, and arithmetic on such nodes never
 * asks again: a curve is computed a hundred thousand times a second.
 */
export type Code = NumberCode | ValueCode;

export interface NumberCode {
  readonly isNumber: true;
  readonly run: (env: EvalEnv) => number;
  /** What it always is, when that is known already. */
  readonly constant?: number;
}

export interface ValueCode {
  readonly isNumber: false;
  readonly run: (env: EvalEnv) => GraphValue;
}

export const constantCode = (constant: number): NumberCode => ({
  isNumber: true,
  run: () => constant,
  constant,
});
export const numberCode = (run: NumberCode["run"]): NumberCode => ({ isNumber: true, run });
export const valueCode = (run: ValueCode["run"]): ValueCode => ({ isNumber: false, run });

/** The codes, when all of them are numbers. */
export function asNumbers(codes: readonly Code[]): readonly NumberCode[] | undefined {
  return codes.every((code) => code.isNumber) ? (codes as readonly NumberCode[]) : undefined;
}

/** For a node whose value never changes: f′(a) in a tangent is not worked out again for every x. */
export function computeOnce(code: Code): Code {
  const remember = <Value extends GraphValue>(run: (env: EvalEnv) => Value) => {
    let value: Value | undefined;
    return (env: EvalEnv): Value => {
      value ??= run(env);
      return value;
    };
  };
  if (!code.isNumber) return valueCode(remember(code.run));
  return code.constant === undefined ? numberCode(remember(code.run)) : code;
}

/** Compiles the parts of a node. */
export type Compile = (node: GraphNode, context: GraphCompileContext) => Code;

/** Compiles a node of one kind. */
export type Compiler<Kind extends GraphNode["k"]> = (
  node: Extract<GraphNode, { k: Kind }>,
  context: GraphCompileContext,
  compile: Compile,
) => Code;
