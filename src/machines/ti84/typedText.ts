import { typableExponent } from "../displayedNumber.ts";
import { type Token, tokenizeEntry } from "./tokens.ts";

/** After one of these, or at the start, a minus sign is a negation. */
const beforeNegation = new Set<Token>([..."+−*/^,(→={[<>≠≥≤ᴇ⁻", " and ", " or ", " xor ", " nPr ", " nCr "]);

/** Turns a plain expression, as other pages and pasted texts write it, into entry tokens. */
export function textToEntryTokens(text: string): Token[] {
  const rewritten = typableExponent(text)
    .replaceAll("**", "^")
    .replace(/(?<![A-Za-z])theta\b/g, "θ")
    .replaceAll("sqrt(", "√(")
    .replace(/(?<![A-Za-z])pi\b/g, "π");
  let previous: Token | undefined;
  return tokenizeEntry(rewritten).map((token) => {
    const isNegation = previous === undefined || previous.endsWith("(") || beforeNegation.has(previous);
    const typed = token !== "-" ? token : isNegation ? "⁻" : "−";
    if (typed !== " ") previous = typed;
    return typed;
  });
}
