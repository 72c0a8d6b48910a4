import type { DecNum } from "../../numeric/index.ts";
import { normaliseHp } from "../rpn/arithmetic.ts";
import { hpFail } from "../rpn/errors.ts";
import { errorCodes } from "./errors.ts";
import type { Hp15c } from "./machine.ts";
import { INDEX_REGISTER } from "./registers.ts";

interface RunContext {
  /** The lines to which subroutines return. */
  readonly ret: number[];
  /** False for a function that SOLVE or ∫xy evaluates: it ends without moving the program pointer. */
  readonly top: boolean;
}

const MOST_LEVELS = 7;

/** The line of a label, searched from the program pointer on and then from the top. */
function findLabel({ prog, pc }: Hp15c, label: string): number {
  const isLabel = (index: number) => prog[index]?.op === "lbl" && prog[index]?.arg === label;
  for (let offset = 0; offset < prog.length; offset++) {
    const index = (pc + offset) % prog.length;
    if (isLabel(index)) return index + 1;
  }
  return hpFail(errorCodes.noLine);
}

const letters = "ABCDE";

/** I names a label by its number: 0 to 9, .0 to .9 and A to E. */
function labelNumbered(index: DecNum): string {
  const number = index.toNumber();
  if (number < 10) return String(number);
  if (number < 20) return `.${number - 10}`;
  return letters[number - 20] ?? hpFail(errorCodes.noLine);
}

/** The line after which a jump goes on. */
export function target(machine: Hp15c, label = ""): number {
  if (label !== "I") return findLabel(machine, label);
  const index = machine.regs[INDEX_REGISTER]!.trunc();
  if (!index.isNeg()) return findLabel(machine, labelNumbered(index));
  // A negative number is that of a line, which has to run itself.
  return requireLine(machine, index.abs().toNumber()) - 1;
}

export function requireLine({ prog }: Hp15c, line: number): number {
  return line <= prog.length ? line : hpFail(errorCodes.noLine);
}

function enterLevel(machine: Hp15c): void {
  if (machine.depth >= MOST_LEVELS) hpFail(errorCodes.tooDeep);
  machine.depth++;
}

/** Goes back to the caller; false when there is none, which ends the run. */
function leaveLevel(machine: Hp15c, run: RunContext): boolean {
  const line = run.ret.pop();
  if (line !== undefined) {
    machine.pc = line;
    machine.depth--;
    return true;
  }
  if (run.top) machine.pc = 0;
  return false;
}

/** Runs the step after the program pointer. Another one usually follows it. */
function runStep(machine: Hp15c, run: RunContext): "stop" | "return" | undefined {
  const command = machine.prog[machine.pc];
  if (!command) return "return";
  machine.pc++;
  if (machine.typeNumber(command)) return undefined;
  machine.entry = undefined;
  switch (command.op) {
    case "rs":
      return "stop";
    case "rtn":
      return "return";
    case "gto":
      machine.pc = target(machine, command.arg);
      return undefined;
    case "gsb": {
      const line = target(machine, command.arg);
      enterLevel(machine);
      run.ret.push(machine.pc);
      machine.pc = line;
      return undefined;
    }
  }
  if (!machine.execute(command) && machine.pc < machine.prog.length) machine.pc++;
  return undefined;
}

function runLoop(machine: Hp15c, run: RunContext): void {
  for (;;) {
    machine.budget.countStep();
    const end = runStep(machine, run);
    if (end === "stop" || (end === "return" && !leaveLevel(machine, run))) return;
  }
}

const topLevel = ({ ret }: Hp15c): RunContext => ({ ret, top: true });

export function runFrom(machine: Hp15c, line: number): void {
  machine.pc = line;
  machine.depth = machine.ret.length;
  runLoop(machine, topLevel(machine));
  machine.entry = undefined;
}

/** SST: the next step alone, and after the last one the first. */
export function singleStep(machine: Hp15c): void {
  if (machine.prog.length === 0) return;
  if (machine.pc === machine.prog.length) {
    machine.pc = 0;
    // A number at the program's end doesn't go on at its top.
    machine.entry = undefined;
  }
  machine.depth = machine.ret.length;
  const run = topLevel(machine);
  if (runStep(machine, run) === "return") leaveLevel(machine, run);
}

/** The program after a label as a function of a number, which it finds on all levels of the stack. */
export function callFunction(machine: Hp15c, line: number, x: DecNum): DecNum {
  const { st, pc } = machine;
  machine.entry = undefined;
  st.fill(normaliseHp(x));
  st.lift = true;
  machine.clearImaginary();
  enterLevel(machine);
  try {
    machine.pc = line;
    runLoop(machine, { ret: [], top: false });
    machine.entry = undefined;
    return st.x;
  } finally {
    machine.depth--;
    machine.pc = pc;
  }
}
