import { hpFail } from "../rpn/errors.ts";
import { keyCodes, programLineText } from "../rpn/keyCodes.ts";
import { errorCodes } from "./errors.ts";
import { type Command, listingSpec, type Operation } from "./keys.ts";
import type { Hp12c } from "./machine.ts";

/** The line of a GTO, when the program has it. */
export function lineOf({ prog }: Hp12c, { arg = "" }: Command): number {
  const line = Number(arg);
  return line <= prog.length ? line : hpFail(errorCodes.program);
}

export function enterProgramMode(calculator: Hp12c, prgm: boolean): void {
  calculator.prgm = prgm;
  calculator.pc = 0;
}

export function stepBack(calculator: Hp12c): void {
  calculator.pc = calculator.pc === 0 ? calculator.prog.length : calculator.pc - 1;
}

function clearProgram(calculator: Hp12c): void {
  calculator.prog = [];
  calculator.pc = 0;
}

function record(calculator: Hp12c, command: Command): void {
  const { prog, pc } = calculator;
  if (prog.length >= listingSpec.maxLines) hpFail(errorCodes.program);
  calculator.prog = [...prog.slice(0, pc), command, ...prog.slice(pc)];
  calculator.pc = pc + 1;
}

/** What works in program mode instead of being recorded. */
const editing: Readonly<Partial<Record<Operation, (calculator: Hp12c, command: Command) => void>>> = {
  pr: (calculator) => enterProgramMode(calculator, false),
  sst: (calculator) => {
    calculator.pc = calculator.pc >= calculator.prog.length ? 0 : calculator.pc + 1;
  },
  bst: stepBack,
  gotoLine: (calculator, command) => {
    calculator.pc = lineOf(calculator, command);
  },
  clrPrgm: clearProgram,
};

/** A command typed in program mode. */
export function editProgram(calculator: Hp12c, command: Command): void {
  const edit = editing[command.op];
  if (edit) edit(calculator, command);
  else if (listingSpec.programmable(command)) record(calculator, command);
}

/** The line that stands in the display in program mode. */
export function programLine({ prog, pc }: Hp12c): string {
  const step = prog[pc - 1];
  if (!step) return programLineText(0, listingSpec.pad, "");
  const codes = step.op === "gto" ? `43,33 ${step.arg}` : keyCodes(step.keys, listingSpec.codes).join(",");
  return programLineText(pc, listingSpec.pad, codes);
}

/** The next run starts at line 01, and with a number of its own. */
function endProgram(calculator: Hp12c): void {
  calculator.pc = 0;
  calculator.entry = undefined;
}

/** Runs the line after the current one. True when the run goes on behind it. */
function runNextLine(calculator: Hp12c): boolean {
  const step = calculator.prog[calculator.pc];
  // Behind the last line, as at GTO 00, the program is over.
  if (!step || (step.op === "gto" && Number(step.arg) === 0)) {
    endProgram(calculator);
    return false;
  }
  calculator.pc++;
  calculator.runStep(step);
  return step.op !== "rs";
}

/** R/S. */
export function runProgram(calculator: Hp12c): void {
  do calculator.budget.countStep();
  while (runNextLine(calculator));
  calculator.entry = undefined;
}

/** SST. */
export function runSingleStep(calculator: Hp12c): void {
  if (calculator.pc >= calculator.prog.length) endProgram(calculator);
  runNextLine(calculator);
}

/** A test that fails leaves out the next line. */
export function skipNextLine(calculator: Hp12c): void {
  calculator.pc = Math.min(calculator.pc + 1, calculator.prog.length);
}
