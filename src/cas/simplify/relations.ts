/*
 * Decides relations between constants and simplifies the logic built on them. A comparison is
 * reduced to the sign of the difference of its sides, which may be unknown; the relation is then
 * kept rather than guessed. Lists are compared element by element, and complex values can be told
 * equal or different but not ordered. Conjunctions, disjunctions and negations fold the truth
 * values that result.
 */
import { ratSign } from "../numbers/rational.ts";
import { casFail } from "../tree/errors.ts";
import {
  boolOf,
  type Expr,
  falseExpr,
  isZero,
  type LogicOperator,
  listOf,
  logicOf,
  notOf,
  type RelationOperator,
  relOf,
  trueExpr,
} from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { hasImaginary, isConstant } from "../tree/traversal.ts";
import { evalReal, numericSign } from "../values/evaluate.ts";
import { splitImaginary } from "./complexParts.ts";
import { subtract } from "./sum.ts";

const MIRROR = { "=": "=", "≠": "≠", "<": ">", ">": "<", "≤": "≥", "≥": "≤" } as const;

/** The operator when both sides change places, or are multiplied by a negative number. */
export function mirrored(op: RelationOperator): RelationOperator {
  return MIRROR[op];
}

/** The relation between the sums of the sides, or null when nothing follows about them. */
export function operatorOfSum(operators: readonly RelationOperator[]): RelationOperator | null {
  const others = operators.filter((op) => op !== "=");
  // Equations don't affect the outcome, so one other operator decides alone, and an empty list
  // counts as an equation.
  if (others.length < 2) return others[0] ?? "=";
  // One strict inequality makes the sum strict: < with ≤ gives <.
  if (others.every((op) => op === "<" || op === "≤")) return others.includes("<") ? "<" : "≤";
  if (others.every((op) => op === ">" || op === "≥")) return others.includes(">") ? ">" : "≥";
  // Opposite directions tell nothing, and neither do two ≠: 1 ≠ 2 and 2 ≠ 1 add up to 3 on both
  // sides.
  return null;
}

/**
 * The sign is that of the left side minus the right side.
 */
function holds(op: RelationOperator, sign: number): boolean {
  switch (op) {
    case "=":
      return sign === 0;
    case "≠":
      return sign !== 0;
    case "<":
      return sign < 0;
    case ">":
      return sign > 0;
    case "≤":
      return sign <= 0;
    case "≥":
      return sign >= 0;
  }
}

const FLOAT_TOLERANCE = 1e-12;

function signOfDifference(a: Expr, b: Expr): number | null {
  const difference = subtract(a, b);
  if (difference.k === "num") return ratSign(difference.q);
  if (difference.k !== "flt") return numericSign(difference);
  // The tolerance is relative to the larger side, so 0.1 + 0.2 equals 0.3 despite the rounding. An
  // infinite scale is excluded, because every difference would fall within it.
  const scale = Math.max(Math.abs(evalReal(a)), Math.abs(evalReal(b)));
  if (Number.isFinite(scale) && Math.abs(difference.v) <= FLOAT_TOLERANCE * scale) return 0;
  return Number.isNaN(difference.v) ? null : Math.sign(difference.v);
}

/** null while one of the parts can't be told from zero. */
function isComplexZero(x: Expr): boolean | null {
  const signs = splitImaginary(x).map((part) => (isZero(part) ? 0 : numericSign(part)));
  // One part that is surely not zero is enough, even if the sign of the other is unknown.
  if (signs.some((sign) => sign === 1 || sign === -1)) return false;
  return signs.includes(null) ? null : true;
}

/** A comparison of constants is decided; any other relation stays. */
export function simplifyRelation(op: RelationOperator, a: Expr, b: Expr): Expr {
  if (a.k === "list" || b.k === "list") {
    const length = [a, b].find((side) => side.k === "list")!.a.length;
    if (a.k === "list" && b.k === "list" && b.a.length !== length) casFail("Dimension mismatch");
    return listOf(
      Array.from({ length }, (_, i) =>
        simplifyRelation(op, a.k === "list" ? a.a[i]! : a, b.k === "list" ? b.a[i]! : b),
      ),
    );
  }
  // Identical sides settle = and ≠ even for symbols; x < x goes on and stays a relation.
  if ((op === "=" || op === "≠") && sameExpr(a, b)) return boolOf(op === "=");
  if (!isConstant(a) || !isConstant(b) || a.k === "mat" || b.k === "mat") return relOf(op, a, b);
  if (hasImaginary(a) || hasImaginary(b)) {
    const difference = subtract(a, b);
    // Equal imaginary parts cancel, so 1 + i < 2 + i is still decided below by the real
    // difference.
    if (hasImaginary(difference)) {
      const zero = isComplexZero(difference);
      if (zero === true) return boolOf(holds(op, 0));
      // Complex numbers have no order, so a difference that isn't zero decides just = and ≠.
      return zero === false && (op === "=" || op === "≠") ? boolOf(op === "≠") : relOf(op, a, b);
    }
  }
  const sign = signOfDifference(a, b);
  return sign === null ? relOf(op, a, b) : boolOf(holds(op, sign));
}

/** Flattens, drops what doesn't matter and repeats, and ends at the first operand that decides. */
export function simplifyLogic(op: LogicOperator, operands: readonly Expr[]): Expr {
  // True settles an "or" and false settles an "and"; the opposite value is dropped.
  const deciding = op === "or";
  const kept: Expr[] = [];
  for (const operand of operands.flatMap((each) =>
    each.k === "logic" && each.op === op ? each.a : [each],
  )) {
    if (operand.k === "bool") {
      if (operand.v === deciding) return operand;
    } else if (!kept.some((other) => sameExpr(other, operand))) kept.push(operand);
  }
  // With nothing left, the result is the neutral value: false for "or", true for "and".
  if (kept.length === 0) return deciding ? falseExpr : trueExpr;
  return kept.length === 1 ? kept[0]! : logicOf(op, kept);
}

export function simplifyNot(x: Expr): Expr {
  if (x.k === "bool") return boolOf(!x.v);
  // A double negation cancels out.
  return x.k === "not" ? x.a : notOf(x);
}
