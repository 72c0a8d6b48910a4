/*
 * Turns a typed statement into a flat list of tokens in one pass from left to right. The main loop
 * picks a branch by the next character, and the helpers inside tokenizeCas share its position, its
 * token list and the two blank-space flags. Spellings are unified on the way, so × arrives as *
 * and x² as x^2. What fits no branch ends in a syntax error.
 */
import { casFail } from "../tree/errors.ts";

export interface CasToken {
  readonly t: "id" | "op" | "num" | "eof";
  readonly v: string;
  /** Start in the text, counted in code units. */
  readonly pos: number;
  /** Blank space stands before the token. */
  readonly sp?: boolean;
  /** That space holds a line break. */
  readonly nl?: boolean;
}

const INVERSE_NAMES = ["sinh⁻¹", "cosh⁻¹", "tanh⁻¹", "sin⁻¹", "cos⁻¹", "tan⁻¹"] as const;
const LONG_OPERATORS = [
  "(-)",
  ":=",
  "<=",
  ">=",
  "/=",
  "!=",
  "<>",
  "->",
  "=>",
  "⁻¹",
  ".*",
  "./",
  ".^",
  ".'",
] as const;
/**
 * Only a character in this set starts the search through the long operators.
 */
const LONG_STARTS = new Set(LONG_OPERATORS.map((text) => text[0]));
const SUPERSCRIPTS = "⁰¹²³⁴⁵⁶⁷⁸⁹";
const OPERATORS = new Set("+-*/^()[]{},=<>|!%°ᵀ√∛∜∫ΣΠπ∞‾≠≤≥→;:&'\\");
const READ_AS = new Map([
  ["−", "-"],
  ["×", "*"],
  ["·", "*"],
  ["÷", "/"],
]);
const MINUS = "-−⁻‾";

const isDigit = (char: string | undefined): boolean => char !== undefined && char >= "0" && char <= "9";
const isSpace = (char: string | undefined): boolean =>
  char === " " || char === "\t" || char === "\n" || char === "\r";
const NOT_IN_NAMES = new Set("πᴇΣΠᵀℯⅈ𝑒𝑖");
const startsName = (char: string): boolean =>
  (/^\p{L}$/u.test(char) || char === "_") && !NOT_IN_NAMES.has(char);
/**
 * Superscripts are numbers to \p{N}, so they are excluded here; otherwise x² would be one name
 * instead of a power.
 */
const continuesName = (char: string): boolean =>
  (/^[\p{L}\p{N}]$/u.test(char) || char === "_") && !"πᴇΣΠᵀ".includes(char) && !SUPERSCRIPTS.includes(char);

