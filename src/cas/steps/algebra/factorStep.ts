/*
 * Splits a polynomial with whole coefficients into factors by one rule, and gives back the rule's
 * key and the values its text needs. The coefficient at index i of a QPoly belongs to x^i, so the
 * constant comes first and the lead last. factorStep looks at the number of terms and the degree,
 * then hands over to the special two-term forms, the quadratic split or a rational root. A null
 * from a helper means that its rule doesn't fit. The parts are not factored further here, so a
 * full factorisation takes repeated calls.
 */
import { rationalRoots } from "../../factor/rationalRoots.ts";
import { bigGcd, exactRoot } from "../../numbers/integers.ts";
import { rat, ratIsInt, ratIsZero, ratNeg, ratText } from "../../numbers/rational.ts";
import { fromQPoly } from "../../polynomials/coefficients.ts";
import { polyDegree, polyDivMod, polyIsZero, type QPoly } from "../../polynomials/rationalPoly.ts";
import { simplifyPower } from "../../simplify/power.ts";
import { mul, simplifyProduct } from "../../simplify/product.ts";
import { toDisplayText } from "../../text/linearText.ts";
import {
  type Expr,
  exactNum,
  isExactOne,
  minusOneExpr,
  oneExpr,
  productOf,
  sumOf,
  sym,
} from "../../tree/expr.ts";
import { groupOf, timesOf } from "../display/markers.ts";
import type { StepVars } from "../records.ts";

/**
 * A squared factor stands twice in parts, so multiplying the parts needs no exponent.
 */
export interface FactorSplit {
  readonly ruleKey: string;
  readonly vars?: StepVars;
  readonly parts: readonly QPoly[];
  /** The ac-method writes two more forms before the factors. */
  readonly middle?: { readonly vars: StepVars; readonly split: Expr; readonly grouped: Expr };
}

/**
 * Arguments go from the constant upwards: polyOf(-3n, 2n) is 2x − 3.
 */
const polyOf = (...coefficients: readonly bigint[]): QPoly => coefficients.map((c) => rat(c));

/** a·x^n as text. */
function monomialText(a: bigint, x: string, n: number): string {
  return toDisplayText(mul(exactNum(a), simplifyPower(sym(x), exactNum(n))));
}

/** The exact root, also of a negative number when k is odd. */
function wholeRoot(value: bigint, k: number): bigint | null {
  if (value >= 0n) return exactRoot(value, k);
  // An even root of a negative number gives null. For −27 and k = 3 the root of 27 is taken and
  // its sign turned, which gives −3.
  const root = k % 2 === 0 ? null : exactRoot(-value, k);
  return root === null ? null : -root;
}

function differenceOfSquares(n: number, lead: bigint, constant: bigint, x: string): FactorSplit | null {
  // The lead has to be a positive square and the constant a negative one. The test for an even n
  // also protects the array length below, which must be whole.
  const a = n % 2 === 0 && lead > 0n ? wholeRoot(lead, 2) : null;
  const b = a !== null && constant < 0n ? wholeRoot(-constant, 2) : null;
  if (a === null || b === null) return null;
  // Zeros for the powers between the constant and x^(n/2). For x^4 − 16 there is one, so the parts
  // become x² − 4 and x² + 4; for degree 2 there is none.
  const gap = Array<bigint>(n / 2 - 1).fill(0n);
  return {
    ruleKey: "diffSquares",
    vars: { a: monomialText(a, x, n / 2), b: String(b) },
    parts: [polyOf(-b, ...gap, a), polyOf(b, ...gap, a)],
  };
}

/**
 * Both roots keep their sign, so one formula serves sums and differences. 8x³ − 27 gives a = 2 and
 * b = −3, hence 2x − 3 and 4x² + 6x + 9. The text gets b without its sign, because the rule key
 * tells which case it is.
 */
function sumOfCubes(lead: bigint, constant: bigint, x: string): FactorSplit | null {
  const a = wholeRoot(lead, 3);
  const b = wholeRoot(constant, 3);
  if (a === null || b === null) return null;
  return {
    ruleKey: b > 0n ? "sumCubes" : "diffCubes",
    vars: { a: monomialText(a, x, 1), b: String(b < 0n ? -b : b) },
    parts: [polyOf(b, a), polyOf(b * b, -a * b, a * a)],
  };
}

/** The factor that a·x² + value·x gives: a·x + value without its common factor, x with a positive sign. */
function linearPart(a: bigint, value: bigint): QPoly {
  const gcd = bigGcd(a, value) || 1n;
  // Dividing by a negative number when a is negative turns −2x + 4 into x − 2.
  const divisor = a < 0n ? -gcd : gcd;
  return polyOf(value / divisor, a / divisor);
}

