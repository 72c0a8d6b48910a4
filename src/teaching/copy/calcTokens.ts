export type CalcTokenKind = "str" | "num" | "fn" | "post" | "op" | "open" | "close" | "sep" | "id";

export interface CalcToken {
  readonly k: CalcTokenKind;
  readonly v: string;
}

/** In this order: the first rule that matches wins. The first group, where there is one, is the token's text. */
const rules: readonly (readonly [CalcTokenKind, RegExp])[] = [
  ["str", /"([^"]*)"?/y],
  // Otherwise d/dx(x) would be a fraction with x in its denominator.
  ["fn", /(d\/d\p{L})\(/uy],
  // 10^( is a function like e^(, but 310^( and 1.10^( are powers of those numbers.
  ["fn", /(10\^)\(/y],
  ["num", /(?:\d+\.?\d*|\.\d+)(?:[ᴇE][-−⁻+]?\d+)?/y],
  ["fn", /((?:sinh|cosh|tanh|sin|cos|tan)⁻¹|³√|√|e\^|[A-Za-z][A-Za-z0-9]*)\(/y],
  ["post", /⁻¹|[²³!°ᵀʳ%]/y],
  ["op", /->|<=|>=|!=|ˣ√|[-+−*×·/÷^=≠<>≤≥→⌟ˣ√⁻]/y],
  ["open", /[([{]/y],
  ["close", /[)\]}]/y],
  ["sep", /,/y],
  ["id", /(?=[A-Z]*[a-z])[A-Za-z]{2,}\d*/y],
  ["id", /[A-Za-zθπ][\u0300-\u036f]?|[Α-Ωα-ω∞]/y],
];

/** The tokens of a line of calculator text, or null when a character belongs to none. */
export function tokenizeCalcText(text: string): CalcToken[] | null {
  const line = text.replace(/\s+/g, " ").trim();
  const tokens: CalcToken[] = [];
  let position = 0;
  while (position < line.length) {
    if (line[position] === " ") {
      position += 1;
      continue;
    }
    const token = readToken(line, position);
    if (!token) return null;
    tokens.push(token.read);
    position = token.end;
  }
  return tokens;
}

function readToken(line: string, position: number): { read: CalcToken; end: number } | null {
  for (const [k, rule] of rules) {
    rule.lastIndex = position;
    const match = rule.exec(line);
    if (match) return { read: { k, v: match[1] ?? match[0] }, end: rule.lastIndex };
  }
  return null;
}
