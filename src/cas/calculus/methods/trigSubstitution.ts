/*
 * Integrates rational functions of sin, cos and tan of one common linear angle by turning them
 * into rational functions of a new symbol. Both exported methods check the angle with commonAngle,
 * swap the waves for fresh symbols in replaceWaves, read off coefficients, and clear powers of Z =
 * 1 + t² so that rationalIntegral gets a plain quotient. The result is then rewritten in x and
 * divided by the chain-rule factor of the angle. Null means the method doesn't apply. The tangent
 * route needs matching parity in the cosine and gives a lower degree; the half-angle route has no
 * parity condition.
 */
import { expandExpr } from "../../factor/expand.ts";
import { numDen } from "../../factor/numDen.ts";
import { coeffList, toQPoly } from "../../polynomials/coefficients.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power } from "../../simplify/power.ts";
import { divide, mul } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import { type Expr, exactNum, fnOf, halfExpr, isZero, oneExpr, twoExpr } from "../../tree/expr.ts";
import { freshSymbol } from "../../tree/freshSymbol.ts";
import { sameExpr } from "../../tree/identity.ts";
import { children, freeOf, isConstant, replaceSubexpr, substitute } from "../../tree/traversal.ts";
import { angleFactor } from "../angleFactor.ts";
import { type LinearCall, linearCall, lnAbs, reciprocal, wholeNumber } from "../linearParts.ts";
import type { Integrate } from "./integrationMethod.ts";
import { rationalIntegral } from "./rationalIntegral.ts";

/**
 * Beyond this depth both substitutions return null at once, which bounds the recursion through
 * integrate.
 */
const DEEPEST = 4;
const HIGHEST_TANGENT_DEGREE = 24;
const HIGHEST_HALF_ANGLE_DEGREE = 12;

/** The one argument of all sin, cos and tan in a rational function of them, or null. */
function commonAngle(f: Expr, x: string): LinearCall | null {
  // Filled in by isRational as a side effect: the first wave sets the angle and later ones must
  // have the same argument, so sin(x) + sin(2·x) is refused. It stays null when f holds no wave,
  // and the caller then gets null too.
  let common: LinearCall | null = null;
  const isRational = (e: Expr): boolean => {
    if (freeOf(e, x)) return true;
    switch (e.k) {
      case "add":
      case "mul":
        return children(e).every(isRational);
      case "pow":
        return wholeNumber(e.e) !== null && isRational(e.b);
      case "fn": {
        const call = e.a.length === 1 ? linearCall(e, ["sin", "cos", "tan"], x) : null;
        if (call === null || (common !== null && !sameExpr(common.u, call.u))) return false;
        common = call;
        return true;
      }
      default:
        return false;
    }
  };
  return isRational(f) ? common : null;
}

/**
 * Puts the given expressions in place of tan(u), sin(u) and cos(u) and splits the result into
 * numerator and denominator. Both come back expanded, because the callers read them as polynomials
 * in the new symbols.
 */
function replaceWaves(f: Expr, u: Expr, tangent: Expr, sine: Expr, cosine: Expr): [Expr, Expr] {
  const withoutTangent = replaceSubexpr(f, fnOf("tan", u), tangent);
  const withoutSine = replaceSubexpr(withoutTangent, fnOf("sin", u), sine);
  const [above, below] = numDen(autoSimplify(replaceSubexpr(withoutSine, fnOf("cos", u), cosine)));
  return [expandExpr(above), expandExpr(below)];
}

/** Even rational functions of sin, cos and tan by T = tan(u), with cos(u)² = 1/(1 + T²). */
export function tangentSubstitution(f: Expr, x: string, depth: number): Expr | null {
  const angle = depth > DEEPEST ? null : commonAngle(f, x);
  if (angle === null) return null;
  const T = freshSymbol("_t");
  const C = freshSymbol("_c");
  // With sin = T·C and cos = C, whatever can't be written in T alone shows up as a power of C.
  const [above, below] = replaceWaves(f, angle.u, T, mul(T, C), C);
  const numerator = coeffList(above, C.s, HIGHEST_TANGENT_DEGREE);
  const denominator = coeffList(below, C.s, HIGHEST_TANGENT_DEGREE);
  if (numerator === null || denominator === null) return null;
  // Parities of the powers of C that really occur. If they agree, a shared odd C cancels between
  // numerator and denominator and the rest are powers of C² = 1/Z. For 1/cos(u) the parities are 0
  // and 1, so the method gives up.
  const places = [numerator, denominator].flatMap((list) =>
    list.flatMap((c, k) => (isZero(c) ? [] : [k % 2])),
  );
  if (places.some((parity) => parity !== places[0])) return null;

  const Z = add(oneExpr, power(T, twoExpr));
  // Multiplying both sides by Z^h turns C^k into Z^(h − ⌊k/2⌋), whose exponent can't be negative.
  // For 1/(1 + cos(u)²) the lists have lengths 1 and 3, so h = 1: the numerator becomes Z and the
  // denominator Z + 1 = T² + 2.
  const h = Math.floor(Math.max(numerator.length, denominator.length) / 2);
  const inT = (list: readonly Expr[]): Expr =>
    expandExpr(simplifySum(list.map((c, k) => mul(c, power(Z, exactNum(h - Math.floor(k / 2)))))));
  // The extra Z below comes from du = dT/(1 + T²). In the example above the integrand equals 1/(T²
  // + 2).
  const integrand = divide(inT(numerator), expandExpr(mul(inT(denominator), Z)));
  const result = freeOf(integrand, x) ? rationalIntegral(integrand, T.s) : null;
  if (result === null) return null;
  // The arctangent of a tangent would jump at every quarter turn, where the angle itself goes on.
  const withAngle = replaceSubexpr(result, fnOf("atan", T), angle.u);
  // ln(1 + tan(u)²) equals −2·ln|cos(u)|. Both replacements look for T, so they have to come
  // before T is substituted.
  const cosineLog = mul(exactNum(-2), lnAbs(callFunction("cos", angle.u)));
  const withLog = replaceSubexpr(withAngle, callFunction("ln", Z), cosineLog);
  const inX = substitute(withLog, new Map([[T.s, callFunction("tan", angle.u)]]));
  return autoSimplify(mul(reciprocal(mul(angle.slope, angleFactor())), inX));
}

