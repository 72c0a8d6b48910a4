/*
 * Finds antiderivatives by a recursive search that ends at the first method with a result. Sums
 * are split into terms and constant factors are taken out before the list of methods is tried. The
 * methods receive the search itself as an argument, so a rewritten integrand comes back through
 * the same steps at a greater depth. A depth limit and a clock shared by the whole search keep
 * this finite, and null travels upwards as the sign that a branch failed.
 */
import { expandExpr } from "../factor/expand.ts";
import { mul, simplifyProduct } from "../simplify/product.ts";
import { simplifySum } from "../simplify/sum.ts";
import { attempt } from "../tree/errors.ts";
import { type AddNode, type Expr, productOf, sym } from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { isSearchOver, withSearchTime } from "../tree/searchTime.ts";
import { freeOf } from "../tree/traversal.ts";
import { absoluteValueIntegral, severalSignsIntegral } from "./methods/absoluteValueIntegral.ts";
import { exponentialTimesSum, sharedExponential } from "./methods/exponentialTimesSum.ts";
import { hyperbolicViaExp } from "./methods/hyperbolicViaExp.ts";
import { integrateByParts, remainingParts } from "./methods/integrateByParts.ts";
import type { IntegrationMethod } from "./methods/integrationMethod.ts";
import { inverseSubstitution } from "./methods/inverseSubstitution.ts";
import { productRuleIntegral } from "./methods/productRuleIntegral.ts";
import { quadraticRadicalIntegral } from "./methods/quadraticRadicalIntegral.ts";
import { rationalIntegral } from "./methods/rationalIntegral.ts";
import { rootOfWaveIntegral } from "./methods/rootOfWaveIntegral.ts";
import { sinCosProductIntegral } from "./methods/sinCosProductIntegral.ts";
import { specialFormsIntegral } from "./methods/specialFormsIntegral.ts";
import { sqrtQuadraticIntegral } from "./methods/sqrtQuadraticIntegral.ts";
import { linearInnerSubstitution, substitutionIntegral } from "./methods/substitutionIntegral.ts";
import { tableIntegral } from "./methods/tableIntegral.ts";
import { tanRatioIntegral } from "./methods/tanRatioIntegral.ts";
import { trigPowerIntegral } from "./methods/trigPowerIntegral.ts";
import { halfAngleSubstitution, tangentSubstitution } from "./methods/trigSubstitution.ts";
import { waveSubstitution } from "./methods/waveSubstitution.ts";

const DEEPEST = 7;
/**
 * An expansion costs two levels, so one started at depth 5 still searches at 7, the last depth
 * allowed.
 */
const DEEPEST_EXPANSION = 5;
/** Below it a sum is given up with its first term. */
const DEEPEST_SUM = 3;
/** Every rewrite may open more rewrites; the clock ends what the depth limit leaves too wide. */
const SEARCH_MILLISECONDS = 1500;

/** Cheap and certain methods first; the order decides which of several right forms is shown. */
const methods: readonly IntegrationMethod[] = [
  tableIntegral,
  rationalIntegral,
  trigPowerIntegral,
  integrateByParts,
  sqrtQuadraticIntegral,
  substitutionIntegral,
  linearInnerSubstitution,
  sinCosProductIntegral,
  tanRatioIntegral,
  waveSubstitution,
  tangentSubstitution,
  halfAngleSubstitution,
  hyperbolicViaExp,
  specialFormsIntegral,
  quadraticRadicalIntegral,
  inverseSubstitution,
  exponentialTimesSum,
  absoluteValueIntegral,
  severalSignsIntegral,
  rootOfWaveIntegral,
  expandAndRetry,
  remainingParts,
];

/**
 * Expanding may leave the integrand as it was; searching it again would then repeat the same work
 * down to the depth limit, so that case ends here.
 */
function expandAndRetry(f: Expr, x: string, depth: number): Expr | null {
  if (depth > DEEPEST_EXPANSION) return null;
  const expanded = expandExpr(f);
  return sameExpr(expanded, f) ? null : search(expanded, x, depth + 2);
}

/** Term by term; those that have no integral of their own may have one together. */
function integrateTerms({ a: terms }: AddNode, x: string, depth: number): Expr | null {
  const parts: Expr[] = [];
  const open: Expr[] = [];
  for (const term of terms) {
    const part = search(term, x, depth + 1);
    if (part === null) open.push(term);
    else parts.push(part);
    // From depth 4 on, one open term ends the sum; nearer the top all terms are tried, so that the
    // open ones can be taken together.
    if (open.length > 0 && depth > DEEPEST_SUM) return null;
  }
  if (open.length === 0) return simplifySum(parts);
  // In x^2+e^x/x+e^x*ln(x) the first term is integrated alone. The other two have no elementary
  // integral apart, but together they are the derivative of e^x*ln(x).
  const rest = simplifySum(open);
  const together = attempt(() => productRuleIntegral(rest, x) ?? sharedExponential(rest, x));
  return together && simplifySum([...parts, together]);
}

function search(f: Expr, x: string, depth: number): Expr | null {
  if (depth > DEEPEST || isSearchOver()) return null;
  if (freeOf(f, x)) return mul(f, sym(x));
  if (f.k === "add") {
    // A sum returns here either way, so the methods below are never handed one by this search.
    return integrateTerms(f, x, depth) ?? expandAndRetry(f, x, depth);
  }
  if (f.k === "mul") {
    const constants = f.a.filter((factor) => freeOf(factor, x));
    if (constants.length > 0) {
      // The rest can't be empty, since a product of nothing but constants was answered above. It
      // has no constant factor left, so this step doesn't repeat on it.
      const rest = search(productOf(f.a.filter((factor) => !constants.includes(factor))), x, depth + 1);
      return rest && simplifyProduct([...constants, rest]);
    }
  }
  for (const method of methods) {
    const result = attempt(() => method(f, x, depth, search));
    if (result !== null) return result;
  }
  // Null may also mean that the time or the depth ran out; it doesn't prove that no antiderivative
  // exists.
  return null;
}

/** An indefinite integral without its constant, or null when no method finds one. */
export function antiderivative(expr: Expr, variable: string, depth = 0): Expr | null {
  return withSearchTime(SEARCH_MILLISECONDS, () => search(expr, variable, depth));
}
