/*
 * Evaluates an expression by recursive descent, computing the quantity directly instead of
 * building a tree. Each grammar rule is a method that calls the next tighter one, from sums down
 * to atoms, and an opening parenthesis leads back to the sum. They share one position in the token
 * list, and each leaves it just behind what it has read.
 */
import { lookupConstant } from "./constants.ts";
import { type Quantity, qAdd, qDiv, qMul, qPow, quantity, UnitsError } from "./quantity.ts";
import { tokenizeUnits, type UnitsToken } from "./tokenizer.ts";
import { lookupUnit } from "./units.ts";

type Operator = Extract<UnitsToken, { kind: "op" }>["text"];

/**
 * What can begin a factor without an operator before it. Signs must stay out, or 5 m - 3 m would
 * be a product of 5 m and -3 m.
 */
const operandStarts: ReadonlySet<UnitsToken["kind"]> = new Set(["num", "id", "const", "lp"]);

/**
 * "neg" is an internal name, so the message shows the raised minus instead.
 */
const misplaced = (token: UnitsToken): UnitsError =>
  new UnitsError("syntax", token.text === "neg" ? "⁻" : token.text);

/** Works an expression out while reading it. */
class UnitsParser {
  private readonly tokens: readonly UnitsToken[];
  private at = 0;

  constructor(tokens: readonly UnitsToken[]) {
    this.tokens = tokens;
  }

  peek(): UnitsToken | undefined {
    return this.tokens[this.at];
  }

  /**
   * Moves on only if one of the given operators comes next. Otherwise the position stays, so that
   * a looser rule can try the same token.
   */
  private take(...signs: readonly Operator[]): Operator | null {
    const token = this.peek();
    if (token?.kind !== "op" || !signs.includes(token.text)) return null;
    this.at += 1;
    return token.text;
  }

  /** sum = term, { ("+" | "-"), term } */
  sum(): Quantity {
    let value = this.term();
    for (let sign = this.take("+", "-"); sign; sign = this.take("+", "-"))
      value = qAdd(value, this.term(), sign === "+" ? 1 : -1);
    return value;
  }

  /** term = factors, { ("*" | "/"), factors } */
  private term(): Quantity {
    let value = this.factors();
    for (let sign = this.take("*", "/"); sign; sign = this.take("*", "/"))
      value = (sign === "*" ? qMul : qDiv)(value, this.factors());
    return value;
  }

  /** factors = signed, { signed }: 60 mi/h is (60 mi)/h, and 1/2 kg is 1/(2 kg). */
  private factors(): Quantity {
    let value = this.signed();
    // At the end of the tokens "rp" stands in, a kind that starts no operand, which ends the loop.
    while (operandStarts.has(this.peek()?.kind ?? "rp")) value = qMul(value, this.signed());
    return value;
  }

  /** signed = ("-" | "+"), signed | power */
  private signed(): Quantity {
    const sign = this.take("-", "neg", "+");
    if (!sign) return this.power();
    const value = this.signed();
    // The sign is applied after the power has been worked out: -2^2 is -4.
    return sign === "+" ? value : { ...value, v: -value.v };
  }

  /** power = atom, [ "^", signed ] */
  private power(): Quantity {
    const base = this.atom();
    // Reading the exponent as a signed power allows 2^-1 and groups from the right: 2^3^2 is 2^9,
    // or 512.
    return this.take("^") ? qPow(base, this.signed()) : base;
  }

  /** atom = number | unit | "[", constant, "]" | "(", sum, ")" */
  private atom(): Quantity {
    const token = this.peek();
    if (!token) throw new UnitsError("syntax", "…");
    this.at += 1;
    switch (token.kind) {
      case "num":
        return quantity(token.value);
      case "id":
        return lookupUnit(token.text);
      case "const":
        return lookupConstant(token.text);
      case "lp": {
        const value = this.sum();
        if (this.peek()?.kind !== "rp") throw new UnitsError("syntax", ")");
        this.at += 1;
        return value;
      }
      default:
        throw misplaced(token);
    }
  }
}

export function parseQuantity(text: string): Quantity {
  const tokens = tokenizeUnits(text);
  if (tokens.length === 0) throw new UnitsError("empty");
  const parser = new UnitsParser(tokens);
  const value = parser.sum();
  const left = parser.peek();
  // The sum stops at a token that can't continue it, such as the parenthesis in "2 m)".
  if (left) throw misplaced(left);
  return value;
}
