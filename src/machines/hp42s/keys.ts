/** What a key does outside prompts, ALPHA mode and menus. */
export type KeyAction =
  | { readonly k: "ins"; readonly op: string }
  | { readonly k: "prompt"; readonly op: string }
  | { readonly k: "menu"; readonly id: string }
  | { readonly k: "fn"; readonly name: FunctionKey };

/**
 * The names that act() accepts. This union is closed, so a misspelled name fails to compile, while
 * command names and menu ids are plain strings that compile whatever they say.
 */
export type FunctionKey =
  | "alpha"
  | "assign"
  | "back"
  | "bst"
  | "chs"
  | "custom"
  | "dot"
  | "down"
  | "eex"
  | "exit"
  | "integ"
  | "off"
  | "prgm"
  | "print"
  | "rs"
  | "show"
  | "solver"
  | "sst"
  | "up";

/**
 * Looked up by key name; a key without an entry gives undefined.
 */
type KeyTable = ReadonlyMap<string, KeyAction>;

/**
 * These four build the variants of KeyAction, so that each table row stays one short call.
 */
const run = (op: string): KeyAction => ({ k: "ins", op });
const prompt = (op: string): KeyAction => ({ k: "prompt", op });
const menu = (id: string): KeyAction => ({ k: "menu", id });
const act = (name: FunctionKey): KeyAction => ({ k: "fn", name });

/** The keys under the display: they choose the items of a menu while one is shown. */
export const MENU_KEYS: readonly string[] = ["sigma", "inv", "sqrt", "log", "ln", "xeq"];

/**
 * The digits have no entry here, so an unshifted "7" yields undefined and the caller has to treat
 * it as something other than a key action.
 */
const plain: KeyTable = new Map([
  ["sigma", run("Σ+")],
  ["inv", run("1/X")],
  ["sqrt", run("SQRT")],
  ["log", run("LOG")],
  ["ln", run("LN")],
  ["xeq", prompt("XEQ")],
  ["sto", prompt("STO")],
  ["rcl", prompt("RCL")],
  ["rdn", run("R↓")],
  ["sin", run("SIN")],
  ["cos", run("COS")],
  ["tan", run("TAN")],
  ["enter", run("ENTER")],
  ["swap", run("X<>Y")],
  ["chs", act("chs")],
  ["eex", act("eex")],
  ["back", act("back")],
  ["up", act("up")],
  ["down", act("down")],
  ["div", run("÷")],
  ["mul", run("×")],
  ["sub", run("-")],
  ["add", run("+")],
  ["exit", act("exit")],
  ["dot", act("dot")],
  ["rs", act("rs")],
]);

/**
 * Covers each key of the plain table and the ten digits besides, which have an action only when
 * shifted.
 */
const shifted: KeyTable = new Map([
  ["sigma", run("Σ-")],
  ["inv", run("Y↑X")],
  ["sqrt", run("X↑2")],
  ["log", run("10↑X")],
  ["ln", run("E↑X")],
  ["xeq", prompt("GTO")],
  ["sto", run("COMPLEX")],
  ["rcl", run("%")],
  ["rdn", run("PI")],
  ["sin", run("ASIN")],
  ["cos", run("ACOS")],
  ["tan", run("ATAN")],
  ["enter", act("alpha")],
  ["swap", run("LASTX")],
  ["chs", menu("modes")],
  ["eex", menu("disp")],
  ["back", menu("clear")],
  ["up", act("bst")],
  ["down", act("sst")],
  ["7", act("solver")],
  ["8", act("integ")],
  ["9", menu("matrix")],
  ["div", menu("stat")],
  ["4", menu("base")],
  ["5", menu("convert")],
  ["6", menu("flags")],
  ["mul", menu("prob")],
  ["1", act("assign")],
  ["2", act("custom")],
  ["3", menu("pgmfcn")],
  ["sub", act("print")],
  ["exit", act("off")],
  ["0", menu("topfcn")],
  ["dot", act("show")],
  ["rs", act("prgm")],
  ["add", menu("catalog")],
]);

/**
 * The shift state comes as an argument because press() has already cleared it on the machine. For
 * example, "7" with shift gives the solver action, and without shift undefined.
 */
export function keyAction(key: string, isShifted: boolean): KeyAction | undefined {
  return (isShifted ? shifted : plain).get(key);
}
