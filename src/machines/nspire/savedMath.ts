import { isRecord, isText } from "../../base/checks.ts";
import type { MathNode } from "../../base/mathNode.ts";

/** The parts of each kind of node that has a fixed number of them. */
const partNames: ReadonlyMap<unknown, readonly string[]> = new Map([
  ["frac", ["n", "d"]],
  ["sup", ["b", "e"]],
  ["sub", ["b", "s"]],
  ["sqrt", ["c"]],
  ["root", ["i", "c"]],
  ["abs", ["c"]],
]);

/** Whether a stored value is math that a display can draw. */
export function isDrawable(stored: unknown): stored is MathNode {
  if (isText(stored)) return true;
  if (!isRecord(stored)) return false;
  if (stored.t === "row") return Array.isArray(stored.c) && stored.c.every(isDrawable);
  return partNames.get(stored.t)?.every((name) => isDrawable(stored[name])) ?? false;
}
