import type { KeyCommand } from "../rpn/listing.ts";

/** Every operation of the keyboard, with the name that listings and the history give it. */
const mnemonics = {
  digit: "digit",
  dot: ".",
  eex: "EEX",
  chs: "CHS",
  back: "CLx",

  enter: "ENTER",
  clx: "CLx",
  lastx: "LSTx",
  rdn: "R↓",
  rup: "R↑",
  swap: "x⇄y",
  pi: "π",
  ran: "RAN#",

  add: "+",
  sub: "−",
  mul: "×",
  div: "÷",
  pow: "yˣ",
  sqrt: "√x",
  sq: "x²",
  exp: "eˣ",
  ln: "LN",
  pow10: "10ˣ",
  log: "LOG",
  inv: "1/x",
  pct: "%",
  dpct: "Δ%",
  abs: "ABS",
  frac: "FRAC",
  int: "INT",
  rnd: "RND",
  fact: "x!",
  perm: "Py,x",
  comb: "Cy,x",

  sin: "SIN",
  cos: "COS",
  tan: "TAN",
  asin: "SIN⁻¹",
  acos: "COS⁻¹",
  atan: "TAN⁻¹",
  sinh: "HYP SIN",
  cosh: "HYP COS",
  tanh: "HYP TAN",
  asinh: "HYP⁻¹ SIN",
  acosh: "HYP⁻¹ COS",
  atanh: "HYP⁻¹ TAN",
  toR: "→R",
  toP: "→P",
  toHMS: "→H.MS",
  toH: "→H",
  toRad: "→RAD",
  toDeg: "→DEG",

  "sigma+": "Σ+",
  "sigma-": "Σ−",
  mean: "x̄",
  sdev: "s",
  lr: "L.R.",
  yhat: "ŷ,r",
  clrSigma: "CLEAR Σ",

  sto: "STO",
  rcl: "RCL",
  xch: "x⇄",
  dse: "DSE",
  isg: "ISG",
  clrReg: "CLEAR REG",

  fix: "FIX",
  sci: "SCI",
  eng: "ENG",
  deg: "DEG",
  rad: "RAD",
  grad: "GRD",
  user: "USER",
  clrPrefix: "CLEAR PREFIX",
  mem: "mem",
  on: "on",
  sf: "SF",
  cf: "CF",

  cplxI: "cplxI",
  reim: "reim",
  idx: "idx",
  matrix: "matrix",
  result: "result",
  dim: "dim",

  lbl: "LBL",
  gto: "GTO",
  gsb: "GSB",
  rtn: "RTN",
  rs: "R/S",
  pse: "PSE",
  solve: "SOLVE",
  integ: "∫xy",
  fq: "F?",
  xley: "x≤y",
  xeq0: "x=0",
  test: "TEST",
  pr: "pr",
  sst: "sst",
  bst: "bst",
  gotoLine: "gotoLine",
  clrPrgm: "CLEAR PRGM",
} as const;

export type Operation = keyof typeof mnemonics;
export type Command = KeyCommand<Operation>;

/** What moves through a program, changes it or only shows something can't be one of its steps. */
const editingOperations = [
  "pr",
  "sst",
  "bst",
  "gotoLine",
  "back",
  "clrPrgm",
  "clrPrefix",
  "user",
  "mem",
  "on",
] as const satisfies readonly Operation[];

export type EditingOperation = (typeof editingOperations)[number];

export const isProgrammable = ({ op }: Command): boolean => !editingOperations.some((name) => name === op);

/** "STO + 5", as the history shows a command. */
export function tapeText({ op, arith, arg }: Command): string {
  return [mnemonics[op], arith, arg].filter((part) => part !== undefined).join(" ");
}

/** A table of operations of one kind. The compiler keeps which ones it has. */
export const operationTable =
  <Entry>() =>
  <Name extends Operation>(entries: Readonly<Record<Name, Entry>>): Readonly<Record<Name, Entry>> =>
    entries;

/** Whether a table has an entry for this name; of a table's other names, the compiler then knows the rest. */
export function has<Table extends object>(table: Table, name: PropertyKey): name is keyof Table {
  return Object.hasOwn(table, name);
}
