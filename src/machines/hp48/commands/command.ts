import type { RplObject } from "../objects/objects.ts";
import type { RplRuntime } from "../runtime/runtime.ts";

/** Answers what it leaves on the stack, or changes something and leaves nothing. */
type CommandFunction =
  | ((rpl: RplRuntime, ...args: RplObject[]) => RplObject | readonly RplObject[])
  | ((rpl: RplRuntime, ...args: RplObject[]) => void);

export interface Command {
  /**
   * How many objects it takes off the stack, for its function to work on. With −1 the function finds its arguments
   * on the stack by itself, because their number stands there too.
   */
  readonly arity: number;
  readonly run: CommandFunction;
  /** It runs objects of the person: its arguments stay on the stack until it takes them, and no failure is undone. */
  readonly raw?: boolean;
}

/** Commands under their names: the first is the one that is shown, the others may be typed for it. */
export type CommandFamily = Readonly<Record<string, Command>>;

/** Takes so many objects and leaves what the function answers. */
export const command = (arity: number, run: CommandFunction): Command => ({ arity, run });

export const rawCommand = (arity: number, run: CommandFunction): Command => ({ arity, run, raw: true });
