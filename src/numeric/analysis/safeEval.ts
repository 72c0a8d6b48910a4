export type RealFunction = (x: number) => number;

/** f(x) when that is a finite number, else NaN. */
export function safeEval(f: RealFunction, x: number): number {
  try {
    const value = f(x);
    return Number.isFinite(value) ? value : Number.NaN;
  } catch {
    return Number.NaN;
  }
}
