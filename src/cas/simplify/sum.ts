/*
 * Brings sums into their simplified form. simplifySum flattens the terms, then either spreads the
 * addition over relations, lists and matrices or collects like terms into a LikeTerms record. From
 * that record an infinity or a sin²+cos² pair may decide the result; otherwise the terms are
 * rebuilt and sorted. Broadcasting and the trigonometric merge call simplifySum again on the
 * smaller sums they make. scaleSum is a shortcut that multiplies a finished sum without collecting
 * anew.
 */
import { matAdd } from "../matrices/algebra.ts";
import { casFail } from "../tree/errors.ts";
import {
  type Expr,
  FACT_CALL,
  FACT_FLOAT,
  infExpr,
  isExactOne,
  isNumberNode,
  isZero,
  listOf,
  matOf,
  minusOneExpr,
  type NumNode,
  productOf,
  sumOf,
  twoExpr,
  undefExpr,
  zeroExpr,
} from "../tree/expr.ts";
import { ExprIndex } from "../tree/exprMap.ts";
import { sameExpr } from "../tree/identity.ts";
import { splitCoef, termOrder } from "../tree/order.ts";

import { simplifyFunction } from "./functions.ts";
import { type NumberNode, numAdd, numMul, numSign } from "./numbers.ts";
import { simplifyPower } from "./power.ts";
import { simplifyProduct } from "./product.ts";
import { operatorOfSum, simplifyRelation } from "./relations.ts";

/**
 * Opens one level only, so a sum among the terms must already be flat itself. Without such a sum
 * the given array is returned and nothing is copied.
 */
function flattenSums(terms: readonly Expr[]): readonly Expr[] {
  return terms.some((term) => term.k === "add")
    ? terms.flatMap((term) => (term.k === "add" ? term.a : [term]))
    : terms;
}

/** The like terms of a sum: each rest once, with its summed coefficient. */
interface LikeTerms {
  /**
   * rests, coefs and originals run in parallel: the place of a rest in the index is also the place
   * of its coefficient and its original, so the three must grow together.
   */
  readonly rests: ExprIndex;
  readonly coefs: NumberNode[];
  /** The term itself while nothing was added to it, so that it needn't be built again. */
  readonly originals: (Expr | undefined)[];
  constant: NumberNode;
}

/**
 * For 2x+3x the first term stores the rest x with coefficient 2; the second finds x at place 0 and
 * raises the coefficient to 5. Plain numbers gather in the constant and get no place.
 */
function collect(terms: readonly Expr[]): LikeTerms {
  const like: LikeTerms = { rests: new ExprIndex(), coefs: [], originals: [], constant: zeroExpr as NumNode };
  for (const term of terms) {
    if (isNumberNode(term)) {
      like.constant = numAdd(like.constant, term);
      continue;
    }
    const [coef, rest] = splitCoef(term) as [NumberNode, Expr];
    const place = like.rests.indexOf(rest);
    if (place < 0) {
      like.rests.push(rest);
      like.coefs.push(coef);
      like.originals.push(term);
    } else {
      like.coefs[place] = numAdd(like.coefs[place]!, coef);
      // The stored term no longer matches the new coefficient, so rebuildTerm must build it
      // afresh.
      like.originals[place] = undefined;
    }
  }
  return like;
}

/**
 * Gives back the untouched term where there is one, and otherwise joins coefficient and rest. The
 * caller has to leave out zero coefficients, which aren't tested here.
 */
function rebuildTerm(like: LikeTerms, place: number): Expr {
  const original = like.originals[place];
  if (original !== undefined) return original;
  const coef = like.coefs[place]!;
  const rest = like.rests.items[place]!;
  if (isExactOne(coef)) return rest;
  // A rest that is itself a sum goes through the full product rules, which can distribute the
  // number: 2(x+1) is to become 2·x+2.
  if (rest.k === "add") return simplifyProduct([coef, rest]);
  // The factors of a product are spliced in behind the coefficient, so that no product is nested
  // in another.
  return productOf(rest.k === "mul" ? [coef, ...rest.a] : [coef, rest]);
}

