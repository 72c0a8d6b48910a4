import type { Ti84Feature } from "../extension.ts";

/** What the equation solver add to the machine. */
export const solverFeature: Ti84Feature = {};
