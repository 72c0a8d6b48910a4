import { expandExpr } from "../factor/expand.ts";
import { isIdenticallyZero } from "../matrices/zeroTest.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { splitImaginary } from "../simplify/complexParts.ts";
import { mul } from "../simplify/product.ts";
import { add } from "../simplify/sum.ts";
import { attempt } from "../tree/errors.ts";
import { type Expr, exactNum, FACT_UNDEF, isNum, isZero, sym } from "../tree/expr.ts";
import {
  children,
  containsSymbol,
  hasFloat,
  hasImaginary,
  isConstant,
  substitute,
} from "../tree/traversal.ts";
import { complexSize } from "../values/complex.ts";
import { evalComplex, evalReal, numericSign } from "../values/evaluate.ts";
import { cancelsFarOut } from "../values/precise.ts";
import { provenSign } from "../values/range.ts";
import { intervalOf, type SolveOptions, valueOrNone } from "./answer.ts";
import { membersBetween } from "./families.ts";
import { almostVanishes, isCrossedSteeply } from "./nearRoot.ts";
import { integersIn, isNumberFamily } from "./parameters.ts";
import { withoutPhantoms } from "./phantomRoots.ts";
import {
  areMet,
  domainOk,
  isDefinedAt,
  isMet,
  type Requirement,
  requirementsOfPart,
  signAt,
} from "./realDomain.ts";
import { signOfRadicalSum } from "./signOfRadicalSum.ts";

/** An equation whose left side, over the denominator, must vanish. */
export interface Equation {
  readonly e: Expr;
  readonly denominator: Expr;
  readonly x: string;
  /** What the equation as it was typed also asks of x. */
  readonly domain?: readonly Requirement[];
}

/** No i, or one that cancels. null when other symbols decide that. */
export function isRealValue(e: Expr): boolean | null {
  if (!hasImaginary(e)) return isConstant(e) ? !Number.isNaN(evalReal(e)) : true;
  const imaginary = splitImaginary(expandExpr(e))[1];
  const sign = provenSign(imaginary);
  return sign === null ? (isIdenticallyZero(imaginary) ? true : null) : sign === 0;
}

const isExactZero = (value: Expr): boolean => attempt(() => isZero(autoSimplify(value))) === true;

/** What is left of terms that only cancel in longer numbers; doubles make it infinite or no number at all. */
const BEYOND_DOUBLES = 1e200;

/** null when letters decide. */
function vanishes({ e, x }: Equation, root: Expr, options: SolveOptions): boolean | null {
  const value = substitute(e, new Map([[x, root]]));
  if (!isConstant(value)) return isIdenticallyZero(autoSimplify(value)) ? true : null;
  const exact = isNum(root) ? attempt(() => autoSimplify(value)) : null;
  if (exact !== null && isNum(exact)) return isZero(exact);
  if (almostVanishes(e, x, root) || numericSign(value) === 0) return true;
  const size = complexSize(evalComplex(value));
  if (size === 0) return true;
  // Where the terms are beyond the doubles, or their slope is, only the exact value tells.
  if (!hasFloat(root) && isExactZero(value)) return true;
  if (!(size < BEYOND_DOUBLES) && cancelsFarOut(value)) return true;
  return Number.isNaN(size) && options.complex ? null : false;
}

/** Whether a number solves the equation. */
export function checkNumber(equation: Equation, root: Expr, options: SolveOptions): boolean | null {
  const { e, denominator, x, domain = [] } = equation;
  if (!options.complex && isRealValue(root) !== true) return false;
  const isSteep = hasFloat(root) && isCrossedSteeply(e, x, evalReal(root));
  if (!isSteep && containsSymbol(denominator, x) && signAt(denominator, x, root) === 0) return false;
  const isZero = vanishes(equation, root, options);
  if (isZero !== true) return isZero;
  const isInDomain = areMet(domain, x, root);
  // It has values on both sides, small ones, so a pole close by isn't at the place itself.
  if (isInDomain !== true || options.complex || isSteep) return isInDomain;
  return isDefinedAt(e, x, root) || domainOk(e, x, root);
}

