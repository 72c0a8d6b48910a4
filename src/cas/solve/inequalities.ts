import { autoSimplify } from "../simplify/autoSimplify.ts";
import { mirrored, simplifyLogic, simplifyNot, simplifyRelation } from "../simplify/relations.ts";
import { subtract } from "../simplify/sum.ts";
import { attempt } from "../tree/errors.ts";
import { type Expr, exactNum, type RelationOperator, trueExpr, zeroExpr } from "../tree/expr.ts";
import { freeVars, hasImaginary, isConstant } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";
import { weakSign } from "../values/range.ts";
import { realOnly, type SolveOptions } from "./answer.ts";
import { asAbsoluteValues } from "./asAbsoluteValues.ts";
import { membersBetween, sortRoots } from "./families.ts";
import { halvesOf } from "./halves.ts";
import { domainBoundaries, domainOk, isDefinedAt, signAt } from "./realDomain.ts";
import { signChanges } from "./signChanges.ts";
import { buildIntervals, intervalsBetween, testPoint } from "./signChart.ts";
import { changesSign } from "./signSamples.ts";

/** A relation other than "=" occurs among the conditions. */
export function isInequality(e: Expr): boolean {
  if (e.k === "rel") return e.op !== "=";
  if (e.k === "not") return isInequality(e.a);
  return e.k === "logic" && e.a.some(isInequality);
}

/** The parts of an "and" or a list, or the condition itself. */
export function conjuncts(e: Expr): readonly Expr[] {
  return e.k === "list" || (e.k === "logic" && e.op === "and") ? e.a.flatMap(conjuncts) : [e];
}

/** The numbers between which a condition keeps x. */
export function variableBounds(condition: Expr, x: string): [lo: number, hi: number] {
  let lo = Number.NEGATIVE_INFINITY;
  let hi = Number.POSITIVE_INFINITY;
  for (const each of conjuncts(condition)) {
    if (each.k !== "rel" || each.op === "=" || each.op === "≠") continue;
    const isTurned = each.b.k === "sym" && each.b.s === x;
    const [side, bound] = isTurned ? [each.b, each.a] : [each.a, each.b];
    if (side.k !== "sym" || side.s !== x || !isConstant(bound)) continue;
    const value = evalReal(bound);
    const op = isTurned ? mirrored(each.op) : each.op;
    if (op === "<" || op === "≤") hi = Math.min(hi, value);
    else lo = Math.max(lo, value);
  }
  return [lo, hi];
}

/** Whether a condition holds at a place. "undefined" is neither true nor false: √x < 2 for x = −1. */
type Truth = boolean | "undefined";
/** `domain` tells whether an expression has a value there: next to a place, too, or only at the place itself. */
type Test = (place: Expr, domain: (e: Expr, x: string, place: Expr) => boolean) => Truth;

const isDefinedAround = (e: Expr, x: string, place: Expr): boolean => domainOk(e, x, place) === true;

/** sin(x) ≤ 1 is true and sin(x) > 1 false everywhere, though both sides meet again and again. */
export function truthOfSide(op: RelationOperator, side: -1 | 1 | null): boolean | null {
  if (side === null) return null;
  if (op === (side === 1 ? "≥" : "≤")) return true;
  return op === (side === 1 ? "<" : ">") ? false : null;
}

class ConditionReader {
  readonly points: Expr[] = [];
  private readonly x: string;
  private readonly bounds: readonly [lo: number, hi: number];
  private readonly options: SolveOptions;

  constructor(condition: Expr, x: string) {
    this.x = x;
    this.bounds = variableBounds(condition, x);
    const [lo, hi] = this.bounds;
    this.options = Number.isFinite(hi - lo) ? { ...realOnly, within: { x, lo, hi } } : realOnly;
  }

