/*
 * Defines the calculator's settings, their defaults and the checks that a saved value has to pass.
 * The number format is kept as the text of its menu choice, and `displayFormat` turns that text
 * into the format for the engine.
 */
import { type FieldChecks, isOneOf } from "../../base/checks.ts";
import type { CasOptions, FloatFormat } from "../../cas/index.ts";
import type { AngleUnit } from "../screen.ts";

export interface NspireSettings {
  readonly mode: CasOptions["mode"];
  readonly angle: AngleUnit;
  /** One of `digitChoices`. */
  readonly digits: string;
  readonly complex: CasOptions["complex"];
}

/**
 * The last number comes first in the arguments: `upTo(12, 0, "Fix")` gives the 13 texts from "Fix
 * 0" to "Fix 12".
 */
const upTo = (last: number, first: number, name: string): string[] =>
  Array.from({ length: last - first + 1 }, (_, i) => `${name} ${first + i}`);

/** How numbers are shown: so many digits, or so many decimals. */
export const digitChoices: readonly string[] = ["Float", ...upTo(12, 1, "Float"), ...upTo(12, 0, "Fix")];

export const defaultSettings: NspireSettings = {
  mode: "auto",
  angle: "RAD",
  digits: "Float 6",
  complex: "real",
};

export const settingsChecks: FieldChecks<NspireSettings> = {
  mode: isOneOf("auto", "exact", "approx"),
  angle: isOneOf("RAD", "DEG", "GRAD"),
  digits: isOneOf(...digitChoices),
  complex: isOneOf("real", "rect"),
};

export function displayFormat(choice: string): FloatFormat {
  // "Fix 2" gives two decimals; a bare "Float" has no number and takes 12 digits.
  const [kind, digits] = choice.split(" ");
  return kind === "Fix"
    ? { mode: "fix", digits: Number(digits) }
    : { mode: "float", digits: Number(digits ?? 12) };
}

/** A whole turn in each angle unit. */
export const fullTurn: Readonly<Record<AngleUnit, number>> = { RAD: 2 * Math.PI, DEG: 360, GRAD: 400 };
