import { parseDecimal } from "../numbers/decimals.ts";
import { ratNeg } from "../numbers/rational.ts";
import { CasError, casFail, toCasError } from "../tree/errors.ts";
import {
  boolOf,
  callOf,
  type Expr,
  eExpr,
  exactNum,
  FACT_RANDOM,
  fnOf,
  halfExpr,
  iExpr,
  infExpr,
  listOf,
  logicOf,
  matOf,
  minusOneExpr,
  notOf,
  numOf,
  piExpr,
  powOf,
  productOf,
  type RelationOperator,
  relOf,
  strOf,
  sumOf,
  sym,
  undefExpr,
} from "../tree/expr.ts";
import { functionAliases, knownFunctions } from "./knownFunctions.ts";
import { openingBars } from "./openingBars.ts";
import { ARROWS, IMPLICIT_STARTS, RELATIONS, WORD_OPERATORS } from "./signs.ts";
import { type CasToken, tokenizeCas } from "./tokenizer.ts";

/** What the caller knows about names; each test gets the name in lower case. */
export interface ParseHooks {
  readonly isUserFn?: (name: string, argumentCount?: number) => boolean;
  readonly isIndexable?: (name: string) => boolean;
  readonly isStoredArray?: (name: string) => boolean;
  readonly isUndefinedFn?: (name: string) => boolean;
}

/** Relations that may follow each other in a chain such as 1 < x ≤ 3. */
const DIRECTION: Partial<Record<RelationOperator, string>> = {
  "<": "up",
  "≤": "up",
  ">": "down",
  "≥": "down",
};
const ROOTS = new Map([
  ["√", halfExpr],
  ["∛", exactNum(1, 3)],
  ["∜", exactNum(1, 4)],
]);
const CONSTANT_NAMES = new Map<string, Expr>([
  ["true", boolOf(true)],
  ["false", boolOf(false)],
  ["undef", undefExpr],
  ["pi", piExpr],
  ["infinity", infExpr],
  ["inf", infExpr],
]);
const ELEMENTWISE = new Map([
  [".*", "_emul"],
  ["./", "_ediv"],
  ["\\", "_ldiv"],
]);

function isSyntaxError(failure: unknown): boolean {
  return failure instanceof CasError && failure.is("Syntax error");
}

/** Reads one statement; every method stands for the grammar rule above it. */
export class Parser {
  private readonly tokens: readonly CasToken[];
  private readonly hooks: ParseHooks;
  /** The places of the bars that follow a value and don't mean "such that". */
  private readonly openingBars: ReadonlySet<number>;
  private at = 0;
  /** On inside a bracketed matrix, where blanks and line breaks separate entries. */
  private readonly inMatrix: boolean[] = [false];
  private defining = "";
  /** The parameters of the function whose body is being read. */
  private parameters: readonly string[] = [];
  /** Where the nested form failed: trying it again at every level would double the work with each bracket. */
  private readonly flatMatrices = new Set<number>();
  /** Where a vector stands behind a parameter, for the same reason. */
  private readonly factors = new Set<number>();

  constructor(tokens: readonly CasToken[], hooks: ParseHooks = {}) {
    this.tokens = tokens;
    this.hooks = hooks;
    this.openingBars = openingBars(tokens);
  }

  private get token(): CasToken {
    return this.tokens[this.at]!;
  }

  private get next(): CasToken {
    return this.tokens[Math.min(this.at + 1, this.tokens.length - 1)]!;
  }

  private get matrixContext(): boolean {
    return this.inMatrix.at(-1)!;
  }

  private isOp(text: string): boolean {
    return this.token.t === "op" && this.token.v === text;
  }

  private isWord(text: string): boolean {
    return this.token.t === "id" && this.token.v.toLowerCase() === text;
  }

  private accept(text: string): boolean {
    if (!this.isOp(text)) return false;
    this.at++;
    return true;
  }

  private endsBracket(bracket: string): boolean {
    return this.isOp(bracket) || this.token.t === "eof";
  }

