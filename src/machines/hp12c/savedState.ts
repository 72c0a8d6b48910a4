import { isNumber, storedList, storedRecord } from "../../base/checks.ts";
import { clamp } from "../../base/clamp.ts";
import type { SavedForm } from "../contract.ts";
import { NumberEntry } from "../rpn/numberEntry.ts";
import {
  numberOr0,
  type StoredRecord,
  savedRecord,
  storedDisplay,
  storedHistory,
  storedProgram,
  wholeWithin,
} from "../rpn/savedFields.ts";
import { RpnStack } from "../rpn/stack.ts";
import { MOST_REPEATS } from "./cashFlows.ts";
import { listingSpec } from "./keys.ts";
import type { Hp12c } from "./machine.ts";
import { REGISTERS } from "./registers.ts";
import { START_DISPLAY } from "./screen.ts";

/**
 * The program is work that another device must not lose. The stack stays with the number being typed, which already
 * stands in X, and a program that waits for it goes on from its own line. After a reload between FV and PMT, PMT still
 * has to compute, not to store what X holds.
 */
export const savedForm: SavedForm = {
  version: 1,
  named: ["prog"],
  unfinished: ["st", "entry", "prgm", "pc", "midProgram", "finFlag"],
  chosen: ["regs", "nj", "disp", "begin", "dmy", "compound", "entry"],
  joined: { groups: [["regs", "nj", "fin"]], histories: { hist: "" } },
};

export function savedText(calculator: Hp12c): string {
  const {
    st,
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
    entry,
    midProgram,
    hist,
    amortized,
    finFlag,
  } = calculator;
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
    midProgram,
    hist,
    amortized,
    finFlag,
  });
}

const repeats = (count: unknown): number =>
  isNumber(count) && Number.isInteger(count) ? clamp(count, 1, MOST_REPEATS) : 1;

/** Throws when a number cannot be read: some registers without the others would give wrong answers. */
function readState(saved: StoredRecord) {
  const [regs, counts] = [storedList(saved.regs), storedList(saved.nj)];
  const registers = Array.from({ length: REGISTERS }, (_, index) => index);
  const fin = storedRecord(saved.fin);
  const prog = storedProgram(saved.prog, listingSpec);
  return {
    st: RpnStack.load(saved.st),
    regs: registers.map((index) => numberOr0(regs[index])),
    fin: {
      n: numberOr0(fin.n),
      i: numberOr0(fin.i),
      pv: numberOr0(fin.pv),
      pmt: numberOr0(fin.pmt),
      fv: numberOr0(fin.fv),
    },
    nj: registers.map((index) => repeats(counts[index])),
    disp: storedDisplay(saved.disp, ["fix", "sci"], START_DISPLAY),
    begin: Boolean(saved.begin),
    dmy: Boolean(saved.dmy),
    compound: Boolean(saved.compound),
    prgm: Boolean(saved.prgm),
    prog,
    pc: wholeWithin(saved.pc, 0, prog.length),
    entry: NumberEntry.load(saved.entry),
    midProgram: Boolean(saved.midProgram),
    hist: storedHistory(saved.hist),
    amortized: Boolean(saved.amortized),
    finFlag: Boolean(saved.finFlag),
  } satisfies Partial<Hp12c>;
}

/**
 * What isn't stored stays: the state of another tab may arrive between a prefix and its key. Of a text with a damaged
 * number only the program is left.
 */
export function restoreState(calculator: Hp12c, text: string): void {
  const saved = savedRecord(text, savedForm.version);
  if (!saved) return;
  try {
    Object.assign(calculator, readState(saved));
  } catch {
    calculator.reset();
    calculator.prog = storedProgram(saved.prog, listingSpec);
  }
}
