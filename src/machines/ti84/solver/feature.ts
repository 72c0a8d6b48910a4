import type { Ti84Feature } from "../extension.ts";
import { SolverScreen } from "./solverScreen.ts";

/** What the equation solver adds to the machine. */
export const solverFeature: Ti84Feature = {
  screens: { solver: (machine) => new SolverScreen(machine) },
};