  /** A closing bracket may be left out at the very end. */
  private close(bracket: string): void {
    if (!this.accept(bracket) && this.token.t !== "eof") casFail("Syntax error");
  }

  private within<T>(matrix: boolean, read: () => T): T {
    this.inMatrix.push(matrix);
    try {
      return read();
    } finally {
      this.inMatrix.pop();
    }
  }

  /** Reads a form that may turn out to be another one; then reading starts again where it began. */
  private attempt<T>(read: () => T | null): T | null {
    const start = this.at;
    try {
      const result = read();
      if (result !== null) return result;
    } catch (failure) {
      if (!isSyntaxError(failure)) throw failure;
    }
    this.at = start;
    return null;
  }

  private name(): string {
    const { t, v } = this.token;
    if (t !== "id" || v.startsWith('"')) casFail("Syntax error");
    this.at++;
    return v.toLowerCase();
  }

  // statement: define | delvar | indexed store | name := body | withExpr { arrow name }
  statement(): Expr {
    const result = this.openStatement();
    if (this.token.t !== "eof") casFail("Syntax error");
    return result;
  }

  private openStatement(): Expr {
    if (this.isWord("define") && this.next.t === "id") {
      this.at++;
      const target = this.definitionTarget();
      if (!this.accept("=") && !this.accept(":=")) casFail("Syntax error");
      return fnOf("_define", target, this.body(target));
    }
    if (this.isWord("delvar") && this.next.t === "id") {
      this.at++;
      const names = [sym(this.name())];
      while (this.accept(",")) names.push(sym(this.name()));
      return callOf("_delvar", names);
    }
    const special = this.token.t === "id" ? (this.indexedStore() ?? this.assignment()) : null;
    if (special) return special;
    let value = this.withExpr();
    while (this.token.t === "op" && ARROWS.has(this.token.v)) {
      this.at++;
      value = fnOf("_store", sym(this.name()), value);
    }
    return value;
  }

  private indexedStore(): Expr | null {
    if (this.next.v !== "[" || this.next.t !== "op" || this.next.sp) return null;
    const found = this.attempt(() => {
      const name = this.name();
      this.at++;
      const indices = this.indexArgs("]");
      return this.accept(":=") ? ([name, indices] as const) : null;
    });
    return found && fnOf("_setidx", sym(found[0]), listOf(found[1]), this.withExpr());
  }

  private assignment(): Expr | null {
    const target = this.attempt(() => {
      const read = this.definitionTarget();
      return this.accept(":=") ? read : null;
    });
    return target && fnOf("_define", target, this.body(target), sym("_assign"));
  }

  // defLhs: name [ "(" [ name { "," name } ] ")" ]
  private definitionTarget(): Expr {
    const name = this.name();
    if (!this.accept("(")) return sym(name);
    const parameters: Expr[] = [];
    if (!this.isOp(")")) {
      do parameters.push(sym(this.name()));
      while (this.accept(","));
    }
    if (!this.accept(")")) casFail("Syntax error");
    return callOf(name, parameters);
  }

  private body(target: Expr): Expr {
    this.defining = target.k === "fn" ? target.f : "";
    this.parameters = target.k === "fn" ? target.a.map((name) => (name.k === "sym" ? name.s : "")) : [];
    return this.withExpr();
  }

  // withExpr: orExpr { "|" orExpr }, where no absolute value opens
  withExpr(): Expr {
    let value = this.orExpr();
    while (!this.openingBars.has(this.at) && this.accept("|")) value = fnOf("_with", value, this.orExpr());
    return value;
  }

  // orExpr: andExpr { ( "or" | "xor" ) andExpr }
  private orExpr(): Expr {
    let value = this.andExpr();
    for (;;) {
      if (this.isWord("or")) {
        this.at++;
        value = logicOf("or", [value, this.andExpr()]);
      } else if (this.isWord("xor")) {
        this.at++;
        value = fnOf("xor", value, this.andExpr());
      } else return value;
    }
  }

