/*
 * Writes trigonometric values and angles as TeX. `exactTrig` folds a special angle to its distance
 * from the x axis, looks up the magnitudes for it and adds the signs from the side on which the
 * angle lies. `degreesAsPi` works without the table and accepts other angles too.
 */
import { formatLabNumber } from "../../widgets/index.ts";
import { isSpecialAngle, normalizeDegrees } from "./angles.ts";

const magnitudes = {
  zero: "0",
  half: "\\frac{1}{2}",
  halfRoot2: "\\frac{\\sqrt{2}}{2}",
  halfRoot3: "\\frac{\\sqrt{3}}{2}",
  one: "1",
  root3: "\\sqrt{3}",
  thirdRoot3: "\\frac{\\sqrt{3}}{3}",
} as const;
type Magnitude = keyof typeof magnitudes;

export const undefinedTex = "\\text{undefined}";

/** Sine, cosine and tangent of the reference angles. */
const firstQuadrant: Readonly<
  Record<number, readonly [sin: Magnitude, cos: Magnitude, tan: Magnitude | null]>
> = {
  0: ["zero", "one", "zero"],
  30: ["half", "halfRoot3", "thirdRoot3"],
  45: ["halfRoot2", "halfRoot2", "one"],
  60: ["halfRoot3", "half", "root3"],
  90: ["one", "zero", null],
};

/**
 * Zero takes no minus, or the tangent of 180° would read "-0".
 */
const signed = (magnitude: Magnitude, isNegative: boolean): string =>
  isNegative && magnitude !== "zero" ? `-${magnitudes[magnitude]}` : magnitudes[magnitude];

/** As TeX. */
export interface TrigTexts {
  readonly sin: string;
  readonly cos: string;
  readonly tan: string;
}

/** Null where the values are no short expressions. */
export function exactTrig(degrees: number): TrigTexts | null {
  if (!isSpecialAngle(degrees)) return null;
  // The check for special angles allows a tiny deviation, but the table has whole keys only.
  const angle = Math.round(normalizeDegrees(degrees)) % 360;
  // For example, 330° leaves 150 and folds to 30, while 210° leaves 30 at once.
  const fromXAxis = angle % 180 > 90 ? 180 - (angle % 180) : angle % 180;
  const [sin, cos, tan] = firstQuadrant[fromXAxis]!;
  const isBelow = angle > 180;
  const isLeft = angle > 90 && angle < 270;
  return {
    sin: signed(sin, isBelow),
    cos: signed(cos, isLeft),
    tan: tan ? signed(tan, isBelow !== isLeft) : undefinedTex,
  };
}

const commonDivisor = (a: number, b: number): number => (b === 0 ? a : commonDivisor(b, a % b));

/** An angle in radians as a multiple of π: a fraction for quarter degrees, else a decimal. */
export function degreesAsPi(degrees: number): string {
  const angle = Math.round(degrees * 1e6) / 1e6;
  // 180° is 720 quarters. 22.5° has 90 of them, the common divisor is 90, and π/8 remains.
  const quarters = Math.round(4 * angle);
  if (Math.abs(4 * angle - quarters) > 1e-6) return `${formatLabNumber(angle / 180)}\\pi`;
  if (quarters === 0) return "0";
  const divisor = commonDivisor(quarters, 720);
  const [top, bottom] = [quarters / divisor, 720 / divisor];
  const numerator = top === 1 ? "\\pi" : `${top}\\pi`;
  return bottom === 1 ? numerator : `\\frac{${numerator}}{${bottom}}`;
}
