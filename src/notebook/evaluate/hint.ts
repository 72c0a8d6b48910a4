import { CasError } from "../../cas/index.ts";
import type { MessageKey } from "../../ui/services/texts.ts";

/** Says how a line was read, where people often mean something else. */
export interface Hint {
  readonly text: Extract<
    MessageKey,
    `nb.hint.${string}` | "grapher.hint.decimal" | "grapher.hint.meant" | "steps.noSolution"
  >;
  readonly names?: Readonly<Record<string, string>>;
}

/** A mistake that comes with more than its message. */
export class HintedError extends CasError {
  readonly hint: Hint;

  constructor(message: string, hint: Hint) {
    super(message);
    this.hint = hint;
  }
}

export const hintsOf = (failure: unknown): readonly Hint[] | undefined =>
  failure instanceof HintedError ? [failure.hint] : undefined;
