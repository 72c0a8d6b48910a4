/*
 * Tries four families of integrands that have closed formulas and returns the first result found.
 * Each helper first checks the shape of the integrand and answers null when it does not fit, so
 * control falls through to the next one. None of them calls back into a general integrator: the
 * answers are assembled directly, by repeated integration by parts or by taking the root as the
 * new variable.
 */
import { expandExpr } from "../../factor/expand.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power, squareRoot } from "../../simplify/power.ts";
import { mul, negate, simplifyProduct } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import {
  type Expr,
  exactNum,
  halfExpr,
  isInteger,
  isNumberNode,
  isZero,
  minusOneExpr,
  oneExpr,
  type PowNode,
  sym,
  twoExpr,
  zeroExpr,
} from "../../tree/expr.ts";
import { baseExp } from "../../tree/order.ts";
import { freeOf } from "../../tree/traversal.ts";
import { numericSign } from "../../values/evaluate.ts";
import { angleFactor, inverseAngleFactor } from "../angleFactor.ts";
import { exponentSlope, isCallOf, linearCall, lnAbs, reciprocal, wholeNumber } from "../linearParts.ts";
import { successiveDerivatives } from "./integrateByParts.ts";

const HIGHEST_DEGREE = 30;
const HIGHEST_LOG_POWER = 8;

/** asin(a·x + b)² and acos(a·x + b)². */
function inverseSquare(f: Expr, x: string): Expr | null {
  const call = f.k === "pow" && f.e === twoExpr ? linearCall(f.b, ["asin", "acos"], x) : null;
  if (call === null) return null;
  const { name, u: v, slope } = call;
  const root = squareRoot(subtract(oneExpr, power(v, twoExpr)));
  // Integrating by parts twice gives v·asin(v)² + 2·√(1 − v²)·asin(v) − 2v in radians; for acos
  // the middle term changes its sign. The angle factors convert the two later terms when angles
  // have another unit.
  const middle = mul(exactNum(name === "asin" ? 2 : -2), inverseAngleFactor(), root, callFunction(name, v));
  const last = mul(exactNum(-2), v, power(angleFactor(), exactNum(-2)));
  return mul(reciprocal(slope), add(mul(v, f), middle, last));
}

/** Polynomial times exponential times sine or cosine. */
function polynomialExponentialWave(f: Expr, x: string): Expr | null {
  if (f.k !== "mul" || f.a.length < 3) return null;
  const exponential = f.a.find((factor): factor is PowNode => exponentSlope(factor, x) !== null);
  const waveFactor = f.a.find((factor) => linearCall(factor, ["sin", "cos"], x) !== null);
  if (!exponential || !waveFactor) return null;
  const wave = linearCall(waveFactor, ["sin", "cos"], x)!;
  const others = f.a.filter((factor) => factor !== exponential && factor !== waveFactor);
  const P = expandExpr(simplifyProduct(others));
  // Fewer than two coefficients means that the remaining factors are constant in x or no
  // polynomial within the degree limit; both end here with null.
  if ((coeffList(P, x, HIGHEST_DEGREE)?.length ?? 0) < 2) return null;

  // The exponential grows like e^(s·x) and the wave turns at the rate k, so both together are the
  // real or imaginary part of e^((s + ik)·x), and L is |s + ik|².
  const s = mul(exponentSlope(exponential, x)!, callFunction("ln", exponential.b));
  const k = mul(wave.slope, angleFactor());
  const L = add(power(s, twoExpr), power(k, twoExpr));
  let [U, D]: [Expr, Expr] = [oneExpr, zeroExpr];
  const plus: Expr[] = [];
  const minus: Expr[] = [];
  successiveDerivatives(P, x).forEach((derivative, i) => {
    // U + iD is multiplied by s − ik, so after step i it is (s − ik)^(i + 1), and dividing by L^(i
    // + 1) gives 1/(s + ik)^(i + 1). Both new values need the old pair, so this has to stay one
    // assignment. For x·e^x·sin(x), where s = k = 1 and L = 2, the pair runs (1, −1), (0, −2),
    // which gives p = x/2 and m = (1 − x)/2.
    [U, D] = [add(mul(U, s), mul(D, k)), subtract(mul(D, s), mul(U, k))];
    const factor = mul(exactNum(i % 2 === 0 ? 1 : -1), derivative, power(L, exactNum(-i - 1)));
    plus.push(mul(factor, U));
    minus.push(mul(factor, D));
  });
  const sine = callFunction("sin", wave.u);
  const cosine = callFunction("cos", wave.u);
  const [p, m] = [simplifySum(plus), simplifySum(minus)];
  const sum =
    wave.name === "sin" ? add(mul(sine, p), mul(cosine, m)) : subtract(mul(cosine, p), mul(sine, m));
  return mul(exponential, sum);
}

