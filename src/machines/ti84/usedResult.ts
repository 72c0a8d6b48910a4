import { retypedResult } from "./lineExecution.ts";
import type { Ti84Machine } from "./machine.ts";
import type { Token } from "./tokens.ts";
import { textToEntryTokens } from "./typedText.ts";

/** A result of the history, typed as one value: nothing beside the cursor takes a part of it. */
export function usedResult(machine: Ti84Machine, shown: string): Token[] {
  const { toks, cur } = machine.home().ed;
  const typed = retypedResult(shown.split("\n"));
  const entry = machine.hist.filter(({ out }) => out.join("\n") === shown).at(-1);
  // A polar form may show its angle in degrees, but e^( takes radians.
  const isInDegrees = (entry?.angle ?? machine.mode.angle) === "DEG";
  const result = isInDegrees ? typed.replaceAll("i)", "π/180i)") : typed;
  // An exponent takes whole numbers, but no parentheses.
  const plain = toks[cur - 1] === "ᴇ" ? /^⁻?\d+$/ : /^[\d.]+$|^[{[]/;
  const value = plain.test(result) ? result : `(${result})`;
  // Behind a name a parenthesis would open its argument.
  const start = /[\w.\]]$/.test(toks[cur - 1] ?? "") ? "*" : "";
  return textToEntryTokens(start + value + (/^[\d.]/.test(toks[cur] ?? "") ? "*" : ""));
}
