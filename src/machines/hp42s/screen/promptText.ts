import { promptDigits } from "../prompts.ts";
import type { ArgPrompt } from "../state.ts";

/** A command whose argument is being typed, with a place for each digit that may follow. */
export function promptText(prompt: ArgPrompt): string {
  const { op, arith = "", ind, dot, st, name, digits } = prompt;
  const start = `${op}${arith} ${ind ? "IND " : ""}`;
  if (name !== null) return `${start}"${name}_`;
  if (st) return `${start}ST _`;
  return `${start}${dot ? "." : ""}${digits.padEnd(promptDigits(prompt), "_")}`;
}
