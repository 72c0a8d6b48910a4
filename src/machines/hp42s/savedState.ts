import { isNumber, isOneOf, isRecord, isText, storedList, storedRecord } from "../../base/checks.ts";
import { type AngleUnit, createRandom } from "../../numeric/index.ts";
import type { SavedForm } from "../contract.ts";
import { type StoredRecord, savedRecord, storedHistory, wholeWithin } from "../rpn/savedFields.ts";
import { type Value42, type Value42Display, v42Load, v42Save } from "../value42/index.ts";
import { quoted, quotedName } from "./addresses.ts";
import { loadEntry } from "./entry.ts";
import type { Hp42s } from "./machine.ts";
import { afterEditing } from "./matrixEditor.ts";
import { matrixOfSize } from "./matrixShape.ts";
import { programName } from "./programs/listing.ts";
import { ValueStack } from "./stack.ts";
import {
  type CurveModel,
  FIRST_FLAGS,
  Hp42sState,
  type InputPrompt,
  type MatrixIndex,
  type Position,
  type Program,
  type ProgramLine,
} from "./state.ts";

/**
 * The stack stays with what is being typed: the number already stands in X. A program that waits for one goes on
 * with it.
 */
export const savedForm: SavedForm = {
  version: 1,
  named: ["prog", "vars"],
  unfinished: ["st", "lastX", "lift", "alpha", "entry", "progEntry", "prgm", "cur", "pc", "ret", "input"],
  chosen: ["regs", "flags", "angle", "polar", "cpxres", "comma", "disp", "entry"],
  joined: { parts: ["flags"], groups: [["regs", "size", "sreg"]], histories: { hist: "" }, marks: ["fv"] },
};

/** Since this version the stored flags include those that are set on a new machine. */
const FLAGS_VERSION = 2;
const MOST_REGISTERS = 9999;
const MOST_DISPLAY_DIGITS = 11;

/**
 * Under their names, so that two devices can bring theirs together. The names are in quotes, since a record
 * would put a program called 1 before all others.
 */
function programsByName(progs: readonly Program[]): Record<string, Program> {
  const named = new Map<string, Program>();
  for (const program of progs) {
    const name = quoted(programName(program));
    let free = name;
    for (let copy = 2; named.has(free); copy++) free = `${name} ${copy}`;
    named.set(free, program);
  }
  return Object.fromEntries(named);
}

export function savedText(m: Hp42s): string {
  // Nobody loses a matrix because the page was closed before the editor.
  const { x, vars } = m.editor ? afterEditing(m, m.editor) : { x: m.st.x, vars: m.vars };
  const { y, z, t, lastX, lift } = m.st;
  const prog = programsByName(m.progs);
  const names = Object.keys(prog);
  return JSON.stringify({
    v: savedForm.version,
    st: [x, y, z, t].map(v42Save),
    lastX: v42Save(lastX),
    lift: lift || m.editor !== null,
    regs: m.regs.map(v42Save),
    vars: Object.fromEntries([...vars].map(([name, value]) => [quoted(name), v42Save(value)])),
    alpha: m.alpha,
    // Beside a whole matrix in X the next digit would replace it.
    entry: m.editor ? undefined : m.entry?.save(),
    progEntry: m.progEntry?.save(),
    angle: m.angle,
    polar: m.polar,
    cpxres: m.cpxres,
    comma: m.comma,
    disp: m.disp,
    flags: m.flags,
    fv: FLAGS_VERSION,
    prog,
    cur: names[m.cur],
    pc: m.pc,
    ret: m.ret.map(({ space, line }) => [names[space], line]),
    input: m.inputPrompt,
    size: m.regs.length,
    sreg: m.sigReg,
    model: m.fit,
    slv: m.slvPgm,
    int: m.intPgm,
    idx: m.index,
    prgm: m.prgm,
    rng: m.rng.state(),
    hist: m.hist,
  });
}

/** A text that is no saved state changes nothing; one with a damaged number leaves a new machine with its programs. */
export function restoreState(m: Hp42s, text: string): void {
  const saved = savedRecord(text, savedForm.version);
  if (!saved) return;
  try {
    const { st, entry } = m;
    Object.assign(m, storedFields(saved));
    // An open matrix stays open: its element stands in X, or is being typed.
    if (m.editor) Object.assign(m, { st, entry });
  } catch {
    m.reset();
    Object.assign(m, storedPrograms(saved));
  }
}

const isAngle = isOneOf<AngleUnit>("DEG", "RAD", "GRAD");
const isCurveModel = isOneOf<CurveModel>("LIN", "LOG", "EXP", "PWR");
const isDisplayMode = isOneOf<Value42Display["mode"]>("fix", "sci", "eng", "all");

function storedValue(stored: unknown): Value42 {
  const value = v42Load(stored);
  // A matrix without some of its elements would fail wherever it is used.
  return value.t === "m" ? matrixOfSize(Math.max(1, value.r), Math.max(1, value.c), value.d) : value;
}

