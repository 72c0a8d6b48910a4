import { expandExpr } from "../../factor/expand.ts";
import { togetherCancel } from "../../factor/rationalExpressions.ts";
import { exactRoots } from "../../factor/rootFinder.ts";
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
} from "../../tree/expr.ts";
import { withSettings } from "../../tree/settings.ts";
import { containsCall, containsKind, hasFloat, substitute } from "../../tree/traversal.ts";
import { angleFactor } from "../angleFactor.ts";
import { combineIfShorter } from "../combineIfShorter.ts";
import { differentiate } from "../differentiate.ts";
import { factorsIn } from "../factorsIn.ts";
import { linearCall } from "../linearParts.ts";

const HIGHEST_DEGREE = 8;

/** Roots above the real axis with their multiplicities, or null when one lies on it, or nobody knows where. */
function upperRoots(D: Expr, x: string, degree: number): { root: Expr; times: number }[] | null {
  const roots = exactRoots(D, x);
  if (roots === null || roots.some(hasFloat)) return null;
  const sides = roots.map((root) => definiteSign(splitImaginary(root)[1]));
  const upper = roots.filter((_, i) => sides[i] === 1);
  if (sides.some((side) => side !== 1 && side !== -1) || 2 * upper.length !== roots.length) return null;
  const found = upper.map((root) => {
    let times = 0;
    for (let rest = D; times < degree && isZeroAt(rest, x, root); times++) rest = differentiate(rest, x);
    return { root, times };
  });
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
  const others = poles.filter((other) => other !== pole);
  const beside = others.map(({ root, times }) => power(subtract(sym(x), root), exactNum(-times)));
  let value = simplifyProduct([N, power(lead, exactNum(-1)), wave, ...beside]);
  for (let k = 1; k < pole.times; k++) value = divide(differentiate(value, x), exactNum(k));
  return at(value, x, pole.root);
}

/**
 * ∫ R(x)·cos(k·x + c) over the whole line, or over half of it for an even integrand, by the residues above the axis:
 * cos(x)/(x² + 1) gives π/e.
 */
export function fourierIntegral(f: Expr, x: string, a: Expr, b: Expr): Expr | null {
  const isWhole = infinitySign(a) < 0 && infinitySign(b) > 0;
  const isHalf = isZero(a) && infinitySign(b) > 0;
  const waveFactor = factorsIn(f).find((factor) => linearCall(factor, ["sin", "cos"], x));
  if (!(isWhole || isHalf) || waveFactor === undefined) return null;
  if (isHalf && !isIdenticallyZero(subtract(f, at(f, x, negate(sym(x)))))) return null;
  const { name, u, slope } = linearCall(waveFactor, ["sin", "cos"], x)!;
  const unit = angleFactor();
  const [N, D] = togetherCancel(simplifyProduct(factorsIn(f).filter((factor) => factor !== waveFactor)));
  const [above, below] = [coeffList(expandExpr(N), x), coeffList(expandExpr(D), x, HIGHEST_DEGREE)];
  if (!above || !below || above.length >= below.length) return null;
  const direction = definiteSign(slope);
  if (direction !== 1 && direction !== -1) return null;

  const value = withSettings({ angle: "RAD", complex: "rect" }, () => {
    const poles = upperRoots(D, x, below.length - 1);
    if (poles === null) return null;
    const angle = mul(exactNum(direction), unit, u);
    const wave = power(eExpr, mul(iExpr, angle));
    const all = [...poles, ...poles.map(({ root, times }) => ({ root: conjugate(root), times }))];
    const residues = poles.map((_, i) => residue(N, below.at(-1)!, all, all[i]!, wave, x));
    const sum = expandExpr(mul(twoExpr, piExpr, iExpr, simplifySum(residues)));
    const part = splitImaginary(sum)[name === "cos" ? 0 : 1];
    return name === "sin" && direction < 0 ? negate(part) : part;
  });
  if (value === null || ["real", "imag"].some((call) => containsCall(value, call))) return null;
  const tidy = combineIfShorter(expandExpr(value));
  if (containsKind(tidy, "undef")) return null;
  return isWhole ? tidy : mul(halfExpr, tidy);
}

function conjugate(z: Expr): Expr {
  const [re, im] = splitImaginary(z);
  return subtract(re, mul(im, iExpr));
}
