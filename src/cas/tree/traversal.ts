import {
  callOf,
  type Expr,
  FACT_FLOAT,
  FACT_FREE,
  FACT_IMAGINARY,
  FACT_NO_NUMBER,
  FACT_UNDEF,
  listOf,
  logicOf,
  matOf,
  type NodeKind,
  notOf,
  powOf,
  productOf,
  relOf,
  reservedSymbols,
  sumOf,
  symbolBit,
} from "./expr.ts";
import { sameExpr } from "./identity.ts";

const NO_CHILDREN: readonly Expr[] = [];

/** The child nodes in a fixed order; a matrix gives its entries row by row. */
export function children(x: Expr): readonly Expr[] {
  switch (x.k) {
    case "add":
    case "mul":
    case "fn":
    case "list":
    case "logic":
      return x.a;
    case "pow":
      return [x.b, x.e];
    case "rel":
      return [x.a, x.b];
    case "not":
      return [x.a];
    case "mat":
      return x.rows.flat();
    default:
      return NO_CHILDREN;
  }
}

/** A node of the same kind with other children, in the order of `children`. Nothing is simplified. */
export function withChildren(x: Expr, items: readonly Expr[]): Expr {
  switch (x.k) {
    case "add":
      return sumOf(items);
    case "mul":
      return productOf(items);
    case "fn":
      return callOf(x.f, items);
    case "list":
      return listOf(items);
    case "logic":
      return logicOf(x.op, items);
    case "pow":
      return powOf(items[0]!, items[1]!);
    case "rel":
      return relOf(x.op, items[0]!, items[1]!);
    case "not":
      return notOf(items[0]!);
    case "mat": {
      const width = x.rows[0]?.length ?? 0;
      return matOf(x.rows.map((_, row) => items.slice(row * width, (row + 1) * width)));
    }
    default:
      return x;
  }
}

/** Rebuilds a node only where the callback answered another child, so unchanged subtrees stay shared. */
export function mapChildren(x: Expr, change: (child: Expr) => Expr): Expr {
  const old = children(x);
  if (old.length === 0) return x;
  let changed = false;
  const items = old.map((child) => {
    const item = change(child);
    if (item !== child) changed = true;
    return item;
  });
  return changed ? withChildren(x, items) : x;
}

function findSymbol(x: Expr, name: string, bit: number): boolean {
  if ((x.symbolBits & bit) === 0) return false;
  if (x.k === "sym") return x.s === name;
  return children(x).some((child) => findSymbol(child, name, bit));
}

export function containsSymbol(x: Expr, name: string): boolean {
  return findSymbol(x, name, symbolBit(name));
}

export function freeOf(x: Expr, name: string): boolean {
  return !findSymbol(x, name, symbolBit(name));
}

export function symbolSet(x: Expr, found: Set<string> = new Set()): Set<string> {
  if ((x.facts & FACT_FREE) === 0) return found;
  if (x.k === "sym") {
    if (!reservedSymbols.has(x.s)) found.add(x.s);
  } else for (const child of children(x)) symbolSet(child, found);
  return found;
}

export function freeVars(x: Expr): string[] {
  return [...symbolSet(x)].sort((a, b) => (a < b ? -1 : 1));
}

export function hasFloat(x: Expr): boolean {
  return (x.facts & FACT_FLOAT) !== 0;
}

/** The symbol i occurs somewhere in the tree. */
export function hasImaginary(x: Expr): boolean {
  return (x.facts & FACT_IMAGINARY) !== 0;
}

export function containsKind(x: Expr, kind: NodeKind): boolean {
  return x.k === kind || children(x).some((child) => containsKind(child, kind));
}

/** A call of the named function occurs somewhere in the tree. */
export function containsCall(x: Expr, name: string): boolean {
  return (x.k === "fn" && x.f === name) || children(x).some((child) => containsCall(child, name));
}

/** No free variable and nothing undefined. */
export function isConstant(x: Expr): boolean {
  return (x.facts & (FACT_FREE | FACT_UNDEF)) === 0;
}

/** A truth value or a text stands where a number would have a meaning, so the whole has no value. */
export function hasNoValue(x: Expr): boolean {
  return (x.facts & FACT_NO_NUMBER) !== 0;
}

/** Replaces symbols by name. Nothing is simplified: pass the result to `autoSimplify` where that is needed. */
export function substitute(x: Expr, map: ReadonlyMap<string, Expr>): Expr {
  let bits = 0;
  for (const name of map.keys()) bits |= symbolBit(name);
  const walk = (node: Expr): Expr => {
    if ((node.symbolBits & bits) === 0) return node;
    return node.k === "sym" ? (map.get(node.s) ?? node) : mapChildren(node, walk);
  };
  return walk(x);
}

/** Replaces every subtree that equals the target, the whole tree first. */
export function replaceSubexpr(x: Expr, target: Expr, value: Expr): Expr {
  const walk = (node: Expr): Expr => {
    if (sameExpr(node, target)) return value;
    // A subtree without one of the target's names can't hold it.
    return (node.symbolBits & target.symbolBits) === target.symbolBits ? mapChildren(node, walk) : node;
  };
  return walk(x);
}
