/*
 * Collects the argument of a command key by key, then passes both to m.command or handles the few
 * special cases here. The pending state is one ArgPrompt in m.prompt, which is replaced by a new
 * object and not changed in place. startPrompt opens it, promptKey turns keys into digits, a stack
 * letter, IND or a menu choice, and completePrompt closes it and acts on the result. A typed name
 * takes another way: startName turns alpha mode on, and the keys then no longer come to promptKey.
 */
import { quoted, quotedName, variableArgument } from "./addresses.ts";
import { argumentDigits, promptKind } from "./commands/promptKinds.ts";
import { catalogNames } from "./commands/registry.ts";
import { finishEntry } from "./entry.ts";
import { fail } from "./errors.ts";
import { MENU_KEYS } from "./keys.ts";
import type { Hp42s } from "./machine.ts";
import { openEditor } from "./matrixEditor.ts";
import { inRows, shownRow } from "./menus/rows.ts";
import { clearProgram, commitProgEntry, currentProgram, newProgramSpace } from "./programs/editing.ts";
import { globalLabels, hasLabel } from "./programs/labels.ts";
import type { ArgPrompt, Arithmetic } from "./state.ts";

const STACK_LETTERS: readonly string[] = ["L", "X", "Y", "Z", "T"];
const INDIRECT_DIGITS = 2;
const LINE_DIGITS = 3;

/**
 * A key that is missing here gives undefined, so promptKey uses the lookup as its test for an
 * arithmetic key too.
 */
const arithmeticKeys: Readonly<Record<string, Arithmetic | undefined>> = {
  add: "+",
  sub: "-",
  mul: "×",
  div: "÷",
};

/** These names are usually new, so they are typed at once. */
const namedAtOnce: readonly string[] = ["MVAR", "DIM"];
const takesLabel: readonly string[] = ["XEQ", "GTO", "CLP", "PGMSLV", "PGMINT"];
const takesVariable: readonly string[] = ["CLV", "EDITN", "INDEX"];
/**
 * These only narrow the list of variables, so each name here has to be in takesVariable as well.
 */
const takesMatrix: readonly string[] = ["EDITN", "INDEX"];

const isDigit = (key: string): boolean => /^\d$/.test(key);

/** Asks for the argument of a command. */
export function startPrompt(m: Hp42s, op: string, backToAlpha = false): void {
  // A number being typed ends even when the command turns out to take no argument.
  finishEntry(m, true);
  const kind = promptKind(op);
  if (!kind) return;
  m.prompt = { op, kind, digits: "", st: false, ind: false, dot: false, name: null, row: 0, backToAlpha };
  if (namedAtOnce.includes(op)) startName(m, m.prompt);
}

function startName(m: Hp42s, prompt: ArgPrompt): void {
  // A name that is not null, even an empty one, makes dispatch pass over promptKey and give the
  // keys to alpha mode.
  m.prompt = { ...prompt, name: "" };
  m.alphaOn = true;
  m.alphaSub = null;
}

export function closePrompt(m: Hp42s): void {
  m.prompt = null;
  m.alphaOn = false;
}

export function promptDigits({ op, ind, dot }: ArgPrompt): number {
  // IND comes first because the digits then name the register that holds the address, whatever the
  // command itself would take.
  if (ind) return INDIRECT_DIGITS;
  return dot ? LINE_DIGITS : argumentDigits(op);
}

/** What the menu keys offer as the argument. */
function choices(m: Hp42s, { op, kind, st, ind }: ArgPrompt): readonly string[] {
  if (st) return STACK_LETTERS;
  if (kind === "reg" || ind || takesVariable.includes(op)) {
    // With IND the variable holds an address and not the matrix itself, so variables of every type
    // are offered.
    const onlyMatrices = takesMatrix.includes(op) && !ind;
    return [...m.vars].flatMap(([name, value]) => (onlyMatrices && value.t !== "m" ? [] : name));
  }
  return takesLabel.includes(op) ? globalLabels(m) : [];
}

/** The shown row of choices; empty when there are none. */
export function promptItems(m: Hp42s, prompt: ArgPrompt): readonly string[] {
  // The row may be negative or too large, since shownRow wraps it: row -1 of three rows shows the
  // last one.
  return shownRow(inRows(choices(m, prompt)), prompt.row);
}

