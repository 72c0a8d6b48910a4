/*
 * Finds exact integrals of powers of x times an exponential, over the whole line or from 0 to ±∞.
 * The integrand is first split into one combined exponent and an expanded rest. Over the whole
 * line the rest is shifted to the middle of the bell and its even moments are summed; over a half
 * line each term becomes one value of Γ. Null from any of these steps ends the attempt, so no
 * partial sum gets out.
 */
import { expandExpr, termsOf } from "../../factor/expand.ts";
import { definiteSign } from "../../limits/definiteSign.ts";
import {
  type Rational,
  rat,
  ratAdd,
  ratCmp,
  ratDiv,
  ratIsInt,
  ratMul,
  ratOne,
  ratSub,
  ratZero,
} from "../../numbers/rational.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { callFunction } from "../../simplify/functions.ts";
import { infinitySign } from "../../simplify/infinitySign.ts";
import { power, squareRoot } from "../../simplify/power.ts";
import { divide, mul, negate, simplifyProduct } from "../../simplify/product.ts";
import { add, simplifySum } from "../../simplify/sum.ts";
import {
  type Expr,
  eExpr,
  exactNum,
  isZero,
  numOf,
  piExpr,
  sym,
  twoExpr,
  zeroExpr,
} from "../../tree/expr.ts";
import { baseExp } from "../../tree/order.ts";
import { freeOf, substitute } from "../../tree/traversal.ts";
import { factorsIn } from "../factorsIn.ts";

const HIGHEST_MOMENT = 60;

/** f as rest·e^exponent with all of its exponentials. */
function splitExponential(f: Expr, x: string): { rest: Expr; exponent: Expr } | null {
  // The base must be free of x: 2^x counts, while x² and x^x stay in the rest.
  const isBell = (factor: Expr) => factor.k === "pow" && !freeOf(factor, x) && freeOf(factor.b, x);
  const exponents = factorsIn(f)
    .filter(isBell)
    .map((factor) => {
      // Other bases are rewritten for e, so 2^(−x²) adds −x²·ln(2) to the exponent.
      const [base, exponent] = baseExp(factor);
      return base === eExpr ? exponent : mul(exponent, callFunction("ln", base));
    });
  if (exponents.length === 0) return null;
  const rest = simplifyProduct(factorsIn(f).filter((factor) => !isBell(factor)));
  return { rest: expandExpr(rest), exponent: expandExpr(simplifySum(exponents)) };
}

/** Γ(q) for a positive q that is whole or half of an odd number, else null. */
function exactGamma(q: Rational): Expr | null {
  const isWhole = ratIsInt(q);
  if (ratCmp(q, ratZero) <= 0 || ratCmp(q, rat(HIGHEST_MOMENT)) > 0 || !ratIsInt(ratMul(q, rat(2))))
    return null;
  let product = ratOne;
  // Γ(7/2) is 5/2·3/2·1/2·√π = 15/8·√π, and Γ(4) is 3·2·1 = 6. For q = 1 or 1/2 the loop doesn't
  // run and the product stays 1.
  for (let k = ratSub(q, ratOne); ratCmp(k, ratZero) > 0; k = ratSub(k, ratOne)) product = ratMul(product, k);
  return isWhole ? numOf(product) : mul(numOf(product), squareRoot(piExpr));
}

