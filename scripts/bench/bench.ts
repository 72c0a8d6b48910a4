export interface Bench {
  readonly name: string;
  readonly work: () => unknown;
}

const registered: Bench[] = [];

/** Registers a piece of work for `npm run bench`. Every call of `work` is one sample. */
export function bench(name: string, work: () => unknown): void {
  registered.push({ name, work });
}

/** Hands over what a measurement file has registered. */
export function takeBenches(): Bench[] {
  return registered.splice(0);
}
