/*
 * Builds the objects that a text stands for by recursive descent over its tokens. parseRpl has the
 * text cut up, splits lone arrows off and gives the tokens to a parser that serves for one text.
 * Its methods share the position of the next token, which moves forward only, and the local names
 * in force. What can't be read raises an RPL error, so a caller gets the whole list of objects or
 * none.
 */
import { DEC_ZERO, DecNum } from "../../../numeric/index.ts";
import { rplRaise } from "../objects/errors.ts";
import { isName } from "../objects/names.ts";
import {
  binaryInteger,
  type LocalStructure,
  quotedName,
  type RplArray,
  type RplObject,
  realArray,
  rplList,
  rplProgram,
  type Structure,
} from "../objects/objects.ts";
import { checkCount } from "../objects/size.ts";
import type { NumberBase } from "../objects/text.ts";
import { algebraic } from "../symbolic/convert.ts";
import { parseAlgebraic } from "../symbolic/read.ts";
import { type RplToken, tokenizeRpl } from "./tokenizer.ts";

/** The canonical name of the command that a word means, if it means one. */
export type CommandLookup = (word: string) => string | undefined;

const syntaxError = (): never => rplRaise("Invalid Syntax");

const ENTERED_DIGITS = 12;
const LARGEST_REAL = "9.99999999999e499";

/** A number as it was typed. It never overflows: the largest one stands for all beyond it. */
function parseRplReal(text: string): DecNum {
  // Rounding comes first because it can carry a number up to 1e500, which the check of the
  // exponent then has to catch.
  const value = new DecNum(text).toSignificantDigits(ENTERED_DIGITS);
  if (!value.isFinite() || value.e >= 500)
    return new DecNum(text.startsWith("-") ? `-${LARGEST_REAL}` : LARGEST_REAL);
  // Minus zero and what lies closer to zero than 1e-499 become the plain zero.
  return value.isZero() || value.e < -499 ? DEC_ZERO : value;
}

function parseBinaryDigits(digits: string, base: NumberBase): bigint {
  const places = [...digits].map((digit) => Number.parseInt(digit, 16));
  // With base 8, 19 fails here since 9 is not below 8; BigInt would throw an error of its own kind
  // instead.
  if (places.some((value) => !(value < base))) syntaxError();
  // Each digit by itself would take minutes for a long one.
  const marks = { 16: "0x", 8: "0o", 2: "0b", 10: "" };
  return BigInt(marks[base] + digits);
}

/**
 * An undefined im marks a real number, which decides later whether an array is real or complex.
 */
type Part = readonly [re: DecNum, im: DecNum | undefined];

/**
 * These end a part of a structure. Found where an object or a name should begin, they are errors.
 */
const blockWords: ReadonlySet<string> = new Set(["THEN", "ELSE", "END", "NEXT", "STEP", "REPEAT", "UNTIL"]);

/** Reads objects from tokens; every method stands for the rule above it. */
class RplParser {
  private readonly tokens: readonly RplToken[];
  private readonly lookup: CommandLookup;
  private readonly base: NumberBase;
  private at = 0;
  /** Names of local variables, the innermost structure last. */
  private locals: readonly string[] = [];

  constructor(tokens: readonly RplToken[], lookup: CommandLookup, base: NumberBase) {
    this.tokens = tokens;
    this.lookup = lookup;
    this.base = base;
  }

  // text: { object }
  text(): RplObject[] {
    const objects: RplObject[] = [];
    while (this.at < this.tokens.length) objects.push(this.object());
    return objects;
  }

  private next(): RplToken {
    // Running out of tokens is an error, which is how a bracket left open is noticed.
    return this.tokens[this.at++] ?? syntaxError();
  }

  /** The stop word that a token is, if it is one of these. */
  private stopAt(stops: readonly string[]): string | undefined {
    // Looks without moving on, so that a token that is no stop can still be read as an object.
    const token = this.tokens[this.at] ?? syntaxError();
    if (token.k !== "word" && token.k !== "close") return undefined;
    const word = token.k === "word" ? token.s.toUpperCase() : token.s;
    return stops.includes(word) ? word : undefined;
  }

