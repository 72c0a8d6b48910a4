export interface DeadlineFlag {
  hit: boolean;
}

const MOST_CALLS_PER_LOOK = 16;

/** f until the deadline, then NaN at once: whatever samples f comes to its end quickly. */
export function withDeadline<F extends (a: number, b: number) => number>(
  f: F,
  until: number,
  flag: DeadlineFlag = { hit: false },
): F {
  let lastLook = Number.POSITIVE_INFINITY;
  let pause = 1;
  let callsLeft = 0;
  const guarded = (a: number, b: number): number => {
    if (flag.hit) return Number.NaN;
    if (callsLeft-- <= 0) {
      const now = performance.now();
      if (now > until) {
        flag.hit = true;
        return Number.NaN;
      }
      // The clock is read before every call of a slow function, and seldom for a fast one.
      pause = now - lastLook > 1 ? 1 : Math.min(MOST_CALLS_PER_LOOK, 2 * pause);
      callsLeft = pause - 1;
      lastLook = now;
    }
    return f(a, b);
  };
  return guarded as F;
}