  // andExpr: notExpr { "and" notExpr }
  private andExpr(): Expr {
    let value = this.notExpr();
    while (this.isWord("and")) {
      this.at++;
      value = logicOf("and", [value, this.notExpr()]);
    }
    return value;
  }

  // notExpr: "not" notExpr | relExpr
  private notExpr(): Expr {
    if (!this.isWord("not")) return this.relExpr();
    this.at++;
    return notOf(this.notExpr());
  }

  private relation(): RelationOperator | undefined {
    return this.token.t === "op" ? RELATIONS.get(this.token.v) : undefined;
  }

  // relExpr: catExpr [ relation catExpr [ relation of the same direction catExpr ] ]
  private relExpr(): Expr {
    const left = this.catExpr();
    const op = this.relation();
    if (op === undefined) return left;
    this.at++;
    const middle = this.catExpr();
    const first = relOf(op, left, middle);
    const second = this.relation();
    if (second === undefined || DIRECTION[op] === undefined || DIRECTION[op] !== DIRECTION[second])
      return first;
    this.at++;
    const last = this.catExpr();
    if ((middle.facts & FACT_RANDOM) === 0) return logicOf("and", [first, relOf(second, middle, last)]);
    // 1<randint(1,6)<4 speaks of one throw.
    const thrown = sym("_thrown");
    const isBetween = logicOf("and", [relOf(op, left, thrown), relOf(second, thrown, last)]);
    return fnOf("_with", isBetween, relOf("=", thrown, middle));
  }

  // catExpr: rangeExpr { "&" rangeExpr }
  private catExpr(): Expr {
    let value = this.rangeExpr();
    while (this.accept("&")) value = fnOf("_cat", value, this.rangeExpr());
    return value;
  }

  private startsRange(): boolean {
    return this.isOp(":") && !(this.matrixContext && this.token.nl);
  }

  // rangeExpr: addExpr [ ":" addExpr [ ":" addExpr ] ]
  private rangeExpr(): Expr {
    const parts = [this.addExpr()];
    while (parts.length < 3 && this.startsRange()) {
      this.at++;
      parts.push(this.addExpr());
    }
    return parts.length === 1 ? parts[0]! : callOf("_range", parts);
  }

  /** [1 -2] has two entries, [1 - 2] has one. */
  private endsEntry(): boolean {
    return this.matrixContext && (this.token.nl === true || (this.token.sp === true && !this.next.sp));
  }

  // addExpr: mulExpr { ( "+" | "-" ) mulExpr }
  private addExpr(): Expr {
    const terms = [this.mulExpr()];
    while ((this.isOp("+") || this.isOp("-")) && !this.endsEntry()) {
      const isMinus = this.isOp("-");
      this.at++;
      const term = this.mulExpr();
      terms.push(isMinus ? negated(term) : term);
    }
    return sumOf(terms);
  }

  private startsImplicit(): boolean {
    const { t, v, sp, nl } = this.token;
    if (this.matrixContext && (sp || nl)) return false;
    if (t === "num") return true;
    if (t === "id") return !WORD_OPERATORS.has(v.toLowerCase());
    return t === "op" && (IMPLICIT_STARTS.has(v) || this.openingBars.has(this.at));
  }

  // mulExpr: unary { ( "*" | "/" | "\" | ".*" | "./" ) unary | implicit powExpr }
  private mulExpr(): Expr {
    const first = this.unary();
    // A leading minus belongs to the whole product, so it must not be multiplied into a sum that follows it.
    let factors: Expr[] = first.k === "mul" && first.a[0] === minusOneExpr ? [...first.a] : [first];
    for (;;) {
      const call = this.token.t === "op" ? ELEMENTWISE.get(this.token.v) : undefined;
      if (this.matrixContext && this.token.nl) break;
      if (this.accept("*")) factors.push(this.unary());
      else if (this.accept("/"))
        factors.push(...splitNumber(this.unary()).map((part) => powOf(part, minusOneExpr)));
      else if (call) {
        this.at++;
        factors = [fnOf(call, productOf(factors), this.unary())];
      } else if (this.startsImplicit()) factors.push(this.powExpr());
      else break;
    }
    return productOf(factors.length === 1 ? factors : factors.flatMap(splitNumber));
  }

