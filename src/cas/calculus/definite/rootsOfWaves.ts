/*
 * Rewrites half-integer powers of A ± A·cos(u) or A ± A·sin(u) as powers of an absolute value,
 * walking the expression from the top down. A base that fits is replaced as a whole; with any
 * other, the search goes on in the children. Expressions free of x come back untouched.
 */
import { termsOf } from "../../factor/expand.ts";
import { trigCollect } from "../../factor/trigCollect.ts";
import { isIdenticallyZero } from "../../matrices/zeroTest.ts";
import { rat } from "../../numbers/rational.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power } from "../../simplify/power.ts";
import { mul, simplifyProduct } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import { angleOf } from "../../simplify/trigonometry.ts";
import { type Expr, halfExpr, twoExpr } from "../../tree/expr.ts";
import { freeOf, mapChildren } from "../../tree/traversal.ts";
import { factorsIn } from "../factorsIn.ts";
import { isCallOf } from "../linearParts.ts";

const WAVES = ["sin", "cos"];

/** A·(1 ± cos(u)) or A·(1 ± sin(u)) as 2·A times the square of a sine or cosine of the half angle. */
function asSquare(e: Expr, x: string): { factor: Expr; wave: Expr } | null {
  const terms = termsOf(trigCollect(e));
  const A = simplifySum(terms.filter((term) => freeOf(term, x)));
  const [moving, ...others] = terms.filter((term) => !freeOf(term, x));
  const wave = moving && factorsIn(moving).find((factor) => isCallOf(factor, WAVES));
  if (wave?.k !== "fn" || others.length > 0) return null;
  const B = simplifyProduct(factorsIn(moving!).filter((factor) => factor !== wave));
  const isPlus = isIdenticallyZero(subtract(A, B));
  // B must be A or −A and free of x. For 2 − 2·cos(x), A is 2 and B is −2, so the square is
  // 4·sin(x/2)².
  if (!freeOf(B, x) || !(isPlus || isIdenticallyZero(add(A, B)))) return null;
  const half = mul(halfExpr, wave.a[0]!);
  // sin(u) is cos(u − π/2), so half the angle carries a shift of π/4.
  const angle = wave.f === "cos" ? half : subtract(half, angleOf(rat(1, 4)));
  return { factor: mul(twoExpr, A), wave: callFunction(isPlus ? "cos" : "sin", angle) };
}

/** √(1 − cos(x)) as √2·|sin(x/2)|: a piece between two zeros has a simple antiderivative. */
export function withoutRootsOfWaves(e: Expr, x: string): Expr {
  if (freeOf(e, x)) return e;
  if (e.k === "pow" && e.e.k === "num" && e.e.q.d === 2n) {
    const square = asSquare(e.b, x);
    // √(w²) is |w|, not w. The exponent doubles: 1/2 becomes 1, and 3/2 becomes 3.
    if (square)
      return mul(power(square.factor, e.e), power(callFunction("abs", square.wave), mul(twoExpr, e.e)));
  }
  return mapChildren(e, (child) => withoutRootsOfWaves(child, x));
}
