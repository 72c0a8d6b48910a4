/*
 * Integrates a polynomial times g^(−1/2), g^(1/2) or g^(3/2) for a quadratic g. The integrand is
 * first brought to the form P/√g, then a polynomial Q is found from the top coefficient down so
 * that Q·√g accounts for all of P except a constant h. That constant goes to
 * reciprocalRootIntegral, which is also exported for use by itself and picks a logarithm or an
 * arcsine by the sign of the leading coefficient.
 */
import { expandExpr } from "../../factor/expand.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power, squareRoot } from "../../simplify/power.ts";
import { mul, negate } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import { type Expr, exactNum, isZero, type PowNode, sym, twoExpr, zeroExpr } from "../../tree/expr.ts";
import { freeOf, isConstant } from "../../tree/traversal.ts";
import { evalReal } from "../../values/evaluate.ts";
import { angleFactor } from "../angleFactor.ts";
import { factorsIn } from "../factorsIn.ts";
import { lnAbs, reciprocal } from "../linearParts.ts";
import { usualSign } from "../usualSign.ts";

const HIGHEST_DEGREE = 30;

/** ∫ dx/√g for g = C0 + C1·x + C2·x². */
export function reciprocalRootIntegral(g: Expr, [C0, C1, C2]: readonly Expr[], x: string): Expr | null {
  if (!C0 || !C1 || !C2) return null;
  const sign = usualSign(C2);
  if (sign === null) return null;
  // With letters, E is positive wherever the root is real at all.
  const E = expandExpr(subtract(power(C1, twoExpr), mul(exactNum(4), C2, C0)));
  if (sign === 1) {
    const t = squareRoot(C2);
    const centre = mul(C1, reciprocal(mul(twoExpr, C2)));
    const u = add(sym(x), centre);
    // √g is t·|u|, which would leave ln 0 to the left of its end.
    if (isZero(E)) return mul(reciprocal(t), callFunction("sign", u), lnAbs(u));
    // For 1/√(x² + 1), t is 1 and the centre is 0, which leaves ln|x + √(x² + 1)|.
    return mul(reciprocal(t), lnAbs(add(u, mul(squareRoot(g), reciprocal(t)))));
  }
  // A parabola that opens downwards is positive somewhere only if its discriminant is positive.
  // The negated comparison also turns away a value that is NaN.
  if (isConstant(E) && !(evalReal(E) > 0)) return null;
  const slope = negate(add(mul(twoExpr, C2, sym(x)), C1));
  // For 1/√(4 − x²), E is 16 and the slope is 2x, so the argument is 2x/4 = x/2.
  const arc = callFunction("asin", mul(slope, power(E, exactNum(-1, 2))));
  return mul(reciprocal(squareRoot(negate(C2))), angleFactor(), arc);
}

/** A polynomial times a half-integer power of a quadratic, by ∫P/√g = Q·√g + h·∫dx/√g. */
export function sqrtQuadraticIntegral(f: Expr, x: string): Expr | null {
  const factors = factorsIn(f);
  const root = factors.find(
    (factor): factor is PowNode =>
      factor.k === "pow" && factor.e.k === "num" && factor.e.q.smallD === 2 && !freeOf(factor.b, x),
  );
  if (root?.e.k !== "num" || ![-1, 1, 3].includes(root.e.q.smallN)) return null;
  const g = root.b;
  const quadratic = coeffList(expandExpr(g), x, 2);
  if (quadratic?.length !== 3) return null;
  const [C0, C1, C2] = quadratic as [Expr, Expr, Expr];
  if (usualSign(C2) === null) return null;

  const others = factors.filter((factor) => factor !== root);
  // Moving this whole power of g to the polynomial leaves 1/√g in all three cases: the exponents
  // −1/2, 1/2 and 3/2 give g⁰, g¹ and g².
  const wholePower = power(g, exactNum((root.e.q.smallN + 1) / 2));
  const p = coeffList(expandExpr(mul(...others, wholePower)), x, HIGHEST_DEGREE);
  if (p === null) return null;

  // One place longer than p, so that q[e + 1] can be read as zero in the first round.
  const q: Expr[] = new Array(p.length + 1).fill(zeroExpr);
  // Comparing the coefficients of x^e in (Q·√g)′·√g = P gives e·C2·q[e−1] + (e + ½)·C1·q[e] + (e +
  // 1)·C0·q[e+1] = p[e]. Going downwards, the two higher entries are already known.
  for (let e = p.length - 1; e > 0; e--) {
    const rest = add(
      p[e]!,
      negate(mul(C1, exactNum(2 * e + 1, 2), q[e]!)),
      negate(mul(C0, exactNum(e + 1), q[e + 1]!)),
    );
    q[e - 1] = mul(rest, reciprocal(mul(C2, exactNum(e))));
  }
  // The same equation at e = 0 has no unknown left, so its remainder is h. For √(x² + 1), p is [1,
  // 0, 1], q[1] is ½, q[0] is 0 and h is ½.
  const h = add(p[0]!, negate(mul(C1, exactNum(1, 2), q[0]!)), negate(mul(C0, q[1]!)));
  const Q = simplifySum(q.map((c, k) => mul(c, power(sym(x), exactNum(k)))));
  const whole = mul(Q, squareRoot(g));
  if (isZero(h)) return whole;
  const rest = reciprocalRootIntegral(g, [C0, C1, C2], x);
  return rest && add(whole, mul(h, rest));
}
