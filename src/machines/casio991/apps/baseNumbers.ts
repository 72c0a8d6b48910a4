import { limitNesting, raiseCalcError } from "../../../numeric/index.ts";

/** Whole numbers of 32 bits as a Base-N line writes, reads and combines them. */
export const numberBases = ["DEC", "HEX", "BIN", "OCT"] as const;
export type NumberBase = (typeof numberBases)[number];

const RADIX: Readonly<Record<NumberBase, number>> = { DEC: 10, HEX: 16, BIN: 2, OCT: 8 };
const WIDTH: Readonly<Record<NumberBase, number>> = { DEC: 0, HEX: 8, BIN: 32, OCT: 11 };
/** The letter behind "#" that gives one number a base of its own. */
const PREFIXES: ReadonlyMap<string, NumberBase> = new Map([
  ["d", "DEC"],
  ["h", "HEX"],
  ["b", "BIN"],
  ["o", "OCT"],
]);
/** What a result in the history begins with. Decimal numbers are those without a letter. */
export const baseLetters: Readonly<Record<NumberBase, string>> = { DEC: "", HEX: "h", BIN: "b", OCT: "o" };

const SMALLEST = -(2 ** 31);
const LARGEST = 2 ** 31 - 1;
const LARGEST_PATTERN = 2 ** 32 - 1;
const DIGITS = "0123456789ABCDEF";

type Token =
  | { readonly t: "number"; readonly value: number }
  | { readonly t: "function"; readonly name: "Not(" | "Neg(" }
  | { readonly t: "operator"; readonly name: string }
  | { readonly t: "end" };

function withinRange(value: number): number {
  // Adding 0 takes the sign off a zero: 0 × −1 shows no minus.
  return value >= SMALLEST && value <= LARGEST ? value + 0 : raiseCalcError("DOMAIN");
}

function numberOf(run: string, base: NumberBase): number {
  let value = 0;
  for (const character of run) {
    const digit = DIGITS.indexOf(character);
    if (digit >= RADIX[base]) return raiseCalcError("SYNTAX");
    value = value * RADIX[base] + digit;
  }
  if (base === "DEC") return withinRange(value);
  // FFFFFFFF is the pattern of −1.
  return value <= LARGEST_PATTERN ? value | 0 : raiseCalcError("DOMAIN");
}

