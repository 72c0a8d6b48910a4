import { nearFraction } from "../../calculus/snapToExact.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { power, squareRoot } from "../../simplify/power.ts";
import { mul, negate } from "../../simplify/product.ts";
import { attempt } from "../../tree/errors.ts";
import { type Expr, eExpr, flt, isNum, isZero, piExpr } from "../../tree/expr.ts";
import { substitute } from "../../tree/traversal.ts";
import { compileReal, evalReal } from "../../values/evaluate.ts";

const LARGEST_DENOMINATOR = 100;

/**
 * Where a function has no slope at its zero, doubles miss the root by this much. An exact root so near is the one
 * that was meant: a search along the line doesn't tell two of them apart.
 */
export const FLAT_ROOT = 1e-4;

/** The distance counts relative to large values. */
const fractionNear = (value: number, distance: number): Expr | null =>
  nearFraction(value, distance * Math.max(1, Math.abs(value)), LARGEST_DENOMINATOR);

/** What a root may stand for: a fraction, the square root of one, a fraction of π or a power of e. */
function candidates(value: number, distance: number): Expr[] {
  const square = fractionNear(value * value, distance);
  const turns = fractionNear(value / Math.PI, distance);
  const exponent = fractionNear(Math.log(value), distance);
  return [
    fractionNear(value, distance),
    square && (value < 0 ? negate(squareRoot(square)) : squareRoot(square)),
    turns && mul(turns, piExpr),
    exponent && power(eExpr, exponent),
  ].filter((candidate) => candidate !== null);
}

const BESIDE = 0.01;
const NOTHING = 1e-9;

/** √x = 20·sin(x) has a root at 0 and one at 0.0025: between them the sides clearly differ. */
function isFlatBetween(e: Expr, x: string, root: number, candidate: number): boolean {
  const f = compileReal(e, x);
  const step = BESIDE * Math.max(1, Math.abs(root));
  const rise = Math.max(...[root - step, root + step].map((t) => Math.abs(f(t))).filter(Number.isFinite));
  return !(Math.abs(f((root + candidate) / 2)) > NOTHING * rise);
}

/** The exact number that a root stands for when that number solves the equation exactly; else the root. */
export function snapRoot(e: Expr, x: string, root: Expr, distance = 1e-12): Expr {
  const value = isNum(root) ? Number.NaN : evalReal(root);
  if (!Number.isFinite(value)) return root;
  for (const candidate of candidates(value, distance)) {
    const place = evalReal(candidate);
    if (Math.abs(place - value) > distance * Math.max(1, Math.abs(value))) continue;
    if (distance === FLAT_ROOT && !isFlatBetween(e, x, value, place)) continue;
    const rest = attempt(() => autoSimplify(substitute(e, new Map([[x, candidate]]))));
    if (rest === null || !isZero(rest)) continue;
    if (isNum(rest)) return candidate;
    // Beside decimals a search comes as near to 0 as 10^−19.
    if (isZero(candidate)) return flt(0);
  }
  return root;
}
