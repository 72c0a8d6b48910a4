import type { TailPair } from "./incomplete.ts";

/** Calculators type ±1E99 where they mean an open bound. */
export function openBound(x: number): number {
  return Math.abs(x) >= 1e99 ? x * Number.POSITIVE_INFINITY : x;
}

/**
 * F(hi) − F(lo), negative for reversed bounds.
 * The areas below, above or around the centre give the same difference; the smallest areas keep most digits.
 */
export function intervalProbability(
  lo: number,
  hi: number,
  tails: (x: number) => TailPair,
  central?: (x: number) => number,
): number {
  const from = openBound(lo);
  const to = openBound(hi);
  const [lowerFrom, upperFrom] = tails(from);
  const [lowerTo, upperTo] = tails(to);
  const lowerSize = Math.max(lowerFrom, lowerTo);
  const upperSize = Math.max(upperFrom, upperTo);
  if (central) {
    const centralFrom = central(from);
    const centralTo = central(to);
    const centralSize = Math.max(Math.abs(centralFrom), Math.abs(centralTo));
    if (centralSize <= lowerSize && centralSize <= upperSize) return centralTo - centralFrom;
  }
  return lowerSize <= upperSize ? lowerTo - lowerFrom : upperFrom - upperTo;
}
