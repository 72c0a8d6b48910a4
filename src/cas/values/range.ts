import { ratToNumber } from "../numbers/rational.ts";
import { type End, type Range, rangeOfSymbol } from "../tree/assumedSymbol.ts";
import { type Expr, eExpr, type FnNode, type PowNode } from "../tree/expr.ts";
import { isConstant } from "../tree/traversal.ts";
import { evalReal, numericSign } from "../values/evaluate.ts";
import { fromRadians } from "./angles.ts";

const end = (at: number, isOpen = !Number.isFinite(at)): End => ({ at, isOpen });
const range = (lo: number, hi: number): Range => ({ lo: end(lo), hi: end(hi) });
const anything = range(Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY);

function smaller(a: End, b: End): End {
  if (a.at !== b.at) return a.at < b.at ? a : b;
  return a.isOpen ? b : a;
}

function larger(a: End, b: End): End {
  if (a.at !== b.at) return a.at > b.at ? a : b;
  return a.isOpen ? b : a;
}

/** Relative size of what rounding leaves where two ends cancel. */
const ROUNDING = 1e-15;

function plus(a: End, b: End): End {
  const sum = a.at + b.at;
  const isRounding = Math.abs(sum) < ROUNDING * Math.abs(a.at);
  return end(isRounding ? 0 : sum, a.isOpen || b.isOpen);
}

function times(a: End, b: End): End {
  if (a.at !== 0 && b.at !== 0) return end(a.at * b.at, a.isOpen || b.isOpen);
  const isReached = (a.at === 0 && !a.isOpen) || (b.at === 0 && !b.isOpen);
  return end(0, !isReached);
}

function product(a: Range, b: Range): Range {
  const corners = [times(a.lo, b.lo), times(a.lo, b.hi), times(a.hi, b.lo), times(a.hi, b.hi)];
  return { lo: corners.reduce(smaller), hi: corners.reduce(larger) };
}

function map({ lo, hi }: Range, rising: (x: number) => number): Range {
  const image = { lo: end(rising(lo.at), lo.isOpen), hi: end(rising(hi.at), hi.isOpen) };
  return Number.isNaN(image.lo.at) || Number.isNaN(image.hi.at) ? anything : image;
}

const mirror = ({ lo, hi }: Range): Range => ({ lo: end(-hi.at, hi.isOpen), hi: end(-lo.at, lo.isOpen) });

function size(a: Range): Range {
  if (a.lo.at >= 0) return a;
  if (a.hi.at <= 0) return mirror(a);
  return { lo: end(0), hi: larger(end(-a.lo.at, a.lo.isOpen), a.hi) };
}

/** The part of a range on which a function is defined; null when there is none. */
function clip({ lo, hi }: Range, least: number, most: number): Range | null {
  if (hi.at < least || lo.at > most) return null;
  return { lo: larger(lo, end(least)), hi: smaller(hi, end(most)) };
}

function reciprocal(a: Range): Range {
  if (a.lo.at < 0) return a.hi.at <= 0 ? mirror(reciprocal(mirror(a))) : anything;
  // The lower end may be −0, whose reciprocal is −∞.
  const hi = 1 / Math.abs(a.lo.at);
  return { lo: end(1 / a.hi.at, a.hi.isOpen), hi: end(hi, a.lo.isOpen || a.lo.at === 0) };
}

const quarterTurn = (): number => fromRadians(Math.PI / 2);
const rising = new Map<string, (x: number) => number>([
  ["sinh", Math.sinh],
  ["asinh", Math.asinh],
  ["tanh", Math.tanh],
]);

/** Rising functions that give angles, with the part of the line where they are defined. */
const angles = new Map<string, readonly [inRadians: (x: number) => number, least: number, most: number]>([
  ["asin", [Math.asin, -1, 1]],
  ["atan", [Math.atan, Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY]],
]);

/** Bounds for the values that a tree takes where it is real, with what is known about some symbols. */
class RangeReader {
  /** Some part has no real value, so the whole has none. */
  isNowhereReal = false;
  private readonly known: ReadonlyMap<string, Range>;

  constructor(known: ReadonlyMap<string, Range>) {
    this.known = known;
  }

  of(e: Expr): Range {
    if (isConstant(e)) {
      const value = evalReal(e);
      return Number.isNaN(value) ? anything : range(value, value);
    }
    switch (e.k) {
      case "sym":
        return this.known.get(e.s) ?? rangeOfSymbol(e) ?? anything;
      case "add":
        return e.a
          .map((term) => this.of(term))
          .reduce((a, b) => ({ lo: plus(a.lo, b.lo), hi: plus(a.hi, b.hi) }));
      case "mul":
        return e.a.map((factor) => this.of(factor)).reduce(product);
      case "pow":
        return this.ofPower(e);
      case "fn":
        return this.ofCall(e);
      default:
        return anything;
    }
  }

  /** Only what isn't negative has a real root or logarithm. */
  private notNegative(a: Range): Range {
    if (a.hi.at < 0) this.isNowhereReal = true;
    return a.lo.at >= 0 ? a : a.hi.at < 0 ? anything : { lo: end(0), hi: a.hi };
  }

