/*
 * Chooses the next textbook rule for one integrand and returns a hit: the rule's key, the values
 * for its sentence and what replaces the integral. That value may hold new integral calls, which
 * the caller takes up in later rounds, so the rules don't call each other to finish the work.
 * Constants, written powers and sums are settled first; everything else runs through an ordered
 * list in which the first hit wins. Behind a substitution a shorter list applies, which brings in
 * no further variable.
 */
import { differentiate } from "../../calculus/differentiate.ts";
import { expandExpr } from "../../factor/expand.ts";
import { partialFractions } from "../../factor/partialFractions.ts";
import { toQPoly } from "../../polynomials/coefficients.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power } from "../../simplify/power.ts";
import { divide, mul, simplifyProduct } from "../../simplify/product.ts";
import { add } from "../../simplify/sum.ts";
import { toDisplayText, toPartText } from "../../text/linearText.ts";
import {
  type AddNode,
  type Expr,
  isExactOne,
  minusOneExpr,
  oneExpr,
  powOf,
  productOf,
  sumOf,
  sym,
} from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { baseExp, splitCoef } from "../../tree/order.ts";
import { freeOf } from "../../tree/traversal.ts";
import { integralOf } from "../derivatives/pendingCalls.ts";
import { slopeIntercept } from "../derivatives/slopeIntercept.ts";
import { isShownAsPower, readWrittenPower, writeAsPower } from "../derivatives/writtenPower.ts";
import { inWrittenOrder } from "../display/asWritten.ts";
import { fractionOf } from "../display/markers.ts";
import { findBracketSubstitution, findUSubstitution } from "./findUSubstitution.ts";
import { factorText, type IntegralHit } from "./integralHit.ts";
import { integrateByParts } from "./integrateByParts.ts";
import { arcsinForm, arctanForm, completedSquare } from "./inverseForms.ts";
import { standardForm, tableIntegral } from "./standardForm.ts";
import { evenPowerOfWave, oddPowerOfWave } from "./wavePowers.ts";

/** u, unless the integral already uses that letter. */
const newVariable = (f: Expr): string => (freeOf(f, "u") ? "u" : "w");

/** du = 2·x dx is used as x dx = du/2, unless the integrand holds 2·x itself. */
function substitutionSentence(f: Expr, slope: Expr, name: string): Pick<IntegralHit, "ruleKey" | "vars"> {
  // With du = dx, as for u = x + 1, there is nothing to rescale.
  if (isExactOne(slope)) return { ruleKey: "uSubstitutionPlain" };
  const [number, rest] = splitCoef(slope);
  // For 2x·cos(x²) the slope 2x and the integrand share the number 2, so du is found as it stands.
  // In x·cos(x²) the numbers are 2 and 1, and the sentence needs x dx = du/2.
  if (rest === null || isExactOne(number) || sameExpr(number, splitCoef(f)[0]))
    return { ruleKey: "uSubstitution" };
  const scaled = toDisplayText(divide(sym(`d${name}`), number));
  return { ruleKey: "uSubstitutionScaled", vars: { rest: factorText(rest), scaled } };
}

const substituteBy =
  (find: typeof findUSubstitution) =>
  (f: Expr, x: string): IntegralHit | null => {
    // The name is chosen before the search because the body is written in it. The new integral
    // runs over this name instead of x, which is how integrateSteps knows that it is behind a
    // substitution.
    const name = newVariable(f);
    const found = find(f, x, name);
    if (!found) return null;
    const { inner, body } = found;
    const slope = differentiate(inner, x);
    const sentence = substitutionSentence(f, slope, name);
    return {
      ...sentence,
      vars: {
        u: toPartText(inner),
        du: factorText(slope),
        name,
        ...sentence.vars,
      },
      value: integralOf(body, name),
      substitution: { name, inner },
    };
  };

function takeOutConstants(f: Expr, x: string): IntegralHit | null {
  // Looks at whole factors only: 3·k·x² gives up 3·k in one step, but a number inside a power or a
  // function stays where it is.
  const constants = f.k === "mul" ? f.a.filter((factor) => freeOf(factor, x)) : [];
  if (f.k !== "mul" || constants.length === 0) return null;
  const c = simplifyProduct(constants);
  const rest = simplifyProduct(f.a.filter((factor) => !freeOf(factor, x)));
  return {
    ruleKey: "constantMultipleInt",
    vars: { c: toDisplayText(c) },
    value: productOf([c, integralOf(rest, x)]),
  };
}