  // unary: ( "-" | "‾" ) unary | "+" unary | powExpr
  private unary(): Expr {
    if (this.accept("-") || this.accept("‾")) return negated(this.unary());
    return this.accept("+") ? this.unary() : this.powExpr();
  }

  // powExpr: postfix [ ( "^" | ".^" ) [ "-" | "‾" ] powExpr ]
  private powExpr(): Expr {
    const base = this.postfix();
    const isElementwise = this.isOp(".^");
    if (!isElementwise && !this.isOp("^")) return base;
    this.at++;
    const isNegative = this.accept("-") || this.accept("‾");
    const power = this.powExpr();
    const exponent = isNegative ? negated(power) : power;
    return isElementwise ? fnOf("_epow", base, exponent) : powOf(base, exponent);
  }

  // postfix: primary { "!" | "⁻¹" | "%" | "°" | "ᵀ" | "'" | ".'" | index }
  private postfix(): Expr {
    const start = this.token;
    let value = this.primary();
    let isArray = value.k === "mat" || value.k === "list" || this.isArrayName(start);
    for (;;) {
      const { t, v, sp, nl } = this.token;
      if (t !== "op" || (this.matrixContext && nl)) return value;
      if (v === "!") value = fnOf("factorial", value);
      else if (v === "⁻¹") value = powOf(value, minusOneExpr);
      else if (v === "%") value = productOf([value, exactNum(1, 100)]);
      else if (v === "°") value = fnOf("_deg", value);
      else if (v === "ᵀ") value = fnOf("transpose", value);
      else if (v === "'" || v === ".'") value = fnOf("_prime", value);
      else {
        const isIndex =
          v === "[" ? isArray : v === "(" && value.k !== "sym" && isArray && this.hasIndexSeparator();
        if (!isIndex || sp) {
          const item = v === "[" && !sp ? this.itemOfParameter(value) : undefined;
          if (!item) return value;
          value = item;
          isArray = true;
          continue;
        }
        this.at++;
        value = fnOf("_index", value, ...this.indexArgs(v === "[" ? "]" : ")"));
        continue;
      }
      this.at++;
      isArray = false;
      // 12°30 is no product of 360°: the minutes lack their mark.
      if (v === "°" && this.token.t === "num" && !this.token.sp) casFail("Syntax error");
    }
  }

  /** l[2] in f(l):=l[2] is an item, while t[3,4] in [1,2]+t[3,4] multiplies a vector. */
  private itemOfParameter(value: Expr): Expr | undefined {
    const start = this.at;
    if (value.k !== "sym" || !this.parameters.includes(value.s) || this.factors.has(start)) return undefined;
    const place = this.primary();
    const [entry, ...others] = place.k === "mat" ? place.rows.flat() : [];
    if (entry && others.length === 0) return fnOf("_index", value, entry);
    this.at = start;
    this.factors.add(start);
    return undefined;
  }

  /** The token can also begin a value such as (2·k), which no name is stored for. */
  private isArrayName(token: CasToken): boolean {
    return (
      (token.t === "id" || token.v === "(") && this.hooks.isStoredArray?.(token.v.toLowerCase()) === true
    );
  }

