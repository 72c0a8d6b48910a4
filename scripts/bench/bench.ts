/** What a piece of work may cost. */
export interface Aim {
  /** Milliseconds in the middle of the samples. */
  readonly under?: number;
  /** Times the cost of the piece of work that was registered before this one. */
  readonly timesPrevious?: number;
}

export interface Bench {
  readonly name: string;
  readonly work: () => unknown;
  readonly aim: Aim;
}

/** Many short pieces of work that have one aim together. */
export interface BenchSet {
  readonly name: string;
  readonly works: ReadonlyMap<string, () => unknown>;
  /** Milliseconds that nine in ten, and that all of them stay under. */
  readonly nineInTen: number;
  readonly all: number;
}

const benches: Bench[] = [];
const sets: BenchSet[] = [];

/** Registers a piece of work for `npm run bench`. Every call of `work` is one sample. */
export function bench(name: string, work: () => unknown, aim: Aim = {}): void {
  benches.push({ name, work, aim });
}

export function benchSet(set: BenchSet): void {
  sets.push(set);
}

/** Hands over what a measurement file has registered. */
export function takeBenches(): { readonly benches: Bench[]; readonly sets: BenchSet[] } {
  return { benches: benches.splice(0), sets: sets.splice(0) };
}
