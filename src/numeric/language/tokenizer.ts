/*
 * Splits the text of an expression into tokens in one pass from left to right. `tokenizeExpr`
 * skips blanks and asks `readToken` for the token at each offset; that tries numbers, matrix
 * names, list names and quotes, then the spellings of the function table, and last the single
 * symbols. The order matters, since a later stage would read the same characters differently. Some
 * decisions look back at the tokens read so far, and errors carry the offset where reading failed.
 */
import { raiseCalcError } from "../errors.ts";
import { spacedNumberAt } from "../typed/digitGroups.ts";
import { commonFunctions } from "./registry.ts";
import type { Token, TokenType } from "./token.ts";
import type { TokenTable } from "./vocabulary.ts";

/** One character, and the token that it is when no longer spelling begins with it. */
const symbolTable: ReadonlyMap<string, readonly [type: TokenType, value: string]> = new Map(
  (
    [
      ["op", "+", "+"],
      ["op", "-", "-−"],
      ["op", "*", "*×·"],
      ["op", "/", "/÷"],
      ["op", "^", "^"],
      ["op", "⌟", "⌟"],
      ["op", "∠", "∠"],
      ["neg", "‾", "‾⁻"],
      ["lp", "(", "("],
      ["rp", ")", ")"],
      ["lb", "{", "{"],
      ["rb", "}", "}"],
      ["lk", "[", "["],
      ["rk", "]", "]"],
      ["comma", ",", ","],
      ["colon", ":", ":"],
      ["store", "→", "→"],
      ["post", "'", "'′"],
      ["post", '"', "″"],
      ["const", "π", "π"],
      ["const", "e", "e℮"],
      ["const", "i", "i"],
      ...[..."=≠<>≤≥"].map((sign) => ["cmp", sign, sign] as const),
      ...[..."!²³°ʳᵀ%"].map((mark) => ["post", mark, mark] as const),
      ...[..."ABCDEFGHIJKLMNOPQRSTUVWXYZθn"].map((name) => ["var", name, name] as const),
    ] as const
  ).flatMap(([type, value, characters]) =>
    [...characters].map((character) => [character, [type, value]] as const),
  ),
);

const code = (character: string): number => character.charCodeAt(0);
const [BLANK, TAB, LINE_FEED, QUOTE, POINT] = [code(" "), code("\t"), code("\n"), code('"'), code(".")];
const [ZERO, ONE, NINE, PLUS, LETTER_E, EXPONENT] = [
  code("0"),
  code("1"),
  code("9"),
  code("+"),
  code("E"),
  code("ᴇ"),
];
const [OPENING, LEFT_BRACKET, RIGHT_BRACKET, LETTER_A, LETTER_J, LIST_MARK] = [
  code("("),
  code("["),
  code("]"),
  code("A"),
  code("J"),
  code("∟"),
];
const MINUS_SIGNS = new Set([..."-‾−⁻"].map(code));
/**
 * The sticky flag makes the pattern match exactly at `lastIndex` instead of searching onwards. A
 * name has at most five characters, so "∟ABCDEF" is the list ABCDE followed by F.
 */
const CUSTOM_LIST_NAME = /[A-Zθ][A-Z0-9θ]{0,4}/y;

function isDigit(character: number): boolean {
  // Behind the end of the text `charCodeAt` gives NaN, which fails both comparisons, so the loops
  // over digits stop there without a check of the length.
  return character >= ZERO && character <= NINE;
}

/** The offset behind an exponent that begins at `start` with its mark, or `start` when no digits follow. */
function exponentEnd(text: string, start: number): number {
  let at = start + 1;
  const sign = text.charCodeAt(at);
  if (sign === PLUS || MINUS_SIGNS.has(sign)) at++;
  if (!isDigit(text.charCodeAt(at))) return start;
  while (isDigit(text.charCodeAt(at))) at++;
  return at;
}

function readNumber(text: string, start: number, spacedNumbers: boolean): Token {
  // With spaced numbers the grouped part is taken first, and the loop below continues directly
  // behind it. Its point is counted too, so a second one is still found.
  const spaced = spacedNumbers ? spacedNumberAt(text, start) : "";
  let at = start + spaced.length;
  let points = spaced.includes(".") ? 1 : 0;
  for (let next = text.charCodeAt(at); isDigit(next) || next === POINT; next = text.charCodeAt(++at)) {
    if (next === POINT && ++points > 1) raiseCalcError("SYNTAX", at);
  }
  // A single character that is a point is no number, while ".5" and "5." both pass.
  if (at === start + 1 && points === 1) raiseCalcError("SYNTAX", start);
  const mantissa = spaced.replace(/\s/g, "") + text.slice(start + spaced.length, at);
  const mark = text.charCodeAt(at);
  // The mark ᴇ may stand alone and then means a power of ten, so "ᴇ3" becomes 1e3. The letter E
  // counts as an exponent only behind a mantissa.
  if (mark !== EXPONENT && (mark !== LETTER_E || !mantissa)) {
    return { type: "num", value: mantissa, pos: start, end: at };
  }
  const end = exponentEnd(text, at);
  // Without digits behind it ᴇ is an error, but the letter E is left for the next token: "3E-A"
  // reads as 3, E, - and A.
  if (end === at) {
    if (mark === EXPONENT) raiseCalcError("SYNTAX", at);
    return { type: "num", value: mantissa, pos: start, end: at };
  }
  // The various minus signs become a plain "-" and a plus is dropped, so "3ᴇ‾5" gives 3e-5 and
  // "2ᴇ+5" gives 2e5. The digits begin one place later when a sign is present.
  const sign = MINUS_SIGNS.has(text.charCodeAt(at + 1)) ? "-" : "";
  const digits = text.slice(isDigit(text.charCodeAt(at + 1)) ? at + 1 : at + 2, end);
  return { type: "num", value: `${mantissa || "1"}e${sign}${digits}`, pos: start, end };
}