function splitTrinomial([c, b, a]: readonly [bigint, bigint, bigint], x: string): FactorSplit | null {
  const discriminant = b * b - 4n * a * c;
  // The roots are rational just when the discriminant is a perfect square; otherwise there is
  // nothing to split over whole numbers.
  const r = discriminant < 0n ? null : exactRoot(discriminant, 2);
  if (r === null) return null;
  const alpha = a > 0n ? exactRoot(a, 2) : null;
  const gamma = c > 0n ? exactRoot(c, 2) : null;
  if (alpha !== null && gamma !== null && r === 0n) {
    const part = polyOf(b < 0n ? -gamma : gamma, alpha);
    const vars = { a: monomialText(alpha, x, 1), b: String(gamma) };
    return { ruleKey: "perfectSquareTrinomial", vars, parts: [part, part] };
  }
  // b and r are both even or both odd, since r² = b² − 4ac.
  const m = (b + r) / 2n;
  // Now m + k = b and m · k = (b² − r²)/4 = a · c. For 2x² + 7x + 3 the discriminant is 25, so m =
  // 6 and k = 1.
  const k = (b - r) / 2n;
  const vars = { product: String(a * c), sum: String(b), m: String(m), n: String(k) };
  // With a = 2, m = 6 and k = 1 the parts are x + 3 and 2x + 1. They multiply back to the
  // trinomial when a is positive and a, b and c share no factor, since linearPart drops both a
  // common factor and a minus sign.
  const parts = [linearPart(a, m), linearPart(a, k)];
  if (a === 1n) return { ruleKey: "factorTrinomial", vars, parts };
  return { ruleKey: "commonBinomial", parts, middle: { vars, ...pairedTerms(a, m, k, c, x) } };
}

/** a·x² + m·x + k·x + c, and the same with a common bracket taken out of each pair. */
function pairedTerms(a: bigint, m: bigint, k: bigint, c: bigint, x: string): { split: Expr; grouped: Expr } {
  const variable = sym(x);
  const split = sumOf([
    simplifyProduct([exactNum(a), simplifyPower(variable, exactNum(2))]),
    mul(exactNum(m), variable),
    mul(exactNum(k), variable),
    exactNum(c),
  ]);
  // For 2x² + 6x + x + 3 this is 2, so the first pair becomes 2x(x + 3).
  const common = bigGcd(a, m) || 1n;
  const bracket = groupOf(fromQPoly(polyOf(m / common, a / common), x));
  const front = exactNum(common);
  const first = productOf([...(isExactOne(front) ? [] : [front]), variable, bracket]);
  // What the second pair k·x + c has in front of the same bracket. It matches the constant too,
  // because m · k = a · c; here it is 1 · 2/2 = 1.
  const rest = exactNum(k * common, a);
  // The 1 in front of the second bracket is the one that stays when the bracket is taken out.
  const isOne = isExactOne(rest) || rest === minusOneExpr;
  const second = isOne ? productOf([rest, timesOf(oneExpr, bracket)]) : productOf([rest, bracket]);
  return { split, grouped: sumOf([first, second]) };
}

function divideByRoot(p: QPoly, x: string): FactorSplit | null {
  const [root] = rationalRoots(p);
  if (!root) return null;
  // The root n/d becomes d·x − n, which avoids fractions: 3/2 gives 2x − 3.
  const linear: QPoly = [ratNeg(rat(root.n)), rat(root.d)];
  const [quotient, remainder] = polyDivMod(p, linear);
  if (!polyIsZero(remainder)) return null;
  const vars = { root: ratText(root), factor: toDisplayText(fromQPoly(linear, x)) };
  return { ruleKey: "rationalRoot", vars, parts: [linear, quotient] };
}

/** One way to write a polynomial with whole coefficients as a product; null when none of the rules fits. */
export function factorStep(p: QPoly, x: string): FactorSplit | null {
  // From here on the numerators alone stand for the coefficients, which holds only for whole
  // numbers.
  if (!p.every(ratIsInt)) return null;
  const degree = polyDegree(p);
  const whole = p.map(({ n }) => n);
  const [constant, lead] = [whole[0]!, whole[degree]!];
  // Two terms with a constant are tried as special forms first. A quadratic that fits none of them
  // still goes on to the trinomial split, and one without a constant goes there directly: x² + 3x
  // gives x + 3 and x.
  if (constant !== 0n && p.filter((c) => !ratIsZero(c)).length === 2) {
    const special =
      differenceOfSquares(degree, lead, constant, x) ?? (degree === 3 ? sumOfCubes(lead, constant, x) : null);
    if (special) return special;
  }
  if (degree === 2) return splitTrinomial([constant, whole[1]!, lead], x);
  return degree > 2 ? divideByRoot(p, x) : null;
}
