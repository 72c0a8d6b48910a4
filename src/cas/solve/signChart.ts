import { floatToRational } from "../numbers/decimals.ts";
import { ratToNumber } from "../numbers/rational.ts";
import { simplifyLogic, simplifyRelation } from "../simplify/relations.ts";
import { casFail } from "../tree/errors.ts";
import { type Expr, exactNum, falseExpr, numOf, relOf, sym, trueExpr } from "../tree/expr.ts";
import { evalReal } from "../values/evaluate.ts";

/** An exact number strictly between two ends, either of which may be infinite. It is as short as possible. */
export function testPoint(left: number, right: number): Expr {
  // An end that no double holds, such as −e^(e^12), leaves nothing to choose from.
  if (left === Number.POSITIVE_INFINITY || right === Number.NEGATIVE_INFINITY) casFail("Too complex");
  if (left === Number.NEGATIVE_INFINITY && right === Number.POSITIVE_INFINITY) return exactNum(0);
  if (left === Number.NEGATIVE_INFINITY)
    return exactNum(Math.floor(right - Math.max(1, Math.abs(right) / 8)));
  if (right === Number.POSITIVE_INFINITY) return exactNum(Math.ceil(left + Math.max(1, Math.abs(left) / 8)));
  const middle = left + (right - left) / 2;
  for (let denominator = 1; denominator <= 1e15; denominator *= 10) {
    const fraction = floatToRational(middle, denominator);
    if (fraction === null) break;
    const value = ratToNumber(fraction);
    if (value > left && value < right) return numOf(fraction);
  }
  return exactDouble(middle);
}

/** The fraction that a double is exactly. */
function exactDouble(v: number): Expr {
  let scaled = v;
  let denominator = 1n;
  while (!Number.isInteger(scaled)) {
    scaled *= 2;
    denominator *= 2n;
  }
  return exactNum(BigInt(scaled), denominator);
}

/** The ends of the open intervals between points in ascending order. */
export function intervalsBetween(points: readonly Expr[]): [left: number, right: number][] {
  const values = points.map((point) => evalReal(point));
  const ends = [Number.NEGATIVE_INFINITY, ...values, Number.POSITIVE_INFINITY];
  return ends.slice(1).map((right, k) => [ends[k]!, right]);
}

interface Piece {
  readonly start: number;
  readonly condition: Expr;
}

/**
 * The condition on x that holds on the flagged intervals between the points and at the flagged points.
 * Single solutions inside other intervals are joined in.
 */
export function buildIntervals(
  x: string,
  points: readonly Expr[],
  intervalFlags: readonly boolean[],
  pointFlags: readonly boolean[],
  extraPoints: readonly Expr[] = [],
): Expr {
  const variable = sym(x);
  const isSolution = (place: number): boolean =>
    (place % 2 === 0 ? intervalFlags[place / 2] : pointFlags[(place - 1) / 2]) === true;
  const pieces: Piece[] = extraPoints.map((point) => ({
    start: evalReal(point),
    condition: simplifyRelation("=", variable, point),
  }));
  const last = 2 * points.length;
  for (let from = 0; from <= last; from++) {
    if (!isSolution(from)) continue;
    let to = from;
    while (to < last && isSolution(to + 1)) to++;
    pieces.push(makePiece(variable, points, from, to));
    from = to;
  }
  if (pieces.length === 0) return falseExpr;
  pieces.sort((a, b) => (a.start === b.start ? 0 : a.start - b.start));
  return simplifyLogic(
    "or",
    pieces.map(({ condition }) => condition),
  );
}

/** Places count intervals and points alternately: interval 0, point 0, interval 1, … */
function makePiece(variable: Expr, points: readonly Expr[], from: number, to: number): Piece {
  const first = from === 0 ? null : points[Math.ceil(from / 2) - 1]!;
  const start = first === null ? Number.NEGATIVE_INFINITY : evalReal(first);
  if (from === to && from % 2 === 1) return { start, condition: simplifyRelation("=", variable, first!) };
  const bounds: Expr[] = [];
  if (first !== null) bounds.push(relOf(from % 2 === 1 ? "≥" : ">", variable, first));
  if (to < 2 * points.length)
    bounds.push(relOf(to % 2 === 1 ? "≤" : "<", variable, points[Math.floor(to / 2)]!));
  return { start, condition: bounds.length === 0 ? trueExpr : simplifyLogic("and", bounds) };
}
