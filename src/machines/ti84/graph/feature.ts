import type { Ti84Feature } from "../extension.ts";
import { GraphScreen } from "./graphScreen.ts";
import { TableScreen } from "./tableScreen.ts";
import { createTableSetup } from "./tableSetup.ts";
import { YEditor } from "./yEditor.ts";

/** What the graph screen, CALC, Y= editor and table add to the machine. */
export const graphFeature: Ti84Feature = {
  screens: {
    graph: (machine, ...variant) => new GraphScreen(machine, ...variant),
    yeq: (machine, slot, cursor) => new YEditor(machine, slot, cursor),
    tblset: createTableSetup,
    table: (machine) => new TableScreen(machine),
  },
};
