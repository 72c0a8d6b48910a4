import { isBoolean, isOneOf, isRecord } from "../../base/checks.ts";
import { CASIO_FORMAT, type NumberFormat } from "../../numeric/index.ts";
import type { AngleUnit } from "../screen.ts";

export type NumberSetting =
  { readonly k: "fix" | "sci"; readonly n: number } | { readonly k: "norm"; readonly n: 1 | 2 };

/** What the SETUP menu changes. Saved states hold this record as it is. */
export interface Casio991Settings {
  readonly angle: AngleUnit;
  /** How the entry is typed and how results are written. */
  readonly io: "MathI/MathO" | "MathI/DecimalO" | "LineI/LineO" | "LineI/DecimalO";
  readonly num: NumberSetting;
  /** Mixed or improper fractions. */
  readonly frac: "ab/c" | "d/c";
  readonly cplx: "a+bi" | "r∠θ";
  /** The statistics editor has a column of frequencies. */
  readonly freq: boolean;
  /** Tables of one function, or of two. */
  readonly table: "f" | "fg";
}

export const defaultSettings: Casio991Settings = {
  angle: "DEG",
  io: "MathI/MathO",
  num: { k: "norm", n: 1 },
  frac: "d/c",
  cplx: "a+bi",
  freq: false,
  table: "f",
};

function isNumberSetting(value: unknown): value is NumberSetting {
  if (!isRecord(value) || !Number.isInteger(value.n)) return false;
  const n = value.n as number;
  return value.k === "norm"
    ? n === 1 || n === 2
    : (value.k === "fix" || value.k === "sci") && n >= 0 && n <= 9;
}

export const settingChecks = {
  angle: isOneOf<AngleUnit>("DEG", "RAD", "GRAD"),
  io: isOneOf<Casio991Settings["io"]>("MathI/MathO", "MathI/DecimalO", "LineI/LineO", "LineI/DecimalO"),
  num: isNumberSetting,
  frac: isOneOf<Casio991Settings["frac"]>("ab/c", "d/c"),
  cplx: isOneOf<Casio991Settings["cplx"]>("a+bi", "r∠θ"),
  freq: isBoolean,
  table: isOneOf<Casio991Settings["table"]>("f", "fg"),
};

/** True when fractions, roots and powers are typed as they stand in a textbook. */
export const isMathInput = ({ io }: Casio991Settings): boolean => io.startsWith("MathI");

function numberSettingFormat({ k, n }: NumberSetting): Partial<NumberFormat> {
  if (k === "fix") return { fix: n };
  // Sci 0 stands for all ten digits.
  if (k === "sci") return { mode: "sci", fix: n === 0 ? "float" : n - 1 };
  return { sciBelow: n === 1 ? 0.01 : 1e-9 };
}

export function settingsFormat({ angle, num }: Casio991Settings): NumberFormat {
  return { ...CASIO_FORMAT, angle, ...numberSettingFormat(num) };
}
