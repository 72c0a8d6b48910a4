/*
 * Records on the board what is done to both sides of an equation at once. Each function reads the
 * current sides from board.state, writes the operation out in a work line and passes on the
 * finished equation that the caller supplies as after. The caller has to compute that result
 * itself, since nothing here compares it with the work line.
 */
import type { Rational } from "../../numbers/rational.ts";
import { looksNegative } from "../../simplify/numbers.ts";
import { negate } from "../../simplify/product.ts";
import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, isZero, numOf, sumOf } from "../../tree/expr.ts";
import type { Derivation } from "../derivation.ts";
import { fractionOf, groupOf, parenIfNegative, timesOf } from "../display/markers.ts";
import { equationOf, sidesOf } from "./sides.ts";

/** What a side holds, then the term behind it. */
export function appendTerm(side: Expr, term: Expr): Expr {
  // A side of 0 gives way to the term, and a sum is extended rather than nested: 2x+3 and -3 give
  // three items.
  return sumOf([...(isZero(side) ? [] : side.k === "add" ? side.a : [side]), term]);
}

/** Adds a term to both sides; one that reads negative is subtracted. */
export function addToBoth(board: Derivation, term: Expr, after: Expr, focus: Expr): void {
  const [left, right] = sidesOf(board.state);
  // For 2x+3=7 the term is -3: the rule becomes subtractBoth with the value 3, while the work line
  // still appends -3.
  const isSubtracted = looksNegative(term);
  board.step(isSubtracted ? "subtractBoth" : "addBoth", after, {
    vars: { value: toDisplayText(isSubtracted ? negate(term) : term) },
    work: equationOf(appendTerm(left, term), appendTerm(right, term)),
    focus,
  });
}

export function divideBoth(board: Derivation, divisor: Rational, after: Expr, focus?: Expr): void {
  const [left, right] = sidesOf(board.state);
  const number = numOf(divisor);
  board.step("divideBoth", after, {
    vars: { value: toDisplayText(number) },
    work: equationOf(fractionOf(left, number), fractionOf(right, number)),
    ...(focus && { focus }),
  });
}

/** Multiplies both sides by what clears the fractions. */
export function multiplyBoth(board: Derivation, factor: Rational, after: Expr): void {
  const [left, right] = sidesOf(board.state);
  const number = numOf(factor);
  // A sum is bracketed as a whole, so that the factor applies to all its terms.
  const multiplied = (side: Expr): Expr =>
    timesOf(number, side.k === "add" ? groupOf(side) : parenIfNegative(side));
  board.step("multiplyBoth", after, {
    vars: { value: toDisplayText(number) },
    work: equationOf(multiplied(left), multiplied(right)),
  });
}
