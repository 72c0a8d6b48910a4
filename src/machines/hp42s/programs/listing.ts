import type { ProgramText } from "../../contract.ts";
import { promptKind } from "../commands/promptKinds.ts";
import { isCommandName } from "../commands/registry.ts";
import type { Hp42s } from "../machine.ts";
import type { Arithmetic, Program, ProgramLine } from "../state.ts";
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
  "×": "×",
  "*": "×",
  "÷": "÷",
  "/": "÷",
};

/** The line that a text stands for, or nothing. */
export function parseProgramLine(text: string): ProgramLine | undefined {
  const string = /^([├⊢]?)"(.*)"$/s.exec(text);
  if (string) return { op: string[1] ? "astr" : "str", arg: string[2] ?? "" };
  const number = text.replace("ᴇ", "E").replace(/^−/, "-");
  if (NUMBER.test(number)) return { op: "num", arg: number.toUpperCase() };

  const [, word = "", rest = ""] = /^(\S*)\s*(.*)$/s.exec(text) ?? [];
  const name = word.toUpperCase().replaceAll("−", "-");
  const storage = /^(STO|RCL)([-+×÷*/])$/.exec(name);
  const op = storage?.[1] ?? (name === "NEWMAT" ? "NEW" : name);
  const needsArgument = promptKind(op) !== undefined && op !== "CLV";
  if (!isCommandName(op) || op === "END" || (needsArgument && rest === "")) return undefined;
  return {
    op,
    ...(rest !== "" && { arg: rest }),
    ...(storage && { arith: typedArithmetic[storage[2]!]! }),
  };
}

const LINE_NUMBER = /^\s*\d{1,4} *[▸:]?\s+(?=\S)/;

/** The programs of a listing. Throws an error that names every line without a meaning. */
function parseListing(text: string): Program[] {
  const programs: ProgramLine[][] = [[]];
  const unreadable: string[] = [];
  text.split(/\r\n|\r|\n/).forEach((row, index) => {
    const content = row.replace(LINE_NUMBER, "").trim().replace(/^▸\s*/, "");
    if (content === "" || /^\{.*\}$/.test(content)) return;
    if (content === "END" || content === ".END.") {
      programs.push([]);
      return;
    }
    const line = parseProgramLine(content);
    if (line) programs.at(-1)!.push(line);
    else unreadable.push(`${index + 1}: ${row.trim()}`);
  });
  if (unreadable.length > 0) throw new Error(unreadable.join("\n"));
  return programs.filter((program) => program.length > 0);
}

/** Takes programs over: each replaces the one with its label, or comes behind the others. */
export function readPrograms(m: Hp42s, name: string, text: string): void {
  const programs = parseListing(text);
  if (programs.length === 0) return;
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
