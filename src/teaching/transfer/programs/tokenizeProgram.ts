import { entryText } from "../../../machines/ti84/entryText.ts";
import { isTextMark } from "../../../machines/ti84/tokenSource.ts";
import { registeredTokens, STATISTIC_MARK, tokenizeEntry } from "../../../machines/ti84/tokens.ts";
import { typedProgram } from "../../../machines/typedProgram.ts";
import { programText, readTokens } from "./detokenizeProgram.ts";
import { ProgramTokenError, type UnwritableText } from "./programTokenError.ts";
import { type TokenEntry, tokensFrom, tokenTable } from "./tokenTable.ts";
import { lineBreak } from "./tokenTexts.ts";

/** Behind these, letters and digits are a name: the L1 of prgmL1 is no list. */
const inName = /(?<=(?:∟|prgm|Lbl ?|Goto ?)[A-Z0-9θ]{0,7})[A-Z0-9θ]/y;

let machineWords: ReadonlySet<string> | undefined;

function isMachineWord(text: string): boolean {
  machineWords ??= new Set(registeredTokens());
  return machineWords.has(text);
}

/** The tokens that the calculator itself reads in a line, by their places. */
function machineReading(line: string): ReadonlyMap<number, string> {
  const tokens = new Map<number, string>();
  let at = 0;
  for (const token of tokenizeEntry(line)) {
    tokens.set(at, token);
    at += token.length;
  }
  return tokens;
}

interface Reading {
  /** The text comes from a person at a computer, not from the calculator. */
  readonly isTyped: boolean;
  /** Words of the calculator that the format lacks are tokens without bytes. */
  readonly keepsWords?: boolean;
  /** The program uses the variable E, so that 3E4 is a product. */
  readonly hasVariableE?: boolean;
}

const quotedText = /"[^"→\n]*"?/g;
/** What gives a variable its value, with the variable E. */
const storesInE = /(?:→|->|(?:For|IS>|DS<)\(|(?:Input|Prompt|DelVar)\b(?:[^:\n]*,)?) *E(?![A-Z0-9θ])/;

/** The signs of a power of ten behind a digit, as in 1E-6, before their digits. */
const exponentMark = /([Ee])([-−+]?)(?=\d)/y;

class LineTokenizer {
  readonly tokens: TokenEntry[] = [];
  readonly unknown = new Set<string>();
  private readonly line: string;
  private readonly reading: Reading;
  private readonly machineTokens: ReadonlyMap<number, string>;
  private readonly pieces: string[] = [];
  private inText = false;
  /** Index of the first piece behind the last quoted text. */
  private unquotedFrom = 0;

  constructor(line: string, reading: Reading) {
    this.line = line;
    this.reading = reading;
    this.machineTokens = machineReading(line);
    for (let at = 0; at < line.length; ) at = this.read(at);
  }

  /** Reads what stands at a place; answers the place behind it. */
  private read(at: number): number {
    const exponentLength = this.readExponentMark(at);
    if (exponentLength > 0) return at + exponentLength;
    const start = at + this.separatorLength(at);
    const entry = this.match(start);
    const lacking = this.lackingWord(start, entry);
    if (entry && lacking === undefined) {
      this.add(entry);
      return start + entry.text.length;
    }
    const text = lacking ?? String.fromCodePoint(this.line.codePointAt(start) ?? 0);
    if (lacking !== undefined && this.reading.keepsWords) this.add({ text, bytes: [] });
    else this.unknown.add(text.trim() || text);
    return start + text.length;
  }

  /** The length of a typed mark of a power of ten, which the calculator writes with signs of its own. */
  private readExponentMark(at: number): number {
    const { isTyped, hasVariableE } = this.reading;
    if (!isTyped || this.inText || !/^[\d.]$/.test(this.pieces.at(-1) ?? "") || this.isInName(at)) return 0;
    exponentMark.lastIndex = at;
    const [mark = "", letter, sign = ""] = exponentMark.exec(this.line) ?? [];
    if (mark === "" || (letter === "E" && hasVariableE)) return 0;
    for (const text of sign === "" || sign === "+" ? ["ᴇ"] : ["ᴇ", "⁻"])
      this.add(tokensFrom(text).find((entry) => entry.text === text)!);
    return mark.length;
  }

  private add(token: TokenEntry): void {
    const { text } = token;
    this.tokens.push(token);
    this.pieces.push(text);
    const isMark = isTextMark(this.pieces, this.pieces.length - 1, this.inText);
    if (!isMark && text !== "→") return;
    this.inText = isMark && !this.inText;
    this.unquotedFrom = this.pieces.length;
  }

  /** A word of the calculator that the format lacks: as single letters it would be a product of variables. */
  private lackingWord(at: number, entry: TokenEntry | undefined): string | undefined {
    const word = this.inText || this.isInName(at) ? undefined : this.machineTokens.get(at);
    return word && word.trim().length > 1 && word.length > (entry?.text.length ?? 0) ? word : undefined;
  }

  private isInName(at: number): boolean {
    inName.lastIndex = at;
    return inName.test(this.line);
  }

  private match(at: number): TokenEntry | undefined {
    const isInName = !this.inText && this.isInName(at);
    return tokensFrom(this.line.charAt(at)).find(({ text, isUnquoted, isTyped }) => {
      if (!this.line.startsWith(text, at) || (isTyped && !this.reading.isTyped)) return false;
      if (this.inText) return !isUnquoted;
      if (isInName) return text.length === 1;
      // 310^( is a power of 310, and πR² has a radius: such words count only where the calculator reads them.
      return !isMachineWord(text) || (this.machineTokens.get(at) ?? text) === text;
    });
  }

  /** How many blanks at a place only keep two tokens apart, as the calculator writes its own lines. */
  private separatorLength(at: number): number {
    if (this.inText || this.line.charAt(at) !== " ") return 0;
    if (this.line.startsWith(`${STATISTIC_MARK}R²`, at)) return STATISTIC_MARK.length;
    const next = this.match(at + 1)?.text;
    const near = this.pieces.slice(Math.max(this.unquotedFrom, this.pieces.length - 4));
    return next !== undefined && entryText([...near, next]) !== entryText(near) + next ? 1 : 0;
  }
}

/** A word of its own, with its bracket. What follows Lbl and Goto is a name. */
const typedWord = /"[^"→\n]*"?|(?<![A-Z\dθ∟]|\b(?:Lbl|Goto) +)[A-Z]{2,}\d?(?:\(|(?![A-Z\d]))/gi;

