import { polyRoots } from "../../../numeric/analysis/index.ts";
import { expandExpr } from "../../factor/expand.ts";
import { factorPolynomialExpr } from "../../factor/factorExpr.ts";
import { factorQPoly } from "../../factor/factorQPoly.ts";
import { rationalRoots } from "../../factor/rationalRoots.ts";
import { isIdenticallyZero } from "../../matrices/zeroTest.ts";
import { smallGcd } from "../../numbers/integers.ts";
import { rat, ratAbs, ratDiv, ratNeg, ratOne, ratSign, ratToNumber } from "../../numbers/rational.ts";
import type { CoeffList } from "../../polynomials/coefficients.ts";
import { polyDegree, polyDivMod, polyLead, type QPoly } from "../../polynomials/rationalPoly.ts";
import { squareFreeSplit } from "../../polynomials/squareFree.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { callFunction } from "../../simplify/functions.ts";
import { looksNegative } from "../../simplify/numbers.ts";
import { power, squareRoot } from "../../simplify/power.ts";
import { divide, mul, negate, simplifyProduct } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import { angleOf } from "../../simplify/trigonometry.ts";
import { attempt } from "../../tree/errors.ts";
import {
  type Expr,
  eExpr,
  exactNum,
  flt,
  iExpr,
  isFlt,
  isZero,
  minusOneExpr,
  numOf,
  piExpr,
  sym,
  twoExpr,
  zeroExpr,
} from "../../tree/expr.ts";
import { baseExp } from "../../tree/order.ts";
import { containsSymbol, hasFloat, hasImaginary, isConstant, mapChildren } from "../../tree/traversal.ts";
import { evalComplex, numericSign } from "../../values/evaluate.ts";
import { provenSign } from "../../values/range.ts";
import { joinAnswers, type SolveOptions, type SolverAnswer } from "../answer.ts";
import { factorAsPolynomial } from "../factorAsPolynomial.ts";
import { shortDecimal } from "../shortDecimal.ts";
import { solveCascade } from "../solveCascade.ts";
import { solveConstant } from "../solveZero.ts";
import { realRootsOf } from "./realRoots.ts";
import { snapRoot } from "./snapRoot.ts";

const FLOAT_NOISE = 1e-15;

/** A coefficient that is no more than the rounding of the next one; 1.6E-19·x = 5 has a coefficient like any other. */
function vanishes(c: Expr, next: Expr | undefined): boolean {
  if (!isFlt(c)) return isIdenticallyZero(c);
  return Math.abs(c.v) <= (next && isFlt(next) ? FLOAT_NOISE * Math.abs(next.v) : 0);
}

/** The roots of the polynomial with these coefficients, lowest power first. */
export function polynomialRoots(
  given: CoeffList,
  x: string,
  options: SolveOptions,
  depth: number,
): SolverAnswer {
  const c = [...given];
  while (c.length > 1 && vanishes(c.at(-1)!, c.length > 2 ? c.at(-2) : undefined)) c.pop();
  const zeros = c.findIndex((each) => !isZero(each));
  if (c.length === 1 || zeros < 0) return solveConstant(c[0]!);
  if (zeros > 0) return joinAnswers([[zeroExpr], nonzeroRoots(c.slice(zeros), x, options, depth)]);
  return nonzeroRoots(c, x, options, depth);
}

function nonzeroRoots(c: CoeffList, x: string, options: SolveOptions, depth: number): SolverAnswer {
  if (c.length === 1) return [];
  if (c.length === 2) return [divide(negate(c[0]!), c[1]!)];
  if (c.some(hasFloat) && c.every(isConstant)) return floatRoots(c, options);
  if (c.length === 3) return quadraticRoots(c[2]!, c[1]!, c[0]!, options);
  const step = c.reduce((gcd, each, k) => (isZero(each) ? gcd : smallGcd(gcd, k)), 0);
  if (step > 1) {
    const inner = nonzeroRoots(
      c.filter((_, k) => k % step === 0),
      x,
      options,
      depth + 1,
    );
    return inner && inner !== "all" ? inner.flatMap((value) => kthRoots(value, step, options)) : inner;
  }
  if (c.every((each) => each.k === "num")) {
    const p = c.map((each) => each.q);
    if (c.length > MOST_FACTORED && !options.complex) return realRootsOfLong(p);
    return joinAnswers(
      factorQPoly(p).fs.map(([factor]) =>
        polyDegree(factor) < 3
          ? nonzeroRoots(factor.map(numOf), x, options, depth + 1)
          : numericPolynomialRoots(factor, options),
      ),
    );
  }
  if (!c.every(isConstant)) return rootsOfFactors(c, x, options, depth);
  const written = writtenOut(c, x);
  return floatRoots(c, options)?.map((root) => snapRoot(written, x, root)) ?? null;
}

const writtenOut = (c: CoeffList, x: string): Expr =>
  simplifySum(c.map((each, k) => mul(each, power(sym(x), exactNum(k)))));

/** A polynomial with symbols among its coefficients, degree 3 or more: only its factors can be solved. */
function rootsOfFactors(c: CoeffList, x: string, options: SolveOptions, depth: number): SolverAnswer {
  const factored = factorPolynomialExpr(writtenOut(c, x), "rational");
  const factors = factored.k === "mul" ? factored.a : [factored];
  const bases = factors.map((factor) => baseExp(factor)[0]).filter((base) => containsSymbol(base, x));
  if (bases.length === 1 && factors.length === 1 && factored.k !== "pow") return null;
  return joinAnswers(bases.map((base) => solveCascade(base, x, options, depth + 1)));
}

