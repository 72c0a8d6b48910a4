import {
  DecNum,
  extrapolateDerivative,
  isCalcError,
  leftoverInUse,
  raiseCalcError,
  sizeBeside,
  withDigits,
  withDoubts,
} from "../../../numeric/index.ts";
import type { DecimalFunction } from "./functionOfX.ts";

/** The curve around the point whose slope is wanted. */
interface Surroundings {
  /** What distances are measured by. */
  readonly size: DecNum;
  readonly height: DecNum;
  /** How much higher the curve is at a distance to the right. Subtracted in doubles, a great height would hide it. */
  readonly rise: DecimalFunction;
}

/** A line through two points of the curve, as far to the left as to the right. */
interface Secant {
  readonly slope: number;
  readonly difference: DecNum;
  /** How far the curve leaves the line between them. */
  readonly bend: DecNum;
}

const SAME_SLOPE = 1e-11;
/** Both sides of an extremum rise alike, also where x has only 14 digits of its place, as of π/2. */
const SAME_RISE = 0.01;
/** What is less beside the height is known to too few of its digits. */
const clearRise = leftoverInUse(13);
const POLE_KINDS: readonly string[] = ["DIVIDE BY 0", "OVERFLOW"];
/** Beside a real height these mean that the curve ends, as √X does at 0. */
const GAP_KINDS: readonly string[] = [...POLE_KINDS, "NONREAL ANS", "DATA TYPE"];

/** So many digits tell the slope of any curve right beside x, where no pole, jump or end of the domain comes between. */
const DIGITS = 60;

/** The derivative of f at x. It fails where the curve has no slope. */
export function nsDerivative(f: DecimalFunction, x: DecNum): number {
  const { result: height, onlyDoubles } = withDoubts(() => heightAt(f, x));
  if (!onlyDoubles) {
    const slope = withDigits(DIGITS + Math.max(0, x.e), () => exactSlope(f, x));
    if (slope !== undefined) return slope;
  }
  return slopeOfDoubles(surroundings(f, x, height, x.isZero() ? new DecNum(1) : x.abs()), x);
}

const surroundings = (f: DecimalFunction, x: DecNum, height: DecNum, size: DecNum): Surroundings => ({
  size,
  height,
  rise: (distance) => f(x.plus(distance)).minus(height),
});

function exactSlope(f: DecimalFunction, x: DecNum): number | undefined {
  const around = surroundings(f, x, f(x), sizeBeside(x));
  const slope = slopeBeside(around, "1e-11");
  if (slope !== undefined) return slope;
  if (isJump(around)) raiseCalcError("DOMAIN");
  // A pulse of nanoseconds that begins at 0 is over before the first distance.
  return slopeBeside(around, "1e-16") ?? slopeBeside(around, "1e-22");
}

/** Integrals and other functions that are computed in doubles need longer steps. */
function slopeOfDoubles(around: Surroundings, x: DecNum): number {
  const slope = slopeBeside(around, "1e-11");
  if (slope !== undefined && isSameFarther(around, slope)) return slope;
  if (isJump(around)) raiseCalcError("DOMAIN");
  try {
    return slopeAround(around, x.toNumber());
  } catch (thrown) {
    // A pulse of nanoseconds that begins at 0 is over before any longer step.
    const closer = slope ?? slopeBeside(around, "1e-16") ?? slopeBeside(around, "1e-22");
    if (closer === undefined) return failWithout(GAP_KINDS, thrown);
    return isTakenBack(around, closer) ? 0 : closer;
  }
}

function heightAt(f: DecimalFunction, x: DecNum): DecNum {
  try {
    return f(x);
  } catch (thrown) {
    return failWithout(POLE_KINDS, thrown);
  }
}

/** Fails with "DOMAIN" instead of the kinds that only say why there is no slope. */
function failWithout(kinds: readonly string[], thrown: unknown): never {
  if (isCalcError(thrown) && kinds.includes(thrown.kind)) raiseCalcError("DOMAIN");
  throw thrown;
}

function secant({ size, rise }: Surroundings, part: DecNum | string): Secant {
  const distance = size.times(part);
  const [right, left] = [rise(distance), rise(distance.neg())];
  const difference = right.minus(left);
  return {
    slope: difference.div(distance.times(2)).toNumber(),
    difference,
    bend: right.plus(left).abs(),
  };
}

/** What a look at the curve tells, or the other answer where it has a gap on the way. */
function unlessGap<Answer>(otherwise: Answer, look: () => Answer): Answer {
  try {
    return look();
  } catch {
    return otherwise;
  }
}

/** At the turning point of x³, and of x·|x|, the curve gets flatter and flatter. */
const isMuchFlatter = (near: Secant, far: Secant): boolean =>
  near.slope !== 0 && Math.abs(near.slope) < Math.abs(far.slope) / 100;

