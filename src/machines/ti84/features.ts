/*
 * Wires the model's parts together as the module loads. Screens go into one table of factories,
 * whose type demands an entry for each key of ScreenArguments and passes on the arguments given to
 * `machine.show`. Commands are collected in a list and then entered into the shared lineCommands
 * map, and the string functions into the shared modelFunctions table. Both are side effects of the
 * import, so a lookup made before this module has run doesn't find these entries.
 */
import { ListEditor } from "./editors/listEditor.ts";
import { MatrixEditor } from "./editors/matrixEditor.ts";
import { setUpEditor } from "./editors/setUpEditor.ts";
import { type LineCommand, lineCommands, type ScreenFactories } from "./extension.ts";
import { modelFunctions } from "./functions.ts";
import { functionCommands } from "./graph/functionCommands.ts";
import { GraphScreen } from "./graph/graphScreen.ts";
import { TableScreen } from "./graph/tableScreen.ts";
import { createTableSetup } from "./graph/tableSetup.ts";
import { YEditor } from "./graph/yEditor.ts";
import { zoomCommands } from "./graph/zoom.ts";
import { ProgramEditor } from "./programs/editor.ts";
import { ProgramNameEntry } from "./programs/nameEntry.ts";
import { stringFunctions } from "./programs/stringFunctions.ts";
import { createFormatScreen, createWindowScreen, formatCommands } from "./screens/graphForms.ts";
import { MenuScreen } from "./screens/menu.ts";
import { ErrorScreen, ResultScreen } from "./screens/messages.ts";
import { createModeScreen, modeCommands } from "./screens/mode.ts";
import { SolverScreen } from "./solver/solverScreen.ts";
import { descriptiveCommands } from "./statistics/descriptiveCommands.ts";
import { DistrWizard } from "./statistics/distributionWizard.ts";
import { listCommands } from "./statistics/listCommands.ts";
import { plotCommands } from "./statistics/plotCommands.ts";
import { createPlotSetup } from "./statistics/plotSetup.ts";
import { regressionCommands } from "./statistics/regressions.ts";
import { shadeCommands } from "./statistics/shadeCommands.ts";
import { StatCalcWizard } from "./statistics/statCalcWizard.ts";
import { TestWizard } from "./statistics/testWizard.ts";

/** Every screen. */
export const screenFactories: ScreenFactories = {
  // The machine supplies its own home screen; nothing is constructed here.
  home: (machine) => machine.home(),
  // `goto` is optional. For a mistake in a graphed slot it is a callback that opens the Y= editor
  // at the faulty token.
  error: (machine, kind, goto) => new ErrorScreen(machine, kind, goto),
  result: (machine, title, lines) => new ResultScreen(machine, title, lines),
  menu: (machine, id) => new MenuScreen(machine, id),
  mode: createModeScreen,
  window: createWindowScreen,
  format: createFormatScreen,
  // Kept as a rest parameter because the arguments are a union of tuples: nothing, `"trace"`, or a
  // variant with its operand, as in `"calc", "zero"`.
  graph: (machine, ...variant) => new GraphScreen(machine, ...variant),
  yeq: (machine, slot, cursor) => new YEditor(machine, slot, cursor),
  tblset: createTableSetup,
  table: (machine) => new TableScreen(machine),
  plotsetup: createPlotSetup,
  statwiz: (machine, command) => new StatCalcWizard(machine, command),
  testwiz: (machine, test) => new TestWizard(machine, test),
  distrwiz: (machine, functionToken) => new DistrWizard(machine, functionToken),
  statedit: (machine) => new ListEditor(machine),
  matedit: (machine, letter) => new MatrixEditor(machine, letter),
  solver: (machine) => new SolverScreen(machine),
  prgmedit: (machine, name, line, cursor) => new ProgramEditor(machine, name, line, cursor),
  prgmname: (machine) => new ProgramNameEntry(machine),
};

/** Every command that a line can begin with; program statements are in programs/keywords.ts. */
const commands: readonly LineCommand[] = [
  ...modeCommands,
  ...formatCommands,
  ...zoomCommands,
  ...functionCommands,
  ...descriptiveCommands,
  ...regressionCommands,
  ...listCommands,
  ...plotCommands,
  ...shadeCommands,
  setUpEditor,
];

for (const command of commands) {
  // A later command with the same token replaces an earlier one, so the order of the list decides.
  // A token without a trailing blank is just set twice to the same command.
  lineCommands.set(command.tok, command);
  // A command at the end of a line may have lost the blank behind it.
  lineCommands.set(command.tok.trimEnd(), command);
}

// Extends the very table that functions.ts exports, after that module has made its own
// registrations.
modelFunctions.registerFunctions(stringFunctions);