  /** Collects the places where the truth may change; null when they aren't all known. */
  read(condition: Expr): Test | null {
    switch (condition.k) {
      case "bool":
        return () => condition.v;
      case "not": {
        const test = this.read(condition.a);
        return test && ((place, domain) => negateTruth(test(place, domain)));
      }
      case "logic": {
        const tests = condition.a.map((operand) => this.read(operand));
        if (tests.includes(null)) return null;
        const isOr = condition.op === "or";
        return (place, domain) =>
          joinTruths(
            tests.map((test) => test!(place, domain)),
            isOr,
          );
      }
      case "rel": {
        const difference = autoSimplify(subtract(condition.a, condition.b));
        return hasImaginary(difference)
          ? this.readHalves(condition.op, difference)
          : this.readRelation(condition.op, asAbsoluteValues(difference, this.x));
      }
      default:
        return null;
    }
  }

  /** Only real numbers can be compared: x² + i·x < 4 holds for x = 0. */
  private readHalves(op: RelationOperator, difference: Expr): Test | null {
    const halves = freeVars(difference).every((name) => name === this.x) ? halvesOf(difference) : null;
    if (halves === null) return null;
    const [re, im] = halves.map((half, i) =>
      simplifyRelation(i === 0 && op !== "≠" ? op : "=", half, zeroExpr),
    );
    const both = simplifyLogic("and", [re!, im!]);
    return this.read(op === "≠" ? simplifyNot(both) : both);
  }

  /** The zeros of a cube root and of what stands beside it may lie nearer than doubles do. */
  private missesPlace(difference: Expr, places: readonly Expr[]): boolean {
    const [lo, hi] = this.bounds;
    return intervalsBetween(sortRoots(places)).some(([left, right]) =>
      changesSign(difference, this.x, Math.max(left, lo), Math.min(right, hi)),
    );
  }

  /** Whether a·x > 0 holds for x > 0 or for x < 0, only a tells. */
  private dependsOnLetters(difference: Expr, places: readonly Expr[], truth: boolean | null): boolean {
    const { x } = this;
    if (freeVars(difference).every((name) => name === x)) return false;
    return intervalsBetween(sortRoots(places)).some(([left, right]) => {
      const place = testPoint(left, right);
      const isDefined = domainOk(difference, x, place);
      return isDefined === null || (isDefined && truth === null && signAt(difference, x, place) === null);
    });
  }

  private readRelation(op: RelationOperator, difference: Expr): Test | null {
    const { x, options } = this;
    const truth = truthOfSide(op, weakSign(difference));
    const places =
      truth === null ? signChanges(difference, x, 0, options) : domainBoundaries(difference, x, options);
    if (places === null) return null;
    const own: Expr[] = [];
    for (const place of places) {
      const members = isConstant(place) ? [place] : membersBetween(place, this.bounds);
      if (members === null) return null;
      own.push(...members);
    }
    this.points.push(...own);
    if (this.dependsOnLetters(difference, own, truth)) return null;
    if (truth === null && this.missesPlace(difference, own)) return null;
    return (place, domain) => {
      if (!domain(difference, x, place)) return "undefined";
      if (truth !== null) return truth;
      const sign = signAt(difference, x, place);
      return sign === null ? "undefined" : simplifyRelation(op, exactNum(sign), zeroExpr) === trueExpr;
    };
  }
}

const negateTruth = (truth: Truth): Truth => (truth === "undefined" ? truth : !truth);

function joinTruths(truths: readonly Truth[], isOr: boolean): Truth {
  if (truths.includes(isOr)) return isOr;
  return truths.includes("undefined") ? "undefined" : !isOr;
}

/** The values of x for which a combination of relations holds, as a condition on x; null when undecided. */
export function solveCondition(condition: Expr, x: string): Expr | null {
  return attempt(() => {
    const reader = new ConditionReader(condition, x);
    const test = reader.read(condition);
    if (test === null) return null;
    const points = sortRoots(reader.points);
    return buildIntervals(
      x,
      points,
      intervalsBetween(points).map(([left, right]) => test(testPoint(left, right), isDefinedAround) === true),
      points.map((point) => test(point, isDefinedAt) === true),
    );
  });
}
