import type { RealFunction } from "./safeEval.ts";

const CELLS = 200;

/** 201 equally spaced points of f, from the lower to the higher end. */
export function sampleGrid(f: RealFunction, from: number, to: number): { x: number; y: number }[] {
  const lo = Math.min(from, to);
  const hi = Math.max(from, to);
  return Array.from({ length: CELLS + 1 }, (_, i) => {
    const x = i === CELLS ? hi : lo + ((hi - lo) * i) / CELLS;
    return { x, y: f(x) };
  });
}
