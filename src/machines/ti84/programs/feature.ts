import type { Ti84Feature } from "../extension.ts";
import { ProgramEditor } from "./editor.ts";
import { isProgramLine } from "./keywords.ts";
import { ProgramNameEntry } from "./nameEntry.ts";
import { runLine } from "./runScreen.ts";
import { registerStringFunctions } from "./stringFunctions.ts";

registerStringFunctions();

/** What the program editor and interpreter add to the machine. */
export const programsFeature: Ti84Feature = {
  screens: {
    prgmedit: (machine, name, line, cursor) => new ProgramEditor(machine, name, line, cursor),
    prgmname: (machine) => new ProgramNameEntry(machine),
  },
  programLines: { isProgramLine, runLine },
  globalKeys: {
    // Stops a program also while a menu covers its prompt.
    on: (machine) => machine.belowMenus().rawKey?.("on"),
  },
};
