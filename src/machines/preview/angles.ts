import type { AngleUnit } from "../screen.ts";

const halfTurns: Readonly<Record<AngleUnit, number>> = { DEG: 180, RAD: Math.PI, GRAD: 200 };

export function toRadians(angle: number, unit: AngleUnit): number {
  return (angle / halfTurns[unit]) * Math.PI;
}

export function fromRadians(angle: number, unit: AngleUnit): number {
  return (angle / Math.PI) * halfTurns[unit];
}

/** Quarter turns from 0; radians never meet one exactly. */
function quarterTurns(angle: number, unit: AngleUnit): number | undefined {
  const turns = (2 * angle) / halfTurns[unit];
  return unit !== "RAD" && Number.isInteger(turns) ? Math.abs(turns % 4) : undefined;
}

/** Exactly 0 at 180°, where the way through radians leaves 1.2ᴇ⁻16. */
export function sine(angle: number, unit: AngleUnit): number {
  const quarters = quarterTurns(angle, unit);
  return quarters === 0 || quarters === 2 ? 0 : Math.sin(toRadians(angle, unit));
}

export function cosine(angle: number, unit: AngleUnit): number {
  const quarters = quarterTurns(angle, unit);
  return quarters === 1 || quarters === 3 ? 0 : Math.cos(toRadians(angle, unit));
}

/** Infinite at 90°, so that it counts as an error. */
export function tangent(angle: number, unit: AngleUnit): number {
  return sine(angle, unit) / cosine(angle, unit);
}
