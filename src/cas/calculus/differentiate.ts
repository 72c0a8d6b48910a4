/*
 * Builds the first derivative of an expression by recursion over its node kinds, simplifying the
 * pieces as they are put together. Sums, products and relations are handled in the main switch,
 * while powers and calls go to helpers that call back into it. A call is tried against the special
 * forms first, then the table of outer derivatives with the chain rule, then the rule for bound
 * variables, and finally stays as an unevaluated derivative. The trigonometric rules read the
 * angle setting through a factor, so the result fits the setting in force when it is built.
 */
import { callFunction as call, simplifyFunction } from "../simplify/functions.ts";
import { power, square } from "../simplify/power.ts";
import { divide, mul, simplifyProduct } from "../simplify/product.ts";
import { mirrored, simplifyLogic, simplifyRelation } from "../simplify/relations.ts";
import { add, simplifySum, subtract } from "../simplify/sum.ts";
import { casFail } from "../tree/errors.ts";
import {
  callOf,
  type Expr,
  exactNum,
  type FnNode,
  listOf,
  matOf,
  minusOneExpr,
  oneExpr,
  type PowNode,
  sym,
  zeroExpr,
} from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { freeOf } from "../tree/traversal.ts";
import { functionTable } from "../values/functionTable.ts";
import { angleFactor, inverseAngleFactor } from "./angleFactor.ts";
import { derivativeOfBinder } from "./boundVariables.ts";
import { normalDensity } from "./normalDensity.ts";

/**
 * The exponent is the fraction n/d, so toPower(u, -1, 2) is 1/√u.
 */
const toPower = (base: Expr, n: number, d = 1): Expr => power(base, exactNum(n, d));

/** The derivative by the first argument; the chain rule multiplies it by the derivative of that argument. */
const outerDerivatives = new Map<string, (u: Expr, args: readonly Expr[]) => Expr>([
  ["sin", (u) => mul(angleFactor(), call("cos", u))],
  ["cos", (u) => mul(minusOneExpr, angleFactor(), call("sin", u))],
  ["tan", (u) => mul(angleFactor(), toPower(call("cos", u), -2))],
  ["sec", (u) => mul(angleFactor(), call("sec", u), call("tan", u))],
  ["csc", (u) => mul(minusOneExpr, angleFactor(), call("csc", u), call("cot", u))],
  ["cot", (u) => mul(minusOneExpr, angleFactor(), toPower(call("sin", u), -2))],
  ["asin", (u) => mul(inverseAngleFactor(), toPower(subtract(oneExpr, square(u)), -1, 2))],
  ["acos", (u) => mul(minusOneExpr, inverseAngleFactor(), toPower(subtract(oneExpr, square(u)), -1, 2))],
  ["atan", (u) => mul(inverseAngleFactor(), toPower(add(square(u), oneExpr), -1))],
  ["sinh", (u) => call("cosh", u)],
  ["cosh", (u) => call("sinh", u)],
  ["tanh", (u) => toPower(call("cosh", u), -2)],
  ["asinh", (u) => toPower(add(square(u), oneExpr), -1, 2)],
  ["acosh", (u) => toPower(subtract(square(u), oneExpr), -1, 2)],
  ["atanh", (u) => toPower(subtract(oneExpr, square(u)), -1)],
  ["ln", (u) => toPower(u, -1)],
  ["log", (u, [, base = exactNum(10)]) => toPower(mul(u, call("ln", base)), -1)],
  ["abs", (u) => call("sign", u)],
  ["fpart", () => oneExpr],
  [
    "normpdf",
    (u, [, mean = zeroExpr, deviation = oneExpr]) =>
      mul(divide(subtract(mean, u), square(deviation)), callOf("normpdf", [u, mean, deviation])),
  ],
]);

/** The derivative of the item that is ahead of all others; where two meet there is none. */
function derivativeOfExtreme({ f, a }: FnNode, x: string): Expr {
  // A single list argument is compared item by item, like separate arguments.
  const all = a.length === 1 && a[0]!.k === "list" ? a[0]!.a : a;
  // Repeated items must go: a strict comparison between two equal items cannot hold, so neither
  // copy would ever be chosen.
  const items = all.filter((item, i) => all.findIndex((other) => sameExpr(other, item)) === i);
  const op = f === "max" ? ">" : "<";
  // Pairs of value and condition, as piecewise expects. For max(x, 3) they are 1 when x > 3 and 0
  // when x < 3; the constant item has its relation mirrored so that x stands on the left.
  const cases = items.flatMap((item) => [
    differentiate(item, x),
    simplifyLogic(
      "and",
      items
        .filter((other) => other !== item)
        .map((other) =>
          freeOf(item, x) ? simplifyRelation(mirrored(op), other, item) : simplifyRelation(op, item, other),
        ),
    ),
  ]);
  return simplifyFunction("piecewise", cases);
}

