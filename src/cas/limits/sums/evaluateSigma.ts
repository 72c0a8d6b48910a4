/*
 * Evaluates a sum over an index, trying exact rules before approximate ones. Ranges that
 * shortRange accepts are added term by term; the others go to infiniteSum or finiteSum, each a
 * chain in which null hands the term on to the next rule and the first answer wins. Both chains
 * call themselves again through byLinearity, which takes sums and constant factors apart. Float
 * summation stands last, and a term that no rule can sum returns as a sigma call.
 */
import { factorsIn } from "../../calculus/factorsIn.ts";
import { expandExpr } from "../../factor/expand.ts";
import { infinitySign, signedInfinity } from "../../simplify/infinitySign.ts";
import { mul, simplifyProduct } from "../../simplify/product.ts";
import { simplifySum } from "../../simplify/sum.ts";
import { callOf, type Expr, isZero, smallInt, sym, undefExpr, zeroExpr } from "../../tree/expr.ts";
import { containsKind, containsSymbol, freeOf, isConstant } from "../../tree/traversal.ts";
import { numericSign } from "../../values/evaluate.ts";
import { binomialSum } from "./binomialSums.ts";
import { divergenceTest } from "./divergence.ts";
import { arithGeometricSum, geometricSeries, geometricSplit, geometricSum } from "./geometricSums.ts";
import { alternatingSeries, exponentialSeries, logarithmicSeries, waveSeries } from "./knownSeries.ts";
import { numericSeries, numericSum } from "./numericSums.ts";
import { partialLimit } from "./partialLimit.ts";
import { polynomialSum, polynomialTerm } from "./powerSums.ts";
import { hasPoleFrom, rationalSeries, rationalTerm, telescopingSum } from "./rationalSums.ts";
import { factorialTelescoping, neighbourSum } from "./telescoping.ts";
import { hasUndefinedTerm, mayBeWhole, shortRange, termByTerm } from "./termByTerm.ts";

/**
 * Undefined or infinite parts must not be added up, since ∞ − ∞ has no value.
 */
const isBounded = (sum: Expr | null): sum is Expr =>
  sum !== null && !containsKind(sum, "undef") && !containsSymbol(sum, "∞");

/** Σ(a·f + b·g) from the sums of f and g, where those are finite. */
function byLinearity(f: Expr, k: string, sumOf: (term: Expr) => Expr | null): Expr | null {
  if (f.k === "add") {
    const sums: Expr[] = [];
    for (const term of f.a) {
      const sum = sumOf(term);
      // One unbounded part spoils the split but says nothing about the whole: 1/k − 1/(k + 1) from
      // 1 sums to 1 although both parts diverge.
      if (!isBounded(sum)) return null;
      sums.push(sum);
    }
    return simplifySum(sums);
  }
  const constants = factorsIn(f).filter((factor) => freeOf(factor, k) && !isConstant(factor));
  // Without a constant to take out, sumOf would get the same term again and the recursion would
  // not end.
  if (constants.length === 0) return null;
  const sum = sumOf(simplifyProduct(factorsIn(f).filter((factor) => !constants.includes(factor))));
  return isBounded(sum) ? mul(...constants, sum) : null;
}

/** A product with a sum in it, multiplied out; null where that changes nothing. */
function multipliedOut(f: Expr): Expr | null {
  const expanded = f.k === "mul" ? expandExpr(f) : f;
  return expanded.k === "add" && f.k === "mul" ? expanded : null;
}

/** Σ f from lo to ∞. */
function infiniteSum(f: Expr, k: string, lo: Expr): Expr | null {
  const polynomial = polynomialTerm(f, k);
  if (polynomial !== null) {
    // The highest power outgrows the rest, so its coefficient alone decides: k² − 100·k goes to ∞.
    // A term free of the index counts as degree 0 and diverges too, unless it is 0.
    const lead = polynomial.at(-1)!;
    if (isZero(lead)) return zeroExpr;
    const sign = numericSign(lead);
    return sign === null || sign === 0 ? null : signedInfinity(sign);
  }
  const geometric = geometricSplit(f, k);
  if (geometric !== null) return geometricSeries(geometric, lo);
  const first = smallInt(lo);
  // The rules further down need the start as a plain number; a symbolic start has only this one
  // left.
  if (first === null) return arithGeometricSum(f, k, lo, null);
  const rational = rationalTerm(f, k);
  // One term without a value, anywhere from the start on, leaves the whole sum undefined, so this
  // is settled before the closed forms are tried.
  if (rational !== null && hasPoleFrom(rational, first)) return undefExpr;
  if (hasUndefinedTerm(f, k, first)) return undefExpr;
  // divergenceTest waits until the rules with finite results have failed, and numericSeries comes
  // last because it gives only a float.
  return (
    exponentialSeries(f, k, first) ??
    waveSeries(f, k, first) ??
    alternatingSeries(f, k, first) ??
    logarithmicSeries(f, k, first) ??
    arithGeometricSum(f, k, lo, null) ??
    (rational && rationalSeries(rational, first)) ??
    factorialTelescoping(f, k, lo, null) ??
    byLinearity(multipliedOut(f) ?? f, k, (part) => infiniteSum(part, k, lo)) ??
    partialLimit((last) => neighbourSum(f, k, first, last)) ??
    divergenceTest(f, k) ??
    numericSeries(f, k, first)
  );
}

/** Σ f from lo to a bound that is a symbol or far away. */
function finiteSum(f: Expr, k: string, lo: Expr, hi: Expr): Expr | null {
  const polynomial = polynomialTerm(f, k);
  if (polynomial !== null) return polynomialSum(polynomial, lo, hi);
  const geometric = geometricSplit(f, k);
  if (geometric !== null) return geometricSum(geometric, lo, hi);
  const product = arithGeometricSum(f, k, lo, hi);
  if (product !== null) return product;
  const special = binomialSum(f, k, lo, hi) ?? factorialTelescoping(f, k, lo, hi);
  if (special !== null) return special;
  const [first, last] = [smallInt(lo), smallInt(hi)];
  if (first === null) return null;
  const rational = rationalTerm(f, k);
  // A pole from the start on bars telescopingSum alone; the later rules still get the term.
  const isDefined = rational !== null && !hasPoleFrom(rational, first);
  return (
    (isDefined ? telescopingSum(rational, first, hi) : null) ??
    neighbourSum(f, k, first, hi) ??
    byLinearity(multipliedOut(f) ?? f, k, (part) => finiteSum(part, k, lo, hi)) ??
    (last === null ? null : numericSum(f, k, first, last))
  );
}

/** The sum of the term over the index; the call itself when it can't be told. */
export function evaluateSigma(term: Expr, index: string, lo: Expr, hi: Expr): Expr {
  const range = shortRange(lo, hi);
  if (range !== null) return range[1] < range[0] ? zeroExpr : simplifySum(termByTerm(term, index, range));
  const isInfinite = infinitySign(hi) > 0;
  const sum =
    !mayBeWhole(lo) || !(isInfinite || mayBeWhole(hi))
      ? null
      : isInfinite
        ? infiniteSum(term, index, lo)
        : finiteSum(term, index, lo, hi);
  return sum ?? callOf("sigma", [term, sym(index), lo, hi]);
}
