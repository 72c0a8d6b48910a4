/*
 * Brings a product into one standard form. Nested products are opened, numbers gather in one
 * coefficient, and powers of the same base are joined by adding their exponents. Passes over surds
 * and logarithms then look for pairs that combine; a step that yields new factors sends the whole
 * product round again with a greater depth, which is what ends the process. Relations, lists and
 * matrices leave early for rules of their own. Raising to powers is left to simplifyPower, which
 * in turn multiplies through this code.
 */
import { matrixProduct, matScale } from "../matrices/algebra.ts";
import { bigGcd } from "../numbers/integers.ts";
import { ratEq } from "../numbers/rational.ts";
import { casFail } from "../tree/errors.ts";
import {
  type Expr,
  exactNum,
  infExpr,
  isExactAlgebraic,
  isExactOne,
  isInteger,
  isNumberNode,
  isZero,
  listOf,
  type MatNode,
  minusOneExpr,
  type NumNode,
  oneExpr,
  powOf,
  productOf,
  undefExpr,
} from "../tree/expr.ts";
import { ExprIndex } from "../tree/exprMap.ts";
import { sameExpr } from "../tree/identity.ts";
import { baseExp, factorOrder, splitCoef } from "../tree/order.ts";
import { numericSign } from "../values/evaluate.ts";
import { logRule } from "./logarithms.ts";
import { isPositiveExact, type NumberNode, numMul, numSign } from "./numbers.ts";
import { simplifyPower } from "./power.ts";
import { mirrored, simplifyRelation } from "./relations.ts";
import { canScale, scaleSum, simplifySum } from "./sum.ts";

/**
 * From this depth on, surds and logarithms are no longer paired and joined powers that are
 * products themselves are kept as factors.
 */
const DEEPEST_PASS = 8;
/**
 * Lower than the limit for passes, so that multiplying out stops first.
 */
const DEEPEST_EXPANSION = 6;

/** Two surds with the same exponent as one: √2·√6 is 2·√3. A common divisor comes out of the root whole. */
function mergeSurds(a: NumNode, b: NumNode, exponent: NumNode): Expr {
  const product = exactNum(a.q.n * b.q.n, a.q.d * b.q.d);
  if (!isInteger(a) || !isInteger(b)) return simplifyPower(product, exponent);
  // For √2·√6 the common divisor is 2. The bases without it leave 1·3 under the root, and 2·2
  // comes out as 2, which gives 2·√3. Coprime bases are joined directly: √2·√3 is √6.
  const common = bigGcd(a.q.n, b.q.n);
  if (common === 1n || isInteger(exponent)) return powOf(product, exponent);
  const rest = simplifyPower(exactNum((a.q.n / common) * (b.q.n / common)), exponent);
  return simplifyProduct([simplifyPower(exactNum(common * common), exponent), rest]);
}

/**
 * Joins the first pair with equal exponents and stops; simplifyProduct calls again for further
 * pairs. Both bases must be positive, since √(−2)·√(−3) is −√6 and not √6.
 */
function surdPass(factors: readonly Expr[]): readonly Expr[] | null {
  for (let i = 0; i < factors.length; i++) {
    const first = factors[i]!;
    if (first.k !== "pow" || first.e.k !== "num" || !isPositiveExact(first.b)) continue;
    for (let j = i + 1; j < factors.length; j++) {
      const second = factors[j]!;
      if (second.k !== "pow" || second.e.k !== "num" || !isPositiveExact(second.b)) continue;
      if (!ratEq(first.e.q, second.e.q)) continue;
      return [mergeSurds(first.b, second.b, first.e), ...factors.filter((_, k) => k !== i && k !== j)];
    }
  }
  return null;
}

interface LogOfNumber {
  readonly x: NumNode;
  /** Missing for ln and for log with base 10, which are told apart by their names. */
  readonly base: Expr | undefined;
  readonly name: string;
}

/**
 * Null unless the argument is a positive exact number, so logarithms of symbols or floats aren't
 * paired.
 */
function logOfNumber(e: Expr): LogOfNumber | null {
  if (e.k !== "fn" || (e.f !== "ln" && e.f !== "log")) return null;
  const [x, base] = e.a;
  return isPositiveExact(x!) ? { x, base, name: e.f } : null;
}

function haveSameBase(p: LogOfNumber, q: LogOfNumber): boolean {
  if (p.name !== q.name) return false;
  // If a base is missing on one side, the two match only when it is missing on both.
  return p.base && q.base ? sameExpr(p.base, q.base) : p.base === q.base;
}

