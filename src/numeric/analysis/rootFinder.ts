import { brentRoot } from "./brentRoot.ts";
import { requireDomain } from "./requirements.ts";
import type { RealFunction } from "./safeEval.ts";

export interface Point {
  readonly x: number;
  readonly y: number;
}

/** Enough to come from any guess to 1E−99, and an edge away from 0 needs fewer than sixty. */
const MOST_HALVINGS = 400;

/** How much lower than elsewhere a curve is where it may end on the axis, or cross it. */
const LOW = 1e-3;

/** How far beside a place without a value f is looked at, as a part of the bracket around it. */
const BESIDE = 1e-9;

export function signsDiffer(a: number, b: number): boolean {
  return (a > 0 && b < 0) || (a < 0 && b > 0);
}

/** Whether y, found between two values of different sign, is a root of f, not a pole or a jump. */
export function comesNearZero(y: number, left: number, right: number): boolean {
  const around = Math.max(Math.abs(left), Math.abs(right));
  return Math.abs(y) <= around && Math.abs(y) < 1e-6 * Math.max(1, around);
}

/** Finds the root between two neighbouring points; poles and jumps, where f doesn't come near 0, have none. */
export class RootFinder {
  readonly f: RealFunction;
  readonly #proposes: boolean;
  #undefinedInside = false;

  /**
   * With `proposes`, places count too where f falls towards 0 and ends, or is too steep to come near 0 in doubles, as
   * cube roots are. Whether they are roots, others have to tell.
   */
  constructor(f: RealFunction, proposes = false) {
    this.f = f;
    this.#proposes = proposes;
  }

  between(p: Point, q: Point): Point | undefined {
    if (signsDiffer(p.y, q.y)) return this.#refine(p, q, this.#proposes);
    if (Number.isNaN(p.y) === Number.isNaN(q.y)) return undefined;
    return Number.isNaN(p.y) ? this.#towardEdge(q, p.x) : this.#towardEdge(p, q.x);
  }

  /** With `looksBesideGaps`, f may have no value somewhere between: ln(x² − 3) has a root on either side. */
  #refine(p: Point, q: Point, looksBesideGaps = false): Point | undefined {
    const [left, right] = p.x <= q.x ? [p, q] : [q, p];
    let gap: number | undefined;
    const f: RealFunction = (place) => {
      const height = this.f(place);
      if (Number.isNaN(height)) gap = place;
      return height;
    };
    let x: number;
    try {
      x = brentRoot(f, left.x, right.x, left.y, right.y);
    } catch {
      this.#undefinedInside = true;
      if (!looksBesideGaps || gap === undefined || this.#isHole(gap, right.x - left.x)) return undefined;
      return this.#towardEdge(p, gap) ?? this.#towardEdge(q, gap);
    }
    const y = this.f(x);
    const isLow = this.#proposes && Math.abs(y) < LOW * Math.max(Math.abs(left.y), Math.abs(right.y));
    return isLow || comesNearZero(y, left.y, right.y) ? { x, y } : undefined;
  }

  /** Whether f lacks a value at this place alone, as at a pole. */
  #isHole(place: number, width: number): boolean {
    return [-1, 1].every((side) => !Number.isNaN(this.f(place + side * BESIDE * width)));
  }

  /** Halves the way to the edge of f's domain: seen from 5, ln x + 3 is positive until just before it ends. */
  #towardEdge(defined: Point, undefinedX: number): Point | undefined {
    let inside = defined;
    let outside = undefinedX;
    for (let i = 0; i < MOST_HALVINGS; i++) {
      const x = (inside.x + outside) / 2;
      if (x === inside.x || x === outside) {
        const isLow = Math.abs(inside.y) < LOW * Math.abs(defined.y);
        return this.#proposes && isLow ? inside : undefined;
      }
      const y = this.f(x);
      if (Number.isNaN(y)) {
        outside = x;
        continue;
      }
      // Close to 0 x·ln x is no root, but too small for a calculator's numbers.
      if (y === 0 && Math.abs(x) > 1e-40) return { x, y };
      const root = signsDiffer(inside.y, y) && this.#refine(inside, { x, y });
      if (root) return root;
      inside = { x, y };
    }
    return undefined;
  }

  /** For a search that ends without a root: f undefined inside a bracket is the better explanation. */
  requireDefined(): void {
    requireDomain(!this.#undefinedInside);
  }
}
