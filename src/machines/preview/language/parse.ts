/*
 * Parses a line of calculator text into an Expression by recursive descent. Each level of
 * precedence has a method that calls the next tighter one, from sums down to numbers and names,
 * and all of them move the same position through the text. A missing operand or closing
 * parenthesis is noted in the tree instead of refused, so half-typed lines parse too.
 */
import {
  type BinarySign,
  type Expression,
  ExpressionError,
  functionNames,
  type PostfixSign,
} from "./expression.ts";

const sumSigns: ReadonlyMap<string, BinarySign> = new Map([
  ["+", "+"],
  ["-", "−"],
  ["−", "−"],
]);
const productSigns: ReadonlyMap<string, BinarySign> = new Map([
  ["*", "×"],
  ["×", "×"],
  ["/", "/"],
  ["÷", "÷"],
]);
const postfixSigns: readonly PostfixSign[] = ["²", "³", "!", "⁻¹"];

class Parser {
  readonly #text: string;
  #at = 0;

  constructor(text: string) {
    this.#text = text;
  }

  parse(): Expression {
    const expression = this.#sum();
    // The sum stops at the first character it cannot use, such as the ")" in "2)".
    if (this.#at < this.#text.length) throw new ExpressionError("SYNTAX");
    return expression;
  }

  #next(): string {
    return this.#text.charAt(this.#at);
  }

  /** Steps over the text when it comes next. */
  #take(text: string): boolean {
    const isNext = this.#text.startsWith(text, this.#at);
    if (isNext) this.#at += text.length;
    return isNext;
  }

  /** Steps over what the sticky pattern matches. */
  #match(pattern: RegExp): string | undefined {
    // A sticky pattern matches only at lastIndex, so it cannot skip characters to find a match
    // further on.
    pattern.lastIndex = this.#at;
    const found = pattern.exec(this.#text)?.[0];
    this.#at += found?.length ?? 0;
    return found;
  }

  /** product { ("+" | "−") product } */
  #sum(): Expression {
    let a = this.#product();
    for (let op = sumSigns.get(this.#next()); op; op = sumSigns.get(this.#next())) {
      this.#at++;
      // The tree grows to the left: 8−3−2 is (8−3)−2 = 3.
      a = { k: "bin", op, a, b: this.#product() };
    }
    return a;
  }

  /** unary { ("×" | "/" | "÷" | nothing before a primary) unary } */
  #product(): Expression {
    let a = this.#unary();
    while (true) {
      const op = productSigns.get(this.#next());
      if (op) this.#at++;
      else if (a.k === "empty" || !this.#isAtPrimary()) return a;
      // A multiplication without a sign binds no tighter than the others, so 1/2π is (1/2)·π.
      a = { k: "bin", op: op ?? "·", a, b: this.#unary() };
    }
  }

  #isAtPrimary(): boolean {
    if (/[0-9.(πxA-Zθ√e]/.test(this.#next())) return true;
    return functionNames.some((name) => this.#text.startsWith(`${name}(`, this.#at));
  }

  /** "−" unary | power */
  #unary(): Expression {
    // "⁻" before "¹" belongs to the postfix sign and is no minus. The minus takes in a whole
    // power: −2^2 is −4.
    return this.#match(/[−-]|⁻(?!¹)/y) ? { k: "neg", a: this.#unary() } : this.#power();
  }

  /** postfix [ "^" unary ] */
  #power(): Expression {
    const a = this.#postfix();
    // Reading the exponent as a unary allows 2^−1 and groups to the right: 2^3^2 is 2^9 = 512.
    return this.#take("^") ? { k: "bin", op: "^", a, b: this.#unary() } : a;
  }

  /** primary { "²" | "³" | "!" | "⁻¹" } */
  #postfix(): Expression {
    let a = this.#primary();
    const takeSign = () => postfixSigns.find((sign) => this.#take(sign));
    for (let op = takeSign(); op; op = takeSign()) a = { k: "post", op, a };
    return a;
  }

  /** number | function sum [ ")" ] | "(" sum [ ")" ] | name | nothing at the end or before ")" */
  #primary(): Expression {
    if (this.#next() === "" || this.#next() === ")") return { k: "empty" };
    const src = this.#match(/[0-9.]+(?:ᴇ[⁻−-]?[0-9]+)?/y);
    if (src !== undefined) {
      const v = Number(src.replace("ᴇ", "e").replace(/[⁻−]/, "-"));
      // The pattern also lets "1..2" and a lone "." through, which are no numbers.
      if (Number.isNaN(v)) throw new ExpressionError("SYNTAX");
      return { k: "n", v, src };
    }
    // Tried before the names, so "e^(" is a function and not the name e with a power: e^(x)²
    // squares the whole of e^(x).
    const f = functionNames.find((name) => this.#take(`${name}(`));
    if (f) return { k: "fn", f, a: this.#sum(), closed: this.#take(")") };
    if (this.#take("(")) return { k: "paren", a: this.#sum(), closed: this.#take(")") };
    const name = this.#match(/Ans|[πeA-Zθx]/y);
    if (name === undefined) throw new ExpressionError("SYNTAX");
    // A typed small x means the same variable as the X key.
    return { k: "v", name: name === "x" ? "X" : name };
  }
}

export function parseExpression(text: string): Expression {
  return new Parser(text).parse();
}
