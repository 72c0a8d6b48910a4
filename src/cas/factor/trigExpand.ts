import { autoSimplify } from "../simplify/autoSimplify.ts";
import { simplifyFunction } from "../simplify/functions.ts";
import { divide, mul, negate, simplifyProduct } from "../simplify/product.ts";
import { add, simplifySum, subtract } from "../simplify/sum.ts";
import { type Expr, exactNum, isNumberNode, oneExpr, powOf, productOf, smallInt } from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { children, mapChildren } from "../tree/traversal.ts";
import { expandExpr } from "./expand.ts";

const DEEPEST_SPLIT = 12;
const LARGEST_MULTIPLE = 12;
const LARGEST_ARGUMENT = 120;
const LARGEST_EXPANSION = 3000;

/** Counts nodes until the limit is passed, so the answer is at most limit + 1. */
function nodeCount(e: Expr, limit = 400): number {
  let count = 0;
  const visit = (node: Expr): void => {
    if (count > limit) return;
    count++;
    for (const child of children(node)) visit(child);
  };
  visit(e);
  return count;
}

/** Writes every whole power of g from the square on by powers of r, which equals g². */
export function replaceSquares(e: Expr, g: Expr, r: Expr): Expr {
  const walk = (node: Expr): Expr => {
    const k = node.k === "pow" && node.e.k === "num" ? smallInt(node.e) : null;
    if (k === null || k < 2 || !sameExpr((node as Expr & { k: "pow" }).b, g)) return mapChildren(node, walk);
    const squares = powOf(r, exactNum(Math.floor(k / 2)));
    return k % 2 === 0 ? squares : productOf([squares, g]);
  };
  return autoSimplify(walk(e));
}

/** sin² as 1 − cos²: multiple angles become polynomials in the cosine with at most one factor sine. */
function reduceSinePowers(e: Expr, s: Expr, c: Expr): Expr {
  return expandExpr(replaceSquares(e, s, subtract(oneExpr, mul(c, c))));
}

/** The sine and the cosine of a sum or a whole multiple, written in those of the single angles. */
function sinCosOf(e: Expr, depth = 0): [sine: Expr, cosine: Expr] {
  if (depth < DEEPEST_SPLIT && e.k === "add") {
    const [s1, c1] = sinCosOf(e.a[0]!, depth + 1);
    const [s2, c2] = sinCosOf(simplifySum(e.a.slice(1)), depth + 1);
    return [expandExpr(add(mul(s1, c2), mul(c1, s2))), expandExpr(subtract(mul(c1, c2), mul(s1, s2)))];
  }
  const n = depth < DEEPEST_SPLIT && e.k === "mul" && e.a[0]!.k === "num" ? smallInt(e.a[0]!) : null;
  if (n !== null && Math.abs(n) > 1 && Math.abs(n) <= LARGEST_MULTIPLE) {
    const single = simplifyProduct((e as Expr & { k: "mul" }).a.slice(1));
    if (!isNumberNode(single)) {
      const [s, c] = sinCosOf(single, depth + 1);
      const [sine, cosine] = multipleAngle(Math.abs(n), s, c).map((part) => reduceSinePowers(part, s, c));
      return [n < 0 ? negate(sine!) : sine!, cosine!];
    }
  }
  return [simplifyFunction("sin", [e]), simplifyFunction("cos", [e])];
}

/** sin(n·u) and cos(n·u) for n ≥ 1, from the sine and the cosine of u. */
export function multipleAngle(n: number, s: Expr, c: Expr): [sine: Expr, cosine: Expr] {
  let [sine, cosine] = [s, c];
  for (let k = 1; k < n; k++)
    [sine, cosine] = [
      expandExpr(add(mul(sine, c), mul(cosine, s))),
      expandExpr(subtract(mul(cosine, c), mul(sine, s))),
    ];
  return [sine, cosine];
}

function expandCall(e: Expr): Expr {
  if (e.k !== "fn" || e.a.length !== 1 || (e.f !== "sin" && e.f !== "cos" && e.f !== "tan")) return e;
  if (nodeCount(e.a[0]!, 200) > LARGEST_ARGUMENT) return e;
  const [s, c] = sinCosOf(e.a[0]!);
  if ([s, c].some((part) => nodeCount(part, LARGEST_EXPANSION) > LARGEST_EXPANSION)) return e;
  return e.f === "sin" ? s : e.f === "cos" ? c : divide(s, c);
}

/** The `texpand` command: sin, cos and tan of sums and multiples in terms of the single angles. */
export function trigExpand(e: Expr): Expr {
  const rewrite = (node: Expr): Expr => expandCall(autoSimplify(mapChildren(node, rewrite)));
  return expandExpr(rewrite(e));
}
