import type { RealFunction } from "../analysis/index.ts";

const EPSILON = 2.2e-16;
const GOLDEN = (Math.sqrt(5) - 1) / 2;

const haveOppositeSigns = (a: number, b: number) => (a < 0 && b > 0) || (a > 0 && b < 0);

/** A root between a and b by the Illinois method; NaN unless f changes its sign there. */
export function illinoisRoot(f: RealFunction, a: number, b: number, atA = f(a), atB = f(b)): number {
  if (atA === 0) return a;
  if (atB === 0) return b;
  if (!haveOppositeSigns(atA, atB)) return Number.NaN;
  let [left, right, fLeft, fRight] = [a, b, atA, atB];
  for (
    let step = 0;
    step < 200 && Math.abs(right - left) > 4 * EPSILON * Math.max(1, Math.abs(right));
    step++
  ) {
    const middle = (left + right) / 2;
    const secant = right - (fRight * (right - left)) / (fRight - fLeft);
    const isBetween = secant > Math.min(left, right) && secant < Math.max(left, right);
    let next = isBetween ? secant : middle;
    let value = f(next);
    if (!Number.isFinite(value)) {
      next = middle;
      value = f(middle);
      if (!Number.isFinite(value)) return Number.NaN;
    }
    if (value === 0) return next;
    if (haveOppositeSigns(value, fRight)) [left, fLeft] = [right, fRight];
    // The end that stays counts half, or it would stay forever.
    else fLeft /= 2;
    [right, fRight] = [next, value];
  }
  return Math.abs(f(left)) < Math.abs(f(right)) ? left : right;
}

/** Whether f rises from a low to `x` and goes on rising, as a root does. Rounding only goes up and down. */
function risesBeyond(f: RealFunction, low: number, x: number): boolean {
  const rise = f(x) - f(low);
  return rise > 0 && f(low + 1000 * (x - low)) - f(low) > 4 * rise;
}

/** Where f is least between a and b, if it has one low there. */
export function goldenMinimum(f: RealFunction, a: number, b: number): number {
  let [from, to] = [a, b];
  let [left, right] = [to - GOLDEN * (to - from), from + GOLDEN * (to - from)];
  let [atLeft, atRight] = [f(left), f(right)];
  for (let step = 0; step < 120 && to - from > 1e-13 * Math.max(1, Math.abs(from) + Math.abs(to)); step++) {
    if (atLeft < atRight) {
      [to, right, atRight] = [right, left, atLeft];
      left = to - GOLDEN * (to - from);
      atLeft = f(left);
    } else {
      [from, left, atLeft] = [left, right, atRight];
      right = from + GOLDEN * (to - from);
      atRight = f(right);
    }
  }
  const middle = (from + to) / 2;
  return [from, to].find((end) => risesBeyond(f, end, middle)) ?? middle;
}

/** The last place, from `inside` towards `outside`, for which the test holds. */
function lastPlace(holds: (x: number) => boolean, inside: number, outside: number): number {
  let [last, beyond] = [inside, outside];
  for (let step = 0; step < 80; step++) {
    const middle = (last + beyond) / 2;
    if (middle === last || middle === beyond) break;
    if (holds(middle)) last = middle;
    else beyond = middle;
  }
  return last;
}

/**
 * Around a low, f is flat to its last digit; the low is in the middle of that stretch. NaN when the stretch goes on
 * to the end of the interval: then it is no low but a level piece.
 */
export function flatCentre(f: RealFunction, x: number, a: number, b: number): number {
  const low = f(x);
  if (!Number.isFinite(low)) return x;
  const isFlat = (at: number) => {
    const value = f(at);
    return Number.isFinite(value) && value <= low + 4 * EPSILON * Math.abs(low);
  };
  if (isFlat(a) || isFlat(b)) return Number.NaN;
  return (lastPlace(isFlat, x, a) + lastPlace(isFlat, x, b)) / 2;
}

/** The last place with a value, between a place with one and a place without. */
export function domainEdge(f: RealFunction, a: number, b: number, aIsFinite: boolean): number {
  const [inside, outside] = aIsFinite ? [a, b] : [b, a];
  return lastPlace((x) => Number.isFinite(f(x)), inside, outside);
}

/** Shares of the way from the edge to a place inside, with nothing regular about them. */
const BESIDE_EDGE = [1, 1.618, 2.236, 3.07, 4.669, 5.291, 6.283, 8.314].map((part) => part * 1e-10);
const TOWARDS_ZERO = 0.25;

/** Whether the values of f run towards 0 at the edge of its domain: those of sin(1/x) don't, however near 0 one is. */
export function runsToZero(f: RealFunction, edge: number, inside: number): boolean {
  const highest = (shares: readonly number[]) =>
    Math.max(...shares.map((share) => Math.abs(f(edge + share * (inside - edge)))));
  return highest(BESIDE_EDGE) <= TOWARDS_ZERO * highest([0.25, 0.5, 1]);
}

const PLACE_DIGITS = 12;

/** The place with few digits that a search can only have missed by rounding. */
function shortPlace(x: number, width: number): number | undefined {
  const size = Math.max(Math.abs(x), width);
  const decimals = PLACE_DIGITS - 1 - Math.floor(Math.log10(size));
  const place = decimals > 0 && decimals <= 100 ? Number(x.toFixed(decimals)) : Math.round(x);
  return Math.abs(x - place) <= 8 * EPSILON * Math.max(1, size) ? place : undefined;
}

/**
 * Whether f, which runs to 0 beside x, has another value at x itself: {x < 1: x − 1, x + 1} is 2 at 1. `size` is that of
 * its values around. Where f is steep, its value is no more than rounding if f grows further beside it.
 */
export function jumpsAwayFromZero(f: RealFunction, x: number, size: number, width: number): boolean {
  const place = shortPlace(x, width);
  const value = place === undefined ? Number.NaN : Math.abs(f(place));
  if (place === undefined || !(value > 1e-6 * Math.max(1, size))) return false;
  const beside = [-1e-10, 1e-10].map((share) => Math.abs(f(place + share * width)));
  return beside.every((other) => !(other >= 2 * value));
}

/** The whole number that v is, up to rounding at the given scale. */
export function snapInteger(v: number, scale = 1): number {
  const whole = Math.round(v);
  // Adding 0 takes the sign from −0.
  return Math.abs(v - whole) < 1e-9 * Math.max(1, scale) ? whole + 0 : v;
}
