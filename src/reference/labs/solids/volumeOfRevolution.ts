import { discRadii } from "../../space/meshes/index.ts";
import type { LabFunction } from "../../widgets/index.ts";
import { labIntegral } from "../calculus/integrals.ts";

export function volumeOfRevolution(f: LabFunction, g: LabFunction | null, a: number, b: number): number {
  const sliceArea = (x: number) => {
    const { R, r } = discRadii(f(x), g ? g(x) : null);
    return R * R - r * r;
  };
  return Math.PI * labIntegral(sliceArea, a, b);
}
