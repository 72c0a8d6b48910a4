/*
 * Works out factorials, selections, common divisors and multiples, remainders and extremes,
 * exactly as far as the size limits allow. A rule returns null to keep its call, for example when
 * an argument is symbolic or too large. Lists in gcdRule are taken apart and sent back through
 * simplifyFunction item by item, while remainderRule hands sums, products and powers to residue,
 * which reduces them piece by piece without writing out the whole number.
 */
import { writtenRational } from "../numbers/decimals.ts";
import { bigFactorial, binomial, modPow, productOfRange } from "../numbers/integers.ts";
import {
  rat,
  ratDiv,
  ratFloor,
  ratGcd,
  ratIsInt,
  ratIsZero,
  ratLcm,
  ratMul,
  ratSign,
  ratSub,
  ratToNumber,
} from "../numbers/rational.ts";
import { casFail } from "../tree/errors.ts";
import {
  type Expr,
  exactNum,
  flt,
  isFlt,
  isNumberNode,
  listOf,
  numOf,
  smallInt,
  undefExpr,
  zeroExpr,
} from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { isConstant } from "../tree/traversal.ts";
import { evalReal, numericSign } from "../values/evaluate.ts";
import { gammaLanczos } from "../values/gamma.ts";
import { simplifyFunction } from "./functions.ts";
import { simplifyProduct } from "./product.ts";
import { add, subtract } from "./sum.ts";

const LARGEST_EXACT_FACTORIAL = 3000;

export function factorialRule(x: Expr): Expr | null {
  if (x.k !== "num") return null;
  const n = smallInt(x);
  if (n !== null && n >= 0 && n <= LARGEST_EXACT_FACTORIAL) return exactNum(bigFactorial(n));
  // Whole numbers that get here are negative, which has no factorial, or too large, which keeps
  // the call.
  if (ratIsInt(x.q)) return ratSign(x.q) < 0 ? undefExpr : null;
  // x! is Γ(x + 1) for fractions, so (1/2)! is Γ(3/2), about 0.886, and an exact fraction turns
  // into a float.
  const value = gammaLanczos(ratToNumber(x.q) + 1);
  return Number.isFinite(value) ? flt(value) : null;
}

/**
 * Up to this total both counts are computed directly as integers.
 */
const LARGEST_SET = 100000;
/**
 * Limits the factors written out for a symbolic or larger total.
 */
const LONGEST_PRODUCT = 20;

export function countingRule(name: "ncr" | "npr", args: readonly Expr[]): Expr | null {
  const [total, chosen] = args;
  if (total === undefined || chosen === undefined) return null;
  const n = smallInt(total);
  const r = smallInt(chosen);
  if (r === null) return null;
  if (n !== null && n >= 0 && n <= LARGEST_SET) {
    if (r < 0 || r > n) return zeroExpr;
    // For 5 and 2, ncr gives 10 and npr gives 4·5 = 20.
    return exactNum(name === "ncr" ? binomial(n, r) : productOfRange(n - r + 1, n));
  }
  if (r < 0 || r > LONGEST_PRODUCT) return null;
  // The falling product: n and 3 give n·(n − 1)·(n − 2), which ncr multiplies by 1/3! = 1/6.
  const product = simplifyProduct(Array.from({ length: r }, (_, k) => add(total, exactNum(-k))));
  return name === "npr" ? product : simplifyProduct([exactNum(1, bigFactorial(r)), product]);
}

/** Of lists item by item, of floats with the decimals that they are written with. */
export function gcdRule(name: "gcd" | "lcm", args: readonly Expr[]): Expr | null {
  const only = args[0];
  const items = args.length === 1 && only?.k === "list" ? only.a : args;
  // Lists must agree in length; plain numbers beside them are repeated for each item, so gcd({4,
  // 6}, 2) is {2, 2}.
  const lengths = new Set(items.flatMap((item) => (item.k === "list" ? [item.a.length] : [])));
  const [length, ...others] = lengths;
  if (others.length > 0) casFail("Dimension mismatch");
  if (length !== undefined)
    return listOf(
      Array.from({ length }, (_, i) =>
        simplifyFunction(
          name,
          items.map((item) => (item.k === "list" ? item.a[i]! : item)),
        ),
      ),
    );
  if (items.length === 0 || !items.every(isNumberNode)) return null;
  const numbers = items.map((item) => (item.k === "flt" ? writtenRational(item.v) : item.q));
  const result = numOf(numbers.reduce(name === "gcd" ? ratGcd : ratLcm));
  return items.some(isFlt) ? flt(evalReal(result)) : result;
}

