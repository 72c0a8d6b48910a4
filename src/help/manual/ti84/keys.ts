import { ALPHA_LETTER_KEYS, typeKeysFor } from "../../../machines/ti84/typeKeys.ts";
import type { ManualBlock, ManualScreen } from "../../records.ts";
import { type Keys, keyList, pressed, repeatedKey, splitKeys } from "../../writing/builders.ts";

/*
 * Key lists for this manual's examples and pictures. Typed texts are written as in `typeKeys.ts`: "-" subtracts, "~"
 * negates, "ᴇ" is the power of ten, "@1" the list L1. A text that can't be typed fails when the manual loads.
 */

export const typedKeys = typeKeysFor;

export const typedKeysEnter = (text: string): string[] => [...typedKeys(text), "enter"];

/** Each text typed and entered. */
export const typedEntries = (...texts: readonly string[]): string[] => texts.flatMap(typedKeysEnter);

/** Fills rows from the cursor on, which then stands on the next one. */
export const typedRows = (...texts: readonly string[]): string[] =>
  texts.flatMap((text) => [...typedKeys(text), "down"]);

/** Moves down a form and runs its last line. */
export const downEnterKeys = (downs: number): string[] => [...repeatedKey("down", downs), "enter"];

/**
 * Chooses in a row of the MODE screen, counted from 0, the option `steps` to the right of the current one, or to its
 * left if negative. Answers on the home screen stay as they are, so an example can end by putting its setting back.
 */
export const modeSettingKeys = (row: number, steps: number): string[] =>
  pressed(
    "mode",
    repeatedKey("down", row),
    repeatedKey(steps < 0 ? "left" : "right", Math.abs(steps)),
    "enter 2nd mode",
  );

/** These stay on the MODE screen. They choose a graph type whichever was chosen before. */
export const functionTypeKeys = "mode down down down left left enter";
export const parametricTypeKeys = "mode down down down left left right enter";
export const polarTypeKeys = "mode down down down right right enter";

/** Types rules into Y1, Y2 … in place of what stands there, and leaves the cursor behind the last. */
export const yEditorKeys = (...rules: readonly string[]): string[] =>
  pressed("yeq", ...rules.flatMap((rule) => ["clear", typedRows(rule)]));

/** An item of the CALCULATE menu. */
export const calcMenuKeys = (item: string): string[] => ["2nd", "trace", item];

/** Fills L1 and, where there are second texts, L2 in the list editor, in place of what they hold. */
export const listEditorKeys = (first: readonly string[], second: readonly string[] = []): string[] =>
  second.length === 0
    ? pressed("stat 1 up clear down", typedEntries(...first))
    : pressed(
        "stat 1 up clear right clear left down",
        typedEntries(...first),
        "right",
        typedEntries(...second),
      );

const letterKey = (letter: string): string => {
  const key = ALPHA_LETTER_KEYS[letter];
  if (key === undefined) throw new Error(`No key types the letter ${letter}`);
  return key;
};

/** Menus number their items 1 to 9, 0, A, B, … */
export const menuItemKeys = (item: string): string[] =>
  /^\d$/.test(item) ? [item] : ["alpha", letterKey(item)];

export const statCalcKeys = (item: string): string[] => ["stat", "right", ...menuItemKeys(item)];

export const statTestsKeys = (item: string): string[] => ["stat", "left", ...menuItemKeys(item)];

/** An item of the MATRIX menu's MATH tab. */
export const matrixMathKeys = (item: string): string[] => ["2nd", "inv", "right", ...menuItemKeys(item)];

/** An item of the program editor's CTL tab. */
export const ctlItemKeys = (item: string): string[] => ["prgm", ...menuItemKeys(item)];

/** An item of the program editor's I/O tab. */
export const ioItemKeys = (item: string): string[] => ["prgm", "right", ...menuItemKeys(item)];

export const INPUT_KEYS = ioItemKeys("1");
export const PROMPT_KEYS = ioItemKeys("2");
export const DISP_KEYS = ioItemKeys("3");
export const END_KEYS = ctlItemKeys("7");
export const GE_KEYS = splitKeys("2nd math 4");
export const LT_KEYS = splitKeys("2nd math 5");

/** Creates a program and opens it in the editor. The letters A to W, Y and Z can stand in its name. */
export const newProgramKeys = (name: string): string[] =>
  pressed("prgm right right enter", [...name].map(letterKey), "enter");

/** Creates a program with these lines and leaves the editor. */
export const programKeys = (name: string, ...lines: readonly Keys[]): string[] =>
  pressed(newProgramKeys(name), ...lines.map((line) => pressed(line, "enter")), "2nd mode");

/** Runs a program by its place in the list, which is in order of the names. */
export const runProgramKeys = (item = "1"): string[] => ["prgm", item, "enter"];

/**
 * Runs a program by its name, with prgm from the CATALOG: its place in the list depends on the other programs that a
 * student has.
 */
export const runNamedProgramKeys = (name: string): string[] =>
  pressed("2nd 0 alpha 9", repeatedKey("up", 7), "enter", typedKeysEnter(name));

/** A row of the tables of keys: the key, alone, after 2nd, after alpha. */
export const keyTableRow = (key: string, alone: string, second = "", alpha = ""): string[] => [
  `{{${key}}}`,
  alone,
  second,
  alpha,
];

export const keyTableHead = ["Key", "Alone", "After {{2nd}}", "After {{alpha}}"];

/** The calculator itself with its display after some keys, and with keys marked or named. */
export const deviceScreenBlock = (
  keys: Keys,
  caption: string,
  highlight?: ManualScreen["highlight"],
  callouts?: ManualScreen["callouts"],
): ManualBlock => ({
  screen: {
    keys: keyList(keys),
    caption,
    frame: "device",
    ...(highlight && { highlight }),
    ...(callouts && { callouts }),
  },
});
