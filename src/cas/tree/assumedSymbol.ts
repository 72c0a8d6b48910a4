import { type Expr, type SymNode, sym } from "./expr.ts";
import { symbolSet } from "./traversal.ts";

/** One end of a range, and whether the value itself is never reached. */
export interface End {
  readonly at: number;
  readonly isOpen: boolean;
}

export interface Range {
  readonly lo: End;
  readonly hi: End;
}

const SPELLED = /#([[(])([^:]+):([^\])]+)([\])])$/;

/**
 * A symbol for the values of a name that lie in a range. The range is spelled in its name, so that nobody can type
 * it and every rule can read it. It never stands in an answer.
 */
export function assumedSymbol(name: string, { lo, hi }: Range): SymNode {
  return sym(`${name}#${lo.isOpen ? "(" : "["}${lo.at}:${hi.at}${hi.isOpen ? ")" : "]"}`);
}

/** Where the values of a symbol lie, as far as anything is assumed about them. */
export function rangeOfSymbol(x: SymNode): Range | null {
  const [, opening, lo, hi, closing] = (x.s.includes("#") && SPELLED.exec(x.s)) || [];
  if (lo === undefined || hi === undefined) return null;
  return {
    lo: { at: Number(lo), isOpen: opening === "(" },
    hi: { at: Number(hi), isOpen: closing === ")" },
  };
}

const POSITIVE: Range = { lo: { at: 0, isOpen: true }, hi: { at: Number.POSITIVE_INFINITY, isOpen: true } };

export const positiveSymbol = (name: string): SymNode => assumedSymbol(name, POSITIVE);

/** Zero may be among the values: |a| is a for a ≥ 0, too. */
export const isPositiveSymbol = (x: Expr): boolean => x.k === "sym" && (rangeOfSymbol(x)?.lo.at ?? -1) >= 0;

/** A number in a range for any number between −∞ and ∞, the same for the same one. */
export function placeIn({ lo, hi }: Range, place: number): number {
  const distance = Math.abs(place);
  if (Number.isFinite(hi.at - lo.at)) return lo.at + (hi.at - lo.at) * (distance / (1 + distance));
  return Number.isFinite(lo.at) ? lo.at + distance : Number.isFinite(hi.at) ? hi.at - distance : place;
}

/** Something is assumed about one of the names. */
export function holdsAssumption(x: Expr): boolean {
  return [...symbolSet(x)].some((name) => SPELLED.test(name));
}
