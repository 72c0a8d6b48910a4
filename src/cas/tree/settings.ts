export type AngleMode = "RAD" | "DEG" | "GRAD";
export type ComplexMode = "real" | "rect";

export interface CasSettings {
  readonly angle: AngleMode;
  readonly complex: ComplexMode;
  /** What letters stand for: conj(z) is z for a real one, but the z of f(z):=… may get any number. */
  readonly letters: "real" | "any";
}

type Changeable<Settings> = { -readonly [name in keyof Settings]: Settings[name] };

const current: Changeable<CasSettings> = { angle: "RAD", complex: "real", letters: "real" };

/** The modes that numeric evaluation and the simplifying rules read while they run. */
export const casSettings: CasSettings = current;

const ANGLE_BITS = { RAD: 0, DEG: 1, GRAD: 2 } as const;

/** One bit for each combination of modes: a node remembers in which of them it is known to be simplified. */
export function settingsBit(): number {
  const domains = (current.complex === "real" ? 0 : 1) + (current.letters === "real" ? 0 : 2);
  return 1 << (ANGLE_BITS[current.angle] * 4 + domains);
}

export const EVERY_SETTINGS_BIT = 0b111111111111;

export function withSettings<T>(patch: Partial<CasSettings>, callback: () => T): T {
  const { angle, complex, letters } = current;
  current.angle = patch.angle ?? angle;
  current.complex = patch.complex ?? complex;
  current.letters = patch.letters ?? letters;
  try {
    return callback();
  } finally {
    current.angle = angle;
    current.complex = complex;
    current.letters = letters;
  }
}
