/*
 * Finds closed forms of sums whose terms are differences T(k + 1) − T(k), so that little more than
 * the two ends stays. For a term with a factorial, a polynomial Q is solved for that makes T, and
 * the range may then be endless. For roots and logs, the term is first rewritten as a difference,
 * then split into summands that are grouped when one is a shifted copy of another. Both ways
 * return null when the term doesn't fit.
 */
import { factorsIn } from "../../calculus/factorsIn.ts";
import { linearParts } from "../../calculus/linearParts.ts";
import { polynomialCombination } from "../../calculus/methods/polynomialCombination.ts";
import { expandExpr, termsOf } from "../../factor/expand.ts";
import { togetherCancel } from "../../factor/rationalExpressions.ts";
import { isIdenticallyZero } from "../../matrices/zeroTest.ts";
import { rat, ratCmp, ratEq, ratOne, ratZero } from "../../numbers/rational.ts";
import { fromQPoly, toQPoly } from "../../polynomials/coefficients.ts";
import { polyMul, polyPow, polySub, type QPoly } from "../../polynomials/rationalPoly.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power } from "../../simplify/power.ts";
import { divide, mul, negate, simplifyProduct } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import {
  type Expr,
  exactNum,
  halfExpr,
  minusOneExpr,
  numOf,
  oneExpr,
  smallInt,
  sym,
  zeroExpr,
} from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { baseExp, splitCoef } from "../../tree/order.ts";
import { freeOf, isConstant, mapChildren, substitute } from "../../tree/traversal.ts";
import { polynomialTimesGeometric } from "./geometricSums.ts";
import { rationalRootFactors } from "./rationalProduct.ts";

/**
 * Shifts from −6 to 6 are tried, and each try costs a substitution and a simplification.
 */
const WIDEST_STEP = 6;

const at = (f: Expr, k: string, place: Expr): Expr => autoSimplify(substitute(f, new Map([[k, place]])));

/** Q with a·Q(k + 1) − b·Q(k) = P for polynomials a and b, or null. */
function stepPolynomial(P: QPoly, a: QPoly, b: QPoly): QPoly | null {
  // Coefficients are listed from the lowest power up, so this is k + 1.
  const next: QPoly = [ratOne, ratOne];
  // Column e is what Q = k^e contributes. In both uses one of a and b has degree 1 and the other
  // degree 0, so Q has one degree less than P. For k·k!, P is k and the one column is (k + 1) − 1
  // = k, so Q = 1.
  const columns = Array.from({ length: P.length - 1 }, (_, e) =>
    polySub(polyMul(a, polyPow(next, e)), polyMul(b, polyPow([ratZero, ratOne], e))),
  );
  return polynomialCombination(columns, P);
}

/** Σ P(k)·r^k times or over (k + c)!, where every term is a difference, as k·k! = (k + 1)! − k!. */
export function factorialTelescoping(f: Expr, k: string, lo: Expr, hi: Expr | null): Expr | null {
  const isFactorial = (factor: Expr): boolean => {
    const base = baseExp(factor)[0];
    return base.k === "fn" && base.f === "factorial" && !freeOf(base, k);
  };
  const [factorial, ...more] = factorsIn(f).filter(isFactorial);
  const [base, exponent] = baseExp(factorial ?? oneExpr);
  // A base that isn't a function leaves slope undefined, and the check below then returns null.
  const [slope, offset] = base.k === "fn" ? (linearParts(base.a[0]!, k) ?? []) : [];
  const c = offset ? smallInt(offset) : null;
  const isAbove = exponent === oneExpr;
  if (slope !== oneExpr || c === null || more.length > 0 || !(isAbove || exponent === minusOneExpr))
    return null;
  const beside = polynomialTimesGeometric(
    simplifyProduct(factorsIn(f).filter((factor) => factor !== factorial)),
    k,
  );
  const P = beside && toQPoly(simplifySum(beside.P.map((p, e) => mul(p, power(sym(k), exactNum(e))))), k);
  // The steps below need a rational r. With the factorial above, an endless range has no upper end
  // to put in.
  if (!P || beside.r.k !== "num" || (isAbove && hi === null)) return null;
  const r: QPoly = [beside.r.q];
  // T(k) is Q(k)·r^k·(k + c)! for a factorial above, so P = r(k + c + 1)·Q(k + 1) − Q(k). For one
  // below, T(k) is Q(k)·r^k/(k + c − 1)!, so P = r·Q(k + 1) − (k + c)·Q(k).
  const Q = isAbove
    ? stepPolynomial(P, polyMul(r, [rat(c + 1), ratOne]), [ratOne])
    : stepPolynomial(P, r, [rat(c), ratOne]);
  if (Q === null) return null;
  const bound = (place: Expr): Expr => {
    const beyond = callFunction("factorial", add(place, exactNum(isAbove ? c : c - 1)));
    return mul(
      at(fromQPoly(Q, k), k, place),
      power(beside.r, place),
      isAbove ? beyond : power(beyond, minusOneExpr),
    );
  };
  // The sum is T(hi + 1) − T(lo). Without an upper bound the factorial is below and outgrows
  // Q(k)·r^k, so the first part is 0.
  return subtract(hi === null ? zeroExpr : bound(add(hi, oneExpr)), bound(lo));
}

