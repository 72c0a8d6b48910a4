/*
 * Shows step by step how a polynomial in one variable with rational coefficients is factored. The
 * steps share a Factorization: takeOutCommonFactor sets its number and factors and so has to run
 * first, splitFactors then splits the open factors by the rules of factorStep, and combineRepeated
 * gathers equal ones into powers at the end. The explanation is null if a factor is left that
 * could be split further, or if the product isn't equivalent to the engine's own result.
 */
import { expandExpr } from "../../factor/expand.ts";
import { factorQPoly } from "../../factor/factorQPoly.ts";
import { type Rational, ratAbs, ratInv, ratIsZero, ratNeg, ratOne, ratSign } from "../../numbers/rational.ts";
import { fromQPoly, toQPoly } from "../../polynomials/coefficients.ts";
import { polyContent, polyDegree, polyLead, polyScale, type QPoly } from "../../polynomials/rationalPoly.ts";
import { simplifyPower } from "../../simplify/power.ts";
import { mul } from "../../simplify/product.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, exactNum, fnOf, isExactOne, numOf, powOf, productOf, sym } from "../../tree/expr.ts";
import { canonicalKey } from "../../tree/identity.ts";
import { freeVars } from "../../tree/traversal.ts";
import { Derivation, type StepDetails } from "../derivation.ts";
import { groupOf } from "../display/markers.ts";
import { engineValue, isExactInput, tryExactValue } from "../engine.ts";
import { equivalent } from "../equivalence.ts";
import type { Explanation } from "../records.ts";
import { factorStep } from "./factorStep.ts";

/**
 * Closing an irreducible factor uses up a round just as a split does; when the rounds run out,
 * there is no explanation.
 */
const MOST_ROUNDS = 20;

/**
 * shown is what stands on the board, while open holds the coefficients for the next split, the
 * constant first.
 */
interface Factor {
  readonly shown: Expr;
  /** Missing for a factor that is as far as it goes. */
  readonly open?: QPoly;
}

/** A product on the board whose factors are split one after the other. */
class Factorization extends Derivation {
  /**
   * The number in front. Together with the product of the factors it has to stay equal to the
   * starting polynomial.
   */
  content: Rational = ratOne;
  factors: readonly Factor[];
  private readonly x: string;

  constructor(p: QPoly, x: string) {
    const start = fromQPoly(p, x);
    super(start);
    this.x = x;
    this.factors = [{ shown: start, open: p }];
  }

  private render(): Expr {
    const shown = this.factors.map((factor) => factor.shown);
    const front = numOf(this.content);
    if (isExactOne(front)) return productOf(shown);
    return productOf([
      front,
      ...(shown.length === 1 && shown[0]!.k === "add" ? [groupOf(shown[0]!)] : shown),
    ]);
  }

  write(ruleKey: string, details: StepDetails = {}): void {
    this.step(ruleKey, this.render(), details);
  }

  get isAlone(): boolean {
    return this.factors.length === 1 && isExactOne(numOf(this.content));
  }

  /** Puts other factors in the place of one; what changed is highlighted when something else stands beside it. */
  replace(place: number, factors: readonly Factor[], ruleKey: string, details: StepDetails = {}): void {
    // isAlone has to be read before the factors change, as it asks whether something stood beside
    // the old factor.
    const focus = this.isAlone ? {} : { focus: productOf(factors.map(({ shown }) => shown)) };
    this.factors = [...this.factors.slice(0, place), ...factors, ...this.factors.slice(place + 1)];
    this.write(ruleKey, { ...details, ...focus });
  }

  factorOf(p: QPoly): Factor {
    const shown = fromQPoly(p, this.x);
    // A linear factor can't be split, so it gets no open and splitFactors passes it by.
    return polyDegree(p) > 1 ? { shown, open: p } : { shown };
  }
}

