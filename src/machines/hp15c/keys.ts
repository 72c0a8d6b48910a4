import { isDigitKey } from "../rpn/keyCodes.ts";
import type { RegisterArithmetic } from "../rpn/listing.ts";
import type { Command, Operation } from "./operations.ts";

/** A command that waits for its argument. */
interface Prompt {
  readonly keys: readonly string[];
  /** The complete command, the prompt as it goes on, or nothing when the key doesn't belong to it. */
  readonly answer: (key: string) => Command | Prompt | undefined;
  /** A prefix that was typed inside the prompt; it still holds for a key that the prompt refuses. */
  readonly prefix?: "f";
}

/** Opens a prompt after the keys that chose it. */
type Ask = (keys: readonly string[]) => Prompt;
type Layer = Readonly<Record<string, Operation | Ask>>;

const digits = [..."0123456789"];
/** In USER mode, and with f outside it, these keys run the programs with their labels. */
const letterKeys: Readonly<Record<string, string>> = { sqrt: "A", ex: "B", "10x": "C", yx: "D", inv: "E" };
const arithmeticKeys: Readonly<Record<string, RegisterArithmetic>> = {
  add: "+",
  sub: "−",
  mul: "×",
  div: "÷",
};

function lookUp<Value>(table: Readonly<Record<string, Value>>, key: string): Value | undefined {
  return Object.hasOwn(table, key) ? table[key] : undefined;
}

/** One more key decides: key → operation, with an argument where it has one. */
function choice(choices: Readonly<Record<string, readonly [op: Operation, arg?: string]>>): Ask {
  return (keys) => ({
    keys,
    answer: (key) => {
      const chosen = lookUp(choices, key);
      if (!chosen) return undefined;
      const [op, arg] = chosen;
      return { op, ...(arg !== undefined && { arg }), keys: [...keys, key] };
    },
  });
}

const digitFor = (op: Operation): Ask =>
  choice(Object.fromEntries(digits.map((digit) => [digit, [op, digit]])));

/** The number of digits, or I for the number in the index register. */
const digitsFor = (op: Operation): Ask =>
  choice({ ...Object.fromEntries(digits.map((digit) => [digit, [op, digit]])), tan: [op, "I"] });

/** R0 to R9, R.0 to R.9, I and (i); STO and RCL also compute with a register and know two special ones. */
function registerFor(op: Operation, arith?: RegisterArithmetic): Ask {
  const isPlain = (op === "sto" || op === "rcl") && !arith;
  return (keys) => {
    const done = (arg: string, ...typed: string[]): Command => ({
      op,
      arg,
      ...(arith && { arith }),
      keys: [...keys, ...typed],
    });
    const indirect = (key: string) =>
      key === "cos" ? done("(i)", key) : key === "tan" ? done("I", key) : undefined;
    return {
      keys,
      answer: (key) => {
        if (isDigitKey(key)) return done(key, key);
        if (key === "dot") {
          return {
            keys: [...keys, key],
            answer: (digit) => (isDigitKey(digit) ? done(`.${digit}`, key, digit) : undefined),
          };
        }
        if (key === "f") {
          return {
            keys,
            prefix: "f",
            answer: (next) => (isPlain && next === "enter" ? done("RAN#", key, next) : indirect(next)),
          };
        }
        const sign = isPlain ? lookUp(arithmeticKeys, key) : undefined;
        if (sign) return registerFor(op, sign)([...keys, key]);
        return op === "rcl" && isPlain && key === "sigma" ? done("Σ", key) : indirect(key);
      },
    };
  };
}

/** Labels 0 to 9, .0 to .9 and A to E; a jump may also take its target from I. */
function labelFor(op: Operation): Ask {
  const isJump = op === "gto" || op === "gsb";
  return (keys) => {
    const done = (arg: string, ...typed: string[]): Command => ({ op, arg, keys: [...keys, ...typed] });
    return {
      keys,
      answer: (key) => {
        // The letters stand in gold over their keys, so people type f before them.
        if (key === "f") return labelFor(op)([...keys, key]);
        if (isDigitKey(key)) return done(key, key);
        if (key === "dot") {
          return {
            keys: [...keys, key],
            answer: (digit) => (isDigitKey(digit) ? done(`.${digit}`, key, digit) : undefined),
          };
        }
        if (key === "chs" && op === "gto") return lineNumber([...keys, key]);
        const letter = isJump && key === "tan" ? "I" : lookUp(letterKeys, key);
        return letter === undefined ? undefined : done(letter, key);
      },
    };
  };
}

/** GTO CHS takes exactly three digits. */
function lineNumber(keys: readonly string[], typed = ""): Prompt {
  return {
    keys,
    answer: (key) => {
      if (!isDigitKey(key)) return undefined;
      const line = typed + key;
      const all = [...keys, key];
      return line.length === 3 ? { op: "gotoLine", arg: line, keys: all } : lineNumber(all, line);
    },
  };
}

