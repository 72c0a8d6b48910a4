import { DISPLAY_CELLS, displayWidth } from "../rpn/display.ts";
import { hpFail } from "../rpn/errors.ts";
import { keyCodes, programLineText } from "../rpn/keyCodes.ts";
import { errorCodes } from "./errors.ts";
import { listing } from "./listing.ts";
import type { Hp15c } from "./machine.ts";
import { type Command, type EditingOperation, has, operationTable } from "./operations.ts";
import { requireLine, runFrom, singleStep, target } from "./run.ts";

type ProgramAction = (machine: Hp15c, command: Command) => void;

function goToTop(machine: Hp15c): void {
  machine.pc = 0;
  machine.ret = [];
}

function goToLine(machine: Hp15c, { arg }: Command): void {
  machine.pc = requireLine(machine, Number(arg));
}

function stepBack(machine: Hp15c): void {
  machine.pc = machine.pc === 0 ? machine.prog.length : machine.pc - 1;
}

/** What the keyboard does with the program outside program mode. */
export const programActions = operationTable<ProgramAction>()({
  gto: (machine, { arg }) => {
    machine.pc = target(machine, arg);
    machine.ret = [];
  },
  gsb: (machine, { arg }) => {
    const line = target(machine, arg);
    machine.ret = [];
    runFrom(machine, line);
  },
  rtn: goToTop,
  rs: (machine) => runFrom(machine, machine.pc),
  sst: singleStep,
  bst: stepBack,
  gotoLine: goToLine,
  pr: (machine) => {
    machine.prgm = true;
  },
  // The steps stay: only program mode deletes them.
  clrPrgm: goToTop,
});

/** What program mode does at once. It takes every other command down as a step. */
const editing: Readonly<Record<EditingOperation, ProgramAction>> = {
  pr: (machine) => {
    machine.prgm = false;
  },
  sst: (machine) => {
    machine.pc = machine.pc === machine.prog.length ? 0 : machine.pc + 1;
  },
  bst: stepBack,
  gotoLine: goToLine,
  back: (machine) => {
    if (machine.pc === 0) return;
    machine.prog = machine.prog.filter((_, index) => index !== machine.pc - 1);
    machine.pc--;
  },
  clrPrgm: (machine) => {
    machine.prog = [];
    goToTop(machine);
  },
  user: (machine) => {
    machine.user = !machine.user;
  },
  clrPrefix: () => {},
  mem: () => {},
  on: () => {},
};

/** A command in program mode. */
export function editProgram(machine: Hp15c, command: Command): void {
  const { prog, pc } = machine;
  if (has(editing, command.op)) {
    editing[command.op](machine, command);
    return;
  }
  if (prog.length >= listing.maxLines) hpFail(errorCodes.programFull);
  machine.prog = [...prog.slice(0, pc), command, ...prog.slice(pc)];
  machine.pc = pc + 1;
}

/** The line at the program pointer, as program mode shows it. */
export function shownLine({ prog, pc }: Hp15c): string {
  const lineOf = (keys: readonly string[]) =>
    programLineText(pc, listing.pad, keyCodes(keys, listing.codes).join(","));
  const keys = prog[pc - 1]?.keys ?? [];
  const line = lineOf(keys);
  if (displayWidth(line) <= DISPLAY_CELLS) return line;
  // "f LBL f A": with the code of the second f, the one of A would run out of the display.
  return lineOf(keys.filter((key, index) => index === 0 || key !== "f"));
}
