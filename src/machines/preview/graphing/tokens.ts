import { digitTokens } from "../keypad.ts";

type TokenTable = ReadonlyMap<string, string>;

export const primaryTokens: TokenTable = new Map([
  ...digitTokens,
  ["xt", "X"],
  ["sin", "sin("],
  ["cos", "cos("],
  ["tan", "tan("],
  ["pow", "^"],
  ["sq", "²"],
  ["inv", "⁻¹"],
  ["comma", ","],
  ["lparen", "("],
  ["rparen", ")"],
  ["div", "/"],
  ["mul", "*"],
  ["sub", "-"],
  ["add", "+"],
  ["log", "log("],
  ["ln", "ln("],
  ["dot", "."],
  ["neg", "⁻"],
  ["sto", "→"],
]);

const secondTokens: TokenTable = new Map([
  ["sin", "sin⁻¹("],
  ["cos", "cos⁻¹("],
  ["tan", "tan⁻¹("],
  ["pow", "π"],
  ["sq", "√("],
  ["comma", "ᴇ"],
  ["lparen", "{"],
  ["rparen", "}"],
  ["div", "e"],
  ["log", "10^("],
  ["ln", "e^("],
  ["neg", "Ans"],
]);

const letterKeys =
  "math apps prgm inv sin cos tan pow sq comma lparen rparen div log 7 8 9 mul ln 4 5 6 sub sto 1 2";

const alphaTokens: TokenTable = new Map([
  ...letterKeys.split(" ").map((key, index) => [key, String.fromCharCode(65 + index)] as const),
  ["3", "θ"],
  ["0", " "],
  ["dot", ":"],
  ["neg", "?"],
]);

export interface Layers {
  readonly shift: boolean;
  readonly alpha: boolean;
}

/** What a key types. A layer without an entry for the key leaves it to the next. */
export function tokenOf(key: string, { shift, alpha }: Layers): string | undefined {
  return (alpha && alphaTokens.get(key)) || (shift && secondTokens.get(key)) || primaryTokens.get(key);
}

/** Tokens that continue a calculation: on an empty line they work on the last answer. */
export const continuesAnswer: ReadonlySet<string> = new Set(["+", "-", "*", "/", "^", "²", "⁻¹", "→"]);
