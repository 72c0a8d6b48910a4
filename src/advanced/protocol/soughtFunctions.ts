import { closingBracket } from "../../base/closingBracket.ts";
import type { CasContext } from "../../cas/index.ts";
import { ADV_LIMITS } from "./validate.ts";

const MOST_FUNCTIONS = 4;
const primedLetter = /(?<![\p{L}\p{N}_])([A-Za-z])'/gu;
const letterOfLetter = /(?<![\p{L}\p{N}_])([A-Za-z])\s*\(\s*([A-Za-z])\s*\)/gu;
const primedCall = /(?<![\p{L}\p{N}_])([A-Za-z])('{1,9})\s*\(/u;

/** The letter before the parenthesis in the second argument of dsolve. */
function unknownOfDsolve(text: string): string | undefined {
  const call = /\bdsolve\s*\(/i.exec(text);
  if (!call) return undefined;
  let depth = 0;
  for (let at = call.index + call[0].length; at < text.length && depth >= 0; at++) {
    const char = text[at]!;
    if ("([{".includes(char)) depth++;
    else if (")]}".includes(char)) depth--;
    else if (char === "," && depth === 0)
      return /^\s*([A-Za-z])\s*\(/.exec(text.slice(at + 1))?.[1]?.toLowerCase();
  }
  return undefined;
}

/** The functions that a line asks for, as y in y'=y, and what they depend on. */
export function inferUserFunctions(
  text: string,
  { vars, fns }: CasContext,
): { readonly funcs: readonly string[]; readonly ivar: string } {
  const found = new Set([...text.matchAll(primedLetter)].map(([, letter]) => letter!.toLowerCase()));
  const isDsolve = /dsolve\s*\(/i.test(text);
  const unknown = unknownOfDsolve(text);
  // After f(x):=2x, the f(x) in an equation for y is that function, not another unknown one.
  const isDefined = (name: string) => name !== unknown && (vars.has(name) || fns.has(name));
  let ivar: string | undefined;
  for (const [, name, argument] of text.toLowerCase().matchAll(letterOfLetter)) {
    if (name === argument || !(found.has(name!) || (isDsolve && !isDefined(name!)))) continue;
    found.add(name!);
    ivar ??= argument!;
  }
  ivar ??= found.has("x") ? "t" : "x";
  found.delete(ivar);
  return { funcs: [...found].slice(0, MOST_FUNCTIONS), ivar };
}

/** Writes y'(0) as `_dval(y(0),1)`: the parser would take the prime for the whole of y(0). */
export function rewritePrimeValues(text: string, depth = 0): string {
  let written = "";
  let rest = text;
  for (;;) {
    const call = primedCall.exec(rest);
    const open = call ? call.index + call[0].length - 1 : -1;
    const close = call ? closingBracket(rest, open) : -1;
    if (!call || close < 0 || depth > ADV_LIMITS.depth) return written + rest;
    const argument = rewritePrimeValues(rest.slice(open + 1, close), depth + 1);
    written += `${rest.slice(0, call.index)}_dval(${call[1]}(${argument}),${call[2]!.length})`;
    rest = rest.slice(close + 1);
  }
}
