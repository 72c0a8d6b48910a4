import { type ExprNode, parseExpr, raiseCalcError, tokenizeExpr } from "../../numeric/index.ts";
import { graphFunctions } from "../examples/sampleSpecCurves.ts";

type OperationNode = Extract<ExprNode, { t: "bin" }>;

/** How tightly things hold together, the loosest first. */
const [OR, AND, COMPARISON, SUM, PRODUCT, SIGN, POWER, FACTOR] = [0, 1, 2, 3, 4, 5, 6, 7] as const;

const levels: Partial<Readonly<Record<OperationNode["op"], number>>> = {
  or: OR,
  xor: OR,
  and: AND,
  "=": COMPARISON,
  "≠": COMPARISON,
  "<": COMPARISON,
  ">": COMPARISON,
  "≤": COMPARISON,
  "≥": COMPARISON,
  "+": SUM,
  "-": SUM,
  "*": PRODUCT,
  "/": PRODUCT,
  "^": POWER,
};

interface Written {
  readonly text: string;
  readonly level: number;
  /** Whether another factor may follow without a sign: behind 1/2 or a power, some models read it into them. */
  readonly isOpen?: boolean;
}

/**
 * Factors side by side that are a product on every model: 2X, 2(X+1), Xsin(X), (X+1)(X-1). Others see a call in
 * X(X+1), one name in eX, and a bound of the window in Xmax(X,1).
 */
const sideBySide = /^(?:[\dXTθπ](?:(?!max|min)[a-z][A-Za-z^]|[√∛])|\d(?:max|min|[(XTθπ])|π[XTθ]|\)\()/;

const inParentheses = (text: string): Written => ({ text: `(${text})`, level: FACTOR, isOpen: true });

/** Without the mark of a power of ten, which not every model tells from the number e. */
function numberText(digits: string): Written {
  const [mantissa = "", exponent] = digits.split("e");
  if (exponent === undefined) return { text: digits, level: FACTOR, isOpen: true };
  const text = String(Number(digits));
  if (!text.includes("e")) return { text, level: FACTOR, isOpen: true };
  return { text: `${mantissa}*10^(${exponent})`, level: PRODUCT };
}

class FunctionWriter {
  /** Functions as they were spelled, by their place. */
  private readonly names: ReadonlyMap<number | undefined, string>;

  constructor(text: string) {
    this.names = new Map(
      tokenizeExpr(text, graphFunctions).map(({ pos, end, paren }) => [
        pos,
        text.slice(pos, paren ? end - 1 : end),
      ]),
    );
  }

  write(node: ExprNode): Written {
    switch (node.t) {
      case "num":
        return numberText(node.v);
      case "var":
        return { text: node.name, level: FACTOR, isOpen: true };
      case "const":
        return { text: node.name, level: FACTOR, isOpen: node.name === "π" };
      case "call": {
        const args = node.args.map((part) => this.write(part).text);
        return { text: `${this.names.get(node.pos)}(${args.join(",")})`, level: FACTOR, isOpen: true };
      }
      case "neg": {
        const { text, isOpen } = this.at(POWER, node.a);
        return { text: `-${text}`, level: SIGN, isOpen };
      }
      case "post":
        return { text: this.at(FACTOR, node.a).text + node.op, level: POWER };
      case "bin":
        return this.operation(node);
      default:
        return raiseCalcError("SYNTAX", node.pos);
    }
  }

  /** In parentheses where it holds together more loosely than its place asks for. */
  private at(level: number, node: ExprNode): Written {
    const written = this.write(node);
    return written.level < level ? inParentheses(written.text) : written;
  }

  private operation(node: OperationNode): Written {
    const { op, a, b } = node;
    const level = levels[op] ?? raiseCalcError("SYNTAX", node.pos);
    if (level === POWER) return this.power(node);
    if (level === PRODUCT) return this.product(node);
    if (a.t === "bin" && /[<>≤≥]/.test(op) && /[<>≤≥]/.test(a.op)) {
      // 0<X<2 would compare the 1 of a true 0<X with 2.
      const second = this.write({ ...node, a: a.b });
      return { text: `${this.at(PRODUCT, a).text}*(${second.text})`, level: PRODUCT };
    }
    const right = this.at(level + 1, b);
    const { text } = right.text.startsWith("-") ? inParentheses(right.text) : right;
    const sign = /[a-z]/.test(op) ? ` ${op} ` : op;
    return { text: this.at(level, a).text + sign + text, level };
  }

  private product({ op, a, b, implicit }: OperationNode): Written {
    const left = this.at(PRODUCT, a);
    const right = this.at(POWER, b);
    const isBeside = implicit && left.isOpen && sideBySide.test(left.text.slice(-1) + right.text);
    return {
      text: left.text + (isBeside ? "" : op) + right.text,
      level: PRODUCT,
      isOpen: isBeside && right.isOpen,
    };
  }

  private power({ a, b }: OperationNode): Written {
    const base = this.at(FACTOR, a).text;
    const exponent = this.write(b).text;
    const isShort = base !== "e" && /^(?:[\d.]+|[XTθ])$/.test(exponent);
    return { text: `${base}^${isShort ? exponent : `(${exponent})`}`, level: POWER };
  }
}

/**
 * A function in a spelling that every model reads alike: 1/2*X^2 for 1/2X^2, which is 1/(2X^2) on some, and e^(-X^2)
 * for e^-X^2. As it is where it holds something else than numbers and functions.
 */
export function writtenFunction(text: string): string {
  try {
    // A tower of powers goes up from the right, also that of e^(X)^2, where e^( would be a function.
    const separated = text.replace(/(?<=e|(?<![\d.])10)\^/g, " ^");
    const { text: written, level } = new FunctionWriter(separated).write(
      parseExpr(separated, {}, graphFunctions),
    );
    // Parentheses tell that a comparison counts as 1 or 0.
    return level < SUM ? `(${written})` : written;
  } catch {
    return text;
  }
}