/** ∫ dw/(w² − k). */
function squareMinusIntegral(w: Expr, k: Expr): Expr | null {
  const sign = numericSign(k);
  // A sign that is zero or cannot be decided ends here, since the choice between logarithm and
  // arctangent depends on it.
  if (!sign) return null;
  const s = squareRoot(sign > 0 ? k : negate(k));
  if (sign > 0) return mul(halfExpr, reciprocal(s), lnAbs(mul(subtract(w, s), reciprocal(add(w, s)))));
  return mul(reciprocal(s), angleFactor(), callFunction("atan", mul(w, reciprocal(s))));
}

/** √g/x and 1/(x·√g) for g = g1·x + g0 or g = g2·x² + g0. */
function rootOverVariable(f: Expr, x: string): Expr | null {
  if (f.k !== "mul" || f.a.length !== 2) return null;
  const fraction = f.a.find(
    (factor) => factor.k === "pow" && factor.e === minusOneExpr && factor.b.k === "sym" && factor.b.s === x,
  );
  const root = f.a.find((factor) => factor !== fraction);
  if (!fraction || root?.k !== "pow" || root.e.k !== "num" || root.e.q.smallD !== 2) return null;
  if (Math.abs(root.e.q.smallN) !== 1) return null;
  const list = coeffList(root.b, x, 2);
  // The constant term must not be 0, because it becomes the k of squareMinusIntegral, and numeric
  // coefficients let its sign be decided.
  if (!list?.every(isNumberNode) || list.length < 2 || isZero(list[0]!)) return null;
  const isLinear = list.length === 2;
  if (!isLinear && !isZero(list[1]!)) return null;
  const w = squareRoot(root.b);
  const t = squareMinusIntegral(w, list[0]!);
  if (t === null) return null;
  // With w = √g, dx/x is w·dw/(w² − g0) for the pure quadratic and twice that for the linear g. A
  // root above the line leaves w²/(w² − g0) = 1 + g0/(w² − g0), one below it leaves 1/(w² − g0).
  // So √(x + 1)/x gives 2·(w + ½·ln|(w − 1)/(w + 1)|).
  const whole = root.e.q.smallN > 0 ? add(w, mul(list[0]!, t)) : t;
  return isLinear ? mul(twoExpr, whole) : whole;
}

/** x^r·ln(x)^K for a fraction or a letter r. */
function powerTimesLogarithm(f: Expr, x: string): Expr | null {
  if (f.k !== "mul" || f.a.length !== 2) return null;
  const variable = sym(x);
  const log = callFunction("ln", variable);
  const isLog = (factor: Expr) => isCallOf(baseExp(factor)[0], ["ln"]);
  const [base, K] = baseExp(f.a.find(isLog) ?? oneExpr);
  const [other, r] = baseExp(f.a.find((factor) => !isLog(factor)) ?? oneExpr);
  const count = wholeNumber(K) ?? 0;
  if (other !== variable || base.k !== "fn" || base.a[0] !== variable) return null;
  // Refusing whole r also keeps out r = −1, for which E would be 0 and its reciprocal undefined.
  if (!freeOf(r, x) || isInteger(r) || count < 1 || count > HIGHEST_LOG_POWER) return null;
  const E = add(r, oneExpr);
  const R = power(variable, E);
  const scale = reciprocal(E);
  let I = mul(R, scale);
  // Integration by parts lowers the power of the logarithm by one, so the loop climbs from the
  // plain power upwards. For √x·ln(x), E is 3/2 and the result is x^(3/2)·(⅔·ln(x) − 4/9).
  for (let k = 1; k <= count; k++)
    I = subtract(mul(R, power(log, exactNum(k)), scale), mul(exactNum(k), scale, I));
  return I;
}

export function specialFormsIntegral(f: Expr, x: string): Expr | null {
  return (
    inverseSquare(f, x) ??
    polynomialExponentialWave(f, x) ??
    rootOverVariable(f, x) ??
    powerTimesLogarithm(f, x)
  );
}
