/*
 * Gives exact complex values for four inverse functions of constants by writing them as
 * logarithms. complexInverse answers only for exact arguments under the rectangular and radian
 * settings, and it returns null for real results or where a logarithm stays complex.
 */
import { type Expr, fnOf, halfExpr, iExpr, oneExpr, piExpr } from "../tree/expr.ts";
import { casSettings } from "../tree/settings.ts";
import { children, hasFloat, hasImaginary, isConstant } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";
import { splitImaginary } from "./complexParts.ts";
import { lnRule } from "./logarithms.ts";
import { simplifyPower, square, squareRoot } from "./power.ts";
import { mul, negate } from "./product.ts";
import { add, subtract } from "./sum.ts";
import { inverseTrigRule } from "./trigonometry.ts";

type Inverse = (z: Expr) => Expr;

const artanh: Inverse = (z) => mul(halfExpr, subtract(lnRule(add(oneExpr, z)), lnRule(subtract(oneExpr, z))));

const inverses: ReadonlyMap<string, Inverse> = new Map<string, Inverse>([
  ["atanh", artanh],
  ["atan", (z) => negate(mul(iExpr, artanh(mul(iExpr, z))))],
  ["asinh", (z) => lnRule(add(z, squareRoot(add(square(z), oneExpr))))],
  [
    "acosh",
    (z) => lnRule(add(z, mul(squareRoot(add(z, oneExpr)), simplifyPower(subtract(z, oneExpr), halfExpr)))),
  ],
]);

const hasComplexLogarithm = (e: Expr): boolean =>
  (e.k === "fn" && e.f === "ln" && e.a.some(hasImaginary)) || children(e).some(hasComplexLogarithm);

/** atan(2i) is π/2 + ln(3)/2·i: an exact value for a complex result, where its logarithms have one. */
export function complexInverse(name: string, z: Expr): Expr | null {
  const inverse = inverses.get(name);
  const isAsked =
    casSettings.complex === "rect" && casSettings.angle === "RAD" && isConstant(z) && !hasFloat(z);
  if (inverse === undefined || !isAsked) return null;
  // NaN fails each comparison below, so complex arguments pass by the cases for real ranges.
  const size = hasImaginary(z) ? Number.NaN : evalReal(z);
  if ((name === "acosh" && size >= 1) || (name === "atanh" && Math.abs(size) <= 1)) return null;
  if (!hasImaginary(z) && (name === "atan" || name === "asinh")) return null;
  if (name === "acosh" && size < -1) return add(fnOf("acosh", negate(z)), mul(iExpr, piExpr));
  // Only −1 ≤ z < 1 is left here, where acosh(z) = i·acos(z); acosh(0) is π/2·i.
  if (name === "acosh" && size < 1) return mul(iExpr, inverseTrigRule("acos", z));
  // For atan(2i) the inner artanh gets −2 and gives (ln(−1) − ln(3))/2; with ln(−1) = π·i,
  // multiplying by −i yields π/2 + ln(3)/2·i.
  const value = inverse(z);
  if (hasComplexLogarithm(value)) return null;
  const [re, im] = splitImaginary(value);
  return add(re, mul(im, iExpr));
}
