import { expandExpr } from "../../factor/expand.ts";
import { exactRoots } from "../../factor/rootFinder.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { infinitySign } from "../../simplify/infinitySign.ts";
import { mul } from "../../simplify/product.ts";
import { subtract } from "../../simplify/sum.ts";
import { placeIn, rangeOfSymbol } from "../../tree/assumedSymbol.ts";
import { type Expr, exactNum, flt, listOf, sym } from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { freeVars, hasImaginary, substitute } from "../../tree/traversal.ts";
import { evalReal } from "../../values/evaluate.ts";
import { weakSign } from "../../values/range.ts";
import { angleFactor } from "../angleFactor.ts";
import { linearCall } from "../linearParts.ts";
import { snapToExact } from "../snapToExact.ts";
import { denominators } from "./poleCandidates.ts";
import { polePlaces, tangentCalls } from "./trigPoles.ts";

type Integral = (f: Expr, x: string, a: Expr, b: Expr) => Expr;

const HIGHEST_DEGREE = 4;
const SAMPLES = [1.37, -2.61, 0.43, -0.29];
const DIGITS = 10000;
const ROUNDING = 1e-12;

/** Of tan(x), the poles nearest to 0: what lies between bounds with letters begins there mostly. */
const NEAREST_TURNS = [-1, 0, 1];

function polesOfWaves(f: Expr, x: string): readonly Expr[] {
  return tangentCalls(f, x).flatMap((call) => {
    const poles = polePlaces(call, x);
    return poles ? NEAREST_TURNS.map((n) => snapToExact(flt(poles.place(n)))) : [];
  });
}

function poles(f: Expr, x: string): readonly Expr[] {
  const rational = denominators(f, x)
    .filter((below) => coeffList(expandExpr(below), x, HIGHEST_DEGREE) !== null)
    .flatMap((below) => exactRoots(below, x) ?? [])
    .filter((pole) => !hasImaginary(pole));
  return [...rational, ...polesOfWaves(f, x)];
}

/** How far b lies above a, an end at infinity counting as one. */
const distance = (a: Expr, b: Expr): Expr => {
  const direction = infinitySign(b) || -infinitySign(a);
  return direction === 0 ? subtract(b, a) : exactNum(direction);
};

/** Whatever the letters are, the place lies between the bounds or on one of them. */
function isBetween(place: Expr, a: Expr, b: Expr): boolean {
  const [before, behind] = [distance(a, place), distance(place, b)];
  const [sign, other] = [before, behind].map((part) => weakSign(expandExpr(part)));
  // Between 0 and 1 the factors of a·(1 − a) have a sign, but not a − a².
  return (sign !== null && sign === other) || weakSign(expandExpr(mul(before, behind))) === 1;
}

/** tan(x + a) and 1/sin(x + a) have a pole on every stretch as long as half a turn, wherever it begins. */
function isBeyondPeriod(f: Expr, x: string, a: Expr, b: Expr): boolean {
  const length = mul(subtract(b, a), angleFactor());
  return denominators(f, x).some((below) => {
    const slope = linearCall(below, ["sin", "cos"], x)?.slope;
    return slope !== undefined && Math.abs(evalReal(mul(length, slope))) > Math.PI - ROUNDING;
  });
}

/**
 * What an integral is worth when a pole always lies between bounds with letters, as 0 does between −a and a: what it
 * is worth for some numbers. "open" when that isn't the same for all, null when no such pole decides anything.
 */
export function decidedByPoles(
  f: Expr,
  x: string,
  a: Expr,
  b: Expr,
  integral: Integral,
): Expr | "open" | null {
  const names = freeVars(listOf([f, a, b])).filter((name) => name !== x);
  if (names.length === 0) return null;
  if (!isBeyondPeriod(f, x, a, b) && !poles(f, x).some((pole) => isBetween(pole, a, b))) return null;
  const values = SAMPLES.map((sample) => {
    const numbers = new Map(
      names.map((name, i) => {
        const range = rangeOfSymbol(sym(name));
        const place = sample * (1 + i / 3);
        return [name, exactNum(Math.round((range ? placeIn(range, place) : place) * DIGITS), DIGITS)];
      }),
    );
    const [F, A, B] = [f, a, b].map((e) => autoSimplify(substitute(e, numbers))) as [Expr, Expr, Expr];
    return integral(F, x, A, B);
  });
  const hasValue = (value: Expr): boolean => value.k !== "undef" && infinitySign(value) === 0;
  if (values.every(hasValue)) return null;
  return values.every((value) => sameExpr(value, values[0]!)) ? values[0]! : "open";
}