/** ln(1 + 1/k) as ln(k + 1) − ln(k), where all factors are positive from lo on. */
function separateLogs(e: Expr, k: string, lo: number): Expr {
  if (freeOf(e, k)) return e;
  if (e.k !== "fn" || e.f !== "ln") return mapChildren(e, (child) => separateLogs(child, k, lo));
  const parts = togetherCancel(e.a[0]!).map((part) => toQPoly(part, k));
  const [above, below] = parts.map((part) => part && rationalRootFactors(part));
  // Equal leading coefficients cancel in the quotient; otherwise a ln of their ratio would be left
  // over.
  if (!above || !below || !ratEq(above.lead, below.lead)) return e;
  // ln(k − root) is real over the whole range only when the root lies below lo. For ln(1 + 1/k)
  // the roots are −1 and 0, so lo = 1 is split and lo = 0 isn't.
  if ([...above.roots, ...below.roots].some((root) => ratCmp(root, rat(lo)) >= 0)) return e;
  const logs = (roots: typeof above.roots): Expr[] =>
    roots.map((root) => callFunction("ln", subtract(sym(k), numOf(root))));
  return subtract(simplifySum(logs(above.roots)), simplifySum(logs(below.roots)));
}

/** 1/(√(k + 1) + √k) as √(k + 1) − √k. */
function withoutRootsBelow(f: Expr): Expr {
  if (f.k !== "pow" || f.e !== minusOneExpr || f.b.k !== "add" || f.b.a.length !== 2) return f;
  const [a, b] = f.b.a as [Expr, Expr];
  // 1/(a + b) equals (a − b)/(a² − b²), which helps when a² − b² is a constant other than 0. For
  // √(k + 2) + √k it is 2, giving (√(k + 2) − √k)/2.
  const difference = expandExpr(subtract(mul(a, a), mul(b, b)));
  const areRoots = [a, b].every((root) => baseExp(root)[1] === halfExpr);
  return areRoots && isConstant(difference) && !isIdenticallyZero(difference)
    ? divide(subtract(a, b), difference)
    : f;
}

/**
 * Stands for c·h(k + shift), with h kept once in the group.
 */
interface ShiftedTerm {
  readonly c: Expr;
  readonly shift: number;
}

/** How far g lies beside h, when it is the same function of another k. */
function shiftBetween(h: Expr, g: Expr, k: string): number | null {
  for (let shift = -WIDEST_STEP; shift <= WIDEST_STEP; shift++)
    if (sameExpr(at(h, k, add(sym(k), exactNum(shift))), g)) return shift;
  return null;
}

/** Σ of terms that cancel their neighbours, as √(k + 1) − √k and ln(1 + 1/k) do. */
export function neighbourSum(f: Expr, k: string, lo: number, hi: Expr): Expr | null {
  const groups: { h: Expr; terms: ShiftedTerm[] }[] = [];
  for (const term of termsOf(expandExpr(separateLogs(withoutRootsBelow(f), k, lo)))) {
    const [c, g] = splitCoef(term);
    // A summand without k has no neighbour to cancel it, so the whole attempt ends.
    if (g === null || freeOf(g, k)) return null;
    const group = groups.find(({ h }) => shiftBetween(h, g, k) !== null);
    // Shifts are measured from the first member found, so they may be negative.
    if (group) group.terms.push({ c, shift: shiftBetween(group.h, g, k)! });
    else groups.push({ h: g, terms: [{ c, shift: 0 }] });
  }
  const parts: Expr[] = [];
  for (const { h, terms } of groups) {
    // Far from the ends, h at one place is multiplied by the sum of all coefficients in the group,
    // which therefore has to be 0.
    if (!isIdenticallyZero(simplifySum(terms.map(({ c }) => c)))) return null;
    const least = Math.min(...terms.map(({ shift }) => shift));
    // Against the least shift, a term gains the values just past hi and loses the first ones from
    // lo. For √(k + 1) − √k from 1 to n with h = √k, t = 0 gives √(n + 1) − √1; the term with the
    // least shift adds nothing.
    for (const { c, shift } of terms)
      for (let t = least; t < shift; t++) {
        parts.push(mul(c, at(h, k, add(hi, exactNum(t + 1)))));
        parts.push(negate(mul(c, at(h, k, exactNum(lo + t)))));
      }
  }
  return simplifySum(parts);
}
