/*
 * Gives trees a text name and decides whether two trees are equal. `canonicalKey` builds its text
 * through `makeKey` and `joinKeys` and stores it on each node it passes, so a shared subtree is
 * spelled once. `sameExpr` and `sameItems` call each other down both trees and never read that
 * text. A node must not change once its key is stored, because nothing here refreshes it.
 */
import { ratEq, ratText } from "../numbers/rational.ts";
import { type Expr, FACT_RANDOM } from "./expr.ts";

function joinKeys(items: readonly Expr[]): string {
  let text = "";
  for (let i = 0; i < items.length; i++)
    text += i === 0 ? canonicalKey(items[i]!) : `,${canonicalKey(items[i]!)}`;
  return text;
}

/**
 * The prefixes keep kinds apart: exact 1 gives `#1`, the float 1 gives `~1`. Children go through
 * `canonicalKey`, not back to `makeKey`, so their texts are cached too.
 */
function makeKey(x: Expr): string {
  switch (x.k) {
    case "num":
      return `#${ratText(x.q)}`;
    case "flt":
      return `~${x.v}`;
    case "sym":
      return x.s;
    case "add":
      return `+(${joinKeys(x.a)})`;
    case "mul":
      return `*(${joinKeys(x.a)})`;
    case "pow":
      return `^(${canonicalKey(x.b)},${canonicalKey(x.e)})`;
    case "fn":
      return `${x.f}(${joinKeys(x.a)})`;
    case "rel":
      return `${x.op}(${canonicalKey(x.a)},${canonicalKey(x.b)})`;
    case "logic":
      return `${x.op}(${joinKeys(x.a)})`;
    case "not":
      return `!(${canonicalKey(x.a)})`;
    case "list":
      return `{${joinKeys(x.a)}}`;
    case "mat":
      // The semicolon keeps the shape: `[#1,#2;#3,#4]` has two rows, `[#1,#2,#3,#4]` has one.
      return `[${x.rows.map(joinKeys).join(";")}]`;
    case "str":
      return `"${x.s}"`;
    case "bool":
      return String(x.v);
    case "undef":
      return "undef";
  }
}

/** The text that names a tree: it orders terms and serves as a map key. Equality is `sameExpr`. */
export function canonicalKey(x: Expr): string {
  x.cachedKey ??= makeKey(x);
  return x.cachedKey;
}

function sameItems(a: readonly Expr[], b: readonly Expr[]): boolean {
  if (a.length !== b.length) return false;
  for (let i = 0; i < a.length; i++) if (!sameExpr(a[i]!, b[i]!)) return false;
  return true;
}

/** Whether two trees are equal, decided by identity, then hash, then structure. Two throws of a die never are. */
export function sameExpr(a: Expr, b: Expr): boolean {
  if (a === b) return true;
  // This must follow the identity test: a random node equals itself, yet no other node. Equal
  // hashes alone prove nothing, so the structure is still compared below.
  if (a.hash !== b.hash || (a.facts & FACT_RANDOM) !== 0) return false;
  switch (a.k) {
    case "num":
      return b.k === "num" && ratEq(a.q, b.q);
    case "flt":
      // `Object.is` lets NaN equal itself and separates 0 from -0, although both zeros have the
      // key `~0`.
      return b.k === "flt" && Object.is(a.v, b.v);
    case "sym":
      return b.k === "sym" && a.s === b.s;
    case "add":
      return b.k === "add" && sameItems(a.a, b.a);
    case "mul":
      return b.k === "mul" && sameItems(a.a, b.a);
    case "pow":
      return b.k === "pow" && sameExpr(a.b, b.b) && sameExpr(a.e, b.e);
    case "fn":
      return b.k === "fn" && a.f === b.f && sameItems(a.a, b.a);
    case "rel":
      return b.k === "rel" && a.op === b.op && sameExpr(a.a, b.a) && sameExpr(a.b, b.b);
    case "logic":
      return b.k === "logic" && a.op === b.op && sameItems(a.a, b.a);
    case "not":
      return b.k === "not" && sameExpr(a.a, b.a);
    case "list":
      return b.k === "list" && sameItems(a.a, b.a);
    case "mat": {
      if (b.k !== "mat" || a.rows.length !== b.rows.length) return false;
      return a.rows.every((row, i) => sameItems(row, b.rows[i]!));
    }
    case "str":
      return b.k === "str" && a.s === b.s;
    case "bool":
      return b.k === "bool" && a.v === b.v;
    case "undef":
      return b.k === "undef";
  }
}