/** ln(8)·ln(2)⁻¹ is 3, and so is log(8)·log(2)⁻¹. */
function logQuotientPass(factors: readonly Expr[]): readonly Expr[] | null {
  if (factors.length < 2) return null;
  for (const above of factors) {
    const p = logOfNumber(above);
    if (p === null) continue;
    for (const below of factors) {
      // A divisor is recognised by the shared −1 node as its exponent, so ln(2)^(−2) isn't taken
      // apart.
      const q = below.k === "pow" && below.e === minusOneExpr ? logOfNumber(below.b) : null;
      const value = q !== null && haveSameBase(p, q) ? logRule(p.x, q.x) : null;
      // A quotient that isn't rational, such as ln(3)·ln(2)⁻¹, stays as it is.
      if (value?.k === "num")
        return [value, ...factors.filter((factor) => factor !== above && factor !== below)];
    }
  }
  return null;
}

/** A product of sums of different radicals doubles with every factor; beyond this it stays a product. */
export const MOST_RADICAL_TERMS = 5000;

/**
 * Multiplies the partial sum by one factor at a time: (1 + √2)·(1 − √2) goes from 1 to 1 + √2 and
 * then to −1. Null means too many terms, and the caller keeps the product. The depth is passed on
 * so that the inner products count towards the limits.
 */
function multiplyOut(coef: NumberNode, factors: readonly Expr[], depth: number): Expr | null {
  let products: Expr[] = [coef];
  for (const factor of factors) {
    const terms = factor.k === "add" ? factor.a : [factor];
    if (products.length * terms.length > MOST_RADICAL_TERMS) return null;
    const expanded = products.flatMap((product) =>
      terms.map((term) => simplifyProduct([product, term], depth + 1)),
    );
    // Collecting between the factors keeps the list as short as the partial product.
    const sum = simplifySum(expanded);
    products = sum.k === "add" ? [...sum.a] : [sum];
  }
  return simplifySum(products);
}

/** The product in its simplified form. The depth counts the passes that a product sends itself through. */
export function simplifyProduct(given: readonly Expr[], depth = 0): Expr {
  const flat = given.some((factor) => factor.k === "mul")
    ? given.flatMap((factor) => (factor.k === "mul" ? factor.a : [factor]))
    : given;
  if (flat.length === 0) return oneExpr;
  // A single factor comes back untouched, before the kinds are checked, so a lone string or list
  // raises no error.
  if (flat.length === 1) return flat[0]!;
  let broadcast = false;
  let wrongKind = false;
  // The loop just notes wrong kinds and containers, because an undefined factor further on has to
  // win over the error.
  for (const factor of flat) {
    if (factor.k === "undef") return undefExpr;
    if (factor.k === "rel" || factor.k === "list" || factor.k === "mat") broadcast = true;
    else if (factor.k === "str" || factor.k === "bool" || factor.k === "logic" || factor.k === "not")
      wrongKind = true;
  }
  if (wrongKind) casFail("Data type");
  if (broadcast) return productBroadcast(flat);

  let coef: NumberNode = oneExpr as NumNode;
  // The bases and the groups are parallel: the factors in a group share the base at the same
  // place. x·x^2 makes one group for x, whose exponents 1 and 2 add up to x^3.
  const bases = new ExprIndex();
  const groups: Expr[][] = [];
  for (const factor of flat) {
    if (isNumberNode(factor)) {
      coef = numMul(coef, factor);
      continue;
    }
    const base = factor.k === "pow" ? factor.b : factor;
    const place = bases.indexOf(base);
    if (place < 0) {
      bases.push(base);
      groups.push([factor]);
    } else groups[place]!.push(factor);
  }
  // 0·∞ is undefined. Otherwise the coefficient itself is returned, so a floating zero stays
  // floating.
  if (isZero(coef)) return bases.indexOf(infExpr) >= 0 ? undefExpr : coef;

  const factors: Expr[] = [];
  const again: Expr[] = [];
  for (let place = 0; place < groups.length; place++) {
    const group = groups[place]!;
    if (group.length === 1) {
      factors.push(group[0]!);
      continue;
    }
    const combined = simplifyPower(
      bases.items[place]!,
      simplifySum(group.map((factor) => baseExp(factor)[1])),
    );
    if (combined.k === "undef") return undefExpr;
    // x·x⁻¹ has the exponent 0 and ends up as 1 in the coefficient.
    if (isNumberNode(combined)) coef = numMul(coef, combined);
    else if (combined.k === "mul") again.push(combined);
    else factors.push(combined);
  }
  if (isZero(coef)) return coef;
  if (depth < DEEPEST_PASS) {
    if (again.length > 0) return simplifyProduct([coef, ...factors, ...again], depth + 1);
    const next = surdPass(factors) ?? logQuotientPass(factors);
    if (next !== null) return simplifyProduct([coef, ...next], depth + 1);
  } else factors.push(...again);

  const single = factors.length === 1 ? factors[0]! : null;
  // Infinity absorbs the size of the coefficient and keeps its sign: 5·∞ is ∞, −5·∞ is −1·∞.
  if (single === infExpr) return numSign(coef) > 0 ? infExpr : productOf([minusOneExpr, infExpr]);
  // A number is multiplied into a sum when that sum is the sole factor: 2·(x + 1) becomes 2·x + 2.
  if (single?.k === "add" && !isExactOne(coef)) {
    if (coef.k === "num" && canScale(single)) return scaleSum(coef, single.a);
    return simplifySum(single.a.map((term) => simplifyProduct([coef, term], depth + 1)));
  }
  // Sums are multiplied out just among exact algebraic factors; one factor of another kind keeps
  // the whole product factored.
  if (
    factors.length > 1 &&
    depth < DEEPEST_EXPANSION &&
    factors.some((factor) => factor.k === "add") &&
    factors.every(isExactAlgebraic)
  ) {
    const expanded = multiplyOut(coef, factors, depth);
    if (expanded !== null) return expanded;
  }
  if (factors.length === 0) return coef;
  factors.sort(factorOrder);
  // The coefficient goes first and an exact 1 is left out. The power rules read a product by
  // position and depend on this.
  return productOf(isExactOne(coef) ? factors : [coef, ...factors]);
}

