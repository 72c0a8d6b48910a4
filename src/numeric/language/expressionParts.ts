/*
 * Rebuilds one expression node with a callback applied to its direct operands; going deeper is
 * left to the callback. Kinds not listed, and a `yref` without an argument, come back as the same
 * object, not a copy.
 */
import type { ExprNode } from "./nodes.ts";

/** The same expression with each of its operands changed. */
export function withParts(node: ExprNode, change: (part: ExprNode) => ExprNode): ExprNode {
  switch (node.t) {
    case "neg":
    case "post":
    case "conv":
      return { ...node, a: change(node.a) };
    case "bin":
      return { ...node, a: change(node.a), b: change(node.b) };
    case "call":
    case "index":
      return { ...node, args: node.args.map(change) };
    case "list":
      return { ...node, items: node.items.map(change) };
    case "yref":
      return node.arg ? { ...node, arg: change(node.arg) } : node;
    default:
      return node;
  }
}
