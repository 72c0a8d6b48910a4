import { ONE_BYTE_TOKENS, TWO_BYTE_TOKENS } from "./tokenTexts.ts";

export interface TokenEntry {
  readonly text: string;
  readonly bytes: readonly number[];
  /** Quoted text keeps its letters: "hand" holds no `and`, and an arrow would end the text. */
  readonly isUnquoted?: boolean;
  /** Means this only where a person typed it on a computer: the calculator's own N!=6 compares N! with 6. */
  readonly isTyped?: boolean;
}

/** What else people and machines write for a token. */
export const TOKEN_SPELLINGS: Readonly<Record<string, string>> = {
  "−": "-",
  "–": "-",
  "×": "*",
  "÷": "/",
  "->": "→",
  "!=": "≠",
  "<=": "≤",
  ">=": "≥",
  "~": "⁻",
  "sqrt(": "√(",
  "×√": "ˣ√",
  theta: "θ",
  pi: "π",
  "\t": " ",
  "ShadeT(": "Shade_t(",
  "menu(": "Menu(",
  ...Object.fromEntries(
    ["sin", "cos", "tan"].flatMap((name) =>
      [`${name}^-1(`, `arc${name}(`].map((spelling) => [spelling, `${name}⁻¹(`]),
    ),
  ),
};

const typedOnly = new Set(["!=", "×√", "pi"]);

function collectTokens(): TokenEntry[] {
  const table = new Map<string, TokenEntry>();
  const add = (text: string, bytes: readonly number[], more: Partial<TokenEntry> = {}) => {
    if (!table.has(text)) table.set(text, { text, bytes, ...more });
  };
  const bytesOf = (text: string) => table.get(text)?.bytes ?? [];

  for (const [code, text] of ONE_BYTE_TOKENS) add(text, [code]);
  for (const [prefix, texts] of TWO_BYTE_TOKENS) {
    for (const [code, text] of texts) add(text, [prefix, code]);
  }
  for (const [spelling, text] of Object.entries(TOKEN_SPELLINGS)) {
    add(spelling, bytesOf(text), { isUnquoted: spelling.length > 1, isTyped: typedOnly.has(spelling) });
  }
  // 2×√(9) is 6, though 2×√9 may mean the second root.
  add("×√(", [...bytesOf("*"), ...bytesOf("√(")], { isUnquoted: true });
  // Commands and operators are also read without the blanks around them: If(A=1)or(B=2.
  for (const { text, bytes } of [...table.values()]) {
    if (text.trim().length > 1) add(text.trim(), bytes, { isUnquoted: true });
  }
  return [...table.values()].sort((a, b) => b.text.length - a.text.length);
}

let tokens: readonly TokenEntry[] | undefined;
let byFirstCharacter: ReadonlyMap<string, readonly TokenEntry[]> | undefined;

/** Everything that can stand in a program's text, the longest first. */
export function tokenTable(): readonly TokenEntry[] {
  tokens ??= collectTokens();
  return tokens;
}

/** The entries that begin with a character, the longest first. */
export function tokensFrom(character: string): readonly TokenEntry[] {
  if (!byFirstCharacter) {
    const groups = new Map<string, TokenEntry[]>();
    for (const entry of tokenTable()) {
      const first = entry.text.charAt(0);
      groups.set(first, [...(groups.get(first) ?? []), entry]);
    }
    byFirstCharacter = groups;
  }
  return byFirstCharacter.get(character) ?? [];
}
