/*
 * Turns a line of text into an expression tree. The text is split into tokens first, and then one
 * shared position moves over them while each method reads its level of the grammar and calls the
 * next tighter one for its operands, so precedence follows from which method calls which. A method
 * leaves the position right behind what it has read, and a token that nobody takes ends in a
 * syntax error. Options decide how powers group, how tightly a product without a sign binds and
 * whether fraction bars are read. The whole descent runs under a nesting limit because it is
 * recursive.
 */
import { limitNesting, raiseCalcError } from "../errors.ts";
import type { CalcEnv } from "./environment.ts";
import type {
  BinaryOperator,
  ConstantName,
  ConversionName,
  ExprNode,
  ParseOptions,
  PostfixOperator,
} from "./nodes.ts";
import { DEFAULT_PARSE } from "./nodes.ts";
import { commonFunctions } from "./registry.ts";
import type { Token, TokenType } from "./token.ts";
import { tokenizeExpr } from "./tokenizer.ts";
import { nullaryFunctions } from "./vocabulary.ts";

/** Tokens that, right behind a term, begin another factor: 2A, 3sin(X), (1)(2), and 2‾3 without `textbook`. */
const IMPLICIT_STARTS: ReadonlySet<TokenType> = new Set<TokenType>([
  "num",
  "var",
  "const",
  "ans",
  "list",
  "mat",
  "strvar",
  "yfn",
  "fn",
  "lp",
  "lb",
  "lk",
  "neg",
]);

const ANGLE_MARKS: ReadonlySet<string> = new Set(["°", "'", '"']);

/**
 * The target of a store is read like any other primary and only then checked against these kinds.
 */
const STORABLE: ReadonlySet<ExprNode["t"]> = new Set<ExprNode["t"]>([
  "var",
  "listref",
  "matref",
  "index",
  "strref",
  "yref",
]);

/**
 * Calls give values and can't be stored to, except for these two, as in 3→dim(L1).
 */
const STORABLE_CALLS: ReadonlySet<string> = new Set(["rand", "dim"]);

/** Recursive descent: one method for each level of the grammar, from the loosest to the tightest. */
class ExprParser {
  readonly toks: readonly Token[];
  readonly o: ParseOptions;
  /**
   * Index of the next unread token. It only moves forward, so every choice must be made by looking
   * ahead.
   */
  i = 0;

  constructor(tokens: readonly Token[], options: ParseOptions) {
    this.toks = tokens;
    this.o = options;
  }

  peek(ahead = 0): Token {
    // Past the end this keeps returning the last token, which the loops rely on being "eof". The
    // position may therefore overrun without harm. A negative `ahead` looks back.
    return this.toks[this.i + ahead] ?? this.toks[this.toks.length - 1]!;
  }

  next(): Token {
    const token = this.peek();
    this.i++;
    return token;
  }

  is(type: TokenType, value?: string, ahead = 0): boolean {
    const token = this.peek(ahead);
    return token.type === type && (value === undefined || token.value === value);
  }

  fail(token = this.peek()): never {
    return raiseCalcError("SYNTAX", token.pos);
  }

  /** Takes a closing bracket; where a statement ends, it may be missing. */
  closeOr(type: TokenType): void {
    const next = this.peek().type;
    // The token that stands in for the bracket is not consumed, because `store` or `program` still
    // has to see it. So (1+2→A is accepted, while a comma in that place fails.
    if (next === type) this.i++;
    else if (next !== "eof" && next !== "store" && next !== "colon") this.fail();
  }

  // program = { ":" } statement { ":" { ":" } statement } { ":" }
  program(): ExprNode {
    const items: ExprNode[] = [];
    for (;;) {
      // Skips runs of colons, so empty statements leave no node.
      while (this.is("colon")) this.i++;
      if (this.is("eof")) break;
      items.push(this.store());
      // A statement must be followed by a colon or the end; this is where a leftover such as the
      // bracket in 1) is caught.
      if (!this.is("colon") && !this.is("eof")) this.fail();
    }
    // A line that is empty or holds only colons has no statement and fails at its first token. A
    // single statement is returned as it is, without a sequence around it.
    const first = items[0] ?? this.fail(this.toks[0]);
    return items.length === 1 ? first : { t: "seq", items, pos: this.toks[0]!.pos };
  }

