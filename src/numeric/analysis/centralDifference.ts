/*
 * Estimates the slope of f at x from one symmetric pair of samples.
 */
import { requireDomain } from "./requirements.ts";
import type { RealFunction } from "./safeEval.ts";

export function centralDifference(f: RealFunction, x: number, h = 0.001): number {
  requireDomain(h > 0);
  return (f(x + h) - f(x - h)) / (2 * h);
}
