import { storedList } from "../../base/checks.ts";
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
import { listing } from "./listing.ts";
import type { Hp15c } from "./machine.ts";
import { emptyRegisters, INDEX_REGISTER } from "./registers.ts";
import { COMPLEX_FLAG, noFlags, START_DISPLAY } from "./settings.ts";

/**
 * The program is work that another device must not lose. The stack stays with the number being typed, which
 * already stands in X. A program that waits for it goes on from its own line.
 */
export const savedForm: SavedForm = {
  version: 1,
  named: ["prog"],
  unfinished: ["st", "im", "entry", "prgm", "pc", "ret", "midProgram"],
  chosen: ["regs", "I", "flags", "angle", "disp", "user", "entry"],
  growing: ["prog"],
  joined: { parts: ["flags"], groups: [["regs", "I"]], histories: { hist: "" } },
};

export function savedText(machine: Hp15c): string {
  const { st, im, regs, flags, angle, disp, user, prgm, prog, pc, ret, entry, midProgram, seed, rng, hist } =
    machine;
  return JSON.stringify({
    v: savedForm.version,
    st: st.save(),
    regs: regs.slice(0, INDEX_REGISTER).map(String),
    I: String(regs[INDEX_REGISTER]),
    flags,
    angle,
    disp,
    user,
    prgm,
    prog,
    pc,
    ret,
    entry: entry?.save() ?? null,
    midProgram,
    seed: String(seed),
    rng: rng.state(),
    hist,
    im: [...im.levels(), im.lastX].map(String),
  });
}

const isLine = (stored: unknown): stored is number => Number.isInteger(stored) && Number(stored) >= 0;

/** Throws when a number can't be read: some registers without the others would give wrong answers. */
function readState(saved: StoredRecord) {
  const [regs, flags, im] = [storedList(saved.regs), storedList(saved.flags), storedList(saved.im)];
  const isComplex = Boolean(flags[COMPLEX_FLAG]);
  const prog = storedProgram(saved.prog, listing);
  return {
    st: RpnStack.load(saved.st),
    im: isComplex ? imaginaryParts(im) : new RpnStack(),
    regs: emptyRegisters.map((_, number) => numberOr0(number === INDEX_REGISTER ? saved.I : regs[number])),
    flags: noFlags.map((_, number) => Boolean(flags[number])),
    angle: saved.angle === "RAD" || saved.angle === "GRAD" ? saved.angle : "DEG",
    disp: storedDisplay(saved.disp, ["fix", "sci", "eng"], START_DISPLAY),
    user: Boolean(saved.user),
    prgm: Boolean(saved.prgm),
    prog,
    pc: wholeWithin(saved.pc, 0, prog.length),
    ret: storedList(saved.ret).filter(isLine),
    entry: NumberEntry.load(saved.entry),
    midProgram: Boolean(saved.midProgram),
    seed: numberOr0(saved.seed),
    hist: storedHistory(saved.hist),
  } satisfies Partial<Hp15c>;
}

/**
 * What isn't stored stays: the state of another tab may arrive between a prefix and its key. Of a text with a damaged
 * number only the program is left.
 */
export function restoreState(machine: Hp15c, text: string): void {
  const saved = savedRecord(text, savedForm.version);
  if (!saved) return;
  try {
    Object.assign(machine, readState(saved));
    machine.rng.setState(Number(saved.rng) || 0);
  } catch {
    machine.reset();
    machine.prog = storedProgram(saved.prog, listing);
  }
}

function imaginaryParts(stored: readonly unknown[]): RpnStack {
  const [x, y, z, t, lastX] = [0, 1, 2, 3, 4].map((level) => numberOr0(stored[level]));
  return Object.assign(new RpnStack(), { x, y, z, t, lastX });
}
