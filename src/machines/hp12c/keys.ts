/*
 * Turns key presses into commands, and commands into the names that the history and the program
 * listing show. A key is looked up in one of three layers: plain, after f or after g. The parser
 * holds unfinished input in a single pending value; STO, RCL and GTO open a prompt there, which
 * the following keys answer. A finished command carries the keys that formed it, so the program
 * can show them as codes. The listing uses the same parser and names as the keyboard.
 */
import pack from "../../packs/hp12c.ts";
import { isDigitKey, keyCodesOf } from "../rpn/keyCodes.ts";
import type { KeyCommand, ListingSpec, RegisterArithmetic } from "../rpn/listing.ts";

/** What a key does by itself, after f and after g. Nothing where a layer is empty. */
const layers = {
  n: ["tvm", "amort", "x12"],
  i: ["tvm", "int", "d12"],
  pv: ["tvm", "npv", "cf0"],
  pmt: ["tvm", "rnd", "cfj"],
  fv: ["tvm", "irr", "nj"],
  chs: ["chs", undefined, "date"],
  "7": ["digit", "fix", "beg"],
  "8": ["digit", "fix", "end"],
  "9": ["digit", "fix", "mem"],
  div: ["div", undefined, undefined],

  yx: ["pow", "price", "sqrt"],
  inv: ["inv", "ytm", "exp"],
  pctT: ["pctT", "sl", "ln"],
  dpct: ["dpct", "soyd", "frac"],
  pct: ["pct", "db", "intg"],
  eex: ["eex", undefined, "ddys"],
  "4": ["digit", "fix", "dmy"],
  "5": ["digit", "fix", "mdy"],
  "6": ["digit", "fix", "xw"],
  mul: ["mul", undefined, "sq"],

  rs: ["rs", "pr", "pse"],
  sst: ["sst", "clrSigma", "bst"],
  rdn: ["rdn", "clrPrgm", "gto"],
  swap: ["swap", "clrFin", "xley"],
  clx: ["clx", "clrReg", "xeq0"],
  enter: ["enter", "clrPrefix", "lastx"],
  "1": ["digit", "fix", "xhat"],
  "2": ["digit", "fix", "yhat"],
  "3": ["digit", "fix", "fact"],
  sub: ["sub", undefined, undefined],

  sto: ["sto", undefined, undefined],
  rcl: ["rcl", undefined, undefined],
  "0": ["digit", "fix", "mean"],
  dot: ["dot", "sci", "sdev"],
  sigma: ["sigma+", undefined, "sigma-"],
  add: ["add", undefined, undefined],
} as const;

/**
 * Derived from the table, so a new legend there becomes an operation by itself. This relies on `as
 * const`, which keeps the names as literals.
 */
type LayerOperation = NonNullable<(typeof layers)[keyof typeof layers][number]>;
/**
 * The added four have no place in the table: ON is answered before the lookup, the others come out
 * of a prompt: STO EEX, RCL g R/S and GTO with a dot.
 */
export type Operation = LayerOperation | "on" | "stoC" | "irrGuess" | "gotoLine";
export type Command = KeyCommand<Operation>;

const financialLabels = { n: "n", i: "i", pv: "PV", pmt: "PMT", fv: "FV" } as const;
export type FinancialKey = keyof typeof financialLabels;
/**
 * Looks at own properties only, since the key may be any string and an inherited name such as
 * "toString" must not pass.
 */
export const isFinancialKey = (key: string): key is FinancialKey => Object.hasOwn(financialLabels, key);

const arithmeticKeys: ReadonlyMap<string, RegisterArithmetic> = new Map([
  ["add", "+"],
  ["sub", "−"],
  ["mul", "×"],
  ["div", "÷"],
]);

/** An operation that waits for its register or line number, with what was typed of it. */
interface Prompt {
  /**
   * For GTO the dot means going to a line, for STO and RCL a register from R.0 to R.9. `digits` is
   * used by GTO alone, `arith` by STO alone.
   */
  readonly op: "sto" | "rcl" | "gto";
  readonly dot?: boolean;
  readonly digits?: string;
  readonly arith?: RegisterArithmetic;
  /** RCL g, which only R/S can follow. */
  readonly g?: boolean;
}

