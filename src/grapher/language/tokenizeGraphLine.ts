/*
 * Splits a line into tokens, after tokenizableText has brought its signs into one spelling. At
 * each position the rules are tried in order: one that fits returns its tokens and the place to go
 * on from, one that doesn't returns undefined, and one that finds a malformed number or subscript
 * throws. Rules keep nothing between calls except the lastIndex of their sticky patterns, which
 * readPattern sets before each use. Their order matters, because an earlier rule can take
 * characters that a later one would read differently.
 */
import { groupedDigitsAt } from "../../numeric/typed/digitGroups.ts";
import { GraphParseError } from "./graphParseError.ts";
import { tokenizableText } from "./tokenizableText.ts";
import {
  BIG_OPERATORS,
  CONSTANT_NAMES,
  FUNCTION_ALIASES,
  GRAPH_BUILTINS,
  GREEK_NAMES,
  isGraphLetter,
  longNames,
} from "./vocabulary.ts";

export interface GraphToken {
  readonly t:
    | "num"
    | "deriv"
    | "dots"
    | "member"
    | "const"
    | "fn"
    | "op"
    | "prime"
    | "for"
    | "id"
    | "rel"
    | "eof";
  /** The text; for a derivative its variable, for a function its canonical name. */
  readonly v: string;
  /** Where the token begins in the converted text. */
  readonly pos: number;
  /** The number of prime marks. */
  readonly n?: number;
  /** The subscript of log. */
  readonly base?: string;
}

/**
 * The name comes without underscore and braces, but `end` lies behind them: for x_{12} these are
 * "12" and 6.
 */
interface Subscript {
  readonly text: string;
  readonly end: number;
}

/** The subscript that begins at `at`: "_" with letters and digits, in braces or not. */
function readSubscript(text: string, at: number): Subscript | undefined {
  if (text[at] !== "_") return undefined;
  const braced = text[at + 1] === "{";
  // Without braces the run may be empty, as in a_, and is then refused by the name check below. A
  // missing closing brace gives -1.
  const end = braced ? text.indexOf("}", at) : at + 1 + /^[A-Za-z0-9]*/.exec(text.slice(at + 1))![0].length;
  if (end < 0) throw new GraphParseError("grapher.err.brace", {}, at);
  const name = text.slice(at + (braced ? 2 : 1), end).trim();
  if (!/^[A-Za-z0-9]+$/.test(name)) throw new GraphParseError("grapher.err.subscript", {}, at);
  return { text: name, end: braced ? end + 1 : end };
}

/**
 * The end must lie beyond the start, or the main loop would never advance.
 */
interface Step {
  readonly tokens: readonly GraphToken[];
  readonly end: number;
}

type Rule = (text: string, pos: number) => Step | undefined;

const one = (token: GraphToken, end: number): Step => ({ tokens: [token], end });

/**
 * Patterns need the y flag: without it lastIndex is ignored, and a match further along would be
 * taken for one at `pos`.
 */
function readPattern(pattern: RegExp, text: string, pos: number): RegExpExecArray | null {
  pattern.lastIndex = pos;
  return pattern.exec(text);
}

const readDerivative: Rule = (text, pos) => {
  // A letter in front makes the d part of a product, as in ad/dx.
  if (isGraphLetter(text[pos - 1])) return undefined;
  const match = readPattern(/d\/d([A-Za-zθ])(?![A-Za-z])/y, text, pos);
  return match ? one({ t: "deriv", v: match[1]!, pos }, pos + match[0].length) : undefined;
};

/** Nothing but numbers with blanks between them, up to the end of a list. */
const LIST_END = /(?:[\d\s]|\.(?!\.))*\]/y;
/**
 * Commas and dots both break the match, so in [12 000, 1 500] and [1 000...5 000] the blanks still
 * group digits.
 */
