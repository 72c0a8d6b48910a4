import type { MathNode } from "../../../base/mathNode.ts";
import { looksNegative } from "../../simplify/numbers.ts";
import { separated } from "../../text/mathLayout.ts";
import {
  callOf,
  type Expr,
  exactNum,
  fnOf,
  isExactOne,
  minusOneExpr,
  powOf,
  productOf,
} from "../../tree/expr.ts";

/*
 * Forms that the engine's display would simplify away or can't express. Inside an expression they are calls of
 * functions whose names nobody can type.
 */

/** (e) */
export const groupOf = (e: Expr): Expr => fnOf("_grp", e);
/** ± a, or a ± b */
export const plusMinusOf = (a: Expr, b?: Expr): Expr => (b ? fnOf("_pm", a, b) : fnOf("_pm", a));
/** −a, where the engine's display would tidy the sign away */
export const negativeOf = (a: Expr): Expr => fnOf("_neg", a);
/** a% */
export const percentOf = (a: Expr): Expr => fnOf("_pct", a);
/** a − b, written out */
export const minusOf = (a: Expr, b: Expr): Expr => fnOf("_sub", a, b);
/** a · b · …, written out */
export const timesOf = (...factors: readonly Expr[]): Expr => callOf("_mul", factors);
/** [F] between two bounds */
export const boundsOf = (antiderivative: Expr, lower: Expr, upper: Expr): Expr =>
  fnOf("_eval", antiderivative, lower, upper);

/** e | x = 3 */
export const valueAtOf = (e: Expr, place: Expr): Expr => fnOf("_at", e, place);

/** a over b, or a alone over 1. */
export const fractionOf = (a: Expr, b: Expr): Expr =>
  isExactOne(b) ? a : productOf([a, powOf(b, minusOneExpr)]);
export const fractionOfInts = (n: bigint, d: bigint): Expr => fractionOf(exactNum(n), exactNum(d));
/** A factor that reads negative needs parentheses behind a sign: 2 · (−3). */
export const parenIfNegative = (e: Expr): Expr => (looksNegative(e) ? groupOf(e) : e);

const rowOf = (c: readonly MathNode[]): MathNode => (c.length === 1 ? c[0]! : { t: "row", c });
const layouts: ReadonlyMap<string, (args: readonly MathNode[]) => MathNode> = new Map([
  ["_grp", ([a]) => rowOf(["(", a!, ")"])],
  ["_pm", (args) => rowOf(args.length === 1 ? ["±", args[0]!] : separated(args, "±"))],
  ["_neg", ([a]) => rowOf(["-", a!])],
  ["_pct", ([a]) => rowOf([a!, "%"])],
  ["_sub", (args) => rowOf(separated(args, "-"))],
  ["_mul", (args) => rowOf(separated(args, "·"))],
  ["_at", ([content, place]) => ({ t: "sub", b: rowOf([content!, "|"]), s: place! })],
  [
    "_eval",
    ([content, lower, upper]) => ({
      t: "sub",
      b: { t: "sup", b: rowOf(["[", content!, "]"]), e: upper! },
      s: lower!,
    }),
  ],
]);

const isBracketed = (node: MathNode | undefined): boolean =>
  typeof node === "object" && node.t === "row" && node.c[0] === "(" && node.c.at(-1) === ")";

/** ∫, also with its bounds. */
function isIntegralSign(node: MathNode | undefined): boolean {
  if (typeof node !== "object") return node === "∫";
  return (node.t === "sub" || node.t === "sup") && isIntegralSign(node.b);
}

const SIGNS = new Set(["+", "-", "·", "±"]);

/** (−3)·5 and (−7·x), as they stand behind another sign. */
function bracketNegative(node: MathNode): MathNode {
  if (typeof node === "string") return /^-./.test(node) ? rowOf(["(", node, ")"]) : node;
  if (node.t !== "row") return node;
  const [first, ...others] = node.c;
  if (first === "-") return rowOf(["(", node, ")"]);
  return first === undefined ? node : rowOf([bracketNegative(first), ...others]);
}

function expandRow(items: readonly MathNode[]): MathNode {
  const expanded = items.map(expandMarkers);
  const c = expanded.map((item, i) => {
    const before = expanded[i - 1];
    return typeof before === "string" && SIGNS.has(before) ? bracketNegative(item) : item;
  });
  const [name] = c;
  if (typeof name === "string" && name.startsWith("_") && c[1] === "(" && c.at(-1) === ")") {
    const layout = layouts.get(name);
    // The commas stand between the arguments.
    if (layout) return layout(c.slice(2, -1).filter((_, i) => i % 2 === 0));
  }
  // ∫ x dx: the last two items are "d" and the variable.
  if (isIntegralSign(name) && c.at(-2) === "d") return { t: "row", c: [...c.slice(0, -2), " d", c.at(-1)!] };
  // A call as a base gets parentheses, which would double those of a group: ((x+1))².
  if (c.length === 3 && c[0] === "(" && c[2] === ")" && isBracketed(c[1])) return c[1]!;
  return { t: "row", c };
}

/** Replaces the printed calls of the markers by their proper layout. */
export function expandMarkers(node: MathNode): MathNode {
  if (typeof node === "string") return node;
  switch (node.t) {
    case "row":
      return expandRow(node.c);
    case "frac":
      return { t: "frac", n: expandMarkers(node.n), d: expandMarkers(node.d) };
    case "sup":
      return { t: "sup", b: expandMarkers(node.b), e: expandMarkers(node.e) };
    case "sub":
      return { t: "sub", b: expandMarkers(node.b), s: expandMarkers(node.s) };
    case "sqrt":
      return { t: "sqrt", c: expandMarkers(node.c) };
    case "root":
      return { t: "root", i: expandMarkers(node.i), c: expandMarkers(node.c) };
    case "abs":
      return { t: "abs", c: expandMarkers(node.c) };
    default:
      return node;
  }
}
