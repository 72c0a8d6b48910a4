import { expandExpr, termsOf } from "../../factor/expand.ts";
import { togetherCancel } from "../../factor/rationalExpressions.ts";
import { type Rational, ratOne, ratZero } from "../../numbers/rational.ts";
import { fromQPoly, toQPoly } from "../../polynomials/coefficients.ts";
import {
  polyAdd,
  polyDegree,
  polyDeriv,
  polyDivMod,
  polyGcd,
  polyMul,
  polyScale,
  polySub,
  type QPoly,
} from "../../polynomials/rationalPoly.ts";
import { callFunction } from "../../simplify/functions.ts";
import { divide, mul, simplifyProduct } from "../../simplify/product.ts";
import { subtract } from "../../simplify/sum.ts";
import type { Expr } from "../../tree/expr.ts";
import { differentiate } from "../differentiate.ts";
import { factorsIn } from "../factorsIn.ts";
import { exponentSlope } from "../linearParts.ts";
import { polynomialCombination } from "./polynomialCombination.ts";
import { haveSameValues } from "./sameValues.ts";

const HIGHEST_DEGREE = 12;

/** M/D1 with (M/D1)′ + k·M/D1 = N/D, where D1 has every factor of D once less, if there is one. */
function rationalCandidates(N: QPoly, D: QPoly, k: Rational, x: string): Expr[] {
  const D1 = polyGcd(D, polyDeriv(D));
  const once = polyDivMod(D, D1)[0];
  const degree = polyDegree(N) - polyDegree(once);
  if (degree < 0 || polyDegree(D) > HIGHEST_DEGREE || degree > HIGHEST_DEGREE) return [];
  const slope = polyDivMod(polyMul(polyDeriv(D1), once), D1)[0];
  // What every power of x in M adds to the numerator over D.
  const columns = Array.from({ length: degree + 1 }, (_, e) => {
    const M: QPoly = [...Array.from({ length: e }, () => ratZero), ratOne];
    return polyAdd(polySub(polyMul(polyDeriv(M), once), polyMul(M, slope)), polyScale(polyMul(M, once), k));
  });
  const M = polynomialCombination(columns, N);
  return M ? [divide(fromQPoly(M, x), fromQPoly(D1, x))] : [];
}

/** e^(k·x) times a sum G′ + k·G, as in e^x·(tan(x) + 1/cos(x)²): the integral is e^(k·x)·G. */
export function exponentialTimesSum(f: Expr, x: string): Expr | null {
  const factors = factorsIn(f);
  const exponential = factors.find((factor) => exponentSlope(factor, x) !== null);
  if (exponential?.k !== "pow" || factors.length < 2) return null;
  const k = mul(exponentSlope(exponential, x)!, callFunction("ln", exponential.b));
  const S = expandExpr(simplifyProduct(factors.filter((factor) => factor !== exponential)));
  const [N, D] = togetherCancel(S).map((part) => toQPoly(part, x)) as [QPoly | null, QPoly | null];
  const isRational = N !== null && D !== null;
  const byPowers = isRational && k.k === "num" ? rationalCandidates(N, D, k.q, x) : [];
  const candidates = isRational ? byPowers : termsOf(S).map((term) => divide(term, k));
  const G = candidates.find((each) => haveSameValues(subtract(S, mul(k, each)), differentiate(each, x)));
  return G ? mul(exponential, G) : null;
}

/** The same for a sum whose terms share the exponential, none of which has an integral of its own. */
export function sharedExponential(sum: Expr, x: string): Expr | null {
  const exponential = factorsIn(termsOf(sum)[0]!).find((factor) => exponentSlope(factor, x) !== null);
  if (exponential === undefined) return null;
  const rest = expandExpr(divide(sum, exponential));
  return exponentialTimesSum(mul(exponential, rest), x);
}
