/*
 * Gathers the statistics screens, line commands and the window of the stat zoom into the one
 * object that the machine takes as a feature. The screens are given as functions, so a form is
 * built when it is asked for, with the machine and the value that selects its content.
 */
import type { Ti84Feature } from "../extension.ts";
import { descriptiveCommands } from "./descriptiveCommands.ts";
import { DistrWizard } from "./distributionWizard.ts";
import { listCommands } from "./listCommands.ts";
import { plotCommands } from "./plotCommands.ts";
import { createPlotSetup } from "./plotSetup.ts";
import { regressionCommands } from "./regressions.ts";
import { shadeCommands } from "./shadeCommands.ts";
import { StatCalcWizard } from "./statCalcWizard.ts";
import { TestWizard } from "./testWizard.ts";
import { zoomStatWindow } from "./zoomStat.ts";

/** What the stat plots, statistics commands, tests and distributions add to the machine. */
export const statisticsFeature: Ti84Feature = {
  screens: {
    plotsetup: createPlotSetup,
    statwiz: (machine, command) => new StatCalcWizard(machine, command),
    testwiz: (machine, test) => new TestWizard(machine, test),
    // The token, such as `normalcdf(`, decides which rows the form has.
    distrwiz: (machine, functionToken) => new DistrWizard(machine, functionToken),
  },
  commands: [
    ...descriptiveCommands,
    ...regressionCommands,
    ...listCommands,
    ...plotCommands,
    ...shadeCommands,
  ],
  zoomWindows: { stat: zoomStatWindow },
};
