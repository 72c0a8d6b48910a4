/*
 * Integrates products of sin and cos powers with linear arguments by rewriting them as a sum of
 * single waves. unrollWaves lists the factors, a reduction multiplies them in one at a time
 * through timesWave, and the finished sum goes to integrate one level deeper. The running sum has
 * to stay expanded, since timesWave expects at most one wave in a term.
 */
import { expandExpr, termsOf } from "../factor/expand.ts";
import { callFunction } from "../simplify/functions.ts";
import { mul, simplifyProduct } from "../simplify/product.ts";
import { add, simplifySum, subtract } from "../simplify/sum.ts";
import { type Expr, type FnNode, halfExpr } from "../tree/expr.ts";
import { baseExp } from "../tree/order.ts";
import type { Integrate } from "./integrationMethod.ts";
import { isCallOf, linearCall, wholeNumber } from "./linearParts.ts";

/**
 * Each multiplication can double the number of terms, so the number of unrolled factors is capped.
 */
const MOST_FACTORS = 10;
const WAVES = ["sin", "cos"];

/** The factors one by one, powers unrolled; null when another factor is among them. */
function unrollWaves(f: Expr, x: string): FnNode[] | null {
  if (f.k !== "mul") return null;
  const waves: FnNode[] = [];
  for (const factor of f.a) {
    const [base, exponent] = baseExp(factor);
    const count = wholeNumber(exponent);
    if (count === null || count < 1 || waves.length + count > MOST_FACTORS || !linearCall(base, WAVES, x))
      return null;
    for (let i = 0; i < count; i++) waves.push(base as FnNode);
  }
  return waves.length >= 2 ? waves : null;
}

/** sin(k)·sin(l) and its relatives as half a sum of waves. */
function productToSum(first: FnNode, second: FnNode): Expr {
  const [k, l] = [first.a[0]!, second.a[0]!];
  const below = subtract(k, l);
  const above = add(k, l);
  const name = first.f === second.f ? "cos" : "sin";
  const [low, high] = [callFunction(name, below), callFunction(name, above)];
  if (first.f === second.f) return first.f === "sin" ? subtract(low, high) : add(low, high);
  return first.f === "sin" ? add(high, low) : subtract(high, low);
}

function timesWave(term: Expr, wave: FnNode): Expr {
  const factors = term.k === "mul" ? term.a : [term];
  const place = factors.findIndex((factor) => isCallOf(factor, WAVES));
  // A term may be a plain constant, as when cos(k − l) with equal arguments has become 1.
  if (place < 0) return mul(term, wave);
  const rest = simplifyProduct(factors.filter((_, i) => i !== place));
  return expandExpr(mul(halfExpr, rest, productToSum(factors[place] as FnNode, wave)));
}

/** Products of powers of sin and cos as a sum of single waves. */
export function sinCosProductIntegral(f: Expr, x: string, depth: number, integrate: Integrate): Expr | null {
  const waves = unrollWaves(f, x);
  if (waves === null) return null;
  const [first, ...others] = waves as [FnNode, ...FnNode[]];
  // For sin(x)²·cos(x) the sum goes from sin(x) to ½ − ½·cos(2·x) and then to ¼·cos(x) −
  // ¼·cos(3·x).
  const sum = others.reduce<Expr>(
    (product, wave) => simplifySum(termsOf(product).map((term) => timesWave(term, wave))),
    first,
  );
  return integrate(sum, x, depth + 1);
}
