import type { ManualBlock } from "../../records.ts";
import { screen, scriptedExamples } from "../../writing/builders.ts";
import { nspireKeysFor } from "../../writing/nspireKeys.ts";
import { openers } from "../../writing/openers.ts";

/* Examples of this manual name their keys in scripts that read like the line they type. */

export const stepsExample = scriptedExamples(nspireKeysFor);

export const oneStepExample = (
  title: string,
  say: string,
  script: string,
  expect: readonly string[],
  extra?: Parameters<typeof stepsExample>[3],
): ManualBlock => stepsExample(title, [[say, script]], expect, extra);

export const scriptScreen = (script: string, caption: string): ManualBlock =>
  screen(nspireKeysFor(script), caption);

/** Opens the settings. There → changes a line and enter goes to the next; the last enter keeps the settings. */
export const SETTINGS_SCRIPT = "{menu 9}";

/*
 * The lists of functions, emptied: on a calculator in use, rules from an earlier example would still be there.
 */
export const EMPTY_LIST_SCRIPT = `{${openers.nspire.functionGraphs}}`;
export const PARAMETRIC_SCRIPT = `{${openers.nspire.parametricGraphs}}`;
export const POLAR_SCRIPT = `{${openers.nspire.polarGraphs}}`;
