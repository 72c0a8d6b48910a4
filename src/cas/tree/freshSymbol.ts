import { type Expr, sym } from "./expr.ts";

/** Counts the symbols that the methods of the engine invent for themselves. It only grows. */
const freshCounter = { value: 0 };

/** A symbol that occurs nowhere yet and that nobody can type: names hold no "#". */
export function freshSymbol(tag: string): Expr & { k: "sym" } {
  freshCounter.value++;
  return sym(`${tag}#${freshCounter.value}`);
}