/** The slope in which a short distance and a much shorter one agree. */
function slopeBeside(around: Surroundings, part: string): number | undefined {
  return unlessGap(undefined, () => {
    const far = secant(around, part);
    const near = secant(around, new DecNum(part).times("1e-4"));
    const height = around.height.abs();
    const risesAlike = far.difference.abs().lt(far.bend.times(SAME_RISE)) && far.bend.lt(height);
    // What only rounding bends stays as large, or is gone.
    if (risesAlike && near.bend.isPos() && near.bend.lt(far.bend.div(100))) return 0;
    if (isMuchFlatter(near, far) && isMuchFlatter(far, secant(around, new DecNum(part).times("1e4"))))
      return 0;
    const isClear = far.difference.abs().gt(height.times(clearRise()));
    const isSame = Math.abs(far.slope - near.slope) <= SAME_SLOPE * Math.abs(near.slope);
    return isClear && isSame ? far.slope : undefined;
  });
}

/**
 * Whether longer steps lead to the same slope. What they miss it by falls to a hundredth with a tenth of the
 * distance; but parts of f that are computed in doubles don't move right beside x, and are missing for good.
 */
function isSameFarther(around: Surroundings, slope: number): boolean {
  return unlessGap(false, () => {
    const [far, near] = [secant(around, "1e-6").slope - slope, secant(around, "1e-7").slope - slope];
    return Math.abs(far) <= 1e-10 * Math.abs(slope) || Math.abs(near / far - 0.01) < 0.003;
  });
}

/** Whether what f rises right beside x is cancelled by an integral, which doesn't move there yet. */
const isTakenBack = (around: Surroundings, slope: number): boolean =>
  unlessGap(false, () => Math.abs(secant(around, "1e-11").slope) < Math.abs(slope) / 10);

/** Whether the curve makes a step at x. Long steps over a staircase would find the slope of its ramp. */
function isJump(around: Surroundings): boolean {
  return unlessGap(false, () => {
    const across = (part: string): DecNum => secant(around, part).difference;
    const step = across("1e-9");
    const staysAlike = ["1e-10", "1e-11"].every((part) =>
      across(part).minus(step).abs().lt(step.abs().times(0.01)),
    );
    if (!staysAlike) return false;
    const beside = around.height.plus(around.rise(around.size.times("1e-3")));
    return step.abs().gt(DecNum.max(around.height.abs(), beside.abs()).times(1e-9));
  });
}

/** Whether x is so close to a pole that everything else looks flat from there. */
function isBesidePole({ size, height, rise }: Surroundings): boolean {
  return ["1e-4", "-1e-4"].every((part) => {
    const beside = height.plus(rise(size.times(part)));
    return beside.abs().lt(height.abs().div(2));
  });
}

/**
 * What a slope can be, judged by two short secants. Long steps over a wave, or over a narrow pole, can agree with
 * one another in a slope that isn't there.
 */
function slopeRange(around: Surroundings): (slope: number) => boolean {
  const isAnything = (_slope: number): boolean => true;
  return unlessGap(isAnything, () => {
    const [far, near] = [secant(around, "1e-4").slope, secant(around, "1e-5").slope];
    const rounding = around.height.abs().div(around.size).toNumber() * 1e-8;
    const tolerance = 4 * Math.abs(far - near) + rounding;
    return (slope) => Math.abs(slope - near) <= tolerance;
  });
}

/**
 * The slope of functions that are computed in doubles, and of places so flat that nothing moves beside them.
 * Steps shrink until none reaches past a pole, a jump or an end of the domain.
 */
function slopeAround(around: Surroundings, x: number): number {
  if (isBesidePole(around)) raiseCalcError("DOMAIN");
  const rise = (distance: number): number => around.rise(new DecNum(distance)).toNumber();
  const height = Math.abs(around.height.toNumber());
  const steps =
    x === 0 ? [0.1] : [10, 2, 4, 8, 16, 32, 64, 512, 4096, 32768].map((part) => Math.abs(x) / part);
  // A small x can also be a place near 0 on a curve of ordinary size.
  if (x !== 0 && Math.abs(x) < 1) steps.unshift(0.1);

  const isPossible = slopeRange(around);
  let best = { value: 0, error: Number.POSITIVE_INFINITY };
  let isLevel = false;
  let failure: unknown;
  for (const step of steps) {
    try {
      const { value, error } = extrapolateDerivative(rise, 0, step);
      if (!isPossible(value)) continue;
      const steepness = Math.min(Math.abs(rise(step)), Math.abs(rise(-step))) / step;
      const isFlat = Math.abs(value) <= Math.max(100 * error, 1e-12 * steepness);
      if (isFlat && error < 1e-8 * steepness) return 0;
      isLevel ||= isFlat && error * step <= 1e-12 * height;
      // Over short steps rounding agrees with itself by chance, so it counts as an error as well.
      const relativeError = (error + (1e-14 * height) / step) / Math.abs(value);
      if (error <= 1e-5 * Math.abs(value) && relativeError < best.error)
        best = { value, error: relativeError };
      if (best.error <= 1e-9) break;
    } catch (thrown) {
      failure = thrown;
    }
  }
  if (best.value !== 0 || isLevel) return best.value;
  throw failure ?? raiseCalcError("DOMAIN");
}
