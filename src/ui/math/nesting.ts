import type { MathNode } from "../../base/mathNode.ts";

/**
 * Whether math can only be written in one line. A fraction, a root or a power is a box that holds others: browsers break
 * at 250 of them, and nobody can read 50. Rows in rows are no boxes, but too many of them end the page as well.
 */
export function isNestedTooDeep(node: MathNode, boxes = 50, rows = 400): boolean {
  if (typeof node === "string") return false;
  const { t: kind, ...parts } = node;
  const [boxesLeft, rowsLeft] = kind === "row" ? [boxes, rows - 1] : [boxes - 1, rows];
  if (boxesLeft < 0 || rowsLeft < 0) return true;
  const inner = Object.values(parts).flat();
  return inner.some((part) => isNestedTooDeep(part, boxesLeft, rowsLeft));
}
