/*
 * Explains a limit at a finite point. Plain substitution is tried first; only a typed fraction
 * whose top and bottom both become 0 goes further. Polynomials are then factored and cancelled,
 * anything else is differentiated above and below. Each route ends in finishBySubstitution, which
 * refuses a value that differs from the engine's answer.
 */
import { differentiate } from "../../calculus/differentiate.ts";
import { expandExpr } from "../../factor/expand.ts";
import { coeffList, fromQPoly, toQPoly } from "../../polynomials/coefficients.ts";
import { polyGcd, polyPrimitive } from "../../polynomials/rationalPoly.ts";
import { divide } from "../../simplify/product.ts";
import { subtract } from "../../simplify/sum.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, sym, zeroExpr } from "../../tree/expr.ts";
import { fractionOf } from "../display/markers.ts";
import { engineValue, tryExactValue } from "../engine.ts";
import { finiteValue } from "./finiteValue.ts";
import type { LimitDerivation } from "./limitDerivation.ts";
import { typedFraction } from "./typedFraction.ts";

const MOST_ROUNDS = 3;

/** Everything that top and bottom share, written with whole coefficients: 2x − 1, not x − 1/2. */
function commonFactor(top: Expr, bottom: Expr, { x, point }: LimitDerivation): Expr {
  // The greatest common divisor needs rational coefficients in x. For ((x+h)^2-x^2)/h the
  // coefficients hold another letter, so the fallback is variable minus point, here h − 0 = h.
  const [N, D] = [toQPoly(top, x), toQPoly(bottom, x)];
  const common = N && D && engineValue("factor", fromQPoly(polyPrimitive(polyGcd(N, D)), x));
  return common ?? subtract(sym(x), point);
}

/** Polynomials that vanish at the same point share a factor. */
function cancelFactor(state: LimitDerivation, top: Expr, bottom: Expr): boolean {
  const [above, below] = [engineValue("factor", top), engineValue("factor", bottom)];
  // Evaluating the factored fraction does the cancelling: (x−2)(x+2)/(x−2) becomes x+2, which
  // gives 4 at x = 2.
  const cancelled = above && below && tryExactValue(fractionOf(above, below));
  if (!cancelled) return false;
  state.rewrite("factorNumDen", fractionOf(above, below));
  const factor = toDisplayText(commonFactor(top, bottom, state));
  state.rewrite("cancelCommon", cancelled, { vars: { factor } });
  const value = finiteValue(state.at(cancelled));
  return value !== null && state.finishBySubstitution(value);
}

/**
 * Each round differentiates top and bottom separately and goes on only while both are still 0 at
 * the point. (1−cos(x))/x^2 at 0 gives sin(x)/(2x), again 0/0, then cos(x)/2, hence 1/2. After
 * MOST_ROUNDS rounds without a value it gives up.
 */
function lhopital(state: LimitDerivation, top: Expr, bottom: Expr): boolean {
  let [N, D] = [top, bottom];
  for (let round = 0; round < MOST_ROUNDS; round++) {
    const [above, below] = [N, D].map((part) => tryExactValue(differentiate(part, state.x)));
    if (!above || !below) return false;
    [N, D] = [above, below];
    const vars = { num: toDisplayText(N), den: toDisplayText(D) };
    state.rewrite(round === 0 ? "lhopital" : "lhopitalAgain", fractionOf(N, D), { vars });
    const [n, d] = [finiteValue(state.at(N)), finiteValue(state.at(D))];
    if (!n || !d) return false;
    // Zero is recognised by identity with the shared zeroExpr. A bottom other than 0 settles the
    // limit; a 0 below a top that isn't 0 has no finite quotient, so the next check stops there.
    if (d !== zeroExpr) return state.finishBySubstitution(divide(n, d));
    if (n !== zeroExpr) return false;
  }
  return false;
}

/** The value at the point; behind 0/0 what is left after cancelling, or the quotient of the derivatives. */
export function limitAtPoint(state: LimitDerivation, f: Expr): boolean {
  const { x } = state;
  const value = finiteValue(state.at(f));
  if (value) return state.finishBySubstitution(value);
  const fraction = typedFraction(f);
  const top = fraction && tryExactValue(fraction.top);
  const bottom = fraction && tryExactValue(fraction.bottom);
  if (!top || !bottom) return false;
  // A side without a finite value yields null, which also differs from zeroExpr, so forms such as
  // ∞/∞ end here.
  if (finiteValue(state.at(top)) !== zeroExpr || finiteValue(state.at(bottom)) !== zeroExpr) return false;
  const work = fractionOf(state.written(fraction.top), state.written(fraction.bottom));
  state.step("indeterminate", state.state, { work });
  // Expanded forms decide whether both sides are polynomials in x; L'Hôpital's rule gets the
  // unexpanded ones, which keeps its derivatives closer to what was typed.
  const [N, D] = [expandExpr(top), expandExpr(bottom)];
  return coeffList(N, x) && coeffList(D, x) ? cancelFactor(state, N, D) : lhopital(state, top, bottom);
}
