import { expandExpr } from "../../factor/expand.ts";
import { numDen } from "../../factor/numDen.ts";
import { ratAbs, ratLcm } from "../../numbers/rational.ts";
import { fromQPoly, toQPoly } from "../../polynomials/coefficients.ts";
import {
  polyContent,
  polyDivMod,
  polyGcd,
  polyMul,
  polyPrimitive,
  polyScale,
  type QPoly,
} from "../../polynomials/rationalPoly.ts";
import { toDisplayText } from "../../text/linearText.ts";
import {
  type Expr,
  fnOf,
  isExactOne,
  isNum,
  minusOneExpr,
  oneExpr,
  powOf,
  productOf,
  sumOf,
} from "../../tree/expr.ts";
import { containsKind, freeVars } from "../../tree/traversal.ts";
import { Derivation } from "../derivation.ts";
import { cleanDisplayTree } from "../display/displayTree.ts";
import { exactValue, isExactInput, tryExactValue } from "../engine.ts";
import { splitFraction, termTexts, writtenFactors, writtenTerms } from "../equations/sides.ts";
import { equivalent } from "../equivalence.ts";
import type { Explanation } from "../records.ts";
import { explainRationalCancel, factored } from "./explainRationalCancel.ts";

function polyLcm(a: QPoly, b: QPoly): QPoly {
  const [p, q] = [polyPrimitive(a), polyPrimitive(b)];
  const content = ratLcm(ratAbs(polyContent(a)), ratAbs(polyContent(b)));
  return polyScale(polyDivMod(polyMul(p, q), polyGcd(p, q))[0], content);
}

/** The least one in a single variable, else the product of all bases that occur. */
function commonDenominatorOf(denominators: readonly Expr[]): Expr {
  const [x = "x", ...others] = freeVars(sumOf(denominators));
  const polys = denominators.map((d) => toQPoly(expandExpr(d), x));
  return others.length > 0 || polys.includes(null)
    ? numDen(exactValue(sumOf(denominators.map((d) => powOf(d, minusOneExpr)))))[1]
    : fromQPoly((polys as QPoly[]).reduce(polyLcm), x);
}

type Fraction = readonly [numerator: Expr, denominator: Expr];

/** A term as it is written, its brackets closed; in the engine's form when a fraction hides inside. */
function fractionOfTerm(term: Expr): Fraction {
  const written = splitFraction(term) ?? [term, oneExpr];
  return isExactOne(numDen(exactValue(written[0]))[1]) ? written : numDen(exactValue(term));
}

const quotientOf = (numerator: Expr, denominator: Expr): Expr =>
  productOf([...writtenFactors(numerator), powOf(denominator, minusOneExpr)]);

/** What a numerator becomes when its fraction is widened. */
function widened(numerator: Expr, denominator: Expr, common: Expr): Expr {
  const multiplier = factored(exactValue(quotientOf(common, denominator)));
  return cleanDisplayTree(productOf([numerator, multiplier]));
}

/** Adds fractions over a common denominator, for the command or where the engine joins them by itself. */
export function explainRationalSum(e: Expr, isCommand: boolean): Explanation | null {
  if (!isExactInput(e) || e.k !== "add" || freeVars(e).length === 0) return null;
  if (!writtenTerms(e).some((term) => containsKind(term, "pow"))) return null;
  const problem = isCommand ? fnOf("comdenom", e) : e;
  const result = tryExactValue(problem);
  if (!result || (!isCommand && result.k === "add")) return null;
  const terms = writtenTerms(e);
  const fractions = terms.map(fractionOfTerm);
  if (fractions.every(([, d]) => isExactOne(d))) return null;
  const common = commonDenominatorOf(fractions.map(([, d]) => d));
  const lcd = isNum(common) ? common : factored(common);
  const numerators = fractions.map(([n, d]) => widened(n, d, common));

  const board = new Derivation(problem);
  const rewritten = sumOf(numerators.map((n) => quotientOf(n, lcd)));
  if (toDisplayText(rewritten) !== toDisplayText(e))
    board.step("commonDenominatorExpr", rewritten, { vars: { lcd: toDisplayText(lcd) } });
  const sum = sumOf(numerators.flatMap(writtenTerms));
  board.step("addNumerators", quotientOf(sum, lcd), { focus: sum });

  const collected = expandExpr(sum);
  const joined = quotientOf(collected, lcd);
  if (!equivalent(joined, result)) return null;
  const isCollected = termTexts(collected) === termTexts(sum);
  const isFinal = toDisplayText(joined) === toDisplayText(result);
  const reduction = explainRationalCancel(joined);
  if (reduction) {
    if (!isCollected) board.step("simplifyNumerator", joined);
    board.steps.push(...reduction.steps);
  } else if (!isCollected || !isFinal)
    board.step("simplifyNumerator", result, isCollected || isFinal ? {} : { work: joined });
  board.endAt(result);
  return { category: "rational", problem, steps: board.steps, result };
}
