/*
 * Expands a function about a centre by putting centre ± 1/t for the variable, with t growing
 * without bound, and reading the coefficients of the series in 1/t. The side above the centre is
 * always expanded; the side below is compared with it when the function may have a kink there.
 * findCoefficients does this under one time limit and turns the internal failures into user
 * errors. Its map goes to taylorTerms, which wants a plain list and refuses poles, and to
 * taylorPolynomial, which builds the expression and allows poles up to a limit.
 */
import { factorsIn } from "../calculus/factorsIn.ts";
import { isIdenticallyZero } from "../matrices/zeroTest.ts";
import { rat, ratCmp, ratIsInt, ratToNumber } from "../numbers/rational.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { power } from "../simplify/power.ts";
import { mul, negate } from "../simplify/product.ts";
import { add, simplifySum, subtract } from "../simplify/sum.ts";
import { casFail } from "../tree/errors.ts";
import {
  type Expr,
  exactNum,
  isExactOne,
  isInteger,
  isNumberNode,
  isZero,
  minusOneExpr,
  powOf,
  productOf,
  sumOf,
  sym,
  zeroExpr,
} from "../tree/expr.ts";
import { withSearchTime } from "../tree/searchTime.ts";
import { children, containsSymbol, freeOf, freeVars, hasFloat, substitute } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";
import { rounded, withExactNumbers } from "./exactNumbers.ts";
import { GROWING } from "./growingVariables.ts";
import { GrowthSearch } from "./growthSearch.ts";
import { leavesRealsBeside } from "./leavesReals.ts";
import type { Series } from "./series.ts";
import { tidyValue } from "./tidyValue.ts";
import { NeedsMoreTerms, NotReal, Undecided } from "./undecided.ts";

const HIGHEST_ORDER = 30;
const HIGHEST_POLE = 6;
const MILLISECONDS = 4000;

/** With these and whole powers, a function has the same series on both sides of the centre. */
const SMOOTH: ReadonlySet<string> = new Set("sin cos tan sec csc cot sinh cosh tanh".split(" "));
/** With these, it does where their argument isn't infinite. */
const SMOOTH_OF_FINITE: ReadonlySet<string> = new Set("ln log atan asin acos asinh acosh atanh".split(" "));

/** Whether the series on the two sides of the centre may differ, as those of |x| and √(x²) do at 0. */
function mayHaveKinks(f: Expr, x: string, centre: Expr): boolean {
  if (freeOf(f, x)) return false;
  // Free symbols get arbitrary distinct values, 0.7318, 1.1491 and so on, so that the value at the
  // centre can be judged numerically.
  const numberAt = (e: Expr): number => {
    const there = substitute(e, new Map([[x, centre]]));
    return evalReal(there, new Map(freeVars(there).map((name, i) => [name, 0.7318 + 0.4173 * i])));
  };
  // A root or other broken power is smooth where its base isn't 0. A base that gives NaN fails the
  // comparison and counts as a possible kink, which merely costs a second expansion.
  const isSmooth =
    f.k === "fn"
      ? SMOOTH.has(f.f) || (SMOOTH_OF_FINITE.has(f.f) && Number.isFinite(numberAt(f.a[0]!)))
      : f.k !== "pow" || !freeOf(f.e, x) || isInteger(f.e) || Math.abs(numberAt(f.b)) > 1e-9;
  return !isSmooth || children(f).some((child) => mayHaveKinks(child, x, centre));
}

/** The coefficients by the powers of the distance from the centre. */
type Coefficients = ReadonlyMap<number, Expr>;

function readCoefficients(series: Series, search: GrowthSearch, order: number): Coefficients {
  // A remainder that starts at or below the wanted order could hide coefficients, which would then
  // be taken for 0.
  if (series.order?.k === "num" && ratCmp(series.order.q, rat(order)) <= 0) throw new NeedsMoreTerms();
  const found = new Map<number, Expr>();
  for (const { coefficient, power: exponent } of series.terms) {
    if (exponent.k !== "num") throw new Undecided();
    const isWanted = ratCmp(exponent.q, rat(order)) <= 0;
    const isRegular = ratIsInt(exponent.q) && freeOf(coefficient, GROWING) && !search.swings(coefficient);
    // Up to the order, a broken exponent such as the 1/2 of √x, or a coefficient that still grows
    // or swings, means that there is no such polynomial. Beyond the order such terms are ignored.
    if (isWanted && !isRegular) throw new Undecided();
    // Regular terms beyond the order stay in the map, so whoever builds a result has to cut them
    // off.
    if (isRegular && !isIdenticallyZero(coefficient)) found.set(ratToNumber(exponent.q), coefficient);
  }
  return found;
}

function coefficientsOnSide(f: Expr, x: string, centre: Expr, order: number, side: 1 | -1): Coefficients {
  const distance = power(sym(GROWING), minusOneExpr);
  const place = add(centre, side > 0 ? distance : negate(distance));
  const search = new GrowthSearch();
  const g = search.settle(autoSimplify(substitute(f, new Map([[x, place]]))), GROWING);
  const scale = search.scaleOf(g, GROWING);
  // Beside e^(1/x) no power of x tells anything.
  if (scale.members !== null) throw new Undecided();
  return search.expand(g, scale, (series) => readCoefficients(series, search, order), order + 2);
}

