import type { Expr } from "../tree/expr.ts";
import { realValue } from "./realValue.ts";

/** Ten significant digits tell solutions apart and hide how each was computed. */
const digitsOf = (value: number): string => value.toPrecision(10);

/**
 * The canonical text of a solution set: x = 3 or x = −2 gives "or:x=-2.000000000|3.000000000". Null for anything
 * but equations with a bare symbol on the left.
 */
export function solutionKey(e: Expr): string | null {
  if (e.k === "bool") return String(e.v);
  const found = new Map<string, number[]>();
  for (const item of e.k === "logic" ? e.a : [e]) {
    if (item.k !== "rel" || item.op !== "=" || item.a.k !== "sym") return null;
    const value = realValue(item.b);
    if (value === null) return null;
    const values = found.get(item.a.s);
    if (values) values.push(value);
    else found.set(item.a.s, [value]);
  }
  const symbols = [...found].sort(([a], [b]) => (a < b ? -1 : 1));
  const parts = symbols.map(
    ([name, values]) =>
      `${name}=${values
        .sort((a, b) => a - b)
        .map(digitsOf)
        .join("|")}`,
  );
  return `${e.k === "logic" ? e.op : "or"}:${parts.join(";")}`;
}

export function sameSolutions(a: Expr, b: Expr): boolean {
  const key = solutionKey(a);
  return key !== null && key === solutionKey(b);
}
