/*
 * Prints an expression tree as one line of text, in an input spelling and a display spelling that
 * differ in their multiplication sign. form gives a node's text with the level of its outermost
 * operator, and print adds brackets when that level is lower than the place demands; the two call
 * each other down the tree. Helpers from printForms settle order, signs and fractions, so that the
 * text reads as one would write it by hand.
 */
import { ratText } from "../numbers/rational.ts";
import {
  type Expr,
  type FnNode,
  isInteger,
  isNegativeNumber,
  type PowNode,
  type RelNode,
} from "../tree/expr.ts";
import { displayName } from "./displayNames.ts";
import { formatFloat } from "./formatFloat.ts";
import {
  constantFirst,
  isNegativePower,
  isSimpleRadicand,
  LEVEL,
  longFloat,
  needsParentheses,
  positiveFirst,
  readsNegative,
  rootIndex,
  splitFraction,
  withoutMinus,
} from "./printForms.ts";

/** A text with the level of its outermost form. */
type Printed = readonly [text: string, level: number];

class LinearPrinter {
  private readonly times: string;

  constructor(times: string) {
    this.times = times;
  }

  /** The text of x for a place that asks for at least this level. */
  print(x: Expr, level: number): string {
    // A sum used as a factor has a lower level than its place asks for, so x+1 comes out as (x+1).
    const [text, own] = this.form(x);
    return own < level ? `(${text})` : text;
  }

  private items(items: readonly Expr[]): string {
    return items.map((item) => this.print(item, LEVEL.top)).join(",");
  }

  private form(x: Expr): Printed {
    switch (x.k) {
      case "num":
        // A negative number or a fraction binds like a product, so a place that wants an atom,
        // such as an exponent, puts it in brackets.
        return [ratText(x.q), isNegativeNumber(x) || !isInteger(x) ? LEVEL.product : LEVEL.atom];
      case "flt": {
        // No format is passed, so the one set by withFloatFormat applies. A caller who needs the
        // text to give back the same float has to print inside withFloatFormat(allDigits, …).
        const text = formatFloat(x.v);
        return [text, x.v < 0 || text.includes("E") ? LEVEL.product : LEVEL.atom];
      }
      case "sym":
        return [x.s, LEVEL.atom];
      case "str":
        return [`"${x.s}"`, LEVEL.atom];
      case "bool":
        return [String(x.v), LEVEL.atom];
      case "undef":
        return ["undef", LEVEL.atom];
      case "add":
        return [this.sum(x.a), LEVEL.sum];
      case "mul":
        return this.product(x);
      case "pow":
        return isNegativePower(x) ? this.product(x) : this.power(x);
      case "fn":
        return this.call(x);
      case "rel":
        return [this.relation(x), LEVEL.relation];
      case "logic": {
        const level = x.op === "or" ? LEVEL.top : LEVEL.and;
        // Operands are asked for one level above their operator, which brackets an or inside an
        // and.
        return [x.a.map((operand) => this.print(operand, level + 1)).join(` ${x.op} `), level];
      }
      case "not":
        return [`not ${this.print(x.a, LEVEL.atom)}`, LEVEL.relation];
      case "list":
        return [`{${this.items(x.a)}}`, LEVEL.atom];
      case "mat":
        return [`[${x.rows.map((row) => `[${this.items(row)}]`).join("")}]`, LEVEL.atom];
    }
  }

  private relation({ op, a, b }: RelNode): string {
    const left = this.print(a, LEVEL.sum);
    // Typed back, n!=24 would say that n isn't 24.
    const isMisread = op === "=" && /[^\d)]!$/.test(left);
    // The space turns n!=24 into n! =24; 5!=120 stays closed up because a digit stands before the
    // sign.
    return `${left}${isMisread ? " " : ""}${op}${this.print(b, LEVEL.sum)}`;
  }

  private sum(terms: readonly Expr[]): string {
    return terms
      .map((term, i) => {
        if (i === 0) return this.print(term, LEVEL.sum);
        // A term that reads as negative is joined by its own minus, so a + (−3·b) prints as a-3·b
        // and not a+-3·b. What follows the minus is asked for at product level, so a sum there
        // keeps its brackets.
        return readsNegative(term)
          ? `-${this.print(withoutMinus(term), LEVEL.product)}`
          : `+${this.print(term, LEVEL.product)}`;
      })
      .join("");
  }

  private product(x: Expr): Printed {
    const float = longFloat(x);
    if (float !== null) return [float, LEVEL.product];
    const { isNegative, above, below } = splitFraction(x);
    const join = (factors: readonly Expr[]) =>
      factors.map((factor) => this.print(positiveFirst(factor), LEVEL.factor)).join(this.times);
    // x⁻¹ leaves nothing above the fraction line and prints as 1/x.
    let text = above.length === 0 ? "1" : join(above);
    // One factor below stands by itself, while several share a bracket: a/b·c would read as
    // (a/b)·c and not as a/(b·c).
    if (below.length === 1) text += `/${this.print(positiveFirst(below[0]!), LEVEL.power)}`;
    else if (below.length > 1) text += `/(${join(below)})`;
    return [isNegative ? `-${text}` : text, LEVEL.product];
  }

  private power(x: PowNode): Printed {
    const index = rootIndex(x);
    const base = positiveFirst(x.b);
    if (index === 2) {
      const radicand = this.print(base, LEVEL.top);
      return [isSimpleRadicand(base) ? `√${radicand}` : `√(${radicand})`, LEVEL.power];
    }
    if (index !== null) return [`root(${this.print(base, LEVEL.top)},${index})`, LEVEL.power];
    const text = needsParentheses(base) ? `(${this.print(base, LEVEL.top)})` : this.print(base, LEVEL.base);
    // Asking for an atom brackets a compound exponent: x^(n+1), where x^n+1 would be a sum.
    return [`${text}^${this.print(positiveFirst(x.e), LEVEL.atom)}`, LEVEL.power];
  }

  private call({ f, a }: FnNode): Printed {
    const args = a.map(positiveFirst);
    if (a.length === 1) {
      if (f === "abs") return [`|${this.print(args[0]!, LEVEL.top)}|`, LEVEL.atom];
      if (f === "factorial") return [`${this.print(args[0]!, LEVEL.atom)}!`, LEVEL.power];
      if (f === "_prime") return [`${this.print(args[0]!, LEVEL.atom)}'`, LEVEL.power];
    }
    if (f === "_with") return [`(${a.map((part) => this.print(part, LEVEL.top)).join("|")})`, LEVEL.atom];
    // The first argument is what gets indexed, the rest are the indices: m[1,2].
    if (f === "_index") return [`${this.print(a[0]!, LEVEL.atom)}[${this.items(a.slice(1))}]`, LEVEL.atom];
    return [f === "_all" ? ":" : `${displayName(f)}(${this.items(args)})`, LEVEL.atom];
  }
}

/**
 * One instance serves all calls with its spelling, since a printer holds no state besides its
 * multiplication sign.
 */
const source = new LinearPrinter("*");
const display = new LinearPrinter("·");

/** Linear text in the input language, for editing and for reading back. */
export function toText(x: Expr): string {
  return source.print(constantFirst(x), LEVEL.top);
}

/** Linear text for people. Its length is the measure by which the shorter of two equal forms is kept. */
export function toDisplayText(x: Expr): string {
  return display.print(constantFirst(x), LEVEL.top);
}

/** A part as it reads inside its formula: 1−x² for √(1−x²). */
export const toPartText = (x: Expr): string => toDisplayText(positiveFirst(x));
