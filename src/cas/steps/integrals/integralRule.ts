import { differentiate } from "../../calculus/differentiate.ts";
import { expandExpr } from "../../factor/expand.ts";
import { partialFractions } from "../../factor/partialFractions.ts";
import { toQPoly } from "../../polynomials/coefficients.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power } from "../../simplify/power.ts";
import { divide, mul, simplifyProduct } from "../../simplify/product.ts";
import { add } from "../../simplify/sum.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, minusOneExpr, oneExpr, powOf, productOf, sumOf, sym } from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import { baseExp } from "../../tree/order.ts";
import { freeOf } from "../../tree/traversal.ts";
import { integralOf } from "../derivatives/pendingCalls.ts";
import { slopeIntercept } from "../derivatives/slopeIntercept.ts";
import { inWrittenOrder } from "../display/asWritten.ts";
import { fractionOf } from "../display/markers.ts";
import { findBracketSubstitution, findUSubstitution } from "./findUSubstitution.ts";
import { factorText, type IntegralHit } from "./integralHit.ts";
import { integrateByParts } from "./integrateByParts.ts";
import { standardForm, tableIntegral } from "./standardForm.ts";

/** u, unless the integral already uses that letter. */
const newVariable = (f: Expr): string => (freeOf(f, "u") ? "u" : "w");

const substituteBy =
  (find: typeof findUSubstitution) =>
  (f: Expr, x: string): IntegralHit | null => {
    const name = newVariable(f);
    const found = find(f, x, name);
    if (!found) return null;
    const { inner, body } = found;
    const du = factorText(differentiate(inner, x));
    return {
      ruleKey: "uSubstitution",
      vars: { u: toDisplayText(inner), du, name },
      value: integralOf(body, name),
      substitution: { name, inner },
    };
  };

function takeOutConstants(f: Expr, x: string): IntegralHit | null {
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

function integratePower(f: Expr, x: string): IntegralHit | null {
  const variable = sym(x);
  const [base, n] = baseExp(f);
  if (!sameExpr(base, variable) || n.k !== "num") return null;
  if (n === minusOneExpr) return { ruleKey: "lnRule", value: callFunction("ln", callFunction("abs", base)) };
  const higher = add(n, oneExpr);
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
  if (sameExpr(expanded, f) || !toQPoly(expanded, x)) return null;
  return { ruleKey: "expandIntegrand", value: integralOf(expanded, x) };
}

/** Partial fractions, or whatever else falls apart into terms. */
function expandOther(f: Expr, x: string): IntegralHit | null {
  if (isLinearPower(f, x)) return null;
  const expanded = [partialFractions(f, x), expandExpr(f)].find((e) => e?.k === "add");
  return expanded ? { ruleKey: "expandIntegrand", value: integralOf(expanded, x) } : null;
}

type IntegrationRule = (f: Expr, x: string) => IntegralHit | null;

/** Behind a substitution u is taken, so that u·eᵘ comes from the table and not from ∫ u dv. */
const partsFromTable: IntegrationRule = (f, x) => integrateByParts(f, x) && tableIntegral(f, x);

const rulesWith = (parts: IntegrationRule): readonly IntegrationRule[] => [
  takeOutConstants,
  integratePower,
  expandPolynomial,
  parts,
  expandOther,
  standardForm,
];
const rules: readonly IntegrationRule[] = [
  substituteBy(findUSubstitution),
  ...rulesWith(integrateByParts),
  substituteBy(findBracketSubstitution),
];
/** A second substitution inside the first one would confuse more than it explains. */
const rulesBehindSubstitution = rulesWith(partsFromTable);

/** The textbook rule that takes an integral one step further, or null when there is none. */
export function integralRule(f: Expr, x: string, isSubstituted: boolean): IntegralHit | null {
  if (freeOf(f, x)) return { ruleKey: "constantIntegral", value: mul(f, sym(x)) };
  if (f.k === "add") return { ruleKey: "sumRuleInt", value: sumOf(f.a.map((term) => integralOf(term, x))) };
  for (const rule of isSubstituted ? rulesBehindSubstitution : rules) {
    const hit = rule(f, x);
    if (hit) return hit;
  }
  return null;
}
