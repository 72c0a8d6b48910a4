/*
 * Cuts a text into tokens in one pass from left to right. take and quoted move a shared position
 * past what they match, and the loop tries strings, quotes, commas, brackets, tags and binary
 * integers before words, so a word is what remains. A text that can't be cut raises an RPL error.
 */
import { rplRaise } from "../objects/errors.ts";

export type RplToken =
  | { readonly k: "str" | "quote" | "tag" | "num" | "word"; readonly s: string }
  | { readonly k: "open" | "close"; readonly s: string }
  | { readonly k: "comma" }
  /** `base` is 0 when none was typed. */
  | { readonly k: "bin"; readonly s: string; readonly base: 16 | 10 | 8 | 2 | 0 };

/**
 * Tested against a whole word, so 1. and .5 are numbers, but 1+ is not.
 */
const NUMBER = /^[+-]?(?:\d+\.?\d*|\.\d+)(?:[Ee][+-]?\d+)?$/;

const SPACE = /\s+/y;
const BRACKET = /<<|>>|[«»{}[\]()]/y;
/** Any text on one line: nothing else begins with a colon, and →TAG takes blanks too. */
const TAG = /:([^:\n]+):/y;
/**
 * Digits are capitals and base letters small: #1B has no letter, while #1b is 1 in base 2.
 */
const BINARY = /#\s*([0-9A-F]+)([hdob]?)(?=$|[\s"'«»{}[\](),]|<<|>>)/y;
const WORD = /(?:(?!<<|>>)[^\s"'«»{}[\](),])+/y;

const openers: Readonly<Record<string, string>> = { "<<": "«", "«": "«", "{": "{", "[": "[", "(": "(" };
const baseLetters = { h: 16, d: 10, o: 8, b: 2, "": 0 } as const;

/** Cuts the text of a command line into tokens. */
export function tokenizeRpl(text: string): RplToken[] {
  const tokens: RplToken[] = [];
  let at = 0;

  const take = (pattern: RegExp): RegExpExecArray | null => {
    // The patterns are shared and keep lastIndex between calls, so it is set before each use.
    pattern.lastIndex = at;
    const found = pattern.exec(text);
    if (found) at = pattern.lastIndex;
    return found;
  };
  /** The text up to the next mark of the same kind; strings know no escapes. */
  const quoted = (mark: string): string => {
    const end = text.indexOf(mark, at + 1);
    if (end < 0) return rplRaise("Invalid Syntax");
    const inside = text.slice(at + 1, end);
    at = end + 1;
    return inside;
  };

  while (at < text.length) {
    if (take(SPACE)) continue;
    const char = text[at]!;
    if (char === '"') {
      tokens.push({ k: "str", s: quoted(char) });
      continue;
    }
    if (char === "'") {
      tokens.push({ k: "quote", s: quoted(char).trim() });
      continue;
    }
    if (char === ",") {
      at++;
      tokens.push({ k: "comma" });
      continue;
    }
    const bracket = take(BRACKET)?.[0];
    if (bracket) {
      const opener = openers[bracket];
      tokens.push(opener ? { k: "open", s: opener } : { k: "close", s: bracket === ">>" ? "»" : bracket });
      continue;
    }
    const tag = take(TAG);
    if (tag) {
      tokens.push({ k: "tag", s: tag[1]! });
      continue;
    }
    if (char === "#") {
      const [, digits, letter] = take(BINARY) ?? rplRaise("Invalid Syntax");
      tokens.push({ k: "bin", s: digits!, base: baseLetters[letter as keyof typeof baseLetters] });
      continue;
    }
    // What could not begin a word was taken above, so this matches at least one character and the
    // loop moves on.
    const word = take(WORD)![0];
    tokens.push({ k: NUMBER.test(word) ? "num" : "word", s: word });
  }
  return tokens;
}