const WORD = /\s*(?:(Ans)|(Not\(|Neg\()|(xnor|xor|and|or|[-+*/‾()])|(?:#(.))?((?:(?!Ans)[0-9A-F])+)|(\S))/y;

function tokensOf(source: string, base: NumberBase, ans: number): Token[] {
  const tokens: Token[] = [];
  // Programmers type 0xFF.
  const line = base === "HEX" ? source.replace(/(?<![0-9A-F])0x(?=[0-9A-F])/gi, "") : source;
  WORD.lastIndex = 0;
  for (let match = WORD.exec(line); match; match = WORD.exec(line)) {
    const [, answer, name, operator, prefix, digits] = match;
    if (answer) tokens.push({ t: "number", value: ans });
    else if (name) tokens.push({ t: "function", name: name as "Not(" | "Neg(" });
    else if (operator) tokens.push({ t: "operator", name: operator });
    else if (digits) {
      const own = prefix === undefined ? base : (PREFIXES.get(prefix) ?? raiseCalcError("SYNTAX"));
      tokens.push({ t: "number", value: numberOf(digits, own) });
    } else raiseCalcError("SYNTAX");
  }
  return tokens;
}

class BaseParser {
  private readonly tokens: readonly Token[];
  private at = 0;

  constructor(tokens: readonly Token[]) {
    this.tokens = tokens;
  }

  private get next(): Token {
    return this.tokens[this.at] ?? { t: "end" };
  }

  private take(...names: string[]): string | undefined {
    const { next } = this;
    if (next.t !== "operator" || !names.includes(next.name)) return undefined;
    this.at++;
    return next.name;
  }

  /** line: either end */
  line(): number {
    const value = this.either();
    return this.next.t === "end" ? value : raiseCalcError("SYNTAX");
  }

  /** either: both (("or" | "xor" | "xnor") both)* */
  private either(): number {
    let value = this.both();
    for (let name = this.take("or", "xor", "xnor"); name; name = this.take("or", "xor", "xnor")) {
      const other = this.both();
      if (name === "or") value |= other;
      else value = name === "xor" ? value ^ other : ~(value ^ other);
    }
    return value;
  }

  /** both: sum ("and" sum)* */
  private both(): number {
    let value = this.sum();
    while (this.take("and")) value &= this.sum();
    return value;
  }

  /** sum: product (("+" | "-") product)* */
  private sum(): number {
    let value = this.product();
    for (let name = this.take("+", "-"); name; name = this.take("+", "-")) {
      const other = this.product();
      value = withinRange(name === "+" ? value + other : value - other);
    }
    return value;
  }

  /** product: signed (("*" | "/")? signed)*, where the sign may only be left out before a number or a parenthesis */
  private product(): number {
    let value = this.signed();
    for (;;) {
      const name = this.take("*", "/");
      if (!name && !this.startsFactor()) return value;
      const other = this.signed();
      if (name === "/") {
        if (other === 0) return raiseCalcError("DOMAIN");
        value = withinRange(Math.trunc(value / other));
      } else value = withinRange(value * other);
    }
  }

  private startsFactor(): boolean {
    const { next } = this;
    return next.t === "number" || next.t === "function" || (next.t === "operator" && next.name === "(");
  }

  /** signed: number | "(" either ")" | "Not(" either ")" | "Neg(" either ")" | ("‾" | "-") signed */
  private signed(): number {
    const { next } = this;
    if (this.take("‾", "-")) return withinRange(-this.signed());
    if (this.take("(")) return this.enclosed();
    this.at++;
    if (next.t === "number") return next.value;
    if (next.t !== "function") return raiseCalcError("SYNTAX");
    const value = this.enclosed();
    return next.name === "Not(" ? ~value : withinRange(-value);
  }

  /** The closing parenthesis may be left out at the end of the line. */
  private enclosed(): number {
    const value = this.either();
    return this.take(")") || this.next.t === "end" ? value : raiseCalcError("SYNTAX");
  }
}

/** The value of a line whose plain digits are read in the given base. */
export function baseEval(source: string, base: NumberBase, ans: number): number {
  return limitNesting(() => new BaseParser(tokensOf(source, base, ans)).line());
}

/** Every base but the decimal one shows all 32 bits. */
export function baseFormat(value: number, base: NumberBase): string {
  if (base === "DEC") return String(value);
  return (value >>> 0).toString(RADIX[base]).toUpperCase().padStart(WIDTH[base], "0");
}

/** The base of a result in the history. Those of older versions have no letter, but all the digits of their base. */
function baseOfResult(letter: string, digits: string): NumberBase {
  const fits = (base: NumberBase): boolean =>
    letter === "" ? digits.length === WIDTH[base] && /^0|[A-F]/.test(digits) : baseLetters[base] === letter;
  return numberBases.find(fits) ?? "DEC";
}

/** A result of the history as a decimal number; one that isn't a whole number stays. */
export function decimalResult(shown: string): string {
  const [, letter = "", digits = ""] = /^([hbo]?)([0-9A-F]+)$/.exec(shown) ?? [];
  const base = baseOfResult(letter, digits);
  return base === "DEC" ? shown : String(numberOf(digits, base));
}

/** A result of the history as a line in the given base reads it. */
export function resultInBase(shown: string, base: NumberBase): string {
  if (/^[hbo]/.test(shown)) return shown;
  const decimal = decimalResult(shown);
  if (base === "DEC" || !/^-?\d+$/.test(decimal)) return decimal;
  const value = Number(decimal);
  // A number that needs more bits stays as it is, and the line ends in an error.
  return value === (value | 0) ? baseFormat(value, base).replace(/^0+(?=.)/, "") : `d${decimal}`;
}
