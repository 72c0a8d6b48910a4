import { centreNear, roundingNear } from "../analysis/flatPlaces.ts";
import { type RealFunction, safeEval } from "../analysis/index.ts";

/** The part of the interval, on each side of an extremum, in which f tells its place. */
const REACH = 0.02;

/**
 * A found minimum or maximum, placed more exactly: f hardly changes around it, so comparing values gives only
 * half the digits.
 */
export function polishExtremum(f: RealFunction, x: number, lo: number, hi: number): number {
  const safe = (at: number) => safeEval(f, at);
  const polished = centreNear(safe, x, REACH * (hi - lo), "even")?.x ?? x;
  const isSameHeight = Math.abs(safe(polished) - safe(x)) <= roundingNear(safe, x, hi - lo);
  return polished >= lo && polished <= hi && isSameHeight ? polished : x;
}
