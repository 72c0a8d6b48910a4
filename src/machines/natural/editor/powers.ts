import type { MathNode } from "../../../base/mathNode.ts";
import { isMarkSign, isSuperscript } from "./operands.ts";

export const CURSOR: MathNode = { t: "cursor" };

export const joined = (nodes: readonly MathNode[]): MathNode =>
  nodes.length === 1 ? nodes[0]! : { t: "row", c: nodes };

export const inParentheses = (node: MathNode): MathNode => ({ t: "row", c: ["(", node, ")"] });

/** An exponent that is raised itself. */
const asBase = (exponent: MathNode): MathNode =>
  typeof exponent === "string" ? exponent : inParentheses(exponent);

/** The cursor, taken from the end of the row when it stands there. */
export const takeCursor = (nodes: MathNode[]): MathNode[] =>
  nodes.at(-1) === CURSOR ? nodes.splice(-1) : [];

/** Where the list or matrix begins that ends at a node; the node itself when it ends none. */
function bracketStart(nodes: readonly MathNode[], end: number): number {
  let depth = 0;
  for (let at = end; at >= 0; at--) {
    if (nodes[at] === "]" || nodes[at] === "}") depth++;
    else if (nodes[at] === "[" || nodes[at] === "{") depth--;
    if (depth === 0) return at;
  }
  return end;
}

/** Takes the base of a power out of the row: what stands before it, with the cursor that stands between them. */
export function takeBase(nodes: MathNode[]): MathNode {
  const cursor = takeCursor(nodes);
  let end = nodes.length - 1;
  while (end > 0 && isMarkSign(nodes[end])) end--;
  const marks = nodes.splice(end + 1);
  const base = nodes.length > 0 ? joined(nodes.splice(bracketStart(nodes, end))) : "";
  // (2²)³ and (eˣ)², which without parentheses would look like 2²³ and eˣ².
  const isRaised = marks.some(isSuperscript) || (typeof base !== "string" && base.t === "sup");
  const marked = joined([base, ...marks]);
  return joined([isRaised ? inParentheses(marked) : marked, ...cursor]);
}

/**
 * A power with whatever is raised directly behind it. Evaluators read that from the right, so 2^3 with a further ^2
 * is drawn as 2 to the 3², not as 2³².
 */
export class PowerTower {
  private readonly parts: MathNode[];

  constructor(nodes: MathNode[], exponent: MathNode) {
    this.parts = [takeBase(nodes), exponent];
  }

  raise(exponent: MathNode, cursor: readonly MathNode[]): void {
    this.parts.push(joined([asBase(this.parts.pop()!), ...cursor]), exponent);
  }

  /** A mark such as ² belongs to the last exponent. */
  mark(sign: string, cursor: readonly MathNode[]): void {
    this.parts.push(joined([asBase(this.parts.pop()!), ...cursor, sign]));
  }

  node(): MathNode {
    return this.parts.reduceRight((e, b) => ({ t: "sup", b, e }));
  }
}
