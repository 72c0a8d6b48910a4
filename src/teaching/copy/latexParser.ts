/*
 * Turns the tokens of calculator text into LaTeX by recursive descent, building the output while
 * reading and keeping no syntax tree. Each level of precedence has a method that calls the next
 * tighter one, from relations through sums, products, fractions and powers down to single
 * operands, and brackets lead back to the top. The methods share one position in the tokens, so an
 * instance reads its list once. A TexPiece carries, besides its LaTeX, what the level above needs
 * to decide about parentheses. Callers run expr() and then done(), since expr() stops without an
 * error at a token it can't continue with.
 */
import type { CalcToken } from "./calcTokens.ts";
import { escapeText, operatorLatex, powerOfTen, rootLatex, symbolsToLatex } from "./latexSymbols.ts";

export interface TexPiece {
  readonly tex: string;
  /** For a group in parentheses with one argument: its content without them. */
  readonly inner: string | null;
  /** Ends in an exponent, which a further one would seem to continue. */
  readonly isRaised?: boolean;
}

/**
 * The blank after a command ends its name, so that x≤y gives \le y and not \ley.
 */
const relations: Readonly<Record<string, string>> = {
  "≠": "\\ne ",
  "!=": "\\ne ",
  "≤": "\\le ",
  "<=": "\\le ",
  "≥": "\\ge ",
  ">=": "\\ge ",
  "→": "\\to ",
  "->": "\\to ",
  "=": "=",
  "<": "<",
  ">": ">",
};
/**
 * These count as signs before an operand. sum() leaves out the raised ⁻, so that one never
 * subtracts.
 */
const minusSigns = ["-", "−", "⁻"] as const;
/**
 * An entry that starts with ^ makes its result raised, so a further postfix or power puts
 * parentheses around it; ! and % don't.
 */
const postfixes: Readonly<Record<string, string>> = {
  "⁻¹": "^{-1}",
  "²": "^{2}",
  "³": "^{3}",
  "!": "!",
  "°": "^{\\circ}",
  ᵀ: "^{T}",
  ʳ: "^{r}",
  "%": "\\%",
};

const plain = (tex: string): TexPiece => ({ tex, inner: null });
const raised = (tex: string): TexPiece => ({ tex, inner: null, isRaised: true });
const inParentheses = (tex: string): TexPiece => ({ tex: `\\left(${tex}\\right)`, inner: tex });
/** What an exponent or another sign can be put on. */
const closed = (piece: TexPiece): TexPiece => (piece.isRaised ? inParentheses(piece.tex) : piece);
/** What stands inside braces, where parentheses aren't needed. */
const bare = (piece: TexPiece): string => piece.inner ?? piece.tex;

/** Reads calculator text with the usual precedence. Throws on a syntax error. */
export class LatexExprParser {
  private readonly tokens: readonly CalcToken[];
  private readonly powersFromRight: boolean;
  /**
   * Index of the next unread token. args() can move it one past the end when a bracket was left
   * open, so done() compares with >=.
   */
  private position = 0;

  /** Models differ in what 2^3^2 is: the square of 8 or, from the right, 2 to the 9. */
  constructor(tokens: readonly CalcToken[], powersFromRight: boolean) {
    this.tokens = tokens;
    this.powersFromRight = powersFromRight;
  }

  done(): boolean {
    return this.position >= this.tokens.length;
  }

  // expr = sum { relation sum }
  expr(): string {
    let tex = this.sum();
    for (;;) {
      const relation = this.takeOp(...Object.keys(relations));
      if (relation === null) return tex;
      tex += relations[relation] + this.sum();
    }
  }

  // sum = term { ("+" | "-") term }
  private sum(): string {
    let tex = this.term().tex;
    for (;;) {
      const sign = this.takeOp("+", "-", "−");
      if (sign === null) return tex;
      tex += (sign === "+" ? "+" : "-") + this.term().tex;
    }
  }

  // term = unary { ["*" | "/" | "÷"] unary }
  private term(): TexPiece {
    // Products with and without a sign rank alike and group from the left: 1/2x becomes
    // \frac{1}{2}x.
    let left = this.unary();
    for (;;) {
      const sign = this.takeOp("*", "×", "·", "/", "÷");
      if (sign === null && !this.startsFactor()) return left;
      const right = this.unary();
      left = plain(sign === null ? juxtapose(left.tex, right.tex) : combine(sign, left, right));
    }
  }

