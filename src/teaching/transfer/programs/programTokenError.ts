export type ProgramTokenErrorCode =
  | "noToken"
  | "unknownTokens"
  | "badName"
  | "notProgram"
  | "truncated"
  | "checksum"
  | "noPrograms"
  | "tooLong";

export interface UnwritableText {
  /** In quotes. */
  readonly text: string;
  /** Counted from 1. */
  readonly line: number;
}

/** Why a program and its file don't go together. People see the text that `programErrorText` makes of it. */
export class ProgramTokenError extends Error {
  override readonly name = "ProgramTokenError";
  readonly code: ProgramTokenErrorCode;
  /** The pieces of text or the codes that are the trouble. */
  readonly unknown: readonly string[];
  readonly where: readonly UnwritableText[];

  constructor(
    message: string,
    unknown: readonly string[],
    code: ProgramTokenErrorCode,
    where: readonly UnwritableText[] = [],
  ) {
    super(message);
    this.code = code;
    this.unknown = unknown;
    this.where = where;
  }
}