/** Splits a statement into tokens that end with `eof`. */
export function tokenizeCas(text: string): CasToken[] {
  // Spreading splits by code points, so 𝑒, which takes two code units, is one element. Therefore
  // `at` indexes this array while `pos` indexes the text, and `take` has to move both.
  const chars = [...text];
  const tokens: CasToken[] = [];
  let at = 0;
  let pos = 0;
  let space = false;
  let line = false;

  /** Moves on by a number of characters, keeping the offset in code units. */
  const take = (count: number): string => {
    const taken = chars.slice(at, at + count).join("");
    at += count;
    pos += taken.length;
    return taken;
  };
  const takeWhile = (test: (char: string) => boolean): string => {
    let end = at;
    while (end < chars.length && test(chars[end]!)) end++;
    return take(end - at);
  };
  // The flags go to the first token after a blank and are then cleared; of the two tokens made
  // from a superscript only the ^ can carry them.
  const emit = (t: CasToken["t"], v: string, start: number): void => {
    tokens.push({ t, v, pos: start, ...(space && { sp: true }), ...(line && { nl: true }) });
    space = false;
    line = false;
  };
  /** 5!=120 and (n-2)!=6 are factorials; only after a name does "!=" mean ≠. */
  const followsNumber = (): boolean => {
    // The last character must be a plain digit: in x²!=4 the last token is a number too, but it
    // ends in ², so != stays ≠ there. A space before the sign has the same effect.
    const last = tokens.at(-1);
    return !space && (last?.v === ")" || (last?.t === "num" && isDigit(chars[at - 1])));
  };
  /** The digits of an exponent with their sign, or null when none follow. */
  const exponent = (): string | null => {
    // Nothing is taken before a digit is certain, so a null leaves the position where it was.
    const sign = chars[at] !== undefined && (MINUS.includes(chars[at]!) || chars[at] === "+") ? 1 : 0;
    if (!isDigit(chars[at + sign])) return null;
    const mark = take(sign);
    return (mark === "" || mark === "+" ? "" : "-") + takeWhile(isDigit);
  };

  const number = (start: number): void => {
    let value = takeWhile(isDigit);
    if (chars[at] === ".") value += take(1) + takeWhile(isDigit);
    if (value === ".") casFail("Syntax error");
    const next = chars[at];
    // In 2.*x the point belongs to the operator: value is "2.", so 2 is emitted at start and .* at
    // start + 1.
    if (value.endsWith(".") && next !== undefined && "*/^".includes(next)) {
      emit("num", value.slice(0, -1), start);
      emit("op", `.${take(1)}`, start + value.length - 1);
      return;
    }
    if (next === "E" || next === "ᴇ") {
      // Without digits behind it the E is given back, so 2Ex becomes the number 2 and the name Ex.
      const saved = [at, pos] as const;
      take(1);
      const digits = exponent();
      if (digits === null) [at, pos] = saved;
      else value += `e${digits}`;
    }
    // 1.2.3 would be read as 1.2·0.3.
    if (chars[at] === "." && isDigit(chars[at + 1])) casFail("Syntax error");
    emit("num", value, start);
  };

  while (at < chars.length) {
    const char = chars[at]!;
    const start = pos;
    if (isSpace(char)) {
      const blanks = takeWhile(isSpace);
      space = true;
      line ||= blanks.includes("\n");
      continue;
    }
    // This comes before the names, because a name would end at the ⁻ and leave sin and ⁻¹ apart.
    const inverse = "sct".includes(char) && INVERSE_NAMES.find((name) => text.startsWith(name, pos));
    const operator =
      LONG_STARTS.has(char) &&
      LONG_OPERATORS.find((each) => text.startsWith(each, pos) && !(each === "!=" && followsNumber()));
    if (inverse) emit("id", take(inverse.length), start);
    else if (operator) {
      take(operator.length);
      emit("op", operator === "(-)" ? "‾" : operator, start);
    } else if (isDigit(char) || char === ".") number(start);
    else if (char === "ᴇ") {
      // An ᴇ that no number has consumed is a factor of its own: xᴇ3 is read as x*1e3, and both
      // new tokens point at the ᴇ.
      take(1);
      const digits = exponent() ?? casFail("Syntax error");
      emit("op", "*", start);
      emit("num", `1e${digits}`, start);
    } else if (char === "ⅈ" || char === "𝑖") {
      take(1);
      emit("id", "i", start);
    } else if (char === "ℯ" || char === "𝑒") {
      take(1);
      emit("id", "e", start);
    } else if (startsName(char)) emit("id", takeWhile(continuesName), start);
    else if (SUPERSCRIPTS.includes(char)) {
      const digits = takeWhile((each) => SUPERSCRIPTS.includes(each));
      emit("op", "^", start);
      emit("num", [...digits].map((digit) => SUPERSCRIPTS.indexOf(digit)).join(""), start);
    } else if (READ_AS.has(char)) {
      take(1);
      emit("op", READ_AS.get(char)!, start);
    } else if (OPERATORS.has(char)) emit("op", take(1), start);
    else if (char === '"') {
      take(1);
      const contents = takeWhile((each) => each !== '"');
      take(1);
      // The opening quote stays in the value, as it alone tells a text from a name of the same
      // token type.
      emit("id", `"${contents}`, start);
    } else casFail("Syntax error");
  }
  emit("eof", "", pos);
  return tokens;
}