  // primary: number | "(" withExpr ")" | constant | root | list | matrix | "|" addExpr "|" | string | name
  private primary(): Expr {
    const { t, v } = this.token;
    if (t === "num") {
      this.at++;
      return numberLiteral(v);
    }
    if (t === "id") return v.startsWith('"') ? this.string() : this.named();
    if (t === "eof") casFail("Syntax error");
    this.at++;
    const root = ROOTS.get(v);
    if (root) return powOf(this.isOp("(") ? this.primary() : this.postfix(), root);
    switch (v) {
      case "(": {
        const value = this.within(false, () => this.withExpr());
        this.close(")");
        return value;
      }
      case "π":
        return piExpr;
      case "∞":
        return infExpr;
      case "∫":
      case "Σ":
      case "Π":
        if (!this.accept("(")) casFail("Syntax error");
        return callOf(functionAliases.get(v)!, this.args(")"));
      case "{":
        return listOf(this.args("}"));
      case "[":
        return this.matrix();
      case "|": {
        const value = this.within(false, () => this.addExpr());
        this.close("|");
        return fnOf("abs", value);
      }
      default:
        return casFail("Syntax error");
    }
  }

  private string(): Expr {
    const text = this.token.v.slice(1);
    this.at++;
    return strOf(text);
  }

  private named(): Expr {
    const name = this.name();
    const constant = CONSTANT_NAMES.get(name);
    if (constant) return constant;
    // ln|x|: the name of a function has no value to multiply.
    if (knownFunctions.has(name) && this.openingBars.has(this.at)) return callOf(name, [this.powExpr()]);
    const isSeparated = this.matrixContext && this.token.sp === true && !knownFunctions.has(name);
    const isCall = this.isOp("(") && !isSeparated;
    if (!isCall) return name === "e" ? eExpr : name === "i" ? iExpr : sym(name);
    const target = this.callTarget(name);
    if (target !== null) {
      this.at++;
      return callOf(target, this.args(")"));
    }
    if (this.hooks.isIndexable?.(name) || this.hasIndexSeparator()) {
      this.at++;
      return fnOf("_index", sym(name), ...this.indexArgs(")"));
    }
    return name === "e" ? eExpr : name === "i" ? iExpr : sym(name);
  }

  /**
   * The function that a name before a parenthesis calls, or null. A person's own function goes before an
   * alias of the same name when it takes that many arguments: after d(t):=5t², d(3) is 45.
   */
  private callTarget(name: string): string | null {
    const alias = functionAliases.get(name);
    if (name === this.defining) return name;
    if (this.hooks.isUserFn?.(name, alias === undefined ? undefined : this.countArguments())) return name;
    if (alias !== undefined) return alias;
    if (knownFunctions.has(name)) return name;
    return !this.hooks.isIndexable?.(name) && this.hooks.isUndefinedFn?.(name) ? name : null;
  }

  /** Calls back for every token between the current "(" and its partner, with its nesting depth. */
  private scanParenthesis(visit: (token: CasToken, depth: number) => boolean): boolean {
    let depth = 0;
    for (let i = this.at; i < this.tokens.length; i++) {
      const token = this.tokens[i]!;
      if (token.t === "op" && "([{".includes(token.v)) depth++;
      else if (token.t === "op" && ")]}".includes(token.v) && --depth === 0) return false;
      if (visit(token, depth)) return true;
    }
    return false;
  }

  private hasIndexSeparator(): boolean {
    return this.scanParenthesis(({ t, v }, depth) => depth === 1 && t === "op" && (v === "," || v === ":"));
  }

  private countArguments(): number {
    let commas = 0;
    let isEmpty = true;
    this.scanParenthesis(({ t, v }, depth) => {
      if (depth === 1 && t === "op" && v === ",") commas++;
      if (t !== "eof" && !(depth === 1 && v === "(")) isEmpty = false;
      return false;
    });
    return isEmpty ? 0 : commas + 1;
  }

  // args: [ withExpr { "," withExpr } ] and the closing bracket
  private args(bracket: string): Expr[] {
    return this.within(false, () => {
      const items: Expr[] = [];
      if (this.accept(bracket)) return items;
      do items.push(this.withExpr());
      while (this.accept(","));
      this.close(bracket);
      return items;
    });
  }