function takeOutCommonFactor(state: Factorization, p: QPoly, x: string): void {
  const content = ratAbs(polyContent(p));
  // The number takes the sign of the leading coefficient, so the rest begins with a positive one:
  // −2·x² + 4·x has content 2, common −2 and lowest 1, which gives −2·x in front and the rest x −
  // 2.
  const common = ratSign(polyLead(p)) < 0 ? ratNeg(content) : content;
  // The place of the first coefficient that isn't zero is the power of x in all terms.
  // explainFactor lets through only polynomials with at least two terms, so there is one.
  const lowest = p.findIndex((c) => !ratIsZero(c));
  if (isExactOne(numOf(common)) && lowest === 0) return;
  const variable = sym(x);
  const rest = state.factorOf(polyScale(p.slice(lowest), ratInv(common)));
  const power = lowest === 1 ? variable : powOf(variable, exactNum(lowest));
  state.content = common;
  state.factors = lowest > 0 ? [{ shown: power }, rest] : [rest];
  const gcf = toDisplayText(mul(numOf(common), simplifyPower(variable, exactNum(lowest))));
  state.write(lowest === 0 && ratSign(common) < 0 ? "takeOutMinus" : "factorGCF", { vars: { gcf } });
}

const isIrreducible = (p: QPoly): boolean => {
  // One factor isn't enough, it must also occur once: x² + 2·x + 1 has the single factor x + 1,
  // but twice.
  const { fs } = factorQPoly(p);
  return fs.length === 1 && fs[0]![1] === 1;
};

/** Splits until no rule fits. False when that leaves a factor which the engine can still split. */
function splitFactors(state: Factorization, x: string): boolean {
  for (let round = 0; round < MOST_ROUNDS; round++) {
    const place = state.factors.findIndex(({ open }) => open && polyDegree(open) > 1);
    if (place < 0) return true;
    const { open, shown } = state.factors[place]!;
    const split = factorStep(open!, x);
    if (!split) {
      // No rule fits, yet the factor can be split: the steps would stop halfway, so the whole
      // explanation is given up.
      if (!isIrreducible(open!)) return false;
      // Without open the factor isn't picked again. Nothing changes on the board, so no step is
      // written.
      state.factors = state.factors.map((factor, i) => (i === place ? { shown } : factor));
      continue;
    }
    const { middle, ruleKey, vars, parts } = split;
    // 2·x² + 7·x + 3 is first written as 2·x² + 6·x + x + 3 and then grouped as 2·x·(x + 3) + (x +
    // 3). Each of these forms takes the place of one factor, so place still fits for the split
    // below.
    if (middle) {
      const wrapped = (e: Expr): Factor => ({ shown: state.isAlone ? e : groupOf(e) });
      state.replace(place, [wrapped(middle.split)], "splitMiddle", { vars: middle.vars });
      state.replace(place, [wrapped(middle.grouped)], "factorGrouping");
    }
    state.replace(
      place,
      parts.map((part) => state.factorOf(part)),
      ruleKey,
      vars && { vars },
    );
  }
  return false;
}

function combineRepeated(state: Factorization): void {
  const counts = new Map<string, { shown: Expr; count: number }>();
  for (const { shown } of state.factors) {
    // Equal factors share a key, and the map keeps the order of their first occurrence: (x − 1)·(x
    // + 2)·(x − 1) becomes (x − 1)²·(x + 2).
    const key = canonicalKey(shown);
    counts.set(key, { shown, count: (counts.get(key)?.count ?? 0) + 1 });
  }
  if (counts.size === state.factors.length) return;
  // The new factors have no open, so nothing can be split after this.
  state.factors = [...counts.values()].map(({ shown, count }) => ({
    shown: count === 1 ? shown : powOf(shown, exactNum(count)),
  }));
  state.write("combineRepeated");
}

/** Factors a polynomial in one variable: the common factor first, then products by rule. */
export function explainFactor(e: Expr): Explanation | null {
  if (!isExactInput(e)) return null;
  const value = tryExactValue(e);
  const result = engineValue("factor", e);
  if (!value || !result) return null;
  const [x, ...others] = freeVars(value);
  if (x === undefined || others.length > 0) return null;
  const p = toQPoly(expandExpr(value), x);
  // A single term has nothing to be factored.
  if (!p || polyDegree(p) < 1 || p.filter((c) => !ratIsZero(c)).length < 2) return null;
  const state = new Factorization(p, x);
  takeOutCommonFactor(state, p, x);
  if (!splitFactors(state, x)) return null;
  combineRepeated(state);
  if (!equivalent(state.state, result)) return null;
  // If no step was needed, the polynomial is linear or irreducible with nothing to take out, and
  // the only step says so.
  if (state.steps.length > 0) state.endAt(result);
  else state.step("irreducible", result);
  return { category: "factor", problem: fnOf("factor", e), steps: state.steps, result };
}
