import type { ManualBlock } from "../records.ts";
import { scriptedExamples, scriptKeys, table } from "./builders.ts";

/* For the manuals of the two models whose keys have an f and a g function, hp12c and hp15c. */

/** An example that names its keys in scripts: "12.5 enter 3 add". */
export const rpnManualExample = scriptedExamples((script) => scriptKeys(script));

/** What each key does by itself and after the two prefix keys. */
export const keyTable = (rows: readonly (readonly string[])[]): ManualBlock =>
  table(["Key", "Alone", "After {{f}}", "After {{g}}"], rows);
