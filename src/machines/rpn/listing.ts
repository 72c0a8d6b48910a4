import { typedProgram } from "../typedProgram.ts";
import { isDigitKey, type KeyCodeTable, keyCodes } from "./keyCodes.ts";
import { withoutLineNumbers } from "./lineNumbers.ts";
import { plainName } from "./spellings.ts";

export type RegisterArithmetic = "+" | "−" | "×" | "÷";

/** One command, typed or kept as a program step. */
export interface KeyCommand<Operation extends string = string> {
  readonly op: Operation;
  /** A digit, a register, a label or a line number. */
  readonly arg?: string;
  readonly arith?: RegisterArithmetic;
  /** The keys that formed it, prefixes included. */
  readonly keys: readonly string[];
}

/** Takes one key at a time and answers with a command once one is complete. */
export type FeedKey<Operation extends string = string> = (key: string) => KeyCommand<Operation> | undefined;

/** What the listings of a model need to know about its keyboard. */
export interface ListingSpec<Operation extends string = string> {
  readonly codes: KeyCodeTable;
  /** Every call starts a parser of its own. */
  readonly parser: (user: boolean) => FeedKey<Operation>;
  readonly name: (command: KeyCommand<Operation>) => string;
  readonly programmable: (command: KeyCommand<Operation>) => boolean;
  /** Digits of the step number. */
  readonly pad: number;
  readonly maxLines: number;
}

export function listProgram<Operation extends string>(
  steps: readonly KeyCommand<Operation>[],
  spec: ListingSpec<Operation>,
): string {
  const codes = steps.map(({ keys }) =>
    keyCodes(keys, spec.codes)
      .map((code) => code.trim())
      .join(","),
  );
  const widest = Math.max(0, ...codes.map((text) => text.length));
  return steps
    .map((step, index) => {
      const number = String(index + 1).padStart(spec.pad, "0");
      return `${number}  ${codes[index]!.padEnd(widest)}  ${spec.name(step)}`;
    })
    .join("\n");
}

/** The command that exactly these keys form; "pending" when they are the beginning of one. */
function readKeys<Operation extends string>(
  keys: readonly string[],
  spec: ListingSpec<Operation>,
  user: boolean,
): KeyCommand<Operation> | "pending" | undefined {
  const feed = spec.parser(user);
  for (const [index, key] of keys.entries()) {
    const command = feed(key);
    if (!command) continue;
    // A command of fewer keys means that the first ones led nowhere.
    return index === keys.length - 1 && command.keys.length === keys.length ? command : undefined;
  }
  return "pending";
}

/** The command that exactly these keys form. */
export function commandOfKeys<Operation extends string>(
  keys: readonly string[],
  spec: ListingSpec<Operation>,
  user = false,
): KeyCommand<Operation> | undefined {
  const command = readKeys(keys, spec, user);
  return command === "pending" ? undefined : command;
}

const LONGEST_COMMAND = 5;

type MnemonicIndex = ReadonlyMap<string, readonly string[]>;

/** Mnemonic → the shortest keys that form its command, found by trying them all. */
function buildMnemonicIndex<Operation extends string>(spec: ListingSpec<Operation>): MnemonicIndex {
  const index = new Map<string, readonly string[]>();
  const candidates = [...new Set([...spec.codes.keys(), ..."0123456789"])];
  let pending: (readonly string[])[] = [[]];
  for (let length = 1; length <= LONGEST_COMMAND; length++) {
    const longer: (readonly string[])[] = [];
    for (const start of pending) {
      for (const key of candidates) {
        if (key === start.at(-1) && !isDigitKey(key) && key !== "dot") continue;
        const keys = [...start, key];
        const command = readKeys(keys, spec, false);
        if (command === "pending") longer.push(keys);
        else if (command && spec.programmable(command)) {
          const mnemonic = plainName(spec.name(command));
          if (!index.has(mnemonic)) index.set(mnemonic, keys);
        }
      }
    }
    pending = longer;
  }
  return index;
}

/** Building one takes a moment, so it waits for the first line that names its command in words. */
const mnemonicIndexes = new WeakMap<object, MnemonicIndex>();

function mnemonicIndex<Operation extends string>(spec: ListingSpec<Operation>): MnemonicIndex {
  const known = mnemonicIndexes.get(spec) ?? buildMnemonicIndex(spec);
  mnemonicIndexes.set(spec, known);
  return known;
}

/** A "#" begins a comment only after white space: the name of a key may end with one. */
const COMMENT = /;.*|(^|\s)#.*/;
const KEY_CODES = /^(\d\d?|\.\d)(,(\d\d?|\.\d))*$/;

/** The keys with these codes; nothing when a code belongs to no key. */
function keysOfCodes(codes: readonly string[], table: KeyCodeTable): string[] | undefined {
  const keys = codes.flatMap((code) => {
    if (code.startsWith(".")) return ["dot", code.slice(1)];
    if (isDigitKey(code)) return [code];
    return [...table].find(([, known]) => known === code)?.[0];
  });
  return keys.every((key) => key !== undefined) ? keys : undefined;
}

