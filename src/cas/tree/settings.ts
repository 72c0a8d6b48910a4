export type AngleMode = "RAD" | "DEG" | "GRAD";
export type ComplexMode = "real" | "rect";

export interface CasSettings {
  readonly angle: AngleMode;
  readonly complex: ComplexMode;
}

const current: { angle: AngleMode; complex: ComplexMode } = { angle: "RAD", complex: "real" };

/** The modes that numeric evaluation and the simplifying rules read while they run. */
export const casSettings: CasSettings = current;

const ANGLE_BITS = { RAD: 0, DEG: 1, GRAD: 2 } as const;

/** One bit for each combination of modes: a node remembers in which of them it is known to be simplified. */
export function settingsBit(): number {
  return 1 << (ANGLE_BITS[current.angle] * 2 + (current.complex === "real" ? 0 : 1));
}

export const EVERY_SETTINGS_BIT = 0b111111;

export function withSettings<T>(patch: Partial<CasSettings>, callback: () => T): T {
  const { angle, complex } = current;
  current.angle = patch.angle ?? angle;
  current.complex = patch.complex ?? complex;
  try {
    return callback();
  } finally {
    current.angle = angle;
    current.complex = complex;
  }
}