/** An inequality turns round under a negative factor, and stays a product while the sign is not known. */
function multiplyRelations(factors: readonly Expr[]): Expr {
  const relations = factors.filter((factor) => factor.k === "rel");
  // Each relation lends its own side to the product while plain factors go to both. x < 3 times −2
  // gives −2·x and −6, and the negative sign turns < into >.
  const left = simplifyProduct(factors.map((factor) => (factor.k === "rel" ? factor.a : factor)));
  const right = simplifyProduct(factors.map((factor) => (factor.k === "rel" ? factor.b : factor)));
  // Equations need no sign, so several of them can be multiplied side by side.
  if (relations.every((relation) => relation.op === "=")) return simplifyRelation("=", left, right);
  const sign = numericSign(simplifyProduct(factors.filter((factor) => factor.k !== "rel")));
  if (relations.length > 1 || sign === null || sign === 0) return productOf(factors);
  const op = relations[0]!.op;
  return simplifyRelation(sign > 0 ? op : mirrored(op), left, right);
}

function productBroadcast(factors: readonly Expr[]): Expr {
  // Relations come first: a list beside one is multiplied into both of its sides.
  if (factors.some((factor) => factor.k === "rel")) return multiplyRelations(factors);
  const lists = factors.filter((factor) => factor.k === "list");
  const matrices = factors.filter((factor): factor is MatNode => factor.k === "mat");
  if (matrices.length > 0) {
    if (lists.length > 0) casFail("Data type");
    // Matrix products depend on the order, so the matrices are multiplied from left to right as
    // given, and the scalars are applied afterwards.
    const product = matrices.slice(1).reduce((left, right) => matrixProduct(left, right), matrices[0]!);
    const others = factors.filter((factor) => factor.k !== "mat");
    return others.length === 0 ? product : matScale(product, simplifyProduct(others));
  }
  // There is at least one list here, as relations and matrices have been dealt with. {1, 2}·3·{4,
  // 5} is {12, 30}.
  const length = lists[0]!.a.length;
  if (lists.some((list) => list.a.length !== length)) casFail("Dimension mismatch");
  return listOf(
    lists[0]!.a.map((_, i) =>
      simplifyProduct(factors.map((factor) => (factor.k === "list" ? factor.a[i]! : factor))),
    ),
  );
}

export function mul(...factors: Expr[]): Expr {
  return simplifyProduct(factors);
}

export function negate(x: Expr): Expr {
  return simplifyProduct([minusOneExpr, x]);
}

/**
 * Division is multiplication by b⁻¹, so a zero divisor turns the result undefined through the
 * power rules.
 */
export function divide(a: Expr, b: Expr): Expr {
  return simplifyProduct([a, simplifyPower(b, minusOneExpr)]);
}

/** The factors of a term without its numeric coefficient. */
export function factorsOf(x: Expr): readonly Expr[] {
  // A plain number has no rest and gives an empty list; 3·x·y gives x and y.
  const rest = splitCoef(x)[1];
  return rest === null ? [] : rest.k === "mul" ? rest.a : [rest];
}
