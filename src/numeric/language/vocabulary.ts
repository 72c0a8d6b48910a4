import type { Token, TokenType } from "./token.ts";

/**
 * The words of the expression language: which spellings of more than one character mean which token. The
 * longest spelling at a place wins, also when more letters follow it (sinA is sin of A).
 */
export const functionNames: ReadonlySet<string> = new Set(
  (
    "sin cos tan asin acos atan sinh cosh tanh asinh acosh atanh log ln sqrt cbrt abs round iPart fPart int " +
    "floor ceil min max gcd lcm remainder rand randInt randNorm randBin dim sum prod seq cumSum sortA sortD " +
    "augment mean median stdDev variance det identity ref rref not real imag conj angle exp"
  ).split(" "),
);

export const functionAliases: ReadonlyMap<string, string> = new Map([
  ["sin⁻¹", "asin"],
  ["arcsin", "asin"],
  ["cos⁻¹", "acos"],
  ["arccos", "acos"],
  ["tan⁻¹", "atan"],
  ["arctan", "atan"],
  ["sinh⁻¹", "asinh"],
  ["cosh⁻¹", "acosh"],
  ["tanh⁻¹", "atanh"],
  ["√", "sqrt"],
  ["∛", "cbrt"],
  ["³√", "cbrt"],
  ["e^", "exp"],
  ["R►Pr", "RtoPr"],
  ["R>Pr", "RtoPr"],
  ["R►Pθ", "RtoPth"],
  ["R>Ptheta", "RtoPth"],
  ["P►Rx", "PtoRx"],
  ["P>Rx", "PtoRx"],
  ["P►Ry", "PtoRy"],
  ["P>Ry", "PtoRy"],
  ["ΔList", "deltaList"],
  ["Δlist", "deltaList"],
  ["deltaList", "deltaList"],
  ["logBASE", "logBASE"],
]);

/** Functions whose bare name is a call without arguments. */
export const nullaryFunctions: ReadonlySet<string> = new Set(["rand"]);

type Word = readonly [type: TokenType, value: string, ...spellings: string[]];

const SUBSCRIPT_DIGITS = "₀₁₂₃₄₅₆₇₈₉";

function numbered(type: TokenType, prefix: string, first: number, last: number, subscripts: boolean): Word[] {
  return Array.from({ length: last - first + 1 }, (_, offset) => {
    const digit = first + offset;
    const plain = `${prefix}${digit}`;
    return subscripts ? [type, plain, plain, `${prefix}${SUBSCRIPT_DIGITS[digit]}`] : [type, plain, plain];
  });
}

const WORDS: readonly Word[] = [
  ["ans", "Ans", "Ans"],
  ["const", "π", "pi"],
  ["and", "and", "and"],
  ["or", "or", "or"],
  ["xor", "xor", "xor"],
  ["perm", "nPr", "nPr"],
  ["perm", "nCr", "nCr"],
  ["store", "→", "->", "=>"],
  ["cmp", "≤", "<="],
  ["cmp", "≥", ">="],
  ["cmp", "≠", "!=", "<>"],
  ["neg", "‾", "(-)"],
  ["post", "⁻¹", "⁻¹", "^-1"],
  ["op", "xroot", "ˣ√"],
  ...["Frac", "Dec", "DMS", "Rect", "Polar"].map(
    (target): Word => ["conv", target, `►${target}`, `▶${target}`, `>${target}`],
  ),
  ...numbered("list", "L", 1, 6, true),
  ...numbered("yfn", "Y", 0, 9, true),
  ...numbered("strvar", "Str", 0, 9, false),
  ...numbered("yfn", "r", 1, 6, true),
];

export interface Spelling {
  readonly text: string;
  readonly type: TokenType;
  readonly value: Token["value"];
}

/** Spellings by the code of their first character, the longest first. */
export type TokenTable = ReadonlyMap<number, readonly Spelling[]>;

/** The table of all spellings; `functions` gives the function that each of its spellings means. */
export function buildTokenTable(functions: ReadonlyMap<string, string>): TokenTable {
  const spellings: Spelling[] = [
    ...[...functions].map(([text, value]): Spelling => ({ text, type: "fn", value })),
    ...WORDS.flatMap(([type, value, ...texts]) => texts.map((text): Spelling => ({ text, type, value }))),
  ];
  const table = new Map<number, Spelling[]>();
  for (const spelling of spellings.sort((a, b) => b.text.length - a.text.length)) {
    const first = spelling.text.charCodeAt(0);
    const sameStart = table.get(first);
    if (sameStart) sameStart.push(spelling);
    else table.set(first, [spelling]);
  }
  return table;
}
