/*
 * Looks up antiderivatives of elementary forms whose inner argument is linear, without any
 * recursion. The integrand is split into base and exponent, then tried as a power of a linear
 * term, as a root of a pure quadratic, as a product of exponentials and finally as a call found in
 * one of two tables. A form that does not fit gives null and passes to the next. The table entries
 * receive the reciprocal slope both with and without the angle factor, so that circular functions
 * follow the angle unit and the others do not depend on it.
 */
import { isIdenticallyZero } from "../../matrices/zeroTest.ts";
import { rat, ratEq } from "../../numbers/rational.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import { callFunction as call } from "../../simplify/functions.ts";
import { type NumberNode, numNegate, numSign, numValue } from "../../simplify/numbers.ts";
import { power, squareRoot } from "../../simplify/power.ts";
import { mul } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import {
  type Expr,
  exactNum,
  halfExpr,
  isNumberNode,
  isZero,
  minusOneExpr,
  oneExpr,
  sym,
  twoExpr,
} from "../../tree/expr.ts";
import { baseExp } from "../../tree/order.ts";
import { freeOf } from "../../tree/traversal.ts";
import { angleFactor, inverseAngleFactor } from "../angleFactor.ts";
import { factorsIn } from "../factorsIn.ts";
import { exponentSlope, linearParts, lnAbs, reciprocal, wholeNumber } from "../linearParts.ts";

const negative = (...factors: Expr[]): Expr => mul(minusOneExpr, ...factors);

function powerOfLinear(b: Expr, p: Expr, x: string): Expr | null {
  const slope = freeOf(p, x) ? linearParts(b, x)?.[0] : undefined;
  if (!slope) return null;
  // The exponent −1 needs the logarithm, since p + 1 would be 0 below the line.
  if (isNumberNode(p) && numValue(p) === -1) return mul(reciprocal(slope), lnAbs(b));
  const next = add(p, oneExpr);
  // For (2x + 1)³ this is (2x + 1)⁴/(4·2). A bare linear term arrives with the exponent 1 and
  // takes the same way.
  return mul(power(b, next), reciprocal(mul(next, slope)));
}

/** √(q·x² + r) and its reciprocal, for numbers q and r. */
function rootOfPureQuadratic(b: Expr, p: Expr, x: string): Expr | null {
  if (p.k !== "num" || !(ratEq(p.q, rat(1, 2)) || ratEq(p.q, rat(-1, 2)))) return null;
  const list = coeffList(b, x, 2);
  if (list?.length !== 3 || !isZero(list[1]!) || !isNumberNode(list[0]!) || !isNumberNode(list[2]!))
    return null;
  const [r, , q] = list as [NumberNode, NumberNode, NumberNode];
  const opensUp = numSign(q) > 0;
  // With q < 0 and r ≤ 0 the quadratic is nowhere positive, so there is no interval on which to
  // integrate.
  if (!opensUp && numSign(r) <= 0) return null;
  const k = squareRoot(opensUp ? q : numNegate(q));
  const root = squareRoot(b);
  const scaled = mul(k, sym(x));
  // The integral of 1/√b is needed in both cases: as the answer itself, or as part of the answer
  // for √b.
  const reciprocalIntegral = mul(
    reciprocal(k),
    opensUp
      ? lnAbs(add(scaled, root))
      : mul(angleFactor(), call("asin", mul(scaled, power(r, exactNum(-1, 2))))),
  );
  if (numValue(p) < 0) return reciprocalIntegral;
  // Integration by parts gives ½·x·√b + ½·r·∫dx/√b; for √(x² + 4) that is ½·x·√(x² + 4) + 2·ln|x +
  // √(x² + 4)|.
  return isZero(r) ? null : add(mul(halfExpr, sym(x), root), mul(halfExpr, r, reciprocalIntegral));
}

/** b^(a·x + k), and products of such powers with different bases. */
function exponentials(f: Expr, x: string): Expr | null {
  const logs: Expr[] = [];
  for (const factor of factorsIn(f)) {
    const slope = exponentSlope(factor, x);
    if (factor.k !== "pow" || slope === null) return null;
    // A factor b^(s·x + k) grows at the rate s·ln(b), and the rates of a product add up:
    // 2^x·3^(2x) has the rate ln(2) + 2·ln(3), by which f is then divided.
    logs.push(mul(slope, call("ln", factor.b)));
  }
  const rate = simplifySum(logs);
  // 2^x·3^x·6^(−x) is 1.
  return isIdenticallyZero(rate) ? mul(f, sym(x)) : mul(f, reciprocal(rate));
}

/**
 * Builds one antiderivative. The last parameter holds all arguments of the call and is read by the
 * log entry alone, for its base.
 */
type Entry = (u: Expr, s: Expr, t: Expr, args: readonly Expr[]) => Expr;

