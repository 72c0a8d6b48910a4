import { type RealFunction, safeEval } from "./safeEval.ts";

/** No difference that a person solves for is this small, but what comes before an underflow is. */
const VANISHING = 1e-30;

/** Whether f only sinks towards 0 out there, as 1/x does, and e^(−x), which is 0 among the doubles. */
export function fadesOut(f: RealFunction, x: number): boolean {
  const height = (at: number): number => Math.abs(safeEval(f, at));
  if (height(x) > 0) return height(x * 1.001) < height(x) && height(x) < height(x / 1.001);
  if (height(1.5 * x) !== 0 || height(2 * x) !== 0) return false;
  let inside = x;
  while (height(inside) === 0 && Math.abs(inside) > 1) inside /= 1.2;
  return height(inside) > 0 && height(inside) < VANISHING;
}
