import type { Expr } from "../tree/expr.ts";
import type { Command } from "./commands.ts";

/** The names in a variable argument: x, {x,y}, x and y, or x=3. */
export function namesIn(argument: Expr | undefined): string[] {
  if (argument?.k === "sym") return [argument.s];
  if (argument?.k === "rel" && argument.op === "=") return namesIn(argument.a);
  return argument?.k === "list" || argument?.k === "logic" ? argument.a.flatMap(namesIn) : [];
}

/** The variables that a call brings with it, as k in sum(k²,k,1,9). */
export function ownVariables(command: Command, args: readonly Expr[]): string[] {
  return command.variables.flatMap((place) => (typeof place === "string" ? [place] : namesIn(args[place])));
}
