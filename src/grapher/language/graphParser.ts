/*
 * Turns the tokens of one line into a tree by recursive descent. Control runs from relation
 * through expr, term, unary, power and postfix to primary, from the loosest binding to the
 * tightest, and brackets lead from primary back to the looser rules. The methods share one index
 * that only moves forward, and they peek ahead where a choice depends on later tokens. `absDepth`
 * decides whether a vertical bar opens or closes, and `#nesting` bounds how deep primaries may
 * stand in one another. Whatever doesn't fit ends the parse with a GraphParseError that carries a
 * token's position.
 */
import {
  binary,
  type GraphConstantName,
  type GraphNode,
  type LoopOperator,
  type PieceCase,
  type RelationSymbol,
} from "./graphNode.ts";
import { type GraphErrorKey, type GraphErrorVars, GraphParseError } from "./graphParseError.ts";
import { type GraphToken, tokenizeGraphLine } from "./tokenizeGraphLine.ts";
import { DEFINED_E } from "./userFunctions.ts";
import { BIG_OPERATORS, BRACKETLESS_FUNCTIONS, GRAPH_BUILTINS, PREFIX_FUNCTIONS } from "./vocabulary.ts";

export interface ParseOptions {
  /**
   * The functions that the document defines: f(x + 1) calls f when it is one, and is a product otherwise. `DEFINED_E`
   * stands among them where E has a value.
   */
  readonly userFns?: ReadonlySet<string>;
}

/** The tree of a line. Throws GraphParseError. */
export function parseLine(text: string, options: ParseOptions = {}): GraphNode {
  // Either mark is enough, and the tokenizer has to know it before it splits the text.
  const { userFns } = options;
  const hasE = userFns?.has(DEFINED_E) || userFns?.has("E");
  return new GraphParser(tokenizeGraphLine(text, hasE), options).parseLine();
}

/** Deeper than anything a person writes; a made-up line must not exhaust the stack. */
const DEEPEST_NESTING = 200;

const missingBracket: Readonly<Record<string, GraphErrorKey>> = {
  ")": "grapher.err.paren",
  "]": "grapher.err.bracket",
  "}": "grapher.err.brace",
};

/** What the coordinates depend on when a line begins with y(x)= or r(θ)=. */
const inputs: Readonly<Record<string, string>> = { x: "y", y: "x", r: "θ" };

const number = (v: number): GraphNode => ({ k: "num", v });
const negative = (a: GraphNode): GraphNode => ({ k: "neg", a });
/**
 * x = 1 counts as a condition, y ~ x doesn't.
 */
const isCondition = (node: GraphNode) => node.k === "rel" && !node.ops.includes("~");

/**
 * Good for a single line: the index is never set back, and an error leaves the counters as they
 * stood.
 */
export class GraphParser {
  readonly #tokens: readonly GraphToken[];
  readonly #userFns: ReadonlySet<string>;
  #index = 0;
  /** How many absolute-value bars are open in the current brackets: the next bar closes one. */
  absDepth = 0;
  /**
   * How many primaries are being read at this moment, one inside the other.
   */
  #nesting = 0;

  constructor(tokens: readonly GraphToken[], { userFns }: ParseOptions = {}) {
    this.#tokens = tokens;
    this.#userFns = userFns ?? new Set();
  }

  peek(k = 0): GraphToken {
    // Looking past the end keeps giving the last token, so callers need no bounds check. The
    // tokens must therefore end with "eof": the search in infixMod stops at nothing else when a
    // bracket stays open.
    return this.#tokens[Math.min(this.#index + k, this.#tokens.length - 1)]!;
  }

  next(): GraphToken {
    const token = this.peek();
    this.#index++;
    return token;
  }

  isOp(c: string, k = 0): boolean {
    const token = this.peek(k);
    return token.t === "op" && token.v === c;
  }

