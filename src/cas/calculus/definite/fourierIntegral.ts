/*
 * Computes integrals of rational functions times sine or cosine over the whole real line by
 * residues. The integrand is broken into terms with at most one wave taken out of each, and the
 * wave is replaced by e^(i·angle), which dies out above the axis. The residues at the roots of the
 * denominator there give a complex value, whose real part belongs to cosine and imaginary part to
 * sine. An even integrand from 0 to infinity gets half of the whole. Wherever a root, a sign or a
 * part can't be settled exactly, the answer is null.
 */
import { expandExpr, termsOf } from "../../factor/expand.ts";
import { togetherCancel } from "../../factor/rationalExpressions.ts";
import { exactRoots } from "../../factor/rootFinder.ts";
import { trigCollect } from "../../factor/trigCollect.ts";
import { definiteSign } from "../../limits/definiteSign.ts";
import { isIdenticallyZero } from "../../matrices/zeroTest.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { splitImaginary } from "../../simplify/complexParts.ts";
import { infinitySign } from "../../simplify/infinitySign.ts";
import { power } from "../../simplify/power.ts";
import { divide, mul, negate, simplifyProduct } from "../../simplify/product.ts";
import { simplifySum, subtract } from "../../simplify/sum.ts";
import {
  type Expr,
  eExpr,
  exactNum,
  halfExpr,
  iExpr,
  isZero,
  piExpr,
  sym,
  twoExpr,
  zeroExpr,
} from "../../tree/expr.ts";
import { withSettings } from "../../tree/settings.ts";
import { containsCall, containsKind, hasFloat, substitute } from "../../tree/traversal.ts";
import { angleFactor } from "../angleFactor.ts";
import { combineIfShorter } from "../combineIfShorter.ts";
import { differentiate } from "../differentiate.ts";
import { factorsIn } from "../factorsIn.ts";
import { linearCall } from "../linearParts.ts";

const HIGHEST_DEGREE = 8;
const WAVES = ["sin", "cos"];

/** Roots above the real axis with their multiplicities, or null when one lies on it, or nobody knows where. */
function upperRoots(D: Expr, x: string, degree: number): { root: Expr; times: number }[] | null {
  const roots = exactRoots(D, x);
  if (roots === null || roots.some(hasFloat)) return null;
  // A root on the axis has sign 0 and makes the integral improper there, so it rejects the
  // denominator just as an undecided sign does.
  const sides = roots.map((root) => definiteSign(splitImaginary(root)[1]));
  const upper = roots.filter((_, i) => sides[i] === 1);
  if (sides.some((side) => side !== 1 && side !== -1) || 2 * upper.length !== roots.length) return null;
  const found = upper.map((root) => {
    let times = 0;
    // Counts how often D can be differentiated and still vanish at the root. For (x²+1)² at i, D
    // and D' are zero but D'' is −8, so times is 2.
    for (let rest = D; times < degree && isZeroAt(rest, x, root); times++) rest = differentiate(rest, x);
    return { root, times };
  });
  // With the mirrored roots below the axis the multiplicities must add up to the degree; otherwise
  // the product in residue would lack factors. In the example 2·2 = 4.
  return 2 * found.reduce((sum, { times }) => sum + times, 0) === degree ? found : null;
}

const at = (e: Expr, x: string, place: Expr): Expr => autoSimplify(substitute(e, new Map([[x, place]])));
const isZeroAt = (e: Expr, x: string, place: Expr): boolean => {
  const value = expandExpr(at(e, x, place));
  return isZero(value) || isIdenticallyZero(value);
};

/** The residue of N/D·e^(i·u) at a root of D, by the product of the other linear factors. */
function residue(
  N: Expr,
  lead: Expr,
  poles: readonly { root: Expr; times: number }[],
  pole: { root: Expr; times: number },
  wave: Expr,
  x: string,
): Expr {
  // Compared by identity, so the pole passed in must be an element of the same list.
  const others = poles.filter((other) => other !== pole);
  const beside = others.map(({ root, times }) => power(subtract(sym(x), root), exactNum(-times)));
  let value = simplifyProduct([N, power(lead, exactNum(-1)), wave, ...beside]);
  // Dividing by k at each turn builds up (times − 1)!, as the formula for a multiple pole asks.
  // The root is put in last, because the derivatives need x.
  for (let k = 1; k < pole.times; k++) value = divide(differentiate(value, x), exactNum(k));
  return at(value, x, pole.root);
}

