/*
 * Tells what a key does under the pending shift. keyAction picks one of up to three entries in the
 * row of a key; the machine then runs its command, inserts its text, opens its menu or calls its
 * function. Letters are held apart in a table built from the key pack, which the machine asks
 * first in alpha mode.
 */
import pack from "../../packs/hp48.ts";
import type { MenuName } from "./menus.ts";

/** What a key does that no command stands for. */
export type MachineFunction =
  | "enter"
  | "back"
  | "del"
  | "cancel"
  | "left"
  | "right"
  | "up"
  | "down"
  | "home"
  | "end"
  | "close"
  | "edit"
  | "chs"
  | "eex"
  | "nxt"
  | "prev"
  | "hist"
  | "undo";

/**
 * The property names tell the kinds apart: the machine tests for command, insert and menu in turn
 * and takes what is left as fn.
 */
export type KeyAction =
  /** `typed` is what the key writes inside an algebraic or a string, if not the command's name. */
  | { readonly command: string; readonly typed?: string }
  /** `closer` comes after the cursor. */
  | { readonly insert: string; readonly closer?: string }
  | { readonly menu: MenuName }
  | { readonly fn: MachineFunction };

export type Shift = "l" | "r";

/**
 * typed stays undefined where none is given; inside an expression the machine then writes the
 * name, with an opening parenthesis if it is a function of the engine.
 */
const command = (name: string, typed?: string): KeyAction => ({ command: name, typed });
const insert = (text: string, closer?: string): KeyAction => ({ insert: text, closer });
const menu = (name: MenuName): KeyAction => ({ menu: name });
const fn = (name: MachineFunction): KeyAction => ({ fn: name });

/** The letter that each key types in alpha mode. */
export const ALPHA_KEYS: Readonly<Record<string, string>> = Object.fromEntries(
  pack.rows.flat().flatMap(({ id, alpha }) => (alpha ? [[id, alpha]] : [])),
);

/** Unshifted, with the left shift, with the right shift. A place left empty does nothing. */
type KeyRow = readonly [plain: KeyAction, left?: KeyAction, right?: KeyAction];

/**
 * Example: the left shift on sqrt writes ^2 within an expression and SQ within a program, and on a
 * plain line runs SQ. Soft keys, shifts and alpha have no row, since the machine deals with them
 * before it asks here.
 */
const keys: Readonly<Record<string, KeyRow>> = {
  apps: [menu("APPS"), menu("MTH"), menu("CPLX")],
  mode: [menu("MODE"), menu("PRG"), menu("TEST")],
  tool: [menu("TOOL"), menu("STACK"), menu("LIST")],
  var: [menu("VAR"), menu("MATRX"), menu("STR")],
  sto: [command("STO"), command("RCL"), command("PURGE")],
  nxt: [fn("nxt"), fn("prev"), menu("BASE")],
  hist: [fn("hist"), fn("undo"), command("LASTARG")],
  eval: [command("EVAL"), command("→NUM"), command("∂", "∂")],
  quote: [insert("'", "'"), menu("SYMB"), command("∫")],
  sqrt: [command("√", "√("), command("SQ", "^2"), command("XROOT")],
  left: [fn("left"), fn("home"), fn("home")],
  up: [fn("up"), fn("home")],
  sin: [command("SIN", "SIN("), command("ASIN", "ASIN("), command("LOG", "LOG(")],
  cos: [command("COS", "COS("), command("ACOS", "ACOS("), command("ALOG", "ALOG(")],
  tan: [command("TAN", "TAN("), command("ATAN", "ATAN("), command("π", "π")],
  pow: [command("^", "^"), command("EXP", "EXP("), command("LN", "LN(")],
  down: [fn("down"), fn("end")],
  right: [fn("right"), fn("end"), fn("close")],
  enter: [fn("enter"), insert("→ "), fn("edit")],
  chs: [fn("chs"), insert("="), insert("≠")],
  eex: [fn("eex"), insert("#"), insert(":", ":")],
  del: [fn("del"), command("CLEAR")],
  back: [fn("back"), fn("del")],
  "7": [insert("7"), insert("« ", " »"), insert('"', '"')],
  "8": [insert("8"), insert("{ ", " }"), insert("(", ")")],
  "9": [insert("9"), insert("[ ", " ]"), insert(",")],
  div: [command("/", "/"), command("INV", "INV("), command("MOD")],
  "4": [insert("4"), insert("<"), insert("≤")],
  "5": [insert("5"), insert(">"), insert("≥")],
  "6": [insert("6"), insert("=="), command("SAME")],
  mul: [command("*", "*"), command("ABS", "ABS("), command("%")],
  "1": [insert("1"), command("R→C"), command("C→R")],
  "2": [insert("2"), command("i", "i"), command("e", "e")],
  "3": [insert("3"), command("!", "!"), command("ΣLIST")],
  sub: [command("-", "-"), insert("(", ")"), command("NEG", "-")],
  on: [fn("cancel")],
  "0": [insert("0"), command("DEPTH"), command("SWAP")],
  dot: [insert("."), insert(",")],
  spc: [insert(" "), insert("_")],
  add: [command("+", "+"), command("ADD"), command("ΠLIST")],
};

export function keyAction(key: string, shift: Shift | null): KeyAction | undefined {
  // Without the test for an own property, a key named toString would yield an inherited function
  // in place of a row.
  const row = Object.hasOwn(keys, key) ? keys[key] : undefined;
  // A place that is missing gives undefined, not the unshifted action: up with the right shift
  // does nothing.
  return row?.[shift === "l" ? 1 : shift === "r" ? 2 : 0];
}
