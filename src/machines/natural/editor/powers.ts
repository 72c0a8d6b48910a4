import type { MathNode } from "../../../base/mathNode.ts";

export const CURSOR: MathNode = { t: "cursor" };

export const joined = (nodes: readonly MathNode[]): MathNode =>
  nodes.length === 1 ? nodes[0]! : { t: "row", c: nodes };

const superscripts: ReadonlySet<unknown> = new Set(["²", "³", "⁻¹"]);

export const isSuperscript = (text: unknown): boolean => superscripts.has(text);

const inParentheses = (node: MathNode): MathNode => ({ t: "row", c: ["(", node, ")"] });

/** An exponent that is raised itself. */
const asBase = (exponent: MathNode): MathNode =>
  typeof exponent === "string" ? exponent : inParentheses(exponent);

/** The cursor, taken from the end of the row when it stands there. */
export const takeCursor = (nodes: MathNode[]): MathNode[] =>
  nodes.at(-1) === CURSOR ? nodes.splice(-1) : [];

/** Takes the base of a power out of the row: the node before it, with the cursor that stands between them. */
function takeBase(nodes: MathNode[]): MathNode {
  const cursor = takeCursor(nodes);
  let start = nodes.length - 1;
  while (start > 0 && isSuperscript(nodes[start])) start--;
  const [base = "", ...marks] = nodes.splice(Math.max(0, start));
  // (2²)³ and (eˣ)², which without parentheses would look like 2²³ and eˣ².
  const isRaised = marks.length > 0 || (typeof base !== "string" && base.t === "sup");
  return joined([isRaised ? inParentheses(joined([base, ...marks])) : base, ...cursor]);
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
