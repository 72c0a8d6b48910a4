import { isNumber, isRecord } from "../../base/checks.ts";
import { clamp } from "../../base/clamp.ts";
import { DEC_ZERO, type DecNum } from "../../numeric/index.ts";
import type { SavedForm } from "../contract.ts";
import type { DisplayMode } from "../rpn/display.ts";
import { NumberEntry } from "../rpn/numberEntry.ts";
import { storedHistory, storedNumber, storedProgram } from "../rpn/savedFields.ts";
import { RpnStack } from "../rpn/stack.ts";
import { MOST_REPEATS } from "./cashFlows.ts";
import { listingSpec } from "./keys.ts";
import type { Hp12c } from "./machine.ts";
import { REGISTERS } from "./registers.ts";
import { START_DISPLAY } from "./screen.ts";

/**
 * The program is work that another device must not lose. The stack stays with the number being typed, which
 * already stands in X.
 */
export const savedForm: SavedForm = { version: 1, named: ["prog"], unfinished: ["st", "entry"] };

export function savedText(calculator: Hp12c): string {
  const { st, regs, fin, nj, disp, begin, dmy, compound, prgm, prog, pc, entry, hist, amortized } =
    calculator;
  return JSON.stringify({
    v: savedForm.version,
    st: st.save(),
    regs,
    fin,
    nj,
    disp,
    begin,
    dmy,
    compound,
    prgm,
    prog,
    pc,
    entry: entry?.save() ?? null,
    hist,
    amortized,
  });
}

type StoredRecord = Readonly<Record<string, unknown>>;

const numberOrZero = (text: unknown): DecNum => (text === undefined ? DEC_ZERO : storedNumber(text));

function displayMode(stored: unknown): DisplayMode {
  if (!isRecord(stored) || (stored.mode !== "fix" && stored.mode !== "sci")) return START_DISPLAY;
  return { mode: stored.mode, n: isNumber(stored.n) ? clamp(Math.trunc(stored.n), 0, 9) : 0 };
}

const listOf = (stored: unknown): readonly unknown[] => (Array.isArray(stored) ? stored : []);

const repeats = (count: unknown): number =>
  isNumber(count) && Number.isInteger(count) ? clamp(count, 1, MOST_REPEATS) : 1;

type SavedField =
  | "st"
  | "regs"
  | "fin"
  | "nj"
  | "disp"
  | "begin"
  | "dmy"
  | "compound"
  | "prgm"
  | "prog"
  | "pc"
  | "entry"
  | "hist"
  | "amortized";

/** Throws when a number cannot be read: some registers without the others would give wrong answers. */
function readState(saved: StoredRecord): Pick<Hp12c, SavedField> {
  const [regs, counts] = [listOf(saved.regs), listOf(saved.nj)];
  const registers = Array.from({ length: REGISTERS }, (_, index) => index);
  const fin = isRecord(saved.fin) ? saved.fin : {};
  const prog = storedProgram(saved.prog, listingSpec);
  return {
    st: RpnStack.load(saved.st),
    regs: registers.map((index) => numberOrZero(regs[index])),
    fin: {
      n: numberOrZero(fin.n),
      i: numberOrZero(fin.i),
      pv: numberOrZero(fin.pv),
      pmt: numberOrZero(fin.pmt),
      fv: numberOrZero(fin.fv),
    },
    nj: registers.map((index) => repeats(counts[index])),
    disp: displayMode(saved.disp),
    begin: Boolean(saved.begin),
    dmy: Boolean(saved.dmy),
    compound: Boolean(saved.compound),
    prgm: Boolean(saved.prgm),
    prog,
    pc: isNumber(saved.pc) ? clamp(Math.trunc(saved.pc), 0, prog.length) : 0,
    entry: NumberEntry.load(saved.entry),
    hist: storedHistory(saved.hist),
    amortized: Boolean(saved.amortized),
  };
}

function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/**
 * What isn't stored stays: the state of another tab may arrive between a prefix and its key, or between two
 * financial keys.
 */
export function restoreState(calculator: Hp12c, text: string): void {
  const saved = parsed(text);
  if (!isRecord(saved) || saved.v !== savedForm.version) return;
  try {
    Object.assign(calculator, readState(saved));
  } catch {
    calculator.reset();
  }
}