/** All fields that are stored. Throws when a value is no number. */
function storedFields(saved: StoredRecord) {
  const fresh = new Hp42sState();
  const [x, y, z, t] = [0, 1, 2, 3].map((level) => storedValue(storedList(saved.st)[level]));
  const lastX = storedValue(saved.lastX);
  const registers = storedList(saved.regs);
  const size = wholeWithin(saved.size ?? (registers.length || fresh.regs.length), 1, MOST_REGISTERS);
  const { progs, cur } = storedPrograms(saved);
  return {
    st: Object.assign(new ValueStack(), { x, y, z, t, lastX, lift: saved.lift !== false }),
    regs: Array.from({ length: size }, (_, register) => storedValue(registers[register])),
    vars: new Map(namedEntries(saved.vars).map(([name, value]) => [name, storedValue(value)])),
    alpha: isText(saved.alpha) ? saved.alpha : "",
    entry: loadEntry(saved.entry),
    progEntry: loadEntry(saved.progEntry),
    angle: isAngle(saved.angle) ? saved.angle : fresh.angle,
    polar: Boolean(saved.polar),
    cpxres: Boolean(saved.cpxres),
    comma: Boolean(saved.comma),
    disp: storedDisplay(saved.disp) ?? fresh.disp,
    flags: fresh.flags.map(
      (_, flag) =>
        Boolean(storedList(saved.flags)[flag]) || (saved.fv !== FLAGS_VERSION && FIRST_FLAGS.includes(flag)),
    ),
    progs,
    cur,
    pc: wholeWithin(saved.pc, 0, progs[cur]!.length),
    ret: storedReturns(saved, progs),
    inputPrompt: storedInput(saved.input),
    sigReg: isNumber(saved.sreg) ? wholeWithin(saved.sreg, 0, size - 1) : Math.min(fresh.sigReg, size - 1),
    fit: isCurveModel(saved.model) ? saved.model : fresh.fit,
    slvPgm: isText(saved.slv) ? saved.slv : null,
    intPgm: isText(saved.int) ? saved.int : null,
    index: storedIndex(saved.idx),
    prgm: Boolean(saved.prgm),
    rng: createRandom(Number(saved.rng) || 0),
    hist: storedHistory(saved.hist),
  } satisfies Partial<Hp42sState>;
}

/** The variables: a record, or a list of names with their values. */
function namedEntries(stored: unknown): [string, unknown][] {
  if (isRecord(stored)) {
    return Object.entries(stored).map(([name, value]) => [quotedName(name) ?? name, value]);
  }
  return storedList(stored).flatMap((pair) => (Array.isArray(pair) ? [[String(pair[0]), pair[1]]] : []));
}

function storedDisplay(stored: unknown): Hp42sState["disp"] | undefined {
  if (!isRecord(stored) || !isDisplayMode(stored.mode)) return undefined;
  return { mode: stored.mode, n: wholeWithin(stored.n, 0, MOST_DISPLAY_DIGITS) };
}

function storedIndex(stored: unknown): MatrixIndex | null {
  if (!isRecord(stored) || !isText(stored.name)) return null;
  const whole = (value: unknown) => wholeWithin(value, 0, Number.MAX_SAFE_INTEGER);
  return { name: stored.name, i: whole(stored.i), j: whole(stored.j) };
}

function isLine(stored: unknown): stored is ProgramLine {
  if (!isRecord(stored)) return false;
  const { op, arg, arith } = stored;
  return isText(op) && (arg === undefined || isText(arg)) && (arith === undefined || isText(arith));
}

/** The programs, under their names or in one list of lines with END between two, and which of them is open. */
function storedPrograms({ prog, cur }: StoredRecord): { progs: readonly Program[]; cur: number } {
  if (isRecord(prog)) {
    const programs = Object.values(prog).map((lines) => storedList(lines).filter(isLine));
    const open = Object.keys(prog).indexOf(String(cur));
    // Another tab may have deleted the open program: what is typed next must not go into one of the others.
    return open < 0 ? { progs: [...programs, []], cur: programs.length } : { progs: programs, cur: open };
  }
  const programs: ProgramLine[][] = [[]];
  for (const line of storedList(prog).filter(isLine)) {
    if (line.op === "END") programs.push([]);
    else programs.at(-1)!.push(line);
  }
  return { progs: programs, cur: wholeWithin(cur, 0, programs.length - 1) };
}

/** Where the open subroutines return to. Without one of them the program would go on in the wrong place. */
function storedReturns({ prog, ret }: StoredRecord, progs: readonly Program[]): Position[] {
  const names = Object.keys(storedRecord(prog));
  const positions = storedList(ret).map((stored) => {
    const [name, line] = storedList(stored);
    return { space: names.indexOf(String(name)), line: Number(line) };
  });
  return positions.every(({ space, line }) => line <= (progs[space]?.length ?? -1)) ? positions : [];
}

function storedInput(stored: unknown): InputPrompt | null {
  if (!isRecord(stored) || !isText(stored.arg) || !isText(stored.label)) return null;
  return { arg: stored.arg, label: stored.label };
}
