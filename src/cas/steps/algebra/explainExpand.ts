/*
 * Shows step by step how products of sums are multiplied out. explainExpand cuts the start into
 * terms, expandTerm takes each term apart into a coefficient and sums, and expandSlot records the
 * steps that multiply them. The steps share an Expansion with one slot for each starting term, so
 * a term can grow into several without moving the places of the others. The engine works out the
 * result separately, and unless the last state is equivalent to it the answer is null.
 */
import { expandExpr, termsOf } from "../../factor/expand.ts";
import { looksNegative } from "../../simplify/numbers.ts";
import { simplifyPower } from "../../simplify/power.ts";
import { mul, simplifyProduct } from "../../simplify/product.ts";
import { simplifySum } from "../../simplify/sum.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { withoutMinus } from "../../text/printForms.ts";
import {
  type Expr,
  fnOf,
  isExactOne,
  isInteger,
  minusOneExpr,
  powOf,
  productOf,
  smallInt,
  sumOf,
  twoExpr,
} from "../../tree/expr.ts";
import { containsKind, freeVars } from "../../tree/traversal.ts";
import { Derivation } from "../derivation.ts";
import { cleanDisplayTree } from "../display/displayTree.ts";
import { parenIfNegative, timesOf } from "../display/markers.ts";
import { engineValue, isExactInput, tryExactValue } from "../engine.ts";
import { needsDistribution, writtenFactors, writtenTerms } from "../equations/sides.ts";
import { equivalent } from "../equivalence.ts";
import type { Explanation, StepVars } from "../records.ts";

/**
 * (x + 1)^7 is not written out as a product; expandTerm gives null and the term stays as it
 * stands.
 */
const HIGHEST_POWER = 6;

/**
 * sums is empty when square is set, since a square counts only if it is the one sum factor of its
 * term.
 */
interface TermParts {
  readonly coefficient: Expr;
  readonly sums: readonly Expr[];
  /** The binomial of a term that is nothing but its square and a coefficient. */
  readonly square: readonly [Expr, Expr] | null;
  /** A power of a sum has to be written as a product first. */
  readonly isPower: boolean;
}

/** How a term multiplies out; null when nothing in it does. */
function expandTerm(term: Expr): TermParts | null {
  const coefficients: Expr[] = [];
  const sums: Expr[] = [];
  const factors = term.k === "mul" ? term.a : [term];
  const isSumPower = (factor: Expr): boolean => factor.k === "pow" && factor.b.k === "add";
  // The binomial formula is used only if no other sum stands in the term: (x + 1)²·(x + 2) is
  // multiplied as three sums instead.
  const isAlone = factors.filter((factor) => factor.k === "add" || isSumPower(factor)).length === 1;
  let square: TermParts["square"] = null;
  for (const factor of factors) {
    if (factor.k === "add") sums.push(factor);
    else if (factor.k === "pow" && factor.b.k === "add") {
      const exponent = isInteger(factor.e) ? smallInt(factor.e) : null;
      // An exponent that is no small whole number from 2 up makes the whole term null, even if
      // other factors in it could be multiplied.
      if (exponent === null || exponent < 2 || exponent > HIGHEST_POWER) return null;
      const [p, q, ...others] = factor.b.a;
      // 5·(x + 3)² keeps the pair x and 3, while (x + 3)³ puts x + 3 into sums three times and (x
      // + y + 1)² puts its base in twice.
      if (exponent === 2 && isAlone && others.length === 0) square = [p!, q!];
      else sums.push(...Array<Expr>(exponent).fill(factor.b));
    } else coefficients.push(factor);
  }
  if (sums.length === 0 && !square) return null;
  const isPower = !square && factors.some(isSumPower);
  return { coefficient: simplifyProduct(coefficients), sums, square, isPower };
}

/** The terms on the board, kept in the places of the terms they came from. */
class Expansion extends Derivation {
  /**
   * A rewrite replaces the entry at its place and never adds or removes one, so places found at
   * the start stay valid.
   */
  private readonly slots: (readonly Expr[])[];

  constructor(start: Expr) {
    super(start);
    this.slots = termsOf(start).map((term) => [term]);
  }

  get terms(): readonly Expr[] {
    return this.slots.map((slot) => sumOf(slot));
  }

  /**
   * Builds the whole sum with other terms at one place and leaves the slots unchanged, so it can
   * also serve for a line of work that isn't the new state.
   */
  private with(place: number, terms: readonly Expr[]): Expr {
    return sumOf(this.slots.flatMap((slot, i) => (i === place ? terms : slot)));
  }

  rewrite(
    place: number,
    ruleKey: string,
    terms: readonly Expr[],
    details: { vars?: StepVars; work?: readonly Expr[] } = {},
  ): void {
    const { vars, work } = details;
    const after = this.with(place, terms);
    const shownWork = work && { work: this.with(place, work) };
    this.slots[place] = terms;
    this.step(ruleKey, after, { ...(vars && { vars }), ...shownWork, focus: sumOf(terms) });
  }
}

/** The terms of e, or e as one factor among those that still have to be multiplied in. */
function shownForm(coefficient: Expr, e: Expr, remaining: readonly Expr[]): readonly Expr[] {
  // With no factor in front or behind, the terms join the sum on the board without brackets.
  if (isExactOne(coefficient) && remaining.length === 0) return termsOf(e);
  const front = isExactOne(coefficient) ? [] : coefficient.k === "mul" ? coefficient.a : [coefficient];
  // Otherwise all of it stays a single term: coefficient 3, e = x² + 5·x + 6 and remaining x + 1
  // give 3·(x² + 5·x + 6)·(x + 1).
  return [productOf([...front, e, ...remaining])];
}