const LIST_START = /\[(?:[\d\s]|\.(?!\.))*$/;

/** Whether the blank behind a number multiplies: it does in x^2 345 and in [100 200]. */
function endsAtBlank(text: string, pos: number): boolean {
  const before = text.slice(0, pos);
  const isExponent = /\^\s*[-+]?\s*$/.test(before);
  return isExponent || (LIST_START.test(before) && readPattern(LIST_END, text, pos) !== null);
}

interface Digits {
  readonly digits: string;
  readonly end: number;
}

/** 0.5 or 12 000.5, without the blanks. */
function readDigits(text: string, pos: number): Digits | undefined {
  if (!/[\d.]/.test(text[pos]!)) return undefined;
  const grouped = groupedDigitsAt(text, pos);
  // In x^2 345 the grouping is dropped, so 2 is read alone and 345 becomes a factor.
  const thousands = grouped && !endsAtBlank(text, pos) ? grouped : "";
  const start = pos + thousands.length;
  // After grouped digits only a fraction can follow, and it may be empty. Otherwise a digit is
  // required, so a lone point is no number.
  const rest = readPattern(thousands ? /(?:\.\d*)?/y : /\d+\.?\d*|\.\d+/y, text, start)?.[0];
  return rest === undefined
    ? undefined
    : { digits: thousands.replace(/\s/g, "") + rest, end: start + rest.length };
}

/** 6.02E23 and 1.5ᴇ-7, as calculators and spreadsheets write them. */
function powerOfTenRule(mark: "ᴇ" | "[Eᴇ]"): Rule {
  // The lookahead refuses 2E3.5, and its \d keeps the pattern from backtracking to a shorter
  // exponent, such as the 3 of 2E35.5.
  const pattern = new RegExp(`${mark}([-+]?\\d+)(?!\\d|\\.\\d)`, "y");
  return (text, pos) => {
    const number = readDigits(text, pos);
    const [run = "", exponent] = (number && readPattern(pattern, text, number.end)) ?? [];
    return run
      ? one({ t: "num", v: `${number!.digits}E${exponent}`, pos }, number!.end + run.length)
      : undefined;
  };
}

const readNumber: Rule = (text, pos) => {
  const { digits, end } = readDigits(text, pos) ?? {};
  if (digits === undefined || end === undefined) return undefined;
  // The point of 1...10 belongs to the dots.
  if (digits.endsWith(".") && text.startsWith("...", end - 1)) {
    // For 1...10 the digits were read as "1." up to 2. Giving the point back leaves "1" and 1,
    // where readDots finds all three points.
    return one({ t: "num", v: digits.slice(0, -1), pos }, end - 1);
  }
  // In 1.234.567 the points part thousands, or it is no number at all.
  if (digits.includes(".") && readPattern(/\.\d/y, text, end))
    throw new GraphParseError("grapher.err.number", {}, pos);
  return one({ t: "num", v: digits, pos }, end);
};

const readDots: Rule = (text, pos) => {
  const match = readPattern(/\.\.\.|…/y, text, pos);
  return match ? one({ t: "dots", v: "...", pos }, pos + match[0].length) : undefined;
};

const readMember: Rule = (text, pos) => {
  const match = readPattern(/\.([xy])/y, text, pos);
  // In 2.x the number has already taken the point, so x is a variable there and no member.
  if (!match || isGraphLetter(text[pos + 2])) return undefined;
  return one({ t: "member", v: match[1]!, pos }, pos + 2);
};

/**
 * A raised 2 or 3 becomes two tokens, the same as a typed ^2 or ^3. Positions are added on each
 * use, to copies.
 */
const signs: Readonly<Record<string, readonly Omit<GraphToken, "pos">[]>> = {
  π: [{ t: "const", v: "π" }],
  τ: [{ t: "const", v: "τ" }],
  "∞": [{ t: "const", v: "∞" }],
  "√": [{ t: "fn", v: "sqrt" }],
  "∛": [{ t: "fn", v: "cbrt" }],
  "²": [
    { t: "op", v: "^" },
    { t: "num", v: "2" },
  ],
  "³": [
    { t: "op", v: "^" },
    { t: "num", v: "3" },
  ],
};

const readSign: Rule = (text, pos) => {
  const character = text[pos]!;
  if (!Object.hasOwn(signs, character)) return undefined;
  return { tokens: signs[character]!.map((token) => ({ ...token, pos })), end: pos + 1 };
};

const readPrimes: Rule = (text, pos) => {
  const n = readPattern(/['′]+/y, text, pos)?.[0].length;
  return n === undefined ? undefined : one({ t: "prime", v: "'", pos, n }, pos + n);
};

function readVariable(letter: string, text: string, pos: number, end: number): Step {
  const subscript = readSubscript(text, end);
  if (subscript) return one({ t: "id", v: `${letter}_${subscript.text}`, pos }, subscript.end);
  // Only a bare e is the constant; e_1 was returned above as a variable.
  return one({ t: letter === "e" ? "const" : "id", v: letter, pos }, end);
}

function readLongName(name: string, text: string, pos: number): Step {
  const end = pos + name.length;
  if (name === "for") return one({ t: "for", v: name, pos }, end);
  if (Object.hasOwn(GREEK_NAMES, name)) return readVariable(GREEK_NAMES[name]!, text, pos, end);
  if (Object.hasOwn(CONSTANT_NAMES, name)) return one({ t: "const", v: CONSTANT_NAMES[name]!, pos }, end);
  // A name that reaches this line and is in neither set must be an alias, since longNames has no
  // other source left.
  const v = GRAPH_BUILTINS.has(name) || BIG_OPERATORS.has(name) ? name : FUNCTION_ALIASES[name]!;
  // After any other function the underscore stays unread, and no rule accepts it.
  const base = v === "log" ? readSubscript(text, end) : undefined;
  return base ? one({ t: "fn", v, pos, base: base.text }, base.end) : one({ t: "fn", v, pos }, end);
}

const readName: Rule = (text, pos) => {
  const letter = text[pos]!;
  if (!isGraphLetter(letter)) return undefined;
  // No word boundary is needed, so sinx gives sin and x, and pix gives π and x.
  const name = longNames.find((known) => text.startsWith(known, pos));
  return name ? readLongName(name, text, pos) : readVariable(letter, text, pos, pos + 1);
};

const readSymbol: Rule = (text, pos) => {
  const v = text[pos]!;
  if ("≤≥<>=~".includes(v)) return one({ t: "rel", v, pos }, pos + 1);
  return "+-*/^()[]{},|:!".includes(v) ? one({ t: "op", v, pos }, pos + 1) : undefined;
};

/** The first that fits is taken. */
const rules: readonly Rule[] = [
  readDerivative,
  readNumber,
  readDots,
  readMember,
  readSign,
  readPrimes,
  readName,
  readSymbol,
];

/**
 * The power of ten goes first, because readNumber would take the 6.02 of 6.02E23 and leave the
 * rest.
 */
const rulesWithE = [powerOfTenRule("ᴇ"), ...rules];
const rulesWithoutE = [powerOfTenRule("[Eᴇ]"), ...rules];

/**
 * The tokens of a typed or pasted line, with an "eof" at the end. `hasE` tells that E is a name: 2E3 is a product then.
 * Throws GraphParseError.
 */
export function tokenizeGraphLine(line: string, hasE = false): GraphToken[] {
  const text = tokenizableText(line);
  const tokens: GraphToken[] = [];
  let pos = 0;
  while (pos < text.length) {
    // Blanks are skipped here and not removed beforehand, because readDigits needs them to
    // recognise 12 000.
    if (/\s/.test(text[pos]!)) {
      pos++;
      continue;
    }
    let step: Step | undefined;
    for (const rule of hasE ? rulesWithE : rulesWithoutE) {
      step = rule(text, pos);
      if (step) break;
    }
    if (!step) {
      // Taken by code point, so that a character made of two UTF-16 units is reported whole.
      const c = String.fromCodePoint(text.codePointAt(pos)!);
      throw new GraphParseError("grapher.err.char", { c }, pos);
    }
    tokens.push(...step.tokens);
    pos = step.end;
  }
  // An empty line gives just this token. In userFunctions.ts, parameterName relies on it to tell a
  // single name from a longer text.
  tokens.push({ t: "eof", v: "", pos });
  return tokens;
}