let commandSpellings: ReadonlyMap<string, string> | undefined;

/** Commands by their small letters. Two letters without a blank or a bracket, as in Sx, may also be a product. */
function collectSpellings(): ReadonlyMap<string, string> {
  const words = tokenTable().map(({ text }) => text);
  const commands = words.filter((text) => /^ ?[A-Z]{2,}\d?[ (]?$/i.test(text) && text.length > 2);
  return new Map(commands.map((text) => [text.trim().toLowerCase(), text.trim()]));
}

/** Older books print commands in capitals: as letters, DISP would be a product of four variables. */
function withCommands(text: string): string {
  commandSpellings ??= collectSpellings();
  const known = new Set(commandSpellings.values());
  return text.replace(typedWord, (word) =>
    known.has(word) ? word : (commandSpellings?.get(word.toLowerCase()) ?? word),
  );
}

/** Books print the lists and functions as L₁ and Y₁. */
const withPlainIndices = (text: string): string => text.replace(/[₀-₉]/g, (digit) => digit.normalize("NFKC"));

/** The tokens of each line. Throws `noToken` with everything that is none. */
function programTokens(given: string, { isTyped, keepsWords }: Reading): readonly (readonly TokenEntry[])[] {
  const text = isTyped ? withCommands(withPlainIndices(typedProgram(given))) : given;
  const hasVariableE = storesInE.test(text.replace(quotedText, '""'));
  const reading = { isTyped, keepsWords, hasVariableE };
  const lines = text.replace(/\r\n?/g, "\n").replace(/\n+$/, "").split("\n");
  const unwritable: UnwritableText[] = [];
  const tokens = lines.map((line, index) => {
    const read = new LineTokenizer(line.replace(/^:/, ""), reading);
    for (const unknown of read.unknown) unwritable.push({ text: JSON.stringify(unknown), line: index + 1 });
    return read.tokens;
  });
  if (unwritable.length > 0) {
    const notes = unwritable.map(({ text, line }) => `${text} (line ${line})`);
    throw new ProgramTokenError(`No token for: ${notes.join(", ")}`, notes, "noToken", unwritable);
  }
  return tokens;
}

/** The token bytes of a program's text. */
export function tokenizeProgram(text: string, { isTyped }: Reading = { isTyped: true }): Uint8Array {
  const lines = programTokens(text, { isTyped }).map((tokens) => tokens.flatMap(({ bytes }) => bytes));
  return Uint8Array.from(lines.flatMap((bytes, index) => (index === 0 ? bytes : [lineBreak, ...bytes])));
}

/** What a person typed as the calculator writes it: 2->X becomes 2→X. */
export function typedProgramText(text: string): string {
  const textsOf = ({ text, bytes }: TokenEntry) => (bytes.length === 0 ? [text] : readTokens(bytes).flat());
  return programText(
    programTokens(text, { isTyped: true, keepsWords: true }).map((tokens) => tokens.flatMap(textsOf)),
  );
}
