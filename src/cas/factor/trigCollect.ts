import { autoSimplify } from "../simplify/autoSimplify.ts";
import { simplifyFunction } from "../simplify/functions.ts";
import { mul, simplifyProduct } from "../simplify/product.ts";
import { add, simplifySum, subtract } from "../simplify/sum.ts";
import { type Expr, type FnNode, halfExpr, smallInt } from "../tree/expr.ts";
import { baseExp } from "../tree/order.ts";
import { expandExpr, termsOf } from "./expand.ts";
import { eachSide } from "./rationalExpressions.ts";

const HIGHEST_POWER = 12;
/** Every further call can double the sum; beyond so many parts nobody reads the answer. */
const MOST_PARTS = 20000;

const isSinOrCos = (e: Expr): e is FnNode =>
  e.k === "fn" && e.a.length === 1 && (e.f === "sin" || e.f === "cos");

const factorsOfTerm = (term: Expr): readonly Expr[] => (term.k === "mul" ? term.a : [term]);

/** The product of two sines or cosines as half a sum. */
function productToSumPair(a: FnNode, b: FnNode): Expr {
  const [u, v] = [a.a[0]!, b.a[0]!];
  const result = a.f === b.f ? "cos" : "sin";
  const ofSum = simplifyFunction(result, [add(u, v)]);
  const ofDifference = simplifyFunction(result, [subtract(u, v)]);
  if (a.f === "sin" && b.f === "sin") return mul(halfExpr, subtract(ofDifference, ofSum));
  if (a.f === "cos" && b.f === "sin") return mul(halfExpr, subtract(ofSum, ofDifference));
  return mul(halfExpr, add(ofSum, ofDifference));
}

function timesCall(term: Expr, call: FnNode): Expr {
  const factors = factorsOfTerm(term);
  const place = factors.findIndex(isSinOrCos);
  if (place < 0) return mul(term, call);
  const pair = productToSumPair(factors[place] as FnNode, call);
  return expandExpr(mul(...factors.filter((_, i) => i !== place), pair));
}

/** A sine or cosine that can be collected, and how often it stands in the product. */
function collectable(factor: Expr): { call: FnNode; count: number } | null {
  const [call, exponent] = baseExp(factor);
  const count = exponent.k === "num" ? smallInt(exponent) : null;
  return isSinOrCos(call) && count !== null && count >= 1 && count <= HIGHEST_POWER ? { call, count } : null;
}

const partsOfTerm = (term: Expr): number =>
  factorsOfTerm(term).reduce((parts, factor) => parts * (1 + (collectable(factor)?.count ?? 0)), 1);

/** A term without products and powers of sines and cosines. */
export function productToSum(term: Expr): Expr {
  const plain: Expr[] = [];
  const calls: FnNode[] = [];
  for (const factor of factorsOfTerm(term)) {
    const found = collectable(factor);
    if (found === null) plain.push(factor);
    else for (let copy = 0; copy < found.count; copy++) calls.push(found.call);
  }
  const [first, ...others] = calls;
  if (first === undefined || others.length === 0) return term;
  const collected = others.reduce<Expr>(
    (sum, call) => simplifySum(termsOf(sum).map((part) => timesCall(part, call))),
    first,
  );
  return expandExpr(simplifyProduct([...plain, collected]));
}

/** The `tcollect` command: products and powers of sines and cosines as those of combined angles. */
export function trigCollect(e: Expr): Expr {
  const sides = eachSide(e, trigCollect);
  if (sides !== null) return sides;
  const terms = termsOf(expandExpr(e));
  const parts = terms.reduce((sum, term) => sum + partsOfTerm(term), 0);
  return autoSimplify(parts > MOST_PARTS ? e : simplifySum(terms.map(productToSum)));
}
