/*
 * Finds a sign that holds for whatever values the symbols take, by recursion over the form of the
 * expression. Sums weigh their constant part against the largest size the other terms can reach;
 * products and powers combine the signs of their parts. Null means undecided and must not be
 * confused with 0, and only then are assumptions about symbols consulted.
 */
import { ratAbs, ratToNumber } from "../numbers/rational.ts";
import { isNonNegative } from "../simplify/absoluteValue.ts";
import { simplifySum } from "../simplify/sum.ts";
import { holdsAssumption, isPositiveSymbol } from "../tree/assumedSymbol.ts";
import { type Expr, eExpr, isInteger, smallInt } from "../tree/expr.ts";
import { hasImaginary, isConstant } from "../tree/traversal.ts";
import { evalReal, numericSign } from "../values/evaluate.ts";
import { provenSign } from "../values/range.ts";

type IsSwing = (name: string) => boolean;

/** No value of the expression is larger in size, when the swinging symbols stay between −1 and 1. */
function largestSize(e: Expr, isSwing: IsSwing): number {
  if (e.k === "num") return ratToNumber(ratAbs(e.q));
  if (isConstant(e)) {
    const size = Math.abs(evalReal(e));
    return Number.isNaN(size) ? Number.POSITIVE_INFINITY : size;
  }
  switch (e.k) {
    case "sym":
      return isSwing(e.s) ? 1 : Number.POSITIVE_INFINITY;
    case "add":
      return e.a.reduce((sum, term) => sum + largestSize(term, isSwing), 0);
    case "mul":
      return e.a.reduce((product, factor) => product * largestSize(factor, isSwing), 1);
    case "pow": {
      // Only positive whole exponents keep the bound: under a negative one, a small base would
      // give a large value.
      const count = smallInt(e.e);
      return count !== null && count > 0 ? largestSize(e.b, isSwing) ** count : Number.POSITIVE_INFINITY;
    }
    default:
      return Number.POSITIVE_INFINITY;
  }
}

function signOfSum(terms: readonly Expr[], isSwing: IsSwing): -1 | 1 | null {
  const fixed = simplifySum(terms.filter(isConstant));
  const others = terms.filter((term) => !isConstant(term));
  const sign = numericSign(fixed);
  // Without a constant part to lean on, all terms must share one strict sign; a single 0 or null
  // among them leaves the sum undecided.
  if (sign === 0 || sign === null) {
    const signs = new Set(others.map((term) => definiteSign(term, isSwing)));
    const [only] = signs;
    return signs.size === 1 && (only === 1 || only === -1) ? only : null;
  }
  // Covers unbounded terms, for which the comparison of sizes below would fail, as in a^2+1.
  if (sign === 1 && others.every(isNonNegative)) return 1;
  const reach = others.reduce((sum, term) => sum + largestSize(term, isSwing), 0);
  // For a swinging s, 3+2s has reach 2 and so is positive, while 2+2s may touch 0 and gives null.
  // The small margin absorbs rounding.
  return Math.abs(evalReal(fixed)) > reach * (1 + 1e-9) ? sign : null;
}

/** The sign that an expression has whatever its symbols stand for, or null when it depends on them. */
export function definiteSign(e: Expr, isSwing: IsSwing = () => false): -1 | 0 | 1 | null {
  const sign = signByForm(e, isSwing);
  return sign === null && holdsAssumption(e) ? provenSign(e) : sign;
}

function signByForm(e: Expr, isSwing: IsSwing): -1 | 0 | 1 | null {
  if (isConstant(e)) return numericSign(e);
  if (hasImaginary(e)) return null;
  switch (e.k) {
    case "add":
      return signOfSum(e.a, isSwing);
    case "mul": {
      let product = 1;
      for (const factor of e.a) {
        const sign = definiteSign(factor, isSwing);
        if (sign === null) return null;
        product *= sign;
      }
      return product < 0 ? -1 : product > 0 ? 1 : 0;
    }
    case "pow": {
      // Imaginary parts were ruled out above, so the exponent is real and the power positive.
      if (e.b === eExpr) return 1;
      const base = definiteSign(e.b, isSwing);
      if (base === 1) return 1;
      // A negative base to the 3rd is negative and to the 4th positive; other exponents stay
      // undecided.
      return base === -1 && e.e.k === "num" && isInteger(e.e) ? (e.e.q.n % 2n === 0n ? 1 : -1) : null;
    }
    default:
      return isPositiveSymbol(e) ? 1 : null;
  }
}
