/*
 * Writes the state of the machine as JSON text and rebuilds it from such text. On the way out,
 * encoded replaces the values that JSON can't hold by marked records; on the way in, readObject
 * and its helpers check each field and turn the marks back. A bad part makes the reader throw, and
 * storedObject catches that, so one damaged object is dropped while its neighbours on the stack
 * stay. Inside a directory the same holds for its single variables. Both directions have to agree
 * on marks and field names.
 */
import {
  type Check,
  type FieldChecks,
  isBoolean,
  isNumber,
  isOneOf,
  isRecord,
  isText,
  soundRecord,
  storedList,
} from "../../base/checks.ts";
import { clamp } from "../../base/clamp.ts";
import { createRandom, DecNum } from "../../numeric/index.ts";
import type { HistoryEntry, SavedForm } from "../contract.ts";
import { type StoredRecord, storedHistory } from "../rpn/savedFields.ts";
import type { CommandLine } from "./commandLine.ts";
import { isMenuName } from "./menus.ts";
import { isName } from "./objects/names.ts";
import type { RplFormat } from "./objects/numberText.ts";
import { type RplObject, realArray } from "./objects/objects.ts";
import { sourceText } from "./objects/text.ts";
import { Directories, type Variables } from "./runtime/directories.ts";
import { defaultModes, type RplModes, RplRuntime } from "./runtime/runtime.ts";
import { objectsOf, pushed } from "./runtime/stack.ts";
import { Hp48State } from "./state.ts";
import { algebraic } from "./symbolic/convert.ts";
import { restoreAlgebraic } from "./symbolic/read.ts";

/** The stack stays with what is being typed: a line may take the place of its level 1. */
export const savedForm: SavedForm = {
  version: 1,
  named: ["vars"],
  unfinished: ["cmd", "st", "path", "menu", "page"],
  chosen: ["st", "modes", "cmd"],
  growing: ["st"],
  joined: { parts: ["modes"], histories: { hist: "" }, directory: "v.$m" },
};

/**
 * Objects are stored with their own fields. What JSON doesn't know has a mark: $d a decimal, $b a whole number of
 * any size, $m the variables of a directory, $e the text of an algebraic.
 */
function encoded(value: unknown): unknown {
  // The class checks come before the general record case, which would take a decimal apart into
  // its inner fields. Thus 1.5 becomes { $d: "1.5" }.
  if (value instanceof DecNum) return { $d: value.toString() };
  if (typeof value === "bigint") return { $b: value.toString() };
  // JSON.stringify would write a Map as {}. Pairs keep both the names and their order.
  if (value instanceof Map) return { $m: [...value].map(([name, object]) => [name, encoded(object)]) };
  if (Array.isArray(value)) return value.map(encoded);
  if (!isRecord(value)) return value;
  if (value.t === "a") return { t: "a", e: { $e: sourceText(value as unknown as RplObject) } };
  return Object.fromEntries(Object.entries(value).map(([name, field]) => [name, encoded(field)]));
}

export function savedText(m: Hp48State): string {
  // Frames, errm, errn and sublists aren't written, so a restored machine has their initial
  // values.
  const { st, dirs, modes, lastArgs, rng } = m.r;
  return JSON.stringify({
    v: savedForm.version,
    st: encoded(objectsOf(st)),
    // By name, so that two devices can bring their variables together.
    vars: Object.fromEntries([...dirs.home].map(([name, object]) => [name, encoded(object)])),
    modes,
    last: encoded(lastArgs),
    menu: m.menu,
    page: m.page,
    cmd: m.cmd,
    cmdHist: m.cmdHist,
    hist: m.hist,
    rng: rng.state(),
    path: dirs.path,
  });
}

/** A text that is no saved state of this version changes nothing; one that can't be read leaves a new machine. */
export function restoreState(m: Hp48State, text: string): void {
  let saved: unknown;
  try {
    saved = JSON.parse(text);
  } catch {
    // Object.assign fills the object that callers already hold. Its runtime is a new one, though,
    // so a reference to the earlier m.r no longer belongs to the machine.
    Object.assign(m, new Hp48State());
    return;
  }
  if (isRecord(saved) && saved.v === savedForm.version) Object.assign(m, storedFields(saved));
}

