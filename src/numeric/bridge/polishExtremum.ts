import { centreNear, roundingNear } from "../analysis/flatPlaces.ts";
import { type RealFunction, safeEval, snapDecimal } from "../analysis/index.ts";

/** The part of the interval, on each side of an extremum, in which f tells its place. */
const REACH = 0.02;

/**
 * A found minimum or maximum, placed more exactly: f hardly changes around it, so comparing values gives only
 * half the digits. A short decimal within the tolerance counts where f is as far out: beside a jump it isn't.
 */
export function polishExtremum(f: RealFunction, x: number, lo: number, hi: number, tolerance = 0): number {
  const safe = (at: number) => safeEval(f, at);
  const polished = centreNear(safe, x, REACH * (hi - lo), "even")?.x ?? x;
  const rounding = roundingNear(safe, x, hi - lo);
  const places = [polished, x].flatMap((place) => [snapDecimal(place, tolerance), place]);
  const place = places.find((at) => at >= lo && at <= hi && Math.abs(safe(at) - safe(x)) <= rounding) ?? x;
  return insideEnd(safe, place);
}

/** Where a curve ends, the digits of x that a calculator keeps may lie beyond: then a place right before it. */
function insideEnd(f: RealFunction, x: number): number {
  const places = [x, x * (1 - 1e-13), x * (1 + 1e-13)];
  return places.find((at) => Number.isFinite(f(Number(at.toPrecision(14))))) ?? x;
}
