/*
 * Greedy search for a smaller equivalent of an expression with trigonometric or hyperbolic calls.
 * A pass takes the best form so far, builds one rewriting for each distinct call whose square has
 * an identity, one in sines and cosines and one with its angles expanded, then keeps the smallest
 * that the caller accepts. What counts as small, normalized or acceptable is decided by the
 * functions passed in. An expression without such calls, or one over the size limit, comes back
 * untouched.
 */
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { callFunction } from "../simplify/functions.ts";
import { mul } from "../simplify/product.ts";
import { add, subtract } from "../simplify/sum.ts";
import { type Expr, type FnNode, fnOf, minusOneExpr, oneExpr, powOf, productOf } from "../tree/expr.ts";
import { ExprIndex } from "../tree/exprMap.ts";
import { children, mapChildren } from "../tree/traversal.ts";
import { expandExpr } from "./expand.ts";
import { replaceSquares, trigExpand } from "./trigExpand.ts";

const LARGEST_SIZE = 600;
const MOST_PASSES = 3;

const squareOf = (name: string, x: Expr): Expr => {
  const call = callFunction(name, x);
  return mul(call, call);
};

/** What the square of each function becomes. */
const PYTHAGOREAN_RULES: ReadonlyMap<string, (x: Expr) => Expr> = new Map([
  ["sin", (x: Expr) => subtract(oneExpr, squareOf("cos", x))],
  ["cos", (x: Expr) => subtract(oneExpr, squareOf("sin", x))],
  ["sinh", (x: Expr) => add(minusOneExpr, squareOf("cosh", x))],
  ["cosh", (x: Expr) => add(oneExpr, squareOf("sinh", x))],
  ["tan", (x: Expr) => add(minusOneExpr, squareOf("sec", x))],
  ["sec", (x: Expr) => add(oneExpr, squareOf("tan", x))],
  ["cot", (x: Expr) => add(minusOneExpr, squareOf("csc", x))],
  ["csc", (x: Expr) => add(oneExpr, squareOf("cot", x))],
]);

/**
 * The forms are put together as plain nodes; toSinCos simplifies the whole tree once afterwards,
 * and there tan(x)·cos(x) becomes sin(x).
 */
const sineAndCosineForms: ReadonlyMap<string, (x: Expr) => Expr> = new Map([
  ["tan", (x: Expr) => productOf([fnOf("sin", x), powOf(fnOf("cos", x), minusOneExpr)])],
  ["cot", (x: Expr) => productOf([fnOf("cos", x), powOf(fnOf("sin", x), minusOneExpr)])],
  ["sec", (x: Expr) => powOf(fnOf("cos", x), minusOneExpr)],
  ["csc", (x: Expr) => powOf(fnOf("sin", x), minusOneExpr)],
]);

/** tan, cot, sec and csc written in sines and cosines. */
export function toSinCos(e: Expr): Expr {
  const walk = (node: Expr): Expr => {
    // Children go first, so the argument handed to a form is itself already rewritten.
    const rebuilt = mapChildren(node, walk);
    if (rebuilt.k !== "fn" || rebuilt.a.length !== 1) return rebuilt;
    return sineAndCosineForms.get(rebuilt.f)?.(rebuilt.a[0]!) ?? rebuilt;
  };
  return autoSimplify(walk(e));
}

/** The distinct calls whose squares have a rule, a call before the calls inside it. */
function trigNodes(e: Expr): FnNode[] {
  const found = new ExprIndex();
  const visit = (node: Expr): void => {
    if (node.k === "fn" && node.a.length === 1 && PYTHAGOREAN_RULES.has(node.f) && found.indexOf(node) < 0)
      found.push(node);
    for (const child of children(node)) visit(child);
  };
  visit(e);
  return found.items as FnNode[];
}

function candidates(e: Expr, normalize: (candidate: Expr) => Expr): Expr[] {
  // The attempts are functions, not results, so that an error while building one is caught below
  // and costs just that candidate.
  const attempts = [
    ...trigNodes(e).map((call) => () => {
      // For 1−sin(x)² the square becomes 1−cos(x)², and expanding cancels the ones to leave
      // cos(x)².
      const square = PYTHAGOREAN_RULES.get(call.f)!(call.a[0]!);
      return expandExpr(replaceSquares(e, call, square));
    }),
    () => toSinCos(e),
    () => trigExpand(e),
  ];
  return attempts.flatMap((attempt) => {
    try {
      return [normalize(attempt())];
    } catch {
      // A form that can't be built is no candidate; the others may still be shorter.
      return [];
    }
  });
}

/** Looks for a shorter form by Pythagorean substitutions and by writing all in sines and cosines. */
export function rewriteSearch(
  e: Expr,
  size: (e: Expr) => number,
  normalize: (candidate: Expr) => Expr,
  accept: (candidate: Expr, input: Expr) => boolean,
): Expr {
  let best = e;
  let bestSize = size(e);
  if (bestSize > LARGEST_SIZE || trigNodes(e).length === 0) return e;
  for (let pass = 0; pass < MOST_PASSES; pass++) {
    // The candidates of a pass all derive from this form, even when best changes halfway through
    // the loop.
    const before = best;
    for (const candidate of candidates(best, normalize)) {
      const candidateSize = size(candidate);
      // Size is compared first, so accept runs just for strictly smaller forms. It gets the
      // original input, not the previous best, so small deviations can't add up over the passes.
      if (candidateSize >= bestSize || !accept(candidate, e)) continue;
      best = candidate;
      bestSize = candidateSize;
    }
    if (best === before) break;
  }
  return best;
}
