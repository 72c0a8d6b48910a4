/*
 * Integrates expressions built from waves of one linear angle by taking the cosine, sine or
 * tangent as the new variable. Several angles are first brought to one by trigExpand where
 * possible. The integrand is then written in symbols S and C, up to three candidate bodies are
 * formed by dividing out the derivative of the new variable, and those free of the other wave are
 * passed to integrate, smallest first. The first success is rewritten in x.
 */
import { expandExpr } from "../../factor/expand.ts";
import { trigExpand } from "../../factor/trigExpand.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power } from "../../simplify/power.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { add, subtract } from "../../simplify/sum.ts";
import { type Expr, exactNum, fnOf, minusOneExpr, oneExpr, twoExpr } from "../../tree/expr.ts";
import { ExprIndex } from "../../tree/exprMap.ts";
import { freshSymbol } from "../../tree/freshSymbol.ts";
import {
  children,
  containsCall,
  freeOf,
  mapChildren,
  replaceSubexpr,
  substitute,
} from "../../tree/traversal.ts";
import { waveFunctions } from "../../values/functionTable.ts";
import { angleFactor } from "../angleFactor.ts";
import { type LinearCall, linearCall, wholeNumber } from "../linearParts.ts";
import type { Integrate } from "./integrationMethod.ts";

const DEEPEST = 3;
const WAVES = [...waveFunctions];

/** The arguments of all waves in f; null where one isn't a·x + b. */
function angles(f: Expr, x: string): ExprIndex | null {
  const found = new ExprIndex();
  const walk = (e: Expr): boolean => {
    if (freeOf(e, x)) return true;
    // Other nodes are searched through their children, so waves inside logarithms or roots count
    // too. A bare x passes here and is caught later, when the rewritten integrand still contains
    // x.
    if (e.k !== "fn" || !WAVES.includes(e.f)) return children(e).every(walk);
    if (linearCall(e, WAVES, x) === null) return false;
    if (found.indexOf(e.a[0]!) < 0) found.push(e.a[0]!);
    return true;
  };
  return walk(f) ? found : null;
}

/** All waves of the one angle in terms of its sine and cosine. */
function inSineAndCosine(f: Expr, x: string, S: Expr, C: Expr): Expr {
  // The argument of the wave is not looked at, so this holds only after the caller has made sure
  // that a single angle is left.
  const values: Readonly<Record<string, Expr>> = {
    sin: S,
    cos: C,
    tan: divide(S, C),
    cot: divide(C, S),
    sec: power(C, minusOneExpr),
    csc: power(S, minusOneExpr),
  };
  const walk = (e: Expr): Expr => {
    if (freeOf(e, x)) return e;
    return (e.k === "fn" ? values[e.f] : undefined) ?? mapChildren(e, walk);
  };
  return autoSimplify(walk(f));
}

/** Even powers of a symbol by its square; null when an odd one is left. */
function withSquare(f: Expr, name: string, square: Expr): Expr | null {
  const walk = (e: Expr): Expr => {
    // Matches only the bare symbol to an even whole power, so S⁴ becomes square². An odd power
    // stays as it is, and unless simplification removes it, the symbol survives and the result is
    // null.
    const n = e.k === "pow" && e.b.k === "sym" && e.b.s === name ? wholeNumber(e.e) : null;
    return n !== null && n % 2 === 0 ? power(square, exactNum(n / 2)) : mapChildren(e, walk);
  };
  const rewritten = autoSimplify(walk(f));
  return freeOf(rewritten, name) ? rewritten : null;
}

/** The sine, the cosine or the tangent as the new variable, where all that is left is even in the other. */
export function waveSubstitution(f: Expr, x: string, depth: number, integrate: Integrate): Expr | null {
  const given = depth > DEEPEST ? null : angles(f, x);
  if (given === null || given.items.length === 0) return null;
  // Expansion may bring sin(2·x) and sin(x) down to the single angle x; if more than one angle
  // remains, the method gives up.
  const single = given.items.length === 1 ? f : trigExpand(f);
  const common = given.items.length === 1 ? given : angles(single, x);
  if (common?.items.length !== 1) return null;
  const { u, slope } = linearCall(fnOf("sin", common.items[0]!), WAVES, x) as LinearCall;
  const [S, C, T] = [freshSymbol("_s"), freshSymbol("_c"), freshSymbol("_t")];
  const inWaves = inSineAndCosine(single, x, S, C);
  if (!freeOf(inWaves, x)) return null;

  const rest = (wave: Expr): Expr => subtract(oneExpr, power(wave, twoExpr));
  const inTangent = autoSimplify(substitute(mul(inWaves, power(C, twoExpr)), new Map([[S.s, mul(T, C)]])));
  // The bodies follow from dC = −S·du, dS = C·du and dT = du/C². For sin(u)³ the cosine body is
  // −S², which becomes C² − 1 and integrates to cos(u)³/3 − cos(u).
  const bodies: [v: Expr & { k: "sym" }, wave: string, body: Expr | null][] = [
    [C, "cos", withSquare(negate(divide(inWaves, S)), S.s, rest(C))],
    [S, "sin", withSquare(divide(inWaves, C), C.s, rest(S))],
    [T, "tan", withSquare(inTangent, C.s, power(add(oneExpr, power(T, twoExpr)), minusOneExpr))],
  ];
  const roads = bodies.flatMap(([v, wave, body]) => (body ? [{ v, wave, body: expandExpr(body) }] : []));
  for (const { v, wave, body } of roads.sort((a, b) => a.body.size - b.body.size)) {
    const found = integrate(body, v.s, depth + 1);
    if (!found) continue;
    // The arctangent of a tangent would jump at every quarter turn, where the angle itself goes on.
    const withAngle =
      wave === "tan" && !containsCall(body, "atan") ? replaceSubexpr(found, fnOf("atan", v), u) : found;
    const inX = autoSimplify(substitute(withAngle, new Map([[v.s, callFunction(wave, u)]])));
    return divide(inX, mul(slope, angleFactor()));
  }
  // Only an expanded integrand is worth another attempt; passing on the same f would repeat the
  // work just done.
  return single === f ? null : integrate(single, x, depth + 1);
}
