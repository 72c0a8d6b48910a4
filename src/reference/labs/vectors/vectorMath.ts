import { sumDoubles } from "../../formula/index.ts";

/** In two dimensions z is 0. */
export type Vector = readonly [x: number, y: number, z: number];

export const vecAdd = (a: Vector, b: Vector): Vector => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
export const vecSub = (a: Vector, b: Vector): Vector => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export const vecScale = (v: Vector, k: number): Vector => [v[0] * k, v[1] * k, v[2] * k];
export const vecDot = (a: Vector, b: Vector): number => sumDoubles(a.map((part, place) => part * b[place]!));
export const vecNorm = (v: Vector): number => Math.hypot(...v);

export const vecCross = (a: Vector, b: Vector): Vector => [
  sumDoubles([a[1] * b[2], -a[2] * b[1]]),
  sumDoubles([a[2] * b[0], -a[0] * b[2]]),
  sumDoubles([a[0] * b[1], -a[1] * b[0]]),
];

/** In radians; NaN when one has no direction. */
export function vecAngle(a: Vector, b: Vector): number {
  if (vecNorm(a) === 0 || vecNorm(b) === 0) return Number.NaN;
  // The arc cosine loses half of the digits near 0 and 180 degrees.
  return Math.atan2(vecNorm(vecCross(a, b)), vecDot(a, b));
}

/** Of a onto b. */
export function vecProject(a: Vector, b: Vector): Vector {
  const square = vecDot(b, b);
  return square === 0 ? [Number.NaN, Number.NaN, Number.NaN] : vecScale(b, vecDot(a, b) / square);
}

/** The length of a along b, negative when it points the other way. */
export function vecComponent(a: Vector, b: Vector): number {
  const length = vecNorm(b);
  return length === 0 ? Number.NaN : vecDot(a, b) / length;
}

export const shownResults = ["sum", "diff", "proj", "cross"] as const;
export type ShownResult = (typeof shownResults)[number];

export const resultVector: Readonly<Record<ShownResult, (a: Vector, b: Vector) => Vector>> = {
  sum: vecAdd,
  diff: vecSub,
  proj: vecProject,
  cross: vecCross,
};

export const isFiniteVector = (v: Vector): boolean => v.every(Number.isFinite);
