import { requirements } from "../../solve/realDomain.ts";
import { placeIn, rangeOfSymbol } from "../../tree/assumedSymbol.ts";
import { type Expr, listOf, sym } from "../../tree/expr.ts";
import { children, freeVars } from "../../tree/traversal.ts";
import { evalReal, type Variables } from "../../values/evaluate.ts";
import { CUTS, placeOnInterval } from "./numericIntegral.ts";

const SAMPLES = 64;
const ROUNDING = 1e-9;
/** Between the smallest and the largest number of an integral and a thousand times beyond them. */
const MARGIN = 1000;
/** Its multiples never come back to the same part of a whole. */
const GOLDEN = (Math.sqrt(5) - 1) / 2;

function sizesIn(e: Expr): readonly number[] {
  const size = e.k === "num" || e.k === "flt" ? Math.abs(evalReal(e)) : 0;
  return size > 0 && Number.isFinite(size) ? [size] : children(e).flatMap(sizesIn);
}

/** Whether the part is below zero, and not only by rounding. */
function isNegative(part: Expr, at: Variables): boolean {
  const terms = (part.k === "add" ? part.a : [part]).map((term) => evalReal(term, at));
  const [sum, size] = terms.reduce(([s, t], term) => [s + term, t + Math.abs(term)], [0, 0]) as [
    number,
    number,
  ];
  return sum < -ROUNDING * size;
}

/**
 * Whether √(x² − a²) from 0 to a and its like have a gap for whatever numbers the letters stand for. Parts without x,
 * such as √(t − 100), and powers such as xⁿ don't count: the numbers that they are real for are easily missed.
 */
export function isNeverReal(f: Expr, x: string, a: Expr, b: Expr): boolean {
  const names = freeVars(listOf([f, a, b])).filter((name) => name !== x);
  const bounded = names.length === 0 ? [] : requirements(f, x).filter(({ is }) => is !== "notZero");
  if (bounded.length === 0) return false;
  const sizes = [1, ...sizesIn(listOf([f, a, b]))];
  const [least, most] = [Math.min(...sizes) / MARGIN, Math.max(...sizes) * MARGIN];
  let gaps = 0;
  for (let sample = 1; sample <= SAMPLES; sample++) {
    const values = new Map(
      names.map((name, i) => {
        const size = least * (most / least) ** ((sample * GOLDEN * (i + 1)) % 1);
        const place = (sample >> (i % 6)) % 2 === 0 ? size : -size;
        const range = rangeOfSymbol(sym(name));
        return [name, range ? placeIn(range, place) : place];
      }),
    );
    const [from, to] = [evalReal(a, values), evalReal(b, values)];
    if (Number.isNaN(from) || Number.isNaN(to) || from === to) continue;
    const isGap = CUTS.slice(1, -1).some((part) => {
      const at = new Map(values).set(x, placeOnInterval(part, Math.min(from, to), Math.max(from, to)));
      return bounded.some(({ of }) => isNegative(of, at));
    });
    if (!isGap) return false;
    gaps++;
  }
  return gaps > SAMPLES / 4;
}
