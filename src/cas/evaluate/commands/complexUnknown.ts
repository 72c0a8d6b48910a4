import { expandExpr } from "../../factor/expand.ts";
import { splitImaginary } from "../../simplify/complexParts.ts";
import { mul } from "../../simplify/product.ts";
import { add } from "../../simplify/sum.ts";
import { realOnly } from "../../solve/answer.ts";
import { cleanRoot } from "../../solve/cleanRoot.ts";
import { solveSystem } from "../../solve/systems/solveSystem.ts";
import { equationToZero, inDomainOf } from "../../solve/zerosOf.ts";
import { callOf, type Expr, halfExpr, iExpr, powOf, sumOf, twoExpr } from "../../tree/expr.ts";
import { freshSymbol } from "../../tree/freshSymbol.ts";
import { children, containsSymbol, isConstant, mapChildren, substitute } from "../../tree/traversal.ts";
import type { CommandCall } from "../commandCall.ts";

const PARTS = new Set("conj real imag abs angle".split(" "));

/** The expression asks for a part of z. A name by itself counts as real, so conj(z) would be z. */
export function asksForParts(e: Expr, z: string): boolean {
  return (
    containsSymbol(e, z) &&
    ((e.k === "fn" && PARTS.has(e.f)) || children(e).some((child) => asksForParts(child, z)))
  );
}

/** |u| by the parts of u. */
function writeSizes(e: Expr): Expr {
  const rebuilt = mapChildren(e, writeSizes);
  if (rebuilt.k !== "fn" || rebuilt.f !== "abs") return rebuilt;
  const squares = ["real", "imag"].map((part) => powOf(callOf(part, rebuilt.a), twoExpr));
  return powOf(sumOf(squares), halfExpr);
}

/** The evaluated expression, in which the parts of z are still asked for. */
export function withParts(call: CommandCall, z: string): Expr {
  const parts = new Map<string, Expr>();
  const hide = (e: Expr): Expr => {
    if (e.k !== "fn" || !PARTS.has(e.f) || !containsSymbol(e, z)) return mapChildren(e, hide);
    const letter = freshSymbol("part");
    parts.set(letter.s, e);
    return letter;
  };
  return substitute(call.evaluator.ev(hide(call.raw(0)), new Set([...call.bound, z])), parts);
}

/**
 * Solves z + 2·conj(z) = 3 + i for the real and the imaginary part of z. null when there are endless solutions, as
 * on the circle |z| = 2, or when the system can't be decided.
 */
export function solveByParts(call: CommandCall, z: string): readonly Expr[] | null {
  const [re, im] = [freshSymbol("re"), freshSymbol("im")];
  const whole = add(re, mul(im, iExpr));
  const equation = call.evaluator.evGiven(writeSizes(call.raw(0)), new Map([[z, whole]]), call.bound);
  const parts = splitImaginary(expandExpr(equationToZero(equation)));
  const solutions = inDomainOf(realOnly, () => solveSystem(parts, [re.s, im.s], realOnly));
  const values = solutions?.map((solution) =>
    cleanRoot(add(solution.get(re.s) ?? re, mul(solution.get(im.s) ?? im, iExpr)), { complex: true }),
  );
  return values?.every(isConstant) ? values : null;
}