  // indexArgs: item { "," item }, where a lone ":" stands for the whole dimension
  private indexArgs(bracket: string): Expr[] {
    return this.within(false, () => {
      const items: Expr[] = [];
      if (this.accept(bracket)) return items;
      do {
        const { t, v } = this.next;
        if (this.isOp(":") && (t === "eof" || v === "," || v === bracket)) {
          this.at++;
          items.push(fnOf("_all"));
        } else items.push(this.withExpr());
      } while (this.accept(","));
      this.close(bracket);
      return items;
    });
  }

  private matrix(): Expr {
    const start = this.at;
    const mayNest = this.isOp("[") && !this.flatMatrices.has(start);
    const nested = mayNest ? this.attempt(() => this.nestedRows()) : null;
    if (nested === null) this.flatMatrices.add(start);
    return checkedMatrix(nested ?? this.flatRows());
  }

  // nestedRows: { "[" item { separator item } "]" [ "," ] } "]"
  private nestedRows(): Expr[][] {
    return this.within(true, () => {
      const rows: Expr[][] = [];
      while (this.accept("[")) {
        const row: Expr[] = [];
        while (!this.endsBracket("]")) {
          row.push(this.withExpr());
          if (this.accept(",") && this.isOp("]")) casFail("Syntax error");
        }
        this.close("]");
        rows.push(row);
        this.accept(",");
      }
      this.close("]");
      return rows;
    });
  }

  // flatRows: item { ( "," | blank | ";" | newline ) item } [ ";" ] "]"
  private flatRows(): Expr[][] {
    return this.within(true, () => {
      const rows: Expr[][] = [[]];
      while (!this.endsBracket("]")) {
        rows.at(-1)!.push(this.withExpr());
        if (this.accept(",")) {
          if (this.isOp("]")) casFail("Syntax error");
          continue;
        }
        const isNewRow = this.accept(";") || this.token.nl === true;
        if (this.endsBracket("]")) break;
        if (isNewRow) rows.push([]);
        else if (!this.token.sp) casFail("Syntax error");
      }
      this.close("]");
      if (rows.length === 1 && rows[0]!.length === 0) casFail("Syntax error");
      return rows;
    });
  }
}

/**
 * A number before a sum within a longer product or a denominator. Left together, the simplifier would multiply them
 * out, and a printed 1/(5·(x+y)) would come back as 1/(5·x+5·y).
 */
function splitNumber(x: Expr): readonly Expr[] {
  return x.k === "mul" && x.a.length === 2 && x.a[0]!.k === "num" && x.a[1]!.k === "add" ? x.a : [x];
}

function numberLiteral(text: string): Expr {
  try {
    const value = numOf(parseDecimal(text));
    return /[.e]/.test(text) ? fnOf("_dec", value) : value;
  } catch {
    // The token has the form of a number, so only its size can be wrong.
    return casFail("Too complex");
  }
}

function negated(x: Expr): Expr {
  if (x.k === "num") return numOf(ratNeg(x.q));
  if (x.k === "fn" && x.f === "_dec" && x.a[0]!.k === "num") return fnOf("_dec", numOf(ratNeg(x.a[0]!.q)));
  return productOf([minusOneExpr, x]);
}

/** An entry that may stand for a block of several rows and columns. */
const mayBeBlock = (x: Expr): boolean =>
  x.k === "mat" || x.k === "sym" || (x.k === "fn" && x.f.startsWith("_") && x.f !== "_dec");

function checkedMatrix(rows: Expr[][]): Expr {
  const width = rows[0]?.length ?? 0;
  const isUneven = rows.some((row) => row.length !== width);
  if (width === 0 || (isUneven && !rows.some((row) => row.some(mayBeBlock)))) casFail("Dimension error");
  return matOf(rows);
}

/** One statement of the input language as a raw tree. Every failure is a `CasError`. */
export function parse(text: string, hooks: ParseHooks = {}): Expr {
  try {
    const tokens = tokenizeCas(text);
    if (tokens[0]!.t === "eof") casFail("Syntax error");
    return new Parser(tokens, hooks).statement();
  } catch (failure) {
    throw toCasError(failure);
  }
}
