/*
 * Translates between the built-in engine's expressions and the plain data exchanged with the
 * advanced engine. On the way out, one recursive copy counts nodes and depth and refuses what has
 * no data form, which leaves function names to the validation in `buildAdvRequest`. On the way
 * back, the whole tree is validated before anything is rebuilt. The rebuilt expression can then be
 * tested for whether the built-in views suffice to show it.
 */
import {
  boolOf,
  callOf,
  children,
  type Expr,
  exactNum,
  flt,
  knownFunctions,
  listOf,
  logicOf,
  matOf,
  minusOneExpr,
  notOf,
  powOf,
  productOf,
  relOf,
  sumOf,
  sym,
  undefExpr,
} from "../../cas/index.ts";
import type { WireNode } from "./records.ts";
import { validateResultTree } from "./result.ts";
import { ADV_LIMITS, isWireName, refuse } from "./validate.ts";

/** Commands that the engine knows by another name. */
const engineNames: ReadonlyMap<string, string> = new Map([["eig", "eigenvals"]]);

/** The data form of an expression of the built-in engine. */
export function exprToWire(expr: Expr): WireNode {
  // Shared by the whole recursion, so the limit holds for the entire tree and not for each branch.
  let count = 0;
  // Numerators and denominators travel as decimal text, because `JSON.stringify`, which makes the
  // request's key, throws on a bigint.
  const wholeText = (n: bigint): string => {
    const text = n.toString();
    return text.length > ADV_LIMITS.digits ? refuse("number") : text;
  };
  const copy = (x: Expr, depth: number): WireNode => {
    if (++count > ADV_LIMITS.nodes) refuse("big");
    if (depth > ADV_LIMITS.depth) refuse("deep");
    const below = (child: Expr) => copy(child, depth + 1);
    switch (x.k) {
      case "num":
        return { k: x.k, n: wholeText(x.q.n), d: wholeText(x.q.d) };
      case "flt":
        // JSON would turn NaN and the infinities into null, so different lines could end up with
        // the same key.
        return Number.isFinite(x.v) ? { k: x.k, v: x.v } : refuse("number");
      case "sym":
        return isWireName(x.s) ? { k: x.k, s: x.s } : refuse("name", x.s);
      case "add":
      case "mul":
      case "list":
        return { k: x.k, a: x.a.map(below) };
      case "logic":
        return { k: x.k, op: x.op, a: x.a.map(below) };
      case "not":
        return { k: x.k, a: below(x.a) };
      case "pow":
        return { k: x.k, b: below(x.b), e: below(x.e) };
      case "rel":
        return { k: x.k, op: x.op, a: below(x.a), b: below(x.b) };
      // root(x,3) goes out as x^(3^-1). The power is copied one level below the root, which has
      // already been counted as a node.
      case "fn":
        // Answers write the cube root of x as root(x,3).
        if (x.f === "root" && x.a.length === 2) return below(powOf(x.a[0]!, powOf(x.a[1]!, minusOneExpr)));
        return { k: x.k, f: engineNames.get(x.f) ?? x.f, a: x.a.map(below) };
      case "mat":
        return { k: x.k, rows: x.rows.map((row) => row.map(below)) };
      case "bool":
        return { k: x.k, v: x.v };
      case "undef":
        return { k: x.k };
      default:
        return refuse("kind", x.k);
    }
  };
  return copy(expr, 0);
}

/**
 * Checks nothing itself: `BigInt` throws a plain SyntaxError on malformed text, so the tree has to
 * be validated first.
 */
function build(node: WireNode): Expr {
  switch (node.k) {
    case "num":
      return exactNum(BigInt(node.n), BigInt(node.d));
    case "flt":
      return flt(node.v);
    case "sym":
      return sym(node.s);
    case "add":
      return sumOf(node.a.map(build));
    case "mul":
      return productOf(node.a.map(build));
    case "list":
      return listOf(node.a.map(build));
    case "logic":
      return logicOf(node.op, node.a.map(build));
    case "not":
      return notOf(build(node.a));
    case "pow":
      return powOf(build(node.b), build(node.e));
    case "rel":
      return relOf(node.op, build(node.a), build(node.b));
    case "fn":
      return callOf(node.f, node.a.map(build));
    case "mat":
      return matOf(node.rows.map((row) => row.map(build)));
    case "bool":
      return boolOf(node.v);
    case "undef":
      return undefExpr;
  }
}

/** An answer's tree as an expression of the built-in engine; throws `AdvValidationError` for an unusable one. */
export function wireToExpr(tree: WireNode): Expr {
  validateResultTree(tree);
  return build(tree);
}

const drawnCommands: ReadonlySet<string> = new Set(["integral", "derivative", "sigma"]);

/** Whether the built-in views draw the expression as well as its LaTeX would. */
export function isPlainDisplayable(x: Expr): boolean {
  // A single small letter passes as a function sought, as in y(x); the order term O(x) doesn't.
  if (x.k === "fn" && !knownFunctions.has(x.f) && !/^[a-z]$/.test(x.f) && !drawnCommands.has(x.f))
    return false;
  if (x.k === "list" && x.a.some(({ k }) => k === "list" || k === "mat")) return false;
  // One unsuitable part at any depth rules out the whole expression.
  return children(x).every(isPlainDisplayable);
}