/** ∫ P(x)·e^(−F·x² + m·x + n) over the whole line, by the moments around the middle. */
function overWholeLine(P: Expr, exponent: Expr, x: string): Expr | null {
  const list = coeffList(exponent, x, 2);
  // The coefficients come lowest power first, and a missing square leaves fewer than three.
  if (list?.length !== 3 || !freeOf(list[2]!, x)) return null;
  const [n, m] = list as [Expr, Expr];
  const F = negate(list[2]!);
  // Unless F is known to be positive, the integral may diverge.
  if (definiteSign(F) !== 1) return null;
  // Moving x by m/(2F) removes the linear term, so that the bell is even around 0.
  const middle = divide(m, mul(twoExpr, F));
  const moments = coeffList(
    expandExpr(substitute(P, new Map([[x, add(sym(x), middle)]]))),
    x,
    HIGHEST_MOMENT,
  );
  if (moments === null) return null;
  const sum = moments.map((c, k) => {
    // Odd moments cancel by symmetry. An even k gives Γ((k + 1)/2)/F^((k + 1)/2), so x²·e^(−x²)
    // yields Γ(3/2) = √π/2.
    const gamma = k % 2 === 0 && !isZero(c) ? exactGamma(rat(k + 1, 2)) : null;
    return gamma ? mul(c, gamma, power(F, exactNum(-k - 1, 2))) : zeroExpr;
  });
  // Completing the square leaves this constant: e^(−x² + 2x) has m = 2 and F = 1, hence the factor
  // e^1.
  const top = add(divide(power(m, twoExpr), mul(exactNum(4), F)), n);
  return mul(simplifySum(sum), power(eExpr, top));
}

/** ∫ c·x^r·e^(−F·x^p + n) from 0 to ∞ for every term: c·e^n·Γ(q)/(p·F^q) with q = (r + 1)/p. */
function overHalfLine(sum: Expr, exponent: Expr, x: string): Expr | null {
  const powerIn = (term: Expr): { c: Expr; r: Rational } | null => {
    // Only the first factor with x is taken as the power. A second one stays in c and makes the
    // term fail below. A term without x has place −1 and counts as x^0.
    const place = factorsIn(term).findIndex((factor) => !freeOf(factor, x));
    const c = simplifyProduct(factorsIn(term).filter((_, i) => i !== place));
    const [base, r] = place < 0 ? [sym(x), zeroExpr] : baseExp(factorsIn(term)[place]!);
    return freeOf(c, x) && base === sym(x) && r.k === "num" ? { c, r: r.q } : null;
  };
  const n = simplifySum(termsOf(exponent).filter((term) => freeOf(term, x)));
  const [bell, ...others] = termsOf(exponent).filter((term) => !freeOf(term, x));
  const slope = bell && others.length === 0 ? powerIn(bell) : null;
  // The exponent must fall to −∞: one power of x, above 0, with a negative coefficient.
  if (!slope || ratCmp(slope.r, ratZero) <= 0 || definiteSign(slope.c) !== -1) return null;
  const parts: Expr[] = [];
  for (const term of termsOf(sum)) {
    const found = powerIn(term);
    // For x³·e^(−x²), q = 4/2 = 2 and the result is Γ(2)/2 = 1/2. For 1/x, q is 0 and Γ declines,
    // as the integral diverges at 0.
    const q = found && ratDiv(ratAdd(found.r, ratOne), slope.r);
    const gamma = q && exactGamma(q);
    if (!found || !q || !gamma) return null;
    parts.push(mul(found.c, gamma, power(negate(slope.c), numOf(ratSub(ratZero, q)))));
  }
  return mul(simplifySum(parts), power(eExpr, n), numOf(ratDiv(ratOne, slope.r)));
}

/** Bell curves and other powers beside an exponential over the whole line or half of it from 0. */
export function gaussianIntegral(f: Expr, x: string, a: Expr, b: Expr): Expr | null {
  const [from, to] = [infinitySign(a), infinitySign(b)];
  // With x replaced by −x, the interval from −∞ to 0 becomes 0 to ∞, so the call repeats just
  // once.
  if (from < 0 && isZero(b)) {
    const mirrored = autoSimplify(substitute(f, new Map([[x, negate(sym(x))]])));
    return gaussianIntegral(mirrored, x, zeroExpr, negate(a));
  }
  const isWhole = from < 0 && to > 0;
  const parts = (isWhole || isZero(a)) && to > 0 ? splitExponential(f, x) : null;
  if (parts === null) return null;
  return isWhole ? overWholeLine(parts.rest, parts.exponent, x) : overHalfLine(parts.rest, parts.exponent, x);
}
