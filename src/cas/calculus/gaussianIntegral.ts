/*
 * Evaluates a definite integral of a bell-shaped exponential in closed form by completing the
 * square. It checks the bounds, separates constant factors from the single power that holds x, and
 * reads the exponent as a quadratic; whatever does not fit gives null.
 */
import { expandExpr } from "../factor/expand.ts";
import { coeffList } from "../polynomials/coefficients.ts";
import { callFunction } from "../simplify/functions.ts";
import { power, squareRoot } from "../simplify/power.ts";
import { mul, negate } from "../simplify/product.ts";
import { add } from "../simplify/sum.ts";
import { type Expr, eExpr, exactNum, halfExpr, isZero, oneExpr, piExpr, twoExpr } from "../tree/expr.ts";
import { freeOf, isConstant } from "../tree/traversal.ts";
import { numericSign } from "../values/evaluate.ts";
import { infinitySign } from "./infinitySign.ts";
import { reciprocal } from "./linearParts.ts";

/** ∫ B^(−F·x² + m·x + n) over the whole line, or over half of it from 0 when m = 0. */
export function gaussianIntegral(f: Expr, x: string, a: Expr, b: Expr): Expr | null {
  const [from, to] = [infinitySign(a), infinitySign(b)];
  const isWhole = from < 0 && to > 0;
  if (!isWhole && !(isZero(a) && to > 0) && !(from < 0 && isZero(b))) return null;
  const factors = f.k === "mul" ? f.a : [f];
  const [bell, ...others] = factors.filter((factor) => !freeOf(factor, x));
  if (bell?.k !== "pow" || others.length > 0 || !freeOf(bell.b, x)) return null;
  // Any other base is moved into the exponent, since B^p = e^(p·ln(B)).
  const exponent = bell.b === eExpr ? bell.e : mul(bell.e, callFunction("ln", bell.b));
  const list = coeffList(expandExpr(exponent), x, 2);
  if (list?.length !== 3 || !isConstant(list[2]!)) return null;
  // Coefficients run from the constant upwards, so the last one is −F.
  const [n, m] = list as [Expr, Expr];
  const F = negate(list[2]!);
  // F must be provably positive or the integral does not converge. Half the line gives half the
  // area only if the bell is centred at 0.
  if (numericSign(F) !== 1 || (!isWhole && !isZero(m))) return null;
  // The peak value of the exponent, m²/(4·F) + n. For e^(−x² + 2·x) it is 4/4 = 1, and the whole
  // integral is e·√π.
  const top = add(mul(power(m, twoExpr), reciprocal(mul(exactNum(4), F))), n);
  const constants = factors.filter((factor) => freeOf(factor, x));
  const half = isWhole ? oneExpr : halfExpr;
  return mul(half, ...constants, squareRoot(mul(piExpr, reciprocal(F))), power(eExpr, top));
}
