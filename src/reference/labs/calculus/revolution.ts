import type { LabFunction } from "../../widgets/index.ts";
import { labIntegral } from "./integrals.ts";

/** The slice of a solid of revolution: a disc, or a washer when `r` isn't 0. */
export interface SliceRadii {
  readonly R: number;
  readonly r: number;
}

export function discRadii(outer: number, inner: number | null): SliceRadii {
  if (inner === null || !Number.isFinite(inner)) return { R: Math.abs(outer), r: 0 };
  const [small, large] = [Math.abs(outer), Math.abs(inner)].sort((a, b) => a - b) as [number, number];
  // With the axis between them, the region leaves no hole.
  return { R: large, r: outer * inner < 0 ? 0 : small };
}

export function volumeOfRevolution(f: LabFunction, g: LabFunction | null, a: number, b: number): number {
  const sliceArea = (x: number) => {
    const { R, r } = discRadii(f(x), g ? g(x) : null);
    return R * R - r * r;
  };
  return Math.PI * labIntegral(sliceArea, a, b);
}
