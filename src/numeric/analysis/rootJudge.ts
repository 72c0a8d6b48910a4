import { DecNum } from "../decimal.ts";
import { hasOnlyDoubles, withDoubts } from "../doubts.ts";
import { withDigits } from "../moreDigits.ts";

/** An equation's difference at x with so many digits. It fails where it has no real value. */
export type PreciseFunction = (x: DecNum, digits: number) => DecNum;

/** The root, nothing where there is none, or "doubles" where only a rule in doubles can tell. */
export type Verdict = DecNum | "doubles" | undefined;

/**
 * At first, then where a curve is too flat for them, at last where it is 0 all around. So many tell any two doubles apart,
 * and the library knows π to twice as many.
 */
const DIGITS = [60, 200, 480] as const;
const MOST_DIGITS = DIGITS[2];
/** More than any model shows. */
const ROOT_DIGITS = 28;
/** A part of x: a root is known when it is that close, or when f is 0 there but not this far beside it. */
const CLOSE = "1e-28";
const CLOSER = "1e-31";
/** What rounding may leave of a root at x itself, as a part of x. */
const ROUNDING = "1e-50";

/** The exponent of values that only something like e^(−x) has at the place of a double. */
const FADING = -1000;

/** Fewer than this is nothing on most models, and stands for 0 as a rule. */
const NEXT_TO_ZERO = 1e-99;

/** How far beside x the slope is looked at: at first as a part of x, then of the step before. */
const FIRST_REACH = "1e-20";
const NEXT_REACH = "1e-13";
/** The slope is right when it is looked at this much closer than the root is. */
const WITHIN_OFFSET = { best: "1e-3", most: 0.1, least: "1e-12" } as const;
const MOST_LOOKS = 5;
/** Seen from x, a root at 0 is no farther than this part of it, even that of the tenth root of x. */
const FARTHEST_OFFSET = 10;
/** Doubles find the place of the flattest roots to a few digits. What is farther away is another root, or none. */
const LONGEST_STEP = 0.1;
const MOST_STEPS = 20;
/** With so many more digits, rounding leaves far less than this part of what it left before. */
const ROUNDING_TEST = { digits: 20, part: "1e-10" } as const;
/** Where x lies just beyond the end of a curve, its values begin no farther than this from it. */
const NEAREST = [1, 3, 10, 100, 1e4, 1e6].flatMap((size) => [size * 1e-16, size * -1e-16]);

/**
 * Whether a place that a search in doubles proposes is a root, and the root with all its digits. Doubles can't tell a
 * root from a difference that has fallen off the last digit; the same equation with more digits can.
 */
export function judgeRoot(f: PreciseFunction, place: number): Verdict {
  const isTiny = place !== 0 && Math.abs(place) < NEXT_TO_ZERO;
  // Hundreds of digits would take their time.
  return (isTiny ? verdictAt(f, 0) : undefined) ?? verdictAt(f, place);
}

function verdictAt(f: PreciseFunction, place: number): Verdict {
  const power = place === 0 ? 0 : Math.abs(Math.floor(Math.log10(Math.abs(place))));
  let start = new DecNum(place);
  for (const least of DIGITS) {
    const digits = Math.min(MOST_DIGITS, least + 2 * power);
    const { result, onlyDoubles, hasVanished } = withDoubts(() =>
      withDigits(digits, () => new Approach((x) => f(x, digits)).from(start)),
    );
    if (onlyDoubles) return "doubles";
    if (result.kind === "root") return result.x.toSignificantDigits(ROOT_DIGITS);
    if (hasVanished) return undefined;
    const isWorthMore = result.kind === "flat" || (result.kind === "lost" && least === DIGITS[0]);
    if (isWorthMore) start = result.x;
    else if (!isRounding(f, start, digits)) return undefined;
  }
  return start.toSignificantDigits(ROOT_DIGITS);
}

/** Whether f is 0 at x but for what rounding leaves, as sin²x + cos²x − 1 is everywhere. */
function isRounding(f: PreciseFunction, x: DecNum, digits: number): boolean {
  const heightWith = (count: number): DecNum =>
    withDigits(count, () => valueAt((place) => f(place, count), x)?.abs() ?? new DecNum(Number.NaN));
  const height = heightWith(digits);
  const isLess = heightWith(digits + ROUNDING_TEST.digits).lte(height.times(ROUNDING_TEST.part));
  // As with a root, f has to be a function of x.
  return isLess && heightWith(digits).eq(height);
}

interface Place {
  readonly x: DecNum;
  readonly y: DecNum;
}

function valueAt(f: (x: DecNum) => DecNum, x: DecNum): DecNum | undefined {
  try {
    const y = f(x);
    return y.isFinite() ? y : undefined;
  } catch {
    return undefined;
  }
}

interface End {
  readonly x: DecNum;
  /** "flat" where f is 0 around x as well, "lost" where its digits were used up on the way. */
  readonly kind: "root" | "flat" | "lost" | "none";
}

/** What short distances beside x are measured by. On a wave far out, a small part of x is longer than the wave. */
export const sizeBeside = (x: DecNum): DecNum => (x.isZero() ? new DecNum(1) : DecNum.min(x.abs(), 1));

/** The way to a root by f/f′, which crosses 0 in a straight line at simple and flat roots and at the end of √x. */
class Approach {
  readonly #f: (x: DecNum) => DecNum;

