import { casFail } from "../tree/errors.ts";
import type { Expr } from "../tree/expr.ts";
import { functionTable } from "../values/functionTable.ts";
import type { CommandCall } from "./commandCall.ts";

export type CommandRule = (call: CommandCall) => Expr;

export interface Command {
  readonly run: CommandRule;
  /** Places of the arguments that name the command's own variables, or the names of fixed ones. */
  readonly variables: readonly (number | string)[];
  /** It is kept until the names in it have their values; a sum or a condition can do with the names. */
  readonly waits: boolean;
}

const commands = new Map<string, Command>();

/** Makes a function a command of the input language. Its arguments arrive unevaluated. */
export function registerCommand(
  name: string,
  run: CommandRule,
  variables: readonly (number | string)[] = [],
  waits = true,
): void {
  commands.set(name, { run, variables, waits });
}

export function commandOf(name: string): Command | undefined {
  return commands.get(name);
}

/** Their results are shown as they were built. */
export const formKeepingCommands: ReadonlySet<string> = new Set(
  "factor cfactor propfrac comdenom expand taylor ifactor getnum getdenom".split(" "),
);

/** Their first argument is worked out anew in each pass. */
export const loopCommands: ReadonlySet<string> = new Set(
  "seq sum sigma nssum product prodseq nsprod".split(" "),
);

/** Their own variables are real numbers. */
export const realCommands: ReadonlySet<string> = new Set(
  (
    "solve zeros nsolve polyroots derivative nsder nderiv integral nint nsint limit taylor arclen " +
    "tangentline normalline impdif fmin fmax sum sigma nssum product prodseq nsprod"
  ).split(" "),
);

export function checkArity(name: string, count: number): void {
  const [least, most] = functionTable.get(name)?.arity ?? [0, Number.POSITIVE_INFINITY];
  if (count < least) casFail("Too few arguments");
  if (count > most) casFail("Too many arguments");
}
