import { innerEdge, type RealFunction, safeEval } from "../../numeric/index.ts";

/** Steps to neighbours, as parts of x. No two have a common measure, so each is rounded in its own way. */
const NEIGHBOURS = [0, 1, 2, 3, 5, 6, 7, 10].map((square) => Math.sqrt(square) / 1000);
/** Places to compare with, as parts of x. */
const INSIDE = [2, 3, 5, 7].map((square) => Math.sqrt(square) / 5);
const FAR_OUT = [2, 5, 10, 20, 50, 100];
const NEARER_TO_ZERO = [1e-3, 1e-6, 1e-9];
const BESIDE = 5e-3;
/** Steps to the nearest numbers that a program with twelve digits tells from x. */
const LAST_DIGITS = [-3e-11, -2e-11, 2e-11, 3e-11];

/**
 * Whether a program's function f is 0 at x only for want of digits: far out the difference of 2x+3 and 2x+5 falls off
 * the last one. Coming back from there it breaks off 0 at once, while |x−5|−(x−5) rises from 0 without a step.
 */
export function losesDigits(f: RealFunction, x: number): boolean {
  const valuesAt = (at: number): number[] => NEIGHBOURS.map((step) => safeEval(f, at * (1 + step)));
  const heightsAt = (at: number): number[] =>
    valuesAt(at)
      .map(Math.abs)
      .sort((a, b) => a - b);
  const isLost = (at: number): boolean => {
    const values = valuesAt(at);
    const spread = Math.max(...values) - Math.min(...values);
    const isRounded = new Set(values).size < values.length;
    return isRounded && spread >= Math.min(...values.map(Math.abs));
  };
  // What is 0 everywhere is no matter of digits, though 2(x+1)−(2x+2) is rounded away from it for a while near x = 0.
  const isZeroWithin = (at: number): boolean => NEARER_TO_ZERO.some((part) => safeEval(f, part * at) === 0);
  // Rounding may change the sign of what is no smaller here than elsewhere, and leave 0 at x by chance.
  const height = Math.min(...LAST_DIGITS.map((step) => Math.abs(safeEval(f, x * (1 + step)))));
  const noLarger = INSIDE.filter((part) => height > 0.1 * Math.abs(safeEval(f, part * x)));
  if (height > 0 && noLarger.length > 1 && !isZeroWithin(x)) return true;
  // In between, the sides may be rounded apart for a whole decade.
  const lostPlaces = FAR_OUT.map((factor) => factor * x).filter(isLost);
  if (lostPlaces.length < 2) return false;
  const edge = innerEdge(isLost, x, lostPlaces[0]);
  if (edge === undefined || isZeroWithin(edge)) return false;
  const [lowest] = heightsAt(edge);
  const usual = heightsAt(edge * (1 - BESIDE))[4];
  return lowest! > 0.01 * usual!;
}