/** The coefficients e_ij of S^i·C^j, or null when one of them isn't constant. */
function waveTable(e: Expr, S: string, C: string): readonly (readonly Expr[])[] | null {
  // Collects by S first and then by C, so rows[i][j] belongs to S^i·C^j. A failed coeffList on
  // either level makes the check below fail as well.
  const rows = coeffList(e, S, HIGHEST_HALF_ANGLE_DEGREE)?.map((row) =>
    coeffList(expandExpr(row), C, HIGHEST_HALF_ANGLE_DEGREE),
  );
  return rows?.every((row) => row?.every(isConstant)) ? (rows as readonly (readonly Expr[])[]) : null;
}

/**
 * Largest i + j with a nonzero coefficient, which is the power of Z needed to clear the table; 0
 * for a table of zeros.
 */
function totalDegree(table: readonly (readonly Expr[])[]): number {
  return Math.max(0, ...table.flatMap((row, i) => row.map((c, j) => (isZero(c) ? 0 : i + j))));
}

/** All rational functions of sin, cos and tan by W = tan(u/2). */
export function halfAngleSubstitution(f: Expr, x: string, depth: number, integrate: Integrate): Expr | null {
  const angle = depth > DEEPEST ? null : commonAngle(f, x);
  if (angle === null) return null;
  const W = freshSymbol("_w");
  const S = freshSymbol("_ws");
  const C = freshSymbol("_wc");
  const [above, below] = replaceWaves(f, angle.u, divide(S, C), S, C);
  const numerator = waveTable(above, S.s, C.s);
  const denominator = waveTable(below, S.s, C.s);
  if (numerator === null || denominator === null) return null;

  const square = power(W, twoExpr);
  const Z = add(oneExpr, square);
  // Inserts sin(u) = 2·W/Z and cos(u) = (1 − W²)/Z and multiplies by Z^N, which leaves a
  // polynomial in W as long as N is at least the total degree.
  const inW = (table: readonly (readonly Expr[])[], N: number): Expr =>
    simplifySum(
      table.flatMap((row, i) =>
        row.map((c, j) => {
          // A zero entry may lie beyond the total degree, where N − i − j would be negative and
          // bring in a power of 1/Z.
          if (isZero(c)) return c;
          const waves = mul(
            power(mul(twoExpr, W), exactNum(i)),
            power(subtract(oneExpr, square), exactNum(j)),
          );
          return expandExpr(mul(c, waves, power(Z, exactNum(N - i - j))));
        }),
      ),
    );
  const g = totalDegree(numerator);
  const n = totalDegree(denominator);
  // The net power of Z: n − g from clearing both tables, less one from du = 2·dW/Z. It goes to the
  // top or the bottom by its sign. For 1/(2 + cos(u)), g = 0 and n = 1 give y = 0 and the
  // integrand 2/(W² + 3).
  const y = n - g - 1;
  const top = expandExpr(mul(twoExpr, inW(numerator, g), power(Z, exactNum(Math.max(0, y)))));
  const bottom = expandExpr(mul(inW(denominator, n), power(Z, exactNum(Math.max(0, -y)))));
  const integrand = divide(top, bottom);
  // rationalIntegral refuses a constant denominator, so polynomials take the second way. 1/(1 +
  // cos(u)) is such a case: its integrand in W is just 1.
  const result = rationalIntegral(integrand, W.s) ?? polynomialIntegral(integrand, W.s, depth, integrate);
  if (result === null) return null;
  const halfAngle = mul(halfExpr, angle.u);
  const withAngle = replaceSubexpr(result, fnOf("atan", W), halfAngle);
  const inX = substitute(withAngle, new Map([[W.s, callFunction("tan", halfAngle)]]));
  return autoSimplify(mul(reciprocal(mul(angle.slope, angleFactor())), inX));
}

/**
 * Hands f to the general integrator only when it is a polynomial in w with rational coefficients,
 * one level deeper so that the recursion ends.
 */
function polynomialIntegral(f: Expr, w: string, depth: number, integrate: Integrate): Expr | null {
  const expanded = expandExpr(f);
  return toQPoly(expanded, w) && integrate(expanded, w, depth + 1);
}