/** A key while a prompt is open and no name is being typed. */
export function promptKey(m: Hp42s, prompt: ArgPrompt, key: string, shifted: boolean): void {
  const { op, kind, digits, st, ind, dot, row } = prompt;
  const change = (changes: Partial<ArgPrompt>) => {
    m.prompt = { ...prompt, ...changes };
  };
  // The arithmetic is left out on purpose: IND can still be chosen after STO +.
  const nothingTyped = digits === "" && !st && !dot;
  if (key === "exit") {
    closePrompt(m);
  } else if (shifted) {
    // The list may be a different one with IND, so it starts at its first row again.
    if (key === "dot" && nothingTyped) change({ ind: !ind, row: 0 });
    else if (key === "enter") startName(m, prompt);
  } else if (MENU_KEYS.includes(key)) {
    const choice = promptItems(m, prompt)[MENU_KEYS.indexOf(key)];
    // A choice completes the prompt at once, and digits typed before it are dropped.
    if (choice !== undefined) completePrompt(m, prompt, st ? `ST ${choice}` : quoted(choice));
  } else if (key === "up" || key === "down") {
    change({ row: row + (key === "up" ? -1 : 1) });
  } else if (key === "back") {
    takeBack(m, prompt);
  } else if (st) {
    // Only a letter can follow.
  } else if (arithmeticKeys[key]) {
    const arith = arithmeticKeys[key];
    const { arith: old, ...rest } = prompt;
    // The same key again takes the arithmetic back: STO + + is a plain STO, while STO + - becomes
    // STO -. After the first digit these keys do nothing.
    if (isStorage(op) && digits === "") m.prompt = old === arith ? rest : { ...rest, arith };
  } else if (key === "dot") {
    if (digits === "") typePoint(m, prompt);
  } else if (isDigit(key) && (kind !== "name" || ind)) {
    const typed = digits + key;
    // The last digit completes the argument without ENTER. With two digits expected, 0 is kept in
    // the prompt and a following 5 completes it as 05.
    if (typed.length < promptDigits(prompt)) change({ digits: typed });
    else completePrompt(m, prompt, typed);
  } else if (key === "enter" && digits !== "") {
    // ENTER ends a shorter number, filled up with zeros: 5 becomes 05 where two digits are
    // expected, and 005 as a line number.
    completePrompt(m, prompt, digits.padStart(promptDigits(prompt), "0"));
  }
}

const isStorage = (op: string): boolean => op === "STO" || op === "RCL";

/**
 * The point means a stack register where a register can stand. For GTO the first point asks for a
 * line number and the second opens a new program space; for other commands it does nothing.
 */
function typePoint(m: Hp42s, prompt: ArgPrompt): void {
  if (prompt.kind === "reg" || prompt.ind) {
    m.prompt = { ...prompt, st: true };
  } else if (prompt.op === "GTO" && !prompt.dot) {
    m.prompt = { ...prompt, dot: true };
  } else if (prompt.op === "GTO") {
    closePrompt(m);
    // This has to come before the new space is opened, or the half-typed number would land in the
    // new program.
    commitProgEntry(m);
    newProgramSpace(m);
  }
}

/** Undoes the last choice of the prompt, and at last the prompt itself. */
function takeBack(m: Hp42s, prompt: ArgPrompt): void {
  // The key is left out of the copy altogether, not set to undefined.
  const { arith, ...withoutArithmetic } = prompt;
  // One press takes back one thing, the latest first. From STO + IND ST the presses remove ST,
  // then IND, then +, and the next one closes the prompt.
  if (prompt.digits !== "") m.prompt = { ...prompt, digits: prompt.digits.slice(0, -1) };
  else if (prompt.st) m.prompt = { ...prompt, st: false };
  else if (prompt.ind) m.prompt = { ...prompt, ind: false };
  else if (prompt.dot) m.prompt = { ...prompt, dot: false };
  else if (arith) m.prompt = withoutArithmetic;
  else closePrompt(m);
}

function goToLine(m: Hp42s, digits: string): void {
  // The pending number becomes a line first, so the range check below counts it.
  commitProgEntry(m);
  const line = Number(digits);
  if (line > currentProgram(m).length) fail("Out of Range");
  m.pc = line;
}

/** The argument is complete: the command runs, or becomes a program line. */
export function completePrompt(m: Hp42s, prompt: ArgPrompt, typed: string): void {
  const { op, ind, dot, arith, backToAlpha } = prompt;
  const arg = ind ? `IND ${typed}` : typed;
  const named = commandByName(m, prompt);
  // The prompt is closed before anything runs, because the command found by name may open a prompt
  // of its own, which closing later would remove.
  closePrompt(m);
  if (backToAlpha) {
    // closePrompt has just turned alpha mode off, so a prompt that came from there turns it on
    // again.
    m.alphaOn = true;
    m.alphaSub = null;
    m.alphaFresh = false;
  }
  // A label can still be chosen after the point; it is no number of a line.
  if (dot && quotedName(typed) === undefined) goToLine(m, typed);
  else if (op === "EDITN") openEditor(m, variableArgument(m, arg));
  else if (op === "CLP") clearProgram(m, arg);
  else if (named && promptKind(named)) startPrompt(m, named);
  else m.command(named ? { op: named } : { op, arg, ...(arith && { arith }) });
}

/** XEQ also runs the functions that no key has. Programs with the same name come first. */
function commandByName(m: Hp42s, { op, ind, name }: ArgPrompt): string | undefined {
  // Only a typed name is looked up. With IND it names a variable, and a name picked from the menu
  // leaves the field null.
  if (op !== "XEQ" || ind || name === null || hasLabel(m, name)) return undefined;
  // Lower case is accepted for commands, whereas the label check above compares the name exactly
  // as typed.
  return catalogNames.find((command) => command === name.toUpperCase());
}
