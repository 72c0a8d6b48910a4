/** The kinds that the numeric core raises. Machines add kinds of their own, so the type stays open. */
export type CalcErrorKind =
  | "SYNTAX"
  | "DOMAIN"
  | "DIVIDE BY 0"
  | "OVERFLOW"
  | "NONREAL ANS"
  | "DATA TYPE"
  | "DIM MISMATCH"
  | "INVALID DIM"
  | "UNDEFINED"
  | "ARGUMENT"
  | "SINGULAR MAT"
  | "INVALID"
  | "STAT"
  | "NO SIGN CHG"
  | "BAD GUESS"
  | "TOL NOT MET"
  | "ITERATIONS"
  | (string & {});

export class CalcError extends Error {
  readonly kind: CalcErrorKind;
  /** Offset of the offending token in the source text; the evaluator fills it in where it is missing. */
  pos: number | undefined;

  constructor(kind: CalcErrorKind, pos?: number, detail?: string) {
    super(detail ? `${kind}: ${detail}` : kind);
    this.name = "CalcError";
    this.kind = kind;
    this.pos = pos;
  }
}

export function raiseCalcError(kind: CalcErrorKind, pos?: number, detail?: string): never {
  throw new CalcError(kind, pos, detail);
}

export function isCalcError(thrown: unknown): thrown is CalcError {
  return thrown instanceof CalcError;
}

/**
 * Runs a recursive computation on a line of any length. A line nested deeper than the engine's stack fails
 * as "INVALID" like every other line, instead of with the engine's own error.
 */
export function limitNesting<Result>(action: () => Result): Result {
  try {
    return action();
  } catch (thrown) {
    const exhausted = thrown instanceof Error && /call stack|too much recursion/i.test(thrown.message);
    throw exhausted ? new CalcError("INVALID") : thrown;
  }
}