/**
 * The answering functions see one key at a time; the parser adds the full key list.
 */
type CommandPart = Omit<Command, "keys">;

/** The prompt as the key leaves it, the command that it completes, or nothing when the prompt refuses it. */
type PromptAnswer = { readonly prompt: Prompt } | { readonly command: CommandPart } | undefined;

/**
 * A line number takes exactly two digits. GTO 0 7 becomes `gto` with "07", which can be recorded;
 * GTO . 0 7 becomes `gotoLine`, which moves the pointer in program mode. The dot counts once, and
 * only before the first digit.
 */
function answerLineNumber(prompt: Prompt, key: string): PromptAnswer {
  const { dot = false, digits = "" } = prompt;
  if (key === "dot" && digits === "" && !dot) return { prompt: { ...prompt, dot: true } };
  if (!isDigitKey(key)) return undefined;
  if (digits === "") return { prompt: { ...prompt, digits: key } };
  return { command: { op: dot ? "gotoLine" : "gto", arg: digits + key } };
}

/**
 * The order of the tests decides what may follow what. STO + . 5 first keeps the sign, then the
 * dot, and completes with the argument ".5" and the sign "+".
 */
function answerRegister(prompt: Prompt, key: string): PromptAnswer {
  const { op, dot, arith, g } = prompt;
  if (g) return key === "rs" ? { command: { op: "irrGuess" } } : undefined;
  const complete = (arg: string) => ({ command: { op, arg, ...(arith && { arith }) } });
  if (isDigitKey(key)) return complete(dot ? `.${key}` : key);
  // After the dot only a digit fits, so a financial key is refused here.
  if (dot) return undefined;
  if (key === "dot") return { prompt: { ...prompt, dot: true } };
  if (isFinancialKey(key)) return complete(key);
  // RCL ends here: it takes no arithmetic sign, and g is its only other continuation.
  if (op === "rcl") return key === "g" ? { prompt: { ...prompt, g: true } } : undefined;
  // Must come before the next two tests: a second sign, or EEX after a sign, is refused.
  if (arith) return undefined;
  if (key === "eex") return { command: { op: "stoC", arg: "C" } };
  const sign = arithmeticKeys.get(key);
  return sign && { prompt: { ...prompt, arith: sign } };
}

type Prefix = "f" | "g";

/**
 * Holds either a prefix or a prompt, not both. `keys` are those pressed so far, including the
 * prefix.
 */
interface Pending {
  readonly keys: readonly string[];
  readonly prefix?: Prefix;
  readonly prompt?: Prompt;
}

/** Collects keys until they form a command. */
export class KeyParser {
  private pending: Pending | undefined;

  /** The prefix that waits for its key. */
  shift(): Prefix | undefined {
    return this.pending?.prefix;
  }

  reset(): void {
    this.pending = undefined;
  }

  /**
   * The pending input is taken out first, so a path that doesn't set it again ends the sequence. A
   * prefix before an empty layer is therefore dropped together with its key.
   */
  feed(key: string): Command | undefined {
    const { keys = [], prefix, prompt } = this.pending ?? {};
    this.pending = undefined;
    if (key === "on") return { op: "on", keys: [key] };
    // Comes before the prefix test, because the g of RCL g belongs to the prompt.
    if (prompt) return this.answer(prompt, keys, key);
    // A second prefix replaces the first: f g 7 is the same as g 7.
    if (key === "f" || key === "g") {
      this.pending = { keys: [key], prefix: key };
      return undefined;
    }
    const formed = [...keys, key];
    const layer = prefix === undefined ? 0 : prefix === "f" ? 1 : 2;
    const op = Object.hasOwn(layers, key) ? layers[key as keyof typeof layers][layer] : undefined;
    if (op === "sto" || op === "rcl" || op === "gto") {
      this.pending = { keys: formed, prompt: { op } };
      return undefined;
    }
    if (op === undefined) return undefined;
    // These operations are shared by several keys, so the key itself must tell the digit, the
    // decimals or the register: f 4 gives `fix` with "4".
    const takesKey = op === "digit" || op === "fix" || op === "tvm";
    return { op, ...(takesKey && { arg: key }), keys: formed };
  }

