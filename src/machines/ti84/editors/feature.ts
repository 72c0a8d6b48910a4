import type { Ti84Feature } from "../extension.ts";

/** What the list and matrix editors add to the machine. */
export const editorsFeature: Ti84Feature = {};
