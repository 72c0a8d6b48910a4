import type { ManualBlock } from "../../records.ts";
import { scriptedExamples, scriptKeys, table } from "../../writing.ts";

/** Examples of this manual name their keys in scripts: "12.5 enter 3 add". */
export const rpnManualExample = scriptedExamples((script) => scriptKeys(script));

/** What each key does by itself and after the two prefix keys. */
export const keyTable = (rows: readonly (readonly string[])[]): ManualBlock =>
  table(["Key", "Alone", "After {{f}}", "After {{g}}"], rows);

/** 200,000 over 30 years at 6 % a year, paid back monthly. */
export const loanSetupScript = "360 n 6 g i 200000 pv 0 fv";