  // sequence: { object } stop
  private until(...stops: readonly string[]): { objects: RplObject[]; stop: string } {
    const objects: RplObject[] = [];
    for (;;) {
      // The stop is looked for before an object is read, since object refuses words such as END.
      // An inner structure has taken its own END by then, so the one found here belongs to this
      // block.
      const stop = this.stopAt(stops);
      if (stop !== undefined) {
        this.at++;
        return { objects, stop };
      }
      objects.push(this.object());
    }
  }

  private block(stop: string): RplObject[] {
    return this.until(stop).objects;
  }

  // object: number | string | quote | binary | tag object | program | list | array | complex | word
  private object(): RplObject {
    const token = this.next();
    switch (token.k) {
      case "num":
        return { t: "r", v: parseRplReal(token.s) };
      case "str":
        return { t: "s", s: token.s };
      case "quote":
        return this.quote(token.s);
      case "bin":
        // A base of 0 means that no letter was typed: #10 is 16 in base 16 and 8 in base 8.
        return binaryInteger(parseBinaryDigits(token.s, token.base || this.base));
      case "tag":
        return { t: "tag", tag: token.s, o: this.object() };
      case "open":
        return this.bracketed(token.s);
      case "word":
        return this.word(token.s);
      default:
        return syntaxError();
    }
  }

  private quote(text: string): RplObject {
    if (text === "") return syntaxError();
    if (isName(text)) return quotedName(text);
    try {
      // The local names go along so that a variable called i isn't taken for the constant.
      return algebraic(parseAlgebraic(text, this.locals));
    } catch {
      return syntaxError();
    }
  }

  private bracketed(opener: string): RplObject {
    switch (opener) {
      case "«":
        return rplProgram(this.block("»"));
      case "{":
        return rplList(this.block("}"));
      case "[":
        return this.array();
      default: {
        const [re, im] = this.complex();
        return { t: "c", re, im: im ?? DEC_ZERO };
      }
    }
  }

  private real(): DecNum {
    const token = this.next();
    return token.k === "num" ? parseRplReal(token.s) : syntaxError();
  }

  private close(bracket: string): void {
    const token = this.next();
    if (token.k !== "close" || token.s !== bracket) syntaxError();
  }

  // complex: number [ "," ] number ")"
  private complex(): Part {
    const re = this.real();
    // (1,2) and (1 2) are the same number; a second comma is not accepted.
    if (this.tokens[this.at]?.k === "comma") this.at++;
    const im = this.real();
    this.close(")");
    return [re, im];
  }

  // entries: { number | "(" complex } "]"
  private entries(): Part[] {
    const entries: Part[] = [];
    for (;;) {
      // A comma between entries is an error here, unlike inside a complex number.
      const token = this.next();
      if (token.k === "num") entries.push([parseRplReal(token.s), undefined]);
      else if (token.k === "open" && token.s === "(") entries.push(this.complex());
      else if (token.k === "close" && token.s === "]") return entries;
      else syntaxError();
    }
  }

  private opens(bracket: string): boolean {
    const token = this.tokens[this.at];
    return token?.k === "open" && token.s === bracket;
  }

  // array: entries | { "[" entries } "]"
  private array(): RplArray {
    if (!this.opens("[")) {
      // Without an inner bracket it is a vector, stored as one row; an empty one is an error.
      const entries = this.entries();
      return entries.length === 0 ? syntaxError() : arrayOf(1, entries, true);
    }
    const rows: Part[][] = [];
    while (this.opens("[")) {
      this.at++;
      rows.push(this.entries());
    }
    this.close("]");
    const columns = rows[0]?.length ?? 0;
    // [[ 1 2 ][ 3 ]] fails here, as does [[ ]] with its empty row.
    if (columns === 0 || rows.some((row) => row.length !== columns)) return rplRaise("Invalid Dimension");
    return arrayOf(rows.length, rows.flat(), false);
  }

  // word: structure | local name | command | name
  private word(word: string): RplObject {
    // The order matters: structure words win over local names, and local names, in their exact
    // spelling, over commands. After FOR i, the word i is the variable and not the command.
    const capitals = word.toUpperCase();
    const structure = this.structure(capitals);
    if (structure) return structure;
    if (blockWords.has(capitals)) return syntaxError();
    if (!this.locals.includes(word)) {
      const command = this.lookup(word);
      if (command !== undefined) return { t: "k", s: command };
    }
    return isName(word) ? { t: "n", s: word, u: true } : syntaxError();
  }

