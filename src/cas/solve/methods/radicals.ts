/*
 * Turns an equation with fractional powers of x into one without them, solves that through
 * solveZero one level deeper, and carries the roots back. The first method needs one radicand
 * shared by all kernels and swaps the radicals for powers of a fresh symbol. The second takes a
 * radical in which the equation is linear and raises both sides to a power. Null means that the
 * method doesn't settle the equation.
 */
import { expandExpr } from "../../factor/expand.ts";
import { isIdenticallyZero } from "../../matrices/zeroTest.ts";
import { bigLcm } from "../../numbers/integers.ts";
import { rat, ratIsInt, ratMul } from "../../numbers/rational.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { power } from "../../simplify/power.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { subtract } from "../../simplify/sum.ts";
import { attempt } from "../../tree/errors.ts";
import { type Expr, exactNum, type NumNode, numOf, type PowNode } from "../../tree/expr.ts";
import { freshSymbol } from "../../tree/freshSymbol.ts";
import { sameExpr } from "../../tree/identity.ts";
import { freeOf, isConstant, replaceSubexpr, substitute } from "../../tree/traversal.ts";
import { provenSign } from "../../values/range.ts";
import { forEach } from "../answer.ts";
import { isNumberFamily } from "../parameters.ts";
import type { SolveMethod } from "../solveCascade.ts";
import { solveZero } from "../solveZero.ts";
import { isolate } from "./isolate.ts";

type Radical = PowNode & { readonly e: NumNode };

const isRadical = (e: Expr): e is Radical => e.k === "pow" && e.e.k === "num" && !ratIsInt(e.e.q);

/** All radicals have one radicand u: with y = u^(1/m) each is a whole power of y, and so is x when u is linear. */
export const substituteRoot: SolveMethod = ({ e, x, kernels, options, depth }) => {
  if (!kernels.every(isRadical)) return null;
  const radicals = kernels as readonly Radical[];
  const u = radicals[0]?.b;
  if (u === undefined || !radicals.every((radical) => sameExpr(radical.b, u))) return null;
  const m = radicals.reduce((common, radical) => bigLcm(common, radical.e.q.d), 1n);
  // For √(2x + 1) − x + 1 = 0, m is 2 and the radical becomes y. The x left outside becomes (y² −
  // 1)/2, so the roots are y = 3 and y = −1. The first gives 2x + 1 = 9 and x = 4.
  const y = freshSymbol("y");
  const whole = power(y, exactNum(m));
  const withPowers = radicals.reduce<Expr>(
    (rest, radical) => replaceSubexpr(rest, radical, power(y, numOf(ratMul(radical.e.q, rat(m))))),
    e,
  );
  const linear = coeffList(expandExpr(u), x, 1);
  const replaced = autoSimplify(
    linear?.length === 2
      ? substitute(withPowers, new Map([[x, divide(subtract(whole, linear[0]!), linear[1]!)]]))
      : withPowers,
  );
  // An x outside the radicals can only be written in y when u is linear, so x + √(x² + 1) stops
  // here.
  if (!freeOf(replaced, x)) return null;
  const values = solveZero(replaced, y.s, options, depth + 1);
  if (values === null || values === "all") return values;
  return forEach(values, (value) => {
    // For real x and even m, y is an even root and can't be negative. Without this test y = −1
    // above would return as x = 0. An unproven sign gives null, not an empty list, because the
    // root may still count.
    const sign = options.complex ? (isConstant(value) ? 1 : null) : m % 2n === 0n ? provenSign(value) : 1;
    if (sign === null) return null;
    return sign === -1 ? [] : isolate(u, power(value, exactNum(m)), x, options, depth);
  });
};

const MOST_RADICALS = 4;

/**
 * a + b·u^(p/q) = 0 without its root: a^q = (−b)^q·u^p. The new equation may have more roots; numbers among
 * them are tried in the first one, and a symbolic root counts only when it solves that for all values.
 */
export const eliminateRadical: SolveMethod = ({ e, x, kernels, options, depth }) => {
  if (kernels.length > MOST_RADICALS || !kernels.every(isRadical)) return null;
  const r = freshSymbol("r");
  for (const radical of kernels as readonly Radical[]) {
    const linear = coeffList(expandExpr(replaceSubexpr(e, radical, r)), r.s, 1);
    if (linear?.length !== 2) continue;
    const [a, b] = linear as [Expr, Expr];
    // For √x − x + 2 = 0, a is 2 − x and b is 1, so the new equation is (2 − x)² − x = 0 with the
    // roots 1 and 4. Only 4 solves the first equation.
    const order = exactNum(radical.e.q.d);
    const squared = subtract(
      power(a, order),
      mul(power(negate(b), order), power(radical.b, exactNum(radical.e.q.n))),
    );
    const roots = solveZero(expandExpr(squared), x, options, depth + 1);
    // Raising to a power loses signs, so "all" for the new equation proves nothing about the first
    // one.
    if (roots === null || roots === "all") return null;
    return forEach(roots, (root) => {
      if (isNumberFamily(root)) return [root];
      const rest = attempt(() => autoSimplify(substitute(e, new Map([[x, root]]))));
      return rest !== null && isIdenticallyZero(rest) ? [root] : null;
    });
  }
  return null;
};