/** ∫ R(x)·cos(k·x + c) or R(x)·sin(k·x + c) over the whole line; R alone counts as a wave with k = 0. */
function termIntegral(f: Expr, x: string): Expr | null {
  const waveFactor = factorsIn(f).find((factor) => linearCall(factor, WAVES, x));
  const wave = waveFactor && linearCall(waveFactor, WAVES, x);
  const [N, D] = togetherCancel(simplifyProduct(factorsIn(f).filter((factor) => factor !== waveFactor)));
  // The coefficients run from the constant upwards, so the last is the leading one. For x/(x²+1)
  // the lists have 2 and 3 entries: enough of a gap with a wave, too little without.
  const [above, below] = [coeffList(expandExpr(N), x), coeffList(expandExpr(D), x, HIGHEST_DEGREE)];
  // Waves take back what they add, so they may die out more slowly.
  if (!above || !below || above.length + (wave ? 0 : 1) >= below.length) return null;
  const direction = wave ? definiteSign(wave.slope) : 1;
  if (direction !== 1 && direction !== -1) return null;
  // Turned so that the slope is positive, without which e^(i·angle) would grow above the axis. The
  // angle factor must be taken before the settings change to RAD below, where it would be 1.
  const angle = wave ? mul(exactNum(direction), angleFactor(), wave.u) : zeroExpr;

  const value = withSettings({ angle: "RAD", complex: "rect" }, () => {
    const poles = upperRoots(D, x, below.length - 1);
    if (poles === null) return null;
    // The upper roots come first, so that index i means the same pole in both lists.
    const all = [...poles, ...poles.map(({ root, times }) => ({ root: conjugate(root), times }))];
    const turning = power(eExpr, mul(iExpr, angle));
    const residues = poles.map((_, i) => residue(N, below.at(-1)!, all, all[i]!, turning, x));
    // For cos(x)/(x²+1) the residue at i is e^(−1)/(2i), and 2πi times that is π/e.
    const sum = expandExpr(mul(twoExpr, piExpr, iExpr, simplifySum(residues)));
    const part = splitImaginary(sum)[wave?.name === "sin" ? 1 : 0];
    // Sine is odd, so turning the slope round changed its sign, which is undone here. Cosine is
    // even and needs nothing.
    return wave?.name === "sin" && direction < 0 ? negate(part) : part;
  });
  // A call of real or imag left in the value means that the parts couldn't be separated.
  const isKnown = value !== null && !["real", "imag"].some((call) => containsCall(value, call));
  return isKnown && !containsKind(value, "undef") ? value : null;
}

/**
 * Rational functions times waves over the whole line, or over half of it for an even integrand, by the residues above
 * the axis: cos(x)/(x² + 1) gives π/e.
 */
export function fourierIntegral(f: Expr, x: string, a: Expr, b: Expr): Expr | null {
  const isWhole = infinitySign(a) < 0 && infinitySign(b) > 0;
  const isHalf = isZero(a) && infinitySign(b) > 0;
  if (!(isWhole || isHalf) || !WAVES.some((name) => containsCall(f, name))) return null;
  // Half of the whole line is right only if f(x) and f(−x) agree, which has to be proved first.
  if (isHalf && !isIdenticallyZero(subtract(f, at(f, x, negate(sym(x)))))) return null;
  const parts: Expr[] = [];
  for (const term of termsOf(expandExpr(trigCollect(f)))) {
    const part = termIntegral(term, x);
    // One term without a value spoils the sum, so the terms already done are dropped.
    if (part === null) return null;
    parts.push(part);
  }
  const value = combineIfShorter(expandExpr(simplifySum(parts)));
  return isWhole ? value : mul(halfExpr, value);
}

function conjugate(z: Expr): Expr {
  const [re, im] = splitImaginary(z);
  return subtract(re, mul(im, iExpr));
}
