import { editorsFeature } from "./editors/feature.ts";
import { installFeature, type Ti84Feature } from "./extension.ts";
import { registerModelFunctions } from "./functions.ts";
import { standardGlobalKeys } from "./globalKeys.ts";
import { graphFeature } from "./graph/feature.ts";
import { functionCommands } from "./graph/functionCommands.ts";
import { zoomCommands } from "./graph/zoom.ts";
import { standardMenus } from "./menus.ts";
import { programsFeature } from "./programs/feature.ts";
import { createFormatScreen, createWindowScreen, formatCommands } from "./screens/graphForms.ts";
import { MenuScreen } from "./screens/menu.ts";
import { ErrorScreen, ResultScreen } from "./screens/messages.ts";
import { createModeScreen, modeCommands } from "./screens/mode.ts";
import { solverFeature } from "./solver/feature.ts";
import { statisticsFeature } from "./statistics/feature.ts";

const coreFeature: Ti84Feature = {
  screens: {
    error: (machine, kind, goto) => new ErrorScreen(machine, kind, goto),
    result: (machine, title, lines) => new ResultScreen(machine, title, lines),
    menu: (machine, name) => new MenuScreen(machine, name),
    mode: createModeScreen,
    window: createWindowScreen,
    format: createFormatScreen,
  },
  commands: [...modeCommands, ...formatCommands, ...zoomCommands, ...functionCommands],
  menus: standardMenus,
  globalKeys: standardGlobalKeys,
};

/** Every area of the model. Loading this module puts them together. */
const features: readonly Ti84Feature[] = [
  coreFeature,
  graphFeature,
  statisticsFeature,
  editorsFeature,
  solverFeature,
  programsFeature,
];

registerModelFunctions();
features.forEach(installFeature);
