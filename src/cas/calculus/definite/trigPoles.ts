import { type Expr, type FnNode, piExpr } from "../../tree/expr.ts";
import { children, freeOf } from "../../tree/traversal.ts";
import { evalReal } from "../../values/evaluate.ts";
import { angleFactor } from "../angleFactor.ts";
import { linearParts } from "../linearParts.ts";

const MOST_POLES = 1000;
const MARGIN = 1e-12;

/** Where the function jumps from one infinity to the other, as a part of a half turn. */
const firstPoles: ReadonlyMap<string, number> = new Map([
  ["tan", 0.5],
  ["sec", 0.5],
  ["cot", 0],
  ["csc", 0],
]);

/** The calls of tan, sec, cot and csc that depend on x. */
export function tangentCalls(F: Expr, x: string): FnNode[] {
  if (freeOf(F, x)) return [];
  const inside = children(F).flatMap((child) => tangentCalls(child, x));
  return F.k === "fn" && firstPoles.has(F.f) ? [F, ...inside] : inside;
}

/** The poles of such a call at k·x + m: place of the pole number n. Null when k or m is no number. */
export function polePlaces(
  call: FnNode,
  x: string,
): { place: (n: number) => number; number: (t: number) => number } | null {
  const parts = linearParts(call.a[0]!, x);
  const unit = evalReal(angleFactor()) / evalReal(piExpr);
  const slope = parts ? evalReal(parts[0]) * unit : Number.NaN;
  const offset = parts ? evalReal(parts[1]) * unit : Number.NaN;
  if (!Number.isFinite(slope) || !Number.isFinite(offset) || slope === 0) return null;
  const first = firstPoles.get(call.f)!;
  return { place: (n) => (first + n - offset) / slope, number: (t) => slope * t + offset - first };
}

/** The poles of the tangent-like calls strictly between lo and hi, ascending; null when it can't be told. */
export function trigPoles(F: Expr, x: string, lo: number, hi: number): number[] | null {
  const poles: number[] = [];
  for (const call of tangentCalls(F, x)) {
    const poleOf = polePlaces(call, x);
    if (poleOf === null) return null;
    const ends = [poleOf.number(lo), poleOf.number(hi)].sort((a, b) => a - b) as [number, number];
    for (let n = Math.ceil(ends[0] + MARGIN); n < ends[1] - MARGIN && poles.length < MOST_POLES; n++) {
      const t = poleOf.place(n);
      if (!poles.some((other) => Math.abs(other - t) <= MARGIN * Math.max(1, Math.abs(t)))) poles.push(t);
    }
  }
  return poles.sort((a, b) => a - b);
}
