import {
  callOf,
  type Expr,
  eExpr,
  exactNum,
  fnOf,
  mapChildren,
  minusOneExpr,
  powOf,
  type RelationOperator,
  relOf,
  sym,
  toText,
  withFloatFormat,
} from "../../../cas/index.ts";
import { functionName } from "./functions.ts";
import { isEncodedSymbol, symbolToName } from "./names.ts";
import { countedTruth } from "./truth.ts";
import { OWN_POWER } from "./waiting.ts";

const rplName = (symbol: string): string =>
  isEncodedSymbol(symbol) ? symbolToName(symbol) : functionName(symbol);

/** The tree with the names and functions that algebraics have for what the engine writes otherwise. */
function forReading(e: Expr): Expr {
  if (e.k === "sym") return isEncodedSymbol(e.s) ? sym(symbolToName(e.s)) : e;
  const children = mapChildren(e, forReading);
  const isOwnPower = children.k === "fn" && children.f === OWN_POWER;
  const inside = isOwnPower ? powOf(children.a[0]!, children.a[1]!) : children;
  const truth = countedTruth(inside);
  if (truth?.k === "rel" && truth.op === "=") return relOf("==" as RelationOperator, truth.a, truth.b);
  if (truth) return truth;
  if (inside.k === "fn") return callOf(rplName(inside.f), inside.a);
  if (inside.k !== "pow") return inside;
  const { b: base, e: exponent } = inside;
  // A variable may be called e or i: only the tree itself tells it from the constant.
  const original = e.k === "pow" ? e.b : base;
  if (original === eExpr) return fnOf("EXP", exponent);
  if (exponent.k !== "num" || Math.abs(exponent.q.smallN) !== 1 || !(exponent.q.smallD > 2)) return inside;
  const index = exponent.q.smallD;
  // The odd root of a negative number is another one than its power.
  const isPositive = original.k === "num" && original.q.n > 0n;
  const root = isPositive ? fnOf("XROOT", base, exactNum(index)) : powOf(base, sym(`(1/${index})`));
  return exponent.q.smallN === 1 ? root : powOf(root, minusOneExpr);
}

const texts = new WeakMap<Expr, string>();

/** The text between the quotes of an algebraic; `parseAlgebraic` reads it back. */
export function algebraicText(e: Expr): string {
  const known = texts.get(e);
  if (known !== undefined) return known;
  const text = withFloatFormat({ mode: "float", digits: 12 }, () => toText(forReading(e)))
    // 2.*X would read as an operation on arrays.
    .replace(/(\d)\.(?!\d)/g, "$1")
    .replace(/(?<![\d.])0\.(?=\d)/g, ".")
    .replace(/\(([A-Z]+\((?:[^()]|\([^()]*\))*\))\)\^/g, "$1^")
    .replace(/(?<=^|[-+*/^=≠<>≤≥])\(([\d.]+E-?\d+)\)/g, "$1")
    .replace(/\bnot /g, "NOT ")
    .replaceAll(" or ", " OR ")
    .replaceAll(" and ", " AND ");
  texts.set(e, text);
  return text;
}