/**
 * Answers the u of name(u)², or null for any other form.
 */
function squaredCallOf(name: string, x: Expr): Expr | null {
  if (x.k !== "pow" || !sameExpr(x.e, twoExpr)) return null;
  return x.b.k === "fn" && x.b.f === name && x.b.a.length === 1 ? x.b.a[0]! : null;
}

/** c·R·sin(u)² + c·R·cos(u)² becomes c·R. Answers the whole new sum, or null when no pair was found. */
function trigSquareSum(like: LikeTerms): Expr | null {
  // In 3·sin(x)²+3·cos(x)²+y the first rest has coefficient 3 and no other factors. Its partner
  // cos(x)² is found with the same 3, so both places are removed and 3 is merged; y is added
  // afterwards and the sum is y+3.
  const merged: Expr[] = [];
  const removed = new Set<number>();
  like.rests.items.forEach((rest, place) => {
    const coef = like.coefs[place]!;
    // The facts of the term rule out cheaply what contains no call. Only exact coefficients that
    // aren't zero take part.
    if ((rest.facts & FACT_CALL) === 0 || removed.has(place) || coef.k !== "num" || isZero(coef)) return;
    const factors = rest.k === "mul" ? rest.a : [rest];
    const at = factors.findIndex((factor) => squaredCallOf("sin", factor) !== null);
    if (at < 0) return;
    const others = factors.filter((_, i) => i !== at);
    // The cosine is built by the simplifier and not by hand, because the index holds simplified
    // terms and the partner must have the same form to be found.
    const cosine = simplifyFunction("cos", [squaredCallOf("sin", factors[at]!)!]);
    const [partnerCoef, partner] = splitCoef(simplifyProduct([...others, simplifyPower(cosine, twoExpr)]));
    // A partner that came out with a coefficient of its own can't be compared with the stored one,
    // so the pair is given up.
    if (partner === null || !isExactOne(partnerCoef)) return;
    const found = like.rests.indexOf(partner);
    // Each term may be used once, and the coefficients must be equal: sin(x)²+2·cos(x)² stays as
    // it is.
    if (found < 0 || found === place || removed.has(found) || !sameExpr(like.coefs[found]!, coef)) return;
    removed.add(place).add(found);
    merged.push(simplifyProduct([coef, ...others]));
  });
  if (merged.length === 0) return null;
  like.rests.items.forEach((_, place) => {
    if (!removed.has(place) && !isZero(like.coefs[place]!)) merged.push(rebuildTerm(like, place));
  });
  // A merged product may be like a term that remained, or be a plain number, so the whole is
  // collected once more.
  return simplifySum([...merged, like.constant]);
}

/**
 * The collected coefficient of ∞ decides: 0 from ∞-∞ gives undef, 1 from x+∞ gives ∞, -1 from 3-∞
 * gives -∞. The other terms are dropped.
 */
function sumOfInfinity(like: LikeTerms): Expr | null {
  const place = like.rests.indexOf(infExpr);
  if (place < 0) return null;
  const sign = numSign(like.coefs[place]!);
  return sign === 0 ? undefExpr : sign > 0 ? infExpr : productOf([minusOneExpr, infExpr]);
}