  // unary = { sign } fraction
  private unary(): TexPiece {
    // The sign is taken before the power is read, so -2^2 is the negative of 2^2. A plus sign
    // leaves no trace in the output.
    if (this.takeOp(...minusSigns) !== null) return plain(`-${this.unary().tex}`);
    if (this.takeOp("+") !== null) return this.unary();
    return this.fraction();
  }

  // fraction = power [ "⌟" power [ ("⌟" | "/") power ] ], where 1⌟2⌟3 and 1⌟2/3 are mixed numbers
  private fraction(): TexPiece {
    const first = this.power();
    if (this.takeOp("⌟") === null) return first;
    const second = this.power();
    // The slash has to be taken here: 1⌟3/4 is 1\frac{3}{4}, whereas term() would divide all of
    // 1⌟3 by 4. With one separator, 3⌟4 is a plain fraction.
    if (this.takeOp("⌟", "/") === null) return plain(combine("/", first, second));
    return plain(first.tex + combine("/", second, this.power()));
  }

  // power = postfix { ("^" | "ˣ√") unaryNoImplicit }
  private power(start?: TexPiece): TexPiece {
    let left = this.postfix(start);
    for (;;) {
      const sign = this.takeOp("^", "ˣ√");
      if (sign === null) return left;
      const right = bare(this.unaryNoImplicit());
      // For a root the left side is the index: 3ˣ√8 gives \sqrt[3]{8}. For a power, a left side
      // that already ends in an exponent is put in parentheses, as LaTeX rejects a double
      // superscript.
      left = sign === "^" ? raised(`{${closed(left).tex}}^{${right}}`) : plain(rootLatex(bare(left), right));
    }
  }

  /**
   * Reads an exponent or a radicand, which may have a sign but ends before a factor without one:
   * in 2^-3x the x is left to term().
   */
  private unaryNoImplicit(): TexPiece {
    if (this.takeOp(...minusSigns) !== null) return plain(`-${this.unaryNoImplicit().tex}`);
    // power() takes all further carets into this operand; postfix() leaves them to the loop of the
    // caller, which groups from the left.
    return this.powersFromRight ? this.power() : this.postfix();
  }

  /**
   * The default is evaluated only when no start is passed, so a given operand uses up no token.
   */
  private postfix(start = this.primary()): TexPiece {
    let operand = start;
    while (this.peek()?.k === "post") {
      const { tex, inner } = closed(operand);
      // Anything but a group or a simple run gets braces, so that 5!² becomes {5!}^{2}. 4⁻¹² is
      // closed first and becomes \left(4^{-1}\right)^{2}.
      const isWhole = inner !== null || /^[\w.\\{}]*$/.test(tex);
      const sign = postfixes[this.next().v] ?? "";
      operand = (sign.startsWith("^") ? raised : plain)((isWhole ? tex : `{${tex}}`) + sign);
    }
    return operand;
  }

  private primary(): TexPiece {
    const { k, v } = this.next();
    switch (k) {
      case "num": {
        // 1.5ᴇ-7 splits into 1.5, the sign and 7. The result counts as raised because it ends in
        // the exponent of the ten.
        const [, mantissa = "", sign, digits] = /^([^ᴇE]*)(?:[ᴇE]([-−⁻+]?)(\d+))?$/.exec(v) ?? [];
        return digits === undefined ? plain(mantissa) : raised(mantissa + powerOfTen(sign, digits));
      }
      case "str":
        return plain(`\\text{${escapeText(v)}}`);
      case "id":
        return plain(/^[A-Za-z0-9]{2,}$/.test(v) ? `\\mathrm{${v}}` : symbolsToLatex(v));
      case "fn":
        if (v.endsWith("^") && this.powersFromRight) {
          // e^(2)^(3) is e to the 2³.
          return raised(callLatex(v, bare(this.power(inParentheses(this.args().join(","))))));
        }
        return (v.endsWith("^") ? raised : plain)(callLatex(v, this.args().join(",")));
      case "open":
        return this.group(v);
      case "op":
        // Exact results are written 2√3.
        if (v === "√") return plain(`\\sqrt{${bare(this.primary())}}`);
        throw new SyntaxError(`Unexpected ${v}`);
      default:
        throw new SyntaxError(`Unexpected ${v}`);
    }
  }

