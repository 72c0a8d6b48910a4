/*
 * Integrates by a change of variable, in two ways that both hand the rewritten integrand to the
 * integrate callback and put the old expression back into its answer. The general way collects
 * inner expressions of the integrand, divides by the derivative of one candidate after the other
 * and goes on when x disappears completely. The linear way applies when exactly one linear
 * expression stands inside calls, roots and exponents, and solves it for x. The depth passed along
 * grows with every nested call from here, and both ways stop beyond a fixed depth.
 */
import { expandExpr } from "../../factor/expand.ts";
import { togetherCancel } from "../../factor/rationalExpressions.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { power } from "../../simplify/power.ts";
import { divide, mul, simplifyProduct } from "../../simplify/product.ts";
import { subtract } from "../../simplify/sum.ts";
import { type Expr, exactNum, isZero, sym } from "../../tree/expr.ts";
import { ExprIndex } from "../../tree/exprMap.ts";
import { freshSymbol } from "../../tree/freshSymbol.ts";
import { sameExpr } from "../../tree/identity.ts";
import { children, freeOf, isConstant, mapChildren, substitute } from "../../tree/traversal.ts";
import { differentiate } from "../differentiate.ts";
import { factorsIn } from "../factorsIn.ts";
import { linearParts, reciprocal, wholeNumber } from "../linearParts.ts";
import type { Integrate } from "./integrationMethod.ts";

const DEEPEST = 5;
const HIGHEST_POWER = 24;

/** Inner functions worth a name of their own, in the order in which they are met. */
function substitutionCandidates(f: Expr, x: string): readonly Expr[] {
  const found = new ExprIndex();
  const offer = (e: Expr): void => {
    // The bare variable would change nothing, constants have no slope, and a repeated expression
    // would only repeat a failed attempt.
    if (e.k !== "sym" && !freeOf(e, x) && found.indexOf(e) < 0) found.push(e);
  };
  const walk = (e: Expr): void => {
    if (freeOf(e, x)) return;
    if (e.k === "fn") {
      // The order counts, because substitutionIntegral takes the first candidate that succeeds:
      // arguments come before the call that holds them.
      e.a.forEach(offer);
      offer(e);
    } else if (e.k === "pow") {
      offer(e.b);
      if (!freeOf(e.e, x)) {
        offer(e.e);
        offer(e);
      }
    }
    children(e).forEach(walk);
  };
  walk(f);
  const offerPowers = (e: Expr): void => {
    if (freeOf(e, x)) return;
    const m = e.k === "pow" && e.b.k === "sym" ? (wholeNumber(e.e) ?? 0) : 0;
    // Offers x^k for the divisors k ≥ 2 of a whole exponent m: x⁶ yields x², x³ and x⁶. That finds
    // u = x³ in x²/(x⁶ + 1), where x³ itself does not appear. For m below 2 the loop does not run.
    if (m <= HIGHEST_POWER) for (let k = 2; k <= m; k++) if (m % k === 0) offer(power(sym(x), exactNum(k)));
    children(e).forEach(offerPowers);
  };
  offerPowers(f);
  return found.items;
}

/** c, m and d of g = c·x^m + d with constant c and d and m ≥ 2. */
function purePower(g: Expr, x: string): { c: Expr; m: number; d: Expr } | null {
  const list = coeffList(g, x);
  // At least three coefficients mean degree 2 or more, and those between the first and the last
  // must vanish: 3x² + 5 gives c = 3, m = 2 and d = 5.
  if (list === null || list.length < 3 || !list.slice(1, -1).every(isZero)) return null;
  const [c, d] = [list.at(-1)!, list[0]!];
  return isConstant(c) && isConstant(d) ? { c, m: list.length - 1, d } : null;
}

/** Writes f with the symbol u for g: also where f holds another power of the same base, or x^(2m) for x^m. */
function replaceByNewVariable(f: Expr, g: Expr, u: Expr, x: string): Expr {
  const pure = purePower(g, x);
  const exponential = g.k === "pow" && freeOf(g.b, x) ? g : null;
  const walk = (e: Expr): Expr => {
    if (freeOf(e, x)) return e;
    if (sameExpr(e, g)) return u;
    if (e.k === "pow") {
      if (exponential && sameExpr(e.b, exponential.b) && !freeOf(e.e, x)) {
        // With e^x as u, e^(2x) becomes u². The ratio of the exponents must be a number, or x
        // would remain in the new exponent.
        const r = divide(e.e, exponential.e);
        if (r.k === "num") return power(u, r);
      }
      const p = pure && e.b.k === "sym" && e.b.s === x ? wholeNumber(e.e) : null;
      // From u = 3x² + 5, x⁴ becomes ((u − 5)/3)². An exponent that is no multiple of m would need
      // a root of x^m, where the sign of x is lost, so it stays as it is.
      if (pure && p !== null && p % pure.m === 0)
        return power(mul(subtract(u, pure.d), reciprocal(pure.c)), exactNum(p / pure.m));
    }
    return mapChildren(e, walk);
  };
  return walk(f);
}