  private structure(word: string): Structure | undefined {
    switch (word) {
      case "IF":
      case "IFERR":
        return this.condition(word === "IFERR");
      case "CASE":
        return this.cases();
      case "FOR": {
        const v = this.name();
        // The variable is known while the body is read and forgotten after NEXT or STEP.
        return this.within([v], () => this.loop({ v }));
      }
      case "START":
        return this.loop({});
      case "WHILE":
        // The properties are read in the order they are written here, the condition first;
        // swapping them would break the reading. DO below has its body first for the same reason.
        return { t: "while", c: this.block("REPEAT"), body: this.block("END") };
      case "DO":
        return { t: "do", body: this.block("UNTIL"), c: this.block("END") };
      case "→":
      case "->":
        return this.localVariables();
      default:
        return undefined;
    }
  }

  // condition: { object } THEN { object } [ ELSE { object } ] END
  private condition(err: boolean): Structure {
    const c = this.block("THEN");
    const { objects: th, stop } = this.until("ELSE", "END");
    // ELSE with nothing after it gives an empty list, while el is missing where there is no ELSE.
    const el = stop === "ELSE" ? { el: this.block("END") } : {};
    return { t: "if", c, th, ...el, ...(err && { err }) };
  }

  // cases: { { object } THEN { object } END } { object } END
  private cases(): Structure {
    const cl: [RplObject[], RplObject[]][] = [];
    for (;;) {
      // What stands before an END without a THEN is the default: CASE a THEN 1 END 2 END gives one
      // pair, a and 1, and the default 2.
      const { objects, stop } = this.until("THEN", "END");
      if (stop === "END") return { t: "case", cl, ...(objects.length > 0 && { dflt: objects }) };
      cl.push([objects, this.block("END")]);
    }
  }

  // loop: { object } ( NEXT | STEP )
  private loop(variable: { v?: string }): Structure {
    const { objects, stop } = this.until("NEXT", "STEP");
    return { t: "for", ...variable, body: objects, ...(stop === "STEP" && { step: true }) };
  }

  private name(): string {
    const token = this.next();
    const isFree = token.k === "word" && isName(token.s) && !blockWords.has(token.s.toUpperCase());
    return isFree ? token.s : syntaxError();
  }

  // local variables: name { name } ( program | quote )
  private localVariables(): LocalStructure {
    const names: string[] = [];
    while (this.tokens[this.at]?.k === "word") names.push(this.name());
    // At least one name and then a program or a quote are required; the cast below relies on this
    // test.
    if (names.length === 0 || !(this.opens("«") || this.tokens[this.at]?.k === "quote")) return syntaxError();
    return this.within(names, () => ({ t: "loc", names, body: this.object() as LocalStructure["body"] }));
  }

  private within<Result>(names: readonly string[], read: () => Result): Result {
    const outside = this.locals;
    this.locals = [...outside, ...names];
    try {
      return read();
    } finally {
      this.locals = outside;
    }
  }
}

function arrayOf(rows: number, entries: readonly Part[], vec: boolean): RplArray {
  checkCount(entries.length);
  const columns = entries.length / rows;
  const re = entries.map(([part]) => part);
  // One complex entry makes the array complex: [ 1 (2,3) ] gets the real parts 1 2 and the
  // imaginary parts 0 3.
  if (entries.every(([, im]) => im === undefined)) return realArray(rows, columns, re, vec);
  const im = entries.map(([, part]) => part ?? DEC_ZERO);
  return { t: "cm", r: rows, c: columns, re, im, ...(vec && { vec }) };
}

/** No name begins with an arrow, so the one of →x stands alone, unlike that of →NUM. */
function withLoneArrows(tokens: readonly RplToken[], lookup: CommandLookup): readonly RplToken[] {
  return tokens.flatMap((token) => {
    // →NUM is a command and stays whole; →x is none and becomes → and x, also when written ->x.
    if (token.k !== "word" || lookup(token.s) !== undefined) return [token];
    return token.s.split(/(?<=^(?:→|->))(?=.)/).map((s) => ({ k: token.k, s }));
  });
}

/** The objects that a text stands for. */
export function parseRpl(text: string, lookup: CommandLookup, base: NumberBase = 16): RplObject[] {
  return new RplParser(withLoneArrows(tokenizeRpl(text), lookup), lookup, base).text();
}