/** The sum in its simplified form: flat, like terms merged, in descending order. */
export function simplifySum(terms: readonly Expr[]): Expr {
  const flat = flattenSums(terms);
  if (flat.length === 0) return zeroExpr;
  // A single term is returned before the type check, so a lone string or truth value doesn't fail.
  if (flat.length === 1) return flat[0]!;
  let broadcast = false;
  let hasCalls = false;
  // A relation, list or matrix only sets a flag and the loop goes on, because a later term may
  // still be undef or of a type that can't be added.
  for (const term of flat) {
    switch (term.k) {
      case "undef":
        return undefExpr;
      case "rel":
      case "list":
      case "mat":
        broadcast = true;
        break;
      case "str":
      case "bool":
      case "logic":
      case "not":
        // An undef anywhere in the sum wins over the type failure, whichever of the two comes
        // first.
        if (!flat.some((other) => other.k === "undef")) casFail("Data type");
        return undefExpr;
    }
    if ((term.facts & FACT_CALL) !== 0) hasCalls = true;
  }
  if (broadcast) return sumBroadcast(flat);
  const like = collect(flat);
  // Infinity is asked first, since it absorbs everything else. The search for squares is worth its
  // cost only when some term contains a call.
  const decided = sumOfInfinity(like) ?? (hasCalls && flat.length > 1 ? trigSquareSum(like) : null);
  if (decided !== null) return decided;
  const result: Expr[] = [];
  for (let place = 0; place < like.coefs.length; place++)
    if (!isZero(like.coefs[place]!)) result.push(rebuildTerm(like, place));
  // A zero constant is left out unless nothing else remains, so x-x gives 0 and not an empty sum.
  if (!isZero(like.constant) || result.length === 0) result.push(like.constant);
  return result.length === 1 ? result[0]! : sumOf(result.sort(termOrder));
}

/** A coefficient times a simplified sum. Scaling merges nothing and keeps the order of the terms. */
export function scaleSum(coef: NumNode, terms: readonly Expr[]): Expr {
  // With coefficient 1/2, the terms 2·x and 4 become x and 2: a product drops its number when that
  // comes to exactly 1.
  return sumOf(
    terms.map((term) => {
      if (isNumberNode(term)) return numMul(coef, term);
      const [old, rest] = splitCoef(term) as [NumberNode, Expr];
      const scaled = numMul(coef, old);
      if (isExactOne(scaled)) return rest;
      return productOf(rest.k === "mul" ? [scaled, ...rest.a] : [scaled, rest]);
    }),
  );
}

export const canScale = (sum: Expr): boolean => (sum.facts & FACT_FLOAT) === 0;

/**
 * The nesting is settled by the order of the tests: relations are outermost, then lists, then
 * matrices. Each step removes one kind and leaves the rest to simplifySum.
 */
function sumBroadcast(terms: readonly Expr[]): Expr {
  const relations = terms.filter((term) => term.k === "rel");
  if (relations.length > 0) {
    const op = operatorOfSum(relations.map((relation) => relation.op));
    // Operators that can't be combined leave the sum standing unevaluated.
    if (op === null) return sumOf(terms);
    // A term that is no relation is added to both sides: (x<1)+2 adds 2 to x and to 1.
    const left = simplifySum(terms.map((term) => (term.k === "rel" ? term.a : term)));
    const right = simplifySum(terms.map((term) => (term.k === "rel" ? term.b : term)));
    return simplifyRelation(op, left, right);
  }
  const lists = terms.filter((term) => term.k === "list");
  if (lists.length > 0) {
    const length = lists[0]!.a.length;
    if (lists.some((list) => list.a.length !== length)) casFail("Dimension mismatch");
    return listOf(
      lists[0]!.a.map((_, i) => simplifySum(terms.map((term) => (term.k === "list" ? term.a[i]! : term)))),
    );
  }
  const matrices = terms.filter((term) => term.k === "mat");
  const others = terms.filter((term) => term.k !== "mat");
  const total = matrices.slice(1).reduce((sum, matrix) => matAdd(sum, matrix), matrices[0]!);
  if (others.length === 0) return total;
  // Only matrices and scalars are left here. The scalars are summed once and then added to every
  // entry, not just to the diagonal.
  const shift = simplifySum(others);
  return matOf(total.rows.map((row) => row.map((entry) => simplifySum([entry, shift]))));
}

export function add(...terms: Expr[]): Expr {
  return simplifySum(terms);
}

export function subtract(a: Expr, b: Expr): Expr {
  return simplifySum([a, simplifyProduct([minusOneExpr, b])]);
}