function squareBinomial(
  state: Expansion,
  place: number,
  coefficient: Expr,
  [p, q]: readonly [Expr, Expr],
): Expr {
  const squared = expandExpr(
    simplifySum([simplifyPower(p, twoExpr), simplifyProduct([twoExpr, p, q]), simplifyPower(q, twoExpr)]),
  );
  const middle = timesOf(twoExpr, parenIfNegative(p), parenIfNegative(q));
  // For (x − 3)² the work keeps 2·x·(−3) as a product, while squared is already x² − 6·x + 9.
  const written = sumOf([powOf(p, twoExpr), middle, powOf(q, twoExpr)]);
  const work = shownForm(coefficient, written, []);
  state.rewrite(place, "squareBinomial", shownForm(coefficient, squared, []), { work });
  // Returned without the coefficient, which expandSlot multiplies in afterwards.
  return squared;
}

function multiplySums(state: Expansion, place: number, coefficient: Expr, sums: readonly Expr[]): Expr {
  // Without a starting value, reduce takes the first sum as the product and begins at i = 1. A
  // single sum therefore comes back as it is and records no step: in 3·(x + 2) only the
  // coefficient is left to distribute.
  return sums.reduce((product, sum, i) => {
    const remaining = sums.slice(i + 1);
    const [left, right] = [termsOf(product), termsOf(sum)];
    // Each pair stays a term of its own: (x + 2)·(x + 3) gives x², 3·x, 2·x and 6. Combining
    // leaves three of these four, which is what triggers the combineLike step.
    const products = left.flatMap((a) => right.map((b) => mul(a, b)));
    const ruleKey = left.length === 2 && right.length === 2 ? "foil" : "distribute";
    state.rewrite(place, ruleKey, shownForm(coefficient, sumOf(products), remaining));
    const combined = simplifySum(products);
    if (termsOf(combined).length < products.length)
      state.rewrite(place, "combineLike", shownForm(coefficient, combined, remaining));
    return combined;
  });
}

/** 3·(−5), its sign in front: −2·x − 2·(−5). */
function writtenProduct(coefficient: Expr, term: Expr): Expr {
  const isNegative = looksNegative(coefficient);
  const product = timesOf(isNegative ? withoutMinus(coefficient) : coefficient, parenIfNegative(term));
  return isNegative ? productOf([minusOneExpr, product]) : product;
}

function expandSlot(
  state: Expansion,
  place: number,
  { coefficient, sums, square, isPower }: TermParts,
): void {
  // The factors have to be on the board one by one before the first two are multiplied: (x + 1)³
  // is shown as three brackets.
  if (isPower) state.rewrite(place, "writeFactors", shownForm(coefficient, sums[0]!, sums.slice(1)));
  const product = square
    ? squareBinomial(state, place, coefficient, square)
    : multiplySums(state, place, coefficient, sums);
  // With coefficient 1 the last rewrite has already put the finished terms into the slot.
  if (isExactOne(coefficient)) return;
  const terms = termsOf(expandExpr(mul(coefficient, product)));
  if (coefficient === minusOneExpr) state.rewrite(place, "distributeNegative", terms);
  else {
    // For 3 and x² + 5·x + 6 the work shows a product for each term, and terms holds 3·x² + 15·x +
    // 18.
    const work = termsOf(product).map((term) => writtenProduct(coefficient, term));
    state.rewrite(place, "distributeConst", terms, { vars: { value: toDisplayText(coefficient) }, work });
  }
}

/** Brackets within brackets, functions to be worked out. */
const isInvolved = (e: Expr): boolean =>
  containsKind(e, "fn") ||
  writtenTerms(e).some((term) =>
    writtenFactors(term).some((factor) => {
      // In (2·(x + 1) + 3)² the base has brackets of its own, which the steps here would not open
      // one by one.
      const base = factor.k === "pow" ? factor.b : factor;
      return base.k === "add" && needsDistribution(base);
    }),
  );

/** Multiplies out the products of sums, one pair of brackets after the other. */
export function explainExpand(e: Expr): Explanation | null {
  if (!isExactInput(e)) return null;
  // The engine's value of 3·(x+2) is multiplied out already.
  const start = isInvolved(e) ? tryExactValue(e) : cleanDisplayTree(e);
  const result = engineValue("expand", e);
  if (!start || !result || freeVars(start).length === 0) return null;
  const state = new Expansion(start);
  // The terms are read once, before the first rewrite, so the loop sees the starting terms and not
  // those that the steps produce.
  for (const [place, term] of state.terms.entries()) {
    const parts = expandTerm(term);
    if (parts) expandSlot(state, place, parts);
  }
  if (state.steps.length === 0) return null;
  if (!equivalent(state.state, result)) return null;
  // Like terms from different slots are still apart here, such as 3·x and x in (x + 1)·(x + 2) +
  // x. Either the last combineLike step ends at the result, or a closing step of that rule leads
  // there.
  if (state.steps.at(-1)!.ruleKey === "combineLike") state.endAt(result);
  else state.finish(result, "combineLike");
  return { category: "expand", problem: fnOf("expand", e), steps: state.steps, result };
}
