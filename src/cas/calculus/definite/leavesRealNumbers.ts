import { requirements } from "../../solve/realDomain.ts";
import type { Expr } from "../../tree/expr.ts";
import { evalReal } from "../../values/evaluate.ts";
import { isImaginary } from "../../values/isImaginary.ts";
import { weakSign } from "../../values/range.ts";
import { CUTS, placeOnInterval } from "./numericIntegral.ts";
import { zerosBetween } from "./zerosBetween.ts";

/** The places between a and b where a root, a logarithm or an inverse function may cease to be real. */
export function domainEnds(f: Expr, x: string, a: number, b: number): number[] {
  const bounded = requirements(f, x).filter(({ of, is }) => is !== "notZero" && weakSign(of) !== 1);
  const ends = bounded.flatMap(({ of }) => zerosBetween(of, x, a, b)).map((end) => evalReal(end));
  return ends.filter((end) => end > a && end < b).sort((p, q) => p - q);
}

/** Between two ends that only rounding keeps apart there is no gap. */
const ROUNDING = 1e-9;

/** The integrand has no real values somewhere inside, however short the gap is. */
export function leavesRealNumbers(f: Expr, x: string, a: number, b: number): boolean {
  if (Number.isNaN(a) || Number.isNaN(b)) return false;
  const isGapAt = (place: number): boolean => isImaginary(f, new Map([[x, place]])) === true;
  if (CUTS.slice(1, -1).some((part) => isGapAt(placeOnInterval(part, a, b)))) return true;
  const ends = [a, ...domainEnds(f, x, a, b), b];
  return ends.slice(1).some((end, i) => {
    const start = ends[i]!;
    const size = Number.isFinite(b - a) ? b - a : Math.max(1, Math.abs(end));
    return end - start > ROUNDING * size && isGapAt(placeOnInterval(0.5, start, end));
  });
}