function integratePower(f: Expr, x: string, isWritten = false): IntegralHit | null {
  // A bare x counts as a power with exponent 1. Other bases, such as x + 1, are left to later
  // rules.
  const variable = sym(x);
  const [base, n] = baseExp(f);
  if (!sameExpr(base, variable) || n.k !== "num") return null;
  // Here n + 1 is 0 and the power rule would divide by it.
  if (n === minusOneExpr) return { ruleKey: "lnRule", value: callFunction("ln", callFunction("abs", base)) };
  // √(x) is first rewritten as x^(1/2) in a step of its own. The next round arrives with isWritten
  // set; without that flag the same rewriting would come back each round.
  if (f.k === "pow" && !isShownAsPower(f) && !isWritten) return writeAsPower(f, (e) => integralOf(e, x));
  const higher = add(n, oneExpr);
  // For n = 1/2 the value is 2/3·x^(3/2), while the working still shows the sum 1/2 + 1 in the
  // exponent and the denominator.
  const written = inWrittenOrder(sumOf([n, oneExpr]));
  return {
    ruleKey: "powerRuleInt",
    vars: { n: toDisplayText(n) },
    value: mul(divide(oneExpr, higher), power(variable, higher)),
    work: fractionOf(powOf(variable, written), written),
  };
}

/** The standard integral of (a·x + b)^n needs no expansion, and its answer isn't expanded either. */
const isLinearPower = (f: Expr, x: string): boolean => f.k === "pow" && slopeIntercept(f.b, x) !== null;

/** Products and powers that are polynomials. */
function expandPolynomial(f: Expr, x: string): IntegralHit | null {
  if (isLinearPower(f, x)) return null;
  const expanded = expandExpr(f);
  // An unchanged integrand would lead back to the same integral, and a result that is no
  // polynomial is left for integration by parts to try first.
  if (sameExpr(expanded, f) || !toQPoly(expanded, x)) return null;
  return { ruleKey: "expandIntegrand", value: integralOf(expanded, x) };
}

/** x²/(x+1) is only divided, 1/(x²−1) only split, x³/(x²−1) both. */
function splittingRule({ a: terms }: AddNode, x: string): string {
  // x²/(x+1) is x − 1 + 1/(x+1), with one fraction in three terms; 1/(x²−1) consists of two
  // fractions only; x³/(x²−1) is x plus two fractions.
  const fractions = terms.filter((term) => toQPoly(term, x) === null).length;
  if (fractions === terms.length) return "partialFractions";
  return fractions === 1 ? "divideIntegrand" : "divideThenSplit";
}

/** Partial fractions, or whatever else falls apart into terms. */
function expandOther(f: Expr, x: string): IntegralHit | null {
  if (isLinearPower(f, x)) return null;
  const terms = expandExpr(f);
  const split = partialFractions(f, x);
  // Without a sum of partial fractions, plain expansion still helps if it gives several terms; a
  // single term would bring the integral no further.
  if (split?.k !== "add")
    return terms.k === "add" ? { ruleKey: "expandIntegrand", value: integralOf(terms, x) } : null;
  // When multiplying out already gives the same sum, the simpler rule is named.
  return {
    ruleKey: sameExpr(split, terms) ? "expandIntegrand" : splittingRule(split, x),
    value: integralOf(split, x),
  };
}

/**
 * Null passes the integrand on to the next rule in the list.
 */
type IntegrationRule = (f: Expr, x: string) => IntegralHit | null;

/** Behind a substitution u is taken, so that u·eᵘ comes from the table and not from ∫ u dv. */
const partsFromTable: IntegrationRule = (f, x) => integrateByParts(f, x) && tableIntegral(f, x);

/**
 * The order matters. Constants leave first, so that later rules meet the integrand without them.
 * Parts come before expandOther, which would tear (x+1)·sin(x) into two integrals where one
 * integration by parts is enough. The table comes last, for what no explained rule has taken.
 */
const rulesWith = (parts: IntegrationRule): readonly IntegrationRule[] => [
  takeOutConstants,
  (f, x) => integratePower(f, x),
  oddPowerOfWave,
  evenPowerOfWave,
  expandPolynomial,
  parts,
  expandOther,
  arctanForm,
  arcsinForm,
  standardForm,
];
/**
 * Substitution comes before takeOutConstants, so that 2x·cos(x²) keeps the 2 that belongs to du.
 * Naming a bracket is the last resort, tried when all the other rules have given null.
 */
const rules: readonly IntegrationRule[] = [
  substituteBy(findUSubstitution),
  (f, x) => completedSquare(f, x, newVariable(f)),
  ...rulesWith(integrateByParts),
  substituteBy(findBracketSubstitution),
];
/** A second substitution inside the first one would confuse more than it explains. */
const rulesBehindSubstitution = rulesWith(partsFromTable);

/** The textbook rule that takes an integral one step further, or null when there is none. */
export function integralRule(f: Expr, x: string, isSubstituted: boolean): IntegralHit | null {
  // Has to come first: takeOutConstants counts on at least one factor that holds x.
  if (freeOf(f, x)) return { ruleKey: "constantIntegral", value: mul(f, sym(x)) };
  const written = readWrittenPower(f);
  // Goes past the list, where a written power would not be recognised as already rewritten.
  if (written) return integratePower(written, x, true);
  if (f.k === "add") return { ruleKey: "sumRuleInt", value: sumOf(f.a.map((term) => integralOf(term, x))) };
  for (const rule of isSubstituted ? rulesBehindSubstitution : rules) {
    const hit = rule(f, x);
    if (hit) return hit;
  }
  return null;
}
