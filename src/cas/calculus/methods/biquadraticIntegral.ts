import { callFunction } from "../../simplify/functions.ts";
import { power, squareRoot } from "../../simplify/power.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { add, subtract } from "../../simplify/sum.ts";
import { type Expr, halfExpr, isZero, sym, twoExpr, zeroExpr } from "../../tree/expr.ts";
import { evalReal } from "../../values/evaluate.ts";
import { angleFactor } from "../angleFactor.ts";
import { reciprocal } from "../linearParts.ts";
import type { FractionTerm } from "./fractionTerms.ts";

/** ∫ num/g for an irreducible g = x⁴ + P·x² + Q that splits into (x² + l·x + R)·(x² − l·x + R). */
export function biquadraticIntegral({ num, f: g, j }: FractionTerm, x: string): Expr | null {
  if (g.length !== 5 || j !== 1 || !isZero(g[1]!) || !isZero(g[3]!)) return null;
  const at = (k: number) => num[k] ?? zeroExpr;
  // An odd numerator is a matter for the substitution u = x².
  if (isZero(at(0)) && isZero(at(2))) return null;
  const [g0, g2, g4] = [g[0]!, g[2]!, g[4]!];
  const Q = divide(g0, g4);
  if (!(evalReal(Q) > 0)) return null;
  const P = divide(g2, g4);
  const R = squareRoot(Q);
  const S = subtract(mul(twoExpr, R), P);
  const T = add(mul(twoExpr, R), P);
  if (!(evalReal(S) > 0 && evalReal(T) > 0)) return null;
  const l = squareRoot(S);
  const [u0, u1, u2, u3] = [0, 1, 2, 3].map((k) => divide(at(k), g4)) as [Expr, Expr, Expr, Expr];
  const d = reciprocal(mul(twoExpr, l));
  const F = mul(u0, reciprocal(R));
  const p = mul(d, subtract(add(mul(l, u3), F), u2));
  const m = mul(d, subtract(add(mul(R, u3), mul(l, F)), u1));
  const scale = reciprocal(squareRoot(T));
  const variable = sym(x);

  const half = (slope: Expr, offset: Expr, middle: Expr): Expr => {
    const quadratic = add(power(variable, twoExpr), mul(middle, variable), R);
    const rest = subtract(offset, mul(halfExpr, slope, middle));
    const arc = callFunction("atan", mul(add(mul(twoExpr, variable), middle), scale));
    return add(
      mul(halfExpr, slope, callFunction("ln", quadratic)),
      mul(rest, twoExpr, scale, angleFactor(), arc),
    );
  };
  return add(half(p, m, l), half(subtract(u3, p), subtract(F, m), negate(l)));
}
