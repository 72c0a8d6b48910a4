/*
 * Rewrites max, min and square roots of perfect squares as absolute values, so that what is left
 * to solve can be split into cases. A walk from the innermost parts outward turns the calls and
 * roots that contain x, and a changed result is simplified once at the end. A root is tried with
 * the sine and cosine identity first, then by factoring, and stays as it was when neither helps.
 */
import { expandExpr } from "../factor/expand.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { callFunction } from "../simplify/functions.ts";
import { power, simplifyPower } from "../simplify/power.ts";
import { mul, negate } from "../simplify/product.ts";
import { add, subtract } from "../simplify/sum.ts";
import { attempt } from "../tree/errors.ts";
import { type Expr, exactNum, type FnNode, oneExpr, type PowNode, twoExpr } from "../tree/expr.ts";
import { children, containsSymbol, mapChildren, replaceSubexpr } from "../tree/traversal.ts";
import { factorAsPolynomial } from "./factorAsPolynomial.ts";
import { containsAbs } from "./methods/absoluteValue.ts";

/** The larger of two numbers is their middle and half their distance. */
const larger = (a: Expr, b: Expr): Expr =>
  mul(exactNum(1, 2), add(add(a, b), callFunction("abs", subtract(a, b))));

/**
 * The larger of the negated pair, negated again: for 2 and 5, larger(−2, −5) is (−7 + 3)/2 = −2,
 * which gives 2.
 */
const smaller = (a: Expr, b: Expr): Expr => negate(larger(negate(a), negate(b)));

const LARGEST_RADICAND = 60;

const squareOf = (name: string, u: Expr): Expr => power(callFunction(name, u), twoExpr);

/** 1 − sin(x)² is cos(x)²; anything else that stays a sum comes back as it is. */
function withoutSquaredWave(radicand: Expr): Expr {
  for (const [name, other] of [
    ["sin", "cos"],
    ["cos", "sin"],
  ] as const) {
    const wave = findCall(radicand, name);
    if (wave === undefined) continue;
    const u = wave.a[0]!;
    // In 1 − sin(u)² the square becomes 1 − cos(u)², and expanding leaves cos(u)². Squares with
    // another argument than that of the first call found stay as they are.
    const replaced = replaceSubexpr(radicand, squareOf(name, u), subtract(oneExpr, squareOf(other, u)));
    const single = expandExpr(replaced);
    if (single.k !== "add") return single;
  }
  return radicand;
}

function findCall(e: Expr, name: string): FnNode | undefined {
  if (e.k === "fn" && e.f === name) return e;
  for (const child of children(e)) {
    const found = findCall(child, name);
    if (found !== undefined) return found;
  }
  return undefined;
}

/** √(x² − 4x + 4) is |x − 2|. */
function rootOfSquare(root: PowNode, x: string): Expr {
  if (root.b.k !== "add" || root.b.size > LARGEST_RADICAND) return root;
  const single = attempt(() => withoutSquaredWave(root.b));
  if (single !== null && single.k !== "add") return simplifyPower(single, root.e);
  const factored = attempt(() => factorAsPolynomial(root.b));
  if (factored === null || factored.k === "add") return root;
  const plain = simplifyPower(factored, root.e);
  // x³ + x² factors into x²·(x + 1), but x + 1 would stay under a root, so the given root is kept.
  return containsAbs(plain, x) && !containsRoot(plain, x) ? plain : root;
}

const containsRoot = (e: Expr, x: string): boolean =>
  isSquareRoot(e) ? containsSymbol(e, x) : children(e).some((child) => containsRoot(child, x));

const isSquareRoot = (e: Expr): e is PowNode =>
  e.k === "pow" && e.e.k === "num" && e.e.q.n === 1n && e.e.q.d === 2n;

function rewrite(e: Expr, x: string): Expr {
  if (!containsSymbol(e, x)) return e;
  // Children come first, so a root around a max sees its radicand already rewritten.
  const rebuilt = mapChildren(e, (child) => rewrite(child, x));
  if (isSquareRoot(rebuilt)) return rootOfSquare(rebuilt, x);
  if (rebuilt.k !== "fn" || (rebuilt.f !== "max" && rebuilt.f !== "min")) return rebuilt;
  const isList = rebuilt.a.length < 2 || rebuilt.a.some(({ k }) => k === "list");
  // More than two arguments are folded pairwise: max(a, b, c) is larger(larger(a, b), c).
  return isList ? rebuilt : rebuilt.a.reduce(rebuilt.f === "max" ? larger : smaller);
}

/** Written with absolute values, max(x, 1) = 1 and √(x² − 4x + 4) = x − 2 can be solved case by case. */
export function asAbsoluteValues(e: Expr, x: string): Expr {
  const replaced = rewrite(e, x);
  return replaced === e ? e : autoSimplify(replaced);
}
