/** The calculators' random generator (Mulberry32): its whole state is one number that can be saved. */
export interface SeededRandom {
  /** A double between 0 and 1, both excluded, with 53 random bits. */
  next(): number;
  seed(seed: number): void;
  state(): number;
  setState(state: number): void;
}

export function createRandom(seed = 0): SeededRandom {
  let state = seed >>> 0;

  const step = (): number => {
    state = (state + 0x6d2b79f5) >>> 0;
    let mixed = state;
    mixed = Math.imul(mixed ^ (mixed >>> 15), mixed | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return (mixed ^ (mixed >>> 14)) >>> 0;
  };

  return {
    next() {
      for (;;) {
        const high = step();
        const low = step();
        const draw = (high * 2 ** 21 + (low >>> 11)) / 2 ** 53;
        if (draw !== 0) return draw;
      }
    },
    seed(value) {
      state = (Math.floor(Math.abs(value)) * 2654435761) >>> 0;
    },
    state: () => state,
    setState(value) {
      state = value >>> 0;
    },
  };
}