/** Null where the function has no real values below the centre, as √x has none below 0. */
function coefficientsBelow(f: Expr, x: string, centre: Expr, order: number): Coefficients | null {
  // Null lets the series from above stand alone, while other failures go on to the caller.
  if (leavesRealsBeside(f, x, centre, -1)) return null;
  try {
    return coefficientsOnSide(f, x, centre, order, -1);
  } catch (failure) {
    if (failure instanceof NotReal) return null;
    throw failure;
  }
}

function haveSameSeries(above: Coefficients, below: Coefficients): boolean {
  return [...new Set([...above.keys(), ...below.keys()])].every((k) => {
    // Below the centre the distance is −(x − a), so odd powers change sign. Negative odd exponents
    // come here too, because −1 % 2 is −1 and not 0.
    const mirrored = k % 2 === 0 ? below.get(k) : negate(below.get(k) ?? zeroExpr);
    return isIdenticallyZero(subtract(above.get(k) ?? zeroExpr, mirrored ?? zeroExpr));
  });
}

function findCoefficients(expr: Expr, x: string, order: number, centre: Expr): Coefficients {
  // Decimals are made exact for the search, and the coefficients are rounded at the end if the
  // function or the centre held one.
  const [f, a] = [withExactNumbers(expr), withExactNumbers(centre)];
  const isRounded = hasFloat(expr) || hasFloat(centre);
  try {
    // Both sides share the one time limit.
    return withSearchTime(MILLISECONDS, () => {
      const found = coefficientsOnSide(f, x, a, order, 1);
      const below = mayHaveKinks(f, x, a) ? coefficientsBelow(f, x, a, order) : null;
      if (below && !haveSameSeries(found, below)) casFail("Domain error");
      return new Map([...found].map(([k, c]) => [k, rounded(tidyValue(c), isRounded)]));
    });
  } catch (failure) {
    if (failure instanceof NotReal) return casFail("Non-real result");
    if (failure instanceof Undecided) return casFail("Domain error");
    throw failure;
  }
}

function upTo(order: number, coefficients: Coefficients): Expr[] {
  return Array.from({ length: order + 1 }, (_, k) => coefficients.get(k) ?? zeroExpr);
}

/** The coefficients f⁽ᵏ⁾(centre)/k! for k from 0 to the order. */
export function taylorTerms(expr: Expr, variable: string, order: number, centre: Expr): Expr[] {
  const found = findCoefficients(expr, variable, order, centre);
  // Any negative power is refused, since the list starts at power 0 and has no place for it.
  return Math.min(0, ...found.keys()) < 0 ? casFail("Domain error") : upTo(order, found);
}

/** The powers of (x − a) stay as they are: multiplied out, nobody would recognise the polynomial. */
function inPowersOf(w: Expr, coefficients: readonly Expr[]): Expr {
  const terms: Expr[] = [];
  // Powers from 2 up are built with powOf and productOf rather than the simplifying power and mul,
  // with numbers first and the power of w last.
  for (let k = coefficients.length - 1; k >= 2; k--) {
    const c = coefficients[k]!;
    if (isZero(c)) continue;
    const factors = factorsIn(c);
    const ordered = [...factors.filter(isNumberNode), ...factors.filter((factor) => !isNumberNode(factor))];
    const whole = powOf(w, exactNum(k));
    terms.push(isExactOne(c) ? whole : productOf([...ordered, whole]));
  }
  // The constant and linear terms are simplified together: for ln(x) about 1 this gives x − 1. A
  // sum is spliced in term by term, so that no sum is nested in another.
  const line = add(mul(coefficients[1] ?? zeroExpr, w), coefficients[0]!);
  if (!isZero(line)) terms.push(...(line.k === "add" ? line.a : [line]));
  return sumOf(terms);
}

/** The Taylor polynomial of the order about the centre; at a pole, with the negative powers of the distance. */
export function taylorPolynomial(expr: Expr, variable: string, order: number, centre: Expr = zeroExpr): Expr {
  // Written as a negation so that NaN is refused too.
  if (!(order >= 0 && order <= HIGHEST_ORDER)) casFail("Argument error");
  if (containsSymbol(centre, "∞")) casFail("Domain error");
  const found = findCoefficients(expr, variable, order, centre);
  // The 0 keeps this at 0 for sin(x), whose lowest power is 1, and for an empty map.
  const lowest = Math.min(0, ...found.keys());
  if (lowest < -HIGHEST_POLE) casFail("Domain error");
  const w = subtract(sym(variable), centre);
  // About 0, w is the variable itself, and at a pole there are negative powers; both go through
  // the ordinary simplification below, from the highest power down.
  if (lowest === 0 && !isZero(centre)) return inPowersOf(w, upTo(order, found));
  const powers = [...found.keys()].filter((k) => k <= order).sort((j, k) => k - j);
  return simplifySum(powers.map((k) => mul(found.get(k)!, power(w, exactNum(k)))));
}
