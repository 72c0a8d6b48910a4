/*
 * Solves equations that balance one function of x against a multiple of another, by turning them
 * into an equation between angles. Both methods first have the equation reduced to f = ratio·g,
 * and give null when it lacks that shape or their own conditions fail. A sine and cosine of the
 * same angle become one tangent to isolate; otherwise, with a ratio of 1 or −1, the angles
 * themselves are compared and go back into the cascade.
 */
import { expandExpr } from "../../factor/expand.ts";
import { ratAbs, ratToNumber } from "../../numbers/rational.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { callFunction } from "../../simplify/functions.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { add, subtract } from "../../simplify/sum.ts";
import { type Expr, type FnNode, isZero, minusOneExpr, oneExpr, zeroExpr } from "../../tree/expr.ts";
import { freshSymbol } from "../../tree/freshSymbol.ts";
import { sameExpr } from "../../tree/identity.ts";
import { freeOf } from "../../tree/traversal.ts";
import { provenSign } from "../../values/range.ts";
import { joinAnswers, type SolverAnswer } from "../answer.ts";
import { replaceKernels } from "../kernels.ts";
import { freshInteger } from "../parameters.ts";
import { type Problem, type SolveMethod, solveCascade } from "../solveCascade.ts";
import { FULL_TURN, HALF_TURN, isolate, QUARTER_TURN } from "./isolate.ts";

/** An equation a·f(u) = b·g(v) between two functions of x. */
interface Balance {
  /**
   * The order is that of the kernels, so either one may be the sine; the equation reads f =
   * ratio·g.
   */
  readonly f: FnNode;
  readonly g: FnNode;
  /** b/a */
  readonly ratio: Expr;
}

function balanceOf({ e, x, kernels }: Problem): Balance | null {
  const [f, g, ...others] = kernels;
  if (f?.k !== "fn" || g?.k !== "fn" || others.length > 0 || f.a.length !== 1 || g.a.length !== 1)
    return null;
  const [s, t] = [freshSymbol("s"), freshSymbol("t")];
  const replaced = replaceKernels(e, x, kernels, (kernel) => (kernel === f ? s : t));
  const byFirst = replaced && coeffList(expandExpr(replaced), s.s, 1);
  // A product of the two functions would leave t in the coefficient of s.
  if (byFirst?.length !== 2 || !freeOf(byFirst[1]!, t.s)) return null;
  const bySecond = coeffList(byFirst[0]!, t.s, 1);
  // A constant term beside the two functions, as in sin(u) = 2·cos(v) + 1, rules the shape out.
  if (bySecond?.length !== 2 || !isZero(bySecond[0]!)) return null;
  return { f, g, ratio: negate(divide(bySecond[1]!, byFirst[1]!)) };
}

/** a·sin(u) + b·cos(u) = 0 is tan(u) = −b/a. */
export const sineAndCosine: SolveMethod = (problem) => {
  const balance = balanceOf(problem);
  if (balance === null) return null;
  const { f, g, ratio } = balance;
  const u = f.a[0]!;
  if (`${f.f} ${g.f}` !== "sin cos" && `${f.f} ${g.f}` !== "cos sin") return null;
  if (!sameExpr(u, g.a[0]!)) return null;
  // The ratio is f/g, so with the cosine first it is a cotangent: 3·cos(u) − 2·sin(u) = 0 gives
  // 2/3, and tan(u) = 3/2.
  const tangent = f.f === "sin" ? ratio : divide(oneExpr, ratio);
  return isolate(callFunction("tan", u), tangent, problem.x, problem.options, problem.depth);
};

/** Every one of the four is a sine or a tangent: cos(u) is the sine of a quarter turn more. */
const asSineOrTangent = new Map<string, (u: Expr) => [name: "sin" | "tan", angle: Expr]>([
  ["sin", (u) => ["sin", u]],
  ["cos", (u) => ["sin", add(u, QUARTER_TURN())]],
  ["tan", (u) => ["tan", u]],
  ["cot", (u) => ["tan", subtract(QUARTER_TURN(), u)]],
]);

/** Equations in x and 2x read better as polynomials in one function. */
function isDoubled(u: Expr, v: Expr): boolean {
  const ratio = autoSimplify(divide(u, v));
  return ratio.k === "num" && [1 / 2, 1, 2].includes(ratToNumber(ratAbs(ratio.q)));
}

/** Where an angle is offset + n·period for some integer n. */
function solveAngle(angle: Expr, offset: Expr, period: Expr, { x, options, depth }: Problem): SolverAnswer {
  const rest = subtract(angle, offset);
  if (!freeOf(rest, x))
    return solveCascade(subtract(rest, mul(period, freshInteger())), x, options, depth + 1);
  // Without x the difference either is a multiple of the period or isn't, and sin(π·rest/period)
  // is zero just for multiples. Then every x solves it; a proven nonzero sign means none does, and
  // an unknown one leaves null.
  const sign = provenSign(callFunction("sin", mul(HALF_TURN(), divide(rest, period))));
  return sign === null ? null : sign === 0 ? "all" : [];
}

/** sin(a) = sin(b) holds where a = b + 2πn or a = π − b + 2πn, and tan(a) = tan(b) where a = b + πn. */
export const equalFunctions: SolveMethod = (problem) => {
  const balance = balanceOf(problem);
  if (balance === null) return null;
  const { f, g, ratio } = balance;
  const isOpposite = sameExpr(ratio, minusOneExpr);
  if (!(isOpposite || sameExpr(ratio, oneExpr)) || isDoubled(f.a[0]!, g.a[0]!)) return null;
  const [name, a] = asSineOrTangent.get(f.f)?.(f.a[0]!) ?? [];
  const [otherName, angle] = asSineOrTangent.get(g.f)?.(g.a[0]!) ?? [];
  if (a === undefined || angle === undefined || name !== otherName) return null;
  // Sine and tangent are odd, so the minus sign moves into the angle.
  const b = isOpposite ? negate(angle) : angle;
  if (name === "tan") return solveAngle(subtract(a, b), zeroExpr, HALF_TURN(), problem);
  // For sin(x) = cos(3x), b is 3x + π/2: the first line gives x = −π/4 − πn, the second x = π/8 +
  // πn/2.
  return joinAnswers([
    solveAngle(subtract(a, b), zeroExpr, FULL_TURN(), problem),
    solveAngle(add(a, b), HALF_TURN(), FULL_TURN(), problem),
  ]);
};
