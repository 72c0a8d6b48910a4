import { isIdenticallyZero } from "../matrices/zeroTest.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { callFunction } from "../simplify/functions.ts";
import { add, subtract } from "../simplify/sum.ts";
import { type Expr, type FnNode, halfExpr } from "../tree/expr.ts";
import { children, containsKind, containsSymbol, freeOf, isConstant, substitute } from "../tree/traversal.ts";
import { evalComplex, numericSign } from "../values/evaluate.ts";
import { functionsWhere } from "../values/functionTable.ts";

const CONTINUOUS = functionsWhere(({ real, breaks }) => real !== undefined && breaks === undefined);

const isWhole = (u: Expr): boolean => isIdenticallyZero(subtract(u, callFunction("floor", u)));

/** Functions with jumps: whether the constant arguments lie between them. */
const lieBetweenJumps: ReadonlyMap<string, (u: Expr, v: Expr | undefined) => boolean> = new Map([
  ["sign", (u: Expr) => numericSign(u) !== 0],
  ["floor", (u: Expr) => !isWhole(u)],
  ["ceiling", (u: Expr) => !isWhole(u)],
  ["ipart", (u: Expr) => !isWhole(u)],
  ["fpart", (u: Expr) => !isWhole(u)],
  ["round", (u: Expr, v: Expr | undefined) => v === undefined && !isWhole(add(u, halfExpr))],
  ["factorial", (u: Expr) => numericSign(u) !== -1],
]);

function isContinuousCall(e: FnNode, at: (part: Expr) => Expr): boolean {
  if (CONTINUOUS.has(e.f)) return true;
  const test = lieBetweenJumps.get(e.f);
  const args = e.a.map(at);
  return test !== undefined && args.every(isConstant) && test(args[0]!, args[1]);
}

/** f at the point where it has a value there and no jump; the symbols in it are taken as general ones. */
export function valueIfContinuous(f: Expr, variable: string, point: Expr): Expr | null {
  const at = (e: Expr): Expr => autoSimplify(substitute(e, new Map([[variable, point]])));
  const isContinuousHere = (e: Expr): boolean => {
    if (e.k === "fn") return isContinuousCall(e, at);
    if (e.k === "pow") {
      const base = at(e.b);
      // 0^a is 0, 1 or infinite, and symbols may have any sign.
      if (isIdenticallyZero(base)) return numericSign(at(e.e)) === 1;
      // Between its whole exponents, the power of a negative number isn't real.
      return freeOf(e.e, variable) || numericSign(base) !== -1;
    }
    return e.k === "sym" || e.k === "add" || e.k === "mul";
  };
  const isContinuous = (e: Expr): boolean =>
    freeOf(e, variable) || (isContinuousHere(e) && children(e).every(isContinuous));
  const value = at(f);
  if (containsKind(value, "undef") || containsSymbol(value, "∞") || !isContinuous(f)) return null;
  if (!isConstant(value)) return value;
  const { re, im } = evalComplex(value);
  return Number.isFinite(re) && Number.isFinite(im) ? value : null;
}
