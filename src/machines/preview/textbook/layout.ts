/*
 * Turns a typed line into a tree of math nodes. textbookLayout parses the text, and layoutOf walks
 * the expression, leaving binary operators and functions to helpers that call it again for their
 * operands. withCursor then goes down the right edge of the finished tree and returns a copy that
 * holds the cursor.
 */
import type { MathNode } from "../../../base/mathNode.ts";
import type { Expression } from "../language/expression.ts";
import { parseExpression } from "../language/parse.ts";

/**
 * Empty pieces are dropped, so a missing operand or an unclosed parenthesis leaves no gap, and the
 * last piece is one that withCursor can follow.
 */
function row(...pieces: MathNode[]): MathNode {
  return { t: "row", c: pieces.filter((piece) => piece !== "") };
}

/** A fraction bar and a raised exponent group by themselves. */
function withoutParentheses(expression: Expression): Expression {
  // An open parenthesis stays visible: 1/(2 keeps its sign below the bar until the ) is typed, and
  // then a bare 2 stands there.
  return expression.k === "paren" && expression.closed ? expression.a : expression;
}

/** What stands below an exponent: e² needs parentheses to be squared. */
function baseLayout(expression: Expression): MathNode {
  const layout = layoutOf(expression);
  return typeof layout === "object" && layout.t === "sup" ? row("(", layout, ")") : layout;
}

function binaryLayout({ op, a, b }: Extract<Expression, { k: "bin" }>): MathNode {
  switch (op) {
    case "/":
      return { t: "frac", n: layoutOf(withoutParentheses(a)), d: layoutOf(withoutParentheses(b)) };
    case "^":
      return { t: "sup", b: baseLayout(a), e: layoutOf(withoutParentheses(b)) };
    default:
      // A · isn't drawn; its operands stand side by side, as in 2x.
      return row(layoutOf(a), op === "·" ? "" : op, layoutOf(b));
  }
}

function functionLayout({ f, a, closed }: Extract<Expression, { k: "fn" }>): MathNode {
  const argument = layoutOf(a);
  switch (f) {
    case "√":
      return { t: "sqrt", c: argument };
    case "abs":
      return { t: "abs", c: argument };
    case "10^":
    case "e^":
      // Cuts the ^ off the name, so "10^" leaves the base 10 with the argument raised.
      return { t: "sup", b: f.slice(0, -1), e: argument };
    default:
      return row(`${f}(`, argument, closed ? ")" : "");
  }
}

const exponents = { "²": "2", "³": "3", "⁻¹": "−1" } as const;

function layoutOf(expression: Expression): MathNode {
  switch (expression.k) {
    case "n":
      return expression.src;
    case "empty":
      return "";
    case "v":
      return expression.name === "X" ? "x" : expression.name;
    case "neg":
      return row("−", layoutOf(expression.a));
    case "paren":
      return row("(", layoutOf(expression.a), expression.closed ? ")" : "");
    case "post": {
      const { op, a } = expression;
      // The factorial sign stays on the line; the other postfix operators become a raised
      // exponent.
      return op === "!" ? row(layoutOf(a), "!") : { t: "sup", b: baseLayout(a), e: exponents[op] };
    }
    case "bin":
      return binaryLayout(expression);
    case "fn":
      return functionLayout(expression);
  }
}

/** The line as it stands in a textbook; as typed while it makes no sense yet. */
export function textbookLayout(text: string): MathNode {
  try {
    return layoutOf(parseExpression(text));
  } catch {
    // A plain string is a node too, so withCursor can still put the cursor behind it.
    return text;
  }
}

/** Puts the cursor where the next character goes: inside what is still open at the end. */
export function withCursor(node: MathNode): MathNode {
  const cursor: MathNode = { t: "cursor" };
  // An empty slot, such as a denominator not yet typed, becomes the cursor alone.
  if (node === "") return cursor;
  if (typeof node === "string") return row(node, cursor);
  switch (node.t) {
    case "frac":
      return { ...node, d: withCursor(node.d) };
    case "sup":
      return { ...node, e: withCursor(node.e) };
    case "sqrt":
      return { ...node, c: withCursor(node.c) };
    case "row":
      // A row without pieces has no last one; the empty string stands in for it and turns into the
      // cursor.
      return row(...node.c.slice(0, -1), withCursor(node.c.at(-1) ?? ""));
    default:
      return row(node, cursor);
  }
}
