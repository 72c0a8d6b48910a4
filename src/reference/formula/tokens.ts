/**
 * Splits a formula's text into tokens, the form that the postfix order, the keystrokes and the
 * substitution of values all start from. What a character means can depend on its neighbours: a
 * minus on the token before it, a name on the character after it. Only unknown characters are
 * refused here; the order of the tokens isn't checked.
 */
export const formulaFunctions = [
  "sqrt",
  "sin",
  "cos",
  "tan",
  "asin",
  "acos",
  "atan",
  "ln",
  "log",
  "abs",
  "exp",
] as const;

export type FormulaFunction = (typeof formulaFunctions)[number];
export type BinarySign = "+" | "-" | "*" | "/" | "^";

export type FormulaToken =
  | { readonly kind: "number"; readonly text: string }
  | { readonly kind: "variable"; readonly name: string }
  | { readonly kind: "pi" }
  | { readonly kind: "function"; readonly name: FormulaFunction }
  | { readonly kind: "open" }
  | { readonly kind: "close" }
  | { readonly kind: "negation" }
  | { readonly kind: "operator"; readonly sign: BinarySign };

/**
 * The sticky flag ties each match to the current place, so an unknown character fails instead of
 * being skipped. Any run of digits and points is one number, even "1.2.3".
 */
const pattern = /(?<blank> +)|(?<number>[0-9.]+)|(?<name>[A-Za-z_][A-Za-z0-9_]*)|(?<sign>[π()+\-*/^])/uy;

const endsOperand = (token: FormulaToken | undefined): boolean =>
  token !== undefined && ["number", "variable", "pi", "close"].includes(token.kind);

function signToken(sign: string, before: FormulaToken | undefined): FormulaToken {
  switch (sign) {
    case "π":
      return { kind: "pi" };
    case "(":
      return { kind: "open" };
    case ")":
      return { kind: "close" };
    case "-":
      // After an operand a minus subtracts, as in (2)-1; at the start or after "(" or another sign
      // it negates, as in 2*-3.
      return endsOperand(before) ? { kind: "operator", sign: "-" } : { kind: "negation" };
    default:
      return { kind: "operator", sign: sign as BinarySign };
  }
}

/** A name is a function only where its parenthesis touches it. */
function nameToken(name: string, next: string | undefined): FormulaToken {
  const found = next === "(" ? formulaFunctions.find((known) => known === name) : undefined;
  return found ? { kind: "function", name: found } : { kind: "variable", name };
}

export function readTokens(text: string): FormulaToken[] {
  const tokens: FormulaToken[] = [];
  // A copy has its own lastIndex, so every call starts at 0 and shares no position with another.
  const reader = new RegExp(pattern);
  while (reader.lastIndex < text.length) {
    // Kept for the message, because a failed exec sets lastIndex back to 0.
    const place = reader.lastIndex;
    const found = reader.exec(text)?.groups;
    if (!found) {
      const character = String.fromCodePoint(text.codePointAt(place)!);
      throw new Error(`Unexpected character "${character}" in "${text}"`);
    }
    // Groups that didn't match are undefined. The text "0" is still truthy, so a zero isn't lost.
    if (found.number) tokens.push({ kind: "number", text: found.number });
    else if (found.name) tokens.push(nameToken(found.name, text[reader.lastIndex]));
    else if (found.sign) tokens.push(signToken(found.sign, tokens.at(-1)));
  }
  return tokens;
}