/** Handbooks name the prefix key, too: g GTO 00. */
const PREFIX_KEY = /^[fg]\s+(?=\S)/i;

interface CodedLine<Operation extends string> {
  readonly command: KeyCommand<Operation>;
  /** Beside the codes stands no other command. */
  readonly isPlain: boolean;
}

function readKeyCodes<Operation extends string>(
  line: string,
  spec: ListingSpec<Operation>,
): CodedLine<Operation> | undefined {
  const [word = "", ...rest] = line.split(/\s+/);
  const mnemonic = plainName(rest.join(" ").replace(PREFIX_KEY, ""));
  const keys = KEY_CODES.test(word) ? keysOfCodes(word.split(","), spec.codes) : undefined;
  const command = keys && commandOfKeys(keys, spec);
  if (!command) return undefined;
  const isNamed = (candidate: KeyCommand<Operation>) => plainName(spec.name(candidate)) === mnemonic;
  if (mnemonic === "" || isNamed(command)) return { command, isPlain: true };
  // The same keys may mean something else in USER mode; the words beside the codes tell which it was.
  const userCommand = commandOfKeys(keys, spec, true);
  if (userCommand && isNamed(userCommand)) return { command: userCommand, isPlain: true };
  // Words that name no command are a remark.
  return { command, isPlain: !readName(rest.join(" "), spec) };
}

const NUMBER = /^([-−]?)(\d+\.?\d*|\.\d+)(?:[Eᴇ]([-−]?)\+?(\d\d?))?$/i;

/** 3.5 as the keys that type it, each a step of its own. */
function readNumber<Operation extends string>(
  line: string,
  spec: ListingSpec<Operation>,
): (KeyCommand<Operation> | undefined)[] | undefined {
  const [found, minus, digits = "", exponentMinus, exponent] = NUMBER.exec(line) ?? [];
  if (found === undefined) return undefined;
  const keys = [...digits].map((digit) => (digit === "." ? "dot" : digit));
  if (minus) keys.push("chs");
  if (exponent) keys.push("eex", ...exponent, ...(exponentMinus ? ["chs"] : []));
  return keys.map((key) => commandOfKeys([key], spec));
}

function readName<Operation extends string>(
  name: string,
  spec: ListingSpec<Operation>,
): KeyCommand<Operation> | undefined {
  const index = mnemonicIndex(spec);
  const keys = index.get(plainName(name)) ?? index.get(plainName(name.replace(PREFIX_KEY, "")));
  return commandOfKeys(keys ?? [], spec);
}

/** The display and handbooks write 43 11, 44,40, 1 and GTO as 43,33 05. The 1 of 22 1/x belongs to a name. */
const withListedCodes = (line: string): string =>
  line
    .replace(/^\d\d(?:(?:, *| +)\.?\d\d?(?=[\s,]|$))+/, (codes) => codes.replace(/[, ]+/g, ","))
    .replace(/^(43,33,\d)(?=\d)/, "$1,");

/** Reads a listing back: key codes, mnemonics or both in each line. Throws an error that names every bad line. */
export function parseProgram<Operation extends string>(
  text: string,
  spec: ListingSpec<Operation>,
): KeyCommand<Operation>[] {
  const rows = text.split(/\r\n|\r|\n/);
  const written = rows.map((row) => typedProgram(row).replace(COMMENT, "").trim());
  const { lines: unnumbered, areNumbered } = withoutLineNumbers(written);
  const lines = unnumbered.map(withListedCodes);
  const coded = lines.map((line) => readKeyCodes(line, spec));
  // Among names, 12 is a number. With line numbers, 20 × is the code of a key beside its name.
  const areCodes = lines.every((line, index) => line === "" || coded[index]?.isPlain);
  const isCoded = (line: string, { isPlain }: CodedLine<Operation>): boolean =>
    areCodes || /^\S+,/.test(line) || (areNumbered && isPlain && /\s/.test(line));

  const steps: KeyCommand<Operation>[] = [];
  const problems: string[] = [];
  for (const [index, line] of lines.entries()) {
    if (line === "") continue;
    const code = coded[index];
    const commands =
      code && isCoded(line, code) ? [code.command] : (readNumber(line, spec) ?? [readName(line, spec)]);
    const known = commands.flatMap((command) => (command && spec.programmable(command) ? [command] : []));
    if (known.length === commands.length) steps.push(...known);
    else problems.push(`${index + 1}: ${rows[index]!.trim()}`);
  }
  if (problems.length > 0) throw new Error(problems.join("\n"));
  if (steps.length > spec.maxLines) throw new Error(`> ${spec.maxLines}`);
  return steps;
}
