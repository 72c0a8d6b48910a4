/*
 * Defines what the user can set and translates it for those who use it. The evaluator receives
 * angle and complex, the number format receives disp, fix and angle, and mathprint is in neither
 * translation. The evaluation rules stand apart because no setting changes them.
 */
import { type FieldChecks, isBoolean, isOneOf } from "../../base/checks.ts";
import { type CalcEnv, type NumberFormat, TI_FORMAT } from "../../numeric/index.ts";
import { naturalFunctions } from "../natural/builtIns/index.ts";
import type { AngleUnit } from "../screen.ts";

/** How the evaluator computes on this model, whatever the settings say. */
export const evaluationRules = {
  functions: naturalFunctions,
  intFactorial: true,
  tanPoleError: true,
  parse: { powAssoc: "right", implicitHigher: false, textbook: true },
} as const;

export interface Ti30Settings {
  readonly angle: AngleUnit;
  readonly disp: "normal" | "sci" | "eng";
  readonly fix: "float" | number;
  readonly complex: "real" | "a+bi" | "polar";
  /** Textbook layout and exact answers; otherwise one line of text. */
  readonly mathprint: boolean;
}

/**
 * A reset assigns this very object, and a damaged saved setting falls back to its value here, so
 * change settings by making a new object.
 */
export const defaultSettings: Ti30Settings = {
  angle: "DEG",
  disp: "normal",
  fix: "float",
  complex: "real",
  mathprint: true,
};

/**
 * An option added to the mode screen must be added here as well, or restoring a saved state puts
 * the default in its place.
 */
export const settingsChecks: FieldChecks<Ti30Settings> = {
  angle: isOneOf("DEG", "RAD", "GRAD"),
  disp: isOneOf("normal", "sci", "eng"),
  fix: isOneOf<Ti30Settings["fix"]>("float", 0, 1, 2, 3, 4, 5, 6, 7, 8, 9),
  complex: isOneOf("real", "a+bi", "polar"),
  mathprint: isBoolean,
};

/** What the settings mean to the evaluator. */
export const evaluatorSettings = ({ angle, complex }: Ti30Settings): Pick<CalcEnv, "angle" | "complex"> => ({
  angle,
  complex: complex === "polar" ? "re^θi" : complex,
});

/**
 * The fields after the spread override those of TI_FORMAT, so their order matters.
 */
export const settingsFormat = ({ disp, fix, angle }: Ti30Settings): NumberFormat => ({
  ...TI_FORMAT,
  leadingZero: true,
  mode: disp,
  fix,
  angle,
});
