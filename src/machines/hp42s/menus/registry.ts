/*
 * Holds the menus as rows of items and finds the row that the menu keys choose from. Fixed menus
 * are built once when the module loads, while the list menus are worked out from the machine at
 * each lookup, so they follow its programs and variables. currentRow takes the top of the menu
 * stack, menuRows looks its id up in both tables, and shownRow picks from the rows found. An item
 * only describes its action: a command, a prompt, a submenu id or a function to call. Marks are
 * functions of the machine too, so nothing has to be updated when a setting changes.
 */
import type { Value42 } from "../../value42/index.ts";
import { quoted } from "../addresses.ts";
import { catalogNames } from "../commands/registry.ts";
import { baseDigit } from "../entry.ts";
import { integrandVariable, integrateNow, integrationLimit, selectIntegrand } from "../integration.ts";
import type { Hp42s } from "../machine.ts";
import { deleteRow, insertRow, nextElement, previousElement, rowAbove, rowBelow } from "../matrixEditor.ts";
import { globalLabels } from "../programs/labels.ts";
import { editCoefficients, editConstants, solveSystem } from "../simultaneousEquations.ts";
import { selectSolver, solverVariable } from "../solver.ts";
import { type CurveModel, FLAG, type Hp42sState } from "../state.ts";
import { blank, item, type MenuRow, marked, operation, type SoftItem, submenu } from "./items.ts";
import { inRows, shownRow } from "./rows.ts";

/** The item of a command that sets a field of the machine, marked while the field has that value. */
const choice = <Field extends keyof Hp42sState>(
  op: string,
  field: Field,
  value: Hp42sState[Field],
): SoftItem => marked(item(op), (m) => m[field] === value);

/**
 * choice() would not do here: it compares a whole field with ===, and the mode is one property
 * inside the disp object.
 */
const display = (op: string, mode: Hp42sState["disp"]["mode"]): SoftItem =>
  marked(item(op), ({ disp }) => disp.mode === mode);

/** The radix mark is no part of a program: it changes at once. */
const radix = (op: string, comma: boolean): SoftItem =>
  marked(
    operation(op, (m) => {
      m.comma = comma;
    }),
    (m) => m.comma === comma,
  );

/**
 * The command name and the stored model differ: LINF is marked while m.fit is "LIN". BEST is a
 * plain item in the same menu, since it has no model of its own to compare with.
 */
const curve = (op: string, model: CurveModel): SoftItem => choice(op, "fit", model);
/**
 * Both items read the same flag with opposite values, so the mark moves from one to the other when
 * the flag changes.
 */
const sums = (op: string, all: boolean): SoftItem =>
  marked(item(op), ({ flags }) => flags[FLAG.allSums] === all);
/**
 * Only the label is shortened: "X=0?" shows as "x=0", while the action keeps the full name that
 * findCommand needs.
 */
const comparison = (op: string): SoftItem => item(op, op.toLowerCase().replace("?", ""));
/**
 * The letter goes straight to the number entry instead of running as a command.
 */
const hexadecimal = (digit: string): SoftItem => operation(digit, (m) => baseDigit(m, digit));
/**
 * The name is both the label and the variable, and integrateOver reads its limits under these same
 * names. The typing flag has to be passed on because it helps decide between storing and showing:
 * after typing 2, LLIM stores 2; with no new number it shows what the variable holds, or 0 if it
 * is not set.
 */
const limit = (name: string): SoftItem => operation(name, (m, typing) => integrationLimit(m, name, typing));

/** Commands by name, in one row. */
const items = (...ops: readonly string[]): MenuRow => ops.map((op) => item(op));

