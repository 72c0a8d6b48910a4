import type { Ti84Feature } from "../extension.ts";

/** What the graph screen, CALC, Y= editor and table add to the machine. */
export const graphFeature: Ti84Feature = {};