/** In 2^-10 the "^-1" is no reciprocal mark: the 1 belongs to a longer number. */
function isWithinNumber(text: string, end: number): boolean {
  const next = text.charCodeAt(end);
  if (isDigit(next) || next === POINT || next === EXPONENT) return true;
  // The letter E continues the number only if digits follow: "A^-1E3" has the exponent -1e3, while
  // in "A^-1E" the reciprocal is followed by the variable E.
  return next === LETTER_E && exponentEnd(text, end) > end;
}

function readSpelling(text: string, start: number, first: number, table: TokenTable): Token | undefined {
  const spellings = table.get(first);
  if (!spellings) return undefined;
  // The first spelling that fits wins, so the table must hold longer spellings before their own
  // beginnings: "sinh⁻¹" has to be tried before "sinh".
  for (const { text: spelling, type, value } of spellings) {
    if (!text.startsWith(spelling, start)) continue;
    const end = start + spelling.length;
    // The parenthesis belongs to the function token only when it follows at once; a blank between
    // them leaves it a token of its own.
    const paren = type === "fn" && text.charCodeAt(end) === OPENING;
    // Without its parenthesis e^2^3 is a tower of powers, not the function exp of 2.
    if (spelling === "e^" && !paren) continue;
    if (spelling === "^-1" && isWithinNumber(text, end)) continue;
    return paren ? { type, value, pos: start, end: end + 1, paren } : { type, value, pos: start, end };
  }
  return undefined;
}

/** True behind 12°30'15 or 12°15, where a quote means seconds instead of opening a string. */
function followsAngleNumber(tokens: readonly Token[]): boolean {
  const mark = tokens.at(-2);
  return tokens.at(-1)?.type === "num" && mark?.type === "post" && (mark.value === "'" || mark.value === "°");
}

function readQuote(text: string, start: number, tokens: readonly Token[]): Token {
  if (followsAngleNumber(tokens)) return { type: "post", value: '"', pos: start, end: start + 1 };
  const closing = text.indexOf('"', start + 1);
  // `behind` ends the content and `end` the token. Without a closing quote both are the end of the
  // text, so "HELLO needs no second quote.
  const behind = closing < 0 ? text.length : closing;
  const end = closing < 0 ? text.length : closing + 1;
  return { type: "str", value: text.slice(start + 1, behind), pos: start, end };
}

function readCustomList(text: string, start: number): Token {
  // The pattern is shared between calls and remembers its position, so this must be set anew each
  // time.
  CUSTOM_LIST_NAME.lastIndex = start + 1;
  const name = CUSTOM_LIST_NAME.exec(text)?.[0] ?? raiseCalcError("SYNTAX", start);
  return { type: "list", value: name, pos: start, end: start + 1 + name.length };
}

function readToken(
  text: string,
  start: number,
  first: number,
  tokens: readonly Token[],
  table: TokenTable,
  spacedNumbers: boolean,
): Token {
  if (isDigit(first) || first === POINT || first === EXPONENT) {
    // Behind a number "10^(" isn't read as the function, so that "2 10^(2)" keeps its 10 as a
    // number of its own. In "210^(2)" the digits are read together and this test isn't reached.
    if (first === ONE && text.startsWith("10^(", start) && tokens.at(-1)?.type !== "num") {
      return { type: "fn", value: "tenpow", pos: start, end: start + 4, paren: true };
    }
    // A mark ᴇ is exempt, as it may begin a token behind a number that a blank has ended.
    if (spacedNumbers && first !== EXPONENT && tokens.at(-1)?.type === "num") raiseCalcError("SYNTAX", start);
    return readNumber(text, start, spacedNumbers);
  }
  // Exactly one letter from A to J between brackets names a matrix. "[K]" falls through and
  // becomes a bracket, a variable and a bracket.
  if (first === LEFT_BRACKET && text.charCodeAt(start + 2) === RIGHT_BRACKET) {
    const name = text.charCodeAt(start + 1);
    if (name >= LETTER_A && name <= LETTER_J) {
      return { type: "mat", value: text.charAt(start + 1), pos: start, end: start + 3 };
    }
  }
  if (first === LIST_MARK) return readCustomList(text, start);
  // Must come before the spellings and symbols, because the meaning of a quote depends on the
  // tokens before it: behind 12°30'15 it marks seconds.
  if (first === QUOTE) return readQuote(text, start, tokens);
  const spelled = readSpelling(text, start, first, table);
  if (spelled) return spelled;
  const [type, value] = symbolTable.get(text.charAt(start)) ?? raiseCalcError("SYNTAX", start);
  return { type, value, pos: start, end: start + 1 };
}

/**
 * Splits a line into tokens; blanks separate tokens that would otherwise read as one. With `spacedNumbers` two numbers
 * side by side are no product.
 */
export function tokenizeExpr(text: string, functions = commonFunctions, spacedNumbers = false): Token[] {
  // Fetched once for each call, so a word added to the table counts from the next text on.
  const table = functions.tokenTable();
  const tokens: Token[] = [];
  let at = 0;
  while (at < text.length) {
    const first = text.charCodeAt(at);
    if (first === BLANK || first === TAB || first === LINE_FEED) {
      at++;
      continue;
    }
    const token = readToken(text, at, first, tokens, table, spacedNumbers);
    tokens.push(token);
    // The loop ends because a token covers at least one character; a reader that returned its own
    // start would repeat forever.
    at = token.end;
  }
  // The closing token is added even for an empty text, and its offset lies just behind the last
  // character.
  tokens.push({ type: "eof", value: "", pos: text.length, end: text.length });
  return tokens;
}
