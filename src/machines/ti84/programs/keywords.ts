import type { Token } from "../tokens.ts";

/** Keywords that stand as they are. */
const plainWords = [
  ["then", "Then"],
  ["else", "Else"],
  ["end", "End"],
  ["for", "For("],
  ["return", "Return"],
  ["stop", "Stop"],
  ["isg", "IS>("],
  ["dsl", "DS<("],
  ["menu", "Menu("],
  ["call", "prgm"],
  ["dispgraph", "DispGraph"],
  ["disptable", "DispTable"],
  ["clrhome", "ClrHome"],
  ["clrtable", "ClrTable"],
  ["output", "Output("],
  ["clrdraw", "ClrDraw"],
  ["text", "Text("],
  ["line", "Line("],
  ["pton", "Pt-On("],
  ["ptoff", "Pt-Off("],
  ["ptchange", "Pt-Change("],
  ["circle", "Circle("],
  ["tangent", "Tangent("],
  ["shade", "Shade("],
  ["menu", "menu("],
] as const;

/** Keywords that menus paste with a blank behind them; listings from elsewhere may lack it. */
const spacedWords = [
  ["if", "If"],
  ["while", "While"],
  ["repeat", "Repeat"],
  ["pause", "Pause"],
  ["lbl", "Lbl"],
  ["goto", "Goto"],
  ["delvar", "DelVar"],
  ["input", "Input"],
  ["prompt", "Prompt"],
  ["disp", "Disp"],
  ["drawf", "DrawF"],
  ["drawinv", "DrawInv"],
  ["horiz", "Horizontal"],
  ["vert", "Vertical"],
] as const;

export type KeywordKind = (typeof plainWords | typeof spacedWords)[number][0];

/** What a statement does; `expr` is one that begins with no keyword. */
export type StatementKind = KeywordKind | "expr";

/** The kind of statement that a first token begins. */
export const PROGRAM_KEYWORDS: ReadonlyMap<Token, KeywordKind> = new Map<Token, KeywordKind>([
  ...plainWords.map(([kind, word]) => [word, kind] as const),
  ...spacedWords.map(([kind, word]) => [word, kind] as const),
  ...spacedWords.map(([kind, word]) => [`${word} `, kind] as const),
]);

/** Statements that mean something only among others, so no line typed on the home screen begins with them. */
const CONTROL_KINDS: ReadonlySet<StatementKind> = new Set<StatementKind>([
  "if",
  "then",
  "else",
  "end",
  "for",
  "while",
  "repeat",
  "lbl",
  "goto",
  "isg",
  "dsl",
  "menu",
]);

export const kindOf = (token: Token | undefined): StatementKind =>
  PROGRAM_KEYWORDS.get(token ?? "") ?? "expr";

/** True for a line of the home screen that runs as a program of its own. */
export function isProgramLine(statements: readonly { readonly kind: StatementKind }[]): boolean {
  const [only] = statements;
  if (statements.length > 1) return statements.some(({ kind }) => kind !== "expr");
  return only !== undefined && only.kind !== "expr" && !CONTROL_KINDS.has(only.kind);
}
