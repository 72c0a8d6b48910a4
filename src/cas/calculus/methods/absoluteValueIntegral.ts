import { numDen } from "../../factor/numDen.ts";
import { exactRoots } from "../../factor/rootFinder.ts";
import { toQPoly } from "../../polynomials/coefficients.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power } from "../../simplify/power.ts";
import { divide, mul, negate, simplifyProduct } from "../../simplify/product.ts";
import { add, subtract } from "../../simplify/sum.ts";
import { type Expr, exactNum, isZero, oneExpr, sym } from "../../tree/expr.ts";
import { freshSymbol } from "../../tree/freshSymbol.ts";
import { sameExpr } from "../../tree/identity.ts";
import { baseExp } from "../../tree/order.ts";
import {
  children,
  containsCall,
  containsKind,
  containsSymbol,
  freeOf,
  hasImaginary,
  mapChildren,
  replaceSubexpr,
  substitute,
} from "../../tree/traversal.ts";
import { numericSign } from "../../values/evaluate.ts";
import { differentiate } from "../differentiate.ts";
import { factorsIn } from "../factorsIn.ts";
import { type LinearCall, linearCall, linearParts, wholeNumber } from "../linearParts.ts";
import type { Integrate } from "./integrationMethod.ts";

function findSize(e: Expr, x: string): LinearCall | null {
  if (freeOf(e, x)) return null;
  const found = linearCall(e, ["abs"], x);
  if (found) return found;
  for (const child of children(e)) {
    const inside = findSize(child, x);
    if (inside) return inside;
  }
  return null;
}

/** Writes the sign s of u as |u|/u where that leaves no fraction, and as sign(u) elsewhere. */
function withSizes(e: Expr, s: Expr, u: Expr): Expr {
  if (e === s) return callFunction("sign", u);
  if (e.k === "pow" && e.b === s) return (wholeNumber(e.e) ?? 1) % 2 === 0 ? oneExpr : withSizes(s, s, u);
  const factors = factorsIn(e);
  const powerOfU = factors.find((factor) => {
    const [base, exponent] = baseExp(factor);
    return sameExpr(base, u) && (wholeNumber(exponent) ?? 0) > 0;
  });
  if (!factors.includes(s) || !powerOfU) return mapChildren(e, (child) => withSizes(child, s, u));
  const others = factors.filter((factor) => factor !== s && factor !== powerOfU);
  const lower = power(u, subtract(baseExp(powerOfU)[1], oneExpr));
  return mul(callFunction("abs", u), lower, ...others.map((factor) => withSizes(factor, s, u)));
}

/** |u| as s·u with a sign s that changes at the root of u, where both halves of the answer must meet, unless f has a pole. */
export function absoluteValueIntegral(f: Expr, x: string, depth: number, integrate: Integrate): Expr | null {
  const size = findSize(f, x);
  if (size === null) return null;
  const { u, slope } = size;
  const s = freshSymbol("_s");
  const body = autoSimplify(replaceSubexpr(f, callFunction("abs", u), mul(s, u)));
  const found = findSize(body, x) ? null : integrate(body, x, depth + 1);
  if (found === null) return null;
  const root = divide(negate(linearParts(u, x)![1]), slope);
  const at = (e: Expr): Expr => autoSimplify(substitute(e, new Map([[x, root]])));
  const there = at(found);
  const canMeet = !containsKind(there, "undef") && !containsSymbol(there, "∞");
  if (!canMeet && !isZero(at(numDen(body)[1]))) return null;
  return autoSimplify(withSizes(canMeet ? subtract(found, there) : found, s, u));
}

/** |u| as a factor, and what it is multiplied by. */
function splitSize(f: Expr): { u: Expr; rest: Expr } | null {
  const size = factorsIn(f).find((factor) => factor.k === "fn" && factor.f === "abs");
  if (size?.k !== "fn") return null;
  return { u: size.a[0]!, rest: simplifyProduct(factorsIn(f).filter((factor) => factor !== size)) };
}

const MOST_ROOTS = 8;
/** Inside a substitution the steps would get long; with |x − a| there is a shorter way. */
const DEEPEST = 1;

/**
 * |u|·g for a polynomial u with several real roots: sign(u)·∫u·g jumps at each of them, and a step of the same height
 * takes the jump back.
 */
export function severalSignsIntegral(f: Expr, x: string, depth: number, integrate: Integrate): Expr | null {
  const split = splitSize(f);
  if (depth > DEEPEST || split === null || containsCall(split.rest, "abs") || toQPoly(split.u, x) === null)
    return null;
  const { u, rest } = split;
  const found = exactRoots(u, x)?.filter((root) => !hasImaginary(root)) ?? null;
  const whole = found && found.length <= MOST_ROOTS ? integrate(mul(u, rest), x, depth + 1) : null;
  if (found === null || whole === null) return null;
  const slope = differentiate(u, x);
  const steps: Expr[] = [];
  for (const root of found) {
    const at = (e: Expr): Expr => autoSimplify(substitute(e, new Map([[x, root]])));
    const direction = numericSign(at(slope));
    if (direction === null) return null;
    // Where u only touches zero there is no jump.
    const height = mul(exactNum(-direction), at(whole));
    steps.push(mul(height, callFunction("sign", subtract(sym(x), root))));
  }
  const result = add(mul(callFunction("sign", u), whole), ...steps);
  return containsKind(result, "undef") || containsSymbol(result, "∞") ? null : result;
}
