import type { LabKeyPart } from "../../strings/labText.ts";

export type Axis = "x" | "y";

/** A flat region and the axis that it turns around, as a person types them. */
export interface RegionFields {
  readonly f: string;
  /** Empty without an inner curve. */
  readonly g: string;
  readonly a: string;
  readonly b: string;
  readonly axis: Axis;
}

export interface SolidPreset extends RegionFields {
  readonly id: LabKeyPart<"lab.sol.p.">;
}

export const SOLID_PRESETS: readonly SolidPreset[] = [
  { id: "sphere", f: "√(4-X^2)", g: "", a: "-2", b: "2", axis: "x" },
  { id: "cone", f: "X/2", g: "", a: "0", b: "4", axis: "x" },
  { id: "bowl", f: "√(X)", g: "", a: "0", b: "4", axis: "x" },
  { id: "washer", f: "X", g: "X^2", a: "0", b: "1", axis: "x" },
  { id: "vase", f: "1+sin(Y)/2", g: "", a: "0", b: "2π", axis: "y" },
  { id: "torus", f: "3+√(1-Y^2)", g: "3-√(1-Y^2)", a: "-1", b: "1", axis: "y" },
];
