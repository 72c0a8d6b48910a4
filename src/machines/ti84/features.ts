import { ListEditor } from "./editors/listEditor.ts";
import { MatrixEditor } from "./editors/matrixEditor.ts";
import { setUpEditor } from "./editors/setUpEditor.ts";
import { lineCommands, menuDefs, type ScreenFactories, zoomWindows } from "./extension.ts";
import { registerModelFunctions } from "./functions.ts";
import { graphFeature } from "./graph/feature.ts";
import { functionCommands } from "./graph/functionCommands.ts";
import { zoomCommands } from "./graph/zoom.ts";
import { standardMenus } from "./menus.ts";
import { ProgramEditor } from "./programs/editor.ts";
import { ProgramNameEntry } from "./programs/nameEntry.ts";
import { registerStringFunctions } from "./programs/stringFunctions.ts";
import { createFormatScreen, createWindowScreen, formatCommands } from "./screens/graphForms.ts";
import { MenuScreen } from "./screens/menu.ts";
import { ErrorScreen, ResultScreen } from "./screens/messages.ts";
import { createModeScreen, modeCommands } from "./screens/mode.ts";
import { SolverScreen } from "./solver/solverScreen.ts";
import { statisticsFeature } from "./statistics/feature.ts";

/** Every screen that can stand above the home screen. */
export const screenFactories: ScreenFactories = {
  error: (machine, kind, goto) => new ErrorScreen(machine, kind, goto),
  result: (machine, title, lines) => new ResultScreen(machine, title, lines),
  menu: (machine, name) => new MenuScreen(machine, name),
  mode: createModeScreen,
  window: createWindowScreen,
  format: createFormatScreen,
  ...graphFeature.screens,
  ...statisticsFeature.screens,
  statedit: (machine) => new ListEditor(machine),
  matedit: (machine, letter) => new MatrixEditor(machine, letter),
  solver: (machine) => new SolverScreen(machine),
  prgmedit: (machine, name, line, cursor) => new ProgramEditor(machine, name, line, cursor),
  prgmname: (machine) => new ProgramNameEntry(machine),
};

/** Every command that a line can begin with; program statements are in programs/keywords.ts. */
const commands = [
  ...modeCommands,
  ...formatCommands,
  ...zoomCommands,
  ...functionCommands,
  ...(graphFeature.commands ?? []),
  ...(statisticsFeature.commands ?? []),
  setUpEditor,
];

for (const command of commands) {
  lineCommands.set(command.tok, command);
  // A command at the end of a line may have lost the blank behind it.
  lineCommands.set(command.tok.trimEnd(), command);
}

Object.assign(menuDefs, standardMenus);
for (const [zoom, find] of Object.entries(statisticsFeature.zoomWindows ?? {})) zoomWindows.set(zoom, find);
registerModelFunctions();
registerStringFunctions();
