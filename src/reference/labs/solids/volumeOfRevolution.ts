import { sumDoubles } from "../../formula/index.ts";
import { radiiAt, type SliceRadii } from "../../space/meshes/index.ts";
import type { LabFunction } from "../../widgets/index.ts";
import { labIntegral } from "../calculus/integrals.ts";
import { placeInRegion, type Region } from "./region.ts";

export const sliceArea = ({ R, r }: SliceRadii): number => Math.PI * sumDoubles([R * R, -r * r]);

/** NaN where a curve has no value: half a region makes no solid. */
export function volumeOfRevolution(f: LabFunction, g: LabFunction | null, a: number, b: number): number {
  const areaAt = (s: number) => {
    const radii = radiiAt(f, g, s);
    return radii ? sliceArea(radii) : Number.NaN;
  };
  return labIntegral(areaAt, a, b);
}

const checks = 200;

/** Whether each slice is π(f² − g²): nowhere does g lie farther from the axis than f, or beyond it. */
export function isHoleWithin(region: Region): boolean {
  const { f, g } = region;
  if (!g) return true;
  return Array.from({ length: checks + 1 }, (_, check) => placeInRegion(region, check / checks)).every(
    (s) => {
      const [outer, inner] = [f(s), g(s)];
      return !(sumDoubles([Math.abs(outer), -Math.abs(inner)]) < 0 || outer * inner < 0);
    },
  );
}