/**
 * The keys join the function name and a whole exponent, so cos(3x)^(−2) is found under "cos -2"
 * and gives tan(3x)/3 in radians.
 */
const squares = new Map<string, Entry>([
  ["cos -2", (u, _, t) => mul(t, call("tan", u))],
  ["sin -2", (u, _, t) => negative(t, reciprocal(call("tan", u)))],
  ["cosh -2", (u, s) => mul(s, call("tanh", u))],
  ["sinh -2", (u, s) => negative(s, reciprocal(call("tanh", u)))],
  ["tanh 2", (u, s) => mul(s, subtract(u, call("tanh", u)))],
  ["sec 2", (u, _, t) => mul(t, call("tan", u))],
  ["csc 2", (u, _, t) => negative(t, call("cot", u))],
]);

const rootOfOneMinusSquare = (u: Expr): Expr => squareRoot(subtract(oneExpr, power(u, twoExpr)));
/**
 * Shared by ln and log; log divides it by the logarithm of its base, which is 10 when the call has
 * no second argument.
 */
const logIntegral = (u: Expr): Expr => subtract(mul(u, call("ln", u)), u);

/** u = a·x + b, s = 1/a; t also holds the angle factor. */
const calls = new Map<string, Entry>([
  ["sin", (u, _, t) => negative(t, call("cos", u))],
  ["cos", (u, _, t) => mul(t, call("sin", u))],
  ["tan", (u, _, t) => negative(t, lnAbs(call("cos", u)))],
  ["cot", (u, _, t) => mul(t, lnAbs(call("sin", u)))],
  ["sec", (u, _, t) => mul(t, lnAbs(add(call("sec", u), call("tan", u))))],
  ["csc", (u, _, t) => negative(t, lnAbs(add(call("csc", u), call("cot", u))))],
  ["sinh", (u, s) => mul(s, call("cosh", u))],
  ["cosh", (u, s) => mul(s, call("sinh", u))],
  ["tanh", (u, s) => mul(s, call("ln", call("cosh", u)))],
  ["ln", (u, s) => mul(s, logIntegral(u))],
  ["log", (u, s, _, [, base = exactNum(10)]) => mul(s, reciprocal(call("ln", base)), logIntegral(u))],
  [
    "atan",
    (u, s) => {
      // No absolute value is needed, as u² + 1 is positive for real u. The inverse angle factor
      // brings this algebraic term to the unit in which atan returns its angle.
      const log = call("ln", add(power(u, twoExpr), oneExpr));
      return mul(s, subtract(mul(u, call("atan", u)), mul(halfExpr, inverseAngleFactor(), log)));
    },
  ],
  [
    "asin",
    (u, s) => mul(s, add(mul(u, call("asin", u)), mul(inverseAngleFactor(), rootOfOneMinusSquare(u)))),
  ],
  [
    "acos",
    (u, s) => mul(s, subtract(mul(u, call("acos", u)), mul(inverseAngleFactor(), rootOfOneMinusSquare(u)))),
  ],
  [
    "asinh",
    (u, s) => mul(s, subtract(mul(u, call("asinh", u)), squareRoot(add(power(u, twoExpr), oneExpr)))),
  ],
  [
    "acosh",
    (u, s) => mul(s, subtract(mul(u, call("acosh", u)), squareRoot(subtract(power(u, twoExpr), oneExpr)))),
  ],
  [
    "atanh",
    (u, s) =>
      mul(s, add(mul(u, call("atanh", u)), mul(halfExpr, lnAbs(subtract(oneExpr, power(u, twoExpr)))))),
  ],
  ["sign", (u, s) => mul(s, call("abs", u))],
  ["abs", (u, s) => mul(halfExpr, s, u, call("abs", u))],
]);

function callOfLinear(b: Expr, p: Expr, x: string): Expr | null {
  if (b.k !== "fn" || !b.a[0]) return null;
  // The first power is recognized by identity with the shared oneExpr node. An exponent that is
  // not whole forms a key that matches no entry.
  const entry = p === oneExpr ? calls.get(b.f) : squares.get(`${b.f} ${wholeNumber(p)}`);
  const slope = entry && linearParts(b.a[0], x)?.[0];
  // A logarithm to a base that depends on x has no entry.
  if (!slope || b.a.slice(1).some((arg) => !freeOf(arg, x))) return null;
  return entry(b.a[0], reciprocal(slope), reciprocal(mul(slope, angleFactor())), b.a);
}

/** Elementary forms with a linear inner argument. */
export function tableIntegral(f: Expr, x: string): Expr | null {
  // The exponential form receives the whole integrand because it accepts products, while the other
  // three work on a single base and exponent.
  const [b, p] = baseExp(f);
  return (
    powerOfLinear(b, p, x) ?? rootOfPureQuadratic(b, p, x) ?? exponentials(f, x) ?? callOfLinear(b, p, x)
  );
}