  // store = conversion { "→" target }
  store(): ExprNode {
    // Brackets and arguments start at `or`, so a store or a conversion can stand only at the outer
    // level of a statement. Stores chain to the left: 5→A→B stores the outcome of 5→A in B.
    let a = this.conversion();
    while (this.is("store")) {
      const { pos } = this.next();
      // Kept because reading the target moves on, and the error should point at where the target
      // begins.
      const start = this.peek();
      const target = this.primary();
      const storable = STORABLE.has(target.t) || (target.t === "call" && STORABLE_CALLS.has(target.name));
      if (!storable) this.fail(start);
      a = { t: "store", a, target, pos };
    }
    return a;
  }

  // conversion = or { "►Frac" | "►Dec" | "►DMS" | "►Rect" | "►Polar" }
  conversion(): ExprNode {
    let a = this.or();
    while (this.is("conv")) {
      const { value, pos } = this.next();
      a = { t: "conv", to: value as ConversionName, a, pos };
    }
    return a;
  }

  /**
   * The node gets the position of the operator, not that of its left operand.
   */
  private joined(a: ExprNode, operator: Token, b: ExprNode): ExprNode {
    return { t: "bin", op: operator.value as BinaryOperator, a, b, pos: operator.pos };
  }

  // or = and { ( "or" | "xor" ) and }
  or(): ExprNode {
    let a = this.and();
    // Both operators share one level and group to the left as the loop folds each result into `a`.
    for (let next = this.peek(); next.type === "or" || next.type === "xor"; next = this.peek()) {
      this.i++;
      a = this.joined(a, next, this.and());
    }
    return a;
  }

  // and = comparison { "and" comparison }
  and(): ExprNode {
    let a = this.comparison();
    for (let next = this.peek(); next.type === "and"; next = this.peek()) {
      this.i++;
      a = this.joined(a, next, this.comparison());
    }
    return a;
  }

  // comparison = additive { ( "=" | "≠" | "<" | ">" | "≤" | "≥" ) additive }
  comparison(): ExprNode {
    // Chains group to the left as well: 5>4>3 becomes (5>4)>3, which compares 1 with 3 and gives
    // 0.
    let a = this.additive();
    for (let next = this.peek(); next.type === "cmp"; next = this.peek()) {
      this.i++;
      a = this.joined(a, next, this.additive());
    }
    return a;
  }

  // additive = multiplicative { ( "+" | "-" ) multiplicative }
  additive(): ExprNode {
    let a = this.multiplicative();
    for (
      let next = this.peek();
      next.type === "op" && (next.value === "+" || next.value === "-");
      next = this.peek()
    ) {
      this.i++;
      a = this.joined(a, next, this.multiplicative());
    }
    return a;
  }

  // multiplicative = term { ( "*" | "/" ) term }, and without `implicitHigher` also { term } side by side
  multiplicative(): ExprNode {
    // Without `implicitHigher`, 6/2(1+2) folds 6/2 first and then multiplies by 3, giving 9. With
    // it, `term` has already read 2(1+2) as the divisor, giving 1.
    let a = this.term();
    for (;;) {
      const next = this.peek();
      if (next.type === "op" && (next.value === "*" || next.value === "/")) {
        this.i++;
        a = this.joined(a, next, this.term());
      } else if (!this.o.implicitHigher && this.beginsFactor(next)) {
        a = this.implicitProduct(a);
      } else return a;
    }
  }

  // term = permutation, and with `implicitHigher` also { permutation } side by side
  private term(): ExprNode {
    let a = this.permutation();
    while (this.o.implicitHigher && this.beginsFactor(this.peek())) a = this.implicitProduct(a);
    return a;
  }

  private beginsFactor({ type }: Token): boolean {
    // With `textbook` the raised minus is left unread here. No looser level takes it either, so it
    // ends as a syntax error.
    return IMPLICIT_STARTS.has(type) && !(type === "neg" && this.o.textbook);
  }

  private implicitProduct(a: ExprNode): ExprNode {
    // There is no sign to point at, so the product gets the position of its second factor. An
    // ordinary minus doesn't start a factor, which keeps 2-3 a subtraction.
    const { pos } = this.peek();
    return { t: "bin", op: "*", a, b: this.permutation(), pos, implicit: true };
  }

  // permutation = negation { ( "nPr" | "nCr" | "∠" ) negation }
  permutation(): ExprNode {
    let a = this.negation();
    for (
      let next = this.peek();
      next.type === "perm" || (next.type === "op" && next.value === "∠");
      next = this.peek()
    ) {
      this.i++;
      a = this.joined(a, next, this.negation());
    }
    return a;
  }

