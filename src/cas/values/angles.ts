import { casSettings } from "../tree/settings.ts";

export const UNITS_PER_HALF_TURN = { RAD: Math.PI, DEG: 180, GRAD: 200 } as const;

/** Angles of the current unit to radians. */
export function toRadians(angle: number): number {
  return casSettings.angle === "RAD" ? angle : (angle * Math.PI) / UNITS_PER_HALF_TURN[casSettings.angle];
}

/** The angle within one turn, in radians: converted whole, a large one would lose the digits that count. */
export function turnedRadians(angle: number): number {
  return casSettings.angle === "RAD"
    ? angle
    : toRadians(angle % (2 * UNITS_PER_HALF_TURN[casSettings.angle]));
}

export function fromRadians(angle: number): number {
  return casSettings.angle === "RAD" ? angle : (angle * UNITS_PER_HALF_TURN[casSettings.angle]) / Math.PI;
}