  private group(bracket: string): TexPiece {
    if (bracket === "[") return this.matrix();
    const args = this.args();
    const inner = args.join(",");
    if (bracket === "{") return plain(`\\left\\{${inner}\\right\\}`);
    return args.length === 1 ? inParentheses(inner) : plain(`\\left(${inner}\\right)`);
  }

  /** One row, or rows in brackets of their own. */
  private matrix(): TexPiece {
    const rows: string[] = [];
    const isOpening = () => this.peek()?.v === "[" && this.peek()?.k === "open";
    // The outer bracket is already read. Here args() also takes the closing bracket; with inner
    // rows it takes theirs, and the outer one follows if it was typed.
    if (!isOpening()) rows.push(this.args().join(" & "));
    else {
      while (isOpening()) {
        this.next();
        rows.push(this.args().join(" & "));
      }
      if (this.peek()?.k === "close") this.next();
    }
    return plain(`\\begin{bmatrix}${rows.join(" \\\\ ")}\\end{bmatrix}`);
  }

  /** Up to any closing bracket or the end, since calculators close what was left open. */
  private args(): string[] {
    // The caller has read the opening bracket. An empty pair gives no arguments, but nothing after
    // a comma throws in primary().
    const args: string[] = [];
    if (this.peek()?.k === "close") {
      this.next();
      return args;
    }
    for (;;) {
      args.push(this.expr());
      if (this.done() || this.peek()?.k === "close") {
        this.position += 1;
        return args;
      }
      if (this.next().k !== "sep") throw new SyntaxError("A comma is missing");
    }
  }

  private peek(): CalcToken | undefined {
    return this.tokens[this.position];
  }

  private next(): CalcToken {
    const token = this.peek();
    if (!token) throw new SyntaxError("The text ends too early");
    this.position += 1;
    return token;
  }

  /**
   * Moves on only when the token matches. The kind is checked too, so that a string holding "+"
   * isn't taken for a sign.
   */
  private takeOp(...signs: readonly string[]): string | null {
    const token = this.peek();
    if (token?.k !== "op" || !signs.includes(token.v)) return null;
    this.position += 1;
    return token.v;
  }

  /** Whether the next token multiplies without a sign. */
  private startsFactor(): boolean {
    // A minus sign isn't among these, so x -3 goes back to sum() as a difference.
    const token = this.peek();
    return (
      token !== undefined && (["num", "id", "fn", "str"].includes(token.k) || ["(", "√"].includes(token.v))
    );
  }
}

/**
 * Without the dot, 2 3 would read as 23.
 */
function juxtapose(left: string, right: string): string {
  return /\d$/.test(left) && /^\d/.test(right) ? `${left}\\cdot ${right}` : left + right;
}

function combine(sign: string, left: TexPiece, right: TexPiece): string {
  // The fraction bar groups by itself, so (x+1)/(x-1) loses its parentheses; the other signs keep
  // them.
  if (sign === "/") return `\\frac{${bare(left)}}{${bare(right)}}`;
  if (sign === "÷") return `${left.tex}\\div ${right.tex}`;
  return `${left.tex}\\cdot ${right.tex}`;
}

function callLatex(name: string, args: string): string {
  if (name === "√") return `\\sqrt{${args}}`;
  if (name === "³√") return `\\sqrt[3]{${args}}`;
  if (name.endsWith("^")) return `${name}{${args}}`;
  if (name.startsWith("d/d")) return `\\frac{d}{${name.slice(2)}}\\left(${args}\\right)`;
  if (name === "abs") return `\\left|${args}\\right|`;
  const isInverse = name.endsWith("⁻¹");
  const base = isInverse ? name.slice(0, -2) : name;
  // A capital with at most one digit, such as Y1, stays as it is and isn't set as an operator
  // name.
  const latex = /^[A-Z]\d?$/.test(base) ? base : operatorLatex(base);
  return `${latex}${isInverse ? "^{-1}" : ""}\\left(${args}\\right)`;
}
