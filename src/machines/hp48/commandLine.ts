/** The line being typed. It never changes; every key makes a new one. */
export interface CommandLine {
  readonly text: string;
  /** Characters before the cursor. */
  readonly cur: number;
  /** It holds the object of level 1, which it replaces when it is entered. */
  readonly edit: boolean;
}

export const emptyLine: CommandLine = { text: "", cur: 0, edit: false };

const closers: Readonly<Record<string, string>> = { "«": "»", "<<": "»", "{": "}", "[": "]", "(": ")" };

interface Scan {
  readonly open: '"' | "'" | null;
  /** Programs, lists and arrays around the end. */
  readonly depth: number;
  /** What closes the open brackets, the innermost last. */
  readonly expected: readonly string[];
}

function scan(text: string): Scan {
  let open: Scan["open"] = null;
  let depth = 0;
  const expected: string[] = [];
  for (const [mark] of text.matchAll(/<<|>>|[«»{}[\]()"']/g)) {
    if (open !== null) {
      if (mark === open) open = null;
    } else if (mark === '"' || mark === "'") open = mark;
    else if (Object.hasOwn(closers, mark)) {
      expected.push(closers[mark]!);
      if (mark !== "(") depth++;
    } else {
      const closer = mark === ">>" ? "»" : mark;
      if (expected.at(-1) === closer) expected.pop();
      if (closer !== ")") depth = Math.max(0, depth - 1);
    }
  }
  return { open, depth, expected };
}

/** Where the end of a text stands: inside a string, an algebraic, a program or a list, or none of them. */
export function lineContext(text: string): "str" | "alg" | "prog" | "plain" {
  const { open, depth } = scan(text);
  if (open !== null) return open === '"' ? "str" : "alg";
  return depth > 0 ? "prog" : "plain";
}

/** The text with everything closed that is still open. */
export function autoClose(text: string): string {
  const { open, expected } = scan(text);
  return [...expected].reverse().reduce(
    (closed, closer) => {
      const isRow = closer === "]" && closed.endsWith("]");
      return closed + (isRow ? closer : ` ${closer}`);
    },
    text + (open ?? ""),
  );
}

export const textBefore = ({ text, cur }: CommandLine): string => text.slice(0, cur);

export function inserted(line: CommandLine, text: string): CommandLine {
  const { cur } = line;
  return { ...line, text: line.text.slice(0, cur) + text + line.text.slice(cur), cur: cur + text.length };
}

/** The cursor stays before the closer. A quote that stands there already is stepped over. */
export function insertedPair(line: CommandLine, text: string, closer?: string): CommandLine {
  if (closer === undefined) return inserted(line, text);
  if (closer === text && line.text[line.cur] === text) return { ...line, cur: line.cur + 1 };
  return { ...inserted(line, text + closer), cur: line.cur + text.length };
}

/** A word with blanks around it. */
export function insertedWord(line: CommandLine, word: string): CommandLine {
  const { text, cur } = line;
  const before = cur > 0 && text[cur - 1] !== " " ? " " : "";
  const hasBlank = text[cur] === " ";
  const typed = inserted(line, before + word + (hasBlank ? "" : " "));
  return hasBlank ? { ...typed, cur: typed.cur + 1 } : typed;
}

const wordOperators: ReadonlySet<string> = new Set(["AND", "OR", "XOR", "NOT"]);

/** What a command key writes inside an algebraic: a function gets both its parentheses. */
export function insertedInAlgebraic(line: CommandLine, text: string): CommandLine {
  if (wordOperators.has(text)) return insertedWord(line, text);
  return insertedPair(line, text, text.endsWith("(") ? ")" : undefined);
}

/** Without the character at a place; nothing when there is none. */
export function without(line: CommandLine, place: number): CommandLine {
  if (place < 0 || place >= line.text.length) return line;
  return { ...line, text: line.text.slice(0, place) + line.text.slice(place + 1), cur: place };
}

export const movedTo = (line: CommandLine, place: number): CommandLine => ({
  ...line,
  cur: Math.min(line.text.length, Math.max(0, place)),
});

/** Behind the next closing bracket, if one comes next. */
export function pastCloser(line: CommandLine): CommandLine {
  const [closer = ""] = /^ *[}\]»)]/.exec(line.text.slice(line.cur)) ?? [];
  return movedTo(line, line.cur + closer.length);
}

/** A number that ends at the cursor. The digits of a name such as A1 are none. */
const NUMBER_BEFORE = /(-?)(?<![A-Za-z0-9_.\u0370-\u03ff])((?:\d+\.?\d*|\.\d*)(?:[Ee](-?)\d*)?)$/;

/** With the other sign for the number before the cursor, or for its exponent; nothing without a number. */
export function withOtherSign(line: CommandLine): CommandLine | undefined {
  const before = textBefore(line);
  // The sign of a number that is still to come.
  if (before.endsWith("-") && takesSign(before.slice(0, -1))) return without(line, line.cur - 1);
  const found = NUMBER_BEFORE.exec(before);
  if (!found) return undefined;
  const [all, sign = "", number = "", exponentSign] = found;
  const hasExponent = exponentSign !== undefined;
  const place = hasExponent ? found.index + sign.length + number.search(/E/i) + 1 : line.cur - all.length;
  const { text, cur } = line;
  if ((hasExponent ? exponentSign : sign) === "-") {
    return { ...line, text: text.slice(0, place) + text.slice(place + 1), cur: cur - 1 };
  }
  return { ...line, text: `${text.slice(0, place)}-${text.slice(place)}`, cur: cur + 1 };
}

const EXPONENT_BEFORE = /(?<![A-Za-z0-9_.\u0370-\u03ff])(?:\d+\.?\d*|\.\d+)[Ee]$/;

/** Whether a minus behind this text is the sign of a number: no subtraction can stand there. */
export function takesSign(text: string): boolean {
  const { open, expected } = scan(text);
  if (open !== null) return false;
  const closer = expected.at(-1);
  const isBetweenItems = (closer === "]" || closer === "}") && text.endsWith(" ");
  return isBetweenItems || /[([{,] *$/.test(text) || EXPONENT_BEFORE.test(text);
}

/** What EEX types: a number that has none yet begins with 1. */
export const exponentMark = (line: CommandLine): string => (/[\d.]$/.test(textBefore(line)) ? "E" : "1E");
