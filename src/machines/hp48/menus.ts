/*
 * Turns word lists, or the variables of a directory, into menu items, and these into the line of
 * labels above the soft keys. menuItems makes the full list; menuLabels cuts one page of six names
 * from it and marks the modes that are set; menuRow lays those texts out in 33 columns. Nothing is
 * kept between calls, so the caller holds the menu, the items and the page number, which counts
 * from 0.
 */
import type { RplModes } from "./runtime/runtime.ts";

/** The fixed menus: names of commands, program words, and menus behind ">". TEST's own ">" is a command. */
const fixedMenus = {
  APPS: ">MTH >PRG >SYMB >MATRX >LIST >STACK >STR >CPLX >TEST >MODE >BASE >VAR >STAT >MEM",
  TOOL: "EDIT VIEW RCL STO PURGE CLEAR",
  MEM: "CRDIR PGDIR UPDIR HOME PATH VARS PURGE STO RCL",
  MTH:
    "ABS SIGN IP FP FLOOR CEIL MOD MIN MAX % %T %CH ! COMB PERM XROOT RND INV SINH COSH TANH ASINH ACOSH ATANH " +
    "LNP1 EXPM D→R R→D MAXR MINR →Q →Qπ →HMS HMS→ HMS+ HMS- RAND RDZ",
  PRG:
    "«» IF THEN ELSE END CASE FOR NEXT STEP START WHILE REPEAT DO UNTIL → IFERR EVAL IFTE IFT ERRM ERRN ERR0 " +
    "DOERR TYPE",
  SYMB: "∂ ∫ SOLVE ISOL ZEROS TAYLR EXPAND FACTOR COLLECT SIMPLIFY SUBST →NUM ROOT DEFINE",
  MATRX: "→ARRY ARRY→ DET INV TRN RREF CON IDN SIZE DOT CROSS ABS →V2 →V3 V→ GET PUT NEG",
  LIST:
    "→LIST LIST→ GET PUT SIZE POS HEAD TAIL SUB REVLIST SORT ADD ΣLIST ΠLIST DOLIST SEQ OBJ→ DROP ΔLIST STREAM " +
    "DOSUBS NSUB ENDSUB",
  STACK: "DUP SWAP DROP OVER ROT UNROT PICK ROLL ROLLD DEPTH DUP2 DROP2 DUPN DROPN CLEAR LASTARG PICK3 NIP",
  STR: "→STR STR→ SIZE SUB POS HEAD TAIL NUM CHR OBJ→ REVLIST →TAG DTAG",
  CPLX: "R→C C→R RE IM ABS ARG CONJ NEG i",
  TEST: "== ≠ < > ≤ ≥ AND OR XOR NOT SAME TYPE",
  MODE: "STD FIX SCI ENG DEG RAD GRAD RECT POLAR HEX DEC BIN OCT STWS RCWS",
  STAT:
    "Σ+ Σ- CLΣ NΣ TOT MEAN SDEV VAR MAXΣ MINΣ PSDEV PVAR XCOL YCOL LR PREDY PREDX CORR COV PCOV LINFIT LOGFIT " +
    "EXPFIT PWRFIT BESTFIT ΣX ΣY ΣX2 ΣY2 ΣXY",
  BASE: "HEX DEC OCT BIN R→B B→R AND OR XOR NOT STWS RCWS SL SR RL RR ASR SLB SRB RLB RRB",
} as const;

/** VAR holds the variables of the current directory. */
export type MenuName = keyof typeof fixedMenus | "VAR";

/**
 * hasOwn keeps inherited keys such as "toString" from passing as menus.
 */
export const isMenuName = (name: unknown): name is MenuName =>
  name === "VAR" || (typeof name === "string" && Object.hasOwn(fixedMenus, name));

export type MenuItem =
  | { readonly kind: "menu"; readonly name: MenuName }
  | { readonly kind: "variable" | "word" | "editor" | "command"; readonly name: string };

/**
 * Control words that PRG lists but that are no commands by themselves. One added to PRG and not
 * here would become a command item.
 */
const programWords: ReadonlySet<string> = new Set(
  "«» IF THEN ELSE END CASE IFERR FOR NEXT STEP START WHILE REPEAT DO UNTIL →".split(" "),
);

function itemOf(text: string): MenuItem {
  const name = text.slice(1);
  // Both tests are needed: ">MTH" opens MTH, while a bare ">" leaves an empty name, which is no
  // menu, and so stays a command.
  if (text.startsWith(">") && isMenuName(name)) return { kind: "menu", name };
  if (programWords.has(text)) return { kind: "word", name: text };
  return { kind: text === "EDIT" || text === "VIEW" ? "editor" : "command", name: text };
}

/** `variables` in the order in which they were first stored; the menu begins with the last one. */
export function menuItems(menu: MenuName, variables: Iterable<string>): MenuItem[] {
  if (menu !== "VAR") return fixedMenus[menu].split(" ").map(itemOf);
  // The spread makes a new array, so reversing it leaves the caller's order alone.
  return [...variables].reverse().map((name) => ({ kind: "variable", name }));
}

export const SOFT_KEYS = 6;

/**
 * Seven items make two pages, and an empty list still has one, so page 0 exists for an empty
 * directory too.
 */
export const pageCount = (items: readonly MenuItem[]): number =>
  Math.max(1, Math.ceil(items.length / SOFT_KEYS));

const baseNames = { 16: "HEX", 10: "DEC", 8: "OCT", 2: "BIN" } as const;

/** The names of the modes that are set. */
const currentModes = ({ angle, polar, fmt, base }: RplModes): readonly string[] => [
  angle,
  polar ? "POLAR" : "RECT",
  fmt.mode.toUpperCase(),
  baseNames[base],
];

/** The texts over the six soft keys. */
export function menuLabels(
  menu: MenuName,
  items: readonly MenuItem[],
  page: number,
  modes: RplModes,
): string[] {
  const marked = menu === "MODE" || menu === "BASE" ? currentModes(modes) : [];
  return Array.from({ length: SOFT_KEYS }, (_, slot) => {
    // Slot 0 of page 1 is item 6. Slots past the last item get an empty text, so there are six
    // labels whatever the page holds.
    const name = items[page * SOFT_KEYS + slot]?.name ?? "";
    // Cutting to four characters leaves room for the mark within the five that menuRow keeps:
    // POLAR becomes "POLA■".
    return marked.includes(name) ? `${name.slice(0, 4)}■` : name;
  });
}

const COLUMNS = 33;
const LONGEST_LABEL = 5;

/** The labels in one line, each over the middle of its key. Neighbours may touch but never overlap. */
export function menuRow(labels: readonly string[]): string {
  // A key is 5.5 columns wide. "SWAP" in slot 1 has its middle at 8.25, starts at 6.25 rounded to
  // 6, and fills columns 6 to 9.
  const width = COLUMNS / SOFT_KEYS;
  const row = Array<string>(COLUMNS).fill(" ");
  let used = -1;
  labels.forEach((text, slot) => {
    // Spreading counts whole code points, so a character is not cut in two.
    let label = [...text].slice(0, LONGEST_LABEL);
    let start = Math.round((slot + 0.5) * width - label.length / 2);
    if (start <= used) {
      start = used + 1;
      label = label.slice(0, Math.max(1, Math.floor((slot + 1) * width) - start));
    }
    label.forEach((char, place) => {
      // Writing past the last column would lengthen the row.
      if (start + place < COLUMNS) row[start + place] = char;
    });
    // An empty label takes no columns, so it leaves the mark of the last used one as it was.
    if (label.length > 0) used = start + label.length - 1;
  });
  return row.join("");
}
