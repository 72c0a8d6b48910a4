import { mul } from "../../simplify/product.ts";
import { add } from "../../simplify/sum.ts";
import { type Expr, flt, iExpr } from "../../tree/expr.ts";
import { complexSize } from "../../values/complex.ts";
import { evalComplex } from "../../values/evaluate.ts";
import { domainEnds } from "./leavesRealNumbers.ts";
import { numericIntegral } from "./numericIntegral.ts";

const AGREEMENT = 1e-6;

/**
 * The integral of a function that isn't real everywhere. Many antiderivatives, such as those with ln(|u|), only hold
 * for real values: the exact result is kept where the areas of both parts confirm it. Null where these don't settle.
 */
export function complexIntegral(f: Expr, x: string, a: number, b: number, exact: Expr | null): Expr | null {
  if (!Number.isFinite(b - a)) return null;
  const places = [a, ...domainEnds(f, x, a, b), b];
  const area = (part: "re" | "im"): number | null =>
    numericIntegral((t) => evalComplex(f, new Map([[x, t]]))[part], places);
  const re = area("re");
  const im = re === null ? null : area("im");
  if (re === null || im === null) return null;
  const value = exact && evalComplex(exact);
  const isConfirmed =
    value !== null &&
    complexSize({ re: value.re - re, im: value.im - im }) <= AGREEMENT * complexSize({ re, im });
  return isConfirmed ? exact : add(flt(re), mul(flt(im), iExpr));
}
