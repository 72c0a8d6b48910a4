/*
 * Defines what can be set in each mode of the lab, fills it from a preset and reads it back as
 * functions and numeric ranges. Limits of parametric surfaces and curves stay text until they are
 * read, so that π or a half-typed number survives in its field; surface ranges are numbers, as
 * they come from sliders.
 */
import type {
  CurvePreset,
  Interval,
  ParamPreset,
  PointFormulas,
  SurfacePreset,
} from "../../surfaces/index.ts";
import { formatLabNumber } from "../../widgets/index.ts";
import { compileLabFunction, compileLabFunction2, readLimit } from "../calculus/labFunction.ts";

/** What a person has set for surfaces over the floor. */
export interface SurfaceFields {
  /** One to three formulas in X and Y. */
  readonly formulas: readonly string[];
  readonly x: Interval;
  readonly y: Interval;
}

export interface ParamFields extends PointFormulas {
  readonly uMin: string;
  readonly uMax: string;
  readonly vMin: string;
  readonly vMax: string;
}

export interface CurveFields extends PointFormulas {
  readonly tMin: string;
  readonly tMax: string;
}

/** A limit as a person would type it. */
function limitText(limit: number): string {
  const halfTurns = limit / Math.PI;
  // 0 is a whole multiple of π too and would otherwise become 0π. Other limits stay plain numbers,
  // while 2 * Math.PI gives 2π.
  if (limit === 0 || !Number.isInteger(halfTurns)) return String(limit);
  return halfTurns === 1 ? "π" : `${halfTurns}π`;
}

export const surfaceFields = ({ z, x, y }: SurfacePreset): SurfaceFields => ({ formulas: [z], x, y });

export const paramFields = ({ x, y, z, u, v }: ParamPreset): ParamFields => ({
  x,
  y,
  z,
  uMin: limitText(u[0]),
  uMax: limitText(u[1]),
  vMin: limitText(v[0]),
  vMax: limitText(v[1]),
});

export const curveFields = ({ x, y, z, t }: CurvePreset): CurveFields => ({
  x,
  y,
  z,
  tMin: limitText(t[0]),
  tMax: limitText(t[1]),
});

/**
 * All or nothing: one formula that can't be read makes the whole point null.
 */
function compileAll<F>({ x, y, z }: PointFormulas, compile: (text: string) => F | null) {
  const [fx, fy, fz] = [compile(x), compile(y), compile(z)];
  return fx && fy && fz ? ([fx, fy, fz] as const) : null;
}

/** Null while a formula or a limit can't be read. */
export function readParamSurface(fields: ParamFields) {
  const functions = compileAll(fields, (text) => compileLabFunction2(text, "U", "V"));
  const u = [readLimit(fields.uMin), readLimit(fields.uMax)] as const;
  const v = [readLimit(fields.vMin), readLimit(fields.vMax)] as const;
  // readLimit gives NaN for what it can't read, and isFinite also turns away infinite limits. The
  // order of the limits isn't checked here, unlike in readCurve.
  return functions && [...u, ...v].every(Number.isFinite) ? { functions, u, v } : null;
}

/** Also null for an empty range. */
export function readCurve(fields: CurveFields) {
  const functions = compileAll(fields, (text) => compileLabFunction(text, "T"));
  const t = [readLimit(fields.tMin), readLimit(fields.tMax)] as const;
  // From 2 to 2 or from 3 to 1 there is no curve, so both give null.
  return functions && t.every(Number.isFinite) && t[1] > t[0] ? { functions, t } : null;
}

export const rangeText = (value: number): string => formatLabNumber(value, 3);