const plain: Layer = {
  sqrt: "sqrt",
  ex: "exp",
  "10x": "pow10",
  yx: "pow",
  inv: "inv",
  chs: "chs",
  div: "div",
  sst: "sst",
  gto: labelFor("gto"),
  sin: "sin",
  cos: "cos",
  tan: "tan",
  eex: "eex",
  mul: "mul",
  rs: "rs",
  gsb: labelFor("gsb"),
  rdn: "rdn",
  swap: "swap",
  back: "back",
  enter: "enter",
  sub: "sub",
  sto: registerFor("sto"),
  rcl: registerFor("rcl"),
  dot: "dot",
  sigma: "sigma+",
  add: "add",
};

const gold: Layer = {
  chs: digitFor("matrix"),
  "7": digitsFor("fix"),
  "8": digitsFor("sci"),
  "9": digitsFor("eng"),
  div: labelFor("solve"),
  sst: labelFor("lbl"),
  gto: choice({ sin: ["sinh"], cos: ["cosh"], tan: ["tanh"] }),
  sin: choice({
    cos: ["dim"],
    ...Object.fromEntries(Object.keys(letterKeys).map((key) => [key, ["matrix"]])),
  }),
  cos: "idx",
  tan: "cplxI",
  eex: "result",
  "4": registerFor("xch"),
  "5": registerFor("dse"),
  "6": registerFor("isg"),
  mul: labelFor("integ"),
  rs: "pse",
  gsb: "clrSigma",
  rdn: "clrPrgm",
  swap: "clrReg",
  back: "clrPrefix",
  enter: "ran",
  "1": "toR",
  "2": "toHMS",
  "3": "toRad",
  sub: "reim",
  sto: "frac",
  rcl: "user",
  "0": "fact",
  dot: "yhat",
  sigma: "lr",
  add: "perm",
};

const blue: Layer = {
  sqrt: "sq",
  ex: "ln",
  "10x": "log",
  yx: "pct",
  inv: "dpct",
  chs: "abs",
  "7": "deg",
  "8": "rad",
  "9": "grad",
  div: "xley",
  sst: "bst",
  gto: choice({ sin: ["asinh"], cos: ["acosh"], tan: ["atanh"] }),
  sin: "asin",
  cos: "acos",
  tan: "atan",
  eex: "pi",
  "4": digitFor("sf"),
  "5": digitFor("cf"),
  "6": digitFor("fq"),
  mul: "xeq0",
  rs: "pr",
  gsb: "rtn",
  rdn: "rup",
  swap: "rnd",
  back: "clx",
  enter: "lastx",
  "1": "toP",
  "2": "toH",
  "3": "toDeg",
  sub: digitFor("test"),
  sto: "int",
  rcl: "mem",
  "0": "mean",
  dot: "sdev",
  sigma: "sigma-",
  add: "comb",
};

/** Turns keys into commands. It knows no machine: whether USER mode is on comes with each key. */
export class KeyParser {
  private pending: "f" | "g" | Prompt | undefined;

  /** The prefix that waits for its key. */
  shift(): "f" | "g" | undefined {
    return typeof this.pending === "string" ? this.pending : undefined;
  }

  reset(): void {
    this.pending = undefined;
  }

  feed(key: string, user: boolean): Command | undefined {
    const { pending } = this;
    this.reset();
    if (key === "on") return { op: "on", keys: [key] };
    if (typeof pending === "object") return this.answer(pending, key, user);
    if (key === "f" || key === "g") {
      this.pending = key;
      return undefined;
    }
    const keys = pending ? [pending, key] : [key];
    const letter = pending === "g" ? undefined : lookUp(letterKeys, key);
    // USER mode exchanges the two functions of the letter keys.
    if (letter !== undefined)
      return user === !pending ? { op: "gsb", arg: letter, keys } : this.take(plain, key, keys);
    if (!pending && isDigitKey(key)) return { op: "digit", arg: key, keys };
    return this.take(pending === "f" ? gold : pending === "g" ? blue : plain, key, keys);
  }

  private take(layer: Layer, key: string, keys: readonly string[]): Command | undefined {
    const meaning = lookUp(layer, key);
    if (typeof meaning !== "function") return meaning && { op: meaning, keys };
    this.pending = meaning(keys);
    return undefined;
  }

  private answer(prompt: Prompt, key: string, user: boolean): Command | undefined {
    const answer = prompt.answer(key);
    if (!answer) {
      if (prompt.prefix) this.feed(prompt.prefix, user);
      return this.feed(key, user);
    }
    if ("op" in answer) return answer;
    this.pending = answer;
    return undefined;
  }
}
