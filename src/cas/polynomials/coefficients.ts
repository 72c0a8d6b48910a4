/*
 * Reads an expression tree as a polynomial in one chosen variable and writes a polynomial back as
 * a tree. coeffList recurses through sums, products and whole powers, and gives up with null as
 * soon as a part is not polynomial or the degree would pass the limit. toQPoly narrows its result
 * to exact numbers, the form that the rational polynomial functions work on, and fromQPoly goes
 * the other way through the simplifying constructors.
 */
import { type Rational, rat, ratDiv, ratIsZero, ratMul, ratPow } from "../numbers/rational.ts";
import { simplifyPower } from "../simplify/power.ts";
import { simplifyProduct } from "../simplify/product.ts";
import { simplifySum } from "../simplify/sum.ts";
import { type Expr, exactNum, isZero, numOf, oneExpr, smallInt, sym, zeroExpr } from "../tree/expr.ts";
import { freeOf } from "../tree/traversal.ts";
import type { QPoly } from "./rationalPoly.ts";

/** The coefficients of one variable, lowest power first, at least one; they may hold other symbols. */
export type CoeffList = readonly Expr[];

const HIGHEST_DEGREE = 60;

function trim(list: Expr[]): CoeffList {
  // One entry stays even when it is zero, so x − x gives [0] here and not the empty list that
  // stands for zero in a QPoly.
  while (list.length > 1 && list.at(-1)!.k === "num" && isZero(list.at(-1)!)) list.pop();
  return list;
}

function addLists(lists: readonly CoeffList[]): CoeffList {
  const length = Math.max(...lists.map((list) => list.length));
  return trim(
    Array.from({ length }, (_, k) =>
      simplifySum(lists.filter((list) => k < list.length).map((list) => list[k]!)),
    ),
  );
}

function multiplyLists(a: CoeffList, b: CoeffList): CoeffList {
  // The comparison is by reference to the shared node, so the starting value [oneExpr] of a
  // running product costs no multiplication.
  if (a.length === 1 && a[0] === oneExpr) return b;
  if (b.length === 1 && b[0] === oneExpr) return a;
  const slots: Expr[][] = Array.from({ length: a.length + b.length - 1 }, () => []);
  a.forEach((c, i) => {
    b.forEach((d, j) => {
      if (c !== zeroExpr && d !== zeroExpr) slots[i + j]!.push(simplifyProduct([c, d]));
    });
  });
  return trim(slots.map(simplifySum));
}

/** (a·x + b)^n for numbers, by the binomial theorem: multiplying (1 + x/12)^180 out takes long. */
function powerOfBinomial(b: Rational, a: Rational, n: number): CoeffList {
  // Each coefficient follows from the one before by the factor (a/b)·(n − k + 1)/k, so b must not
  // be zero. For (2x + 3)^2 the values are 9, then 9·(2/3)·2 = 12, then 12·(2/3)·(1/2) = 4.
  const ratio = ratDiv(a, b);
  let c = ratPow(b, n);
  return Array.from({ length: n + 1 }, (_, k) => {
    if (k > 0) c = ratMul(c, ratMul(ratio, rat(n - k + 1, k)));
    return numOf(c);
  });
}

/** The expression as a polynomial in x, or null when it is none within the degree. */
export function coeffList(e: Expr, x: string, maxDegree = HIGHEST_DEGREE): CoeffList | null {
  // This has to come first: it takes sin(y) or a root of y as a constant coefficient, and it
  // leaves x itself as the one symbol that can reach the switch.
  if (freeOf(e, x)) return [e];
  switch (e.k) {
    case "sym":
      return [zeroExpr, oneExpr];
    case "add": {
      const lists: CoeffList[] = [];
      for (const term of e.a) {
        const list = coeffList(term, x, maxDegree);
        if (list === null) return null;
        lists.push(list);
      }
      return addLists(lists);
    }
    case "mul": {
      let product: CoeffList = [oneExpr];
      for (const factor of e.a) {
        const list = coeffList(factor, x, maxDegree);
        // The two lengths less 2 are the degree of the coming product, so an oversized one is
        // refused before it is multiplied out.
        if (list === null || product.length + list.length - 2 > maxDegree) return null;
        product = multiplyLists(product, list);
      }
      return product;
    }
    case "pow": {
      const exponent = smallInt(e.e);
      if (exponent === null || exponent < 0 || exponent > maxDegree) return null;
      const base = coeffList(e.b, x, maxDegree);
      if (base === null || (base.length - 1) * exponent > maxDegree) return null;
      const [b, a] = base;
      if (base.length === 2 && b?.k === "num" && a?.k === "num" && !isZero(b))
        return powerOfBinomial(b.q, a.q, exponent);
      let product: CoeffList = [oneExpr];
      for (let k = 0; k < exponent; k++) product = multiplyLists(product, base);
      return product;
    }
    default:
      return null;
  }
}

/** The expression as a polynomial with exact rational coefficients, or null. */
export function toQPoly(e: Expr, x: string): QPoly | null {
  const list = coeffList(e, x);
  if (list === null) return null;
  const coefficients = [];
  for (const c of list) {
    if (c.k !== "num") return null;
    coefficients.push(c.q);
  }
  // Changes the zero polynomial from [0] to the empty list that QPoly requires.
  return coefficients.length === 1 && ratIsZero(coefficients[0]!) ? [] : coefficients;
}

/** The polynomial as a simplified sum in the variable. */
export function fromQPoly(p: QPoly, x: string | Expr): Expr {
  const variable = typeof x === "string" ? sym(x) : x;
  const terms = p.map((c, k) => simplifyProduct([numOf(c), simplifyPower(variable, exactNum(k))]));
  return simplifySum(terms.reverse());
}
