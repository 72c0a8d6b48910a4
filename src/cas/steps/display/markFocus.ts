import type { MathNode } from "../../../base/mathNode.ts";

function sameNode(a: MathNode, b: MathNode): boolean {
  if (typeof a === "string" || typeof b === "string") return a === b;
  if (a.t === "cursor" || b.t === "cursor") return a.t === b.t;
  const [left, right] = [partsOf(a), partsOf(b)];
  return a.t === b.t && left.length === right.length && left.every((part, i) => sameNode(part, right[i]!));
}

function partsOf(node: Exclude<MathNode, string | { t: "cursor" }>): readonly MathNode[] {
  switch (node.t) {
    case "row":
      return node.c;
    case "frac":
      return [node.n, node.d];
    case "sup":
      return [node.b, node.e];
    case "sub":
      return [node.b, node.s];
    case "root":
      return [node.c, node.i];
    default:
      return [node.c];
  }
}

function withParts(node: MathNode, parts: readonly MathNode[]): MathNode {
  if (typeof node === "string") return node;
  const [first, second] = parts as readonly [MathNode, MathNode];
  switch (node.t) {
    case "row":
      return { t: "row", c: parts };
    case "frac":
      return { t: "frac", n: first, d: second };
    case "sup":
      return { t: "sup", b: first, e: second };
    case "sub":
      return { t: "sub", b: first, s: second };
    case "root":
      return { t: "root", c: first, i: second };
    case "sqrt":
    case "abs":
      return { t: node.t, c: first };
    default:
      return node;
  }
}

/** The same items side by side in a longer row. */
function markRun(items: readonly MathNode[], target: MathNode): MathNode | null {
  if (typeof target === "string" || target.t !== "row") return null;
  const run = target.c;
  for (let start = 0; start + run.length <= items.length; start++)
    if (run.every((part, i) => sameNode(part, items[start + i]!)))
      return {
        t: "row",
        c: [...items.slice(0, start), { t: "hl", c: target }, ...items.slice(start + run.length)],
      };
  return null;
}

/**
 * Highlights the target inside a displayed step, or answers null when it isn't there. A single token is marked
 * where it stands last, since the result of an operation stands behind its origin; anything larger where it
 * stands first.
 */
export function markFocus(node: MathNode, target: MathNode): MathNode | null {
  if (sameNode(node, target)) return { t: "hl", c: node };
  if (typeof node === "string" || node.t === "cursor" || node.t === "hl") return null;
  const parts = partsOf(node);
  const places = parts.map((_, i) => i);
  for (const place of typeof target === "string" ? places.reverse() : places) {
    const marked = markFocus(parts[place]!, target);
    if (marked !== null)
      return withParts(node, [...parts.slice(0, place), marked, ...parts.slice(place + 1)]);
  }
  return node.t === "row" ? markRun(parts, target) : null;
}
