import { boundedSign, type MathNode } from "../../base/mathNode.ts";

/** A piece of a row's linear text; a fraction must not run into a digit beside it. */
interface Piece {
  readonly text: string;
  readonly isFraction: boolean;
}

function rowPieces(node: MathNode): readonly Piece[] {
  if (typeof node !== "string" && node.t === "row") return node.c.flatMap(rowPieces);
  const text = mathNodeText(node);
  return text === "" ? [] : [{ text, isFraction: typeof node !== "string" && node.t === "frac" }];
}

function joinPieces(pieces: readonly Piece[]): string {
  let joined = "";
  let afterFraction = false;
  for (const { text, isFraction } of pieces) {
    // 2 and 1/3 side by side are a mixed number, never 21/3.
    const wouldMerge = (isFraction && /[\d.]$/.test(joined)) || (afterFraction && /^[\d.]/.test(text));
    joined += wouldMerge ? ` ${text}` : text;
    afterFraction = isFraction;
  }
  return joined;
}

/** A pair of brackets around everything, with none inside. */
const bracketed = /^(?:\([^()]*\)|\[[^[\]]*\]|\{[^{}]*\})$/;

function operand(node: MathNode): string {
  if (typeof node === "string" && /^[\w.π−-]*$/.test(node)) return node;
  const text = mathNodeText(node);
  return bracketed.test(text) ? text : `(${text})`;
}

/** The node as one line of text such as (a+b)/2, for copying. */
export function mathNodeText(node: MathNode): string {
  if (typeof node === "string") return node;
  switch (node.t) {
    case "row":
      return joinPieces(rowPieces(node));
    case "frac":
      return `${operand(node.n)}/${operand(node.d)}`;
    case "sup":
      return `${operand(node.b)}^${operand(node.e)}`;
    case "sub": {
      const bounded = boundedSign(node);
      // ∫_0^3 and Σ_(x=1)^4, as other programs read them.
      if (bounded) return `${mathNodeText(bounded.sign)}_${operand(bounded.lower)}^${operand(bounded.upper)}`;
      return `${operand(node.b)}_${operand(node.s)}`;
    }
    case "sqrt":
      return `√(${mathNodeText(node.c)})`;
    case "root":
      return `root(${mathNodeText(node.i)}, ${mathNodeText(node.c)})`;
    case "abs":
      return `|${mathNodeText(node.c)}|`;
    case "cursor":
    case "hl":
      return "";
  }
}