/** Menus that are always the same. */
export const fixedMenus: Readonly<Record<string, readonly MenuRow[]>> = {
  modes: [
    [
      choice("DEG", "angle", "DEG"),
      choice("RAD", "angle", "RAD"),
      choice("GRAD", "angle", "GRAD"),
      blank,
      choice("RECT", "polar", false),
      choice("POLAR", "polar", true),
    ],
    [choice("CPXRES", "cpxres", true), choice("REALRES", "cpxres", false)],
  ],
  disp: [
    [
      display("FIX", "fix"),
      display("SCI", "sci"),
      display("ENG", "eng"),
      display("ALL", "all"),
      radix("RDX.", false),
      radix("RDX,", true),
    ],
  ],
  clear: [items("CLΣ", "CLP", "CLV", "CLST", "CLA", "CLX"), items("CLRG")],
  convert: [
    items("→DEG", "→RAD", "→HR", "→HMS", "→REC", "→POL"),
    items("IP", "FP", "RND", "ABS", "SIGN", "MOD"),
  ],
  prob: [items("COMB", "PERM", "N!", "GAM", "RAN", "SEED")],
  stat: [
    [...items("Σ+", "SUM", "MEAN", "WMN", "SDEV"), submenu("cfit", "CFIT")],
    [sums("ALLΣ", true), sums("LINΣ", false), blank, blank, ...items("ΣREG", "ΣREG?")],
  ],
  cfit: [[...items("FCSTX", "FCSTY", "SLOPE", "YINT", "CORR"), submenu("modl", "MODL")]],
  modl: [
    [
      curve("LINF", "LIN"),
      curve("LOGF", "LOG"),
      curve("EXPF", "EXP"),
      curve("PWRF", "PWR"),
      blank,
      item("BEST"),
    ],
  ],
  matrix: [
    items("NEW", "INV", "DET", "TRAN", "SIMQ", "EDIT"),
    items("DOT", "CROSS", "UVEC", "DIM", "INDEX", "EDITN"),
    items("STOIJ", "RCLIJ", "STOEL", "RCLEL", "PUTM", "GETM"),
    items("INSR", "DELR", "R<>R", "GROW", "WRAP", "DIM?"),
    [...items("I+", "I-", "J+", "J-", "RSUM"), submenu("norm", "NORM")],
  ],
  norm: [items("FNRM", "RNRM")],
  simq: [
    [operation("MATA", editCoefficients), operation("MATB", editConstants), operation("MATX", solveSystem)],
  ],
  edit: [
    [
      operation("INSR", insertRow),
      operation("←", previousElement),
      operation("↑", rowAbove),
      operation("↓", rowBelow),
      operation("→", nextElement),
      operation("DELR", deleteRow),
    ],
  ],
  base: [
    [
      submenu("hexdig", "A…F"),
      choice("HEXM", "base", 16),
      choice("DECM", "base", 10),
      choice("OCTM", "base", 8),
      choice("BINM", "base", 2),
      submenu("logic", "LOGIC"),
    ],
  ],
  hexdig: [[..."ABCDEF"].map(hexadecimal)],
  logic: [items("AND", "OR", "XOR", "NOT", "BIT?", "ROTXY")],
  flags: [items("SF", "CF", "FS?", "FC?", "FS?C", "FC?C")],
  pgmfcn: [
    items("LBL", "RTN", "INPUT", "VIEW", "AVIEW", "XEQ"),
    [submenu("x?0", "X?0"), submenu("x?y", "X?Y"), ...items("PROMPT", "PSE", "ISG", "DSE")],
    items("MVAR"),
  ],
  "x?0": [["X=0?", "X≠0?", "X<0?", "X>0?", "X≤0?", "X≥0?"].map(comparison)],
  "x?y": [["X=Y?", "X≠Y?", "X<Y?", "X>Y?", "X≤Y?", "X≥Y?"].map(comparison)],
  topfcn: [items("Σ+", "1/X", "SQRT", "LOG", "LN", "XEQ")],
  catalog: [
    [
      submenu("cat.fcn", "FCN"),
      submenu("cat.pgm", "PGM"),
      submenu("cat.real", "REAL"),
      submenu("cat.cpx", "CPX"),
      submenu("cat.mat", "MAT"),
    ],
  ],
  "integ.lim": [[limit("LLIM"), limit("ULIM"), limit("ACC"), blank, blank, operation("∫", integrateNow)]],
};