/** All fields that are stored; what can't be used is left out. */
function storedFields(saved: StoredRecord): Partial<Hp48State> {
  const r = new RplRuntime();
  // Variables come as a record by name or as a list of pairs; both reach storedVariables as pairs.
  r.dirs = new Directories(storedVariables(isRecord(saved.vars) ? Object.entries(saved.vars) : saved.vars));
  // The variables have to be in place first, because setPath cuts the path at the first directory
  // it can't find: with A/B stored but B unreadable, the path becomes A.
  r.dirs.setPath(storedList(saved.path).filter(isText));
  // The saved list has the deepest object first, the order in which pushed builds the levels up.
  r.st = pushed(null, storedObjects(saved.st));
  r.lastArgs = storedObjects(saved.last);
  r.modes = soundRecord(defaultModes, modeChecks, saved.modes);
  // Without a usable number the generator stays the one that RplRuntime creates from 0.
  if (isNumber(saved.rng)) r.rng = createRandom(saved.rng);
  return {
    r,
    menu: isMenuName(saved.menu) ? saved.menu : "VAR",
    page: isNumber(saved.page) ? Math.max(0, Math.trunc(saved.page)) : 0,
    cmd: storedLine(saved.cmd),
    cmdHist: storedList(saved.cmdHist).filter(isText).slice(0, 8),
    hist: storedHistory(saved.hist) satisfies readonly HistoryEntry[],
  };
}

function storedLine(stored: unknown): CommandLine | null {
  if (!isRecord(stored) || !isText(stored.text)) return null;
  // The cursor may stand after the last character but no further: in a text of 3 characters, a
  // stored 7 becomes 3.
  const cur = isNumber(stored.cur) ? clamp(Math.trunc(stored.cur), 0, stored.text.length) : 0;
  return { text: stored.text, cur, edit: stored.edit === true };
}

/**
 * Both ends belong to the range, and fractions fail: isWithin(1, 64) takes 1 and 64 but not 2.5.
 */
const isWithin =
  (least: number, most: number): Check<number> =>
  (value): value is number =>
    isNumber(value) && Number.isInteger(value) && value >= least && value <= most;

const isFormatMode = isOneOf<RplFormat["mode"]>("std", "fix", "sci", "eng");

const modeChecks: FieldChecks<RplModes> = {
  angle: isOneOf("DEG", "RAD", "GRAD"),
  // The digit count n is required in each mode, "std" included.
  fmt: (fmt): fmt is RplFormat => isRecord(fmt) && isFormatMode(fmt.mode) && isWithin(0, 11)(fmt.n),
  polar: isBoolean,
  base: isOneOf(16, 10, 8, 2),
  ws: isWithin(1, 64),
};

/**
 * The return type never lets a call stand wherever a value is expected. The throw ends the reading
 * of the whole object, up to the nearest storedObject.
 */
const unreadable = (): never => {
  throw new TypeError("not a stored object");
};

/** The objects that can be read. */
function storedObjects(stored: unknown): RplObject[] {
  return storedList(stored).flatMap((item) => storedObject(item) ?? []);
}

function storedObject(stored: unknown): RplObject | undefined {
  try {
    // Errors from BigInt or the algebraic reader are caught here too, not just those of
    // unreadable.
    return readObject(stored);
  } catch {
    return undefined;
  }
}

function storedVariables(stored: unknown): Variables {
  const variables: Variables = new Map();
  for (const pair of storedList(stored)) {
    const [name, value] = storedList(pair);
    // A variable is read without the local names around it, even in a directory that lies inside a
    // program. When a name comes twice, the later value wins.
    const object = storedObject(value);
    if (isText(name) && object) variables.set(name, object);
  }
  return variables;
}

const readText = (value: unknown): string => (isText(value) ? value : unreadable());

function readDecimal(stored: unknown): DecNum {
  const number = new DecNum(isRecord(stored) ? readText(stored.$d) : unreadable());
  // Infinities, NaN and numbers whose e is 500 or more make the object unreadable; there is no
  // lower bound for e.
  return number.isFinite() && number.e < 500 ? number : unreadable();
}

function readDecimals(stored: unknown, count: number): DecNum[] {
  const numbers = storedList(stored).map(readDecimal);
  // A wrong count rejects the array, so that rows and columns always fit the data: 2 by 3 needs
  // exactly 6 numbers.
  return numbers.length === count ? numbers : unreadable();
}

/**
 * Something other than an array is an error here, not an empty list, so a program that lost its
 * body isn't kept as an empty one.
 */
const readObjects = (stored: unknown, locals: Locals): RplObject[] =>
  Array.isArray(stored) ? stored.map((item) => readObject(item, locals)) : unreadable();

/** Names of the local variables around an object: with one called i, 'i^2' isn't −1. */
type Locals = readonly string[];

