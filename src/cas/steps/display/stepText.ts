import type { MathNode } from "../../../base/mathNode.ts";
import { toMathNode } from "../../text/mathLayout.ts";
import type { Expr } from "../../tree/expr.ts";
import { expandMarkers } from "./markers.ts";

const SINGLE = /^[\p{L}\p{Nd}_.π∞]*$/u;

/** The part of a two-dimensional form, in parentheses unless it is one word or number. */
function part(node: MathNode): string {
  const text = nodeText(node);
  return SINGLE.test(text) ? text : `(${text})`;
}

/** The integrand begins behind its lower bound: ∫^2_1 1/x. */
function rowText(items: readonly MathNode[]): string {
  return items.reduce<string>((text, item, i) => {
    const next = nodeText(item);
    const before = items[i - 1];
    const wouldMerge = typeof before === "object" && before.t === "sub" && /^[\p{L}\p{Nd}]/u.test(next);
    return `${text}${wouldMerge ? " " : ""}${next}`;
  }, "");
}

/** Displayed math as one line of plain text. */
export function nodeText(node: MathNode): string {
  if (typeof node === "string") return node;
  switch (node.t) {
    case "row":
      return rowText(node.c);
    case "hl":
      return nodeText(node.c);
    case "frac":
      return `${part(node.n)}/${part(node.d)}`;
    case "sup":
      return `${nodeText(node.b)}^${part(node.e)}`;
    case "sub":
      return `${nodeText(node.b)}_${part(node.s)}`;
    case "sqrt":
      return `√${part(node.c)}`;
    case "root":
      return `root(${nodeText(node.c)},${nodeText(node.i)})`;
    case "abs":
      return `|${nodeText(node.c)}|`;
    case "cursor":
      return "";
  }
}

/** The lines of a state: a conjunction shows one item a line. */
export function stepLines(state: Expr): readonly Expr[] {
  return state.k === "logic" && state.op === "and" ? state.a : [state];
}

export function stepMath(line: Expr): MathNode {
  return expandMarkers(toMathNode(line));
}

export function stepText(state: Expr): string {
  return stepLines(state)
    .map((line) => nodeText(stepMath(line)))
    .join(", ");
}