/** Three letters would make these the names of other functions. */
const hyperbolicLabels: Readonly<Record<string, string | undefined>> = {
  SINH: "SNH",
  COSH: "CSH",
  TANH: "TNH",
  ASINH: "ASNH",
  ACOSH: "ACSH",
  ATANH: "ATNH",
};

/**
 * The label is always given, so item() never falls back on shortLabel and the catalog shows full
 * names, apart from the six hyperbolic functions.
 */
const functionCatalog: MenuRow = catalogNames.map((op) => item(op, hyperbolicLabels[op] ?? op));

/**
 * Labels appear as the programs spell them, without shortLabel. The typing flag is dropped here,
 * because the functions passed in take just the machine and a label.
 */
const labelItems = (m: Hp42s, run: (m: Hp42s, label: string) => void): MenuRow =>
  globalLabels(m).map((label) => ({ label, action: { k: "act", run: () => run(m, label) } }));

/**
 * Goes through command(), which decides between running the line and inserting it into the program
 * being written.
 */
const runProgram = (m: Hp42s, label: string): void => m.command({ op: "XEQ", arg: quoted(label) });

/**
 * Filters and maps in one pass: a variable of another type contributes an empty list, which
 * flatMap drops. The names keep the order of the map, so storing again into an existing variable
 * does not move its item.
 */
const variables = (m: Hp42s, kind: Value42["t"]): MenuRow =>
  [...m.vars].flatMap(([name, value]): MenuRow => {
    // Recalls by name when the key is pressed, so the value is not captured in the item. In
    // program mode the same call can add an RCL line instead.
    const recall = () => m.command({ op: "RCL", arg: quoted(name) });
    return value.t === kind ? [{ label: name, action: { k: "act", run: recall } }] : [];
  });

/**
 * The names are undefined while m.solver or m.integ is null, and the menu is then empty. Unlike
 * labelItems, this passes the typing flag on: integrandVariable stores a number that was just
 * typed, but otherwise takes the key as the choice of the variable of integration.
 */
const declared = (
  names: readonly string[] | undefined,
  run: (m: Hp42s, name: string, typing: boolean) => void,
): MenuRow =>
  (names ?? []).map((name) => ({
    label: name,
    action: { k: "act", run: (m, typing) => run(m, name, typing) },
  }));

/** Menus of what the machine holds. */
const listMenus: Readonly<Record<string, (m: Hp42s) => MenuRow>> = {
  "cat.fcn": () => functionCatalog,
  "cat.pgm": (m) => labelItems(m, runProgram),
  "cat.real": (m) => variables(m, "r"),
  "cat.cpx": (m) => variables(m, "c"),
  "cat.mat": (m) => variables(m, "m"),
  "solve.sel": (m) => labelItems(m, selectSolver),
  "solve.vars": (m) => declared(m.solver?.vars, solverVariable),
  "integ.sel": (m) => labelItems(m, selectIntegrand),
  "integ.vars": (m) => declared(m.integ?.vars, integrandVariable),
};

/**
 * Tests the id alone, so a list menu counts as a menu even while the machine has nothing to list.
 */
export const isMenu = (id: string): boolean => id in fixedMenus || id in listMenus;

/** A menu without rows shows nothing. */
export function menuRows(m: Hp42s, id: string): readonly MenuRow[] {
  // The list function runs again at each call, so a new program or variable shows up without any
  // refresh. An id in neither table gives no rows instead of an error.
  return fixedMenus[id] ?? (listMenus[id] ? inRows(listMenus[id](m)) : []);
}

/** The items that the menu keys choose from. */
export function currentRow(m: Hp42s): MenuRow {
  // The last menu on the stack is the one in use; those below it wait until it is popped.
  const menu = m.menus.at(-1);
  const rows = menu ? menuRows(m, menu.id) : [];
  // The length check means shownRow is never handed an empty list. With no menu open, or one
  // without rows, the result is an empty row.
  return menu && rows.length > 0 ? shownRow(rows, menu.row) : [];
}
