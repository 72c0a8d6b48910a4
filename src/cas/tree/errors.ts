import { numlibCodeOf } from "../../numeric/errors.ts";

/** The engine's own messages; callers translate or show them. */
export type CasMessage =
  | "Syntax error"
  | "Data type"
  | "Argument error"
  | "Too few arguments"
  | "Too many arguments"
  | "Reserved name"
  | "Invalid index"
  | "Dimension error"
  | "Dimension mismatch"
  | "Domain error"
  | "Non-real result"
  | "Too complex"
  | "Singular matrix"
  | "No solution found"
  | "Infinitely many zeros"
  | "Division by zero";

/** A mistake that the person at the keys is told about. Callers may throw it with texts of their own. */
export class CasError extends Error {
  constructor(message: string) {
    super(message);
    this.name = "CasError";
  }

  is(...messages: readonly CasMessage[]): boolean {
    return messages.some((message) => message === this.message);
  }
}

export function casFail(message: CasMessage): never {
  throw new CasError(message);
}

/**
 * The platform reports exhausted recursion, and integers too long for it, with sentences of its own. No pattern looks
 * for them: where no stack is left, building one ends the whole program.
 */
const exhausted = ["call stack", "BigInt", "array length", "string length"];

/** What a failure means to the person: the codes of the numeric layers become messages of the engine. */
export function toCasError(failure: unknown): unknown {
  if (!(failure instanceof RangeError)) return failure;
  const code = numlibCodeOf(failure);
  if (code === "DIVIDE BY 0") return new CasError("Division by zero");
  if (code === "OUT OF TIME") return new CasError("Too complex");
  const isExhausted = exhausted.some((words) => failure.message.includes(words));
  return new CasError(isExhausted ? "Too complex" : "Domain error");
}

/** A method declines when the rules of the tree refuse its expressions: a zero denominator, a logarithm of −1. */
export function attempt<Result>(method: () => Result | null): Result | null {
  try {
    return method();
  } catch (failure) {
    if (failure instanceof CasError || failure instanceof RangeError) return null;
    throw failure;
  }
}
