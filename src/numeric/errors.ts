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

/** The codes with which the double-precision library fails, and what a calculator calls them. */
export const NUMLIB_ERROR_MAP = {
  DOMAIN: "DOMAIN",
  "DIM MISMATCH": "DIM MISMATCH",
  STAT: "STAT",
  ARGUMENT: "ARGUMENT",
  "NO SIGN CHNG": "NO SIGN CHG",
  "BAD GUESS": "BAD GUESS",
  "TOL NOT MET": "TOL NOT MET",
  "SINGULAR MAT": "SINGULAR MAT",
  "DIVIDE BY 0": "DIVIDE BY 0",
  "INVALID DIM": "INVALID DIM",
  "OUT OF TIME": "ITERATIONS",
} as const satisfies Readonly<Record<string, CalcErrorKind>>;

export type NumlibCode = keyof typeof NUMLIB_ERROR_MAP;

/** Every failure of the library is a range error with its code as message. */
export function numlibFail(code: NumlibCode): never {
  throw new RangeError(code);
}

/** The code of a failure of the library; none for anything else, such as a range error of the platform. */
export function numlibCodeOf(thrown: unknown): NumlibCode | undefined {
  const isCode = thrown instanceof RangeError && Object.hasOwn(NUMLIB_ERROR_MAP, thrown.message);
  return isCode ? (thrown.message as NumlibCode) : undefined;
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