  private ofPower({ b, e }: PowNode): Range {
    if (e.k === "num") {
      const exponent = Math.abs(ratToNumber(e.q));
      let base = this.of(b);
      if (e.q.d % 2n === 0n) base = this.notNegative(base);
      else if (e.q.n % 2n === 0n) base = size(base);
      const power = map(base, (x) => Math.sign(x) * Math.abs(x) ** exponent);
      return e.q.n < 0n ? reciprocal(power) : power;
    }
    const log = b === eExpr ? 1 : isConstant(b) ? Math.log(evalReal(b)) : Number.NaN;
    if (Number.isNaN(log)) return anything;
    const exponent = this.of(e);
    return map(log < 0 ? mirror(exponent) : exponent, (x) => Math.exp(x * Math.abs(log)));
  }

  private ofAngle(a: Range, inRadians: (x: number) => number, least: number, most: number): Range {
    const unit = quarterTurn() / (Math.PI / 2);
    const inside = clip(a, least, most);
    if (inside === null) this.isNowhereReal = true;
    return map(inside ?? { lo: end(least), hi: end(most) }, (t) => inRadians(t) * unit);
  }

  private ofCall({ f, a: [x, second] }: FnNode): Range {
    if (x === undefined) return anything;
    const rule = rising.get(f);
    if (rule) return map(this.of(x), rule);
    const angle = angles.get(f);
    if (angle) return this.ofAngle(this.of(x), ...angle);
    switch (f) {
      case "sin":
      case "cos":
      case "sign":
        return range(-1, 1);
      case "abs":
        return size(this.of(x));
      case "ln":
        return map(this.notNegative(this.of(x)), Math.log);
      case "log":
        return second === undefined ? map(this.notNegative(this.of(x)), Math.log10) : anything;
      case "cosh":
        return map(size(this.of(x)), Math.cosh);
      case "acosh":
        return range(0, Number.POSITIVE_INFINITY);
      case "acos": {
        const { lo, hi } = mirror(this.ofAngle(this.of(x), Math.asin, -1, 1));
        return { lo: plus(lo, end(quarterTurn())), hi: plus(hi, end(quarterTurn())) };
      }
      default:
        return anything;
    }
  }
}

const ofAnyNumbers = new RangeReader(new Map());

/** Below it a bound may be nothing but rounding. */
const NOISE = 1e-12;

const isAbove = ({ at, isOpen }: End): boolean => at > NOISE || (at === 0 && isOpen);

const signOfRange = ({ lo, hi }: Range): -1 | 1 | null =>
  isAbove(lo) ? 1 : isAbove(end(-hi.at, hi.isOpen)) ? -1 : null;

/**
 * The sign that a tree has for all real values of its symbols, or null.
 * For a constant this is its sign; x² + 1 is positive; nothing is known about x.
 */
export function provenSign(e: Expr): -1 | 0 | 1 | null {
  return isConstant(e) ? numericSign(e) : signOfRange(ofAnyNumbers.of(e));
}

const REACHES = [2, 5, 10, 20, 50, 100, 200, 500, 1000];

/** Even the fifth power of a place out there is a double. */
const FARTHEST = 1e60;
/** From the beginning of a stretch to its end. On longer ones, too many values of two terms meet. */
const STRETCH = 1.25;

/** How far e stays away from zero. */
function distanceFromZero(e: Expr, x: string, known: Range): number {
  const reader = new RangeReader(new Map([[x, known]]));
  const { lo, hi } = reader.of(e);
  return reader.isNowhereReal ? Number.POSITIVE_INFINITY : Math.max(0, lo.at, -hi.at);
}

/**
 * Whether e has no zero from a place on. Both terms of x² − x·cos(x) are unbounded, but on each stretch one outgrows
 * the other.
 */
function hasNoZeroBeyond(e: Expr, x: string, distance: number, side: (far: Range) => Range): boolean {
  if (hasNoZeroIn(e, x, side(range(distance, Number.POSITIVE_INFINITY)))) return true;
  let [before, last] = [0, 0];
  for (let from = distance; from < FARTHEST; from *= STRETCH) {
    [before, last] = [last, distanceFromZero(e, x, side(range(from, STRETCH * from)))];
    if (!(last > NOISE)) return false;
  }
  // ln(x) + sin(x) − 150 comes nearer to zero all the way, and reaches it farther out.
  return last > before || last === Number.POSITIVE_INFINITY;
}

/** A distance from 0 beyond which e has no zero, or null. */
export function reachOfZeros(e: Expr, x: string): number | null {
  const sides = [(far: Range) => far, mirror];
  return REACHES.find((distance) => sides.every((side) => hasNoZeroBeyond(e, x, distance, side))) ?? null;
}

/** Whether e has no zero strictly between two places. */
export function hasNoZeroBetween(e: Expr, x: string, left: number, right: number): boolean {
  return hasNoZeroIn(e, x, { lo: end(left, true), hi: end(right, true) });
}

function hasNoZeroIn(e: Expr, x: string, known: Range): boolean {
  const reader = new RangeReader(new Map([[x, known]]));
  return signOfRange(reader.of(e)) !== null || reader.isNowhereReal;
}

/** 1 when the tree is never negative, −1 when it is never positive: −1 − sin(x) only touches zero. */
export function weakSign(e: Expr): -1 | 1 | null {
  const { lo, hi } = ofAnyNumbers.of(e);
  return lo.at >= 0 ? 1 : hi.at <= 0 ? -1 : null;
}
