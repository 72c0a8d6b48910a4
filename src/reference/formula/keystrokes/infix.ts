import type { BinarySign, FormulaFunction, FormulaToken } from "../tokens.ts";

/** How a family that reads formulas as they are written labels its keys. */
export interface InfixKeys {
  readonly pi: string;
  /** Each key also opens the function's parenthesis, or its template. */
  readonly functions: Readonly<Record<FormulaFunction, string>>;
  /** Keys of their own for some exponents. */
  readonly powers: Readonly<Record<string, string>>;
  readonly end: string;
  /** Where functions and exponents are templates, the cursor has to leave them. */
  readonly templates?: { readonly functions: readonly FormulaFunction[]; readonly leave: string };
}

const operatorKeys: Readonly<Record<BinarySign, string>> = {
  "+": "+",
  "-": "−",
  "*": "×",
  "/": "÷",
  "^": "^",
};

function isPower(token: FormulaToken | undefined): boolean {
  return token?.kind === "operator" && token.sign === "^";
}

/** The place of the parenthesis that closes the one at `open`, or of the last token. */
function closingPlace(tokens: readonly FormulaToken[], open: number): number {
  let depth = 0;
  for (let place = open; place < tokens.length; place++) {
    if (tokens[place]!.kind === "open") depth += 1;
    if (tokens[place]!.kind === "close") depth -= 1;
    if (depth === 0) return place;
  }
  return tokens.length - 1;
}

/** The place of the last token of the exponent that begins at `start`; `a^b^c` has `b^c` for an exponent. */
function exponentEnd(tokens: readonly FormulaToken[], start: number): number {
  let place = start;
  while (tokens[place]?.kind === "negation") place += 1;
  if (tokens[place]?.kind === "function") place += 1;
  if (tokens[place]?.kind === "open") place = closingPlace(tokens, place);
  return isPower(tokens[place + 1]) ? exponentEnd(tokens, place + 2) : place;
}

export function infixKeystrokes(tokens: readonly FormulaToken[], family: InfixKeys): string[] {
  const keys: string[] = [];
  const { templates } = family;
  /** How many templates the cursor leaves behind a token. */
  const exits = new Map<number, number>();
  const templateEnds = new Set<number>();
  for (let place = 0; place < tokens.length; place++) {
    const token = tokens[place]!;
    switch (token.kind) {
      case "number":
        keys.push(token.text);
        break;
      case "variable":
        keys.push(token.name);
        break;
      case "pi":
        keys.push(family.pi);
        break;
      case "open":
        keys.push("(");
        break;
      case "close":
        keys.push(templates && templateEnds.has(place) ? templates.leave : ")");
        break;
      case "negation":
        keys.push("(−)");
        break;
      case "function":
        keys.push(family.functions[token.name]);
        if (templates?.functions.includes(token.name)) templateEnds.add(closingPlace(tokens, place + 1));
        // The key has opened the parenthesis.
        place += 1;
        break;
      case "operator": {
        const next = tokens[place + 1];
        // In a^2^c the 2 isn't the whole exponent.
        const isSimple = isPower(token) && next?.kind === "number" && !isPower(tokens[place + 2]);
        const power = isSimple ? family.powers[next.text] : undefined;
        if (power !== undefined) place += 1;
        else if (templates && isPower(token)) {
          const end = exponentEnd(tokens, place + 1);
          if (end < tokens.length - 1) exits.set(end, (exits.get(end) ?? 0) + 1);
        }
        keys.push(power ?? operatorKeys[token.sign]);
        break;
      }
    }
    if (templates) keys.push(...Array<string>(exits.get(place) ?? 0).fill(templates.leave));
  }
  return [...keys, family.end];
}
