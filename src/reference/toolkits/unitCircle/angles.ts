export const SPECIAL_ANGLES = [
  0, 30, 45, 60, 90, 120, 135, 150, 180, 210, 225, 240, 270, 300, 315, 330,
] as const;

const tolerance = 1e-9;

const isNearWhole = (x: number): boolean => Math.abs(x - Math.round(x)) < tolerance;

/** The same direction from 0° to below 360°. */
export function normalizeDegrees(degrees: number): number {
  const turned = degrees % 360;
  const positive = turned < 0 ? turned + 360 : turned;
  // Also takes the sign off −0.
  return positive > 360 - tolerance ? 0 : positive || 0;
}

export function isSpecialAngle(degrees: number): boolean {
  const angle = normalizeDegrees(degrees);
  return isNearWhole(angle / 30) || isNearWhole(angle / 45);
}

export function referenceAngle(degrees: number): number {
  const angle = normalizeDegrees(degrees);
  if (angle <= 90) return angle;
  if (angle <= 180) return 180 - angle;
  return angle <= 270 ? angle - 180 : 360 - angle;
}

export type Quadrant = 1 | 2 | 3 | 4;

/** 0 on an axis. */
export function quadrantOf(degrees: number): Quadrant | 0 {
  const angle = normalizeDegrees(degrees);
  const beyondAxis = angle % 90;
  if (beyondAxis < tolerance || beyondAxis > 90 - tolerance) return 0;
  return (Math.floor(angle / 90) + 1) as Quadrant;
}

/** The functions that are positive in each quadrant. */
export const QUADRANT_SIGNS = {
  1: { numeral: "I", positive: ["sin", "cos", "tan"] },
  2: { numeral: "II", positive: ["sin"] },
  3: { numeral: "III", positive: ["tan"] },
  4: { numeral: "IV", positive: ["cos"] },
} as const;

/** Where a drag lands: on a special angle nearby, else on a whole degree; freely on a tenth. */
export function draggedAngle(degrees: number, isSnapping: boolean): number {
  if (!isSnapping) return normalizeDegrees(Math.round(degrees * 10) / 10);
  const near = [...SPECIAL_ANGLES, 360].find((angle) => Math.abs(degrees - angle) <= 4);
  return normalizeDegrees(near ?? Math.round(degrees));
}

/** The angle that a key of the handle turns to; null for other keys. */
export function angleAfterKey(degrees: number, key: string, isShifted: boolean): number | null {
  const step = isShifted ? 15 : 1;
  switch (key) {
    case "ArrowRight":
    case "ArrowUp":
      return normalizeDegrees(degrees + step);
    case "ArrowLeft":
    case "ArrowDown":
      return normalizeDegrees(degrees - step);
    case "PageUp":
      return SPECIAL_ANGLES.find((angle) => angle > degrees + tolerance) ?? 0;
    case "PageDown":
      return SPECIAL_ANGLES.filter((angle) => angle < degrees - tolerance).at(-1) ?? 330;
    default:
      return null;
  }
}