  private isMinus(token: Token): boolean {
    return token.type === "neg" || (token.type === "op" && token.value === "-");
  }

  // negation = ( "‾" | "-" | "+" ) negation | power, with `textbook` fraction
  negation(): ExprNode {
    const next = this.peek();
    if (this.isMinus(next)) {
      this.i++;
      // A sign binds looser than a power: -2^2 is read as -(2^2), which is -4. A leading plus
      // leaves no node at all.
      return { t: "neg", a: this.negation(), pos: next.pos };
    }
    if (next.type === "op" && next.value === "+") {
      this.i++;
      return this.negation();
    }
    return this.o.textbook ? this.fraction() : this.power();
  }

  // fraction = power [ "⌟" exponent [ "⌟" exponent ] ], where 1⌟2⌟3 is the mixed number 1 2/3
  private fraction(): ExprNode {
    const a = this.power();
    if (!this.is("op", "⌟")) return a;
    const bar = this.next();
    const b = this.exponent();
    // Fractions get no node type of their own: the bar becomes a division at the bar's position.
    const over = (n: ExprNode, d: ExprNode) => this.joined(n, { ...bar, value: "/" }, d);
    if (!this.is("op", "⌟")) return over(a, b);
    // Arguments are evaluated from left to right, so the second bar is consumed before the
    // denominator is read. 1⌟2⌟3 becomes 1+(2/3).
    return this.joined(a, { ...this.next(), value: "+" }, over(b, this.exponent()));
  }

  // power = postfix [ ( "^" | "xroot" ) exponent ], with left powers any number of exponents
  power(): ExprNode {
    let a = this.postfix();
    for (
      let next = this.peek();
      next.type === "op" && (next.value === "^" || next.value === "xroot");
      next = this.peek()
    ) {
      this.i++;
      // With right powers, `exponent` reads the rest of the chain itself, so 2^3^2 is 512. With
      // left powers it stops after 3, and the next round squares 8 to give 64.
      a = this.joined(a, next, this.exponent());
      if (this.o.powAssoc === "right") break;
    }
    return a;
  }

  // exponent = ( "‾" | "-" ) exponent | power, or postfix with left powers
  private exponent(): ExprNode {
    const next = this.peek();
    // An exponent may have a minus without brackets, as in 2^-3, but not a plus. With right powers
    // 2^-3^2 is 2^(-(3^2)).
    if (this.isMinus(next)) {
      this.i++;
      return { t: "neg", a: this.exponent(), pos: next.pos };
    }
    return this.o.powAssoc === "right" ? this.power() : this.postfix();
  }

  // postfix = primary { mark }, where 12°30'15" is the sum of its three parts
  postfix(): ExprNode {
    let a = this.primary();
    for (let mark = this.peek(); mark.type === "post"; mark = this.peek()) {
      this.i++;
      a = { t: "post", op: mark.value as PostfixOperator, a, pos: mark.pos };
      if (mark.value === "°" || mark.value === "'") a = this.angleParts(a);
      // 12°30 lacks the mark of its minutes; as a product it would be 360°.
      if (ANGLE_MARKS.has(this.peek(-1).value) && this.is("num")) this.fail();
    }
    return a;
  }

  private angleParts(first: ExprNode): ExprNode {
    let sum = first;
    // Looks one token past the number before taking it, so a number without a mark stays unread
    // for `postfix` to reject. 12°30'15" becomes (12°+30')+15".
    while (this.is("num") && (this.is("post", "'", 1) || this.is("post", '"', 1))) {
      const number = this.next();
      const mark = this.next();
      const value: ExprNode = { t: "num", v: number.value, pos: number.pos };
      const part: ExprNode = { t: "post", op: mark.value as PostfixOperator, a: value, pos: mark.pos };
      sum = { t: "bin", op: "+", a: sum, b: part, pos: number.pos };
      // Nothing is finer than seconds, so they end the sum.
      if (mark.value === '"') break;
    }
    return sum;
  }

