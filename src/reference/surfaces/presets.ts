/*
 * Lists the ready-made examples of the 3D grapher as plain data: formulas as typed text, with the
 * ranges of their variables. There is one list for each way to describe a shape, and
 * `GALLERY_PRESETS` joins them into one, adding the mode that tells which list an entry came from.
 * Ids are limited to those with an English name, so a new example needs its text first.
 */
import type { LabKeyPart } from "../strings/labText.ts";
import type { Interval } from "./sampleGrid.ts";

type PresetId = LabKeyPart<"lab.g3.p.">;

interface Preset {
  readonly id: PresetId;
  /** Among the first examples to open. */
  readonly starter?: boolean;
}

/** The formulas of the coordinates, as a person types them. */
export interface PointFormulas {
  readonly x: string;
  readonly y: string;
  readonly z: string;
}

export interface SurfacePreset extends Preset {
  /** In X and Y. */
  readonly z: string;
  readonly x: Interval;
  readonly y: Interval;
}

/** In U and V. */
export interface ParamPreset extends Preset, PointFormulas {
  readonly u: Interval;
  readonly v: Interval;
}

/** In T. */
export interface CurvePreset extends Preset, PointFormulas {
  readonly t: Interval;
}

/**
 * `as const` keeps each range a pair; as a plain `number[]` it wouldn't fit `Interval`.
 */
const square = (reach: number) => ({ x: [-reach, reach], y: [-reach, reach] }) as const;

export const SURFACE_PRESETS: readonly SurfacePreset[] = [
  { id: "plane", z: "0.5X+0.25Y", ...square(3), starter: true },
  { id: "valley", z: "X^2", ...square(2), starter: true },
  { id: "paraboloid", z: "X^2+Y^2", ...square(2), starter: true },
  { id: "saddle", z: "X^2-Y^2", ...square(2), starter: true },
  { id: "funnel", z: "√(X^2+Y^2)", ...square(2), starter: true },
  { id: "sinc", z: "sin(√(X^2+Y^2))", ...square(8), starter: true },
  { id: "ripples", z: "cos(X^2+Y^2)/(1+X^2+Y^2)", ...square(3) },
  { id: "monkey", z: "X^3-3XY^2", ...square(1.5) },
  { id: "cone", z: "√(4-X^2-Y^2)", ...square(2) },
];

const turn: Interval = [0, 2 * Math.PI];

export const PARAM_PRESETS: readonly ParamPreset[] = [
  {
    id: "sphere",
    x: "sin(U)cos(V)",
    y: "sin(U)sin(V)",
    z: "cos(U)",
    u: [0, Math.PI],
    v: turn,
    starter: true,
  },
  { id: "torus", x: "(2+0.7cos(V))cos(U)", y: "(2+0.7cos(V))sin(U)", z: "0.7sin(V)", u: turn, v: turn },
  {
    id: "mobius",
    x: "(1+V/2*cos(U/2))cos(U)",
    y: "(1+V/2*cos(U/2))sin(U)",
    z: "V/2*sin(U/2)",
    u: turn,
    v: [-1, 1],
  },
];

/**
 * Ranges set the number of turns: in "conical" 4T reaches 16π, which is 8 turns, or 50 of the
 * usual 400 steps for each.
 */
export const CURVE_PRESETS: readonly CurvePreset[] = [
  { id: "helix", x: "cos(T)", y: "sin(T)", z: "T/(2π)", t: [0, 6 * Math.PI], starter: true },
  { id: "trefoil", x: "sin(T)+2sin(2T)", y: "cos(T)-2cos(2T)", z: "-sin(3T)", t: turn },
  { id: "conical", x: "Tcos(4T)/6", y: "Tsin(4T)/6", z: "T/6", t: [0, 4 * Math.PI] },
];

export type GraphMode = "surface" | "param" | "curve";

export interface GalleryPreset {
  readonly mode: GraphMode;
  readonly id: PresetId;
  readonly starter: boolean;
  /** The formula, for reading. */
  readonly eq: string;
}

const galleryEntry = (mode: GraphMode, { id, starter = false }: Preset, eq: string): GalleryPreset => ({
  mode,
  id,
  starter,
  eq,
});
const pointText = ({ x, y, z }: PointFormulas): string => `(${x}, ${y}, ${z})`;

/**
 * Only surface formulas drop their `*`. The Möbius strip keeps it in `V/2*cos(U/2)`, which could
 * otherwise be read as V divided by 2cos(U/2).
 */
export const GALLERY_PRESETS: readonly GalleryPreset[] = [
  ...SURFACE_PRESETS.map((preset) => galleryEntry("surface", preset, `z = ${preset.z.replaceAll("*", "")}`)),
  ...PARAM_PRESETS.map((preset) => galleryEntry("param", preset, pointText(preset))),
  ...CURVE_PRESETS.map((preset) => galleryEntry("curve", preset, pointText(preset))),
];
