import { isCalcError, numlibCodeOf } from "../../numeric/index.ts";

/** A failure with the words of this model: the text behind "ERR:". */
export class Ti84Error extends Error {
  readonly kind: string;
  /** Index of the token on which Goto puts the cursor. */
  readonly tokPos: number | undefined;
  /** What Goto does, where it isn't a return to the typed line. */
  readonly goto: (() => void) | undefined;

  constructor(kind: string, tokPos?: number, goto?: () => void) {
    super(kind);
    this.name = "Ti84Error";
    this.kind = kind;
    this.tokPos = tokPos;
    this.goto = goto;
  }
}

const ownWords = (kind: string): string => (kind === "NO SIGN CHG" ? "NO SIGN CHNG" : kind);

/** The text behind "ERR:" for anything thrown. */
export function errorKindOf(error: unknown): string {
  if (error instanceof Ti84Error) return error.kind;
  if (isCalcError(error)) return ownWords(error.kind);
  return numlibCodeOf(error) ?? "INVALID";
}

/** Runs an action of the numeric library; its failures get the words of this model. */
export function guardNumeric<Result>(action: () => Result): Result {
  try {
    return action();
  } catch (error) {
    throw error instanceof Ti84Error ? error : new Ti84Error(errorKindOf(error));
  }
}
