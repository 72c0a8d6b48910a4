import { fail } from "../errors.ts";
import type { Hp42s } from "../machine.ts";
import type { Position, Program, ProgramLine } from "../state.ts";
import { findLabel, hasLabel } from "./labels.ts";

const MOST_LINES = 9999;

export const currentProgram = (m: Hp42s): Program => m.progs[m.cur]!;

/** The current program gives way to others. */
function replaceCurrent(m: Hp42s, ...programs: readonly Program[]): void {
  m.progs = [...m.progs.slice(0, m.cur), ...programs, ...m.progs.slice(m.cur + 1)];
}

/** Goes to a place in a program as if its lines had been entered there. */
function goTo(m: Hp42s, { space, line }: Position): void {
  m.cur = space;
  m.pc = line;
  m.ret = [];
}

function insertAfterCurrent(m: Hp42s, line: ProgramLine): void {
  const program = currentProgram(m);
  const [before, after] = [program.slice(0, m.pc), program.slice(m.pc)];
  if (line.op === "END") {
    replaceCurrent(m, before, after);
    return;
  }
  if (program.length >= MOST_LINES) fail("Insufficient Memory");
  replaceCurrent(m, [...before, line, ...after]);
  m.pc++;
}

/** A number typed as a program line becomes one. */
export function commitProgEntry(m: Hp42s): void {
  const { progEntry } = m;
  if (!progEntry) return;
  m.progEntry = null;
  insertAfterCurrent(m, { op: "num", arg: progEntry.token().replace("e", "E") });
}

/** After the number that is still being typed: it was keyed first. */
export function insertLine(m: Hp42s, line: ProgramLine): void {
  commitProgEntry(m);
  insertAfterCurrent(m, line);
}

export function deleteLine(m: Hp42s): void {
  if (m.pc === 0) return;
  const program = currentProgram(m);
  replaceCurrent(m, [...program.slice(0, m.pc - 1), ...program.slice(m.pc)]);
  m.pc--;
}

export function newProgramSpace(m: Hp42s): void {
  if (m.progs.at(-1)?.length !== 0) m.progs = [...m.progs, []];
  goTo(m, { space: m.progs.length - 1, line: 0 });
}

/** Removes the program that holds the label. */
export function clearProgram(m: Hp42s, arg: string): void {
  const { space } = findLabel(m, arg);
  const rest = m.progs.filter((_, index) => index !== space);
  m.progs = rest.length === 0 ? [[]] : rest;
  if (m.slvPgm !== null && !hasLabel(m, m.slvPgm)) m.slvPgm = null;
  if (m.intPgm !== null && !hasLabel(m, m.intPgm)) m.intPgm = null;
  goTo(m, { space: Math.min(m.cur, m.progs.length - 1), line: 0 });
}
