import type { Ti84Feature } from "../extension.ts";

/** What the stat plots, statistics commands, tests and distributions add to the machine. */
export const statisticsFeature: Ti84Feature = {};
