import { clamp } from "../../../base/clamp.ts";
import { commonFunctions } from "../../../numeric/index.ts";
import type { LabFunction } from "../../widgets/index.ts";
import { compileLabFunction, readLimit } from "../calculus/labFunction.ts";
import type { Axis, RegionFields } from "./presets.ts";

/** The region between a curve and the axis, or between two curves. */
export interface Region {
  readonly f: LabFunction;
  readonly g: LabFunction | null;
  readonly a: number;
  readonly b: number;
  readonly axis: Axis;
}

const letterOf = (axis: Axis): string => axis.toUpperCase();

export interface ReadRegion {
  /** NaN for one that can't be read. */
  readonly limits: readonly [a: number, b: number];
  /** The picture's, which is drawn from 0 or to 1 until the limit can be read. */
  readonly a: number;
  readonly b: number;
  readonly hasInnerCurve: boolean;
  /** Null while a formula can't be read or the range is empty. */
  readonly region: Region | null;
}

export function readRegion({ f: fText, g: gText, a: aText, b: bText, axis }: RegionFields): ReadRegion {
  const limits = [readLimit(aText), readLimit(bText)] as const;
  const [a, b] = limits.map((limit, place) => (Number.isFinite(limit) ? limit : place)) as [number, number];
  const f = compileLabFunction(fText, letterOf(axis));
  const isDisc = gText.trim() === "";
  const g = isDisc ? null : compileLabFunction(gText, letterOf(axis));
  const region = f && (isDisc || g) && b > a ? { f, g, a, b, axis } : null;
  return { a, b, limits, hasInnerCurve: g !== null, region };
}

/** The formula in the letter of another axis. Names of functions keep theirs: max(X,1) becomes max(Y,1). */
export function renameVariable(formula: string, to: Axis): string {
  const from = to === "x" ? /y/gi : /x/gi;
  return formula.replace(/[A-Za-z]+/g, (word) => {
    // In Xcos(X) a variable stands directly before the name.
    const places = Array.from(word, (_, start) => start);
    const name = places.find((start) => commonFunctions.isFunctionName(word.slice(start))) ?? word.length;
    return word.slice(0, name).replace(from, letterOf(to)) + word.slice(name);
  });
}

export const placeInRegion = ({ a, b }: Pick<Region, "a" | "b">, share: number): number =>
  a + (b - a) * clamp(share, 0, 1);
