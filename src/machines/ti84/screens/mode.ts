/*
 * Offers the mode settings in two ways, as a form with a row of options per setting and as
 * commands for a typed line. Both describe a choice as a partial settings object and merge it
 * through `changeMode`. Where `modeChanged` follows, it comes after the merge, so that `applyMode`
 * runs with the new settings in place.
 */
import { Ti84Error } from "../errors.ts";
import type { LineCommand } from "../extension.ts";
import type { Ti84Machine } from "../machine.ts";
import { DONE, plainCommand } from "../plainCommand.ts";
import type { ModeSettings } from "../state.ts";
import type { Token } from "../tokens.ts";
import { type ChoiceField, FormScreen } from "./form.ts";
import { choiceField } from "./formFields.ts";

interface ModeRow {
  readonly label?: string;
  readonly sep?: string;
  /**
   * Runs parallel to `changes`, so both need the same length and order. In the FLOAT row, index 3
   * is the option "2" and its change is { fix: 2 }.
   */
  readonly opts: readonly string[];
  /** The setting that each option stands for. */
  readonly changes: readonly Partial<ModeSettings>[];
  /** The evaluator and the graphs depend on the setting. */
  readonly affectsResults?: boolean;
}

const decimalPlaces = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9];

const modeRows: readonly ModeRow[] = [
  { opts: ["NORMAL", "SCI", "ENG"], changes: [{ disp: "normal" }, { disp: "sci" }, { disp: "eng" }] },
  {
    opts: ["FLOAT ", ...decimalPlaces.map(String)],
    sep: "",
    changes: [{ fix: "float" }, ...decimalPlaces.map((fix) => ({ fix }))],
  },
  { opts: ["RADIAN", "DEGREE"], changes: [{ angle: "RAD" }, { angle: "DEG" }], affectsResults: true },
  {
    opts: ["FUNC", "PAR", "POL"],
    changes: [{ graph: "func" }, { graph: "par" }, { graph: "pol" }],
    affectsResults: true,
  },
  { opts: ["CONNECTED", "DOT"], changes: [{ connected: true }, { connected: false }], affectsResults: true },
  {
    opts: ["REAL", "a+bi", "re^θi"],
    changes: [{ complex: "real" }, { complex: "a+bi" }, { complex: "re^θi" }],
    affectsResults: true,
  },
  { label: "FRACTION TYPE: ", opts: ["n/d", "Un/d"], changes: [{ fracType: "n/d" }, { fracType: "Un/d" }] },
  {
    label: "ANSWERS: ",
    opts: ["AUTO", "DEC", "FRAC"],
    changes: [{ answers: "auto" }, { answers: "dec" }, { answers: "frac" }],
  },
  { label: "STAT DIAGNOSTICS: ", opts: ["OFF", "ON"], changes: [{ diag: false }, { diag: true }] },
];

/**
 * Compares just the settings that the change names; the rest of the mode plays no part.
 */
const holds = (mode: ModeSettings, change: Partial<ModeSettings>): boolean =>
  Object.entries(change).every(([setting, value]) => mode[setting as keyof ModeSettings] === value);

function changeMode(machine: Ti84Machine, change: Partial<ModeSettings>): void {
  // Builds a new object, so anyone still holding the previous mode keeps it as it was.
  machine.mode = { ...machine.mode, ...change };
}

export function modeChanged(machine: Ti84Machine): void {
  machine.applyMode();
  machine.gver++;
}

/**
 * The selected option is found by comparing the live mode with the row's changes, not remembered.
 * If none matches, `findIndex` gives -1 and `Math.max` turns it into the first option.
 */
const modeField = (machine: Ti84Machine, row: ModeRow): ChoiceField =>
  choiceField(
    row.label ?? "",
    row.opts,
    () =>
      Math.max(
        0,
        row.changes.findIndex((change) => holds(machine.mode, change)),
      ),
    (index) => {
      changeMode(machine, row.changes[index] ?? {});
      if (row.affectsResults) modeChanged(machine);
    },
    row.sep,
  );

export const createModeScreen = (machine: Ti84Machine): FormScreen =>
  new FormScreen(machine, "mode", () => modeRows.map((row) => modeField(machine, row)));

const modeWords: Readonly<Record<Token, Partial<ModeSettings>>> = {
  Normal: { disp: "normal" },
  Sci: { disp: "sci" },
  Eng: { disp: "eng" },
  Float: { fix: "float" },
  Radian: { angle: "RAD" },
  Degree: { angle: "DEG" },
  Func: { graph: "func" },
  Param: { graph: "par" },
  Polar: { graph: "pol" },
  Connected: { connected: true },
  Dot: { connected: false },
  Real: { complex: "real" },
  "a+bi": { complex: "a+bi" },
  "re^θi": { complex: "re^θi" },
};

const fixCommand: LineCommand = {
  tok: "Fix ",
  run: (machine, args) => {
    const [places] = args;
    // Exactly one argument is accepted. Its value must then be a whole number from 0 to 9, so 2.5
    // and 10 both give DOMAIN, and the mode is untouched until both checks have passed.
    if (!places || args.length !== 1) throw new Ti84Error("SYNTAX");
    const fix = machine.evalNum(places);
    if (!Number.isInteger(fix) || fix < 0 || fix > 9) throw new Ti84Error("DOMAIN");
    changeMode(machine, { fix });
    return DONE;
  },
};

export const modeCommands: readonly LineCommand[] = [
  ...Object.entries(modeWords).map(([word, change]) =>
    plainCommand(word, (machine) => {
      // A word command calls `modeChanged` for display settings such as Sci as well, while the
      // form does so just for rows marked `affectsResults`.
      changeMode(machine, change);
      modeChanged(machine);
      return undefined;
    }),
  ),
  fixCommand,
];
