import { isDigitKey, type KeyCodeTable, keyCodes } from "./keyCodes.ts";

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

const normalised = (mnemonic: string): string => mnemonic.replace(/\s+/g, "").toUpperCase();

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
          const mnemonic = normalised(spec.name(command));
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
const STEP_NUMBER = /^(?:\d{2,4}[-:]?|\d[-:])\s+(?=\S)/;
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

function readKeyCodes<Operation extends string>(
  line: string,
  spec: ListingSpec<Operation>,
): KeyCommand<Operation> | undefined {
  const [word = "", ...rest] = line.split(/\s+/);
  const mnemonic = normalised(rest.join(""));
  const isCode = word.length > 1 || mnemonic === "" || mnemonic === word;
  const keys = KEY_CODES.test(word) && isCode ? keysOfCodes(word.split(","), spec.codes) : undefined;
  if (!keys) return undefined;
  const command = commandOfKeys(keys, spec);
  const isNamed = (candidate: KeyCommand<Operation>) => normalised(spec.name(candidate)) === mnemonic;
  if (!command || mnemonic === "" || isNamed(command)) return command;
  // The same keys may mean something else in USER mode; the words beside the codes tell which it was.
  const userCommand = commandOfKeys(keys, spec, true);
  return userCommand && isNamed(userCommand) ? userCommand : command;
}

/** Reads a listing back: key codes, mnemonics or both in each line. Throws an error that names every bad line. */
export function parseProgram<Operation extends string>(
  text: string,
  spec: ListingSpec<Operation>,
): KeyCommand<Operation>[] {
  const steps: KeyCommand<Operation>[] = [];
  const problems: string[] = [];
  for (const [index, row] of text.split(/\r\n|\r|\n/).entries()) {
    const line = row.replace(COMMENT, "").trim().replace(STEP_NUMBER, "");
    if (line === "") continue;
    const command =
      readKeyCodes(line, spec) ?? commandOfKeys(mnemonicIndex(spec).get(normalised(line)) ?? [], spec);
    if (command && spec.programmable(command)) steps.push(command);
    else problems.push(`${index + 1}: ${row.trim()}`);
  }
  if (problems.length > 0) throw new Error(problems.join("\n"));
  if (steps.length > spec.maxLines) throw new Error(`> ${spec.maxLines}`);
  return steps;
}