/** Longer ones would keep people waiting. */
const LARGEST_MODULUS = 2n ** 4096n;

/** What a whole number leaves, also where it has powers that are too long to write out, as 2790^2753. */
function residue(x: Expr, modulus: bigint): bigint | null {
  // BigInt % keeps the sign of the dividend, so a residue may be negative: −7 leaves −2 modulo 5.
  if (x.k === "num") return ratIsInt(x.q) ? x.q.n % modulus : null;
  if (x.k === "pow") {
    const base = residue(x.b, modulus);
    // −1 stands for an exponent that isn't a whole number, so the test below rejects it together
    // with negative ones.
    const exponent = x.e.k === "num" && ratIsInt(x.e.q) ? x.e.q.n : -1n;
    return base === null || exponent < 0n || exponent > LARGEST_MODULUS
      ? null
      : modPow(base, exponent, modulus);
  }
  if (x.k !== "add" && x.k !== "mul") return null;
  const parts = x.a.map((part) => residue(part, modulus));
  if (!parts.every((part) => part !== null)) return null;
  // Reducing after each step keeps the intermediate numbers below the square of the modulus.
  return parts.reduce((all, part) => (x.k === "add" ? all + part : all * part) % modulus);
}

/** mod takes the sign of the divisor, remain that of the dividend. */
export function remainderRule(name: "mod" | "remain", args: readonly Expr[]): Expr | null {
  const [a, b] = args;
  // Only mod can go this way: a residue doesn't tell the sign of a, which remain depends on.
  if (name === "mod" && a && a.k !== "num" && b?.k === "num" && ratIsInt(b.q)) {
    const modulus = b.q.n;
    const rest = modulus > 0n && modulus <= LARGEST_MODULUS ? residue(a, modulus) : null;
    // Shifts a negative residue into 0 to modulus − 1: −2 becomes 3 modulo 5.
    return rest === null ? null : exactNum((rest + modulus) % modulus);
  }
  if (a?.k !== "num" || b?.k !== "num") return null;
  if (ratIsZero(b.q)) return a;
  const quotient = ratDiv(a.q, b.q);
  const towardZero = name === "remain" && ratSign(quotient) < 0;
  // −7 and 3 have the quotient −7/3. mod rounds it down to −3 and leaves 2; remain rounds toward
  // zero to −2 and leaves −1.
  const whole = towardZero ? -ratFloor(ratSub(rat(0), quotient)) : ratFloor(quotient);
  return numOf(ratSub(a.q, ratMul(b.q, rat(whole))));
}

/** Doubles decide unless they are equal, as those of 10^400 and 10^500 are. */
function compareConstants(a: Expr, b: Expr): number | null {
  if (sameExpr(a, b)) return 0;
  const difference = evalReal(a) - evalReal(b);
  // Two infinite doubles differ by NaN, which fails this test just as 0 does, so the exact
  // difference is asked for its sign.
  return Math.abs(difference) > 0 ? difference : numericSign(subtract(a, b));
}

/** The exact form of the largest or smallest item, once all of them can be compared. */
export function extremeRule(name: "max" | "min", args: readonly Expr[]): Expr | null {
  const only = args[0];
  const items = args.length === 1 && only?.k === "list" ? only.a : args;
  if (items.length === 0 || !items.every(isConstant)) return null;
  // A constant without a real value can't be ordered, so the call stays.
  if (items.some((item) => Number.isNaN(evalReal(item)))) return null;
  let best = items[0]!;
  for (const item of items.slice(1)) {
    const order = compareConstants(item, best);
    if (order === null) return null;
    // The comparison is strict, so of equal items the first one is returned in its own form.
    if (name === "max" ? order > 0 : order < 0) best = item;
  }
  return best;
}
