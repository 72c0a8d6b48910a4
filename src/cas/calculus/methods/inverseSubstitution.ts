/*
 * Integrates by taking an inner root or logarithm u as the new variable v. A finder returns an
 * Inverse, which holds u, x in terms of v, and the rule that rewrites matching parts of the
 * integrand. The integrand is then moved to v, multiplied by dx/dv, integrated one level deeper
 * and moved back by putting u for v. Roots are tried before logarithms, and a finder whose
 * integral is not found gives way to the next.
 */
import { numDen } from "../../factor/numDen.ts";
import { hasNegativePower, togetherCancel } from "../../factor/rationalExpressions.ts";
import { bigLcm } from "../../numbers/integers.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power } from "../../simplify/power.ts";
import { divide, mul } from "../../simplify/product.ts";
import { subtract } from "../../simplify/sum.ts";
import { type Expr, eExpr, exactNum, minusOneExpr, numOf, type PowNode, zeroExpr } from "../../tree/expr.ts";
import { freshSymbol } from "../../tree/freshSymbol.ts";
import { sameExpr } from "../../tree/identity.ts";
import { children, freeOf, mapChildren, replaceSubexpr, substitute } from "../../tree/traversal.ts";
import { differentiate } from "../differentiate.ts";
import { factorsIn } from "../factorsIn.ts";
import { isCallOf, linearParts } from "../linearParts.ts";
import type { Integrate } from "./integrationMethod.ts";

const DEEPEST = 4;
const HIGHEST_ROOT = 12;

/** An inner function u of x from which x can be had back. */
interface Inverse {
  readonly u: Expr;
  /** x, written in the new variable. */
  readonly x: Expr;
  /** The part in the new variable, where it is a function of u. */
  readonly rewrite: (part: Expr) => Expr | null;
  /**
   * True when u is an even root, so that |v| may be replaced by v in the result.
   */
  readonly isNeverNegative: boolean;
}

/**
 * Looks at a part before its children, so the outermost fitting part on the first matching branch
 * is returned.
 */
function findPart(e: Expr, x: string, fits: (part: Expr) => boolean): Expr | null {
  if (freeOf(e, x)) return null;
  if (fits(e)) return e;
  for (const child of children(e)) {
    const found = findPart(child, x, fits);
    if (found !== null) return found;
  }
  return null;
}

/**
 * Negative exponents count too: w^(−1/2) is a root of degree 2.
 */
const isRoot = (e: Expr): e is PowNode & { e: { k: "num" } } =>
  e.k === "pow" && e.e.k === "num" && e.e.q.d > 1n;

/** a and b of (a·x + b)/(c·x + d), and c and d. */
function quotientOfLines(w: Expr, x: string): [Expr, Expr, Expr, Expr] | null {
  const [above, below] = numDen(w).map((part) =>
    freeOf(part, x) ? ([zeroExpr, part] as const) : linearParts(part, x),
  );
  return above && below ? [above[0], above[1], below[0], below[1]] : null;
}

/** The root of a·x + b, or of a quotient of two such terms, with the degree that all of them share. */
function rootOfLine(f: Expr, x: string, v: Expr): Inverse | null {
  const first = findPart(f, x, (part) => isRoot(part) && quotientOfLines(part.b, x) !== null);
  if (first === null || !isRoot(first)) return null;
  const w = first.b;
  let degree = 1n;
  const walk = (e: Expr): void => {
    // With w^(1/2) and w^(1/3) the degree becomes 6, and rewrite then turns them into v³ and v².
    // Roots of another base do not count.
    if (isRoot(e) && sameExpr(e.b, w)) degree = bigLcm(degree, e.e.q.d);
    children(e).forEach(walk);
  };
  walk(f);
  if (degree > HIGHEST_ROOT) return null;
  const n = exactNum(degree);
  const [a, b, c, d] = quotientOfLines(w, x)!;
  const whole = power(v, n);
  // x comes from solving v^n = (a·x + b)/(c·x + d). For √(2·x + 1) that is x = (v² − 1)/2.
  return {
    u: power(w, exactNum(1, degree)),
    x: divide(subtract(mul(d, whole), b), subtract(a, mul(c, whole))),
    rewrite: (part) => (isRoot(part) && sameExpr(part.b, w) ? power(v, mul(n, numOf(part.e.q))) : null),
    isNeverNegative: degree % 2n === 0n,
  };
}

function logarithmOfLine(f: Expr, x: string, v: Expr): Inverse | null {
  const log = findPart(f, x, (part) => isCallOf(part, ["ln"]) && linearParts(children(part)[0]!, x) !== null);
  if (log === null) return null;
  const [a, b] = linearParts(children(log)[0]!, x)!;
  // v = ln(a·x + b) gives x = (e^v − b)/a.
  return {
    u: log,
    x: divide(subtract(power(eExpr, v), b), a),
    rewrite: (part) => (sameExpr(part, log) ? v : null),
    isNeverNegative: false,
  };
}

/** 1/((x + 1)/(1 − x) + 1) as (1 − x)/2. */
function withoutStoreys(e: Expr, x: string): Expr {
  if (freeOf(e, x)) return e;
  const hasStoreys = (factor: Expr): factor is PowNode =>
    factor.k === "pow" && factor.e === minusOneExpr && hasNegativePower(factor.b, x);
  // A product without such a factor is searched further down. Where one is found, the factors are
  // rewritten at this level and not entered.
  if (!factorsIn(e).some(hasStoreys)) return mapChildren(e, (child) => withoutStoreys(child, x));
  return mul(
    ...factorsIn(e).flatMap((factor) => {
      if (!hasStoreys(factor)) return [factor];
      const [above, below] = togetherCancel(factor);
      return [above, power(below, minusOneExpr)];
    }),
  );
}

/** Takes a root or a logarithm of a·x + b as the variable, and writes x itself in terms of it. */
export function inverseSubstitution(f: Expr, x: string, depth: number, integrate: Integrate): Expr | null {
  if (depth > DEEPEST) return null;
  for (const find of [rootOfLine, logarithmOfLine]) {
    const v = freshSymbol("_i");
    const inverse = find(f, x, v);
    if (inverse === null) continue;
    // Matching parts must be replaced before x is substituted, otherwise the root would appear as
    // a root of an expression in v instead of a plain power of v.
    const walk = (e: Expr): Expr => (freeOf(e, x) ? e : (inverse.rewrite(e) ?? mapChildren(e, walk)));
    const inV = autoSimplify(substitute(walk(f), new Map([[x, inverse.x]])));
    // The derivative of x with respect to v stands for dx. For √(2·x + 1) it is v, which cancels a
    // root in the denominator.
    const [above, below] = togetherCancel(mul(inV, differentiate(inverse.x, v.s)));
    const found = integrate(divide(above, below), v.s, depth + 1);
    if (found === null) continue;
    // Logarithms can bring in |v|; for an even root v is not negative and the bars can go.
    const result = inverse.isNeverNegative ? replaceSubexpr(found, callFunction("abs", v), v) : found;
    const inX = autoSimplify(substitute(result, new Map([[v.s, inverse.u]])));
    return autoSimplify(withoutStoreys(inX, x));
  }
  return null;
}
