import type { EvalEnv } from "./environment.ts";

/** Far enough for x + 1000 to differ, and no round number. */
const BESIDE = 1.37e-7;

/**
 * A curve's function without the values that belong to one place alone. A curve doesn't run through them, and it
 * would depend on the width of the drawing which of them are met.
 */
export function withoutSinglePoints<F extends (u: number, v: number) => number>(env: EvalEnv, f: F): F {
  const guarded = (u: number, v: number): number => {
    env.mayBeSingle = false;
    const value = f(u, v);
    if (!env.mayBeSingle || !Number.isFinite(value)) return value;
    const step = BESIDE * Math.max(1, Math.abs(u));
    const isAlone = ![-step, step].some((by) => Number.isFinite(f(u + by, v + by)));
    return isAlone ? Number.NaN : value;
  };
  return guarded as F;
}