const readName = (stored: unknown): string => (isText(stored) && isName(stored) ? stored : unreadable());

/**
 * Reads an object field by field, and throws when one isn't what the object needs. The fields keep the order in
 * which they are made elsewhere: whoever compares two saved texts takes another order for a change.
 */
function readObject(stored: unknown, locals: Locals = []): RplObject {
  if (!isRecord(stored)) return unreadable();
  switch (stored.t) {
    case "r":
      return { t: "r", v: readDecimal(stored.v) };
    case "c":
      return { t: "c", re: readDecimal(stored.re), im: readDecimal(stored.im) };
    case "m":
    case "cm":
      return readArray(stored, stored.t);
    case "s":
    case "k":
      return { t: stored.t, s: readText(stored.s) };
    case "n":
      // The mark u decides what exec does: with it the name is evaluated, without it the name is
      // pushed. The field is left out unless true.
      return { t: "n", s: readName(stored.s), ...(stored.u === true && { u: true }) };
    case "l":
    case "p":
      return { t: stored.t, a: readObjects(stored.a, locals) };
    case "a": {
      // The stored text has a delimiter at each end, which slice takes off: 'X+1' is read as X+1.
      const text = isRecord(stored.e) ? readText(stored.e.$e) : unreadable();
      return algebraic(restoreAlgebraic(text.slice(1, -1), locals));
    }
    case "b":
      return { t: "b", v: BigInt(isRecord(stored.v) ? readText(stored.v.$b) : unreadable()) };
    case "tag":
      return { t: "tag", tag: readText(stored.tag), o: readObject(stored.o, locals) };
    case "dir":
      return { t: "dir", v: storedVariables(isRecord(stored.v) ? stored.v.$m : unreadable()) };
    default:
      return readStructure(stored, locals);
  }
}

function readArray(stored: StoredRecord, kind: "m" | "cm"): RplObject {
  const { r, c } = stored;
  // The dimensions are checked before their product serves as the expected count.
  if (!isWithin(0, 1_000_000)(r) || !isWithin(0, 1_000_000)(c)) return unreadable();
  const vec = stored.vec === true;
  // A vector is held as a single row, so its length is c.
  if (vec && r !== 1) return unreadable();
  if (kind === "m") return realArray(r, c, readDecimals(stored.d, r * c), vec);
  // Each part has its own full list: a complex 2 by 2 array needs four numbers in re and four in
  // im.
  const [re, im] = [stored.re, stored.im].map((parts) => readDecimals(parts, r * c)) as [DecNum[], DecNum[]];
  return { t: "cm", r, c, re, im, ...(vec && { vec }) };
}

function readStructure(stored: StoredRecord, locals: Locals): RplObject {
  const read = (objects: unknown) => readObjects(objects, locals);
  // Spreading false adds no field, so a flag that isn't set stays absent instead of becoming
  // false.
  const flag = (name: string) => stored[name] === true && { [name]: true };
  switch (stored.t) {
    case "if": {
      const el = stored.el === undefined ? {} : { el: read(stored.el) };
      return { t: "if", c: read(stored.c), th: read(stored.th), ...el, ...flag("err") };
    }
    case "case": {
      const cl = storedList(stored.cl).map((clause) => {
        const [test, body] = storedList(clause);
        // A clause that lacks its test or body makes read throw, which gives up the entire
        // structure.
        return [read(test), read(body)] as const;
      });
      return { t: "case", cl, ...(stored.dflt !== undefined && { dflt: read(stored.dflt) }) };
    }
    case "for": {
      const counter = stored.v === undefined ? {} : { v: readName(stored.v) };
      // The counter is a local name only inside the body. With a counter called i, an algebraic
      // there reads i as that variable; a loop without a counter adds nothing.
      const body = readObjects(stored.body, [...locals, ...Object.values(counter)]);
      return { t: "for", ...counter, body, ...flag("step") };
    }
    case "while":
      return { t: "while", c: read(stored.c), body: read(stored.body) };
    case "do":
      return { t: "do", body: read(stored.body), c: read(stored.c) };
    case "loc": {
      // Names come first because the body has to be read with them in view.
      const names = storedList(stored.names).map(readName);
      const body = readObject(stored.body, [...locals, ...names]);
      const isBody = body.t === "p" || body.t === "a" || body.t === "n";
      // A program, an algebraic or a name may be the body, and at least one local name is needed.
      return isBody && names.length > 0 ? { t: "loc", names, body } : unreadable();
    }
    default:
      return unreadable();
  }
}
