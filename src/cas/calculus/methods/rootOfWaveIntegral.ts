/*
 * Integrates the square root of a constant plus or minus an equally large multiple of a sine or
 * cosine with a linear argument. The sum under the root is split into its constant and its moving
 * term, their sizes are compared, and the answer is the exchanged wave over the original root.
 */
import { callFunction } from "../../simplify/functions.ts";
import { power, squareRoot } from "../../simplify/power.ts";
import { divide, mul } from "../../simplify/product.ts";
import { add, subtract } from "../../simplify/sum.ts";
import { type Expr, exactNum, halfExpr, isZero } from "../../tree/expr.ts";
import { freeOf } from "../../tree/traversal.ts";
import { angleFactor } from "../angleFactor.ts";
import { factorsIn } from "../factorsIn.ts";
import { linearCall } from "../linearParts.ts";

/** ∫ √(c ± c·cos(u)) is ±2c·sin(u)/√(c ± c·cos(u)) over the slope of u, and the same with the two waves exchanged. */
export function rootOfWaveIntegral(f: Expr, x: string): Expr | null {
  if (f.k !== "pow" || f.e !== halfExpr || f.b.k !== "add" || f.b.a.length !== 2) return null;
  const constant = f.b.a.find((term) => freeOf(term, x));
  const moving = f.b.a.find((term) => term !== constant);
  const wave = moving && factorsIn(moving).find((factor) => linearCall(factor, ["sin", "cos"], x));
  if (!constant || !moving || !wave) return null;
  const { name, u, slope } = linearCall(wave, ["sin", "cos"], x)!;
  const size = divide(moving, wave);
  // Equal sizes up to sign are needed because then (c + s·wave)·(c − s·wave) = c²·other², with
  // other the exchanged wave.
  if (!isZero(add(constant, size)) && !isZero(subtract(constant, size))) return null;
  const other = callFunction(name === "sin" ? "cos" : "sin", u);
  // For √(1 + cos(x)) in radians, size and slope are 1 and the result is 2·sin(x)/√(1 + cos(x)).
  const scale = divide(mul(exactNum(name === "sin" ? -2 : 2), size), mul(slope, angleFactor()));
  return mul(scale, other, power(squareRoot(f.b), exactNum(-1)));
}
