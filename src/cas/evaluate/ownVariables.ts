import { type Expr, eExpr, iExpr } from "../tree/expr.ts";
import { freshSymbol } from "../tree/freshSymbol.ts";
import { containsSymbol, substitute } from "../tree/traversal.ts";
import type { Command } from "./commands.ts";

/** The names in a variable argument: x, {x,y}, x and y, or x=3. */
export function namesIn(argument: Expr | undefined): string[] {
  if (argument?.k === "sym") return [argument.s];
  if (argument?.k === "rel" && argument.op === "=") return namesIn(argument.a);
  return argument?.k === "list" || argument?.k === "logic" ? argument.a.flatMap(namesIn) : [];
}

/** The variables that a call brings with it, as k in sum(k²,k,1,9). `unnamed`: those that an argument left out may mean. */
export function ownVariables(
  { variables }: Pick<Command, "variables">,
  args: readonly Expr[],
  unnamed: readonly string[] = [],
): string[] {
  return variables.flatMap((each) => {
    if (typeof each === "string") return [each];
    return each < args.length ? namesIn(args[each]) : unnamed;
  });
}

const LETTERS = [iExpr, eExpr];

/** The letter of a variable that got another name while its command runs, or null. */
export const constantLetter = (name: string): string | null => /^([ei])#\d+$/.exec(name)?.[1] ?? null;

/** The arguments of a call whose own variable is called i or e, under another name: in sum(i²,i,1,3), i isn't √−1. */
export function withoutConstants(command: Command, args: readonly Expr[]): readonly Expr[] {
  const own = ownVariables(command, args);
  const letters = LETTERS.filter(({ s }) => own.includes(s) && containsSymbol(args[0]!, s));
  if (letters.length === 0) return args;
  const names = new Map(letters.map(({ s }) => [s, freshSymbol(s)]));
  return args.map((arg, place) =>
    place === 0 || command.variables.includes(place) ? substitute(arg, names) : arg,
  );
}
