import type { RealFunction } from "./safeEval.ts";

const COLUMNS = 10;
const STEP_DIVISOR = 1.4;
const STEP_DIVISOR_SQUARED = 1.96;
const MOST_RESTARTS = 7;

interface Estimate {
  readonly value: number;
  readonly error: number;
}

/**
 * The derivative by Ridders' extrapolation of central differences. Without a first step, one in proportion
 * to x is tried; where it spans a pole, an edge of the domain or several waves, smaller ones follow.
 */
export function derivativeRidders(f: RealFunction, x: number, h?: number): number {
  if (h !== undefined) return extrapolateDerivative(f, x, h).value;
  let step = firstStep(f, x);
  let best = extrapolateDerivative(f, x, step);
  for (let i = 0; i < MOST_RESTARTS && !isSettled(best, f, x, step); i++) {
    step /= 8;
    const next = extrapolateDerivative(f, x, step);
    if (!(next.error >= best.error)) best = next;
  }
  return best.value;
}

/** Near the edge of a domain the first step shrinks until f is finite on both sides. */
function firstStep(f: RealFunction, x: number): number {
  let h = 0.1 * Math.max(1, Math.abs(x));
  if (x === 0) return h;
  for (let i = 0; i < 40; i++) {
    if (Number.isFinite(f(x + h)) && Number.isFinite(f(x - h))) break;
    h = Math.min(h, Math.abs(x)) / 2;
  }
  return h;
}

/**
 * Close enough to the estimate itself, or to the rounding noise of the differences. At a minimum that is 0 both
 * are nothing, and steps so small that f stays 0 would pass for exact: there the rise to the sides counts.
 */
function isSettled({ value, error }: Estimate, f: RealFunction, x: number, step: number): boolean {
  const height = f(x);
  if (error <= 1e-10 * Math.abs(value) || error <= (3e-14 * Math.abs(height)) / step) return true;
  const rise = Math.min(Math.abs(f(x + step) - height), Math.abs(f(x - step) - height));
  return error <= (1e-11 * rise) / step;
}

/** The derivative by central differences with steps from h downwards, and how far it can be off. */
export function extrapolateDerivative(f: RealFunction, x: number, h: number): Estimate {
  let step = h;
  let previous = [(f(x + step) - f(x - step)) / (2 * step)];
  let value = previous[0]!;
  let error = Number.POSITIVE_INFINITY;
  for (let n = 1; n < COLUMNS; n++) {
    step /= STEP_DIVISOR;
    const column = [(f(x + step) - f(x - step)) / (2 * step)];
    let factor = STEP_DIVISOR_SQUARED;
    for (let level = 1; level <= n; level++) {
      const below = column[level - 1]!;
      const before = previous[level - 1]!;
      const entry = (below * factor - before) / (factor - 1);
      factor *= STEP_DIVISOR_SQUARED;
      column.push(entry);
      const distance = Math.max(Math.abs(entry - below), Math.abs(entry - before));
      if (distance <= error) {
        error = distance;
        value = entry;
      }
    }
    if (Math.abs(column[n]! - previous[n - 1]!) >= 2 * error) break;
    previous = column;
  }
  return { value, error };
}