  constructor(f: (x: DecNum) => DecNum) {
    this.#f = f;
  }

  from(start: DecNum): End {
    const first = this.#at(start) ?? this.#nearest(start);
    const none: End = { x: start, kind: "none" };
    if (!first || first.y.e < FADING) return none;
    const end = this.#walk(first);
    // A random number, or a program that goes on with what its last run left, is no function of x.
    return end.kind === "root" && !this.#at(first.x)?.y.eq(first.y) ? none : end;
  }

  #walk(start: Place): End {
    let at = start;
    let reach = sizeBeside(at.x).times(FIRST_REACH);
    for (let steps = 0; steps < MOST_STEPS; steps++) {
      if (at.y.isZero()) return this.#endAt(at.x);
      const failed: End = { x: at.x, kind: steps === 0 ? "none" : "lost" };
      const line = this.#lineAt(at, reach);
      if (!line) return this.#isKink(at) ? { x: at.x, kind: "root" } : failed;
      // At 0, where x has no digits, rounding may leave f some.
      if (at.x.isZero()) return line.offset.lte(ROUNDING) ? { x: at.x, kind: "root" } : failed;
      if (line.offset.lte(sizeBeside(at.x).times(CLOSE))) return { x: at.x.plus(line.step), kind: "root" };
      const next = this.#follow(at, line.step);
      // Each step brings a curve much nearer to 0, unless it has no root there.
      if (!next || next.y.abs().times(2).gt(at.y.abs())) return failed;
      reach = next.x.minus(at.x).abs().times(NEXT_REACH);
      at = next;
    }
    return { x: at.x, kind: "none" };
  }

  #at(x: DecNum): Place | undefined {
    const y = hasOnlyDoubles() ? undefined : valueAt(this.#f, x);
    return y && { x, y };
  }

  #nearest(x: DecNum): Place | undefined {
    for (const part of NEAREST) {
      const beside = this.#at(x.plus(x.times(part)));
      if (beside) return beside;
    }
    return undefined;
  }

  /** The size of f/f′, and the step to where its tangent crosses 0; nothing where that leads away from a root. */
  #lineAt({ x, y }: Place, reach: DecNum): { offset: DecNum; step: DecNum } | undefined {
    let distance = reach;
    for (let look = 1; look <= MOST_LOOKS; look++) {
      const [left, right] = [this.#at(x.minus(distance)), this.#at(x.plus(distance))];
      if (!left || !right) {
        // The curve ends beside x.
        distance = distance.times(1e-8);
        continue;
      }
      const rise = right.y.minus(left.y).div(2);
      if (rise.isZero()) return undefined;
      const step = y.times(distance).div(rise).neg();
      const offset = step.abs();
      const isWithin = distance.lte(offset.times(WITHIN_OFFSET.most));
      const sure = sizeBeside(x).times(distance.lte(sizeBeside(x).times(CLOSE)) ? CLOSE : ROUNDING);
      // Beside a jump or a cliff, a root seems to be near, but f is as high as around it.
      const isJump = !isWithin && DecNum.min(left.y.abs(), right.y.abs()).lte(y.abs().times(10));
      if (offset.lte(sure) && !isJump) return { offset, step };
      if (isWithin && distance.gte(offset.times(WITHIN_OFFSET.least))) {
        const bend = right.y.plus(left.y).minus(y.times(2));
        const slope = new DecNum(1).minus(y.times(bend).div(rise.times(rise)));
        return slope.isPos() ? { offset, step: step.div(slope) } : undefined;
      }
      if (offset.gt(x.abs().times(FARTHEST_OFFSET))) return undefined;
      distance = offset.times(WITHIN_OFFSET.best);
    }
    return undefined;
  }

  /**
   * Whether f turns back at 0 with an edge, as |x² − 2| does: so close to a root both sides rise alike, and no slope is
   * left. Beside the lowest point of a smooth curve the height falls with the square of the distance.
   */
  #isKink({ x, y }: Place): boolean {
    const heightBeside = (part: string): DecNum => {
      const distance = sizeBeside(x).times(part);
      const sides = [x.minus(distance), x.plus(distance)].flatMap((place) => this.#at(place)?.y.abs() ?? []);
      return sides.length === 2 ? DecNum.min(...sides) : new DecNum(0);
    };
    const near = heightBeside(CLOSER);
    return near.gt(y.abs().times(10)) && near.times(1e5).gt(heightBeside(CLOSE));
  }

  #follow(from: Place, step: DecNum): Place | undefined {
    if (step.abs().gt(from.x.abs().times(LONGEST_STEP))) {
      // Towards a root at 0 the steps would shrink for ever.
      const zero = step.isNeg() === from.x.isNeg() ? undefined : this.#at(new DecNum(0));
      return zero?.y.isZero() ? zero : undefined;
    }
    // Not quite to the end of a curve, should that lie before the next place.
    return this.#at(from.x.plus(step)) ?? this.#at(from.x.plus(step.times(0.99)));
  }

  #endAt(x: DecNum): End {
    const distance = sizeBeside(x).times(CLOSE);
    const beside = [x.minus(distance), x.plus(distance)].flatMap((place) => this.#at(place) ?? []);
    const isClear = beside.length > 0 && beside.every(({ y }) => !y.isZero());
    return { x, kind: isClear ? "root" : "flat" };
  }
}