/** A remainder a − b·⌊a/b⌋ rises with a, and falls in steps with b. */
function derivativeOfRemainder({ f, a }: FnNode, x: string): Expr {
  const [dividend, divisor] = a as [Expr, Expr];
  // The step count is constant between jumps, so it is treated as a number. For mod(10, x) near x
  // = 3.2 it is 3, and the slope of 10 − 3·x is −3.
  const steps = call(f === "mod" ? "floor" : "ipart", divide(dividend, divisor));
  return subtract(differentiate(dividend, x), mul(differentiate(divisor, x), steps));
}

/** Each bound of a normal probability moves it by the density there. */
function derivativeOfProbability({ a }: FnNode, x: string): Expr {
  const [lower, upper, mean = zeroExpr, deviation = oneExpr] = a as [Expr, Expr, Expr?, Expr?];
  const change = (bound: Expr) =>
    freeOf(bound, x) ? zeroExpr : mul(normalDensity(bound, mean, deviation), differentiate(bound, x));
  return subtract(change(upper), change(lower));
}

function differentiateCall(f: FnNode, x: string): Expr {
  const u = f.a[0]!;
  // Functions marked as steps are flat between their jumps, so this comes before the rules that
  // look at the arguments.
  if (functionTable.get(f.f)?.breaks === "steps") return zeroExpr;
  if (f.f === "when")
    return simplifyFunction(
      "when",
      f.a.map((arg, i) => (i === 0 ? arg : differentiate(arg, x))),
    );
  if (f.f === "piecewise")
    return simplifyFunction(
      "piecewise",
      f.a.map((arg, i) => (i % 2 === 0 ? differentiate(arg, x) : arg)),
    );
  if (f.f === "max" || f.f === "min") return derivativeOfExtreme(f, x);
  if (f.f === "mod" || f.f === "remain") return derivativeOfRemainder(f, x);
  // If the mean or deviation depends on x, the bounds alone do not give the whole change, and the
  // call falls through to the later rules.
  if (f.f === "normcdf" && f.a.slice(2).every((arg) => freeOf(arg, x))) return derivativeOfProbability(f, x);
  const base = f.f === "log" ? f.a[1] : undefined;
  // The table rule for log takes the base as constant. A base with x in it is rewritten first, so
  // log(5, x) is differentiated as ln(5)/ln(x).
  if (base && !freeOf(base, x)) return differentiate(divide(call("ln", u), call("ln", base)), x);
  const outer = outerDerivatives.get(f.f);
  // The table covers only the first argument, so the remaining ones must be free of x.
  if (outer && f.a.slice(1).every((arg) => freeOf(arg, x))) return mul(outer(u, f.a), differentiate(u, x));
  return derivativeOfBinder(f, x, differentiate) ?? callOf("derivative", [f, sym(x)]);
}

function differentiatePower({ b, e }: PowNode, x: string): Expr {
  // The caller has already returned zero for powers without x, so here the base must depend on it.
  if (freeOf(e, x)) return mul(e, power(b, add(e, minusOneExpr)), differentiate(b, x));
  const whole = power(b, e);
  const log = call("ln", b);
  if (freeOf(b, x)) return mul(whole, log, differentiate(e, x));
  // Both parts vary, so this is b^e·(e′·ln(b) + e·b′/b). For x^x it gives x^x·(ln(x) + 1).
  return mul(whole, add(mul(differentiate(e, x), log), mul(e, differentiate(b, x), power(b, minusOneExpr))));
}

/** The first derivative. A function without a rule stays as the call `derivative(f(…), x)`. */
export function differentiate(expr: Expr, variable: string): Expr {
  const next = (part: Expr): Expr => differentiate(part, variable);
  // Containers come before the test for x, so that a constant list keeps its shape: {1,2} gives
  // {0,0} and not 0.
  switch (expr.k) {
    case "list":
      return listOf(expr.a.map(next));
    case "mat":
      return matOf(expr.rows.map((row) => row.map(next)));
  }
  if (freeOf(expr, variable)) return zeroExpr;
  switch (expr.k) {
    case "sym":
      return oneExpr;
    case "add":
      return simplifySum(expr.a.map(next));
    case "mul":
      // The product rule, with one term for each factor that contains x; the others would only add
      // zeros.
      return simplifySum(
        expr.a.flatMap((factor, i) =>
          freeOf(factor, variable)
            ? []
            : [simplifyProduct([...expr.a.slice(0, i), next(factor), ...expr.a.slice(i + 1)])],
        ),
      );
    case "pow":
      return differentiatePower(expr, variable);
    case "fn":
      return differentiateCall(expr, variable);
    case "rel":
      return simplifyRelation(expr.op, next(expr.a), next(expr.b));
    default:
      return casFail("Data type");
  }
}