/** |a| and a have the same pair ±a. */
function withoutAbs(e: Expr): Expr {
  if (e.k === "fn" && e.f === "abs") return e.a[0]!;
  return e.k === "mul" ? autoSimplify(mapChildren(e, withoutAbs)) : e;
}

/** A square root, or its negative. Squares leave the root whole: that of a²−2ab+b² is a−b. */
function rootOfDiscriminant(D: Expr): Expr {
  if (isConstant(D)) {
    const isNegative = !hasImaginary(D) && numericSign(D) === -1;
    return isNegative ? mul(iExpr, squareRoot(negate(D))) : squareRoot(D);
  }
  const factored = attempt(() => factorAsPolynomial(D)) ?? D;
  const outside: Expr[] = [];
  const inside: Expr[] = [];
  for (const factor of factored.k === "mul" ? factored.a : [factored]) {
    const [base, exponent] = baseExp(factor);
    if (factor.k === "num") {
      outside.push(squareRoot(numOf(ratAbs(factor.q))));
      if (ratSign(factor.q) < 0) inside.push(minusOneExpr);
    } else if (exponent.k === "num" && exponent.q.n % 2n === 0n)
      outside.push(power(base, divide(exponent, twoExpr)));
    else inside.push(factor);
  }
  return mul(...outside, withoutAbs(squareRoot(expandExpr(simplifyProduct(inside)))));
}

/** The roots of a·x² + b·x + c. */
function quadraticRoots(a: Expr, b: Expr, c: Expr, options: SolveOptions): readonly Expr[] {
  if (looksNegative(a)) return quadraticRoots(negate(a), negate(b), negate(c), options);
  const D = expandExpr(subtract(mul(b, b), mul(exactNum(4), a, c)));
  const sign = provenSign(D);
  if (sign === -1 && !options.complex) return [];
  const below = mul(twoExpr, a);
  if (sign === 0 || isZero(D)) return [divide(negate(b), below)];
  const root = rootOfDiscriminant(D);
  if (isFlt(root)) {
    // Of a long number it is a double, which b may take all digits from. The product of both solutions is c/a.
    const far = divide(subtract(numericSign(b) === 1 ? negate(root) : root, b), below);
    return [far, divide(c, mul(a, far))];
  }
  return [negate(root), root].map((part) => expandExpr(divide(subtract(part, b), below)));
}

/** Roots of polynomials in doubles come with a last digit too many. */
function tidy(v: number): number {
  const short = shortDecimal(v);
  return Math.abs(short - v) <= 1e-14 * Math.abs(v) ? short : v;
}

/** Coefficients of the longest polynomial that is split into factors, or given to a search in doubles. */
const MOST_FACTORED = 30;

/** The real roots, as of (1 + r)^180: its factors would take a second, and in doubles its roots get lost. */
function realRootsOfLong(p: QPoly): readonly Expr[] | null {
  const found: Expr[] = [];
  for (const [part] of squareFreeSplit(p)) {
    const rational = rationalRoots(part);
    const rest = rational.reduce((left, root) => polyDivMod(left, [ratNeg(root), ratOne])[0], part);
    const others = realRootsOf(rest);
    if (others === null) return null;
    found.push(...rational.map(numOf), ...others.map(flt));
  }
  return found;
}

function floatRoots(c: CoeffList, options: SolveOptions): readonly Expr[] | null {
  const values = c.map((each) => evalComplex(each));
  if (values.some(({ re, im }) => !Number.isFinite(re) || im !== 0)) return null;
  if (c.length > MOST_FACTORED && !options.complex) return null;
  const roots = polyRoots(values.map(({ re }) => re).reverse());
  return roots.flatMap(({ re, im }) => {
    if (Math.abs(im) <= 1e-9 * Math.abs(re)) return [flt(tidy(re))];
    return options.complex ? [add(flt(tidy(re)), mul(flt(tidy(im)), iExpr))] : [];
  });
}

/**
 * The roots of an irreducible polynomial of degree 3 or more. The real ones are counted exactly: in doubles a
 * pair of them may turn into complex ones.
 */
function numericPolynomialRoots(p: QPoly, options: SolveOptions): readonly Expr[] | null {
  if (!options.complex) return realRootsOf(p)?.map(flt) ?? null;
  const lead = polyLead(p);
  const roots = polyRoots(p.map((c) => ratToNumber(ratDiv(c, lead))).reverse());
  return roots.map(({ re, im }) => (im === 0 ? flt(re) : add(flt(re), mul(flt(im), iExpr))));
}

/** e^(2jπi/k) as a number where it is known, else by its sine and cosine. */
function rootOfUnity(j: number, k: number): Expr {
  const value = power(eExpr, simplifyProduct([exactNum(2 * j, k), piExpr, iExpr]));
  if (value.k !== "pow") return value;
  const angle = angleOf(rat(2 * j, k));
  return add(callFunction("cos", angle), mul(callFunction("sin", angle), iExpr));
}

/** The values whose k-th power is v. */
export function kthRoots(v: Expr, k: number, options: SolveOptions): readonly Expr[] {
  if (k === 1) return [v];
  const exponent = exactNum(1, k);
  const sign = hasImaginary(v) ? null : provenSign(v);
  if (sign === 0) return [zeroExpr];
  if (options.complex && isConstant(v)) {
    const first = power(v, exponent);
    return Array.from({ length: k }, (_, j) => expandExpr(mul(first, rootOfUnity(j, k))));
  }
  if (k % 2 === 1) return [sign === -1 ? negate(power(negate(v), exponent)) : power(v, exponent)];
  if (sign === -1) return [];
  const root = withoutAbs(power(v, exponent));
  return [negate(root), root];
}