/** f/g′ written in u alone, or null. */
function bodyInU(f: Expr, g: Expr, u: Expr, x: string): Expr | null {
  const slope = differentiate(g, x);
  if (isZero(slope)) return null;
  const body = autoSimplify(replaceByNewVariable(divide(f, slope), g, u, x));
  if (freeOf(body, x)) return body;
  const factors = factorsIn(body);
  // The factors that still hold x may lose it only when they are brought to one fraction and
  // cancelled together. If x survives above or below the line, this candidate fails.
  const [above, below] = togetherCancel(simplifyProduct(factors.filter((factor) => !freeOf(factor, x))));
  if (!freeOf(above, x) || !freeOf(below, x)) return null;
  return mul(...factors.filter((factor) => freeOf(factor, x)), above, reciprocal(below));
}

/** u = g(x) when f/g′ can be written in u alone. */
export function substitutionIntegral(f: Expr, x: string, depth: number, integrate: Integrate): Expr | null {
  if (depth > DEEPEST) return null;
  for (const g of substitutionCandidates(f, x)) {
    // A linear candidate has a constant slope and is left to linearInnerSubstitution.
    if (linearParts(g, x)) continue;
    const u = freshSymbol("_u");
    const body = bodyInU(f, g, u, x);
    const result = body && integrate(body, u.s, depth + 1);
    // For 2x·e^(x²), the candidate x² has the slope 2x, so the body is e^u, and putting x² back
    // for u gives e^(x²).
    if (result) return autoSimplify(substitute(result, new Map([[u.s, g]])));
  }
  return null;
}

/** The distinct a·x + b inside calls, roots and exponents. */
function linearInnerParts(f: Expr, x: string): readonly Expr[] {
  const found = new ExprIndex();
  const offer = (e: Expr): void => {
    if (e.k !== "sym" && linearParts(e, x) && found.indexOf(e) < 0) found.push(e);
  };
  const walk = (e: Expr): void => {
    if (freeOf(e, x)) return;
    if (e.k === "fn") e.a.forEach(offer);
    if (e.k === "pow") {
      // A base under a whole exponent is not offered, as such a power can be multiplied out; under
      // a root it cannot.
      if (wholeNumber(e.e) === null) offer(e.b);
      offer(e.e);
    }
    children(e).forEach(walk);
  };
  walk(f);
  return found.items;
}

/** The single inner a·x + b becomes the variable. */
export function linearInnerSubstitution(
  f: Expr,
  x: string,
  depth: number,
  integrate: Integrate,
): Expr | null {
  if (depth > DEEPEST) return null;
  const inner = linearInnerParts(f, x);
  const w = inner[0];
  // With two different inner parts, naming one would leave the other just as complicated.
  const parts = w && inner.length === 1 ? linearParts(w, x) : null;
  if (!w || !parts || !isConstant(parts[0]) || isZero(parts[0])) return null;
  const v = freshSymbol("_v");
  // Solves v = a·x + b for x. In x·√(2x + 1), x becomes (v − 1)/2 and the body (v^(3/2) − √v)/2;
  // the reciprocal of the slope in the last line is the ½ from dx = dv/2.
  const back = divide(subtract(v, parts[1]), parts[0]);
  const body = expandExpr(autoSimplify(substitute(f, new Map([[x, back]]))));
  // The rewriting must have removed x and left no linear part inside other than v itself, or it
  // has gained nothing.
  if (!freeOf(body, x) || linearInnerParts(body, v.s).length > 0) return null;
  // Two levels are charged here, so this way reaches the depth limit sooner than a general
  // substitution.
  const result = integrate(body, v.s, depth + 2);
  return result && autoSimplify(mul(reciprocal(parts[0]), substitute(result, new Map([[v.s, w]]))));
}
