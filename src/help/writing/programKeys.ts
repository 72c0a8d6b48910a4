import { splitKeys, step } from "./builders.ts";
import { openers } from "./openers.ts";

/** Keys of programs that several guides type. */

/*
 * Ends a program of hp15c: RTN, out of program mode, and back to the top of the memory. A label is searched from where
 * the calculator stands, so that without the last step a program of the student with the same label would run.
 */
export const HP15C_PROGRAM_END = "g gsb g rs g gsb";

/** The top row of hp42s, which presses the fields of the menu line. */
export const MENU_ROW_KEYS = ["sigma", "inv", "sqrt", "log", "ln", "xeq"] as const;

const ALPHA_MENU_GROUPS = ["ABCDE", "FGHI", "JKLM", "NOPQ", "RSTUV", "WXYZ"];

function alphaMenuLetter(character: string): (string | undefined)[] {
  if (/^\d$/.test(character)) return [character];
  const group = ALPHA_MENU_GROUPS.findIndex((letters) => letters.includes(character));
  const place = ALPHA_MENU_GROUPS[group]?.indexOf(character) ?? -1;
  return [MENU_ROW_KEYS[group], MENU_ROW_KEYS[place]];
}

/** Types a name of capital letters and digits while the ALPHA menu of hp42s shows, and ends it. */
export function alphaMenuKeys(name: string): string[] {
  const keys = [...name].flatMap((character) =>
    alphaMenuLetter(character).map((key) => {
      if (key === undefined) throw new Error(`The ALPHA menu has no "${character}"`);
      return key;
    }),
  );
  return [...keys, "enter"];
}

/** The same from any other menu. */
export function alphaNameKeys(name: string): string[] {
  return ["shift", "enter", ...alphaMenuKeys(name)];
}

const PGM_FCN_KEYS = ["shift", "3"];

/** The program FX of hp42s, x² − 2 of its menu variable X, part by part. */
export const FX_PROGRAM_PARTS = {
  open: splitKeys(`${openers.hp42s.newProgram} shift rs`),
  label: [...PGM_FCN_KEYS, MENU_ROW_KEYS[0], ...alphaNameKeys("FX")],
  // The prompt for the variable shows the ALPHA menu by itself.
  mvar: [...PGM_FCN_KEYS, "down", "down", MENU_ROW_KEYS[0], ...alphaMenuKeys("X")],
  body: ["rcl", ...alphaNameKeys("X"), "shift", "sqrt", "2", "sub"],
  rtn: [...PGM_FCN_KEYS, MENU_ROW_KEYS[1]],
  close: splitKeys("shift rs exit exit"),
} as const;

export const FX_PROGRAM_KEYS: readonly string[] = Object.values(FX_PROGRAM_PARTS).flat();

/** Its 41 keys stand in one step, so the sentence names each line of the program. */
export const WRITE_FX_PROGRAM = step(
  'Write the program FX: LBL "FX", MVAR "X", RCL "X", X↑2, 2, −, RTN. It works out x² − 2 for its variable X.',
  FX_PROGRAM_KEYS,
);
