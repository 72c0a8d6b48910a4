/** The messages of the stack language that have a number of their own. */
export type RplMessage =
  | "Insufficient Memory"
  | "Too Few Arguments"
  | "Bad Argument Type"
  | "Bad Argument Value"
  | "Undefined Name"
  | "Undefined Local Name"
  | "Invalid Syntax"
  | "Infinite Result"
  | "Undefined Result"
  | "Overflow"
  | "Invalid Dimension"
  | "Interrupted";

/** A failure whose message is the text that the calculator shows. */
export class RplError extends Error {
  /** The command in which it arose; empty while none is known. */
  readonly cmd: string;

  constructor(message: string, cmd = "") {
    super(message);
    this.name = "RplError";
    this.cmd = cmd;
  }

  is(...messages: readonly RplMessage[]): boolean {
    return messages.some((message) => message === this.message);
  }
}

export function rplRaise(message: RplMessage): never {
  throw new RplError(message);
}
