import { type Rational, ratAbs, ratDiv, ratGcd, ratToNumber } from "../../numbers/rational.ts";
import { smallestBase } from "../../numbers/smallestBase.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power } from "../../simplify/power.ts";
import { divide, simplifyProduct } from "../../simplify/product.ts";
import { add, simplifySum } from "../../simplify/sum.ts";
import { type Expr, eExpr, exactNum, type FnNode, numOf } from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { splitCoef } from "../../tree/order.ts";
import { containsSymbol, freeOf, mapChildren } from "../../tree/traversal.ts";
import { forEach } from "../answer.ts";
import { isNumberFamily } from "../parameters.ts";
import { domainOk } from "../realDomain.ts";
import type { SolveMethod } from "../solveCascade.ts";
import { solveCascade } from "../solveCascade.ts";
import { solveZero } from "../solveZero.ts";

const isLogarithm = (e: Expr): e is FnNode => e.k === "fn" && (e.f === "ln" || e.f === "log");
const baseOf = (log: FnNode): Expr => (log.f === "ln" ? eExpr : (log.a[1] ?? exactNum(10)));

/** log₄(u) as log₂(u)/2 when all bases are powers of 2, and by ln(u) when they have none in common. */
function withOneBase(e: Expr, x: string, logs: readonly FnNode[]): Expr {
  const smallest = logs.map((log) => {
    const base = baseOf(log);
    return base.k === "num" ? numOf(smallestBase(base.q)[0]) : base;
  });
  const common = smallest.every((base) => sameExpr(base, smallest[0]!)) ? smallest[0]! : eExpr;
  const walk = (part: Expr): Expr =>
    isLogarithm(part) && containsSymbol(part, x)
      ? divide(callFunction("log", part.a[0]!, common), callFunction("log", baseOf(part), common))
      : mapChildren(part, walk);
  return autoSimplify(walk(e));
}

/** 2x and a·x²: a product of such powers is one of them, and its roots are easy at any degree. */
const isPowerOf = (e: Expr, x: string): boolean =>
  freeOf(e, x) ||
  (e.k === "sym" && e.s === x) ||
  (e.k === "pow"
    ? freeOf(e.e, x) && isPowerOf(e.b, x)
    : e.k === "mul" && e.a.every((factor) => isPowerOf(factor, x)));

/** Joined, ln(x) + 0.91·ln(x + 3) is a polynomial of degree 191, in which roots get lost. */
const HIGHEST_EXPONENT = 4;
/** For complex solutions there is no other method. */
const HIGHEST_COMPLEX_EXPONENT = 40;

/** Logarithms to one base are joined: ln(x) + 2·ln(y) is ln(x·y²). */
export const combineLogarithms: SolveMethod = ({ e, x, kernels, options, depth }) => {
  if (e.k !== "add" || kernels.length < 2 || !kernels.every((kernel) => isLogarithm(kernel))) return null;
  const logs = kernels as readonly FnNode[];
  if (!logs.every((log) => freeOf(baseOf(log), x))) return null;
  const base = baseOf(logs[0]!);
  if (!logs.every((log) => sameExpr(baseOf(log), base)))
    return solveZero(withOneBase(e, x, logs), x, options, depth + 1);
  const others: Expr[] = [];
  const found: [argument: Expr, factor: Rational][] = [];
  for (const term of e.a) {
    const [coefficient, log] = splitCoef(term);
    if (log && isLogarithm(log) && coefficient.k === "num" && sameExpr(baseOf(log), base))
      found.push([log.a[0]!, coefficient.q]);
    else if (freeOf(term, x)) others.push(term);
    else return null;
  }
  // 100·ln(x) + 100·ln(x + 3) = 17 has the polynomial x·(x + 3), not its hundredth power.
  const ofUnknown = found.filter(([argument]) => containsSymbol(argument, x)).map(([, factor]) => factor);
  const unit = ofUnknown.map(ratAbs).reduce(ratGcd);
  const isSinglePower = !options.complex && found.every(([argument]) => isPowerOf(argument, x));
  const highest = options.complex ? HIGHEST_COMPLEX_EXPONENT : HIGHEST_EXPONENT;
  if (!isSinglePower && ofUnknown.some((factor) => Math.abs(ratToNumber(ratDiv(factor, unit))) > highest))
    return null;
  const powers = found.map(([argument, factor]) => power(argument, numOf(ratDiv(factor, unit))));
  const joined = callFunction("log", simplifyProduct(powers), base);
  const rest = divide(simplifySum(others), numOf(unit));
  const roots = solveCascade(add(rest, joined), x, options, depth + 1);
  if (roots === null || roots === "all") return roots;
  // ln(x) + ln(x − a) is less often real than ln(x² − a·x). Numbers are tried later.
  return forEach(roots, (root) => {
    const isValid = options.complex || isNumberFamily(root) || domainOk(e, x, root);
    return isValid === null ? null : isValid ? [root] : [];
  });
};
