import type { Ti84Feature } from "../extension.ts";

/** What the program editor, interpreter and drawing commands add to the machine. */
export const programsFeature: Ti84Feature = {};
