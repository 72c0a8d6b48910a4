import type { ProgramText } from "../../contract.ts";
import { withoutLineNumbers } from "../../rpn/lineNumbers.ts";
import { typedProgram } from "../../typedProgram.ts";
import { quoted, quotedName } from "../addresses.ts";
import { promptKind } from "../commands/promptKinds.ts";
import { commandTyped } from "../commands/registry.ts";
import type { Hp42s } from "../machine.ts";
import type { Arithmetic, Program, ProgramLine } from "../state.ts";
import { commitProgEntry } from "./editing.ts";
import { labelsOf } from "./labels.ts";
import { lineNumber, lineText } from "./lineText.ts";

/** What a program without a label is called. */
const UNNAMED = "PROGRAM";

export const programName = (program: Program): string => labelsOf(program)[0] ?? UNNAMED;

export function listPrograms({ progs }: Hp42s): ProgramText[] {
  return progs
    .filter((program) => program.length > 0)
    .map((program) => ({
      name: programName(program),
      text: program.map((line, index) => `${lineNumber(index + 1)} ${lineText(line)}`).join("\n"),
    }));
}

const NUMBER = /^[+-]?(\d+\.?\d*|\.\d+)(E[+-]?\d+)?$/i;

const typedArithmetic: Readonly<Record<string, Arithmetic>> = {
  "+": "+",
  "-": "-",
  "−": "-",
  "×": "×",
  "*": "×",
  "÷": "÷",
  "/": "÷",
};

/**
 * An argument as the keys write it, or nothing for a text that is none. Names have quotation marks, which people leave
 * out; a letter alone is a label of its own.
 */
function typedArgument(op: string, text: string): string | undefined {
  if (/^(IND\s+)?(\d+|ST\s+\w)$/i.test(text)) return text.toUpperCase().replace(/\s+/g, " ");
  if (promptKind(op) === "lbl" && /^[A-Ja-e]$/.test(text)) return text;
  const [, indirect = "", place = ""] = /^(IND\s+)?(.*)$/is.exec(text) ?? [];
  const name = quotedName(place) ?? /^('?)(\p{L}[\p{L}\d]*)\1$/u.exec(place)?.[2];
  return name === undefined ? undefined : (indirect && "IND ") + quoted(name);
}

const STORAGE = /^(STO|RCL)\s*([-−+×÷*/])\s*(.+)$/i;

function parseCommand(text: string): ProgramLine | undefined {
  const [, storage, arithmetic, register] = STORAGE.exec(text) ?? [];
  if (storage) {
    const arg = typedArgument(storage, register!);
    return arg ? { op: storage.toUpperCase(), arg, arith: typedArithmetic[arithmetic!]! } : undefined;
  }
  const [, word = "", rest = ""] = /^(\S*)\s*(.*)$/s.exec(text) ?? [];
  // Some names have a blank when people type them: x <= y.
  const whole = rest === "" ? undefined : commandTyped(text);
  const op = whole ?? (word.toUpperCase() === "NEWMAT" ? "NEW" : commandTyped(word));
  const arg = whole ? "" : rest;
  if (op === undefined || op === "END") return undefined;
  const takesArgument = promptKind(op) !== undefined;
  // Whatever stands behind another command would never run.
  if (arg === "" ? takesArgument && op !== "CLV" : !takesArgument) return undefined;
  if (arg === "") return { op };
  const address = typedArgument(op, arg);
  return address ? { op, arg: address } : undefined;
}

/** The line that a text stands for, or nothing. */
function parseProgramLine(text: string): ProgramLine | undefined {
  const string = /^([├⊢]?)"(.*)"$/s.exec(text);
  if (string) return { op: string[1] ? "astr" : "str", arg: string[2] ?? "" };
  const number = text.replace("ᴇ", "E").replaceAll("−", "-");
  return NUMBER.test(number) ? { op: "num", arg: number.toUpperCase() } : parseCommand(text);
}

/** The lines of a row: one, or a number with the command behind it, as in "12 ×". */
function parseRow(row: string): readonly (ProgramLine | undefined)[] {
  const line = parseProgramLine(row);
  const [number = "", command] = row.split(/\s+(.+)/s);
  const value = command === undefined ? undefined : parseProgramLine(number);
  return line || value?.op !== "num" ? [line] : [value, parseCommand(command!)];
}

/** The programs of a listing. Throws an error that names every line without a meaning. */
function parseListing(text: string): Program[] {
  const programs: ProgramLine[][] = [[]];
  const unreadable: string[] = [];
  const rows = text.split(/\r\n|\r|\n/);
  const { lines } = withoutLineNumbers(rows.map((row) => typedProgram(row).trim()));
  for (const [index, row] of lines.entries()) {
    const content = row.replace(/^▸\s*/, "");
    if (content === "" || /^\{.*\}$/.test(content)) continue;
    if (content === "END" || content === ".END.") {
      programs.push([]);
      continue;
    }
    const read = parseRow(content);
    const known = read.flatMap((line) => line ?? []);
    if (known.length === read.length) programs.at(-1)!.push(...known);
    else unreadable.push(`${index + 1}: ${rows[index]!.trim()}`);
  }
  if (unreadable.length > 0) throw new Error(unreadable.join("\n"));
  return programs.filter((program) => program.length > 0);
}

/** Takes programs over: each replaces the one with its label, or comes behind the others. */
export function readPrograms(m: Hp42s, name: string, text: string): void {
  const programs = parseListing(text);
  if (programs.length === 0) return;
  // A half-typed number belongs to the program that was open.
  commitProgEntry(m);
  const old = m.progs.filter((program) => program.length > 0);
  const all = [...old];
  const places = programs.map((program) => {
    const label = labelsOf(program)[0] ?? (name || UNNAMED);
    // Programs of one listing never replace each other.
    const known = all.findIndex((other) => old.includes(other) && labelsOf(other).includes(label));
    const place = known < 0 ? all.length : known;
    all[place] = program;
    return place;
  });
  m.progs = all;
  m.cur = places[0]!;
  m.pc = 0;
  m.ret = [];
  m.inputPrompt = null;
}
