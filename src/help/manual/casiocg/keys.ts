import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";

/*
 * Keys that several examples begin with. Each example plays on a new calculator, so it brings all that it needs. The
 * openers empty what could be left over from another example on a calculator in use.
 */

export const { complexNumbers, degrees, emptyLists, functionGraphs, matrixA, radians, realNumbers } =
  openers.casiocg;

/** For examples that read something off the drawn graph: another window would show other points. */
export const openGraph = step(
  "Open Graph with an empty list and the INITIAL window.",
  `${functionGraphs} shift f3 f1 exit`,
);

export const openLists = step("Open Statistics with empty lists.", `${emptyLists} menu 2`);
