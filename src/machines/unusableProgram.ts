/** Thrown by `setProgram` for a program that could be stored but never run. */
export class UnusableProgram extends Error {
  override readonly name = "UnusableProgram";
  /** Its name means a command, or it is a block of statements where the model has only expressions. */
  readonly reason: "command" | "block";

  /** `words` are the trouble: the name, or what begins the block. */
  constructor(reason: "command" | "block", words: string) {
    super(words);
    this.reason = reason;
  }
}
