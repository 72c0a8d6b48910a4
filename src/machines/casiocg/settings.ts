import { type FieldChecks, isOneOf } from "../../base/checks.ts";
import { CASIO_FORMAT, type ExactOptions, type NumberFormat } from "../../numeric/index.ts";
import type { AngleUnit } from "../screen.ts";

/** What SET UP changes. Saved states hold this record as it is. */
export interface CgSettings {
  /** How expressions are typed and results are written: as in a textbook, or in one line. */
  readonly io: "Math" | "Line";
  readonly frac: "d/c" | "ab/c";
  readonly angle: AngleUnit;
  readonly cplx: "Real" | "a+bi" | "r∠θ";
  /** Coordinates below the pointer. */
  readonly coord: boolean;
  readonly grid: "Off" | "On" | "Line";
  readonly axes: boolean;
  readonly disp: "Norm1" | "Norm2" | "Fix" | "Sci";
  /** For Fix and Sci. */
  readonly digits: number;
}

export const defaultSettings: CgSettings = {
  io: "Math",
  frac: "d/c",
  angle: "RAD",
  cplx: "Real",
  coord: true,
  grid: "Off",
  axes: true,
  disp: "Norm1",
  digits: 2,
};

/** A line of SET UP: the choices as they are shown and as they are stored. */
export interface SettingRow<Name extends keyof CgSettings = keyof CgSettings> {
  readonly name: Name;
  readonly label: string;
  readonly choices: readonly (readonly [label: string, value: CgSettings[Name]])[];
}

type AnySettingRow = { [Name in keyof CgSettings]: SettingRow<Name> }[keyof CgSettings];

const same = <Value extends string>(...values: Value[]): (readonly [Value, Value])[] =>
  values.map((value) => [value, value]);

const onOff = [
  ["On", true],
  ["Off", false],
] as const;

export const settingRows: readonly AnySettingRow[] = [
  { name: "io", label: "Input/Output", choices: same("Math", "Line") },
  { name: "frac", label: "Frac Result", choices: same("d/c", "ab/c") },
  {
    name: "angle",
    label: "Angle",
    choices: [
      ["Rad", "RAD"],
      ["Deg", "DEG"],
      ["Gra", "GRAD"],
    ],
  },
  { name: "cplx", label: "Complex Mode", choices: same("Real", "a+bi", "r∠θ") },
  { name: "coord", label: "Coord", choices: onOff },
  { name: "grid", label: "Grid", choices: same("Off", "On", "Line") },
  { name: "axes", label: "Axes", choices: onOff },
  { name: "disp", label: "Display", choices: same("Norm1", "Norm2", "Fix", "Sci") },
  {
    name: "digits",
    label: "Digits",
    choices: Array.from({ length: 10 }, (_, digit) => [String(digit), digit] as const),
  },
];

/** A stored setting counts when SET UP offers it. */
export const settingChecks = Object.fromEntries(
  settingRows.map(({ name, choices }) => [name, isOneOf<unknown>(...choices.map(([, value]) => value))]),
) as Partial<FieldChecks<CgSettings>>;

const displayFormats: Readonly<Record<CgSettings["disp"], (digits: number) => Partial<NumberFormat>>> = {
  Norm1: () => ({}),
  Norm2: () => ({ sciBelow: 1e-9 }),
  Fix: (digits) => ({ fix: digits }),
  // Sci 0 stands for all ten digits.
  Sci: (digits) => ({ mode: "sci", fix: digits === 0 ? "float" : digits - 1 }),
};

export const settingsFormat = ({ angle, disp, digits }: CgSettings): NumberFormat => ({
  ...CASIO_FORMAT,
  angle,
  ...displayFormats[disp](digits),
});

export function exactOptions(set: CgSettings, exact: boolean, mixed = set.frac === "ab/c"): ExactOptions {
  const { io, cplx, angle } = set;
  const fmt = settingsFormat(set);
  return {
    fmt,
    mathFmt: fmt,
    exact: exact && io === "Math",
    mixed,
    fracOnly: io === "Line",
    polar: cplx === "r∠θ",
    angle,
    mixedSep: "⌟",
    sums: true,
    cplxSame: true,
    exactAgg: true,
  };
}

/** What Rnd( rounds to. */
export const displayRounding = ({ disp, digits }: CgSettings): { fix: number | null; sig: number } => ({
  fix: disp === "Fix" ? digits : null,
  sig: disp === "Sci" && digits !== 0 ? digits : 10,
});