  /**
   * At the end of the line a missing closing bracket gets a message of its own, and any other sign
   * counts as an incomplete line. Before the end, the message names the sign that was expected.
   */
  expect(c: string): void {
    if (this.isOp(c)) this.#index++;
    else if (this.peek().t !== "eof") this.#fail("grapher.err.expected", { what: c });
    else this.#fail(missingBracket[c] ?? "grapher.err.incomplete");
  }

  #fail(key: GraphErrorKey, vars: GraphErrorVars = {}, token = this.peek()): never {
    throw new GraphParseError(key, vars, token.pos);
  }

  #take(c: string): boolean {
    const isNext = this.isOp(c);
    if (isNext) this.#index++;
    return isNext;
  }

  /** Reads what stands in brackets, where a vertical bar opens an absolute value again. */
  #inBrackets<Result>(read: () => Result): Result {
    // In |(|x|)| the second bar opens because the count starts again at 0 inside the brackets.
    // Putting the outer count back afterwards lets the last bar close the first one.
    const outer = this.absDepth;
    this.absDepth = 0;
    const result = read();
    this.absDepth = outer;
    return result;
  }

  /** line = relation */
  parseLine(): GraphNode {
    if (this.peek().t === "eof") this.#fail("grapher.err.empty");
    const node = this.relation();
    // A relation stops at a bracket that nobody opened, which gets a clearer message than the
    // general one below.
    if (this.isOp(")")) this.#fail("grapher.err.parenExtra");
    if (this.peek().t !== "eof") this.#fail("grapher.err.unexpected", { what: this.peek().v });
    return node;
  }

  /** relation = expr { ("=" | "~" | "<" | ">" | "≤" | "≥") expr }; a chain compares in one direction */
  relation(): GraphNode {
    const terms = [this.expr()];
    const ops: RelationSymbol[] = [];
    // Kept so that a bad chain, known only once it is read to its end, is reported at its first
    // sign.
    const start = this.peek();
    while (this.peek().t === "rel") {
      ops.push(this.next().v as RelationSymbol);
      if (this.peek().t === "eof") this.#fail("grapher.err.incomplete");
      terms.push(this.expr());
    }
    if (ops.length === 0) return terms[0]!;
    // 1 < x ≤ 5 passes, since both signs are in "<≤". 1 < x > 0 fails, and so does a = b = c,
    // because "=" and "~" may only stand alone.
    const pointOneWay = ["<≤", ">≥"].some((signs) => ops.every((op) => signs.includes(op)));
    if (ops.length > 1 && !pointOneWay) this.#fail("grapher.err.chain", {}, start);
    return { k: "rel", ops, terms };
  }

  /** expr = term { ("+" | "-") term } */
  expr(): GraphNode {
    let node = this.term();
    // The arguments are evaluated from left to right, so the sign is consumed before the next term
    // is read. Wrapping the node so far makes 5 - 2 - 1 into (5 - 2) - 1.
    while (this.isOp("+") || this.isOp("-")) node = binary(this.next().v as "+" | "-", node, this.term());
    return node;
  }

  /** term = unary { ("*" | "/" | "mod") unary | power } */
  term(): GraphNode {
    // A product without a sign ranks with "*" and "/", from left to right: 1/2x is (1/2) · x.
    let node = this.unary();
    for (;;) {
      // This has to come first: "mod" is a function token, which implicitNext would take for the
      // beginning of a factor.
      if (this.infixMod()) {
        this.next();
        node = { k: "call", name: "mod", args: [node, this.unary()] };
      } else if (this.isOp("*") || this.isOp("/")) {
        node = binary(this.next().v as "*" | "/", node, this.unary());
      } else if (this.implicitNext()) {
        node = binary("*", node, this.power());
      } else return node;
    }
  }

  /** Whether a "mod" follows that stands between its operands: a mod (b), and not mod(a, b). */
  infixMod(): boolean {
    // Follows the brackets after "mod" to the one that closes the first. A comma directly inside
    // them means a call, so 7 mod (3) has two operands, while 2 mod(7, 3) is 2 times a call.
    // Commas in deeper brackets don't count, and brackets that never close are read as an operand.
    const token = this.peek();
    if (token.t !== "fn" || token.v !== "mod") return false;
    if (!this.isOp("(", 1)) return true;
    let depth = 0;
    for (let k = 1; this.peek(k).t !== "eof"; k++) {
      const { t, v } = this.peek(k);
      if (t !== "op") continue;
      if ("([{".includes(v)) depth++;
      else if (")]}".includes(v)) depth--;
      if (depth === 0) return true;
      if (v === "," && depth === 1) return false;
    }
    return true;
  }

  #startsOperand(): boolean {
    // Signs are not among them, so x -2 stays a difference and doesn't become a product.
    const { t, v } = this.peek();
    return ["num", "id", "fn", "const", "deriv"].includes(t) || (t === "op" && "([{|".includes(v));
  }

  /** Whether a factor follows without a sign. Inside bars, the next bar closes them. */
  implicitNext(): boolean {
    return this.#startsOperand() && !(this.isOp("|") && this.absDepth > 0);
  }

  /** unary = ("-" | "+") unary | power */
  unary(): GraphNode {
    // The sign is taken before the power is read, so -x^2 is -(x^2).
    if (this.#take("-")) return negative(this.unary());
    return this.#take("+") ? this.unary() : this.power();
  }

  /** power = postfix [ "^" ( "{" expr "}" | "-" power | power ) ] */
  power(): GraphNode {
    const base = this.postfix();
    if (!this.#take("^")) return base;
    if (this.peek().t === "eof") this.#fail("grapher.err.incomplete");
    // An exponent without braces has already taken the signs behind it, so x^2! is x^(2!). After
    // braces they belong to the whole power: x^{2}! is (x^2)!.
    return this.postfixOps(binary("^", base, this.#exponent()));
  }

  #exponent(): GraphNode {
    // Reading a whole power here groups from the right: 2^3^2 is 2^(3^2). The brace has to be
    // caught before primary sees it, where it would begin a piecewise value.
    if (this.#take("-")) return negative(this.power());
    if (!this.#take("{")) return this.power();
    return this.#inBrackets(() => {
      const exponent = this.expr();
      this.expect("}");
      return exponent;
    });
  }

  /** postfix = primary { "!" | ".x" | ".y" | "[" listBody "]" } */
  postfix(): GraphNode {
    return this.postfixOps(this.primary());
  }

  postfixOps(operand: GraphNode): GraphNode {
    let node = operand;
    for (;;) {
      if (this.#take("!")) node = { k: "fact", a: node };
      else if (this.peek().t === "member") node = { k: "member", a: node, prop: this.next().v as "x" | "y" };
      else if (this.isOp("[") && ["id", "list", "range", "index", "comp"].includes(node.k)) {
        this.next();
        const body = this.listBody("]");
        // L[2] gets the bare 2 as its index, while L[1, 3] keeps the list and L[1...3] the range.
        node = {
          k: "index",
          a: node,
          i: body.k === "list" && body.items.length === 1 ? body.items[0]! : body,
        };
      } else return node;
    }
  }

  /** primary = number | constant | derivative | function | name | "(" … ")" | "[" … "]" | "{" … "}" | "|" expr "|" */
  primary(): GraphNode {
    // Each finished primary gives its step back, so a long flat sum stays far from the limit and
    // only nesting counts.
    if (++this.#nesting > DEEPEST_NESTING) this.#fail("grapher.err.generic");
    const node = this.#readPrimary();
    this.#nesting--;
    return node;
  }

  #readPrimary(): GraphNode {
    // The round bracket is left in place because group expects it itself. The readers of other
    // brackets find theirs already consumed.
    if (this.isOp("(")) return this.group(true);
    const token = this.next();
    switch (token.t) {
      case "num":
        // A very long row of digits overflows to Infinity. The token is passed along because the
        // index already stands behind it.
        if (!Number.isFinite(Number(token.v))) this.#fail("grapher.err.number", {}, token);
        return number(Number(token.v));
      case "const":
        return { k: "const", name: token.v as GraphConstantName };
      case "deriv":
        if (this.peek().t === "eof") this.#fail("grapher.err.incomplete");
        // Without brackets the operand ends at the next sum sign: d/dx x^2 + 1 derives x^2 alone
        // and then adds 1.
        return { k: "deriv", v: token.v, a: this.#bareOperand() };
      case "fn":
        return BIG_OPERATORS.has(token.v) ? this.#bigOperator(token) : this.#function(token);
      case "id":
        return this.#name(token);
      case "op":
        return this.#bracketed(token);
      case "eof":
        return this.#fail("grapher.err.incomplete", {}, token);
      case "rel":
        return this.#fail("grapher.err.relStart", { what: token.v }, token);
      default:
        return this.#fail("grapher.err.unexpected", { what: token.v }, token);
    }
  }

  #bracketed(token: GraphToken): GraphNode {
    switch (token.v) {
      case "[":
        return this.listBody("]");
      case "{":
        return this.piecewise();
      case "|": {
        // A bar where an operand must begin opens another level even in here, so ||x| - 1| needs
        // no brackets. The count goes down before the closing bar is taken, so that a bar after it
        // can open a new value.
        this.absDepth++;
        const a = this.expr();
        this.absDepth--;
        if (!this.#take("|")) this.#fail("grapher.err.abs");
        return { k: "call", name: "abs", args: [a] };
      }
      case ")":
        return this.#fail("grapher.err.parenExtra", {}, token);
      case ",":
        return this.#fail("grapher.err.comma", {}, token);
      default:
        return this.#fail("grapher.err.unexpected", { what: token.v }, token);
    }
  }

  /** Whether the line begins with y(x)=, which means y=. Anywhere else y(x) is a product. */
  #isGivenInput(name: string): boolean {
    // The name is already consumed, so an index of 1 means that it was the first token of the
    // line. The bracket is then at 0 and the input at 1. Any relation sign may follow, as in y(x)
    // < 2.
    const { t, v } = this.peek(1);
    const isInput = this.#index === 1 && t === "id" && v === inputs[name];
    return isInput && this.isOp("(") && this.isOp(")", 2) && this.peek(3).t === "rel";
  }

  /** name = id [ primes ] "(" args ")" for a function of the document, else id */
  #name({ v: name }: GraphToken): GraphNode {
    if (this.#isGivenInput(name)) {
      // Skips the bracket, the input and the closing bracket, so that relation goes on at its
      // sign.
      this.#index += 3;
      return { k: "id", name, of: inputs[name] };
    }
    const isFunction = this.#userFns.has(name);
    const mark = this.peek();
    if (mark.t === "prime") {
      if (!isFunction) this.#fail("grapher.err.primeFn", { name });
      this.next();
      return { k: "prime", name, order: mark.n!, args: this.args() };
    }
    // When f isn't a function, only the name is returned and the bracket stays, from which term
    // makes the product f · (x + 1).
    return isFunction && this.isOp("(") ? { k: "call", name, args: this.args() } : { k: "id", name };
  }

  /** bigOperator = ("sum" | "prod" | "int") "(" body "," variable "," start "," end ")" */
  #bigOperator(token: GraphToken): GraphNode {
    const name = token.v as LoopOperator;
    if (!this.isOp("(")) this.#fail("grapher.err.callParen", { name });
    const args = this.args();
    // With a single argument, sum and prod work on a list, as in sum([1, 2, 3]). An integral has
    // no such form.
    if (args.length === 1 && name !== "int") {
      return { k: "call", name: name === "sum" ? "total" : "product", args };
    }
    if (args.length !== 4) this.#fail("grapher.err.loopArgs", { name }, token);
    const [body, variable, lo, hi] = args as [GraphNode, GraphNode, GraphNode, GraphNode];
    // The variable was read as an expression like the other arguments, so anything but a lone name
    // has to be refused here. sum(n^2, n, 1, 10) gives the body n^2, the variable n and the bounds
    // 1 and 10.
    if (variable.k !== "id") return this.#fail("grapher.err.loopVar", { name }, token);
    return { k: "loop", op: name, body, v: variable.name, lo, hi };
  }

  /** function = name ( "^" number operand | "(" args ")" | operand ) */
  #function(token: GraphToken): GraphNode {
    const name = token.v;
    const isPrefix = PREFIX_FUNCTIONS.has(name);
    const base: { base?: GraphNode } = {};
    if (token.base !== undefined) {
      // A base of digits becomes a number, any other a name to be looked up.
      const isNumber = /^\d+$/.test(token.base);
      base.base = isNumber ? number(Number(token.base)) : { k: "id", name: token.base };
    }
    // The power stands between the name and its argument, so it has to be handled before looking
    // for brackets.
    if (isPrefix && this.isOp("^")) return this.#functionPower(name, base);
    if (this.isOp("(")) {
      const args = this.args();
      if (args.length === 0) this.#fail("grapher.err.noArgs", { name }, token);
      return { k: "call", name, args, ...base };
    }
    if (!isPrefix && !BRACKETLESS_FUNCTIONS.has(name)) this.#fail("grapher.err.callParen", { name });
    // A minus can't start a factor but can start an argument: sin -x is sin(-x).
    if (!this.#startsOperand() && !this.isOp("-")) this.#fail("grapher.err.noArgs", { name }, token);
    // √2x is √2 · x.
    const argument = name === "sqrt" || name === "cbrt" ? this.postfix() : this.prefixArg();
    return { k: "call", name, args: [argument], ...base };
  }

  /** sin² x, and sin⁻¹ x for the inverse function. */
  #functionPower(name: string, base: { readonly base?: GraphNode }): GraphNode {
    this.expect("^");
    const isBraced = this.#take("{");
    const isNegative = this.#take("-");
    // Only a written number is accepted, in braces or without: sin^n x fails.
    const exponent = this.next();
    if (exponent.t !== "num") this.#fail("grapher.err.fnPower", { name }, exponent);
    if (isBraced) this.expect("}");
    // Only an exponent of exactly -1 means the inverse. sin^-2 x is the power (sin x)^-2.
    if (isNegative && exponent.v === "1") {
      // Works both ways: sin becomes arcsin, and arcsin becomes sin. The vocabulary decides
      // whether the name that results exists.
      const inverse = name.startsWith("arc") ? name.slice(3) : `arc${name}`;
      if (!GRAPH_BUILTINS.has(inverse)) this.#fail("grapher.err.fnPower", { name }, exponent);
      return { k: "call", name: inverse, args: [this.#bareOperand()] };
    }
    const value = number(Number(exponent.v));
    const call: GraphNode = { k: "call", name, args: [this.#bareOperand()], ...base };
    return binary("^", call, isNegative ? negative(value) : value);
  }

  #bareOperand(): GraphNode {
    // Brackets end the operand: sin^2(x) y is sin^2(x) · y, while sin^2 x y takes both factors.
    return this.isOp("(") ? this.group(false) : this.prefixArg();
  }

  /** group = "(" relation [ "," relation ] ")"; two make a point */
  group(allowsPoint: boolean): GraphNode {
    this.expect("(");
    return this.#inBrackets(() => {
      if (this.isOp(")")) this.#fail("grapher.err.emptyParen");
      // A single relation is returned as it is, so brackets leave no node of their own in the
      // tree.
      let node = this.relation();
      if (this.isOp(",")) {
        if (!allowsPoint) this.#fail("grapher.err.comma");
        this.next();
        node = { k: "point", a: node, b: this.relation() };
        if (this.isOp(",")) this.#fail("grapher.err.point3");
      }
      this.expect(")");
      return node;
    });
  }

  /** args = "(" [ relation { "," relation } ] ")" */
  args(): readonly GraphNode[] {
    this.expect("(");
    return this.#inBrackets(() => {
      // Empty brackets are allowed here, and the caller decides whether it can do without
      // arguments.
      if (this.#take(")")) return [];
      const args = [this.relation()];
      while (this.#take(",")) args.push(this.relation());
      this.expect(")");
      return args;
    });
  }

  /** prefixArg = "-" prefixArg | power { power }, up to the next function name: sin 2x cos x is sin(2x) · cos(x) */
  prefixArg(): GraphNode {
    if (this.#take("-")) return negative(this.prefixArg());
    let node = this.power();
    // Stopping at a brace keeps a condition out of the argument: sin x {x > 0} is sin(x) times the
    // braces.
    while (this.implicitNext() && !["fn", "deriv"].includes(this.peek().t) && !this.isOp("{")) {
      node = binary("*", node, this.power());
    }
    return node;
  }

  /** listBody = [ relation { "," relation } ] [ [ "," ] "..." relation ] | relation "for" bindings */
  listBody(close: string): GraphNode {
    return this.#inBrackets(() => {
      const items: GraphNode[] = [];
      if (this.#take(close)) return { k: "list", items };
      // Dots may follow an item directly or after a comma: [1...9] and [1, ...9] both come back to
      // the first check with the dots still unread.
      do {
        if (this.peek().t === "dots") return this.#range(items, close);
        items.push(this.relation());
        if (this.peek().t === "for") return this.#comprehension(items, close);
      } while (this.#take(",") || this.peek().t === "dots");
      this.expect(close);
      return { k: "list", items };
    });
  }

  #range(items: readonly GraphNode[], close: string): GraphNode {
    // One item gives the start, and a second one shows the step: [1, 3...9] starts at 1, goes on
    // with 3 and ends at 9. With no item or a third one there is no range.
    const [start, second, third] = items;
    if (!start || third) return this.#fail("grapher.err.range");
    this.next();
    const end = this.relation();
    this.expect(close);
    return { k: "range", start, ...(second && { second }), end };
  }

  /** bindings = id "=" expr { "," id "=" expr } */
  #comprehension(items: readonly GraphNode[], close: string): GraphNode {
    // Exactly one item may stand before "for", since it is the body that is repeated.
    const [body, second] = items;
    if (!body || second) return this.#fail("grapher.err.for");
    this.next();
    const binds = [];
    do {
      const [variable, sign] = [this.next(), this.next()];
      if (variable.t !== "id" || sign.t !== "rel" || sign.v !== "=") {
        this.#fail("grapher.err.for", {}, variable);
      }
      // An expression stops at the comma, which leads to the next binding.
      binds.push({ v: variable.v, list: this.expr() });
    } while (this.#take(","));
    this.expect(close);
    return { k: "comp", body, binds };
  }

  /**
   * piecewise = entry { "," entry } [ "," relation ] "}", entry = condition [ ":" relation ]
   *
   * Copied LaTeX also puts the base of a power into braces: {x}^{2}.
   */
  piecewise(): GraphNode {
    return this.#inBrackets(() => {
      if (this.isOp("}")) this.#fail("grapher.err.emptyBrace");
      const cases: PieceCase[] = [];
      let other: GraphNode | undefined;
      do {
        const entry = this.relation();
        const hasValue = this.isOp(":");
        // Only a first and only entry that is no condition, with a power behind its brace, is
        // plain grouping. For {x}^{2} this returns x, and power then finds the "^".
        if (cases.length === 0 && !isCondition(entry) && this.isOp("}") && this.isOp("^", 1)) {
          this.next();
          return entry;
        }
        // The first entry must be a condition, and so must every entry with a value. A later one
        // without either is the value for all other cases: {x > 0: 1, 2} gives 2 where x isn't
        // above 0.
        if (!isCondition(entry) && (hasValue || cases.length === 0)) this.#fail("grapher.err.condition");
        if (this.#take(":")) cases.push({ cond: entry, val: this.relation() });
        else if (isCondition(entry)) cases.push({ cond: entry });
        else {
          other = entry;
          // Nothing may follow that value, so a comma behind it is refused before the loop could
          // take it.
          if (this.isOp(",")) this.#fail("grapher.err.otherwiseLast");
        }
      } while (this.#take(","));
      this.expect("}");
      return { k: "piece", cases, ...(other && { other }) };
    });
  }
}