  // primary = number | name | function | "(" or ")" | "{" [ or { "," or } ] "}" | "[" row { [","] row } "]"
  primary(): ExprNode {
    const token = this.peek();
    const { type, value, pos } = token;
    // Moves on before the switch so that the helpers start behind the token. That is why the
    // default case has to pass the saved token to `fail`.
    this.i++;
    switch (type) {
      case "num":
        return { t: "num", v: value, pos };
      case "var":
        return { t: "var", name: value, pos };
      case "const":
        return { t: "const", name: value as ConstantName, pos };
      case "ans":
        return { t: "ans", pos };
      case "str":
        return { t: "str", v: value, pos };
      case "strvar":
        return { t: "strref", name: value, pos };
      case "list":
      case "mat":
        return this.reference(token);
      case "yfn":
        return this.yReference(token);
      case "fn":
        return this.functionCall(token);
      case "lp": {
        const inner = this.or();
        this.closeOr("rp");
        // Brackets leave no node; they show only in the shape of the tree.
        return inner;
      }
      case "lb":
        return { t: "list", items: this.items("rb"), pos };
      case "lk":
        return this.matrix(pos);
      default:
        return this.fail(token);
    }
  }

  private reference({ type, value, pos, end }: Token): ExprNode {
    const target = { t: type === "list" ? "listref" : "matref", name: value, pos } as const;
    if (!this.isCalledAt(end)) return target;
    this.i++;
    return { t: "index", target, args: this.items("rp"), pos };
  }

  /** L1(2) is an element, L1 (2) a product. */
  private isCalledAt(end: number): boolean {
    const next = this.peek();
    // A blank shows only as a gap between offsets, so the bracket has to start exactly where the
    // name ends.
    return next.type === "lp" && next.pos === end;
  }

  private yReference({ value, pos, end }: Token): ExprNode {
    if (!this.isCalledAt(end)) return { t: "yref", name: value, pos };
    this.i++;
    const args = this.items("rp");
    // With a bracket there must be exactly one argument, so an empty pair raises the error too, at
    // the name.
    if (args.length !== 1) raiseCalcError("ARGUMENT", pos);
    return { t: "yref", name: value, arg: args[0], pos };
  }

  private functionCall({ value, pos, paren }: Token): ExprNode {
    // A token with `paren` already contains its opening bracket, so the position moves on only
    // when the bracket is a separate token.
    if (paren || this.is("lp")) {
      if (!paren) this.i++;
      return { t: "call", name: value, args: this.items("rp"), pos };
    }
    if (nullaryFunctions.has(value)) return { t: "call", name: value, args: [], pos };
    const next = this.peek();
    // Without brackets the argument is a single postfix with at most one sign: sin 2² takes 2²,
    // but sin 2^2 is the square of sin 2.
    if (!this.isMinus(next)) return { t: "call", name: value, args: [this.postfix()], pos };
    this.i++;
    return { t: "call", name: value, args: [{ t: "neg", a: this.postfix(), pos: next.pos }], pos };
  }

  /** Expressions between commas up to a closing bracket: arguments and list items. */
  private items(closing: TokenType): ExprNode[] {
    // Empty brackets give no items, but after a comma an expression must follow, so {1,} fails.
    if (this.is(closing)) {
      this.i++;
      return [];
    }
    const items = [this.or()];
    while (this.is("comma")) {
      this.i++;
      items.push(this.or());
    }
    this.closeOr(closing);
    return items;
  }

  private matrix(pos: number): ExprNode {
    const rows: ExprNode[][] = [];
    // Rows may stand side by side or be parted by a comma: [[1,2][3,4]] and [[1,2],[3,4]] give the
    // same tree. The comma is taken only when another row follows it.
    while (this.is("lk") || (rows.length > 0 && this.is("comma") && this.is("lk", undefined, 1))) {
      if (this.next().type === "comma") this.i++;
      // `items` would accept an empty row, so it is refused here. The check behind the loop does
      // the same for a matrix without rows.
      if (this.is("rk")) this.fail();
      rows.push(this.items("rk"));
    }
    if (rows.length === 0) this.fail();
    this.closeOr("rk");
    return { t: "matlit", rows, pos };
  }
}

export function parseExpr(
  text: string,
  options?: Partial<ParseOptions>,
  functions = commonFunctions,
): ExprNode {
  const parser = new ExprParser(
    tokenizeExpr(text, functions, options?.spacedNumbers),
    options ? { ...DEFAULT_PARSE, ...options } : DEFAULT_PARSE,
  );
  // Tokens are already made at this point; only the recursive descent runs inside the limit.
  return limitNesting(() => parser.program());
}

/** Reads a line as an environment's calculator does: with its rules and its functions. */
export function parseInEnv(
  text: string,
  { parse, functions }: Pick<CalcEnv, "parse" | "functions">,
): ExprNode {
  return parseExpr(text, parse, functions);
}