/** Some part of a value, such as the logarithm of a negative number, is real for no values of its letters. */
function isNowhereReal(e: Expr): boolean {
  return (
    !isConstant(e) &&
    (requirementsOfPart(e).some(
      (each) => isMet(each, provenSign(each.of) ?? signOfRadicalSum(each.of)) === false,
    ) ||
      children(e).some(isNowhereReal))
  );
}

/** A root that holds other symbols is only given up when it fails for all their values. */
function checkSymbolic(equation: Equation, root: Expr, options: SolveOptions): boolean | null {
  const { denominator, x, domain = [] } = equation;
  if (areMet(domain, x, root) === false) return false;
  if (containsSymbol(denominator, x)) {
    const below = valueOrNone(() => autoSimplify(substitute(denominator, new Map([[x, root]]))));
    if (below === null || isIdenticallyZero(below)) return false;
  }
  if (options.complex) return true;
  return isNowhereReal(root) ? false : isRealValue(root);
}

const FIRST_MEMBERS = [0, 1, -1, 2, -2, 3];
/** cos(400 + |x|) = 1/4 begins to have its solutions out there. */
const FAR_MEMBERS = [100, -101];
const LONGEST_PATTERN = 12;

/**
 * The part of a general solution that solves the equation. A denominator may exclude every second member;
 * then the others are written as a general solution of their own. null when no such pattern shows.
 */
function checkFamily(equation: Equation, root: Expr, options: SolveOptions): readonly Expr[] | null {
  const integers = integersIn(root);
  const member = (k: number): Expr =>
    autoSimplify(substitute(root, new Map(integers.map((name, i) => [name, exactNum(i === 0 ? k : k + i)]))));
  /** Members that aren't real numbers are none: √(2πn) begins at n = 0. */
  const check = (k: number): boolean | null | undefined => {
    const value = valueOrNone(() => member(k));
    if (value === null) return undefined;
    if (!options.complex && isRealValue(value) !== true) return undefined;
    return checkNumber(equation, value, options);
  };
  const membersInInterval = (): readonly Expr[] | null => {
    const interval = intervalOf(options, equation.x);
    const members = interval && membersBetween(root, [interval.lo, interval.hi]);
    return members?.filter((each) => checkNumber(equation, each, options) === true) ?? null;
  };
  const verdicts = FIRST_MEMBERS.map(check).filter((verdict) => verdict !== undefined);
  if (verdicts.length === 0) return null;
  const isUniform = verdicts.every((verdict) => verdict !== null && verdict === verdicts[0]);
  if (isUniform && FAR_MEMBERS.every((k) => (check(k) ?? verdicts[0]) === verdicts[0]))
    return verdicts[0] ? [root] : [];
  if (isUniform) return membersInInterval();
  if (integers.length > 1 || verdicts.includes(null)) return null;
  const all = Array.from({ length: 2 * LONGEST_PATTERN }, (_, k) => check(k - LONGEST_PATTERN));
  for (let length = 2; length <= LONGEST_PATTERN / 2; length++) {
    if (!all.every((verdict, k) => k < length || verdict === all[k - length])) continue;
    const integer = sym(integers[0]!);
    const kept = Array.from({ length }, (_, k) => k).filter((k) => all[LONGEST_PATTERN + k] === true);
    return kept.map((k) => {
      const place = add(mul(exactNum(length), integer), exactNum(k));
      return expandExpr(autoSimplify(substitute(root, new Map([[integers[0]!, place]]))));
    });
  }
  return membersInInterval();
}

/** The candidates that solve the equation; null when one of them leaves a doubt. */
export function checkRoots(
  equation: Equation,
  candidates: readonly Expr[],
  options: SolveOptions,
): readonly Expr[] | null {
  const kept: Expr[] = [];
  for (const root of candidates) {
    if ((root.facts & FACT_UNDEF) !== 0) continue;
    if (!isConstant(root) && isNumberFamily(root)) {
      const members = checkFamily(equation, root, options);
      if (members === null) return null;
      kept.push(...members);
      continue;
    }
    const check = isConstant(root) ? checkNumber : checkSymbolic;
    const holds = check(equation, root, options);
    if (holds === null) return null;
    if (holds) kept.push(root);
  }
  return options.complex ? kept : withoutPhantoms(kept);
}