  /**
   * Relies on `feed` having cleared the pending input: a refused key starts from nothing, so STO
   * ENTER gives a plain ENTER whose keys don't include STO.
   */
  private answer(prompt: Prompt, keys: readonly string[], key: string): Command | undefined {
    const answer = prompt.op === "gto" ? answerLineNumber(prompt, key) : answerRegister(prompt, key);
    // A refused key isn't lost: it does what it would have done without the prompt.
    if (!answer) return this.feed(key);
    const formed = [...keys, key];
    if ("command" in answer) return { ...answer.command, keys: formed };
    this.pending = { keys: formed, prompt: answer.prompt };
    return undefined;
  }
}

/** Operations without a mnemonic keep their own names. */
const mnemonics: Readonly<Partial<Record<Operation, string>>> = {
  add: "+",
  sub: "−",
  mul: "×",
  div: "÷",
  pow: "yˣ",
  sqrt: "√x",
  sq: "x²",
  exp: "eˣ",
  ln: "LN",
  inv: "1/x",
  pct: "%",
  dpct: "Δ%",
  pctT: "%T",
  chs: "CHS",
  enter: "ENTER",
  rdn: "R↓",
  swap: "x⇄y",
  clx: "CLx",
  lastx: "LSTx",
  frac: "FRAC",
  intg: "INTG",
  rnd: "RND",
  fact: "n!",
  "sigma+": "Σ+",
  "sigma-": "Σ−",
  mean: "x̄",
  sdev: "s",
  yhat: "ŷ,r",
  xhat: "x̂,r",
  xw: "x̄w",
  sto: "STO",
  rcl: "RCL",
  fix: "FIX",
  irrGuess: "RCL g R/S",
  amort: "AMORT",
  int: "INT",
  npv: "NPV",
  irr: "IRR",
  x12: "12×",
  d12: "12÷",
  cf0: "CF₀",
  cfj: "CFj",
  nj: "Nj",
  date: "DATE",
  ddys: "ΔDYS",
  sl: "SL",
  soyd: "SOYD",
  db: "DB",
  price: "PRICE",
  ytm: "YTM",
  gto: "GTO",
  rs: "R/S",
  pse: "PSE",
  xley: "x≤y",
  xeq0: "x=0",
  beg: "BEG",
  end: "END",
  dmy: "D.MY",
  mdy: "M.DY",
  clrSigma: "CLEAR Σ",
  clrReg: "CLEAR REG",
  clrPrgm: "CLEAR PRGM",
  clrFin: "CLEAR FIN",
};

/** A command as the history names it: "STO + 1", "PMT". */
export function tapeText({ op, arg, arith }: Command): string {
  // A financial key is its own name, so `tvm` adds none: PV gives "PV", and STO + PV gives "STO +
  // PV".
  const argument = arg !== undefined && isFinancialKey(arg) ? financialLabels[arg] : arg;
  const name = op === "tvm" ? undefined : (mnemonics[op] ?? op);
  return [name, arith, argument].filter((part) => part !== undefined).join(" ");
}

/**
 * Digits, the dot and EEX have no mnemonic; without these cases a step would read "digit 2"
 * instead of "2".
 */
function stepName(command: Command): string {
  if (command.op === "digit") return command.arg ?? "";
  if (command.op === "dot") return ".";
  return command.op === "eex" ? "EEX" : tapeText(command);
}

/**
 * In program mode a command from this list either has an editing action or does nothing.
 */
const neverRecorded: ReadonlySet<Operation> = new Set([
  "pr",
  "sst",
  "bst",
  "gotoLine",
  "clrPrgm",
  "clrPrefix",
  "mem",
  "on",
]);

/**
 * Line numbers have two digits, so 99 lines are as many as GTO can reach.
 */
export const listingSpec: ListingSpec<Operation> = {
  codes: keyCodesOf(pack),
  // Each reader gets its own pending keys, so reading a listing doesn't disturb a prefix waiting
  // at the keyboard.
  parser: () => {
    const parser = new KeyParser();
    return (key) => parser.feed(key);
  },
  name: stepName,
  programmable: ({ op }) => !neverRecorded.has(op),
  pad: 2,
  maxLines: 99,
};
