import type { Ti84Feature } from "../extension.ts";
import { ListEditor } from "./listEditor.ts";
import { MatrixEditor } from "./matrixEditor.ts";
import { setUpEditor } from "./setUpEditor.ts";

/** What the list and matrix editors add to the machine. */
export const editorsFeature: Ti84Feature = {
  screens: {
    statedit: (machine) => new ListEditor(machine),
    matedit: (machine, letter) => new MatrixEditor(machine, letter),
  },
  commands: [setUpEditor],
};
